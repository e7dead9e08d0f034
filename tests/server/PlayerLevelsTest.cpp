// Player-made levels: their text, and what the server lets players do with them.

#include "game/config/LevelText.h"
#include "game/config/rows/ComputerMageRows.h"
#include "game/net/records/CreationRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/core/Tables.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

using namespace ServerHelper;

// Lets two players publish, play, like and delete levels of their own, and reads the text in which
// such a level is written. Ann is the author and Bob the one who plays, both on one server;
// Advance brings a player far enough to use the workshop. LevelText is first tried alone, then
// through publish, which must refuse a text if a part of it does not fit. The later tests carry a
// level's id from publish through the requests of both players.
class PlayerLevelsTest : public ServerTest {
protected:
    // Units are parted by bars. The first one reads as column 3, row 7, id 101 and last number 5;
    // 100 is the highest last number accepted.
    static constexpr const char* Text = "0-3,7-101-5|2-5,9-0-0|0-10,14-201-100";

    PlayerLevelsTest() : Ann(Start()), Bob(Local.Address()) {
        Ann.Login("ann");
        Bob.Login("bob");
    }
    static void Advance(Client& who) {
        who.Ask("test/addItem", TestAddItem_SendData{.items = {{Experience, 700'000, -1}, {Gem, 100, -1}}});
    }
    static Client::Answer Publish(Client& who, const std::string& text, const std::string& name = "Mine") {
        return who.Ask("publish", Publish_Send{.editorData = text, .editorName = name});
    }
    // For a deleted level the answer holds a level with id 0.
    static LevelInfo Level(Client& who, std::int64_t id) {
        return who.Get<GetEditor_Receive>("getEditor", GetEditor_Send{.editorId = id}).mission;
    }

    // Ann must be declared first: members are initialised in this order, and her Start brings up
    // the server whose address Bob needs.
    Client Ann, Bob;
};

TEST_F(PlayerLevelsTest, ATextIsReadAsItWasWritten) {
    const LevelText::Reading level = LevelText::Read(Text);
    ASSERT_EQ(level.Units.size(), 3u);
    EXPECT_EQ(level.Units[0], (LevelText::Unit{false, 3, 7, 101, 5}));
    EXPECT_EQ(LevelText::Write(level.Units), Text);
    // The levels that come with the game must pass the same reading as those of the players.
    for (const ComputerLevelConfig* row : ConfigService::GetAll<ComputerLevelConfig>())
        EXPECT_TRUE(LevelText::Read(row->Data).IsWhole) << row->Name;
}

TEST_F(PlayerLevelsTest, WhatDoesNotFitIsLeftOutAndNeverPublished) {
    Advance(Ann);
    // Besides broken text, these are places off the board or wrong for the unit, unknown ids, and
    // last numbers outside 1 to 100. 4294967297 is 2 to the 32nd plus 1 and would turn into a
    // valid 1 if it were cut to 32 bits. The last ones clash with the unit at 4,6 that is put
    // before them.
    for (const std::string bad : {"",
                                  "x",
                                  "0-1,1-101",
                                  "0-1-101-1",
                                  "0-1,1,1-101-1",
                                  "1-1,1-101-1",
                                  "0-0,0-101-1",
                                  "0-2,2-101-1",
                                  "0-1,2-101-1",
                                  "0-13,1-101-1",
                                  "0-1,17-101-1",
                                  "0--1,1-101-1",
                                  "0-a,b-201-1",
                                  "0-1,1-999-1",
                                  "0-1,1-116-1",
                                  "0-1,1-101-0",
                                  "0-1,1-101-101",
                                  "0-4294967297,1-101-1",
                                  "0-9,9-201-1",
                                  "0-0,2-201-1",
                                  "0-12,2-201-1",
                                  "2-1,1-101-1",
                                  "2-3,5-0-0",
                                  "0-5,7-101-1",
                                  "0-6,8-201-1"}) {
        const std::string text = "0-4,6-201-1|" + bad;
        // The good unit in front is kept, so a count of 1 shows that just the bad one was left
        // out. Publishing is stricter and refuses the whole text.
        EXPECT_EQ(LevelText::Read(text).Units.size(), 1u) << bad;
        EXPECT_EQ(Publish(Ann, text).Code, 104) << bad;
    }
    // The second text holds nothing but a unit of kind 2, which is not enough for a level.
    for (const std::string& text : {std::string(), std::string("2-1,1-0-0"), std::string(100000, '|')})
        EXPECT_EQ(Publish(Ann, text).Code, 104);
    for (const std::string& name : {std::string("  "), std::string("a\nb"), std::string(25, 'a')})
        EXPECT_EQ(Publish(Ann, Text, name).Code, 104);
    EXPECT_EQ(Publish(Bob, Text).Code, 104) << "the workshop is locked for him";
    // The same text was just refused to Bob, so it was not the text that stopped him.
    EXPECT_EQ(Publish(Ann, Text).Code, 0);
}

TEST_F(PlayerLevelsTest, LikesAndRewardsAreCountedByTheDayAndOnlyTheAuthorDeletes) {
    Advance(Ann), Advance(Bob);
    const std::int64_t id = Publish(Ann, Text).As<Publish_Receive>().editorId;
    const auto like = [&] { return Bob.Get<bool>("suggest", Like_Send{.editorId = id}); };
    // Ends a battle and tells whether it brought anything, be it resources or items.
    const auto isRewarded = [&](bool isWon) {
        const auto end =
            Bob.Get<EndFight_Receive>("endChallengeEditor", EndFight_Send{.editorId = id, .ifPass = isWon});
        return !end.changeResources.empty() || !end.changeItems.empty();
    };
    EXPECT_TRUE(like());
    EXPECT_FALSE(like());
    for (int play = 0; play < 3; ++play) EXPECT_TRUE(isRewarded(true));
    EXPECT_FALSE(isRewarded(false));
    // Three of four battles were won. 0.75 is exact in a float, so it can be compared for
    // equality.
    EXPECT_EQ(Level(Bob, id).passPercent, 0.75f);
    const auto lists = Ann.Get<OnEnter_Receive>("getInEditActivity");
    for (const auto* list : {&lists.newMissions, &lists.selfMissions, &lists.likeMissions, &lists.goodMissions})
        EXPECT_EQ(list->at(0).id, id);

    Pass(24 * 3600);
    // A new day allows another like from the same player, and it adds to the first, which makes
    // two.
    EXPECT_TRUE(like());
    EXPECT_TRUE(isRewarded(true));
    EXPECT_EQ(Level(Bob, id).likes, 2);
    EXPECT_EQ(Bob.Ask("delEditor", DelEditor_SendData{.editorId = id}).Code, 104);
    EXPECT_EQ(Ann.Ask("delEditor", DelEditor_SendData{.editorId = id}).Code, 0);
    EXPECT_EQ(Level(Bob, id).id, 0);
    // The level is gone, but the request must still be answered, just without a reward.
    EXPECT_FALSE(isRewarded(true)) << "but a battle that was running ends";
}

TEST_F(PlayerLevelsTest, ADeletedAccountsLevelsLeaveAllLists) {
    Advance(Ann), Advance(Bob);
    const std::int64_t id = Publish(Ann, Text).As<Publish_Receive>().editorId;
    // Having played the level, Bob no longer gets it from getEditors, while getRecommend still
    // shows it to him.
    Bob.Ask("endChallengeEditor", EndFight_Send{.editorId = id});
    EXPECT_EQ(Ann.Get<Recommend_Receive>("getEditors").missions.at(0).id, id);
    EXPECT_TRUE(Bob.Get<Recommend_Receive>("getEditors").missions.empty());
    EXPECT_EQ(Bob.Get<Recommend_Receive>("getRecommend").missions.at(0).id, id);

    ASSERT_EQ(Ann.Ask("cancellation").Code, 0);
    const auto lists = Bob.Get<OnEnter_Receive>("getInEditActivity");
    // selfMissions is left out here, as for Bob it would hold his own levels and not Ann's.
    for (const auto* list : {&lists.newMissions, &lists.likeMissions, &lists.goodMissions})
        EXPECT_EQ(std::ranges::count(*list, id, &LevelInfo::id), 0);
    EXPECT_FALSE(Bob.Get<bool>("suggest", Like_Send{.editorId = id}));
    // The new id must be higher even though the old level is gone, so that an id still held
    // somewhere cannot come to mean another level.
    EXPECT_GT(Publish(Bob, Text).As<Publish_Receive>().editorId, id) << "a number is given once";
}

} // namespace Morvell::Server
