// Whom effects and skills can reach: choices among the monsters, and the units within shapes on the board.
#include "game/app/helpers/ListHelper.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/Boss.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"

#include <cmath>

namespace Morvell {

namespace {
// The first in list order that passes, or null. After a sort this is the smallest that passes,
// which is how the two lowest-HP queries use it.
template <class Test>
Monster* FirstOf(const std::vector<Monster*>& monsters, Test test) {
    const auto found = std::ranges::find_if(monsters, test);
    return found == monsters.end() ? nullptr : *found;
}

// A unit that covers several cells turns up at more than one point; AddOnce keeps it single, so
// the size of a list counts units and not cells.
template <class T>
void AddVisible(std::vector<T*>& found, GridPoint point) {
    T* unit = MapServices::Instance().TryGetCellObj<T>(point);
    if (unit && !unit->IsHideStatus()) AddOnce(found, unit);
}

/// The units, hidden ones too, of the cells whose distances from `centre` pass a test.
template <class T, class Test>
std::vector<T*> UnitsWhere(GridPoint centre, Test test) {
    const MapServices& map = MapServices::Instance();
    std::vector<T*> found;
    for (const Cell& cell : map.MapInfos)
        if (test(std::abs(cell.Pos.x - centre.x), std::abs(cell.Pos.y - centre.y)))
            AddOnce(found, map.TryGetCellObj<T>(cell.Pos));
    return found;
}

/// Of the n x n squares whose units pass a test, the first that holds most.
template <class T, class Test>
UnitsAround<T> FullestSquare(int n, Test test) {
    // Centres keep n coordinates away from the edges. For n = 3 the first is {3, 3}, and n / 2
    // gives a radius of one whole cell to each side.
    constexpr int width = MapServices::RightCol + 1, height = MapServices::BornRow + 1;
    UnitsAround<T> best;
    for (int x = n; x <= width - n; x += MapServices::CellStep)
        for (int y = n; y <= height - n; y += MapServices::CellStep) {
            std::vector<T*> units = MonsterServices::Instance().GetRadiusMonster<T>({x, y}, static_cast<float>(n / 2));
            // An empty square never wins, as 0 > 0 fails; with no match the result has no units
            // and a zero Center. A tie keeps the earlier square, so the lower x and then the lower
            // y. The size is compared first, so the test runs only on squares that would win.
            if (units.size() > best.Units.size() && test(units))
                best = {std::move(units), MapServices::Instance().GetPosition({x, y})};
        }
    return best;
}

// Needs a hero in play: the pointer is used unchecked.
float HeroX() { return HeroServices::Instance().GetMyHero()->Position().x; }
} // namespace

// --- choices ---

Monster* MonsterServices::GetLowestHpMonster() {
    // This reorders the shared list itself, so a loop over CurMonsters that calls this may skip or
    // repeat monsters. Among equal HP the earlier order stays.
    std::ranges::stable_sort(CurMonsters, {}, &Monster::CurHP);
    return FirstOf(CurMonsters, [](Monster* monster) { return !monster->HideState && !monster->Unassailable(); });
}

Monster* MonsterServices::GetLowestHpRatioMonster() {
    // By share and not by amount: 50 of 100 HP comes before 30 of 40, since 0.5 is less than 0.75.
    // It reorders CurMonsters as GetLowestHpMonster does.
    std::ranges::stable_sort(CurMonsters, {}, &Monster::HpRatio);
    return FirstOf(CurMonsters,
                   [](Monster* monster) { return !monster->HideState && monster->IsActive && !monster->InAtkRow(); });
}

Monster* MonsterServices::GetRandomMonster() const { return ListHelper::ListRandom(CurMonsters); }

std::vector<CellBase*> MonsterServices::GetRandomMonster(int count) const {
    std::vector<CellBase*> active;
    std::ranges::copy_if(CurMonsters, std::back_inserter(active), &Monster::IsActive);
    return ListHelper::ListRandom(std::move(active), count);
}

std::vector<Monster*> MonsterServices::GetRandomMonster(int count, const Monster* self) const {
    // Works on a copy, so that leaving out `self` does not take it off the board's list. Inactive
    // monsters stay in the draw here, unlike in the overload without `self`.
    std::vector<Monster*> others = CurMonsters;
    std::erase(others, self);
    return ListHelper::ListRandom(std::move(others), count);
}

Monster* MonsterServices::GetClosestMonster() const {
    const auto distance = [](const Monster* monster) {
        // Pairs compare by row first, and the sideways distance decides only within a row: (1,
        // 3.0) is closer than (3, 0.0).
        return std::pair(monster->Pos.y, std::abs(HeroX() - monster->Position().x));
    };
    Monster* closest = nullptr;
    // With <= the later of two equally close monsters wins.
    for (Monster* monster : CurMonsters)
        if (!monster->HideState && (!closest || distance(monster) <= distance(closest))) closest = monster;
    return closest;
}

bool MonsterServices::GetBottomMonster() const {
    return !GetRowMonster<Monster>({MapServices::LeftCol, MapServices::AtkRow}).empty();
}

std::vector<CellBase*> MonsterServices::FindRowMonsters(int row) const {
    std::vector<CellBase*> found;
    // The bound is exclusive: with an attack row of 1 and a step of 2, two rows give a bound of 4
    // and visit y = 1 and 3. A `row` of 0 finds nothing.
    for (int y = MapServices::AtkRow; y < row * MapServices::CellStep; y += MapServices::CellStep)
        for (Monster* monster : GetRowMonster<Monster>({MapServices::LeftCol, y}))
            if (monster->MonsterType != MonsterType::Boss) AddOnce(found, monster);
    return found;
}

UnitsAround<CellBase> MonsterServices::GetFrozenRoundMonster() const {
    constexpr int step = MapServices::CellStep;
    const MapServices& map = MapServices::Instance();
    const auto underHero = std::ranges::find_if(MapServices::MonColLst, [&](int x) {
        return std::abs(map.GetPosition({x, MapServices::AtkRow}).x - HeroX()) <= map.HalfSize;
    });
    // The middle column is kept one step away from both edges, so three columns fit on the board.
    // A hero above LeftCol gets LeftCol to LeftCol + 2 * step, and so does one that is above no
    // column.
    const int column = std::clamp(underHero == MapServices::MonColLst.end() ? MapServices::LeftCol : *underHero,
                                  MapServices::LeftCol + step, MapServices::RightCol - step);
    // Center lies in the attack row of the middle column, wherever the units found stand.
    UnitsAround<CellBase> found{{}, map.GetPosition({column, MapServices::AtkRow})};
    for (CellBase* unit : CurCellObjects)
        if (unit->IsInRepelRound(column - step, column + step) && !unit->IsHideStatus()) found.Units.push_back(unit);
    std::ranges::stable_sort(found.Units, std::greater(), [](const CellBase* unit) { return unit->Pos.y; });
    return found;
}

// --- shapes ---

template <class T>
std::vector<T*> MonsterServices::GetRowMonster(GridPoint pos) const {
    return MapServices::Instance().GetRowCells<T>(pos);
}

template <class T>
std::vector<T*> MonsterServices::GetColMonster(GridPoint pos) const {
    return MapServices::Instance().GetColCells<T>(pos);
}

template <class T>
std::vector<T*> MonsterServices::GetCrossMonster(GridPoint pos) const {
    // The column comes first, then the row without the units already found, so one at the crossing
    // is listed once.
    std::vector<T*> found = GetColMonster<T>(pos);
    for (T* unit : GetRowMonster<T>(pos)) AddOnce(found, unit);
    return found;
}

template <class T>
std::vector<T*> MonsterServices::GetRadiusMonster(GridPoint pos, float radius) const {
    // An infinite radius counts as 0 and leaves just the point itself. Others are capped at the
    // board's row count, which bounds the loops, and lose their fraction: 1.9 reaches one cell.
    const int cells = std::isinf(radius) ? 0 : static_cast<int>(std::min<float>(radius, MapServices::Row));
    const int reach = cells * MapServices::CellStep;
    std::vector<T*> found;
    // Goes coordinate by coordinate and not by CellStep, so a centre between cells works too:
    // around x = 2 with a reach of 2 it also meets 1 and 3.
    for (int x = pos.x - reach; x <= pos.x + reach; ++x)
        for (int y = pos.y - reach; y <= pos.y + reach; ++y) AddVisible(found, {x, y});
    // Obstacles are dropped here, so they do not count when FullestSquare compares squares either.
    std::erase_if(found, [](const T* unit) { return unit->CellType == CellType::Obstacle; });
    return found;
}

template <class T>
std::vector<T*> MonsterServices::GetLeftTop3x3Monters() const {
    return GetRadiusMonster<T>({3, 11}, 1);
}

template <class T>
std::vector<T*> MonsterServices::GetRightTop3x3Monters() const {
    return GetRadiusMonster<T>({9, 11}, 1);
}

template <class T>
std::vector<T*> MonsterServices::FindTop3x3Monters(int dir) const {
    constexpr int both = 0, left = 1;
    std::vector<T*> found = dir == both || dir == left ? GetLeftTop3x3Monters<T>() : std::vector<T*>();
    if (dir != left) std::ranges::copy(GetRightTop3x3Monters<T>(), std::back_inserter(found));
    return found;
}

template <class T>
UnitsAround<T> MonsterServices::Find2x2ShapMonster(Monster* monster) const {
    const MapServices& map = MapServices::Instance();
    const GridPoint pos = monster->Pos;
    // A monster on an even x is returned alone, with its own position as the centre.
    if (pos.x % 2 == 0) return {{monster}, map.GetPosition(pos)};
    // The corner is the diagonal neighbour that completes the square. The first that lies on the
    // map is taken, however many units it brings; {2, -2} is left for when the other three are
    // outside, as in the left column of the top row.
    GridPoint corner{2, -2};
    for (const GridPoint tried : {GridPoint{2, 2}, GridPoint{-2, -2}, GridPoint{-2, 2}})
        if (map.IsPosInMap(pos + tried)) {
            corner = tried;
            break;
        }
    // Half the offset is the point where the four cells meet: from {5, 5} with corner {2, 2} it is
    // {6, 6}, and the cells read below are {5, 7}, {7, 7} and {7, 5}.
    UnitsAround<T> found{{}, map.GetPosition(pos + GridPoint{corner.x / 2, corner.y / 2})};
    for (const GridPoint offset : {GridPoint{0, corner.y}, corner, GridPoint{corner.x, 0}})
        AddVisible(found.Units, pos + offset);
    // Added without the visibility check, so the result holds at least the monster itself, even a
    // hidden one.
    AddOnce(found.Units, monster);
    return found;
}

template <class T>
std::vector<T*> MonsterServices::FindXShapeMonster(const Monster* monster) const {
    // The distances are absolute, so one comparison covers both diagonals: from {5, 5}, both {7,
    // 7} and {7, 3} give 2 and 2. The centre passes with 0 and 0.
    return UnitsWhere<T>(monster->Pos, [](int dx, int dy) { return dx == dy; });
}

template <class T>
std::vector<T*> MonsterServices::FindRiceShapeMonster(const Monster* monster) const {
    return UnitsWhere<T>(monster->Pos, [](int dx, int dy) { return dx == dy || dx == 0 || dy == 0; });
}

template <class T>
std::vector<T*> MonsterServices::GetRoundMonster(MapCell* cell) const {
    return MapServices::Instance().GetRoundMonster<T>(cell);
}

template <class T>
UnitsAround<T> MonsterServices::GetRoundMaxMonster(int n) const {
    return FullestSquare<T>(n, [](const auto&) { return true; });
}

template <class T>
UnitsAround<T> MonsterServices::GetRoundMaxMonsterContainBoss(int n) const {
    // A boss outweighs numbers: a square with a boss and one more unit is chosen over one with
    // five units and no boss. Only when no square holds a boss is the board searched again for the
    // fullest.
    UnitsAround<T> withBoss = FullestSquare<T>(n, [](const std::vector<T*>& units) {
        return std::ranges::any_of(units, [](T* unit) { return dynamic_cast<Boss*>(unit) != nullptr; });
    });
    return withBoss.Units.empty() ? GetRoundMaxMonster<T>(n) : withBoss;
}

// The templates are defined in this source file, so other files can link only to what is
// instantiated here. A new shape needs a line in this list, and a further unit type its own use of
// the macro, below the definitions.
#define MORVELL_SHAPES_OF(T)                                                            \
    template std::vector<T*> MonsterServices::GetRowMonster(GridPoint) const;           \
    template std::vector<T*> MonsterServices::GetColMonster(GridPoint) const;           \
    template std::vector<T*> MonsterServices::GetCrossMonster(GridPoint) const;         \
    template std::vector<T*> MonsterServices::GetRadiusMonster(GridPoint, float) const; \
    template std::vector<T*> MonsterServices::GetLeftTop3x3Monters() const;             \
    template std::vector<T*> MonsterServices::GetRightTop3x3Monters() const;            \
    template std::vector<T*> MonsterServices::FindTop3x3Monters(int) const;             \
    template UnitsAround<T> MonsterServices::Find2x2ShapMonster(Monster*) const;        \
    template std::vector<T*> MonsterServices::FindXShapeMonster(const Monster*) const;  \
    template std::vector<T*> MonsterServices::FindRiceShapeMonster(const Monster*) const; \
    template std::vector<T*> MonsterServices::GetRoundMonster(MapCell*) const;          \
    template UnitsAround<T> MonsterServices::GetRoundMaxMonster(int) const;             \
    template UnitsAround<T> MonsterServices::GetRoundMaxMonsterContainBoss(int) const;
MORVELL_SHAPES_OF(Monster)
MORVELL_SHAPES_OF(CellBase)
#undef MORVELL_SHAPES_OF

} // namespace Morvell
