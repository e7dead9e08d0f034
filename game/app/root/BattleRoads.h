#pragma once
// The roads into a battle, its pause, and the clean-up after it. Each is a fixed order of calls into the services.

#include "engine/base/Routine.h"
#include "game/Engine.h"
#include "game/config/Enums.h"

#include <functional>

namespace Morvell {

struct ChapterConfig;

class BattleRoads {
public:
    using Action = std::function<void()>;

    /// Loads what the battle needs and begins it; the server has been paid before. `onStart` runs when all is loaded.
    static void BeginBattle(BattleType battleType, int chapterIndex, Action onStart = {});
    static void BeginActivity(int activityId, BattleType battleType, int chapterIndex, int difficultyId, float hpScale,
                              float atkScale, Action action = {});
    /// Asks the server for the fight of the resume record and goes on with it. `onBack` hears true when it has started
    /// or is lost, false when the server could not be reached and the player may try again.
    static void ResumeBattle(std::function<void(bool isSettled)> onBack);
    /// Its second half.
    static void RestoreBattle(Action action);

    /// Everything on the board stands still, under the pause window.
    static void GamePause();
    static void GameResume();

    /// Puts all that a battle has used back, over some frames; `com` runs when the board is empty.
    static Routine RecycleAllTarget(Action com);
    /// The server forgets the fight that it thinks is running.
    static void ResetGameState();

    /// The chapter's own map, but for ranked battles, which have that of the season.
    static int MapOfBattle(BattleType battleType, const ChapterConfig& chapter);

private:
    static void LoadBattle(BattleType battleType, int chapterIndex, Action onLoaded);
    static void InitBattleData();
};

} // namespace Morvell
