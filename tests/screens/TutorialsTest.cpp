// Every tutorial begins after the victory that opens its function, and is finished by tapping where it points.

#include "engine/ui/UiRoot.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/FunctionRows.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetServices.h"
#include "game/screens/guides/Guide.h"
#include "game/ui/BaseUi.h"
#include "tests/player/Shortcuts.h"
#include "tests/screens/WalkFixture.h"

namespace Morvell {

// Plays the chapters one after another and follows each tutorial they bring until all rows of
// GuideConfig are complete. PlayThrough starts the newest unlocked chapter and PlayUntilQuiet does
// the rest: it taps the hand, ends the battle as won and closes pop-ups. The tests differ in two
// hooks, BeforeVictory and IsInterrupted, which have to be set before PlayThrough is called.
class TutorialsTest : public WalkTest {
protected:
    TutorialsTest() {
        LogIn();
        constexpr int levelWithAPet = 2; // his first battle would have brought it
        ReachLevel(levelWithAPet);
        GuideServices::Instance().ArePlayed = true;
    }

    static Ref<Guide> Running() { return GuideServices::Instance().CurrentGuide(); }
    static bool AreAllComplete() {
        return std::ranges::all_of(ConfigService::GetAll<GuideConfig>(),
                                   [](const GuideConfig* row) { return GuideServices::IsGuideComplete(row->Id); });
    }

    /// What the hole shows is what the tap will reach.
    void ExpectTargetInTheHole() {
        // The guide window was opened with its target object as value 0 and its step as value 1.
        const Values& values = Ui().GetOpeningWindow<BaseUi>(UiEnum::Panel_Guide)->WindowInfo.Values;
        const std::string step = std::to_string(Arg<Ref<GuideStep>>(values, 1)->Id);
        SettledPicture("tutorial-" + step);
        const Ref<UiObject> arrow = Player->Find("Panel_Guide/Arrow"), overlay = Player->Find("Panel_Guide");
        // The overlay lies over the whole spot and would be found itself, so it is hidden for this
        // one look and shown again before the check.
        overlay->SetVisible(false);
        // Asks slightly above the middle of the arrow: for one of 100 by 100 that is the point 50,
        // 45.
        Ref<UiObject> seen = UiRoot::Instance().ObjectAt(arrow->LocalToGlobal(arrow->Size() * Vec2(0.5f, 0.45f)));
        overlay->SetVisible(true);
        // Kept before the climb through the parents, which ends with nothing when the target is
        // not among them. What is found may be a child of the target, and that counts as a hit.
        const std::string name = seen ? seen->Name() : "nothing";
        while (seen && seen != Arg<Ref<UiObject>>(values, 0)) seen = seen->Parent();
        EXPECT_TRUE(seen) << "step " << step << " points at " << name;
    }

    /// One that has popped up, or in which a tutorial has left him.
    bool CloseAWindow() {
        using enum UiEnum;
        constexpr UiEnum staying[] = {Panel_Main,   Panel_Home,    Panel_Map,  Panel_Equip,        Panel_Loading,
                                      Panel_ResBar, Panel_FlyItem, Panel_Tips, Panel_FunctionOpen, Panel_Chapter};
        std::vector<Ref<BaseUi>> windows;
        Ui().GetAllOpenedWindow(windows);
        // Closes one window at most and answers true, so that the caller looks again before it
        // closes another.
        for (const Ref<BaseUi>& window : windows)
            if (std::ranges::count(staying, window->UiEnum) == 0) return Ui().CloseWindow(window->UiEnum), true;
        return false;
    }

    /// While a tutorial runs he taps nothing but its hand.
    void PlayUntilQuiet() {
        // At four looks a second 600 are 150 seconds of game time, and eight quiet ones are two
        // seconds.
        constexpr int patience = 600, quietLooks = 8;
        for (int looks = 0, quiet = 0; quiet < quietLooks; ++looks, ++quiet) {
            // A failure here leaves only this method; PlayThrough has to ask HasFatalFailure to
            // stop as well.
            ASSERT_LT(looks, patience) << Player->Describe();
            Player->Advance(0.25f);
            if (Player->Find("Panel_Guide/Arrow")) {
                // After an interruption the game has been started anew, so the arrow just found
                // must not be tapped any more.
                if (!IsInterrupted()) ExpectTargetInTheHole(), Player->Tap("Panel_Guide/Arrow");
            } else if (!Running() && BattleServices::Instance().InBattle()) {
                // Comes while the battle still runs, so that what the hook takes from him is
                // already missing when the victory opens a tutorial.
                BeforeVictory();
                EndBattle(GameStatus::Success);
            } else if (!Running() && IsOpen(UiEnum::Panel_Main) && !CloseAWindow() &&
                       !IsOpen(UiEnum::Panel_FunctionOpen)) {
                // Only here do quiet looks add up. CloseAWindow acts within the condition, so it
                // stands behind the first two tests: nothing may be closed while a tutorial runs
                // or before Panel_Main is open.
                continue;
            }
            quiet = 0;
        }
        EXPECT_TRUE(UiRoot::Instance().IsTouchable());
    }

    void PlayThrough() {
        constexpr int lastChapter = 8;
        while (!AreAllComplete() && !HasFatalFailure()) {
            ASSERT_LE(Account().UnlockMaxChapterIndex.Value(), lastChapter);
            StartChapter(*Player, Account().UnlockMaxChapterIndex);
            PlayUntilQuiet();
        }
    }

    /// Each has done what it is about.
    static void ExpectTheirDeeds() {
        const EquipPtr staff = EquipServices::Instance().HaveEquipped(EquipPart::Weapon);
        // No staff counts as level 0, so a missing weapon fails the check instead of being read
        // through an empty pointer.
        EXPECT_EQ(staff ? staff->Level() : 0, 2);
        EXPECT_EQ(static_cast<int>(Account().NormalTalentIndex), 1);
        EXPECT_EQ(PetServices::Instance().GetCurPets().size(), 1u);
    }

    std::function<void()> BeforeVictory = [] {};
    std::function<bool()> IsInterrupted = [] { return false; };
};

TEST_F(TutorialsTest, LeadAPlayerWhoHasOnlyFought) {
    PlayThrough();
    ExpectTheirDeeds();
}

/// The next morning brings pop-ups of its own.
TEST_F(TutorialsTest, BeginAgainAfterARestartAtTheirLastStep) {
    std::set<int> interrupted;
    IsInterrupted = [&] {
        constexpr int firstGear = 1, wearStaff = 2; // its later steps are for who has more to wear
        const auto& steps = Running()->GuideSteps;
        const auto& last = Running()->Config.Id == firstGear ? steps.at(wearStaff) : steps.back();
        // The target is tested first, so a step not yet reached is not marked as interrupted. The
        // insert succeeds once for each tutorial, which lets it go on undisturbed after its
        // restart.
        if (!last->targetObject || !interrupted.insert(Running()->Config.Id).second) return false;
        EndGame();
        // Moved between the end of one game and the start of the next, so that the new one begins
        // a day later.
        StartTime += 24 * Hour;
        StartGame();
        GuideServices::Instance().ArePlayed = true;
        PressStart();
        Player->UntilGone("Panel_Login");
        return true;
    };
    PlayThrough();
    EXPECT_EQ(interrupted.size(), ConfigService::GetAll<GuideConfig>().size());
    ExpectTheirDeeds();
}

TEST_F(TutorialsTest, LetGoOfAPlayerWhoHasNothingForThem) {
    BeforeVictory = [this] {
        Own(GoodsId::Gold, 0), Own(GoodsId::Energy, 0);
        if (EquipServices::Instance().HaveEquipped(EquipPart::Weapon))
            Ask([](auto done) { EquipServices::Instance().Unload(EquipPart::Weapon, done); });
    };
    // No deeds are expected here: it is enough that all tutorials come to an end.
    PlayThrough();
}

} // namespace Morvell
