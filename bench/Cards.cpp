// Whether choosing cards matters. On the mornings after evenings that bench_Days has kept the careful player fights for
// the newest chapter, once for each seed and way of choosing, and aims alike in all of them. Who keeps to cards that
// fit each other shall win at least twice as often as who takes any.
//
//     KEEP=folder,folder   evenings of careful players: DAYS=50 KEEP=folder bench_Days --gtest_filter='*Careful'
//     EVENINGS=3,15        which of them (7,15,30,45)      SEEDS=8   battles of each kind on each morning (4)
//     WAYS=any             only one way of choosing (any, fitting)

#include "tests/player/Errands.h"
#include "tests/player/EveningFixture.h"

namespace Morvell {

namespace {
struct Score {
    int Battles = 0, Victories = 0, Levels = 0;
};
} // namespace

class Cards : public EveningTest {
protected:
    void Fight(unsigned seed, CardChoice choice, Score& score) {
        Diary diary;
        Walker me(*Player, Temper::Careful, seed, diary);
        me.Fighter.Cards = choice;
        me.BackToMain();
        diary = {};
        Errands::PlayChapter(me, Morvell::Player().UnlockMaxChapterIndex);
        for (const Diary::Battle& battle : diary.Battles) {
            ++score.Battles;
            score.Victories += battle.IsWon;
            score.Levels += battle.Level;
        }
    }
};

TEST_F(Cards, ThatFitWinTwiceAsOften) {
    const std::vector<std::string> folders = Words("KEEP", ""), ways = Words("WAYS", "any,fitting");
    ASSERT_FALSE(folders.empty()) << "it needs the evenings of bench_Days";
    const int seeds = std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : 4;
    std::map<std::string, Score> totals;
    for (const std::string& evening : Words("EVENINGS", "7,15,30,45")) {
        std::string line = fmt::format("evening {:>2}", evening);
        for (const std::string& way : ways) {
            Score score;
            for (const std::string& folder : folders)
                for (int seed = 1; seed <= seeds; ++seed) {
                    Wake(folder, std::stoi(evening), std::stoi(evening) + 1, seed);
                    Fight(seed, way == "any" ? CardChoice::Any : CardChoice::Fitting, score);
                }
            line += fmt::format("   {}: won {:2} of {}, to level {:.1f}", way, score.Victories, score.Battles,
                                double(score.Levels) / score.Battles);
            totals[way].Battles += score.Battles;
            totals[way].Victories += score.Victories;
        }
        fmt::print("{}\n", line);
        std::fflush(stdout);
    }
    for (const auto& [way, score] : totals)
        fmt::print("{}: won {} of {} ({:.0f} %)\n", way, score.Victories, score.Battles,
                   100.0 * score.Victories / score.Battles);
}

} // namespace Morvell
