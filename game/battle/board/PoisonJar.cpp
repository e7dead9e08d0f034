/*
 * Runs a jar that the hero owns. Create gives it a scene object, a cell and the idle clip; Skill
 * plays the attack clip, whose event sets off the cloud and the poison, and whose end returns the
 * jar to Idle. Die recycles it at once: it leaves its cell, destroys its object and tells its
 * owner.
 */
#include "game/battle/board/PoisonJar.h"

#include "game/app/Define.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

namespace {
constexpr int PoisonCloudVfx = 80006;
constexpr int PoisonBuffs[] = {943203, 943204};
constexpr float PoisonRadius = 3.5f; // cells

// Holds the jar by value inside its scene object, so the pointer from Create lasts only as long as
// that object.
struct JarKeeper : SceneComponent {
    PoisonJar Jar;
};
} // namespace

PoisonJar* PoisonJar::Create(GridPoint pos) {
    const auto object = ResourcesService::Instance().GetSceneObject(AssetsBundles::CellObjects, "PoisonJar");
    PoisonJar& jar = object->Add<JarKeeper>()->Jar;
    jar.GObj = object;
    // GObj must be set by now: Active looks for the puppet in it and builds the SkeletonHandler
    // that Idle plays on.
    jar.Active();
    jar.StandAt(pos);
    jar.Idle();
    return &jar;
}

Hero* PoisonJar::Owner() const { return _owner.Get(); }

void PoisonJar::SetOwner(Hero* owner) { _owner = owner; }

void PoisonJar::Active() {
    MapCell::Active();
    SkeletonHandler = std::make_shared<Morvell::SkeletonHandler>(SkeletonAnimator(GObj->GetInChildren<Puppet>()));
}

void PoisonJar::SetParent() { GObj->SetParent(Define::Obstacles()); }

void PoisonJar::Idle() {
    State = BattleState::Idle;
    SkeletonHandler->PlayAnimation(SkeletonHandler->Idle, true);
}

void PoisonJar::Birth() { SkeletonHandler->PlayAnimation(SkeletonHandler->Bron, false, [this] { Idle(); }); }

void PoisonJar::Skill() {
    SkeletonHandler->SetTimeScale(Define::GameScacle);
    const auto onEvent = [this](const std::string& event) { OnAttackReady(event); };
    // When PlayAnimation returns false, State stays as it was.
    if (SkeletonHandler->PlayAnimation(SkeletonHandler->Attack, onEvent, [this] { Idle(); }))
        State = BattleState::Skill;
}

void PoisonJar::OnAttackReady(const std::string& event) {
    if (event != "OnAttackPrimary") return;
    VFXServices::Instance().PlayVFX(PoisonCloudVfx, Position());
    // Without an owner the jar still shows the cloud but poisons nothing, since the buffs are
    // added in the owner's name.
    if (!_owner) return;
    for (Monster* monster : MonsterServices::Instance().GetRadiusMonster<Monster>(Pos, PoisonRadius))
        for (const int buff : PoisonBuffs) monster->MyBuffState().AddBuff(buff, _owner.Get());
}

void PoisonJar::Die() {
    State = BattleState::None;
    Recycle();
}

void PoisonJar::ResetData() {
    SetParent();
    GObj->SetLocalPosition(Vec3(0));
    GObj->SetLocalScale(1);
}

void PoisonJar::Recycle() {
    SetEnable(false);
    SetMapInfo(false);
    SkeletonHandler->ClearAnimations();
    Destroy();
    if (_owner) _owner->RemoveOnwerMonster(this);
    EndRefs();
}

} // namespace Morvell
