/*
 * Polls once a frame, in a routine bound to the host, until the named request is no longer
 * pending.
 */
#include "game/net/AskInTurn.h"

#include "engine/base/Routine.h"
#include "game/net/NetworkServices.h"

namespace Morvell {

namespace {
// Taken by value, since the routine outlives the call that started it.
Routine WaitAndAsk(std::string method, std::function<void()> ask) {
    while (NetworkServices::Instance().ContainsSigle(method)) co_await NextFrame();
    ask();
}
} // namespace

void AskInTurn(Ref<RefTarget> host, std::string method, std::function<void()> ask) {
    StartRoutine(std::move(host), WaitAndAsk(std::move(method), std::move(ask)));
}

} // namespace Morvell
