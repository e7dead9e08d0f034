// What counts toward tasks, and how their rewards are claimed.

#include "engine/ui/UiList.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/TaskRows.h"
#include "game/net/Request.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/requests/FightRequests.h"
#include "game/net/requests/LoginRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/screens/hints/HintServices.h"
#include "game/ui/BaseUi.h"
#include "tests/activities/TaskFixture.h"

namespace Morvell {

namespace {
// Follows task progress from a report to the server and back at the next login, and claims rewards
// on the way. AddTaskValue adds to a task, CheckTaskMaxValue keeps the highest value and
// GetTaskAward claims; midnight clears the daily tasks and leaves the story and carnival ones.
// Settle stands where the server must have the progress before a login or a jump of the clock;
// some tests leave it out on purpose, to catch a report on its way.
constexpr int DailyHello = 311001, DailyKills = 311003, DailyClaims = 311009;
// One report of kills reaches the daily, the story and the carnival task alike, so their values
// side by side show what a new day clears and what it keeps.
constexpr int StoryKills = 301005, CarnivalKills = 314003;
}

TEST_F(TaskTest, ReportsReachTheTasksThatNameThem) {
    LogIn();
    using enum TaskType;
    constexpr bool add = true, raise = false;
    // The rows build on each other. Twice 60 kills make 120, but a task with a goal of 100 stops
    // there; a raise to 3 after 7 leaves 7; code 2 does not count for 301021 and code 4 does. The
    // last row adds the largest int and must end at the goal of 8000 instead of overflowing.
    const struct {
        bool Adds;
        TaskType Type;
        int Code, Value;
        std::map<int, int> Progress;
    } reports[] = {
        {add, KillMonster, 0, 60, {{DailyKills, 60}, {StoryKills, 60}, {312013, 60}, {CarnivalKills, 60}}},
        {add, KillMonster, 0, 60, {{DailyKills, 100}, {StoryKills, 100}, {301014, 120}, {CarnivalKills, 120}}},
        {add, GetGradeEquip, 2, 1, {{301021, 0}, {301042, 0}}},
        {add, GetGradeEquip, 4, 1, {{301021, 1}, {301042, 0}}},
        {raise, EquipUpgrade, 0, 7, {{301017, 7}}},
        {raise, EquipUpgrade, 0, 3, {{301017, 7}}},
        {raise, AllDressedEquipLevel, 10, 4, {{301019, 4}, {312060, 4}, {301038, 0}}},
        {add, WatchAd, 0, 1, {}},
        {add, KillMonster, 0, 2'147'483'647, {{301037, 8000}}},
    };
    std::map<int, int> expected;
    const auto check = [&] {
        for (const auto& [id, progress] : expected) {
            EXPECT_EQ(Task(id).Value, progress) << id;
            // Tested in both directions: a full task must be Completed, and one short of its goal
            // must not be.
            EXPECT_EQ(Task(id).State == TaskState::Completed, progress == Task(id).GetConfig().Value) << id;
        }
    };
    for (const auto& [adds, type, code, value, progress] : reports) {
        adds ? Tasks().AddTaskValue(type, code, value) : Tasks().CheckTaskMaxValue(type, code, value);
        expected = progress;
        check();
    }
    Settle();
    // From here the values are those the login brings back. CarnivalKills stands at its goal of
    // 300, as the last row filled it too.
    LogInAgain();
    expected = {{DailyKills, 100}, {301017, 7}, {301019, 4}, {301021, 1}, {301042, 0}, {CarnivalKills, 300}};
    check();
}

TEST_F(TaskTest, AFailedClaimCountsNothingAndTheDayBeginsAnewAtMidnight) {
    ExpectError("taskAward: 1");
    LogInAdvanced(*Player);
    Player->Until("the red dot", [] { return HintServices::Instance().GetHintStatus(1020); });
    OpenFromTown("LeftMenu/Btn_Task", "Panel_DailyTask");
    Picture("tasks-day");
    const std::string claim = "Panel_DailyTask/List_Task/0/Btn_MainTask";
    const Ref<BaseUi> window = UIServices::Instance().GetWindow<BaseUi>(UiEnum::Panel_DailyTask);
    EXPECT_TRUE(window->GetGuideTarget({1}) == Player->Find(claim));
    EXPECT_TRUE(window->GetGuideTarget({2}) == Player->Find("Panel_DailyTask/List_Task/0"));
    const int gold = Held(GoodsId::Gold);
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "taskAward", .Code = 1});
    Player->Tap(claim);
    // The refusal must have arrived before the checks. The task stays claimable and DailyClaims at
    // 0, so the second tap can be paid.
    Settle();
    EXPECT_EQ(Task(DailyHello).State, TaskState::Completed);
    EXPECT_EQ(Task(DailyClaims).Value, 0);

    Player->Tap(claim);
    TakeReward();
    EXPECT_EQ(Held(GoodsId::Gold), gold + 500);
    EXPECT_EQ(Task(DailyClaims).Value, 1);
    EXPECT_EQ(Tasks().CheckOutVisableTask(Tasks().DailyTask).back(), DailyHello);

    Player->Tap("Panel_DailyTask/Main");
    Player->Advance(0.3f);
    Picture("tasks-story");
    EXPECT_FALSE(Player->Find("Panel_DailyTask/Text_Time"));
    const std::size_t listed = Tasks().CheckOutVisableTask(Tasks().MainTask).size();
    Player->Tap(claim);
    window->ClosePanel(); // the reply finds no window; a tap might meet the mask of the request
    TakeReward();
    EXPECT_EQ(Tasks().CheckOutVisableTask(Tasks().MainTask).size(), listed + 1) << "its follow-up";

    // DailyHello is full again as soon as the day begins, while the count of claims is back at 0.
    PassDays(1);
    EXPECT_EQ(Task(DailyHello).State, TaskState::Completed);
    EXPECT_EQ(Task(DailyClaims).Value, 0);
    Await([](auto done) { Tasks().GetTaskAward(Task(DailyHello), done); });
    TakeReward();
    OpenFromTown("LeftMenu/Btn_Task", "Panel_DailyTask");
    EXPECT_FALSE(window->GetGuideTarget({1})) << "nothing can be claimed";
}

TEST_F(TaskTest, AClaimAroundMidnightIsPaidOrLapsesWithoutAnError) {
    LogInAdvanced(*Player);
    OpenFromTown("LeftMenu/Btn_Task", "Panel_DailyTask");
    // A claim one second after midnight is still paid if the new day was not asked for. Once
    // acrossDay has been sent, or eight hours later, it lapses. The rows run on consecutive days,
    // as each ends with the change of day.
    const struct {
        const char* When;
        int SecondsAfterMidnight;
        bool HasAskedForNewDay, IsPaid;
    } claims[] = {
        {"the game has not looked at the clock yet", 1, false, true},
        {"the new day is on its way", 1, true, false},
        {"back after a night", 8 * 3600, false, false},
    };
    for (const auto& [when, seconds, hasAsked, isPaid] : claims) {
        SCOPED_TRACE(when);
        // 100 kills fill DailyKills, and Settle makes sure the server knows of them before
        // midnight.
        Tasks().AddTaskValue(TaskType::KillMonster, 0, 100);
        Settle();
        const std::int64_t midnight = TimeHelper::NextRefreshTime();
        TimeHelper::ForgetWebTime(); // as after a pause: the day's check waits
        MoveClockTo(midnight + seconds);
        if (hasAsked) ServerHelper::acrossDay();
        bool wasPaid = false;
        Tasks().GetTaskAward(Task(DailyKills), [&](TaskData&) { wasPaid = true; });
        Settle();
        EXPECT_EQ(wasPaid, isPaid);
        if (wasPaid) TakeReward();
        TimeHelper::GetWebTime();
        Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() > midnight; });
        EXPECT_EQ(Task(DailyKills).State, TaskState::Doing);
        // Even the claim that was paid belongs to the old day and may not show in the new day's
        // count.
        EXPECT_EQ(Task(DailyClaims).Value, 0);
    }
}

TEST_F(TaskTest, ADayThatComesBackIsAsItWasLeft) {
    const auto adverts = [] { return Morvell::Player().Get_ADCount(SaveADType::OffLineFast); };
    const auto watchAdvert = [&] {
        Await([](auto done) { ServerHelper::getEarning(true, true, done); });
        Morvell::Player().Add_ADCount(SaveADType::OffLineFast);
        Settle();
    };
    LogInAdvanced(*Player);
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 20);
    Await([](auto done) { Tasks().GetTaskAward(Task(DailyHello), done); });
    Settle();
    // The wrong clock is 20 days behind. First an advert watched on the wrong day may not count
    // for today; then today's own advert must survive a visit to the wrong day.
    const std::int64_t today = TimeHelper::ClientNowSeconds(), wrong = today - 20 * TimeHelper::OneDayMax;
    MoveClockTo(wrong);
    LogInAgain();
    watchAdvert();
    MoveClockTo(today);
    LogInAgain();
    EXPECT_EQ(adverts(), 0);

    watchAdvert();
    MoveClockTo(wrong);
    LogInAgain();
    MoveClockTo(today); // while the game is open, as a computer's clock that the network puts right
    // On the wrong date the next refresh lies about 19 days before today, so this holds only once
    // the right day is back.
    Player->Until("the day", [&] { return TimeHelper::NextRefreshTime() > today; });
    EXPECT_EQ(Task(DailyHello).State, TaskState::Received);
    EXPECT_EQ(Task(DailyClaims).Value, 1);
    for (const int id : {DailyKills, StoryKills, CarnivalKills}) EXPECT_EQ(Task(id).Value, 20) << id;
    EXPECT_EQ(adverts(), 1);
}

TEST_F(TaskTest, ProgressOfTheOldDayDoesNotCountForTheNewOne) {
    LogIn();
    Settle();
    const std::int64_t midnight = TimeHelper::NextRefreshTime();
    // The answer takes 0.3 seconds, so the 20 kills are reported after the new day was asked for
    // and before it begins. They belong to the old day: gone for DailyKills, kept for StoryKills.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "acrossDay", .Seconds = 0.3});
    MoveClockTo(midnight + 1);
    ServerHelper::acrossDay();
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 20);
    Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() > midnight; });
    Settle();
    LogInAgain();
    EXPECT_EQ(Task(DailyKills).Value, 0);
    EXPECT_EQ(Task(StoryKills).Value, 20);
}

/// The server does uploads and the change of day side by side.
TEST_F(TaskTest, CountersThatTheNewDayOvertakesAreKept) {
    LogIn();
    Settle();
    // The reply is held back instead of being applied at once. It was made before the 20 kills, so
    // applying it later may not set the counters back to what they were then.
    ServerHelper::AcrossDay__RecvData day;
    Await([&](auto done) {
        Request<ServerHelper::AcrossDay__RecvData>("acrossDay", ServerHelper::OnlyRole_SendData(),
                                                   [&day, done](auto& reply) { done(day = reply); });
    });
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 20);
    Player->Advance(0.5f);
    ServerHelper::ApplyDayChange(day);
    for (const int id : {StoryKills, CarnivalKills}) EXPECT_EQ(Task(id).Value, 20) << id;
}

TEST_F(TaskTest, AFailedUploadIsSentAgain) {
    for (const char* error : {"updateTask", "uploadTaskCollect", "updateCarnivalTask"}) ExpectError(error);
    LogIn();
    Settle();
    int failed = 0;
    const auto loseReport = [&] {
        failed = 0;
        NetworkServices::Instance().onRemoteFailed.Add(&Tasks(), "test", [&](const std::string&) { ++failed; });
        // No request is named, so the next three are refused whichever they are: here the three
        // uploads that one report of kills sets off.
        Server.Disturb({.What = Server::Fault::Refuse, .Times = 3, .Code = 1});
        Tasks().AddTaskValue(TaskType::KillMonster, 0, 20);
        Player->Until("three failures", [&] { return failed == 3; });
    };
    loseReport();
    LogInAgain(); // keeps it
    Settle();
    loseReport();
    Settle(); // an answer sends it again
    Settle();
    // The restart drops what the game itself remembers, so 20 + 20 = 40 must come from the server.
    EndGame();
    StartGame();
    LogIn();
    for (const int id : {DailyKills, StoryKills, CarnivalKills}) EXPECT_EQ(Task(id).Value, 40) << id;
}

TEST_F(TaskTest, ProgressOnItsWaySurvivesTheWayBackToTheLogin) {
    LogIn();
    Settle();
    Server.Disturb({.What = Server::Fault::Slow, .Request = "updateTask", .Seconds = 0.5}); // the others wait for it
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 20);
    // Less than the 0.5 seconds the upload takes, so the login overtakes it. The first check would
    // show 0 if older values from the login won, the second 40 if the kept progress were added
    // twice.
    Player->Advance(0.1f);
    LogInAgain();
    for (const int id : {DailyKills, StoryKills, CarnivalKills}) EXPECT_EQ(Task(id).Value, 20) << id;
    Settle();
    LogInAgain();
    for (const int id : {DailyKills, StoryKills, CarnivalKills}) EXPECT_EQ(Task(id).Value, 20) << id;
}

TEST_F(TaskTest, APetThatIsResetIsNoNewPet) {
    LogInAdvanced(*Player);
    Settle();
    const auto countedPets = [] { // by a task that takes them all
        // The shared row is changed in place: code 0 takes any pet, and a goal of 1000 keeps the
        // count from stopping. The task may be Completed already, so it is set back to Doing; the
        // report of 0 adds nothing itself.
        auto& row = const_cast<TaskConfig&>(Task(301029).GetConfig());
        row.Code = 0, row.Value = 1000;
        Task(row.Id).State = TaskState::Doing;
        Tasks().AddTaskValue(TaskType::GetGradePet, 0, 0);
        return Task(row.Id).Value;
    };
    const int before = countedPets();
    const int kind = PetServices::Instance().GetCurPets().at(0)->Config->Id;
    Await([&](auto done) { ServerHelper::TestAddItem({{kind, 1, 4}}, done); });
    EXPECT_EQ(countedPets(), before + 1);
    const std::int64_t pet = PetServices::Instance().AllPetList.back()->Identify();
    // Grading, resetting and decomposing the pet must leave the count at the one pet gained.
    Await([&](auto done) { ServerHelper::Pet::gradePet(pet, done); });
    Await([&](auto done) { ServerHelper::Pet::resetPet(pet, done); });
    Await([&](auto done) { ServerHelper::Pet::decomposePet(pet, done); });
    EXPECT_EQ(countedPets(), before + 1);
}

TEST_F(TaskTest, GloryFillsTheTrackOfTheSevenDays) {
    LogInAdvanced(*Player);
    Tasks().AddTaskValue(TaskType::KillMonster, 0, 100);
    OpenFromTown("LeftMenu/Btn_Activity", "Panel_AwardSevenDay");
    Player->Tap("Panel_AwardSevenDay/ListDay/4");
    EXPECT_EQ(Player->Find("Panel_AwardSevenDay/ListDay").As<UiList>()->SelectedIndex(), 0) << "its day has not come";
    for (const char* glory : {"10", "20"}) {
        // Row 0 both times: the claimed task gives up its place to another, and each claim brings
        // 10 glory.
        Player->Tap("Panel_AwardSevenDay/ListWeek/0/Btn_WeekItemState");
        TakeReward();
        Player->Until("the glory", [&] { return Player->Text("Com_AwardPlan/Com_Glory/Text_Glory") == glory; });
    }
    Player->Advance(1);
    Picture("seven-days");
    // 44.5 + 52.5 * 0.4 = 65.5, give or take 1.
    EXPECT_NEAR(Player->Find("Com_AwardPlan/Pro")->Width(), 44.5 + 52.5 * 20 / 50, 1);
    const int gems = Held(GoodsId::Gem);
    Player->Tap("Com_AwardPlan/List_UpItem/0");
    TakeReward();
    EXPECT_EQ(Held(GoodsId::Gem), gems + 50);
    Player->Tap("Com_AwardPlan/List_UpItem/2");
    Picture("seven-days-egg");
    EXPECT_EQ(Player->Find("Panel_Tips/Com_AwardsList/List_Awards").As<UiList>()->NumItems(), 1)
        << "an egg is one thing, whatever may hatch";
    Player->Tap("Com_AwardPlan/Com_AwartItem_End");
    Player->UntilShown("Panel_EquipData");
    // Seven days on, the window is still open and must close by itself.
    PassDays(7);
    Player->UntilGone("Panel_AwardSevenDay");
}

} // namespace Morvell
