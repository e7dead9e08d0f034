// What the farm refuses, and how a plot grows.

#include "game/net/records/FarmRecords.h"
#include "game/net/records/FightRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "tests/server/Client.h"

namespace Morvell::Server {

using namespace ServerHelper;

// Asks the farm for plantings, waterings and harvests, and moves the clock with Pass to let crops
// ripen. The constructor logs the farmer in, gives him goods and wins five chapters, so that the
// tests can begin by unlocking plot 1. The helpers reduce an answer to yes or no where the code is
// enough, and hand it back whole where its numbers matter.
class FarmRulesTest : public ServerTest {
protected:
    static constexpr int Gem = 1001, Turnip = 2076, Melon = 2078, TwoHours = 7200, FourHours = 14400;

    FarmRulesTest() : Game(Start()) {
        Game.Login("farmer");
        Game.Ask("test/addItem", TestAddItem_SendData{.items = {{1002, 100, -1}, {Gem, 1000, -1}}});
        // These answers are not checked; if a battle were refused, it would show first in the
        // tests, where Unlock(1) must succeed.
        for (int chapter = 10001; chapter <= 10005; ++chapter) {
            Game.Ask("startFight", StartFight_SendData{.chapterId = chapter});
            Game.AskWith("endFight", {{"fightResult", 1}});
        }
    }
    bool Unlock(int plot) { return Game.Ask("unlockField", FarmUnlock_SendData{.fieldId = plot}).Code == 0; }
    // The record takes the time before the crop, the other way round than this method; both are
    // int, so a swap would compile.
    bool Plant(int plot, int crop, int time, int type = FarmPlant_SendData::Plant) {
        return Game.Ask("plant", FarmPlant_SendData{{}, plot, type, time, crop}).Code == 0;
    }
    Client::Answer Reap() { return Game.Ask("handle", FarmReap_SendData{.fieldId = 1}); }
    Client::Answer Water() { return Game.Ask("watering", FarmWater_SendData()); }

    Client Game;
};

TEST_F(FarmRulesTest, GivesOnlyWhatHasGrown) {
    EXPECT_FALSE(Plant(1, Turnip, TwoHours));
    ASSERT_TRUE(Unlock(1));
    for (const int plot : {1, 2, 3, 0, 99}) EXPECT_FALSE(Unlock(plot)) << plot;
    // The refusals must leave the plot empty, or the planting after them would fail.
    for (const auto& [crop, time] : {std::pair{Melon, TwoHours}, {Gem, TwoHours}, {Turnip, 1}, {Turnip, -TwoHours}})
        EXPECT_FALSE(Plant(1, crop, time)) << crop << " in " << time;
    EXPECT_NE(Water().Code, 0) << "nothing grows";

    ASSERT_TRUE(Plant(1, Turnip, TwoHours));
    EXPECT_FALSE(Plant(1, Turnip, FourHours));
    // This tries the edge: after 7199 seconds nothing can be reaped, after 7200 the crop is ripe.
    Pass(TwoHours - 1);
    EXPECT_NE(Reap().Code, 0);
    Pass(1);
    // A refused stop must not cost the harvest, which the next line still reaps.
    EXPECT_FALSE(Plant(1, Turnip, TwoHours, FarmPlant_SendData::Stop)) << "it has ripened while he was asked";
    EXPECT_EQ(CountIn(Reap().As<FarmReap_RecvData>().changeItems, Turnip), 3);
    EXPECT_NE(Reap().Code, 0);
}

TEST_F(FarmRulesTest, WhatAWrongClockHasSownRipensInTime) {
    ASSERT_TRUE(Unlock(1));
    Pass(365 * 86400);
    ASSERT_TRUE(Plant(1, Turnip, TwoHours));
    // The crop was sown by a clock 365 days ahead. If its time were kept as it was, it would be
    // ripe a year and two hours from now and the harvest below would be refused.
    Pass(-365 * 86400);
    Game.Login("farmer");
    Pass(TwoHours);
    EXPECT_EQ(Reap().Code, 0);
}

TEST_F(FarmRulesTest, HarvestsRaiseThePlotAndWateringsComeBackEachDay) {
    ASSERT_TRUE(Unlock(1));
    std::vector<int> gems;
    for (int left = 2; left >= 0; --left) {
        ASSERT_TRUE(Plant(1, Turnip, FourHours));
        const auto watered = Water().As<FarmWater_RecvData>();
        EXPECT_EQ(watered.leftWateringCount, left);
        gems.push_back(CountIn(watered.changeResources, Gem));
        // This ripens the crop without moving the clock, so all three rounds fall on one day and
        // share its three waterings.
        Game.Ask("addTime", FarmWater_SendData());
        EXPECT_EQ(Reap().Code, 0);
    }
    // The list holds the gems left after each watering, not the prices: the second watering costs
    // 40 and the third 60, together 100.
    EXPECT_EQ(gems, (std::vector{gems[0], gems[0] - 40, gems[0] - 100}));
    // Something has to grow here, or the refusal would not show that the day's waterings are used
    // up.
    ASSERT_TRUE(Plant(1, Turnip, FourHours));
    EXPECT_NE(Water().Code, 0);

    Pass(24 * 3600);
    EXPECT_EQ(Game.Login("farmer").leftWateringCount, 3);
    const FarmInfo plot = Game.Me.petFieldList.at(0);
    EXPECT_EQ(std::tuple(plot.level, plot.exp, plot.plantCount), std::tuple(2, 20, 7));
}

} // namespace Morvell::Server
