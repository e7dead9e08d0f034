#pragma once
// The game's event bus: services tell windows and each other about changes.
//
//     EventServices::AddListener<&UIEquipController::OnChangeEquipped>(CustomEventType::ChangeEquipped, this);
//     EventServices::Broadcast(CustomEventType::ChangeEquipped, part, id);
//
// Handlers run in the order in which they were added and end with their owner. A handler takes exactly the arguments
// that the event is raised with: int and std::int64_t are different.

#include "engine/base/Signal.h"
#include "game/Engine.h"
#include "game/app/framework/CustomEventType.h"

#include <array>
#include <memory>
#include <source_location>
#include <typeindex>

namespace Morvell {

class EventServices {
public:
    /// Throws when the event already has handlers with other arguments.
    template <auto Method, class Owner>
    static void AddListener(CustomEventType eventType, Owner* owner,
                            std::source_location where = std::source_location::current()) {
        SignalFor(eventType, Method).template Add<Method>(owner, where);
    }

    template <auto Method, class Owner> static void RemoveListener(CustomEventType eventType, Owner* owner) {
        if (auto* signal = FindSignal(eventType, Method)) signal->template Remove<Method>(owner);
    }

    /// An event that nobody hears does nothing. Arguments of other types than the handlers' reach nobody.
    template <class... Args> static void Broadcast(CustomEventType eventType, Args... args) {
        const Slot& slot = SlotOf(eventType);
        if (!slot.Handlers || slot.Handlers->IsEmpty()) return;
        if (slot.Handlers->Arguments() == typeid(void(Args...)))
            static_cast<const Typed<Args...>&>(*slot.Handlers).Handlers.Emit(args...);
        else ReportBroadcast(eventType);
    }

    /// Forgets all handlers: for tests.
    static void Clear();

private:
    struct AnySignal {
        virtual ~AnySignal() = default;
        virtual std::type_index Arguments() const = 0;
        virtual bool IsEmpty() const = 0;
    };
    template <class... Args> struct Typed : AnySignal {
        Signal<Args...> Handlers;
        std::type_index Arguments() const override { return typeid(void(Args...)); }
        bool IsEmpty() const override { return Handlers.IsEmpty(); }
    };
    struct Slot {
        std::unique_ptr<AnySignal> Handlers;
    };

    template <class Owner, class... Args>
    static auto& SignalFor(CustomEventType eventType, void (Owner::*method)(Args...)) {
        if (auto* signal = FindSignal(eventType, method)) return *signal;
        auto created = std::make_unique<Typed<std::decay_t<Args>...>>();
        auto& signal = created->Handlers;
        SlotOf(eventType).Handlers = std::move(created);
        return signal;
    }

    /// None when the event has no handlers.
    template <class Owner, class... Args>
    static Signal<std::decay_t<Args>...>* FindSignal(CustomEventType eventType, void (Owner::*)(Args...)) {
        const Slot& slot = SlotOf(eventType);
        if (!slot.Handlers || slot.Handlers->IsEmpty()) return nullptr;
        const std::type_index offered = typeid(void(std::decay_t<Args>...));
        if (slot.Handlers->Arguments() != offered) ThrowMismatch(eventType, slot.Handlers->Arguments(), offered);
        return &static_cast<Typed<std::decay_t<Args>...>&>(*slot.Handlers).Handlers;
    }

    static Slot& SlotOf(CustomEventType eventType);
    [[noreturn]] static void ThrowMismatch(CustomEventType eventType, std::type_index present, std::type_index offered);
    static void ReportBroadcast(CustomEventType eventType);
};

} // namespace Morvell
