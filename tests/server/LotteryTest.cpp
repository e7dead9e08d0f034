// The slot machine, the wishing well, the war souls' boxes and the holiday's sign-in on the server: what they refuse,
// and what they remember.

#include "game/config/ConfigService.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/LotteryRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "game/net/records/WarSoulRecords.h"
#include "tests/server/Client.h"

#include <set>

namespace Morvell::Server {

using namespace ServerHelper;

// Plays the games of chance and the holiday's sign-in through requests, and moves the clock with
// Pass to reach the days on which they are open. Each test starts with a new server and the player
// anna, adds what she needs and then checks refusals and rewards. The numbers of days passed count
// from the test's starting date, so a change of that date or of the opening days upsets them.
class LotteryTest : public ServerTest {
protected:
    static constexpr int Ticket = 2170, Coin = 2172, Day = 86400;
    LotteryTest() : Game(Start()) { Game.Login("anna"); }
    void Add(int id, int count) {
        Game.Get<OnlyAward_RecvData>("test/addItem", TestAddItem_SendData{{}, {{id, count, -1}}});
    }
    // The request is really sent: where no refusal is expected, this call is also the step that
    // draws, claims or starts a battle.
    template <class Record> bool Refuses(const char* name, const Record& record) {
        return Game.Ask(name, record).Code != 0;
    }
    Client Game;
};

TEST_F(LotteryTest, TheMachineChecksLevelCoinsCountAndTasks) {
    Add(Coin, 10);
    EXPECT_TRUE(Refuses("raffle", raffle_SendData{{}, 1})) << "his level is too low";
    Add(Experience, 30'000);
    // Ten coins are there, so 2 is refused for the count itself and not for want of coins.
    for (const int count : {-1, 0, 2, 11}) EXPECT_TRUE(Refuses("raffle", raffle_SendData{{}, count})) << count;
    EXPECT_TRUE(Refuses("raffleAward", raffleAward_SendData{{}, 1, 1}));
    // This spends the coins, which is why the same request fails on the next line.
    EXPECT_EQ(Game.Get<raffle_RecvData>("raffle", raffle_SendData{{}, 10}).raffleIds.size(), 10u);
    EXPECT_TRUE(Refuses("raffle", raffle_SendData{{}, 10}));
    // A wrong option must not use up the gift, which is claimed with option 1 just after.
    for (const int option : {0, 2}) EXPECT_TRUE(Refuses("raffleAward", raffleAward_SendData{{}, 1, option}));
    EXPECT_FALSE(Refuses("raffleAward", raffleAward_SendData{{}, 1, 1}));
    EXPECT_TRUE(Refuses("raffleAward", raffleAward_SendData{{}, 1, 1}));
    EXPECT_EQ(Game.Login("anna").raffleInfoPList.raffleInfoList.at(0).state, 1);

    // With new coins in hand, the refusal a week later can only come from the closed machine.
    Add(Coin, 10);
    Pass(7 * Day);
    EXPECT_TRUE(Refuses("raffle", raffle_SendData{{}, 1})) << "it is closed";
    Pass(7 * Day);
    // State 1 stood for the gift taken in the first round; in the next round it is 0 again.
    EXPECT_EQ(Game.Login("anna").raffleInfoPList.raffleInfoList.at(0).state, 0);
}

TEST_F(LotteryTest, TheWellGivesEachRewardOnceUntilItIsEmpty) {
    Add(Experience, 30'000);
    // The tickets come before the first wish, so that it is refused for the closed well and not
    // for want of them.
    Add(Ticket, 200);
    EXPECT_TRUE(Refuses("wish", wish_SendData{{}, 0})) << "it is closed";
    Pass(3 * Day);
    for (const int choice : {-1, 4}) EXPECT_TRUE(Refuses("wish", wish_SendData{{}, choice}));
    EXPECT_TRUE(Refuses("wishTaskAward", WishTask_SendData{{}, 1}));
    std::set<int> won;
    // atLevel counts the wishes made on the current level. The loop ends after ten wishes on level
    // 5, when the well must be empty.
    for (int level = 1, atLevel = 0; level < 5 || atLevel < 10;) {
        // Only the level's first choice counts.
        const auto wish = Game.Get<wish_RecvData>("wish", wish_SendData{{}, atLevel++ == 0 ? 0 : 1});
        // A reward that comes a second time is not inserted again, which ends the test.
        ASSERT_TRUE(won.insert(wish.wishId).second);
        // Ids ending in 50 mark the reward the player chose. It has to be the 1005 of choice 0,
        // though later wishes send 1, and may come with the third wish of a level at the earliest.
        const bool isChoice = wish.wishId % 100 == 50;
        EXPECT_TRUE(!isChoice || (wish.awardItem.configId == 1005 && atLevel >= 3));
        EXPECT_EQ(wish.wishLevel, std::min(5, level + isChoice));
        // exchange stores the new level and returns the old one. If the choice comes with the
        // third wish on level 2, the level becomes 3 and atLevel goes from 3 to 0; on level 5 it
        // counts on, as there is no higher level.
        if (std::exchange(level, wish.wishLevel) != wish.wishLevel) atLevel = 0;
    }
    EXPECT_TRUE(Refuses("wish", wish_SendData{{}, 0}));
    EXPECT_FALSE(Refuses("wishTaskAward", WishTask_SendData{{}, 1}));
    EXPECT_TRUE(Refuses("wishTaskAward", WishTask_SendData{{}, 1}));
    Pass(14 * Day);
    EXPECT_EQ(Game.Login("anna").wishInfo.wishLevel, 1);
}

TEST_F(LotteryTest, BattlesInHisLastTwoChaptersBringCoinsOncePastHalfOfTheirLevels) {
    Add(Experience, 30'000);
    // Gives the coins that one battle brings, as the difference of two totals, the first of them
    // taken before the battle starts.
    const auto coinsAfter = [&](int chapter, int result, int level) {
        const auto coins = [&] { return Game.Get<getRaffleInfo_RecvData>("getRaffleInfo", {}).fightCoin; };
        const int before = coins();
        EXPECT_FALSE(Refuses("startFight", StartFight_SendData{{}, chapter}));
        Game.AskWith("endFight", {{"fightResult", result}, {"leveIdx", level}});
        return coins() - before;
    };
    EXPECT_EQ(coinsAfter(10001, 1, 10), 2);
    EXPECT_EQ(coinsAfter(10002, 1, 12), 2);
    EXPECT_EQ(coinsAfter(10003, 0, 6), 0) << "half of twelve is reached, but not done";
    // To reach level 7 means that six of the twelve are done, which is enough even in a lost
    // battle.
    EXPECT_EQ(coinsAfter(10003, 0, 7), 2);
    // With 10003 begun, 10002 is the last but one and still pays; 10001 has dropped out.
    EXPECT_EQ(coinsAfter(10002, 1, 12), 2);
    EXPECT_EQ(coinsAfter(10001, 1, 10), 0) << "nobody shall have to play it again";
}

TEST_F(LotteryTest, AWeekOfBattlesReachesEveryGiftOfTheWellAndOfTheMachine) {
    const auto fightForAWeek = [&] { // twice a day, on the energy that comes by itself
        for (int visit = 0; visit < 14; ++visit) {
            Pass(Day / 2);
            for (int battle = 0; battle < 6; ++battle) {
                // ASSERT leaves just this lambda and not the test. It fails if the energy regained
                // in half a day does not last for six battles.
                ASSERT_FALSE(Refuses("startFight", StartFight_SendData{{}, 10001}));
                Game.AskWith("endFight", {{"fightResult", 0}, {"leveIdx", 7}});
            }
        }
    };
    Add(Experience, 30'000);
    // The first visit passes another half day, so the week's 14 visits start three days in, when
    // the well is open.
    Pass(2.5 * Day); // the evening before the well opens
    fightForAWeek();
    // Wishes until one is refused; then the tickets or the rewards have run out, and the boxes of
    // the table must be within reach.
    while (!Refuses("wish", wish_SendData{{}, 0})) {}
    for (const WishTaskConfig* box : ConfigService::GetAll<WishTaskConfig>())
        EXPECT_FALSE(Refuses("wishTaskAward", WishTask_SendData{{}, box->Id})) << box->WishTime;
    fightForAWeek();
    // Up to nine coins may stay unused, so the gifts have to be reached with draws of ten alone.
    while (!Refuses("raffle", raffle_SendData{{}, 10})) {}
    for (const RaffleConfig* gift : ConfigService::GetAll<RaffleConfig>())
        EXPECT_FALSE(Refuses("raffleAward", raffleAward_SendData{{}, gift->Id, 1})) << gift->RaffleTime;
}

TEST_F(LotteryTest, AHolidayDayPaysOnceInEachHoliday) {
    const SpringSign_Send first{{}, 1}, second{{}, 2, {{1, 2}}};
    EXPECT_TRUE(Refuses("getSpringSignIn", first)) << "none is on";
    Pass(6 * Day);
    EXPECT_TRUE(Refuses("getSpringSignIn", second));
    EXPECT_FALSE(Refuses("getSpringSignIn", first));
    Pass(Day);
    EXPECT_TRUE(Refuses("getSpringSignIn", first));
    // The refusal must not use up the day: the same day with a choice is accepted next.
    EXPECT_TRUE(Refuses("getSpringSignIn", SpringSign_Send{{}, 2})) << "nothing is chosen";
    EXPECT_FALSE(Refuses("getSpringSignIn", second));
    // This leads into another holiday, where the sign-in starts again at day 1.
    Pass(27 * Day);
    EXPECT_EQ(Game.Login("anna").springSignInItemP.signInDay, 1);
    EXPECT_FALSE(Refuses("getSpringSignIn", first));
}

TEST_F(LotteryTest, TheTimedSoulBoxHasItsDaysItsSoulAndCountsOfItsOwn) {
    constexpr int key = 1030, nyx = 2310, lastingBox = 72001, timedBox = 72002, chapters = 10;
    Add(Energy, 500), Add(key, 80);
    for (int chapter = 1; chapter <= chapters; ++chapter) {
        ASSERT_FALSE(Refuses("startFight", StartFight_SendData{{}, 10000 + chapter}));
        Game.AskWith("endFight", {{"fightResult", 1}});
    }
    const auto drawTen = [&] { return Game.Get<astrology_RecvData>("astrology", astrology_SendData{.count = 10}); };
    const auto shown = [&] { return Game.Login("anna").warSpiritInfo; };
    EXPECT_EQ(drawTen().boxId, lastingBox);
    // This draw and this award are what the lasting box must still show at the end.
    EXPECT_FALSE(Refuses("astrologyAward", astrologyAward_SendData{.configId = 1}));

    Pass(3 * Day); // to a Monday
    const WarSpiritInfo timed = shown();
    EXPECT_EQ(timed.boxId, timedBox);
    // The time is in seconds, so a multiple of a day is midnight in UTC.
    EXPECT_EQ(timed.endTime % Day, 0);
    EXPECT_EQ(timed.astrologyCount + timed.astrologyAward, 0);
    bool isNyxAwake = false;
    for (int tens = 1; tens <= 6; ++tens) {
        const astrology_RecvData drawn = drawTen();
        EXPECT_EQ(drawn.count, 10 * tens);
        // Within sixty draws the soul itself has to come, which shows as ten pieces in one item.
        for (const Item3& item : drawn.items) isNyxAwake |= item.configId == nyx && item.count == 10;
    }
    EXPECT_TRUE(isNyxAwake);

    Pass(4 * Day);
    const WarSpiritInfo lasting = shown();
    EXPECT_EQ(lasting.boxId, lastingBox);
    EXPECT_EQ(lasting.endTime, -1);
    // The sixty draws from the timed box are not added here; the ten from before are still
    // counted.
    EXPECT_EQ(lasting.astrologyCount, 10);
    EXPECT_EQ(lasting.astrologyAward, 1);
}

} // namespace Morvell::Server
