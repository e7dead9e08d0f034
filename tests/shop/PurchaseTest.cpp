// The road of a payment, and of orders that were paid and lost.

#include "game/activities/carnival/CarnivalService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/GiftRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/LostOrders.h"
#include "game/net/requests/GiftRequests.h"
#include "game/net/requests/PayRequests.h"
#include "game/net/requests/SlotRequests.h"
#include "game/shop/tracks/RightActivity.h"
#include "tests/shop/OfferFixture.h"

#include <cmath>
#include <set>

namespace Morvell {

// Follows a payment from SDKHelper::Pay through the order, the answer in the box and the questions
// to the server, and then orders that were paid but whose goods did not come. The server is
// disturbed, or its answers are changed on the way, and in some tests the game is ended and
// started again so that it looks for open orders. Gems, coins and callbacks show that a thing
// comes once.
class PurchaseTest : public OfferTest {
protected:
    static constexpr int DailyPack = 10042, PackGems = 100;

    /// The server hears of a payment only after so many questions.
    void HearLate(int questions) {
        Questions = 0;
        // The limit is copied, but the questions are counted in the member, which goes on from
        // request to request and is read by the test.
        NetworkServices::Instance().SetTransport([=, this](HttpRequest request, Ref<RefTarget> owner, auto onDone) {
            // Only queryToken requests reach the increment. With a limit of 20, questions 1 to 20
            // are early and the 21st gets the true answer.
            const bool isEarly = request.Url.ends_with("queryToken") && ++Questions <= questions;
            return SendHttp(std::move(request), owner, [=](HttpResponse& response) {
                // The request does go to the server; only its answer is changed before the game
                // sees it.
                if (isEarly) response.Body = R"({"code":0,"data":{"flag":false}})";
                onDone(response);
            });
        });
    }
    static int CarnivalProduct() {
        return ConfigService::Get<PopGiftConfig>(CarnivalService::Instance().CarnConfig->PopGiftId.at(0))->PayID;
    }
    int Questions = 0;
};

TEST_F(PurchaseTest, EndsOnceAndLeavesNoMask) {
    enum Box { NoBox, Agree, Cancel };
    // Late is the number of early answers, Questions how many the game must have asked by the end.
    // After 20 early ones the 21st pays; with 99 it gives up after 21 and reports no payment; a
    // refused question ends the matter at once.
    const struct {
        const char* What;
        int ShopId;
        const char* PayId;
        const char* Refused;
        Box Answer;
        int Late, Questions;
        bool IsPaid;
    } cases[] = {
        {"unknown product", 7, "", "", NoBox, 0, 0, false},
        {"no number", 0, "10x42", "", NoBox, 0, 0, false},
        {"unknown to the server", 0, "7", "", NoBox, 0, 0, false},
        {"no order", DailyPack, "", "readyToPay", NoBox, 0, 0, false},
        {"broken off", DailyPack, "", "", Cancel, 0, 0, false},
        {"paid", DailyPack, "", "", Agree, 0, 1, true},
        {"by its pay id", 0, "10042", "", Agree, 0, 1, true},
        {"paid late", DailyPack, "", "", Agree, 20, 21, true},
        {"never heard of", DailyPack, "", "", Agree, 99, 21, false},
        {"no answer", DailyPack, "", "queryToken", Agree, 0, 1, false},
    };
    for (const char* error : {"ShopId is null : 7", "10x42", "readyToPay", "queryToken"}) ExpectError(error);
    LogIn();
    Player->UntilShown("Panel_Home");
    Player->Advance(1);
    for (const auto& one : cases) {
        SCOPED_TRACE(one.What);
        HearLate(one.Late);
        if (*one.Refused) Server.Disturb({.What = Server::Fault::Refuse, .Request = one.Refused, .Times = 1, .Code = 1});
        // Vectors and not flags, so that a callback called twice is noticed.
        std::vector<bool> heard, second;
        SDKHelper::Pay(one.ShopId, [&](bool isPaid) { heard.push_back(isPaid); }, one.PayId);
        if (one.Answer != NoBox) {
            Player->UntilShown("Panel_PopWindow");
            Player->Advance(0.5f);
            Player->Tap(one.Answer == Agree ? "Panel_PopWindow/Btn_OK" : "Panel_PopWindow/Btn_NO");
        }
        if (one.Late > 0) {
            Player->Until("a second question", [&] { return Questions > 1; });
            // A second payment during the first is turned down at once, with no time passing, and
            // the mask of the first has to stay.
            SDKHelper::Pay(DailyPack + 1, [&](bool isPaid) { second.push_back(isPaid); });
            EXPECT_EQ(second, std::vector{false});
            EXPECT_TRUE(IsOpen(UiEnum::Panel_LoadingMask));
        }
        Player->Until("the end", [&] { return !heard.empty(); }, 60);
        // Another second, in which one callback or question too many would still show.
        Player->Advance(1);
        EXPECT_EQ(heard, std::vector{one.IsPaid});
        EXPECT_EQ(Questions, one.Questions);
        EXPECT_FALSE(IsOpen(UiEnum::Panel_LoadingMask) || SDKHelper::IsInPur());
    }
}

TEST_F(PurchaseTest, TheBoxAsksInThePlayersCurrencyAndSaysThatItPretends) {
    LogIn();
    for (const auto& [language, price, pretends] : {std::tuple{Language::English, "$0.99", "no money"},
                                                    {Language::ChineseSimplified, "¥6", "不会扣除"},
                                                    {Language::Portuguese, "$0.99", "nenhum dinheiro"}}) {
        LanguageHelper::SetSystemLanguage(language);
        SDKHelper::Pay(DailyPack, {});
        Player->UntilShown("Panel_PopWindow");
        Player->Advance(0.5f);
        SettledPicture("pay-box");
        const std::string text = Player->Text("Panel_PopWindow/Text_Content");
        EXPECT_TRUE(text.find(price) != std::string::npos && text.find(pretends) != std::string::npos) << text;
        Player->Tap("Panel_PopWindow/Btn_NO");
        Player->UntilGone("Panel_PopWindow");
        Player->UntilGone("Panel_LoadingMask");
    }
}

TEST_F(PurchaseTest, WhatWasPaidBeforeTheGameEndedComesAtTheNextStartOnce) {
    LogIn();
    Player->UntilShown("Panel_Home");
    const int gems = Gems();
    LoseOrder(DailyPack);
    LoseOrder(DailyPack); // more than the day allows: it brings its worth
    // The pack is used up by the first order, so buyGift is refused for the second and 60 gems
    // come instead: 100 + 60 = 160.
    ExpectError("buyGift");
    for (int start = 0; start < 2; ++start) {
        EndGame();
        StartGame();
        LogIn();
        if (start == 0) {
            UntilGems(gems + PackGems);
            Player->Advance(1);
            EXPECT_EQ(Gems(), gems + PackGems) << "the second waits for the award window";
            TakeAwards();
            TakeAwards();
        }
        Player->Advance(2);
        // The second start has nothing left to deliver, so the sum is the same.
        EXPECT_EQ(Gems(), gems + PackGems + 60);
        EXPECT_FALSE(IsOpen(UiEnum::Panel_LoadingMask));
    }
}

TEST_F(PurchaseTest, AfterAKillEachLostOrderIsDeliveredOnceByTheRequestOfItsOffer) {
    LogInAdvanced(*Player);
    const struct {
        const char* What;
        int Product;
        std::string Request;
    } routes[] = {
        {"gems", 10001, "buyShop"},
        {"the welcome gift", 10010, "buyShop"},
        {"a chapter's gift in the shop", 10021, "buyShop"},
        {"a chapter tier", 10086, "buyGradeChapter"},
        {"the saving pot", 10081, "getSavingPot"},
        {"the pass", 10098, "openSeniorWar"},
        {"a pack", DailyPack, "buyGift"},
        {"a pop-up offer", 10072, "buyOperateGift"},
        {"a carnival gift", CarnivalProduct(), "buyCarnivalGift"},
        {"an optional gift", 10061, "buyOptionalShopItem"},
        {"a month card", 10095, "openMonthCard"},
        {"the level fund", 10089, "getFundAward"},
        {"an arena gift", 10111, "buyOperateGift"},
        {"a wish gift", 10121, "buyOperateGift"},
        {"an operation gift", 10101, "buyTimeLimitGift"},
        {"the flash sale", 10100, "getFlashSaleAward"},
    };
    // Puts choice 1 into slots 1 to 3 of every optional gift, so that a delivery after the restart
    // finds something chosen.
    for (const OptionalGiftConfig* row : ConfigService::GetAll<OptionalGiftConfig>())
        for (int slot = 1; slot <= 3; ++slot) Morvell::Player().SetOptionalGiftItem(row->Id, slot, 1);
    const auto& operationGift = *RightActivity::Instance().GetOperationGiftMeg().at(0);
    ServerHelper::saveGiftSelect(SaveGiftSelectType::OperationGift, operationGift.giftId,
                                 operationGift.giftInfo.back().index, 1);
    for (const auto& route : routes) LoseOrder(route.Product);

    // Each payment also brings lucky coins, by its price: they tell which order a reply has used up.
    constexpr int luckyCoin = 2172, coinsForDollar = 3;
    const auto owned = [] { return std::pair(Morvell::Player().GetItemNum(luckyCoin), Gems()); };
    auto coins = owned().first;
    // A multiset, because several products go through the same request and may cost the same.
    std::multiset<std::pair<std::string, std::int64_t>> deliveries;
    const auto restart = [&] {
        EndGame();
        StartGame();
        deliveries.clear();
        bool isListed = false;
        PressStart();
        // Hooks in right after the login, as the reply to lostOrderQuery must not be missed:
        // without it isListed stays false.
        Player->Until("the login", [] { return Morvell::Player().IsLoggedIn(); });
        NetworkServices::Instance().onRemoteCallback.Add(&LostOrders::Instance(), "test", [&](const std::string& name) {
            isListed |= name == "lostOrderQuery";
            // Compares the coins with those after the last reply. A rise from 40 to 43 is noted as
            // 3 under this reply's name; a reply that brings none is left out.
            if (const auto gain = owned().first - coins; gain != 0) deliveries.emplace(name, gain);
            coins = owned().first;
        });
        Player->Until("the deliveries", [&] {
            // An open award window holds up the next order, so it is closed at each look. isListed
            // keeps the wait from ending before the list of orders is in.
            UIServices::Instance().CloseWindow(UiEnum::Panel_Receive);
            return isListed && !LostOrders::Instance().IsDelivering();
        }, 60);
        // The callback refers to isListed, which ends with this call, so it must not stay
        // registered.
        NetworkServices::Instance().onRemoteCallback.Remove(&LostOrders::Instance(), "test");
    };
    restart();
    EXPECT_EQ(deliveries.size(), std::size(routes));
    for (const auto& route : routes) {
        // A price of 4.99 is rounded to 5 dollars and so to 15 coins.
        const auto dollars = std::lround(ConfigService::Get<ShopId>(route.Product)->GPPrice);
        // Takes out one equal entry only, so two products with the same request and price need two
        // deliveries.
        EXPECT_TRUE(deliveries.extract({route.Request, coinsForDollar * dollars})) << route.What;
    }
    Player->UntilGone("Panel_LoadingMask");

    const auto delivered = owned();
    restart();
    EXPECT_TRUE(deliveries.empty());
    EXPECT_EQ(owned(), delivered);
}

TEST_F(PurchaseTest, AnOrderWhoseGoodsAreStillBeingAskedForIsNotLost) {
    constexpr int pack = 102;
    LogIn();
    Player->UntilShown("Panel_Home");
    Player->Advance(1);
    const int gems = Gems();
    int attempts = 0;
    NetworkServices::Instance().SetTransport([&](HttpRequest request, Ref<RefTarget> owner, auto onDone) {
        // Only buyGift is counted. Its first attempt ends with an error and is not sent; later
        // ones go out as usual.
        if (!request.Url.ends_with("buyGift") || ++attempts > 1) return SendHttp(std::move(request), owner, onDone);
        HttpResponse none{.Error = "no connection"};
        onDone(none);
        return HttpHandle();
    });
    SDKHelper::Pay(DailyPack, [](bool) { ServerHelper::buyGift(BuyShopType::IsPay, pack); });
    PressOk();
    Player->Until("the first attempt", [&] { return attempts == 1; });
    // The order is paid and its goods are asked for, but not yet given. If this check delivered it
    // too, 200 gems could come instead of 100.
    SDKHelper::CheckPayByDropOrder(); // he has gone to the town meanwhile
    TakeAwards();
    Player->Advance(2);
    EXPECT_EQ(Gems(), gems + PackGems);
}

TEST_F(PurchaseTest, AProductsOwnGoodsComeOnceForItsOrder) {
    constexpr int sixtyGems = 10001;
    LogIn();
    Player->UntilShown("Panel_Home");
    Player->Advance(1);
    const int gems = Gems();
    LoseOrder(sixtyGems);
    // This uses up the order, so the same request later finds none, is refused and adds nothing to
    // the 60 gems.
    ServerHelper::getVerifyAward(sixtyGems);
    UntilGems(gems + 60);
    ExpectError("getVerifyAward");
    bool isRefused = false;
    ServerHelper::getVerifyAward(sixtyGems, {}, [&](auto, auto) { isRefused = true; });
    Player->Until("the refusal", [&] { return isRefused; });
    EXPECT_EQ(Gems(), gems + 60);
}

TEST_F(PurchaseTest, ALostOrderOutlastsAServerThatFails) {
    LogIn();
    Player->UntilShown("Panel_Home");
    const int gems = Gems();
    LoseOrder(DailyPack);
    ExpectError("buyGift");
    // Fails once. He declines in the box, and the order must stay open, so that the next check
    // delivers it.
    Server.Disturb({.What = Server::Fault::Fail, .Request = "buyGift", .Times = 1});
    SDKHelper::CheckPayByDropOrder();
    Player->UntilShown("Panel_PopWindow");
    Player->Advance(0.5f);
    Player->Tap("Panel_PopWindow/Btn_NO");
    EXPECT_FALSE(IsOpen(UiEnum::Panel_LoadingMask));
    EXPECT_EQ(Gems(), gems);
    SDKHelper::CheckPayByDropOrder();
    UntilGems(gems + PackGems);
}

TEST_F(PurchaseTest, AnAdvertIsPlayedAndVerified) {
    LogIn();
    std::optional<ADBackType> played;
    std::optional<bool> isValid;
    SDKHelper::TryShowAd("Energy_AD", [&](ADBackType result) { played = result; });
    SDKHelper::StartAdQuest("trade", [&](bool result) { isValid = result; });
    // Asks whether both have answered, not what: an optional that holds false counts as an answer.
    Player->Until("both", [&] { return played && isValid; });
    EXPECT_TRUE(played == ADBackType::Succeed && *isValid);
    Player->UntilGone("Panel_LoadingMask");
}

} // namespace Morvell
