/*
 * Gives three kinds of buff their own counting or place. RoundBuff keeps stacks that run out
 * separately; its CurCount holds new applications until TriggerBuff moves them into _roundDatas,
 * and in between carries the number that effects are to be given. SceneBuff shows its visual on a
 * board cell instead of at the carrier. MaxCountRemove counts its firings up and falls silent at
 * MaxCount.
 */
#include "game/battle/buffs/LifeCycles.h"

#include "game/app/Define.h"
#include "game/app/scene/Layers.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/effects/BuffEffect.h"
#include "game/resources/CustomEffect.h"

#include <algorithm>

namespace Morvell {

void RoundBuff::ApplyToDic() {
    const int rounds = FullRounds();
    // Stacks with equal rounds left are merged: 2 with 3 rounds left and 1 new one of 3 rounds
    // become one entry of 3.
    const auto same = std::ranges::find(_roundDatas, rounds, &RoundData::ResidualRound);
    if (same != _roundDatas.end()) same->BuffCount += CurCount;
    else if (CurCount > 0) _roundDatas.push_back({rounds, CurCount});
    CurCount = 0;
}

int RoundBuff::StackedCount() const {
    int count = 0;
    for (const RoundData& stack : _roundDatas) count += stack.BuffCount;
    return count;
}

void RoundBuff::TriggerBuff() {
    ApplyToDic();
    CurCount = StackedCount();
    BuffBase::TriggerBuff();
    // The sum was only lent to the effects; left in place, the next ApplyToDic would add it as new
    // stacks.
    CurCount = 0;
}

bool RoundBuff::CheckBuff() {
    // Covers the whole check, as the effects called here may end the buff.
    const Firing firing(*this);
    if (Config->SkillTriType == EffectTriType::MonsterCreateComplte) Trigger();
    // From here on the count is what runs out this round: of 2 with 1 round left and 1 with 3, it
    // becomes 2, and the 1 stays with 2 rounds.
    CurCount = 0;
    for (RoundData& stack : _roundDatas)
        if (--stack.ResidualRound < 1) CurCount += stack.BuffCount;
    std::erase_if(_roundDatas, [](const RoundData& stack) { return stack.ResidualRound < 1; });
    if (BuffOwner) TriFailure();
    CurCount = 0;
    // Also true when an effect has ended the buff; RemoveBuff ignores one that is no longer held.
    if (!BuffOwner || _roundDatas.empty()) return true;
    for (Part& part : _parts) part.Effect->RefreshEffect(part.Type, part.Value);
    return false;
}

void RoundBuff::Recycle() {
    _roundDatas.clear();
    BuffBase::Recycle();
}

// A first value of 5 with stacks of 2 and 1 gives 15; applications not yet stacked don't count.
int RoundBuff::GetBuffValue() const {
    return Config->EffectValue.empty() ? 0 : Config->EffectValue.front() * StackedCount();
}

int RoundBuff::GetAllResidualRound() const {
    int rounds = 0;
    for (const RoundData& stack : _roundDatas) rounds += stack.ResidualRound;
    return rounds != 0 ? rounds : ResidualRound;
}

void RoundBuff::SaveCounts(BuffSaveData& data) const {
    BuffBase::SaveCounts(data);
    data.RroundDatas = _roundDatas;
    // The rounds are in the stacks.
    if (!_roundDatas.empty()) data.ResidualRound = 0;
}

void RoundBuff::RebackTriBuff(const BuffSaveData& buffSaveData) {
    _roundDatas = buffSaveData.RroundDatas;
    CurCount = buffSaveData.CurCount;
    // Effects are told the longest time left: stacks of 2 and 4 rounds give 4, and waiting
    // applications count with full rounds.
    int rounds = CurCount > 0 ? FullRounds() : 0;
    for (const RoundData& stack : _roundDatas) rounds = std::max(rounds, stack.ResidualRound);
    for (Part& part : _parts) {
        if (Config->SkillTriType == EffectTriType::Promptly)
            part.Effect->RebackTriEffects(StackedCount(), part.Type, part.Value);
        part.Effect->RebackRounds(part.Type, std::max(rounds, 1));
    }
}

void RoundBuff::ShowTriVfx() {
    if (IsBuffOwnerActive()) ShowAtOwner(_triVfxConfig);
}

void SceneBuff::Recycle() {
    ScenePos = {};
    BuffBase::Recycle();
}

void SceneBuff::PlaceAddingVfx(CustomEffect& effect) {
    // ScenePos must be set before the buff is applied, because Attach places the visual at once.
    effect.SetParent(Define::Effect(), MapServices::Instance().GetPosition(ScenePos));
    effect.SetLayerOrder(Constant::SortLayer::Default, 0);
}

// Applying it again restarts the rounds but leaves the count alone. It neither adds granted rounds
// nor fires at once.
void MaxCountRemove::SetOwnerTarget(IEffectOwner* source, GobjBase* target, bool) {
    ResidualRound = Config->Timer;
    Attach(source, target);
}

void MaxCountRemove::TriggerBuff() {
    if (CurCount >= Config->MaxCount) return;
    const Firing firing(*this);
    CurCount += Config->TriCount;
    // With TriCount 1 and MaxCount 3, Overlay passes 1, 2 and 3, other types 1 each time; a fourth
    // firing returns above.
    const int count = Config->IncreaseType == IncreaseType::Overlay ? CurCount : 1;
    if (!_parts.empty()) _parts.front().Effect->TriggerEffects(count, _parts.front().Type, _parts.front().Value);
    PlaySound(Config->SucceedSound);
}

} // namespace Morvell
