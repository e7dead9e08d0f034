// The hero's way through a battle and its rounds. What hurts and heals him is in HeroHealth.cpp.

#include "game/battle/hero/Hero.h"

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/settings/GameConfigService.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/hero/RoleAnimation.h"
#include "game/battle/monsters/Monster.h"
#include "game/pets/battle/PetBase.h"

namespace Morvell {
namespace {

// Multiplied by the frame time and the game's speed factor in Move: at 60 frames a second and a
// factor of 1, he goes about 0.083 units a frame.
constexpr float MoveSpeed = 5;   ///< world units a second
constexpr float NearEnough = 0.4f; ///< to the ball that he walks to
constexpr int BallComesBuff = 92888; ///< the first ball comes to him

// A function without captures for each attribute, so that SetData can store it as RecordMaxValue
// and no hero has to outlive it.
template <PropertityType Type>
void RecordMax(double value) {
    BattleServices::Instance().SetPropertityMax(static_cast<int>(Type), value);
}

} // namespace

Hero::Hero(std::unique_ptr<Morvell::HeroEquipData> heroEquipData) : HeroEquipData(std::move(heroEquipData)) {
    // GObj is the very object that HeroEquipData holds and destroys in its destructor, so it must
    // not be destroyed through GObj as well.
    GObj = HeroEquipData->Model;
}

// Defined here because Hero.h only declares HeroEquipData and HpSlider, and a unique_ptr needs the
// whole type to delete what it owns.
Hero::~Hero() = default;

void Hero::SetOwnerBall(BallBase* ball) { _lastHitBall = ball; }
void Hero::SetTarget(Monster* monster) { _target = monster; }
// The cast holds because InitAnimationData makes a HeroAnimation. Before Active has run there is
// no object to refer to.
HeroAnimation& Hero::Animation() { return static_cast<HeroAnimation&>(*AnimationBase); }

// Entering and leaving a battle.

void Hero::Active() {
    // The animation object must exist before InitAnimatorEvent, which calls it to bind the
    // puppet's events, and before RotatePoint, which is taken from it.
    InitAnimationData();
    InitAnimatorEvent();
    RotatePoint = &Animation().Animation->Object();
    VFXRoot = GObj->FindChild("HeroRoot");
    HashCode = GObj->HashCode();
    _buffState = BallBuffServices::Instance().InitBuffState(this);
    _myPropertity = PropertityServices::Instance().ShareHeroBaseData();
    ShotBallAttack = std::make_unique<ShotBall>(*this);
    _hpSlider = std::make_unique<HeroHpSlider>(GObj);
    IsReady = false;
}

void Hero::InitAnimationData() { AnimationBase = std::make_unique<HeroAnimation>(); }

void Hero::InitAnimatorEvent() {
    // The puppet's events drive the hero from here on: the end of the wind-up starts the volley,
    // the end of his fall decides about his death, and the end of his rising lets the flow go on.
    const auto events = AnimationBase->Init<HeroAnimationEvent>(GObj->GetInChildren<Puppet>());
    events->DieAction = [this] { DieAction(); };
    events->AttackOverAction = events->BronOverAction = [this] { Idle(); };
    events->PreAttackOverAction = [this] { PreAttackAction(); };
    events->ResurgenceOverAction = [this] { ResurgenceOverAction(); };
    events->EatOverAction = [this] { ReadyEnd(); };
}

void Hero::Birth() {
    FaceForward();
    Animation().ChangeSpeed(Define::GameScacle);
    Animation().ForcePlay(Animation().Born);
    ChangeState(BattleState::Born);
    IsActive = true;
    isGameOver = false;
}

// Buffs go first, then fresh base attributes are fetched and recalculated, and the passives are
// added on top. InitHp has to come after that, since it gives the bar the maximum that these
// attributes hold.
void Hero::ResetData() {
    RoleBase::ResetData();
    ClearBuff();
    MyBuffState().Init(this);
    Propertity().ClearChangeAction();
    PropertityServices& attributes = PropertityServices::Instance();
    attributes.SetChangeLabel(AddProType::Hero);
    _myPropertity = attributes.ShareHeroBaseData();
    Propertity().ReCalAllData();
    Propertity().AddPassives(*this, this);
    Propertity().ResetLimit();
    SetHeroDefaultBall(1);
    KillCount = CurLevelKillCount = ComboCount = 0;
    IsReady = IsInAttacking = false;
    LastRoundBeDamage = 0;
    BeDamage.clear();
    ComboCountMul = 1;
    InitHp();
    ClearCacheData();
}

void Hero::SetData() {
    Morvell::Propertity &hp = Propertity().HP(), &attack = Propertity().ATK();
    hp.RecordMaxValue = RecordMax<PropertityType::Hp>;
    attack.RecordMaxValue = RecordMax<PropertityType::ATK>;
    // Called once by hand, so that the values he starts with are recorded even if neither of them
    // changes during the battle.
    hp.RecordMaxValue(hp.MaxVal);
    attack.RecordMaxValue(attack.MaxVal);
}

void Hero::SetHeroDefaultBall(int count) {
    // A negative count becomes 0 and gives an empty list; cast unclamped, -1 would ask for a
    // gigantic vector. A count of 3 gives three normal balls.
    SetHeroDefaultBall(std::vector<int>(static_cast<std::size_t>(std::max(count, 0)), BallServices::NormalBallId));
}

void Hero::SetHeroDefaultBall(std::vector<int> balls) {
    const float interval = GameConfigService::Instance().TestConfig().ShotInterVal;
    // AttackOver is handed over as a callback, so the volley itself brings him back to Idle and
    // the hero need not poll for its end.
    ShotBallAttack->SetDefaultData(std::move(balls), interval, [this] { AttackOver(); });
}

void Hero::SetBattlePetsData(std::vector<PetBase*> pets) {
    OwnerPet = std::move(pets);
    for (PetBase* pet : OwnerPet) {
        pet->InitPetSkillDatas(this);
        pet->RefreshUiStete();
    }
}

void Hero::Recycle() {
    LogInfo("角色回收");
    SetPos(HeroServices::HeroDefaultPos);
    ClearBuff();
    Idle();
    ShotBallAttack->ResetAllData();
    Propertity().ClearChangeAction();
    // With the recorders gone, later changes of these attributes no longer reach the battle's
    // statistics until SetData is called again.
    Propertity().HP().RecordMaxValue = Propertity().ATK().RecordMaxValue = nullptr;
    IsActive = false;
    OwnerMonster.clear();
    ClearCacheData();
    // OwnerPet holds plain pointers, and this empties the list without deleting any pet.
    ResetPetData();
    EndRefs();
}

void Hero::ClearCacheData() {
    _lastHitBall = nullptr;
    _target = nullptr;
}

// A round.

void Hero::Update() {
    // At most one of the two runs in a frame. The pets' skills below are updated in any case, also
    // while he is idle or dead.
    if (_doAction == FrameStep::Volley) ShotBallAttack->Update();
    else if (_doAction == FrameStep::Walk) Move();
    for (PetBase* pet : OwnerPet) pet->PetSkill->Update();
}

void Hero::ChangeState(BattleState state) {
    // Asking for the present state does nothing, so the steps of entering a state are not
    // repeated.
    if (state == CurState) return;
    // Stored before the switch, because the steps can come back here. Die, for one, calls
    // ChangeState(Dead) unless CurState is Dead already; with a later assignment the two would
    // call each other without end.
    CurState = state;
    switch (state) {
    case BattleState::Move:
        return MoveToBallPos();
    case BattleState::Attack:
        EventServices::Broadcast(CustomEventType::StartShotingBall);
        ShotBallAttack->ReadyShotBall();
        _doAction = FrameStep::Volley;
        return;
    case BattleState::Dead:
        return Die();
    case BattleState::Ready:
        // Returns ahead of the default branch, so _doAction keeps its value here, whereas Idle,
        // Born and the like set it to None.
        return;
    default:
        _doAction = FrameStep::None;
    }
}

// Opens a new round: the balls are reloaded, and the counts of the round and the remembered ball
// and target are dropped before IsReady lets CanAttack say yes. KillCount is left alone, as it
// runs through the whole battle.
void Hero::Ready() {
    RoleBase::Ready();
    ShotBallAttack->Reload();
    CurLevelKillCount = ComboCount = 0;
    ClearCacheData();
    IsReady = true;
    if (IsMyHero) EventServices::Broadcast(CustomEventType::RefreshHitCount, 0);
}

bool Hero::Readying() {
    Ready();
    return true;
}

bool Hero::TriReadySkill() {
    const bool hasEffect = MyBuffState().TriBuffEffect(EffectTriType::WeaopnEffect);
    if (hasEffect) Animation().Play(Animation().ReadAttack);
    else Idle();
    // Cleared after the weapon's buffs have fired, so they still run with the flag as the last
    // round left it.
    IsExcessiveTreatment = false;
    return hasEffect;
}

void Hero::ReadyEnd() {
    Idle();
    EventServices::Broadcast(CustomEventType::CanShowTouch);
}

bool Hero::CanAttack() { return RoleBase::CanAttack() && !ShotBallAttack->IsComplete && IsReady; }

void Hero::TurnTo(float degrees) {
    // He is flat: he leans into his aim, and takes the staff into the other hand once it is clearly on that side.
    constexpr float lean = 0.16f, changeOfHands = 12;
    ChangeAngel({0, 0, -degrees * lean});
    // Between -12 and 12 degrees the staff stays in the hand that has it, so an aim that wavers
    // around straight up does not make it jump. At 50 he leans by -8 degrees and is not mirrored;
    // at -50 he leans by 8 and is.
    if (std::abs(degrees) > changeOfHands) Animation().Animation->IsMirrored = degrees < 0;
}

void Hero::FaceForward() {
    ChangeAngel(Vec3(0));
    Animation().Animation->IsMirrored = false;
}

void Hero::TryShoot(Vec2 dir) {
    // Kept for later, since the volley waits for the wind-up: PreAttackAction, called by the
    // puppet's event, leads to Attack, which passes this direction on.
    _shotDir = dir;
    PreAttack();
}

void Hero::PreAttackAction() {
    // Comes before the two resets, so whoever reacts to PlayerBeginAttack can still read the blows
    // and the damage taken since the previous shot.
    Attack();
    LastRoundBeDamage = 0;
    BeDamage.clear();
}

void Hero::Attack() {
    RoleBase::Attack();
    IsInAttacking = true;
    ShotBallAttack->ResetData(_shotDir);
    EventServices::Broadcast(CustomEventType::PlayerBeginAttack);
}

void Hero::AttackOver() {
    Animation().PlayAttackOver();
    // Idle takes the default branch of ChangeState and so ends the per-frame update of the volley.
    // IsInAttacking stays true, because the balls that were fired may still be flying.
    ChangeState(BattleState::Idle);
    FaceForward();
}

void Hero::StopAttack() {
    ShotBallAttack->StopAttack();
    AttackOver();
}

// More than a question: each call that answers true also calls StartCountDown. Both tests must
// pass, the volley complete and the state no longer Attack, so a volley that has not ended yet
// leaves the count-down alone.
bool Hero::IsNotShoting() {
    if (!ShotBallAttack->IsComplete || CurState == BattleState::Attack) return false;
    BallServices::Instance().StartCountDown();
    return true;
}

bool Hero::ChangeToMoveState() {
    ChangeState(BattleState::Move);
    return true;
}

void Hero::MoveToBallPos() {
    BallBase* ball = BallServices::Instance().FirstRecycleBall;
    // Without a landed ball there is nowhere to go, and by turning idle he counts as arrived for
    // CheckMove.
    if (!ball) return Idle();
    // The sign is 0 when he stands exactly under the ball. The left clip is then chosen, but the
    // first Move finds the distance below NearEnough and stops him.
    _moveDir = glm::sign(ball->Position().x - Position().x);
    Animation().Play(_moveDir > 0 ? Animation().RightWalk : Animation().LeftWalk);
    _doAction = FrameStep::Walk;
}

void Hero::Move() {
    // Looked up anew in each frame, as the ball may be gone since the walk began.
    BallBase* ball = BallServices::Instance().FirstRecycleBall;
    if (!ball) return Idle();
    const Vec3 ballAt = ball->Position();
    Vec3 next = Position();
    if (MyBuffState().HaveBuff(BallComesBuff)) {
        // The ball takes his x and z but keeps its own height, and he stays where he is.
        ball->SetPos({next.x, ballAt.y, next.z});
        return Idle();
    }
    next.x += _moveDir * MoveSpeed * Time::Delta() * Define::GameScacle;
    // CheckSide gives a value only when this step would pass a side. He stops at that edge and the
    // ball is put at the same x, so that the two still end up together.
    if (const std::optional<float> edge = MapServices::Instance().CheckSide(next.x)) {
        SetPos({*edge, next.y, next.z});
        ball->SetPos({*edge, ballAt.y, ballAt.z});
        return Idle();
    }
    SetPos(next);
    const float left = ballAt.x - next.x;
    // The sign test catches a step that jumps over the whole window. Walking right from 1.5 to a
    // ball at 2, a slow frame may carry him to 2.5; what is left is -0.5, which is not near enough
    // but points the other way, so he stops instead of walking on.
    if (std::abs(left) < NearEnough || glm::sign(left) != _moveDir) Idle();
}

void Hero::AddComboCount(BallBase* ball) {
    _lastHitBall = ball;
    ComboCount += ball->HitCount;
    // Fired after the sum has grown, so the buffs see the new total: 7 and a ball with a HitCount
    // of 2 make 9. They fire for any hero, while display and statistics follow the player's own.
    MyBuffState().TriBuffEffect(EffectTriType::Combo);
    if (!IsMyHero) return;
    EventServices::Broadcast(CustomEventType::RefreshHitCount, ComboCount);
    BattleServices::Instance().OnBattleData.SetMaxComboCount(ComboCount);
}

void Hero::AddBuffOwnedObj(int id, IEffectOwner* source) {
    MyBuffState().AddBuff(id, source);
    // Each pet is the source of its own copy, whereas the hero's copy keeps the source that was
    // passed in.
    for (PetBase* pet : OwnerPet) pet->MyBuffState().AddBuff(id, pet);
}

void Hero::TriHeroOwnedBuff(EffectTriType type) {
    for (PetBase* pet : OwnerPet) pet->TriSomeBuff(type);
    MyBuffState().TriBuffEffect(type);
}

} // namespace Morvell
