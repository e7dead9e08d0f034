/*
 * Creates, pools and checks buffs, and owns those that lie on cells of the scene. GetBallBuff
 * takes an idle buff from the pool of its id or builds one from its config, and Return2Pool puts
 * it back. CheckAllBuff goes through the states of pets, heroes, monsters and balls first and the
 * scene buffs after them, returning the finished scene buffs to the pool.
 */
#include "game/battle/buffs/BallBuffServices.h"

#include "engine/base/Log.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/buffs/LifeCycles.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/PetServices.h"

#include <algorithm>
#include <utility>

namespace Morvell {
namespace {

// The class follows from the life cycle alone. The casts to SceneBuff further down depend on
// LifeCycle::Scene giving that class.
std::unique_ptr<BuffBase> BuffOfLifeCycle(LifeCycle lifeCycle) {
    switch (lifeCycle) {
    case LifeCycle::Rounds: return std::make_unique<RoundBuff>();
    case LifeCycle::Scene: return std::make_unique<SceneBuff>();
    case LifeCycle::CountMaxRemove: return std::make_unique<MaxCountRemove>();
    default: return std::make_unique<BuffBase>();
    }
}

} // namespace

BallBuffServices::BallBuffServices() = default;
BallBuffServices::~BallBuffServices() = default;

std::unique_ptr<BuffState> BallBuffServices::InitBuffState(GobjBase* obj) const {
    auto state = std::make_unique<BuffState>();
    state->Init(obj);
    return state;
}

// Null for an unknown id, after a log entry; GetBallBuff passes this null on to its caller.
std::unique_ptr<BuffBase> BallBuffServices::CreateBuff(int id) const {
    const BuffConfig* config = ConfigService::Get<BuffConfig>(id);
    if (!config) {
        LogError("没有找到当前的Buff{0}", id);
        return nullptr;
    }
    std::unique_ptr<BuffBase> buff = BuffOfLifeCycle(config->LifeCycle);
    buff->Init(*config);
    return buff;
}

std::unique_ptr<BuffBase> BallBuffServices::GetBallBuff(int id) {
    auto& pool = _buffpool[id];
    // Searches from the back, so the idle buff that was returned last is used first. One that is
    // still firing stays in the pool until a later call.
    const auto idle = std::find_if(pool.rbegin(), pool.rend(), [](const auto& buff) { return !buff->IsFiring(); });
    if (idle == pool.rend()) return CreateBuff(id);
    std::unique_ptr<BuffBase> buff = std::move(*idle);
    // The moved-out slot is null and must go, or the next search would call IsFiring on it. In a
    // pool of A, B, C with C firing, idle points at B, and the base of the next reverse step is
    // the forward iterator to B.
    pool.erase(std::next(idle).base());
    return buff;
}

void BallBuffServices::Return2Pool(std::unique_ptr<BuffBase> buff) {
    buff->Recycle();
    // Read after Recycle, which must therefore leave Config in place. The id decides which pool
    // the buff goes to.
    const int id = buff->Config->Id;
    _buffpool[id].push_back(std::move(buff));
}

// Pets and heroes are taken only with a buff, monsters also with just a debuff, and the balls'
// states as they come. The pointers belong to their units, so the list is for use at once and not
// for keeping.
std::vector<BuffState*> BallBuffServices::GatherAllBuffStates() const {
    std::vector<BuffState*> states;
    for (PetBase* pet : PetServices::Instance().InBattlePets)
        if (pet->MyBuffState().HaveBuff()) states.push_back(&pet->MyBuffState());
    for (Hero* hero : HeroServices::Instance().AllHero)
        if (hero->MyBuffState().HaveBuff()) states.push_back(&hero->MyBuffState());
    for (Monster* monster : MonsterServices::Instance().CurMonsters)
        if (BuffState& state = monster->MyBuffState(); state.HaveBuff() || state.HaveDebuff()) states.push_back(&state);
    for (BuffState* state : BallServices::Instance().GetAllBallStates()) states.push_back(state);
    return states;
}

bool BallBuffServices::CheckAllBuff() {
    for (BuffState* state : GatherAllBuffStates()) state->CheckAllBuffs();
    // Runs over a list of its own, so erasing from _sceneBuffs inside the loop does not disturb
    // it.
    for (SceneBuff* buff : SceneBuffs()) {
        if (!buff->CheckBuff()) continue;
        // Looked up anew for each finished buff, since earlier erasures shift the positions.
        const auto lying = std::ranges::find(_sceneBuffs, buff, &std::unique_ptr<BuffBase>::get);
        Return2Pool(std::move(*lying));
        _sceneBuffs.erase(lying);
    }
    return true;
}

bool BallBuffServices::TriMoveBeforeBuff() {
    bool hasAny = false;
    // No early exit: the trigger has to run for each hero, even after one has reported an effect.
    for (Hero* hero : HeroServices::Instance().AllHero)
        hasAny |= hero->MyBuffState().TriBuffEffect(EffectTriType::MoveBefore);
    return hasAny;
}

bool BallBuffServices::CheckMoveBeforeBuffCom() const { return VFXServices::Instance().CheckVfxComplet(); }

void BallBuffServices::AddSceneBuff(GridPoint pos, int buffId, IEffectOwner* owner) {
    if (!owner) return;
    // A cell holds one buff at most. If one lies there already, it stays, whatever buffId says,
    // and only gets the new owner: with buff 10 on the cell, a call for 20 leaves 10 there.
    SceneBuff* buff = GetSceneBuff(pos);
    if (!buff) {
        const BuffConfig* config = ConfigService::Get<BuffConfig>(buffId);
        // Only scene buffs may enter _sceneBuffs, because its entries are cast to SceneBuff
        // without a check. An unknown id ends here too, before GetBallBuff could return null.
        if (!config || config->LifeCycle != LifeCycle::Scene) return;
        buff = static_cast<SceneBuff*>(_sceneBuffs.emplace_back(GetBallBuff(buffId)).get());
    }
    buff->SetPos(pos);
    buff->SetOwnerTarget(owner, owner->ElementEffectOwer(), false);
}

// Plain pointers in a new list; ownership stays with _sceneBuffs.
std::vector<SceneBuff*> BallBuffServices::SceneBuffs() const {
    std::vector<SceneBuff*> buffs;
    for (const auto& buff : _sceneBuffs) buffs.push_back(static_cast<SceneBuff*>(buff.get()));
    return buffs;
}

SceneBuff* BallBuffServices::GetSceneBuff(GridPoint pos) const {
    for (const auto& lying : _sceneBuffs)
        if (auto* buff = static_cast<SceneBuff*>(lying.get()); buff->ScenePos == pos) return buff;
    return nullptr;
}

void BallBuffServices::ClearSceneBuff() {
    // The member is empty before the first buff goes back, so nothing that runs meanwhile finds a
    // half-cleared list.
    for (auto& buff : std::exchange(_sceneBuffs, {})) Return2Pool(std::move(buff));
    _buffEffectRoundAddition.clear();
}

// No entry gives nullopt, which a caller can tell from a stored addition of 0.
std::optional<int> BallBuffServices::TryGetBuffRoundAddition(int effectId) const {
    const auto found = _buffEffectRoundAddition.find(effectId);
    return found == _buffEffectRoundAddition.end() ? std::nullopt : std::optional(found->second);
}

} // namespace Morvell
