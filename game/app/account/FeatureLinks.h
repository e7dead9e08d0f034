#pragma once
// What the account asks and tells features that stand above it. A feature puts its function here when its service is
// made:
//
//     FeatureLinks::AddTaskValue = [](TaskType type, int code, int value) { ... };
//
// The functions that stand here from the start are those of a game without the feature.

#include "game/config/Enums.h"
#include "game/Engine.h"
#include "engine/base/Signal.h"

#include <functional>

namespace Morvell {

struct FeatureLinks {
    // A new day has begun, for whoever counts something daily.
    static inline Signal<> NewDay;

    // The saved battle: whether there is one to go on with; forget it.
    static inline std::function<bool()> CheckRestoreGame = [] { return false; };
    static inline std::function<void()> ClearSavedBattle = [] {};

    // Tasks: progress was made; a goal such as the player's level stands at least at this value.
    static inline std::function<void(TaskType type, int code, int addValue)> AddTaskValue = [](TaskType, int, int) {};
    static inline std::function<void(TaskType type, int code, int maxValue)> CheckTaskMaxValue = [](TaskType, int, int) {};

    // What the battle pass and the month cards add to the energy that recovers by itself.
    static inline std::function<int()> BattlePassEnergy = [] { return 0; };
    static inline std::function<int()> MonthCardEnergy = [] { return 0; };

    // The paid totals have changed: rewards for paying are worked out again.
    static inline std::function<void()> PaidTotalsChanged = [] {};
    // The learned talents have changed: the hero's attributes are worked out again.
    static inline std::function<void()> TalentsChanged = [] {};
    // Whether a function of the game (FunctionConfig row) is open to the player.
    static inline std::function<bool(int functionId)> IsFunctionOpen = [](int) { return false; };
    // Whether sharing the game is rewarded: it is switched off.
    static inline std::function<bool()> HaveShare = [] { return false; };
    // The player has reached a new level: the publisher wants to know.
    static inline std::function<void()> LevelUpReported = [] {};
};

} // namespace Morvell
