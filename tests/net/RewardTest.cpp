// What replies change in the player's belongings.

#include "game/activities/tasks/TaskService.h"
#include "game/net/ServerHelper.h"
#include "tests/app/AccountFixture.h"

using namespace Morvell;
using namespace Morvell::ServerHelper;

// Feeds replies with new totals into ChangeProps and checks what it reports as gained, what the
// player then owns and what the tasks count as spent. The cases run on one account, so each starts
// from the totals that the one before has left.
TEST_F(AccountTest, RepliesBringNewTotals) {
    constexpr int gold = 1000, gem = 1001, exp = 1006, talentMat = 1003;
    PlayerDataServices& player = Login(7, {{gold, 800}, {gem, 20}, {exp, 80}, {talentMat, 1}}, 3);
    SetTables({{"TaskConfig", "Id\tGroup\tType\tValue\n1\t2\t5\t9000\n2\t2\t4\t9000\n"}});
    TaskService& tasks = TaskService::Instance();
    tasks.SyncWeb_Task({}, {}, {}, {});

    const struct {
        const char* What;
        std::vector<Item2> Resources, Items;
        int Levels;
        std::vector<ItemData> Gained;
    } cases[] = {
        {"the same", {{gold, 800}}, {{talentMat, 1}}, 0, {}},
        {"more", {{gold, 1000}}, {{talentMat, 4}}, 0, {{gold, 200, -1}, {talentMat, 3, -1}}},
        {"less", {{gold, 300}, {gem, 15}}, {{talentMat, 0}}, 0, {}},
        {"unknown things", {{4711, 5}}, {{4712, 5}}, 0, {}},
        {"two levels of 100 and 200", {{exp, 30}}, {}, 2, {{exp, 250, -1}}},
        {"a level that makes no sense", {{exp, 30}}, {}, 2'000'000'000, {{exp, 300, -1}}},
    };
    // The experience starts at 80 of 100: 20 fill that level, 200 the next, and 30 remain, which
    // makes 250. A quality of -1 marks things that have none.
    for (const auto& [what, resources, items, levels, gained] : cases) {
        SCOPED_TRACE(what);
        EXPECT_EQ(ChangeProps({resources, items, {}}, {.ChangeLevel = levels}), gained);
    }
    EXPECT_EQ(player.GetItemNum(gold), 300);
    // Gold went from 800 to 1000 and then to 300. Only the fall of 700 counts; the gain before it
    // is not set off.
    EXPECT_EQ(tasks.GetTaskData(1)->Value, 700) << "gold spent";
    EXPECT_EQ(tasks.GetTaskData(2)->Value, 5) << "gems spent";
}

TEST_F(AccountTest, GainedPiecesBelongToThePlayer) {
    SetTables({{"EquipConfig", "Id\n5001\n"},
               {"EquipQualityConfig", "Id\n1002\n"},
               {"EquipQualityLevelConfig", "Id\n2\n"}});
    PlayerDataServices& player = Login(7, {{1000, 0}});
    const OnlyAward_RecvData reply{{{1000, 5}}, {}, {{.qualityId = 2, .configId = 5001, .id = 77, .level = 3}}};
    const auto gained = ChangeProps(reply);
    // A piece is reported as one thing with its own quality, here 2.
    EXPECT_EQ(gained, (std::vector<ItemData>{{1000, 5, -1}, {5001, 1, 2}}));
    ASSERT_TRUE(player.GetEquip(77));
    EXPECT_EQ(player.GetEquip(77)->Level, 3);
}
