// What requests do to a player: by the tables, never below nothing, never twice.

#include "game/config/SharedSettings.h"
#include "game/config/rows/ItemRows.h"
#include "server/core/Database.h"
#include "tests/server/Client.h"

#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/records/DailyRecords.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/PayRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "game/net/records/TaskRecords.h"
#include "server/core/Tables.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// Each test sends requests as a player and compares the replies, or the next login, with numbers
// worked out from the same tables the server uses. Balances in the replies are new totals, not
// differences, so a test reads the old total first and adds to it. Time moves by Pass within a
// run, or by Options.ClockOffset followed by a new Start and login. Refusals come in two forms: an
// answer code such as NotAllowed, or a reply whose own flag, code or empty list says that nothing
// was done.
constexpr int FirstChapter = 10001, SecondChapter = 10002;
constexpr int NotAllowed = static_cast<int>(Code::NotAllowed), TooLittle = static_cast<int>(Code::TooLittle);
} // namespace

// Starts a server and logs "anna" in before the test body runs, so each test begins with a new
// player whose login is already in Game.Me.
class RulesTest : public ServerTest {
protected:
    RulesTest() : Game(Start()) { Game.Login("anna"); }

    /// How many the server would say at a login.
    int Count(int id) {
        // The login refreshes Game.Me, and several tests read Me right after a Count for that
        // reason. An id missing from a list counts as -1, so the larger of the two is the total
        // from whichever list has it: 500 gold gives max(500, -1) = 500.
        Game.Login("anna");
        return std::max(CountIn(Game.Me.resources, id), CountIn(Game.Me.items, id));
    }
    // Quality -1 goes with things that have no quality, such as gold, gems, energy and experience.
    void Add(int id, int count) {
        Game.Get<OnlyAward_RecvData>("test/addItem", TestAddItem_SendData{{}, {{id, count, -1}}});
    }
    void Spend(int id, int count) {
        Game.Get<ConsumeResources_RecvData>("consumeResources", ConsumeResources_SendData{{}, id, count});
    }

    // Tests that change Options put the client of the next Start here and must log in again before
    // asking anything as a player.
    Client Game;
};

TEST_F(RulesTest, AFightCostsEnergyAndOpensTheNextChapter) {
    // Taken from the table, so that the test still holds when the chapter's price is changed.
    const int cost = RowOf<ChapterConfig>(FirstChapter).Use;
    const int energy = Count(Energy);
    const StartFight_SendData first{{}, FirstChapter}, second{{}, SecondChapter};
    EXPECT_EQ(Game.Ask("startFight", second).Code, NotAllowed) << "not open yet";
    const auto start = Game.Get<StartFight_RecvData>("startFight", first);
    EXPECT_EQ(CountIn(start.changeResources, Energy), energy - cost);
    // The fight is remembered by the server, so a login in the middle of it reports it as running.
    EXPECT_EQ(Game.Login("anna").fightState, 1);

    EndFight_Common report;
    report.fightResult = 1;
    report.dropGold = 50, report.dropExp = 10;
    report.dropItems = {{2001, 2}};
    report.dropEquips = {{1, 5002, 0, 1}};
    report.drawConfigId = 10003; // twice the chapter's gold
    // Read after the start and before the end. This logs in once more, and the fight must survive
    // that to be ended below.
    const int gold = Count(Gold);
    const auto end = Game.Get<EndFight_RecvData>("endFight", report);
    EXPECT_TRUE(end.flag);
    EXPECT_EQ(end.chapterId, SecondChapter);
    // The dropped 50 and the doubled turntable gold arrive in one total: with 100 in the table it
    // would be gold + 50 + 200.
    EXPECT_EQ(CountIn(end.changeResources, Gold),
              gold + 50 + 2 * RowOf<ChapterConfig>(FirstChapter).TurntableReward[0]);
    EXPECT_EQ(CountIn(end.changeItems, 2001), 3) << "a new player has one";
    ASSERT_EQ(end.changeEquips.size(), 2u) << "what dropped, and the first victory's staff";
    // The report carries no id for the dropped piece; the server gives it one.
    EXPECT_GT(end.changeEquips[0].id, 0);
    EXPECT_FALSE(Game.Get<EndFight_RecvData>("endFight", report).flag) << "there is no second fight to end";

    ASSERT_EQ(end.chapterAwardIds.size(), 3u);
    // The first of three boxes won with the chapter. Opening it a second time is refused with a
    // code, not with an empty reply.
    const ChapterAward_SendData box{{}, end.chapterAwardIds[0]};
    EXPECT_GT(CountIn(Game.Get<ChapterAward_RecvData>("chapterAward", box).changeResources, Gold), gold);
    EXPECT_EQ(Game.Ask("chapterAward", box).Code, NotAllowed);

    const DropConfig& drops = RowOf<DropConfig>(FirstChapter);
    // Counted afresh, because the fight and the box have changed the gold since it was last read.
    const int before = Count(Gold), left = Count(Energy);
    const auto sweep = Game.Get<QuickFight_RecvData>("quickFight", QuickFight_SendData{{}, FirstChapter, 1});
    // A sweep pays the most gold the drop row allows, for the same energy as a fight.
    EXPECT_EQ(CountIn(sweep.changeResources, Gold), before + drops.CoinMax);
    EXPECT_EQ(CountIn(sweep.changeResources, Energy), left - cost);
    // Winning the first chapter opened the second for fighting, but a sweep needs a victory there.
    EXPECT_EQ(Game.Ask("quickFight", QuickFight_SendData{{}, SecondChapter, 1}).Code, NotAllowed) << "not won yet";

    // Leaves exactly one too little: with a cost of 5 and 30 in hand, 30 - 5 + 1 = 26 are spent
    // and 4 remain. One more energy then makes the same request succeed, which pins the limit to
    // the cost itself.
    Spend(Energy, Count(Energy) - cost + 1);
    EXPECT_EQ(Game.Ask("startFight", first).Code, TooLittle);
    Add(Energy, 1);
    EXPECT_EQ(Game.Ask("startFight", first).Code, 0);
}

TEST_F(RulesTest, AnImpossibleFightIsNotBelieved) {
    const DropConfig& drops = RowOf<DropConfig>(FirstChapter);
    // Each report but the last breaks one rule, so a wrongly accepted one points to the check that
    // failed. The last goes up to the limits and must pass.
    EndFight_Common rich, owing, strange, jewels, precious, wise, laden, fed, heavy, armed, most;
    rich.dropGold = drops.CoinMax + 1;
    wise.dropExp = drops.ExpMax + 1;
    // Items are limited by their sum. With an ItemMax of 10 this is 10 + 11 = 21, one more than
    // twice the maximum, while the accepted report below has exactly 20, pet items included.
    laden.dropItems = {{2001, drops.ItemMax}, {2002, drops.ItemMax + 1}};
    fed.dropPetItems = {{2020, drops.PetItemMax + 1}};
    // Two pieces that start with 2 are too much, though one of them beside a piece that starts
    // with 1 is accepted below.
    heavy.dropEquips = {{2, 5002, 0, 1}, {2, 5002, 0, 1}};
    armed.dropEquips.assign(drops.EquipMax + 1, {0, 5002, 0, 1});
    // A negative count would take things away from the player under the name of a drop.
    owing.dropItems = {{2001, -3}};
    // 1001 stands where the other reports name a piece of equipment.
    strange.dropEquips = {{1, 1001, 0, 1}};
    jewels.dropItems = {{Gem, 1}};
    precious.dropEquips = {{6, 5002, 0, 1}};
    // One start serves all the reports: a refused report must leave the fight running, or the
    // honest one at the end would find nothing to end.
    Game.Get<StartFight_RecvData>("startFight", StartFight_SendData{{}, FirstChapter});
    const int gold = Count(Gold);
    for (const EndFight_Common& report : {rich, owing, strange, jewels, precious, wise, laden, fed, heavy, armed})
        EXPECT_FALSE(Game.Get<EndFight_RecvData>("endFight", report).flag);
    // The refused reports include one with too much gold, so an unchanged total shows that nothing
    // was paid in part.
    EXPECT_EQ(Count(Gold), gold);

    most.dropGold = drops.CoinMax, most.dropExp = drops.ExpMax;
    // Plain items fill what the pet items leave of the common limit: with ItemMax 10 and
    // PetItemMax 4, 16 + 4 = 20.
    most.dropItems = {{2001, 2 * drops.ItemMax - drops.PetItemMax}};
    most.dropPetItems = {{2020, drops.PetItemMax}};
    most.dropEquips = {{2, 5002, 0, 1}, {1, 5002, 0, 1}};
    EXPECT_TRUE(Game.Get<EndFight_RecvData>("endFight", most).flag);
}

TEST_F(RulesTest, ExperienceRaisesTheLevelWhoseAwardsComeOnce) {
    // The rows hold what it takes to leave levels 1 and 2. Their sum and 7 more must end at level
    // 3 with 7 left, so one gift can raise several levels and the rest is kept.
    const int first = RowOf<PlayerExpConfig>(1).NeedExp, second = RowOf<PlayerExpConfig>(2).NeedExp;
    Add(Experience, first + second + 7);
    // Comes before the two checks on Me, which need the login made here.
    EXPECT_EQ(Count(Experience), 7);
    EXPECT_EQ(Game.Me.level, 3);
    EXPECT_TRUE(Game.Me.levelAward);
    EXPECT_FALSE(Game.Get<OnlyAward_RecvData>("receiveLevelAward").changeResources.empty());
    // Asking again is no error; the reply is merely empty.
    EXPECT_TRUE(Game.Get<OnlyAward_RecvData>("receiveLevelAward").changeResources.empty());
    EXPECT_FALSE(Game.Login("anna").levelAward);

    // Close to the largest int, about 2.147 billion, and far enough to run out of rows. The level
    // must stop at the last one.
    Add(Experience, 2'000'000'000);
    EXPECT_EQ(Game.Login("anna").level, ConfigService::GetLast<PlayerExpConfig>()->Id);
}

TEST_F(RulesTest, EnergyComesBackUpToItsMost) {
    // A new player starts with full energy, so this count is also the limit up to which it
    // refills.
    const int most = Count(Energy), interval = SharedSettings::EnergyInterval.Number();
    // Time spent at full energy must not be saved up, or the energy spent next would be back at
    // once.
    Pass(10 * interval);
    Spend(Energy, 3);
    const auto energy = [&] { return Game.Get<updateEnergy_RecvData>("updateEnergy"); };
    EXPECT_EQ(energy().nextEnergySeconds, Engine::Time::UtcSeconds() + interval) << "counted from the first one spent";
    // One second short of the interval gives nothing, and the second after it gives exactly one.
    Pass(interval - 1);
    EXPECT_EQ(energy().energy, most - 3);
    Pass(1);
    EXPECT_EQ(energy().energy, most - 2);
    // Far more than the two still missing, to show that refilling stops at the limit.
    Pass(100 * interval);
    EXPECT_EQ(energy().energy, most);

    const BuyEnergyConfig& offer = RowOf<BuyEnergyConfig>(1000);
    Add(Gem, 1000);
    const int gems = Count(Gem);
    const BuyEnergy_SenData buy{{}, true};
    const auto bought = Game.Get<BuyEnergy_RecvData>("buyEnergy", buy);
    // Bought energy may go above the limit that waiting cannot pass.
    EXPECT_EQ(CountIn(bought.changeResources, Energy), most + offer.GetEnrgy);
    EXPECT_EQ(CountIn(bought.changeResources, Gem), gems - Price(offer.Price[0]).Count);
    EXPECT_EQ(bought.remainCount, offer.BuyCount - 1);
    // Starts at 1 because one purchase is already made: with a BuyCount of 5, four more use up the
    // day.
    for (int i = 1; i < offer.BuyCount; ++i) Game.Get<BuyEnergy_RecvData>("buyEnergy", buy);
    EXPECT_EQ(Game.Ask("buyEnergy", buy).Code, NotAllowed);
    Pass(86400);
    // A request sent before the day's first login must not use up that login's mark.
    Game.Ask("updateEnergy");
    EXPECT_TRUE(Game.Login("anna").dayFirstLogin) << "a new day, whatever was asked first";
    EXPECT_TRUE(Game.Login("anna").dayFirstLogin) << "the last reply may have been lost";
    // Any number of logins may report the new day. A later request is what shows that the player
    // got the reply, and it ends the mark.
    Game.Ask("heartBeat");
    EXPECT_FALSE(Game.Login("anna").dayFirstLogin);
    EXPECT_EQ(Game.Get<AcrossDay__RecvData>("acrossDay").remaintEnergyBuyCount, offer.BuyCount);
}

TEST_F(RulesTest, GoldGathersWhileThePlayerIsAway) {
    const auto rates = RowOf<ChapterConfig>(FirstChapter).earningsAwards1;
    const int gold = Count(Gold);
    Pass(100 * 86400);
    // The rate is per minute. A hundred days away are paid only up to the hours in the settings:
    // with 8 hours and a rate of 10 that is 8 * 60 * 10 = 4800.
    const int most = SharedSettings::MostHoursOfEarnings.Number() * 60 * rates[0];
    // Showing takes nothing, so the same amount can still be fetched by the next request.
    EXPECT_EQ(Game.Get<ShowEarning_RecvData>("showEarning", GetEarning_SendData{}).items[0].count, most);
    const auto earned = Game.Get<GetEarning_RecvData>("getEarning", GetEarning_SendData{});
    EXPECT_EQ(CountIn(earned.changeResources, Gold), gold + most);
    EXPECT_EQ(earned.lastEarningTime, Engine::Time::UtcSeconds());
    // No time has passed since the last claim, so there is nothing to pay.
    EXPECT_TRUE(Game.Get<GetEarning_RecvData>("getEarning", GetEarning_SendData{}).changeResources.empty());

    const GetEarning_SendData fast{{}, true, false}, fastByAd{{}, true, true};
    const int gems = Count(Gem);
    // -1 means that gems are not among the changed resources.
    EXPECT_EQ(CountIn(Game.Get<GetEarning_RecvData>("getEarning", fast).changeResources, Gem), -1)
        << "the first is free";
    // The second quick claim costs 30 gems. The one for an advertisement has its own allowance,
    // which a single claim uses up.
    EXPECT_EQ(CountIn(Game.Get<GetEarning_RecvData>("getEarning", fast).changeResources, Gem), gems - 30);
    EXPECT_EQ(Game.Ask("getEarning", fastByAd).Code, 0);
    EXPECT_EQ(Game.Ask("getEarning", fastByAd).Code, NotAllowed);

    // The clock goes back ten hours and then forward again, so those hours run twice. Neither
    // login may be paid for them.
    for (const int hours : {-10, 0}) {
        Options.ClockOffset = hours * 3600;
        Game = Start();
        Game.Login("anna");
        EXPECT_TRUE(Game.Get<GetEarning_RecvData>("getEarning", GetEarning_SendData{}).changeResources.empty())
            << "the same hours again";
    }

    Options.ClockOffset = -50 * 86400; // a clock that was wrong is put right
    Game = Start();
    Game.Login("anna");
    // The last claim now lies far in the future. Earnings must not wait until the clock reaches it
    // again: one hour gives 60 minutes at the usual rate.
    Pass(3600);
    EXPECT_EQ(Game.Get<ShowEarning_RecvData>("showEarning", GetEarning_SendData{}).items.at(0).count, 60 * rates[0]);
}

TEST_F(RulesTest, EachDayIsClaimedOnceAndAMissedOneCosts) {
    // Asks for the free claim of a day. The paid claim of a missed day is written out below with
    // type 1.
    const auto claim = [](int day) { return GetSignInAward_SendData{{}, 1, false, day}; };
    const int today = 14; // the 15th, counted from 0
    const int gems = Count(Gem);
    EXPECT_EQ(Game.Get<GetSignInAward_RecvData>("getSignInAward", claim(today)).signInAwardList, std::vector{today});
    EXPECT_EQ(Game.Ask("getSignInAward", claim(today)).Code, NotAllowed);
    EXPECT_EQ(Game.Ask("getSignInAward", claim(today + 1)).Code, NotAllowed);
    EXPECT_EQ(Game.Ask("getSignInAward", claim(-1)).Code, NotAllowed) << "the month's award needs more days";
    EXPECT_EQ(Game.Ask("getSignInAward", claim(today - 1)).Code, NotAllowed) << "a free claim that midnight overtook";
    // The first of the month was missed, and claiming it late costs 20 gems. The refused free
    // claims before it have cost nothing, as the total shows.
    const auto late = Game.Get<GetSignInAward_RecvData>("getSignInAward", GetSignInAward_SendData{.day = 0, .type = 1});
    EXPECT_EQ(CountIn(late.changeResources1, Gem), gems - 20);
    // From the 15th of January to the 4th of February, so the list of claimed days has to start
    // empty.
    Pass(20 * 86400);
    EXPECT_TRUE(Game.Get<AcrossDay__RecvData>("acrossDay").signInItemP.signInInfo.empty()) << "a new month";
}

TEST_F(RulesTest, EnergyGiftsHaveTheirHours) {
    const ConfigId_SendData month{{}, 1};
    EXPECT_EQ(Game.Ask("getSignInEnergy", month).Code, NotAllowed) << "at eight there is none";
    // From eight to noon, where the first of the two gifts is open. The reply marks that one as
    // taken and the other as not, and the same hour gives no second gift.
    Pass(4 * 3600);
    EXPECT_EQ(Game.Get<GetSignInEnergy_RecvData>("getSignInEnergy", month).energy, (std::vector{1, 0}));
    EXPECT_EQ(Game.Ask("getSignInEnergy", month).Code, NotAllowed);
}

TEST_F(RulesTest, TalentsAreLearnedInOrder) {
    const int gold = Count(Gold);
    const TalentLevelUp_SendData first{{}, 1}, second{{}, 2}, third{{}, 3};
    // The first talent has to come before the second. The refusal must cost no gold, since the
    // next line expects exactly 300 less than at the start.
    EXPECT_EQ(Game.Ask("talentLevelUp", second).Code, NotAllowed);
    EXPECT_EQ(CountIn(Game.Get<TalentLevelUp_RecvData>("talentLevelUp", first).changeResources, Gold), gold - 300);
    EXPECT_EQ(Game.Ask("talentLevelUp", first).Code, NotAllowed);
    EXPECT_EQ(Game.Ask("talentLevelUp", second).Code, 0);
    EXPECT_EQ(Game.Ask("talentLevelUp", third).Code, NotAllowed) << "needs level 2";
}

TEST_F(RulesTest, ATaskGivesItsAwardOnce) {
    // Taken from the table, and the test relies on it being a task that needs the first chapter
    // won.
    const int task = ConfigService::GetAll<TaskConfig>().front()->Id;
    const TaskAward_SendData award{{}, task};
    EXPECT_EQ(Game.Ask("taskAward", award).Code, NotAllowed);
    // The state 1 is the game's claim that the task is done. The server stores it but still checks
    // what it knows itself.
    const Task_SendData done{{}, {{task, 1, 1}}};
    Game.Ask("updateTask", done);
    EXPECT_EQ(Game.Ask("taskAward", award).Code, NotAllowed) << "the first chapter is not won yet";
    Game.Ask("startFight", StartFight_SendData{{}, FirstChapter});
    // Only the result is sent; a report without drops is enough for a victory.
    Game.AskWith("endFight", {{"fightResult", 1}});
    EXPECT_FALSE(Game.Get<TaskAward_RecvData>("taskAward", award).changeResources.empty());
    // A late report of "done" must not turn the fetched award, state 2, back into one that can be
    // fetched.
    Game.Ask("updateTask", done);
    EXPECT_EQ(Game.Ask("taskAward", award).Code, NotAllowed);
    // Repeated reports for one task share a single entry.
    ASSERT_EQ(Game.Login("anna").tasks.size(), 1u);
    EXPECT_EQ(Game.Me.tasks[0].state, 2);
}

TEST_F(RulesTest, ATaskIsNotPaidForTheGamesWordAlone) {
    // In the first round all tasks are called done with a progress one short of their value. In
    // the second the progress is full, but for a level or a chapter the new player has not
    // reached, which the server can see for itself.
    for (const bool hasProgress : {false, true}) {
        for (const TaskConfig* task : ConfigService::GetAll<TaskConfig>()) {
            const bool isKnownHere = task->Type == TaskType::PlayerLevel || task->Type == TaskType::PassChapter;
            // For the other types there is nothing but the reported progress to go by, so a full
            // one would not show a refusal.
            if (hasProgress && !isKnownHere) continue;
            Game.Ask("updateTask", Task_SendData{{}, {{task->Id, 1, hasProgress ? task->Value : task->Value - 1}}});
            EXPECT_EQ(Game.Ask("taskAward", TaskAward_SendData{{}, task->Id}).Code, NotAllowed) << task->Id;
        }
    }
}

TEST_F(RulesTest, ADayThatHasBegunNeverBeginsAgain) {
    // Days are counted from the test's first day, the 15th of January, and not from the last move.
    const auto goTo = [&](int days) {
        Options.ClockOffset = days * 86400;
        Game = Start();
        Game.Login("anna");
    };
    // Days of the month count from 0, so 30 is the 31st of January. February has no such day.
    const GetSignInAward_SendData firstOfMonth{{}, 1, false, 0}, lastOfMonth{{}, 1, false, 30};
    goTo(17); // the first of February
    Game.Get<GetSignInAward_RecvData>("getSignInAward", firstOfMonth);
    // One of the day's free purchases is used, so a day that began again would show one more than
    // this.
    const int adsLeft = Game.Get<BuyEnergy_RecvData>("buyEnergy", BuyEnergy_SenData{}).remainCount;
    const std::int64_t nextDay = Game.Me.nextRefreshTime;
    // The way back and forth is made twice. In the first round the 31st of January is still
    // unclaimed and may be claimed; in the second it is already taken.
    for (const int code : {0, static_cast<int>(NotAllowed)}) {
        goTo(16); // on which he was not here before
        // The first day, the 1st of February and the 31st of January make three, and further
        // visits to them add nothing.
        EXPECT_EQ(Game.Me.loginDays, 3);
        // The next refresh follows the day the clock shows, even though a later day has been
        // played.
        EXPECT_EQ(Game.Me.nextRefreshTime, nextDay - 86400);
        EXPECT_EQ(Game.Ask("getSignInAward", lastOfMonth).Code, code);
        goTo(17);
        EXPECT_EQ(Game.Me.loginDays, 3);
        // Returning to the 1st of February finds it as it was left, with the purchase used and the
        // claim made.
        EXPECT_EQ(Game.Me.remaintEnergyFreeCount, adsLeft);
        EXPECT_EQ(Game.Me.nextRefreshTime, nextDay);
        EXPECT_EQ(Game.Ask("getSignInAward", firstOfMonth).Code, NotAllowed);
        EXPECT_EQ(Game.Ask("getSignInAward", lastOfMonth).Code, NotAllowed);
    }
    // A day not seen before does begin, and gives back the one purchase used.
    goTo(18);
    EXPECT_EQ(Game.Me.remaintEnergyFreeCount, adsLeft + 1);
}

/// The machine began with its clock a year ahead, and the player has played before it was put right.
TEST_F(RulesTest, AClockThatWasWrongCostsNoDay) {
    // Gives the seconds left until the next refresh, which would be about a year if the wrong
    // clock still counted.
    const auto goTo = [&](int days) {
        Options.ClockOffset = days * 86400;
        Game = Start();
        return Game.Login("anna").nextRefreshTime - Engine::Time::UtcSeconds();
    };
    const auto claim = [&](int day) {
        return Game.Ask("getSignInAward", GetSignInAward_SendData{{}, 1, false, day}).Code;
    };
    // Read from the first login, before anything is bought, so it is the full allowance of a day.
    const int adsADay = Game.Me.remaintEnergyFreeCount;
    goTo(365);
    // Uses up something of the wrong year's day, which must not be missing from the true one.
    Game.Get<BuyEnergy_RecvData>("buyEnergy", BuyEnergy_SenData{});
    EXPECT_EQ(claim(14), 0);
    for (const int day : {0, 1}) {
        // Two true days after the clock is put right. The bound is one day for the first and two
        // for the second, far below the 365 that would lock the player out.
        EXPECT_LE(goTo(day), (day + 1) * 86400);
        EXPECT_EQ(Game.Me.remaintEnergyFreeCount, adsADay) << day;
        // The 15th was also claimed in the wrong year, yet the true 15th and 16th can each be
        // claimed, and once only.
        EXPECT_EQ(claim(14 + day), 0) << day;
        EXPECT_EQ(claim(14 + day), NotAllowed) << day;
    }
}

TEST_F(RulesTest, WhatCannotBeGivenRefusesTheWholeRequest) {
    const int gold = Count(Gold);
    // Gold stands before the impossible thing on purpose. A server that gave things one by one
    // would have added 7 gold before refusing, 35 over the five requests.
    for (const Item3& thing : {Item3{424242, 1, -1}, {5999, 1, 0}, {50999, 1, 0}, {5001, 1001, 0}, {Gem, -5, -1}})
        EXPECT_EQ(Game.Ask("test/addItem", TestAddItem_SendData{{}, {{Gold, 7, -1}, thing}}).Code, NotAllowed)
            << thing.configId;
    EXPECT_EQ(Count(Gold), gold);
}

TEST_F(RulesTest, EveryAwardOfTheTablesCanBeGiven) {
    // Turning award ids into gift codes sends all rows of the table through an ordinary request.
    for (const AwardConfig* award : ConfigService::GetAll<AwardConfig>())
        Options.GiftCodes[std::to_string(award->Id)] = award->Id;
    Game = Start();
    int count = 0;
    for (const auto& [code, award] : Options.GiftCodes) {
        // Also true for the very first code, which supplies the login a new client needs. The code
        // serves as the name of a fresh account.
        if (count++ % 20 == 0) Game.Login(code); // small players are quicker
        EXPECT_EQ(Game.Ask("wxCode", WxCode_SendData{{}, code}).Code, 0) << award;
    }
}

TEST_F(RulesTest, EveryChestAndEggOpensAsItArrives) {
    for (const ItemConfig* item : ConfigService::GetAll<ItemConfig>()) {
        // Items without an award do not open.
        if (item->AwardId == 0) continue;
        const Engine::Json thing = {{"configId", item->Id}, {"qualityId", -1}, {"count", 3}};
        const auto reply =
            Game.AskWith("test/addItem", {{"items", Engine::Json::array({thing})}}).As<OnlyAward_RecvData>();
        // Three of a kind must open three times, each giving one piece, and not once for the whole
        // pile.
        EXPECT_EQ(reply.changeEquips.size(), 3u) << item->Icon;
    }
}

TEST_F(RulesTest, AnAccountCannotBeFilledUntilItsLoginIsTooLarge) {
    // Sends up to 600 growing requests and gives the first refusal, or 0 if the server never
    // refused, which fails the comparison.
    const auto fill = [&](const char* name, auto record) {
        for (int i = 0; i < 600; ++i)
            if (const int code = Game.Ask(name, record(i)).Code) return code;
        return 0;
    };
    const auto text = [](int i) { return SaveMapData_Send{{}, std::to_string(i), std::string(50'000, '\1')}; };
    EXPECT_EQ(fill("saveMapData", text), NotAllowed);
    // A full account can still save over an existing entry with something shorter, so the player
    // is not locked out of saving.
    EXPECT_EQ(Game.Ask("saveMapData", SaveMapData_Send{{}, "0", "shorter"}).Code, 0);
    // Each request brings 400 new pairs of type and code, so the counters grow in number and not
    // in value.
    const auto counters = [](int type) {
        Task_SendInfo send;
        for (int code = 0; code < 400; ++code) send.taskCollects.push_back({type, code, 1});
        return send;
    };
    EXPECT_EQ(fill("uploadTaskCollect", counters), NotAllowed);
    EXPECT_EQ(fill("test/addItem", [](int) { return TestAddItem_SendData{{}, {{5001, 1000, 0}}}; }), NotAllowed);
    // Asked after all three have been filled, because the limit is on the whole reply: 4 << 20 is
    // 4,194,304 bytes.
    const Client::Answer login = Game.Ask("login", Login_SendData{.accountId = "anna"});
    EXPECT_EQ(login.Code, 0);
    EXPECT_LT(Engine::CompactJson(login.Data).size(), 4u << 20) << "the game reads no more";
}

TEST_F(RulesTest, OneSeedDrawsTheSamePrizes) {
    // Restarts with the seed and uses a new account each time, so earlier draws of a player cannot
    // explain equal results.
    const auto prizes = [&](std::uint64_t seed, const char* account, bool isChatty) {
        Options.Seed = seed;
        Game = Start();
        Game.Login(account);
        // Enough for twelve starts, none of which is ended; a new start is accepted while another
        // fight is open.
        Add(Energy, 500);
        std::vector<int> drawn;
        for (int i = 0; i < 12; ++i) {
            // Requests that draw nothing must not move the sequence on, or the prizes would depend
            // on how often the game calls.
            if (isChatty) Game.Ask("heartBeat");
            drawn.push_back(Game.Get<StartFight_RecvData>("startFight", StartFight_SendData{{}, FirstChapter}).turnId);
        }
        return drawn;
    };
    const std::vector<int> first = prizes(7, "bert", false);
    EXPECT_EQ(prizes(7, "cleo", true), first);
    EXPECT_NE(prizes(8, "dora", false), first);
}

TEST_F(RulesTest, ADeletedAccountLeavesNothing) {
    // Leaves data, a map and an unpaid order behind, so that the tables searched below had
    // something of his.
    Game.Ask("saveData", CoustomData{{}, "mine"});
    Game.Ask("saveMapData", SaveMapData_Send{{}, "604", "mine"});
    Game.AskWith("readyToPay", {{"payId", "10095"}});
    Game = Start();
    Game.Login("anna");
    EXPECT_EQ(Game.Ask("cancellation").Code, 0);
    // The files are opened after the server has stopped, when it no longer writes to them.
    Local.Stop();
    for (const char* file : {"accounts.db", "accounts.db.good"}) {
        Database accounts(Folder / file);
        // The UNION joins five tables into one list of ids, so a single row left in any of them
        // makes Next() true. The second file must not keep him either.
        EXPECT_FALSE(accounts.Ask("SELECT id FROM roles UNION SELECT role FROM data UNION SELECT role FROM map"
                                  " UNION SELECT role FROM orders UNION SELECT role FROM accounts")
                         .Next());
    }
}

TEST_F(RulesTest, APaidOrderIsDeliveredOnce) {
    const MonthCardConfig& card = RowOf<MonthCardConfig>(1);
    readyToPay_SendData ready;
    // The order is made for the publisher's id of the product, found through the card's own PayID.
    ready.payId = std::to_string(RowOf<ShopId>(card.PayID).CNID);
    const std::string order = Game.Get<readyToPay_RecvData>("readyToPay", ready).code;
    queryToken_SendData query;
    query.buyToken = order;
    const OpenMonthCard_SendData open{{}, card.Id, order};
    EXPECT_FALSE(Game.Get<queryToken_RecvData>("queryToken", query).flag);
    EXPECT_EQ(Game.Ask("openMonthCard", open).Code, NotAllowed) << "not paid";

    // Reports a payment as the publisher would, by a form outside the game's requests, then asks
    // whether the order now counts as paid.
    const auto pay = [&](const std::string& sign) {
        Game.Http().Post("/accounts/orderPaid", httplib::Params{{"order", order}, {"sign", sign}});
        return Game.Get<queryToken_RecvData>("queryToken", query).flag;
    };
    EXPECT_FALSE(pay("only the publisher can sign"));
    EXPECT_TRUE(pay(LoginServer::Sign(order, Secret)));
    // Paid but not yet delivered, so the game can find the order again after losing track of it.
    EXPECT_EQ(Game.Get<lostOrderQuery_RecvData>("lostOrderQuery").lostOrders.at(0).token, order);
    const OpenMonthCard_SendData other{{}, 2, order};
    // The order must remain usable after this refusal, since the right card is opened with it
    // below.
    EXPECT_EQ(Game.Ask("openMonthCard", other).Code, NotAllowed) << "another product";
    const int energy = Count(Energy);
    EXPECT_EQ(Game.Get<OpenMonthCard_RecvData>("openMonthCard", open).endTime,
              Engine::Time::UtcSeconds() + card.ContinueTime);
    EXPECT_EQ(Game.Ask("openMonthCard", open).Code, NotAllowed);
    // Delivery takes the order off the list, so it cannot be offered again.
    EXPECT_TRUE(Game.Get<lostOrderQuery_RecvData>("lostOrderQuery").lostOrders.empty());
    EXPECT_EQ(Count(Energy), energy) << "a higher most is no gift";
    // Me is fresh here because of the Count just above.
    EXPECT_EQ(Game.Me.totalPayUs, RowOf<ShopId>(card.PayID).GPPrice);

    const ConfigId_SendData today{{}, card.Id};
    // The card's award is claimed per day: the second claim is refused and the next day's is
    // accepted.
    EXPECT_EQ(Game.Get<GetMonthCardAward_RecvData>("getMonthCardAward", today).getAwardId, card.GetAwardID);
    EXPECT_EQ(Game.Ask("getMonthCardAward", today).Code, NotAllowed);
    Pass(86400);
    EXPECT_EQ(Game.Ask("getMonthCardAward", today).Code, 0);
}

TEST_F(RulesTest, KeepsWhatTheGameGivesIt) {
    // Quotes, a backslash, an accent and the signs & and = would each be changed by careless JSON
    // or form encoding. The text must come back unaltered at the login.
    Game.Ask("saveData", CoustomData{{}, R"({"FightGuide":true,"x":"é\n&id=1"})"});
    // Written before the newer save but sent after it. The server answers 0 so the game does not
    // repeat it, yet keeps the newer text, as mapData shows below.
    const std::string older = Game.Write(SaveMapData_Send{{}, "604", "{}"});
    Game.Ask("saveMapData", SaveMapData_Send{{}, "604", R"({"a":1})"});
    EXPECT_EQ(Game.Post("saveMapData", older).Code, 0) << "it was overtaken on its way";
    updateNick_SendData nick;
    nick.nick = "梅林";
    // In this reply 2 means changed and 1 means that somebody else has the name.
    EXPECT_EQ(Game.Get<updateNick_RecvData>("updateNick", nick).flag, 2);
    const auto& me = Game.Login("anna");
    EXPECT_EQ(me.data, R"({"FightGuide":true,"x":"é\n&id=1"})");
    // The maps come as one JSON object inside a string, so the quotes of each saved text are
    // escaped once more.
    EXPECT_EQ(me.mapData, R"({"604":"{\"a\":1}"})");
    EXPECT_EQ(me.nick, Engine::ToBase62("梅林"));

    Client other(Local.Address());
    other.Login("bert");
    EXPECT_EQ(other.Get<updateNick_RecvData>("updateNick", nick).flag, 1) << "taken";
    ThridAccountSendData link;
    link.newAccount = "bert";
    // 1 refuses the link while "bert" has a player of his own. Once that one is deleted the link
    // succeeds, and the name leads to anna's player.
    EXPECT_EQ(Game.Get<ThridAccountRecvData>("relevanceAccount", link).result, 1);
    EXPECT_EQ(other.Ask("cancellation").Code, 0);
    EXPECT_EQ(Game.Get<ThridAccountRecvData>("relevanceAccount", link).result, 0);
    EXPECT_EQ(other.Login("bert").roleId, Game.Me.roleId);
}

TEST_F(RulesTest, AGiftCodeWorksOnce) {
    Options.GiftCodes = {{"HELLO", 3900}};
    Game = Start();
    Game.Login("anna");
    const auto use = [&](const char* code) {
        return Game.Get<WxCode_RecvData>("wxCode", WxCode_SendData{{}, code}).code;
    };
    EXPECT_EQ(use("HELLO"), 0);
    // 1004 is for a code already used and 1 for one that does not exist. Both come inside an
    // ordinary reply.
    EXPECT_EQ(use("HELLO"), 1004);
    EXPECT_EQ(use("?"), 1);
}

TEST_F(RulesTest, AttachmentsAreFetchedOnce) {
    Local.SendMail({.title = "Hello", .attachments = {{Gold, 500, -1}}});
    // Count also logs in, which brings the new letter into the mailList read below.
    const int gold = Count(Gold);
    ASSERT_EQ(Game.Me.mailList.size(), 2u) << "after the welcome";
    // 99 belongs to no letter of his. It must neither spoil the request nor appear among the
    // letters handled.
    const MailIds_SendData mail{{}, {Game.Me.mailList[1].id, 99}};
    EXPECT_TRUE(Game.Get<MailIds_RecvData>("delMail", mail).mailIds.empty()) << "something is still in it";
    EXPECT_EQ(CountIn(Game.Get<MailAward_RecvData>("mailAward", mail).changeResources, Gold), gold + 500);
    EXPECT_TRUE(Game.Get<MailAward_RecvData>("mailAward", mail).mailIds.empty());
    // With the attachment fetched the letter can go, and the one left afterwards is the welcome.
    EXPECT_EQ(Game.Get<MailIds_RecvData>("delMail", mail).mailIds.size(), 1u);
    EXPECT_EQ(Game.Get<GetNewMail_RecvData>("getNewMail").mailList.size(), 1u);
}

} // namespace Morvell::Server
