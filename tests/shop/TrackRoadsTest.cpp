// The paid tracks, the month cards and the pass, played from the town.

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiController.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/PassRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/net/requests/SlotRequests.h"
#include "game/screens/hints/HintConditions.h"
#include "game/shop/pass/BattlePassServices.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/WindowShortcuts.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

namespace {
// Logs the advanced player in and gives the tests short steps for opening a window, paying, taking
// rewards and letting days pass. Unlike the shop's tests, these begin in the town.
class TrackRoads : public GameTest {
protected:
    TrackRoads() { LogInAdvanced(*Player); }

    static int Owned(int thing) { return PlayerDataServices::Instance().GetItemNum(thing); }
    static int Gems() { return Owned(static_cast<int>(GoodsId::Gem)); }
    static RightActivity& Offers() { return RightActivity::Instance(); }
    static BattlePassServices& ThePass() { return BattlePassServices::Instance(); }

    // Waits for the panel by the name of its enum value, then one second more for the scale
    // animation, so that taps land on buttons that have stopped moving.
    void Open(UiEnum window) {
        UIServices::Instance().OpenSpecialActivityUI(window, UiLayer::Middle, WindowAnimationType::Scale);
        Player->UntilShown(std::string(NameOf(window)));
        Player->Advance(1);
    }
    /// Taps a price and pays in the box.
    void Buy(const std::string& button) {
        Player->Tap(button);
        PressOk();
        // Waits for the end of the payment only. The goods may come later, so callers follow with
        // TakeRewards where a reward is due.
        Player->Until("the payment", [] { return !SDKHelper::IsInPur(); });
    }
    // Several rewards can come one after another, so it taps until none is shown. The wait's own
    // condition moves the game on by a second and taps; it is met once the panel is gone after a
    // round.
    void TakeRewards() {
        Player->UntilShown("Panel_Receive");
        Player->Until("the rewards are taken", [&] {
            Player->Advance(1);
            if (Player->Find("Panel_Receive")) Player->TapAt({375, 1500});
            return !Player->Find("Panel_Receive");
        });
        Player->Advance(1);
    }
    void Claim(const std::string& button) {
        Player->Tap(button);
        TakeRewards();
    }
    // For a price that must not react yet, for instance because a choice is still open. Both signs
    // of a purchase are checked: the payment under way and the pay box.
    void ExpectNothingToPay(const std::string& button) {
        Player->Tap(button);
        Player->Advance(1);
        EXPECT_FALSE(SDKHelper::IsInPur());
        EXPECT_FALSE(Player->Find("Panel_PopWindow"));
    }
    void Give(GoodsId thing, int count) {
        bool isGiven = false;
        // The flag is set in the inner callback, after the war info has been fetched again.
        // Experience given here is therefore known to the pass before the test reads its level.
        ServerHelper::TestAddItem({{thing, count}}, [&] { ServerHelper::getWarInfo([&] { isGiven = true; }); });
        Player->Until("the gift", [&] { return isGiven; });
    }
    void PassDays(int days) {
        // Remembered before the clock moves. The wait ends when the game has worked out a later
        // refresh time, which shows that it has noticed the new day and not just that time has
        // passed.
        const std::int64_t nextDay = TimeHelper::NextRefreshTime();
        Time::PassPaused(static_cast<float>(days * TimeHelper::OneDayMax));
        Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() != nextDay; });
        Player->Advance(2);
    }
    // Starts from the town and leaves the pass's window open, so the tests can go on with its
    // list.
    void BuyPass() {
        Player->Tap("Panel_Home/Btn_BattlePass");
        Player->Tap("Panel_BattlePass/Btn_Buy");
        Player->Advance(1);
        Buy("Panel_BuyBattlePass/Btn_Buy");
        TakeRewards();
    }
    void Look(const std::string& name) {
        // Does nothing unless pictures are drawn; PICTURES must then name the folder.
        if (Draws) Player->SavePicture(Path(std::getenv("PICTURES")) / ("tracks-" + name + ".png"));
    }
};
} // namespace

TEST_F(TrackRoads, AChapterTierIsBoughtClaimedAndFollowedByTheNext) {
    constexpr int hint = 118;
    const std::string list = "Panel_GradeChapterAward/ListContent/";
    Open(UiEnum::Panel_GradeChapterAward);
    // A row can't be claimed before the tier is bought, and the tap must not start a payment
    // either. The hint stays dark until then.
    ExpectNothingToPay(list + "0/Btn_PayPlanState");
    EXPECT_FALSE(HintConditions::Check(hint));
    Buy("Panel_GradeChapterAward/Btn_BuyChapterAward");
    TakeRewards();
    Player->UntilGone("Panel_GradeChapterAward/Btn_BuyChapterAward");
    EXPECT_TRUE(HintConditions::Check(hint));

    // Read after the purchase, so the 1640 below are the sum of the eight rows alone.
    const int gems = Gems();
    for (int row = 0; row < 8; ++row) {
        if (row == 2) Look("chapters");
        Claim(list + std::to_string(row) + "/Btn_PayPlanState");
    }
    EXPECT_EQ(Gems(), gems + 1640);
    // Once the last row is claimed, the buy button that had gone comes back with the next tier's
    // price, and the hint goes out.
    EXPECT_EQ(Player->Text("Panel_GradeChapterAward/Btn_BuyChapterAward"), "$9.99");
    EXPECT_FALSE(HintConditions::Check(hint));

    Buy("Panel_GradeChapterAward/Btn_BuyChapterAward");
    TakeRewards();
    Player->UntilGone("Panel_GradeChapterAward/Btn_BuyChapterAward");
    // A row whose chapter isn't won yet leads to the map instead of paying.
    Player->Tap(list + "3/Btn_PayPlanState"); // chapter 15 is still to be won
    Player->UntilShown("Panel_Map");
    OpenChapter(*Player, 16);
    // Completed means reached but not claimed: the row changes although the window was left for
    // the map.
    EXPECT_EQ(Offers().GetShowGradeChapterAward().at(3)->State, TaskState::Completed);
}

TEST_F(TrackRoads, TheLevelFundFollowsThePlayersLevel) {
    PlayerDataServices::Instance().PlayerLevel = 24; // one short of the fifth row
    Offers().SyncWeb_GradeLevelAward(0, {});
    Open(UiEnum::Panel_GradeLevelAward);
    const auto reached = Player->Find("Panel_GradeLevelAward/ListContent/0/Btn_PayPlanState").As<UiComponent>();
    EXPECT_EQ(reached->GetController("IsHint")->SelectedIndex(), 1) << "also before the fund is bought";
    Buy("Panel_GradeLevelAward/Btn_BuyLevelAward");
    TakeRewards(); // the lucky coins for paying
    EXPECT_FALSE(Player->Find("Panel_GradeLevelAward/Btn_BuyLevelAward"));
    // Read after the purchase, so the 900 come from the four rows and not from paying.
    const int gems = Gems();
    // The index stays 0 on purpose: a claimed row leaves the top of the list and the next one
    // takes its place. The chapter list above keeps its order, so there the index moves.
    for (int row = 0; row < 4; ++row) Claim("Panel_GradeLevelAward/ListContent/0/Btn_PayPlanState");
    Look("levels");
    EXPECT_EQ(Gems(), gems + 900);
    EXPECT_FALSE(Offers().HaveHint_GradeLevelAward());
    // One level more reaches the fifth row, and the hint must light again without the window being
    // opened anew.
    PlayerDataServices::Instance().SetRoleLevel(25, false);
    EXPECT_TRUE(Offers().HaveHint_GradeLevelAward());
}

TEST_F(TrackRoads, APotsPriceCountsForThePayPlan) {
    constexpr int iceBerry = 2021;
    Open(UiEnum::Panel_SavingPot);
    // With the end time at zero the tip about doubling must disappear. The old value is kept and
    // put back before the purchase, as the doubled sum is checked below.
    const std::int64_t doubleUntil = std::exchange(Offers().SavingPotEndTime, 0);
    Player->UntilGone("Panel_SavingPot/Com_SavingTip");
    Offers().SavingPotEndTime = doubleUntil;
    // Taken before paying, while the pot still holds its gems. A pot of 300 would have to pay 600.
    const int gems = Gems(), inPot = Offers().SavingPotValue, berries = Owned(iceBerry);
    Buy("Panel_SavingPot/Btn_SavingBuy");
    TakeRewards();
    EXPECT_FALSE(Player->Find("Panel_SavingPot"));
    EXPECT_EQ(Gems(), gems + 2 * inPot);

    Open(UiEnum::Panel_PayPlan);
    EXPECT_EQ(Player->Text("Panel_PayPlan/TextNumber"), "Spent so far: $4.99");
    // The row is reached, but one of its slots still waits for a choice, so the tap must not pay
    // out.
    Player->Tap("Panel_PayPlan/ListContent/1/Btn_PayPlanState");
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_Receive")) << "a choice is open";
    // Chooses option 1 in the row's third slot, and the same button then pays. The 30 berries
    // below prove that the chosen thing came.
    ChooseInSlot("Panel_PayPlan/ListContent/1/List_Awards/2", 1);
    Claim("Panel_PayPlan/ListContent/1/Btn_PayPlanState");
    EXPECT_EQ(Owned(iceBerry), berries + 30);
    Look("plan");
    // The other two tabs each have a reward in their first row that can be claimed at once.
    for (const std::string tab : {"1", "2"}) {
        Player->Tap("Panel_PayPlan/ListBtn/" + tab);
        Claim("Panel_PayPlan/ListContent/0/Btn_PayPlanState");
    }
    Look("tickets");

    PassDays(1);
    // The total of what was spent survives the change of day, so its first row is still waiting to
    // be claimed.
    EXPECT_EQ(Offers().GetShowPayPlan(PayAwardType::Total).at(0)->State, TaskState::Completed);
    PassDays(20);
    // After 21 days in all, the count for the tickets is back at zero.
    EXPECT_EQ(Offers().GetPayPlanNowMax(PayAwardType::AdTicket, 0), 0);
}

/// Yuan and dollars are not proportional: 68 and four times 6 reach the step of 90, but not that of $14.85.
TEST_F(TrackRoads, TheSumThatIsShownReachesTheStepsOfThePayPlan) {
    for (const auto& [language, steps] :
         {std::pair(Language::English, 2), {Language::ChineseSimplified, 3}, {Language::ChineseTraditional, 2}}) {
        LanguageHelper::SetSystemLanguage(language);
        // The same purchases in both currencies: 13.95 dollars and 92 yuan. In simplified Chinese
        // the yuan count, and 92 passes 90, so three steps are reached. The other two languages go
        // by dollars, and 13.95 falls short of 14.85, which leaves two.
        PlayerDataServices::Instance().SyncWeb_PayInfo(13.95f, 92);
        const auto isReached = [](const auto& row) { return row->State == TaskState::Completed; };
        EXPECT_EQ(std::ranges::count_if(Offers().GetShowPayPlan(PayAwardType::Total), isReached), steps);
    }
}

TEST_F(TrackRoads, OptionalGiftsGiveWhatWasChosen) {
    constexpr int fireBerry = 2020, thunderBerry = 2022;
    const std::string free = "Panel_OptionalGift/ListContent/0", paid = "Panel_OptionalGift/ListContent/1";
    const int fire = Owned(fireBerry), thunder = Owned(thunderBerry);
    Open(UiEnum::Panel_OptionalGift);
    // The paid gift can't be bought while its slots are empty.
    ExpectNothingToPay(paid + "/TextPrice");
    ChooseInSlot(free + "/ListContent/0", 1);
    ChooseInSlot(free + "/ListContent/1", 1);
    // Closed and opened again before claiming, so the choices have to be kept outside the window.
    // Both berries below show that they were.
    Player->Tap("Panel_OptionalGift/Btn_Close");
    Player->UntilGone("Panel_OptionalGift");
    Open(UiEnum::Panel_OptionalGift);
    Claim(free + "/Btn_AD");
    EXPECT_EQ(Owned(fireBerry), fire + 30);
    EXPECT_EQ(Owned(thunderBerry), thunder + 30);
    EXPECT_FALSE(Offers().Hint_OptionalGift());

    ChooseInSlot(paid + "/ListContent/1", 0);
    ChooseInSlot(paid + "/ListContent/2", 0);
    Buy(paid + "/TextPrice");
    TakeRewards();
    Look("optional");
    // 30 from the free gift and 30 from the paid one.
    EXPECT_EQ(Owned(fireBerry), fire + 60);
    EXPECT_EQ(Player->Text(paid + "/TextBuyCount"), "Left: 1");
}

TEST_F(TrackRoads, AnOperationGiftIsBoughtOnItsPageUntilItEnds) {
    Open(UiEnum::Panel_OperationGift);
    // The first page has no arrow to the left, and the last must have none to the right. Two steps
    // lead from one end to the other, so there are three pages.
    EXPECT_FALSE(Player->Find("Panel_OperationGift/Btn_DirL"));
    for (int page = 0; page < 2; ++page) Player->Tap("Panel_OperationGift/Btn_DirR"), Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_OperationGift/Btn_DirR"));
    EXPECT_EQ(Player->Text("Panel_OperationGift/Btn_Expend/TextNumber"), "$9.99");
    // The price reacts after a choice has been made in the slot, not before.
    ExpectNothingToPay("Panel_OperationGift/Btn_Expend");
    ChooseInSlot("Panel_OperationGift/ListContent/2/ListContent/3", 2);
    const int gems = Gems();
    Buy("Panel_OperationGift/Btn_Expend");
    TakeRewards();
    Look("operation");
    EXPECT_EQ(Gems(), gems + 900);
    EXPECT_EQ(Player->Text("Panel_OperationGift/Btn_SoldOut"), "Sold out");
    Player->Tap("Panel_OperationGift/ListContent/2/ListContent/3");
    Player->Advance(1);
    EXPECT_FALSE(Player->Find("Panel_GiftAwardSelect")) << "nothing is left to choose";
    // The gift ends with the window open, and the window must close by itself.
    PassDays(7);
    EXPECT_FALSE(Player->Find("Panel_OperationGift"));
}

TEST_F(TrackRoads, QuickChoicesInSeveralSlotsAreAllKept) {
    constexpr int second = 2;
    // The requests go out one after another with no wait between them, so a later choice must not
    // push out an earlier one.
    for (const auto& gift : Offers().GetOperationGiftMeg()) {
        ServerHelper::saveGiftSelect(SaveGiftSelectType::OperationGift, gift->giftId, gift->giftInfo.back().index, second);
    }
    // Lets the requests arrive before the game is ended.
    Player->Advance(3);
    EndGame();
    StartGame();
    LogIn();
    // With a single gift there would be no second choice to lose, and the loop below would prove
    // nothing.
    ASSERT_GT(Offers().GetOperationGiftMeg().size(), 1u);
    for (const auto& gift : Offers().GetOperationGiftMeg()) EXPECT_EQ(gift->giftInfo.back().select, second);
}

TEST_F(TrackRoads, AMonthCardIsBoughtClaimedDailyAndRenewed) {
    const std::string button = "Panel_MonthCards/ListContent/0/Btn_MonthCard";
    // Read before the purchase, so the 360 gems below are what the purchase and the first daily
    // claim bring together.
    const int gems = Gems(), energy = PlayerDataServices::Instance().MaxEnergy;
    Open(UiEnum::Panel_MonthCards);
    Player->Tap(button);
    Player->Advance(1);
    Buy("Panel_MonthCardsBuy/Btn_Buy");
    TakeRewards();
    EXPECT_EQ(PlayerDataServices::Instance().MaxEnergy, energy + 5);
    // The button that led to the purchase now claims the day's reward, and after that it offers to
    // renew.
    Claim(button);
    Look("cards");
    EXPECT_EQ(Gems(), gems + 360);
    EXPECT_EQ(Player->Text(button), "Renew");
    PassDays(1);
    // A new day makes the button pay again. Once that is taken, the next tap opens the buying
    // window instead.
    Claim(button);
    Player->Tap(button);
    Player->UntilShown("Panel_MonthCardsBuy");
    // A preview: nothing is paid here, and the text already counts the renewal into the days.
    EXPECT_EQ(Player->Text("Panel_MonthCardsBuy/Text_ContentDown"), "Silver card, renewed: 58d left.");
}

TEST_F(TrackRoads, ThePassPaysItsThreeLinesAndBeginsAgain) {
    const std::string list = "Panel_BattlePass/List_Rewards/";
    const int energy = PlayerDataServices::Instance().MaxEnergy;
    ASSERT_EQ(ThePass().CurBPLevel, 3) << "by the chapters that he has won";
    Player->Tap("Panel_Home/Btn_BattlePass");
    // Rows count from zero, so row 0 is level 1. At level 3 the free line has three rewards, and
    // after them there must be nothing left to claim.
    Claim(list + "0/Btn_Low");
    Claim(list + "1/Btn_Low/Btn_Get");
    Claim(list + "2/Btn_Low/Btn_Get");
    EXPECT_FALSE(ThePass().CanGetAward());
    // Row 3 is level 4, the next one; it is bought with the common buying box.
    Player->Tap(list + "3/Btn_BuyLevel");
    Player->Advance(1);
    Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    Player->Until("the level", [] { return ThePass().CurBPLevel == 4; });

    Player->Tap("Panel_BattlePass/Btn_Buy");
    Player->Advance(1);
    Buy("Panel_BuyBattlePass/Btn_Buy");
    TakeRewards();
    EXPECT_FALSE(Player->Find("Panel_BuyBattlePass"));
    EXPECT_EQ(PlayerDataServices::Instance().MaxEnergy, energy + 10);
    // The paid line also pays for levels that were reached before the pass was bought.
    Claim(list + "1/Btn_High");
    Look("pass");

    // Enough experience to go past the last level and into the bank.
    Give(GoodsId::WarMakesExp, 80'000);
    const int gold = Owned(static_cast<int>(GoodsId::Gold)), step = ThePass().GetBankReward(0);
    Player->Advance(2);
    // The jump in levels may bring a reward panel of its own, which would cover the list.
    if (Player->Find("Panel_Receive")) TakeRewards();
    // The bank's row comes after the 30 levels, so its index is 30.
    Claim(list + "30/Btn_BankReward");
    Look("bank");
    EXPECT_EQ(Owned(static_cast<int>(GoodsId::Gold)), gold + step);

    PassDays(17); // 1 February
    EXPECT_EQ(Player->Text("Panel_BattlePass/Text_SeasonName"), "Month of masks");
    EXPECT_EQ(Player->Text("Panel_BattlePass/Text_Consume"), "27d");
    // The new season resets the level and takes back the energy that the bought pass gave.
    EXPECT_EQ(ThePass().CurBPLevel, 1);
    EXPECT_EQ(PlayerDataServices::Instance().MaxEnergy, energy);

    PassDays(25);
    Player->Tap("Panel_BattlePass/Btn_Buy");
    Player->Advance(1);
    Player->Tap("Panel_BuyBattlePass/Btn_Buy");
    // A box asks first, so near the season's end no payment may begin with the first tap.
    Player->UntilShown("Panel_CommonBuy"); // the season ends soon
    EXPECT_FALSE(SDKHelper::IsInPur());
}

TEST_F(TrackRoads, EveryLevelOfTheBoughtPassAndEveryStepOfItsBankPays) {
    BuyPass();
    Give(GoodsId::WarMakesExp, 1'000'000);
    // Claims one reward and checks the state of just that level and line, so a failure names the
    // button and the level.
    const auto claim = [&](int row, const char* button, int level, BPAwardType line) {
        Player->Tap(fmt::format("Panel_BattlePass/List_Rewards/{}/{}", row, button));
        CloseReward();
        EXPECT_EQ(ThePass().CheckCanReceive(level, line), BattlePassServices::Claimed) << button << level;
    };
    const int levels = ThePass().LastShowCount;
    // Starts at 2, since level 1's Btn_High leads to the pass's buying window and not to a reward.
    // Level 2 is in row 1, hence level - 1.
    for (int level = 2; level <= levels; ++level) claim(level - 1, "Btn_High", level, BPAwardType::High);
    // The bank has one button in the row after the levels, so the row stays the same while the
    // step grows. Its steps continue the levels' numbers: with 30 levels, step 1 is asked for as
    // 31.
    for (int step = 1; step <= ThePass().BankReceiveCount(); ++step)
        claim(levels, "Btn_BankReward", levels + step, BPAwardType::Bank);
}

TEST_F(TrackRoads, ASweepAndATaskRaiseThePassInTheTown) {
    const std::string level = "Panel_Home/Btn_BattlePass/Btn_PassLevel";
    constexpr int taskPays = 100;
    // Leaves exactly 100 to the next level, which is what the task pays. If a level took 1000 and
    // he had 300, this would give 600. The level must still be 3 afterwards, and the task then
    // brings him to 4 with 0 left over.
    Give(GoodsId::WarMakesExp, ThePass().GetCurMaxExp() - ThePass().CurBPExp - taskPays);
    ASSERT_EQ(ThePass().CurBPLevel, 3);
    Player->Find("LeftMenu/Btn_Task")->Click();
    Claim("Panel_DailyTask/List_Task/0/Btn_MainTask");
    Player->Tap("Panel_DailyTask/Btn_Close");
    // The label is looked up before its text is read, since it may not be shown yet.
    Player->Until("the next level", [&] { return Player->Find(level) && Player->Text(level) == "4"; });
    EXPECT_EQ(ThePass().CurBPExp, 0);

    ServerHelper::quickFight(*ConfigService::Get<ChapterConfig>(10001), 1);
    Player->UntilShown("Panel_Receive");
    Player->Advance(2);
    Look("sweep");
    // The experience was 0 after the task, so the 200 come from the single sweep.
    EXPECT_EQ(ThePass().CurBPExp, 200);
}

TEST_F(TrackRoads, TheBoughtPassRaisesEarningsAndEnergyAlsoAfterARestart) {
    const int energy = PlayerDataServices::Instance().MaxEnergy;
    BuyPass();
    EndGame();
    // Moved while no game is running, so that the next login finds the player 13 hours away.
    StartTime += 13 * 3600;
    StartGame();
    LogInAdvanced(*Player);
    // The energy of the bought pass has to come back with the login and not just with the
    // purchase.
    EXPECT_EQ(PlayerDataServices::Instance().MaxEnergy, energy + 10);

    UIServices::Instance().CloseAllWindowExceptSelf(UiEnum::Panel_Main);
    UIServices::Instance().OpenOffLine(OffLineTargetType::Gou);
    Player->UntilShown("Panel_OffLine/List_Awards/1");
    Player->Advance(1);
    Look("earnings");
    // The pass adds a fifth, rounded down: 1000 an hour gives 200 more, shown as "+(200)".
    const int anHour = std::stoi(Player->Text("Panel_OffLine/ListTitle/0/TextNumber")), extra = anHour / 5;
    EXPECT_EQ(Player->Text("Panel_OffLine/ListTitle/0/Text_Addition"), "+(" + std::to_string(extra) + ")");
    const int gold = Owned(static_cast<int>(GoodsId::Gold));
    Player->Tap("Panel_OffLine/Btn_LineGet");
    Player->UntilGone("Panel_OffLine");
    // Thirteen hours away, but twelve are paid: with 1000 an hour that makes 12 * 1200 = 14400.
    EXPECT_EQ(Owned(static_cast<int>(GoodsId::Gold)), gold + 12 * (anHour + extra));
}

TEST_F(TrackRoads, ThePassIsNotSoldAgainWhileItIsOnItsWay) {
    Player->Tap("Panel_Home/Btn_BattlePass");
    Player->Tap("Panel_BattlePass/Btn_Buy");
    Player->Advance(1);
    // Holds back the request that opens the pass for so long that the payment ends while the pass
    // is not yet there.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "openSeniorWar", .Seconds = 600});
    Player->Tap("Panel_BuyBattlePass/Btn_Buy");
    PressOk();
    Player->Until("the payment", [] { return !SDKHelper::IsInPur(); });
    Player->Tap("Panel_BuyBattlePass/Btn_Buy");
    // Paid but not yet delivered: a second tap must not start another payment.
    EXPECT_FALSE(SDKHelper::IsInPur());
    // Releases the held request; the pass of the first payment must then arrive with its rewards.
    Server.GoOn();
    TakeRewards();
}

TEST_F(TrackRoads, ASeasonEndsUnderThePassesWindowsAndTakesWhatWasNotClaimed) {
    const std::string list = "Panel_BattlePass/List_Rewards/";
    BuyPass();
    Player->Tap("Panel_BattlePass/Btn_Help");
    Player->Advance(1);
    Look("help");
    UIServices::Instance().CloseWindow(UiEnum::Panel_Describe);
    // With the pass bought, row 0 opens its window with the note that it is owned. It is left open
    // while the season changes.
    Player->Tap(list + "0/Btn_High");
    Player->UntilShown("Panel_BuyBattlePass/Text_HaveBuy");
    const int gems = Gems();
    PassDays(17); // 1 February
    // The open window must turn back from owned to for sale by itself.
    EXPECT_TRUE(Player->Find("Panel_BuyBattlePass/Btn_Buy"));
    Player->Tap("Panel_BuyBattlePass/Btn_Close");
    Player->UntilGone("Panel_BuyBattlePass");
    Look("new-season");
    EXPECT_EQ(Player->Text("Panel_BattlePass/Text_Season"), "Adventure pass 2");
    // Level 2's free reward could be claimed in the old season and wasn't. In the new one it is
    // gone, and the unchanged gems below show that it wasn't paid out either.
    EXPECT_FALSE(Player->Find(list + "1/Btn_Low/Btn_Get"));
    EXPECT_EQ(Gems(), gems);
    Claim(list + "0/Btn_Low");

    Give(GoodsId::WarMakesExp, 1080);
    Player->Advance(2);
    if (Player->Find("Panel_Receive")) TakeRewards();
    // The button shows the price for the rest of the level. The experience just given has brought
    // it down to 1.
    ASSERT_EQ(Player->Text(list + "1/Btn_BuyLevel"), "1");
    Player->Tap(list + "1/Btn_BuyLevel");
    // The season changes while the box still asks for the old price, and the confirmation below
    // comes after that.
    PassDays(28);
    Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    Player->Advance(2);
    // Nothing is taken for the level. The 21 gems come from the rewards that were claimed since
    // the gems were read.
    EXPECT_EQ(Gems(), gems + 21) << "the level costs more now than he was asked for";
    EXPECT_EQ(ThePass().CurBPLevel, 1);
}

} // namespace Morvell
