/*
 * Finds the next place of a season's boss and answers a knock-back with a text instead of a
 * movement.
 */
#include "game/battle/bosses/SuperBoss.h"

#include "game/app/settings/GameSettings.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/MapServices.h"

namespace Morvell {

std::optional<GridPoint> SuperBoss::TryGetNextPos() {
    // Its own cells are freed for the search, so the new place may overlap the old one. They are
    // taken back only on failure; after a success the caller must claim cells.
    SetMapInfo(false);
    const std::optional<GridPoint> next = MapServices::Instance().TrtGetRandomPos(BaseType(), Pos);
    if (!next) SetMapInfo(true);
    return next;
}

void SuperBoss::Repel() { HpSlider->ShowText(DamageState::免控); }

} // namespace Morvell
