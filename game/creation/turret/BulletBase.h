#pragma once
// A bullet of the turret game. It flies straight by itself until something lies close ahead; then physics takes over.

#include "game/app/framework/GameModule.h"
#include "game/battle/board/GobjBase.h"

namespace Morvell {

class RigidBody;

class BulletBase : public GobjBase, public IUpdate {
public:
    BulletBase(int ballID, Vec3 pos, Vec3 dir);
    ~BulletBase() override { Destroy(); }

    Vec3 Position() const override;
    /// Its picture does not turn with it.
    GobjBase& SetDir(Vec3 dir) override;
    void Birth() override;
    void Die() override;
    void Recycle() override;
    void DoUpdate() override;

private:
    void Move();

    Ref<RigidBody> rigidbody;
    Vec3 facing{0};
    float scale = 1; ///< its radius
    float lifeTime = 0;
    bool isSleep = false;
    bool onMove = false; ///< flies by itself
    int hitSound = 0;
};

} // namespace Morvell
