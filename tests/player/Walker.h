#pragma once
// How the automatic player gets about outside battles: he closes what pops up, follows tutorials, and finds tabs,
// houses and buttons. What he cannot get past throws an Error that says what is on screen.

#include "game/ui/UIServices.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Diary.h"

namespace Morvell {

enum class Tab { Shop, Gear, Town, Map, Hall };
/// BuildingConfig's FuncType.
enum class TownHouse { Pets = 1001, Talents, WarSouls, Mail = 1006, Farm = 1013, Kennel = 1020 };

class Walker {
public:
    Walker(Engine::Hand& hand, Temper temper, unsigned seed, Morvell::Diary& diary);

    Engine::Hand& Hand;
    Morvell::Diary& Diary;
    const bool IsCareful;

    static bool IsOpen(UiEnum window) { return UIServices::Instance().IsWindowOpen(window); }
    static bool HasFunction(int functionId);

    /// Taps, and closes the rewards that follow.
    void Press(const std::string& path);
    /// The same for what may be missing or take no touches: then false.
    bool TryPress(const std::string& path);
    /// Presses again and again, as long as that changes what he owns.
    void PressWhileItPays(const std::string& path);
    /// Agrees, when a message box asks.
    void Agree();
    int CountOf(const std::string& list) const;

    /// Closes windows and follows tutorials until the main screen is quiet.
    void BackToMain();
    void GoTo(Tab tab);
    /// False when it is still closed.
    bool Enter(TownHouse house);
    /// By a button of the town; false when there is none today.
    bool OpenFromTown(const std::string& button);

    /// Plays the battle that is about to begin, and leaves its result. True when it was won.
    bool Fight();

private:
    bool TryTap(const std::string& path);
    bool CloseReward();
    void CloseRewards();
    bool CloseAnyWindow();

    AutoPlayer _fighter;
};

} // namespace Morvell
