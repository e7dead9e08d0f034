#pragma once
// The battle manager's books of the turret game: which level is played, the bullets left, the gold won.

#include "game/app/framework/DataValue.h"

#include <vector>

namespace Morvell {

struct ShootBallBulletConfig;
struct ShootBallConfig;

class TurretRun {
public:
    const ShootBallConfig* ShootBall = nullptr;             ///< the level
    const ShootBallBulletConfig* ShootBallBullet = nullptr; ///< the layout drawn for it
    DataValue<int> TurretBulletNumber;
    int ShootBallGold = 0; ///< picked up in this run

    int BeginShootBallID() const;
    bool IsEndShootBall() const;
    /// Goes to the first level, or to the next one; after the last comes the first again.
    void SetShootBall(bool isBegin);
    /// -1 forgets the levels passed.
    void AddPassShootBallID(int targetID);
    /// The layout's bullets and those that the passed levels add.
    int GetBulletNumber() const;
    void SetBulletNumber() { TurretBulletNumber.SetValue(GetBulletNumber()); }
    int GetShootBallGold() const;

protected:
    void BeginTurretRun();

private:
    std::vector<int> _passShootBallID;
};

} // namespace Morvell
