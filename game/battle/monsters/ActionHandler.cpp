/*
 * Builds a monster's skills from its config row and releases them group by group. Init runs once;
 * afterwards InitSkillData and ResetData prepare the same skill objects for each further life
 * instead of making new ones. Active and passive skills sit in two maps that own them, one object
 * for each kind. While a group is being released, the monster's State tells the completion
 * callback whether it still has a say.
 */
#include "game/battle/monsters/ActionHandler.h"

#include "game/battle/board/SaveCellInfo.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterBuffData.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/Hide.h"
#include "game/battle/monsterskills/PassiveSkill.h"
#include "game/config/rows/MonsterRows.h"

#include <algorithm>

namespace Morvell {

using MonsterSkill::SkillType;
using PassiveSkill::PSkillType;

ActionHandler::ActionHandler() = default;
ActionHandler::~ActionHandler() = default;

void ActionHandler::Init(Monster* monster) {
    _monster = monster;
    const MonsterConfig& row = *monster->Config;
    // A boss summons twice as many, 2 instead of 1. The factor works on the current value, so a
    // second Init would make it 4.
    if (monster->MonsterType == MonsterType::Boss) SummonNum *= 2;
    for (const int kind : row.PassiveSkills) AddPassiveSkill(static_cast<PSkillType>(kind));
    BronSkills.InitSkills(monster, row.BronSkills);
    Attacks.InitSkills(monster, row.Attacks);
    AtkSkills.InitSkills(monster, row.AtkSkills);
    MoveSkills.InitSkills(monster, row.MoveSkills);
    DeadSkills.InitSkills(monster, row.DeadSkills);
}

void ActionHandler::AddPassiveSkill(PSkillType type) {
    // One passive of each kind at most: a kind repeated in the row, or already given by the level,
    // keeps its existing object and state.
    if (_passiveSkills.contains(type)) return;
    std::unique_ptr<PassiveSkill::PSBase> passive = PassiveSkill::CreatePassive(type);
    if (!passive) return;
    passive->Init(_monster);
    _passiveSkills[type] = std::move(passive);
}

MonsterSkill::Skill* ActionHandler::GetActiveSkill(SkillType type) {
    if (MonsterSkill::Skill* known = TryGetActiveSkill(type)) return known;
    std::unique_ptr<MonsterSkill::Skill> skill = MonsterSkill::CreateSkill(type);
    if (!skill) return nullptr;
    // A borrowed pointer: the map below owns the skill and keeps it as long as this handler lives,
    // so SoleHide stays valid.
    if (auto* hide = dynamic_cast<MonsterSkill::Hide*>(skill.get())) SoleHide = hide;
    return (_activeSkills[type] = std::move(skill)).get();
}

MonsterSkill::Skill* ActionHandler::TryGetActiveSkill(SkillType type) const {
    const auto found = _activeSkills.find(type);
    return found == _activeSkills.end() ? nullptr : found->second.get();
}

PassiveSkill::PSBase* ActionHandler::TryGetPassiveSkill(PSkillType type) const {
    const auto found = _passiveSkills.find(type);
    return found == _passiveSkills.end() ? nullptr : found->second.get();
}

// --- between lives ---

void ActionHandler::InitSkillData() {
    for (const auto& [type, passive] : _passiveSkills) passive->InitData();
    for (const auto& [type, skill] : _activeSkills) skill->InitData();
}

void ActionHandler::CheckImmuneCtrl() {
    if (_monster->MonsterType != MonsterType::Boss) return;
    // The same boss object can meet levels with different rules, so this works both ways. If the
    // level asks for immunity, the passive is added when missing and covers the three debuffs; if
    // not, it is taken away again, unless the boss's own row lists it.
    if (_monster->BuffData->ImmuneCtrl) {
        AddPassiveSkill(PSkillType::Immune);
        for (const DeBuffType type : {DeBuffType::Frozen, DeBuffType::Numbness, DeBuffType::UnAtk})
            TryGetPassiveSkill<PassiveSkill::Immune>()->AddImmuneDebuff(type);
    } else if (std::ranges::count(_monster->Config->PassiveSkills, static_cast<int>(PSkillType::Immune)) == 0) {
        // This destroys the passive, so a pointer from TryGetPassiveSkill must not be kept across
        // this call.
        _passiveSkills.erase(PSkillType::Immune);
    }
}

void ActionHandler::ResetData() {
    ClearSkilBuffs(); // first: what their ends change is reset below
    IceNum = 1;
    RageState = BossSplit = HasDefend = false;
    for (SkillGroup* group : {&BronSkills, &Attacks, &AtkSkills, &MoveSkills, &DeadSkills}) group->RestetData();
    for (const auto& [type, passive] : _passiveSkills) passive->ResetData();
}

SkillsIndex ActionHandler::GetSkillsIndex() const {
    // The values are matched by position, so their order must follow the fields of SkillsIndex.
    return {BronSkills.SkillIndex, Attacks.SkillIndex, AtkSkills.SkillIndex, MoveSkills.SkillIndex,
            DeadSkills.SkillIndex};
}

void ActionHandler::RestoreSkillIndex(const SkillsIndex& index) {
    BronSkills.RestoreIndex(index.indexBronSkill);
    Attacks.RestoreIndex(index.indexAtk);
    AtkSkills.RestoreIndex(index.indexAtkSkill);
    MoveSkills.RestoreIndex(index.indexMoveSkill);
    DeadSkills.RestoreIndex(index.indexDeadSkill);
}

// --- the moments ---

void ActionHandler::Cast(SkillGroup& group) {
    if (!group.HasSkill()) return;
    _monster->State = BattleState::Skill;
    group.ReleaseSkill([this] {
        // Go idle only if the monster is still casting. If something else has changed its state
        // meanwhile, a late callback must not overwrite it.
        if (_monster->State == BattleState::Skill) _monster->Idle();
    });
}

void ActionHandler::BornSkill() { Cast(BronSkills); }
void ActionHandler::AtkSkill() { Cast(AtkSkills); }
void ActionHandler::MoveSkill() { Cast(MoveSkills); }
// Unlike Cast, this neither changes the state nor returns the monster to idle afterwards.
void ActionHandler::DeadSkill() { DeadSkills.ReleaseSkill({}); }

void ActionHandler::Attack() {
    // A monster without attacks ends its attack at once, so whatever waits for that end is not
    // held up.
    if (!Attacks.HasSkill()) return _monster->OnAttackEnd();
    _monster->State = BattleState::Attack;
    Attacks.ReleaseSkill([this] {
        if (_monster->State == BattleState::Attack) _monster->OnAttackEnd();
    });
    if (!AttackEffect.empty()) MonsterServices::Instance().PlayEffect(AttackEffect, _monster->Position());
}

bool ActionHandler::HasSkill() const {
    return MoveSkills.HasSkill() || AtkSkills.HasSkill() || BronSkills.HasSkill() || DeadSkills.HasSkill();
}

bool ActionHandler::CheckBuffImmune(DeBuffType buffType) {
    auto* immune = TryGetPassiveSkill<PassiveSkill::Immune>();
    // Hiding protects only a monster that has the Immune passive; without it the answer is false
    // even while hidden.
    return immune && (immune->Trigger(buffType) || _monster->HideState);
}

// --- what battles and bosses set ---

void ActionHandler::SetExtraDamage(float extraDamage) {
    // Reaches the skills made so far. One that GetActiveSkill makes later does not receive the
    // value from here, and the same holds for the two setters below.
    for (const auto& [type, skill] : _activeSkills) skill->SetExtraDamage(extraDamage);
}

void ActionHandler::SetDamageType(DamageType damageType) {
    for (const auto& [type, skill] : _activeSkills) skill->SetDamageType(damageType);
}

void ActionHandler::SetDamageRatio(float damageRatio) {
    for (const auto& [type, skill] : _activeSkills) skill->SetDamageRatio(damageRatio);
}

void ActionHandler::SetRageState(const std::function<void()>& action) {
    RageState = true;
    if (action) action();
}

void ActionHandler::TryPlayHeroHitEffect(Vec3 heroPos) const {
    if (!HeroHitEffect.empty()) MonsterServices::Instance().PlayEffect(HeroHitEffect, heroPos);
}

} // namespace Morvell
