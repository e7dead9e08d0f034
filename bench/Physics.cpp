// Steps of the balls' physics on a full board: 42 boxes between four walls.
#include "engine/physics/Physics2D.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <vector>

using namespace Engine;

namespace {
constexpr int Wall = 1, Monster = 2;
// The layers are bit numbers, so this mask is 2 | 4 = 6.
constexpr LayerMask Solid = 1u << Wall | 1u << Monster;

struct Board {
    Physics2D World;
    std::vector<BodyId> Balls;

    explicit Board(int ballCount) {
        // Taken as centre and size, the walls have inner faces at x = -3 and 3, y = -7 and 4.5.
        // LostBalls tests the same limits, so a moved wall needs a change there.
        World.AddBox({0, 5}, {8, 1}, {.Layer = Wall});
        World.AddBox({0, -7.5f}, {8, 1}, {.Layer = Wall});
        World.AddBox({3.5f, -1}, {1, 13}, {.Layer = Wall});
        World.AddBox({-3.5f, -1}, {1, 13}, {.Layer = Wall});
        // Six columns by seven rows: box 41 stands at x = 2.5, y = -2.
        for (int i = 0; i < 42; ++i)
            World.AddBox({static_cast<float>(i % 6) - 2.5f, 4 - static_cast<float>(i / 6)}, {0.9f, 0.9f}, {.Layer = Monster});
        for (int i = 0; i < ballCount; ++i) {
            // Place and direction depend on i alone, so the balls start alike in each run, below
            // the boxes and between the walls. Their speed is 27, which LostBalls expects to last.
            const float angle = 0.1f + static_cast<float>(i) * 2.39996f;
            const BodyId ball = World.AddBody({std::sin(static_cast<float>(i)) * 2.5f, -5});
            World.AddBodyCircle(ball, 0.02f, {}, Solid, 0);
            World.SetVelocity(ball, {std::cos(angle) * 27, std::sin(angle) * 27});
            Balls.push_back(ball);
        }
    }

    int LostBalls() const {
        int lost = 0;
        for (const BodyId ball : Balls) {
            const Vec2 at = World.Position(ball), velocity = World.Velocity(ball);
            const bool isInside = std::abs(at.x) < 3 && at.y > -7 && at.y < 4.5f;
            lost += !isInside || std::abs(std::hypot(velocity.x, velocity.y) - 27) > 1e-4f;
        }
        return lost;
    }
};

void Steps(benchmark::State& state) {
    Board board(static_cast<int>(state.range(0)));
    for (auto _ : state) board.World.Step(0.02f);
    state.counters["lost"] = board.LostBalls();
}
BENCHMARK(Steps)->Arg(60)->Arg(500)->Arg(2000)->Unit(benchmark::kMillisecond);

void MillionSteps(benchmark::State& state) {
    Board board(60);
    for (auto _ : state)
        for (int i = 0; i < 1000000; ++i) board.World.Step(0.02f);
    state.counters["lost"] = board.LostBalls();
}
// One iteration is already a million steps, 20000 simulated seconds, so the library must not
// choose a count of its own.
BENCHMARK(MillionSteps)->Iterations(1)->Unit(benchmark::kSecond);
} // namespace
