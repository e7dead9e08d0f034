// Unlocks, red dots and tutorials with small tables of their own, a plain main window and a server played by hand.

#include "game/app/framework/EventServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/hints/HintController.h"
#include "game/screens/hints/HintServices.h"
#include "game/ui/PopWindowTask.h"
#include "tests/windows/DialogFixture.h"

namespace Morvell {

namespace {
// Asks for the instance each time, because some tests replace it with ReCreateInstance and a
// stored reference would point to the old account.
PlayerDataServices& Account() { return PlayerDataServices::Instance(); }

/// Its first tab sends a request.
class UIHubController : public BaseUi {
    // The argument is the number of a tab and comes from the Target column of the steps below: 0
    // for step 11, 1 for step 12.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& args) override { return Tabs()->GetChildAt(args.at(0)); }
    Ref<UiComponent> Tabs() const { return ContentPane()->GetCom("List_Bottom"); }
    // Only the first tab sends something. It is the one step 11 points at, and the request has the
    // name that this step waits for.
    void AddEvent() override { ListenClick<&UIHubController::OnWear>(Tabs()->GetChildAt(0)); }
    void OnWear() {
        NetworkServices::Instance().AddRequestDataToQueue({"wearEquip", "{}", [](const Json&) { return true; }, {}});
    }
};

// The order of opening differs from that of the ids: 4 comes before 3. Function 4 has two
// conditions, split by bars and paired by position, 2 with 2 and 3 with 10001. Only 3 plays an
// effect when it opens, so it is the one that shows Panel_FunctionOpen.
constexpr const char* Functions = R"(Id	Order	PosIndex	PlayOpenEff	ConditionTypes	ConditionArgs	GuideId	Icon
3	2	1	true	2	2	0	function-gear
4	1	1	false	2|3	2|10001	0
5	3	0	false	2	3	1
7	4	0	false	2	2	0
)";
// Tutorial 1 plays step 11 and then step 12.
constexpr const char* Guides = "Id\tGuideSteps\n1\t11|12\n";
// Step 11 names a RemoteMethod and goes on with its reply; step 12 names none, so a tap is enough.
constexpr const char* Steps = R"(Id	StepType	Panel	Target	RemoteMethod	MaskScale
11	2	Panel_Main	0	wearEquip	1,1
12	2	Panel_Main	1		1,1
)";
// 10 is lit by its children; 20 and 21 name each other; 30 has a child whose function is closed.
constexpr const char* Hints = R"(Id	FunctionId	CheckType	HintConditions	ChildHints
10	0	1		11|12
11	0	0	120
12	0	1	999
20	0	1		21
21	0	1	142	20
30	0	1		31
31	5	1	142
)";
} // namespace

class FunctionTest : public DialogTest {
protected:
    // Tables, account and transport are set before the services get InitData, and the main window
    // opens last. Keep this order when adding a service.
    FunctionTest() {
        ConfigService::PreLoad();
        ConfigService::InitConfig({{"UIPackageConfig", "Id\tAssetBundleName\n7\tMainUiAsset\n13\tPublicUiAsset\n"},
                                   {"FunctionConfig", Functions},
                                   {"GuideConfig", Guides},
                                   {"GuideStepConfig", Steps},
                                   {"HintConfig", Hints}},
                                  [](const TableFault&) {});
        DataSaveHelper::SetAccountId(1);
        DataSaveHelper::LoadData(LocalDataType::Player);
        // Answers within the call itself, without a network, and notes the last part of the
        // address, which is the method's name. A test changes the reply to wearEquip through
        // WearReply; other methods get code 0.
        NetworkServices::Instance().SetTransport([this](HttpRequest request, auto, auto onAnswer) {
            const std::string method = request.Url.substr(request.Url.rfind('/') + 1);
            Requests.push_back(method);
            Response answer{.Status = 200, .Body = method == "wearEquip" ? WearReply : "{\"code\":0}"};
            onAnswer(answer);
            return HttpHandle();
        });
        // The services move on with the engine's frames, so nothing happens between two calls of
        // Advance or of the player's hand.
        Engine->OnFrame.Add(this, "screens", [](float) {
            NetworkServices::Instance().Update();
            FunctionServices::Instance().Update();
            GuideServices::Instance().Update();
            HintServices::Instance().Update();
        });
        UIServices::Instance();
        // Must come before OpenWindow, so that the main window is made with the plain class of
        // this test.
        UIServices::SetClass<UIHubController>(UiEnum::Panel_Main);
        FunctionServices::Instance().InitData();
        GuideServices::Instance().InitData();
        HintServices::Instance().InitData();
        Windows().OpenWindow(UiEnum::Panel_Main, UiLayer::Low, UiPackageEnum::Main);
    }
    // The switch is static and one test turns it off, so it is put back for those that follow.
    ~FunctionTest() override { SDKHelper::HavePayFunction = true; }

    using Response = Engine::HttpResponse;
    static const std::vector<int>& Open() { return Account().CoustomData.OpenFuns; }
    // The level alone opens nothing: the broadcast makes the services look again, and half a
    // second of frames lets them act on it.
    void ToLevel(int level) {
        Account().PlayerLevel = level;
        EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::RoleLevel);
        Advance(0.5f);
    }

    std::string WearReply = "{\"code\":0}";
    std::vector<std::string> Requests;
};

TEST_F(FunctionTest, ConditionsCompareWithTheAccount) {
    Account().CoustomData.FightTime = 3;
    Account().PlayerLevel = 5;
    LevelService::Instance().UnlockChapter = 10003;
    // Level and fight time hold from the value itself on: level 5 meets 5 but not 6. A type that
    // is not known never holds, as 99 shows.
    const struct {
        ConditionType Type;
        int Value;
        bool Holds;
    } cases[] = {
        {ConditionType::FightTime, 3, true},    {ConditionType::FightTime, 4, false},
        {ConditionType::RoleLevel, 5, true},    {ConditionType::RoleLevel, 6, false},
        {ConditionType::Chpater, 10002, true},  {ConditionType::Chpater, 10003, false}, // a later one must be open
        {ConditionType::WishSwitch, 0, true},   {ConditionType::WishSwitch, 1, false},
        {ConditionType::PagodaIndex, 1, false}, {static_cast<ConditionType>(99), 0, false},
    };
    for (const auto& [type, value, holds] : cases)
        EXPECT_EQ(Condition(type, value).Check(), holds) << static_cast<int>(type) << " " << value;
}

TEST_F(FunctionTest, FunctionsOpenOneByOneInTheirOrderWhenThePlayerIsIdle) {
    // An id of 0 stands for no function at all and counts as open.
    EXPECT_TRUE(FunctionServices::Instance().IsFunctionOpen(0));
    SDKHelper::HavePayFunction = false; // 7 leads to payments
    FunctionServices::Instance().RefreshData();
    // An open window over the main one means that the player is busy, and the openings have to
    // wait until it is closed.
    PopWindowTask::Create("title", "content").OpenUI();
    // Function 4 asks for 10001, and a chapter counts only when a later one is open, so 10002 is
    // the least that will do.
    LevelService::Instance().UnlockChapter = 10002;
    ToLevel(2);
    EXPECT_TRUE(Open().empty()); // he reads
    Player->Tap("Panel_PopWindow/Btn_OK");
    Player->UntilShown("Panel_FunctionOpen");
    // Function 4 opened without a window. The one on screen belongs to 3, which joins the list
    // only after its window has gone.
    EXPECT_EQ(Open(), std::vector{4});
    Player->UntilGone("Panel_FunctionOpen");
    Advance(0.1f);
    EXPECT_EQ(Open(), (std::vector{4, 3}));
    // Each opening is saved by itself, so two openings make two requests.
    EXPECT_EQ(Requests, (std::vector<std::string>{"saveData", "saveData"}));
    EXPECT_FALSE(FunctionServices::Instance().IsFunctionOpen(7));
    // Function 5 asks for 3 and the player is at level 2, but this switch opens it all the same.
    // It does nothing for 7, which stays closed while payments are off.
    Account().ActivityEnable = true;
    EXPECT_TRUE(FunctionServices::Instance().IsFunctionOpen(5));
    EXPECT_FALSE(FunctionServices::Instance().IsFunctionOpen(7));
}

/// No battle runs yet while the one that was left is asked for and loaded.
TEST_F(FunctionTest, NothingOpensAndNoTutorialBeginsBeforeABattleThatGoesOn) {
    // Gives the cause while a battle is still to be resumed and expects two seconds without the
    // window and without a lock on touches. Once the flag falls, the same cause must still show
    // the window: it was held back and not lost.
    const auto holdsBack = [&](const char* window, const std::function<void()>& cause) {
        RestoreGameService::Instance().InBattle.SetValue(true);
        cause();
        Advance(2);
        EXPECT_FALSE(Player->Find(window)) << window;
        EXPECT_TRUE(UiRoot::Instance().IsTouchable()) << window;
        RestoreGameService::Instance().InBattle.SetValue(false);
        Player->UntilShown(window);
    };
    holdsBack("Panel_FunctionOpen", [&] { ToLevel(2); });
    // Waits for the openings to finish, so that in the second case the flag is the only thing that
    // can hold the tutorial back.
    Player->Until("the openings' end", [] { return !FunctionServices::Instance().IsFunctionOpening(); });
    holdsBack("Panel_Guide", [] { GuideServices::Instance().AddToPlayGuide(1); });
}

TEST_F(FunctionTest, AnOpeningOfOneAccountOpensNothingForTheNext) {
    ToLevel(2);
    Player->UntilShown("Panel_FunctionOpen");
    // The account changes while the opening of the old one is still on screen. Closing that window
    // then finishes an opening that must not be written into the new account's list.
    PlayerDataServices::ReCreateInstance();
    FunctionServices::Instance().RefreshData();
    Windows().CloseWindow(UiEnum::Panel_FunctionOpen);
    Advance(1);
    EXPECT_TRUE(Open().empty());
}

TEST_F(FunctionTest, ATutorialGoesOnWithTheReplyAndEndsWithoutIt) {
    ExpectError("wearEquip: 7 no");
    ExpectError("step 11 of a tutorial has failed");
    // The refused request comes first and causes both expected errors. It must leave the tutorial
    // incomplete and free, so that the second round can play it again from its first step.
    for (const bool isAnswered : {false, true}) {
        WearReply = isAnswered ? "{\"code\":0}" : "{\"code\":7,\"message\":\"no\"}";
        GuideServices::Instance().AddToPlayGuide(1);
        Player->Tap("Panel_Guide/Arrow");
        Player->UntilGone("Panel_Guide");
        // With the reply step 12 follows and needs a tap of its own. Without it the tutorial has
        // ended, and there is no arrow left to tap.
        if (isAnswered) Player->Tap("Panel_Guide/Arrow");
        Player->Until(
            "its end", [] { return !GuideServices::Instance().CurrentGuide(); }, 1);
        Advance(0.2f);
        EXPECT_EQ(GuideServices::IsGuideComplete(1), isAnswered);
        // A tutorial that failed must not leave the screen locked.
        EXPECT_TRUE(UiRoot::Instance().IsTouchable());
        Advance(1);
        EXPECT_FALSE(Player->Find("Panel_Guide"));
    }
}

TEST_F(FunctionTest, AHintIsLitByItselfAndByWhatLiesBelowIt) {
    // Lists the lit ids in the order of the loop. 99 has no row in the table and must stay dark
    // without an error.
    const auto lit = [] {
        std::string ids;
        for (const int id : {10, 11, 12, 20, 21, 30, 31, 99})
            if (HintServices::Instance().GetHintStatus(id)) ids += std::to_string(id) + " ";
        return ids;
    };
    Advance(0.4f);
    // 20 and 21 name each other, so the search has to end in spite of the circle. 31 has the same
    // condition as 21 but stays dark because its function 5 is closed, and so does 30 above it.
    EXPECT_EQ(lit(), "20 21 ");
    int changes = 0;
    const auto view = std::make_shared<HintController>(10, nullptr, [&] { ++changes; });
    // The view watches hint 10, which has no condition of its own and can only be lit from below.
    HintServices::Instance().RegisterController(view);
    // Meets the condition of 11, but this hint also waits for word from the server, which
    // NotifyNetworkCheck gives further down.
    Account().ChapterBoxData[1] = 0; // can be claimed
    Advance(0.4f);
    EXPECT_FALSE(view->ShowStatus) << "the server has not answered";
    HintServices::Instance().NotifyNetworkCheck();
    // Opens the function that 31 belongs to, which lights 31 and through it 30.
    Account().CoustomData.OpenFuns.push_back(5);
    Advance(0.4f);
    EXPECT_EQ(lit(), "10 11 20 21 30 31 ");
    EXPECT_TRUE(view->ShowStatus);
    EXPECT_EQ(changes, 2);

    // Another account has none of it.
    PlayerDataServices::ReCreateInstance();
    // The view stays registered while the account is replaced, so it has to go dark by itself and
    // not keep the old account's state.
    HintServices::Instance().RefreshData();
    Advance(0.4f);
    EXPECT_EQ(lit(), "20 21 ");
    EXPECT_FALSE(view->ShowStatus);
}

} // namespace Morvell
