/*
 * Moves a scripted player between the game's screens by tapping elements by their paths and
 * letting time pass after taps. Press closes reward windows before and after its tap, and
 * CloseRewards also recounts the belongings in the diary, which is how the methods that wait for a
 * gain notice it. BackToMain clears the screen until it is quiet, GoTo builds on that, and the
 * ways into houses and activities build on GoTo. Battles pass through FightToTheResult, also those
 * that BackToMain runs into. Closing rewards, returning and changing tabs give up after a limit
 * and throw a description of the screen.
 */
#include "tests/player/Walker.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/ui/UiList.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/home/Building.h"
#include "game/screens/home/HomeScene.h"
#include "game/screens/home/Houses.h"
#include "game/screens/home/UIHomeController.h"
#include "game/ui/BaseUi.h"

#include <algorithm>

namespace Morvell {

namespace {
using enum UiEnum;
constexpr int HallFunction = 11;
constexpr float Glance = 0.35f;
constexpr Vec2 EmptySpot{30, 1300}; ///< on the lowest screen, too

/// What belongs to the main screen, or goes by itself.
bool NeedsNoClosing(UiEnum window) {
    // CloseAnyWindow says true while a window outside this list is open, so a lasting one missing
    // here would keep BackToMain busy until it throws.
    constexpr UiEnum windows[] = {Panel_Main,     Panel_Home,   Panel_Map,     Panel_Equip, Panel_Shop,
                                  Panel_Activity, Panel_ResBar, Panel_FlyItem, Panel_Tips};
    return std::ranges::count(windows, window) > 0;
}

/// Functions let pop-ups go first, and these may wait for another tab.
bool IsFunctionAboutToOpen() {
    // A function held back by a waiting window does not count, or BackToMain would wait for it
    // until it throws.
    return FunctionServices::Instance().IsFunctionOpening() && !UIServices::Instance().HaveWaitUI();
}
} // namespace

Walker::Walker(Engine::Hand& hand, Temper temper, unsigned seed, Morvell::Diary& diary)
    : Hand(hand), Diary(diary), IsCareful(temper == Temper::Careful), Fighter(hand, temper, seed), _dice(seed) {
    Fighter.AcceptsRevival = Fighter.CallsSouls = IsCareful;
}

bool Walker::HasFunction(int functionId) { return FunctionServices::Instance().IsFunctionOpen(functionId); }

bool Walker::TryTap(const std::string& path) {
    if (!Hand.Find(path)) return false;
    // What is there but cannot be tapped makes Tap throw; here that is an answer, so that callers
    // can try their next button.
    try {
        Hand.Tap(path, 0);
        return true;
    } catch (const Error&) {
        return false;
    }
}

void Walker::Press(const std::string& path) {
    CloseRewards();
    Hand.Tap(path, 10);
    Hand.Advance(Glance);
    CloseRewards();
}

bool Walker::TryPress(const std::string& path) {
    CloseRewards();
    if (!TryTap(path)) return false;
    Hand.Advance(Glance);
    CloseRewards();
    return true;
}

void Walker::PressForGain(const std::string& path) {
    CloseRewards();
    // Taken after CloseRewards, which recounts: otherwise an earlier gain would pass for the
    // effect of this press.
    const int before = Diary.Changes();
    Hand.Tap(path, 10);
    AwaitGain(path, before);
}

void Walker::AwaitGain(const std::string& cause, int changes) {
    // The recount comes first in each look, for Changes would stand still without it.
    Hand.Until("the gain of " + cause, [&] { return Diary.CountBelongings(), Diary.Changes() != changes; });
    Hand.Advance(Glance);
    CloseRewards();
}

void Walker::PressWhileItPays(const std::string& path) {
    constexpr int most = 100;
    // A gain has to show within the glance that TryPress waits; a later one ends the loop as a
    // press without effect.
    for (int presses = 0; presses < most; ++presses)
        if (const int before = Diary.Changes(); !TryPress(path) || Diary.Changes() == before) return;
    throw Error("\"" + path + "\" pays without end");
}

void Walker::Agree() {
    if (IsOpen(Panel_PopWindow)) Press("Panel_PopWindow/Btn_OK");
}

void Walker::Choose() {
    if (!IsOpen(Panel_GiftAwardSelect)) return;
    const std::string things = "Panel_GiftAwardSelect/ListContent";
    // With three things the roll gives 0, 1 or 2. The list must not be empty, since Roll divides
    // by its count.
    Press(things + "/" + std::to_string(Roll(CountOf(things))));
    Press("Panel_GiftAwardSelect/Btn_Common");
}

void Walker::TakeReward() {
    Hand.UntilShown("Panel_Receive");
    CloseRewards();
}

int Walker::CountOf(const std::string& list) const {
    // Something missing or of another kind counts as 0, so loops over its cells do not start.
    const Ref<UiList> found = Hand.Find(list).As<UiList>();
    return found ? found->NumItems() : 0;
}

bool Walker::CloseReward() {
    for (const UiEnum window : {Panel_GradeUp, Panel_Receive, Panel_OpenShopBox, Panel_EquipAdvResult,
                                Panel_EquipsAdvResult, Panel_PetAdvResult, Panel_PetsAdvResult, Panel_PopGift}) {
        if (!IsOpen(window)) continue;
        const std::string name(NameOf(window));
        if (TryTap(name + "/Btn_BoxJump") || TryTap(name + "/Btn_Close")) return true;
    }
    // Without one of these two, which close by a tap on an empty spot, true means to look again
    // later, and false that no reward is open.
    if (!IsOpen(Panel_Receive) && !IsOpen(Panel_OpenShopBox)) {
        return IsOpen(Panel_GradeUp) || IsOpen(Panel_EquipAdvResult) || IsOpen(Panel_EquipsAdvResult) ||
               IsOpen(Panel_PetAdvResult) || IsOpen(Panel_PetsAdvResult) ||
               IsOpen(Panel_PopGift); // its button is still to appear, or to listen
    }
    Hand.TapAt(EmptySpot);
    return true;
}

void Walker::CloseRewards() {
    constexpr int patience = 200;
    for (int looks = 0; CloseReward(); ++looks) {
        if (looks > patience) throw Error("a reward does not close\n" + Hand.Describe());
        Hand.Advance(Glance);
    }
    // Runs even when no reward was open, so a gain that comes without a window is noticed too.
    Diary.CountBelongings();
}

bool Walker::CloseAnyWindow() {
    std::vector<Ref<BaseUi>> windows;
    UIServices::Instance().GetAllOpenedWindow(windows);
    std::erase_if(windows, [](const Ref<BaseUi>& window) { return NeedsNoClosing(window->UiEnum); });
    // The buttons form the outer loop: a Btn_Close in a later window goes before a Btn_Cancel in
    // the first.
    for (const char* button : {"/Btn_Close", "/Btn_Cancel", "/Btn_NO", "/Btn_Back"})
        for (const Ref<BaseUi>& window : windows)
            if (TryTap(std::string(NameOf(window->UiEnum)) + button)) return true;
    // Reached when none of the buttons above could be tapped, so a message box is agreed to just
    // where it cannot be declined.
    if (IsOpen(Panel_PopWindow)) TryTap("Panel_PopWindow/Btn_OK");
    else if (IsOpen(Panel_Storyline)) Hand.TapAt(EmptySpot);
    return !windows.empty();
}

void Walker::BackToMain() {
    constexpr int patience = 400, quietLooks = 2;
    // Two quiet looks are asked for, because another window may open after the first.
    for (int looks = 0, quiet = 0; quiet < quietLooks; ++looks) {
        if (looks > patience) throw Error("there is no way back to the main screen\n" + Hand.Describe());
        Hand.Advance(Glance);
        bool isBusy = true;
        if (BattleServices::Instance().InBattle()) Fight(); // a tutorial has led him there
        else if (TryTap("Panel_Guide/Arrow") || CloseReward()) continue;
        else if (GuideServices::Instance().CurrentGuide()) TryTap("Panel_Storyline");
        else isBusy = CloseAnyWindow() || IsFunctionAboutToOpen() || !IsOpen(Panel_Main);
        quiet = isBusy ? 0 : quiet + 1;
    }
    Diary.CountBelongings();
}

void Walker::GoTo(Tab tab) {
    // In the order of Tab, whose number also names the button: Tab::Town is 2, so Panel_Home and
    // List_Bottom/2.
    constexpr UiEnum pages[] = {Panel_Shop, Panel_Equip, Panel_Home, Panel_Map, Panel_Activity};
    constexpr int mostTries = 5; // a tutorial or an offer may come in between
    const int index = static_cast<int>(tab);
    BackToMain();
    for (int tries = 0; !IsOpen(pages[index]); ++tries) {
        if (tries == mostTries) throw Error("the tab " + std::to_string(index) + " does not open\n" + Hand.Describe());
        Press("Panel_Main/List_Bottom/" + std::to_string(index));
        BackToMain();
    }
}

bool Walker::Enter(TownHouse house) {
    GoTo(Tab::Town);
    const auto town = UIServices::Instance().GetOpeningWindow<UIHomeController>(Panel_Home);
    const auto& building = *town->Scene->GetBuildingByFunction(static_cast<int>(house));
    if (Houses::IsLocked(building.Config)) return false;
    // The house has to be scrolled into view before it is pressed, and the wait below lets the
    // scrolling run.
    StartRoutine(town, town->GuideScroll(static_cast<int>(house)));
    Hand.Advance(0.6f);
    Press("Panel_Home/Buildings/" + building.Build->Name() + "/Area");
    Hand.Advance(Glance);
    return true;
}

std::string Walker::EntryOf(ActivityType type) {
    ActivityServices& hall = ActivityServices::Instance();
    const auto listed = hall.GetAllActivitys();
    // Entries are found by address, and their place in the list is the cell number, so it is
    // looked up for each visit.
    const auto place = std::ranges::find(listed, &hall.GetActivity(type)) - listed.begin();
    return "Panel_Activity/List_Activity/" + std::to_string(place);
}

bool Walker::Enter(ActivityType type) {
    if (!HasFunction(HallFunction) || !ActivityServices::Instance().GetActivity(type).ActivityCanUse()) return false;
    GoTo(Tab::Hall);
    const std::string entry = EntryOf(type);
    if (type == ActivityType::Challenge && Player().SelectChallenge != 0) Press(entry + "/Com_Card0");
    Press(entry + "/Btn_Start");
    Agree();
    Hand.Advance(1);
    for (const char* news : {"Panel_RankGradeAward/Btn_OK", "Panel_DialogTips/Btn_Close"}) TryPress(news);
    return true;
}

bool Walker::OpenFromTown(const std::string& button) {
    GoTo(Tab::Town);
    if (!Hand.Find("Panel_Home/" + button)) return false;
    Press("Panel_Home/" + button);
    Hand.Advance(Glance);
    return true;
}

bool Walker::FightToTheResult() {
    Hand.Until("the battle", [] { return BattleServices::Instance().InBattle(); });
    Diary.CountBelongings();
    auto& hero = PropertityServices::Instance().MyHeroBaseData();
    const double attack = hero.ATK().MaxVal, life = hero.HP().MaxVal; // before the battle's skills raise them
    const double began = Time::Now();
    const bool isWon = Fighter.PlayToTheEnd() == GameStatus::Success;
    const LevelService& levels = LevelService::Instance();
    const BattleServices& battle = BattleServices::Instance();
    // Read while the result is still open; Fight has it left afterwards.
    const double damage = battle.OnBattleData.HarmValue_ToBoss;
    LogInfo("player: chapter {} {} at level {} in {} rounds, with attack {:.0f} and life {:.0f}; boss took {:.0f}",
            levels.ChapterConfig->Index, isWon ? "won" : "lost", levels.Level, battle.RollCount(), attack, life, damage);
    Diary.Battles.push_back({isWon, levels.Level, battle.RollCount(), Time::Now() - began, damage,
                             DropService::Instance().TurnplateAwardGlod});
    if (Fighter.SoulsCalled > 0) Diary.Modes.insert("souls");
    return isWon;
}

bool Walker::Fight() {
    const bool isWon = FightToTheResult();
    Fighter.LeaveResult();
    Hand.Advance(Glance);
    CloseRewards();
    return isWon;
}

} // namespace Morvell
