// The automatic player's wide run, and how hard the first chapters are. It plays through the tests' fixture, so a logged
// error fails it, and takes their options: --gtest_filter='*Chapter/7' plays one chapter. SEEDS says how many battles.

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

// Plays whole battles and judges them in two ways: Chapter wants at least one victory from a
// strengthened hero in every chapter, and Balance compares the share of victories of an unaided
// one with a target. Both go through PlayOnce, which opens the chapter, fights and leaves the
// result, so that the next battle can follow on the same account. The seeds count from 1 and feed
// both the game's dice and the player.
class Chapters : public BattleTest, public testing::WithParamInterface<int> {
protected:
    struct Play {
        int Chapter = 1;
        Morvell::Temper Temper = Temper::Careless;
        int Speed = 1;
        bool IsStrong = false;
    };
    struct Outcome {
        bool IsWon = false;
        double Minutes = 0;
    };

    static int Seeds(int usual) { return std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : usual; }

    Outcome PlayOnce(const Play& play, int seed) {
        if (!Morvell::Player().IsLoggedIn()) LogIn();
        OpenChapter(*Player, play.Chapter);
        // Seeded after the chapter's screen is open and before the battle starts, so that nothing
        // drawn in between shifts the dice of the battle.
        Random::Seed(seed);
        const double start = Time::Now();
        StartChapter(*Player, play.Chapter);
        AutoPlayer player(*Player, play.Temper, seed);
        // The strong player is there to get through many chapters: he neither pauses to think nor
        // gives up when he could be revived.
        player.ThinkSeconds = play.IsStrong ? 0 : 2;
        player.AcceptsRevival = play.IsStrong;
        // Speed and strength are set once the battle has come to its first aim, and before the
        // player plays on.
        player.UntilAim();
        BattleServices::Instance().ChangeBattleSpeed(play.Speed);
        if (play.IsStrong) MakeHeroFitForChapter();
        const Outcome outcome{player.PlayToTheEnd() == GameStatus::Success, (Time::Now() - start) / 60};
        fmt::print("chapter {:2} seed {:2} speed {}: {} at level {:2} in {:3} rounds, {:.1f} minutes, health {:.0f}\n",
                   play.Chapter, seed, play.Speed, outcome.IsWon ? "won " : "lost", LevelService::Instance().Level,
                   Battle().RollCount, outcome.Minutes, MyHero().CurHP());
        // Only now, as the line above still reads level, rounds and health from the battle.
        player.LeaveResult();
        return outcome;
    }

    /// As a new account plays it; the share of victories.
    double Measure(int chapter, Temper temper) {
        const int battles = Seeds(50);
        // A double, so that the share below is no whole-number division: 40 of 50 gives 0.8.
        double won = 0, minutes = 0;
        for (int seed = 1; seed <= battles; ++seed) {
            // The rest of Play keeps its defaults: speed 1 and a hero who is not strengthened.
            const Outcome outcome = PlayOnce({chapter, temper}, seed);
            won += outcome.IsWon, minutes += outcome.Minutes;
        }
        fmt::print("chapter {}: {} of {} won, {:.1f} minutes each\n", chapter, won, battles, minutes / battles);
        return won / battles;
    }
};

TEST_P(Chapters, Chapter) {
    int won = 0;
    // Four seeds cover both tempers at both speeds: 1 is careful at speed 2, 2 careless at 1, 3
    // careless at 2, and 4 careful at 1.
    for (int seed = 1; seed <= Seeds(4); ++seed)
        won += PlayOnce({GetParam(), seed % 4 < 2 ? Temper::Careful : Temper::Careless, 1 + seed % 2, true}, seed).IsWon;
    EXPECT_GT(won, 0);
}
// The end of the range is left out: chapters 1 to 25.
INSTANTIATE_TEST_SUITE_P(Every, Chapters, testing::Range(1, 26), testing::PrintToStringParamName());

// Its tests name their chapters themselves and have no parameter, so GetParam must not be called
// in them.
class Balance : public Chapters {};
// With 50 battles, 33 to 47 victories pass.
TEST_F(Balance, TheCarelessWinTheFirstChapterEightTimesInTen) { EXPECT_NEAR(Measure(1, Temper::Careless), 0.8, 0.15); }
TEST_F(Balance, TheCarefulWinTheFirst) { EXPECT_GT(Measure(1, Temper::Careful), 0.9); }
TEST_F(Balance, TheCarefulWinTheSecondMostly) { EXPECT_GT(Measure(2, Temper::Careful), 0.6); }
TEST_F(Balance, TheFourthMostlyBeatsTheCarelessWithoutUpgrades) { EXPECT_LT(Measure(4, Temper::Careless), 0.35); }

} // namespace Morvell
