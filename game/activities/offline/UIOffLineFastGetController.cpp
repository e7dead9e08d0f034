/*
 * Offers a lump of earnings for an advert, gems or a share, depending on what the player has left
 * today. UpdatePanel builds btnFuncTypes, and the list's provider and renderer then look each
 * button up there by index. Advert and gem claims close the window when the server answers,
 * whereas a share collects its own award and redraws the buttons. Closing by hand goes back to the
 * window of gathered earnings.
 */
#include "game/activities/offline/UIOffLineFastGetController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/SharedSettings.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AD.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

#include <algorithm>

namespace Morvell {

void UIOffLineFastGetController::GetAllComponent() {
    EarningsWindow::GetAllComponent();
    ListBtns = ContentPane()->GetList("ListBtns");
    // Both callbacks index btnFuncTypes, which therefore has to be filled before SetNumItems is
    // called.
    ListBtns->SetItemProvider([this](int index) { return GetBtnURL(index); });
    ListBtns->SetItemRenderer([this](int index, const Ref<UiObject>& item) { RenderListBtns(index, item); });
}

void UIOffLineFastGetController::SetText() {
    constexpr int minutesAtOnce = 110207;
    SetPart(ContentPane()->GetText("TextMeg"),
            LanguageHelper::GetLanguageFormat(minutesAtOnce, {SharedSettings::MinutesOfQuickEarnings.Number()}));
}

void UIOffLineFastGetController::UpdatePanel(bool) {
    constexpr int leftToday = 110208;
    // Until the earnings have come the buttons are neither rebuilt nor counted, so no choice is
    // set up beside an unknown reward.
    if (!webBack) return SetPart(ComState, WaitingPage);
    const bool hasAd = Player().Get_ADCount(SaveADType::OffLineFast) == 0, hasShare = Player().HaveShare(ShareID);
    // The count may come back below zero; clamped, it can't cancel out the advert or share when
    // the three are added up.
    const int forGems = std::max(0, Player().CanUseOffLineCount());
    btnFuncTypes.clear();
    if (hasAd) btnFuncTypes.push_back(BtnFuncType::AD);
    if (forGems > 0) btnFuncTypes.push_back(BtnFuncType::Expend);
    if (hasShare) btnFuncTypes.push_back(BtnFuncType::Share);
    // With no way left to claim, the window says so even though the earnings themselves were
    // received.
    SetPart(ComState, btnFuncTypes.empty() ? NothingLeftPage : EarningsShownPage);
    ListBtns->SetGaps(btnFuncTypes.size() < 3 ? 50 : 20, 0);
    ListBtns->SetNumItems(static_cast<int>(btnFuncTypes.size()));
    SetPart(ContentPane()->GetText("TextCount"),
            LanguageHelper::GetLanguageFormat(leftToday, {hasAd + hasShare + forGems}));
}

// The advert is the default case, so a new BtnFuncType without its own case would get the advert's
// button.
std::string UIOffLineFastGetController::GetBtnURL(int index) const {
    switch (btnFuncTypes.at(index)) {
    case BtnFuncType::Expend:
        return "ui://Main/Btn_Expend";
    case BtnFuncType::Share:
        return "ui://Main/Btn_Share";
    default:
        return "ui://Public/Btn_AD";
    }
}

void UIOffLineFastGetController::RenderListBtns(int index, const Ref<UiObject>& item) {
    constexpr int price = 110114, free = 110112, adSetting = 12;
    // Three buttons are narrower so that they fit where two do: 3 * 184 + 2 * 20 = 592 against 2 *
    // 260 + 50 = 570.
    item->SetSize({btnFuncTypes.size() < 3 ? 260 : 184, 104});
    switch (btnFuncTypes.at(index)) {
    case BtnFuncType::AD:
        // One Btn_AD is made per list item and found again in Data on later redraws, so its AD_End
        // callback isn't set up a second time.
        if (!item->Data.has_value())
            item->Data = std::make_shared<Btn_AD>(item.As<UiComponent>(), [this](ADBackType end) { AD_End(end); });
        std::any_cast<std::shared_ptr<Btn_AD>>(item->Data)->SetData(SettingText(adSetting), 1, 1, 0);
        break;
    case BtnFuncType::Expend:
        // A price of 0 shows the free text and turns IsFree on; a price of 20 puts 20 into the
        // price text. Title, page and colour are set on each drawing, because the price and the
        // player's gems may have changed since the last.
        SetPart(item.As<UiButton>(), Player().OffLineExpend() > 0
                                         ? LanguageHelper::GetLanguageFormat(price, {Player().OffLineExpend()})
                                         : LanguageHelper::GetLanguage(free));
        item.As<UiButton>()->SetPage("IsFree", Player().OffLineExpend() == 0);
        SetPlatePriceColor(item.As<UiButton>()->GetText("title"),
                           Player().HaveItemNum(GoodsId::Gem, Player().OffLineExpend()));
        item->OnClick.Add<&UIOffLineFastGetController::OnClcikBtn_FastGetExpend>(this);
        break;
    case BtnFuncType::Share:
        item->OnClick.Add<&UIOffLineFastGetController::OnClickShare>(this);
        break;
    }
}

void UIOffLineFastGetController::AD_End(ADBackType result) {
    if (result != ADBackType::Succeed) return;
    // The advert is used up when the claim's callback runs, before the window closes; the Guard
    // covers the closing alone.
    ServerHelper::getEarning(true, true, [close = Guard([this] { ClosePanel(); })]() mutable {
        Player().Add_ADCount(SaveADType::OffLineFast); // only now: a claim that failed can be tried again
        close();
    });
}

void UIOffLineFastGetController::OnClcikBtn_FastGetExpend() {
    // Checks the price again at the tap, since gems may have been spent after the button was
    // drawn. Too few gems lead to the notice, and no request is sent.
    if (Player().HaveItemNum(GoodsId::Gem, Player().OffLineExpend()))
        ServerHelper::getEarning(true, false, Guard([this] { ClosePanel(); }));
    else
        UIServices::Instance().ShowNoItem(static_cast<int>(GoodsId::Gem));
}

void UIOffLineFastGetController::OnClickShare() {
    // A cancelled share ends here without a request. The redraw tests HaveShare afresh, which
    // decides whether the share button stays.
    SDKHelper::Share(ShareID, [redraw = Guard([this] { UpdatePanel(false); })](bool isShared) {
        if (isShared) ServerHelper::getShareAward(ShareID, redraw);
    });
}

void UIOffLineFastGetController::OnClickBtn_Close() {
    ClosePanel();
    UIServices::Instance().OpenOffLine(showType);
}

} // namespace Morvell
