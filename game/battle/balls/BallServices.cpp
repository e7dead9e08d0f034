/*
 * Runs the life of the balls in a volley. GetBallFromPool takes a ball from the pool of its id or
 * creates one, and SetBallDir enters it in CurBattleBall and launches it. The first ball to land
 * stays in that list as FirstRecycleBall, the goal of the others, which go back to their pools.
 * RecycleFirstBall then clears the field, and WaitAllBallDown restores speed and flags for the
 * next volley. The lists and pools hold plain pointers; the balls themselves are owned by _all.
 */
#include "game/battle/balls/BallServices.h"

#include "engine/base/Log.h"
#include "game/app/Define.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/balls/NormalBall.h"
#include "game/battle/balls/SkillMissileBall.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/creation/turret/BulletBase.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr int ShotSound = 12004;
constexpr float UpSpeedInterval = 7, RecallDelay = 1; // seconds
constexpr int BallHitCount = 1;                       // combo points of a hit, until a skill raises them

// The id alone picks the class. Shadows take the whole range from 2000 to 2999, and ids not named
// here become a NormalBall that differs only by its row.
std::unique_ptr<BallBase> GetBallBase(int id) {
    if (id == BallServices::DrillBallId) return std::make_unique<DrillBall>();
    if (id == BallServices::MissileBallId) return std::make_unique<SkillMissileBall>();
    if (id >= BallServices::FirstShadowBallId && id <= BallServices::LastShadowBallId)
        return std::make_unique<BallShadow>();
    return std::make_unique<NormalBall>();
}

bool IsStateOfVolley(FlowType flow) {
    return flow == FlowType::PlayerShot || flow == FlowType::WaitBall || flow == FlowType::MoveBall ||
           flow == FlowType::RecycleBall;
}

// Empties the member as well as ending the clock, so a call with no clock running does nothing.
void EndClock(std::shared_ptr<Clock>& clock) {
    if (clock) std::exchange(clock, nullptr)->isTerminate = true;
}
} // namespace

BallServices::BallServices() = default;
BallServices::~BallServices() = default;

void BallServices::RegisterEvent() {
    // ChangeElementBallHitCount can only raise this value, so a new battle has to put it back to 1
    // here.
    _elementBallHitCount = BallHitCount;
    InForceRecycle = false;
    SetBallSpeed(NormalSpeed);
}

void BallServices::ResetData() {
    _forceTriEffectElementTypes.clear();
    RecycleAllBall();
}

void BallServices::StepUpdate() {
    // Steps run over a copy, because a step may pool or launch balls and so change CurBattleBall.
    // A ball launched meanwhile gets its first step in the next round; one pooled meanwhile is
    // still reached in this one.
    _tempBallList = CurBattleBall;
    for (BallBase* ball : _tempBallList) Guarded([ball] { ball->StepUpdate(); });
}

void BallServices::PauseAllBall() {
    for (BallBase* ball : CurBattleBall) ball->Pause();
}

void BallServices::ResumeAllBall() {
    for (BallBase* ball : CurBattleBall) ball->Resume();
}

// ---- Pools and launch

BallBase* BallServices::GetBallFromPool(int id) {
    std::vector<BallBase*>& pool = _ballPool[id];
    // The oldest: of two balls that strike in the same instant the older counts first, whatever they have been through.
    if (!pool.empty()) std::iter_swap(std::ranges::min_element(pool, {}, &BallBase::HashCode), pool.end() - 1);
    BallBase* ball = pool.empty() ? CreateBall(id) : pool.back();
    // CreateBall adds nothing to the pool, so this removes just the ball that was taken from its
    // end.
    if (!pool.empty()) pool.pop_back();
    if (!ball) {
        // The fallback below asks for this very id, so without the throw a missing ordinary ball
        // would recurse without end.
        if (id == NormalBallId) throw Error("the ordinary ball is missing");
        LogError("未知球{}", id);
        return GetBallFromPool(NormalBallId);
    }
    // While the flag is set Return2Pool ignores the ball, so it must be cleared before the ball
    // can be given back.
    ball->_isPooled = false;
    ball->OutPoolResetData();
    return ball;
}

// Gives null for an id without a row and for a prefab that can't be had; GetBallFromPool then
// falls back to the ordinary ball.
BallBase* BallServices::CreateBall(int id) {
    const BallConfig* config = ConfigService::Get<BallConfig>(id);
    if (!config) return nullptr;
    const Ref<SceneObject> object = ResourcesService::Instance().GetSceneObject(AssetsBundles::Ball, config->Prefab);
    if (!object) return nullptr;
    object->SetParent(Define::Ball());
    BallBase* ball = _all.emplace_back(GetBallBase(id)).get();
    ball->Init(object, *config);
    return ball;
}

BallBase* BallServices::ShotBall(Hero* hero, Vec3 shotPos, int id, Vec2 dir) {
    AudioServices::Instance().Play2DSound(ShotSound);
    BallBase* ball = GetBallFromPool(id);
    SetBallDir(ball, hero, shotPos, dir);
    return ball;
}

// Shot comes last because it may read the position: the homing missile aims from where it stands.
void BallServices::SetBallDir(BallBase* ball, Hero* owner, Vec3 pos, Vec2 dir) {
    CurBattleBall.push_back(ball);
    ball->SetActive(true);
    ball->SetPos(pos);
    ball->Shot(Normalized(dir), owner);
}

void BallServices::Return2Pool(BallBase* ball) {
    // The flag is set before the clean-up, so a second call, even one made from within the steps
    // below, returns at once.
    if (std::exchange(ball->_isPooled, true)) return;
    std::erase(CurBattleBall, ball);
    if (ball == FirstRecycleBall) FirstRecycleBall = nullptr;
    ball->RecycleAction();
    ball->SetActive(false);
    ball->ResetData();
    ball->EndRefs();
    // The ball enters its pool only after the reset, so it can't be handed out half cleaned.
    _ballPool[ball->Config->Id].push_back(ball);
}

// The first landed ball is put to sleep but stays in CurBattleBall, so the volley isn't over until
// RecycleFirstBall has removed it too.
void BallServices::RemoveFormBattle(BallBase* ball) {
    if (FirstRecycleBall) return Return2Pool(ball);
    FirstRecycleBall = ball;
    ball->SetSleep(true);
}

// ---- The end of a volley

bool BallServices::RecycleFirstBall() {
    // One ball or none passes. RecycleAllBall also drops the bullets and ends both clocks before
    // the event goes out.
    if (CurBattleBall.size() > 1) return false;
    RecycleAllBall();
    EventServices::Broadcast(CustomEventType::BallRecycleCom);
    return true;
}

bool BallServices::WaitAllBallDown() {
    if (!CurBattleBall.empty()) return false;
    // No ball is left in the list, so this only sets CurBallSpeed, which NormalBall::Shot takes
    // over at launch.
    SetBallSpeed(NormalSpeed);
    EndClock(_upSpeedCountDown);
    InForceRecycle = false;
    if (Hero* hero = HeroServices::Instance().MyHero()) hero->IsInAttacking = false;
    return true;
}

void BallServices::RecycleAllBall() {
    // The list is taken out first, because Return2Pool erases from CurBattleBall and would upset a
    // loop over it.
    for (BallBase* ball : std::exchange(CurBattleBall, {})) Return2Pool(ball);
    _allBullets.clear();
    EndClock(_upSpeedCountDown);
    EndClock(_recallCountDown); // it must not call the next volley back
}

void BallServices::ForceRecycleAllBall() {
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    if (CurBattleBall.empty() || !battle || !IsStateOfVolley(battle->CurrentFlow)) return;
    InForceRecycle = true;
    if (battle->CurrentFlow == FlowType::PlayerShot) HeroServices::Instance().StopAttack();
    // A copy again, as TryFly may take balls out of the list. The first landed ball is passed
    // over: it is already down.
    for (BallBase* ball : std::vector(CurBattleBall))
        if (ball != FirstRecycleBall) ball->TryFly();
}

void BallServices::RecycleAllBallToFirstBall() {
    if (CurBattleBall.empty()) return;
    // A repeated call starts the delay afresh. Whether a volley is still running is tested when
    // the clock fires, not here.
    EndClock(_recallCountDown);
    _recallCountDown = TimerService::Instance().Decrease(this, RecallDelay, [this] { ForceRecycleAllBall(); });
}

void BallServices::StartCountDown() {
    EndClock(_upSpeedCountDown);
    // With no monster left to hit, the volley keeps its speed.
    if (MonsterServices::Instance().IsAllMonsterDie()) return;
    _upSpeedCountDown = TimerService::Instance().Decrease(this, UpSpeedInterval, [this] { BallSpeedUp(); });
}

void BallServices::BallSpeedUp() {
    SetBallSpeed(UpSpeed);
    // The speed-up may also be called before its time; the clock must not fire after that.
    EndClock(_upSpeedCountDown);
}

// Reaches both kinds of ball: those in play get the speed now, later ones read CurBallSpeed when
// shot.
void BallServices::SetBallSpeed(float speed) {
    CurBallSpeed = speed;
    for (BallBase* ball : CurBattleBall) ball->Speed = speed;
}

// ---- The turret game

BulletBase& BallServices::CreateBullet(int ballID, Vec3 pos, Vec3 dir) {
    auto& pool = _allBullets[ballID];
    // Being inactive is not enough: a bullet that GameModule still has in use is passed over, and
    // a new one is made if no other is free.
    const auto isFree = [](const auto& one) { return !one->IsActive && !GameModule::Instance().OnUse(one.get()); };
    const auto free = std::ranges::find_if(pool, isFree);
    BulletBase& bullet =
        free != pool.end() ? **free : *pool.emplace_back(std::make_shared<BulletBase>(ballID, pos, dir));
    bullet.SetPos(pos).SetDir(dir).Birth();
    return bullet;
}

bool BallServices::CheckHaveRunBullet() const {
    for (const auto& [id, pool] : _allBullets)
        if (std::ranges::any_of(pool, [](const auto& bullet) { return bullet->IsActive; })) return true;
    return false;
}

// ---- For all balls of an element

void BallServices::AddForceTriEffectElementType(ElementType type) {
    if (!CheckFrceTriEffect(type)) _forceTriEffectElementTypes.push_back(type);
}

bool BallServices::CheckFrceTriEffect(ElementType type) const {
    return std::ranges::find(_forceTriEffectElementTypes, type) != _forceTriEffectElementTypes.end();
}

void BallServices::ChangeElementBallHitCount(int value) {
    // After a 3, a later 2 changes nothing.
    _elementBallHitCount = std::max(_elementBallHitCount, value);
}

int BallServices::GetBallHitCount(ElementType type) const {
    return type == ElementType::Normal ? BallHitCount : _elementBallHitCount;
}

std::vector<BuffState*> BallServices::GetAllBallStates() const {
    std::vector<BuffState*> states;
    const auto collect = [&states](const std::vector<BallBase*>& balls) {
        for (BallBase* ball : balls)
            if (ball->MyBuffState().HaveBuff()) states.push_back(&ball->MyBuffState());
    };
    // No ball appears twice, since it leaves its pool before it enters CurBattleBall and leaves
    // that list before it is pooled.
    collect(CurBattleBall);
    for (const auto& [id, pool] : _ballPool) collect(pool);
    return states;
}

} // namespace Morvell
