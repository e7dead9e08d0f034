/*
 * Picks the class of a new monster from its config row. NewMonsterFor first decides by type and
 * footprint whether the row is a boss, then one of two switches maps the id to a class. An id
 * without a case gets the plain Boss or Monster, so a new row needs an entry only when it has
 * behaviour of its own.
 */
#include "game/battle/monsters/MonsterClasses.h"

#include "game/battle/bosses/BearBoss.h"
#include "game/battle/bosses/ChapterBosses.h"
#include "game/battle/bosses/HaidraBoss.h"
#include "game/battle/bosses/WindBoss.h"
#include "game/battle/bosses/WolfBoss.h"
#include "game/battle/monsters/SpecialMonsters.h"
#include "game/config/rows/MonsterRows.h"

namespace Morvell {

namespace {
// Reached only by large bosses. An id listed only in the other switch, such as 115, would come out
// here as a plain Boss.
std::unique_ptr<Monster> GetBossScript(int id) {
    switch (id) {
    case 114:
    case 261: return std::make_unique<SpiderBoss>();
    case 117:
    case 141: return std::make_unique<SmileBoss>();
    case 156: return std::make_unique<WolfBoss>();
    case 164: return std::make_unique<HaidraBoss>();
    case 167: return std::make_unique<Boss167>();
    case 168: return std::make_unique<Boss168>();
    case 169: return std::make_unique<Boss169>();
    case 171: return std::make_unique<Boss171>();
    case 172: return std::make_unique<Boss172>();
    case 175: return std::make_unique<Boss175>();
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
    case 165: return std::make_unique<UltraliskPriests>();
    case 166: return std::make_unique<UltraliskChild>();
    case 170: return std::make_unique<Monster170>();
    case 173: return std::make_unique<Monster173>();
    case 174: return std::make_unique<Monster174>();
    case 176: return std::make_unique<Monster176>();
    default: return std::make_unique<Monster>();
    }
}
} // namespace

std::unique_ptr<Monster> NewMonsterFor(const MonsterConfig& row) {
    // Both tests must hold: a boss of one cell and a large monster that is no boss are looked up
    // in GetMonsterScript, whose default stands on a single point.
    const bool isLarge = row.BaseType == BaseCellType::Boss || row.BaseType == BaseCellType::SuperBoss;
    const bool isBoss = static_cast<MonsterType>(row.MonsterType) == MonsterType::Boss;
    return isBoss && isLarge ? GetBossScript(row.Id) : GetMonsterScript(row.Id);
}

} // namespace Morvell
