/*
 * Drives the monthly sign-in window: a cell for each day, the award at the month's end and the
 * energy gifts given at certain hours. The state lives in LeftActivity, and the window redraws
 * from it; claims go to the server, and their callback redraws the window through UIServices.
 * UpdatePanel draws everything, while UpdateTime covers just the energy gifts, whose state changes
 * with the clock.
 */
#include "game/activities/signin/UISignInController.h"

#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiTransition.h"
#include "game/activities/LeftActivity.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/AwardServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/DayTexts.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/requests/DailyRequests.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/Titles.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

namespace {
constexpr int SmallCellFont = 33; ///< of the count, which shrinks with its cell

// Finds the window by its id instead of holding a pointer, so a late reply has no window object of
// its own to outlive.
void RedrawSignIn() { UIServices::Instance().UpdateWindow(UiEnum::Panel_SignIn); }
void ClaimSignIn(int day) { ServerHelper::getSignInAward(false, day, RedrawSignIn); }

// Returns a pointer into the AwardServices data, or null when the award is unknown or empty; use
// it at once and don't keep it.
const ItemData* FirstOfAward(int awardId) {
    const std::vector<ItemData>* things = AwardServices::Instance().GetAwardMeg(awardId);
    return things && !things->empty() ? &things->front() : nullptr;
}

// Works for any row type whose Name is a text id. A missing row gives an empty name.
template <class Row> std::string NameInRow(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    return row ? LanguageHelper::GetLanguage(row->Name) : "";
}

std::string NameOfThing(int id) {
    switch (ItemServices::GetGameItemType(id)) {
    case ItemType::Item:
        return NameInRow<ItemConfig>(id);
    case ItemType::Equip:
        return NameInRow<EquipConfig>(id);
    case ItemType::Pet:
        return NameInRow<PetConfig>(id);
    default:
        return "";
    }
}

void ShowEndAwardOdds() {
    constexpr int title = 110121;
    const SignInConfig* month = LeftActivity::Instance().SignInConfig;
    if (!month) return;
    // The weights are passed on as they are, not turned into percentages. An award without things
    // stays in the list with an empty name, so its weight isn't lost.
    std::vector<ProbabilityMeg> odds;
    for (const std::string& text : month->FinallyAwardID) {
        const auto [award, weight] = ReadMonthsEndAward(text).value();
        const ItemData* thing = FirstOfAward(award);
        odds.push_back({award, thing ? NameOfThing(thing->Id) : "", static_cast<float>(weight)});
    }
    // Puts the smallest weight first, and equal ones keep their configured order: 50, 5, 5 becomes
    // 5, 5, 50.
    std::ranges::stable_sort(odds, {}, &ProbabilityMeg::Value);
    UIServices::Instance().OpenShowProbability(LanguageHelper::GetLanguage(title), std::move(odds));
}

std::string TimeOfDayText(std::int64_t time) {
    const TimeHelper::DateTime date = TimeHelper::ToDateTime(time);
    // Taking away the start of the day leaves the time since midnight, so five past nine on any
    // date becomes "09:05".
    const std::chrono::hh_mm_ss clock(date - std::chrono::floor<std::chrono::days>(date));
    return fmt::format("{:02}:{:02}", clock.hours().count(), clock.minutes().count());
}

/// While no gift of energy is given.
int TextBetweenGifts() {
    constexpr int soon = 159003, claimed = 110147, expired = 110150;
    const LeftActivity& signIn = LeftActivity::Instance();
    // Takes the first gift still to begin as the reason to wait. With gifts at 12-14 and 18-20,
    // 15:00 gives soon; at 21:00 none is ahead, and the last gift alone decides between claimed
    // and expired, whatever became of the first.
    for (int i = 0; i < signIn.SignInEnergyCount(); ++i)
        if (TimeHelper::ClientNowSeconds() <= signIn.GetSignInEnergyMeg(i).BeginTime) return soon;
    const int count = signIn.SignInEnergyCount();
    return count > 0 && signIn.GetSignInEnergyMeg(count - 1).useCount > 0 ? claimed : expired;
}

void RenderListEnergys(int index, const Ref<UiObject>& item) {
    const Ref<UiComponent> row = item.As<UiComponent>();
    const SignInEnergyMeg gift = LeftActivity::Instance().GetSignInEnergyMeg(index);
    SetPart(row->GetText("TextTimeStart"), TimeOfDayText(gift.BeginTime) + "-");
    SetPart(row->GetText("TextTimeEnd"), TimeOfDayText(gift.EndTime));
    auto& cell = UiKitHelper::GetUiListChild<Btn_ItemContainer>(row->GetButton("Btn_Item"));
    cell.SetData(gift.ItemData);
    cell.SetFontSize(SmallCellFont);
    cell.ShowMask(gift.useCount > 0);
    // Missed means unclaimed and past its end; a gift that hasn't begun yet therefore counts as
    // Open, like one being given now.
    const bool isMissed = gift.useCount == 0 && TimeHelper::ClientNowSeconds() > gift.EndTime;
    row->SetPage("State", static_cast<int>(gift.useCount > 0 ? SignInState::Claimed
                                           : isMissed        ? SignInState::Missed
                                                             : SignInState::Open));
}
} // namespace

/// A day of the month.
class UISignInController::Btn_SignInItem : public RefTarget {
public:
    explicit Btn_SignInItem(const Ref<UiComponent>& com) : Com(com), Btn_Item(com->GetButton("Btn_Item")) {
        Btn_Item.SetFontSize(SmallCellFont);
        // The handler reads day when tapped, so SetData can turn the same cell over to another day
        // without touching the listener.
        com->OnClick.Add<&Btn_SignInItem::OnClickMy>(this);
    }

    void SetData(int dayOfMonth, int awardID) {
        constexpr int dayText = 302252, missed = 302247;
        // Must be set before State() and IsDue() are called below, as both work from it.
        day = dayOfMonth;
        SetPart(Com->GetText("TextTitle"), LanguageHelper::GetLanguageFormat(dayText, {day}));
        Com_Stamp(Com->GetCom("Com_Stamp")).SetData(missed);
        if (const ItemData* thing = FirstOfAward(awardID)) Btn_Item.SetData(*thing);
        SetPart(Com->GetController("Com_State"), static_cast<int>(State()));
        Btn_Item.ShowMask(State() == SignInState::Claimed);
        // True for just the days OnClickMy acts on: today's unclaimed one and the missed ones.
        Btn_Item.ResponseParent = IsDue() || State() == SignInState::Missed;
        Com->GetChild("Light")->SetVisible(IsDue());
        // The else branch matters on a redraw: a cell that was due a moment ago would otherwise go
        // on playing after its claim.
        if (IsDue())
            Com->GetTransition("Run")->Play({}, -1);
        else
            Com->GetTransition("Run")->Stop();
    }

private:
    SignInState State() const { return LeftActivity::Instance().GetSignInState(day); }
    // Being Open isn't enough, the day must also be today, so no other open day lights up or can
    // be claimed.
    bool IsDue() const { return State() == SignInState::Open && day == TimeHelper::Day(); }

    void OnClickMy() {
        if (IsDue())
            ClaimSignIn(day);
        else if (State() == SignInState::Missed)
            AskForLateClaim();
    }

    void AskForLateClaim() const {
        constexpr int title = 110007, question = 302253, ok = 110001, no = 110002;
        // Days count from 1 and the prices from 0, so day 1 costs RepairExpends[0]. The table
        // needs a price for each day that can be missed, as at() throws past its end.
        const ItemData cost = ItemServices::Instance().ParseConsume(
            LeftActivity::Instance().SignInConfig->RepairExpends.at(day - 1), '_');
        // Copies the price, day and month instead of this, because the cell may show another day
        // by the time of the answer. A question about day 30 asked in January and answered in
        // February stops at the month test, since the number would then mean a different day.
        const auto pay = [cost, missed = day, month = TimeHelper::Month()] {
            if (month != TimeHelper::Month()) return; // the question has outlasted the month
            if (Player().HaveItemNum(cost.Id, cost.Num))
                ClaimSignIn(missed);
            else
                UIServices::Instance().ShowNoItem(cost.Id);
        };
        PopWindowTask::Create(LanguageHelper::GetLanguage(title),
                              LanguageHelper::GetLanguageFormat(question, {cost.Num, NameOfThing(cost.Id)}))
            .SetBtnOk(pay, ok)
            .SetBtnNo(no)
            .OpenUI();
    }

    Ref<UiComponent> Com;
    Btn_ItemContainer Btn_Item;
    int day = 0;
};

void UISignInController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Btn_GetSignIn = content->GetButton("Btn_GetSignIn");
    Btn_SignInEndAward = content->GetButton("Btn_SignInEndAward");
    ListAwart = content->GetList("ListAwart");
    ListAwart->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        // Row 0 is day 1. AwardIDs has to be at least as long as SignInCount(), which sets the
        // number of rows.
        UiKitHelper::GetUiListChild<Btn_SignInItem>(item).SetData(
            index + 1, LeftActivity::Instance().SignInConfig->AwardIDs.at(index));
    });
    Com_EnergyGet = content->GetCom("Com_EnergyGet");
    Btn_EnergyGet = Com_EnergyGet->GetButton("Btn_EnergyGet");
    ListEnergys = Com_EnergyGet->GetList("ListEnergys");
    ListEnergys->SetItemRenderer(RenderListEnergys);
}

void UISignInController::AddEvent() {
    ListenClick<&UISignInController::OnClickBtn_GetSignIn>(Btn_GetSignIn);
    ListenClick<&UISignInController::OnClickBtn_EnergyGet>(Btn_EnergyGet);
    ListenClick<&UISignInController::OnClickEndAward>(Btn_SignInEndAward);
    // Btn_Box sits inside the end award's button, which has its own listener; OnClickBtn_Box has
    // to keep the two apart.
    ListenClick<&UISignInController::OnClickBtn_Box>(Btn_SignInEndAward->GetButton("Btn_Box"));
}

void UISignInController::UpdatePanel(bool isOpen) {
    constexpr int daysClaimed = 302246;
    const LeftActivity& signIn = LeftActivity::Instance();
    // ShowEndAward and the day renderer read SignInConfig without a test, so nothing is drawn
    // until it is there.
    if (!signIn.SignInConfig) return;
    const int today = TimeHelper::Day();
    SetPart(ContentPane()->GetController("Com_State"), static_cast<int>(signIn.GetSignInState(today)));
    SetPart(ContentPane()->GetText("TextGetDay"),
            LanguageHelper::GetLanguageFormat(daysClaimed, {signIn.GetSignInDayCount()}));
    ListAwart->SetNumItems(signIn.SignInCount());
    UpdateTime();
    // Scrolls on opening only, so the redraw after a claim leaves the list where the player had
    // moved it.
    if (isOpen) ListAwart->ScrollToMiddle(today - 1);
    ShowEndAward();
}

void UISignInController::ShowEndAward() {
    constexpr int forDays = 302272;
    const LeftActivity& signIn = LeftActivity::Instance();
    // The end award is kept as a special day number, so its state comes from the same lookup as an
    // ordinary day's.
    SetPart(Btn_SignInEndAward->GetController("Com_State"),
            static_cast<int>(signIn.GetSignInState(LeftActivity::EndAwardDay)));
    SetPart(Btn_SignInEndAward->GetController("IsHint"), signIn.CanGetEndSignInAward());
    SetPart(Btn_SignInEndAward->GetText("TextName"),
            LanguageHelper::GetLanguageFormat(forDays, {signIn.SignInConfig->MiniDays}));
}

void UISignInController::UpdateTime() {
    constexpr int giftsShown = 2;
    // Shows two gifts at most: three configured give two rows, one gives one.
    ListEnergys->SetNumItems(std::min(giftsShown, LeftActivity::Instance().SignInEnergyCount()));
    // The state is used as the index, so the entries must keep the enum's order; the last one is
    // the text for when no gift is being given.
    const int titles[] = {302248, 110147, TextBetweenGifts()}; // by EnergyGiftState
    const EnergyGiftState state = LeftActivity::Instance().GetSignInState_EnergyGet();
    SetPart(Com_EnergyGet->GetController("Com_State"), static_cast<int>(state));
    SetPart(Btn_EnergyGet, LanguageHelper::GetLanguage(titles[static_cast<int>(state)]));
    Btn_EnergyGet->SetTouchable(state == EnergyGiftState::CanGet);
}

// Reads the day at the tap, so a window left open past midnight claims the new day.
void UISignInController::OnClickBtn_GetSignIn() { ClaimSignIn(TimeHelper::Day()); }

void UISignInController::OnClickBtn_EnergyGet() {
    UpdateTime(); // the gift's hours may have ended since the last tick
    // Tested again after the refresh, so a gift that has just ended changes the button and sends
    // no request.
    if (LeftActivity::Instance().GetSignInState_EnergyGet() == EnergyGiftState::CanGet)
        ServerHelper::getSignInEnergy(RedrawSignIn);
}

// Depending on its state, a tap does nothing once claimed, claims when that is allowed, and
// otherwise shows what the award may turn out to be.
void UISignInController::OnClickEndAward() {
    const LeftActivity& signIn = LeftActivity::Instance();
    if (signIn.GetSignInState(LeftActivity::EndAwardDay) == SignInState::Claimed) return;
    if (signIn.CanGetEndSignInAward())
        ClaimSignIn(ServerHelper::SignInEndAward);
    else
        ShowEndAwardOdds();
}

void UISignInController::OnClickBtn_Box(UiTouch& touch) {
    // Without this the tap would go on to OnClickEndAward, and looking at the odds could claim the
    // award.
    touch.StopPropagation();
    ShowEndAwardOdds();
}

} // namespace Morvell
