/*
 * Checks the 2D physics with small scenes whose results can be worked out by hand. A test puts
 * fixed boxes and circles on a Board, sends balls off, advances in steps of 0.02 s and reads
 * touches, positions and velocities. Touches are those of the latest step, so tests over many
 * steps collect them after each one. Later tests deliver touches to handlers that remove things or
 * end the board itself, and cast rays without any ball.
 */
#include "engine/physics/Physics2D.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <random>

using namespace Engine;

namespace {
constexpr int Wall = 1, Monster = 2, Bottom = 3;
// Turns a layer number into its bit, so masks can be joined with |: Wall gives 2, Monster 4 and
// Bottom 8.
constexpr LayerMask Of(int layer) { return 1u << layer; }
constexpr float Step = 0.02f, Radius = 0.02f;

struct Board : Physics2D {
    BodyId AddBall(Vec2 at, Vec2 velocity) {
        const BodyId ball = AddBody(at);
        // The first mask holds what the ball bounces off, the second what it merely notices on its
        // way through.
        Circle = AddBodyCircle(ball, Radius, {}, Of(Wall) | Of(Monster), Of(Bottom));
        SetVelocity(ball, velocity);
        return ball;
    }
    ColliderId Circle;
    /// Walls around a field from (-3, -7) to (3, 4.5).
    void AddWalls() {
        // Boxes are given by centre and full size, so this one's lower face is at 5 - 0.5 = 4.5.
        // The walls overlap at the corners and leave no gap.
        AddBox({0, 5}, {8, 1}, {.Layer = Wall});
        AddBox({0, -7.5f}, {8, 1}, {.Layer = Wall});
        AddBox({3.5f, -1}, {1, 13}, {.Layer = Wall});
        AddBox({-3.5f, -1}, {1, 13}, {.Layer = Wall});
    }
    int Solids() const {
        return static_cast<int>(std::ranges::count_if(Touches(), [](const Touch& touch) { return !touch.IsTrigger; }));
    }
};

void ExpectNear(Vec2 actual, Vec2 expected) {
    EXPECT_NEAR(actual.x, expected.x, 1e-5);
    EXPECT_NEAR(actual.y, expected.y, 1e-5);
}
} // namespace

TEST(Physics2D, BouncesOffABoxExactlyWhereItTouches) {
    Board board;
    const ColliderId box = board.AddBox({2, 0}, {1, 1}, {.Object = 7, .Layer = Monster});
    const BodyId ball = board.AddBall({1, 0}, {30, 1});
    board.Step(Step);
    ASSERT_EQ(board.Touches().size(), 1u);
    const Touch& touch = board.Touches()[0];
    EXPECT_EQ(touch.Other, box);
    EXPECT_EQ(board.Settings(touch.Other)->Object, 7);
    EXPECT_EQ(touch.Normal, Vec2(-1, 0));
    // The velocity in a touch is the one after the bounce.
    EXPECT_EQ(touch.Velocity, Vec2(-30, 1));
    ExpectNear(touch.Point, {1.5f, 0.016f});
    ExpectNear(board.Position(ball), {1.48f - 0.12f, 0.02f});
}

TEST(Physics2D, ShowsTheWayThroughAStep) {
    Board board;
    board.AddBox({2, 0}, {1, 1}, {.Layer = Monster});
    const BodyId ball = board.AddBall({1, 0}, {30, 0});
    board.Step(Step);
    ExpectNear(board.PositionInStep(ball, 0), {1, 0});
    ExpectNear(board.PositionInStep(ball, 0.5f), {1.3f, 0});
    // The box is reached after 0.016 of 0.02 s, which is 0.8 of the step.
    ExpectNear(board.PositionInStep(ball, 0.8f), {1.48f, 0}); // at the box, not cut short
    ExpectNear(board.PositionInStep(ball, 1), board.Position(ball));
    // A teleport leaves no path behind: any moment of the step now gives the new place.
    board.Teleport(ball, {0, 1});
    ExpectNear(board.PositionInStep(ball, 0.5f), {0, 1});
}

TEST(Physics2D, ReflectsOnceAtTheSeamOfTwoBoxes) {
    for (const float across : {0.f, 5.f, -5.f}) {
        Board board;
        board.AddBox({-0.5f, 1}, {1, 1}, {.Layer = Monster});
        board.AddBox({0.5f, 1}, {1, 1}, {.Layer = Monster});
        // Starts just far enough aside to be at x = 0, the seam, when it arrives after 0.016 s;
        // for across = 5 that is x = -0.08. Two reflections would cancel out, and one off a hidden
        // side would turn x around.
        const BodyId ball = board.AddBall({-across * 0.016f, 0}, {across, 30});
        board.Step(Step);
        EXPECT_EQ(board.Touches().size(), 1u);
        EXPECT_EQ(board.Velocity(ball), Vec2(across, -30));
    }
}

TEST(Physics2D, TurnsBackInACorner) {
    Board board;
    board.AddWalls();
    // Both walls are 0.08 away from the ball's edge, so it meets them at the same moment, after
    // 0.008 s, and both parts of the velocity must turn.
    const BodyId ball = board.AddBall({2.9f, 4.4f}, {10, 10});
    board.Step(Step);
    EXPECT_EQ(board.Touches().size(), 2u);
    EXPECT_EQ(board.Velocity(ball), Vec2(-10, -10));
}

TEST(Physics2D, IsLetOutOfTheColliderThatItStartsIn) {
    Board board;
    board.AddBox({0, 0}, {1, 1}, {.Layer = Monster});
    board.AddCircle({0.2f, 0.2f}, 0.5f, {.Layer = Monster});
    // Begins inside the box and the circle at once. It must leave with its velocity unchanged and
    // without a single solid touch.
    const BodyId ball = board.AddBall({0.1f, 0.1f}, {3, 11});
    int contacts = 0;
    for (int i = 0; i < 50; ++i) board.Step(Step), contacts += board.Solids();
    EXPECT_EQ(contacts, 0);
    EXPECT_EQ(board.Velocity(ball), Vec2(3, 11));
}

TEST(Physics2D, ManyBallsOnRandomBoardsKeepTheirSpeedAndStayInside) {
    // The seed is fixed, so a failure can be repeated.
    std::mt19937 random(5);
    const auto between = [&](float low, float high) { return std::uniform_real_distribution<float>(low, high)(random); };
    for (int round = 0; round < 20; ++round) {
        Board board;
        board.AddWalls();
        for (int column = 0; column < 6; ++column)
            for (int row = 0; row < 7; ++row) {
                const Vec2 centre{static_cast<float>(column) - 2.5f, 4 - static_cast<float>(row)};
                // About half of the cells get a box, a fifth get a circle and the rest stay empty.
                if (between(0, 1) < 0.5f) board.AddBox(centre, {1, 1}, {.Layer = Monster});
                else if (between(0, 1) < 0.4f) board.AddCircle(centre, between(0.2f, 0.5f), {.Layer = Monster});
            }
        std::vector<std::pair<BodyId, float>> balls;
        for (int i = 0; i < 50; ++i) {
            const float angle = between(0, 6.28f), speed = between(5, 27);
            const Vec2 velocity = Vec2(std::cos(angle), std::sin(angle)) * speed;
            // A ball may begin inside an obstacle. Its first speed is kept beside it, since
            // bounces may change the direction but not the length.
            balls.emplace_back(board.AddBall({between(-2.9f, 2.9f), between(-6.9f, 4.4f)}, velocity), glm::length(velocity));
        }
        int mostContacts = 0;
        for (int step = 0; step < 1000; ++step) {
            board.Step(Step);
            mostContacts = std::max(mostContacts, board.Solids());
            for (const auto& [ball, speed] : balls) {
                const Vec2 at = board.Position(ball);
                ASSERT_TRUE(std::abs(at.x) < 3 && at.y > -7 && at.y < 4.5f) << at.x << " " << at.y << " in " << step;
                ASSERT_NEAR(glm::length(board.Velocity(ball)), speed, speed * 1e-6f);
            }
        }
        // With 50 balls this allows fewer than three solid touches per ball on average, even in
        // the busiest step.
        EXPECT_LT(mostContacts, 150);
    }
}

TEST(Physics2D, NoticesATriggerOnceForEachVisit) {
    Board board;
    board.AddBox({0, 5}, {4, 1}, {.Layer = Wall});
    const ColliderId line = board.AddBox({0, 1}, {4, 0.01f}, {.Layer = Bottom, .IsTrigger = true});
    const BodyId ball = board.AddBall({0, 0}, {0, 27});
    std::string seen;
    // At 27 the ball moves 0.54 a step, far more than the line's 0.01, so it has to be noticed
    // along the way. In 16 steps it goes 8.64: up through the line, off the wall at 4.48 and down
    // to 0.32, hence "twt".
    for (int i = 0; i < 16; ++i) {
        board.Step(Step);
        for (const Touch& touch : board.Touches()) seen += touch.IsTrigger ? (touch.Other == line ? 't' : '?') : 'w';
    }
    EXPECT_EQ(seen, "twt");
    EXPECT_EQ(board.Velocity(ball), Vec2(0, -27));
    board.SetKinematic(ball, true);
    board.SetVelocity(ball, {0, 0});
    board.Teleport(ball, {1, 1});
    // Placed on the line and resting there, it is noticed in the first step and not again while it
    // stays.
    for (const std::size_t expected : {1, 0, 0}) {
        board.Step(Step);
        EXPECT_EQ(board.Touches().size(), expected);
    }
}

TEST(Physics2D, EachCircleOfABodyMeetsItsOwnLayers) {
    Board board;
    board.AddBox({1, 0}, {0.5f, 1}, {.Layer = Monster});
    board.AddBox({2, 0}, {0.5f, 1}, {.Layer = Wall});
    const BodyId drill = board.AddBody({0, 0});
    const ColliderId bit = board.AddBodyCircle(drill, 0.1f, {.IsTrigger = true}, 0, Of(Monster));
    // The shell knows nothing of the Monster layer and passes that box, which the bit notices both
    // on the way there and on the way back from the wall.
    const ColliderId shell = board.AddBodyCircle(drill, Radius, {}, Of(Wall), Of(Bottom));
    board.SetVelocity(drill, {20, 0});
    std::vector<ColliderId> selves;
    for (int i = 0; i < 9; ++i) {
        board.Step(Step);
        for (const Touch& touch : board.Touches()) selves.push_back(touch.Self);
    }
    EXPECT_EQ(selves, (std::vector{bit, shell, bit}));
    EXPECT_EQ(board.Velocity(drill), Vec2(-20, 0));
}

TEST(Physics2D, DropsTouchesOfWhatHandlersSwitchOff) {
    Board board;
    const ColliderId monster = board.AddBox({0, 1}, {1, 1}, {.Layer = Monster});
    board.AddBall({-0.2f, 0}, {0, 30});
    // Starts nearer than the first ball, but both reach the box at y = 0.5 within the one step, so
    // two touches wait for delivery.
    board.AddBall({0.2f, 0.1f}, {0, 30});
    board.Step(Step);
    EXPECT_EQ(board.Touches().size(), 2u);
    int handled = 0;
    board.DeliverTouches([&](const Touch& touch) {
        ++handled;
        board.Remove(touch.Other);
        // A new collider must not get the id of the removed one, or the waiting touch would seem
        // to be about the new box.
        EXPECT_FALSE(board.AddBox({0, 9}, {1, 1}, {.Layer = Monster}) == monster);
    });
    EXPECT_EQ(handled, 1);
}

TEST(Physics2D, MayEndFromInsideAHandler) {
    auto board = std::make_unique<Board>();
    board->AddBox({0, 1}, {1, 1}, {.Layer = Monster});
    for (const float x : {-0.2f, 0.2f}) board->AddBall({x, 0}, {0, 30});
    board->Step(Step);
    int handled = 0;
    board->DeliverTouches([&](const Touch&) {
        ++handled;
        // The board is destroyed while it delivers, with a second touch still waiting. Delivery
        // must stop there without using the board again.
        board.reset();
    });
    EXPECT_EQ(handled, 1);
}

TEST(Physics2D, CastsReportTheNearestFirst) {
    Board board;
    const ColliderId far = board.AddBox({0, 8}, {2, 2}, {.Layer = Monster});
    const ColliderId line = board.AddBox({0, 1}, {4, 0.2f}, {.Layer = Bottom, .IsTrigger = true});
    const ColliderId near = board.AddCircle({0, 4}, 1, {.Layer = Monster});
    // Room for two of the three things on the ray: the nearest two must be reported in order of
    // distance, not in the order they were added.
    std::array<RayHit, 2> hits;
    ASSERT_EQ(board.RayCastAll({0, 0}, {0, 0.001f}, 20, ~0u, hits), 2u);
    EXPECT_EQ(hits[0].Collider, line);
    EXPECT_EQ(hits[1].Collider, near);
    // The direction is only 0.001 long, yet distances are in units of the board: the circle around
    // y = 4 with radius 1 begins at 3.
    EXPECT_FLOAT_EQ(hits[1].Distance, 3);
    board.SetEnabled(near, false);
    const std::optional<RayHit> hit = board.RayCast({0, 0}, {0, 5}, 20, Of(Monster));
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->Collider, far);
    EXPECT_EQ(hit->Normal, Vec2(0, -1));
    // The far box begins at y = 7, beyond a ray of length 6.
    EXPECT_FALSE(board.RayCast({0, 0}, {0, 5}, 6, Of(Monster)));
    EXPECT_EQ(board.ClosestPoint(far, {5, 8.5f}), Vec2(1, 8.5f));
}
