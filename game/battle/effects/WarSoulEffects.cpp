/*
 * Turns the Values of a war soul's skill row into hits, healing, attributes, a shield, lent balls,
 * shadow shots and a poison jar. Most effects first fetch the row of the skill in use, some
 * falling back on a soul's id or a search by attribute, then read single numbers through NumberAt,
 * where a missing one counts as 0. Effects that last keep what they need to undo themselves: a
 * row, a flag, listeners or the jar. Lent balls and the chosen cell live in the hero's saved
 * record, so triggering and failing must both keep that record in step.
 */
#include "game/battle/effects/WarSoulEffects.h"

#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/RandomHelper.h"
#include "game/battle/aim/IndicatorServices.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/PoisonJar.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/effects/DamageEffects.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/pets/souls/WarSoulServices.h"

#include <algorithm>

namespace Morvell::Effects {
namespace {

using SoulSkill = WarSpiritSkillConfig;

const SoulSkill* SkillInUse() { return WarSoulServices::Instance().GetCurUseSkillWarSoulSkillConfig(); }
const SoulSkill* SkillOfSoul(int id) { return WarSoulServices::Instance().GetInBattleWarSoulSkillConfig(id); }

/// In a resumed battle no skill is in use: the one whose buff changes this attribute.
const SoulSkill* SkillThatChanges(int attribute) {
    // The first soul in the list whose buff row names the attribute wins. Souls without a skill or
    // a buff row are passed over.
    for (const WarSoul& soul : WarSoulServices::Instance().InBattleWarSoulData) {
        const SoulSkill* skill = WarSoulServices::GetSkillConfig(soul);
        const BuffConfig* buff = skill ? ConfigService::Get<BuffConfig>(skill->BuffId) : nullptr;
        if (buff && std::ranges::count(buff->EffectType, attribute) > 0) return skill;
    }
    return nullptr;
}

/// 0 for one that the row lacks.
int NumberAt(const std::vector<int>& numbers, int index) {
    // The signed size lets a negative index be compared properly and fall through to 0.
    return index >= 0 && index < std::ssize(numbers) ? numbers[index] : 0;
}

void SoulHit(Monster& monster, Hero* hero, ElementType element, int multiplier) {
    // A multiplier of 0, which is also what a missing number yields, makes no hit at all.
    if (multiplier != 0) monster.HurtNoneCrit(hero, element, static_cast<float>(multiplier), HitDir::None);
}

// Both tests are needed: the reference may be empty, and a monster that is still there may already
// be inactive.
bool IsAlive(const Ref<Monster>& monster) { return monster && monster->IsActive; }

HeroSaveData& HeroRecord() { return RestoreGameService::Instance().HeroSaveData.Value(); }

} // namespace

void RemoveUsedWarSoulSkill::TriggerEffect(int, int) {
    RestoreGameService::Instance().WarSoulSaveData.Value().RemoveFirstUsed();
}

// --- hits ---

void WarSoulDamage::TriggerEffect(int type, int value) {
    if (!IsAlive(_target)) return;
    const SoulSkill* skill = type == 0 ? SkillInUse() : SkillOfSoul(type);
    if (!skill) return LogError("没有找到战魂Config{}", type);
    // A `type` other than 0 does two jobs: it is the soul's id for the lookup above, and it turns
    // the hit from normal to poison.
    const ElementType element = type == 0 ? ElementType::Normal : ElementType::Poison;
    // `value` is an index into Values, not an amount: with Values {120, 250} and a `value` of 1
    // the multiplier is 250.
    SoulHit(*_target, _source.Get(), element, NumberAt(skill->Values, value));
}

void WarSoulSecKillDamage::TriggerEffect(int type, int) {
    constexpr int rewardBuffId = 941102;
    const SoulSkill* skill = SkillInUse();
    // Local references keep the checks after the hit independent of the members, whatever the hit
    // sets off.
    const Ref<Monster> target = _target;
    const Ref<Hero> hero = _source;
    if (!IsAlive(target) || !skill) return;
    SoulHit(*target, hero.Get(), static_cast<ElementType>(type), NumberAt(skill->Values, 0));
    // The finishing roll comes after the hit and only for a survivor. Bosses and obstacles take
    // the hit but can't be finished by it.
    if (IsAlive(target) && target->MonsterType != MonsterType::Boss && target->CellType != CellType::Obstacle &&
        Roll(NumberAt(skill->Values, 1)))
        KillOutright(*target, hero.Get());
    // Tested last, so that the hero gets the reward buff once, whether the hit or the finishing
    // blow killed.
    if (!IsAlive(target) && hero) hero->MyBuffState().AddBuff(rewardBuffId, hero.Get());
}

void WarSoulSMaxDamage::TriggerEffect(int type, int) {
    constexpr int rewardBuffId = 941301;
    const SoulSkill* skill = SkillInUse();
    const Ref<Monster> target = _target;
    const Ref<Hero> hero = _source;
    if (!IsAlive(target) || !skill) return;
    // Run after a monster has been hurt; gives the hero one reward buff if that monster is no
    // longer alive.
    const auto rewardKill = [&](const Ref<Monster>& monster) {
        if (!IsAlive(monster) && hero) hero->MyBuffState().AddBuff(rewardBuffId, hero.Get());
    };
    const auto element = static_cast<ElementType>(type);
    // Read before the hit, because the target may be gone afterwards while its kind is still
    // needed for the loop.
    const int kind = target->Config->Id;
    SoulHit(*target, hero.Get(), element, NumberAt(skill->Values, 0));
    rewardKill(target);

    // Divided as floats, so 5 over 2 gives 2.5. A missing or zero ratio counts as 1, which rules
    // out a division by zero.
    const float share = static_cast<float>(NumberAt(skill->Values, 1)) /
                        static_cast<float>(std::max(NumberAt(skill->ValuesRatio, 1), 1));
    const std::vector<Monster*>& all = MonsterServices::Instance().CurMonsters;
    // Goes over a copy of references, since deaths may change the live list and later entries may
    // be gone by their turn. A target that survived the first hit takes the share too, unless it
    // is a boss. One that died is skipped and so not rewarded twice.
    for (const Ref<Monster>& monster : std::vector<Ref<Monster>>(all.begin(), all.end())) {
        if (!IsAlive(monster) || monster->Config->Id != kind || monster->MonsterType == MonsterType::Boss) continue;
        monster->BeHpMulDamage(hero.Get(), element, share);
        rewardKill(monster);
    }
}

// --- the hero's attributes ---

void WarSoulRecover::TriggerEffect(int, int) {
    constexpr int healingSoul = 70009;
    const SoulSkill* skill = SkillOfSoul(healingSoul);
    // The sign of the number doesn't matter: at 2000 maximum HP both 15 and -15 heal 300.
    if (skill && _hero && _hero->IsActive)
        _hero->Recover(_hero->Propertity().HP().MaxVal * std::abs(NumberAt(skill->Values, 0)) / 100);
}

void WarSoulSubPropertityRefund::TriggerEffect(int type, int value) {
    // The row is looked up once and kept while stacks last, so that what is taken back matches
    // what was added. The skill in use comes first; the search by attribute serves when there is
    // none.
    if (!_config) _config = SkillInUse();
    if (!_config) _config = SkillThatChanges(type);
    if (_config) SubValueData(type, NumberAt(_config->Values, value));
}

// Takes back `count` stacks in one step. With 2 stacks left and a `count` of 3 it logs, takes back
// 2 times the number, and lets go of the row, so the next trigger looks it up afresh.
void WarSoulSubPropertityRefund::TriggerFailureActon(int count, int type, int value) {
    // Without a row nothing was added, so there is nothing to take back.
    if (!_config) return;
    if (count > _curTriggerCount) LogError("减到0以后了");
    count = std::min(count, _curTriggerCount);
    _curTriggerCount -= count;
    SubValueData(type, -NumberAt(_config->Values, value) * count);
    if (_curTriggerCount == 0) _config = nullptr;
}

void WarSoulSubPropertityRefund::ResetData() {
    ChangePropertity::ResetData();
    _config = nullptr; // the soul may have another level when the buff serves again
}

// Adding and taking back both end here, the latter with a negative value. A target without
// attributes is left alone.
void WarSoulSubPropertityRefund::SubValueData(int type, int value) {
    constexpr int allElements = -20298;
    constexpr int fire = -20201, ice = -20202, thunder = -20203, laser = -20205;
    IPropertity* role = TargetAs<IPropertity>();
    if (!role || value == 0) return;
    // The id for all elements is spread over four attributes, and each gets the full value, not a
    // quarter. Any other id stands for itself.
    for (const int id : type == allElements ? std::vector{fire, ice, thunder, laser} : std::vector{type})
        PropertityServices::AddData(role->Propertity(), id, value, true);
}

void WarSoulShield::TriggerEffect(int, int value) {
    if (!_source) return;
    // The skill in use has precedence over the soul `value`. With 2000 maximum HP and a Values[0]
    // of 30 the shield is 600.
    const SoulSkill* skill = SkillInUse();
    if (!skill) skill = SkillOfSoul(value);
    if (!skill) return LogError("没有找到当前Config   战魂ID{}", value);
    PropertityServices::AddSheild(*_source, PropertityType::WarSoulShield,
                                  _source->Propertity().HP().MaxVal * NumberAt(skill->Values, 0) / 100);
}

void WarSoulShield::TriggerFailure(int, int) {
    // Emptying the source first makes a second failure do nothing.
    if (const Ref<Hero> hero = std::exchange(_source, nullptr))
        hero->Propertity().ChangePropertityEffect(PropertityType::WarSoulShield, 0);
}

// --- balls ---

void WarSoulAddTempBall::TriggerEffect(int, int) {
    const SoulSkill* skill = SkillInUse();
    if (!skill || !_source) return;
    // Set before lending, as TriggerFailure refuses to take balls back without it.
    _canRemoveBall = true;
    Lend(BallServices::NormalBallId, NumberAt(skill->Values, 0));
    std::vector<int> others = _source->ShotBallAttack->CurHaveBall;
    // Drops plain balls, including those just lent, and other ids that are multiples of the plain
    // one, so the second loan is of another kind. If none is left, only plain balls are lent.
    std::erase_if(others, [](int id) { return id % BallServices::NormalBallId == 0; });
    if (!others.empty())
        Lend(others[RandomHelper::RandomNumber(0, static_cast<int>(others.size()))], NumberAt(skill->Values, 1));
    _source->ShotBallAttack->ShowCurHaveBallCount();
}

void WarSoulAddTempBall::Lend(int id, int num) {
    LogInfo("添加-----球的类型{}数{}", id, num);
    for (int i = 0; i < num; ++i) {
        // One entry for each ball, written to the saved record, so that the loan can be counted
        // and taken back in a resumed battle.
        HeroRecord().AddTempBall.push_back(id);
        BallServices::AddBall(_source.Get(), id, 1);
    }
}

void WarSoulAddTempBall::TriggerFailure(int type, int) {
    // The flag allows one return for each loan. RebackTriEffects sets it again without lending,
    // because the record already holds the balls.
    if (!std::exchange(_canRemoveBall, false)) return LogError("当前不能进行回收球操作");
    const SoulSkill* skill = SkillOfSoul(type);
    if (!skill || !_source) return;
    constexpr int kindsLent = 2;
    // Takes the list and leaves the record empty, so that the same balls can't be returned twice.
    std::vector<int> lent = std::exchange(HeroRecord().AddTempBall, {});
    // A loan has at most two kinds, and each round clears one of them. For a record of A, A, A, B
    // the first round takes three of A and the second one of B.
    for (int kind = 0; kind < kindsLent && !lent.empty(); ++kind) {
        // A copy, since the erase below shifts the element at the front.
        const int id = lent.front();
        const int count = static_cast<int>(std::erase(lent, id));
        const int limit = NumberAt(skill->Values, id == BallServices::NormalBallId ? 0 : 1);
        if (count > limit) LogError("移除球超出限制 计划移除{}  上限{}", count, limit);
        // Never takes more than the skill's number for that kind, even if the record holds more.
        BallServices::RemoveBall(_source.Get(), id, std::min(count, limit));
        LogInfo("移除-----球的类型{}  数量 ：{}", id, count);
    }
    _source->ShotBallAttack->ShowCurHaveBallCount();
}

void ShadowShot::SetTarget(IEffectOwner* source, GobjBase* target) {
    HeroSourceEffect::SetTarget(source, target);
    // The aim lines and listeners are set up with the target, before the effect triggers;
    // ResetData takes both down.
    for (auto& line : _lines) line = IndicatorServices::CreateDirIndicator();
    EventServices::AddListener<&ShadowShot::OnAim>(CustomEventType::BattleShotTouchMove, this);
    EventServices::AddListener<&ShadowShot::OnRelease>(CustomEventType::BattleShotTouchEnd, this);
}

void ShadowShot::TriggerEffect(int type, int) {
    if (!SkillInUse() || !_source) return LogInfo("当前战魂技能为空");
    // Only marks the hero's shot: the flag asks for shadows, and `type` becomes their ball id.
    _source->ShotBallAttack->IsShowShot = true;
    _source->ShotBallAttack->ShadowBallId = type;
}

void ShadowShot::OnAim(bool isShown) {
    float offset = ShotBall::ShadowShotOffset;
    for (const auto& line : _lines) {
        // The sign flips for each line, so an offset of 0.5 puts the first at -0.5 and the second
        // at 0.5. Both take the same direction and so run parallel to the real aim.
        offset = -offset;
        if (isShown && _source) {
            IndicatorServices::ShowDirIndicator(*line,
                                                _source->ShotBallAttack->ShotPoint->Position() + Vec3(offset, 0, 0));
            IndicatorServices::SetDirIndicatorDir(*line, InputServices::Instance().GetShotBallDir());
        } else {
            // Also reached when the hero is gone while the player is still aiming.
            IndicatorServices::HideDirDicator(*line);
        }
    }
}

void ShadowShot::ResetData() {
    // Lines and listeners must go together: OnAim dereferences the lines without a check, so a
    // listener left behind would meet empty pointers.
    _lines = {};
    EventServices::RemoveListener<&ShadowShot::OnAim>(CustomEventType::BattleShotTouchMove, this);
    EventServices::RemoveListener<&ShadowShot::OnRelease>(CustomEventType::BattleShotTouchEnd, this);
}

// --- the poison jar ---

void CreateMonster::TriggerEffect(int, int) {
    const GridPoint pos = HeroRecord().SelectPos;
    // A default point means that no cell is chosen. An existing jar also ends the call, so
    // repeated triggers don't place a second one.
    if (!_source || _createMonster || pos == GridPoint{}) return;
    _createMonster = PoisonJar::Create(pos);
    _createMonster->SetOwner(_source.Get());
    _source->OwnerMonster.push_back(_createMonster.Get());
}

void CreateMonster::TriggerFailure(int, int) {
    // Failing also forgets the chosen cell, whereas ResetData alone removes the jar and leaves the
    // cell in the record.
    ResetData();
    HeroRecord().SelectPos = {};
}

void CreateMonster::ResetData() {
    // The member is emptied before the jar dies, so a call that comes back here during Die finds
    // nothing to kill.
    if (const Ref<PoisonJar> jar = std::exchange(_createMonster, nullptr)) jar->Die();
}

void TriHeroOwnerMonsterSkill::TriggerEffect(int, int) {
    if (!_source) return;
    // Goes over a copy, so a unit whose skill changes the hero's list doesn't upset the loop.
    for (IHeroOwnerMonster* unit : std::vector(_source->OwnerMonster)) unit->Skill();
}

} // namespace Morvell::Effects
