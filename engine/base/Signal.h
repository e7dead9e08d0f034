#pragma once
// A list of handlers that are called together, in the order in which they were added.
//
//     button->OnClick.Add<&UIShopController::OnBuy>(this);       // key: object and method
//     button->OnClick.Add(this, "buy", [this](auto&) { ... });   // key: object and name
//     button->OnClick.Set(this, [this](auto&) { ... });          // replaces all handlers: what list renderers use
//
// - Adding under a key that is already there replaces that handler in its place: attaching twice keeps one.
// - Handlers may add and remove handlers, or destroy the signal's owner, while the signal runs: what was removed
//   meanwhile is skipped, what was added meanwhile waits for the next time.
// - A handler whose owner (a RefTarget) is gone is dropped silently.
// - What a handler throws is logged; the next handler runs.

#include "engine/base/Ref.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

namespace Engine {

/// What a handler is found by: its owner and its name or method.
struct HandlerKey {
    const void* Owner = nullptr;
    std::size_t Name = 0;
    bool operator==(const HandlerKey&) const = default;
};

template <class... Args>
class Signal {
public:
    using Handler = std::function<void(Args...)>;
    using Place = std::source_location;

    Signal() = default;
    Signal(Signal&&) noexcept = default;
    Signal& operator=(Signal&&) noexcept = default;
    Signal(const Signal&) = delete;

    template <auto Method, class Owner>
    void Add(Owner* owner, Place where = Place::current()) {
        AddEntry(KeyOf<Method>(owner), LifeOf(owner), BindMethod<Method>(owner), where);
    }

    template <class Owner>
    void Add(Owner* owner, std::string_view name, Handler handler, Place where = Place::current()) {
        AddEntry({owner, std::hash<std::string_view>()(name)}, LifeOf(owner), std::move(handler), where);
    }

    template <auto Method, class Owner>
    void Remove(Owner* owner) {
        RemoveEntry(KeyOf<Method>(owner));
    }

    void Remove(const void* owner, std::string_view name) { RemoveEntry({owner, std::hash<std::string_view>()(name)}); }

    /// Removes everything that `owner` added.
    void RemoveAll(const void* owner) {
        if (!_state) return;
        for (auto& entry : _state->Entries)
            if (entry->Key.Owner == owner) entry->IsRemoved = true;
        Sweep(*_state);
    }

    /// Replaces all handlers by this one.
    template <class Owner>
    void Set(Owner* owner, Handler handler, Place where = Place::current()) {
        Clear();
        AddEntry({owner, 0}, LifeOf(owner), std::move(handler), where);
    }

    void Clear() {
        if (!_state) return;
        for (auto& entry : _state->Entries) entry->IsRemoved = true;
        Sweep(*_state);
    }

    bool IsEmpty() const { return !_state || _state->Entries.empty(); }

    void Emit(Args... args) const {
        if (IsEmpty()) return;
        const std::shared_ptr<State> state = _state; // stays alive when a handler destroys this signal
        ++state->Running;
        const std::size_t count = state->Entries.size();
        for (std::size_t i = 0; i < count; ++i) {
            Entry& entry = *state->Entries[i];
            if (entry.IsRemoved) continue;
            if (entry.HasLife && !entry.Life) {
                entry.IsRemoved = true;
                continue;
            }
            Guarded([&] { entry.Call(args...); }, entry.Where);
        }
        --state->Running;
        Sweep(*state);
    }
    void operator()(Args... args) const { Emit(args...); }

private:
    struct Entry {
        HandlerKey Key;
        Ref<const RefTarget> Life;
        bool HasLife = false;
        bool IsRemoved = false;
        Handler Call;
        Place Where;
    };
    struct State {
        std::vector<std::unique_ptr<Entry>> Entries;
        std::vector<std::unique_ptr<Entry>> Replaced; ///< may be running at this moment
        int Running = 0;
    };

    template <auto Method>
    static inline const char MethodTag = 0;

    template <auto Method>
    static HandlerKey KeyOf(const void* owner) {
        return {owner, reinterpret_cast<std::size_t>(&MethodTag<Method>)};
    }

    template <auto Method, class Owner>
    static Handler BindMethod(Owner* owner) {
        return [owner](Args... args) {
            if constexpr (std::is_invocable_v<decltype(Method), Owner*, Args...>) std::invoke(Method, owner, args...);
            else std::invoke(Method, owner); // a method that does not care for the arguments
        };
    }

    template <class Owner>
    static const RefTarget* LifeOf(Owner* owner) {
        if constexpr (std::is_convertible_v<Owner*, const RefTarget*>) return owner;
        else return nullptr;
    }

    void AddEntry(HandlerKey key, const RefTarget* life, Handler handler, Place where) {
        if (!_state) _state = std::make_shared<State>();
        auto fresh = std::make_unique<Entry>(
            Entry{key, Ref<const RefTarget>(life), life != nullptr, false, std::move(handler), where});
        for (auto& entry : _state->Entries) {
            if (entry->Key != key || entry->IsRemoved) continue;
            std::swap(entry, fresh);
            if (_state->Running > 0) _state->Replaced.push_back(std::move(fresh));
            return;
        }
        _state->Entries.push_back(std::move(fresh));
    }

    void RemoveEntry(HandlerKey key) {
        if (!_state) return;
        for (auto& entry : _state->Entries)
            if (entry->Key == key) entry->IsRemoved = true;
        Sweep(*_state);
    }

    static void Sweep(State& state) {
        if (state.Running > 0) return;
        std::erase_if(state.Entries, [](const auto& entry) { return entry->IsRemoved; });
        state.Replaced.clear();
    }

    std::shared_ptr<State> _state;
};

} // namespace Engine
