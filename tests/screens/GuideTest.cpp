// A new player is led to his first chapter, against a real server.

#include "engine/ui/UiRoot.h"
#include "game/config/rows/FunctionRows.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

// Plays the guide as a player would, by taps on the arrow of Panel_Guide, and compares what is on
// screen with the state that GuideServices keeps. The constructor switches guides on and empties
// one row's conditions, so both are in place before a test logs in. TapTarget answers one step of
// the guide, and ExpectFree looks at the touch lock once a guide is over or cut off. The last test
// plays nothing and checks the step table instead.
class GuideTest : public GameTest {
protected:
    static constexpr int FirstChapter = 6; ///< the tutorial
    GuideTest() {
        GuideServices::Instance().ArePlayed = true;
        constexpr int chapters = 1; // its function opens without a victory here, and so nothing else does
        const_cast<FunctionConfig*>(ConfigService::Get<FunctionConfig>(chapters))->ConditionTypes.clear();
    }

    static PlayerCoustomData& Record() { return PlayerDataServices::Instance().CoustomData; }
    void TapTarget() {
        Player->UntilShown("Panel_Guide/Arrow");
        Player->Tap("Panel_Guide/Arrow");
        // Without this wait the next UntilShown could be met by the arrow of the step that was
        // just answered.
        Player->UntilGone("Panel_Guide");
    }
    /// All touches are free again, and a later unlock has nothing left to free.
    void ExpectFree() {
        Player->Advance(0.3f);
        EXPECT_TRUE(UiRoot::Instance().IsTouchable());
        // One TouchOff and one TouchOn must cancel out, so this pair shows a lock count that is
        // out of balance even though touches worked a moment ago.
        UIServices::Instance().TouchOff();
        UIServices::Instance().TouchOn();
        EXPECT_TRUE(UiRoot::Instance().IsTouchable()) << "somebody else holds the lock, too";
    }
};

TEST_F(GuideTest, LeadsANewPlayerToHisFirstChapterOnce) {
    LogIn("first");
    Player->UntilShown("Panel_Guide/Arrow");
    Player->TapAt({375, 800}); // what is dark takes no taps
    EXPECT_TRUE(Player->Find("Panel_Guide/Arrow"));
    TapTarget();
    Player->UntilShown("Panel_Map");
    TapTarget();
    Player->UntilShown("Panel_Chapter");
    TapTarget();
    Player->Until("the end", [] { return !GuideServices::Instance().CurrentGuide(); });
    EXPECT_TRUE(GuideServices::IsGuideComplete(FirstChapter));
    ExpectFree();

    GameController::BackToLogin();
    LogIn("first");
    // Two seconds give a guide the chance to start, so that its absence below means something.
    Player->Advance(2);
    EXPECT_TRUE(GuideServices::IsGuideComplete(FirstChapter));
    EXPECT_FALSE(Player->Find("Panel_Guide"));

    GameController::BackToLogin();
    LogIn("second");
    // Completion belongs to the player: what "first" has finished must not count for "second" in
    // the same run.
    EXPECT_FALSE(GuideServices::IsGuideComplete(FirstChapter));
    Player->UntilShown("Panel_Guide/Arrow");
}

TEST_F(GuideTest, WaitsForAWindowThatOpensJustBeforeIt) {
    LogIn("first");
    constexpr struct {
        UiEnum Window;
        UiLayer Layer;
        UiPackageEnum Package;
    } windows[] = {{UiEnum::Panel_Setting, UiLayer::Middle, UiPackageEnum::Setting}, // closes the others
                   {UiEnum::Panel_Mail, UiLayer::Middle, UiPackageEnum::Main},       // lies over them
                   {UiEnum::Panel_Talent, UiLayer::Low, UiPackageEnum::Main}};       // sends the tabs' buttons away
    for (const auto& [window, layer, package] : windows) {
        Player->Until("its turn", [] { return static_cast<bool>(GuideServices::Instance().CurrentGuide()); });
        UIServices::Instance().OpenWindow(window, layer, package);
        // The guide is already current but must hold its arrow back while the window is open.
        // Closing the window lets the next round, or TapTarget after the loop, go on with the same
        // guide.
        Player->Advance(1);
        EXPECT_FALSE(Player->Find("Panel_Guide")) << NameOf(window);
        Player->Tap(std::string(NameOf(window)) + "/Btn_Close");
    }
    TapTarget();
    Player->UntilShown("Panel_Map");
}

TEST_F(GuideTest, EndsWithFreeTouchesWhenItsWindowDoesNotCome) {
    ExpectError("step 601 of a tutorial has failed");
    LogIn("first");
    TapTarget();
    UIServices::Instance().CloseWindow(UiEnum::Panel_Map);
    // Long enough for the guide to give up its wait for the closed map; giving up must not record
    // it as complete.
    Player->Advance(11);
    EXPECT_FALSE(GuideServices::Instance().CurrentGuide());
    EXPECT_FALSE(GuideServices::IsGuideComplete(FirstChapter));
    ExpectFree();
    Player->Advance(2);
    EXPECT_FALSE(Player->Find("Panel_Guide")) << "not again in this session";
}

TEST_F(GuideTest, LeavesNothingBehindOnTheWayBackToTheLogin) {
    LogIn("first");
    Player->UntilShown("Panel_Guide/Arrow");
    GameController::BackToLogin();
    ExpectFree();
    LogIn("first");
    Player->UntilShown("Panel_Guide/Arrow"); // it begins anew
    GameController::BackToLogin();
    // With guides switched off a login must leave touches free as well. The constructor sets the
    // flag again for the next test.
    GuideServices::Instance().ArePlayed = false;
    LogIn("second");
    ExpectFree();
}

TEST_F(GuideTest, EveryStepNamesWindowsOfTheGame) {
    for (const GuideStepConfig* step : ConfigService::GetAll<GuideStepConfig>())
        for (const std::string& name : {step->Panel, step->CompleteWhenPanel}) {
            const std::optional<UiEnum> window = ToUiEnum(name);
            // A step may leave a name empty. Any other name must convert to a UiEnum before
            // HasClass is asked, which the order of the operands ensures.
            EXPECT_TRUE(name.empty() || (window && UIServices::HasClass(*window))) << step->Id << ": " << name;
        }
}

} // namespace Morvell
