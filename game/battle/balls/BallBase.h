#pragma once
// What all balls share: a body, a direction and a speed, the hit on a monster, and the flight back to the hero.
//
// BallServices owns them. References to a ball end when it returns to its pool. Its scene object is only its look and
// is drawn between the steps: rules ask Position().

#include "game/battle/BattleInterfaces.h"
#include "game/battle/balls/BallBody.h"
#include "game/battle/board/GobjBase.h"

#include <memory>
#include <vector>

namespace Morvell {

struct BallConfig;
class BallLook;
class ElementEffectBase;

class BallBase : public GobjBase, public IBuffState, public IEffectOwner {
public:
    BallBase();
    ~BallBase() override;

    const BallConfig* Config = nullptr;
    Hero* OwnerRole = nullptr; ///< set at each launch
    Ref<Monster> CurHitRole;   ///< whom it hit last
    Vec2 CurDir{0};
    float Speed = 0;           ///< units a second, before the game's speed
    float AtkMul = 1;          ///< raised by effects
    int HitCount = 1;          ///< combo points of each hit
    int CurHitCount = 0;       ///< its hits that counted
    int CurSplitCount = 0;
    Vec3 HitPoint{0};          ///< of its last bounce
    bool IsSleep = true;
    bool ForceFly = false;     ///< is flying back to the hero

    /// Once, when it is made.
    virtual void Init(Ref<SceneObject> object, const BallConfig& config);
    void OutPoolResetData();
    /// `dir` is a unit vector or zero.
    virtual void Shot(Vec2 dir, Hero* owner) = 0;
    virtual void StepUpdate();
    /// Sends it home to the hero.
    virtual void TryFly();
    virtual void SetSleep(bool sleep);
    void Pause() { SetSleep(true); }
    void Resume() { SetSleep(false); }

    /// The factor of its hits.
    float GetATKMul() const;
    virtual void ResetAtkMul() { AtkMul = 1; }
    /// Turns its flight by degrees, against the clock.
    void ChangeDir(float angle);
    /// Counts one split; false when it has split too often.
    bool TrySplit();
    void ForceSplitLimit();

    /// In a hit: the point at which it touched, not the end of its step.
    Vec3 Position() const override;
    GobjBase& SetPos(Vec3 pos) override;
    void ResetData() override;
    /// It has landed: it stays as the first landed ball, or goes to its pool.
    void Recycle() override;
    /// To its pool at once.
    void ForceRecycle() override;

    BuffState& MyBuffState() override { return *_buffState; }
    Hero* ElementEffectOwer() override { return OwnerRole; }
    BallBase* OwnerBall() override { return this; }
    Monster* Target() override;
    Ref<SceneObject> EffectPos() override;

    // What its body tells it.
    virtual void BounceContact(const Contact& contact);
    virtual void TriggerContact(const Contact& contact);

protected:
    /// What it does in each step.
    enum class Phase { None, Fly, Slide, Wait, FlyHome };

    static constexpr float LongestFlight = 100; ///< seconds, after which it is sent home

    virtual std::unique_ptr<BallBody> MakeBody();
    /// The landing on the bottom wall.
    virtual void TriggerEnterAction(const Contact&) {}
    virtual void HitAction(Monster& monster, Vec2 point);
    void HitSucces();
    void TriggerEffects();
    void PlayHitEffect(Vec2 point);
    /// Gives the body the velocity of CurDir and Speed, and turns the look along it.
    void ApplyDir();
    /// A ball that flies level would never land: it is removed.
    void CheckHorVer();
    void ClearEffect();
    bool IsOnScreen() const;

    std::unique_ptr<BallBody> _body;
    Ref<BallLook> _look;
    Phase _phase = Phase::None;
    float _checkInterval = 0; ///< seconds since it was last seen on the screen

private:
    friend class BallServices;
    void InitEffects();
    void RecycleAction();
    void Fly2Target();
    Vec2 GetToOwnerDir() const;

    std::vector<std::shared_ptr<ElementEffectBase>> _ballEffects;
    std::unique_ptr<BuffState> _buffState;
    bool _isPooled = false;
};

} // namespace Morvell
