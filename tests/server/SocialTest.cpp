// Players of one server among each other: friends, gifts, likes, groups and lists.

#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/RankRows.h"
#include "game/net/records/FriendRecords.h"
#include "game/net/records/RankingRecords.h"
#include "server/social/Boards.h"
#include "server/social/Profiles.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

using namespace ServerHelper;

// Puts two players on one server. The helpers return the bare code where only success matters,
// with 0 for done, and the whole record where a test looks inside.
class SocialTest : public ServerTest {
protected:
    // Ids from here on belong to computer-run mages. They become friends at once when asked, so
    // the tests can give them gifts without an Accept.
    static constexpr std::int64_t FirstMage = 1001;

    SocialTest() : Ann(Start()), Bob(Local.Address()) {
        Ann.Login("ann");
        Bob.Login("bob");
    }
    static openFriends_RecvData Friends(Client& who) { return who.Get<openFriends_RecvData>("openFriends"); }
    // The first flag tells of gifts to claim, the second of applications to answer.
    static std::vector<int> Flags(Client& who) { return who.Get<heartBeat_RecvData>("heartBeat").flags; }
    static int Apply(Client& who, std::int64_t id) { return who.AskWith("applyFriend", {{"friendId", id}}).Code; }
    static int Give(Client& who, std::int64_t id) { return who.AskWith("handleGift", {{"friendIds", {id}}}).Code; }
    // Type 1 accepts the application.
    static int Accept(Client& who, std::int64_t id) {
        return who.AskWith("handleApply", {{"friendIds", {id}}, {"type", 1}}).Code;
    }
    static Client::Answer Like(Client& who, int type, std::int64_t id) {
        return who.Ask("addLike", Rank_SendData_Like{.type = type, .playerId = id});
    }
    // The rows carry ids as text, so the number is turned into text first. The result is empty if
    // the player is not listed.
    static std::optional<RankingData> PowerRow(Client& who, std::int64_t id) {
        for (const RankingData& row : who.Get<Rank_RecvData>("queryGlobalRank").powerRank)
            if (row.playerId == std::to_string(id)) return row;
        return {};
    }

    // Ann must stand before Bob: members are initialised in this order, and her Start() has to run
    // before he asks for the server's address.
    Client Ann, Bob;
};

TEST_F(SocialTest, TwoBecomeFriendsAndAGiftIsClaimedOnce) {
    const std::int64_t ann = Ann.Me.roleId, bob = Bob.Me.roleId;
    EXPECT_EQ(Ann.AskWith("queryFriend", {{"friendId", bob}}).As<queryFriend_RecvData>().found.nick, Bob.Me.nick);
    EXPECT_EQ(Ann.Get<innerRecommend_RecvData>("innerRecommend").friends.at(0).id, bob) << "people come first";
    // The codes of these two calls are ignored, because what counts is that neither a friendship
    // nor a gift comes of them.
    Accept(Ann, bob);
    Give(Ann, bob);
    EXPECT_TRUE(Friends(Ann).friends.empty()) << "he has not asked";
    EXPECT_EQ(Flags(Bob), (std::vector{0, 0}));
    // Neither oneself nor an id that nobody has can be asked.
    EXPECT_NE(Apply(Ann, ann), 0);
    EXPECT_NE(Apply(Ann, 77), 0);

    // Asking twice is no error, but Bob finds a single application.
    EXPECT_EQ(Apply(Ann, bob) + Apply(Ann, bob), 0);
    EXPECT_EQ(Flags(Bob), (std::vector{0, 1}));
    EXPECT_EQ(Friends(Bob).applys.size(), 1u);
    EXPECT_EQ(Accept(Bob, ann), 0);
    EXPECT_EQ(Friends(Ann).friends.at(0).id, bob);

    EXPECT_EQ(Give(Ann, bob), 0);
    // A friend gets one gift a day from the same giver.
    EXPECT_NE(Give(Ann, bob), 0);
    EXPECT_EQ(Flags(Bob), (std::vector{1, 0}));
    // The tag names one gift of one receiver, so Ann cannot claim with it.
    const handleAward_SendData claim{.tags = {Friends(Bob).awards.at(0).tag}};
    EXPECT_NE(Ann.Ask("handleAward", claim).Code, 0) << "it is not hers";
    // The answer carries the new total and not the gain: one more Energy than Bob had.
    EXPECT_EQ(CountIn(Bob.Get<handleAward_RecvData>("handleAward", claim).changeResources, Energy),
              CountIn(Bob.Me.resources, Energy) + 1);
    EXPECT_NE(Bob.Ask("handleAward", claim).Code, 0);

    Pass(Clock::Day);
    EXPECT_EQ(Give(Ann, bob), 0);
    // The mage answers with a gift of his own, so Bob has two to claim: Ann's of the new day and
    // this one.
    Apply(Bob, FirstMage);
    Give(Bob, FirstMage);
    const std::vector<FriendGift> gifts = Friends(Bob).awards;
    ASSERT_EQ(gifts.size(), 2u);
    // Ann's deletion ends the friendship on both sides and takes her unclaimed gift from Bob's
    // list.
    EXPECT_EQ(Ann.AskWith("handleDelete", {{"friendId", bob}}).Code, 0);
    EXPECT_EQ(Friends(Bob).friends.size(), 1u);
    EXPECT_EQ(Friends(Bob).awards.size(), 1u);
    // Claims with the tags read before the deletion. Only the mage's gift is still there, so only
    // one is taken off the day's allowance.
    const handleAward_SendData both{.tags = {gifts[0].tag, gifts[1].tag}};
    EXPECT_EQ(Bob.Get<handleAward_RecvData>("handleAward", both).leftAwardsCount, FriendGiftsADay - 1)
        << "the gift of who has gone does not count";
}

TEST_F(SocialTest, FriendsGiftsAndLikesHaveTheirLimits) {
    // Tries 51 mages, of whom the first 50 fit into the list.
    for (int i = 0; i <= 50; ++i) EXPECT_EQ(Apply(Ann, FirstMage + i) == 0, i < 50) << i;
    for (int i = 0; i <= FriendGiftsADay; ++i) EXPECT_EQ(Give(Ann, FirstMage + i) == 0, i < FriendGiftsADay) << i;
    EXPECT_EQ(std::ssize(Friends(Ann).awards), FriendGiftsADay) << "computer-run mages return each gift";
    Apply(Bob, Ann.Me.roleId);
    // Ann's list is full, so she cannot accept. The application survives the refusal, because the
    // same call succeeds once her list is emptied.
    EXPECT_NE(Accept(Ann, Bob.Me.roleId), 0);
    Ann.AskWith("handleDelete", {{"friendId", AllFriends}});
    EXPECT_EQ(Accept(Ann, Bob.Me.roleId), 0);
    EXPECT_EQ(Friends(Ann).friends.size(), 1u);

    for (int i = 1; i <= LikesADay; ++i) EXPECT_EQ(Like(Ann, 1, Bob.Me.roleId).As<Rank_RecvData_Like>().likes, i);
    // Type 1 has used up its likes for the day, and 0 and 4 are no valid types. Type 3 is counted
    // apart and still accepts one.
    for (const int type : {1, 0, 4}) EXPECT_NE(Like(Ann, type, Bob.Me.roleId).Code, 0) << type;
    EXPECT_EQ(Like(Ann, 3, Bob.Me.roleId).Code, 0);
    // Shows the likes of type 1 alone; the one given under type 3 is not added.
    EXPECT_EQ(PowerRow(Bob, Bob.Me.roleId).value().likes, LikesADay);
}

TEST_F(SocialTest, ADeletedAccountIsInNobodysList) {
    Client cat(Local.Address());
    cat.Login("cat");
    const std::int64_t bob = Bob.Me.roleId;
    Apply(Ann, bob);
    // Each has now asked the other, which makes them friends without an Accept. That is why Ann's
    // flags below show a gift but no application.
    Apply(Bob, Ann.Me.roleId);
    Apply(Bob, cat.Me.roleId);
    Give(Bob, Ann.Me.roleId);
    // These must hold before the account goes, or the empty lists afterwards would prove nothing.
    ASSERT_EQ(Flags(Ann), (std::vector{1, 0}));
    ASSERT_TRUE(PowerRow(Ann, bob));

    // Friendship, gift, open application, place in the ranking and profile must all go with the
    // account.
    ASSERT_EQ(Bob.Ask("cancellation").Code, 0);
    EXPECT_TRUE(Friends(Ann).friends.empty());
    EXPECT_EQ(Flags(Ann), (std::vector{0, 0}));
    EXPECT_EQ(Flags(cat), (std::vector{0, 0}));
    EXPECT_FALSE(PowerRow(Ann, bob));
    EXPECT_NE(Ann.Ask("getShowInfo", Rank_SendData_Show{.otherRoleId = bob}).Code, 0);
}

TEST_F(SocialTest, GroupsFillWithPeopleFirstAndEverybodyHasHisPlace) {
    // Works on a store of its own and calls the board functions directly, without a server.
    Store store(Folder / "boards");
    const Clock clock(0, 0);
    const Hooks hooks;
    const Transaction change = store.Begin();
    const ScoreList list{Board::Rank, 7};
    // Visits as one person. The player is new and empty each time, so whatever lasts from one
    // visit to the next lies in the store under the role id.
    const auto as = [&](int person, auto act) {
        StoredPlayer player("{}");
        Visit visit(player, 100'000'000 + person, 0, 0, {store, clock, Options, hooks});
        act(visit);
    };
    // Groups of 20 take people in order of joining: 125 fill six groups, and the last five share
    // the seventh with 15 mages.
    for (int person = 1; person <= 125; ++person) {
        as(person, [&](Visit& visit) {
            PublishProfile(visit);
            JoinGroup(visit, list, {.Grade = 1, .Size = 20, .LeastOfMages = 500, .MostOfMages = 900});
            PutBestScore(visit, list, person);
            // A lower score afterwards must not replace the better one.
            PutBestScore(visit, list, 1);
        });
    }
    // Person n scores n. Person 26 is in the group of 21 to 40, where 14 are better, so he is
    // 15th, and 99 are better among all. Person 125 leads everybody, but in his group the 15 mages
    // with at least 500 stand before him, which makes him 16th.
    const struct {
        int Person, InGroup, AmongAll;
    } cases[] = {{1, 20, 125}, {20, 1, 106}, {21, 20, 105}, {26, 15, 100}, {125, 16, 1}};
    for (const auto& one : cases) {
        as(one.Person, [&](Visit& visit) {
            const std::vector<Standing> group = GroupStandings(visit, list);
            EXPECT_EQ(group.size(), 20u);
            EXPECT_EQ(OwnRow(visit, group).Place, one.InGroup) << one.Person;
            EXPECT_EQ(OwnStanding(visit, list, TopStandings(visit, list)).Place, one.AmongAll) << one.Person;
            // Another period of the same board has no group for him, and looking does not create
            // one.
            EXPECT_TRUE(GroupStandings(visit, {Board::Rank, 8}).empty());
        });
    }

    // Who looks makes no difference to the mages among everybody, who are others than those of the groups.
    const ScoreList next{Board::Rank, 9};
    std::map<std::int64_t, std::int64_t> seen[2];
    for (const int person : {0, 1}) {
        as(person + 1, [&](Visit& visit) {
            // The two visitors join different grades, so a list that depended on the visitor's
            // grade would differ between them.
            JoinGroup(visit, next, {.Grade = 101 + person, .Size = 50, .LeastOfMages = 500, .MostOfMages = 900});
            const std::vector<Standing> top = TopStandings(visit, next);
            for (const Standing& row : top) seen[person][row.RoleId] = row.Score;
            for (const Standing& row : GroupStandings(visit, next)) EXPECT_FALSE(seen[person].contains(row.RoleId));
            const auto power = [&](const Standing& row) { return FindProfile(visit, row.RoleId)->power; };
            // Power has to fall along with the places: the first has more than nine times the
            // power of the row at index 60.
            EXPECT_GT(power(top[0]), 3 * power(top[30]));
            EXPECT_GT(power(top[30]), 3 * power(top[60])) << "his profile fits his score";
        });
    }
    EXPECT_EQ(seen[0], seen[1]);
    // The map holds one entry for each role id, so the full number also shows that nobody is
    // listed twice.
    EXPECT_EQ(std::ssize(seen[0]), TopPlaces);
}

TEST_F(SocialTest, NobodyStandsBetterAmongAllThanInHisGroup) {
    Store store(Folder / "boards");
    const Clock clock(0, 0);
    const Hooks hooks;
    const Transaction change = store.Begin();
    // Counts on with each comparison, so that each begins with a new person who has no score yet.
    std::int64_t person = 100'000'000;
    // Takes rows of either table, as long as they have an Id and the two limits for the mages'
    // scores.
    const auto compare = [&](ScoreList list, const auto& grade, int size) {
        StoredPlayer player("{}");
        Visit visit(player, ++person, 0, 0, {store, clock, Options, hooks});
        PublishProfile(visit);
        JoinGroup(visit, list, {grade.Id, size, grade.RobotHurtMin, grade.RobotHurtMax});
        // Goes down by about a fifth each time in whole numbers: 1003 becomes 200 * 4 = 800. A
        // score below 5 becomes 0, which ends the loop for a limit of 0 or more.
        for (std::int64_t score = grade.RobotHurtMax; score > grade.RobotHurtMin; score = score / 5 * 4) {
            // The score has to be able to fall here, which PutBestScore would not allow.
            PutScore(visit, list, score);
            // A greater number is a worse place, so his place among all must be at least as great
            // as the one in his group.
            EXPECT_GE(OwnStanding(visit, list, TopStandings(visit, list)).Place,
                      OwnRow(visit, GroupStandings(visit, list)).Place)
                << "season " << list.Period << ", grade " << grade.Id << ", " << score;
        }
    };
    for (int season = 1; season <= 5; ++season) {
        // The last entry of LastPlaces gives the size of the group, so the list must not be empty.
        for (const ElementGradeConfig* arena : ConfigService::GetAll<ElementGradeConfig>())
            compare({Board::Element, season}, *arena, arena->LastPlaces.back());
        for (const QualifyingConfig* ranked : ConfigService::GetAll<QualifyingConfig>())
            compare({Board::Rank, season}, *ranked, ranked->TotalNumber);
    }
}

} // namespace Morvell::Server
