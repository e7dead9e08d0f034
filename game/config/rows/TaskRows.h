#pragma once
// The player's level, tasks, sign-in and sharing.

#include "game/config/Enums.h"
#include "game/config/Row.h"

namespace Morvell {

/// One player level.
struct PlayerExpConfig : IConfig {
    int NeedExp = 0; ///< experience needed for the next level
    int Reward = 0; ///< reward of the level
    ROW_COLUMNS(NeedExp, Reward)
};

/// One thing to share.
struct ShareConfig : IConfig {
    int Title = 0; ///< text id of the share title
    int ContentMeg = 0; ///< share content text id
    std::string ImageUrlId; ///< image id
    std::string ImageUrl; ///< image address
    int MaxCount = 0; ///< share count limit
    int AwardID = 0; ///< award id of sharing; 0: no reward shown
    ROW_COLUMNS(Title, ContentMeg, ImageUrlId, ImageUrl, MaxCount, AwardID)
};

/// One sign-in cycle.
struct SignInConfig : IConfig {
    std::vector<int> AwardIDs; ///< award id per day
    std::vector<std::string> RepairExpends; ///< costs of signing in late
    std::vector<std::string> FinallyAwardID; ///< final rewards
    int MiniDays = 0; ///< least days
    std::string AdName; ///< unused
    int AdAwardScale = 0; ///< reward multiplier after an ad
    std::vector<std::string> EnergyRecover; ///< daily energy, "start_end_energy" in seconds of the day
    ROW_COLUMNS(AwardIDs, RepairExpends, FinallyAwardID, MiniDays, AdName, AdAwardScale, EnergyRecover)
};

/// One day of the festival sign-in.
struct SignSpringConfig : IConfig {
    std::vector<std::string> Awards; ///< rewards
    std::vector<std::string> Awards_Op; ///< optional rewards
    std::vector<int> BGState; ///< background states
    ROW_COLUMNS(Awards, Awards_Op, BGState)
};

/// One task.
struct TaskConfig : IConfig {
    int ChildID = 0; ///< child task id; 0 none (a missing child task is logged by the task service)
    int Label = 0; ///< carnival or day that the task belongs to
    TaskGroup Group = {}; ///< task group
    TaskType Type = {}; ///< progress kind counted
    int Value = 0; ///< target value
    int Code = 0; ///< reports with a lower code do not count
    int Rewards = 0; ///< award id
    int TextID = 0; ///< text id of the task text, with the target value filled in
    ROW_COLUMNS(ChildID, Label, Group, Type, Value, Code, Rewards, TextID)
};

} // namespace Morvell
