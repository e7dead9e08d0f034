// How hard the hall's battles are for a hero who has just won the chapter that opens them. SEEDS says how many battles,
// BEHIND by how many chapters he is weaker.

#include "engine/base/Random.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/modes/SideBattleFixture.h"

namespace Morvell {

class SideModes : public SideBattleTest {
protected:
    /// He stands to this chapter as a new hero does to the second, which the careful mostly win.
    static void MakeHeroJustFitFor(int chapterIndex) {
        const ChapterConfig& second = *BattleServices::Instance().GetChapterConfig(2);
        const ChapterConfig& chapter = *BattleServices::Instance().GetChapterConfig(chapterIndex);
        MultiplyHero(double(chapter.BaseHp) / second.BaseHp, double(chapter.BaseATK) / second.BaseATK);
    }

    /// Each battle on a day of its own, so that tries and conditions are new. Gives the share of victories.
    double Measure(int wonChapter, const std::function<void()>& start) {
        const int battles = std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : 12;
        EnterHallAt(wonChapter + 1);
        ServerHelper::TestOpenEvents([] {});
        Player->Advance(1);
        double won = 0;
        for (int seed = 1; seed <= battles; ++seed) {
            EnterHallAgain(24 * 3600);
            Random::Seed(seed);
            start();
            AutoPlayer player = UntilFirstAim();
            MakeHeroJustFitFor(wonChapter - (std::getenv("BEHIND") ? std::atoi(std::getenv("BEHIND")) : 0));
            const bool isWon = player.PlayToTheEnd() == GameStatus::Success;
            fmt::print("seed {:2}: {} at level {:2} in {:3} rounds, health {:.0f}\n", seed, isWon ? "won " : "lost",
                       LevelService::Instance().Level, Battle().RollCount, HeroServices::Instance().MyHero()->CurHP());
            std::fflush(stdout);
            won += isWon;
            player.LeaveResult();
        }
        return won / battles;
    }
    void Start(ActivityType type) { Player->Tap(Entry(type) + "/Btn_Start"); }
};

TEST_F(SideModes, TheEasiestChallenge) {
    const auto start = [&] {
        if (PlayerDataServices::Instance().SelectChallenge != 0)
            Player->Tap(Entry(ActivityType::Challenge) + "/Com_Card0");
        Start(ActivityType::Challenge);
        PressOk();
    };
    EXPECT_GE(Measure(4, start), 0.5);
}
TEST_F(SideModes, TheReel) { EXPECT_GE(Measure(5, [&] { Start(ActivityType::Reel); }), 0.5); }
TEST_F(SideModes, TheCavern) { EXPECT_GE(Measure(6, [&] { Start(ActivityType::Cavern); }), 0.5); }
TEST_F(SideModes, TheFirstFloors) {
    const auto start = [] {
        const PagodaServices& tower = PagodaServices::Instance();
        const Pagoda& floor = *tower.GetViewShowPagodas().at(tower.PassPagodaIndex);
        PagodaServices::StartPagoda(floor.Config->Chapter, floor.Config->ChapterId.front(), {});
    };
    Measure(7, start);
    EXPECT_GE(PagodaServices::Instance().PassPagodaIndex, 3);
}
TEST_F(SideModes, TheChapterThatOpensTheReel) { EXPECT_GE(Measure(5, [&] { StartChapter(*Player, 5); }), 0.3); }

} // namespace Morvell
