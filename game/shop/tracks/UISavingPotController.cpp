/*
 * Draws how full the saving pot is, with its price and its time, and passes the buy click on. All
 * figures are read from RightActivity at each drawing; the window itself keeps only its parts and
 * the full width of the bar. UpdatePanel draws everything and calls UpdateTime, which can also run
 * alone to renew the time and the doubling.
 */
#include "game/shop/tracks/UISavingPotController.h"

#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/OfferRows.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UISavingPotController::GetAllComponent() {
    constexpr int coinsClink = 11001;
    const Ref<UiComponent> content = ContentPane();
    Btn_SavingBuy = content->GetButton("Btn_SavingBuy");
    Btn_SavingBuy->Sound = coinsClink;
    ProImage = content->GetChild("ProImage");
    // Taken once, before any drawing: UpdatePanel changes the width of this image, so a later
    // reading would give the shortened bar.
    ProImageMaxWidth = ProImage->Width();
    TextTimeValue = content->GetCom("Com_SavingTip")->GetCom("Com_SavingTime")->GetText("TextTimeValue");
}

void UISavingPotController::AddEvent() { ListenClick<&UISavingPotController::OnClickBuy>(Btn_SavingBuy); }

void UISavingPotController::UpdatePanel(bool) {
    constexpr int textDouble = 110220, textPrice = 110119;
    const RightActivity& offers = RightActivity::Instance();
    // Without a pot there is nothing to draw, and the parts stay as they are.
    if (!offers.SavingPot) return;
    const SavingPotConfig& pot = *offers.SavingPot;
    const Ref<UiComponent> content = ContentPane();
    Com_DiscountBase(content->GetCom("Com_Discount")).SetData(textDouble, Com_DiscountBase::WithWord);
    UpdateTime();

    // With limits of 100 and 500, a value of 300 gives 200 / 400, half the bar. The casts come
    // before the division, which in whole numbers would give 0. MaxValue must be above MinValue.
    const float ratio =
        static_cast<float>(offers.SavingPotValue - pot.MinValue) / static_cast<float>(pot.MaxValue - pot.MinValue);
    // Values outside the limits show an empty or a full bar, while TextValue below still shows the
    // real number.
    ProImage->SetWidth(std::clamp(ratio, 0.0f, 1.0f) * ProImageMaxWidth);
    SetPart(content->GetLoader("Loader_Pot"), "ui://SpecialActivity/" + pot.BG);
    SetPart(content->GetText("TextValue"), std::to_string(offers.SavingPotValue));
    SetPart(content->GetText("TextName"), LanguageHelper::GetLanguage(pot.NameID));
    // The bool serves as the index: false takes text 0, true takes text 1, so the config needs
    // both.
    SetPart(content->GetText("TextDescribe"), LanguageHelper::GetLanguage(pot.DescribeID.at(offers.IsMax_SavingPot())));
    SetPart(content->GetText("TextMinValue"), std::to_string(pot.MinValue));
    SetPart(content->GetText("TextMaxValue"), std::to_string(pot.MaxValue));
    SetPart(Btn_SavingBuy,
            LanguageHelper::GetLanguageFormat(textPrice, {LanguageHelper::IsCN() ? pot.Price_CN : pot.Price}));
}

void UISavingPotController::UpdateTime() {
    const RightActivity& offers = RightActivity::Instance();
    ContentPane()->SetPage("ComState", offers.SavingPot_HaveDouble()); // it may end while the player looks at the price
    SetPart(TextTimeValue, TimeHelper::GetFutureTimeText(offers.SavingPotEndTime, UITextTimeType::T4));
}

void UISavingPotController::OnClickBuy() { RightActivity::Instance().BuySavingPot(); }

} // namespace Morvell
