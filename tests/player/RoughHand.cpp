/*
 * Plays the running game by chance for a given time and collects what goes wrong. Play() repeats
 * one pass: restart or log in if needed, make one Move(), note new errors, and restart from a dead
 * end. Touches go to targets gathered from the tree on screen, weighted by how seldom they were
 * touched and what they led to. Wait() lets game time pass and calls LookAround(), which sets the
 * clocks for dead ends. Tell() comes before the deed, so that the story of a finding holds the
 * move that caused it.
 */
#include "tests/player/RoughHand.h"

#include "engine/base/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/ErrorWatch.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/screens/guides/GuideServices.h"
#include "game/ui/UIServices.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Shortcuts.h"
#include "tests/player/Walker.h"

#include <glm/common.hpp>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>

namespace Morvell {

namespace {
constexpr int SecondsOfDay = 86400;
constexpr int ItemsToldApart = 7;       // the rest of a list is all the same to him
constexpr double DeadEndSeconds = 180; // a ball is taken out after 100 s
constexpr double HomesickAfter = 90;   // seconds without the town or a battle: then he looks for the way back

/// They come and go over any screen, also over one that leads nowhere.
constexpr UiEnum PassingWindows[] = {UiEnum::Panel_PopWindow, UiEnum::Panel_Tips,       UiEnum::Panel_Pause,
                                     UiEnum::Panel_FlyItem,   UiEnum::Panel_DialogTips, UiEnum::Panel_WaitWebBack};
constexpr const char* TypedTexts[] = {"",   "Merlin", "WELCOME", "1",     "100001",
                                      "-5", " ",      "魔法师",  "[b]{0}%s", "999999999999999999999999999999"};

/// The hall's modes lie too deep for chance, so now and then he goes there on purpose and stays a while.
struct Outing {
    ActivityType Mode;
    // Pressed in this order after the mode's start button.
    std::vector<std::string> Steps = {};
};
// One of the six is drawn with equal chance, so the tower and the workshop come up twice as often
// as the other two.
const Outing Outings[] = {
    {ActivityType::Rank},
    {ActivityType::ElementArena},
    {ActivityType::Pagoda},
    {ActivityType::Pagoda, {"Panel_Pagoda/Btn_Enter"}},
    {ActivityType::Create, {"Com_LevelInfo/Btn_Start", "Panel_SelectBattlePet/Btn_Start"}},
    {ActivityType::Create,
     {"Btn_Editor", "Panel_CreateLevel/Text_Find", "Btn_Confirm", "List_Monster/0", "Com_Board/Btn_OK", "Btn_Save",
      "Panel_Create_Challenge/Btn_Challenge"}},
};
// While an outing lasts, the ways out of these windows are mostly left out.
constexpr const char* HallModes[] = {"Panel_RankRoom", "Panel_Pagoda", "Panel_ElementArena", "Panel_Create_Challenge"};

/// The engine is another one after each restart.
Hand Fingers() { return Hand(*Runtime::Current()); }

/// Where there is a display. Each frame would take too long.
void DrawFrame() {
    Runtime::Current()->Draw();
    Graphics::Present();
    if (Canvas::Current()) Canvas::Current()->WaitForDevice(); // as a screen does; or frames pile up in the driver
}

bool WantsTouches(const Ref<UiObject>& object) {
    // An item of a list may have no handler of its own; the list's handler makes it worth a touch.
    const bool isItem = object->Parent().As<UiList>() && !object->Parent().As<UiList>()->OnClickItem.IsEmpty();
    return isItem || object.As<UiButton>() || object.As<UiInput>() || object->IsDraggable ||
           !object->OnClick.IsEmpty() || !object->OnTouchBegin.IsEmpty() || !object->OnTouchEnd.IsEmpty();
}

/// A point where a finger reaches the object. A backdrop is covered in its middle and larger than the screen.
std::optional<Vec2> FreePlaceOn(const Ref<UiObject>& object) {
    UiRoot& root = UiRoot::Instance();
    const Ref<UiComponent> component = object.As<UiComponent>();
    for (const Vec2 share : {Vec2(0.5f, 0.5f), Vec2(0.5f, 0.93f), Vec2(0.1f, 0.2f)}) {
        const Vec2 point = object->LocalToRoot(object->Size() * share);
        // Keeps the finger 5 units inside the screen, since a share of a larger object may lie
        // beyond it.
        const Vec2 place = glm::clamp(point, Vec2(5), root.Size() - Vec2(5));
        const Ref<UiObject> hit = root.ObjectAt(place * root.ScreenScale());
        // A hit on a part inside the object counts as well. Whatever else lies on top means that
        // the place is taken.
        if (hit == object || (hit && component && component->Contains(hit))) return place;
    }
    return {};
}

// Being there is not enough: an object under another window is found but cannot be reached.
bool CanTouch(const char* path) {
    const Ref<UiObject> object = Fingers().Find(path);
    return object && FreePlaceOn(object);
}

// So a window that covers this button means that he is not in town.
bool IsInTown() { return CanTouch("Panel_Home/Btn_Chapter"); }

bool LooksLikeWayOut(std::string_view path) {
    const auto endsWith = [&](std::string_view name) { return path.ends_with(name); };
    return std::ranges::any_of(std::array{"/Btn_Close", "/Btn_Back", "BG"}, endsWith);
}
} // namespace

void RoughHand::CollectTargets(const Ref<UiObject>& object, const std::string& path, std::vector<Target>& targets) {
    // What is hidden or cannot be touched is left out together with its children.
    if (!object->IsVisible() || !object->IsTouchable()) return;
    if (!path.empty() && WantsTouches(object))
        if (const std::optional<Vec2> place = FreePlaceOn(object)) targets.push_back({path, *place, object});
    const Ref<UiComponent> component = object.As<UiComponent>();
    if (!component) return;
    if (const UiScroll* scroll = component->Scroll(); scroll && scroll->TouchEffect && scroll->CanScroll())
        if (const std::optional<Vec2> place = FreePlaceOn(object)) {
            // A swipe covers 45% of the view. Moving the finger up or left brings what comes next,
            // hence the minus for "on". Each direction has a path of its own, so each is
            // remembered apart.
            const Vec2 way = scroll->ViewSize() * 0.45f * (scroll->IsVertical ? Vec2(0, 1) : Vec2(1, 0));
            if (!scroll->IsAtEnd()) targets.push_back({path + " on", *place, object, -way});
            if (scroll->Position() != Vec2(0)) targets.push_back({path + " back", *place, object, way});
        }
    const Ref<UiList> list = object.As<UiList>();
    for (int i = 0; i < component->NumChildren(); ++i) {
        const Ref<UiObject> child = component->GetChildAt(i);
        std::string name = child->Name();
        // Goes by the item, not the child, since a list may hold fewer children than items. Items
        // 0 to 6 keep a name of their own; from 7 on they share one, and with it one memory.
        if (list) name += std::to_string(std::min(list->ChildIndexToItemIndex(i), ItemsToldApart));
        else if (name.empty()) name = path.empty() ? "window" : std::to_string(i);
        CollectTargets(child, path.empty() ? name : path + "/" + name, targets);
    }
}

void RoughHand::Play(double seconds) {
    for (const double end = _played + seconds; _played < end; ++Moves) {
        // Set up first, so that errors during a restart or login are noted with this move.
        const ErrorWatch watch;
        if (Device::IsQuitting()) Restart();
        if (IsBeginner) GuideServices::Instance().ArePlayed = true;
        // An advanced account has chapter 2 open. If it is locked, the account has been wiped, and
        // he needs a new start and a new advanced login.
        const bool hasLostAccount = !IsBeginner && Player().IsLoggedIn() && !LevelService::IsChapterUnlocked(2);
        if (hasLostAccount) Restart();
        // Added in each pass, because a restart brings another engine. It stands before the login,
        // which may already need room for pictures.
        Runtime::Current()->OnFrame.Add(this, "uploads", [](float) {
            if (Pictures::AreWaiting()) DrawFrame(); // the device makes room by what the last frames have shown
        });
        if ((Moves == 0 && !IsBeginner) || hasLostAccount) {
            Hand hand = Fingers();
            LogInAdvanced(hand);
        }
        Move();
        for (const std::string& error : watch.Errors()) Note(error);
        // Two ways to be stuck: the same situation for 180 s, or 270 s without the town or a
        // battle, even if windows keep changing.
        if (_played - _situationSince > DeadEndSeconds || _played - _atHomeLast > HomesickAfter + DeadEndSeconds) {
            // Noted before the restart, while the screen that holds him can still be described.
            Note("no way on from" + _situation, Fingers().Describe());
            Restart();
        }
    }
}

// Does one thing and then waits. The chances are rolled in turn, and a later one counts only if
// those before it have failed, so its real share is smaller than its number. Touching something is
// what remains.
void RoughHand::Move() {
    const bool isFighting = BattleServices::Instance().InBattle();
    // A mood lasts about 100 moves, and the new one may be the same again.
    if (Chance(0.01)) _mood = static_cast<Mood>(_dice() % static_cast<unsigned>(Mood::Count));
    const double absence = _mood == Mood::Absent ? 10 : 1;
    if (EndsTheGame && Chance(0.0015)) {
        Restart();
    } else if (Chance(0.002 * absence)) { // the day changes under his fingers
        ++Days;
        // Comes back in the last ten seconds before midnight UTC. At 86000 s of the day he is away
        // for 390 to 400 s, and the day changes while he plays.
        PutAway(static_cast<float>(SecondsOfDay - Time::UtcSeconds() % SecondsOfDay) - Between(0, 10));
    } else if (Chance(0.006 * absence)) {
        // One absence in ten lasts one to four days, the others up to four hours.
        PutAway(Chance(0.1) ? Between(1, 4) * SecondsOfDay : Between(1, 4 * 3600));
    } else if (EndsTheGame && Chance(0.006)) {
        Tell("back");
        Fingers().PressBack();
    } else if (isFighting && AutoPlayer::CanAim() && Chance(0.85)) {
        Shoot();
    } else if (Chance(0.06) && IsInTown()) {
        GoToHall();
    } else if (Chance(0.05)) {
        const Vec2 place = Anywhere();
        Tell(fmt::format("tap {:.0f} {:.0f}", place.x, place.y));
        Fingers().TapAt(place);
    } else if (Chance(IsInTown() ? 0.4 : 0.08)) { // the town is wider than the screen
        const Vec2 from = Anywhere(), to = Anywhere();
        Tell(fmt::format("drag {:.0f} {:.0f} {:.0f} {:.0f}", from.x, from.y, to.x, to.y));
        Fingers().Drag(from, to, Between(0.05f, 0.5f));
    } else {
        TouchSomething();
    }
    // In haste, four of five pauses are shorter than 0.2 s, so that he touches things still on the
    // move; otherwise about one in three is.
    Wait(Chance(_mood == Mood::Hasty ? 0.8 : 0.3) ? Between(0, 0.2f) : Between(0.3f, 0.9f));
}

// Taps a fixed way into a mode and then stays for 45 s. A step that fails is left out and the next
// is tried, so one list serves for several states of the screen.
void RoughHand::GoToHall() {
    const Outing& outing = Outings[_dice() % std::size(Outings)];
    std::vector<std::string> steps{"Panel_Main/List_Bottom/Btn_Events", Walker::EntryOf(outing.Mode) + "/Btn_Start"};
    steps.insert(steps.end(), outing.Steps.begin(), outing.Steps.end());
    if (IsBeginner && Chance(0.8)) // most of the hall is still closed to him
        steps = {"Panel_Home/Btn_Chapter", fmt::format("Panel_Map/Btn_{}", Player().UnlockMaxChapterIndex - 1),
                 "Panel_Chapter/ListBtn/0"};
    for (const std::string& step : steps) {
        Tell("go on by " + step);
        try {
            Fingers().Tap(step, 1);
        } catch (const Error&) { // it is closed today, not asked this time, or a window came between
        }
        // A step may have led into a text field, such as the name of a new level, which must not
        // stay empty.
        if (UiRoot::Focused()) Input::PushText("Rough");
        Wait(0.4f);
    }
    // Until then TouchSomething() mostly keeps off the hall's close and back buttons.
    _staysUntil = _played + HomesickAfter / 2;
}

// Gathers what can be touched, takes out what would end the play too early, and lets Choose() pick
// from the rest. Then it swipes, holds or taps.
void RoughHand::TouchSomething() {
    std::vector<Target> targets;
    CollectTargets(&UiRoot::Instance(), "", targets);
    const auto leaveOut = [&](std::string_view part) {
        std::erase_if(targets, [&](const Target& one) { return one.Path.find(part) != std::string::npos; });
    };
    if (!Chance(0.05)) leaveOut("/Btn_Pause"); // or he would give up every battle in its first round
    // Wiping the account needs leave to end the game, and even then the button stays in for one
    // move in ten.
    if (!EndsTheGame || !Chance(0.1)) leaveOut("Panel_ClearData/Btn_OK");
    if (_played < _staysUntil && Chance(0.9))
        for (const char* mode : HallModes)
            for (const char* way : {"/Btn_Close", "/Btn_Back"}) leaveOut(std::string(mode) + way);
    // Too long away, he mostly sees only the ways out and the home button. The other three in ten
    // moves leave him free, in case the way out is something else.
    if (_played - _atHomeLast > HomesickAfter && Chance(0.7))
        std::erase_if(targets, [](const Target& one) {
            return !LooksLikeWayOut(one.Path) && one.Path.find("/List_Bottom/Btn_Home") == std::string::npos;
        });
    if (targets.empty()) return;
    // A reference into targets, so the list must not change from here on.
    const Target& target = Choose(targets);
    if (target.Swipe != Vec2(0)) {
        Tell("swipe " + target.Path);
        return Fingers().Drag(target.Place, target.Place + target.Swipe, Between(0.1f, 0.4f));
    }
    if (target.Object->IsDraggable || Chance(0.03)) {
        // Half the time he lets go where he began, which makes it a long press.
        const Vec2 to = Chance(0.5) ? target.Place : Anywhere();
        Tell(fmt::format("hold {} and let go at {:.0f} {:.0f}", target.Path, to.x, to.y));
        return Fingers().Drag(target.Place, to, 0.7f);
    }
    const int taps = Chance(0.2) ? 2 + static_cast<int>(_dice() % 3) : 1;
    // A late answer matters most when he taps again before it is there, so it is more likely with
    // several taps or in haste.
    const bool isServerLate = Chance(taps > 1 || _mood == Mood::Hasty ? 0.12 : 0.01);
    Tell(fmt::format("tap {} x{}{}", target.Path, taps, isServerLate ? ", the server is late" : ""));
    // 0.25 s stays below the second after which the mask comes; 1.3 s goes beyond it.
    if (isServerLate) DelayServer(Chance(0.03) ? 1.3 : 0.25); // the mask comes after a second
    for (int i = 0; i < taps; ++i) {
        if (i > 0) Wait(Between(0.03f, 0.2f));
        // The place was found before the first tap. If a window has opened since, the later taps
        // land on that.
        Fingers().TapAt(target.Place);
    }
    if (UiRoot::Focused()) Input::PushText(TypedTexts[_dice() % std::size(TypedTexts)]);
}

// Falls with the square of the touches: 1 when new, 0.25 after one, 0.0625 after three. Beyond is
// added, so a worn button that leads to new things stays worth a touch.
double RoughHand::Memory::Pull() const { return std::pow(1 + Touches, -2) + Beyond; }

// Draws a target with a chance in proportion to its pull, and gives credit to the one touched
// before for what it has brought up.
const RoughHand::Target& RoughHand::Choose(const std::vector<Target>& targets) {
    constexpr double fading = 0.4; // of what lies a touch further
    std::vector<double> pulls;
    double strongestNew = 0;
    for (const Target& target : targets) {
        Memory& memory = _memories[target.Path];
        pulls.push_back(memory.Pull());
        // What was not on offer at the last choice counts as new and is taken as the work of the
        // last touch.
        const bool isNew = std::exchange(memory.LastOffered, _choices) != _choices - 1;
        if (isNew) strongestNew = std::max(strongestNew, pulls.back());
    }
    ++_choices;
    double& beyond = _memories[_lastTouched].Beyond;
    // Goes halfway to 0.4 of the strongest new pull: from 0, a fresh button of pull 1 makes 0.2,
    // the next time 0.3. If nothing new comes up, it halves. Since pulls contain Beyond, the
    // credit spreads back along a whole way of windows.
    beyond = std::lerp(beyond, fading * strongestNew, 0.5);

    // The pulls are above 0, so even the most worn target can still come up.
    const Target& target = targets[std::discrete_distribution<std::size_t>(pulls.begin(), pulls.end())(_dice)];
    ++_memories[target.Path].Touches;
    _lastTouched = target.Path;
    return target;
}

void RoughHand::Shoot() {
    constexpr double strength = 30;
    // The exchange marks the battle whether or not the chance comes true, so it is rolled once for
    // each battle, at its first shot.
    if (std::exchange(_lastBattleShotIn, Battles) != Battles && Chance(0.6)) { // or he would never see a victory
        Tell("grow strong");
        MultiplyHero(strength, strength);
    }
    const Vec2 size = UiRoot::Instance().Size();
    // The shot goes from the middle of the screen to a place between 25% and 70% of its height.
    const Vec2 to = size * Vec2(Between(0.05f, 0.95f), Between(0.25f, 0.7f));
    Tell(fmt::format("shoot at {:.0f} {:.0f}", to.x, to.y));
    Fingers().Drag(size / 2.f, to, 0.1f);
    Wait(Between(0, 3));
}

void RoughHand::PutAway(float seconds) {
    Tell(fmt::format("away for {:.0f} s", seconds));
    Runtime& runtime = *Runtime::Current();
    runtime.Pause(true);
    // The whole absence passes in one frame while paused, and lasts at least 1 s. The count of
    // seconds played stays as it is, so time away does not look like a dead end.
    runtime.Frame(std::max(seconds, 1.f));
    runtime.Pause(false);
}

void RoughHand::Restart() {
    Tell("restart");
    ++Restarts;
    _restart();
    // Both clocks start anew, or the next pass would find the same dead end and restart again.
    _situationSince = _atHomeLast = _played;
}

void RoughHand::Wait(float seconds) {
    Fingers().Advance(seconds);
    _played += seconds;
    LookAround();
    // Draws when the situation has just changed, and otherwise only during every tenth move.
    if (_situationSince == _played || Moves % 10 == 0) DrawFrame();
}

// Puts the open windows and the state of the battle into one text. As long as it stays the same,
// he has got nowhere.
void RoughHand::LookAround() {
    std::string situation;
    for (int id = 0; id < static_cast<int>(UiEnum::Count); ++id) {
        const auto window = static_cast<UiEnum>(id);
        if (!UIServices::Instance().IsWindowOpen(window)) continue;
        // Passing windows count as reached, too, though they are left out of the situation.
        ++_reached[window];
        if (std::ranges::count(PassingWindows, window) == 0) situation += fmt::format(" {}", NameOf(window));
    }
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    // Round and state belong to it, so a long battle that goes on is not taken for a dead end.
    if (battle) situation += fmt::format(", round {}, {}", battle->RollCount, NameOfBattleState());
    if (battle || IsInTown()) _atHomeLast = _played;
    // The exchange comes first so that it runs at each look. Only the step from no battle into one
    // is counted.
    if (!std::exchange(_wasInBattle, battle != nullptr) && battle) ++Battles;
    if (std::exchange(_situation, situation) != situation) _situationSince = _played;
}

void RoughHand::Tell(const std::string& move) {
    constexpr std::size_t remembered = 10;
    // The time played is put in front, so a story shows how closely the moves followed each other.
    _lastMoves.push_back(fmt::format("{:8.1f} {}\n", _played, move));
    if (PrintsMoves) fmt::print(stderr, "hand {}", _lastMoves.back());
    if (_lastMoves.size() > remembered) _lastMoves.pop_front();
}

void RoughHand::Note(const std::string& finding, const std::string& details) {
    // Only the first story of a finding is kept; the same error later adds nothing.
    if (_findings.contains(finding)) return;
    std::string& story = _findings[finding];
    for (const std::string& move : _lastMoves) story += move;
    story += details;
    if (PrintsMoves) fmt::print(stderr, "FOUND {}\n{}\n", finding, story);
}

// Keeps 1% away from the edges.
Vec2 RoughHand::Anywhere() { return UiRoot::Instance().Size() * Vec2{Between(0.01f, 0.99f), Between(0.01f, 0.99f)}; }

} // namespace Morvell
