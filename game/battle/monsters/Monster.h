#pragma once
// The unit that stands on the board and fights the hero. MonsterServices makes and pools it; its skills are its
// ActionHandler's. A Ref to it ends when it goes back to the pool.
//
// Monster.cpp: set-up, birth, attributes. MonsterRound.cpp: move, countdown, attack, debuffs.
// MonsterDamage.cpp: hits and death. MonsterSaving.cpp: the resume record.

#include "engine/base/Signal.h"
#include "game/battle/BattleInterfaces.h"
#include "game/battle/board/CellBase.h"
#include "game/battle/levels/MonsterData.h"

#include <functional>
#include <memory>
#include <optional>
#include <string_view>

namespace Morvell {

class ActionHandler;
class MstrHpSlider;
class RoundSign;
struct MonsterBuffData;
struct MonsterConfig;
struct SaveMonsterInfo;

class Monster : public CellBase, public IBuffState, public IPropertity {
public:
    using Step = std::function<void(Monster*)>;
    struct Scales {
        float Hp = 1, Atk = 1;
    };

    Monster();
    ~Monster() override;

    Signal<> OnDieStart;                 ///< it starts dying; emptied when it is recycled
    MonsterBuffData* BuffData = nullptr; ///< the level's modifiers, shared by all its monsters
    const MonsterConfig* Config = nullptr;
    Morvell::MonsterType MonsterType = Morvell::MonsterType::Normal;
    Morvell::AttackType AttackType = Morvell::AttackType::Near;
    Morvell::RoleType RoleType = Morvell::RoleType::Near;
    std::unique_ptr<Morvell::ActionHandler> ActionHandler;
    std::unique_ptr<MstrHpSlider> HpSlider;
    std::unique_ptr<Morvell::RoundSign> RoundSign; ///< the countdown badge; may be none
    MonsterData BronData; ///< the spawn record that it was placed from
    int BirthLevel = 0;
    bool HideState = false; ///< hidden or turned to stone: most target queries leave it out
    bool IsSplit = false;   ///< born of a split; set before it is placed
    bool CanAtk = true;
    int AtkInterval = 0; ///< rounds left before its next attack
    bool DisPlayHp = true;
    Ref<GobjBase> Attacker;        ///< the role that hurt it last
    Ref<SceneObject> SkeletonTran; ///< the child that shows it; its children are the launch points
    Ref<SceneObject> Follower;     ///< moves with its body
    bool IsKilled = false;         ///< it died of damage
    bool TriggerDead = false;      ///< its death casts its death skills
    float HpDropRatio = 0;         ///< the chance of health bags when it is killed
    int HpDropNum = 0;
    int CurOrderLayer = 0; ///< the drawing order just above its body
    float HalfSize = 0;    ///< half the height of its collider

    // Set-up

    /// Once for a new object; then it is placed.
    void Init(const MonsterData& data, Ref<SceneObject> gameObj, bool playBron, const Step& onBeforeInit);
    /// Places it on the board. `rebirth`: it comes from the pool. Without `playBron` the caller calls Birth(false).
    virtual void SetMonsterData(const MonsterData& data, bool playBron, bool rebirth);
    void Active() override;
    void ResetData() override;
    void Update() override;
    void SetEnable(bool isEnabled) override;
    void SetBgScale(int sizeX, int sizeY) override;
    void SetSortOrder() override;
    using CellBase::Birth;
    void Birth(bool playAni) override;
    void OnStartBron() override;
    void OnBronEnd() override;
    void Idle() override;
    void Recycle() override;
    /// Off the board without a death, its skills or its drops.
    void ForceRecycle() override;

    // Attributes

    Morvell::BuffState& MyBuffState() override { return *_buffState; }
    PropertityData& Propertity() override;
    double CurHP();
    /// At most the maximum; nothing while it is not active. Hurts, heals and kills: see OnHpChange.
    void SetCurHP(double value);
    double MaxHP();
    double CurATK();
    float HpRatio();
    bool Unassailable();
    void SetUnassailable(bool isUnassailable);
    void ResetHp(double baseValue);
    void ResetAtk(double baseValue);
    void SetPropertyScale(float hpScale, float atkScale);
    Scales GetPropertyScale();
    /// The strength that the level editor gives a monster of this level.
    void SetEditorHp(int level);

    // Looks and places

    void RefreshHp(bool toMax);
    void SetRollSignDisplay(bool display);
    void SetBgDisplay(bool display);
    /// Plate, badge and HP bar.
    virtual void DisplaySomethingOnMove(bool display);
    Ref<SceneObject> GetLaunchPosTran(std::string_view name) const;
    Vec3 GetMissilePoint() const;
    virtual float GetTopY() const;
    virtual bool IsContainsTargetPos(GridPoint pos) const { return Pos == pos; }
    bool IsHideStatus() const override { return HideState; }
    bool IsInAtkRange() const;
    bool HasHideSkill() const;
    bool CanPlayHurtAni() const;
    /// Frozen or turned to stone: its clip stands still.
    bool IsConfined() const { return State == BattleState::Confine; }

    // A round

    /// False only when it could move but found no cell.
    bool Move() override;
    std::optional<GridPoint> TryGetNextPos() override;
    void DoMove(GridPoint newPos) override;
    void HorMove() override;
    void OnRepelEnd() override;
    /// The lunge of a near attack.
    void MoveToHero(std::function<void()> moveEnd);
    /// Counts down, and gets ready to attack when it is time.
    virtual void Ready();
    void OnPreAttack();
    /// Starts the countdown anew.
    void SetAtkInterval(bool display);
    virtual void Attack();
    virtual void OnAttackEnd();
    void AtkSkill();
    void MoveSkill();
    void BornSkill();
    virtual void RoundUpdate();
    virtual void OnMonsterRaged() {}
    /// Unless it is immune.
    void AddDeBuff(DeBuffType type);
    void ApplyDeBuff(DeBuffType type);
    virtual void RemoveDeBuff(DeBuffType type);
    /// After something has allowed it everything: forbids again what its debuffs forbid.
    void ReapplyDeBuffs();

    // Hits and death. The answers say whether the hit counts.

    virtual bool Hurt(BallBase* ball, float mul);
    bool Hurt(RoleBase* attacker, ElementType type, float mul, HitDir hitDir) override;
    bool HurtNoneCrit(RoleBase* attacker, ElementType type, float mul, HitDir hitDir);
    /// `mul` per cent of its maximum HP.
    bool BeHpMulDamage(RoleBase* attacker, ElementType type, float mul) override;
    /// Takes a damage that has been computed; the side that was hit may still change it.
    virtual void OnHurt(RoleBase* attacker, double damage, ElementType type, HitDir hitDir);
    /// Takes exactly this damage.
    virtual void OnRealHurt(double damage, ElementType type);
    virtual void ShowDamage(double damage, Color color, ElementType type);
    HitDir GetHitDir(const BallBase* ball) const;
    /// Without kill credit, drops and death skills, unless damage has set IsKilled and TriggerDead.
    void Die() override;
    void OnDeadEnd() override;

    // Resuming a battle

    /// None for a kind that is not saved.
    std::optional<SaveMonsterInfo> GetCellInfo() override;
    void SetCellInfo(const SaveMonsterInfo& info) override;
    virtual void Restore(const SaveMonsterInfo& info);

protected:
    /// Once, when it knows its row: makes the HP bar, the badge and the action handler.
    virtual void OnInit();
    void SetCellType() override;
    void AddToLst() override;
    virtual void RemoveFromLst();
    virtual void InitHpSlider();
    virtual void SetPropertity();
    /// Its last birth was played, not skipped.
    bool HadBirthClip() const { return _hadBirthClip; }
    virtual void PlayBronSound() {}
    virtual void PlayMoveSound();
    virtual void PlayDeadSound();

    void PlayJumpAnimation();
    virtual void OnJumpStart();
    virtual void OnJumpEnd() {}
    virtual void OnTransferStart() {}
    virtual void OnTransferEnd();
    virtual void OnMoveComplete();
    void RefreshRoundSign();

    /// After each SetCurHP. `changeHp` is what was asked for: above 0 damage, below 0 healing.
    virtual void OnHpChange(double changeHp);
    /// Writes the HP and sets off nothing.
    void WriteHp(double value);
    virtual void OnDead();

    std::shared_ptr<PropertityData> _myPropertity;

private:
    void InitMonster(int id);
    void ReadDropData();
    void RoundOffHp();
    void FitToFootprint();
    void ChooseMoveClip();
    bool IsHeldBy(DeBuffType type) const;
    void SetHeldBy(DeBuffType type, bool isHeld);
    void ForgetClearedDeBuffs();
    void Flinch();
    bool TakeHit(RoleBase* attacker, ElementType type, float mul, HitDir hitDir, bool canCrit);
    bool IgnoresHit();
    void TakeDamage(double damage, ElementType type);
    void OnHealed(double amount);
    void HitDieAction();
    void DeadCure();

    std::unique_ptr<Morvell::BuffState> _buffState;
    Ref<SceneObject> _plate, _sign;
    bool _isSignWanted = false;
    bool _hadBirthClip = false;
    bool _isAwayFromCell = false; ///< in a lunge or a jump: it is back there when it is idle
    unsigned _holds = 0;    ///< a bit for each debuff that holds it back now
    double _nextFlinch = 0; ///< the time before which further hits don't start its flinch anew
};

} // namespace Morvell
