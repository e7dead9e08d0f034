#pragma once
// The elemental hit that a ball, the hero or a pet sets off: it finds its targets by a shape, shows its visual, and
// hurts them and gives them buffs when the visual says so.

#include "game/battle/BattleInterfaces.h"

namespace Morvell {

struct ElementEffectConfig;
struct ElementHit;

class ElementEffectBase {
public:
    /// Takes the row's stronger one when the owner's hero has mastered its element by now.
    ElementEffectBase(const ElementEffectConfig& config, IEffectOwner* effectOwner);
    virtual ~ElementEffectBase() = default;

    /// Each firing has targets of its own, and goes on when the effect or its owner is gone.
    virtual void TriggerEffect();

    const ElementEffectConfig* Config;
    IEffectOwner* EffectOwner;

protected:
    /// The visual decides when it hits.
    static void ShowVFX(const ElementHit& hit);
};

} // namespace Morvell
