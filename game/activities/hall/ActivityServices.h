#pragma once
// The activities of the hall: when each is open, and how often it can still be played today.

#include "game/app/framework/PrepareDataService.h"
#include "game/config/Enums.h"
#include "game/net/records/BoxState.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace Morvell {

struct ActivityConfig;
struct ActivityInfo;
struct BuffShowUiConfig;
struct SelectChallengeMeg;

class ActivityDataBase {
public:
    explicit ActivityDataBase(const ActivityConfig& config) : Config(&config) {}

    const ActivityConfig* Config;
    int JoinCount = 0;    ///< tries used today
    int LeftBuyCount = 0; ///< tries that can still be bought today
    std::int64_t StartTime = 0, EndTime = 0; ///< of the opening that runs or comes next

    void SetJoinCount(int count) { JoinCount = count; }
    void SetLeftBuyCount(int remainCount) { LeftBuyCount = remainCount; }
    void Reset() { *this = ActivityDataBase(*Config); }

    /// Whether the hall lists it.
    bool IsActivityVisiable() const;
    /// Tries that are left, free and bought ones.
    int HaveJoinCount() const;
    /// The ranked tickets; 0 for other activities.
    int PropNumber() const;
    bool IsLock() const;
    bool IsInActivityTime() const;
    bool ActivityCanUse() const { return !IsLock() && IsInActivityTime(); }
    bool IsInActivityDay() const;
    std::int64_t RemainingTime() const;
    std::string RemainingTimeText() const;
    /// Seconds until it next opens.
    std::int64_t OpneNeedTime() const;
    std::string OpenNeedTimeText() const;
    std::string ToString() const;
};

class ActivityServices : public PrepareDataService<ActivityServices> {
public:
    ActivityServices();

    bool NeedRefreshRank = false; ///< the season has ended during the last ranked battle

    void SyncActivitys(const std::vector<ActivityInfo>& infos);
    ActivityDataBase& GetActivity(ActivityType type) { return Activitys.at(type); }
    /// Those that the hall lists, in its order.
    std::vector<const ActivityDataBase*> GetAllActivitys() const;
    bool HasAnyActivityJoin() const;

    BoxStateType GetBoxAwardState_Challenge(int index) const;
    /// One of the difficulties on offer; with `onBallte` as they were when the battle began. An unknown one is logged
    /// and empty.
    SelectChallengeMeg GetChallengeMeg(int challengeID, bool onBallte) const;
    /// The buffs that come with the running battle: those of its challenge, its season or its chapter.
    std::vector<const BuffShowUiConfig*> GetBuff_Challenge(bool onBallte) const;

private:
    void OnInit() override;
    void OnReset() override;

    std::map<ActivityType, ActivityDataBase> Activitys;
};

} // namespace Morvell
