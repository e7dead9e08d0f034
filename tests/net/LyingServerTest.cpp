// A server that names what the tables lack, or less than it should: the player still gets in, and out of every battle.

#include "engine/ui/UiButton.h"
#include "engine/ui/UiRoot.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/app/root/SampleWindows.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/net/requests/LoginRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/net/FalseReplies.h"
#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Shortcuts.h"

#include <algorithm>

using namespace Morvell;

namespace {

// One way of lying. Tell gets a member together with its key and changes it in place, or leaves it
// alone if the lie does not concern it. Name marks failures and pictures.
struct Lie {
    const char* Name;
    void (*Tell)(Json& member, const std::string& name);
};

// Goes by spelling and case: "chapterId" is an id, "paid" is not. "Ids" is for lists, whose
// numbers are judged by the name of their list.
bool IsId(const std::string& name) {
    return name == "id" || name.ends_with("Id") || name.ends_with("ID") || name.ends_with("Ids");
}

// Each lie checks the type of a member first, because TellOfAll offers it everything in the reply.
const Lie Lies[] = {
    {"NoLists", [](Json& member, const std::string&) { if (member.is_array()) member.clear(); }},
    {"ShortLists", [](Json& member, const std::string&) {
         // [7, 8, 9] becomes [7]; a list of one or none stays as it is.
         if (member.is_array() && member.size() > 1) member = Json::array({member[0]});
     }},
    {"NoRecords", [](Json& member, const std::string&) { if (member.is_structured()) member = nullptr; }},
    {"UnknownIds", [](Json& member, const std::string& name) { if (IsId(name) && member.is_number()) member = 987654; }},
    {"NoIds", [](Json& member, const std::string& name) { if (IsId(name) && member.is_number()) member = 0; }},
    {"NoNumbers", [](Json& member, const std::string&) { if (member.is_number()) member = 0; }},
};

/// But for who the player is.
void TellOfAll(const Lie& lie, Json& json, const std::string& name = "") {
    // Left alone with all that is in them, or the player would come back as somebody else.
    if (name == "tokenId" || name == "roleId") return;
    // The reply's root has no name and is kept; only what it contains is falsified. The lie is
    // told before going deeper, so a member turned into null or an empty list ends the descent
    // there.
    if (!name.empty()) lie.Tell(json, name);
    if (!json.is_structured()) return;
    // Elements of a list go by the list's name: under UnknownIds {"petIds": [3, 4]} becomes
    // [987654, 987654].
    for (auto& [key, member] : json.items()) TellOfAll(lie, member, json.is_object() ? key : name);
}

// A login is recognised by its mapData; other replies pass unchanged. Each call sets a new
// transport that sends directly, so lies do not pile up.
void ChangeLogins(std::function<void(Json& login)> change) {
    Falsify([change = std::move(change)](Json& data) {
        if (data.is_object() && data.contains("mapData")) change(data);
    });
}

class LyingServerTest : public GameTest {
protected:
    // Uses PressStart instead of LogIn, whose SkipFirstBattle would write to the player's record
    // and so mend what the lie has done to it.
    void ComeBack() {
        GameController::BackToLogin();
        PressStart();
        Player->UntilShown("Panel_Home");
        Player->UntilGone("Panel_Login");
    }
    void TapAllChallenges() {
        UIServices::Instance().ClearWaitUI();
        UIServices::Instance().CloseAllWindow();
        UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
        Player->Advance(1);
        const auto listed = ActivityServices::Instance().GetAllActivitys();
        // If the lie has removed the activity from the list, the index is the list's size, no card
        // is found under it and nothing is tapped.
        const auto entry = std::ranges::find(listed, &ActivityServices::Instance().GetActivity(ActivityType::Challenge));
        for (int card = 0; card < 3; ++card) {
            const std::string path = fmt::format("Panel_Activity/List_Activity/{}/Com_Card{}", entry - listed.begin(), card);
            if (Player->Find(path)) Player->Tap(path), Player->Advance(1);
        }
    }
    /// A day begins of which the server tells this.
    void BeginDay(std::function<void(Json& day)> change) {
        // The answer to a new day has nextRefreshTime but no mapData, which keeps logins out.
        Falsify([change = std::move(change)](Json& data) {
            if (data.is_object() && data.contains("nextRefreshTime") && !data.contains("mapData")) change(data);
        });
        ServerHelper::acrossDay();
        Player->Advance(1);
    }
    /// Whatever takes a tap in the window, as long as it stays open.
    void TapAllIn(UiEnum window) {
        UIServices& windows = UIServices::Instance();
        std::vector<Vec2> places;
        // Gathered before the first tap, since a tap may rebuild the window's contents.
        CollectPlaces(windows.GetWindow<BaseUi>(window)->ContentPane(), places);
        for (const Vec2 place : places) {
            Player->TapAt(place);
            Player->Advance(0.3f);
            // The tap led into a battle or a loading screen, so the window is gone. Coming back
            // through the login gives the caller a known state.
            if (BattleServices::Instance().InBattle() || windows.IsWindowOpen(UiEnum::Panel_Loading)) return ComeBack();
            if (!windows.IsWindowOpen(window)) return;
            // Whatever the tap opened would cover the places still to come.
            windows.CloseAllWindowExceptSelf(window);
        }
    }
    // Walks the tree from the outside in. Hidden or untouchable objects are skipped with all their
    // children, and Btn_Close so that the window stays open.
    static void CollectPlaces(const Ref<UiComponent>& around, std::vector<Vec2>& places) {
        for (int i = 0; i < around->NumChildren(); ++i) {
            const Ref<UiObject> child = around->GetChildAt(i);
            if (!child->IsVisible() || !child->IsTouchable() || child->Name() == "Btn_Close") continue;
            const Vec2 middle = child->LocalToRoot(child->Size() * 0.5f);
            const bool takesTaps = child.As<UiButton>() || !child->OnClick.IsEmpty();
            // ObjectAt wants screen pixels, hence the scale, while the stored place stays in root
            // units. A child that is covered or cut off at its middle is not hit itself and is
            // left out.
            if (takesTaps && UiRoot::Instance().ObjectAt(middle * UiRoot::Instance().ScreenScale()) == child)
                places.push_back(middle);
            if (const Ref<UiComponent> inner = child.As<UiComponent>()) CollectPlaces(inner, places);
        }
    }
    void FightARoundAndLeave() {
        StartChapter(*Player, 1);
        AutoPlayer player(*Player, Temper::Careless, 1);
        // A failed ASSERT leaves only this helper; the calling test goes on.
        ASSERT_TRUE(player.UntilAim());
        ASSERT_TRUE(player.PlayRound());
        GameController::GamePause();
        Player->Tap("Panel_Pause/Btn_Home");
        PressOk();
        Player->UntilShown("Panel_Home");
        // The next login must not begin while the way home is still loading.
        Player->UntilGone("Panel_Loading");
    }
};
} // namespace

TEST_F(LyingServerTest, HeGetsInAndOutOfABattle) {
    ExpectError(""); // whatever the game says of it
    // Done while the server is still honest, so that each lie meets an advanced player.
    LogInAdvanced(*Player);
    for (const Lie& lie : Lies) {
        SCOPED_TRACE(lie.Name);
        // The transport keeps this function beyond the loop's turn. It refers to an element of
        // Lies, which is static and still there then.
        ChangeLogins([&](Json& login) { TellOfAll(lie, login); });
        ComeBack();
        TapAllChallenges();
        Picture(std::string("hall-") + lie.Name);
        FightARoundAndLeave();
    }
}

TEST_F(LyingServerTest, HeGetsThroughABattleAndIntoTheNextDay) {
    ExpectError(""); // whatever the game says of it
    LogInAdvanced(*Player);
    for (const Lie& lie : Lies) {
        SCOPED_TRACE(lie.Name);
        Falsify([&](Json& data) {
            // Logins stay true here; the lie falls on battles, their results and the new day.
            if (!data.contains("mapData")) TellOfAll(lie, data);
        });
        for (const GameStatus end : {GameStatus::Success, GameStatus::Failure}) {
            StartChapter(*Player, 1);
            AutoPlayer player(*Player, Temper::Careless, 1);
            ASSERT_TRUE(player.UntilAim());
            BattleServices::Instance().CurrentBattle->EndWith(end);
            // The battle is over, so no aim may come any more; the same AutoPlayer then leaves the
            // result.
            ASSERT_FALSE(player.UntilAim());
            player.LeaveResult();
        }
        ServerHelper::acrossDay();
        Player->Advance(2);
        TapAllChallenges();
        for (const MainMenuType page : {MainMenuType::Shop, MainMenuType::Home}) {
            UIMainController::ShowMainPanel(true, page);
            Player->Advance(1);
            Picture(fmt::format("day-{}-{}", lie.Name, static_cast<int>(page)));
        }
        // An honest login clears away what this lie has left in the game before the next one
        // starts.
        ComeBack();
    }
}

/// The server keeps this text without looking at it. Without it everybody seems to be new.
TEST_F(LyingServerTest, WhoseRecordIsTornIsNotTaughtToAimAgain) {
    LogInAdvanced(*Player);
    ChangeLogins([](Json& login) { login["data"] = ""; });
    // Waiting for Panel_Home is the whole check: a player taken for new would be led into the
    // first battle instead.
    ComeBack();
}

TEST_F(LyingServerTest, WhoCannotPayForTheLessonIsLetIn) {
    ExpectError("startFight: 105");
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "startFight", .Code = 105});
    // The account is new and PressStart does not skip the first battle, so startFight is really
    // asked for and refused.
    PressStart();
    Player->UntilShown("Panel_Home");
    Player->UntilGone("Panel_Login");
}

/// They were opened with rows that the tables have.
TEST_F(LyingServerTest, WindowsThatAreOpenOutlastAFalseNewDay) {
    ExpectError(""); // whatever the game says of it
    LogInAdvanced(*Player);
    for (const UiEnum window : SampleWindows::Named("Panel_SignIn,Panel_RankRoom,Panel_ElementArenaPetConfig")) {
        for (const Lie& lie : Lies) {
            // Opened anew for each lie, as the taps may have closed the window or led back through
            // the login.
            SampleWindows::Open(*Player, window, Programs / "assets");
            BeginDay([&](Json& day) { TellOfAll(lie, day); });
            TapAllIn(window);
            // A day without changes replaces the lying transport and gives the game true data
            // before the next window opens.
            BeginDay([](Json&) {});
        }
    }
}
