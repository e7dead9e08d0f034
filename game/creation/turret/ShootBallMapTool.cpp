/*
 * Owns the turret game's world and its physics, which advances once per fixed step. CreateMap
 * draws one of the level's maps, builds the surrounding world if there is none, and then replaces
 * the carrier and the obstacle. The world and its anchor positions outlast a change of map;
 * Recycle drops them too.
 */
#include "game/creation/turret/ShootBallMapTool.h"

#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "game/app/helpers/ListHelper.h"
#include "game/app/settings/GameConfigService.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/SkillRows.h"
#include "game/resources/ResourcesService.h"

namespace Morvell::ShootBall {

void ShootBallMapTool::Create() {
    if (!Instance) SceneObject::Create("ShootBallMapTool")->Add<ShootBallMapTool>();
}

Ref<SceneObject> ShootBallMapTool::MakeModel(const std::string& bundle, const std::string& name) {
    const Ref<SceneObject> model = ResourcesService::Instance().GetSceneObject(bundle, name);
    if (!model) throw Error(bundle + " has no model " + name);
    return model;
}

void ShootBallMapTool::OnCreate() {
    Instance = this;
    ListenToFixedSteps();
}

void ShootBallMapTool::OnFixedStep() { Physics.Step(Time::FixedDelta); }

void ShootBallMapTool::CreateMap() {
    MapServices::Instance().ShowMap(false);
    if (!MapObj) CreateWorld();
    const int id = ListHelper::ListRandom(BattleServices::Instance().ShootBall->ShootMapData);
    // An id without data leaves the map that stands in place, since clearing happens only in the
    // call made here.
    if (const ShootMapData* map = GameConfigService::Instance().GetShootMapData(id)) CreateMap(*map);
}

void ShootBallMapTool::CreateWorld() {
    MapObj = MakeModel(AB_Map_3DShoot, "ShootBallWorld");
    MapObj->SetPosition(Vec3(0));
    for (const auto& [name, place] :
         {std::pair("TurretPos", &TurretPos), {"MapPos", &MapPos}, {"ObstaclePos", &ObstaclePos}})
        if (const Ref<SceneObject> anchor = MapObj->FindChild(name)) *place = anchor->Position();
}

void ShootBallMapTool::CreateMap(const ShootMapData& map) {
    ClearMap();
    Carrier = std::make_unique<CarrierEntity>(map);
    // Placed before Birth, because Birth enters the bodies into the physics.
    Carrier->SetPos(MapPos).Birth();
    // The list is tested first, so nothing is drawn from an empty one. The carrier is born by now
    // and can stand without an obstacle.
    const std::string model = map.RandomObstacleModel.empty() ? "" : ListHelper::ListRandom(map.RandomObstacleModel);
    if (model.empty()) return;
    obstacle = std::make_unique<ObstacleEntity>(model);
    obstacle->SetPos(ObstaclePos).Birth();
}

void ShootBallMapTool::ClearMap() {
    for (GobjBase* entity : std::initializer_list<GobjBase*>{Carrier.get(), obstacle.get()}) {
        if (!entity) continue;
        // Recycle comes before Destroy, so that the carrier's groups leave the update lists while
        // they still exist.
        entity->Recycle();
        entity->SetActive(false); // its bodies leave the world now, not at the frame's end
        entity->Destroy();
    }
    Carrier.reset();
    obstacle.reset();
}

void ShootBallMapTool::Recycle() {
    ClearMap();
    // Emptying MapObj makes the next CreateMap build the world again.
    if (MapObj) std::exchange(MapObj, nullptr)->Destroy();
}

} // namespace Morvell::ShootBall
