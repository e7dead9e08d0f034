// The road of a payment, and of orders that were paid and lost.

#include "game/activities/carnival/CarnivalService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/GiftRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/LostOrders.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/RightActivity.h"
#include "tests/shop/OfferFixture.h"

namespace Morvell {

class PurchaseTest : public OfferTest {
protected:
    static constexpr int DailyPack = 10042, PackGems = 100;

    /// The server hears of a payment only after so many questions.
    void HearLate(int questions) {
        Questions = 0;
        NetworkServices::Instance().SetTransport([=, this](HttpRequest request, Ref<RefTarget> owner, auto onDone) {
            const bool isEarly = request.Url.ends_with("queryToken") && ++Questions <= questions;
            return SendHttp(std::move(request), owner, [=](HttpResponse& response) {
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
        std::vector<bool> heard, second;
        SDKHelper::Pay(one.ShopId, [&](bool isPaid) { heard.push_back(isPaid); }, one.PayId);
        if (one.Answer != NoBox) {
            Player->UntilShown("Panel_PopWindow");
            Player->Advance(0.5f);
            Player->Tap(one.Answer == Agree ? "Panel_PopWindow/Btn_OK" : "Panel_PopWindow/Btn_NO");
        }
        if (one.Late > 0) {
            Player->Until("a second question", [&] { return Questions > 1; });
            SDKHelper::Pay(DailyPack + 1, [&](bool isPaid) { second.push_back(isPaid); });
            EXPECT_EQ(second, std::vector{false});
            EXPECT_TRUE(IsOpen(UiEnum::Panel_LoadingMask));
        }
        Player->Until("the end", [&] { return !heard.empty(); }, 60);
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
        Picture("pay-box");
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
        EXPECT_EQ(Gems(), gems + PackGems + 60);
        EXPECT_FALSE(IsOpen(UiEnum::Panel_LoadingMask));
    }
}

TEST_F(PurchaseTest, EachLostOrderIsDeliveredByTheRequestOfItsOffer) {
    LogInAdvanced(*Player);
    const std::pair<int, std::string> routes[] = {
        {10086, "buyGradeChapter"},
        {10098, "openSeniorWar"},
        {DailyPack, "buyGift"},
        {10072, "buyOperateGift"},
        {10061, "buyOptionalShopItem"},
        {10095, "openMonthCard"},
        {10089, "getFundAward"},
        {10121, "buyOperateGift"},
        {10100, "getFlashSaleAward"},
        {CarnivalProduct(), "buyCarnivalGift"},
        {std::stoi(RightActivity::Instance().GetOperationGiftMeg().at(0)->payId), "buyTimeLimitGift"},
        {10081, "getSavingPot"},
        {10001, "buyShop"},
        {10010, "buyShop"},
        {10022, "buyShop"},
    };
    for (const OptionalGiftConfig* row : ConfigService::GetAll<OptionalGiftConfig>())
        for (int slot = 1; slot <= 3; ++slot) Morvell::Player().SetOptionalGiftItem(row->Id, slot, 1);
    for (GiftSelectSlotMeg& slot : RightActivity::Instance().GetOperationGiftMeg().at(0)->giftInfo) slot.select = 1;
    std::set<std::string> answered;
    NetworkServices::Instance().onRemoteCallback.Add(&LostOrders::Instance(), "test",
                                                     [&](const std::string& name) { answered.insert(name); });
    for (const auto& [product, request] : routes) {
        LoseOrder(product);
        answered.clear();
        SDKHelper::CheckPayByDropOrder();
        Player->Until("the list", [&] { return answered.contains("lostOrderQuery"); });
        Player->Until("the delivery", [] { return !LostOrders::Instance().IsDelivering(); });
        EXPECT_TRUE(answered.contains(request)) << product;
        Player->Advance(1);
        UIServices::Instance().ClearWaitUI();
        UIServices::Instance().CloseWindow(UiEnum::Panel_Receive);
    }
    NetworkServices::Instance().onRemoteCallback.Remove(&LostOrders::Instance(), "test");
}

TEST_F(PurchaseTest, ALostOrderOutlastsAServerThatFails) {
    LogIn();
    Player->UntilShown("Panel_Home");
    const int gems = Gems();
    LoseOrder(DailyPack);
    ExpectError("buyGift");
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
    Player->Until("both", [&] { return played && isValid; });
    EXPECT_TRUE(played == ADBackType::Succeed && *isValid);
    Player->UntilGone("Panel_LoadingMask");
}

} // namespace Morvell
