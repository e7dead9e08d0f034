/*
 * Plays the activities beside the chapters through a client and checks which requests the server
 * accepts. A fight starts with Begin, whose answer carries the configId and fightId that End sends
 * back with the report. Tries, purchases, the running fight and the current day are kept by the
 * server, so the order of calls within a test matters. A row of codes such as {0, 0, Refused} is
 * one sequence of equal requests, where each answer depends on those before it.
 */
#include "game/net/records/ActivityFightRecords.h"
#include "game/net/records/HallRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "game/net/records/TowerRecords.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

using namespace ServerHelper;

class SideFightsTest : public ServerTest {
protected:
    // The values are sent as activity ids: Cavern is 2 and Challenge 3, while 4 is left out before
    // Tower.
    enum { Reel = 1, Cavern, Challenge, Tower = 5 };
    static constexpr int Refused = 104;

    /// On a Friday, with eight chapters won.
    Client Veteran() {
        Client game = Start();
        game.Login("veteran");
        game.Ask("test/addItem", TestAddItem_SendData{.items = {{Energy, 200, -1}}});
        // Each chapter is started and reported as won before the next one begins.
        for (int chapter = 10001; chapter <= 10008; ++chapter) {
            game.Ask("startFight", StartFight_SendData{.chapterId = chapter});
            game.AskWith("endFight", {{"fightResult", 1}});
        }
        // The second login makes the client hold the player as he is after the eight wins.
        game.Login("veteran");
        return game;
    }
    // The info travels as JSON text inside a string. Only the tower tests fill it, with the floor
    // and its chapter.
    static Client::Answer Begin(Client& game, int activity, const std::string& info = "") {
        return game.Ask("startChallengeDay", StartChallengeDay_SendData{.configId = activity, .activityInfo = info});
    }
    static EndChallengeDay_RecvData End(Client& game, const Client::Answer& begun, Engine::Json report) {
        // Takes the ids of the begun fight only where the report does not name its own, so a test
        // can send a false one. The report is a copy, and the caller's stays as it was.
        for (const char* name : {"configId", "fightId"})
            if (!report.contains(name)) report[name] = begun.Data[name];
        return game.AskWith("endChallengeDay", report).As<EndChallengeDay_RecvData>();
    }
};

TEST_F(SideFightsTest, OnlyAnOpenActivityWithATryBegins) {
    Client novice = Start();
    novice.Login("novice");
    EXPECT_EQ(Begin(novice, Reel).Code, Refused);

    Client game = Veteran();
    EXPECT_EQ(Begin(game, Cavern).Code, Refused);
    EXPECT_EQ(Begin(game, Challenge).Code, Refused) << "no difficulty is chosen";
    EXPECT_EQ(Begin(game, 99).Code, Refused);
    // No fight is ended in between, so a try is used up by beginning and not by reporting.
    for (const int code : {0, 0, Refused}) EXPECT_EQ(Begin(game, Reel).Code, code);
    // The difficulty can be chosen once; the second choice on the same day is refused.
    for (const int code : {0, Refused})
        EXPECT_EQ(game.Ask("changeDifficult", ChangeDifficult_SenData{.type = Challenge}).Code, code);
    for (const int code : {0, 0, Refused})
        EXPECT_EQ(game.Ask("buyChallengeTime", BuyChallengeTime_SendData{.configId = Challenge}).Code, code);
    // Four fights begin: the two bought just before and two of the day's own. The fifth is
    // refused.
    for (const int code : {0, 0, 0, 0, Refused}) EXPECT_EQ(Begin(game, Challenge).Code, code);
    // One day after the Friday it is Saturday, when the activity refused above is open.
    Pass(24 * 3600);
    EXPECT_EQ(Begin(game, Cavern).Code, 0);
}

TEST_F(SideFightsTest, AFightBegunJustAfterMidnightTakesATryOfTheOldDay) {
    Client game = Veteran();
    EXPECT_EQ(Begin(game, Reel).Code, 0);
    // Moves the clock to one second past the refresh. If that is 3,600 seconds away, 3,601 pass.
    Pass(static_cast<double>(game.Login("veteran").nextRefreshTime + 1 - Engine::Time::UtcSeconds()));
    // One try was used before midnight, so one is left. The server goes on counting the old day
    // until the client reports the change.
    for (const int code : {0, Refused}) EXPECT_EQ(Begin(game, Reel).Code, code);
    EXPECT_EQ(Begin(game, Cavern).Code, Refused) << "it is tomorrow's";
    // This request takes the player into the new day, which opens the next activity with two fresh
    // tries.
    game.Ask("acrossDay");
    for (const int code : {0, 0, Refused}) EXPECT_EQ(Begin(game, Cavern).Code, code);
}

TEST_F(SideFightsTest, OnlyTheRunningFightIsReportedAndOnlyOnce) {
    Client game = Veteran();
    const Client::Answer begun = Begin(game, Reel);
    // The report of a chapter cannot end an activity's fight.
    EXPECT_FALSE(game.AskWith("endFight", {{"fightResult", 1}}).Data["flag"]);
    // A wrong activity, a wrong fight and an impossible sum of gold are each refused. None of them
    // uses up the fight, since the honest report below is still accepted.
    for (const Engine::Json& report :
         {Engine::Json{{"configId", Cavern}}, Engine::Json{{"fightId", 77}}, Engine::Json{{"dropGold", 1'000'000}}})
        EXPECT_FALSE(End(game, begun, report).flag) << report;
    game.Ask("clearState"); // as the game does at midnight
    // The first report is accepted although the state was cleared, and the same report sent again
    // is not.
    for (const bool isBelieved : {true, false}) EXPECT_EQ(End(game, begun, {{"dropGold", 10}}).flag, isBelieved);
}

TEST_F(SideFightsTest, ABoxOpensOnceItsLevelIsReached) {
    Client game = Veteran();
    game.Ask("changeDifficult", ChangeDifficult_SenData{.type = Challenge, .cDayDifficult = 2});
    // The level counts although no win is reported: it reaches the first two of three boxes, but
    // not the third.
    EXPECT_EQ(End(game, Begin(game, Challenge), {{"maxLevel", 999}}).awardReceive, (std::vector{1, 1, 0})) << "lost";
    // Box 0 opens once and is refused the second time. Box 2 is not reached, and 3 and -1 lie
    // outside the three boxes.
    for (const auto& [box, code] : {std::pair(0, 0), {0, Refused}, {2, Refused}, {3, Refused}, {-1, Refused}})
        EXPECT_EQ(game.Ask("getChallengeAward", GetChallengeAward_SenData{.index = box}).Code, code) << box;
}

TEST_F(SideFightsTest, TheTowerIsClimbedInOrderWithTheSkillsOnOffer) {
    Client game = Veteran();
    // Refused are a missing floor, the second floor before the first, and a chapter that does not
    // belong to the tower.
    for (const char* info :
         {"", R"({"trialLevel":2,"trialChapter":20102})", R"({"trialLevel":1,"trialChapter":10001})"})
        EXPECT_EQ(Begin(game, Tower, info).Code, Refused) << info;
    const auto winFirstFloor = [&] {
        const Client::Answer begun = Begin(game, Tower, R"({"trialLevel":1,"trialChapter":20101})");
        return End(game, begun, {{"fightResult", 1}, {"trialLevel", 1}}).trailTowerInfo;
    };
    const TrailTowerInfo tower = winFirstFloor();
    EXPECT_FALSE(tower.firstCompleteAward.changeItems.empty());
    ASSERT_EQ(tower.skillIds.size(), 3u);
    const int skill = tower.skillIds[0];
    // The rows run in order against one offer: a skill that is not on it, a wrong slot, the valid
    // choice, and a second choice after the offer is used.
    for (const auto& [id, slot, code] :
         {std::tuple(63, 0, Refused), {skill, 1, Refused}, {skill, 0, 0}, {skill, 1, Refused}})
        EXPECT_EQ(game.Ask("chooseTowerSkill", ChooseTowerSkill_SendData{.addSkillId = id, .index = slot}).Code, code);
    game.Ask("resetTower");
    EXPECT_EQ(game.Ask("clearanceTower", ClearanceTower_SendData()).Code, Refused) << "before floor 5";
    // After the reset the first floor can be won again, but its award for the first completion is
    // not given twice.
    EXPECT_TRUE(winFirstFloor().firstCompleteAward.changeItems.empty());
}

} // namespace Morvell::Server
