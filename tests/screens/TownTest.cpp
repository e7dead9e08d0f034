// The town with a real server: its houses, its menus, its notices, and a new player's way through it.

#include "engine/scene/Device.h"
#include "engine/sound/Mixer.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiRoot.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/root/SampleWindows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/equipment/EquipServices.h"
#include "game/screens/hints/HintServices.h"
#include "game/screens/home/UIHomeController.h"
#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

// Plays the town by touch and checks what the screen shows against the services behind it. A test
// enters as a beginner through LogIn or with more open through LogInAdvanced, and Settle then
// waits until the town has come to rest. Visit brings a house into view and taps it; FollowTheGame
// answers announcements, tutorials and pop-ups until nothing more comes. Some tests write straight
// into the player's data, the config rows, the clock or the screen size, so the order of steps
// within them counts.
class TownTest : public GameTest {
protected:
    // Function types, as GetBuildingByFunction and GuideScroll take them. A building's Config.Id
    // is a field of its own and does not serve here.
    static constexpr int Pets = 1001, Talents = 1002, Souls = 1003, Games = 1004, Well = 1005;
    static PlayerDataServices& Me() { return PlayerDataServices::Instance(); }
    static Ref<UIHomeController> Home() {
        return UIServices::Instance().TryGetOpeningWindow<UIHomeController>(UiEnum::Panel_Home);
    }
    static Ref<UiButton> House(int funcType) { return Home()->Scene->GetBuildingByFunction(funcType)->Build; }
    // Page 1 of the controller is the locked look and page 0 the open one; the loop over all
    // buildings in the first test relies on the same pages.
    static bool LooksLocked(int funcType) { return House(funcType)->GetController("IsLocked")->SelectedIndex() == 1; }

    void Visit(int funcType) {
        // An older toast must be gone first, or a test that reads Text_Toast after the visit could
        // read the words of the house before.
        Player->UntilGone("Text_Toast");
        StartRoutine(Home(), Home()->GuideScroll(funcType));
        // The scroll is a routine and moves only while time passes. Tapping earlier would aim at a
        // house that is still on its way.
        Player->Advance(0.6f);
        Player->Tap("Panel_Home/Buildings/" + House(funcType)->Name() + "/Area");
        Player->Advance(0.3f);
    }
    void Settle() {
        // The town being shown is not enough: the loading panel has to go too, and 1.5 seconds
        // more let what still moves come to rest before anything is tapped or measured.
        Player->UntilShown("Panel_Home");
        Player->UntilGone("Panel_Loading");
        Player->Advance(1.5f);
    }

    /// Follows all that the game shows him, until it has left him alone for a while or leads him into a battle.
    /// Answers what he saw.
    std::vector<std::string> FollowTheGame() {
        std::vector<std::string> seen;
        // Counts looks in a row at which there was nothing to answer, half a second apart. From
        // the start ten of them end the loop, which is five seconds of game time; a battle ends it
        // at once.
        for (int quiet = 0; quiet < 10 && !Player->Find("Panel_Battle"); ++quiet) {
            Player->Advance(0.5f);
            if (Player->Find("Panel_FunctionOpen")) {
                // The name has to be read while the panel stands, because it leaves by itself
                // without a tap.
                seen.push_back(Player->Text("Panel_FunctionOpen/Txt_Name"));
                Player->UntilGone("Panel_FunctionOpen");
            } else if (Player->Find("Panel_Guide")) {
                Player->Tap("Panel_Guide/Arrow");
            } else if (Player->Find("Panel_GradeUp") || Player->Find("Panel_Receive")) {
                Player->Advance(2);
                // Only Panel_GradeUp is closed by its button. Panel_Receive is tapped at a fixed
                // point, whose x of 375 is the middle of a screen 750 wide.
                Player->Find("Panel_GradeUp") ? Player->Tap("Panel_GradeUp/Btn_Close") : Player->TapAt({375, 1400});
            } else if (Player->Find("Panel_PopGift")) {
                Player->Tap("Panel_PopGift/Btn_Close");
            } else if (!GuideServices::Instance().CurrentGuide()) {
                const char* house = Player->Find("Panel_Pet") ? "Panel_Pet" : "Panel_Talent";
                // The one path on which the quiet looks add up: no panel to answer, no tutorial
                // running and neither house open. All other paths reach the reset below.
                if (!Player->Find(house)) continue;
                Player->Tap(std::string(house) + "/Btn_Close"); // a tutorial that follows another begins in the town
            }
            // Also reached while a tutorial is current but shows no panel, so a pause between two
            // steps does not end the loop. The loop's own ++quiet follows at once, so after an
            // answer nine quiet looks are enough.
            quiet = 0;
        }
        return seen;
    }
};

TEST_F(TownTest, AHouseLooksLockedAndSaysWhyUntilItsFunctionOpens) {
    LogIn();
    Settle();
    EXPECT_TRUE(LooksLocked(Pets));
    Visit(Pets);
    EXPECT_EQ(Player->Text("Text_Toast"), "Pets: still closed.\nOpens after chapter 3");
    EXPECT_FALSE(Player->Find("Panel_Pet"));
    for (const auto& building : Home()->Scene->Buildings) {
        // Open houses are passed over, since a tap on one would lead into its window instead of
        // bringing a toast.
        if (building->Build->GetController("IsLocked")->SelectedIndex() == 0) continue;
        Visit(building->Config.FuncType);
        EXPECT_TRUE(Player->Find("Text_Toast")) << building->Config.Id;
    }
    // Raised in the client's data alone, so that the toast speaks of the time left and not of the
    // level. The old level is kept and put back before the chapters are played.
    const int level = std::exchange(Me().PlayerLevel, 10);
    Visit(Well);
    Picture("well-closed");
    const std::string toast = Player->Text("Text_Toast");
    EXPECT_TRUE(toast.starts_with("Wishing well: still closed.\nOpens in ")) << toast << ": it is not its week";
    Me().PlayerLevel = level;

    // The toast named chapter 3 as the condition, so the house must be open once chapter 4 is.
    OpenChapter(*Player, 4);
    UIServices::Instance().ClearWaitUI();
    FollowTheGame();
    EXPECT_FALSE(LooksLocked(Pets)) << "it opens before his eyes";
    Visit(Pets);
    Player->UntilShown("Panel_Pet");
}

TEST_F(TownTest, HousesAndTheirBubblesLeadToTheirWindowsAndTheTopBarOutOfThem) {
    LogInAdvanced(*Player);
    Settle();
    Player->Tap("Panel_Home/Hint_Talents/Loader_Bubble"); // the farthest that shows: talents can be learned
    Player->UntilShown("Panel_Talent");
    const std::pair<int, const char*> houses[] = {
        {Pets, "Panel_Pet"}, {Talents, "Panel_Talent"}, {Souls, "Panel_WarSoul"}, {Games, "Panel_MiniGame"}};
    for (const auto& [house, window] : houses) {
        // The first round begins with Panel_Talent still open from the bubble; opening the town
        // anew gives each round the same start.
        SampleWindows::Open(*Player, UiEnum::Panel_Home, Programs / "assets");
        EXPECT_FALSE(LooksLocked(house));
        Visit(house);
        Player->UntilShown(window);
        // The top bar belongs to Panel_Main and not to the house's window, so it must answer while
        // that window is open. The way back goes through the shop to the Btn_Home tab.
        Player->Tap("Panel_Main/Com_Top/Diamond");
        Player->UntilShown("Panel_Shop");
        Player->Tap("Panel_Main/List_Bottom/Btn_Home");
    }
    EXPECT_FALSE(LooksLocked(Well));
    // Moves the clock on by 604800 seconds. The town needs some time to take notice, hence the
    // wait instead of a direct check.
    MoveClockTo(Time::UtcSeconds() + 7 * 24 * 3600);
    Player->Until("the well closes for a week", [] { return LooksLocked(Well); });
}

TEST_F(TownTest, AMenuFoldsToItsFirstButtonAndTellsOfTheDotsBehindIt) {
    LogIn();
    Settle();
    EXPECT_FALSE(Player->Find("RightMenu/Btn_Gift"));
    EXPECT_FALSE(Player->Find("LeftMenu/Btn_Task"));
    OpenChapter(*Player, 5);
    UIServices::Instance().ClearWaitUI();
    FollowTheGame();
    const Ref<UiObject> list = Player->Find("LeftMenu/List_Btns"), task = Player->Find("LeftMenu/Btn_Task");
    ASSERT_TRUE(task);
    EXPECT_EQ(task->Alpha(), 1) << "it has moved in";
    EXPECT_TRUE(Player->Find("RightMenu/Btn_Gift"));
    const float unfolded = list->Height();
    const Ref<UiObject> settings = Player->Find("LeftMenu/Btn_Setting");
    // Kept as a point on the root before the menu folds, so that the bare place can be tapped
    // afterwards to show that the hidden button no longer catches touches.
    const Vec2 placeOfSettings = settings->LocalToRoot(settings->Size() * 0.5f);
    Player->Tap("LeftMenu/Btn_Fold");
    EXPECT_EQ(list->Height(), task->Height());
    Player->TapAt(placeOfSettings);
    EXPECT_FALSE(Player->Find("Panel_Setting"));
    UIServices::Instance().CloseWindow(UiEnum::Panel_Mail); // its house stands there
    // Looks at the dot of the menu itself, which hangs on the list's parent, and not at the dot of
    // a single button.
    const auto isMenuLit = [&] { return list->Parent()->GetChild("Image_Hint")->IsVisible(); };
    constexpr int taskHint = 1020, never = 140, always = 142;
    // Written into the config rows themselves: with the same condition on each hint all dots go
    // out, and a dot seen later can come only from the one row changed below. A check has to be
    // called for after each change.
    for (const HintConfig* hint : ConfigService::GetAll<HintConfig>())
        const_cast<HintConfig*>(hint)->HintConditions = {never};
    HintServices::Instance().NotifyNetworkCheck();
    Player->Advance(1);
    EXPECT_FALSE(isMenuLit());

    const_cast<HintConfig*>(ConfigService::Get<HintConfig>(taskHint))->HintConditions = {always};
    HintServices::Instance().NotifyNetworkCheck();
    Player->Advance(1);
    EXPECT_TRUE(Player->Find("LeftMenu/Btn_Task/Image_Hint"));
    EXPECT_TRUE(isMenuLit());

    // Asking for the target is more than a question: it unfolds the menu, which the height below
    // proves and the tap on Btn_Setting needs.
    EXPECT_EQ(Home()->GetGuideTarget({2, static_cast<int>(LeftBtnType::Task)}), task);
    EXPECT_EQ(list->Height(), unfolded) << "a tutorial unfolds it";
    Player->Tap("LeftMenu/Btn_Setting");
    Player->UntilShown("Panel_Setting");
}

TEST_F(TownTest, AMenuWithMoreButtonsThanRoomScrollsAboveTheTabs) {
    LogInAdvanced(*Player);
    SampleWindows::Open(*Player, UiEnum::Panel_Home, Programs / "assets");
    const Ref<UiObject> list = Player->Find("LeftMenu/List_Btns"), last = Player->Find("LeftMenu/Btn_Setting");
    // The lower edge of a part on the root, where y grows downwards. A greater value therefore
    // lies lower on the screen.
    const auto foot = [](const Ref<UiObject>& part) { return part->LocalToRoot(part->Size()).y; };
    constexpr float tabsHeight = 150;
    EXPECT_LE(foot(Player->Find("LeftMenu/Btn_Fold")), UiRoot::Instance().Height() - tabsHeight);
    // The last button hangs below the edge of the list, so there is something to scroll; without
    // this the checks that follow would show nothing.
    EXPECT_GT(foot(last), foot(list));
    EXPECT_TRUE(Player->Find("LeftMenu/Graph_Thumb"));

    EXPECT_EQ(Home()->GetGuideTarget({2, static_cast<int>(LeftBtnType::Setting)}), last);
    EXPECT_NEAR(foot(last), foot(list), 1) << "a tutorial scrolls to its button";
    // The finger goes 700 down within the list, from 100 to 800, and draws the buttons with it
    // until the last one is below the edge again.
    Player->Drag(list->LocalToRoot({60, 100}), list->LocalToRoot({60, 800}));
    Player->Advance(1);
    EXPECT_GT(foot(last), foot(list)) << "and the player back";
    Player->Tap("LeftMenu/Btn_Setting");
    Player->UntilShown("Panel_Setting");
}

TEST_F(TownTest, AButtonCountsTheSecondsOfAnOffer) {
    LogInAdvanced(*Player);
    SampleWindows::Open(*Player, UiEnum::Panel_Home, Programs / "assets");
    const auto time = [&] { return Player->Find("RightMenu/Btn_PopGift/TextTime").As<UiText>()->Text(); };
    const std::string before = time();
    EXPECT_TRUE(before.starts_with("1:5")) << before;
    // A little over one second, so that at least one whole second turns over wherever the count
    // stood.
    Player->Advance(1.1f);
    EXPECT_NE(time(), before);
}

TEST_F(TownTest, TheMenusFollowTheHeightOfTheScreen) {
    LogInAdvanced(*Player);
    SampleWindows::Open(*Player, UiEnum::Panel_Home, Programs / "assets");
    const Ref<UiObject> fold = Player->Find("RightMenu/Btn_Fold");
    const float tall = fold->LocalToRoot({0, 0}).y;
    Device::SetScreenSize({750, 1334});
    Player->Advance(0.1f);
    constexpr float tabsHeight = 150;
    // With tabs of 150 the button must end at 1184 or higher.
    EXPECT_LE(fold->LocalToRoot(fold->Size()).y, 1334 - tabsHeight);
    Device::SetScreenSize({750, 1624});
    Player->Advance(0.1f);
    // Compared exactly with the place measured at the start, so the test takes 1624 to be the
    // height it began with.
    EXPECT_EQ(fold->LocalToRoot({0, 0}).y, tall);
}

TEST_F(TownTest, TheServersNoticesPassByInTurnAndGoOnWhereTheyWereLeft) {
    LogIn();
    Settle();
    EXPECT_FALSE(Player->Find("Com_Notices")) << "no event is open to a beginner";
    GameController::BackToLogin();
    LogInAdvanced(*Player);
    Settle();
    // A copy, because the change of language later brings other lines and the old ones are needed
    // to tell them apart.
    const std::vector<std::string> notices = Me().Notices;
    ASSERT_GT(notices.size(), 1u);
    EXPECT_EQ(std::ranges::count(notices, "Open today: Festival"), 1);

    const auto text = [&] { return Player->Text("Com_Notices/Text_Content"); };
    EXPECT_EQ(text(), notices[0]);
    const Ref<UiObject> line = Player->Find("Com_Notices/Text_Content");
    const float start = line->X();
    Player->Advance(5);
    const float left = line->X();
    EXPECT_LT(left, start - 50);
    Player->Tap("Panel_Main/List_Bottom/3");
    Player->UntilShown("Panel_Map");
    Player->Advance(2);
    Player->Tap("Panel_Main/List_Bottom/2");
    // The line ran more than 50 in five seconds, so at least 10 a second. Had it gone on during
    // the two seconds on the map, it would be some 20 further left, beyond the 15 allowed here.
    EXPECT_NEAR(line->X(), left, 15);
    EXPECT_EQ(text(), notices[0]);
    Player->Until("the next notice", [&] { return text() == notices[1]; });

    Player->Tap("Panel_Home/Btn_Setting");
    Player->Tap("Panel_Setting/ListState/2/IconState/0");
    Player->Tap("Panel_SetLanguage/ListContent/3");
    Player->Tap("Panel_SetLanguage/Btn_Close");
    Player->Tap("Panel_Setting/Btn_Close");
    Player->UntilShown("Com_Notices");
    // Both halves are needed: the text must have left the old lines, and it must be one of those
    // the player's data holds now.
    Player->Until("the line in the new language",
                  [&] { return !std::ranges::count(notices, text()) && std::ranges::count(Me().Notices, text()); });
}

TEST_F(TownTest, ANewPlayerIsAskedHisNameOnceAndLedThroughAllThatOpens) {
    GuideServices::Instance().ArePlayed = true;
    PressStart();
    Player->UntilShown("Panel_Operat/Mask");
    AutoPlayer mage(*Player, Temper::Careful, 1);
    mage.AcceptsRevival = true;
    std::vector<std::string> opened, heard;
    // Collects the names of the clips and drops the mixed samples. The callback writes into a
    // local list, so Mixer::Close has to come before the test ends.
    Mixer::Record({.OnSound = [&](const AudioClip& clip) { heard.push_back(clip.Name()); },
                   .OnMix = [](const float*, std::size_t) {}});
    for (int chapter = 1; chapter <= 3; ++chapter) {
        // A tutorial may already have led him into the next battle, where FollowTheGame stops;
        // starting the chapter is then not needed.
        if (chapter > 1 && !Player->Find("Panel_Battle")) StartChapter(*Player, chapter);
        mage.UntilAim();
        MakeHeroFitForChapter();
        ASSERT_EQ(mage.PlayToTheEnd(), GameStatus::Success);
        mage.LeaveResult();
        for (const std::string& name : FollowTheGame()) opened.push_back(name);
        const EquipServices& gear = EquipServices::Instance();
        EXPECT_TRUE(gear.HaveEquipped(EquipPart::Weapon)) << "before the next battle";
        // Asks by part and not by piece, since two pieces for one part cannot both be worn. It
        // binds only after the first chapter; later he may own what he does not wear.
        for (const EquipPtr& piece : gear.AllEquips)
            EXPECT_TRUE(chapter > 1 || gear.HaveEquipped(piece->Config->Part)) << "he wears what he has";
    }
    // The same town is opened twice. Cancelling the dialog the first time must be enough to keep
    // it from coming again.
    for (const bool isAsked : {true, false}) {
        SampleWindows::Open(*Player, UiEnum::Panel_Home, Programs / "assets");
        ASSERT_EQ(bool(Player->Find("Panel_InputDialog")), isAsked);
        if (Player->Find("Panel_PopGift")) Player->Tap("Panel_PopGift/Btn_Close");
        if (isAsked) Player->Tap("Panel_InputDialog/Btn_Cancel");
    }
    for (const GuideConfig* guide : ConfigService::GetAll<GuideConfig>())
        EXPECT_TRUE(GuideServices::IsGuideComplete(guide->Id)) << guide->Name;
    for (const char* name : {"Shop", "Talents", "Pets"}) EXPECT_EQ(std::ranges::count(opened, name), 1) << name;
    // Each announcement makes each of the two sounds once, so three names in the list ask for
    // three of either.
    for (const char* sound : {"new-function", "new-function-lands"})
        EXPECT_EQ(std::ranges::count(heard, sound), std::ssize(opened)) << sound;
    Mixer::Close();
    EXPECT_TRUE(UiRoot::Instance().IsTouchable());
}

TEST_F(TownTest, EveryWindowOpensForAnAdvancedPlayer) {
    LogInAdvanced(*Player);
    for (const UiEnum window : SampleWindows::Named("all")) {
        // The loop expects nothing itself; a failure can only come from within Open, and the trace
        // puts the window's name to it.
        SCOPED_TRACE(NameOf(window));
        SampleWindows::Open(*Player, window, Programs / "assets");
    }
}

} // namespace Morvell
