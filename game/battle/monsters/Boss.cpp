/*
 * Adapts the monster to a body that covers several cells. On placement it claims its cells and
 * remembers the units standing there, which die when the birth ends. Each search for a new place
 * first releases its own cells on the map and claims them again if it stays. Births and deaths
 * also keep LevelService and the boss list informed, and a death at the end level can decide the
 * victory.
 */
#include "game/battle/monsters/Boss.h"

#include "engine/base/Random.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/app/sound/AudioServices.h"
#include "game/app/sound/Music.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"
#include "game/config/rows/MonsterRows.h"

namespace Morvell {

// --- birth and death ---

void Boss::Active() {
    Monster::Active();
    InitColliderSize();
}

void Boss::InitColliderSize() {
    TopY = HalfSize;
    BottomY = -HalfSize;
}

void Boss::SetData(GridPoint pos) {
    constexpr int arrivalSound = 13004;
    AddToLst();
    SkeletonHandler->SetEnable(true);
    SkeletonHandler->SetTimeScale(Define::GameScacle);
    SetEnable(false);
    // The place must be set before the next call, which works out the covered cells from Pos.
    Pos = pos;
    GetMoveTargetCells();
    SetDefaultPos();
    ResetData();
    // Without the birth show there is no music, no arrival sound and no call of Birth from here.
    if (!PlayBron) return;
    AudioServices::Instance().PlayBGM(Music::Boss);
    AudioServices::Instance().Play2DSound(arrivalSound);
    Birth(true);
}

void Boss::Birth(bool playAni) {
    Monster::Birth(playAni);
    EventServices::Broadcast(CustomEventType::BossBirth);
}

void Boss::OnBronEnd() {
    SetMovePosMonster();
    Monster::OnBronEnd();
}

void Boss::GetMoveTargetCells() {
    moveTargetCells.clear();
    for (const GridPoint point : GetChildsPos(Pos)) {
        CellBase* unit = MapServices::Instance().TryGetCellObj<CellBase>(point);
        if (!unit || unit == this) continue;
        unit->SkipMove = true;
        // A unit that covers several of these cells is met once for each of them, but must be
        // listed and killed only once.
        AddOnce(moveTargetCells, unit);
    }
    SetMapInfo(true);
}

void Boss::SetMovePosMonster() {
    // The list is emptied before the first death, so a death that leads back here finds nothing
    // left to kill. Units that have gone in the meantime are skipped.
    for (const Ref<CellBase>& unit : std::exchange(moveTargetCells, {}))
        if (unit) unit->Die();
    SetMapInfo(true); // each of them has freed its cells
}

void Boss::Restore(const SaveMonsterInfo& info) {
    Monster::Restore(info);
    AudioServices::Instance().PlayBGM(Music::Boss);
    if (LevelService::Instance().IsEndLevel()) LevelService::Instance().SetBoosExist(true);
}

void Boss::OnDeadEnd() {
    LevelService& level = LevelService::Instance();
    MonsterServices& monsters = MonsterServices::Instance();
    level.SetBoosExist(false);
    Monster::OnDeadEnd();
    // Only at the end level does the death of a boss stop further births and lead to a check for
    // victory; elsewhere the level simply goes on.
    if (!level.IsEndLevel()) return;
    monsters.CanCreateMonster = false;
    if (monsters.CheckGameVictory()) monsters.AllMonsterDead();
}

void Boss::AddToLst() {
    Monster::AddToLst();
    MonsterServices::Instance().AddBoosLst(this);
}

void Boss::RemoveFromLst() {
    Monster::RemoveFromLst();
    MonsterServices::Instance().RemoveFromBossLst(this);
}

// --- moving ---

bool Boss::IsChildPosBeOccupied(GridPoint pos) const {
    const MapServices& map = MapServices::Instance();
    // An unusable place counts as taken, so callers need no check of the map's edge. They release
    // the boss's own cells first, or its present body could block a step that overlaps it.
    return !map.IsUsablePosInMap(BaseType(), pos) || map.IsUsablePosOccupied(BaseType(), pos);
}

std::optional<GridPoint> Boss::TryGetNextPos() {
    if (MoveType == Morvell::MoveType::Impact) return TryGetImpactPos();
    SetMapInfo(false);
    std::optional<GridPoint> next;
    if (MoveType == Morvell::MoveType::Jupm || MoveType == Morvell::MoveType::Transfer)
        next = MapServices::Instance().TrtGetRandomPos(BaseType(), Pos);
    else if (const GridPoint below{Pos.x, Pos.y - MapServices::CellStep};
             MoveType == Morvell::MoveType::Move && !IsChildPosBeOccupied(below))
        next = below;
    // With a target found, the old cells stay released for the move; without one the boss stays
    // and must hold them again.
    if (!next) SetMapInfo(true);
    return next;
}

std::optional<GridPoint> Boss::TryGetImpactPos() { return SlideAlongColumn(-MapServices::CellStep); }
std::optional<GridPoint> Boss::TryGetRepelPos() { return SlideAlongColumn(MapServices::CellStep); }

// Goes on in one direction until the next place is blocked, and returns the last free one. With
// two free steps and the third taken, the end is Pos.y + 2 * step. If even the first is blocked,
// the cells are claimed again and there is no target.
std::optional<GridPoint> Boss::SlideAlongColumn(int step) {
    SetMapInfo(false);
    GridPoint end = Pos;
    while (!IsChildPosBeOccupied({end.x, end.y + step})) end.y += step;
    if (end != Pos) return end;
    SetMapInfo(true);
    return std::nullopt;
}

void Boss::HorMove() {
    if (!CanMove) return RefreshRoundSign();
    const MapServices& map = MapServices::Instance();
    const auto isFreeBelow = [&](int side) {
        // Looks three rows down and one column to the side: from (4, 10) it tests (3, 7) for the
        // left and then (5, 7) for the right. Left wins when both are free.
        const GridPoint cell = Pos + GridPoint{side, -3};
        return !map.IsPosInMap(cell) || !map.IsPosHasBeenOccupy(cell);
    };
    const GridPoint left = Pos - GridPoint{MapServices::CellStep, 0}, right = Pos + GridPoint{MapServices::CellStep, 0};
    SetMapInfo(false);
    if (isFreeBelow(-1)) TryHorMove(left);
    else if (isFreeBelow(1)) TryHorMove(right);
    else if (map.IsUsablePosInMap(BaseType(), left) && IsChildPosBeOccupied(left)) TryHorMove(right);
    else TryHorMove(left);
}

void Boss::TryHorMove(GridPoint nextPos) {
    // HorMove has released the cells, so a blocked move has to claim them again.
    if (IsChildPosBeOccupied(nextPos)) SetMapInfo(true);
    else DoMove(nextPos);
}

// --- the rest of what is larger ---

void Boss::OnAttackEnd() { Idle(); }

void Boss::SetPropertity() { _myPropertity = PropertityServices::GetBossPropertity(*this); }
void Boss::InitHpSlider() { HpSlider->Init(CurHP(), Config->SizeX, true); }

void Boss::ShowDamage(double damage, Color color, ElementType type) {
    constexpr float againstLargeBar = 0.5f;
    HpSlider->ShowDamage(damage, color, type, againstLargeBar);
}

// The collider may be missing, and its offset then counts as 0. At height 5 with TopY 1.5 and an
// offset of 0.2 the top is 6.7.
float Boss::GetTopY() const { return Position().y + TopY + (Collider ? Collider->Offset.y : 0); }

bool Boss::IsContainsTargetPos(GridPoint pos) const { return std::ranges::count(GetChildsPos(Pos), pos) > 0; }

void Boss::PlayBronSound() {
    constexpr int roar = 13002;
    AudioServices::Instance().Play2DSound(roar);
}

void Boss::PlayDeadSound() {
    constexpr int firstCry = 13005, cries = 3;
    AudioServices::Instance().Play2DSound(firstCry + LooksRandom::Range(0, cries));
}

} // namespace Morvell
