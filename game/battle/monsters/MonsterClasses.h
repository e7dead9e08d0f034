#pragma once
// Which class a row of MonsterConfig gets.

#include <memory>

namespace Morvell {

class Monster;
struct MonsterConfig;

/// A new object that has no scene object yet: of the id's own class, else a plain Boss or Monster.
std::unique_ptr<Monster> NewMonsterFor(const MonsterConfig& row);

} // namespace Morvell
