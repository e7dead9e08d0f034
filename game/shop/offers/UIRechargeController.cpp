/*
 * Shows the tiers of the recharge reward as tabs, the days of the chosen tier, and the awards of
 * the chosen day. The clicks on tabs and days change titleIndex or dayIndex and then call
 * UpdatePanel, which redraws everything from these two numbers. The tier data stays in
 * RechargeLoginService and is read again on each redraw, so the answer to a claim needs no more
 * than another UpdatePanel.
 */
#include "game/shop/offers/UIRechargeController.h"

#include "engine/ui/UiList.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/records/TrackRecords.h"
#include "game/net/requests/GiftRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

namespace {
const std::vector<RechargeData>& RechargeTiers() { return RechargeLoginService::Instance().RechargeLoginDatas; }
} // namespace

void UIRechargeController::GetAllComponent() {
    constexpr Vec2 cellAndFont(130, 25);
    constexpr int dayNumber = 302252;
    _awards = std::make_unique<List_Awards>(ContentPane(), cellAndFont);
    LIst_Title = ContentPane()->GetList("LIst_Title");
    LIst_Title->OnClickItem.Add<&UIRechargeController::OnClickTab>(this);
    LIst_Title->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        const RechargeData& tier = RechargeTiers().at(index);
        SetPart(item.As<UiButton>(), LanguageHelper::GetLanguage(tier.Config->Name));
        SetPart(item.As<UiButton>()->GetController("IsHint"), tier.CanAward());
    });
    List_Days = ContentPane()->GetList("List_Days");
    List_Days->OnClickItem.Add<&UIRechargeController::OnClickDay>(this);
    List_Days->SetItemRenderer([this](int day, const Ref<UiObject>& item) {
        // Days are counted from 0 in the data and from 1 on the buttons: index 0 reads as day 1.
        SetPart(item.As<UiButton>(), LanguageHelper::GetLanguageFormat(dayNumber, {day + 1}));
        SetPart(item.As<UiButton>()->GetController("isGet"), Tier().AwardState.at(day) == ServerHelper::DayReceived);
    });
}

void UIRechargeController::AddEvent() {
    ListenClick<&UIRechargeController::OnClickBtn_Get>(ContentPane()->GetButton("Btn_Get"));
    ListenClick<&UIRechargeController::OnClickBtn_GoRecharge>(ContentPane()->GetButton("Btn_GoRecharge"));
}

// Opens on the first tier with something to claim, or else on tier 0. The list of tiers must not
// be empty, as Tier() uses at(), which throws.
void UIRechargeController::OpenPanel_Derive() {
    const auto& tiers = RechargeTiers();
    const auto claimable = std::ranges::find_if(tiers, &RechargeData::CanAward);
    // Cleared before ChooseTier, which may fall back on the old dayIndex; a day left from the last
    // opening would show up again.
    dayIndex = 0;
    ChooseTier(claimable == tiers.end() ? 0 : static_cast<int>(claimable - tiers.begin()));
    // With nothing to claim and the last tier active, the window starts on the first day, whatever
    // day ChooseTier has picked.
    if (claimable == tiers.end() && tiers.back().IsActive()) dayIndex = 0;
}

const RechargeData& UIRechargeController::Tier() const { return RechargeTiers().at(titleIndex); }

void UIRechargeController::ChooseTier(int index) {
    titleIndex = index;
    const int lastDay = static_cast<int>(Tier().AwardState.size()) - 1;
    // An active tier opens on the day that DayToShow names. If it names none, the current day is
    // kept as far as the tier has it: index 6 becomes 2 in a tier of three days. A tier that isn't
    // active starts at day 0.
    dayIndex = Tier().IsActive() ? Tier().DayToShow().value_or(std::min(dayIndex, lastDay)) : 0;
}

void UIRechargeController::UpdatePanel(bool) {
    // The values are passed on to the rewardStatus controller, so their order has to fit its
    // pages.
    enum RewardStatus { NotActive, Claimable, Received, Ahead };
    constexpr int total = 114068;
    const RechargeData& tier = Tier();
    LIst_Title->SetNumItems(static_cast<int>(RechargeTiers().size()));
    LIst_Title->SetSelectedIndex(titleIndex);
    List_Days->SetNumItems(static_cast<int>(tier.AwardState.size()));
    List_Days->SetSelectedIndex(dayIndex);
    const float toTheCent = Hundredths(RechargeLoginService::Instance().GetPayCount()) / 100;
    SetPart(ContentPane()->GetText("Txt_RechargeNum"), LanguageHelper::GetLanguageFormat(total, {toTheCent}));

    const int state = tier.AwardState.at(dayIndex);
    // The tier is asked first: while it isn't active, the state of its day doesn't matter. Any
    // state that is neither claimable nor received ends up as Ahead.
    const RewardStatus status = !tier.IsActive()                      ? NotActive
                                : state == ServerHelper::DayClaimable ? Claimable
                                : state == ServerHelper::DayReceived  ? Received
                                                                      : Ahead;
    SetPart(ContentPane()->GetController("rewardStatus"), status);
    // The lambda holds a copy of status, so it is replaced on each redraw; an old one would go on
    // masking by the day shown before.
    _awards->RenderAward = [status](Btn_ItemContainer& cell) { cell.ShowMask(status == Received); };
    _awards->SetData(AwardServices::Instance().GetAwardMeg(std::vector{tier.Config->AwardId.at(dayIndex)}));
}

void UIRechargeController::OnClickTab() {
    ChooseTier(LIst_Title->SelectedIndex());
    UpdatePanel(false);
}

void UIRechargeController::OnClickDay() {
    dayIndex = List_Days->SelectedIndex();
    UpdatePanel(false);
}

void UIRechargeController::OnClickBtn_Get() {
    // Sends the day counted from 0, not the number on its button. The answer redraws the window
    // and leaves the same tier and day chosen.
    ServerHelper::receiveRechargeLogin(Tier().Config->Id, dayIndex, Guard([this] { UpdatePanel(false); }));
}

void UIRechargeController::OnClickBtn_GoRecharge() {
    ClosePanel();
    UIMainController::ShowMainPanel(true, MainMenuType::Shop);
}

} // namespace Morvell
