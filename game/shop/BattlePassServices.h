#pragma once
// The battle pass, as far as the town asks. NotBuilt: the answers are those for a player without it.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class BattlePassServices : public Singleton<BattlePassServices> {
public:
    int CurSeason = 1, CurBPLevel = 1;
    struct Progress {
        int Exp = 0, NeedExp = 0; ///< both 0 at the highest level
    };
    Progress GetCurLevel() const { return {}; }
};

} // namespace Morvell
