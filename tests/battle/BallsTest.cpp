// Balls in flight, their kinds, and the hero's list of them.

#include "game/app/Define.h"
#include "game/app/root/BattleRoads.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/BuffRows.h"
#include "tests/Allocations.h"
#include "tests/battle/BattleFixture.h"

#include <glm/geometric.hpp>

namespace Morvell {

namespace {
constexpr int TargetSlime = 100;
// Health that outlasts these tests, so the board stays as it was set up.
constexpr double Tough = 1e9;
constexpr int PlainBall = BallServices::NormalBallId, FireBall = 1001, LaserBall = 1005, BombBall = 1006,
              SplitBall = 1009;

BallServices& AllBalls() { return BallServices::Instance(); }
// The first ball to land stays in the list until the volley is gathered, so a single entry still
// counts as none in flight.
bool NoBallFlies() { return AllBalls().CurBattleBall.size() == (AllBalls().FirstRecycleBall ? 1u : 0u); }
Vec3 UnderColumn(int x) { return {MapServices::Instance().GetPos({x, 1}).x, -5.18f, 0}; }
} // namespace

TEST_F(BattleTest, AVolleyFliesEvenlyLandsAndIsGathered) {
    StartBattle();
    ClearBoard();
    Place(TargetSlime, {1, 13}, Tough);
    Shoot(25);
    Player->Until("the first ball", [] { return !AllBalls().CurBattleBall.empty(); });
    const Ref<BallBase> ball = AllBalls().CurBattleBall.front();
    // Gets the ball clear of its start before the steps are measured.
    Player->Advance(0.05f);
    for (int frame = 0; frame < 12; ++frame) {
        const Vec3 before = ball->GObj->Position();
        Player->Advance(1 / 60.f);
        // Each frame must cover the same stretch, a sixtieth of the scaled speed.
        EXPECT_NEAR(glm::distance(before, ball->GObj->Position()), ball->Speed * Define::GameScacle / 60, 1e-3f);
    }
    // Four balls give the three gaps compared below.
    Player->Until("the fourth ball", [] { return AllBalls().CurBattleBall.size() == 4; });
    const auto gapBehind = [](int i) {
        return glm::distance(AllBalls().CurBattleBall[i]->Position(), AllBalls().CurBattleBall[i + 1]->Position());
    };
    EXPECT_NEAR(gapBehind(0), gapBehind(1), 1e-3f);
    EXPECT_NEAR(gapBehind(1), gapBehind(2), 1e-3f);
    UntilFlow(FlowType::MoveBall);
    // Copied now, because the balls are gone once the next aim begins.
    const Vec3 landed = AllBalls().FirstRecycleBall->Position();
    EXPECT_NEAR(landed.y, -5.1f, 1e-4f);
    Strip("balls-landing", 6, 0.1f);
    UntilAim();
    EXPECT_FALSE(ball);
    EXPECT_TRUE(AllBalls().CurBattleBall.empty());
    // The hero moves to where the first ball landed, unless CheckSide gives another x for a place
    // too near the side.
    EXPECT_NEAR(MyHero().Position().x, MapServices::Instance().CheckSide(landed.x).value_or(landed.x), 0.2f);
}

TEST_F(BattleTest, PlainFlightTakesNoMemory) {
    StartBattle();
    ClearBoard();
    Place(TargetSlime, {1, 13}, Tough);
    MyHero().ShotBallAttack->CurHaveBall.assign(3, PlainBall);
    Shoot(5);
    UntilFlow(FlowType::WaitBall);
    Player->Advance(0.2f); // the trails have their length
    // Where allocations cannot be counted, the zero below would prove nothing.
    if (!CountAllocations()) GTEST_SKIP();
    Player->Advance(0.1f);
    EXPECT_EQ(Allocations, 0);
}

// A ball that leaves the screen or is taken out as stuck logs an error.
TEST_F(BattleTest, NoBallIsLostOnACrowdedBoard) {
    StartBattle();
    ClearBoard();
    ObstacleService::Instance().LoadObstacle(MapServices::DefaultMapId, {5, 5}, "obstacle");
    // Leaves one cell in eight free above the lowest row. {1, 7} is one of them, as 3 + 7 = 10
    // leaves 2, and half of the balls start there.
    for (const GridPoint pos : MapServices::Instance().BasePosLst)
        if (pos.y > 1 && (pos.x * 3 + pos.y) % 8 != 2 && pos != GridPoint{5, 5}) Place(TargetSlime, pos, Tough);
    Define::GameScacle = 1.5f;
    AllBalls().BallSpeedUp();
    const std::vector<const BallConfig*>& rows = ConfigService::GetAll<BallConfig>();
    for (int i = 0; i < 300; ++i) { // in all directions, from the hero's place and from the free cells
        // Steps of 0.37 radians spread 300 balls over some 17 turns without repeating a direction.
        // The extra 0.01 keeps the first from flying exactly level.
        const float angle = 0.37f * static_cast<float>(i) + 0.01f;
        // Odd numbers start below the columns 1, 3, 5 and so on up to 11, even ones amid the
        // monsters.
        const Vec3 from = i % 2 ? UnderColumn(i % 12) : MapServices::Instance().GetPos({1, 7});
        // Takes the kinds in turn, so each row of the table is used.
        AllBalls().ShotBall(&MyHero(), from, rows[i % rows.size()]->Id, {std::cos(angle), std::sin(angle)});
    }
    Strip("balls-crowd", 3, 0.2f);
    Player->Until("all balls' return", NoBallFlies, 80);
}

TEST_F(BattleTest, RecalledBallsFlyToTheHero) {
    StartBattle();
    ClearBoard();
    Place(TargetSlime, {1, 13}, Tough);
    std::vector<int>& volley = MyHero().ShotBallAttack->CurHaveBall;
    // Replaced by one ball of each configured kind, so the recall is tried on all of them.
    volley.clear();
    for (const BallConfig* row : ConfigService::GetAll<BallConfig>()) volley.push_back(row->Id);
    Shoot(38);
    Player->Advance(1.2f);
    Strip("balls-kinds", 3, 0.3f);
    AllBalls().ForceRecycleAllBall();
    Strip("balls-recall", 3, 0.1f);
    // Allows the recall one second; balls left to fly on their own could take far longer.
    Player->Until("the recall", NoBallFlies, 1);
    EXPECT_TRUE(UntilAim());
    EXPECT_FALSE(AllBalls().InForceRecycle);
}

TEST_F(BattleTest, TheLastKillsRecallDoesNotReachTheNextVolley) {
    StartBattle();
    Shoot(0);
    Player->Until("the first ball", [] { return !AllBalls().CurBattleBall.empty(); });
    AllBalls().RecycleAllBallToFirstBall();
    AllBalls().RecycleAllBall();
    // Gives a recall left over from the first call time to show itself before the flag is read.
    Player->Advance(1.1f);
    EXPECT_FALSE(AllBalls().InForceRecycle);
}

TEST_F(BattleTest, EachKindOfBallHitsInItsWay) {
    StartBattle();
    ClearBoard();
    // The third is both the farthest and the weakest, and it is the one the missile is expected to
    // seek out.
    Monster* column[] = {Place(TargetSlime, {5, 3}, 1e5), Place(TargetSlime, {5, 5}, 1e5),
                         Place(TargetSlime, {5, 9}, 9e4)};
    // Shoots one ball from below the column and returns what each monster lost. The monsters are
    // not renewed between calls, so health is compared before and after instead of with a fixed
    // number.
    const auto damageOf = [&](int id, Vec2 dir) {
        std::vector<double> damage;
        for (Monster* monster : column) damage.push_back(monster->CurHP());
        MyHero().Propertity().ResetLimit(); // no crit
        AllBalls().ShotBall(&MyHero(), UnderColumn(5), id, dir);
        Player->Until("the ball's end", NoBallFlies);
        for (int i = 0; i < 3; ++i) damage[i] -= column[i]->CurHP();
        return damage;
    };
    const std::vector<double> plain = damageOf(PlainBall, {0, 1});
    const double hit = plain[0];
    EXPECT_GT(hit, 0);
    EXPECT_EQ(plain, (std::vector{hit, 0., 0.}));
    // A tenth of a plain hit, with a tolerance of 1 for rounding.
    EXPECT_NEAR(damageOf(BallServices::FirstShadowBallId, {0, 1})[0], hit / 10, 1);
    // The drill passes through all three, and each is hit once on the way up and once on the way
    // down.
    EXPECT_EQ(damageOf(BallServices::DrillBallId, {0, 1}), std::vector(3, 2 * hit)) << "up, and down again";
    EXPECT_EQ(damageOf(BallServices::MissileBallId, {0, 0}), (std::vector{0., 0., 3 * hit}));
    ExpectError("未知球77");
    // An id without a row is reported and then flies as a plain ball.
    EXPECT_EQ(damageOf(77, {0, 1}), plain);

    const Ref<BallBase> tired = AllBalls().ShotBall(&MyHero(), UnderColumn(5), PlainBall, {0, 1});
    // Set straight to the limit, which saves playing out all the collisions; the ball must then
    // head home.
    tired->CurHitCount = BallServices::MaxCollisionCount;
    Player->Until("its flight home", [&] { return tired->ForceFly; }, 1);

    ClearBoard();
    const Ref<BallBase> missile = AllBalls().ShotBall(&MyHero(), UnderColumn(5), BallServices::MissileBallId, {0, 1});
    Player->Advance(0.05f);
    EXPECT_FALSE(missile) << "it has nobody to seek";
}

TEST_F(BattleTest, SkillsEditTheListOfBalls) {
    StartBattle();
    Hero* hero = &MyHero();
    std::vector<int>& list = hero->ShotBallAttack->CurHaveBall;
    list = {PlainBall, PlainBall};
    for (const int id : {BombBall, LaserBall, SplitBall}) BallServices::AddBall(hero, id, 1);
    // The place depends on the kind, not on the order of adding: the split ball goes to the front,
    // laser and bomb behind the plain ones.
    EXPECT_EQ(list, (std::vector{SplitBall, PlainBall, PlainBall, LaserBall, BombBall}));
    BallServices::ChangeBall(hero, FireBall, 1);
    // Asks for two where there is one; the missing one is passed over.
    BallServices::RemoveBall(hero, SplitBall, 2);
    BallServices::LevelUpBall(hero, ElementType::Laser);
    // Levelling up swaps the id for the LevelUp of its row and keeps its place.
    EXPECT_EQ(list, (std::vector{PlainBall, FireBall, ConfigService::Get<BallConfig>(LaserBall)->LevelUp, BombBall}));
    list = {BombBall, BombBall};
    BallServices::AddBall(list, FireBall, 1);
    // The new ball goes before the last bomb, not before both.
    EXPECT_EQ(list, (std::vector{BombBall, FireBall, BombBall}));
}

TEST_F(BattleTest, APauseHoldsEveryKindOfBallAndChangesNothing) {
    StartBattle();
    ClearBoard();
    Monster* drilled = Place(TargetSlime, {5, 3}, Tough);
    AllBalls().ShotBall(&MyHero(), UnderColumn(5), BallServices::DrillBallId, {0, 1});
    for (const int id : {PlainBall, FireBall, BallServices::MissileBallId})
        AllBalls().ShotBall(&MyHero(), UnderColumn(11), id, {-0.1f, 1});
    AllBalls().ShotBall(&MyHero(), MapServices::Instance().GetPos({1, 13}), PlainBall, {0.1f, 1})->TryFly();
    // Pauses at the delicate moment, with the drill inside the monster and its first damage
    // already done.
    Player->Until("the drill inside", [&] { return drilled->CurHP() < Tough; });
    const double hp = drilled->CurHP();
    const auto places = [] {
        std::vector<Vec3> all;
        for (const BallBase* ball : AllBalls().CurBattleBall) all.push_back(ball->Position());
        return all;
    };
    BattleRoads::GamePause();
    const std::vector<Vec3> before = places();
    Player->Advance(5);
    // The drill, the three from column 11 and the one from the upper cell.
    EXPECT_EQ(before.size(), 5u);
    // Compared exactly: five seconds of pause may not shift a ball at all.
    EXPECT_TRUE(places() == before);
    BattleRoads::GameResume();
    Player->Advance(0.05f);
    EXPECT_EQ(drilled->CurHP(), hp) << "the drill has entered it only once";
    Player->Until("all balls' return", NoBallFlies, 20);
}

} // namespace Morvell
