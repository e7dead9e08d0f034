/*
 * Shows what the pass brings, its price and the time left, and carries out the purchase. A click
 * pays at once or, when few days are left, asks for confirmation first; both ways meet in BuyPass.
 * The window is closed only after the payment and the server request that follows it.
 */
#include "game/shop/pass/UIBuyBattlePassController.h"

#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/PassRules.h"
#include "game/config/SharedSettings.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PassRequests.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// Each step runs in the callback of the one before. Without a payment the server is not asked and
// the window stays open. The callbacks capture nothing and go through the singletons, so they
// don't depend on the window's controller still being there.
void BuyPass() {
    SDKHelper::Pay(BattlePassServices::Instance().Config->PayID, [](bool isPaid) {
        if (!isPaid) return;
        ServerHelper::openSeniorWar([] {
            BattlePassServices::Instance().RefreshBattlePassUI();
            UIServices::Instance().CloseWindow(UiEnum::Panel_BuyBattlePass);
        });
    });
}
} // namespace

void UIBuyBattlePassController::AddEvent() {
    ListenClick<&UIBuyBattlePassController::OnClickBuy>(ContentPane()->GetButton("Btn_Buy"));
}

void UIBuyBattlePassController::SetText() {
    constexpr int textEnergy = 302040, textIdle = 302041;
    const BattlePassServices& pass = BattlePassServices::Instance();
    const Ref<UiComponent> content = ContentPane(), bonus = content->GetCom("Com_BuyReward");
    Com_DiscountBase(content->GetCom("Com_Discount")).SetData(PassRules::WorthText, Com_DiscountBase::WithWord);
    SetPart(bonus->GetText("Text_Energy"), LanguageHelper::GetLanguageFormat(textEnergy, {pass.AddMaxEnergy}));
    SetPart(bonus->GetText("Text_IdleReward"), LanguageHelper::GetLanguageFormat(textIdle, {pass.AddIdleRewardMul}));
    SetPart(content->GetButton("Btn_Buy"), pass.GetBpPrice());
    UpdateTime();
}

void UIBuyBattlePassController::UpdatePanel(bool) {
    ContentPane()->SetPage("HaveBuy", BattlePassServices::Instance().IsBuyBattlePass);
}

// Kept apart from SetText so that a tick rewrites the timer alone.
void UIBuyBattlePassController::UpdateTime() {
    constexpr int textEndsIn = 302027;
    SetPart(ContentPane()->GetText("Text_Timer"),
            LanguageHelper::GetLanguage(textEndsIn) +
                TimeHelper::SencondToUI(BattlePassServices::Instance().LastDaySecends(), UITextTimeType::T0));
}

void UIBuyBattlePassController::OnClickBuy() {
    constexpr int warningDaysSetting = 56, textTitle = 302175, textWarning = 302174;
    const BattlePassServices& pass = BattlePassServices::Instance();
    const int titleDay = SettingNumber(warningDaysSetting);
    // Widened to 64 bits before the multiplication, so the product can't overflow an int. With a
    // setting of 3 and a OneDayMax of 86400, more than 259200 seconds left buys at once, while
    // exactly 259200 or fewer asks first.
    if (std::int64_t{titleDay} * TimeHelper::OneDayMax < pass.LastDaySecends()) return BuyPass();
    const auto confirm = [] {
        BuyPass();
        return true;
    };
    UIServices::Instance().ShowCommomBuy(confirm, {}, LanguageHelper::GetLanguage(textTitle),
                                         LanguageHelper::GetLanguageFormat(textWarning, {titleDay}),
                                         pass.GetBpPriceValue(), 0, 0);
}

} // namespace Morvell
