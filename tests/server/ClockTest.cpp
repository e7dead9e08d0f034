// What the player has when the clock was wrong for some logins, as after an empty battery.

#include "game/net/records/ActivityFightRecords.h"
#include "game/net/records/GiftRecords.h"
#include "game/net/records/TaskRecords.h"
#include "tests/server/Paying.h"

namespace Morvell::Server {

namespace {
using namespace ServerHelper;

// Logs one player in again and again with the clock set to wrong days or zones, then back to the
// right day, and compares what he has. GoTo sets the clock, starts the server, logs in and
// replaces Game; Live uses up the offers of that day, and Shown turns the last login's record into
// comparable JSON. What one login leaves to the next must therefore have been kept by the server,
// not by the client.
class ClockTest : public ServerTest {
protected:
    // The offset counts from the right clock and not from the last call, so GoTo(0) leads back
    // from wherever the clock was.
    void GoTo(int days) {
        Options.ClockOffset = std::int64_t(days) * 86400;
        Game = Start();
        Game.Login("anna");
        Game.Ask("heartBeat");
    }
    // Card 1 is paid with an order for row 10095, card 2 with one for 10096.
    bool BuyMonthCard(int card) {
        const std::string order = PaidOrder(Game, 10094 + card);
        return Game.AskWith("openMonthCard", {{"configId", card}, {"buyToken", order}}).Code == 0;
    }
    void Give(int id, int count, int quality) {
        Game.AskWith("test/addItem", {{"items", {{{"configId", id}, {"count", count}, {"qualityId", quality}}}}});
    }
    /// He takes what a day, a week, a month and the running events offer, as far as it is left.
    void Live() {
        constexpr int forAdvert = 2;
        // The answers are dropped, since a refusal is normal for what was taken before; the
        // comparison of Shown decides.
        const auto ask = [&](const char* name, Engine::Json members) { Game.AskWith(name, std::move(members)); };
        ask("openSeniorWar", {{"buyToken", PaidOrder(Game, 10098)}});
        ask("getMonthCardAward", {{"configId", 1}});
        for (const int pack : {101, 201, 301}) Game.Ask("buyGift", BuyGift_SendData{{}, forAdvert, pack, 1, ""});
        for (const int task : {311003, 314003}) Game.Ask("updateTask", Task_SendData{{}, {{task, 1, 100'000}}});
        ask("taskAward", {{"taskConfigId", 311003}});
        ask("carnivalTask", {{"taskConfigId", 314003}});
        // The 300 may pile up with further calls, as Shown leaves out resources and items.
        Give(1025, 300, -1);
        ask("buyElementShop", {{"configId", 1}});
        for (const int day : {0, 14}) ask("getSignInAward", {{"signInId", 1}, {"day", day}});
        ask("buyEnergy", {{"isBuy", false}});
        ask("getEarning", {{"fast", true}, {"ad", true}});
    }
    /// All that he is shown, but for what a login changes and what he owns.
    Engine::Json Shown() {
        // Fields not named in the list below are compared, so a new field that a login may change
        // has to be added there.
        Engine::Json shown = Engine::ToJson(Game.Me);
        for (const char* name :
             {"tokenId", "loginDays", "resources", "items", "equips", "petInfo", "level", "levelAward",
              "lastEarningTime", "nextEnergySeconds", "rechargeLogin", "totalPayUs", "totalPayCn", "notices"})
            shown.erase(name);
        shown["carnivalInfo"].erase("carnivalLogDay");
        return shown;
    }
    Client Game = Start();
};
} // namespace

TEST_F(ClockTest, NothingIsLostAndNothingComesTwice) {
    GoTo(0);
    Give(50004, 1, 2); // a pet, for which there are offers
    EXPECT_TRUE(BuyMonthCard(1));
    Live();
    // A fresh login after Live makes "before" the same kind of record as those compared with it
    // later.
    GoTo(0);
    const Engine::Json before = Shown();
    int days = Game.Me.loginDays;
    constexpr int sameMonth = 14;
    const std::vector<std::vector<int>> logins{
        {-1},   {1},     {-2},   {2},          {-20},           {20},          {-365},
        {365},  {-2556}, {2556}, {30, 60, 90}, {-30, -60, -90}, {400, -400, 7}};
    for (const std::vector<int>& wrong : logins) {
        SCOPED_TRACE(testing::PrintToString(wrong));
        for (const int day : wrong) {
            GoTo(day);
            // Up to 14 days off he just logs in; further off he also takes what is offered. {400,
            // -400, 7} thus lives twice and only logs in at day 7.
            if (std::abs(day) > sameMonth) Live();
        }
        GoTo(0);
        EXPECT_TRUE(Shown() == before) << Engine::Json::diff(before, Shown());
        // A wrong day adds one login day and the return to the right day adds none: {30, 60, 90}
        // adds three.
        EXPECT_EQ(Game.Me.loginDays, days += static_cast<int>(wrong.size()));
    }
}

// The zones tried lie at most 23 hours apart, from -11 to 12, so at one moment they show no more
// than two dates, however often they take turns.
TEST_F(ClockTest, OtherZonesBringNoFurtherDays) {
    GoTo(0);
    for (const int zone : {9, -8, 9, -8, 12, -11, 12, -11, 0}) {
        Options.ZoneHours = zone;
        GoTo(0);
        EXPECT_LE(Game.Me.loginDays, 2) << zone;
        EXPECT_GT(Game.Me.nextRefreshTime, Engine::Time::UtcSeconds()) << zone;
    }
}

TEST_F(ClockTest, WhatWasBoughtForAMonthLastsAMonth) {
    const struct {
        int Card, Right, Wrong;
    } purchases[] = {{1, 0, -20}, {2, 0, -2556}, {1, 56, 28}}; // at last it has run out, but seems to run
    // The rows share one player and build on each other. Card 1 from the first row ends on day 30,
    // so on the wrong day 28 it still seems to run, but by the right day 56 it is over; the new
    // month must end on day 86.
    for (const auto& [card, right, wrong] : purchases) {
        GoTo(right);
        GoTo(wrong);
        EXPECT_TRUE(BuyMonthCard(card));
        GoTo(right);
        EXPECT_NEAR(Game.Me.monthCardItem.at(card - 1).endTime, Engine::Time::UtcSeconds() + (right + 30) * 86400, 10)
            << wrong;
    }
}
} // namespace Morvell::Server
