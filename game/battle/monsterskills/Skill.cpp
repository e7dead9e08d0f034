/*
 * Runs a monster's skill from its release to its end action and works out what it does to the
 * hero. ReleaseSkill stores the end action and plays a clip, whose callbacks lead to StartSkill
 * and then to OnSkillCompelete; InstantSkill makes both calls itself. The row's damage type and
 * ratio are kept as defaults beside the working values, so that ResetExtraDamage can undo
 * temporary changes.
 */
#include "game/battle/monsterskills/Skill.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsterskills/Recover.h"
#include "game/battle/monsterskills/WatchedClip.h"
#include "game/config/rows/MonsterRows.h"

namespace Morvell::MonsterSkill {

void Skill::Init(Morvell::Monster* monster) {
    Monster = monster;
    ParseExtraDamageData();
}

// "3-0.2" gives AtkMax with a ratio of 0.2. Text that does not split in two leaves Normal and 0,
// and a type that is no integer also becomes Normal.
void Skill::ParseExtraDamageData() {
    defaultDamageType = DamageType::Normal;
    defaultDamageRatio = 0;
    if (const std::vector<std::string> parts = SplitText(Monster->Config->DamageRatio, '-'); parts.size() == 2) {
        defaultDamageType = static_cast<DamageType>(ToInteger(parts[0]).value_or(-1));
        defaultDamageRatio = static_cast<float>(ToNumber(parts[1]).value_or(0));
    }
    damageType = defaultDamageType;
    damageRatio = defaultDamageRatio;
}

void Skill::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    PlaySkillAnimation();
}

void InstantSkill::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    Guarded([this] { StartSkill(); });
    OnSkillCompelete();
}

void Skill::ResetData() {
    OnSkillEnd = {};
    ResetExtraDamage();
}

void Skill::ResetExtraDamage() {
    extraDamage = 0;
    damageRatio = defaultDamageRatio;
    damageType = defaultDamageType;
}

void Skill::PlaySkillAnimation() { PlayClip(Skeleton().Skill); }

void Skill::PlayClip(const std::string& clip, const char* moment) {
    PlayWatchedClip(Monster, clip, moment,
                    {.OnMoment = [this] { StartSkill(); },
                     .OnEnd = [this] { OnSkillCompelete(); },
                     .OnCut = [this, count = ++_clipCount] {
                         if (count == _clipCount) OnClipCut();
                     }});
}

void Skill::OnSkillCompelete() {
    // Emptied before the call, so that a second end does nothing and the action may release this
    // skill again.
    if (const Action onEnd = std::exchange(OnSkillEnd, {})) onEnd();
}

void Skill::OnClipCut() {
    if (Monster->State == BattleState::Skill || Monster->State == BattleState::Attack) OnSkillCompelete();
}

SkeletonHandler& Skill::Skeleton() const { return *Monster->SkeletonHandler; }

Hero* Skill::CurHero() { return HeroServices::Instance().GetMyHero(); }

bool Skill::CalculateDamage(Hero* hero) {
    Monster->ActionHandler->TryPlayHeroHitEffect(hero->Position());
    // With a ratio of 0.2, no extra damage, a full health of 1000 and an attack of 50, Max asks
    // for 200 and AtkMax for 250.
    const auto share = [this](double hp) { return hp * damageRatio + extraDamage; };
    const double maxHp = hero->Propertity().HP().MaxVal;
    double damage = Monster->CurATK();
    const auto hurt = [&](double amount) {
        damage = amount;
        hero->Hurt(Monster, ElementType::None, amount, 1);
    };
    switch (damageType) {
    case DamageType::Normal: hero->Hurt(Monster, ElementType::None, 1); break;
    // Returns the hero's own answer and leaves SuckValue as it was.
    case DamageType::Max: return hero->Hurts(Monster, ElementType::None, share(maxHp), 1);
    case DamageType::Cur: hurt(share(hero->CurHP())); break;
    case DamageType::AtkMax: hurt(share(maxHp) + damage); break;
    case DamageType::AtkCur: hurt(share(hero->CurHP()) + damage); break;
    case DamageType::Dead:
        // Read before the blow, while there is still health to record.
        damage = hero->CurHP();
        hero->HurtToDie(damage, ElementType::None);
        break;
    default: LogError("未知的伤害类型！");
    }
    if (Skill* suckBlood = Monster->ActionHandler->TryGetActiveSkill(SkillType::SuckBlood))
        static_cast<SuckBlood*>(suckBlood)->SuckValue = damage;
    return true;
}

} // namespace Morvell::MonsterSkill
