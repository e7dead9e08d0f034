#pragma once
// Two more visuals of element effects (game/battle/elements/Players.h), which no row can name.

#include "game/battle/board/CellBase.h"
#include "game/battle/elements/Players.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"

#include <algorithm>

namespace Morvell::Vfx {

/// Soars from where its shape lies to the hero, more slowly the nearer it comes, and hits when it has reached him.
class SoulToSoar : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        if (VFXId() == 0) return false;
        _place = Parent.EffectPos;
        _effect = Show(VFXId(), _place);
        return true;
    }
    bool Update(float seconds) override {
        constexpr float speed = 4, reach = 0.5f;
        const Vec3 hero = Parent.Hero->Position();
        _place += (hero - _place) * std::min(speed * seconds, 1.0f);
        const bool isThere = !_effect || _place.y - hero.y < reach;
        if (_effect) _effect->SetPostion(isThere ? hero : _place);
        if (isThere) Parent.Effect();
        return !isThere;
    }

private:
    Ref<CustomEffect> _effect;
    Vec3 _place{0};
};

/// Shows its effect on each target, and hits at once.
class MoveToTargets : public UpdateEffect {
public:
    using UpdateEffect::UpdateEffect;
    bool Play() override {
        for (const Ref<CellBase>& target : Parent.Targets)
            if (target) VFXServices::Instance().PlayVFX(VFXId(), target->GetPosition());
        Parent.Effect();
        return false;
    }
    bool Update(float) override { return false; }
};

} // namespace Morvell::Vfx
