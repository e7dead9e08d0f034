// The finger on the battle screen, and the line that follows it.

#include "game/battle/aim/IndicatorServices.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "tests/battle/BattleFixture.h"

#include "engine/scene/Camera.h"
#include "engine/scene/Input.h"

#include <glm/geometric.hpp>

namespace Morvell {

// Begins each test in a battle whose board holds a single monster with a million health. Tests
// steer through Finger, as a player would, and read the outcome from Line.
class AimTest : public BattleTest {
protected:
    void SetUp() override {
        StartBattle();
        ClearBoard();
        Slime = Place(100, {3, 7}, 1e6);
    }
    /// At a point of the world.
    void Finger(TouchPhase phase, Vec2 at) {
        Input::PushTouch(phase, Camera::Main()->WorldToScreen(Vec3(at, 0)));
        Player->Advance(2 / 60.f);
    }
    // Despite the name, the tests count on getting the same indicator from every call.
    static DirIndicator& Line() { return IndicatorServices::Instance().CreateMyDirIndicator(); }
    Ref<BallBase> FirstBall() {
        Player->Until("the first ball", [] { return !BallServices::Instance().CurBattleBall.empty(); });
        return BallServices::Instance().CurBattleBall.front();
    }

    Monster* Slime = nullptr;
};

TEST_F(AimTest, TheFirstBallStrikesWhereTheMarkerStood) {
    Finger(TouchPhase::Begin, Slime->Position());
    EXPECT_TRUE(Line().IsShow);
    EXPECT_NEAR(Line().MarkerPosition().y, Slime->Position().y - 0.8f, 0.1f) << "in front of the monster";
    Picture("aim-monster");
    Finger(TouchPhase::Move, {2, -2});
    Picture("aim-wall");
    // Has to be read before the finger lifts, because that hides the line.
    const Vec2 marker = Line().MarkerPosition();
    Finger(TouchPhase::End, {2, -2});
    EXPECT_FALSE(Line().IsShow);
    const Ref<BallBase> ball = FirstBall();
    // A zero HitPoint stands for a ball that has not struck anything yet.
    Player->Until("its bounce", [&] { return ball->HitPoint != Vec3(0); });
    EXPECT_LT(glm::distance(Vec2(ball->HitPoint), marker), 0.05f);
}

TEST_F(AimTest, TheAimEndsWithTheBattle) {
    Finger(TouchPhase::Begin, Slime->Position());
    Battle().EndWith(GameStatus::Success); // a war soul has felled the last boss
    Player->Advance(0.1f);
    EXPECT_FALSE(Line().IsShow);
    // The finger was still down when the battle ended; lifting it now must not shoot.
    Finger(TouchPhase::End, {0, 0});
    EXPECT_EQ(MyHero().CurState, BattleState::Idle);
}

TEST_F(AimTest, AFlatAimIsLiftedToTheBoardsCorner) {
    const MapServices& map = MapServices::Instance();
    Finger(TouchPhase::Begin, {0, 0});
    // Two low points on the right and one on the left. The sign of x picks the side, so the last
    // must give the left corner.
    for (const Vec2 finger : {Vec2(2, -5), Vec2(0.5f, -5.8f), Vec2(-2, -5.5f)}) {
        Finger(TouchPhase::Move, finger);
        EXPECT_LT(glm::distance(Line().MarkerPosition(), Vec2(map.GetSideX(finger.x > 0), map.FloorBommost)), 0.01f);
    }
    Picture("aim-flat");
    // A point 0.4 right of and 0.55 below the centre of a monster in the lowest row. Here the
    // marker has to stay within 0.3 of the finger instead of jumping to the corner.
    const Vec2 edge = Vec2(Place(100, {11, 1})->Position()) + Vec2(0.4f, -0.55f);
    Finger(TouchPhase::Move, edge);
    EXPECT_LT(glm::distance(Line().MarkerPosition(), edge), 0.3f) << "but not off a monster";
}

TEST_F(AimTest, DraggingBelowTheHeroCancelsUntilTheNextTouch) {
    Finger(TouchPhase::Begin, {1, 0});
    Finger(TouchPhase::Move, {1, -6.5f});
    // Back above the hero, but the same touch stays cancelled: no line, and no shot when it lifts.
    Finger(TouchPhase::Move, {1, 0});
    EXPECT_FALSE(Line().IsShow);
    Finger(TouchPhase::End, {1, 0});
    Player->Advance(0.5f);
    EXPECT_EQ(Battle().CurrentFlow, FlowType::PlayerReadyAttack);
    // A new touch aims and shoots as usual.
    Shoot(10);
}

TEST_F(AimTest, AFingerThatWaitsBeginsToAimWithTheNextRound) {
    Shoot(10);
    // The volley is still under way, so the touch shows no line yet. It is held until the round
    // begins, with no second Begin needed.
    Finger(TouchPhase::Begin, {-1, 0});
    EXPECT_FALSE(Line().IsShow);
    Player->Until("the next aim", [] { return Line().IsShow; }, 30);
    EXPECT_TRUE(MyHero().CanAttack());
}

TEST_F(AimTest, AMirroredShotLeavesOnTheOtherSide) {
    constexpr int mirroredShot = 91020;
    MyHero().MyBuffState().AddBuff(mirroredShot, &MyHero());
    Shoot(30);
    // A shot at 30 degrees from the vertical has x = sin 30 = 0.5; mirrored, it is -0.5.
    EXPECT_NEAR(FirstBall()->CurDir.x, -0.5f, 0.01f);
}

TEST_F(AimTest, AFingerThatWaitsCountsWhereItIsWhenTheRoundBegins) {
    // The finger crosses the cancelling height while the balls fly, once upwards and once
    // downwards. Where it ends decides whether the line appears, not where it first touched.
    for (const bool endsAbove : {true, false}) {
        const Vec2 above(-1, 0), below(-1, -7.5f);
        Shoot(10);
        Finger(TouchPhase::Begin, endsAbove ? below : above);
        Finger(TouchPhase::Move, endsAbove ? above : below);
        Player->Until("the next round", [] { return MyHero().CanAttack(); }, 30);
        EXPECT_EQ(Line().IsShow, endsAbove);
        // Lifted below the hero, where no shot is made, so that the next pass can begin with its
        // own Shoot.
        Finger(TouchPhase::End, below);
    }
}

} // namespace Morvell
