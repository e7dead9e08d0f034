// The windows of the ranked seasons and of the element arena.

#include "engine/ui/UiList.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/net/records/AccountRecords.h"
#include "game/net/requests/HallRequests.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/modes/SeasonsFixture.h"

namespace Morvell {

namespace {
// Tests the season windows without playing battles: Report sends the start and the end of one to
// the server, and the windows then have to show it. The running game took no part in it, so tests
// come back later or wait for the next fetch before they look.
class SeasonWindows : public SeasonsTest {
protected:
    SeasonWindows() { LogInAdvanced(*Player); }
    static int Count(int id) { return Morvell::Player().GetItemNum(id); }

    /// A battle that only the server sees.
    void Report(ActivityType mode, double damage) {
        const ActivityConfig& row = *ActivityServices::Instance().GetActivity(mode).Config;
        bool isOver = false;
        // The end is reported from inside the answer to the start, so the server gets them in this
        // order. The callbacks refer to locals of this function, which is why it has to wait for
        // them before it returns.
        ServerHelper::startChallengeDay(row, R"({"elementPets":[]})", false, [&](int) {
            ServerHelper::EndActivity_Rank report;
            report.configId = row.Id;
            report.damage = damage;
            ServerHelper::endChallengeDay(report, row, [&](auto&&...) { isOver = true; }, {});
        });
        Player->Until("the report", [&] { return isOver; });
    }

    // The window is closed through UIServices and not by a tap, and the wait until it is gone
    // keeps the next tap from meeting it.
    void CloseAward() {
        Player->UntilShown("Panel_Receive");
        Player->Advance(1.5f);
        UIServices::Instance().CloseWindow(UiEnum::Panel_Receive);
        Player->UntilGone("Panel_Receive");
    }
};

TEST_F(SeasonWindows, TheRoomHasItsZonesAndShowsThePlayer) {
    using enum RankGradeType;
    struct Case {
        int Players, Place;
        RankGradeType Grade;
        std::vector<std::pair<std::string, int>> Zones;
    };
    // Places 1 to 15 form the first zone, 16 to 40 the second and the rest the third, so 41
    // players give 15, 25 and 1. T0 has Staying for its last zone where T1 has Falling, and T7 has
    // Staying for its first where T1 has Rising.
    const Case cases[] = {{12, 12, T1, {{"Rising", 12}}},
                          {40, 16, T1, {{"Rising", 15}, {"Staying", 25}}},
                          {41, 41, T1, {{"Rising", 15}, {"Staying", 25}, {"Falling", 1}}},
                          {41, 15, T0, {{"Rising", 15}, {"Staying", 25}, {"Staying", 1}}},
                          {50, 1, T7, {{"Staying", 15}, {"Staying", 25}, {"Falling", 10}}}};
    EnterRoom();
    const std::int64_t me = Morvell::Player().RoleId;
    for (const Case& room : cases) {
        SCOPED_TRACE(room.Place);
        RankRoomMeg_WebData data{.levelId = static_cast<int>(room.Grade)};
        // The others get negative ids made from their places, which keeps them apart from the
        // player, and the scores fall from 899.
        for (int place = 1; place <= room.Players; ++place)
            data.groupInfos.push_back({"", "", place == room.Place ? me : -place, 900 - place, place});
        Morvell::Player().SycnWed_RankInfo(data, {});
        UIServices::Instance().UpdateWindow(UiEnum::Panel_RankRoom);
        Player->Advance(1.5f);
        const auto zones = Player->Find("Panel_RankRoom/ListContent").As<UiList>();
        // The loop below indexes room.Zones by the zones on show, so a different count must stop
        // the test here.
        ASSERT_EQ(zones->NumItems(), std::ssize(room.Zones));
        int before = 0;
        for (int i = 0; i < zones->NumItems(); ++i) {
            const auto zone = zones->GetChildAt(i).As<UiComponent>();
            const Ref<UiList> rows = zone->GetList("ListContent");
            EXPECT_EQ(std::pair(zone->GetText("TextTitle")->Text(), rows->NumItems()), room.Zones[i]);
            // The player's row within this zone. For place 41 it is 40 and then 25, both past the
            // rows of their zones, and 0 in the third zone, after 40 rows.
            if (const int own = room.Place - 1 - before; own >= 0 && own < rows->NumItems()) {
                // A point in the player's row is carried into the outer list's coordinates and
                // must lie within its height: the list has to be scrolled to him.
                const float y = rows->GetChildAt(own)->TransformPoint({0, 50}, zones).y;
                EXPECT_TRUE(y > 0 && y < zones->Size().y) << y;
            }
            before += rows->NumItems();
        }
    }
}

TEST_F(SeasonWindows, TheRoomClosesWhenTheDeviceHasSleptPastTheSeasonsEnd) {
    EnterRoom(); // on a Friday
    // One day on, the season still runs; the three days after it pass its end, and the room has to
    // close by itself.
    Time::PassPaused(TimeHelper::OneDayMax);
    Player->Advance(3);
    EXPECT_TRUE(Player->Find("Panel_RankRoom"));
    Time::PassPaused(3 * TimeHelper::OneDayMax);
    Player->UntilGone("Panel_RankRoom");
}

TEST_F(SeasonWindows, TheWinnerRisesIsPaidOnceAndClaimsHisGrade) {
    constexpr int gem = 1001;
    Report(ActivityType::Rank, 1e9);
    ComeBackAfter(Week);
    // Counted before the room is entered, since the 150 for the season are there once it is open.
    // The grade claimed below adds 100, which makes 250.
    const int gems = Count(gem);
    EnterRoom();
    EXPECT_EQ(Player->Text("Panel_RankGradeAward/TextMeg"), "You finished #1 in Bronze. Well fought!");
    EXPECT_EQ(Player->Text("Panel_RankGradeAward/TextGrade"), "Silver");
    EXPECT_EQ(Count(gem), gems + 150);
    Picture("season-over");
    Player->Tap("Panel_RankGradeAward/Btn_OK");
    Player->Tap("Panel_RankRoom/Btn_RankGradAward");
    Player->Advance(1);
    Picture("grades");
    Player->Tap("Panel_RankGrade/ListContent/5/Btn_RankGet");
    Player->UntilGone("Panel_RankGrade/ListContent/5/Btn_RankGet");
    EXPECT_EQ(Count(gem), gems + 250);

    ComeBackAfter(60);
    EnterRoom();
    EXPECT_FALSE(Player->Find("Panel_RankGradeAward"));
    EXPECT_EQ(Count(gem), gems + 250);
    Player->Tap("Panel_RankRoom/Btn_Help");
    Player->UntilShown("Panel_Describe");
    Player->Advance(1);
    Picture("room-help");
}

TEST_F(SeasonWindows, TheArenasRulesTurnWithTheSeasonUnderThem) {
    // EnterArena would close the rules, so the window is entered directly and they stay open while
    // the season changes.
    EnterFromHall(ActivityType::ElementArena, "Panel_ElementArena"); // on a Friday
    Player->UntilShown("Panel_DialogTips");
    const ElementSeasonConfig* first = ElementArenaServices::Instance().CurSeasonConfig;
    Time::PassPaused(3 * TimeHelper::OneDayMax);
    Player->Until("the new season", [&] { return ElementArenaServices::Instance().CurSeasonConfig != first; });
    Player->Advance(1);
    EXPECT_EQ(Player->Text("Panel_DialogTips/Txt_content"),
              LanguageHelper::GetLanguage(ElementArenaServices::Instance().CurSeasonConfig->Tips));
}

TEST_F(SeasonWindows, TheArenaIsSweptAfterThreeBattlesAndItsCrestsAreSpent) {
    constexpr int ticket = 2056;
    const int element = static_cast<int>(ElementArenaServices::Instance().CurSeasonConfig->Element),
              crest = 1025 + element;
    EnterArena();
    EXPECT_FALSE(Player->Find("Panel_ElementArena/Btn_Sweap"));
    EXPECT_TRUE(Player->Find("Panel_ElementArena/Self/Txt_OnList"));
    Player->Tap("Panel_ElementArena/List_Title/1");
    Player->Tap("Panel_ElementArena/List_Rank/0/Btn_Box");
    Player->Advance(0.5f);
    Picture("arena-group");
    for (int i = 0; i < 3; ++i) Report(ActivityType::ElementArena, 5000);
    // The running game has not seen the reported battles; the new login lets the window offer the
    // sweep.
    ComeBackAfter(60);
    EnterArena();
    Picture("arena-no-tries");

    const int tickets = Count(ticket);
    Player->Tap("Panel_ElementArena/Btn_Sweap");
    Player->Advance(0.5f);
    // Selecting this ends the question for later sweeps, so the second one below goes straight to
    // the award.
    Player->Tap("Panel_DialogTips/Btn_Select");
    Player->Tap("Panel_DialogTips/Btn_OK");
    CloseAward();
    EXPECT_EQ(Count(ticket), tickets - 1);
    Player->Tap("Panel_ElementArena/Btn_Buy");
    Player->UntilGone("Panel_ElementArena/Btn_Buy");
    Player->Tap("Panel_ElementArena/Btn_Sweap"); // he is not asked again
    CloseAward();
    EXPECT_EQ(Count(ticket), tickets - 1);
    // Three battles and two sweeps at 20 crests each make 100.
    EXPECT_EQ(Count(crest), 100);

    Player->Tap("Panel_ElementArena/Btn_Shop");
    Player->Tap("Panel_ElementArenaShop/List_Page/" + std::to_string(element));
    const std::string good = "Panel_ElementArenaShop/List_Content/4/"; // two a season, for 40
    // Two purchases at 40 take the 100 crests down to 20 and use up the season's limit, after
    // which the good shows as sold out.
    for (int i = 0; i < 2; ++i) Player->Tap(good + "Txt_Limit"), CloseAward();
    EXPECT_EQ(Count(crest), 20);
    EXPECT_TRUE(Player->Find(good + "Com_SoldOut"));
    Picture("arena-shop");
    Player->Tap("Panel_ElementArenaShop/Btn_Close");
    Player->Tap("Panel_ElementArena/Btn_Close");
    Player->UntilShown("Panel_Activity");
}

TEST_F(SeasonWindows, TheOpenArenaFetchesItsListsEveryTenMinutes) {
    const auto ownScore = [this] { return Player->Text("Panel_ElementArena/Self/Txt_Score"); };
    const auto waitMinutes = [](int minutes) {
        // Only the timers run here, in steps of Time::FixedDelta, until the minutes are full.
        for (float passed = 0; passed < 60.f * minutes; passed += Time::FixedDelta)
            TimerService::Instance().Update(); // frames would take too long
    };
    EnterArena();
    std::string shown = "0";
    // Nine minutes after a report the old score must still stand, and the tenth brings the new
    // one. The second report shows 700, not the sum of 1000.
    for (const int damage : {300, 700}) {
        Report(ActivityType::ElementArena, damage);
        waitMinutes(9);
        Player->Advance(1);
        EXPECT_EQ(ownScore(), shown);
        waitMinutes(1);
        shown = std::to_string(damage);
        Player->Until("the new lists", [&] { return ownScore() == shown; });
    }
}

TEST_F(SeasonWindows, AnArenaThatIsOpenedAgainAtOnceHasItsLists) {
    EnterArena();
    // An answer takes 0.8 seconds while the windows are reopened 0.1 apart, so an answer to an
    // earlier window can arrive when a later one is open. The last window must still fill its
    // list.
    Server.Disturb({.What = Server::Fault::Slow, .Request = "attendElement", .Seconds = 0.8});
    for (int i = 0; i < 2; ++i) {
        UIServices::Instance().CloseWindow(UiEnum::Panel_ElementArena);
        UIServices::Instance().OpenWindow(UiEnum::Panel_ElementArena, UiLayer::Middle, UiPackageEnum::Activity);
        Player->Advance(0.1f);
    }
    Player->UntilShown("Panel_ElementArena/List_Rank/0");
}

TEST_F(SeasonWindows, AGiftIsChosenPaidAndFollowedByTheNext) {
    const std::string gift = "Panel_ElementArenaGift/List_Gift/0/";
    EnterArena();
    Player->Tap("Panel_ElementArena/Btn_Gift");
    Player->Tap(gift + "TextPrice");
    Player->Advance(0.5f);
    EXPECT_FALSE(Player->Find("Panel_PopWindow")); // nothing is chosen yet
    Player->Tap(gift + "ListContent/1");
    Player->UntilShown("Panel_GiftAwardSelect");
    Player->Advance(0.5f);
    Player->Tap("Panel_GiftAwardSelect/ListContent/2");
    Player->Tap("Panel_GiftAwardSelect/Btn_Common");
    Player->UntilGone("Panel_GiftAwardSelect");
    Player->Tap(gift + "TextPrice");
    PressOk();
    CloseAward();
    EXPECT_EQ(Count(1027), 100);
    // Once the first gift is bought, the next one takes the same row 0.
    EXPECT_EQ(Player->Text(gift + "TextName"), "Bag of crests");
}

TEST_F(SeasonWindows, TurnsBeyondTheTableGrowAsItsLastOne) {
    const ElementArenaServices& arena = ElementArenaServices::Instance();
    EXPECT_NEAR(arena.GetElementTurnAttribute(3).BossAtk.TotalPercent, 0.15, 1e-6);
    EXPECT_EQ(arena.GetElementTurnAttribute(3).BossAtk.TotalFixed, 12);
    // Turn 0 takes the last row just as the turns above the table do.
    for (const int turn : {0, 31, 500}) EXPECT_EQ(arena.GetElementTurnAttribute(turn).Id, 30);
    // Ranks 4 and 10 share one award, 11 has another, and 51 gets none.
    EXPECT_EQ(arena.GetRankAwards(1, 4), arena.GetRankAwards(1, 10));
    EXPECT_NE(arena.GetRankAwards(1, 10), arena.GetRankAwards(1, 11));
    EXPECT_TRUE(arena.GetRankAwards(1, 51).empty());
}
} // namespace

} // namespace Morvell
