#pragma once
// What a controller changes on one child; made by the builder from the layout.

#include "engine/ui/UiBlueprint.h"
#include "engine/ui/UiController.h"

namespace Engine {

struct UiController::Gear {
    std::shared_ptr<const UiBlueprint::Gear> Plan;
    UiValue Own;   ///< what the child had before, for pages without a value
    Vec2 Moved{0}; ///< how far it stands from its own place now
};

} // namespace Engine
