#pragma once
// One visit of the automatic player to the game, from the login's end until he has nothing left to do.

#include "tests/player/Walker.h"

namespace Morvell {

/// A side mode is played in the day's first sitting in which it is open. An errand that fails is noted in the diary's
/// troubles, and the next one begins on the main screen.
void PlaySitting(Walker& me);

} // namespace Morvell
