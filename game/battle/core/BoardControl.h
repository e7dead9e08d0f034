#pragma once
// The board's speed and pause, and the clean-up after a battle.

#include "engine/base/Routine.h"
#include "game/Engine.h"

#include <functional>

namespace Morvell {

class BoardControl {
public:
    using Action = std::function<void()>;

    /// Balls, moves, clips and effects follow it. At 0 the board stands still, and goes on where it was at any other.
    static void SetBoardSpeed(float speed);

    /// Everything on the board stands still, under the pause window.
    static void GamePause();
    static void GameResume();

    /// Puts all that a battle has used back, over some frames; `com` runs when the board is empty.
    static Routine RecycleAllTarget(Action com);
    /// The server forgets the fight that it thinks is running.
    static void ResetGameState();
};

} // namespace Morvell
