// Talents are learned by real taps, against a real server.

#include "game/activities/tasks/TaskService.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/net/requests/PlayerRequests.h"
#include "game/pets/talents/TalentServices.h"
#include "game/ui/BaseUi.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

// Learned and the task counters read the game's own state, while Tap and Text go through the
// windows, so the tests compare what is shown with what is stored.
class TalentTest : public GameTest {
protected:
    static int Gold() { return Morvell::Player().GetItemNum(GoodsId::Gold); }
    static int Learned() { return Morvell::Player().NormalTalentIndex; }
    static int Counted(TaskType type) { return TaskService::Instance().GetTaskLstByType(type).at(0)->Value; }
    static double Life() { return PropertityServices::Instance().MyHeroBaseData().HP().MaxVal; }

    // Waits for any increase, so count must be above zero or the wait cannot end well.
    void Give(GoodsId id, int count) {
        const int before = Morvell::Player().GetItemNum(id);
        ServerHelper::TestAddItem({{id, count}});
        Player->Until("the gift", [&] { return Morvell::Player().GetItemNum(id) > before; });
    }
    void OpenTalents() {
        // The window is opened through the service and not by a tap, so nothing else would wait
        // for the loading screen to go.
        Player->UntilGone("Panel_Loading");
        UIServices::Instance().OpenWindow(UiEnum::Panel_Talent, UiLayer::Low, UiPackageEnum::Main);
        Player->Advance(0.5f);
    }
};

TEST_F(TalentTest, AreLearnedInOrderOnceAndReachTheHero) {
    const std::string first = "Panel_Talent/List_Talents/0/List_Talent/0/";
    // Announced beforehand, because the refusal set up below brings this error about.
    ExpectError("talentLevelUp: 104");
    LogIn("first");
    Give(GoodsId::Gold, 5000);
    OpenTalents();
    // Gold and life are noted after the gift and before any talent, as the base for the checks of
    // price and bonus.
    const int gold = Gold();
    const double life = Life();
    // The second talent is tapped while the first is not learned yet. The check that Learned() is
    // 0 covers this tap as well as the refused one.
    Player->Tap("Panel_Talent/List_Talents/0/List_Talent/1/Btn_OK");
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "talentLevelUp", .Code = 104});
    Player->Tap(first + "Btn_OK");
    Player->Advance(2);
    EXPECT_EQ(Learned(), 0);

    EXPECT_EQ(Player->Text(first + "Talent_Desc"), "Life +16");
    // The answer is held back for 0.3 s, so the click that follows the tap comes while the first
    // request is still open.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "talentLevelUp", .Seconds = 0.3});
    Player->Tap(first + "Btn_OK");
    Player->Find(first + "Btn_OK")->Click();
    Player->Until("the talent", [] { return Learned() > 0; });
    // Leaves time for a second answer to arrive, if the second click had sent a request too.
    Player->Advance(0.6f);
    Picture("talents");
    EXPECT_EQ(Learned(), 1);
    EXPECT_EQ(Counted(TaskType::GetNormalTalent), 1);
    // One talent costs 300; had both clicks counted, 600 would be gone.
    EXPECT_EQ(Gold(), gold - 300);
    EXPECT_EQ(Life(), life + 16);
    Player->Tap("Panel_Talent/Btn_Info");
    Player->UntilShown("Panel_TalentSummary");
    EXPECT_EQ(Player->Text("Panel_TalentSummary/List_TalentTypes/0/TalentTypeValue"), "+16");

    GameController::BackToLogin();
    // A second account in the same run must not inherit the bonus of the first one.
    LogIn("second");
    EXPECT_EQ(Life(), life);
    // After a restart the game has nothing left in memory, so the bonus has to come back with the
    // login.
    EndGame();
    StartGame();
    LogIn("first");
    EXPECT_EQ(Life(), life + 16);
}

TEST_F(TalentTest, TheWindowOpensWhereHeCanLearn) {
    LogInAdvanced(*Player);
    OpenTalents();
    // The number gives both the row and the count: 1001 is in row 0 and brings the task to 1, 1002
    // is in row 1 and brings it to 2.
    for (const int next : {1001, 1002}) {
        Player->Tap("Panel_Talent/List_Talents/" + std::to_string(next - 1001) + "/Btn_OK");
        Player->Until("the talent", [&] { return Morvell::Player().HighTalentIndex == next; });
        EXPECT_EQ(Counted(TaskType::GetHighTalent), next - 1000);
    }
    // Set in the game alone, without a request, to put the next talent far down the list.
    Morvell::Player().NormalTalentIndex = 50;
    Player->Tap("Panel_Talent/List_Title/0");
    Player->Advance(2);
    Picture("talents-far");
    const Ref<UiObject> next = UIServices::Instance().GetWindow<BaseUi>(UiEnum::Panel_Talent)->GetGuideTarget({1});
    ASSERT_TRUE(next);
    // Accepts a height from 500 to 1200, so the list must have scrolled to the next talent.
    EXPECT_NEAR(next->LocalToRoot(Vec2(0)).y, 850, 350);
    Player->Tap("Panel_Talent/Btn_Close");
    Player->Tap("Panel_Main/List_Bottom/1");
    Player->UntilShown("Panel_Equip");
}

TEST_F(TalentTest, TheTutorialEndsWithAndWithoutGold) {
    constexpr int talentGuide = 3;
    for (const bool hasGold : {true, false}) {
        LogIn(hasGold ? "rich" : "poor");
        // Guide 3 is left out of the finished ones, so it can still start.
        Morvell::Player().CoustomData.CompleteGuide = {1, 2, 4, 6};
        GuideServices::Instance().Stop(); // the first one waits already
        GuideServices::Instance().ArePlayed = true;
        Give(GoodsId::Gold, 1000);
        // Spends all that he has, the gift and whatever the account began with.
        if (!hasGold) ServerHelper::consumeResources(static_cast<int>(GoodsId::Gold), Gold());
        OpenChapter(*Player, 3);
        // Each step lasts at least 0.4 s; after 200 steps the assertion below fails and describes
        // the screen instead of looping on.
        for (int step = 0; step < 200 && !GuideServices::IsGuideComplete(talentGuide); ++step) {
            // The arrow goes first. Windows that may lie in the way are tapped away at a fixed
            // point, and otherwise time just passes.
            if (Player->Find("Panel_Guide/Arrow")) {
                if (hasGold) Picture("talents-guide-" + std::to_string(step));
                Player->Tap("Panel_Guide/Arrow");
                Player->UntilGone("Panel_Guide");
            } else if (Player->Find("Panel_FunctionOpen") || Player->Find("Panel_Receive") ||
                       Player->Find("Panel_GradeUp")) {
                Player->TapAt({375, 1200});
            }
            Player->Advance(0.4f);
        }
        ASSERT_TRUE(GuideServices::IsGuideComplete(talentGuide)) << Player->Describe();
        Player->Advance(1);
        EXPECT_EQ(Learned(), hasGold ? 1 : 0);
        if (Player->Find("Panel_PopGift")) Player->Tap("Panel_PopGift/Btn_Close"); // it has waited for the tutorial
        Player->Tap("Panel_Talent/Btn_Close");
        // Switched back inside the loop, so that the next login does not begin with guides
        // playing.
        GuideServices::Instance().ArePlayed = false;
        GameController::BackToLogin();
    }
}

} // namespace Morvell
