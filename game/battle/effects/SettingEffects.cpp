/*
 * Writes the numbers of settings buffs into state that outlives the effect: singleton services,
 * the level's monster data, a boss's BuffData, the hero or the saved record. An effect here keeps
 * nothing of its own and does its work in one TriggerEffect call. Whether a repeat adds up depends
 * on the write: drop rates, rounds and energy are summed, the combo factor is multiplied, and
 * monster data is overwritten. ChallengeMonsterEffect and ChangeMonsterState both write a
 * SideHurtAddRatio, the first for the level, the second for single bosses.
 */
#include "game/battle/effects/SettingEffects.h"

#include "game/app/helpers/RandomHelper.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterBuffData.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/ui/UIServices.h"

namespace Morvell::Effects {

void AddBallCellCount::TriggerEffect(int type, int value) {
    if (type != 0) DropService::Instance().AddDropRate(PerCent(value));
    else BattleServices::Instance().CurHpDropRatioAddition += PerCent(value);
}

void AddOtherDrop::TriggerEffect(int type, int) {
    constexpr int Souls = 1, PetSouls = 2;
    if (type == Souls) DropService::Instance().AddOtherDrop(DropType::Soul);
    if (type == PetSouls) DropService::Instance().AddOtherDrop(DropType::PetSoul);
}

void AddRemoteReadyRound::TriggerEffect(int, int value) { BattleServices::Instance().CurRemoteReadyRound += value; }

void SetSelectSkillState::TriggerEffect(int, int) {
    BattleSkillServices::Instance().SetSelectSkillState(SelectSkillState::Total);
}

void OpenPanel::TriggerEffect(int, int) {
    // Only the hero's state display needs a hero as target; the choice opens without one too.
    if (Hero* hero = TargetAs<Hero>()) hero->ShowState(DamageState::新技能);
    UIServices::Instance().OpenSelectSkill(SelectSkillType::Skill_3);
}

void SubComTriNeedCount::TriggerEffect(int, int value) {
    // Factors multiply, so two effects of 50 per cent leave a quarter of the hits, not none.
    if (_source) _source->ComboCountMul *= PerCent(value);
}

void ChallengeMonsterEffect::TriggerEffect(int type, int value) {
    // A reference, so the cases below change the service's own data and not a copy.
    MonsterBuffData& level = LevelService::Instance().MonsterBuffData;
    switch (type) {
    case 0: level.DoubleMonster = true; break;
    case 1: level.IsAnyPos = true; break;
    // Numbers are assigned, so a later effect of the same type replaces the earlier one. Types 7
    // to 11 keep the plain value, while 2, 3 and 5 pass it through PerCent.
    case 2: level.HpAddRatio = PerCent(value); break;
    case 3: level.SideHurtAddRatio = PerCent(value); break;
    case 4: level.BackHurtReduce = true; break;
    case 5: level.AtkAddRatio = PerCent(value); break;
    case 6: level.DeadCure = true; break;
    case 7: level.ThunderHurtAddValue = value; break;
    case 8: level.FireHurtAddValue = value; break;
    case 9: level.IceHurtAddValue = value; break;
    case 10: level.LaserHurtAddValue = value; break;
    case 11: level.MissileHurtAddValue = value; break;
    case 12: level.ImmuneCtrl = true; break;
    case 13: level.ImmuneCrit = true; break;
    case 14: level.RoundCure = true; break;
    default: break;
    }
}

void ChangeMonsterState::TriggerEffect(int, int value) {
    constexpr int GuardedFlanksBuffId = 70104;
    for (Monster* boss : MonsterServices::Instance().CurBossLst)
        if (!boss->MyBuffState().HaveBuff(GuardedFlanksBuffId)) boss->BuffData->SideHurtAddRatio = PerCent(value);
}

void AddDieEnergy::TriggerEffect(int type, int value) {
    constexpr int LuckyEnergy = 2;
    // The upper bound is exclusive: with a value of 50 the draws 0 to 49 give 2, and the other 51
    // give `type`. A value of 0 always gives `type`.
    const int gained = RandomHelper::RandomNumber(0, 101) < value ? LuckyEnergy : type;
    RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.DieEnergy += gained;
}

} // namespace Morvell::Effects
