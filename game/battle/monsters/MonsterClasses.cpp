#include "game/battle/monsters/MonsterClasses.h"

#include "game/battle/monsters/Boss.h"
#include "game/battle/monsters/SpecialMonsters.h"
#include "game/config/rows/MonsterRows.h"

namespace Morvell {

namespace {
std::unique_ptr<Monster> GetBossScript(int id) {
    switch (id) {
    default: return std::make_unique<Boss>();
    }
}

std::unique_ptr<Monster> GetMonsterScript(int id) {
    switch (id) {
    case 115:
    case 140: return std::make_unique<Slime>();
    case 116:
    case 157: return std::make_unique<SlimeChild>();
    case 155: return std::make_unique<Monster155>();
    case 170: return std::make_unique<Monster170>();
    default: return std::make_unique<Monster>();
    }
}
} // namespace

std::unique_ptr<Monster> NewMonsterFor(const MonsterConfig& row) {
    const bool isLarge = row.BaseType == BaseCellType::Boss || row.BaseType == BaseCellType::SuperBoss;
    const bool isBoss = static_cast<MonsterType>(row.MonsterType) == MonsterType::Boss;
    return isBoss && isLarge ? GetBossScript(row.Id) : GetMonsterScript(row.Id);
}

} // namespace Morvell
