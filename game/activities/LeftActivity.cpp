/*
 * Keeps the server's answers on three offers and works out from them what can be claimed, shown or
 * hinted at. The SyncWeb methods replace or patch the stored records, and the queries compare
 * these with the clock and the config at each call. SyncWeb_SignIn has to come before a lone
 * SyncWeb_SignInUseCount, because the counts are written into gifts that it builds. The seven-day
 * part stores only its end time and reads its progress from TaskService.
 */
#include "game/activities/LeftActivity.h"

#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/DayTexts.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/screens/functions/FunctionServices.h"

#include <algorithm>

namespace Morvell {

LeftActivity::LeftActivity() = default;

// --- the sign-in ---

void LeftActivity::SyncWeb_SignIn(int signInID, const std::vector<int>& getDays, const std::vector<int>& useCount) {
    // A signInID of 0 means no sign-in. The claimed days are still replaced and the old energy
    // gifts cleared before the early return, so nothing of a former sign-in stays behind.
    SignInConfig = signInID ? ConfigService::Get<Morvell::SignInConfig>(signInID) : nullptr;
    SyncWeb_SignInHaveGet(getDays);
    signIn_EnergyMegs.clear();
    if (!SignInConfig) return;
    const std::int64_t today = TimeHelper::TodayTime();
    for (const std::string& gift : SignInConfig->EnergyRecover) {
        const auto [begin, end, energy] = ReadEnergyGift(gift).value();
        signIn_EnergyMegs.push_back({today + begin, today + end, 0, {GoodsId::Energy, energy}});
    }
    SyncWeb_SignInUseCount(useCount);
}

void LeftActivity::SyncWeb_SignInHaveGet(const std::vector<int>& getDays) {
    haveSignInDay = getDays;
    // Shifts the server's count from 0 to one from 1: 0, 4 and -1 become 1, 5 and 0, so -1 is what
    // ends up as EndAwardDay.
    for (int& day : haveSignInDay) ++day;
}

void LeftActivity::SyncWeb_SignInUseCount(const std::vector<int>& useCount) {
    // Counts match gifts by position. The shorter list sets the limit, so surplus counts are
    // dropped and gifts without one keep theirs.
    for (std::size_t i = 0; i < std::min(useCount.size(), signIn_EnergyMegs.size()); ++i)
        signIn_EnergyMegs[i].useCount = useCount[i];
}

int LeftActivity::SignInCount() const { return TimeHelper::GetMaxDay(); }

int LeftActivity::GetSignInDayCount() const {
    // The end reward sits in the same list and must not count as a day: 1, 5 and 0 give 2.
    return static_cast<int>(std::ssize(haveSignInDay) - std::ranges::count(haveSignInDay, EndAwardDay));
}

SignInState LeftActivity::GetSignInState(int day) const {
    // Days past the month's end count as claimed, such as 31 in a month of 30. EndAwardDay lies
    // below every real day, so it reads as Missed until it is claimed, and CanGetEndSignInAward
    // tests only against Claimed.
    if (day > SignInCount() || std::ranges::count(haveSignInDay, day) > 0) return SignInState::Claimed;
    return day < TimeHelper::Day() ? SignInState::Missed : SignInState::Open;
}

bool LeftActivity::CanGetEndSignInAward() const {
    return SignInConfig && GetSignInState(EndAwardDay) != SignInState::Claimed &&
           GetSignInDayCount() >= SignInConfig->MiniDays;
}

// An unused gift whose hours run now wins at once, and Claimed needs a running gift that was used.
// Both ends of the hours are exclusive.
EnergyGiftState LeftActivity::GetSignInState_EnergyGet() const {
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    bool isClaimed = false;
    for (const SignInEnergyMeg& gift : signIn_EnergyMegs) {
        if (gift.BeginTime < now && now < gift.EndTime) {
            if (gift.useCount < 1) return EnergyGiftState::CanGet;
            isClaimed = true;
        }
        if (gift.EndTime < now && gift.useCount == 0) isClaimed = false;
    }
    return isClaimed ? EnergyGiftState::Claimed : EnergyGiftState::Closed;
}

bool LeftActivity::CanShow_SignIn() const {
    return SignInConfig && FunctionServices::Instance().IsFunctionOpen(Function_SignIn);
}

bool LeftActivity::HaveHint_SignIn() const {
    return GetSignInState(TimeHelper::Day()) != SignInState::Claimed ||
           GetSignInState_EnergyGet() == EnergyGiftState::CanGet;
}

// --- month cards ---

const MonthCardConfig* MonthCardMeg::Config() const { return ConfigService::Get<MonthCardConfig>(configId); }

void LeftActivity::SyncWeb_MonthCard(const std::vector<MonthCardMeg>& list) {
    monthCardMegs.clear();
    for (const MonthCardMeg& card : list) monthCardMegs[card.configId] = card;
}

void LeftActivity::SyncWeb_MonthCardBuy(int monthCardID, std::int64_t endTime, int count) {
    if (const auto card = monthCardMegs.find(monthCardID); card != monthCardMegs.end()) {
        card->second.endTime = endTime;
        card->second.renewCount = count;
    }
    Player().SetMaxEnergy();
}

void LeftActivity::SyncWeb_MonthCardGet(int monthCardID, int dayAwardId) {
    if (const auto card = monthCardMegs.find(monthCardID); card != monthCardMegs.end())
        card->second.dayAwardId = dayAwardId;
}

std::vector<MonthCardMeg> LeftActivity::GetMonthCards() const {
    std::vector<MonthCardMeg> cards;
    for (const auto& [id, card] : monthCardMegs) cards.push_back(card);
    return cards;
}

// A card that has expired reads like one never bought. A waiting reward comes before renewal, so
// CanRenew appears only after the reward is taken.
MonthCardState LeftActivity::GetState_MonthCard(int monthCardID) const {
    const auto card = monthCardMegs.find(monthCardID);
    if (card == monthCardMegs.end() || !TimeHelper::FutureTimeInterval(card->second.endTime))
        return MonthCardState::Buy;
    if (card->second.CanGet()) return MonthCardState::CanGet;
    return card->second.renewCount >= 1 ? MonthCardState::CanRenew : MonthCardState::Done;
}

int LeftActivity::MonthCardAddEnergyMax() const {
    int energy = 0;
    for (const auto& [id, card] : monthCardMegs)
        if (TimeHelper::FutureTimeInterval(card.endTime) && card.Config()) energy += card.Config()->AddEnergyMax;
    return energy;
}

bool LeftActivity::HaveHint_MonthCard() const {
    return std::ranges::any_of(
        monthCardMegs, [this](const auto& card) { return GetState_MonthCard(card.first) == MonthCardState::CanGet; });
}

// --- the seven first days ---

TaskData* LeftActivity::GetTask_SevenDay(int dayIndex) {
    // The milestone tasks have consecutive ids, so index 3 is task 318004.
    return TaskService::Instance().GetTaskData(awardSevenDay.first + dayIndex);
}

LeftActivity::SevenDayPro LeftActivity::GetSevenDayPro() {
    SevenDayPro pro;
    for (int index = 0; index < SevenDayTaskCount; ++index) {
        const TaskData* task = GetTask_SevenDay(index);
        pro = {index, task ? task->GetValuePro() : 0};
        // Stops at the first milestone still Doing. If none is, pro keeps the last index, 7, with
        // that task's progress. A milestone without task data has progress 0 and is passed over.
        if (task && task->State == TaskState::Doing) break;
    }
    return pro;
}

bool LeftActivity::CanShow_SevenDay() const {
    // The id of a function, not a number of days.
    constexpr int sevenDays = 6;
    if (!TimeHelper::FutureTimeInterval(SevenDayEndTime) || !FunctionServices::Instance().IsFunctionOpen(sevenDays))
        return false;
    for (int index = 0; index < SevenDayTaskCount; ++index)
        if (const TaskData* task = GetTask_SevenDay(index); task && task->State != TaskState::Received) return true;
    return false;
}

} // namespace Morvell
