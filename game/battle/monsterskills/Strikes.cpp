/*
 * Shows a blow by lunge, missile, beam, fire or lightning, and passes the damage to
 * Skill::CalculateDamage. Attack and Missile differ in the way to the clip: one moves first, the
 * other starts at once. The damage falls at the clip's moment, except for a missile, which brings
 * it on arrival. LineAtk keeps its beam and must take it down on each way out of the skill, while
 * the bolts of Lightning end by their own timer.
 */
#include "game/battle/monsterskills/Strikes.h"

#include "engine/base/Text.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/elements/LineRender.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/MissileService.h"
#include "game/config/SharedSettings.h"

namespace Morvell::MonsterSkill {

namespace {

constexpr int BiteSound = 13020, ShotSound = 13014;
constexpr int SoulRatioSetting = 130;
constexpr float LightningSeconds = 0.5f;
constexpr Vec3 HeroBody{0, 1, 0}; ///< from his feet

/// A line from one of the monster's launch points to the hero. `endEffect` may be empty.
Ref<LineRender> ShowBeam(const Monster& from, const char* launchPoint, const Hero& hero, const std::string& line,
                         const std::string& startEffect, const std::string& endEffect) {
    const auto loop = [](const std::string& name) {
        // An empty name gives no effect, which lets a caller leave out one end of the line.
        return name.empty() ? nullptr : MonsterServices::Instance().PlayEffectLoop(name, Vec3(0));
    };
    const Ref<SceneObject> point = from.GetLaunchPosTran(launchPoint);
    // A monster without this launch point sends the line from its Follower.
    return LineRender::Show(loop(line), {.Object = point ? point : from.Follower, .Effect = loop(startEffect)},
                            {.Object = hero.GObj, .Offset = HeroBody, .Effect = loop(endEffect)});
}

} // namespace

void Attack::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    // The monster may be gone or dead when the move ends. `life` is tested before `this` is used,
    // because the skill goes with its monster.
    Monster->MoveToHero([this, life = Ref(Monster)] {
        if (life && life->State != BattleState::Dead) StartAttack();
    });
}

void Attack::StartAttack() { PlayClip(Skeleton().Attack, AttackMoment); }

void Attack::StartSkill() {
    AudioServices::Instance().Play2DSound(BiteSound);
    CalculateDamage(CurHero());
}

void Missile::ReleaseSkill(Action onEnd) {
    OnSkillEnd = std::move(onEnd);
    StartAttack();
}

void Missile::Throw(Action onHurt) {
    AudioServices::Instance().Play2DSound(ShotSound);
    // The aim is fixed at the throw: with the hero's feet at (2, 0, 5) the missile flies to (2, 1,
    // 5).
    MissileService::Instance().Fire(*Monster->Config, Monster->GetMissilePoint(), CurHero()->Position() + HeroBody,
                                    [this, life = Ref(Monster), onHurt = std::move(onHurt)] {
                                        // Type, ratio and extra damage are read on arrival, so a
                                        // change made during the flight counts.
                                        if (life && CalculateDamage(CurHero()) && onHurt) onHurt();
                                    });
}

void LineAtk::StartSkill() {
    AudioServices::Instance().Play2DSound(ShotSound);
    // A copy, so that the fallback names below do not get into the action handler.
    LineAtkData names = Monster->ActionHandler->LineAtkData;
    if (names.Effect_line.empty()) names.Init("BeamEnd", "BeamEnd", "Beam");
    // A beam from an earlier moment would lose its only handle in the next assignment.
    EndBeam();
    lineRender = ShowBeam(*Monster, "LaunchPoint", *CurHero(), names.Effect_line, names.EffectStartPoint,
                          names.EffectEndPoint);
    CalculateDamage(CurHero());
}

void LineAtk::EndBeam() {
    // The handle is emptied first, which makes a second call harmless: OnClipCut may come here
    // twice, once by way of OnSkillCompelete.
    if (const Ref<LineRender> beam = std::exchange(lineRender, nullptr)) beam->Recycle();
}

void LineAtk::OnSkillCompelete() {
    EndBeam();
    Missile::OnSkillCompelete();
}

void LineAtk::OnClipCut() {
    // Done here too, since the base ends the skill only while the monster is still casting or
    // attacking.
    EndBeam();
    Missile::OnClipCut();
}

void LineAtk::ResetData() {
    Missile::ResetData();
    EndBeam();
}

void SoulAtk::Init(Morvell::Monster* monster) {
    Skill::Init(monster);
    // Must follow Skill::Init, which fills both from the row. The default is replaced as well, or
    // ResetExtraDamage would bring the row's ratio back. Text that is no number gives 0.
    damageRatio = defaultDamageRatio = static_cast<float>(ToNumber(SettingText(SoulRatioSetting)).value_or(0));
}

void SoulAtk::ReleaseSkill(Action onEnd) {
    MonsterServices::Instance().PlayEffect("Firewolf_Skill", Monster->Position());
    Skill::ReleaseSkill(std::move(onEnd));
}

void SoulAtk::StartSkill() {
    AudioServices::Instance().Play2DSound(ShotSound);
    CalculateDamage(CurHero());
}

void Lightning::StartSkill() {
    constexpr const char *middle = "Boss_Season2_Thunder1", *outer = "Boss_Season2_Thunder2", *hit = "Boss_Season2_ATK";
    Hero& hero = *CurHero();
    // Only the middle bolt shows an effect on the hero. The three together hurt him once.
    for (const Ref<LineRender>& bolt : {ShowBeam(*Monster, "LaunchPoint_Left", hero, outer, hit, ""),
                                        ShowBeam(*Monster, "LaunchPoint_Right", hero, outer, hit, ""),
                                        ShowBeam(*Monster, "LaunchPoint_Middle", hero, middle, hit, hit)})
        bolt->RecycleAfter(LightningSeconds);
    CalculateDamage(&hero);
}

} // namespace Morvell::MonsterSkill
