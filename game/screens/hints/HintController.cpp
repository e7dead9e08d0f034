/*
 * Turns a bool into a controller page and, on request, tells the owner's callback.
 */
#include "game/screens/hints/HintController.h"

#include "engine/ui/UiController.h"

namespace Morvell {

HintController::HintController(int id, Ref<UiController> controller, std::function<void()> onStatusChange)
    : Id(id), Controller(std::move(controller)), _onStatusChange(std::move(onStatusChange)) {}

void HintController::SetStatus(bool show, bool triggerChange) {
    ShowStatus = show;
    // Without a controller the status is still kept and the callback still runs, so a hint can
    // drive something other than a dot.
    if (Controller) Controller->SetSelectedIndex(show ? 1 : 0);
    if (triggerChange) OnHintStatusChange();
}

void HintController::OnHintStatusChange() const {
    if (_onStatusChange) _onStatusChange();
}

} // namespace Morvell
