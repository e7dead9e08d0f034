#pragma once
// What the application asks of the rooms above it: bundles, windows and the battle. A room puts its functions here when
// it starts; those that stand here from the start are those of a game without the room.

#include "game/Engine.h"
#include "game/config/Enums.h"
#include "engine/base/Signal.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Bundle;
}

namespace Morvell {

/// The tabs of the main window.
enum class MainMenuType { Shop, Equip, Home, MainBattle, Acticity };

struct RoomLinks {
    using Action = std::function<void()>;

    // Bundles: whether none is being loaded; a bundle, loaded at once when it is not there yet (none when there is none);
    // groups of bundles that a screen or a battle needs, and what runs when they are there.
    static inline std::function<bool()> AreBundlesLoaded = [] { return true; };
    static std::function<std::shared_ptr<Bundle>(const std::string& name)> GetBundle;
    static inline std::function<void(const std::vector<int>& loadIds, Action onLoaded)> LoadGroups =
        [](const std::vector<int>&, const Action& onLoaded) { onLoaded(); };

    // Windows.
    static inline Action OpenLoginPanel = [] {};
    /// The loading window.
    static inline std::function<void(bool isShown)> OpenLoad = [](bool) {};
    /// Drops the pop-ups that wait, closes every window that may be closed and takes touches again.
    static inline Action CloseAllWindows = [] {};
    static inline std::function<void(bool isShown, MainMenuType tab)> ShowMainPanel = [](bool, MainMenuType) {};
    static inline Action RefreshMainPanel = [] {};
    /// Lets the main window show the pop-ups that wait.
    static inline Action CheckPopWin = [] {};
    /// Pop-ups that wait for the main window: the new level, the daily sign-in, the question whether to go on with an
    /// interrupted battle.
    static inline Action QueueGradeUp = [] {};
    static inline Action QueueSignIn = [] {};
    static inline Action QueueRestoreGame = [] {};
    static inline Action CloseRankPanels = [] {};
    /// A message above everything, with an OK button.
    static inline std::function<void(const std::string& title, const std::string& content)> ShowMessage =
        [](const std::string&, const std::string&) {};

    // The battle.
    static inline std::function<bool()> HasBattle = [] { return false; };
    /// Ends it: `recycleAll` runs when its things are off the board, `stopOver` when it is forgotten.
    static inline std::function<void(bool isShutdown, Action recycleAll, Action stopOver)> StopBattle =
        [](bool, const Action&, const Action&) {};
    /// An interrupted battle that could go on: whether there is one, and to forget it.
    static inline std::function<bool()> HasInterruptedBattle = [] { return false; };
    static inline Action ForgetInterruptedBattle = [] {};

    // Features.
    /// A new day has begun, for whoever counts something daily.
    static inline Signal<> NewDay;
    /// Whether a function of the game (FunctionConfig row) is open to the player.
    static inline std::function<bool(int functionId)> IsFunctionOpen = [](int) { return false; };
    /// Tasks: progress was made; a goal such as the player's level stands at least at this value.
    static inline std::function<void(TaskType type, int code, int addValue)> AddTaskValue = [](TaskType, int, int) {};
    static inline std::function<void(TaskType type, int code, int maxValue)> CheckTaskMaxValue = [](TaskType, int, int) {};
    /// The learned talents have changed: the hero's attributes are worked out again.
    static inline Action TalentsChanged = [] {};
    /// What the battle pass and the month cards add to the energy that recovers by itself.
    static inline std::function<int()> BattlePassEnergy = [] { return 0; };
    static inline std::function<int()> MonthCardEnergy = [] { return 0; };
    /// The paid totals have changed: rewards for paying are worked out again.
    static inline Action PaidTotalsChanged = [] {};
    /// The player has reached a new level: the publisher wants to know.
    static inline Action ReportLevelUp = [] {};
    /// Whether sharing the game is rewarded: it is switched off.
    static inline std::function<bool()> HaveShare = [] { return false; };
};

} // namespace Morvell
