#pragma once
// Who gave a buff. A poison outlasts the ball that brought it: the ball's hero then stands in for the ball.

#include "game/battle/BattleInterfaces.h"

namespace Morvell {

class BuffSource {
public:
    BuffSource() = default;
    BuffSource(IEffectOwner* giver);

    /// The giver, or his hero once he is gone; none when both are.
    IEffectOwner* Get() const { return _giver ? _giver.Get() : _hero.Get(); }
    /// The hero on whose side the giver acts; may be none.
    Morvell::Hero* Hero() const {
        IEffectOwner* source = Get();
        return source ? source->ElementEffectOwer() : nullptr;
    }

private:
    OwnerRef _giver, _hero;
};

} // namespace Morvell
