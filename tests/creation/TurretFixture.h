#pragma once
// The advanced player in the turret game, and a hand that aims.

#include "engine/scene/Camera.h"
#include "engine/ui/UiRoot.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/creation/MiniGameService.h"
#include "game/creation/turret/ShootBallMapTool.h"
#include "game/creation/turret/Turret.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

class TurretTest : public GameTest {
protected:
    using MapTool = ShootBall::ShootBallMapTool;
    static MapTool& Map() { return *MapTool::Instance; }
    static BattleServices& Run() { return BattleServices::Instance(); }
    static int Bullets() { return Run().TurretBulletNumber.Value(); }
    static int Tries() { return MiniGameService::Instance().GetData<ShootBallData>()->HaveJoinCount; }

    void OpenList() {
        UIServices::Instance().OpenWindow(UiEnum::Panel_MiniGame, UiLayer::Low, UiPackageEnum::MiniGame);
        Player->Advance(0.6f);
    }
    void Begin() {
        OpenList();
        if (Draws) Player->Advance(2); // what has flown in is gone
        Picture("list");
        Player->Tap("Panel_MiniGame/Btn_Start");
        Player->UntilShown("Panel_ShootBall");
        Player->Advance(1.5f);
    }
    /// Those that are still on the carrier.
    static std::vector<Vec3> Cubes() {
        std::vector<Vec3> cubes;
        for (const auto& group : Map().Carrier->cubeGroupEntities)
            for (const auto& cube : group->CubeEntities)
                if (cube->IsActive && cube->Position().y > 0) cubes.push_back(cube->Position());
        return cubes;
    }
    void TapWorld(Vec3 point) {
        Player->TapAt(Camera::Main()->WorldToScreen(point) / UiRoot::Instance().ScreenScale());
    }
    /// At the lowest cube that the obstacle will not cover; false when there is none.
    bool ShootAimed() {
        const auto obstacleX = [] { return Map().obstacle ? Map().obstacle->Position().x : 100; };
        const float before = obstacleX();
        Player->Advance(0.1f);
        const float now = obstacleX(), soon = now + (now - before) * 6;
        std::vector<Vec3> cubes = Cubes();
        std::erase_if(cubes, [&](Vec3 cube) {
            constexpr float clear = 1.1f, wayToObstacle = 0.68f;
            const float x = cube.x * wayToObstacle;
            return x > std::min(now, soon) - clear && x < std::max(now, soon) + clear;
        });
        if (cubes.empty()) return false;
        TapWorld(std::ranges::min(cubes, {}, [](Vec3 cube) { return cube.y + std::abs(cube.x) / 10; }));
        return true;
    }
    void PlayLevel() {
        for (int turn = 0; turn < 1000 && Bullets() > 0 && !Cubes().empty(); ++turn)
            if (ShootAimed()) Player->Advance(1.7f);
        Player->UntilShown("Panel_SettleShootBall");
        Player->Advance(0.6f);
    }
    void Picture(const std::string& name) {
        if (Draws) Player->SavePicture(Path(std::getenv("PICTURES")) / ("turret-" + name + ".png"));
    }
};

} // namespace Morvell
