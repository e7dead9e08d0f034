#pragma once
// Where flying rewards land. A counter outside the main screen is known by its window, which takes part by deriving
// from IFlyTarget; while that is closed, its rewards fly to the home tab.

#include "game/ui/FlyingRewards.h"

namespace Morvell {

/// A window with a counter of its own: the battle, a battle's result, an event.
class IFlyTarget {
public:
    virtual ~IFlyTarget() = default;
    /// In root units.
    virtual Vec2 GetGlobalPos(FlyItemMoveTargetType target) const = 0;
};

namespace FlyTargets {
/// In root units; while the main screen is closed, too, where it will show them.
Vec2 GetGlobalPos(FlyItemMoveTargetType target);
} // namespace FlyTargets

} // namespace Morvell
