#pragma once
// A player's eye: every text on screen has its letters large enough to be read, and room for all of them.

#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "game/Engine.h"

#include <fmt/format.h>

namespace Morvell {

inline std::string FaultOf(const UiText& text, const std::string& name) {
    constexpr float smallest = 20;
    if (text.Text().empty()) return "";
    const TextLayout& layout = text.Layout();
    const Rect place = text.TransformRect({0, 0, text.Width(), text.Height()}, &UiRoot::Instance());
    const float size = layout.Style().Size * place.Width / std::max(text.Width(), 1.f);
    std::string fault;
    if (size < smallest)
        fault = fmt::format("letters of {:.0f}", size);
    else if (layout.Size().x > text.Width() + 2)
        fault = "is wider than its place";
    else if (layout.Size().y > text.Height() * 1.1f + 2)
        fault = "is higher than its place";
    return fault.empty() ? "" : fmt::format("\n{} \"{}\": {}", name, text.Text(), fault);
}

/// What cannot be read now, a line a text.
inline std::string Unreadable(const UiComponent& around = UiRoot::Instance(), const std::string& path = "") {
    std::string faults;
    for (int i = 0; i < around.NumChildren(); ++i) {
        const Ref<UiObject> child = around.GetChildAt(i);
        if (!child->IsVisible() || child->Alpha() == 0) continue;
        const std::string name = path + "/" + child->Name();
        if (const auto* text = dynamic_cast<const UiText*>(child.Get()))
            faults += FaultOf(*text, name);
        else if (const Ref<UiComponent> component = child.As<UiComponent>())
            faults += Unreadable(*component, name);
    }
    return faults;
}

} // namespace Morvell
