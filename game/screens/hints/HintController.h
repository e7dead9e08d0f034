#pragma once
// The view of one red dot: it shows and hides the dot of a button. Windows make theirs once, in GetAllComponent, and
// hand them to their base, which keeps them up to date while the window is open:
//
//     AddHint(std::make_shared<HintController>(1016, Btn_Equip->GetController("pointStatus")));

#include "engine/base/Ref.h"
#include "game/Engine.h"

#include <functional>

namespace Engine {
class UiController;
}

namespace Morvell {

class HintController {
public:
    /// `id` is a row of HintConfig; page 1 of the controller shows the dot. `onStatusChange` runs after each change and
    /// when the window opens.
    HintController(int id, Ref<UiController> controller, std::function<void()> onStatusChange = {});
    virtual ~HintController() = default;

    const int Id;
    Ref<UiController> Controller;
    bool ShowStatus = false;

    virtual void SetStatus(bool show, bool triggerChange);
    void OnHintStatusChange() const;

private:
    std::function<void()> _onStatusChange;
};

} // namespace Morvell
