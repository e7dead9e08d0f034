#pragma once
// The skills of the shooting pet. Each round it walks up beside the hero, aims as he does, fires a volley of plain
// balls with his, and walks back. How many it has is in the resume record.

#include "engine/base/Math.h"
#include "game/pets/battle/PetSkill.h"

#include <memory>

namespace Morvell {

class DirIndicator;

class PetShot : public PetSkill {
public:
    explicit PetShot(PetBase& owner);
    ~PetShot() override;

    void InitSkillDatas(const std::vector<int>& skills, int count) override;
    void Update() override;
    /// It thaws only when it has missed a volley.
    void ClearDebuff() override {}
    /// The balls left in this volley.
    int GetShotCount() const { return _shotBallCount; }

private:
    enum class Action { None, Walk, Shoot };

    // What it hears of the round.
    void SetPetPos();
    void IndicatorMove(bool isShown);
    void TouchEnd(bool isShot);
    void StartShotBall();

    void SetShotData();
    Vec3 PlaceBesideHero() const;
    Vec3 ShotPoint() const;
    void SetDir(Vec2 dir);
    void WalkTo(Vec3 goal, float speed);
    void Walk(float seconds);
    void Shoot(float seconds);
    void WalkBack();

    std::unique_ptr<DirIndicator> _dirIndicator;
    Action _action = Action::None;
    bool _toHero = false; ///< it has gone to him for this round
    int _shotBallCount = 1;
    float _curShotTimer = 0;
    Vec3 _targetPos{0};
    float _walkSpeed = 0;
};

} // namespace Morvell
