#pragma once
// Looks of the style sheet: frames that are put round a component's own children.

#include "engine/ui/UiMarkup.h"

#include <functional>
#include <string>
#include <vector>

namespace Engine {

/// "row", "card" and so on: elements that only place others.
bool IsContainerTag(std::string_view tag);
/// "picture", "label" and so on: parts without a name.
bool IsDecorationTag(std::string_view tag);

/// The look's own parts with the children in their places. `fault` hears of children that name a place in vain.
std::vector<UiElement> FillLook(const UiElement& look, std::vector<UiElement> children,
                                const std::function<void(const UiElement&, std::string)>& fault);

} // namespace Engine
