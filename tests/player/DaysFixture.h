#pragma once
// The automatic player's days: he comes in the morning, at noon and in the evening, and ends the game in between.

#include "engine/base/Random.h"
#include "tests/net/GameFixture.h"
#include "tests/player/Sitting.h"

namespace Morvell {

class DaysTest : public GameTest {
protected:
    /// Day 1 is the new account's first. What he could not finish fails the test. He stays logged in.
    Diary LiveDay(int day, Temper temper, unsigned seed) {
        constexpr std::int64_t hour = 3600;
        Diary diary;
        for (const int begin : {8, 12, 19}) {
            EndGame();
            StartTime = std::max(StartTime, _firstMidnight + ((day - 1) * 24 + begin) * hour);
            StartGame();
            GuideServices::Instance().ArePlayed = true;
            const unsigned dice = (seed * 1000 + day) * 24 + begin;
            Random::Seed(dice);
            PressStart();
            Player->UntilGone("Panel_Login");
            Walker me(*Player, temper, dice, diary);
            PlaySitting(me);
            for (const std::string& trouble : std::exchange(diary.Troubles, {}))
                ADD_FAILURE() << "day " << day << " at " << begin << ", " << trouble;
        }
        return diary;
    }

private:
    const std::int64_t _firstMidnight = StartTime - StartTime % (24 * 3600);
};

} // namespace Morvell
