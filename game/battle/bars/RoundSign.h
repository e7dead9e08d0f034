#pragma once
// The badge of a monster that counts the rounds until it attacks. Its middle stands on `parent`; Panel has its order.

#include "game/ui/cells/SceneUIBase.h"

namespace Morvell {

class RoundSign : public SceneUIBase {
public:
    explicit RoundSign(const Ref<SceneObject>& parent);
    /// `num` rounds are left before the one in which it attacks: 0 shows "1" in the colour of alarm.
    void SetRoundText(int num);
};

} // namespace Morvell
