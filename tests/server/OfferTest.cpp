// What the server lets offers cost and give.

#include "game/net/records/GiftRecords.h"
#include "game/net/records/PayRecords.h"
#include "game/net/records/PetRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "tests/server/Paying.h"

namespace Morvell::Server {

using namespace ServerHelper;

// Buys, claims and trades what is on offer and checks price, period and number. The tests send
// requests through Takes or Pack, pay with orders from PaidOrder where money is due, and move the
// clock with Pass from one day or period to the next. Most steps change the player, so their order
// matters: a refusal is often followed by the accepted request that shows what was wrong.
class OfferRulesTest : public ServerTest {
protected:
    static constexpr int ForThings = 0, ForMoney = 1, ForAdvert = 2, Day = 86400;
    OfferRulesTest() { Game.Login("anna"); }
    // The request is really sent, so a call that succeeds has also bought or claimed.
    template <class Record> bool Takes(const std::string& request, const Record& record) {
        return Game.Ask(request, record).Code == 0;
    }
    bool Pack(int how, int id, const std::string& order = "", int count = 1) {
        return Takes("buyGift", BuyGift_SendData{{}, how, id, count, order});
    }
    Client Game = Start();
};

TEST_F(OfferRulesTest, OnlyAnOwnPaidUnusedOrderForTheProductBuys) {
    Client other(Local.Address());
    other.Login("bert");
    const std::string order = PaidOrder(Game, 10042);
    // The three bad orders are none at all, one not paid, and one that another player paid.
    for (const std::string& bad : {std::string(), UnpaidOrder(Game, 10042), PaidOrder(other, 10042)}) {
        EXPECT_FALSE(Pack(ForMoney, 102, bad));
        const GetSupplementGift_SendData send{{}, bad, "10006"};
        EXPECT_FALSE(Game.Get<GetSupplementGift_RecvData>("getSupplementGift", send).isSuccess);
    }
    EXPECT_FALSE(Pack(ForMoney, 103, order));
    // The refused tries, with a wrong count, a wrong way to pay or an unknown one, must leave the
    // order unused, as it buys the pack on the next line.
    EXPECT_FALSE(Pack(ForMoney, 102, order, 2) || Pack(ForAdvert, 102) || Pack(ForThings, 102) || Pack(3, 101));
    EXPECT_TRUE(Pack(ForMoney, 102, order));
    EXPECT_FALSE(Pack(ForMoney, 102, PaidOrder(Game, 10042))) << "one a day";
    Pass(Day);
    // The day's limit is over by now, so what is refused is the used order.
    EXPECT_FALSE(Pack(ForMoney, 102, order));
}

TEST_F(OfferRulesTest, AnOrderWhoseOfferIsGoneBringsTheGemsOfItsPrice) {
    // Returns the gems owned after the order is redeemed, not the gain.
    const auto gemsAfter = [&](int product) {
        const GetSupplementGift_SendData send{{}, PaidOrder(Game, product), ""};
        return CountIn(Game.Get<GetSupplementGift_RecvData>("getSupplementGift", send).changeResources, Gem);
    };
    int owned = gemsAfter(10001);
    // The expected total grows along: after the first order it must rise by exactly 120, then 320,
    // then 1500.
    for (const auto& [product, gems] : {std::pair{10061, 120}, {10062, 320}, {10028, 1500}})
        EXPECT_EQ(gemsAfter(product), owned += gems) << product;
}

TEST_F(OfferRulesTest, EachPackBeginsAgainWithItsPeriod) {
    // From Friday the 15th to Saturday, to Monday, and to February.
    for (const auto& [days, taken] : {std::pair{0, "dwm"}, {0, ""}, {1, "d"}, {2, "dw"}, {14, "dwm"}, {365, "dwm"}}) {
        // The days are steps from the row before, not from the start: 1 and then 2 lead from
        // Friday to Monday, 14 more to the first of February.
        Pass(days * Day);
        std::string got;
        for (const auto& [id, letter] : {std::pair{101, 'd'}, {201, 'w'}, {301, 'm'}})
            if (Pack(ForAdvert, id)) got += letter;
        EXPECT_EQ(got, taken) << days;
    }
}

TEST_F(OfferRulesTest, AnOfferPopsUpOnceADayAndIsBoughtOnce) {
    const auto raise = [&] {
        return Game.Get<AddPopGift_RecvData>("triggerTimeGift", AddPopGift_SendData{{}, 1}).timeOperateGifts;
    };
    // A new order is paid on each call, so a refusal cannot come from a used one.
    const auto buy = [&](int option) {
        return Takes("buyOperateGift", BuyOperateGift_SendData{{}, 2, PaidOrder(Game, 10072), {{3, option}}});
    };
    EXPECT_FALSE(Takes("triggerTimeGift", AddPopGift_SendData{{}, 4}));
    EXPECT_FALSE(buy(1));
    const std::int64_t end = raise().at(0).endTime;
    Pass(3 * 3600);
    // Raising the offer again must not prolong it.
    EXPECT_EQ(raise().at(0).endTime, end);
    EXPECT_FALSE(buy(7));
    EXPECT_TRUE(buy(0)) << "paid late, and lost before anything was chosen";
    EXPECT_FALSE(buy(1));
    EXPECT_TRUE(raise().empty());
    Pass(Day);
    EXPECT_GT(raise().at(0).endTime, end);

    constexpr int year = 365 * Day;
    Pass(year);
    const std::int64_t wrong = raise().at(0).endTime;
    Pass(-year);
    // The offer moves back with the clock by exactly a year, and so keeps the time it had left.
    // Unmoved, it would stay open for a year.
    EXPECT_EQ(Game.Login("anna").timeOperateGifts->at(0).endTime, wrong - year) << "the clock was a year ahead";
}

TEST_F(OfferRulesTest, ThanksComeOnceForEachDayThatThePlayerComes) {
    const auto claim = [&](int tier, int day) {
        return Takes("receiveRechargeLogin", receiveRechargeLogin_SendData{{}, tier, day});
    };
    EXPECT_FALSE(claim(1, 0));
    Pack(ForMoney, 102, PaidOrder(Game, 10042));
    EXPECT_FALSE(claim(1, 1) || claim(2, 0) || claim(1, -1));
    Pass(40 * Day);
    // He was away for 40 days, yet just two days can be claimed: that of the payment and that of
    // his return.
    EXPECT_EQ(Game.Login("anna").rechargeLogin.rechargeInfo.at(0).awardState, (std::vector{1, 1, 0}));
    EXPECT_TRUE(claim(1, 1) && claim(1, 0));
    EXPECT_FALSE(claim(1, 0) || claim(1, 2) || claim(1, 3));
}

TEST_F(OfferRulesTest, PetsAreSoldAndTradedOnlyOnTheirDaysAndAtTheirPrice) {
    constexpr int twoWeeks = 14;
    Takes("test/addItem", TestAddItem_SendData{{}, {{50002, 20, 0}, {Gem, 9000, -1}, {Gold, 90000, -1}}});
    // The pet to be worn comes from the end of the list, while the trades below take pets from its
    // front.
    const std::int64_t worn = Game.Login("anna").petInfo->pets.back().id;
    ASSERT_EQ(Game.AskWith("wearPet", {{"index", 0}, {"operate", 0}, {"petId", worn}}).Code, 0);
    const auto sale = [&](int id) { return Takes("getFlashSaleAward", LimitSale_SendData{{}, id}); };
    const auto trade = [&](int id, std::vector<std::int64_t> pets) {
        return Takes("exchangeTimeGift", LimitExchange_SendData{{}, id, std::move(pets)});
    };
    int saleDays = 0, tradeDays = 0;
    for (int day = 0; day < twoWeeks; ++day, Pass(Day)) {
        const Login_RecvData me = Game.Login("anna");
        // The places refer to this morning's list, which the trades of the day do not change.
        const auto pet = [&](std::size_t place) { return me.petInfo->pets.at(place).id; }; // of three points
        if (me.flashSaleItemPList.empty()) {
            EXPECT_FALSE(sale(1) || sale(3) || sale(5));
        } else {
            const int id = me.flashSaleItemPList.at(0).flashSaleId;
            EXPECT_FALSE(sale(me.flashSaleItemPList.at(1).flashSaleId)) << "it costs money";
            // Counts a day on which exactly two purchases succeed; && keeps them in order and
            // stops at the first that goes wrong.
            saleDays += sale(id) && sale(id) && !sale(id);
        }
        if (me.exchangeTimeInfo.gifts.empty()) {
            EXPECT_FALSE(trade(1, {pet(0), pet(1)}));
        } else {
            const int id = me.exchangeTimeInfo.gifts.at(0).giftId;
            // Refused are one pet alone, the same pet twice, a worn one and one he does not have.
            // The pets must survive this, since the first two are traded next.
            EXPECT_FALSE(trade(id, {pet(0)}) || trade(id, {pet(0), pet(0)}) || trade(id, {pet(0), worn}) ||
                         trade(id, {pet(0), 9999}));
            // Two trades a day are allowed. Three such days use up twelve of the twenty pets.
            tradeDays += trade(id, {pet(0), pet(1)}) && trade(id, {pet(2), pet(3)}) && !trade(id, {pet(4), pet(5)});
        }
    }
    EXPECT_EQ(std::pair(saleDays, tradeDays), std::pair(3, 3));
}

TEST_F(OfferRulesTest, ATradedPetGivesBackWhatItsLevelsCost) {
    constexpr int fox = 50002, food = 2020;
    Takes("test/addItem", TestAddItem_SendData{{}, {{fox, 2, 0}, {food, 500, -1}, {Gold, 90000, -1}}});
    while (Game.Login("anna").exchangeTimeInfo.gifts.empty()) Pass(Day);
    // This has to be a copy, since the later login replaces Game.Me.
    const Login_RecvData before = Game.Me;
    std::vector<std::int64_t> foxes;
    for (const Equip4& pet : before.petInfo->pets)
        if (pet.configId == fox) foxes.push_back(pet.id);
    // Without a raised pet there would be nothing to give back, and the comparisons would prove
    // nothing.
    ASSERT_TRUE(Takes("oneKeyGradePet", GradePet_SendData{.petId = foxes.at(0)}));
    const LimitExchangeInfo trade = before.exchangeTimeInfo.gifts.at(0);
    ASSERT_TRUE(Takes("exchangeTimeGift", LimitExchange_SendData{{}, trade.giftId, foxes}));
    Game.Login("anna");
    EXPECT_EQ(CountIn(Game.Me.items, food), CountIn(before.items, food));
    // Only the price of the trade is missing, so the gold spent on levels has come back like the
    // food.
    EXPECT_EQ(CountIn(Game.Me.resources, Gold), CountIn(before.resources, Gold) - trade.priceItems.at(0).count);
}

} // namespace Morvell::Server
