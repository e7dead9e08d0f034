/*
 * Keeps the handlers in a shared state so that the list can change while it is being called.
 * Removing only marks an entry; Sweep erases the marked ones when no Round is open. A Round counts
 * itself in Running and shares ownership of the state, so the list outlives a signal that a
 * handler destroys.
 */
#include "engine/base/Signal.h"

#include <vector>

namespace Engine {

struct SignalBase::State {
    std::vector<std::unique_ptr<Entry>> Entries;
    std::vector<std::unique_ptr<Entry>> Replaced; ///< may be running at this moment
    int Running = 0;

    void Sweep() {
        // Rounds nest when a handler emits again. Erasing now would shift the indexes they still
        // use, so the last one to end does it.
        if (Running > 0) return;
        std::erase_if(Entries, [](const auto& entry) { return entry->IsRemoved; });
        Replaced.clear();
    }
};

SignalBase::~SignalBase() = default;
SignalBase::Entry::~Entry() = default;

void SignalBase::Remove(const void* owner, std::string_view name) { RemoveEntry(KeyOf(owner, name)); }

void SignalBase::RemoveAll(const void* owner) {
    RemoveWhere([owner](const Entry& entry) { return entry.Key.Owner == owner; });
}

void SignalBase::Clear() {
    RemoveWhere([](const Entry&) { return true; });
}

bool SignalBase::IsEmpty() const { return !_state || _state->Entries.empty(); }

HandlerKey SignalBase::KeyOf(const void* owner, std::string_view name) {
    return {owner, std::hash<std::string_view>()(name)};
}

void SignalBase::AddEntry(HandlerKey key, const RefTarget* life, Place where, std::unique_ptr<Entry> fresh) {
    fresh->Key = key;
    fresh->Where = where;
    fresh->Life = life;
    fresh->HasLife = life != nullptr;
    if (!_state) _state = std::make_shared<State>();
    for (auto& entry : _state->Entries) {
        // An entry that is marked as removed is not revived: the new one goes to the end, behind
        // the count of a running round.
        if (entry->Key != key || entry->IsRemoved) continue;
        std::swap(entry, fresh);
        // After the swap `fresh` holds the old handler, which may be the one that is calling us.
        if (_state->Running > 0) _state->Replaced.push_back(std::move(fresh));
        return;
    }
    _state->Entries.push_back(std::move(fresh));
}

void SignalBase::RemoveEntry(HandlerKey key) {
    RemoveWhere([&key](const Entry& entry) { return entry.Key == key; });
}

template <class Condition>
void SignalBase::RemoveWhere(Condition condition) {
    if (!_state) return;
    for (auto& entry : _state->Entries)
        if (condition(*entry)) entry->IsRemoved = true;
    _state->Sweep();
}

// Needs a signal that has a state; Emit asks IsEmpty first.
SignalBase::Round::Round(const SignalBase& signal) : _state(signal._state), _count(_state->Entries.size()) {
    ++_state->Running;
}

SignalBase::Round::~Round() {
    --_state->Running;
    _state->Sweep();
}

const SignalBase::Entry* SignalBase::Round::Next() {
    while (_next < _count) {
        Entry& entry = *_state->Entries[_next++];
        // HasLife tells an owner that is gone from one that was never tracked.
        if (entry.HasLife && !entry.Life) entry.IsRemoved = true;
        if (!entry.IsRemoved) return &entry;
    }
    return nullptr;
}

} // namespace Engine
