#pragma once
// For a question whose answer a window needs, while only one request of its name may be on its way: the one of a window
// that has closed meanwhile would otherwise make it be dropped.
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
