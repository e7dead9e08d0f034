#pragma once
// The elemental hit that a ball, the hero or a pet sets off: it finds its targets by a shape, shows its visual, and
// hurts them and gives them buffs when the visual says so.

#include "game/battle/BattleInterfaces.h"

namespace Morvell {

struct ElementEffectConfig;

class ElementEffectBase {
public:
    /// Takes the row's stronger one when the owner's hero has mastered its element by now.
    ElementEffectBase(const ElementEffectConfig& config, IEffectOwner* effectOwner);

    /// Each firing has targets of its own, and goes on when the effect or its owner is gone.
    void TriggerEffect();

    const ElementEffectConfig* Config;
    IEffectOwner* EffectOwner;
};

} // namespace Morvell
