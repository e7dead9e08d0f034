/*
 * Carries a unit of the board through placing, birth, idling, moving, being pushed and death.
 * SetData claims the cells at Pos while the scene object is still parked elsewhere, and Birth
 * brings the object to its cell. Footprint and object thus move separately: the map changes at
 * once and the picture follows. State tells which phase the unit is in, and each change of Pos has
 * to be framed by SetMapInfo calls.
 */
#include "game/battle/board/CellBase.h"

#include "game/app/Define.h"
#include "game/app/RoutineHelper.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/monsters/MonsterServices.h"

#include <algorithm>
#include <cstdlib>

namespace Morvell {

namespace {
constexpr Vec3 ParkingPlace{0, 9.8f, 0};
constexpr float RepelSeconds = 0.35f;

/// The last free cell on the way along the column, a cell up (+1) or down (-1) at a time.
std::optional<GridPoint> SlideAlongColumn(GridPoint from, int direction) {
    const MapServices& map = MapServices::Instance();
    std::optional<GridPoint> last;
    // From an odd row the first step is a single unit, as from 5 to 6 on the way up; after that
    // whole cells follow.
    const int firstStep = from.y % 2 ? MapServices::CellStep : 1; // some units stand between two rows
    for (int y = from.y + direction * firstStep; y >= MapServices::AtkRow && y <= MapServices::BornRow;
         y += direction * MapServices::CellStep) {
        // The first occupied cell ends the slide, so a unit cannot jump over another. If the very
        // first is taken, the result is empty.
        if (map.IsPosHasBeenOccupy({from.x, y})) break;
        last = {from.x, y};
    }
    return last;
}
} // namespace

void CellBase::Active() {
    MapCell::Active();
    SkeletonHandler = std::make_shared<Morvell::SkeletonHandler>(SkeletonAnimator(GObj->GetInChildren<Puppet>()));
}

// Pos has to be set before SetMapInfo, which marks the cells there. The unit stays disabled until
// OnBronEnd.
void CellBase::SetData(GridPoint pos) {
    SkeletonHandler->SetEnable(true);
    SkeletonHandler->SetTimeScale(Define::GameScacle);
    SetEnable(false);
    Pos = pos;
    SetMapInfo(true);
    SetDefaultPos();
    ResetData();
    AddToLst();
    if (PlayBron) Birth(true);
}

void CellBase::SetDefaultPos() { SetPosition(ParkingPlace); }

void CellBase::ResetData() { SetSortOrder(); }

// Takes the running order and moves it on by one, so the next unit placed gets a higher one.
void CellBase::SetSortOrder() { SkeletonHandler->SetSortOrder(MonsterServices::Instance().MsterOrderIndex++); }

void CellBase::AddToLst() { MonsterServices::Instance().CurCellObjects.push_back(this); }

void CellBase::Birth(bool playAni) {
    State = BattleState::Born;
    // The unit may be gone before the clip ends, hence the checked reference.
    const auto onEnd = [self = Ref<CellBase>(this)] {
        if (self) self->OnBronEnd();
    };
    // If the clip plays, OnStartBron places the unit and onEnd finishes the birth. If it is not
    // wanted or Play answers false, both happen right here.
    if (playAni && SkeletonHandler->Play(SkeletonHandler->Bron, [this] { OnStartBron(); }, onEnd)) return;
    SetPosition();
    OnBronEnd();
}

// A frame later: by then the clip has posed it, and its last pose is never seen on the cell.
void CellBase::OnStartBron() {
    RoutineHelper::DelayToDo(this, DELAY::WaitForNextFrame, [this] { DelaySetBronPosition(); });
}

void CellBase::DelaySetBronPosition() { SetPosition(); }

void CellBase::OnBronEnd() {
    SetEnable(true);
    Idle();
    MonsterServices::Instance().RemoveBronLst(this);
}

void CellBase::Idle() {
    // A callback that comes late must not bring a dead unit back to idling.
    if (State == BattleState::Dead) return;
    State = BattleState::Idle;
    SkeletonHandler->PlayAnimation(SkeletonHandler->Idle, true);
}

void CellBase::Die() {
    State = BattleState::Dead;
    SetEnable(false);
    // The cells are free from the moment of death, before Recycle.
    SetMapInfo(false);
    SkipMove = false;
}

void CellBase::Recycle() {
    State = BattleState::None;
    MapCell::Recycle();
    SkeletonHandler->ClearAnimations();
    SkeletonHandler->SetEnable(false);
}

void CellBase::DoMove(GridPoint newPos) {
    State = BattleState::Move;
    OnMoveSetMapInfo(newPos);
}

void CellBase::OnMoveSetMapInfo(GridPoint newPos) {
    // The old cells are released while Pos still names them; after the change they would stay
    // occupied.
    SetMapInfo(false);
    Pos = newPos;
    SetMapInfo(true);
}

// It turns away from a wall and from an obstacle that it would meet below; else it prefers the outer side of its half.
void CellBase::HorMove() {
    if (!CanMove) return;
    const MapServices& map = MapServices::Instance();
    constexpr GridPoint side{MapServices::CellStep, 0}, down{0, -MapServices::CellStep};
    const GridPoint left = Pos - side, right = Pos + side;
    // At a wall or beside an obstacle only one side is tried, and the unit stays where it is if
    // that is taken. Only the last case tries both.
    const auto tryStep = [&](GridPoint to) {
        if (map.IsPosHasBeenOccupy(to)) return false;
        DoMove(to);
        return true;
    };
    // The middle column counts as the right half, so a unit there tries right first.
    const bool isLeftHalf = Pos.x < MapServices::MiddleCol;
    if (Pos.x == MapServices::LeftCol) tryStep(right);
    else if (Pos.x == MapServices::RightCol) tryStep(left);
    else if (map.IsPosHasObstacle(left + down)) tryStep(right);
    else if (map.IsPosHasObstacle(right + down)) tryStep(left);
    else if (!tryStep(isLeftHalf ? left : right)) tryStep(isLeftHalf ? right : left);
}

void CellBase::Repel() {
    if (const std::optional<GridPoint> target = TryGetRepelPos()) DoRepel(*target);
}

std::optional<GridPoint> CellBase::TryGetRepelPos() { return SlideAlongColumn(Pos, 1); }

std::optional<GridPoint> CellBase::TryGetImpactPos() { return SlideAlongColumn(Pos, -1); }

void CellBase::DoRepel(GridPoint target) {
    // The target is taken before the slide starts, so no other unit can claim it during those 0.35
    // seconds. GetPosition then answers for the new Pos.
    OnMoveSetMapInfo(target);
    TweenMove::DoMove(GObj, GetPosition(), RepelSeconds, [self = Ref<CellBase>(this)] {
        if (self) self->OnRepelEnd();
    });
}

bool CellBase::IsInAtkRow() const { return Pos.y == MapServices::AtkRow; }

int CellBase::AxleDis() const { return std::abs(Pos.x - MapServices::MiddleCol); }

std::vector<GridPoint> CellBase::GetChildsPos(GridPoint pos) const {
    return MapServices::GetChildsPos(BaseType(), pos);
}

bool CellBase::IsInRepelRound(int minCol, int maxCol) const {
    // Both bounds count, and one column within them is enough for a wide unit.
    return std::ranges::any_of(GetMonsterOccupyColLst(), [=](int col) { return col >= minCol && col <= maxCol; });
}

} // namespace Morvell
