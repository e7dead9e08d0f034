/*
 * Builds a pet's model once and carries it through battles. Birth shows it with its data and a new
 * counter, InitPetSkillDatas ties it to a hero and builds its skills, and Recycle takes these ties
 * away again. A cast goes from TriSkill through a clip, whose event fires the buffs, to
 * CheckSkillComplete, which is polled and starts the cool-down. The skill methods use PetSkill
 * unchecked, so they may be called only between InitPetSkillDatas and Recycle.
 */
#include "game/pets/battle/PetBase.h"

#include "game/app/Define.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/scene/Layers.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/PetData.h"
#include "game/pets/battle/BattlePets.h"
#include "game/pets/battle/PetCollingUI.h"
#include "game/pets/battle/PetShot.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

PetBase::PetBase(std::shared_ptr<Morvell::PetData> data) : PetData(std::move(data)) {
    const PetConfig& row = *PetData->Config;
    // The model may lean; the counter and the effects beside it stay upright.
    RotatePoint = ResourcesService::Instance().GetSceneObject(row.ModelAB, row.ModelName);
    if (!RotatePoint) throw Error("the pet " + std::to_string(row.Id) + " has no model");
    GObj = SceneObject::Create(row.ModelAB);
    GObj->SetParent(Define::PetRoot(), false);
    RotatePoint->SetParent(GObj, false);
    constexpr Vec3 middleOfBody{0, 0.45f, 0};
    VFXRoot = SceneObject::Create("VFXRoot");
    VFXRoot->SetParent(GObj, false);
    VFXRoot->SetLocalPosition(middleOfBody);
    SetPos(BattlePets::PetRecyclePos);
    SetLayer(Constant::Layer::Pet, true);
    HashCode = GObj->HashCode();
    // Counts as free in the pool until Birth.
    IsActive = false;
    _buffState = BallBuffServices::Instance().InitBuffState(this);
    // Searches the children of GObj for the puppet, so the model must hang there by now.
    // InitAnimatorEvent in turn needs the event component that this call finds.
    InitAnimationData();
    InitAnimatorEvent();
}

PetBase::~PetBase() = default;

void PetBase::InitAnimationData() {
    const Ref<Puppet> puppet = GObj->GetInChildren<Puppet>();
    puppet->SortingLayer = Constant::SortLayer::Pet;
    AnimationBase = std::make_unique<PetAnimation>();
    _petAnimationEvent = AnimationBase->Init<PetAnimationEvent>(puppet);
}

void PetBase::InitAnimatorEvent() {
    _petAnimationEvent->BornOverAction = [this] { Animation().PlayIdle(); };
}

int PetBase::ConfigId() const { return PetData->Config->Id; }
// The hero's own, so changes made through it are his; without an owner there is nothing to return.
PropertityData& PetBase::Propertity() { return _owner->Propertity(); }
void PetBase::SetOwnerBall(BallBase* ball) { _ownerBall = ball; }
void PetBase::SetTarget(Monster* target) { _target = target; }

// Entering and leaving a battle.

void PetBase::Birth(std::shared_ptr<Morvell::PetData> data) {
    PetData = std::move(data);
    IsActive = true;
    SetActive(true);
    // Made anew at each birth, because its type and place come from the row and ForceRecycle
    // destroys it.
    CollingUI = std::make_unique<PetCollingUI>(GObj, PetData->Config->RefreshPetUIType);
    Animation().ChangeSpeed(Define::GameScacle);
    Animation().PlayBorn();
}

void PetBase::InitPetSkillDatas(Hero* hero) {
    // The hero is set first, since Propertity and ElementEffectOwer lead to him and buffs or
    // skills set up below may ask.
    _owner = hero;
    ClearBuff();
    MyBuffState().Init(this);
    if (ConfigId() == PetId::Shooter) PetSkill = std::make_unique<PetShot>(*this);
    else PetSkill = std::make_unique<Morvell::PetSkill>(*this);
    PetSkill->InitSkillDatas(PetData->Config->PetSkills, PetData->UnlockedSkillCount());
}

void PetBase::Recycle() {
    IsActive = false;
    ClearBuff();
    PetSkill.reset();
    // A cast that was cut off would otherwise leave its action here, and CheckSkillComplete would
    // fire it in the next battle.
    _petAnimationEvent->StartSkillAction = nullptr;
    CurTriEffect = EffectTriType::None;
    AtkMul = 1;
    _owner = nullptr, _ownerBall = nullptr, _target = nullptr;
    EndRefs();
}

void PetBase::ForceRecycle() {
    Recycle();
    CollingUI.reset();
    // The model may have gone with its scene. The skills and the counter are released even then;
    // BattlePets drops such a pet from its pool later.
    if (!GObj) return;
    Animation().StopAnimation();
    ChangeAngel(Vec3(0));
    SetPos(BattlePets::PetRecyclePos);
    RoleBase::ForceRecycle();
}

// Skills.

void PetBase::CheckPetCollingTime() {
    if (PetSkill->IsFreeze) {
        PetSkill->ClearDebuff();
        // A pet that begins the round frozen spends it on losing the debuff and does not cool
        // down, unless its row has a ForceAddition.
        if (PetData->Config->ForceAddition == 0) return;
    }
    PetSkill->CheckPetSkillCoolingTime();
    RefreshUiStete();
}

bool PetBase::TriSkill(EffectTriType type) {
    const CoolingSkill* skill = PetSkill->TryGetSkillData(type);
    // Asked before anything changes, so a refusal leaves the pet as it was and BattlePets can take
    // the next.
    if (!skill || !MyBuffState().FakeTriCondition(type)) return false;
    CurTriEffect = type;
    // A factor from an earlier cast must not carry over.
    AtkMul = 1;
    if (skill->Config->AnimType == PetAnimType::None) {
        TriSkillEffect();
    } else {
        // Set before the clip starts, so that an event early in the clip finds it.
        _petAnimationEvent->StartSkillAction = [this] { TriSkillEffect(); };
        Animation().Play(skill->Config->AnimType);
    }
    Player().AddPetUseSkillData(ConfigId());
    // For a skill with a clip this comes before its effect, for one without a clip after it.
    MyBuffState().TriBuffEffect(EffectTriType::StartPetSkill);
    return true;
}

void PetBase::TriSkillEffect() { MyBuffState().TriBuffEffect(CurTriEffect); }

bool PetBase::CheckSkillComplete() {
    if (Animation().IsInSkill()) return false;
    if (_petAnimationEvent->StartSkillAction) { // its clip was cut short, or marks no moment
        _petAnimationEvent->StartSkillEvent();
        // Not over yet: the effect has just fired and may have started visuals, which BattlePets
        // waits for before it asks again.
        return false;
    }
    // The cool-down starts at the end of the cast, and the counter is redrawn after it to show the
    // new wait.
    PetSkill->SkillInCooling();
    RefreshUiStete();
    CurTriEffect = EffectTriType::None;
    return true;
}

void PetBase::TriSomeBuff(EffectTriType type) {
    if (!PetSkill->IsFreeze) MyBuffState().TriBuffEffect(type);
}

void PetBase::RefreshUiStete() {
    const PetSkillData* skill = PetSkill->GetSkillCoolingTime();
    // Zeros leave the counters of rounds and balls blank; the other kinds ignore both numbers and
    // read their own source.
    if (!skill) CollingUI->RefreshUI(0, 0);
    else if (const auto* shot = dynamic_cast<PetShot*>(PetSkill.get())) CollingUI->RefreshUI(shot->GetShotCount(), 1);
    else CollingUI->RefreshUI(skill->CurElapsedCount, skill->CoolingTime);
}

} // namespace Morvell
