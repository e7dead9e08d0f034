/*
 * Keeps the buffs of one object in three lists: _allBuffs owns them, _buffSortList orders them by
 * last application and is the one GetBuff searches, and _triTypeBuffs groups them by the moment at
 * which they fire. AddBuff applies a held buff again or takes one from the pool; RemoveBuff takes
 * it out of all three and gives it back. Effects may call into the same container, so a buff is
 * looked up by id again before more is done with it.
 */
#include "game/battle/buffs/BuffState.h"

#include "game/battle/board/GobjBase.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/LifeCycles.h"
#include "game/config/ConfigService.h"

#include <algorithm>
#include <utility>

namespace Morvell {

BuffState::BuffState() = default;
BuffState::~BuffState() = default;

void BuffState::Init(GobjBase* obj) {
    Owner = obj;
    DeBuffState = {};
}

BuffBase* BuffState::AddBuff(int id, IEffectOwner* source) {
    if (!Owner || !Owner->IsActive) return nullptr;
    BuffBase* buff = GetBuff(id);
    if (!buff) return AddNewBuff(id, source);
    // Only this order changes; in the list of its moment the buff keeps its old place.
    std::erase(_buffSortList, buff);
    _buffSortList.push_back(buff);
    buff->SetOwnerTarget(source, Owner, false);
    return buff;
}

BuffBase* BuffState::AddNewBuff(int id, IEffectOwner* source) {
    std::unique_ptr<BuffBase> taken = BallBuffServices::Instance().GetBallBuff(id);
    if (!taken) return nullptr;
    BuffBase* buff = _allBuffs.emplace_back(std::move(taken)).get();
    // Listed before it is applied, so that its own effects can find it. It joins the list of its
    // moment only afterwards.
    _buffSortList.push_back(buff);
    buff->SetOwnerTarget(source, Owner, true);
    if (GetBuff(id) != buff) return buff; // its own effects have ended it, or its carrier
    // No rounds at all: it has acted and goes. The pointer returned below is then no longer held
    // here, which callers find out through GetBuff.
    if (buff->ResidualRound == 0) RemoveBuff(buff);
    else _triTypeBuffs[buff->Config->SkillTriType].push_back(buff);
    return buff;
}

BuffBase* BuffState::AddBuff(int id, int curCount, int roundCount, IEffectOwner* source, bool setRoundCount) {
    BuffBase* buff = AddBuff(id, source);
    if (!buff || GetBuff(id) != buff) return buff;
    // Comes before the rounds, since it may set them to 1 for a used-up Count buff; saved rounds
    // then win.
    buff->RebackTriBuff(curCount);
    if (setRoundCount) buff->ResidualRound = roundCount;
    return buff;
}

void BuffState::AddSavedBuff(const BuffSaveData& saveData, IEffectOwner* source) {
    const BuffConfig* config = ConfigService::Get<BuffConfig>(saveData.BuffId);
    // The cast below relies on this test of the life cycle. Stacks and count that AddBuff gives
    // are then overwritten by the saved ones.
    if (!config || config->LifeCycle != LifeCycle::Rounds || HaveBuff(config->Id)) return;
    AddBuff(config->Id, source);
    if (BuffBase* buff = GetBuff(config->Id)) static_cast<RoundBuff*>(buff)->RebackTriBuff(saveData);
}

void BuffState::BuffTransfer(int origin, int transfer) {
    const BuffBase* old = GetBuff(origin);
    if (!old) return;
    // The new buff comes first, while the old one still knows its source. The old one is looked up
    // again because the new one's effects may have ended it; RemoveBuff ignores none.
    AddBuff(transfer, old->Source.Get());
    RemoveBuff(GetBuff(origin));
}

void BuffState::RemoveBuff(BuffBase* buff) {
    const auto held = std::ranges::find(_allBuffs, buff, &std::unique_ptr<BuffBase>::get);
    if (held == _allBuffs.end()) return;
    // The buff leaves every list before the pool ends it, so nothing that looks in here meanwhile
    // can find it.
    std::unique_ptr<BuffBase> leaving = std::move(*held);
    _allBuffs.erase(held);
    std::erase(_buffSortList, buff);
    if (const auto list = _triTypeBuffs.find(buff->Config->SkillTriType); list != _triTypeBuffs.end())
        std::erase(list->second, buff);
    BallBuffServices::Instance().Return2Pool(std::move(leaving));
}

// Takes the front again each time instead of iterating, because every removal changes the list.
void BuffState::ClearBuff() {
    while (!_buffSortList.empty()) RemoveBuff(_buffSortList.front());
    DeBuffState.Clear();
}

bool BuffState::TriBuffEffect(EffectTriType type) {
    const std::vector<BuffBase*>& buffs = GetSomeBuff(type);
    const std::size_t count = buffs.size();
    // Goes by index because effects may change this live list. If firing index 2 of three buffs
    // leaves only one in the list, index 1 is skipped and index 0 fires.
    for (std::size_t i = count; i-- > 0;)
        if (i < buffs.size()) buffs[i]->Trigger();
    return count > 0;
}

bool BuffState::TriSomeBuff(int buffID) {
    BuffBase* buff = GetBuff(buffID);
    if (buff) buff->Trigger();
    return buff != nullptr;
}

bool BuffState::FakeTriCondition(EffectTriType type) {
    const std::vector<BuffBase*>& buffs = GetSomeBuff(type);
    // Stops at the first buff that fails, so the conditions of older ones are not tested then.
    // Without buffs the answer is true.
    return std::all_of(buffs.rbegin(), buffs.rend(), [](BuffBase* buff) { return buff->CheckCondition(); });
}

void BuffState::CheckAllBuffs() {
    // Fires before the countdown, so a buff in its last round still acts. The lookup in the loop
    // below passes over buffs that were removed since the copy was made.
    TriBuffEffect(EffectTriType::CheckBuff);
    // A copy: a buff that is applied again during the check moves to the end, and must not be counted twice.
    for (BuffBase* buff : std::vector(_buffSortList))
        if (GetBuff(buff->Config->Id) == buff && buff->CheckBuff()) RemoveBuff(buff);
    DeBuffState.CheckAll();
}

void BuffState::CheckSomeBuff(int id) {
    if (BuffBase* buff = GetBuff(id); buff && buff->CheckBuff()) RemoveBuff(buff);
}

BuffBase* BuffState::GetBuff(int id) const {
    const auto found = std::ranges::find(_buffSortList, id, [](const BuffBase* buff) { return buff->Config->Id; });
    return found == _buffSortList.end() ? nullptr : *found;
}

bool BuffState::HaveDebuff() const { return !DeBuffState.DeBuffs.empty(); }

bool BuffState::IsMaxCount(int buffId) const {
    const BuffBase* buff = GetBuff(buffId);
    return buff && buff->CurCount >= buff->Config->MaxCount;
}

const std::vector<BuffBase*>& BuffState::GetSomeBuff(EffectTriType type) const {
    static const std::vector<BuffBase*> none;
    const auto list = _triTypeBuffs.find(type);
    return list == _triTypeBuffs.end() ? none : list->second;
}

std::vector<BuffBase*> BuffState::GetAllBuff() const {
    std::vector<BuffBase*> buffs;
    for (const auto& buff : _allBuffs) buffs.push_back(buff.get());
    return buffs;
}

void BuffState::AddDamageAddition(float value) { DeBuffState.DamageAddition += value; }

// Reading uses the factor up: after 0.5 was added to 1 this gives 1.5, and the next call 1.
float BuffState::GetDamageAddition() { return std::exchange(DeBuffState.DamageAddition, 1.0f); }

} // namespace Morvell
