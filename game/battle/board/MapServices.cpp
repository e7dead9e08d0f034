/*
 * Maps grid points to the world and records who holds which cell. Grid points are half a cell
 * apart: single cells have odd coordinates, and even ones are centres of larger footprints. The
 * constructor fills the cell table, but world positions are valid only after InitData has measured
 * the default map's walls. Occupancy is changed through SetMapInfo, and the searches for places
 * and neighbours read it through FindCell.
 */
#include "game/battle/board/MapServices.h"

#include "engine/base/Log.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiRoot.h"
#include "game/app/settings/GameConfigService.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/monsters/Boss.h"

#include <fmt/format.h>

namespace Morvell {

namespace {
constexpr GridPoint WallsCorner{12, 16}; ///< where the right wall meets the top wall
constexpr int TopPointRow = 15;          ///< the free row above the spawn row
constexpr std::size_t CellCount = MapServices::MonColLst.size() * MapServices::MonRowLst.size();
constexpr float HeroHeightShare = 0.132f; ///< of the view, from its lower edge
constexpr float AimFloorLift = 0.4f;
// The order in which the colliders are collected from the map's first child; a map template has to
// keep it.
enum WallIndex { TopWall, RightWall, FloorWall, LeftWall, WallCount };

/// Every second point from one corner to the other, row by row.
MapServices::Points ByRows(GridPoint from, GridPoint to) {
    MapServices::Points points;
    for (int y = from.y; y <= to.y; y += MapServices::CellStep)
        for (int x = from.x; x <= to.x; x += MapServices::CellStep) points.push_back({x, y});
    return points;
}

std::string TextOf(GridPoint point) { return fmt::format("({}, {})", point.x, point.y); }
} // namespace

Vec3 Cell::GetPosition() const { return MapServices::Instance().GetPosition(Pos); }

MapServices::MapServices()
    : BasePosLst(ByRows({1, 1}, {11, 13})), SuperMonsterPosLst(ByRows({1, 2}, {11, 12})),
      BossPosLst(ByRows({2, 2}, {10, 12})), SuperBossPosLst(ByRows({3, 3}, {9, 11})),
      Cell4x4CenterPosLst(ByColumns({4, 4}, {8, 12})), Cell5x5CenterPosLst(ByColumns({5, 5}, {7, 11})) {
    // FindCell computes indices from this order, row by row from the bottom, so BasePosLst must
    // not be sorted differently.
    for (const GridPoint point : BasePosLst) MapInfos.push_back({point});
}

MapServices::Points MapServices::ByColumns(GridPoint from, GridPoint to) {
    Points points;
    for (int x = from.x; x <= to.x; x += CellStep)
        for (int y = from.y; y <= to.y; y += CellStep) points.push_back({x, y});
    return points;
}

MapServices::Points MapServices::GetMonsterPosLst() { return ByRows({1, 1}, {11, TopPointRow}); }

MapServices::Points MapServices::GetBossPosLst() { return ByRows({2, 2}, {10, TopPointRow - 1}); }

// ---- The board in the world

void MapServices::InitData() {
    MeasureView();
    CalculateMapData();
    InitSideData();
}

// From the camera's settings: the scene's camera of this moment may be another, or none.
void MapServices::MeasureView() {
    const CameraData& camera = GameConfigService::Instance().CameraConfig().GetData(0);
    const Vec2 screen = Device::ScreenSize();
    // A screen narrower than the design is measured with the design's aspect, so the view never
    // gets narrower than that.
    const float aspect = std::max(screen.x / screen.y, UiRoot::DesignSize.x / UiRoot::DesignSize.y);
    const Vec3 half{camera.Size * aspect, camera.Size, 0};
    Center = Vec3(Vec2(Vec3(camera.Pos)), 0);
    LeftBottom = Center - half, RightUp = Center + half;
    ScreenDown = LeftBottom.y, ScreenUp = RightUp.y;
    // With a Size of 5 around height 0 the view runs from -5 to 5, and the hero stands at -5 +
    // 0.132 * 10 = -3.68.
    RoleDefaultCenter = {Center.x, ScreenDown + HeroHeightShare * (ScreenUp - ScreenDown), 0};
}

void MapServices::CalculateMapData() {
    std::vector<Ref<Collider2D>> walls;
    // Makes the default map the current one and leaves it hidden. Its walls set the cell size for
    // every map, and their inner faces bound the board.
    GetCurUseMap(DefaultMapId)->Child(0)->CollectInChildren(walls);
    if (walls.size() < WallCount) throw Error("the default map lacks its walls");
    const float left = walls[LeftWall]->Centre().x + walls[LeftWall]->Size.x / 2;
    const float right = walls[RightWall]->Centre().x - walls[RightWall]->Size.x / 2;
    CellSize = (right - left) / Col;
    HalfSize = CellSize / 2;
    _originPos = {left, walls[TopWall]->Centre().y - walls[TopWall]->Size.y / 2, 0};
}

// Uses GetPos, so it has to follow CalculateMapData. The floor is counted from the lower edge of
// the attack row, the side limits from the outer edges of its end cells, and the hero's limits
// from their centres.
void MapServices::InitSideData() {
    const Vec3 first = GetPos({LeftCol, AtkRow}), last = GetPos({RightCol, AtkRow});
    FloorBommost = first.y - HalfSize + BallServices::BallSize + AimFloorLift;
    FloorBommostSide = {first.x - HalfSize, last.x + HalfSize};
    HeroInSideXPos = {first.x, last.x};
}

// Unchecked, so it also serves points off the board. The origin is the inner top left corner: {0,
// 16} lies on it, and {1, 15} is half a cell right and down.
Vec3 MapServices::GetPos(GridPoint point) const {
    return _originPos + HalfSize * Vec3(point.x, point.y - WallsCorner.y, 0);
}

Vec3 MapServices::GetPosition(GridPoint point) const {
    if (point.x >= 0 && point.x <= WallsCorner.x && point.y >= 0 && point.y <= WallsCorner.y) return GetPos(point);
    LogWarning("Map:未找到该Key：{}", TextOf(point));
    return Vec3(0);
}

// Gives the limit to return to, or nothing while x is within the limits, ends included.
std::optional<float> MapServices::CheckSide(float x) const {
    if (x < HeroInSideXPos.x) return HeroInSideXPos.x;
    if (x > HeroInSideXPos.y) return HeroInSideXPos.y;
    return {};
}

// ---- Cells

const Cell* MapServices::FindCell(GridPoint point) const {
    // With 6 columns and a step of 2, {5, 3} gives 1 * 6 + 2 = 8. The division rounds, so {2, 2}
    // lands on the cell of {3, 3}; comparing Pos rejects such points and those beyond the sides.
    const auto index = static_cast<std::size_t>(point.y / CellStep * Col + point.x / CellStep);
    if (index < CellCount && MapInfos[index].Pos == point) return &MapInfos[index];
    // Points outside the regular cells are found only if SetMapInfo has added them behind the
    // first CellCount entries.
    const auto added = std::ranges::find(MapInfos.begin() + CellCount, MapInfos.end(), point, &Cell::Pos);
    return added == MapInfos.end() ? nullptr : &*added;
}

// Replaces the whole record, owner included. Adding a point may move the table, so pointers from
// FindCell must not be kept across this call.
void MapServices::SetMapInfo(Cell cell) {
    if (const Cell* old = FindCell(cell.Pos)) MapInfos[old - MapInfos.data()] = std::move(cell);
    else MapInfos.push_back(std::move(cell));
}

// A point without a record counts as free, even one off the board; callers that care must check
// the range themselves.
bool MapServices::IsPosHasBeenOccupy(GridPoint point) const {
    const Cell* cell = FindCell(point);
    return cell && cell->Occupy;
}

MapServices::Points MapServices::GetChildsPos(BaseCellType type, GridPoint point) {
    const auto around = [point](GridPoint reach) { return ByColumns(point - reach, point + reach); };
    switch (type) {
    case BaseCellType::Base: return {point};
    // An even coordinate reaches 1 to both sides and an odd one 0: {2, 2} covers the four cells
    // from {1, 1} to {3, 3}, and {3, 2} only {3, 1} and {3, 3}.
    case BaseCellType::Boss: return around({point.x % 2 == 0, point.y % 2 == 0}); // the odd points next to it
    case BaseCellType::SuperBoss: return around({CellStep, CellStep});
    case BaseCellType::SuperMonster: return around({0, 1});
    default: return {};
    }
}

bool MapServices::IsUsablePosOccupied(BaseCellType type, GridPoint point) const {
    return std::ranges::any_of(GetChildsPos(type, point), [this](GridPoint at) { return IsPosHasBeenOccupy(at); });
}

// Tests only whether the centre is allowed for this size, not whether its cells are free.
bool MapServices::IsUsablePosInMap(BaseCellType type, GridPoint point) const {
    const Points& usable = UsablePosLst(type);
    return std::ranges::find(usable, point) != usable.end();
}

void MapServices::SetPosOcupied(BaseCellType type, GridPoint point) {
    // Taken cells are skipped, because writing them again would wipe out their owner.
    for (const GridPoint at : GetChildsPos(type, point))
        if (!IsPosHasBeenOccupy(at)) SetMapInfo({at, true});
}

bool MapServices::IsPosHasObstacle(GridPoint point) const {
    const Cell* cell = FindCell(point);
    // A cell that is only reserved has no object and therefore does not count.
    return cell && cell->Occupy && dynamic_cast<Obstacle*>(cell->CellObj.Get());
}

bool MapServices::IsPosHasBossOccupy(GridPoint point) const {
    const Cell* cell = FindCell(point);
    return cell && cell->Occupy && dynamic_cast<Boss*>(cell->CellObj.Get());
}

bool MapServices::IsColHaveNullPos(int col) const { return TryGetBronPos(col).has_value(); }

// Looks at the places found by the last InitBronPosLst, which were free then, so it tells whether
// one has been taken since.
bool MapServices::IsBronRowHaveMonster() const {
    return std::ranges::any_of(BaseBronPosLst, [this](GridPoint point) { return IsPosHasBeenOccupy(point); });
}

void MapServices::ClearMapInfos() {
    for (std::size_t i = 0; i < MapInfos.size(); ++i) {
        // Copied, because recycling may change the table. A large unit is recycled at its first
        // cell and frees the others.
        const GridPoint point = MapInfos[i].Pos;
        if (MapCell* unit = TryGetCellObj<MapCell>(point)) unit->ForceRecycle();
        SetMapInfo({point});
    }
    // Drops the added points and keeps the regular cells that FindCell relies on.
    MapInfos.resize(CellCount);
}

// ---- Neighbourhoods

void MapServices::AddUnitAt(GridPoint point, bool withHidden, Units& units) const {
    MapCell* unit = TryGetCellObj<MapCell>(point);
    // A unit covering several cells is listed once.
    if (unit && (withHidden || !unit->IsHideStatus()) && std::ranges::find(units, unit) == units.end())
        units.push_back(unit);
}

MapServices::Units MapServices::UnitsOfCol(int x) const {
    Units units;
    // Columns include hidden units; rows and surroundings leave them out.
    for (const int y : MonRowLst) AddUnitAt({x, y}, true, units);
    return units;
}

MapServices::Units MapServices::UnitsOfRow(int y) const {
    Units units;
    for (const int x : MonColLst) AddUnitAt({x, y}, false, units);
    return units;
}

// Collects the ring around the footprint: each own cell looks one cell in all directions, and the
// footprint's own cells are skipped. The unit itself comes last, even when hidden.
MapServices::Units MapServices::UnitsAround(MapCell& unit) const {
    const Points footprint = GetChildsPos(unit.BaseType(), unit.Pos);
    Units units;
    for (const GridPoint own : footprint)
        for (const GridPoint point : GetChildsPos(BaseCellType::SuperBoss, own))
            if (std::ranges::find(footprint, point) == footprint.end()) AddUnitAt(point, false, units);
    units.push_back(&unit);
    return units;
}

} // namespace Morvell
