// The shop's tab, played by taps.

#include "tests/shop/StoreFixture.h"

#include "engine/ui/UiList.h"
#include "engine/ui/UiPackages.h"
#include "game/activities/tasks/TaskService.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/net/NetworkServices.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/pets/PetServices.h"
#include "game/screens/hints/HintServices.h"
#include "game/shop/store/ShopModelBase.h"
#include "game/ui/dialogs/UITipsController.h"

namespace Morvell {
namespace {
using enum ShopModelType;

// Adds the steps that several tests share: taking a reward, getting past an opening box, and
// beginning a new session.
class Store : public StoreTest {
protected:
    // Doubles as a check that a reward came, because the wait for Panel_Receive has to succeed
    // first. The two seconds before the tap let the panel get ready to be closed by it.
    void CloseAwards() {
        Player->UntilShown("Panel_Receive");
        Player->Advance(2);
        Player->TapAt({375, 1500});
        Player->UntilGone("Panel_Receive");
    }
    // Call it right after a draw has been started. Three taps are made: the first skips the
    // flight, the second follows at once and must leave the panel open, and the third, a second
    // later, closes it.
    void SkipBox() {
        Player->UntilShown("Panel_OpenShopBox");
        Player->Advance(0.5f);
        Player->Tap("Btn_BoxJump");
        Player->TapAt({60, 1000}); // an impatient second tap doesn't hide what was found
        Player->Advance(1);
        EXPECT_TRUE(Player->Find("Panel_OpenShopBox"));
        Player->TapAt({60, 1000});
        Player->UntilGone("Panel_OpenShopBox");
    }
    // Checks made after this see what a fresh login brings, not what the old session held. Windows
    // that the login opened are closed first, so that they don't cover the shop. No particular
    // page is chosen, so call GoTo again before using a page's paths.
    void LogInAgain() {
        EndGame();
        StartGame();
        LogIn();
        Player->Advance(1);
        UIServices::Instance().CloseAllWindow();
        UIMainController::ShowMainPanel(true, MainMenuType::Shop);
        Player->UntilShown("Panel_Shop");
    }
};

TEST_F(Store, KeysOpenTenChestsWhoseCardsFlyIntoPlace) {
    const int gems = Has(GoodsId::Gem), keys = Has(GoodsId::BoxKeyAdvanced);
    const std::size_t pieces = EquipServices::Instance().AllEquips.size();
    GoTo(Keys);
    Player->Tap("Keys/GListContent/3/Com_ExpendItem");
    Player->Until("the keys", [&] { return Has(GoodsId::BoxKeyAdvanced) == keys + 10; });
    // Ten keys cost 2700 gems. The same sum is checked again after the chests are opened, which
    // shows that the chests took keys and no gems.
    EXPECT_EQ(Has(GoodsId::Gem), gems - 2700);
    CloseAwards();

    GoTo(BoxGeneral);
    // The label reads owned/needed: with 3 keys at the start it would be "13/10".
    EXPECT_EQ(Player->Text("BoxGeneral/GListContent/2/Btn_Buy/TextNumber"), std::to_string(keys + 10) + "/10");
    Player->Tap("BoxGeneral/GListContent/2/Btn_Buy");
    Player->UntilShown("Com_BoxFlyItem");
    Player->Advance(3.15f);
    Picture("box-flying");
    // A tap during the flight skips the rest of it; a second one later closes the panel.
    Player->TapAt({60, 1000});
    Player->UntilGone("Btn_BoxJump");
    Player->Advance(1);
    Picture("box-shown");
    // Skipping must leave no card half faded: the ten cards have to be fully opaque although their
    // flight was cut short.
    for (int i = 0; i < 10; ++i) EXPECT_EQ(Player->Find(fmt::format("Com_OpenBox/List_Awards/{}", i))->Alpha(), 1);
    Player->TapAt({60, 1000});
    Player->UntilGone("Panel_OpenShopBox");
    EXPECT_EQ(EquipServices::Instance().AllEquips.size(), pieces + 10);
    // Back to the number at the start: ten bought, ten spent.
    EXPECT_EQ(Has(GoodsId::BoxKeyAdvanced), keys);
    EXPECT_EQ(Has(GoodsId::Gem), gems - 2700);

    // The draw was made in row 2, but the text is read in row 1. After ten draws its counter can
    // no longer stand at 60, and the whole text must be the same after a new login, so the count
    // has to be kept beyond the session.
    const std::string lines = Player->Text("BoxGeneral/GListContent/1/TextDescribe_1");
    EXPECT_EQ(lines.find("in: 60"), std::string::npos) << "the guarantee counts down";
    LogInAgain();
    GoTo(BoxGeneral);
    EXPECT_EQ(Player->Text("BoxGeneral/GListContent/1/TextDescribe_1"), lines);
}

TEST_F(Store, AnEggGivesAPetForGemsAndOnceADayForAnAdvert) {
    // A function and not a number, so that the pets are counted afresh at each call.
    const auto pets = [] { return PetServices::Instance().GetAllPet(true).size(); };
    const auto before = pets();
    const int gems = Has(GoodsId::Gem);
    GoTo(Pet_Egg);
    Player->Tap("Pet_Egg/GListContent/0/Btn_AD");
    SkipBox();
    // The advert's button stays in its row after its one use but takes no more touches.
    EXPECT_FALSE(Player->Find("Pet_Egg/GListContent/0/Btn_AD")->IsTouchable());
    Picture("egg-advert-used");
    Player->Tap("Pet_Egg/GListContent/1/Btn_Buy");
    Player->UntilShown("Com_BoxFlyItem");
    Player->Advance(0.45f);
    Picture("egg");
    // Closing the window during the flight must not lose the pet, which is counted below.
    UIServices::Instance().CloseWindow(UiEnum::Panel_OpenShopBox); // in mid-flight
    Player->Advance(2);
    // One pet from the advert and one from the purchase. The 280 gems below are the price of the
    // second alone.
    EXPECT_EQ(pets(), before + 2);
    EXPECT_EQ(Has(GoodsId::Gem), gems - 280);
}

TEST_F(Store, GiftsAndTheFirstGemsAreBoughtOnce) {
    const int gems = Has(GoodsId::Gem);
    // The price is read from the page before the tap, so that the pay box can be checked against
    // what the player saw.
    const std::string price = Player->Text("GiftTyro/Com_ExpendPrice/TextNumber");
    Player->Tap("GiftTyro/Com_ExpendPrice");
    Player->UntilShown("Panel_PopWindow");
    EXPECT_NE(Player->Text("Panel_PopWindow/Text_Content").find(price), std::string::npos);
    PressOk();
    CloseAwards();
    EXPECT_FALSE(Player->Find("GiftTyro"));
    // The sums are running totals from the start of the test, and 300 of them came with the gift.
    // The first purchase brings 120 and the second 60, so 300 + 180 is expected after both. The
    // mark of the first purchase must be gone after the first round and stay away after the
    // second.
    for (const int gained : {300 + 120, 300 + 180}) {
        GoTo(Resource_Diamond);
        Player->Tap("Resource_Diamond/GListContent/0");
        PressOk();
        CloseAwards();
        EXPECT_EQ(Has(GoodsId::Gem), gems + gained);
        EXPECT_FALSE(Player->Find("Resource_Diamond/GListContent/0/Com_FirstBuy"));
    }
    LogInAgain();
    // Asked after a new login: the gift's page must not come back, and the purchase must still be
    // on record.
    EXPECT_FALSE(Shop().HaveShopModel(GiftTyro));
    EXPECT_TRUE(Shop().HaveBuyRecord(1301));
}

TEST_F(Store, OfTwoGoodsTappedQuicklyOnlyTheOneThatWasPaidComes) {
    // Gives a point in root coordinates. The points are worked out before the taps, so that two
    // taps can follow each other with no search or wait between them.
    const auto middleOf = [&](const std::string& path) {
        const Ref<UiObject> good = Player->Find(path);
        return good->LocalToRoot(good->Size() / 2.f);
    };
    // Holds back the named request for a second, which leaves time for another tap while the first
    // purchase is under way. It is called again before each purchase that needs the delay.
    const auto delay = [&](const char* request) {
        Server.Disturb({.What = Server::Fault::Slow, .Request = request, .Seconds = 1});
    };
    const auto owned = [] {
        return std::array{Has(GoodsId::Gem), Has(GoodsId::BoxKeyNormal), Has(GoodsId::BoxKeyAdvanced)};
    };
    auto expected = owned();
    // These names are references into expected, so changing gems changes the array that
    // takeAndCompare checks. Their order must match the order in owned().
    auto& [gems, keys, fineKeys] = expected;
    // Takes one reward, then waits a second for a second reward or a pay box that should not come.
    // The stock is compared as a whole, so a wrong key is noticed as well as a wrong price.
    const auto takeAndCompare = [&](const char* when) {
        CloseAwards();
        Player->Advance(1);
        EXPECT_FALSE(Player->Find("Panel_Receive") || Player->Find("Panel_PopWindow")) << when;
        EXPECT_EQ(owned(), expected) << when;
    };

    GoTo(Keys);
    const Vec2 key = middleOf("Keys/GListContent/0/Com_ExpendItem");
    const Vec2 fineKey = middleOf("Keys/GListContent/2/Com_ExpendItem");
    // Both orders are tried, and the key tapped first is the one that counts. The plain key first
    // costs 80 gems, then the fine key first costs 300, so after both rounds the player has 380
    // gems less and one more of each key.
    for (const bool isFineFirst : {false, true}) {
        delay("buyShop");
        Player->TapAt(isFineFirst ? fineKey : key);
        Player->TapAt(isFineFirst ? key : fineKey);
        gems -= isFineFirst ? 300 : 80;
        ++(isFineFirst ? fineKeys : keys);
        takeAndCompare("for gems");
    }

    GoTo(Resource_Diamond);
    const Vec2 few = middleOf("Resource_Diamond/GListContent/0"), more = middleOf("Resource_Diamond/GListContent/1");
    // Here the request before the pay box is slow, so the second tap comes before any box is open.
    // The box must then show 4.99, the price of the good tapped first.
    delay("readyToPay");
    Player->TapAt(more);
    Player->TapAt(few);
    Player->UntilShown("Panel_PopWindow");
    EXPECT_NE(Player->Text("Panel_PopWindow/Text_Content").find("4.99"), std::string::npos);
    PressOk();
    // First purchase of this good: its 320 gems and 300 on top.
    gems += 320 + 300;
    takeAndCompare("for money, before the order has come");

    Player->TapAt(few);
    // Set after the tap, so the pay box opens without delay and the slowness falls on the request
    // that follows the payment.
    delay("buyShop");
    PressOk();
    // Waits until the request is really on its way. The tap on the other good then comes about a
    // quarter of a second into the one-second delay.
    Player->Until("the paid good is asked for", [] { return NetworkServices::Instance().ContainsSigle("buyShop"); });
    Player->Advance(0.25f); // the pay box has gone
    Player->TapAt(more);
    Picture("second-good");
    gems += 60 + 60;
    takeAndCompare("for money, while the first is on its way");

    LogInAgain();
    // Over the whole test the gems change by -80 - 300 + 620 + 120 = +360, with one more of each
    // key. An order delivered a second time at login would break this equality.
    EXPECT_EQ(owned(), expected) << "the server agrees, and no order is left over";
}

TEST_F(Store, ADragOnAPictureScrollsTheShopAndATapTellsAboutIt) {
    GoTo(DailyShop);
    const Ref<UiObject> picture = Player->Find("DailyShop/GListContent/1/Btn_ItemContainer");
    // Worked out from the live object at each call, so it follows the picture as the list scrolls.
    const auto middle = [&] { return picture->LocalToRoot(picture->Size() * 0.5f); };
    const Vec2 before = middle();
    Player->Drag(before, before + Vec2(0, 200));
    Player->Advance(1);
    // The picture has to follow the drag downwards. Half of the 200 is enough, which leaves room
    // for what the list doesn't pass on.
    EXPECT_GT(middle().y, before.y + 100);
    // The end of a drag must not count as a tap, or the tip would open at each scroll.
    EXPECT_FALSE(UIServices::Instance().TipsUI()->IsShow());
    Player->Tap("DailyShop/GListContent/1/Btn_ItemContainer");
    EXPECT_TRUE(UIServices::Instance().TipsUI()->IsShow());
}

TEST_F(Store, TheArrowsGoRoundTheChapterGifts) {
    GoTo(GiftChapter);
    // Eleven steps to the right go round ten gifts once and stop at the second: 11 mod 10 = 1.
    // Nine are left for sale after the purchase below.
    for (int i = 0; i < 11; ++i) {
        Player->Tap("GiftChapter/Btn_NextR");
        Player->Advance(0.5f);
    }
    const int gems = Has(GoodsId::Gem);
    Player->Tap("GiftChapter/Com_ExpendPrice");
    PressOk();
    CloseAwards();
    EXPECT_EQ(Has(GoodsId::Gem), gems + 400) << "the second chapter's";
    EXPECT_EQ(Shop().GetSellItems(GiftChapter).size(), 9u);
}

TEST_F(Store, WhatIsSoldOutComesBackTheNextDay) {
    constexpr int dailyHint = 1002;
    // Set by the callback when the gift has been answered; the wait on it keeps the purchases from
    // starting before the gems are there.
    bool hasGems = false;
    ServerHelper::TestAddItem({{GoodsId::Gem, 20'000}}, [&](const auto&...) { hasGems = true; });
    Player->Until("gems", [&] { return hasGems; });
    GoTo(DailyShop);
    EXPECT_TRUE(HintServices::Instance().GetHintStatus(dailyHint));
    // The first good is taken with an advert and the second with its price, so the button is
    // chosen by the last character of the path.
    for (const std::string good : {"DailyShop/GListContent/0", "DailyShop/GListContent/1"}) {
        Player->Tap(good + (good.ends_with('0') ? "/Btn_AD" : "/Com_ExpendItem"));
        CloseAwards();
        EXPECT_TRUE(Player->Find(good + "/Txt_SellOut"));
    }
    Picture("sold-out");
    // The hint was lit on entering the page and must go out once both goods are taken.
    EXPECT_FALSE(HintServices::Instance().GetHintStatus(dailyHint));
    GoTo(Pet_Restrict);
    // The same button twice on purpose: two draws of ten use up the stock, and the page then
    // leaves the shop.
    for (const char* button : {"Pet_Restrict/Btn_BuyTen", "Pet_Restrict/Btn_BuyTen"}) {
        Player->Tap(button);
        SkipBox();
    }
    EXPECT_FALSE(Player->Find("Pet_Restrict"));

    Time::PassPaused(4 * 86400); // into the next week
    Player->Until(
        "new eggs", [] { return Shop().HaveShopModel(Pet_Restrict); }, 90);
    // Not waited for: this page must be there by the time the eggs are back.
    EXPECT_TRUE(Shop().HaveShopModel(BoxTime));
    // The hint may follow a little later than the pages, so it gets a wait of its own.
    Player->Until(
        "its red dot", [] { return HintServices::Instance().GetHintStatus(dailyHint); }, 2);
}

TEST_F(Store, WishesAreSavedAndAnIncompleteListAsks) {
    GoTo(BoxGeneral);
    Player->Tap("BoxGeneral/Btn_OpenWish");
    Player->Advance(0.5f);
    Player->Tap("ListSlot/1");
    Player->Tap("Com_WishShowEquip/List_Awards/2");
    Picture("wishes");
    // One slot is filled and saved, so closing the window asks whether to leave the list
    // incomplete. Btn_True agrees, and the window must then go.
    Player->Tap("Btn_Save");
    Player->Tap("Panel_EquipWishPool/Btn_Close");
    Player->Advance(0.5f);
    Player->Tap("Btn_True");
    Player->UntilGone("Panel_EquipWishPool");
    GoTo(Pet_Egg);
    Player->Tap("Pet_Egg/Btn_OpenWish");
    Player->Advance(0.5f);
    Player->Tap("List_Slot/1");
    Picture("wished-pet");
    Player->Tap("Btn_Save");
    // Gives the save time to reach the server before LogInAgain ends the game.
    Player->Advance(1);
    LogInAgain();
    // Index 2 matches the tap on List_Awards/2 above, counted from zero among the Normal caps. The
    // wish list must hold exactly this one id, with nothing in place of the empty slots.
    const int hat = EquipServices::GetallEquip_Grade(EquipGrade::Normal, EquipPart::Cap).at(2)->Id;
    EXPECT_EQ(Shop().GetEquipWishID(), std::vector{hat});
    EXPECT_EQ(Shop().GetPetWishID(), 50010);
}

TEST_F(Store, TheTowersShopSellsOutAndIsRenewed) {
    bool hasMedals = false;
    ServerHelper::TestAddItem({{GoodsId::TrialMedal, 200}}, [&](const auto&...) { hasMedals = true; });
    Player->Until("medals", [&] { return hasMedals; });
    const int medals = Has(GoodsId::TrialMedal), gems = Has(GoodsId::Gem);
    UIServices::Instance().OpenWindow(UiEnum::Panel_TrialShop, UiLayer::Middle, UiPackageEnum::Pagoda);
    // A tap on a price or on the refresh button opens a box that asks first; the purchase is made
    // by the box's own button.
    const auto confirm = [&](const std::string& what) {
        Player->Tap(what);
        Player->Advance(0.5f);
        Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    };
    // Two purchases use up the row's stock, after which TextBuy stands where the price was.
    for (int i = 0; i < 2; ++i) {
        confirm("ListContent/1/Com_Expend");
        CloseAwards();
    }
    Player->UntilShown("ListContent/1/TextBuy");
    Picture("tower");
    confirm("Btn_Refresh");
    Player->UntilShown("ListContent/1/Com_Expend");
    // Both purchases took 70 medals each, so 60 of the 200 given are left. The refresh took 50
    // gems and no medals.
    EXPECT_EQ(Has(GoodsId::TrialMedal), medals - 2 * 70);
    EXPECT_EQ(Has(GoodsId::Gem), gems - 50);
}

TEST_F(Store, EveryPageIsReachedAndTutorialsFindTheirButtons) {
    // Walks the shop's own list of types, so a page added there is tried here without a change to
    // the test.
    for (const ShopModelType page : ShopServices::ShopModelTypes) {
        EXPECT_TRUE(Shop().HaveShopModel(page));
        GoTo(page);
        Picture(fmt::format("page-{}", static_cast<int>(page)));
    }
    GoTo(Pet_Egg);
    EXPECT_EQ(Window()->GetGuideTarget({8, 0}), Player->Find("Pet_Egg/GListContent/0/Btn_Buy"));
    // A target that doesn't belong to the open page must give null, not a button from elsewhere.
    EXPECT_FALSE(Window()->GetGuideTarget({3, 0}));

    for (const int page : {4, 8}) {
        // For 8 the start is GiftTyro, not the egg's page, so GuideScroll has to bring the button
        // into view by itself.
        GoTo(page == 4 ? Resource_Gold : GiftTyro);
        // GuideScroll runs as a routine over several frames, so the button is looked up after the
        // 0.6 seconds, when the page has come to rest.
        StartRoutine(Window(), Window()->GuideScroll(page));
        Player->Advance(0.6f);
        const Ref<UiObject> button = Window()->GetGuideTarget({page, 0});
        ASSERT_TRUE(button);
        // Tapped by its position and not by its path, so the scroll must have left the button
        // where a finger can reach it.
        Player->TapAt(button->LocalToRoot(button->Size() / 2.f));
        SkipBox();
    }
}

TEST_F(Store, DrawsCountForTasksAndBringLuckyCoins) {
    constexpr int luckyCoin = 2172, buysTask = 314008, boxesTask = 301031, eggsTask = 301013;
    const auto counted = [](int task) { return TaskService::Instance().GetTaskData(task)->Value; };
    const auto coins = [] { return PlayerDataServices::Instance().GetItemNum(luckyCoin); };
    const struct {
        ShopModelType Page;
        const char* Button;
        // These are totals after the row's draw, not what the draw adds, so the rows can't be
        // reordered without new numbers. BoxTime's ten draws take the boxes from 2 to 12 and the
        // coins from 1 to 11. The egg then counts as a box and as an egg: 13 and 1.
        int Boxes, Eggs, Coins;
    } draws[] = {{BoxGeneral, "BoxGeneral/GListContent/0/Btn_Buy", 1, 0, 0},
                 {BoxGeneral, "BoxGeneral/GListContent/1/Btn_Buy", 2, 0, 1},
                 {BoxTime, "BoxTime/Btn_BoxTimeBuy_10", 12, 0, 11},
                 {Pet_Egg, "Pet_Egg/GListContent/0/Btn_Buy", 13, 1, 12}};
    const int before = coins();
    // The counter lives across the rounds and grows by one for each purchase, so a draw of ten
    // still counts as one buy for this task.
    for (int buys = 0; const auto& draw : draws) {
        SCOPED_TRACE(draw.Button);
        GoTo(draw.Page);
        Player->Tap(draw.Button);
        SkipBox();
        EXPECT_EQ(counted(buysTask), ++buys);
        EXPECT_EQ(counted(boxesTask), draw.Boxes);
        EXPECT_EQ(counted(eggsTask), draw.Eggs);
        // Compared with the coins at the start, since the player may own some already. The first
        // draw brings none.
        EXPECT_EQ(coins() - before, draw.Coins);
    }
}

TEST_F(Store, TheRareEggShowsItsPetAndItsChances) {
    GoTo(Pet_Restrict);
    Player->Tap("Pet_Restrict/Btn_Details");
    Player->UntilShown("Panel_PetData");
    Player->Advance(0.5f);
    Picture("rare-pet");
    // The pet's window is closed before the next tap, so that it doesn't cover the egg's page.
    Player->Tap("Panel_PetData/Btn_Close");
    Player->Tap("Pet_Restrict/Btn_Help");
    Player->UntilShown("Panel_BoxDetail");
    EXPECT_NE(Player->Text("ListQualityMegs/2/Text_Rate").find("5%"), std::string::npos);
}

TEST_F(Store, TheWelcomeGiftAndTheListOfProductsSellForMoney) {
    const int gems = Has(GoodsId::Gem);
    UIServices::Instance().OpenWindow(UiEnum::Panel_NewPlayerGift, UiLayer::Middle, UiPackageEnum::Store);
    Player->Tap("Btn_Pay");
    Player->UntilShown("Panel_PopWindow");
    Player->Advance(0.5f);
    Player->Tap("Panel_PopWindow/Btn_NO");
    Player->Tap("Btn_Pay"); // a refusal leaves it open
    PressOk();
    CloseAwards();
    EXPECT_FALSE(Player->Find("Panel_NewPlayerGift"));
    EXPECT_EQ(Has(GoodsId::Gem), gems + 300);

    UIServices::Instance().OpenWindow(UiEnum::Panel_Verify, UiLayer::GuideSpecial, UiPackageEnum::Public);
    // Running totals again: the welcome gift's 300, then 320 for each purchase of the same
    // product. It stays in the list after the first one, so it can be bought twice.
    for (const int gained : {300 + 320, 300 + 640}) {
        Player->Tap("List_Award/1/Btn_GetAward");
        PressOk();
        CloseAwards();
        EXPECT_EQ(Has(GoodsId::Gem), gems + gained);
    }
}

// No table has gifts of the day, so their page is tried with the welcome gift.
TEST_F(Store, ThePageOfDailyGiftsSellsEachOnce) {
    const Ref<ShopModelBase> page = UiPackages::Create(StoreUrl("Com_ShopGiftDaily")).As<ShopModelBase>();
    // The paths below find the page by this name, so it has to be set before they are used.
    page->SetName("GiftDaily");
    Window()->ContentPane()->AddChild(page);
    page->SetPosition({20, 300});
    // Fills the page with the goods of the welcome gift, which it then sells like its own.
    page->SetModelData(GiftTyro);
    Player->Advance(0.1f);
    Picture("daily-gifts");
    Player->Tap("GiftDaily/Com_ExpendPrice");
    PressOk();
    CloseAwards();
    // Filled a second time by hand after the purchase, so that the page shows the current state.
    // The bought gift must no longer offer a price.
    page->SetModelData(GiftTyro);
    EXPECT_FALSE(Player->Find("GiftDaily/Com_ExpendPrice"));
}

} // namespace
} // namespace Morvell
