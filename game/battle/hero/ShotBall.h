#pragma once
// The hero's volley: the balls that he holds, fired one after the other, and the label that counts them.

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "game/battle/BattleTypes.h"

#include <functional>
#include <memory>
#include <set>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Morvell {

class UIShotBallCount;

class ShotBall {
public:
    static constexpr float ShadowShotOffset = 0.15f; ///< how far to each side of the shot point shadow balls start

    std::vector<int> CurHaveBall; ///< rows of BallConfig, in firing order
    bool IsShowShot = false;      ///< the next volley has shadow balls
    int ShadowBallId = -1;
    bool IsComplete = false;
    int CurShotCount = 0; ///< fired in this volley
    Ref<SceneObject> ShotPoint;

    explicit ShotBall(Hero& owner);
    ~ShotBall();

    /// `complete` runs when the last ball has left.
    void SetDefaultData(std::vector<int> defaultBall, float interval, std::function<void()> complete);
    void Reload();
    void ResetShotingData() { CurShotCount = 0; }
    void ResetData(Vec2 dir) { _shotDir = dir; }
    /// The attack begins.
    void ReadyShotBall();
    /// Each frame of the attack.
    void Update();
    void StopAttack();
    /// The battle is over.
    void ResetAllData();
    void ClearShoaDowShot();

    void SetElementMaster(ElementType element);
    bool CheckElementMaster(ElementType element) const { return _elementMaster.contains(element); }

    void ShowBallCount(int count, bool animated);
    void ShowCurHaveBallCount() { ShowBallCount(static_cast<int>(CurHaveBall.size()), true); }

private:
    void ShootNext();
    void Launch(int ballId, Vec3 from);

    Hero& _owner;
    std::function<void()> _complete;
    int _shadowCount = 0; ///< how many of the first shots have shadows
    std::set<ElementType> _elementMaster;
    std::unique_ptr<UIShotBallCount> _shotBallCount;
    float _shotInterval = 0, _timer = 0;
    Vec2 _shotDir{0, 1};
};

} // namespace Morvell
