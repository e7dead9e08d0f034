/*
 * Holds what the event bus needs without knowing argument types: the slot table behind its
 * templates, the event names and the reports of mismatched handlers.
 */
#include "game/app/framework/EventServices.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "game/app/framework/TypeNamePair.h"
#include "game/app/helpers/LogHelper.h"

namespace Morvell {

std::string_view NameOf(CustomEventType eventType) {
    static constexpr std::string_view names[] = {
#define MORVELL_EVENT(name) #name,
        MORVELL_EVENTS(MORVELL_EVENT)
#undef MORVELL_EVENT
    };
    return names[static_cast<std::size_t>(eventType)];
}

EventServices::Slot& EventServices::SlotOf(CustomEventType eventType) {
    // Built on first use, so a listener added during static initialisation already finds the
    // table.
    static std::array<Slot, static_cast<std::size_t>(CustomEventType::Count)> slots;
    return slots.at(static_cast<std::size_t>(eventType));
}

void EventServices::Clear() {
    // An empty slot also forgets the argument types, so the next listener may settle on others.
    for (int i = 0; i < static_cast<int>(CustomEventType::Count); ++i) SlotOf(static_cast<CustomEventType>(i)) = {};
}

void EventServices::ThrowMismatch(CustomEventType eventType, std::type_index present, std::type_index offered) {
    throw Error(FormatText("尝试为事件{0}添加不同类型的委托，当前事件所对应的委托是{1}，要添加的委托类型为{2}",
                           {NameOf(eventType), TypeText(present), TypeText(offered)}));
}

// Only logs, so the code that raised the event carries on.
void EventServices::ReportBroadcast(CustomEventType eventType) {
    LogHelper::LogError(FormatText("广播事件错误：事件{0}对应委托具有不同的类型", {NameOf(eventType)}));
}

} // namespace Morvell
