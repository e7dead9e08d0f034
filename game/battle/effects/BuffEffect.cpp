/*
 * Gives effects their default behaviour: the source and target are kept for later calls, and a
 * counted call repeats the single one, so that a count of zero or less does nothing.
 */
#include "game/battle/effects/BuffEffect.h"

#include "game/app/helpers/RandomHelper.h"
#include "game/battle/board/GobjBase.h"

namespace Morvell::Effects {

void BuffEffect::SetTarget(IEffectOwner* source, GobjBase* target) {
    Source = source;
    Target = target;
}

void BuffEffect::TriggerEffects(int count, int type, int value) {
    for (int i = 0; i < count; ++i) TriggerEffect(type, value);
}

void BuffEffect::TriggerFailureActon(int count, int type, int value) {
    for (int i = 0; i < count; ++i) TriggerFailure(type, value);
}

bool BuffEffect::Roll(int chance) { return RandomHelper::RandomNumber(0, 100) < chance; }

} // namespace Morvell::Effects
