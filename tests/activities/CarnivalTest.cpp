// The carnival and the jigsaw, played through their windows.

#include "game/activities/carnival/CarnivalService.h"
#include "game/activities/carnival/CarnivalWindow.h"
#include "game/activities/jigsaw/FragmentCollectServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/equipment/skins/SkinServices.h"
#include "tests/Readable.h"
#include "tests/activities/TaskFixture.h"

namespace Morvell {

namespace {
// The first is an item id for Held, the other two are task ids for Task.
constexpr int Lantern = 1010, LanternHello = 314001, LanternKills = 314003;
}

// Follows the lanterns through one round: 10 from the first task, 70 once the gift is bought, 10
// after the shop has taken 60.
TEST_F(TaskTest, TheCarnivalPaysLanternsAndTakesThemInItsShop) {
    LogInAdvanced(*Player);
    GameController::BackToLogin();
    LogIn();
    Player->UntilShown("Panel_CarnivalPop");
    Player->Advance(0.5f);
    Player->Tap("Panel_CarnivalPop/Btn_Go");
    Player->Tap("Panel_Carnival/List_Task/0/Brn_Get");
    TakeReward();
    EXPECT_EQ(Player->Text("Panel_Carnival/Text_Item"), "10");
    EXPECT_TRUE(Player->Find("Panel_Carnival/Btn_Exchange/Com_RedTip"));
    Player->Advance(2);
    Picture("carnival-tasks");
    Player->Tap("Panel_Carnival/Btn_Close");

    OpenFromTown("RightMenu/Btn_Carnival", "Panel_SeasonGift");
    Player->Tap("Panel_SeasonGift/List_Gift/0/Btn_Buy");
    PressOk();
    TakeReward();
    EXPECT_EQ(Player->Text("Panel_SeasonGift/List_Gift/0/Text_num"), "Left: 2/3");
    Player->Tap("Panel_SeasonGift/Btn_Close");

    OpenFromTown("LeftMenu/Btn_Carnival", "Panel_Carnival");
    Player->Tap("Panel_Carnival/Btn_Exchange");
    Player->Tap("Panel_Carnival/List_Exchange/0/Brn_Get");
    Player->Tap("Panel_CarnivalRechargePop/Btn_Max");
    // One more must change nothing, as Btn_Max has already reached what he can pay: a third would
    // need 90 lanterns.
    Player->Tap("Panel_CarnivalRechargePop/Btn_Add");
    EXPECT_EQ(Player->Text("Panel_CarnivalRechargePop/Text_ItemNum"), "60") << "70 lanterns pay two of 30";
    const int gems = Held(GoodsId::Gem);
    // Holds the answer back for 0.3 seconds, so that the second tap on the shop's row comes while
    // the first exchange is still under way.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "exchangeCarnivalShop", .Seconds = 0.3});
    Player->Tap("Panel_CarnivalRechargePop/Btn_Yes");
    Player->Tap("Panel_Carnival/List_Exchange/0/Brn_Get"); // the lanterns are still there, as far as he can see
    Player->UntilShown("Panel_CarnivalRechargePop");
    // The first exchange's reward arrives with the second window open. That window must then be
    // gone, for the 10 lanterns left do not pay 30.
    TakeReward();
    EXPECT_FALSE(Player->Find("Panel_CarnivalRechargePop"));
    EXPECT_EQ(Held(GoodsId::Gem), gems + 100);
    EXPECT_EQ(Held(Lantern), 10);
    // Two of five are used up, so the second tap has bought nothing.
    EXPECT_EQ(Player->Text("Panel_Carnival/List_Exchange/0/Text_ExchNum"), "3/5");
    Player->Advance(2);
    Picture("carnival-shop");
}

// Walks through three stages, counted from the login: after 3 days the carnival is over but still
// pays, after 6 it is closed, and after 24 the next one runs.
TEST_F(TaskTest, ACarnivalEndsUnderItsWindowAndTheNextBeginsAtNothing) {
    LogIn();
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 50);
    Settle();
    PassDays(3); // its tasks stand still, and what is completed can be claimed
    Player->Advance(1);
    // These kills come after the end and must not count: the value stays 50 instead of reaching
    // 100.
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 50);
    EXPECT_EQ(Task(LanternKills).Value, 50);
    // Claimed here so that the last check means something: in the next carnival the same task has
    // to be claimable again.
    Await([](auto done) { Tasks().GetTaskAward(Task(LanternHello), done); });
    CarnivalWindow::Open(UiEnum::Panel_Carnival);
    Player->UntilShown("Panel_Carnival");
    EXPECT_EQ(Player->Text("Panel_Carnival/Text_Task_Time"), "Over");

    PassDays(3);
    // Nobody taps the close button; the window has to go by itself when the carnival closes.
    Player->UntilGone("Panel_Carnival");
    EXPECT_FALSE(CarnivalService::Instance().IsOpen());
    EXPECT_FALSE(CarnivalService::Instance().CheckCarnivalRedTip());

    PassDays(18);
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 7);
    Settle();
    // A value of 7, not 57, shows that the old kills are gone. The second pass repeats the checks
    // after a new login, so the fresh start must outlast the session.
    for (int login = 0; login < 2; ++login) {
        if (login > 0) LogInAgain();
        EXPECT_EQ(Task(LanternKills).Value, 7);
        EXPECT_EQ(Task(LanternHello).State, TaskState::Completed);
    }
}

// Lights the jigsaw in stages and claims on the way: a fixed reward at four parts, one of his
// choice at nine, and last the costume.
TEST_F(TaskTest, AWholeJigsawEarnsItsRewardsAndTheCostume) {
    LogInAdvanced(*Player);
    FragmentCollectServices& jigsaw = FragmentCollectServices::Instance();
    OpenFromTown("RightMenu/Btn_FragmentCollect", "Panel_Jigsaw");
    // Takes the total to reach, not the number of taps: light(7) after light(4) taps three times.
    // Each tap waits until the count has risen, or the next could come before the answer to the
    // last.
    const auto light = [&](int upTo) {
        for (int lit = jigsaw.LitCount(); lit < upTo; ++lit) {
            Player->Tap("Panel_Jigsaw/Btn_Light");
            Player->Until("a lit part", [&] { return jigsaw.LitCount() > lit; });
        }
        Player->Advance(0.5f);
    };
    const int gems = Held(GoodsId::Gem), keys = Held(GoodsId::BoxKeyAdvanced);
    light(4);
    Player->Tap("Panel_Jigsaw/List_Rate/1");
    TakeReward();
    EXPECT_EQ(Held(GoodsId::Gem), gems + 100);
    light(7);
    Picture("jigsaw");
    light(9);
    Player->Tap("Panel_Jigsaw/List_Rate/3");
    Player->UntilShown("Panel_GiftAwardSelect");
    Player->Advance(0.5f);
    // Rows count from 0, so this picks the second thing on offer, which the check below expects to
    // be three keys.
    Player->Tap("Panel_GiftAwardSelect/ListContent/1");
    Player->Tap("Panel_GiftAwardSelect/Btn_Common");
    TakeReward();
    EXPECT_EQ(Held(GoodsId::BoxKeyAdvanced), keys + 3);
    EXPECT_EQ(jigsaw.CanGetAward(2), FragmentCollectServices::Award::IsGet);

    // The button only leads to the window of skins, where the costume is claimed. It is awaited,
    // as the answer may come some frames later.
    Player->Tap("Panel_Jigsaw/Btn_GetSkin");
    Player->Tap("Panel_Skin/List_Skins/0/Btn_Get");
    Player->Until("the costume", [] { return SkinServices::Instance().HaveSkin(74001); });
}

// No jigsaw runs on the day of the login, one is open 14 days later, and 10 days after that its
// window must close without a tap.
TEST_F(TaskTest, TheJigsawBeginsAtMidnightAndEndsUnderItsWindow) {
    LogIn();
    FragmentCollectServices& jigsaw = FragmentCollectServices::Instance();
    // This text stands for having no closing time while no jigsaw is open.
    EXPECT_EQ(jigsaw.GetCloseTime(), "-1");
    PassDays(14);
    jigsaw.TryOpenWarSoulPanel();
    Player->UntilShown("Panel_Jigsaw");
    PassDays(10);
    Player->UntilGone("Panel_Jigsaw");
}

TEST_F(TaskTest, TheWindowsOfTasksAndEventsAreReadable) {
    LogInAdvanced(*Player);
    // Pairs of the button in town and the window it opens.
    const std::pair<std::string, std::string> windows[] = {{"LeftMenu/Btn_Task", "Panel_DailyTask"},
                                                           {"LeftMenu/Btn_Activity", "Panel_AwardSevenDay"},
                                                           {"LeftMenu/Btn_Carnival", "Panel_Carnival"},
                                                           {"RightMenu/Btn_Carnival", "Panel_SeasonGift"},
                                                           {"RightMenu/Btn_FragmentCollect", "Panel_Jigsaw"}};
    for (const Language language : {Language::Korean, Language::Portuguese}) {
        LanguageHelper::SetSystemLanguage(language);
        UIServices::Instance().SetAllText();
        const auto lookAndClose = [&](const std::string& window) {
            // Unreadable returns one line for each faulty text, so a failure names the texts and
            // what is wrong with them.
            EXPECT_EQ(Unreadable(*Player->Find(window).As<UiComponent>()), "") << window;
            Picture(fmt::format("language{}-{}", static_cast<int>(language), window));
            Player->Tap(window + "/Btn_Close");
            Player->UntilGone(window);
        };
        for (const auto& [button, window] : windows) {
            OpenFromTown(button, window);
            lookAndClose(window);
        }
        // Opened directly, as it has no button among the pairs above.
        CarnivalWindow::Open(UiEnum::Panel_CarnivalPop);
        Player->UntilShown("Panel_CarnivalPop");
        // Letters are measured at the size they have on screen at that moment, so a window still
        // growing into place could fail for letters that end up large enough.
        Player->Advance(0.5f);
        lookAndClose("Panel_CarnivalPop");
    }
}

} // namespace Morvell
