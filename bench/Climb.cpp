// How hard each chapter is for the player who comes to it. On the mornings after evenings that bench_Days has kept he
// fights for chosen chapters, old ones and ones still to come, with more or less strength in their monsters: a line for
// each morning, chapter and strength. Together they say at which power a chapter falls, and what a new BaseHp would do.
//
//     KEEP=folder,folder   evenings of careful players: DAYS=50 KEEP=folder bench_Days --gtest_filter='*Careful'
//     EVENINGS=20,30       which of them (7,15,30,45)      SEEDS=8   battles of each kind on each morning (4)
//     CHAPTERS=21,22       which chapters (his newest)
//     TIMES=0.7,1          so many times the chapter's BaseHp and BaseATK (1)

#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/HeroRules.h"
#include "game/config/rows/ChapterRows.h"
#include "tests/player/EveningFixture.h"
#include "tests/player/Shortcuts.h"
#include "tests/player/Walker.h"

#include <cmath>

namespace Morvell {

class Climb : public EveningTest {
protected:
    /// The tables are read anew when the game starts again.
    static void ChangeStrength(int chapter, double times) {
        auto& row = const_cast<ChapterConfig&>(*BattleServices::Instance().GetChapterConfig(chapter));
        row.BaseHp = static_cast<int>(std::lround(row.BaseHp * times));
        row.BaseATK = static_cast<int>(std::lround(row.BaseATK * times));
    }

    static std::int64_t Power() {
        auto& hero = PropertityServices::Instance().MyHeroBaseData();
        return HeroRules::Strength{hero.ATK().MaxVal, hero.HP().MaxVal}.Power();
    }

    Diary::Battle Fight(int chapter, unsigned seed) {
        Diary diary;
        Walker me(*Player, Temper::Careful, seed, diary);
        me.BackToMain();
        diary = {};
        StartChapter(*Player, chapter);
        me.Fight();
        return diary.Battles.front();
    }
};

TEST_F(Climb, EachChapterFallsAtItsPower) {
    const std::vector<std::string> folders = Words("KEEP", "");
    ASSERT_FALSE(folders.empty()) << "it needs the evenings of bench_Days";
    const int seeds = std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : 4;
    for (const std::string& folder : folders)
        for (const std::string& evening : Words("EVENINGS", "7,15,30,45"))
            for (const std::string& wanted : Words("CHAPTERS", "0"))
                for (const std::string& times : Words("TIMES", "1")) {
                    int won = 0, levels = 0, chapter = 0;
                    std::int64_t power = 0;
                    for (int seed = 1; seed <= seeds; ++seed) {
                        Wake(folder, std::stoi(evening), std::stoi(evening) + 1, seed);
                        chapter = wanted == "0" ? Morvell::Player().UnlockMaxChapterIndex : std::stoi(wanted);
                        power = Power();
                        ChangeStrength(chapter, std::stod(times));
                        const Diary::Battle battle = Fight(chapter, seed);
                        won += battle.IsWon, levels += battle.Level;
                    }
                    fmt::print("evening {:>2}, power {:8}: chapter {:2} x {}: won {:2} of {}, to level {:.1f}\n",
                               evening, power, chapter, times, won, seeds, double(levels) / seeds);
                    std::fflush(stdout);
                }
}

} // namespace Morvell
