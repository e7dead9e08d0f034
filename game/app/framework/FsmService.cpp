/*
 * Owns the state machines, looks them up by key and steps those that are not paused. DestroyFsm
 * moves a machine from the table into _destroyed, and the next Update frees it, so a machine
 * destroyed from its own callback stays alive until that callback has returned.
 */
#include "game/app/framework/Fsm.h"

#include "engine/base/Time.h"

#include <algorithm>

namespace Morvell {

FsmService::FsmService() = default;

FsmBase* FsmService::Find(const TypeNamePair& key) const {
    const auto found = std::ranges::find_if(_fsms, [&](const auto& fsm) { return fsm->Key() == key; });
    return found == _fsms.end() ? nullptr : found->get();
}

std::vector<Ref<FsmBase>> FsmService::GetAllFsms() const {
    std::vector<Ref<FsmBase>> all;
    for (const auto& fsm : _fsms) all.emplace_back(fsm.get());
    return all;
}

bool FsmService::DestroyFsm(const Ref<FsmBase>& fsm) {
    const auto found = std::ranges::find(_fsms, fsm.Get(), &std::unique_ptr<FsmBase>::get);
    if (!fsm || found == _fsms.end()) return false;
    // Out of the table first: what the machine's last callbacks do must not meet it there.
    FsmBase& leaving = *_destroyed.emplace_back(std::move(*found));
    _fsms.erase(found);
    leaving.Shutdown();
    return true;
}

void FsmService::Update() {
    _destroyed.clear();
    if (_fsms.empty()) return;
    _updating.clear();
    // The walk uses this copy, so callbacks may change _fsms; a machine that joins the table
    // meanwhile waits for the next Update.
    for (const auto& fsm : _fsms) _updating.emplace_back(fsm.get());
    for (const Ref<FsmBase>& fsm : _updating)
        if (fsm && !fsm->IsPause()) Guarded([&] { fsm->Update(Time::Delta(), Time::Delta()); });
}

void FsmService::ShutDown() {
    while (!_fsms.empty()) DestroyFsm(_fsms.front().get());
}

} // namespace Morvell
