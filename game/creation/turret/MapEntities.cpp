/*
 * Builds and runs a tree of entities: a carrier makes a group for each dot that has data, and a
 * group wraps the cubes found in its model. Birth and Recycle pass down this tree. In between,
 * each group hands the pause to its cubes and takes out those that have fallen, and HaveCube reads
 * the cubes' IsActive flags from the top to tell whether the map is finished. The obstacle stands
 * apart, with only a body and a sway.
 */
#include "game/creation/turret/MapEntities.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "game/app/Define.h"
#include "game/app/sound/AudioServices.h"
#include "game/creation/turret/ShootBallMapTool.h"
#include "game/creation/turret/ShootMaps.h"
#include "game/creation/turret/Solids.h"

#include <algorithm>

namespace Morvell::ShootBall {

CubeEntity::CubeEntity(const Ref<SceneObject>& object)
    : rigidbody(object->Get<RigidBody>()), CubeMono(object->Get<Morvell::CubeMono>()) {
    GObj = object;
}

Vec3 CubeEntity::Position() const { return rigidbody->Position(); }

void CubeEntity::Birth() {
    CubeMono->Birth();
    rigidbody->Enter();
    // Reset first, so that a pause already running at birth counts as a change and reaches the
    // body.
    isSleep = false;
    SetSleep(Define::GamePause());
}

void CubeEntity::Die() {
    IsActive = false;
    Recycle();
}

// Only a change is passed on, so the group can call this at every update. An inactive cube is
// skipped and its flag stays as it was.
void CubeEntity::SetSleep(bool sleep) {
    if (IsActive && std::exchange(isSleep, sleep) != sleep) rigidbody->SetSleep(sleep);
}

CubeGroupEntity::CubeGroupEntity(const CubeGroupData& cubeGroupData) {
    GObj = ShootBallMapTool::MakeModel(ShootBallMapTool::AB_CubeGroup, cubeGroupData.CubeGroupModel);
    CollectCubes(GObj);
}

// Searches depth first and stops at a cube: what hangs below a cube is not searched for more of
// them.
void CubeGroupEntity::CollectCubes(const Ref<SceneObject>& object) {
    if (object->Name().starts_with("CubeEntity_")) return CubeEntities.push_back(std::make_unique<CubeEntity>(object));
    for (int i = 0; i < object->ChildCount(); ++i) CollectCubes(object->Child(i));
}

// isOver latches: once no cube is active, the answer stays false until Birth. A group without
// cubes is over at the first call.
bool CubeGroupEntity::HaveCube() {
    isOver = isOver || std::ranges::none_of(CubeEntities, [](const auto& cube) { return cube->IsActive; });
    return !isOver;
}

void CubeGroupEntity::Birth() {
    isOver = false;
    for (const auto& cube : CubeEntities) cube->Birth();
    // The group is both kinds of listener, so the casts say which one is registered. Recycle has
    // to take off both.
    GameModule::Instance().AddIUpdate(static_cast<IUpdate*>(this));
    GameModule::Instance().AddIUpdate(static_cast<IUpdateTime*>(this));
}

void CubeGroupEntity::Recycle() {
    GameModule::Instance().RemoveIUpdate(static_cast<IUpdate*>(this));
    GameModule::Instance().RemoveIUpdate(static_cast<IUpdateTime*>(this));
    for (const auto& cube : CubeEntities)
        if (cube->IsActive) cube->Die();
}

void CubeGroupEntity::DoUpdate() {
    for (const auto& cube : CubeEntities) cube->SetSleep(Define::GamePause());
}

void CubeGroupEntity::UpdateTime() {
    constexpr int fallenSound = 12016;
    if (Define::GamePause()) return;
    for (const auto& cube : CubeEntities) {
        // A cube exactly at FallenHeight is out as well. During a pause none is counted out,
        // because of the return above.
        if (!cube->IsActive || cube->Position().y > CubeMono::FallenHeight) continue;
        cube->Die();
        AudioServices::Instance().Play2DSound(fallenSound);
    }
}

CarrierEntity::CarrierEntity(const ShootMapData& mapData) {
    GObj = ShootBallMapTool::MakeModel(ShootBallMapTool::AB_Carrier, mapData.CarrierModel);
    Dots = GObj->FindChild("Dots");
    OBJs = GObj->FindChild("OBJs");
    for (int i = 0; i < Dots->ChildCount(); ++i) {
        // A dot without data simply stays empty.
        const CubeGroupData* data = HaveDotData(mapData, Dots->Child(i)->Name());
        if (!data) continue;
        try {
            auto group = std::make_unique<CubeGroupEntity>(*data);
            group->SetParent(Dots->Child(i), false).SetLocalPos(data->LocalPos);
            cubeGroupEntities.push_back(std::move(group));
        } catch (const Error& error) {
            // A group whose model is missing is logged and left out, while the loop goes on with
            // the other dots.
            LogError("载体初始化错误:\n{}", mapData.ID);
            LogError("{}", error.what());
        }
    }
}

bool CarrierEntity::HaveCube() {
    // Stops at the first group that still has a cube; a carrier with no groups is over at once.
    isOver = isOver || std::ranges::none_of(cubeGroupEntities, &CubeGroupEntity::HaveCube);
    return !isOver;
}

bool CarrierEntity::HaveFallingCube() const {
    constexpr float falling = 0.2f; // units a second; one that is wedged below the deck must not hold the level up
    for (const auto& group : cubeGroupEntities)
        for (const auto& cube : group->CubeEntities)
            if (cube->IsActive && cube->rigidbody->Body().Velocity().y < -falling) return true;
    return false;
}

void CarrierEntity::Birth() {
    isOver = false;
    std::vector<Ref<RigidBody>> decks;
    OBJs->CollectInChildren(decks);
    for (const Ref<RigidBody>& deck : decks) deck->Enter();
    for (const auto& group : cubeGroupEntities) group->Birth();
}

// The list is emptied here and its groups are freed after the loop, so a later Birth would find no
// cubes; a new map needs a new carrier.
void CarrierEntity::Recycle() {
    for (const auto& group : std::exchange(cubeGroupEntities, {})) {
        group->Recycle();
        group->Destroy();
    }
}

ObstacleEntity::ObstacleEntity(const std::string& model) {
    GObj = ShootBallMapTool::MakeModel(ShootBallMapTool::AB_Map_3DShoot, model);
    animator = GObj->Get<Sway>();
}

void ObstacleEntity::Birth() {
    GObj->Get<RigidBody>()->Enter();
    animator->Play();
}

// Stops only the swaying; the body stays in the world until the object is switched off or
// destroyed.
void ObstacleEntity::Die() { animator->SetEnabled(false); }

} // namespace Morvell::ShootBall
