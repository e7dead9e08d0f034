// The player's first minutes after the login: counters, tabs, energy, the chapter map and the start of a chapter.

#include "engine/ui/UiController.h"
#include "engine/ui/UiRoot.h"
#include "game/app/framework/EventServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

// Drives the main window by taps against a server and compares the screen with PlayerDataServices.
// Enter has to come first in a test, since it logs in and stops a guide that would get in the way
// of the taps. SetEnergy and ToChapterOne then bring about the starting point, and CloseReward
// clears the window that covers the others after a gain. Requests are answered later, so the tests
// wait for the player's data to change before they go on.
class MainRoadTest : public GameTest {
protected:
    static PlayerDataServices& Me() { return PlayerDataServices::Instance(); }
    static Ref<UIMainController> Main() {
        return UIServices::Instance().TryGetOpeningWindow<UIMainController>(UiEnum::Panel_Main);
    }
    // Reads the title through the main window, so Panel_Main has to be open when this is called.
    static std::string Counter(GoodsId goods) { return Main()->TopBar->GetItem(goods).Com.As<UiButton>()->Title(); }
    /// To the home tab, past a tutorial that may wait there.
    void Enter() {
        LogIn();
        Player->UntilShown("Panel_Home/Btn_Chapter");
        // A guide may start only after the home tab shows; the second lets it become current, so
        // that the next line can see it.
        Player->Advance(1);
        if (GuideServices::Instance().CurrentGuide()) GuideServices::Instance().InteruputGuide();
    }
    void CloseReward() {
        Player->UntilShown("Panel_Receive");
        Player->Advance(2);
        // The window is closed by a tap on a point of the screen, not on a button.
        Player->TapAt({375, 1400});
        Player->UntilGone("Panel_Receive");
    }
    void ToChapterOne() {
        Player->Tap("Panel_Home/Btn_Chapter");
        Player->Tap("Panel_Map/Btn_0");
        Player->UntilShown("Panel_Chapter/ListBtn/0");
    }
    /// Leaves the player this much energy.
    void SetEnergy(int energy) {
        const auto now = [] { return Me().GetItemNum(GoodsId::Energy); };
        // Fights are started only to burn energy, at 5 each. From 24 the loop goes 19, 14, 9, 4
        // and stops, and SetEnergy(5) then adds 1. At most 4 is left, so a target of 4 or more
        // never needs a negative amount.
        while (now() >= 5) {
            const int before = now();
            ServerHelper::startFight(10001, false, false, -1);
            // Each payment is awaited before the next fight; otherwise the loop would go on with a
            // number that is out of date.
            Player->Until("the energy is paid", [&] { return now() < before; });
        }
        ServerHelper::TestAddItem({ItemData(static_cast<int>(GoodsId::Energy), energy - now(), -1)});
        Player->Until("the energy", [&] { return now() == energy; });
    }
};

TEST_F(MainRoadTest, StartsAChapterAndComesBack) {
    Enter();
    const int energy = Me().GetItemNum(GoodsId::Energy);
    EXPECT_EQ(Counter(GoodsId::Energy), std::to_string(energy) + "/" + std::to_string(Me().MaxEnergy));
    ToChapterOne();
    Player->Tap("Panel_Chapter/ListBtn/0");
    Player->UntilShown("Panel_Battle");
    EXPECT_EQ(Me().GetItemNum(GoodsId::Energy), energy - 5);
    Player->Advance(0.5f);
    Player->Tap("Panel_Battle/Btn_Pause", 10);
    Player->Tap("Panel_Pause/Btn_Home");
    PressOk();
    Player->UntilShown("Panel_Main");
    // Leaving the battle leads to the main window, not back to the chapter window from which it
    // was started.
    EXPECT_FALSE(Player->Find("Panel_Chapter"));

    // The server has forgotten the fight: the next login offers none.
    Player->Advance(0.5f);
    GameController::BackToLogin();
    LogIn();
    EXPECT_FALSE(Me().fightChapterId);
}

TEST_F(MainRoadTest, TheMapKeepsTheChapterInViewWhenTheWindowChanges) {
    Enter();
    Player->Tap("Panel_Home/Btn_Chapter");
    Player->UntilShown("Panel_Map");
    // The second size changes only the height, the third shrinks both sides at nearly the first
    // one's proportions.
    for (const Vec2 screen : {Vec2(750, 1334), Vec2(750, 1624), Vec2(300, 534)}) {
        Device::SetScreenSize(screen);
        Player->Advance(0.1f);
        const Ref<UiObject> chapter = Player->Find("Panel_Map/Btn_0");
        const Vec2 middle = chapter->LocalToGlobal(chapter->Size() * 0.5f);
        // The bounds follow the screen: at a height of 1334 the middle of the button has to lie
        // between about 267 and 1201.
        EXPECT_GT(middle.y, screen.y * 0.2f);
        EXPECT_LT(middle.y, screen.y * 0.9f);
    }
}

TEST_F(MainRoadTest, SellsEnergyToWhoHasTooLittle) {
    Enter();
    // One less than a start costs, so the tap has to end in the offer instead of a battle.
    SetEnergy(4);
    ToChapterOne();
    Player->Tap("Panel_Chapter/ListBtn/0");
    Player->UntilShown("Panel_BuyEnergy/Btn_BuyExpend");
    // The refused start must not have taken anything.
    EXPECT_EQ(Me().GetItemNum(GoodsId::Energy), 4);
    const int gems = Me().GetItemNum(GoodsId::Gem);
    Player->Tap("Panel_BuyEnergy/Btn_BuyExpend");
    // The purchase adds 20 to the 4 that were left, for 40 gems.
    Player->Until("more energy", [] { return Me().GetItemNum(GoodsId::Energy) == 24; });
    EXPECT_EQ(Me().GetItemNum(GoodsId::Gem), gems - 40);
    CloseReward();
    Player->Tap("Panel_BuyEnergy/Btn_Close");

    // Exactly the price is enough: the battle starts and leaves 0.
    SetEnergy(5);
    Player->Tap("Panel_Chapter/ListBtn/0");
    Player->UntilShown("Panel_Battle");
    EXPECT_EQ(Me().GetItemNum(GoodsId::Energy), 0);
}

TEST_F(MainRoadTest, EnergyComesBackWhateverItWasSpentOn) {
    constexpr int point = 480;
    Enter();
    // The energy has to be full at first, or a countdown would be running before the fight is
    // paid.
    ASSERT_FALSE(Me().NotMaxEnergy());
    // Half a point's time, 240 seconds, passes while the energy is full. A countdown that wrongly
    // included it would show about 04:00 after the payment instead of nearly 08:00.
    MoveClockTo(Time::UtcSeconds() + point / 2);
    ServerHelper::startFight(10001, false, false, -1);
    Player->Until("the energy is paid", [] { return Me().NotMaxEnergy(); });
    const int left = Me().GetItemNum(GoodsId::Energy);
    Player->Advance(3);
    const auto countdown = Main()->TopBar->GetItem(GoodsId::Energy).Com->GetText("Text_Time");
    EXPECT_TRUE(countdown->IsVisible());
    // Comparing text works because minutes and seconds have two digits each. After 3 seconds about
    // 07:57 is left, which sorts after "07:50".
    EXPECT_GE(countdown->Text(), "07:50") << "a point counts from the moment that some was spent";
    MoveClockTo(Time::UtcSeconds() + point);
    Player->Until("a point", [&] { return Me().GetItemNum(GoodsId::Energy) == left + 1; });
}

TEST_F(MainRoadTest, TheTownsButtonLeadsToTheChapterThatItNames) {
    Enter();
    // Buttons count from 0, so chapter 10012 belongs to Btn_11, as 10001 belongs to Btn_0.
    LevelService::Instance().UpdateUnlockChapterData(10012);
    Player->Tap("Panel_Home/Btn_Chapter");
    Player->UntilShown("Panel_Map/Btn_11");
    Player->Advance(0.5f);
    // The map has to scroll by itself: the button's upper edge must lie within the height of the
    // root without any drag by the test.
    const float y = Player->Find("Panel_Map/Btn_11")->LocalToRoot(Vec2(0)).y;
    EXPECT_TRUE(y > 0 && y < UiRoot::Instance().Height()) << y;
}

TEST_F(MainRoadTest, LocksTabsAndKeepsTheOneThatShows) {
    Enter();
    int changes = 0;
    struct Listener : RefTarget {
        int* Changes;
        void OnChange(MainMenuType) { ++*Changes; }
    } listener;
    listener.Changes = &changes;
    // Counts the broadcasts, so a change that is announced twice, or announced without happening,
    // is noticed too.
    EventServices::AddListener<&Listener::OnChange>(CustomEventType::MainMenuStateChange, &listener);
    Player->Tap("Panel_Main/List_Bottom/0"); // the shop opens later
    EXPECT_EQ(Main()->CurMenu, MainMenuType::Home);
    Player->Tap("Panel_Main/List_Bottom/2"); // is there already
    // Neither the locked tab nor a tap on the current one may announce a change.
    EXPECT_EQ(changes, 0);
    Player->Tap("Panel_Main/List_Bottom/3");
    Player->UntilShown("Panel_Map");
    EXPECT_FALSE(Player->Find("Panel_Home"));
    EXPECT_EQ(changes, 1);
    // Whoever opens the main screen again comes back to this tab.
    EXPECT_EQ(Arg(Main()->WindowInfo.Values, 0, MainMenuType::Shop), MainMenuType::MainBattle);
}

TEST_F(MainRoadTest, CountsUpWhatFliesInFromABox) {
    ExpectError("当前结算不在战斗中"); // a fight is reported that was never played
    Enter();
    // The report is sent from the callback of the start, because only then does FightId name this
    // fight.
    ServerHelper::startFight(10001, false, false, -1, [] {
        ServerHelper::EndFight_Common report;
        report.fightId = Me().FightId;
        report.leveIdx = 6; // two boxes
        ServerHelper::endFight(report);
    });
    // An entry of 0 stands for a box that is earned but still closed; opening it turns the entry
    // into 1, as checked below. Entry 11 belongs to the first box and 12 to the second.
    Player->Until("the boxes are earned", [] { return Me().ChapterBoxData[12] == 0; });
    Player->Tap("Panel_Main/List_Bottom/3");
    // The first round lets the flight end by itself, the second closes its window early. The
    // counter has to reach the full amount either way.
    for (const bool isCutShort : {false, true}) {
        const int gold = Me().GetItemNum(GoodsId::Gold);
        Player->Tap(isCutShort ? "Panel_Map/List_BOX/1/Btn_AwardBox" : "Panel_Map/List_BOX/0/Btn_AwardBox");
        Player->UntilShown("Panel_Receive");
        EXPECT_EQ(Me().ChapterBoxData[isCutShort ? 12 : 11], 1);
        EXPECT_GT(Me().GetItemNum(GoodsId::Gold), gold);
        // The player's data has the gold at once, while the counter keeps the old number until the
        // items arrive.
        EXPECT_EQ(Counter(GoodsId::Gold), std::to_string(gold)) << "it waits for the flight";
        CloseReward();
        if (isCutShort) UIServices::Instance().CloseWindow(UiEnum::Panel_FlyItem);
        Player->Until("the flight has ended",
                      [] { return !UIServices::Instance().IsWindowOpen(UiEnum::Panel_FlyItem); });
        Player->Advance(0.6f);
        EXPECT_EQ(Counter(GoodsId::Gold), std::to_string(Me().GetItemNum(GoodsId::Gold)));
    }
    // What is spent while the counter still runs is not forgotten.
    EventServices::Broadcast(CustomEventType::AddResourceEffect, FlyItemMoveTargetType::JinBi, 100);
    Player->Advance(0.1f);
    Me().ForceSetItemNum(GoodsId::Gold, 5);
    Player->Advance(0.6f);
    EXPECT_EQ(Counter(GoodsId::Gold), "5");

    Player->Tap("Panel_Map/List_BOX/0/Btn_AwardBox"); // empty: nothing happens
    Player->Advance(0.5f);
    EXPECT_FALSE(Player->Find("Panel_Receive"));
}

TEST_F(MainRoadTest, RewardsFlyToTheirCounterWhileTheTownIsClosed) {
    Enter();
    const auto gems = [] { return FlyTargets::GetGlobalPos(FlyItemMoveTargetType::ZuanShi); };
    // Taken while the main window is open, to compare with the answer after it has gone.
    const Vec2 inTown = gems();
    Player->Tap("Panel_Home/Btn_Setting", 10);
    Player->UntilGone("Panel_Main");
    EXPECT_EQ(gems(), inTown);

    UIServices::Instance().OpenWindow(UiEnum::Panel_BattlePass, UiLayer::Middle, UiPackageEnum::Main);
    Player->UntilShown("Panel_ResBar/List_Res/1");
    const Ref<UiObject> counter = Player->Find("Panel_ResBar/List_Res/1");
    // The target relative to the counter's own corner; it has to fall inside the counter's width
    // and height.
    const Vec2 place = gems() - counter->LocalToRoot(Vec2(0));
    EXPECT_TRUE(place.x > 0 && place.x < counter->Width() && place.y > 0 && place.y < counter->Height());
}

TEST_F(MainRoadTest, OnlyALongWaitDarkensTheScreen) {
    Enter();
    // The second round shows that the delay starts afresh with each opening: clear after 0.3
    // seconds, dark after 1.3.
    for (const char* wait : {"first", "second"}) {
        UIServices::Instance().OpenLoadMask();
        Player->Advance(0.3f);
        const Ref<UiObject> mask = Player->Find("Panel_LoadingMask");
        ASSERT_TRUE(mask);
        EXPECT_EQ(mask->Alpha(), 0) << wait;
        Player->Advance(1);
        EXPECT_EQ(mask->Alpha(), 1) << wait;
        UIServices::Instance().CloseLoadMask();
    }
}

TEST_F(GameTest, WithoutABattleThePlayerStillComesBackToTheMainWindow) {
    LogIn();
    GameController::BackMain(MainMenuType::Home);
    // No frame has passed since the call, so the loading window must open immediately.
    EXPECT_TRUE(UIServices::Instance().IsWindowOpen(UiEnum::Panel_Loading));
    Player->UntilGone("Panel_Loading");
    EXPECT_TRUE(UIServices::Instance().IsWindowOpen(UiEnum::Panel_Main));
}

} // namespace Morvell
