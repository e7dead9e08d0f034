#include "game/activities/hall/ActivityServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/screens/functions/FunctionServices.h"

#include <fmt/chrono.h>

#include <algorithm>
#include <optional>

namespace Morvell {

namespace {
bool CountsWeekDays(const ActivityConfig& row) { return row.Tye == 1; }
int TodayOf(const ActivityConfig& row) { return CountsWeekDays(row) ? TimeHelper::GetWeek() : TimeHelper::Day(); }

/// Locked ones come first, then those that are open, then those with a try.
auto PlaceInHall(const ActivityDataBase* activity) {
    return std::tuple(!activity->IsLock(), !activity->IsInActivityTime(), activity->HaveJoinCount() == 0,
                      activity->Config->Sort);
}

/// None when the battle lacks what they are read from.
std::optional<std::vector<int>> ShownBuffIds(bool onBattle) {
    const BattleServices& battle = BattleServices::Instance();
    if (!battle.InBattle()) return std::nullopt;
    if (battle.NowBattleType() == BattleType::Activity_ElementArena) {
        const ElementSeasonConfig* season = ElementArenaServices::Instance().BattleSeason();
        return season ? std::optional(season->Buffs) : std::nullopt;
    }
    if (battle.NowBattleType() != BattleType::ChallengeDay) return LevelService::Instance().ChapterConfig->ShowBuffId;
    const ChallengeDayConfig* chosen = Player().SelectChallengeDayConfig;
    if (onBattle) chosen = battle.SelectChallengeDayConfig;
    if (!chosen) return std::nullopt;
    return ActivityServices::Instance().GetChallengeMeg(chosen->Id, onBattle).ShowBuff;
}
} // namespace

// --- one activity ---

bool ActivityDataBase::IsActivityVisiable() const {
    return Config->ActivityType != ActivityType::ElementArena || ElementArenaServices::Instance().CurSeasonConfig;
}

int ActivityDataBase::HaveJoinCount() const {
    constexpr std::int64_t most = 9999;
    if (Config->ActivityType == ActivityType::Create) return 1;
    const std::int64_t left = std::int64_t(Config->MaxBuyCount) + Config->Times - LeftBuyCount - JoinCount;
    return static_cast<int>(std::clamp<std::int64_t>(left, 0, most));
}

int ActivityDataBase::PropNumber() const {
    constexpr int rankedTicket = 2055;
    return Config->ActivityType == ActivityType::Rank ? Player().GetItemNum(rankedTicket) : 0;
}

bool ActivityDataBase::IsLock() const { return !FunctionServices::Instance().IsFunctionOpen(Config->FunctionId); }

bool ActivityDataBase::IsInActivityTime() const {
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    return Config->ActivityType == ActivityType::Create || (StartTime < now && now < EndTime);
}

bool ActivityDataBase::IsInActivityDay() const {
    return std::ranges::count(Config->ActivityDays, TodayOf(*Config)) > 0;
}

std::int64_t ActivityDataBase::RemainingTime() const {
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    return !IsLock() && StartTime < now && now < EndTime ? EndTime - now : 0;
}

std::string ActivityDataBase::RemainingTimeText() const {
    return TimeHelper::SencondToUI(RemainingTime(), UITextTimeType::T4);
}

std::int64_t ActivityDataBase::OpneNeedTime() const {
    constexpr int monday = 1, week = 7, minute = 60;
    if (Config->ActivityType == ActivityType::Rank || Config->ActivityType == ActivityType::ElementArena)
        return TimeHelper::GetNextWeekNeedSecond(monday, 0);
    const std::vector<int>& days = Config->ActivityDays;
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    const std::int64_t toTomorrowsOpening = TimeHelper::ToTomorrowNeedSecond(Config->BeginTime * minute);
    if (IsInActivityDay() && now < StartTime) return StartTime - now;
    if (days.empty() || (IsInActivityDay() && now <= EndTime)) return toTomorrowsOpening;
    const int today = TodayOf(*Config);
    const auto next = std::ranges::upper_bound(days, today);
    const int round = CountsWeekDays(*Config) ? week : TimeHelper::GetMaxDay();
    const int nextDay = next != days.end() ? *next : round + days.front();
    return toTomorrowsOpening + std::int64_t(nextDay - today - 1) * TimeHelper::OneDayMax;
}

std::string ActivityDataBase::OpenNeedTimeText() const {
    return TimeHelper::SencondToUI(OpneNeedTime(), UITextTimeType::T0);
}

std::string ActivityDataBase::ToString() const {
    const auto date = [](std::int64_t time) {
        return fmt::format("{:%F %T}", std::chrono::sys_seconds(TimeHelper::ToDateTime(time).time_since_epoch()));
    };
    return fmt::format("名称：{0}\n时间：{1} 至 {2}\n已参与次数：{3}\n剩余参与次数：{4}\n可购买次数：{5}",
                       LanguageHelper::GetLanguage(Config->ActivityName), date(StartTime), date(EndTime), JoinCount,
                       HaveJoinCount(), LeftBuyCount);
}

ActivityServices::ActivityServices() = default;

// --- all of them ---

void ActivityServices::OnInit() {
    for (const ActivityConfig* row : ConfigService::GetAll<ActivityConfig>())
        Activitys.insert_or_assign(row->ActivityType, ActivityDataBase(*row));
}

void ActivityServices::OnReset() {
    for (auto& [type, activity] : Activitys) activity.Reset();
}

void ActivityServices::SyncActivitys(const std::vector<ActivityInfo>& infos) {
    for (const ActivityInfo& info : infos) {
        const auto found = Activitys.find(static_cast<ActivityType>(info.configId));
        if (found == Activitys.end()) {
            LogError("there is no activity {}", info.configId);
            continue;
        }
        ActivityDataBase& activity = found->second;
        activity.SetJoinCount(info.count);
        activity.SetLeftBuyCount(info.leftBuyCount);
        activity.StartTime = info.startTime;
        activity.EndTime = info.endTime;
    }
}

std::vector<const ActivityDataBase*> ActivityServices::GetAllActivitys() const {
    std::vector<const ActivityDataBase*> listed;
    for (const auto& [type, activity] : Activitys)
        if (activity.IsActivityVisiable()) listed.push_back(&activity);
    std::ranges::stable_sort(listed, {}, PlaceInHall);
    return listed;
}

bool ActivityServices::HasAnyActivityJoin() const {
    return std::ranges::any_of(
        Activitys, [](const auto& entry) { return entry.second.ActivityCanUse() && entry.second.HaveJoinCount() > 0; });
}

BoxStateType ActivityServices::GetBoxAwardState_Challenge(int index) const {
    const std::vector<int>& states = Player().ChallengeMeg.challengeAward;
    return index >= 0 && index < std::ssize(states) ? static_cast<BoxStateType>(states[index]) : BoxStateType::Lock;
}

SelectChallengeMeg ActivityServices::GetChallengeMeg(int challengeID, bool onBallte) const {
    std::string offered;
    for (const SelectChallengeMeg& offer :
         onBallte ? BattleServices::Instance().CanSelectChallengeMeg : Player().CanSelectChallengeMeg) {
        if (offer.Challenge->Id == challengeID) return offer;
        offered += (offered.empty() ? "" : "_") + std::to_string(offer.Challenge->Id);
    }
    LogError("未知挑战信息:{0}\n{1}", challengeID, offered);
    return {};
}

std::vector<const BuffShowUiConfig*> ActivityServices::GetBuff_Challenge(bool onBallte) const {
    std::vector<const BuffShowUiConfig*> rows;
    const std::optional<std::vector<int>> ids = ShownBuffIds(onBallte);
    if (!ids)
        LogError("数据错误:GetBuff_Challenge");
    else
        for (const int id : *ids)
            if (const BuffShowUiConfig* row = ConfigService::Get<BuffShowUiConfig>(id)) rows.push_back(row);
    return rows;
}

} // namespace Morvell
