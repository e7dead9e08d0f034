/*
 * Carries a ball from its making through flight and hits to the return to its pool. The body holds
 * the true position and reports contacts, which set the direction, land the ball, pick things up
 * or turn it at an ice wall. A hit on a monster runs damage, combo, buffs and effects in a fixed
 * order, and too many hits send the ball home. The body's velocity derives from CurDir and Speed,
 * so a change to either reaches it only through ApplyDir. Init must come first, and OwnerRole must
 * be set before any hit or flight home.
 */
#include "game/battle/balls/BallBase.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/scene/Layers.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/balls/BallLook.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/BattlePhysics.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/pets/battle/IceWall.h"
#include "game/resources/CustomEffect.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <cmath>

namespace Morvell {

namespace {
constexpr int IceSound = 12003;
constexpr float HomeSpeed = 18;
constexpr float HomeReach = 1; ///< how near to the hero it counts as back
} // namespace

BallBase::BallBase() = default;

BallBase::~BallBase() { Destroy(); } // its look reads its body

// The order matters: the look is given a reference to the body, so the body must exist first, and
// the effects are built from Config with this ball as their owner.
void BallBase::Init(Ref<SceneObject> object, const BallConfig& config) {
    GObj = std::move(object);
    Config = &config;
    HashCode = GObj->HashCode();
    _body = MakeBody();
    _look = GObj->Add<BallLook>(*_body);
    _buffState = BallBuffServices::Instance().InitBuffState(this);
    ResetAtkMul();
    InitEffects();
}

std::unique_ptr<BallBody> BallBase::MakeBody() {
    using Constant::Layer;
    return std::make_unique<BallBody>(*this, MaskOf(Layer::Wall) | MaskOf(Layer::Monster),
                                      MaskOf(Layer::BottomWall) | MaskOf(Layer::CellObj));
}

void BallBase::InitEffects() {
    for (const int id : Config->ElementEffect)
        if (auto effect = ElementEffectServices::Instance().GetElementEffects(id, this))
            _ballEffects.push_back(std::move(effect));
}

// ---- In and out of the pool

void BallBase::OutPoolResetData() {
    HitCount = BallServices::Instance().GetBallHitCount(Config->ElementType);
    _buffState->Init(this);
    ResetData();
}

void BallBase::ResetData() {
    SetPos(BallServices::DefaultPos);
    _phase = Phase::None;
    ForceFly = false;
    SetSleep(true);
    _body->SetAwake(false);
    CurDir = Vec2(0);
    HitPoint = Vec3(0);
    CurHitCount = 0;
}

void BallBase::Recycle() {
    RecycleAction();
    BallServices::Instance().RemoveFormBattle(this);
}

void BallBase::ForceRecycle() { BallServices::Instance().Return2Pool(this); }

// Clears what one flight has gathered, while ResetData resets place and motion. Without it the
// next launch would inherit raised damage, buffs and used-up splits.
void BallBase::RecycleAction() {
    ResetAtkMul();
    ClearEffect();
    _buffState->ClearBuff();
    CurHitRole = nullptr;
    _phase = Phase::None;
    ForceFly = IsActive = false;
    CurSplitCount = 0;
    _checkInterval = 0;
}

// ---- Flight

Vec3 BallBase::Position() const { return Vec3(_body->Position(), 0); }

GobjBase& BallBase::SetPos(Vec3 pos) {
    _body->Teleport(pos);
    SetLocalPos(Vec3(Vec2(pos), 0));
    ClearEffect();
    return *this;
}

void BallBase::ClearEffect() { _look->ClearEffects(); }

void BallBase::SetSleep(bool sleep) {
    IsSleep = sleep;
    // A ball on its way home stays kinematic even when it is woken, so a pause does not end that
    // state.
    _body->SetKinematic(sleep || ForceFly);
    // The velocity is lost here, but CurDir and Speed are kept. Waking does not restore it; a ball
    // flying home gets it back from ApplyDir in its next step.
    if (sleep) _body->SetVelocity(Vec2(0));
    else _body->SetAwake(true);
}

void BallBase::ApplyDir() {
    _body->SetVelocity(Normalized(CurDir) * Speed * Define::GameScacle);
    _look->Face(CurDir);
}

void BallBase::ChangeDir(float angle) {
    // Without a direction the turn starts from straight up: 90 degrees then give (-1, 0), which is
    // left.
    const Vec2 dir = CurDir == Vec2(0) ? Vec2(0, 1) : Normalized(CurDir);
    const float sine = std::sin(glm::radians(angle)), cosine = std::cos(glm::radians(angle));
    CurDir = {dir.x * cosine - dir.y * sine, dir.x * sine + dir.y * cosine};
    ApplyDir();
}

bool BallBase::TrySplit() {
    if (_isPooled || CurSplitCount >= BallServices::SplitLimit) return false; // a hit may have sent it to its pool
    ++CurSplitCount;
    return true;
}

void BallBase::ForceSplitLimit() { CurSplitCount = BallServices::SplitLimit; }

void BallBase::CheckHorVer() {
    if (CurDir.y == 0) ForceRecycle();
}

bool BallBase::IsOnScreen() const {
    const MapServices& map = MapServices::Instance();
    const Vec3 at = Position();
    return at.x >= map.LeftBottom.x && at.y >= map.LeftBottom.y && at.x <= map.RightUp.x && at.y <= map.RightUp.y;
}

void BallBase::StepUpdate() {
    if (_phase == Phase::FlyHome) Fly2Target();
}

// Only switches the phase; the body gets its new velocity from Fly2Target in the next step. A ball
// that is off the screen skips the flight and goes to its pool at once.
void BallBase::TryFly() {
    if (_isPooled) return;
    ForceFly = true;
    _body->SetKinematic(true);
    CurDir = GetToOwnerDir();
    _phase = Phase::FlyHome;
    Speed = HomeSpeed;
    if (!IsOnScreen()) ForceRecycle();
}

Vec2 BallBase::GetToOwnerDir() const { return Normalized(OwnerRole->Position() - Position()); }

void BallBase::Fly2Target() {
    // The aim is taken anew in each step, so the ball follows a hero who moves. It must not be
    // steered after ForceRecycle, hence the return.
    if (glm::distance(Vec2(OwnerRole->Position()), Vec2(Position())) < HomeReach) return ForceRecycle();
    CurDir = GetToOwnerDir();
    ApplyDir();
}

// ---- Contacts

void BallBase::BounceContact(const Contact& contact) {
    CurDir = Normalized(contact.Velocity);
    HitPoint = Vec3(contact.Point, 0);
    StepUpdate();
}

void BallBase::TriggerContact(const Contact& contact) {
    if (contact.Other.HasTag(Tags::BottomWall)) {
        // A volley starts inside the bottom wall and leaves it upwards: only what comes down on it lands.
        if (!ForceFly && contact.Velocity.y < 0) TriggerEnterAction(contact);
    } else if (contact.Other.HasTag(Tags::CellObj)) {
        if (CellObject* pickUp = MonsterServices::Instance().GetCellObject(contact.Other.Object().HashCode()))
            pickUp->PickUp(OwnerRole);
    } else if (const Ref<PetIceWall> wall = contact.Other.Object().Get<PetIceWall>()) {
        // Only a ball in normal flight is turned; one flying home passes through.
        if (_phase != Phase::Fly || !wall->Stops(contact)) return;
        // Lifted clear of the wall by two ball sizes, so that it does not touch it again at once.
        // The vertical part is then flipped: (0.6, -0.8) becomes (0.6, 0.8).
        _body->Teleport(contact.Point + Vec2(0, 2 * BallServices::BallSize));
        CurDir = Normalized({contact.Velocity.x, -contact.Velocity.y});
        ApplyDir();
        AudioServices::Instance().Play2DSound(IceSound);
    }
}

// ---- Hits

float BallBase::GetATKMul() const { return AtkMul * static_cast<float>(Config->ATKMul); }

Monster* BallBase::Target() { return CurHitRole.Get(); }

Ref<SceneObject> BallBase::EffectPos() { return OwnerRole ? OwnerRole->GObj : nullptr; }

void BallBase::HitAction(Monster& monster, Vec2 point) {
    const bool isForced = BallServices::Instance().CheckFrceTriEffect(Config->ElementType);
    // Hurt runs in either case. A forced trigger lets the combo and the effects follow even when
    // the hit did not count.
    if (!monster.Hurt(this, GetATKMul()) && !isForced) return;
    OwnerRole->AddComboCount(this);
    // Must come before the counter is raised, or FirstHit would never fire.
    if (CurHitCount == 0) OwnerRole->MyBuffState().TriBuffEffect(EffectTriType::FirstHit);
    HitSucces();
    ++CurHitCount;
    // The hero's target is set before the effects run, so they find this monster there and not the
    // previous one.
    OwnerRole->SetTarget(&monster);
    TriggerEffects();
    PlayHitEffect(point);
    // Strictly above: the ball goes home on the hit after the permitted number. This comes last,
    // as the effects may already have sent it to its pool, which TryFly checks.
    if (CurHitCount > BallServices::MaxCollisionCount) TryFly();
}

void BallBase::HitSucces() {
    PropertityLimit* limit = OwnerRole->Propertity().TryGetLimit();
    if (!limit) return;
    // Both counts rise whatever this hit turned out to be; GetPower resets the one that it grants.
    limit->AddPower(PropertityType::Crit);
    limit->AddPower(PropertityType::SuperCrit);
}

void BallBase::TriggerEffects() {
    for (const auto& effect : _ballEffects) effect->TriggerEffect();
}

namespace {
/// Of a storm of hits only some flash: more would hide the board and cost whole screenfuls of pixels.
class HitFlashes : public Singleton<HitFlashes> {
public:
    bool TakeOne() {
        constexpr double mostAtOnce = 6, eachSecond = 30;
        // An allowance that refills with time, up to six. Time is booked on refusals too, so
        // fractions add up: from 0, a call after 0.02 seconds has 0.6 and is refused, and one 0.02
        // seconds later has 1.2, passes and leaves 0.2.
        _left = std::min(mostAtOnce, _left + (Time::Now() - std::exchange(_askedAt, Time::Now())) * eachSecond);
        if (_left < 1) return false;
        return --_left, true;
    }

private:
    double _left = 0, _askedAt = 0;
};
} // namespace

void BallBase::PlayHitEffect(Vec2 point) {
    if (Config->Sound) AudioServices::Instance().Play2DSound(Config->Sound);
    // The sound is not limited. The allowance is asked last, so balls without a flash use none of
    // it.
    if (!Config->VFXID || !HitFlashes::Instance().TakeOne()) return;
    const Ref<CustomEffect> flash = VFXServices::Instance().PlayVFX(Config->VFXID, Vec3(point, 0));
    if (!flash) return;
    if (const float seconds = ConfigService::Get<EffectVFXConfig>(Config->VFXID)->ActiveTime; seconds > 0)
        flash->StartDelayRecycle(seconds);
}

} // namespace Morvell
