/*
 * Answers whether an advanced talent is learned by comparing its id with the account's progress:
 * at 1001 SelectSkill holds, Turntable (1002) does not.
 */
#include "game/pets/TalentServices.h"

#include "game/app/account/PlayerDataServices.h"

namespace Morvell {

bool TalentServices::HasTalentFunc(TalentFunc talentFunc) const {
    return Player().HighTalentIndex >= static_cast<int>(talentFunc);
}

} // namespace Morvell
