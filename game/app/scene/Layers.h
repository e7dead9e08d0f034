#pragma once
// The layers of the game's scenes: which objects a camera or a ray sees, and what is drawn over what.

#include <string>
#include <vector>

namespace Morvell::Constant {

/// Numbers of object layers. Templates of scene objects name them.
struct Layer {
    enum : int {
        Default, Monster, UI, Hero, Indicator, Ball, Wall, DrillBall, CellObj, BottomWall, UIEffect, Pet, OtherWall
    };
    static const std::vector<std::string>& Names();
};

/// Numbers of sorting layers, from back to front.
struct SortLayer {
    enum : int { Map, Default, Monster, DropItem, Pet, Indicator, HpBar, Ball, VFX, HeroHpBar, UI, UIEffect };
    static const std::vector<std::string>& Names();
};

} // namespace Morvell::Constant
