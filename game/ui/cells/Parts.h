#pragma once
// Writes to the parts of a cell or widget. A part that its layout lacks was logged when it was looked up; here it is
// left out.

#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiParts.h"
#include "game/ui/UiKitHelper.h"

#include <string>

namespace Morvell {

inline void SetPart(const Ref<UiText>& text, const std::string& value) {
    if (text) text->SetText(value);
}
inline void SetPart(const Ref<UiLoader>& loader, const std::string& url) {
    if (loader) loader->SetUrl(url);
}
inline void SetPart(const Ref<UiController>& controller, int page) {
    if (controller) controller->SetSelectedIndex(page);
}
inline void SetPart(const Ref<UiButton>& button, const std::string& title) {
    if (button) button->SetTitle(title);
}

/// The address of a picture that a table names; none when the table names none.
inline std::string PublicUrl(const std::string& name) { return name.empty() ? "" : UiKitHelper::Public + name; }

} // namespace Morvell
