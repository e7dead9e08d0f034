// The order of a round, and whole battles.

#include "game/battle/core/BattleBase.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {

TEST_F(BattleTest, PlaysTheFirstChapterToItsEnd) {
    StartBattle();
    Picture("first-aim");
    Shoot(20);
    Strip("first-volley", 6, 0.3f);
    AutoPlayer player(*Player, Temper::Careful, 1);
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    Player->Advance(4);
    Picture("first-result");
    player.LeaveResult();
}

} // namespace Morvell
