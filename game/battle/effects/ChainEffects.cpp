/*
 * Lets one buff lead to others: it gives buffs to carriers, swaps or fires those they hold, lays
 * them on cells, and sets off element effects. AddBuff settles who gives and who receives in
 * SetTarget, before Give runs. TriElementEffect settles the hero's target, asks for the element
 * effect and fires it as often as the virtual Firings says.
 */
#include "game/battle/effects/ChainEffects.h"

#include "engine/base/Log.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace Morvell::Effects {
namespace {

/// The one that the ball has hit: a boss covers several and stands between them.
GridPoint CellOf(const Monster& monster, const BallBase* ball) {
    // The list must not be empty, as its first or nearest entry is taken unchecked. Distances are
    // measured on the plane, without depth.
    const std::vector<GridPoint> cells = monster.GetChildsPos(monster.Pos);
    return !ball ? cells.front() : *std::ranges::min_element(cells, {}, [ball](GridPoint cell) {
        return glm::distance(Vec2(MapServices::Instance().GetPosition(cell)), Vec2(ball->Position()));
    });
}

} // namespace

void AddBuff::SetTarget(IEffectOwner* source, GobjBase* target) {
    // The carrier is swapped for a hero only when the source is not a ball; a ball's buff stays
    // with the target it was given for.
    if (dynamic_cast<BallBase*>(source)) source = source->ElementEffectOwer();
    else if (Hero* hero = HeroOrMaster(target)) target = hero;
    BuffEffect::SetTarget(source, target);
}

void AddBuff::Give(int buffId, IEffectOwner* source) const {
    // A target that can't hold buffs is passed over.
    if (auto* carrier = TargetAs<IBuffState>()) carrier->MyBuffState().AddBuff(buffId, source);
}

void AddPetBuffRandom::TriggerEffect(int, int value) { Give(value, Source.Hero()); }

void AddPetBuffRandom::TriggerFailure(int type, int) { Give(type, Source.Hero()); }

void BuffTransfer::TriggerEffect(int type, int value) {
    auto* holder = TargetAs<IBuffState>();
    if (type != 0) holder = TargetAs<IEffectOwner>() ? TargetAs<IEffectOwner>()->ElementEffectOwer() : nullptr;
    const BuffTransferConfig* row = ConfigService::Get<BuffTransferConfig>(value);
    if (!holder || !row) return;
    // Origin and Transfer are paired by position and the shorter list sets the end: with three
    // origins and two transfers only two pairs are swapped.
    for (std::size_t i = 0; i < std::min(row->Origin.size(), row->Transfer.size()); ++i)
        holder->MyBuffState().BuffTransfer(row->Origin[i], row->Transfer[i]);
}

void TriBuff::TriggerEffect(int, int value) {
    if (Hero* hero = Source.Hero()) hero->MyBuffState().TriSomeBuff(value);
}

void TriSomeTypeBuff::TriggerEffect(int, int value) {
    if (Hero* hero = Source.Hero()) hero->MyBuffState().TriBuffEffect(static_cast<EffectTriType>(value));
}

void AddSceneBuff::TriggerEffect(int, int value) {
    if (!_source) return;
    if (const Monster* monster = _source->Target() ? _source->Target() : TargetAs<Monster>())
        BallBuffServices::Instance().AddSceneBuff(CellOf(*monster, _source->OwnerBall()), value, _source.Get());
}

void AddBuffEffectRound::TriggerEffect(int type, int value) {
    BallBuffServices::Instance().AddBuffEffectRound(type, value);
}

void AddThunderTarget::TriggerEffect(int type, int value) {
    ElementEffectServices::Instance().AddTargetAddition(type, value);
}

void TriElementEffect::TriggerEffect(int type, int value) {
    if (!_source) return;
    if (type == 0) {
        Monster* origin = _target ? _target.Get() : MonsterServices::Instance().GetRandomMonster();
        if (!origin) return LogWarning("没有怪物了");
        // Done before the element effect is asked for, so that the hero already aims at the
        // origin. It is not set back afterwards. With another `type` his present target stays.
        _source->SetTarget(origin);
    }
    const auto effect = ElementEffectServices::Instance().GetElementEffects(value, _source.Get());
    if (!effect) return;
    // Firings is asked once, and the same effect object is fired each time. A result of 0 or less
    // fires nothing.
    for (int left = Firings(); left > 0; --left) effect->TriggerEffect();
}

int SkillElementEffect::Firings() {
    const std::vector<BuffBase*>& boosts = _source->MyBuffState().GetSomeBuff(EffectTriType::OnEEffectTriggering);
    // Only the first such buff counts, and its conditions are tested with the hero as both sides.
    // _source needs no check, because TriggerEffect returns before this call when it is missing.
    if (boosts.empty() || !boosts.front()->TriConditions(_source.Get(), _source.Get())) return 1;
    const std::vector<int>& values = boosts.front()->Config->EffectValue;
    // This is the total and not an extra: a first value of 3 means three firings in all.
    return values.empty() ? 1 : values.front();
}

void RandomTide::TriggerEffect(int, int) {
    constexpr int FloodBuffId = 70034, EbbBuffId = 70035;
    if (_source) _source->MyBuffState().AddBuff(Roll(50) ? EbbBuffId : FloodBuffId, _source.Get());
}

} // namespace Morvell::Effects
