/*
 * Builds one object of each battle mode and turns battle types into their names. The caller owns
 * the objects through the returned list. The two functions do not depend on each other, so a new
 * mode has to be entered in both.
 */
#include "game/battle/modes/AllBattles.h"

#include "game/battle/modes/CavernBattle.h"
#include "game/battle/modes/ChallengeBattle.h"
#include "game/battle/modes/CommonBattle.h"
#include "game/battle/modes/CreationBattle.h"
#include "game/battle/modes/PagodaBattle.h"
#include "game/battle/modes/ReelBattle.h"
#include "game/battle/modes/ShootBallBattle.h"
#include "game/battle/seasons/ElementArenaBattle.h"
#include "game/battle/seasons/RankBattle.h"

namespace Morvell {

std::vector<std::unique_ptr<BattleBase>> MakeAllBattles() {
    std::vector<std::unique_ptr<BattleBase>> battles;
    battles.push_back(std::make_unique<CommonBattle>());
    battles.push_back(std::make_unique<ReelBattle>());
    battles.push_back(std::make_unique<CavernBattle>());
    battles.push_back(std::make_unique<ChallengeBattle>());
    battles.push_back(std::make_unique<PagodaBattle>());
    battles.push_back(std::make_unique<RankBattle>());
    battles.push_back(std::make_unique<ElementArenaBattle>());
    battles.push_back(std::make_unique<ShootBallBattle>());
    battles.push_back(std::make_unique<CreationBattle>());
    return battles;
}

std::string_view NameOf(BattleType battleType) {
    // The place in this list is the type's numeric value, so 0 gives "Main" and 4 gives "Rank". It
    // is not the order of MakeAllBattles.
    constexpr std::string_view names[] = {"Main", "Activity_Reel",   "Activity_Cavern",       "ChallengeDay",
                                          "Rank", "Activity_Gagoda", "Activity_ElementArena", "ShootBall",
                                          "Creation"};
    // A negative value turns into a huge index here, so it ends as "N" just like 9 and above.
    const auto index = static_cast<std::size_t>(battleType);
    return index < std::size(names) ? names[index] : "N";
}

} // namespace Morvell
