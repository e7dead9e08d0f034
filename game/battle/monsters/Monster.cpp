/*
 * Turns a scene object and a config row into a unit on the board, and gives it fresh values for
 * each life that it has. Init runs once for an object: Active finds its child objects, InitMonster
 * reads the row and makes the bar, the badge and the skills, and SetMonsterData then places it.
 * Recycle hands the object back to the pool, from where only SetMonsterData is needed to place it
 * again. What one life leaves behind must therefore be undone in Recycle, ResetData or the rebirth
 * branch. Health and attack live in one attribute record, and changes of it made here are passed
 * on to the bar.
 */
#include "game/battle/monsters/Monster.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/framework/EventServices.h"
#include "game/app/framework/TimerService.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/bars/RoundSign.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/AssetsBundles.h"

#include <cmath>

namespace Morvell {

namespace {
constexpr int DrawnBossCells = 2;

// Whatever is not Near counts as remote, AttackType::None too: a boss that does not attack becomes
// a RemoteBoss.
RoleType RoleOf(MonsterType type, AttackType attack) {
    const bool isNear = attack == AttackType::Near;
    if (type == MonsterType::Boss) return isNear ? RoleType::NearBoss : RoleType::RemoteBoss;
    return isNear ? RoleType::Near : RoleType::Remote;
}
} // namespace

// Defined here and not in the header, because the unique_ptr members point to classes that the
// header only declares; destroying them needs the full types.
Monster::Monster() = default;
Monster::~Monster() = default;

// --- once for each object ---

void Monster::Init(const MonsterData& data, Ref<SceneObject> gameObj, bool playBron, const Step& onBeforeInit) {
    // Active looks for children of GObj, so the object must be handed over first.
    GObj = std::move(gameObj);
    Active();
    InitMonster(data.ID);
    // The hook finds the row, the bar and the skills ready but the monster not yet placed, so it
    // can still set what placing depends on.
    if (onBeforeInit) onBeforeInit(this);
    SetMonsterData(data, playBron, false);
}

void Monster::Active() {
    GObj->SetTag(MonsterServices::MonsterTag);
    GObj->SetLayer(Constant::Layer::Monster);
    CellBase::Active();
    if (Collider) HalfSize = Collider->Size.y / 2;
    _plate = GObj->FindChild("bg");
    _sign = GObj->FindChild("sign");
    SkeletonTran = GObj->FindChild("monster");
    VFXRoot = GObj->FindChild("VFXRoot");
    Follower = GObj->FindChild("Follower");
    // Without these children the object itself stands in, so users of VFXRoot and Follower get an
    // object either way.
    if (!VFXRoot) VFXRoot = GObj;
    if (!Follower) Follower = GObj;
    _buffState = BallBuffServices::Instance().InitBuffState(this);
    // The handlers capture this and are held by the buff state that this monster owns. Both calls
    // reach the overrides of a subclass where there are any.
    _buffState->DeBuffState.RegisterAction([this](DeBuffType type) { AddDeBuff(type); },
                                           [this](DeBuffType type) { RemoveDeBuff(type); });
}

void Monster::SetCellType() { CellType = Morvell::CellType::Monster; }

void Monster::InitMonster(int id) {
    Config = ConfigService::Get<MonsterConfig>(id);
    // The enums need their full names here, since the members of the same name hide them.
    MoveType = static_cast<Morvell::MoveType>(Config->MoveType);
    MonsterType = static_cast<Morvell::MonsterType>(Config->MonsterType);
    AttackType = static_cast<Morvell::AttackType>(Config->AttackType);
    RoleType = RoleOf(MonsterType, AttackType);
    SetBgScale(Config->SizeX, Config->SizeY);
    // Must come before OnInit, which puts the HP bar where the skeleton stands after this.
    FitToFootprint();
    OnInit();
}

void Monster::SetBgScale(int sizeX, int sizeY) {
    // Multiplies the size that the plate has now: 2 x 2 cells double it both ways, and a second
    // call would double it again.
    if (_plate) _plate->Get<SpriteRenderer>()->Size *= Vec2(sizeX, sizeY);
}

// The template is laid out for one cell. Units are drawn standing on their origin, bosses for two cells.
void Monster::FitToFootprint() {
    constexpr float feetBelowMiddle = 0.3f, largerBar = 0.14f;
    // Zero for a unit of one cell; for 2 x 2 it is one HalfSize in x and in y.
    const Vec3 beyondOneCell = Vec3(Config->SizeX - 1, Config->SizeY - 1, 0) * MapServices::Instance().HalfSize;
    if (_sign) _sign->SetLocalPosition(_sign->LocalPosition() + beyondOneCell);
    if (!SkeletonTran) return;
    // One cell gives y = -0.3. Two cells give -0.3 - HalfSize + 0.14, that is -0.16 - HalfSize.
    SkeletonTran->SetLocalPosition({0, -feetBelowMiddle - beyondOneCell.y + (Config->SizeX > 1 ? largerBar : 0), 0});
    for (int i = 0; i < SkeletonTran->ChildCount(); ++i) {
        // The launch points move out with the footprint: one at (0.2, 0.5) goes to (0.4, 1) on a
        // monster of 2 x 2.
        const Ref<SceneObject> point = SkeletonTran->Child(i);
        point->SetLocalPosition(point->LocalPosition() * Vec3(Config->SizeX, Config->SizeY, 1));
    }
    // Three cells stretch the skeleton by 3 / 2 = 1.5; one and two cells keep the scale they have.
    // The cast keeps the division from dropping the half.
    if (Config->SizeX > DrawnBossCells)
        SkeletonHandler->SetSkeletonScale(Vec2(static_cast<float>(Config->SizeX) / DrawnBossCells));
}

void Monster::OnInit() {
    if (GObj) {
        HpSlider = std::make_unique<MstrHpSlider>(GObj);
        HpSlider->SetPos((SkeletonTran ? SkeletonTran : GObj)->Position());
    } else {
        LogError("创建血条失败！");
    }
    // Made before the return below, because a monster without a badge needs its skills too.
    ActionHandler = std::make_unique<Morvell::ActionHandler>();
    ActionHandler->Init(this);
    if (!_sign) return;
    RoundSign = std::make_unique<Morvell::RoundSign>(_sign);
    RoundSign->SetSortingLayer(Constant::SortLayer::HpBar);
    // The counter is shared by all monsters, so each new badge gets an order of its own above the
    // earlier ones.
    RoundSign->Panel->Order = ++MonsterServices::Instance().MsterOrderIndex;
    SetRollSignDisplay(false);
}

// --- once for each life ---

void Monster::SetMonsterData(const MonsterData& data, bool playBron, bool rebirth) {
    // A pooled object still looks as its last life left it, perhaps faded or grey and switched
    // off.
    if (rebirth) {
        SkeletonHandler->Reset();
        SkeletonHandler->SetDesaturate(0);
        SkeletonHandler->SetAlpha(1);
        SkeletonHandler->SetSortLayer(Constant::SortLayer::Monster);
        SetActive(true);
    }
    // Stored before SetData, so that whatever placing sets off already reads the record and flags
    // of this life. The broadcast comes last and shows listeners a placed monster.
    BronData = data;
    IsKilled = TriggerDead = false;
    PlayBron = playBron;
    BirthLevel = data.BirthLevel;
    SetData(data.Pos);
    EventServices::Broadcast(CustomEventType::MonsterCreate, this);
}

void Monster::ResetData() {
    CellBase::ResetData();
    BuffData = &LevelService::Instance().MonsterBuffData;
    // The order matters: the record is renewed, then its HP rounded, and InitHpSlider below reads
    // the result.
    SetPropertity();
    RoundOffHp();
    HideState = SkipMove = _isAwayFromCell = false;
    // Otherwise a kill in this life could be credited to the role that hurt it in the last one.
    Attacker = nullptr;
    ForgetClearedDeBuffs();
    ChooseMoveClip();
    ReadDropData();
    SetAtkInterval(true);
    ActionHandler->InitSkillData();
    ActionHandler->CheckImmuneCtrl();
    InitHpSlider();
    // Joined anew in each life, as Recycle ends both subscriptions.
    MonsterServices::Instance().OnRoundComplete.Add<&Monster::RoundUpdate>(this);
    MonsterServices::Instance().OnFixedUpdate.Add<&Monster::Update>(this);
}

void Monster::ReadDropData() {
    // The text is a chance and a count: "0.25,2" with an addition of 0.1 gives a ratio of 0.35 and
    // 2 bags. A part that is missing or is not a number leaves its field as it was.
    const std::vector<std::string> parts = SplitText(Config->DropHp, ',');
    if (const auto ratio = parts.empty() ? std::nullopt : ToNumber(parts[0]))
        HpDropRatio = static_cast<float>(*ratio) + BattleServices::Instance().CurHpDropRatioAddition;
    if (const auto count = parts.size() < 2 ? std::nullopt : ToInteger(parts[1])) HpDropNum = static_cast<int>(*count);
}

void Monster::AddToLst() { MonsterServices::Instance().AddMonster(this, true); }
void Monster::RemoveFromLst() { MonsterServices::Instance().RemoveMonster(this); }

void Monster::SetSortOrder() {
    CellBase::SetSortOrder();
    // Reads the shared counter without raising it: at 7 the bar is drawn at 7 and CurOrderLayer is
    // 8.
    CurOrderLayer = MonsterServices::Instance().MsterOrderIndex + 1;
    HpSlider->SetSortingOrder(MonsterServices::Instance().MsterOrderIndex);
}

void Monster::Birth(bool playAni) {
    // Noted before the base call, so that HadBirthClip is right for anything the birth sets off.
    _hadBirthClip = playAni;
    CellBase::Birth(playAni);
}

void Monster::OnStartBron() {
    constexpr float dustDelay = 0.2f;
    CellBase::OnStartBron();
    TimerService::Instance().Decrease(this, dustDelay, [this] {
        // Position is read when the timer fires, not when it is set, and the effect grows with the
        // footprint.
        MonsterServices::Instance().PlayEffect("Bron_1016", Position(), AssetsBundles::UIEffect,
                                               Vec3(Config->SizeX, Config->SizeY, 1), Constant::SortLayer::Monster);
    });
}

void Monster::OnBronEnd() {
    // It may have died before its birth ended; its bar and badge must then stay hidden.
    if (State == BattleState::Dead) return;
    CellBase::OnBronEnd();
    HpSlider->SetHpBarDisplay(DisPlayHp);
    SetRollSignDisplay(true);
    MonsterServices& monsters = MonsterServices::Instance();
    monsters.RemoveSplitMonster(this);
    // A monster placed without a played birth makes no sound and does not queue its birth skills.
    if (!PlayBron) return;
    PlayBronSound();
    // The skills are not cast here; the monster is only put in the cache of the newly born.
    if (ActionHandler->BronSkills.HasSkill()) AddOnce(monsters.CurBornMonsterCache, this);
}

void Monster::Update() {
    // The bits are looked through only while at least one debuff holds it back.
    if (_holds) ForgetClearedDeBuffs();
    ActionHandler->SkillBuffsUpdate();
}

void Monster::Recycle() {
    ActionHandler->ResetData();
    CellBase::Recycle(); // its handlers of rounds and steps end with its references
    DisPlayHp = true;
    // IsSplit is set before placing and ResetData leaves it alone, so it has to be cleared at the
    // end of a life.
    BronData.BossSplit = IsSplit = false;
    SetUnassailable(false);
    OnDieStart.Clear();
    // Last, because from here on the pool may give the object out again.
    MonsterServices::Instance().Recycle(this);
}

void Monster::ForceRecycle() {
    // Listeners hear of the removal as they do at a death, but OnDieStart, the kill credit and the
    // death skills are left out.
    EventServices::Broadcast(CustomEventType::MonsterDestroy, this);
    DisplaySomethingOnMove(false);
    _buffState->ClearBuff();
    RemoveFromLst();
    MonsterServices::Instance().RemoveFromBossLst(this);
    SetMapInfo(false);
    Recycle();
}

// --- attributes ---

PropertityData& Monster::Propertity() {
    // Built on first use, so attributes can be asked for before the first ResetData. That call
    // assigns the record anew, so don't keep the reference from one life to the next.
    if (!_myPropertity) SetPropertity();
    return *_myPropertity;
}

void Monster::SetPropertity() { _myPropertity = PropertityServices::GetMonsterPropertity(*this); }

// Ratios are floats: 30 x 0.8 comes out a hair above 24, which would show as 25 and take one more hit.
void Monster::RoundOffHp() {
    constexpr double floatError = 1e-6;
    Morvell::Propertity& hp = Propertity().HP();
    const double whole = std::round(hp.MaxVal);
    // Only at full health, and only within a millionth of the whole number: 24.000001 becomes 24,
    // while 24.5 stays. A maximum of 0.3 would round to 0, but the tolerance is then 0 too and it
    // stays.
    if (hp.CurrentVal() != hp.MaxVal || std::abs(hp.MaxVal - whole) > whole * floatError) return;
    hp.MaxVal = whole;
    hp.SetCurrentVal(whole);
}

double Monster::CurHP() { return Propertity().HP().CurrentVal(); }
double Monster::MaxHP() { return Propertity().HP().MaxVal; }
double Monster::CurATK() { return Propertity().ATK().CurrentVal(); }
float Monster::HpRatio() { return PropertityServices::GetPropertityRatio(Propertity().HP()); }
bool Monster::Unassailable() { return Propertity().IsInvincible; }
void Monster::WriteHp(double value) { Propertity().HP().SetCurrentVal(value); }

// The end of a shield or of a stone gaze does not open an obstacle to hits.
void Monster::SetUnassailable(bool isUnassailable) {
    Propertity().IsInvincible = isUnassailable || CellType == Morvell::CellType::Obstacle;
}

void Monster::ResetHp(double baseValue) {
    Propertity().HP().SetNewValue(baseValue, true);
    RefreshHp(true);
}

void Monster::ResetAtk(double baseValue) { Propertity().ATK().SetNewValue(baseValue, true); }

void Monster::SetPropertyScale(float hpScale, float atkScale) {
    Propertity().SetScale(PropertityType::Hp, hpScale);
    Propertity().SetScale(PropertityType::ATK, atkScale);
    // Scaling can bring the float error back, so the HP is rounded before the bar shows it.
    RoundOffHp();
    RefreshHp(true);
}

Monster::Scales Monster::GetPropertyScale() {
    return {Propertity().GetScale(PropertityType::Hp), Propertity().GetScale(PropertityType::ATK)};
}

void Monster::SetEditorHp(int level) {
    const auto* kind = ConfigService::Get<CreationMonsterConfig>(Config->Id);
    const auto* strength = ConfigService::Get<MonsterEditorLevel>(level);
    if (!kind || !strength) return;
    // With a ratio of 1.5, an Hp of 200 and a BossHp of 4, a normal monster gets 300 and a boss
    // 1200.
    const auto times = [kind](float ratio, int value, int bossFactor) {
        return ratio * static_cast<float>(value) * static_cast<float>(kind->IsBoss ? bossFactor : 1);
    };
    ResetHp(times(kind->HpRatio, strength->Hp, strength->BossHp));
    ResetAtk(times(kind->AtkRatio, strength->Atk, strength->BossAtk));
    HpSlider->SetHpBarDisplay(true);
}

// --- looks and places ---

void Monster::InitHpSlider() { HpSlider->Init(CurHP(), Config->SizeX, BronData.BossSplit); }

void Monster::RefreshHp(bool toMax) {
    // Rounded up, so that one with 0.3 HP left shows 1 and not 0.
    const auto shown = [](double hp) { return static_cast<std::int64_t>(std::ceil(hp)); };
    if (toMax) HpSlider->SetHp(shown(CurHP()), shown(MaxHP()));
    else HpSlider->SetHp(shown(CurHP()));
}

void Monster::SetEnable(bool isEnabled) {
    CellBase::SetEnable(isEnabled);
    // Enabling allows both even while a debuff forbids them; ReapplyDeBuffs has to follow where
    // one may be in force.
    CanMove = CanAtk = isEnabled;
    SetBgDisplay(isEnabled);
}

void Monster::SetRollSignDisplay(bool display) {
    // The wish is kept apart from what is shown, so that RefreshRoundSign can decide again when
    // the row or the countdown changes.
    _isSignWanted = display;
    RefreshRoundSign();
}

// Who can't attack from where he stands has no rounds to count, and in the attack row the next round is his.
void Monster::RefreshRoundSign() {
    if (!RoundSign) return;
    // A near attacker shows its badge only in the attack row, with 0; a remote one with 3 rounds
    // left shows 3 further up as well.
    _sign->SetActive(_isSignWanted && AttackType != Morvell::AttackType::None && IsInAtkRange());
    RoundSign->SetRoundText(InAtkRow() ? 0 : AtkInterval);
}

void Monster::SetBgDisplay(bool display) {
    if (_plate) _plate->SetActive(display);
}

void Monster::DisplaySomethingOnMove(bool display) {
    SetBgDisplay(display);
    SetRollSignDisplay(display);
    // Asking for the bar is not enough: DisPlayHp can forbid it, and a hidden monster must not be
    // given away by it.
    HpSlider->SetHpBarDisplay(display && DisPlayHp && !HideState);
}

Ref<SceneObject> Monster::GetLaunchPosTran(std::string_view name) const {
    return SkeletonTran ? SkeletonTran->FindChild(name) : nullptr;
}

Vec3 Monster::GetMissilePoint() const {
    // The first child of the skeleton is the launch point; without one the answer is the origin of
    // the world, not the monster's place.
    return SkeletonTran && SkeletonTran->ChildCount() > 0 ? SkeletonTran->Child(0)->Position() : Vec3(0);
}

// At y = 2 with a half height of 0.5 and a collider offset of 0.1 the top is at 2.6.
float Monster::GetTopY() const { return Position().y + HalfSize + (Collider ? Collider->Offset.y : 0); }
// AttackType::None counts as in range in the attack row, which is why the badge tests for it
// separately.
bool Monster::IsInAtkRange() const { return InAtkRow() || AttackType == Morvell::AttackType::Remote; }
bool Monster::HasHideSkill() const { return ActionHandler->SoleHide != nullptr; }

} // namespace Morvell
