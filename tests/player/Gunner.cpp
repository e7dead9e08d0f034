#include "tests/player/Gunner.h"

#include "engine/scene/Camera.h"
#include "engine/ui/UiRoot.h"
#include "game/battle/core/BattleServices.h"
#include "game/creation/turret/ShootBallMapTool.h"

#include <algorithm>

namespace Morvell::Gunner {

using ShootBall::ShootBallMapTool;

std::vector<Vec3> Cubes() {
    std::vector<Vec3> cubes;
    for (const auto& group : ShootBallMapTool::Instance->Carrier->cubeGroupEntities)
        for (const auto& cube : group->CubeEntities)
            if (cube->IsActive && cube->Position().y > 0) cubes.push_back(cube->Position());
    return cubes;
}

void TapWorld(Hand& hand, Vec3 point) {
    hand.TapAt(Camera::Main()->WorldToScreen(point) / UiRoot::Instance().ScreenScale());
}

bool ShootAimed(Hand& hand) {
    const auto obstacleX = [] {
        const auto& obstacle = ShootBallMapTool::Instance->obstacle;
        return obstacle ? obstacle->Position().x : 100;
    };
    const float before = obstacleX();
    hand.Advance(0.1f);
    const float now = obstacleX(), soon = now + (now - before) * 6;
    std::vector<Vec3> cubes = Cubes();
    std::erase_if(cubes, [&](Vec3 cube) {
        constexpr float clear = 1.1f, wayToObstacle = 0.68f;
        const float x = cube.x * wayToObstacle;
        return x > std::min(now, soon) - clear && x < std::max(now, soon) + clear;
    });
    if (cubes.empty()) return false;
    TapWorld(hand, std::ranges::min(cubes, {}, [](Vec3 cube) { return cube.y + std::abs(cube.x) / 10; }));
    return true;
}

void PlayLevel(Hand& hand) {
    const auto hasBullets = [] { return BattleServices::Instance().TurretBulletNumber.Value() > 0; };
    for (int turn = 0; turn < 1000 && hasBullets() && !Cubes().empty(); ++turn)
        if (ShootAimed(hand)) hand.Advance(1.7f);
    hand.UntilShown("Panel_SettleShootBall");
    hand.Advance(0.6f);
}

} // namespace Morvell::Gunner
