/*
 * Carries out what pets do in battle, from setting off skills and buffs to raising ice and
 * freezing. Many of these effects look up the giver through Pet() or Master() at each firing and
 * quietly stop when there is none. PetRecoverSheild, AddPetEvent, FreezePet and CreateIceWall
 * instead keep a role or walls between calls, because a later failure, clip or reset must reach
 * the same object. Their ResetData drops that state, so that a reused effect doesn't act on its
 * former pet or hero.
 */
#include "game/battle/effects/PetEffects.h"

#include "engine/base/Log.h"
#include "game/app/framework/TimerService.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/pets/PetServices.h"
#include "game/pets/battle/IceWall.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/souls/WarSoulServices.h"

#include <algorithm>
#include <utility>

namespace Morvell::Effects {
namespace {

/// None when he has none.
PetBase* GuardianOf(const Hero& hero) {
    const auto found = std::ranges::find(hero.OwnerPet, int{PetId::Guardian}, &PetBase::ConfigId);
    return found == hero.OwnerPet.end() ? nullptr : *found;
}

/// A war soul may have promised the next skill of a pet more damage: this uses the promise up, and gives the share.
float TakeWarSoulBoost(Hero& hero) {
    constexpr int BoostBuffId = 942001, BoostingSoul = 70008;
    BuffBase* boost = hero.MyBuffState().GetBuff(BoostBuffId);
    if (!boost) return 0;
    // Removed before the skill is looked up, so the promise is spent even when there is no row or
    // no value and the share is 0.
    hero.MyBuffState().RemoveBuff(boost);
    const WarSpiritSkillConfig* skill = WarSoulServices::Instance().GetInBattleWarSoulSkillConfig(BoostingSoul);
    // Per cent become a share: a first value of 50 gives 0.5. Without the cast the integer
    // division would give 0.
    return skill && !skill->Values.empty() ? static_cast<float>(skill->Values.front()) / 100 : 0;
}

} // namespace

PetBase* PetEffect::Pet() const { return dynamic_cast<PetBase*>(Source.Get()); }
// Source.Hero() isn't tied to pets, so the test for a pet has to come first.
Hero* PetEffect::Master() const { return Pet() ? Source.Hero() : nullptr; }

void PetBuffTransfer::TriggerEffect(int, int value) {
    const BuffTransferConfig* row = ConfigService::Get<BuffTransferConfig>(value);
    if (!Pet() || !row) return;
    // The shorter list sets the limit: with 3 origins and 2 transfers, two pairs are swapped and
    // the third origin is left alone.
    for (std::size_t i = 0; i < std::min(row->Origin.size(), row->Transfer.size()); ++i)
        Pet()->PetSkill->ChcangePetSkillData(row->Origin[i], row->Transfer[i]);
}

void CheckAllPetBuff::TriggerEffect(int, int value) {
    for (PetBase* pet : PetServices::Instance().InBattlePets) pet->MyBuffState().CheckSomeBuff(value);
}

void PetTriElementEffect::TriggerEffect(int type, int value) {
    PetBase* pet = Pet();
    if (!pet || !Master()) return;
    // With any other type the pet keeps the target it already has.
    if (type == 0) {
        Monster* origin = TargetAs<Monster>() ? TargetAs<Monster>() : MonsterServices::Instance().GetRandomMonster();
        // Returns before the war soul's boost is taken, so the promise is kept for a later skill.
        if (!origin) return LogWarning("没有怪物了");
        pet->SetTarget(origin);
    }
    const auto effect = ElementEffectServices::Instance().GetElementEffects(value, pet);
    // Raised before the effect fires; afterwards it would come too late for this skill.
    pet->AtkMul += TakeWarSoulBoost(*Master());
    if (effect) effect->TriggerEffect();
}

void AddPetBuff::TriggerEffect(int, int value) {
    // The pet is both carrier and giver, so that effects of the new buff can find it through
    // Pet().
    if (PetBase* pet = Pet()) pet->MyBuffState().AddBuff(value, pet);
}

void RepeatPetSKill::TriggerEffect(int, int value) {
    PetBase* pet = Pet();
    if (BuffBase* buff = pet ? pet->MyBuffState().AddBuff(value, pet) : nullptr) buff->Trigger();
}

void ChangeSkillCollingTime::TriggerEffect(int, int value) {
    if (PetBase* pet = Pet()) pet->PetSkill->ChangeSkillCollingTime(value);
}

void AddSuFaBuff::AddBuff(int id) const {
    if (Hero* hero = Master()) hero->MyBuffState().AddBuff(id, hero);
}

void PetRecoverSheild::TriggerEffect(int type, int value) {
    constexpr int WithShield = 1;
    _owner = Master();
    if (!_owner) return;
    const double most = _owner->Propertity().HP().MaxVal, before = _owner->CurHP();
    // With a maximum of 1000, 950 HP and a value of -10, Recover is asked for 100; if it returns
    // 100, 50 is too much. CurHP must be read before the healing, or the heal would be counted
    // twice.
    const double tooMuch = before + _owner->Recover(value >= 0 ? value : most * -value / 100) - most;
    if (type == WithShield && tooMuch > 0) PropertityServices::AddSheild(*_owner, PropertityType::PetShield, tooMuch);
}

void PetRecoverSheild::TriggerFailure(int, int) {
    // The exchange forgets the hero first, so a second failure without a new heal in between does
    // nothing.
    if (const Ref<Hero> hero = std::exchange(_owner, nullptr))
        hero->Propertity().ChangePropertityEffect(PropertityType::PetShield, 0);
}

CreateIceWall::CreateIceWall() = default;
CreateIceWall::~CreateIceWall() = default;

void CreateIceWall::TriggerEffect(int type, int value) {
    // The places are drawn once per trigger and kept, so a later RefreshEffect raises the walls
    // where they stood before.
    _createPos = MapServices::GetRandomCountMapData(type);
    RefreshEffect(type, value);
}

void CreateIceWall::RefreshEffect(int, int value) {
    for (const GridPoint pos : _createPos) {
        const auto standing = std::ranges::find_if(_iceWalls, [pos](const auto& wall) { return wall.first == pos; });
        // A wall still standing here is set up afresh instead of being doubled. The reference
        // holds for this pass only, as emplace_back may move the walls.
        IceWall& wall = standing != _iceWalls.end() ? standing->second : _iceWalls.emplace_back(pos, IceWall()).second;
        // The callback takes down all the walls, not just this one. It captures this effect, so a
        // wall must not stay in play after the effect is gone.
        wall.SetData(value, [this] { ClearData(); });
        wall.SetPos(pos);
    }
}

void CreateIceWall::ClearData() {
    // The list is emptied before any wall is recycled: should Recycle lead back here, the inner
    // call finds nothing and the loop still runs over its own vector.
    for (auto& [pos, wall] : std::exchange(_iceWalls, {})) wall.Recycle();
}

void CreateIceWall::ResetData() {
    if (!Source.Hero()) // the battle is being left: nothing bursts over the next screen
        for (auto& [pos, wall] : _iceWalls) wall.ForceRecycle();
    ClearData();
    // With no places left, a RefreshEffect that comes before the next trigger raises nothing.
    _createPos.clear();
}

void AddSkill::TriggerEffect(int, int value) {
    if (Hero* hero = Master()) BattleSkillServices::Instance().ForceAddSKill(value, hero);
}

void ChangeHeroState::TriggerEffect(int, int value) {
    // A pet with value 2 fails the cast and ends at the next test, since it isn't a hero itself.
    Hero* hero = Pet() && value == 1 ? Master() : dynamic_cast<Hero*>(Source.Get());
    if (!hero || hero->ForceDie) return;
    // A hero without a guardian passes, as if the guardian were not frozen.
    if (const PetBase* guardian = GuardianOf(*hero); guardian && guardian->PetSkill->IsFreeze) return;
    hero->IsActive = true;
}

void RemoveBuff::TriggerEffect(int, int) {
    if (PetBase* pet = Pet()) pet->Animation().PlayDie();
}

void RemoveBuff::TriggerFailure(int type, int value) {
    constexpr int FromPet = 1, FromMaster = 2;
    RoleBase* holder = nullptr;
    PetBase* rising = nullptr;
    // A hero as source settles both roles and type is ignored. Otherwise type 1 makes the pet
    // holder and riser, type 2 leaves nobody to rise, and any other type stops at the next test.
    if (auto* hero = dynamic_cast<Hero*>(Source.Get())) holder = hero, rising = GuardianOf(*hero);
    else if (type == FromPet) holder = rising = Pet();
    else if (type == FromMaster) holder = Master();
    if (!holder) return;
    // Comes before the search for the buff, so the pet rises even when the buff is missing.
    if (rising) rising->Animation().PlaySkill2();
    BuffState& buffs = holder->MyBuffState();
    if (!buffs.HaveBuff(value)) return LogWarning("没有找到当前buff{}", value);
    buffs.RemoveBuff(buffs.GetBuff(value));
    buffs.RemoveBuff(buffs.GetBuff(CountDownBuffId));
}

void RemoveBuff::RebackTriEffects(int, int, int) {
    constexpr float moment = 0.1f;
    const auto* hero = dynamic_cast<Hero*>(Source.Get());
    PetBase* guardian = hero ? GuardianOf(*hero) : nullptr;
    if (!guardian) return;
    guardian->Animation().PlayDie();
    guardian->RefreshUiStete();
    // The clip is asked for a second time after the delay, on top of the call above.
    TimerService::Instance().Decrease(guardian, moment, [guardian] { guardian->Animation().PlayDie(); });
}

void AddPetBall::TriggerEffect(int, int value) {
    // Added before the pet is looked up, so any giver counts and only the redraw needs a pet.
    // Firings add up: 2 and then 3 make 5 more balls.
    RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.PetShotBall += value;
    if (PetBase* pet = Pet()) pet->RefreshUiStete();
}

void AddPetEvent::TriggerEffect(int type, int) {
    constexpr int Left = 1, Right = 2;
    petBase = Pet();
    if (!petBase) return;
    // Buffs are pooled, and so outlast every clip.
    const auto drop = [this, pet = petBase](EffectTriType moment) {
        return [this, pet, moment] {
            // An action left on a clip compares its own pet with the current one, so it goes quiet
            // after ResetData or once the effect serves another pet.
            if (pet && pet == petBase) pet->MyBuffState().TriBuffEffect(moment);
        };
    };
    if (type == Left) petBase->GetAnimationEvent()->LeftDropAction = drop(EffectTriType::PirateLeft);
    if (type == Right) petBase->GetAnimationEvent()->RightDropAction = drop(EffectTriType::PirateRight);
}

void AddPetEvent::ResetData() { petBase = nullptr; }

void FreezePet::TriggerEffect(int, int) {
    petBase = Pet();
    if (petBase) petBase->PetSkill->IsFreeze = true;
}

void FreezePet::ResetData() {
    // Thaws the pet that was frozen, whatever Source names by now; a second reset finds null and
    // does nothing.
    if (const Ref<PetBase> pet = std::exchange(petBase, nullptr)) pet->PetSkill->IsFreeze = false;
}

void ChangeOtehrData::TriggerEffect(int type, int) {
    constexpr int NeverFreeze = 1;
    // The switch outlasts the buff, as this class has no ResetData to turn it back.
    if (type == NeverFreeze) PetServices::Instance().CanFreeze = false;
}

} // namespace Morvell::Effects
