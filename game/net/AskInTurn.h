#pragma once
// For a request that must not be dropped, while only one of its name may be on its way: a question whose answer a window
// needs, after that of a window which has closed meanwhile, or a choice of the player right after the last one.
//
//     AskInTurn(Opening(), "showEarning", [this] { ServerHelper::showEarning(isFast, Guard(show)); });

#include "engine/base/Ref.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Morvell {

/// Runs `ask` once no such request is on its way; never, once `host` is gone.
void AskInTurn(Ref<RefTarget> host, std::string method, std::function<void()> ask);

} // namespace Morvell
