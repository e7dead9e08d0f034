// Every window of the game with each of its tabs, in each language, for a player who has much and one who has nothing.

#include "engine/base/Text.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiScroll.h"
#include "game/app/items/ItemData.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/app/root/SampleWindows.h"
#include "game/app/root/WindowViews.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/modes/friends/UIFriendsController.h"
#include "game/net/ServerHelper.h"
#include "game/net/requests/FriendRequests.h"
#include "game/screens/functions/Function.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideStep.h"
#include "game/ui/PopWindowTask.h"
#include "game/ui/dialogs/UITipsController.h"
#include "tests/Readable.h"
#include "tests/roads/EveryWindowFixture.h"
#include "tests/roads/WindowFaults.h"
#include "tests/server/Client.h"

#include <map>

namespace Morvell {

namespace {
// With ONLY unset each view is wanted. Otherwise one of its comma-separated words must occur in
// the view's name, with the same capitals: ONLY=Pause,Settle takes a name that contains "Pause"
// but not one with "pause".
bool IsPictureWanted(const std::string& view) {
    const char* only = std::getenv("ONLY");
    const auto isInName = [&](const std::string& word) { return view.find(word) != std::string::npos; };
    return !only || std::ranges::any_of(SplitText(only, ','), isInName);
}

/// Their rows exist only while they are in view.
void ReadVirtualLists(const UiComponent& around, const std::string& window, std::set<std::string>& faults) {
    // Goes down through the visible components and stops at each virtual list, whose rows are read
    // here by scrolling. An ordinary list is walked like any other component.
    for (int i = 0; i < around.NumChildren(); ++i) {
        const Ref<UiComponent> child = around.GetChildAt(i).As<UiComponent>();
        // The null check comes first: a child that is no component cannot be asked whether it is
        // on screen. A hidden child takes all below it out of the walk.
        if (!child || !child->IsOnScreen()) continue;
        const Ref<UiList> list = child.As<UiList>();
        if (!list || !list->IsVirtual()) {
            ReadVirtualLists(*child, window, faults);
            continue;
        }
        // Keeps long lists from taking too long: of 100 rows only 0 to 39 are tried.
        constexpr int mostRows = 40;
        const Vec2 position = list->Scroll()->Position();
        // A row that has an item now is passed over, as it was read with the view or with an
        // earlier row. Otherwise the list scrolls until the row is in the middle and is read as a
        // whole, so the neighbours that came along need no scrolling of their own.
        for (int row = 0; row < std::min(list->NumItems(), mostRows); ++row)
            if (!list->ItemAt(row)) list->ScrollToMiddle(row), FindFaultsOf(*list, window, faults);
        // The list goes back to where it stood, so that the next view does not begin from a place
        // that only this reading has reached.
        list->Scroll()->SetPosition(position);
    }
}
} // namespace

void EveryWindowTest::Look(const std::string& view, float after) {
    // The screen must settle first, or texts would be judged while they still move. Faults only
    // gather in the set and fail the test in the destructor, so one bad view does not end the
    // road.
    LetRest(after);
    FindWindowFaults(Faults);
    // Notes all windows that are open now, not just the one the view is named after. The check at
    // the end of FitsTheScreen counts on this.
    for (int i = 0; i < static_cast<int>(UiEnum::Count); ++i)
        if (UIServices::Instance().IsWindowOpen(static_cast<UiEnum>(i))) Seen.insert(static_cast<UiEnum>(i));
    if (Draws && IsPictureWanted(view)) Picture(view);
}

// ForEachView brings up one view after the other and calls back for each. The name joins window,
// state and view, so "-many" keeps the pictures of a full friends list apart from those of the
// sample.
void EveryWindowTest::LookThrough(UiEnum window, const std::string& state) {
    const std::string name(NameOf(window));
    ForEachView(window, [&](const std::string& view) {
        Look(name + state + view, 0);
        // Looked up again in each view, and null if the window is not there; then only its lists
        // are left out, for Look has already run.
        const Ref<UiComponent> open = Player->Find(name).As<UiComponent>();
        if (open && !view.ends_with("-end")) ReadVirtualLists(*open, "/" + name, Faults);
    });
}

// Puts each text into one live field and measures it there, which spares opening the window once
// for each row. The path must lead to a text that is on the screen now, as the result is used
// without a check.
void EveryWindowTest::ReadInPlace(const std::string& path, const std::vector<int>& textIds) {
    const Ref<UiText> text = Player->Find(path).As<UiText>();
    const std::string shown = text->Text();
    for (const int id : textIds) {
        text->SetText(LanguageHelper::GetLanguage(id));
        // The fault is not empty here, so cutting off its first character cannot throw.
        if (const std::string fault = FaultOf(*text, path); !fault.empty()) Faults.insert(fault.substr(1));
    }
    // Without this the field would keep the last text tried, and later views would judge that
    // instead of its own.
    text->SetText(shown);
}

// Has to run before the login, while Panel_Login is still there to be tapped. Whatever is opened
// here is closed again, since a mask left behind would lie over the rest of the road.
void EveryWindowTest::SeeLoginAndMasks() {
    UIServices& windows = UIServices::Instance();
    Look("Panel_Login");
    Player->Tap("Panel_Login/Btn_Tip");
    Look("Panel_Login-age");
    Player->Tap("Btn_OK");

    windows.OpenHideMask();
    windows.OpenLoadMask();
    Look("Panel_LoadingMask");
    windows.CloseHideMask();
    windows.CloseLoadMask();
    windows.ShowWaitWebBack(true);
    Look("Panel_WaitWebBack", 2);
    windows.ShowWaitWebBack(false);
    windows.OpenWindow(UiEnum::Panel_BlackMask, UiLayer::High, UiPackageEnum::Login);
    Look("Panel_BlackMask");
    windows.CloseWindow(UiEnum::Panel_BlackMask);
}

/// Each piece of gear has powers of its own.
void EveryWindowTest::SeePowers() {
    // Collects the descriptions of all gear once; both windows below then try the whole collection
    // in a single field.
    std::vector<int> powers;
    for (const EquipConfig* gear : ConfigService::GetAll<EquipConfig>())
        powers.insert(powers.end(), gear->AdditionsDes.begin(), gear->AdditionsDes.end());
    SampleWindows::Open(*Player, UiEnum::Panel_EquipData, Programs / "assets");
    ReadInPlace("Panel_EquipData/List_Skills/0/title", powers);
    SampleWindows::Open(*Player, UiEnum::Panel_EquipAdvance, Programs / "assets");
    Player->Tap("Panel_EquipAdvance/List_Equipment/4"); // merging it wakes one
    ReadInPlace("Panel_EquipAdvance/Text_SkillName", powers);
}

void EveryWindowTest::SeeSampleWindows() {
    for (const UiEnum window : SampleWindows::Named("all")) {
        SCOPED_TRACE(NameOf(window));
        // A window without a sample is passed over here, but a viewer who owns much must still
        // meet it elsewhere on the road, or the last check of FitsTheScreen fails.
        if (!SampleWindows::CanOpen(window)) continue;
        // A sample that throws is noted as a failure and the loop goes on to the next window.
        EXPECT_NO_THROW(SampleWindows::Open(*Player, window, Programs / "assets"));
        LookThrough(window);
    }
    // Leaves the last sample behind; the next part needs Panel_Main with its energy counter and
    // bottom list.
    SampleWindows::Open(*Player, UiEnum::Panel_Home, Programs / "assets");
}

void EveryWindowTest::SeePassingWindows() {
    UIServices& windows = UIServices::Instance();
    const std::vector<ItemData> awards{{GoodsId::Gold, 1200}, {GoodsId::Gem, 30}, {5019, 1, 3}};
    windows.OpenLoad(true);
    Look("Panel_Loading");
    windows.OpenLoad(false);
    // The loading window does not vanish at once, and the next view should not be taken with it
    // still there.
    Player->UntilGone("Panel_Loading");

    PopWindowTask::Create(LanguageHelper::GetLanguage(110007), "").SetAwards(awards).OpenUI();
    Look("Panel_PopItemWindow");
    windows.CloseWindow(UiEnum::Panel_PopItemWindow);

    // The tips below are shown for this counter, so it has to be found before the first of them.
    const Ref<UiComponent> counter = Player->Find("Panel_Main/Energy").As<UiComponent>();
    windows.TipsUI()->ShowTip(awards, counter, false);
    Look("Panel_Tips-awards");
    // Each item is put into the same tip and read at once, without a wait or a picture. Only the
    // last one is still there for the Look that follows.
    for (const ItemConfig* item : ConfigService::GetAll<ItemConfig>()) {
        windows.TipsUI()->ShowTip(*item, counter, false);
        FindFaultsOf(*windows.TipsUI(), "", Faults);
    }
    Look("Panel_Tips-item");
    windows.HideTip();
    windows.ShowNoItem(static_cast<int>(GoodsId::TalentMat));
    // This window is a passing one, so it is looked at after half a second instead of the usual
    // 0.8, and then gets three seconds to finish before the next one opens.
    windows.OpenFlyItem(ConfigService::Get<ItemConfig>(static_cast<int>(GoodsId::Gold)), {375, 800}, 10);
    Look("Panel_FlyItem", 0.5f);
    LetRest(3);

    constexpr int warSouls = 44, openTheGearTab = 101;
    windows.OpenWindow(UiEnum::Panel_FunctionOpen, UiLayer::High, UiPackageEnum::Public, false,
                       WindowAnimationType::None,
                       {FunctionServices::Instance().GetFunction(warSouls), std::function<void()>([] {})});
    Look("Panel_FunctionOpen");
    // One function opens the window, and the names of all functions are then tried in it. This
    // must happen before the wait below, because the window goes away by itself.
    std::vector<int> names;
    for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>()) names.push_back(row->Name);
    ReadInPlace("Panel_FunctionOpen/Txt_Name", names);
    Player->UntilGone("Panel_FunctionOpen");

    // The step is a local to which the guide window gets a reference, so the window has to be
    // closed before this function returns.
    GuideStep step(openTheGearTab);
    windows.OpenWindow(UiEnum::Panel_Guide, UiLayer::High, UiPackageEnum::Public, false, WindowAnimationType::None,
                       {Player->Find("Panel_Main/List_Bottom/1"), Ref<GuideStep>(&step)});
    Look("Panel_Guide", 2);
    windows.CloseWindow(UiEnum::Panel_Guide);
    windows.ResetTouch(); // both count on their callers' locks

    // The story reports its end through this callback, which writes to a local. The loop looks
    // every ten seconds, at most 20 times, so it gives up after about 200 seconds. A failed
    // ASSERT_TRUE leaves only this function, not the whole road.
    bool isTold = false;
    windows.OpenWindow(UiEnum::Panel_Storyline, UiLayer::Middle, UiPackageEnum::Public, false,
                       WindowAnimationType::None, {std::function<void(bool)>([&](bool) { isTold = true; })});
    for (int page = 0; !isTold && page < 20; ++page) Look("Panel_Storyline-" + std::to_string(page), 10);
    ASSERT_TRUE(isTold);
}

/// Friends, gifts, requests, suggestions, and somebody else's profile.
void EveryWindowTest::SeeCompany() {
    constexpr int firstMage = 1001, friends = 7;
    // A second account, logged in beside the player's own, sends him a friend request. Its name of
    // twelve W is a hard case for width, as W is among the widest letters.
    Morvell::Server::Client other(Server.Address(), "482913");
    other.Login("other");
    other.AskWith("updateNick", {{"nick", "WWWWWWWWWWWW"}});
    other.AskWith("applyFriend", {{"friendId", ServerHelper::cacheRoleId}});
    // Asks ids 1001 to 1007 one at a time. Each answer is awaited before the next round, since the
    // callback writes to an isDone that lives only for that round.
    for (int mage = firstMage; mage < firstMage + friends; ++mage) {
        bool isDone = false;
        ServerHelper::applyFriend(mage, [&] { isDone = true; });
        Player->Until("one more friend", [&] { return isDone; });
    }
    UIFriendsController::Open();
    Player->UntilShown("Panel_Friends/List_RoleDatas/0");
    LetRest(1);
    LookThrough(UiEnum::Panel_Friends, "-many");
    Player->Tap("Panel_Friends/List_Type/0");
    Player->Tap("Panel_Friends/List_RoleDatas/1/Com_Header");
    Player->UntilShown("Panel_PlayerInfo");
    Look("Panel_PlayerInfo-other");
    Player->Tap("Panel_PlayerInfo/Btn_Close");
    Player->Tap("Panel_Friends/Btn_Blue");
    Look("Panel_Friends-find");
    Player->Tap("Panel_Friends/Btn_Blue");
    Player->Tap("Panel_Friends/Btn_Red");
    Look("Panel_Friends-delete");
}

TEST_P(EveryWindowTest, FitsTheScreen) {
    const auto [language, height, isEmpty, week] = GetParam();
    // The game that the fixture has started must end first, because the date and the screen height
    // are given to a new one. Week 3 moves the start by 3 * 7 * 24 * 3600 = 1,814,400 seconds.
    EndGame();
    StartTime += week * 7 * 24 * 3600;
    StartGame(750, height);
    LanguageHelper::SetSystemLanguage(language);
    // The login window is already up when the language changes, so its texts have to be set again.
    UIServices::Instance().SetAllText();
    SeeLoginAndMasks();
    (isEmpty ? LogInEmpty : LogInAdvanced)(*Player);
    if (!isEmpty) SeePowers();
    SeeSampleWindows();
    SeePassingWindows();
    if (!isEmpty) SeeCompany();
    SeeChapterBattle();
    SeeHallBattles();
    SeeTower();
    SeeSeasonBattles();
    SeeTurret();
    SeeWorkshop();
    SeeFirstLesson();

    // Only a viewer who owns much is held to this, as the other skips SeePowers and SeeCompany. A
    // new window with a class fails here until some Look finds it open.
    for (int i = 0; i < static_cast<int>(UiEnum::Count) && !isEmpty; ++i)
        if (const auto window = static_cast<UiEnum>(i); UIServices::HasClass(window) && !Seen.contains(window))
            ADD_FAILURE() << NameOf(window) << " was not looked at: give it a sample, or a place on this road";
}

namespace {
/// Portuguese has the longest texts, and the low screen the least room. For pictures there is every viewer.
std::vector<Viewer> Viewers() {
    using enum Language;
    // The short list still has each language, both heights and all four weeks, but only one viewer
    // who owns nothing.
    if (!std::getenv("PICTURES"))
        return {{Portuguese, 1334, false, 0},        {Portuguese, 1624, true, 2},
                {English, 1624, false, 3},           {Korean, 1334, false, 1},
                {ChineseSimplified, 1624, false, 2}, {ChineseTraditional, 1334, false, 3}};
    std::vector<Viewer> all;
    // Five languages, two heights and both kinds of player make 20 viewers. The week moves on by
    // one with each viewer and is shifted by three more for each language: viewers 0 to 3 get
    // weeks 0, 1, 2, 3, and viewers 4 to 7 get 3, 0, 1, 2. So the same height and kind of player
    // meets different weeks.
    for (const Language language : {English, Portuguese, Korean, ChineseSimplified, ChineseTraditional})
        for (const int height : {1334, 1624})
            for (const bool isEmpty : {false, true})
                all.push_back({language, height, isEmpty, static_cast<int>(all.size() + all.size() / 4 * 3) % 4});
    return all;
}

// Gives names like "pt_1334_full". GoogleTest wants them unique and made of letters, digits and
// underscores. The week is not in them, so two viewers must not differ in the week alone.
std::string NameOfViewer(const testing::TestParamInfo<Viewer>& info) {
    using enum Language;
    // A language that is added to the viewers needs a code here too, or at() throws.
    const std::map<Language, const char*> codes{
        {English, "en"}, {Portuguese, "pt"}, {Korean, "ko"}, {ChineseSimplified, "cn"}, {ChineseTraditional, "tw"}};
    const Viewer& viewer = info.param;
    return fmt::format("{}_{}_{}", codes.at(viewer.Language), viewer.Height, viewer.IsEmpty ? "empty" : "full");
}
} // namespace

// GoogleTest finds this through the namespace of Viewer, so it must stay outside the unnamed one.
// The index 0 is a filler that NameOfViewer does not read.
void PrintTo(const Viewer& viewer, std::ostream* out) { *out << NameOfViewer({viewer, 0}); }

INSTANTIATE_TEST_SUITE_P(Screens, EveryWindowTest, testing::ValuesIn(Viewers()), NameOfViewer);

} // namespace Morvell
