/*
 * Takes one buff through its life: condition and effects are built once, then it is applied,
 * fired, counted down and recycled. SetOwnerTarget sets count and rounds before Attach hands them
 * to the effects, and only then may a Promptly buff fire. Trigger tests the condition and goes on
 * to TriggerBuff or TriFailure. CheckBuff only reports that the rounds are over; removal is up to
 * the caller. Recycle keeps condition and effects for the next carrier, so Init must have run
 * before anything else.
 */
#include "game/battle/buffs/BuffBase.h"

#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/conditions/TriConditions.h"
#include "game/battle/effects/BuffEffect.h"
#include "game/battle/hero/Hero.h"
#include "game/config/ConfigService.h"

#include <algorithm>
#include <cstdlib>

namespace Morvell {

BuffBase::BuffBase() = default;
BuffBase::~BuffBase() = default;

void BuffBase::Init(const BuffConfig& config) {
    Config = &config;
    _conditions = Conditions::GetCondition(config.TriCondition);
    // The index is the number of parts made so far; a list that is too short gives 0.
    const auto cell = [this](const std::vector<int>& list) {
        return _parts.size() < list.size() ? list[_parts.size()] : 0;
    };
    for (const int id : config.TriEffectId)
        if (auto effect = Effects::GetBuffEffect(id))
            _parts.push_back({std::move(effect), cell(config.EffectType), cell(config.EffectValue)});
    _addingVfxConfig = ConfigService::Get<EffectVFXConfig>(config.AddVFXId);
    // The sign is a flag for ShowTriVfx, not part of the id: -12 loads row 12.
    _triVfxConfig = ConfigService::Get<EffectVFXConfig>(std::abs(config.TriVFXId));
    _completeVfxConfig = ConfigService::Get<EffectVFXConfig>(config.CompleteVFXId);
}

void BuffBase::SetOwnerTarget(IEffectOwner* source, GobjBase* target, bool force) {
    AddCount(force);
    ResidualRound = FullRounds();
    Attach(source, target);
    if (Config->SkillTriType == EffectTriType::Promptly) Trigger();
}

void BuffBase::AddCount(bool force) {
    // With TriCount 2, MaxCount 5 and 4 held, adding gives 5, while Cover or force starts from 0
    // and gives 2.
    const int before = force || Config->IncreaseType == IncreaseType::Cover ? 0 : CurCount;
    CurCount = std::min(before + Config->TriCount, Config->MaxCount);
}

int BuffBase::FullRounds() const {
    return Config->Timer + BallBuffServices::Instance().TryGetBuffRoundAddition(Config->Id).value_or(0);
}

void BuffBase::Attach(IEffectOwner* source, GobjBase* target) {
    Source = source;
    BuffOwner = target;
    ShowAddingVfx();
    for (Part& part : _parts) {
        part.Effect->SetTarget(source, target);
        part.Effect->SetContextData(part.Type, ResidualRound);
    }
}

void BuffBase::SetTarget(GobjBase* target) {
    // BuffOwner stays as it is, so condition and visuals still belong to the carrier.
    for (Part& part : _parts) part.Effect->SetTarget(Source.Get(), target);
}

void BuffBase::Trigger() {
    if (!BuffOwner) return;
    // Effects may end this buff while its code is still running here. The mark is a counter
    // because TriggerBuff sets it a second time inside this one.
    const Firing firing(*this);
    if (CheckCondition()) {
        ShowTriVfx();
        TriggerBuff();
        // A passed test costs one charge. The last one leaves a single round, so the next
        // CheckBuff ends the buff. The carrier is tested again because a buff recycled by its own
        // effects has count 0 and would drop to -1.
        if (Config->LifeCycle == LifeCycle::Count && BuffOwner && --CurCount == 0) ResidualRound = 1;
    } else {
        TriFailure();
    }
    if (Config->TriCondition == TriCondition::TriCount || Config->TriCondition == TriCondition::TriCountZero) {
        // The gauge shows the share reached: 3 of 4 needed gives 0.75.
        const auto needed = static_cast<float>(Config->ConditionValue);
        FillGauge(needed != 0 ? static_cast<float>(_conditions->GetCurValue()) / needed : 0);
    }
}

bool BuffBase::CheckCondition() { return TriConditions(Source.Hero(), BuffOwner.Get()); }

bool BuffBase::TriConditions(GobjBase* owner, GobjBase* target) {
    return _conditions->TriCondition(owner, target, Config->ConditionValue);
}

void BuffBase::TriggerBuff() {
    const Firing firing(*this);
    // An effect may kill the carrier, which ends the buff.
    for (Part& part : _parts)
        if (BuffOwner) part.Effect->TriggerEffects(CurCount, part.Type, part.Value);
    PlaySound(Config->SucceedSound);
}

void BuffBase::FailFirstEffect() {
    if (_parts.empty()) return;
    const Firing firing(*this);
    _parts.front().Effect->TriggerFailureActon(CurCount, _parts.front().Type, _parts.front().Value);
}

void BuffBase::TriFailure() {
    if (_parts.empty()) return;
    FailFirstEffect();
    PlaySound(Config->FailureSound);
    HideTriVfx();
}

bool BuffBase::CheckBuff() {
    _conditions->ResetCondition();
    // A buff that starts below 1 never runs out here. With 2 rounds the first call gives false and
    // the second true.
    if (ResidualRound <= 0 || --ResidualRound > 0) return false;
    ShowAtOwner(_completeVfxConfig);
    return true;
}

void BuffBase::Recycle() {
    // Must come before the carrier is forgotten: HeldByAnother searches his buffs, and without him
    // a visual that another buff still shares would be taken away.
    ClearEffect();
    CurCount = 0;
    Source = {};
    BuffOwner = nullptr;
    _conditions->ClearConditionData();
    for (Part& part : _parts) part.Effect->ResetData();
}

BuffSaveData BuffBase::SaveBuff() const {
    BuffSaveData data;
    data.BuffId = Config->Id;
    SaveCounts(data);
    return data;
}

void BuffBase::SaveCounts(BuffSaveData& data) const {
    data.ResidualRound = ResidualRound;
    data.CurCount = CurCount;
}

void BuffBase::RebackTriBuff(int count) {
    CurCount = count;
    // A Count buff saved without charges gets the same last round as in Trigger.
    if (count == 0 && Config->LifeCycle == LifeCycle::Count) ResidualRound = 1;
    for (Part& part : _parts) part.Effect->RebackTriEffects(CurCount, part.Type, part.Value);
}

bool BuffBase::IsBuffOwnerActive() const { return BuffOwner && BuffOwner->IsActive; }

} // namespace Morvell
