/*
 * Gives the layers' names as lists in which the index is the layer's number, so their order must
 * follow the enums. A list is built at the first call and shared afterwards.
 */
#include "game/app/scene/Layers.h"

namespace Morvell::Constant {

const std::vector<std::string>& Layer::Names() {
    static const std::vector<std::string> names = {"Default", "Monster", "UI",      "Hero",       "Indicator", "Ball",
                                                   "Wall",    "DrillBall", "CellObj", "BottomWall", "UIEffect", "Pet",
                                                   "OtherWall"};
    return names;
}

const std::vector<std::string>& SortLayer::Names() {
    // The numbers are not those of the object layers: "Pet" is 4 here and 11 there.
    static const std::vector<std::string> names = {"Map",   "Default", "Monster", "DropItem",  "Pet", "Indicator",
                                                   "HpBar", "Ball",    "VFX",     "HeroHpBar", "UI",  "UIEffect"};
    return names;
}

} // namespace Morvell::Constant
