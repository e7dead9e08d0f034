#pragma once
// Builds, steps and clears the turret game's world. It ends with its scene, and the physics with it.

#include "engine/physics/Physics3D.h"
#include "game/creation/turret/MapEntities.h"

namespace Morvell::ShootBall {

class ShootBallMapTool : public SceneComponent {
public:
    static constexpr const char *AB_Map_3DShoot = "Map_3DShoot", *AB_Carrier = "Map_3DCarrier",
                                *AB_CubeGroup = "Map_3DCubeGroup";
    static inline Ref<ShootBallMapTool> Instance;

    Physics3D Physics;
    Ref<SceneObject> MapObj;
    Vec3 TurretPos{0}, MapPos{0}, ObstaclePos{0};
    std::unique_ptr<CarrierEntity> Carrier;
    std::unique_ptr<ObstacleEntity> obstacle;

    static void Create();
    /// Throws when the bundle has no such model.
    static Ref<SceneObject> MakeModel(const std::string& bundle, const std::string& name);

    /// One of the current level's maps, in place of the one that stands.
    void CreateMap();
    void CreateMap(const ShootMapData& map);
    void Recycle();

    void OnCreate() override;
    void OnFixedStep() override;

private:
    void CreateWorld();
    void ClearMap();
};

} // namespace Morvell::ShootBall
