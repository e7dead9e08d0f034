/*
 * Lets the boss teleport only while the hero is within half its width to either side; otherwise it
 * stays and refreshes its round sign.
 */
#include "game/battle/bosses/WolfBoss.h"

#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"

#include <cmath>

namespace Morvell {

WolfBoss::WolfBoss()
    : SuperBoss({.Birth = "Firewolf_tp_start", .Leave = "Firewolf_tp_start", .Come = "Firewolf_tp_end",
                 .HeroHit = "Firewolf_Hero_Hit"}) {}

bool WolfBoss::AllowMove() const {
    return std::abs(HeroServices::Instance().GetMyHero()->Position().x - Position().x) <= HalfSize;
}

bool WolfBoss::Move() {
    if (SkipMove) return true;
    const std::optional<GridPoint> next = CanMove ? TryGetNextPos() : std::nullopt;
    // TryGetNextPos gives up the cells when it finds a place. They are claimed again because Pos
    // is still the old one, whether or not a move follows.
    SetMapInfo(true);
    if (next && AllowMove()) DoMove(*next);
    else RefreshRoundSign();
    // False only when it may move but finds no place. If a place is found and the hero stands
    // elsewhere, it stays put and still reports true.
    return next || !CanMove;
}

} // namespace Morvell
