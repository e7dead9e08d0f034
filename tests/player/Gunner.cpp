/*
 * Plays the turret game by looking at the scene and tapping on the screen. PlayLevel() calls the
 * given shot until bullets or cubes run out, then waits for the result; ShootAimed() picks a cube
 * from Cubes() and TapWorld() turns its place into a tap.
 */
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
    constexpr Vec2 edge{10, 10}; // a swaying cube may hang out of the picture
    const UiRoot& root = UiRoot::Instance();
    hand.TapAt(glm::clamp(Camera::Main()->WorldToScreen(point) / root.ScreenScale(), edge, root.Size() - edge));
}

bool ShootAimed(Hand& hand) {
    const auto obstacleX = [] {
        const auto& obstacle = ShootBallMapTool::Instance->obstacle;
        return obstacle ? obstacle->Position().x : 100;
    };
    const float before = obstacleX();
    hand.Advance(0.1f);
    // Looks six steps of 0.1 s ahead: from 0 to 0.5 gives 3.5, so the way from 0.5 to 3.5 counts
    // as covered, with 1.1 to spare on both sides.
    const float now = obstacleX(), soon = now + (now - before) * 6;
    std::vector<Vec3> cubes = Cubes();
    std::erase_if(cubes, [&](Vec3 cube) {
        constexpr float clear = 1.1f, wayToObstacle = 0.68f;
        const float x = cube.x * wayToObstacle;
        return x > std::min(now, soon) - clear && x < std::max(now, soon) + clear;
    });
    if (cubes.empty()) return false;
    // Low cubes come first; ten units to the side weigh as much as one unit of height.
    TapWorld(hand, std::ranges::min(cubes, {}, [](Vec3 cube) { return cube.y + std::abs(cube.x) / 10; }));
    return true;
}

bool PlayLevel(Hand& hand, const std::function<bool(Hand&)>& shoot) {
    const auto hasBullets = [] { return BattleServices::Instance().TurretBulletNumber.Value() > 0; };
    // The limit ends a level in which no shot ever gets free.
    for (int turn = 0; turn < 1000 && hasBullets() && !Cubes().empty(); ++turn)
        if (shoot(hand)) hand.Advance(1.7f);
    const bool isWon = Cubes().empty();
    hand.UntilShown("Panel_SettleShootBall");
    hand.Advance(0.6f);
    return isWon;
}

} // namespace Morvell::Gunner
