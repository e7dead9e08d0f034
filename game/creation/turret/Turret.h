#pragma once
// The shooter of the turret game: the hero's model, which releases one bullet when it has wound up.

#include "game/battle/BattleInterfaces.h"
#include "game/battle/board/GobjBase.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/battle/hero/RoleAnimation.h"

namespace Morvell {

class Turret : public GobjBase, public IAttack {
public:
    static constexpr int BulletId = 10000;

    Turret();
    HeroAnimation heroAnimation;

    Vec3 GunPos() const { return gunPos->Position(); }
    /// Asked again while it winds up, it starts over: only one bullet leaves.
    void TryShoot(Vec3 dir);
    /// A level shot, the direction seen from above.
    void TryShoot(Vec2 dir) override { TryShoot(Vec3(dir.x, 0, dir.y)); }

    bool IsWindingUp() const { return _isWindingUp; }
    /// He is flat, and leans towards a direction that is so many degrees to the right.
    void TurnTo(float degrees);

    void SetData() {}
    void Birth() override;
    void Die() override { IsActive = false; }
    void ResetData() override { IsActive = true; }
    void Recycle() override { Destroy(); }

private:
    void Release();

    HeroEquipData heroEquipData{HeroEquipServices::DefaultSkinId};
    Ref<SceneObject> gunPos;
    Vec3 shootDir{0};
    bool _isWindingUp = false;
};

} // namespace Morvell
