/*
 * Holds the pieces of the level editor, the marker for a landing place and the set of taken cells,
 * and converts between grid points, the world and the screen. InitChecker has to run before a
 * piece is created, because new pieces are added to the layer it stores. TargetAt turns a world
 * position into a landing point, ShowChecker marks such a point and colours it by what _taken
 * says, and SetCellOccupied keeps _taken up to date. The board owns its pieces, so taking one out
 * of the list also destroys it.
 */
#include "game/creation/levels/EditorBoard.h"

#include "engine/ui/UiPackages.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/levels/MonsterData.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/creation/levels/Com_Monster.h"
#include "game/creation/levels/CreationServer.h"
#include "game/ui/UiKitHelper.h"

#include <algorithm>

namespace Morvell {

namespace {
// Only x decides: {3, 5} stands for itself, while {4, 6} is widened to the cells of a boss. Both
// coordinates must therefore be odd, or both even.
MapServices::Points CellsUnder(GridPoint point) {
    return point.x % 2 == 1 ? MapServices::Points{point} : MapServices::GetChildsPos(BaseCellType::Boss, point);
}

int CellsAcross(EditorType kind) { return kind == EditorType::Boss ? 2 : 1; }
} // namespace

EditorBoard::EditorBoard() = default;
EditorBoard::~EditorBoard() = default;

void EditorBoard::InitChecker(const Ref<UiComponent>& layer) {
    _layer = layer;
    Com_Checker = layer->GetCom("Com_Checker");
    HideChecker();
}

// --- pieces ---

Com_Monster& EditorBoard::CreateComMonster(const CellInfo& cell) {
    const Ref<UiComponent> com = UiPackages::Create("Activity", "Com_Monster").As<UiComponent>();
    com->SetName("Com_Monster");
    _layer->AddChild(com);
    return *ComMonsterLst.emplace_back(std::make_unique<Com_Monster>(com, *this, cell));
}

void EditorBoard::ApplyEditorInfoInMap(const EditorInfo& level) {
    for (const CellInfo& cell : level.infos) CreateComMonster(cell).Restore();
}

// The list is walked in place, so PlaceIfLoose must neither create nor remove a piece.
void EditorBoard::PlaceLoosePieces() {
    for (const auto& piece : ComMonsterLst) piece->PlaceIfLoose();
}

// Finds the piece by address and destroys it, so the reference is dead afterwards. A piece that
// calls this on itself must not touch its members again.
void EditorBoard::RemovePiece(const Com_Monster& piece) {
    std::erase_if(ComMonsterLst, [&](const auto& owned) { return owned.get() == &piece; });
}

void EditorBoard::RemoveCellInMap() {
    // The list is emptied before the loop, so a RemovePiece call made during ForceRemove cannot
    // disturb the iteration. The pieces are destroyed when the loop ends.
    for (const auto& piece : std::exchange(ComMonsterLst, {})) piece->ForceRemove();
    _taken.clear();
    HideChecker();
}

MapCell* EditorBoard::CreateModelInMap(const CellInfo& info, bool editor, bool birth) {
    if (info.IsObstacle()) return ObstacleService::Instance().LoadObstacle(CreationServer::MapId, info.pos, "obstacle");
    MonsterServices& monsters = MonsterServices::Instance();
    Monster* monster = monsters.CreatMonster(MonsterData(info.id, info.pos, 1, 1), birth);
    if (!monster) return nullptr;
    monster->SetEditorHp(info.level);
    // Without the birth clip, Birth is called by hand, and only after the level's hit points are
    // set.
    if (!birth) monster->Birth(false);
    if (editor) monsters.AddEditorMonster(info.id, monster);
    return monster;
}

// --- cells ---

bool EditorBoard::IsCellOccupied(GridPoint point) const {
    return std::ranges::any_of(CellsUnder(point), [this](GridPoint cell) { return _taken.contains(cell); });
}

// The set keeps no count of owners: taking a cell twice is the same as once, and a single release
// frees it.
void EditorBoard::SetCellOccupied(GridPoint point, bool isOccupied) {
    for (const GridPoint cell : CellsUnder(point)) {
        if (isOccupied)
            _taken.insert(cell);
        else
            _taken.erase(cell);
    }
}

// A piece reaches CellsAcross grid units to each side. A monster's point {5, 5} catches positions
// between {4, 4} and {6, 6}, and a boss's {4, 4} those between {2, 2} and {6, 6}. Bosses' areas
// overlap, so the greatest matching point wins; a position exactly on an edge does not match.
std::optional<GridPoint> EditorBoard::TargetAt(EditorType kind, Vec3 world) {
    const MapServices& map = MapServices::Instance();
    const GridPoint reach{CellsAcross(kind), CellsAcross(kind)};
    std::optional<GridPoint> target;
    for (const GridPoint point : kind == EditorType::Boss ? map.GetBossPosLst() : map.GetMonsterPosLst()) {
        const Vec3 low = map.GetPos(point - reach), high = map.GetPos(point + reach);
        if (low.x < world.x && world.x < high.x && low.y < world.y && world.y < high.y)
            target = std::max(target.value_or(point), point);
    }
    return target;
}

// --- on screen ---

void EditorBoard::FitScreen() {
    for (const auto& piece : ComMonsterLst) piece->FitScreen();
}

Rect EditorBoard::DragRect() {
    // World y grows upwards, so the top left corner lies at the highest row.
    constexpr GridPoint topLeft{0, MapServices::Row * MapServices::CellStep};
    constexpr GridPoint bottomRight{MapServices::Col * MapServices::CellStep, 0};
    const Vec2 from = UiKitHelper::ToScreenPos(MapServices::Instance().GetPos(topLeft));
    const Vec2 size = UiKitHelper::ToScreenPos(MapServices::Instance().GetPos(bottomRight)) - from;
    return {from.x, from.y, size.x, size.y};
}

void EditorBoard::Place(UiObject& object, EditorType kind, Vec3 world) {
    object.SetSize(Vec2(DragRect().Width / MapServices::Col * static_cast<float>(CellsAcross(kind))));
    // Half the size is subtracted to centre the object, so SetSize has to come first.
    object.SetPosition(object.Parent()->RootToLocal(UiKitHelper::ToScreenPos(world)) - object.Size() / 2.f);
}

void EditorBoard::ShowChecker(EditorType kind, GridPoint point) {
    Com_Checker->SetVisible(true);
    Com_Checker->SetPage("Color", IsCellOccupied(point));
    Place(*Com_Checker, kind, MapServices::Instance().GetPos(point));
}

void EditorBoard::HideChecker() {
    if (Com_Checker) Com_Checker->SetVisible(false);
}

} // namespace Morvell
