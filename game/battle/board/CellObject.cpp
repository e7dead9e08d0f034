/*
 * Runs one pick-up from its placing to its return to the pool. A hit arrives through Hurt and goes
 * to PickUp, which pays out by ObjType and calls Die; Die leaves the effect and the drop, then
 * calls Recycle, which hands the object to CellObjService. Move can end it too: in the attack row
 * it calls Die directly, so nothing is paid out. Init serves a new object and Rebirth a pooled
 * one, and both set BirthLevelID before SetData.
 */
#include "game/battle/board/CellObject.h"

#include "game/app/scene/Layers.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/SaveCellInfo.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/RoleBase.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/resources/CustomEffect.h"

namespace Morvell {

namespace {
constexpr int AddBallSound = 12000, SkillBoxSound = 11038;
constexpr const char* PickUpEffect = "SkillBox";
} // namespace

CellObject::CellObject(Ref<SceneObject> object, CellObjType type) : ObjType(type) {
    GObj = std::move(object);
    GObj->SetLayer(Constant::Layer::CellObj);
    _buffState = BallBuffServices::Instance().InitBuffState(this);
}

CellObject::~CellObject() = default;

void CellObject::Init(GridPoint pos, int birthLevelID) {
    BirthLevelID = birthLevelID;
    Active();
    SetData(pos);
}

// Does not call Active, which is for a new scene object: the collider scaling in MapCell::Active
// multiplies in place and must not run twice.
void CellObject::Rebirth(GridPoint pos, int birthLevelID) {
    BirthLevelID = birthLevelID;
    _buffState->Init(this);
    SetActive(true);
    SetData(pos);
}

void CellObject::Active() {
    CellBase::Active();
    SetBgScale(1, 1);
}

void CellObject::ResetData() { SetEnable(true); }

bool CellObject::Hurt(RoleBase* attacker, ElementType, float, HitDir) {
    if (IsActive) PickUp(attacker);
    return true;
}

void CellObject::PickUp(IBuffState*) {
    if (!IsActive) return; // several effects may have found it at once
    if (ObjType == CellObjType::BallAddOne) {
        AudioServices::Instance().Play2DSound(AddBallSound);
        BattleServices::Instance().AddBattleBall(1);
    } else if (ObjType == CellObjType::SkillBox) {
        AudioServices::Instance().Play2DSound(SkillBoxSound);
        BattleServices::Instance().AddBattleSkill(BirthLevelID);
    }
    Die();
}

void CellObject::Die() {
    CellBase::Die();
    MonsterServices& monsters = MonsterServices::Instance();
    std::erase(monsters.CurCellObjects, this);
    // Position is read while the object still stands in its place, so Recycle has to stay last.
    monsters.PlayEffect(PickUpEffect, Position());
    if (ObjType == CellObjType::SkillBox) DropService::Instance().GetDrop(DropType::SBox, Position());
    Recycle();
}

void CellObject::ForceRecycle() {
    std::erase(MonsterServices::Instance().CurCellObjects, this);
    CellBase::ForceRecycle();
}

void CellObject::Recycle() {
    PlayBron = true;
    MonsterServices::Instance().RemoveBronLst(this); // the round must not wait for a birth that was cut short
    CellBase::Recycle();
    _buffState->ClearBuff();
    CellObjService::Instance().Recycle(this);
}

// False means only that the cell below is taken. Being skipped, unable to move or removed in the
// attack row all give true.
bool CellObject::Move() {
    if (SkipMove || !CanMove) return true;
    if (InAtkRow()) {
        Die();
        return true;
    }
    const std::optional<GridPoint> next = TryGetNextPos();
    if (next) DoMove(*next);
    return next.has_value();
}

std::optional<GridPoint> CellObject::TryGetNextPos() {
    MapServices& map = MapServices::Instance();
    const GridPoint below{Pos.x, Pos.y - MapServices::CellStep};
    if (map.IsPosHasBeenOccupy(below)) return {};
    // Reserved without an owner, so that a unit moving later cannot choose the same cell. With a
    // step of 2, a pick-up at {5, 7} reserves {5, 5}.
    map.SetMapInfo({below, true});
    return below;
}

void CellObject::DoMove(GridPoint newPos) {
    CellBase::DoMove(newPos);
    // The Ref ends with this life, so a step that finishes after recycling does not call Idle on
    // the next life.
    TweenMove::DoMove(GObj, GetPosition(), MoveDuration, [self = Ref<CellObject>(this)] {
        if (self) self->Idle();
    });
}

std::optional<SaveMonsterInfo> CellObject::GetCellInfo() {
    return SaveMonsterInfo{{Morvell::CellType::CellObj, Pos, State, ObjType, BirthLevelID}};
}

// Takes only the level from the save. Position and type must have been given when the object was
// fetched.
void CellObject::SetCellInfo(const SaveMonsterInfo& info) {
    BirthLevelID = info.BirthLevelID;
    Birth(false);
}

} // namespace Morvell
