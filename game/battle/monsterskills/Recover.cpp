/*
 * Gives health to monsters at the moment of a skill's clip, or at once for SuckBlood. Recover
 * picks its target at release and plays the clip only when somebody is wounded. RecoverTeam shares
 * that gate but chooses its centre anew at the moment, by lowest health instead of lowest ratio.
 * SuckBlood spends the value that Skill::CalculateDamage leaves in it.
 */
#include "game/battle/monsterskills/Recover.h"

#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"

namespace Morvell::MonsterSkill {

void Recover::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    target = MonsterServices::Instance().GetLowestHpRatioMonster();
    if (target && target->HpRatio() < 1) PlaySkillAnimation();
    else OnSkillCompelete();
}

void Recover::StartSkill() {
    if (target) SingleRecover(target.Get());
}

// A caster with a maximum of 200 gives 100, or 20 if it is a boss.
void Recover::SingleRecover(Morvell::Monster* monster) {
    constexpr float bossShare = 0.1f, usualShare = 0.5f; // of the caster's health
    if (monster->CurHP() == monster->MaxHP()) return;
    const float share = Monster->MonsterType == MonsterType::Boss ? bossShare : usualShare;
    monster->SetCurHP(monster->CurHP() + Monster->MaxHP() * share);
}

void RecoverTeam::StartSkill() {
    MonsterServices& monsters = MonsterServices::Instance();
    if (Morvell::Monster* centre = monsters.GetLowestHpMonster())
        for (Morvell::Monster* monster : monsters.GetRoundMonster<Morvell::Monster>(centre)) SingleRecover(monster);
}

void SuckBlood::StartSkill() {
    // Taken out before use, so that one blow heals once.
    if (const double value = std::exchange(SuckValue, 0); value > 0) Monster->SetCurHP(Monster->CurHP() + value);
}

void SuckBlood::ResetData() {
    InstantSkill::ResetData();
    SuckValue = 0;
}

} // namespace Morvell::MonsterSkill
