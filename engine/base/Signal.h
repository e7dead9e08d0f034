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

namespace Engine {

/// What a handler is found by: its owner and its name or method.
struct HandlerKey {
    const void* Owner = nullptr;
    std::size_t Name = 0;
    bool operator==(const HandlerKey&) const = default;
};

/// The list of handlers, whatever their arguments are.
class SignalBase {
public:
    using Place = std::source_location;

    SignalBase() = default;
    SignalBase(SignalBase&&) noexcept = default;
    SignalBase& operator=(SignalBase&&) noexcept = default;
    ~SignalBase();

    void Remove(const void* owner, std::string_view name);
    /// Removes everything that `owner` added.
    void RemoveAll(const void* owner);
    void Clear();
    bool IsEmpty() const;

protected:
    struct Entry {
        virtual ~Entry();
        HandlerKey Key;
        Place Where;
        Ref<const RefTarget> Life;
        bool HasLife = false;
        bool IsRemoved = false;
    };
    struct State;

    /// One run through the handlers. It keeps them alive when one of them destroys the signal.
    class Round {
    public:
        explicit Round(const SignalBase& signal);
        ~Round();
        /// The next handler to call; none at the end.
        const Entry* Next();

    private:
        std::shared_ptr<State> _state;
        std::size_t _next = 0, _count;
    };

    static HandlerKey KeyOf(const void* owner, std::string_view name);
    void AddEntry(HandlerKey key, const RefTarget* life, Place where, std::unique_ptr<Entry> entry);
    void RemoveEntry(HandlerKey key);

private:
    template <class Condition>
    void RemoveWhere(Condition condition);

    std::shared_ptr<State> _state;
};

template <class... Args>
class Signal : public SignalBase {
public:
    using Handler = std::function<void(Args...)>;

    template <auto Method, class Owner>
    void Add(Owner* owner, Place where = Place::current()) {
        AddHandler(KeyOfMethod<Method>(owner), LifeOf(owner), where, BindMethod<Method>(owner));
    }

    template <class Owner>
    void Add(Owner* owner, std::string_view name, Handler handler, Place where = Place::current()) {
        AddHandler(KeyOf(owner, name), LifeOf(owner), where, std::move(handler));
    }

    using SignalBase::Remove;
    template <auto Method, class Owner>
    void Remove(Owner* owner) {
        RemoveEntry(KeyOfMethod<Method>(owner));
    }

    /// Replaces all handlers by this one.
    template <class Owner>
    void Set(Owner* owner, Handler handler, Place where = Place::current()) {
        Clear();
        AddHandler({owner, 0}, LifeOf(owner), where, std::move(handler));
    }

    void Emit(Args... args) const {
        if (IsEmpty()) return;
        Round round(*this);
        while (const Entry* entry = round.Next())
            Guarded([&] { static_cast<const HandlerEntry*>(entry)->Call(args...); }, entry->Where);
    }
    void operator()(Args... args) const { Emit(args...); }

private:
    struct HandlerEntry : Entry {
        explicit HandlerEntry(Handler call) : Call(std::move(call)) {}
        Handler Call;
    };

    template <auto Method>
    static inline const char MethodTag = 0;

    template <auto Method>
    static HandlerKey KeyOfMethod(const void* owner) {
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

    void AddHandler(HandlerKey key, const RefTarget* life, Place where, Handler handler) {
        AddEntry(key, life, where, std::make_unique<HandlerEntry>(std::move(handler)));
    }
};

} // namespace Engine
