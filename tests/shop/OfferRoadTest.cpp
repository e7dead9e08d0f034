// A player's ways through gift packs, pop-up offers, the flash sale, the trade-in and the thanks for paying.

#include "engine/ui/UiList.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/BattleTypes.h"
#include "game/net/requests/GiftRequests.h"
#include "game/pets/PetServices.h"
#include "game/screens/hints/HintServices.h"
#include "game/screens/home/HomeButtons.h"
#include "game/screens/hub/UIMainController.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "tests/shop/OfferFixture.h"

namespace Morvell {

// Goes through the offers of the home screen: a window is opened the way its button does it,
// something is bought or traded, and gems, items or pets are compared with the count before.
// Payments are confirmed in the box with PressOk, and TakeAwards clears the award window before
// the next step. Sleep moves the clock on by hours, for offers that run out or come back the next
// day.
class OfferRoadTest : public OfferTest {
protected:
    void Open(const BtnInfo& button) {
        // ASSERT_TRUE leaves only this helper: a button that is not available is not opened, but
        // the calling test goes on.
        ASSERT_TRUE(HomeButtons::GetFunctionBtnStatus(button.FunctionId));
        button.Open(button.Window);
        Player->UntilShown(std::string(NameOf(button.Window)));
        Player->Advance(0.6f);
    }
    void Open(RightBtnType button) { Open(HomeButtons::RightBtnInfos()[static_cast<int>(button)]); }
    void Open(LeftBtnType button) { Open(HomeButtons::LeftBtnInfos()[static_cast<int>(button)]); }
    /// On something that only shows, as a finger would.
    void TapOn(const std::string& path) {
        Player->UntilShown(path);
        const Ref<UiObject> object = Player->Find(path);
        // TapAt is given a point in root coordinates, so the middle is converted from the object's
        // own: a label of 100 by 40 is touched at its local point (50, 20).
        Player->TapAt(object->LocalToRoot(object->Size() / 2.f));
    }
    void Sleep(int hours) {
        // A day is 24 * 3600 = 86400 seconds; the three seconds after it let the game act on the
        // new time.
        Time::PassPaused(static_cast<float>(hours * 3600));
        Player->Advance(3);
    }
    int Count(const std::string& list) const { return Player->Find(list).As<UiList>()->NumItems(); }
    static int PetCount() { return static_cast<int>(PetServices::Instance().AllPetList.size()); }
    static TimeOperateGiftServices& Offers() { return TimeOperateGiftServices::Instance(); }
};

TEST_F(OfferRoadTest, BuysPacksAndIsThankedDayByDay) {
    constexpr int dailyDot = 1041, thanksDot = 1045;
    const std::string goods = "Panel_Gift/List_Goods/";
    LogInAdvanced(*Player);
    // The sums below build on this: 10 from the pack behind the advert, 100 from the paid one, 50
    // for the first day of thanks and 70 for the second, 230 in all.
    const int gems = Gems();
    Open(LeftBtnType::Recharge);
    EXPECT_TRUE(Player->Find("Panel_Recharge/Btn_GoRecharge"));
    Player->Tap("Panel_Recharge/Btn_Close");
    EXPECT_TRUE(HintServices::Instance().GetHintStatus(dailyDot));

    Open(RightBtnType::Gift);
    TapOn(goods + "0/Btn_AD");
    UntilGems(gems + 10);
    TakeAwards();
    EXPECT_FALSE(HintServices::Instance().GetHintStatus(dailyDot));
    EXPECT_EQ(Player->Text(goods + "1/Txt_Price"), "$0.99");
    TapOn(goods + "1/Txt_Price");
    PressOk();
    UntilGems(gems + 110);
    TakeAwards();
    SettledPicture("packs-sold");
    EXPECT_TRUE(Player->Find(goods + "0/Txt_SellOut") && Player->Find(goods + "1/Txt_SellOut"));
    Player->Tap("Panel_Gift/List_Title/1");
    EXPECT_EQ(Player->Text("Panel_Gift/Txt_FlushTime"), "Resets in: 2d");
    SettledPicture("packs-week");
    Player->Tap("Panel_Gift/Btn_Close");
    Player->UntilShown("Panel_Home");

    EXPECT_TRUE(HintServices::Instance().GetHintStatus(thanksDot));
    Open(LeftBtnType::Recharge);
    EXPECT_EQ(Player->Text("Panel_Recharge/Txt_RechargeNum"), "$0.99");
    SettledPicture("thanks-claim");
    Player->Tap("Panel_Recharge/Btn_Get");
    UntilGems(gems + 160);
    TakeAwards();
    SettledPicture("thanks-claimed");
    EXPECT_TRUE(Player->Find("Panel_Recharge/Btn_HadGet"));
    Player->Tap("Panel_Recharge/List_Days/1");
    EXPECT_TRUE(Player->Find("Panel_Recharge/Btn_Ahead"));
    Sleep(24);
    Player->Tap("Panel_Recharge/Btn_Get", 20);
    UntilGems(gems + 230);
    // The dot went out with the first pack and is back, as a new day has begun.
    EXPECT_TRUE(HintServices::Instance().GetHintStatus(dailyDot));
}

TEST_F(OfferRoadTest, OffersPopUpAreBoughtAndRunOut) {
    const std::string list = "Panel_PopGift/ListContent";
    LogInAdvanced(*Player);
    Sleep(24);
    // Empties the queue of windows, so that an offer and not some other window comes up next.
    UIServices::Instance().ClearWaitUI();
    ASSERT_FALSE(Offers().HavePopGiftModel());

    // A lost battle that brings a level raises two at once; a request that fails holds nothing up.
    ExpectError("triggerTimeGift");
    // Times is 1: one request is refused, and the other broadcasts bring the two offers counted
    // below.
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "triggerTimeGift", .Times = 1, .Code = 1});
    EventServices::Broadcast(CustomEventType::UpPetLevel);
    EventServices::Broadcast(CustomEventType::UpLevel_Player);
    EventServices::Broadcast(CustomEventType::BattleOver, GameStatus::Failure, BattleType::Main);
    // All answers have to be in before the main panel is shown, so that both offers come in one
    // window.
    Player->Until("the answers", [] { return !Offers().HaveWaitWebBack(); });
    UIMainController::ShowMainPanel(true, MainMenuType::MainBattle);
    Player->UntilShown("Panel_PopGift");
    EXPECT_EQ(Count(list), 2);
    SettledPicture("pop-two");
    Player->Tap("Panel_PopGift/Btn_Close");

    Sleep(1);
    UIMainController::ShowMainPanel(true, MainMenuType::Equip);
    Player->UntilShown("Panel_Equip");
    EventServices::Broadcast(CustomEventType::UpEquip);
    Player->UntilShown("Panel_PopGift");
    Player->Advance(0.8f);
    SettledPicture("pop-three");
    TapOn(list + "/2/TextPrice");
    EXPECT_FALSE(SDKHelper::IsInPur()) << "nothing is chosen yet";
    ChooseInSlot(list + "/2/ListContent/3", 2);
    EXPECT_FALSE(SDKHelper::IsInPur());
    constexpr int secondPlan = 2002;
    const auto plans = Morvell::Player().GetItemNum(secondPlan);
    TapOn(list + "/2/TextPrice");
    PressOk();
    TakeAwards();
    // What arrives must be what was chosen in the slot, 20 pieces of item 2002.
    EXPECT_EQ(Morvell::Player().GetItemNum(secondPlan), plans + 20);
    EXPECT_EQ(Count(list), 2);
    // The two offers left came before the first hour of sleep; with this one they are two hours
    // old and run out, and the window goes with them.
    Sleep(1);
    Player->UntilGone("Panel_PopGift");
}

TEST_F(OfferRoadTest, AnOfferThatComesUnderAFingerIsNotBought) {
    const std::string price = "Panel_PopGift/ListContent/0/TextPrice";
    LogInAdvanced(*Player);
    Sleep(24);
    UIServices::Instance().ClearWaitUI();
    UIServices::Instance().OpenWindow(UiEnum::Panel_Talent, UiLayer::Low, UiPackageEnum::Main);
    EventServices::Broadcast(CustomEventType::UpTalent);
    Player->UntilShown(price);
    const Ref<UiObject> object = Player->Find(price);
    // Taps at 0, 0.1, 0.2 and 0.3 seconds after the offer was found must not start a payment; the
    // Tap that follows must.
    for (int i = 0; i < 4; ++i) { // he goes on levelling up
        Player->TapAt(object->LocalToRoot(object->Size() / 2.f));
        Player->Advance(0.1f);
    }
    EXPECT_FALSE(SDKHelper::IsInPur());
    Player->Tap(price);
    EXPECT_TRUE(SDKHelper::IsInPur());
}

TEST_F(OfferRoadTest, ADoubleClickOnTheWayToAShopBuysNothing) {
    LogInAdvanced(*Player);
    UIServices::Instance().ClearWaitUI();
    // The second click may fall on the shop that has just opened, and 0.2 seconds leave time for a
    // payment it started to show.
    const auto clickTwice = [&](const std::string& path, const std::string& shop) {
        Player->UntilShown(path);
        Player->TapTwice(path);
        Player->UntilShown(shop);
        Player->Advance(0.2f);
        EXPECT_FALSE(SDKHelper::IsInPur()) << shop;
    };
    clickTwice("Panel_Home/RightMenu/Btn_Gift", "Panel_Gift");
    Player->Tap("Panel_Gift/Btn_Close");
    Open(RightBtnType::LevelGift);
    clickTwice("Panel_PayPlan/ListContent/1/Btn_PayPlanState", "Panel_Shop");
}

TEST_F(OfferRoadTest, BuysPetsInTheFlashSale) {
    const std::string buy = "Panel_LimitSale/Btn_Buy";
    LogInAdvanced(*Player);
    const int gems = Gems(), pets = PetCount();
    Open(RightBtnType::LimitSale);
    // Click is called twice with no game time between, so the second comes before the first can
    // have been answered.
    for (int tap = 0; tap < 2; ++tap) Player->Find(buy)->Click();
    TakeAwards();
    EXPECT_EQ(std::pair(Gems(), PetCount()), std::pair(gems - 480, pets + 1)) << "the second tap buys nothing";

    Player->Tap("Panel_LimitSale/Com_Stage/Btn_DirRight");
    Player->Advance(0.6f);
    EXPECT_EQ(Player->Text(buy), "$4.99");
    SettledPicture("sale-money");
    ChooseInSlot("Panel_LimitSale/List_Item/2", 2);
    const auto gold = Morvell::Player().GetItemNum(GoodsId::Gold);
    Player->Tap(buy);
    PressOk();
    TakeAwards();
    // One pet was bought for gems, the other for money; the gold is the choice made in the slot.
    EXPECT_EQ(PetCount(), pets + 2);
    EXPECT_EQ(Morvell::Player().GetItemNum(GoodsId::Gold), gold + 10000);
    EXPECT_TRUE(Player->Find(buy + "/Txt_SoldOut"));
    SettledPicture("sale-sold");
    Sleep(24);
    Player->UntilGone("Panel_LimitSale");
}

TEST_F(OfferRoadTest, TradesSparePetsIn) {
    const std::string trade = "Panel_LimitExchange/Btn_Exchange", score = "Panel_LimitExchange/Text_Sorce";
    LogInAdvanced(*Player);
    const LimitExchangeService& tradeIn = LimitExchangeService::Instance();
    const int pets = PetCount();
    Open(RightBtnType::LimitExchange);
    Player->Tap(trade);
    Player->Tap("Panel_LimitExchange/List_Item/1");
    Player->UntilShown("Panel_SelectPet");
    EXPECT_EQ(Count("Panel_SelectPet/List_Content"), pets - 3) << "not those of the line-up";
    // Pets are marked from the top until the points pass 6, more than the price needs. With 10
    // pets and 4 marked, 10 - 4 + 1 = 7 remain.
    int marked = 0;
    while (tradeIn.GetPetPoints() <= 6) Player->Tap("Panel_SelectPet/List_Content/" + std::to_string(marked++));
    // An own copy, taken before the trade clears the choice.
    const std::vector<std::int64_t> given = tradeIn.GetSelectPetIds();
    SettledPicture("trade-choice");
    Player->Tap("Panel_SelectPet/Btn_OK");
    SettledPicture("trade-marked");
    Player->Tap(trade);
    Player->UntilShown("Panel_CommonInquiry");
    Player->Advance(0.5f);
    Player->Tap("Panel_CommonInquiry/Btn_OK");
    TakeAwards();
    EXPECT_EQ(PetCount(), pets - marked + 1);
    for (const std::int64_t id : given) EXPECT_FALSE(PetServices::Instance().GetPet(id));
    // The surplus is not kept for the next trade.
    EXPECT_EQ(Player->Text(score), "Points 0/6");

    // Marks a pet again, as only a page with points can show that they stay behind when it is
    // turned.
    Player->Tap("Panel_LimitExchange/List_Item/1");
    Player->Tap("Panel_SelectPet/List_Content/0");
    Player->Tap("Panel_SelectPet/Btn_OK");
    Player->Tap("Panel_LimitExchange/Com_Stage/Btn_DirRight");
    Player->Advance(0.6f);
    EXPECT_EQ(Player->Text(score), "Points 0/20") << "another page has no marks";
}

} // namespace Morvell
