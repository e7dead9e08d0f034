#pragma once
// The kinds of battle that the game has. A new mode is a class of this folder and a line in AllBattles.cpp.

#include "game/config/Enums.h"

#include <memory>
#include <string_view>
#include <vector>

namespace Morvell {

class BattleBase;

std::vector<std::unique_ptr<BattleBase>> MakeAllBattles();
std::string_view NameOf(BattleType battleType);

} // namespace Morvell
