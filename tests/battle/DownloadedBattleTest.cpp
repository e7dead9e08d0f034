// From a content server a battle has only the bundles that its road asks for.

#include "game/battle/core/BattleBase.h"
#include "tests/battle/BattleFixture.h"
#include "tests/net/Downloaded.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

using DownloadedBattleTest = Downloaded<BattleTest>;

TEST_F(DownloadedBattleTest, AChapterIsPlayedAndResumed) {
    StartBattle(7);
    Bot().PlayRound();
    RestartAndResume();
    MakeHeroFitForChapter();
    EXPECT_EQ(AutoPlayer(*Player, Temper::Careful, 1).PlayToTheEnd(), GameStatus::Success);
    Bot().LeaveResult();
}

} // namespace Morvell
