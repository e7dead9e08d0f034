// The class of each kind of effect.

#include "game/battle/effects/AttributeEffects.h"
#include "game/battle/effects/BallEffects.h"
#include "game/battle/effects/ChainEffects.h"
#include "game/battle/effects/DamageEffects.h"
#include "game/battle/effects/PetEffects.h"
#include "game/battle/effects/SettingEffects.h"
#include "game/battle/effects/WarSoulEffects.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"

namespace Morvell::Effects {

// Finds the config row of the effect and builds a new object of the class that its FuncType names;
// the caller owns it. Only the class is decided here: every constructor runs without arguments, so
// type and value must reach the object later. Null comes back for an unknown id as well as for a
// kind that has no effect, so the result needs a test before use.
std::unique_ptr<BuffEffect> GetBuffEffect(int id) {
    const EffectConfig* row = ConfigService::Get<EffectConfig>(id);
    if (!row) return nullptr;
    using Kind = EffectFuncType;
    // There is no default label, so a compiler that warns about unhandled enumerators can point to
    // a kind that was added to the enum but not here.
    switch (row->FuncType) {
    // balls
    case Kind::CopyBall: return std::make_unique<CopyBall>();
    case Kind::ForceRecycle: return std::make_unique<ForceRecycle>();
    // Kind and class are spelled differently, so a search for one name doesn't find the other.
    case Kind::ShootObj: return std::make_unique<ShotObj>();
    case Kind::AddBall: return std::make_unique<AddBall>();
    case Kind::ChangeBall: return std::make_unique<ChangeBall>();
    case Kind::CreateBall: return std::make_unique<CreateBall>();
    // This class carries the suffix Mul, which its kind lacks.
    case Kind::ChangeBallATK: return std::make_unique<ChangeBallATKMul>();
    case Kind::ChangeBallDir: return std::make_unique<ChangeBallDir>();
    case Kind::ElementMaste: return std::make_unique<ElementMaste>();
    case Kind::AddElementBallSkill: return std::make_unique<AddElementBallSkill>();
    case Kind::AddForceTriEffectElementType: return std::make_unique<AddForceTriEffectElementType>();
    case Kind::AddElementBallHitCount: return std::make_unique<AddElementBallHitCount>();
    case Kind::ChangeBallShotAngle: return std::make_unique<ChangeBallShotAngle>();
    case Kind::AddBallToSelectSkill: return std::make_unique<AddBallToSelectSkill>();
    // attributes and defence
    case Kind::AddPropertity: return std::make_unique<AddElementPropertity>();
    case Kind::SubPropertityRefund: return std::make_unique<SubPropertityRefund>();
    case Kind::AddPropertityRefund: return std::make_unique<AddPropertityRefund>();
    case Kind::Recover: return std::make_unique<RecoverEffect>();
    case Kind::LockHp: return std::make_unique<LockHp>();
    case Kind::AddShield: return std::make_unique<AddShield>();
    case Kind::AddPropertityMul: return std::make_unique<AddPropertityMul>();
    case Kind::AddBattlePropertity: return std::make_unique<AddBattlePropertity>();
    case Kind::AddAddValuePropertity: return std::make_unique<AddAddValuePropertity>();
    case Kind::ResurgenceHero: return std::make_unique<ResurgenceHero>();
    case Kind::Invincible: return std::make_unique<Invincible>();
    case Kind::ForceInvincible: return std::make_unique<ForceInvincible>();
    case Kind::AddPropertityWithServer: return std::make_unique<AddPropertityWithServer>();
    // damage, kills and holds
    case Kind::Burn: return std::make_unique<Burn>();
    // One class covers three holds, told apart by the type it is triggered with: 1 is Disarm, 2
    // Freeze and 3 Numb.
    case Kind::StopBehavior: return std::make_unique<StopBehavior>();
    case Kind::SecKill: return std::make_unique<SecKill>();
    // This kind and the next two share BallDamage and differ only in Multiplier. That method is
    // pure virtual there, so BallDamage itself can't be built here.
    case Kind::Backstab: return std::make_unique<Backstab>();
    case Kind::Closest: return std::make_unique<Closest>();
    case Kind::Farthest: return std::make_unique<Farthest>();
    // Unlike SecKill, this class defines no TriggerFailure, so it has no weaker hit to fall back
    // on.
    case Kind::MonsterDie: return std::make_unique<MonsterDie>();
    case Kind::FireFloor: return std::make_unique<FireFloor>();
    // Based on HeroSourceEffect, so a buff from the hero's pet counts as his own; a source that
    // leads to no hero leaves _source null.
    case Kind::DamageAddition: return std::make_unique<DamageAddition>();
    case Kind::Damage: return std::make_unique<Damage>();
    // Once drops the count: a buff that stands at 3 still costs the hero value per cent a single
    // time per firing.
    case Kind::ForceHurt: return std::make_unique<ForceHurt>();
    case Kind::PushMonster: return std::make_unique<PushMonster>();
    // RoleEffect supplies the player's hero when the source leads to none, so there is still
    // somebody whose attack sets the damage.
    case Kind::HurtMonster: return std::make_unique<HurtMonster>();
    case Kind::BackHeroBeDamage: return std::make_unique<BackHeroBeDamage>();
    // Inherits the whole strike from BackHeroBeDamage and overrides just OnFelled, which is empty
    // in the base.
    case Kind::BackHeroBeDamageRecover: return std::make_unique<BackHeroBeDamageRecover>();
    // Here type is a multiplier, not the element: with type 3 and value 1, a passed condition
    // calls Hurt(3) and a failed one Hurt(1).
    case Kind::FireDamage: return std::make_unique<FireDamage>();
    // other buffs and element effects
    case Kind::AddSceneBuff: return std::make_unique<AddSceneBuff>();
    case Kind::TriSceneBuff: return std::make_unique<TriSceneBuff>();
    case Kind::AddThunderTarget: return std::make_unique<AddThunderTarget>();
    case Kind::AddBuffEffectRound: return std::make_unique<AddBuffEffectRound>();
    case Kind::AddBuff: return std::make_unique<AddBuff>();
    case Kind::AddPetBuffRandom: return std::make_unique<AddPetBuffRandom>();
    // The pets have a separate kind for this, PetTriElementEffect, which does nothing unless a pet
    // is the source.
    case Kind::ElementEffect: return std::make_unique<TriElementEffect>();
    case Kind::SkillElementEffect: return std::make_unique<SkillElementEffect>();
    case Kind::RandomTide: return std::make_unique<RandomTide>();
    case Kind::BuffTransfer: return std::make_unique<BuffTransfer>();
    case Kind::TriBuff: return std::make_unique<TriBuff>();
    case Kind::TriSomeTypeBuff: return std::make_unique<TriSomeTypeBuff>();
    // war souls
    case Kind::RemoveUsedWarSoulSkill: return std::make_unique<RemoveUsedWarSoulSkill>();
    case Kind::WarSoulDamage: return std::make_unique<WarSoulDamage>();
    case Kind::WarSoulSecKillDamage: return std::make_unique<WarSoulSecKillDamage>();
    case Kind::WarSoulSMaxDamage: return std::make_unique<WarSoulSMaxDamage>();
    case Kind::WarSoulRecover: return std::make_unique<WarSoulRecover>();
    case Kind::WarSoulSubPropertityRefund: return std::make_unique<WarSoulSubPropertityRefund>();
    case Kind::WarSoulShield: return std::make_unique<WarSoulShield>();
    case Kind::WarSoulAddTempBall: return std::make_unique<WarSoulAddTempBall>();
    case Kind::ShadowShot: return std::make_unique<ShadowShot>();
    case Kind::CreateMonster: return std::make_unique<CreateMonster>();
    case Kind::TriHeroOwnerMonsterSkill: return std::make_unique<TriHeroOwnerMonsterSkill>();
    // the battle's settings
    case Kind::AddBallCellCount: return std::make_unique<AddBallCellCount>();
    case Kind::AddOtherDrop: return std::make_unique<AddOtherDrop>();
    case Kind::SubComTriNeedCount: return std::make_unique<SubComTriNeedCount>();
    case Kind::SetSelectSkillState: return std::make_unique<SetSelectSkillState>();
    case Kind::ChangeMonsterState: return std::make_unique<ChangeMonsterState>();
    case Kind::OpenPanel: return std::make_unique<OpenPanel>();
    case Kind::AddRemoteReadyRound: return std::make_unique<AddRemoteReadyRound>();
    case Kind::ChallengeMonsterEffect: return std::make_unique<ChallengeMonsterEffect>();
    case Kind::AddDieEnergy: return std::make_unique<AddDieEnergy>();
    // pets
    case Kind::AddPetBuff: return std::make_unique<AddPetBuff>();
    case Kind::PetTriElementEffect: return std::make_unique<PetTriElementEffect>();
    case Kind::PetBuffTransfer: return std::make_unique<PetBuffTransfer>();
    case Kind::CheckAllPetBuff: return std::make_unique<CheckAllPetBuff>();
    case Kind::RepeatPetSKill: return std::make_unique<RepeatPetSKill>();
    case Kind::ChangeSkillCollingTime: return std::make_unique<ChangeSkillCollingTime>();
    // AddSuFaBuff is a plain choice between two buff ids, type on success and value on failure.
    // What the shield does is therefore settled by those buffs and not by this class.
    case Kind::IceShield: return std::make_unique<AddSuFaBuff>();
    case Kind::PetRecoverSheild: return std::make_unique<PetRecoverSheild>();
    // Here type is the number of blocks, and Once keeps the buff's count from multiplying them.
    case Kind::CreateIceWall: return std::make_unique<CreateIceWall>();
    // It does nothing when triggered, yet it needs an object: null would make it look like an
    // unknown id.
    case Kind::PetShotBall: return std::make_unique<PetShotBall>();
    case Kind::AddSkill: return std::make_unique<AddSkill>();
    case Kind::ChangeHeroState: return std::make_unique<ChangeHeroState>();
    // Triggering it just plays a clip; the buff is taken away in TriggerFailure, so nothing is
    // removed until the condition fails.
    case Kind::RemoveBuff: return std::make_unique<RemoveBuff>();
    case Kind::AddPetBall: return std::make_unique<AddPetBall>();
    case Kind::AddPetEvent: return std::make_unique<AddPetEvent>();
    case Kind::FreezePet: return std::make_unique<FreezePet>();
    case Kind::ChangeOtehrData: return std::make_unique<ChangeOtehrData>();
    // These are no effects.
    case Kind::ProficientElement: case Kind::HaveDeBuff: case Kind::SelectSkill:
        // Named one by one so that the switch still accounts for them; they leave by the null
        // return below.
        break;
    }
    // Also reached by a FuncType that matches no enumerator.
    return nullptr;
}

} // namespace Morvell::Effects
