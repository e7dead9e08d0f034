/*
 * The hydra's teleport and the splash of its escorts. The boss hands its effect names to the base
 * class and changes only how the next place is chosen; the escorts, whichever base they have, show
 * the same splash at birth and at death.
 */
#include "game/battle/bosses/HaidraBoss.h"

#include "game/battle/board/MapServices.h"
#include "game/battle/monsters/MonsterServices.h"

namespace Morvell {

namespace {
constexpr const char* EscortSplash = "Boss_Season2_Move_add";
}

HaidraBoss::HaidraBoss()
    : SuperBoss({.Birth = "Boss_Season2_Move_start", .Keep = "Boss_Season2_Standby",
                 .Leave = "Boss_Season2_Move_start", .Come = "Boss_Season2_Move_end"}) {}

// Unlike the base class, it keeps its old cells marked during the search, and marks the new place
// as soon as it is found. Without a result the map is left as it was.
std::optional<GridPoint> HaidraBoss::TryGetNextPos() {
    MapServices& map = MapServices::Instance();
    const std::optional<GridPoint> next = map.TrtGetRandomPos(BaseType(), Pos); // its own cells count as taken
    if (next) map.SetMapInfo({*next, true, nullptr});
    return next;
}

template <class Base>
void HaidraEscort<Base>::OnStartBron() {
    Base::OnStartBron();
    MonsterServices::Instance().PlayEffect(EscortSplash, this->GetPosition());
}

template <class Base>
void HaidraEscort<Base>::OnDead() {
    // Played before the base handles the death, while the position is still that of the living
    // escort.
    MonsterServices::Instance().PlayEffect(EscortSplash, this->Position());
    Base::OnDead();
}

// The bodies of the template exist only here, so another base class needs its line both here and
// in the header.
template class HaidraEscort<SuperMonster>;
template class HaidraEscort<Monster>;

} // namespace Morvell
