#pragma once
// A player who goes through every window of the game and minds all that he cannot read (WindowFaults.h).
//
// With PICTURES=<folder> he saves what he sees; ONLY=Pause,Settle keeps that to views with these words in their names.

#include "game/app/texts/LanguageHelper.h"
#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"

#include <set>

namespace Morvell {

struct Viewer {
    Morvell::Language Language;
    int Height;   ///< of his screen
    bool IsEmpty; ///< he owns next to nothing
    int Week;     ///< from 0 to 3: each has other seasons and events
};

class EveryWindowTest : public GameTest, public testing::WithParamInterface<Viewer> {
protected:
    ~EveryWindowTest() override {
        for (const std::string& fault : Faults) ADD_FAILURE() << fault;
    }

    // His road; EveryWindowTest.cpp has its beginning, EveryBattleWindow.cpp its battles.
    void SeeLoginAndMasks();
    void SeePowers();
    void SeeSampleWindows();
    void SeePassingWindows();
    void SeeCompany();
    void SeeChapterBattle();
    void SeeHallBattles();
    void SeeTower();
    void SeeSeasonBattles();
    void SeeTurret();
    void SeeWorkshop();
    void SeeFirstLesson();

    /// At the screen as it is after so many seconds.
    void Look(const std::string& view, float after = 0.8f);
    /// At all tabs of an open window, and along all its lists.
    void LookThrough(UiEnum window, const std::string& state = "");
    /// Tries the text of each row in this place.
    void ReadInPlace(const std::string& path, const std::vector<int>& textIds);

    void ShowHall();
    void StartFromHall(ActivityType type);
    AutoPlayer UntilFirstAim();
    void SeePause(const std::string& mode);
    void SeeResult(UiEnum window, const std::string& state, GameStatus status);

    std::set<std::string> Faults; ///< each once: what lies below all windows is seen again and again
    std::set<UiEnum> Seen;
};

} // namespace Morvell
