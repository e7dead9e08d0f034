/*
 * Walks the graph of config rows from given starting points and collects what can be reached. A
 * buff leads to its effects, and an effect leads on to further buffs, element effects or balls, by
 * recursion. The public sets are both the result and the marks of what has been visited, which is
 * what ends the walk when rows point back at each other. They are not cleared between calls, so
 * several starting points add up in one object. The tables must be in ConfigService before the
 * walk starts.
 */
#include "game/config/BuffReach.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/config/rows/WarSoulRows.h"

#include <algorithm>
#include <cstdlib>

namespace Morvell {
namespace {

// For these kinds the buffs can't be found in the numbers of the buff's row, so ReachEffect looks
// them up here by kind. An id left out here goes missing from the result, with all that it leads
// to.
struct EffectThatGives {
    EffectFuncType Kind;
    std::vector<int> Buffs;
};
/// What effects give beside the numbers of their row.
const EffectThatGives GivenByEffects[] = {
    {EffectFuncType::RandomTide, {70034, 70035}},
    {EffectFuncType::WarSoulSecKillDamage, {941102}},
    {EffectFuncType::WarSoulSMaxDamage, {941301}},
    {EffectFuncType::CreateMonster, {943203, 943204}}, // the poison jar's
};

} // namespace

// A pet leads to its skills by id, and each skill gives one buff of its own and a list of default
// ones. A step of the shrine counts only with IsBuff 1 and AdditionType 0; for others
// AdditionValue isn't taken as the id of a buff.
void BuffReach::FollowThings() {
    for (const EquipConfig* equip : ConfigService::GetAll<EquipConfig>()) ReachBuffs(equip->Additions);
    for (const PetConfig* pet : ConfigService::GetAll<PetConfig>())
        for (const int id : pet->PetSkills)
            if (const PetSkillConfig* skill = ConfigService::Get<PetSkillConfig>(id))
                ReachBuff(skill->PetSkillBuffId), ReachBuffs(skill->DefaultBuffId);
    for (const auto* skill : ConfigService::GetAll<WarSpiritSkillConfig>()) ReachBuff(skill->BuffId);
    for (const HeroConfig* hero : ConfigService::GetAll<HeroConfig>()) ReachBuffs(hero->Passive);
    for (const ShrineConfig* step : ConfigService::GetAll<ShrineConfig>())
        if (step->IsBuff == 1 && step->AdditionType == 0) ReachBuff(step->AdditionValue);
}

// Cards are chosen by their Group, so an empty set of groups reaches nothing.
void BuffReach::FollowCards(const std::set<int>& groups) {
    for (const SkillConfig* card : ConfigService::GetAll<SkillConfig>())
        if (groups.contains(card->Group)) ReachBuff(card->BuffId);
}

void BuffReach::ReachBuffs(const std::vector<int>& ids) {
    for (const int id : ids) ReachBuff(id);
}

void BuffReach::ReachBuff(int id) {
    // The sign is dropped: -70034 and 70034 reach the same row, and the set holds the row's own
    // id.
    const BuffConfig* buff = ConfigService::Get<BuffConfig>(std::abs(id));
    // The buff is marked before its effects are followed. A buff that gives itself, directly or
    // through others, comes back to this line and stops; marking it afterwards would recurse
    // without end.
    if (!buff || !Buffs.insert(buff->Id).second) return;
    Conditions.insert(buff->TriCondition);
    Moments.insert(buff->SkillTriType);
    // The three lists run in parallel, one place for each effect. The shortest sets the limit:
    // with 3 effects, 2 types and 3 values only the first 2 effects are followed.
    const std::size_t effects = std::min({buff->TriEffectId.size(), buff->EffectType.size(), buff->EffectValue.size()});
    for (std::size_t i = 0; i < effects; ++i)
        if (const auto* effect = ConfigService::Get<EffectConfig>(buff->TriEffectId[i]))
            ReachEffect(effect->FuncType, buff->EffectType[i], buff->EffectValue[i]);
}

// The kind decides which of the two numbers is an id and of what table. The type is recorded for
// each kind, even where it is no id.
void BuffReach::ReachEffect(EffectFuncType kind, int type, int value) {
    Effects.insert(kind);
    EffectTypes[kind].insert(type);
    for (const EffectThatGives& effect : GivenByEffects)
        if (effect.Kind == kind) ReachBuffs(effect.Buffs);
    using enum EffectFuncType;
    switch (kind) {
    // For these two kinds both numbers are buffs: the type is followed here, the value by the next
    // case.
    case AddPetBuffRandom: case IceShield: ReachBuff(type); [[fallthrough]];
    case AddBuff: case AddPetBuff: case RepeatPetSKill: case AddSceneBuff: return ReachBuff(value);
    case ElementEffect: case SkillElementEffect: case PetTriElementEffect: return ReachElementEffect(value);
    case CopyBall: case ShootObj: case AddBall: case ChangeBall: case CreateBall: case AddBallToSelectSkill:
    case ShadowShot: return ReachBall(type);
    case BuffTransfer: case PetBuffTransfer:
        if (const auto* transfer = ConfigService::Get<BuffTransferConfig>(value)) ReachBuffs(transfer->Transfer);
        return;
    case AddSkill:
        if (const SkillConfig* card = ConfigService::Get<SkillConfig>(value)) ReachBuff(card->BuffId);
        return;
    default: return;
    }
}

// EffectUp is followed as a chain until a row is missing or was seen before.
void BuffReach::ReachElementEffect(int id) {
    const auto* effect = ConfigService::Get<ElementEffectConfig>(id);
    if (!effect || !ElementEffects.insert(id).second) return;
    Shapes.insert(effect->FindType);
    Visuals.insert(effect->ElementVFXType);
    ReachBuffs(effect->Infliction);
    ReachElementEffect(effect->EffectUp);
}

void BuffReach::ReachBall(int id) {
    constexpr int anyBall = -1;
    // -1 stands for a choice among balls, so each ball with a SkillId is reached.
    if (id == anyBall)
        for (const BallConfig* ball : ConfigService::GetAll<BallConfig>())
            if (ball->SkillId != 0) ReachBall(ball->Id);
    const BallConfig* ball = ConfigService::Get<BallConfig>(id);
    if (!ball || !Balls.insert(id).second) return;
    for (const int effect : ball->ElementEffect) ReachElementEffect(effect);
    ReachBall(ball->LevelUp);
}

} // namespace Morvell
