#pragma once
// What stands in the turret game's world: a carrier with groups of loose cubes on its dots, and an obstacle before it.

#include "game/app/framework/GameModule.h"
#include "game/battle/board/GobjBase.h"

#include <memory>
#include <vector>

namespace Morvell {
class CubeMono;
class RigidBody;
class Sway;
struct CubeGroupData;
struct ShootMapData;
} // namespace Morvell

namespace Morvell::ShootBall {

class CubeEntity : public GobjBase {
public:
    explicit CubeEntity(const Ref<SceneObject>& object);
    Ref<RigidBody> rigidbody;
    Ref<Morvell::CubeMono> CubeMono;

    Vec3 Position() const override;
    void Birth() override;
    void Die() override;
    void Recycle() override { SetActive(false); }
    void SetSleep(bool sleep);

private:
    bool isSleep = false;
};

class CubeGroupEntity : public GobjBase, public IUpdate, public IUpdateTime {
public:
    explicit CubeGroupEntity(const CubeGroupData& cubeGroupData);
    std::vector<std::unique_ptr<CubeEntity>> CubeEntities;

    bool HaveCube();
    void Birth() override;
    void Recycle() override;
    void DoUpdate() override;
    void UpdateTime() override;

private:
    void CollectCubes(const Ref<SceneObject>& object);
    bool isOver = false;
};

class CarrierEntity : public GobjBase {
public:
    explicit CarrierEntity(const ShootMapData& mapData);
    Ref<SceneObject> Dots, OBJs;
    std::vector<std::unique_ptr<CubeGroupEntity>> cubeGroupEntities;

    /// Once false, it stays so until the next birth.
    bool HaveCube();
    /// One is on its way down and is not counted out yet.
    bool HaveFallingCube() const;
    void Birth() override;
    void Recycle() override;

private:
    bool isOver = false;
};

class ObstacleEntity : public GobjBase {
public:
    explicit ObstacleEntity(const std::string& model);
    void Birth() override;
    void Die() override;
    void Recycle() override {}

private:
    Ref<Sway> animator;
};

} // namespace Morvell::ShootBall
