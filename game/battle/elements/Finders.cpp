/*
 * Translates a search shape into a list of units and the point where its visual belongs.
 * FindTargets answers the shapes that need no origin straight from the board, passes those round a
 * random monster to FindRoundAny, and leaves the rest to FindRound, which needs a monster to start
 * from. The result isn't cut to a number of targets here; the caller does that. An empty list is a
 * normal answer and means that nobody was found.
 */
#include "game/battle/elements/Finders.h"

#include "game/app/helpers/ListHelper.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"

#include <algorithm>

namespace Morvell {

namespace {

constexpr GridPoint TopLeftBlock{3, 11}, TopRightBlock{9, 11};

// Copies the pointers into a list of the common cell type, so later changes to the result don't
// touch the list it came from.
template <class T> FindTargetData Found(const std::vector<T*>& units, Vec3 effectPos) {
    return {{units.begin(), units.end()}, effectPos};
}

template <class T> FindTargetData Found(const UnitsAround<T>& around) { return Found(around.Units, around.Center); }

// No unit gives an empty result with a default position, so callers can pass a null pointer on.
FindTargetData Alone(CellBase* unit) { return unit ? FindTargetData{{unit}, unit->GetPosition()} : FindTargetData{}; }

FindTargetData TopFirst(FindTargetData found) {
    // Highest row first; units in the same row keep their order. Rows 4, 9, 9 become 9, 9, 4.
    std::ranges::stable_sort(found.Targets, std::greater(), [](const CellBase* unit) { return unit->Pos.y; });
    return found;
}

/// One of the cells that it covers.
GridPoint AnyCellOf(const Monster& monster) { return ListHelper::ListRandom(monster.GetChildsPos(monster.Pos)); }

Vec3 WorldPoint(GridPoint point) { return MapServices::Instance().GetPosition(point); }

FindTargetData FindRound(EffectFindType type, Monster& origin) {
    using enum EffectFindType;
    const MonsterServices& monsters = MonsterServices::Instance();
    const Vec3 place = origin.GetPosition();
    // Shapes that start from the whole monster come first. They return before a cell is drawn, so
    // they don't depend on chance here.
    switch (type) {
    case Once: return Alone(&origin);
    case NinePalace: {
        std::vector<CellBase*> ring = monsters.GetRoundMonster<CellBase>(&origin);
        // The ring is what surrounds the monster; it is not a target itself.
        std::erase(ring, &origin);
        return {std::move(ring), place};
    }
    case TriVerFourHor: return Found(monsters.GetRadiusMonster<Monster>(origin.Pos, 3), place);
    case Intersection: return {monsters.FindXShapeMonster<CellBase>(&origin), place};
    case FindRichShapeMonster: return {monsters.FindRiceShapeMonster<CellBase>(&origin), place};
    // The finder chooses where the square lies, so its centre is used instead of the monster's
    // position.
    case Square: return Found(monsters.Find2x2ShapMonster<Monster>(&origin));
    default: break;
    }
    // Lines need a single cell, but a large monster covers several. One is drawn, so a monster two
    // columns wide may give either column.
    const GridPoint cell = AnyCellOf(origin);
    switch (type) {
    case Vertical: return Found(monsters.GetColMonster<Monster>(cell), WorldPoint(cell));
    case Horzontal: return Found(monsters.GetRowMonster<Monster>(cell), WorldPoint(cell));
    // The cross runs through the drawn cell but is shown at the monster's own position, unlike the
    // column and the row, which are shown at the cell.
    case Cross: return Found(monsters.GetCrossMonster<Monster>(cell), place);
    case VerticalSort: return TopFirst({monsters.GetColMonster<CellBase>(cell), WorldPoint(cell)});
    default: return {};
    }
}

/// Shapes round a monster that chance picks.
FindTargetData FindRoundAny(EffectFindType type) {
    Monster* any = MonsterServices::Instance().GetRandomMonster();
    // An empty board ends the search here, before the monster is dereferenced.
    if (!any) return {};
    if (type == EffectFindType::FindRandomHorzontal) return FindRound(EffectFindType::Horzontal, *any);
    // The two remaining shapes both start from the column through that monster.
    FindTargetData column = FindRound(EffectFindType::Vertical, *any);
    // Hits the whole column, but is shown at the monster and not at the drawn cell.
    if (type == EffectFindType::FindHaveMonsterFrozen) return {std::move(column.Targets), any->GetPosition()};
    // Keeps only the first unit of the column, and is shown there.
    return Alone(column.Targets.empty() ? nullptr : column.Targets.front());
}

} // namespace

FindTargetData FindTargets(EffectFindType type, Monster* origin) {
    using enum EffectFindType;
    MonsterServices& monsters = MonsterServices::Instance();
    const auto firstOrOrigin = [origin](std::vector<CellBase*> units) {
        // The unit to show is picked before the list is moved away. With nothing found the visual
        // goes to the origin, and without an origin to the zero point.
        const CellBase* shown = units.empty() ? origin : units.front();
        return FindTargetData{std::move(units), shown ? shown->GetPosition() : Vec3(0)};
    };
    // Draws one unit from what the given number of rows holds, whereas TriplexRowMonsters below
    // takes them all.
    const auto oneOfRows = [&](int rows) { return Alone(ListHelper::ListRandom(monsters.FindRowMonsters(rows))); };
    switch (type) {
    case Self:
    // Neither has a search here: Self is settled by ElementHit, which doesn't call this function
    // for it.
    case ClostesNinePalace: return {};
    case LastHpCurOut: return Alone(monsters.GetLowertHpMonsterOutSlef());
    case EffectFindType::Random: return firstOrOrigin(monsters.GetRandomMonster(1));
    case Clostes: return Alone(monsters.GetClosestMonster());
    case RowMonsters: return oneOfRows(1);
    case DoubleRowMonsters: return oneOfRows(2);
    case FindThreeRowRandomMonsters: return oneOfRows(3);
    // Shown at the hero, not at the rows that are hit.
    case TriplexRowMonsters: return {monsters.FindRowMonsters(3), HeroServices::Instance().GetMyHero()->Position()};
    case GetFrozenRoundMonster: return Found(monsters.GetFrozenRoundMonster());
    case ThickNinePalace: return Found(monsters.GetRoundMaxMonster<Monster>(3));
    case ThickSixteenPalace: return Found(monsters.GetRoundMaxMonster<Monster>(4));
    case ThickNinePalaceFirstBoss: return Found(monsters.GetRoundMaxMonsterContainBoss<Monster>(3));
    case AllMonsters: return Found(monsters.CurMonsters, Vec3(0));
    // TopFirst sorts its own copy, so the board's list keeps its order.
    case AllCellObj: return TopFirst({monsters.CurCellObjects, Vec3(0)});
    case FindAllMonsterOutBoss: {
        // A copy, as erasing the bosses from the live list would take them out of the battle's
        // records.
        std::vector<Monster*> all = monsters.CurMonsters;
        std::erase_if(all, [](const Monster* monster) { return monster->MonsterType == MonsterType::Boss; });
        return Found(all, Vec3(0));
    }
    case FindHaveMonsterFrozen:
    case FindRandomHorzontal:
    case VerticalLastTaregt: return FindRoundAny(type);
    case RandomVertical: {
        // The cell is made from a random entry of MonColLst and the fixed AtkRow, so this works
        // without an origin. The exclusive upper bound keeps the index below Col.
        const GridPoint cell{MapServices::MonColLst[RandomHelper::RandomNumber(0, MapServices::Col)],
                             MapServices::AtkRow};
        return {monsters.GetRowMonster<CellBase>(cell), WorldPoint(cell)};
    }
    // Only the targets of the inner result are used; its zero position gives way to that of the
    // first target or the origin.
    case FindTop3x3TotalMonters: return firstOrOrigin(Found(monsters.FindTop3x3Monters<Monster>(0), Vec3(0)).Targets);
    case FindTop3x3LeftMonters: return Found(monsters.GetLeftTop3x3Monters<Monster>(), WorldPoint(TopLeftBlock));
    case FindTop3x3RightMonters: return Found(monsters.GetRightTop3x3Monters<Monster>(), WorldPoint(TopRightBlock));
    // The remaining shapes lie round the monster that set off the effect; without one they find
    // nobody.
    default: return origin ? FindRound(type, *origin) : FindTargetData{};
    }
}

} // namespace Morvell
