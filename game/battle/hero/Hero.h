#pragma once
// The mage at the foot of the board. A round leads him through Ready, Idle (the player aims), PreAttack, Attack (the
// volley), Idle and Move (to the first ball that landed). At 0 HP he is not IsActive; the round then makes him Dead.

#include "game/battle/hero/HeroOwnerMonster.h"
#include "game/battle/hero/RoleBase.h"
#include "game/battle/hero/ShotBall.h"

#include <vector>

namespace Engine {
class Routine;
}

namespace Morvell {

class HeroAnimation;
class HeroEquipData;
class HpSlider;
enum class DamageState;
enum class DamageType;

struct RoleHitData {
    Morvell::Hero* Hero = nullptr;
    BallBase* Ball = nullptr;
};

class Hero : public RoleBase, public IEffectOwner, public IAttack {
public:
    struct Blow {
        Ref<Monster> Attacker;
        double Damage = 0;
    };

    bool IsMyHero = false;
    std::unique_ptr<Morvell::HeroEquipData> HeroEquipData;
    std::unique_ptr<ShotBall> ShotBallAttack;
    bool IsReady = false;       ///< for this round's shot
    bool IsInAttacking = false; ///< from the start of the volley until all balls are down
    bool isGameOver = false;    ///< his death has ended the battle
    int ComboCount = 0;         ///< in this round
    float ComboCountMul = 1;
    int KillCount = 0;
    int CurLevelKillCount = 0;     ///< in this round
    double LastRoundBeDamage = 0;  ///< HP lost to monsters since his last shot
    std::vector<Blow> BeDamage;    ///< since his last shot: each attacker's latest blow, before any defence
    std::vector<PetBase*> OwnerPet;
    std::vector<IHeroOwnerMonster*> OwnerMonster;

    explicit Hero(std::unique_ptr<Morvell::HeroEquipData> heroEquipData);
    ~Hero() override;

    Hero* ElementEffectOwer() override { return this; }
    /// The ball that he fired last, or that hit last.
    BallBase* OwnerBall() override { return _lastHitBall.Get(); }
    void SetOwnerBall(BallBase* ball);
    Monster* Target() override { return _target.Get(); }
    void SetTarget(Monster* monster);
    Ref<SceneObject> EffectPos() override { return GObj; }
    HeroAnimation& Animation();

    // Entering and leaving a battle.
    void Active() override;
    void Birth() override;
    /// No buffs but the passive ones, full attributes, one ball.
    void ResetData() override;
    /// Lets the battle's statistics follow his highest HP and attack.
    void SetData();
    void SetHeroDefaultBall(int count);
    void SetHeroDefaultBall(std::vector<int> balls); ///< rows of BallConfig
    void SetBattlePetsData(std::vector<PetBase*> pets);
    void Recycle() override;
    void ResetPetData() { OwnerPet.clear(); }
    void ClearCacheData();
    void RemoveOnwerMonster(IHeroOwnerMonster* object) { std::erase(OwnerMonster, object); }

    // A round.
    void Update() override;
    void ChangeState(BattleState state) override;
    void Ready() override;
    bool Readying();
    /// Fires the buffs of his weapon. True when there were any: he is idle only after a clip, and raises CanShowTouch.
    bool TriReadySkill();
    void ReadyEnd();
    bool CanAttack() override;
    /// Towards an aim that lies this many degrees right of straight up.
    void TurnTo(float degrees);
    void TryShoot(Vec2 dir) override;
    void Attack() override;
    void StopAttack();
    /// True once the volley is out; then it starts the count-down after which the balls speed up.
    bool IsNotShoting();
    bool IsNotInFighting() const { return ShotBallAttack->CurShotCount == 0; }
    bool ChangeToMoveState();
    void Move() override;
    bool CheckMove() const { return CurState != BattleState::Move; } ///< true when he has arrived
    bool IsNotInIdle() const { return CurState != BattleState::Idle; }
    bool IsNotInBorn() const { return CurState != BattleState::Born; }
    void AddComboCount(BallBase* ball);
    void KillMonster() { ++KillCount, ++CurLevelKillCount; }

    // Buffs of the hero and all his pets.
    void AddBuffOwnedObj(int id, IEffectOwner* source);
    void TriHeroOwnedBuff(EffectTriType type);

    // Health (HeroHealth.cpp). A hurt answers false when he was invincible or dodged.
    /// A monster's ordinary attack.
    bool Hurt(Monster* attacker, ElementType element, float mul) override;
    /// A skill that has worked out its damage.
    bool Hurt(Monster* attacker, ElementType element, double damage, float mul);
    /// The same, but also false when nothing got through defence and shields.
    bool Hurts(Monster* attacker, ElementType element, double damage, float mul);
    /// A skill that takes a share of his present HP (Cur), or else of his maximum.
    bool Hurt(Monster* attacker, ElementType element, float ratio, DamageType ratioType);
    /// Takes HP, whatever protects him. `attacker` may be none.
    void Hurt(double damage, ElementType element, Monster* attacker);
    /// Ends the battle: nothing protects and nothing revives.
    void HurtToDie(double damage, ElementType element);
    double Recover(double value) override;
    void Die() override;
    /// Back to life with `ratio` per cent of his HP. `isAdRevive` uses up the battle's one revival.
    void Resurgence(int ratio, bool isAdRevive);
    void Restore(int ratio);
    void SetGameOver() { isGameOver = true; }

    // His bar.
    void InitHp(); ///< after the maximum has changed
    void RefreshHp();
    void RefreshHpSlider(std::int64_t value, std::int64_t max);
    void ShowState(DamageState state);

protected:
    void OnHpChange() override;
    void InitAnimationData() override;
    void InitAnimatorEvent() override;

private:
    enum class FrameStep { None, Volley, Walk };
    enum class HurtResult { Missed, Stopped, Landed };

    void FaceForward();
    void PreAttackAction();
    void AttackOver();
    void MoveToBallPos();
    HurtResult HurtBySkill(Monster* attacker, ElementType element, double noted, double dealt);
    HurtResult TakeBlow(Monster* attacker, ElementType element, double damage, bool canDodge);
    void NoteBlow(Monster* attacker, double damage);
    void DieAction();
    Routine DecideDeath();
    bool IsRevivalOffered() const;
    void ResurgenceOverAction();

    FrameStep _doAction = FrameStep::None;
    Ref<BallBase> _lastHitBall;
    Ref<Monster> _target;
    Vec2 _shotDir{0, 1};
    float _moveDir = 0; ///< -1 left, +1 right
    std::unique_ptr<HpSlider> _hpSlider;
};

} // namespace Morvell
