// What the server believes of tasks, of the carnival's shop and of the jigsaw. Tests begin on a carnival's fifth day.

#include "game/net/records/DailyRecords.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/TaskRecords.h"
#include "tests/server/Paying.h"

namespace Morvell::Server {

class TaskClaimsTest : public ServerTest {
protected:
    static constexpr double Day = 86'400;
    TaskClaimsTest() : Game(Start()) { Game.Login("anna"); }

    bool Grants(const char* request, Engine::Json members) { return Game.AskWith(request, members).Code == 0; }
    /// The game says that it is completed, and asks for its award.
    bool Claim(int task, const char* request = "taskAward") {
        Game.Ask("updateTask", ServerHelper::Task_SendData{{}, {{task, 1, 100'000}}});
        return Grants(request, {{"taskConfigId", task}});
    }
    void Add(int id, int count) {
        ASSERT_TRUE(Grants("test/addItem", {{"items", {{{"configId", id}, {"count", count}, {"qualityId", -1}}}}}));
    }

    Client Game;
};

TEST_F(TaskClaimsTest, AClaimMustFitItsRowAndWhatTheServerKnows) {
    const struct {
        const char* What;
        int Task;
        bool IsPaid;
        const char* Request = "taskAward";
    } claims[] = {
        {"a follow-up before its parent", 301014, false},
        {"the parent", 301005, true},
        {"then the follow-up", 301014, true},
        {"a second time", 301014, false},
        {"talents that he has not learned", 301006, false},
        {"four claims of the day, with none", 311009, false},
        {"a task of the second day on the first", 312021, false},
        {"one of the first", 312010, true},
        {"20 glory, with 10", 318001, false},
        {"10 more", 312011, true},
        {"20 glory", 318001, true},
        {"a carnival's task as another", 314003, false},
        {"another as a carnival's", 311003, false, "carnivalTask"},
        {"a carnival's", 314003, true, "carnivalTask"},
    };
    for (const auto& [what, task, isPaid, request] : claims) EXPECT_EQ(Claim(task, request), isPaid) << what;
    EXPECT_EQ(Game.Login("anna").taskCollects.at(0).value, 20) << "the glory, which the game has not uploaded";

    Pass(7 * Day);
    Game.Login("anna");
    EXPECT_FALSE(Claim(312012)) << "the seven days are over";
    EXPECT_FALSE(Claim(314002, "carnivalTask")) << "so is the carnival";
}

TEST_F(TaskClaimsTest, YesterdaysProgressPaysNothingAndEachDayPaysOnce) {
    Pass(Day);
    EXPECT_FALSE(Claim(311003)) << "the game has not heard of the new day";
    EXPECT_TRUE(Claim(314003, "carnivalTask")) << "but it is still the same carnival";
    Game.Ask("acrossDay");
    EXPECT_TRUE(Claim(311003));
    for (const bool isLeft : {true, false}) { // the clock is put back and forth
        Pass(-Day);
        Game.Login("anna");
        EXPECT_EQ(Claim(311003), isLeft);
        Pass(Day);
        Game.Login("anna");
        EXPECT_FALSE(Claim(311003));
    }
    Pass(-Day);
    Game.Login("anna");
    Pass(Day);
    EXPECT_FALSE(Claim(311004)) << "the game has not heard that the day has come back";
    Pass(-Day);
    Pass(28 * Day);
    EXPECT_FALSE(Claim(314003, "carnivalTask")) << "it has not heard of the next carnival";
}

TEST_F(TaskClaimsTest, TheCarnivalSellsWhatIsLeftForWhatItCosts) {
    const auto buy = [&](int good, int count, int carnival = 1) {
        return Grants("exchangeCarnivalShop", {{"configId", good}, {"carnivalId", carnival}, {"count", count}});
    };
    EXPECT_FALSE(buy(1, 1));
    Add(1010, 1000);
    for (const int count : {0, -1, 6}) EXPECT_FALSE(buy(1, count)) << count;
    EXPECT_FALSE(buy(99, 1));
    EXPECT_FALSE(buy(1, 1, 2));
    EXPECT_TRUE(buy(1, 5));
    EXPECT_FALSE(buy(1, 1));
    EXPECT_FALSE(Grants("buyCarnivalGift", {{"popGiftId", 5}, {"buyToken", UnpaidOrder(Game, 10075)}}));
    const std::string order = PaidOrder(Game, 10075);
    EXPECT_FALSE(Grants("buyCarnivalGift", {{"popGiftId", 6}, {"buyToken", order}}));

    Pass(6 * Day);
    EXPECT_FALSE(buy(2, 1));
    EXPECT_TRUE(Grants("buyCarnivalGift", {{"popGiftId", 5}, {"buyToken", order}})) << "it was paid in time";
    Pass(18 * Day);
    EXPECT_TRUE(buy(1, 5));
}

TEST_F(TaskClaimsTest, BattlesDropAWholeJigsawAndNoMore) {
    constexpr int piece = 2171;
    const auto piecesAfterBattles = [&] {
        Add(Energy, 60);
        for (int battle = 0; battle < 12; ++battle) {
            Game.Ask("startFight", ServerHelper::StartFight_SendData{{}, 10001});
            Game.AskWith("endFight", {{"fightResult", 1}});
        }
        return std::max(0, CountIn(Game.Login("anna").items, piece));
    };
    EXPECT_EQ(piecesAfterBattles(), 0);
    Pass(14 * Day);
    EXPECT_LE(piecesAfterBattles(), 3) << "a day's most";
    for (int day = 1; day < 9; ++day) Pass(Day), piecesAfterBattles();
    ASSERT_EQ(piecesAfterBattles(), 9);

    const auto claim = [&](int choice) {
        return Grants("receiveSpringFestival", {{"configId", 3}, {"selects", {{"index", 0}, {"awardIndex", choice}}}});
    };
    EXPECT_FALSE(claim(1));
    Add(piece, 1);
    std::set<int> parts;
    for (int i = 0; i < 9; ++i)
        parts.insert(Game.AskWith("lightJigsaw", {{"configId", 1}}).As<ServerHelper::lightJigsaw_RecvData>().areaIndex);
    EXPECT_EQ(parts.size(), 9u);
    EXPECT_FALSE(Grants("lightJigsaw", {{"configId", 1}}));
    for (const int choice : {0, 4}) EXPECT_FALSE(claim(choice));
    EXPECT_TRUE(claim(3));
    EXPECT_FALSE(claim(3));
}

} // namespace Morvell::Server
