// What 300 balls among 30 monsters cost, with their hits, effects and texts. It plays through the tests' fixture.

#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/SkillRows.h"
#include "tests/battle/BattleFixture.h"

#include <chrono>

namespace Morvell {

class Volley : public BattleTest {
protected:
    /// Milliseconds of a fixed step and its frame, without drawing. Of each `plainShare` + 1 balls one has an element.
    double Measure(int plainShare, const std::vector<int>& heroBuffs = {}) {
        constexpr int slime = 100, steps = 500;
        constexpr std::size_t ballCount = 300;
        StartBattle();
        ClearBoard();
        // Fills the cells above the attack row but leaves diagonal gaps where x + y leaves 4 when
        // divided by 12, as at (1, 3) or (8, 8).
        for (const GridPoint pos : MapServices::Instance().BasePosLst)
            if (pos.y > MapServices::AtkRow && (pos.x + pos.y) % 12 != 4) Place(slime, pos, 1e9);
        for (const int id : heroBuffs) MyHero().MyBuffState().AddBuff(id, &MyHero());
        BallServices& balls = BallServices::Instance();
        // The growth of the combo count stands for the number of hits.
        const int comboBefore = MyHero().ComboCount;
        const auto start = std::chrono::steady_clock::now();
        for (int step = 0, shot = 0; step < steps; ++step) {
            // Adds at most 10 balls a step and tops them up to 300 as they vanish. Filling takes
            // at least 30 of the 500 steps, and these count in the average.
            for (int i = 0; i < 10 && balls.CurBattleBall.size() < ballCount; ++i) {
                // With plainShare 2, shots 3, 6 and 9 get a random ball. With 1000000 none does,
                // since at most 500 * 10 = 5000 are shot.
                const int id = ++shot % (plainShare + 1) ? BallServices::NormalBallId : BallServices::GetRandomBallId();
                balls.ShotBall(&MyHero(), MyHero().ShotBallAttack->ShotPoint->Position(), id,
                               {Random::Range(-1.5f, 1.5f), 1});
            }
            Engine->Frame(Time::FixedDelta);
        }
        const std::chrono::duration<double, std::milli> all = std::chrono::steady_clock::now() - start;
        // A mean over all steps, so a single slow step hardly shows in it.
        const double each = all.count() / steps;
        fmt::print("{:.3f} ms a step, with {:.1f} hits\n", each, double(MyHero().ComboCount - comboBefore) / steps);
        return each;
    }
};

TEST_F(Volley, OfPlainBalls) { EXPECT_LT(Measure(1000000), 1); }
TEST_F(Volley, WithEveryThirdOfAnElement) { EXPECT_LT(Measure(2), 1); }
// The same mix of balls as the test before, so the difference in time comes from the hero's buffs.
TEST_F(Volley, WithSkillsThatActAtEveryHit) {
    EXPECT_LT(Measure(2, {201008, 201108, 201405, 201712, 201713, 201307, 211107}), 1);
}
TEST_F(Volley, WithAllCardsOfTheLateChapters) {
    constexpr int oldTricks = 9, deepMagic = 11; // the groups of cards that open from chapter 12 on
    std::vector<int> buffs;
    // Both ends are included: groups 9, 10 and 11. Every card's buff goes to the hero at once,
    // before the clock starts.
    for (const SkillConfig* card : ConfigService::GetAll<SkillConfig>())
        if (card->Group >= oldTricks && card->Group <= deepMagic) buffs.push_back(card->BuffId);
    EXPECT_LT(Measure(2, buffs), 1);
}

} // namespace Morvell
