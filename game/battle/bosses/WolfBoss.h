#pragma once
// The first season's boss: it teleports, but only when the hero stands under it.

#include "game/battle/bosses/SuperBoss.h"

namespace Morvell {

class WolfBoss : public SuperBoss {
public:
    WolfBoss();
    bool Move() override;
    /// The hero stands under it.
    bool AllowMove() const;
};

} // namespace Morvell
