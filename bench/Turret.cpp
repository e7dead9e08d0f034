// A step of the turret game's largest map while its cubes are shot down. Outside the game there is no world to step.

#include "bench/Frames.h"
#include "engine/scene/SceneWorld.h"
#include "game/app/settings/GameConfigService.h"
#include "tests/creation/TurretFixture.h"

namespace Morvell {
namespace {

TEST_F(TurretTest, StepsTheLargestMap) {
    constexpr int shots = 8, stepsAShot = 50;
    constexpr double mostAStep = 0.5; // milliseconds of CPU
    LogInAdvanced(*Player);
    EXPECT_FALSE(MapTool::Instance);
    Begin();
    Map().CreateMap(GameConfigService::Instance().ShootMap().ShootMapDatas.back());
    fmt::print("{} cubes\n", Cubes().size());
    double longest = 0, sum = 0;
    for (int shot = 0; shot < shots; ++shot) {
        const Vec3 gun = HeroServices::Instance().MyTurret->GunPos();
        if (!Cubes().empty())
            BallServices::Instance().CreateBullet(Turret::BulletId, gun, glm::normalize(Cubes().back() - gun));
        for (int step = 0; step < stepsAShot; ++step) {
            const double start = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
            SceneWorld::RunFixedStep();
            const double taken = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - start;
            longest = std::max(longest, taken);
            if (taken > mostAStep) fmt::print("shot {}, step {}: {:.3f} ms\n", shot, step, taken);
            sum += taken;
        }
    }
    fmt::print("a step: {:.3f} ms, the longest {:.3f} ms\n", sum / (shots * stepsAShot), longest);
    EXPECT_LT(sum / (shots * stepsAShot), mostAStep);
}

} // namespace
} // namespace Morvell
