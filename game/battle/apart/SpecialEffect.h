#pragma once
// An element effect in two steps: set off, it only finds its targets, and hits them once it is shown.

#include "game/battle/elements/ElementEffectBase.h"
#include "game/battle/elements/ElementHit.h"

#include <optional>

namespace Morvell {

class SpecialEffect : public ElementEffectBase {
public:
    using ElementEffectBase::ElementEffectBase;
    void TriggerEffect() override { _hit.emplace(*Config, *EffectOwner); }
    void ShowVFX() const {
        if (_hit) ElementEffectBase::ShowVFX(*_hit);
    }

private:
    std::optional<ElementHit> _hit;
};

} // namespace Morvell
