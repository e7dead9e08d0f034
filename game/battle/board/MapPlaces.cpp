// Where units may appear: the lists of candidates, and the draws from them.

#include "game/app/helpers/ListHelper.h"
#include "game/battle/board/CellBase.h"
#include "game/battle/board/MapServices.h"

#include <ranges>

namespace Morvell {

namespace {
constexpr GridPoint BossBronPos{6, 12}, SuperBossBronPos{5, 11};

std::optional<GridPoint> DrawPlace(const MapServices::Points& points) {
    if (points.empty()) return {};
    return ListHelper::ListRandom(points);
}

/// Without the places at which the footprint would reach into the attack row.
MapServices::Points AboveAtkRow(BaseCellType type, MapServices::Points points) {
    // Centres lie on odd rows for SuperBoss, whose footprint reaches 2 down: 3 would cover row 1,
    // while 5 covers 3 to 7. Boss and SuperMonster centres reach 1 down, so 2 is dropped and 4
    // stays.
    const int lowest = type == BaseCellType::SuperBoss ? 4 : 3;
    std::erase_if(points, [lowest](GridPoint point) { return point.y < lowest; });
    return points;
}

MapServices::Points Without(GridPoint point, MapServices::Points points) {
    std::erase(points, point);
    return points;
}

MapServices::Points FreeFor(const MapServices& map, BaseCellType type, MapServices::Points points) {
    std::erase_if(points, [&](GridPoint point) { return map.IsUsablePosOccupied(type, point); });
    return points;
}
} // namespace

const MapServices::Points& MapServices::UsablePosLst(BaseCellType type) const {
    static const Points none;
    switch (type) {
    case BaseCellType::Base: return BasePosLst;
    case BaseCellType::Boss: return BossPosLst;
    case BaseCellType::SuperBoss: return SuperBossPosLst;
    case BaseCellType::SuperMonster: return SuperMonsterPosLst;
    default: return none;
    }
}

// A snapshot of the board: call it again when cells have changed, because GetCurBronPosLst and
// IsBronRowHaveMonster read these lists. A full column adds nothing to either list.
void MapServices::InitBronPosLst() {
    BaseBronPosLst.clear();
    SuperMonsterBronPosLst.clear();
    for (const int col : MonColLst) {
        const std::optional<GridPoint> point = TryGetBronPos(col);
        if (!point) continue;
        BaseBronPosLst.push_back(*point);
        // The centre is one point above the free cell, so {3, 11} becomes {3, 12} and covers rows
        // 11 and 13. Whether the upper cell is free is checked later by FreeFor.
        SuperMonsterBronPosLst.push_back({point->x, point->y + 1});
    }
}

std::optional<GridPoint> MapServices::TryGetBronPos(int col) const {
    // Takes the first free cell counted from the end of MonRowLst.
    for (const int row : MonRowLst | std::views::reverse)
        if (!IsPosHasBeenOccupy({col, row})) return GridPoint{col, row};
    return {};
}

MapServices::Points MapServices::GetCurUsablePosLst(BaseCellType type) const {
    return FreeFor(*this, type, UsablePosLst(type));
}

// For the two boss sizes this is more than a query: it kills the units in the fixed place and
// returns that place without testing it. Call it only when the boss really is to appear.
MapServices::Points MapServices::GetCurBronPosLst(BaseCellType type) {
    switch (type) {
    case BaseCellType::Base: return FreeFor(*this, type, BaseBronPosLst);
    case BaseCellType::SuperMonster: return FreeFor(*this, type, SuperMonsterBronPosLst);
    case BaseCellType::Boss:
    case BaseCellType::SuperBoss: {
        const GridPoint point = type == BaseCellType::Boss ? BossBronPos : SuperBossBronPos;
        KillChildsMonster(type, point);
        return {point};
    }
    default: return {};
    }
}

// Each cell is looked up anew, so a unit that gave up its cells when it died is not met again.
void MapServices::KillChildsMonster(BaseCellType type, GridPoint point) {
    for (const GridPoint at : GetChildsPos(type, point))
        if (CellBase* unit = TryGetCellObj<CellBase>(at)) unit->Die();
}

std::optional<GridPoint> MapServices::TryGetUsablePos(BaseCellType type, bool random) {
    const auto point = DrawPlace(random ? AboveAtkRow(type, GetCurUsablePosLst(type)) : GetCurBronPosLst(type));
    // Reserves the whole footprint, so the next draw cannot pick an overlapping place. The caller
    // puts the unit there or frees the cells.
    if (point) SetPosOcupied(type, *point);
    return point;
}

// Unlike TryGetUsablePos it reserves nothing. Places that overlap the unit's own cells are also
// left out while it still occupies them.
std::optional<GridPoint> MapServices::TrtGetRandomPos(BaseCellType type, GridPoint oldPos) const {
    return DrawPlace(Without(oldPos, AboveAtkRow(type, GetCurUsablePosLst(type))));
}

std::optional<GridPoint> MapServices::TrtGetRandomNullPos(BaseCellType type, GridPoint oldPos) const {
    return DrawPlace(Without(oldPos, GetCurUsablePosLst(type)));
}

// Draws a free single cell outside the attack and spawn rows and reserves it without an owner.
std::optional<GridPoint> MapServices::TryGetNullPos() {
    Points points = GetCurUsablePosLst(BaseCellType::Base);
    std::erase_if(points, [](GridPoint point) { return point.y == AtkRow || point.y == BornRow; });
    const std::optional<GridPoint> point = DrawPlace(points);
    if (point) SetMapInfo({*point, true});
    return point;
}

std::optional<GridPoint> MapServices::TryGetAtkRowRandomNullPos() const {
    return DrawPlace(FreeFor(*this, BaseCellType::Base, ByColumns({LeftCol, AtkRow}, {RightCol, AtkRow})));
}

// Gives a run of neighbouring cells in the attack row; counts above 4 are cut to 4, and zero or
// less gives none. With a count of 3 and a start at column 5 the cells are 5, 7 and 9.
MapServices::Points MapServices::GetRandomCountMapData(int count) {
    constexpr int most = 4;
    if (count <= 0) return {};
    count = std::min(count, most);
    const int lower = std::max(1, count - 1);
    const int x = MonColLst[RandomHelper::RandomNumber(lower, Col + 1 - lower) - 1];
    return ByColumns({x, AtkRow}, {x + CellStep * (count - 1), AtkRow});
}

// Leaving out the old centre makes the area change from one draw to the next. The reach is in grid
// points: 4 cells around {4, 4} reach 3 each way and give columns and rows 1, 3, 5, 7. The centre
// lists hold more than one point, so the draw never meets an empty list.
MapServices::Area MapServices::PickArea(Points centers, GridPoint oldCenter, int cells) {
    const GridPoint center = ListHelper::ListRandom(Without(oldCenter, std::move(centers)));
    const GridPoint reach{cells - 1, cells - 1};
    return {center, ByColumns(center - reach, center + reach)};
}

MapServices::Area MapServices::Get4x4CellPosLst(GridPoint oldCenter) const {
    return PickArea(Cell4x4CenterPosLst, oldCenter, 4);
}

MapServices::Area MapServices::Get5x5CellPosLst(GridPoint oldCenter) const {
    return PickArea(Cell5x5CenterPosLst, oldCenter, 5);
}

} // namespace Morvell
