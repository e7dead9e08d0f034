// The ranked seasons and the element arena on the server.

#include "game/config/ConfigService.h"
#include "game/config/Enums.h"
#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/net/records/ActivityFightRecords.h"
#include "game/net/records/SeasonRecords.h"
#include "server/core/Database.h"
#include "server/core/Tables.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

namespace {
using namespace ServerHelper;

// Plays whole weeks of the ranked mode and the arena against a real server. Start has to run
// before Veteran, which connects to that server and wins chapters until both modes are open. A
// fight is a Begin whose answer End needs for its id; Fight does both. Room also pays what the
// last week earned, so the first call after a week's end differs from the second, while arena
// prizes come as letters that show after a new login.
class Seasons : public ServerTest {
protected:
    static constexpr int Ranked = 4, Arena = 6;
    static constexpr double Week = 7 * 24 * 3600;

    // Returns nothing because ASSERT_EQ can only be used in a void function. Quality -1 goes with
    // things that have none.
    static void Give(Client& game, int id, int count, int quality = -1) {
        ASSERT_EQ(
            game.AskWith("test/addItem", {{"items", {{{"configId", id}, {"count", count}, {"qualityId", quality}}}}})
                .Code,
            0);
    }
    /// One who has unlocked both modes, unless he has won fewer chapters.
    Client Veteran(const std::string& name, int lastChapter = 10013) {
        Client game(Local.Address());
        game.Login(name);
        Give(game, Energy, 100);
        // In order from the first, since each victory opens the next chapter.
        for (int chapter = 10001; chapter <= lastChapter; ++chapter) {
            EndFight_Common report;
            report.fightId =
                game.Get<StartFight_RecvData>("startFight", StartFight_SendData{.chapterId = chapter}).fightId;
            report.fightResult = 1;
            EXPECT_TRUE(game.Get<EndFight_RecvData>("endFight", report).flag);
        }
        // The level is raised as well, as a mode can ask for a level instead of a chapter.
        Give(game, Experience, 30'000);
        return game;
    }
    static Client::Answer Begin(Client& game, int mode, const std::string& info = R"({"elementPets":[]})") {
        return game.AskWith("startChallengeDay", {{"configId", mode}, {"activityInfo", info}});
    }
    // The mode is given apart from the start, so that a test can end a fight under the wrong one.
    static EndChallengeDay_RecvData End(Client& game, int mode, const Client::Answer& start, double damage) {
        EndActivity_Rank report;
        report.configId = mode;
        report.fightId = start.Data.at("fightId");
        report.damage = damage;
        return game.Get<EndChallengeDay_RecvData>("endChallengeDay", report);
    }
    static void Fight(Client& game, int mode, double damage) {
        EXPECT_TRUE(End(game, mode, Begin(game, mode), damage).flag);
    }
    // Counts in the last login's mail, so a login has to come first for new letters to show.
    static auto ArenaLetters(const Client& game) {
        return std::ranges::count_if(game.Me.mailList,
                                     [](const auto& mail) { return mail.title.find("arena") != std::string::npos; });
    }
    /// Ada's next login, with a clock that says so many weeks after the first one.
    Client LogInInWeek(int week) {
        // Counted from the first day and not from the last move, so a smaller number goes back in
        // time.
        Options.ClockOffset = std::int64_t(week) * 7 * 86400;
        Client game = Start();
        game.Login("ada");
        return game;
    }
    // A request with an effect: it hands out the finished week's gems along with the room.
    static getRankScene_RecvData Room(Client& game) { return game.Get<getRankScene_RecvData>("getRankScene"); }
};

// The arena opened after chapter 9 once, and the game never closes what it has opened.
TEST_F(Seasons, TheArenaServesWhoHadItWhenItOpenedEarlier) {
    // The client is not needed, but the server must run before a Veteran can connect.
    Start();
    // Eight chapters are refused with 104, nine are enough, both for entering and for fighting.
    for (const auto& [lastChapter, code] : {std::pair(10008, 104), {10009, 0}}) {
        Client game = Veteran(std::to_string(lastChapter), lastChapter);
        EXPECT_EQ(game.Ask("attendElement").Code, code);
        EXPECT_EQ(Begin(game, Arena).Code, code);
    }
}

TEST_F(Seasons, TheArenaOpensAsItsRowSaysAlsoWhereThatIsEarlier) {
    Start();
    constexpr int arena = 19;
    // The server reads the same tables in this process, so changing the row here changes its rule
    // at once. The copy below is put back at the end for the tests that follow.
    auto* row = const_cast<FunctionConfig*>(ConfigService::Get<FunctionConfig>(arena));
    const FunctionConfig was = *row;
    // Three chapters are too few for the older rule of nine, so the row alone decides.
    Client game = Veteran("ada", 10003);
    // Each kind of condition is tried just out of reach and then met: chapter 10004 against 10003
    // won, and level 99 against 10.
    for (const auto& [type, value, code] : {std::tuple(ConditionType::Chpater, 10004, 104),
                                            {ConditionType::Chpater, 10003, 0},
                                            {ConditionType::RoleLevel, 99, 104},
                                            {ConditionType::RoleLevel, 10, 0}}) {
        row->ConditionTypes = {static_cast<int>(type)};
        row->ConditionArgs = {value};
        EXPECT_EQ(game.Ask("attendElement").Code, code) << value;
    }
    *row = was;
}

TEST_F(Seasons, AWeeksEndMovesAPlayerByHisPlace) {
    Start();
    Client game = Veteran("ada");
    // One player passes through these in turn, starting in grade 101. Place 41 cannot fall below
    // it, 15 rises to 102, 16 and 40 stay, 1 rises to 103 and 41 falls back to 102.
    const std::pair<int, int> placeAndNextGrade[] = {{41, 101}, {15, 102}, {16, 102}, {40, 102}, {1, 103}, {41, 102}};
    for (const auto& [place, grade] : placeAndNextGrade) {
        SCOPED_TRACE(place);
        const auto room = Room(game).rankInfo;
        ASSERT_EQ(room.groupInfos.size(), 50u);
        // One point more than whoever holds the place takes it: for place 15 that is the score at
        // index 14, plus 1.
        Fight(game, Ranked, static_cast<double>(room.groupInfos[place - 1].score + 1));
        Pass(Week);
        const getRankScene_RecvData next = Room(game);
        EXPECT_EQ(next.rankInfo.lastRank, place);
        EXPECT_EQ(next.rankInfo.levelId, grade);
        EXPECT_GT(CountIn(next.changeResources, Gem), 0);
        // The week is paid with the first look at the new room and not again.
        EXPECT_TRUE(Room(game).changeResources.empty());
    }
    // 103 was reached on the way and pays once. 104 was never reached, and the starting grade has
    // no award to fetch.
    for (const auto& [grade, isPaid] : {std::pair(101, false), {103, true}, {103, false}, {104, false}})
        EXPECT_EQ(game.AskWith("getRankAward", {{"levelId", grade}}).Code == 0, isPaid) << grade;
}

TEST_F(Seasons, TwoPlayersShareARoomAndOnlyRunningFightsCount) {
    Start();
    Client ada = Veteran("ada"), bob = Veteran("bob");
    Fight(ada, Ranked, 9e8);
    Fight(ada, Ranked, 5); // her best counts
    // No fight is running, so even a huge damage is ignored.
    bob.Ask("recordRankDamage", RecordRankDamage_SendData{.damage = 999'999'999});
    EXPECT_EQ(Room(bob).rankInfo.damage, 0);
    const Client::Answer fight = Begin(bob, Ranked);
    // During a fight the damage so far counts at once, before the fight ends.
    bob.Ask("recordRankDamage", RecordRankDamage_SendData{.damage = 800'000'000});
    // The fight was begun as a ranked one. Ending it in the arena fails and leaves it running.
    EXPECT_FALSE(End(bob, Arena, fight, 1e9).flag);
    const auto rows = Room(ada).rankInfo.groupInfos;
    EXPECT_EQ(rows.at(0).playerId, ada.Me.roleId);
    EXPECT_EQ(rows.at(1).playerId, bob.Me.roleId);

    Pass(Week); // what he had done by then has counted, and the rest is not for the new season
    EXPECT_TRUE(End(bob, Ranked, fight, 1e9).needRefresh);
    const auto next = Room(bob).rankInfo;
    // Still second: the 8e8 recorded in time counted, while the 1e9 sent after the week's end
    // would have beaten her 9e8.
    EXPECT_EQ(next.lastRank, 2);
    EXPECT_EQ(next.damage, 0);
}

TEST_F(Seasons, TheArenaRefusesWhatItsWindowsDoNotOffer) {
    Client newcomer = Start();
    newcomer.Login("new");
    EXPECT_NE(newcomer.Ask("attendElement").Code, 0);
    EXPECT_NE(newcomer.Ask("getRankScene").Code, 0);
    Client game = Veteran("ada");
    // No text, broken JSON, an unknown pet and four pets at once.
    for (const char* info : {"", "[", R"({"elementPets":[77]})", R"({"elementPets":[1,2,3,4]})"})
        EXPECT_NE(Begin(game, Arena, info).Code, 0) << info;
    EXPECT_NE(game.Ask("clearElement").Code, 0);
    // Refused before he has any of 1025 and accepted after. The next refusal is then the week's
    // limit, which a new week lifts.
    EXPECT_NE(game.AskWith("buyElementShop", {{"configId", 1}}).Code, 0);
    Give(game, 1025, 1000);
    EXPECT_EQ(game.AskWith("buyElementShop", {{"configId", 1}}).Code, 0);
    EXPECT_NE(game.AskWith("buyElementShop", {{"configId", 1}}).Code, 0);
    Pass(Week);
    EXPECT_EQ(game.AskWith("buyElementShop", {{"configId", 1}}).Code, 0);
}

TEST_F(Seasons, NoComputerMageOutdoesTheHighestGrade) {
    Start();
    Client ada = Veteran("ada");
    const std::int64_t best = ConfigService::GetAll<ElementGradeConfig>().back()->RobotHurtMax;
    // She has not fought yet, so the first place belongs to a computer mage. It must lie above 80%
    // of the highest grade's maximum but not beyond it.
    const std::int64_t first = ada.Get<RankInfo>("attendElement").globalRankData.at(0).score;
    EXPECT_LE(first, best);
    EXPECT_GT(first, best / 10 * 8);
}

TEST_F(Seasons, TheArenasPlacesArePaidByMailOnce) {
    Start();
    Client ada = Veteran("ada"), idle = Veteran("idle");
    // Far beyond what a 64-bit integer can hold, so the score has to be limited and not wrapped
    // around to a low one.
    Fight(ada, Arena, 1e300);
    EXPECT_EQ(ada.Get<RankInfo>("queryGlobalElement").roleInfo.ord, 1);
    const auto idleLists = idle.Get<RankInfo>("attendElement");
    // Entering without a fight gives no place, keeps him off the list and later brings no prize.
    EXPECT_EQ(idleLists.roleInfo.ord, -1);
    EXPECT_EQ(std::ranges::count(idleLists.rankData, idleLists.roleInfo.playerId, &RankData::playerId), 0);
    const auto prizes = [](Client& game, const char* name) {
        game.Login(name);
        return ArenaLetters(game);
    };
    // Three weeks are missed, but only the season she fought in is paid, with one letter for each
    // of its two lists. Another week adds nothing.
    Pass(3 * Week);
    EXPECT_EQ(prizes(ada, "ada"), 2);
    EXPECT_EQ(prizes(idle, "idle"), 0);
    Pass(Week);
    EXPECT_EQ(prizes(ada, "ada"), 2);
}

/// What the clock ends early is paid as it stands then, and the rest at its true end.
TEST_F(Seasons, AClockThatIsWrongForSomeLoginsPaysEachSeasonOnce) {
    Start();
    Client game = Veteran("ada");
    const auto goTo = [&](int days) {
        Options.ClockOffset = days * 86400;
        game = Start();
        game.Login("ada");
    };
    const auto fight = [&](double inArena, double ranked) {
        Fight(game, Arena, inArena);
        Fight(game, Ranked, ranked);
    };
    // Kept now, because the sum at the end needs the element of this season and later logins show
    // another.
    const int season = game.Me.elementInfo->config;
    fight(3e6, 2e6);
    // Going back 20 days ends nothing. Going 20 ahead ends the season and sends two letters; the
    // later jumps must not send them again.
    for (const int wrong : {-20, 20, -2000, 365}) {
        goTo(wrong);
        goTo(0);
        EXPECT_EQ(ArenaLetters(game), wrong == -20 ? 0 : 2) << wrong;
    }
    const getRankScene_RecvData room = Room(game);
    EXPECT_GT(CountIn(room.changeResources, Gem), 0);
    EXPECT_EQ(room.rankInfo.levelId, 101) << "it is still the room of that grade";
    // Much better results in the season that was already paid early, which must still raise its
    // final prizes.
    fight(1e300, 1e12);
    goTo(7);
    // Two letters from the early end and two for what was still owing.
    EXPECT_EQ(ArenaLetters(game), 4);
    EXPECT_EQ(game.Me.rankAward.levelId, 102) << "he has risen";

    std::int64_t won = 0, whole = 0; // gems
    for (const Mail& mail : game.Me.mailList)
        for (const Item3& thing : mail.attachments)
            if (mail.title.find("arena") != std::string::npos && thing.configId == Gem) won += thing.count;
    const auto element = static_cast<std::size_t>(RowOf<ElementSeasonConfig>(season).Element);
    // The best prize of the lowest grade and the first place of the whole server, the latter
    // picked by the season's element.
    for (const int award : {ConfigService::GetAll<ElementGradeConfig>().front()->AwardId.front(),
                            RowOf<ElementRankingConfig>(ElementRankingConfig::ServerPlaces + 1).AwardId.at(element)})
        for (const Amount& thing : ThingsOfAward(award)) whole += thing.Id == Gem ? thing.Count : 0;
    EXPECT_EQ(won, whole) << "as if the first place had been paid at once";
}

TEST_F(Seasons, AWeekThatWasSeenEarlyIsLikeAnyOther) {
    Start();
    Client game = Veteran("ada");
    // Gives the room as it was before the fight, so its grade and gems come from earlier weeks.
    const auto fightInWeek = [&](int week) {
        game = LogInInWeek(week);
        const getRankScene_RecvData room = Room(game);
        Fight(game, Ranked, 1e12);
        return room;
    };
    constexpr int early = 12;
    fightInWeek(0);
    // Seeing week 12 now ends week 0 early. The weeks between are then played in order and must
    // behave as if this had not happened.
    fightInWeek(early);
    for (int week = 0; week <= early + 1; ++week) {
        const getRankScene_RecvData room = fightInWeek(week);
        // A first place each week raises the grade by one until 107: week 3 is played in 104, week
        // 6 and all later ones in 107.
        EXPECT_EQ(room.rankInfo.levelId, std::min(101 + week, 107)) << week;
        // Week 0 has nothing before it, and its own prize was paid on the jump to week 12, so gems
        // begin in week 2.
        EXPECT_EQ(CountIn(room.changeResources, Gem) > 0, week > 1) << week << ", the first was paid early";
    }
}

TEST_F(Seasons, WhoIsSetBackToAnOlderCopyIsPaidForTheRunningWeek) {
    Start();
    Client game = Veteran("ada");
    const auto fight = [&] {
        Fight(game, Arena, 1e9);
        Fight(game, Ranked, 1e9);
    };
    fight();
    // Stopped first, so that the server neither holds the file nor writes its own copy of the
    // player over the change.
    Local.Stop();
    // Takes the season entries out of the saved player, as in a copy from before he had fought.
    // The connection closes at the end of the statement, before the server starts again.
    Database(Folder / "accounts.db")
        .RunScript("UPDATE roles SET player = json_remove(player, '$.always.arena', '$.always.ranked')");
    game = Start();
    game.Login("ada");
    fight();
    Pass(Week);
    game.Login("ada");
    // The fights after the loss are enough for both arena letters and for the rise from 101 to
    // 102.
    EXPECT_EQ(ArenaLetters(game), 2);
    EXPECT_EQ(Room(game).rankInfo.levelId, 102);
}

TEST_F(Seasons, WhoReturnsToAnOldSeasonIsNotPaidForItAgain) {
    Start();
    Client game = Veteran("ada");
    constexpr int weeks = 12;
    // Twelve seasons in a row are fought, so there are many finished ones to return to.
    for (int week = 0; week < weeks; ++week) {
        game = LogInInWeek(week);
        Fight(game, Arena, 1e9);
    }
    game = LogInInWeek(weeks);
    const auto letters = ArenaLetters(game);
    // The oldest week and one shortly before the present. Entering the arena there is allowed, but
    // coming back must bring no new letters.
    for (const int wrong : {0, weeks - 2}) {
        game = LogInInWeek(wrong);
        EXPECT_EQ(game.Ask("attendElement").Code, 0);
        game = LogInInWeek(weeks);
        EXPECT_EQ(ArenaLetters(game), letters) << wrong;
    }
}
} // namespace

} // namespace Morvell::Server
