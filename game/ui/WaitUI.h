#pragma once
// The kinds of windows that wait for their turn: when each may come, and how it opens.

#include "game/ui/PopupQueue.h"

namespace Morvell {

/// None, logged, for a kind that has none.
std::shared_ptr<WaitOpenUIBase> MakeWaitUI(WaitOpenUIType type);

} // namespace Morvell
