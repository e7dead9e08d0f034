#pragma once
// Who gave a buff. A poison outlasts the ball that brought it: the ball's hero then stands in for the ball.

#include "game/battle/BattleInterfaces.h"

namespace Morvell {

class BuffSource {
public:
    BuffSource() = default;
    BuffSource(IEffectOwner* giver);

    /// The giver, or his hero once he is gone; none when both are.
    IEffectOwner* Get() const;
    /// The hero on whose side the giver acts; may be none.
    Morvell::Hero* Hero() const { return _hero.Get(); }

private:
    OwnerRef _giver;
    Ref<Morvell::Hero> _hero;
};

} // namespace Morvell
