#pragma once
// The roads into a battle. Each is a fixed order of calls into the services.

#include "game/battle/core/BoardControl.h"
#include "game/config/Enums.h"

#include <functional>

namespace Morvell {

struct ChapterConfig;

class BattleRoads : public BoardControl {
public:
    /// Loads what the battle needs and begins it; the server has been paid before. `onStart` runs when all is loaded.
    static void BeginBattle(BattleType battleType, int chapterIndex, Action onStart = {});
    static void BeginActivity(int activityId, BattleType battleType, int chapterIndex, int difficultyId, float hpScale,
                              float atkScale, Action action = {});
    /// Asks the server for the fight of the resume record and goes on with it. `onBack` hears true when it has started
    /// or is lost, false when the server could not be reached and the player may try again.
    static void ResumeBattle(std::function<void(bool isSettled)> onBack);
    /// Its second half.
    static void RestoreBattle(Action action);

private:
    static void LoadBattle(BattleType battleType, int chapterIndex, Action onLoaded);
    static void InitBattleData();
};

} // namespace Morvell
