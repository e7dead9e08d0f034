// The slot machine and the wishing well, played by taps.

#include "engine/ui/UiTransition.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/requests/LotteryRequests.h"
#include "game/shop/slotmachine/SlotLight.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/shop/store/UIShopController.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/shop/wish/WishService.h"
#include "game/ui/UIServices.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {

// Taps through the slot machine and the wishing well with an advanced account, and checks item
// counts against those taken before. The fixture opens the well, makes a wish or ends a battle;
// the services behind Machine and Well tell what was drawn and when an event closes. Two tests
// begin with a refused request, to show that a failure counts for nothing.
class LotteryRoadsTest : public BattleTest {
protected:
    static constexpr int Ticket = 2170, Coin = 2172;
    LotteryRoadsTest() { LogInAdvanced(*Player); }
    static int Have(int id) { return Morvell::Player().GetItemNum(id); }
    static SlotMachineServices& Machine() { return SlotMachineServices::Instance(); }
    static WishService& Well() { return WishService::Instance(); }

    void OpenWell() {
        UIServices::Instance().OpenWindow(UiEnum::Panel_Wishing, UiLayer::InfoPanel, UiPackageEnum::Main);
    }
    void Wish() {
        // Read before the tap, because a wish that succeeds raises the count. At 0 the tap brings
        // a box to confirm, and so it does again after a refused first wish.
        const bool isFirst = Well().GotWishItemCount() == 0;
        Player->Tap("Panel_Wishing/Btn_Wishing");
        if (isFirst) PressOk();
    }
    /// In his newest chapter; a lost one ends just past half of its levels.
    void FinishBattle(GameStatus result) {
        StartBattle(PlayerDataServices::Instance().UnlockMaxChapterIndex);
        LevelService& levels = LevelService::Instance();
        Battle().GameStatus = result;
        // A lost chapter of 20 levels stops at 20 / 2 + 1 = 11; one of 21 levels does too, as the
        // half is rounded down.
        if (result == GameStatus::Success) levels.ChapterVictory();
        else levels.Level = Battle().ChapterConfig->LevelNum / 2 + 1, levels.ChapterFailed();
        Battle().ChangeState(FlowType::GameOver);
        Player->UntilShown("Panel_Settle/Btn_Close");
        Player->Advance(2);
        Picture(result == GameStatus::Success ? "won" : "lost");
        if (RightActivity::Instance().CanShow_SavingPot()) Player->Tap("Panel_Settle/Btn_Close");
        Bot().LeaveResult();
        Player->UntilGone("Panel_Loading");
    }
};

TEST_F(LotteryRoadsTest, TheLightRestsOnEachPrizeALapApartAndSlowsDown) {
    SlotLight light(16, {5, 5, 2});
    std::vector<std::pair<int, int>> stops; // step and place
    std::vector<int> waits{0};
    // The increment runs after the body, so a tick that moves the light is counted to the new
    // entry: waits[n] holds the ticks of 0.02 seconds from step n to step n + 1.
    for (int steps = 0; !light.IsOver(); ++waits.back())
        if (const auto move = light.Advance(0.02f)) {
            if (++steps; move->IsPrize) stops.emplace_back(steps, move->Place);
            waits.push_back(0);
        }
    // The place is (step - 1) mod 16: 21 and 37 give 5, 50 gives 2. Two equal prizes in a row thus
    // lie a whole lap apart, and from 5 to 2 it takes 13 steps.
    EXPECT_EQ(stops, (std::vector<std::pair<int, int>>{{22, 5}, {38, 5}, {51, 2}}));
    // The first wait is longer than one in full run, and the last, before step 51, more than four
    // times as long.
    EXPECT_GT(waits[0], waits[15]);
    EXPECT_GT(waits[50], 4 * waits[15]);
}

TEST_F(LotteryRoadsTest, DrawsShowTheirPrizesAndFillTheTasks) {
    Machine().TryGetRaffleInfo();
    Player->UntilShown("Panel_SlotMachine");
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "raffle", .Code = 104});
    ExpectError("raffle: 104");
    Player->Tap("Panel_SlotMachine/Btn_Onece");
    const auto spin = Player->Find("Panel_SlotMachine/Com_Center").As<UiComponent>()->GetTransition("Pingpong");
    // The refusal is known to have arrived when the spin stops; the count is read only then.
    Player->Until("the failure", [&] { return !spin->IsPlaying(); });
    EXPECT_EQ(Machine().RaffleCount, 0);

    const int coins = Have(Coin);
    ChooseInSlot("Panel_SlotMachine/Btn_Task1/Btn_SoltMachine", 1); // ahead of time
    Player->Tap("Panel_SlotMachine/Btn_Tentimes");
    Player->Advance(6);
    Picture("slot-running");
    CloseReward();
    // Ten draws cost ten coins, but a coin can be a prize as well: from 100 coins, with two among
    // the results, 92 are left.
    EXPECT_EQ(Have(Coin), coins - 10 + std::ranges::count(Machine().SlotResult, Coin, &ItemData::Id));
    for (int i = 0; i < 2; ++i) {
        Player->Tap("Panel_SlotMachine/Btn_Tentimes");
        Player->Tap("Panel_SlotMachine/Btn_Skip");
        CloseReward();
    }
    const int gems = Have(1001), keys = Have(1004);
    Player->Tap("Panel_SlotMachine/Btn_Task0/Btn_SoltMachine");
    CloseReward();
    Picture("slot-tasks");
    Player->Tap("Panel_SlotMachine/Btn_Task1/Btn_SoltMachine");
    CloseReward();
    EXPECT_EQ(Have(1001), gems + 50);
    EXPECT_EQ(Have(1004), keys + 5);

    // The next event finds the window whole, and nothing counted.
    Time::PassPaused(static_cast<float>(Machine().GetCloseTime()));
    Player->UntilGone("Panel_SlotMachine");
    Player->Until("the next event", [] { return Machine().IsSlotMachineOpen(); });
    Machine().TryGetRaffleInfo();
    Player->Tap("Panel_SlotMachine/Btn_Onece");
    CloseReward();
    // One draw is counted, not the thirty of the event before.
    EXPECT_EQ(Player->Text("Panel_SlotMachine/Btn_Task0"), "1/10");
}

TEST_F(LotteryRoadsTest, WishesLeadToTheChoiceAndTheNextLevel) {
    constexpr int goldKey = 1005;
    OpenWell();
    const int tickets = Have(Ticket), keys = Have(goldKey);
    Player->Tap("Panel_Wishing/Btn_Wishing");
    EXPECT_FALSE(Player->Find("Panel_PopWindow")) << "he has not chosen";
    ChooseInSlot("Panel_Wishing/Com_SelectItem", 0);
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "wish", .Code = 104});
    ExpectError("wish: 104");
    Wish();
    Player->UntilGone("Panel_Wishing/Com_Mask");
    int wishes = 0;
    for (; Well().GetCurLevel() == 1; ++wishes) {
        Wish();
        Player->Advance(0.3f);
        Picture("wish-coin");
        Player->Advance(1.4f);
        Picture("wish-answer");
        CloseReward();
    }
    Player->Advance(0.2f);
    Picture("wish-next");
    Player->UntilGone("Panel_Wishing/Com_Mask");
    EXPECT_EQ(Player->Text("Panel_Wishing/Text_Title"), "Wish level 2");
    // The tickets were counted before the refused wish, so it must have cost none; each wish of
    // the loop took one.
    EXPECT_EQ(Have(Ticket), tickets - wishes);
    EXPECT_EQ(Have(goldKey), keys + 1);
    EXPECT_FALSE(Well().HaveSelectedCustomWish());

    // A window that closes in mid-flight still pays.
    ChooseInSlot("Panel_Wishing/Com_SelectItem", 1);
    Wish();
    // Waits until the wish is answered, so that closing cuts off only what the window still had to
    // show.
    Player->Until("the answer", [] { return Well().GotWishItemCount() == 1; });
    UIServices::Instance().CloseWindow(UiEnum::Panel_Wishing);
    CloseReward();
    // A wish on level 2 takes two tickets: after 5 wishes on level 1, 5 + 2 = 7 are gone.
    EXPECT_EQ(Have(Ticket), tickets - wishes - 2);
    OpenWell();
    Time::PassPaused(static_cast<float>(Well().GetWishCloseTime()));
    Player->Advance(2);
}

TEST_F(LotteryRoadsTest, ChestsAndBattlesBringCoinsAndTickets) {
    // Opening the panel asks for fresh numbers. The lambda returns a copy of History, so before
    // keeps the old sums while the service goes on counting.
    const auto sources = [&] {
        Machine().TryGetRaffleInfo();
        Player->UntilShown("Panel_SlotMachine");
        EXPECT_TRUE(Player->Text("Panel_SlotMachine/Text_Slot").ends_with(std::to_string(Machine().History.boxCoin)));
        UIServices::Instance().CloseWindow(UiEnum::Panel_SlotMachine);
        return Machine().History;
    };
    const SlotCoinHistory before = sources();
    const int coins = Have(Coin), tickets = Have(Ticket);
    Player->Tap("Panel_Main/List_Bottom/0");
    Player->UntilShown("Panel_Shop");
    UIServices::Instance()
        .GetOpeningWindow<UIShopController>(UiEnum::Panel_Shop)
        ->JumpShopModel(ShopModelType::BoxGeneral);
    Player->Advance(0.1f);
    Player->Tap("BoxGeneral/GListContent/1/Btn_Buy");
    Player->UntilShown("Panel_OpenShopBox");
    Player->Advance(6);
    Picture("chest");
    UIServices::Instance().CloseWindow(UiEnum::Panel_OpenShopBox);
    const int chests = sources().boxCoin - before.boxCoin;
    EXPECT_GT(chests, 0);
    EXPECT_EQ(Have(Coin), coins + chests);

    int victories = 0;
    // A ticket may take several victories, five at most here. The loop ends with the first one,
    // and each victory brings 2 coins: 3 victories and the defeat after them make 8.
    for (; Have(Ticket) == tickets && victories < 5; ++victories) FinishBattle(GameStatus::Success);
    EXPECT_EQ(Have(Ticket), tickets + 1);
    EXPECT_EQ(Have(Coin), coins + chests + 2 * victories);
    FinishBattle(GameStatus::Failure);
    EXPECT_EQ(Have(Coin), coins + chests + 2 * (victories + 1)) << "lost battles bring some, too";
    EXPECT_EQ(sources().fightCoin, before.fightCoin + 2 * (victories + 1));

    const int draws = Machine().RaffleCount;
    Machine().TryGetRaffleInfo();
    Player->UntilShown("Panel_SlotMachine");
    ServerHelper::add();
    Player->Until("a free draw", [&] { return Machine().RaffleCount == draws + 1; });
    EXPECT_EQ(Player->Text("Panel_SlotMachine/Btn_Task0"), "1/10");
}

TEST_F(LotteryRoadsTest, TheLastLevelHasItsStarAndWishesFillTheBoxes) {
    while (!Well().IsMaxWishLevel()) {
        const int wishes = Well().GetWishTotalCount();
        // Wishes here without the window. Calling finish at once leaves no show to wait for, and
        // the callback has to call AddWishCount itself, as the wait below looks at the total.
        ServerHelper::wish(0, [](const std::function<void()>& finish, int, bool) {
            finish();
            Well().AddWishCount();
        });
        Player->Until("the wish", [&] { return Well().GetWishTotalCount() > wishes; });
        CloseReward();
    }
    OpenWell();
    ChooseInSlot("Panel_Wishing/Com_SelectItem", 0);
    Player->Advance(1);
    EXPECT_TRUE(Player->Find("Panel_Wishing/Graph_Effect"));
    EXPECT_FALSE(Player->Find("Panel_Wishing/Text_Des"));
    Picture("wish-star");

    // The id is read before the award, since afterwards the first completed box is the next one.
    const int gems = Have(1001), box = Well().GetFirstCompletedTaskBox()->configId;
    ServerHelper::wishTaskAward(box);
    CloseReward();
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_Receive")) << "it is shown once";
    EXPECT_EQ(Have(1001), gems + 50);
    EXPECT_EQ(Well().GetFirstCompletedTaskBox()->configId, box + 1);
}

TEST_F(LotteryRoadsTest, AWishGiftIsChosenPaidAndSoldOut) {
    OpenWell();
    const int tickets = Have(Ticket), keys = Have(1004);
    Player->Tap("Panel_Wishing/Btn_Gift");
    ChooseInSlot("Panel_WishingGift/List_Gift/0/ListContent/1", 1);
    for (int i = 0; i < 2; ++i) {
        Player->Tap("Panel_WishingGift/List_Gift/0/TextPrice");
        PressOk();
        CloseReward();
    }
    // Each of the two purchases brings 3 keys and 3 tickets, and after the second the gift is sold
    // out.
    EXPECT_EQ(Have(1004), keys + 6);
    EXPECT_EQ(Player->Text("Panel_Wishing/Btn_WishCoin"), "1/" + std::to_string(tickets + 6));
    EXPECT_EQ(Player->Text("Panel_WishingGift/List_Gift/0/TextPrice"), "Sold out");
    Picture("wish-gifts");
}

} // namespace Morvell
