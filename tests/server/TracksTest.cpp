// What the server gives and refuses of the paid tracks and the pass.

#include "game/net/records/FightRecords.h"
#include "game/net/records/PassRecords.h"
#include "game/net/records/PayRecords.h"
#include "game/net/records/SlotRecords.h"
#include "game/net/records/TrackRecords.h"
#include "tests/server/Paying.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
class TracksTest : public ServerTest {
protected:
    static constexpr int PassExp = 1023, PassProduct = 10098;
    static constexpr double Day = 86400;
    TracksTest() { Game.Login("anna"); }

    void Give(int id, int count) {
        const Engine::Json item = {{"configId", id}, {"qualityId", -1}, {"count", count}};
        ASSERT_EQ(Game.AskWith("test/addItem", {{"items", Engine::Json::array({item})}}).Code, 0);
    }
    int Gems() { return CountIn(Game.Login("anna").resources, Gem); }
    EndFight_RecvData Win(int chapter) {
        Give(Energy, 10);
        EXPECT_EQ(Game.Ask("startFight", StartFight_SendData{.chapterId = chapter}).Code, 0);
        return Game.AskWith("endFight", {{"fightResult", 1}}).As<EndFight_RecvData>();
    }
    bool Takes(const char* request, Engine::Json members) { return Game.AskWith(request, members).Code == 0; }
    bool ClaimsOfPass(int level, int line) { return Takes("getWarAwards", {{"warLevel", level}, {"warType", line}}); }
    bool ClaimsOfPlan(const char* request, int row, int choice = 0) {
        return Game.Ask(request, ReceivePayAward__SendData{{}, {row}, {{2, choice}}}).Code == 0;
    }
    /// Goes on by days, as far as an event's round.
    template <class IsOn> void WaitFor(IsOn isOn) {
        for (int day = 0; day < 28 && !isOn(Game.Login("anna")); ++day) Pass(Day);
        ASSERT_TRUE(isOn(Game.Me));
    }

    Client Game = Start();
};
} // namespace

TEST_F(TracksTest, ChapterTiersAreBoughtInOrderAndPayOnce) {
    constexpr int firstTier = 10086, secondTier = 10087;
    const auto buys = [&](const std::string& order) { return Takes("buyGradeChapter", {{"payToaken", order}}); };
    const auto claims = [&](std::vector<int> rows) {
        return Takes("receiveGradeChapterAward", {{"awardConfigIds", rows}});
    };
    Win(10001);
    EXPECT_FALSE(claims({101})) << "not bought";
    const std::string first = PaidOrder(Game, firstTier), second = PaidOrder(Game, secondTier);
    for (const std::string& bad : {UnpaidOrder(Game, firstTier), second, std::string()}) EXPECT_FALSE(buys(bad));
    EXPECT_TRUE(buys(first));
    EXPECT_FALSE(buys(second)) << "the first tier is not used up";

    const int gems = Gems();
    for (const std::vector<int>& bad : {std::vector{102}, {201}, {101, 101}, {101, 7}}) EXPECT_FALSE(claims(bad));
    EXPECT_TRUE(claims({101}));
    EXPECT_FALSE(claims({101}));
    EXPECT_EQ(Gems(), gems + 100);

    for (int chapter = 2; chapter <= 8; ++chapter) Win(10000 + chapter), claims({100 + chapter});
    EXPECT_TRUE(buys(second));
    EXPECT_EQ(Game.Login("anna").gradeChapterLevel, 2);
}

TEST_F(TracksTest, TheLevelFundPaysReachedLevelsOnce) {
    const auto buys = [&](int fund, int product) {
        return Takes("getFundAward", {{"configId", fund}, {"buyType", 1}, {"buyToken", PaidOrder(Game, product)}});
    };
    const auto claims = [&](int fund, int level) {
        return Takes("getFundAward", {{"configId", fund}, {"targetLevel", level}});
    };
    while (Game.Login("anna").level < 5) Give(Experience, 100);
    EXPECT_FALSE(claims(59901, 5));
    EXPECT_FALSE(buys(59902, 10090));
    EXPECT_TRUE(buys(59901, 10089));
    EXPECT_FALSE(buys(59901, 10089));
    EXPECT_FALSE(buys(59902, 10090));
    for (const int level : {4, 10, 30}) EXPECT_FALSE(claims(59901, level)) << level;
    EXPECT_TRUE(claims(59901, 5));
    EXPECT_FALSE(claims(59901, 5));
    EXPECT_EQ(Game.Login("anna").fundItem.awardIdList, std::vector{5});
}

TEST_F(TracksTest, ThePayPlansMonthBeginsAgainAndItsTotalStays) {
    EXPECT_FALSE(ClaimsOfPlan("receiveTotalAward", 1));
    ASSERT_TRUE(Takes("openSeniorWar", {{"buyToken", PaidOrder(Game, PassProduct)}})); // $9.99
    EXPECT_FALSE(ClaimsOfPlan("receiveTotalAward", 3, 1)) << "too little";
    EXPECT_FALSE(ClaimsOfPlan("receiveTotalAward", 101)) << "another track";
    for (const int choice : {0, -1, 5}) EXPECT_FALSE(ClaimsOfPlan("receiveTotalAward", 2, choice)) << choice;
    for (const auto& [request, row] :
         {std::pair{"receiveTotalAward", 2}, {"receivePayAward", 102}, {"receiveTotalAdAward", 203}}) {
        EXPECT_TRUE(ClaimsOfPlan(request, row, 2)) << row;
        EXPECT_FALSE(ClaimsOfPlan(request, row, 2)) << row;
    }
    EXPECT_EQ(Game.Login("anna").totalRechargeInfo.resetTime, 1'801'440'000) << "1 February";

    Pass(20 * Day);
    EXPECT_EQ(Game.Login("anna").totalRechargeInfo.totalPayUs, 0);
    EXPECT_FALSE(ClaimsOfPlan("receivePayAward", 101));
    EXPECT_TRUE(ClaimsOfPlan("receiveTotalAward", 1));
    ASSERT_TRUE(Takes("openSeniorWar", {{"buyToken", PaidOrder(Game, PassProduct)}}));
    EXPECT_TRUE(ClaimsOfPlan("receivePayAward", 102, 1));
    EXPECT_FALSE(ClaimsOfPlan("receiveTotalAward", 2, 1));
}

TEST_F(TracksTest, ChosenGiftsKeepTheirLimitsAndPeriods) {
    const auto takesOptional = [&](int gift, BuyShopType how, int second, const std::string& order = "") {
        const BuyOptionalShopItem_SendData send{{}, gift, static_cast<int>(how), false, order, 1, second};
        return Game.Ask("buyOptionalShopItem", send).Code == 0;
    };
    EXPECT_FALSE(takesOptional(1, BuyShopType::IsAD, 3)) << "no such option";
    EXPECT_FALSE(takesOptional(2, BuyShopType::IsAD, 1)) << "it costs money";
    EXPECT_FALSE(takesOptional(2, BuyShopType::UseResource, 1));
    EXPECT_TRUE(takesOptional(2, BuyShopType::IsPay, 1, PaidOrder(Game, 10061)));
    EXPECT_TRUE(takesOptional(2, BuyShopType::IsPay, 0, PaidOrder(Game, 10061))) << "the game forgot the choice";
    EXPECT_TRUE(takesOptional(1, BuyShopType::IsAD, 2));
    EXPECT_FALSE(takesOptional(1, BuyShopType::IsAD, 2));
    Pass(7 * Day);
    EXPECT_EQ(Game.Login("anna").optionalShopItemList.at(0).buyCount, 1);

    const auto takesOperation = [&] {
        return Game.Ask("buyTimeLimitGift", GetTimeLimitGift_SendData{{}, 3, PaidOrder(Game, 10103), {{3, 2}}});
    };
    WaitFor([](const Login_RecvData& me) { return me.timeLimitGIft.empty(); });
    EXPECT_NE(takesOperation().Code, 0);
    WaitFor([](const Login_RecvData& me) { return !me.timeLimitGIft.empty(); });
    for (const auto& [choice, shown] : {std::pair{2, 2}, {9, 0}}) {
        Game.Get<Empty_RecvData>("saveGiftSelect", SaveGiftSelect_SendData{{}, 2, 3, 3, choice});
        EXPECT_EQ(Game.Login("anna").timeLimitGIft.at(2).giftInfo.at(3).select, shown);
    }
    EXPECT_EQ(takesOperation().As<GetTimeLimitGift_RecvData>().changeEquips.at(0).configId, 50004);
    EXPECT_NE(takesOperation().Code, 0);
}

TEST_F(TracksTest, ThePotFillsByFightsAndDoublesOnItsDays) {
    const auto breaks = [&](int product) { return Takes("getSavingPot", {{"payToaken", PaidOrder(Game, product)}}); };
    EXPECT_EQ(Win(10001).savingPotValue, 320) << "it is still locked";
    EXPECT_FALSE(breaks(10081));
    Give(Experience, 100'000);
    EXPECT_EQ(Win(10001).savingPotValue, 330);
    for (int fight = 0; fight < 30; ++fight) Win(10001);

    WaitFor([](const Login_RecvData& me) { return me.savingPotInfo.activityEndTime == 0; });
    const int gems = Gems();
    EXPECT_FALSE(breaks(10082));
    EXPECT_TRUE(breaks(10081));
    EXPECT_EQ(Gems(), gems + 600);
    WaitFor([](const Login_RecvData& me) { return me.savingPotInfo.activityEndTime != 0; });
    EXPECT_TRUE(breaks(10082));
    EXPECT_EQ(Gems(), gems + 600 + 2 * 740);
    EXPECT_TRUE(breaks(10083));
    EXPECT_FALSE(breaks(10083));
}

TEST_F(TracksTest, ThePassPaysEachRewardOnceASeason) {
    enum { Free = 1, Golden, Bank };
    const auto pass = [&] { return Game.Get<getWarInfo_RecvData>("getWarInfo"); };
    Win(10001);
    EXPECT_EQ(pass().warExp, 200);
    Give(PassExp, 941);
    EXPECT_EQ(std::pair(pass().warLevel, pass().warExp), std::pair(2, 41));
    Give(Gem, 100);
    const int gems = Gems();
    EXPECT_EQ(Game.Get<levelUpByDiamond_RecvData>("levelUpByDiamond").warLevel, 3);
    EXPECT_EQ(Gems(), gems - 58);

    for (const auto& [level, line] : {std::pair{4, +Free}, {0, Free}, {2, Golden}, {2, 0}, {2, 4}})
        EXPECT_FALSE(ClaimsOfPass(level, line)) << level << " " << line;
    EXPECT_TRUE(ClaimsOfPass(3, Free));
    EXPECT_TRUE(ClaimsOfPass(1, Free));
    EXPECT_EQ(pass().rewardsLevel, (std::vector{1, 3}));
    ASSERT_TRUE(Takes("openSeniorWar", {{"buyToken", PaidOrder(Game, PassProduct)}}));
    EXPECT_FALSE(Takes("openSeniorWar", {{"buyToken", PaidOrder(Game, PassProduct)}}));
    EXPECT_TRUE(ClaimsOfPass(2, Golden));

    Give(PassExp, 1'000'000);
    EXPECT_EQ(pass().warLevel, 40);
    Give(Gem, 1000);
    EXPECT_NE(Game.Ask("levelUpByDiamond").Code, 0);
    for (const auto& [level, line] :
         {std::pair{3, +Free}, {31, Free}, {1, Golden}, {2, Golden}, {31, Golden}, {30, Bank}, {32, Bank}})
        EXPECT_FALSE(ClaimsOfPass(level, line)) << level << " " << line;
    for (int level = 31; level <= 40; ++level) EXPECT_TRUE(ClaimsOfPass(level, Bank));
    EXPECT_FALSE(ClaimsOfPass(40, Bank));

    Pass(365 * Day);
    Game.Login("anna");
    EXPECT_EQ(std::tuple(pass().warLevel, pass().warExp, pass().seniorState), std::tuple(1, 0, 0));
    EXPECT_TRUE(ClaimsOfPass(1, Free));
}

TEST_F(TracksTest, TheBoughtPassRaisesEnergyAndEarnings) {
    const auto goldAfterADay = [&] {
        Pass(Day);
        Game.Login("anna");
        return Game.Get<ShowEarning_RecvData>("showEarning", GetEarning_SendData{}).items.at(0).count;
    };
    const int plain = goldAfterADay();
    ASSERT_TRUE(Takes("openSeniorWar", {{"buyToken", PaidOrder(Game, PassProduct)}}));
    EXPECT_EQ(goldAfterADay(), plain * 120 / 100);
    EXPECT_EQ(CountIn(Game.Me.resources, Energy), 40);
}

TEST(Slots, AwardTextsAreReadPartByPart) {
    for (const auto& [text, expected] : {std::pair{"1001:-1:50", std::tuple(1001, -1, 50)},
                                         {"abc:2", {0, 2, 0}},
                                         {"7x::3:4", {0, 0, 3}},
                                         {"", {0, 0, 0}}}) {
        const ItemData_Web thing = ResolveAward(text);
        EXPECT_EQ(std::tuple(thing.configId, thing.quality, thing.count), expected) << text;
    }
}

} // namespace Morvell::Server
