// What a player comes back for: the sign-ins, his mail and what was earned meanwhile.

#include "engine/ui/UiList.h"
#include "game/activities/LeftActivity.h"
#include "game/activities/mail/MailServices.h"
#include "game/activities/signin/SpringFestivalServer.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/config/rows/FundRows.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/DailyRequests.h"
#include "game/net/requests/FightRequests.h"
#include "game/screens/hints/HintConditions.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

// Plays the daily attractions through the game's own windows and checks texts, lists and the
// player's holdings. Where a test needs another starting date, it ends the game, shifts StartTime
// and starts anew; later dates come from moving the clock under the running game. OpenSpecial
// brings up one window above the main panel, and WaitUntil lets the game catch up with the clock.
// Holdings are read before an action, as most amounts are checked as differences.
class DailyRoadsTest : public GameTest {
protected:
    static constexpr int Hour = 3600, Day = 24 * Hour;
    static int Have(GoodsId id) { return Morvell::Player().GetItemNum(id); }
    static LeftActivity& Month() { return LeftActivity::Instance(); }

    void OpenSpecial(UiEnum window) {
        UIServices::Instance().CloseAllWindowExceptSelf(UiEnum::Panel_Main);
        UIServices::Instance().OpenSpecialActivityUI(window, UiLayer::Middle, WindowAnimationType::None);
        Player->Advance(0.3f);
    }
    // The clock jumps at once, but the game notices only while time advances. A next refresh that
    // is not ahead of the clock means the new day has not been taken over yet; after a jump within
    // the day the wait ends at once.
    void WaitUntil(std::int64_t time) {
        MoveClockTo(time);
        Player->Advance(1.2f);
        Player->Until("the day", [] { return TimeHelper::NextRefreshTime() > TimeHelper::ClientNowSeconds(); });
    }
};

// Today, day 1 and days 2 to 24 make 1 + 1 + 23 = 25 signed days, the number that opens the box.
TEST_F(DailyRoadsTest, SignsInPaysForMissedDaysAndOpensTheBoxOnce) {
    EndGame();
    StartTime += 12 * Day; // the 27th
    StartGame();
    LogInAdvanced(*Player);
    OpenSpecial(UiEnum::Panel_SignIn);
    Player->Tap("Panel_SignIn/ListAwart/27/TextTitle"); // tomorrow
    Player->Tap("Panel_SignIn/Btn_SignInEndAward");
    Player->UntilShown("Panel_ShowProbability");
    SettledPicture("odds");
    UIServices::Instance().CloseWindow(UiEnum::Panel_ShowProbability);
    // Neither the tap on tomorrow's entry nor the look at the odds may sign a day.
    EXPECT_EQ(Month().GetSignInDayCount(), 0);

    const int keys = Have(GoodsId::BoxKeyNormal), gems = Have(GoodsId::Gem);
    Player->Tap("Panel_SignIn/Btn_GetSignIn");
    CloseReward();
    EXPECT_EQ(Have(GoodsId::BoxKeyNormal), keys + 1);
    EXPECT_FALSE(Player->Find("Panel_SignIn/Btn_GetSignIn"));
    EXPECT_FALSE(Month().HaveHint_SignIn());

    // Entries count from 0, so this is day 1, which was missed; making up for it costs 20 gems.
    Player->Tap("Panel_SignIn/ListAwart/0");
    PressOk();
    CloseReward();
    EXPECT_EQ(Have(GoodsId::Gem), gems - 20);
    for (int day = 2; day <= 24; ++day) {
        // In the last pass 24 days are signed before the request, so the box must still be shut;
        // that request brings the 25th.
        EXPECT_FALSE(Month().CanGetEndSignInAward());
        ServerHelper::getSignInAward(false, day);
        CloseReward();
    }
    UIServices::Instance().UpdateWindow(UiEnum::Panel_SignIn);
    SettledPicture("sign-in-full");
    Player->Tap("Panel_SignIn/Btn_SignInEndAward");
    CloseReward();
    EXPECT_FALSE(Month().CanGetEndSignInAward());
    EXPECT_EQ(Player->Text("Panel_SignIn/TextGetDay"), "Days signed in: 25");

    // Five days after the 27th is the 1st of February, as January has 31 days. The open window
    // must reset its count and list 28 days by itself.
    WaitUntil(TimeHelper::TodayTime() + 5 * Day + 60); // February, with the window open
    EXPECT_EQ(Player->Text("Panel_SignIn/TextGetDay"), "Days signed in: 0");
    EXPECT_EQ(Player->Find("Panel_SignIn/ListAwart").As<UiList>()->NumItems(), 28);

    EndGame();
    StartTime += Day;
    StartGame();
    PressStart();
    Player->UntilShown("Panel_CarnivalPop"); // its turn comes first
    UIServices::Instance().CloseWindow(UiEnum::Panel_CarnivalPop);
    Player->UntilShown("Panel_SignIn/Btn_GetSignIn"); // by itself, at the day's first login
}

// The hours run from 11 to 14 and from 17 to 21 with both ends shut: 11:00:00 is Closed, 11:00:01
// is not, and 13:59:59 is the last second of the first gift.
TEST_F(DailyRoadsTest, EnergyIsGivenWithinItsHoursOnly) {
    using enum EnergyGiftState;
    LogInAdvanced(*Player);
    OpenSpecial(UiEnum::Panel_SignIn);
    EXPECT_EQ(Player->Text("Panel_SignIn/Btn_EnergyGet"), "Soon");
    const std::int64_t today = TimeHelper::TodayTime();
    WaitUntil(today + 12 * Hour);
    const int energy = Have(GoodsId::Energy);
    Player->Tap("Panel_SignIn/Btn_EnergyGet");
    CloseReward();
    EXPECT_GE(Have(GoodsId::Energy), energy + 15);

    // How far the game's clock runs ahead of Time::UtcSeconds. Taking it off puts the game on the
    // exact second: were it 1 and left in, the case of 11:00:00 would be read at 11:00:01 and
    // fail.
    const std::int64_t ahead = TimeHelper::ClientNowSeconds() - Time::UtcSeconds();
    const std::pair<int, EnergyGiftState> cases[] = {
        {11 * Hour, Closed}, {11 * Hour + 1, Claimed}, {14 * Hour - 1, Claimed}, {14 * Hour, Closed},
        {17 * Hour, Closed}, {17 * Hour + 1, CanGet},  {21 * Hour - 1, CanGet},  {21 * Hour, Closed}};
    for (const auto& [second, state] : cases) {
        MoveClockTo(today + second - ahead);
        EXPECT_EQ(Month().GetSignInState_EnergyGet(), state) << second;
    }

    // The pause lets the window offer the evening gift. The jump to 22:00 gets no pause, so the
    // tap meets a button that still shows the old state.
    MoveClockTo(today + 20 * Hour - ahead);
    Player->Advance(2);
    MoveClockTo(today + 22 * Hour - ahead);
    Player->Tap("Panel_SignIn/Btn_EnergyGet"); // before the window has noticed: the server would refuse it
    Player->Advance(1);
    EXPECT_EQ(Player->Text("Panel_SignIn/Btn_EnergyGet"), "Expired");
}

TEST_F(DailyRoadsTest, AMonthCardEndsAtItsHourAndPaysOnceOnThatDay) {
    LogIn();
    const MonthCardConfig card = *Month().GetMonthCards().at(0).Config();
    const auto buy = [&] {
        SDKHelper::Pay(card.PayID, [&](bool) { ServerHelper::openMonthCard(card); });
        PressOk();
        CloseReward();
    };
    const int most = Morvell::Player().MaxEnergy;
    buy();
    // Read after the purchase, when the end is set, and kept as a copy to steer the clock by.
    const MonthCardMeg bought = Month().GetMonthCards().at(0);
    WaitUntil(bought.endTime - 60);
    EXPECT_EQ(Morvell::Player().MaxEnergy, most + card.AddEnergyMax);
    ServerHelper::getMonthCardAward(bought);
    CloseReward();
    WaitUntil(bought.endTime + 1);
    EXPECT_EQ(Morvell::Player().MaxEnergy, most);

    // The day's payment was claimed with the first card, a minute before it ended. The second
    // card, bought just after, may not pay again that day, even after a restart.
    buy();
    EndGame();
    StartGame();
    LogIn();
    EXPECT_EQ(Month().GetState_MonthCard(card.Id), MonthCardState::CanRenew);
}

TEST_F(DailyRoadsTest, MailIsReadClaimedOnceAndGoes) {
    constexpr int hasMail = 121;
    LogIn();
    MailServices& box = MailServices::Instance();
    EXPECT_TRUE(HintConditions::Check(hasMail));
    // The pointer keeps the mail within reach after it has left the list.
    const GameMailPtr welcome = box.GetAllMails().at(0);
    UIServices::Instance().OpenWindow(UiEnum::Panel_Mail, UiLayer::Middle, UiPackageEnum::Main);
    const auto list = Player->Find("Panel_Mail/List_Mails").As<UiList>();

    std::string longText;
    for (int i = 0; i < 60; ++i) longText += "News from the village. ";
    const std::int64_t now = TimeHelper::ClientNowSeconds();
    Server.SendMail({.title = "News", .text = longText, .expireTime = now + Hour / 2});
    Server.SendMail({.title = "Too late", .text = "Sorry", .createTime = now - Day, .expireTime = now + 5});
    Player->Until(
        "the new mail", [&] { return list->NumItems() == 3; }, 40);
    // Gives a repeated delivery time to show and the mail of five seconds time to expire; an
    // expired mail stays in the list.
    Player->Advance(31);
    EXPECT_EQ(list->NumItems(), 3) << "each comes once";
    EXPECT_EQ(Player->Text("Panel_Mail/List_Mails/0/expire"), "Expired");
    EXPECT_EQ(Player->Text("Panel_Mail/List_Mails/1"), "News");
    SettledPicture("mails");
    // The number left also tells which mail was opened: with 2 left it was the short, expired one;
    // with 1 left it was the news, whose 60 * 23 = 1380 characters must scroll.
    for (const int left : {2, 1}) {
        Player->Tap("Panel_Mail/List_Mails/0");
        Player->UntilShown("Panel_MailInfo");
        EXPECT_EQ(Player->Find("Panel_MailInfo/ListMeg")->IsTouchable(), left == 1) << "only a long text scrolls";
        SettledPicture("mail-" + std::to_string(left));
        Player->Tap("Panel_MailInfo/Btn_OK");
        Player->Until("it goes", [&] { return list->NumItems() == left; });
    }

    const int gems = Have(GoodsId::Gem);
    Player->Tap("Panel_Mail/List_Mails/0");
    Player->Tap("Panel_MailInfo/Btn_Close");
    Player->Advance(1);
    EXPECT_TRUE(HintConditions::Check(hasMail)) << "something is still in it";
    Player->Tap("Panel_Mail/List_Mails/0");
    Player->Tap("Panel_MailInfo/Btn_Get");
    CloseReward();
    Player->Until("it goes", [&] { return list->NumItems() == 0; });
    EXPECT_EQ(Have(GoodsId::Gem), gems + 50);
    // Marking a claimed mail as read must not take it back from Fetched.
    welcome->ChangeState(Mail::Read);
    EXPECT_EQ(welcome->state, Mail::Fetched);
    EXPECT_FALSE(HintConditions::Check(hasMail));
    SettledPicture("no-mail");
}

TEST_F(DailyRoadsTest, EarningsOfANightAndTheFastClaimsOfADay) {
    LogIn();
    // One hour more than can be gathered: 13 pass, the window shows 12, and the claim pays 12
    // times the hourly gold.
    WaitUntil(TimeHelper::ClientNowSeconds() + 13 * Hour);
    const auto open = [&] {
        UIServices::Instance().CloseAllWindowExceptSelf(UiEnum::Panel_Main);
        UIServices::Instance().OpenOffLine(OffLineTargetType::Gou);
    };
    open();
    Player->UntilShown("Panel_OffLine/List_Awards/1");
    EXPECT_EQ(Player->Text("Panel_OffLine/TextLineTime"), "Gathered for 12:00:00");
    const int anHour = std::stoi(Player->Text("Panel_OffLine/ListTitle/0/TextNumber")), gold = Have(GoodsId::Gold);
    SettledPicture("earnings");
    Player->Tap("Panel_OffLine/Btn_LineGet");
    Player->UntilGone("Panel_OffLine");
    EXPECT_EQ(Have(GoodsId::Gold), gold + 12 * anHour);
    Player->UntilShown("Panel_Receive");
    EXPECT_FALSE(Player->Find("Panel_GradeUp")) << "the new level comes after the rewards that brought it";
    Player->Advance(2);
    Player->TapAt({375, 1400});
    Player->UntilShown("Panel_GradeUp");

    const auto openFast = [&] {
        UIServices::Instance().ClearWaitUI();
        open();
        Player->Advance(0.5f);
        Player->Tap("Panel_OffLine/Btn_LineFastGet");
        Player->UntilShown("Panel_OffLineFastGet/TextCount");
        Player->Advance(0.5f);
    };
    openFast();
    EXPECT_EQ(Player->Text("Panel_OffLineFastGet/TextCount"), "Left today: 5");
    // The refused claim must leave the count at 5, also when the window is opened again. The next
    // one is accepted, pays two hours' gold and brings the count to 4.
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "getEarning", .Code = 104});
    ExpectError("getEarning: 104");
    Player->Tap("Panel_OffLineFastGet/ListBtns/0");
    Player->Advance(2);
    openFast();
    EXPECT_EQ(Player->Text("Panel_OffLineFastGet/TextCount"), "Left today: 5") << "a failed claim counts nothing";
    const int before = Have(GoodsId::Gold);
    Player->Tap("Panel_OffLineFastGet/ListBtns/0");
    Player->UntilGone("Panel_OffLineFastGet");
    EXPECT_EQ(Have(GoodsId::Gold), before + 2 * anHour);
    openFast();
    EXPECT_EQ(Player->Text("Panel_OffLineFastGet/TextCount"), "Left today: 4");
    Player->Tap("Panel_OffLineFastGet/ListBtns/0");
    Player->UntilGone("Panel_OffLineFastGet");
    openFast();
    EXPECT_EQ(Player->Text("Panel_OffLineFastGet/ListBtns/0"), "x30");
    // Midnight passes under the open window, which must return to 5 without being reopened.
    WaitUntil(TimeHelper::TomorrowTime() + 1);
    EXPECT_EQ(Player->Text("Panel_OffLineFastGet/TextCount"), "Left today: 5");
    Player->Tap("Panel_OffLineFastGet/Btn_Close");
    Player->UntilShown("Panel_OffLine");
}

TEST_F(DailyRoadsTest, AnAdvertWhoseRewardWasNotSeenIsNotOfferedAgain) {
    LogIn();
    bool isPaid = false;
    ServerHelper::getEarning(true, true, [&] { isPaid = true; }); // the program ends before it counts this itself
    Player->Until("the answer", [&] { return isPaid; });
    EndGame();
    StartGame();
    LogIn();
    // Nothing here called Add_ADCount, so the 1 can only come from what the server noted with the
    // claim.
    EXPECT_EQ(Morvell::Player().Get_ADCount(SaveADType::OffLineFast), 1);
}

TEST_F(DailyRoadsTest, WhoHurriesThroughTheEarningsSeesThemAllTheSame) {
    LogIn();
    WaitUntil(TimeHelper::ClientNowSeconds() + Hour);
    const auto answerSlowly = [&] {
        Server.Disturb({.What = Server::Fault::Slow, .Request = "showEarning", .Seconds = 0.8});
    };
    answerSlowly();
    // A round takes 0.1 seconds and the answer 0.8, so the window is closed and opened again while
    // the first answer is on its way. The second window must fill all the same.
    for (int i = 0; i < 2; ++i) {
        UIServices::Instance().CloseWindow(UiEnum::Panel_OffLine);
        UIServices::Instance().OpenOffLine(OffLineTargetType::Gou);
        Player->Advance(0.1f);
    }
    Player->UntilShown("Panel_OffLine/List_Awards/1");
    answerSlowly();
    Player->Tap("Panel_OffLine/Btn_LineFastGet");
    Player->UntilShown("Panel_OffLineFastGet");
    // Half of the 0.8 seconds that a slow answer takes, so the window is closed early; the
    // earnings behind it must still be listed.
    Player->Advance(0.4f);
    Player->Tap("Panel_OffLineFastGet/Btn_Close");
    Player->UntilShown("Panel_OffLine/List_Awards/1");
}

TEST_F(DailyRoadsTest, TheHolidayOpensADayAtATimeAndEndsUnderItsWindow) {
    EndGame();
    StartTime += 6 * Day; // its first day
    StartGame();
    LogIn();
    const SpringFestivalServer& holiday = SpringFestivalServer::Instance();
    OpenSpecial(UiEnum::Panel_SpringSignIn);
    const int gems = Have(GoodsId::Gem), dust = Have(GoodsId::TalentMat);
    // Index 1 is the second day, which cannot be claimed on the first.
    EXPECT_FALSE(Player->Find("Panel_SpringSignIn/List_Item/1/Btn_Get"));
    Player->Tap("Panel_SpringSignIn/List_Item/0/List_Award/0");
    CloseReward();
    EXPECT_EQ(Have(GoodsId::Gem), gems + 50);
    EXPECT_FALSE(holiday.HaveHint());

    WaitUntil(TimeHelper::TomorrowTime() + 60);
    // With no reward chosen yet, this tap claims nothing and the hint stays on.
    Player->Tap("Panel_SpringSignIn/List_Item/1/Btn_Get");
    SettledPicture("holiday");
    Player->Advance(1);
    EXPECT_TRUE(holiday.HaveHint()) << "he has not chosen";
    Player->Tap("Panel_SpringSignIn/List_Item/1/List_Award/1");
    Player->Tap("Panel_GiftAwardSelect/ListContent/1");
    Player->Advance(0.5f);
    Player->Tap("Panel_GiftAwardSelect/Btn_Common");
    Player->Tap("Panel_SpringSignIn/List_Item/1/Btn_Get");
    CloseReward();
    EXPECT_EQ(Have(GoodsId::TalentMat), dust + 8);

    WaitUntil(holiday.CloseTime - 60);
    Player->Until("no next day", [&] { return Player->Text("Panel_SpringSignIn/Text_Timer").starts_with("Ends in"); });
    Player->Tap("Panel_SpringSignIn/List_Item/3/List_Award/1");
    Player->UntilShown("Panel_GiftAwardSelect");
    // At the very second of CloseTime both windows must go, the choice on top as well as the one
    // beneath, though the player touches nothing.
    WaitUntil(holiday.CloseTime);
    Player->UntilGone("Panel_SpringSignIn");
    Player->UntilGone("Panel_GiftAwardSelect");
}

TEST_F(DailyRoadsTest, InABrowserComingBackBringsTheRewardForKeepingTheGame) {
    // The platform is set between the start and the login, so that it is in place when the login
    // decides about the reward.
    const auto comeBack = [&] {
        EndGame();
        StartGame();
        SDKConfig::Instance().SdkConfigData.SdkPlatform = SDKPlatform::WebGL;
        LogIn();
        Player->Advance(1);
    };
    // Three returns: before the invitation was shown nothing is offered, after it the reward
    // waits, and once that is claimed the next return brings none.
    comeBack();
    EXPECT_FALSE(Player->Find("Panel_CollectGameAward"));
    UIServices::Instance().SetCheckPanel(true, WaitOpenUIType::Collect, {0});
    Player->UntilShown("Panel_CollectGame");
    Player->Advance(1);
    comeBack();
    const int gems = Have(GoodsId::Gem);
    Player->Tap("Panel_CollectGameAward/Btn_Close");
    CloseReward();
    EXPECT_EQ(Have(GoodsId::Gem), gems + 50);
    comeBack();
    EXPECT_FALSE(Player->Find("Panel_CollectGameAward"));
}

} // namespace Morvell
