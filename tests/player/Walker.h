#pragma once
// How the automatic player gets about outside battles: he closes what pops up, follows tutorials, and finds tabs,
// houses and buttons. What he cannot get past throws an Error that says what is on screen.

#include "game/ui/UIServices.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Diary.h"

namespace Morvell {

enum class Tab { Shop, Gear, Town, Map, Hall };
/// BuildingConfig's FuncType.
enum class TownHouse {
    Pets = 1001, Talents, WarSouls, Games, Well, Mail, Friends, Farm = 1013, Library, Kennel = 1020
};
enum class ActivityType;

class Walker {
public:
    Walker(Engine::Hand& hand, Temper temper, unsigned seed, Morvell::Diary& diary);

    Engine::Hand& Hand;
    Morvell::Diary& Diary;
    const bool IsCareful;
    AutoPlayer Fighter; ///< plays his battles

    static bool IsOpen(UiEnum window) { return UIServices::Instance().IsWindowOpen(window); }
    static bool HasFunction(int functionId);

    /// Taps, and closes the rewards that follow.
    void Press(const std::string& path);
    /// The same for what may be missing or take no touches: then false.
    bool TryPress(const std::string& path);
    /// Presses what must change his belongings, and waits for that.
    void PressForGain(const std::string& path);
    /// Waits until the diary has more changes than these.
    void AwaitGain(const std::string& cause, int changes);
    /// Presses again and again, as long as that changes what he owns.
    void PressWhileItPays(const std::string& path);
    /// Agrees, when a message box asks.
    void Agree();
    /// Takes any of the things, when he is offered a choice.
    void Choose();
    /// Waits for the window of rewards, and closes it.
    void TakeReward();
    int CountOf(const std::string& list) const;
    /// From 0 to below `count`, by his own dice.
    int Roll(int count) { return static_cast<int>(_dice() % count); }

    /// Closes windows and follows tutorials until the main screen is quiet.
    void BackToMain();
    void GoTo(Tab tab);
    /// False when it is still closed.
    bool Enter(TownHouse house);
    /// Presses an activity's start in the hall; false when it is closed.
    bool Enter(ActivityType type);
    /// The path of an activity's entry in the hall.
    static std::string EntryOf(ActivityType type);
    /// By a button of the town; false when there is none today.
    bool OpenFromTown(const std::string& button);

    /// Plays the battle that is about to begin, and leaves its result. True when it was won.
    bool Fight();
    /// The same, but its result stays on screen.
    bool FightToTheResult();
    /// For one that comes late; `Press` closes those that come at once.
    void CloseRewards();

private:
    bool TryTap(const std::string& path);
    bool CloseReward();
    bool CloseAnyWindow();

    std::mt19937 _dice;
};

} // namespace Morvell
