#pragma once
// The advanced player in the turret game, and a hand that aims.

#include "engine/scene/Camera.h"
#include "engine/ui/UiRoot.h"
#include "game/app/root/AdvancedAccount.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/creation/turret/MiniGameService.h"
#include "game/creation/turret/ShootBallMapTool.h"
#include "game/creation/turret/Turret.h"
#include "tests/net/GameFixture.h"
#include "tests/player/Gunner.h"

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
    static std::vector<Vec3> Cubes() { return Gunner::Cubes(); }
    void TapWorld(Vec3 point) { Gunner::TapWorld(*Player, point); }
    bool ShootAimed() { return Gunner::ShootAimed(*Player); }
    void PlayLevel() { Gunner::PlayLevel(*Player); }

    void Picture(const std::string& name) {
        if (Draws) Player->SavePicture(Path(std::getenv("PICTURES")) / ("turret-" + name + ".png"));
    }
};

} // namespace Morvell
