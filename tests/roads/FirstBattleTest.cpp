// A new player's first quarter of an hour, by touch alone.

#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"

namespace Morvell {

// Both tests wait for the mask over the first battle, then play on or break off. What was kept is
// judged after EndGame and StartGame, so it must have outlasted the running game.
class FirstBattleTest : public GameTest {
protected:
    static int Have(GoodsId goods) { return PlayerDataServices::Instance().GetItemNum(goods); }
};

TEST_F(FirstBattleTest, LearnsToAimWinsAndFindsTheSecondChapterOpen) {
    PressStart();
    Player->UntilShown("Panel_Operat/Mask");
    // Counted once the battle is on, to be compared after its result has been left.
    const int gold = Have(GoodsId::Gold), energy = Have(GoodsId::Energy);
    AutoPlayer player(*Player, Temper::Careful, 1);
    ASSERT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    player.LeaveResult();
    EXPECT_GT(Have(GoodsId::Gold), gold);
    EXPECT_GE(Have(GoodsId::Energy), energy) << "the first battle is free";

    EndGame();
    StartGame();
    PressStart();
    Player->UntilShown("Panel_Home");
    EXPECT_FALSE(BattleServices::Instance().InBattle());
    EXPECT_TRUE(LevelService::IsChapterUnlocked(2));
}

TEST_F(FirstBattleTest, WhoLeavesBeforeHisFirstShotIsTaughtAgain) {
    PressStart();
    Player->UntilShown("Panel_Operat/Mask");
    // No shot has been fired yet, so the next start must lead back to the same mask instead of the
    // town.
    EndGame();
    StartGame();
    PressStart();
    Player->UntilShown("Panel_Operat/Mask");
    EXPECT_TRUE(AutoPlayer(*Player, Temper::Careless, 1).PlayRound());
}

} // namespace Morvell
