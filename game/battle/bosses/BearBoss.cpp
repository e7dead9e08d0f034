/*
 * Plays out a fight in which a bear is worn down by signs. A Monster173 that dies next to it adds
 * one; at MaxSign the bear turns feeble and falls, and a Monster174 rider is put on the board
 * while the "GoDown" buff holds the bear down. The buff's removal sends the rider back, the
 * rider's Recycle then calls the bear's GoUp, and that clears the signs and the feebleness. Bear
 * and rider point at each other, and either may be missing, so both sides test before they call.
 */
#include "game/battle/bosses/BearBoss.h"

#include "game/app/RoutineHelper.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/SaveCellInfo.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/WatchedClip.h"

namespace Morvell {

namespace {
constexpr int FeebleRounds = 2;

/// `then` also runs when another clip cuts this one short, but not when the monster has died.
void PlayThen(Monster* unit, const char* clip, std::function<void()> then) {
    unit->State = BattleState::Skill;
    const auto goOn = [unit, then = std::move(then)] {
        if (unit->State != BattleState::Dead) then();
    };
    PlayWatchedClip(unit, clip, "", {.OnEnd = goOn, .OnCut = goOn});
}
} // namespace

// --- the bear ---

Boss172::Boss172()
    : SuperBoss({.Keep = "Boss_Season3_Standby", .Attack = "Boss_Season3_AttackStandby",
                 .HeroHit = "Boss_Season3_Attack"}) {}

void Boss172::OnInit() {
    SuperBoss::OnInit();
    ActionHandler->RepeatBronSkill = true;
}

void Boss172::OnBronEnd() {
    SuperBoss::OnBronEnd();
    isOnLeft = GetIsOnLeft();
    SetSignNum(SignNum);
}

void Boss172::Recycle() {
    ActionHandler->skillBuffs.Dispose("GoDown");
    monster = nullptr;
    SignNum = 0;
    Feeble = false;
    SuperBoss::Recycle();
}

// It is resumed without signs and rider, so nothing would end what holds it down now.
std::optional<SaveMonsterInfo> Boss172::GetCellInfo() {
    std::optional<SaveMonsterInfo> info = SuperBoss::GetCellInfo();
    if (SignNum == MaxSign) info->CanAtk = info->CanMove = true;
    return info;
}

// The middle column, x = 6, counts as right: 4 is left, 6 is not.
bool Boss172::GetIsOnLeft() const { return Pos.x < MapServices::MiddleCol; }

GridPoint Boss172::GetDirEdgePos(GridPoint origin, GridPoint step) const {
    while (!IsChildPosBeOccupied(origin + step)) origin = origin + step;
    return origin;
}

std::optional<GridPoint> Boss172::TryGetNextPos() {
    // Gives up its own cells first, so that they do not block the search for the edge. They are
    // taken again when it cannot move; after a success they stay free and the side flips, so the
    // next walk goes the other way.
    SetMapInfo(false);
    const GridPoint edge = GetDirEdgePos(Pos, {isOnLeft ? MapServices::CellStep : -MapServices::CellStep, 0});
    if (edge == Pos) {
        SetMapInfo(true);
        return std::nullopt;
    }
    isOnLeft = !isOnLeft;
    return edge;
}

void Boss172::Ready() {
    if (!Feeble) SuperBoss::Ready();
}

void Boss172::RemoveDeBuff(DeBuffType type) {
    SuperBoss::RemoveDeBuff(type);
    // The base class may have given CanAtk and CanMove back; a feeble bear must lose them again.
    if (Feeble) SetFeeble(true);
}

void Boss172::SetSignNum(int count) {
    SignNum = count;
    EventServices::Broadcast(CustomEventType::ChangeFeebleSign, SignNum);
}

void Boss172::SetFeeble(bool isFeeble) {
    Feeble = isFeeble;
    CanAtk = CanMove = !isFeeble;
}

void Boss172::SetAnimSate(bool feeble) {
    SkeletonHandler->Hitted = feeble ? "hitted_2" : "hitted";
    SkeletonHandler->Idle = feeble ? "idle_2" : "idle";
}

void Boss172::AddSign() {
    // Signs that come while it is feeble or in rage are lost, not saved up.
    if (Feeble || ActionHandler->RageState) return;
    SetSignNum(SignNum + 1);
    if (SignNum < MaxSign) return;
    SetFeeble(true);
    SetRollSignDisplay(false);
    ActionHandler->AddBuff({.ID = "Feeble", .KeepRound = FeebleRounds});
    PlayThen(this, "skill", [this] { GoDown(); });
}

void Boss172::GoDown() {
    if (!Feeble) return GoUp(); // rage has come while it fell
    monster = Monster174::GoDown(this);
    LieDown(FeebleRounds);
}

void Boss172::LieDown(int rounds) {
    // The idle name must change before Idle plays it.
    SetAnimSate(true);
    Idle();
    ActionHandler->AddBuff({.ID = "GoDown", .KeepRound = rounds, .OnRemove = [this] { CallRiderBack(); }});
}

void Boss172::CallRiderBack() {
    if (monster && monster->State != BattleState::Dead) monster->GoUp();
    else GoUp(); // he found no cell, or was swept off the board
}

void Boss172::GoUp() {
    if (State == BattleState::Dead) return;
    // wasReady is captured before PlayThen sets State to Skill; read inside the callback, State
    // would no longer tell.
    PlayThen(this, "skill_2", [this, wasReady = State == BattleState::PreAttack] {
        // Comes before Ready, which does nothing while Feeble is set.
        SetFeeble(false);
        SetSignNum(0);
        SetAnimSate(false);
        SetRollSignDisplay(true);
        Idle();
        if (wasReady) OnPreAttack();
        else if (ActionHandler->RageState) Ready();
    });
}

void Boss172::OnMonsterRaged() {
    if (!Feeble) return;
    // Only the flag and CanAtk change here; SetFeeble(false) in GoUp gives CanMove back. If rage
    // comes during the fall clip, there is no "GoDown" buff yet, and GoDown itself turns to GoUp.
    Feeble = false;
    CanAtk = true;
    ActionHandler->ClearSkilBuffs(); // the end of "GoDown" calls the rider
}

void Boss172::RestoreBuff() {
    SetSignNum(Player().Boss172BuffNum.Value());
    // A full count puts it straight back on the ground without the fall clip, for one round
    // instead of FeebleRounds.
    if (SignNum != MaxSign) return;
    SetFeeble(true);
    LieDown(1);
    RoutineHelper::DelayToDo(this, DELAY::WaitForNextFrame, [this] {
        for (Monster* other : MonsterServices::Instance().CurMonsters)
            if (!monster) monster = dynamic_cast<Monster174*>(other);
        // With no rider found, monster stays null and CallRiderBack lets the bear rise by itself.
        if (monster) monster->InitBoss72(this);
    });
}

// --- the rider ---

Monster174* Monster174::GoDown(Boss172* boss) {
    // Cells have odd coordinates, so {0, 0} rules none of them out.
    const std::optional<GridPoint> pos = MapServices::Instance().TrtGetRandomPos(BaseCellType::Base, {0, 0});
    const BattleBase* battle = BattleServices::Instance().CurrentBattle;
    if (!pos || !battle) return nullptr;
    const MonsterData order(ConfigId, *pos, 1, battle->RollCount);
    auto* rider = dynamic_cast<Monster174*>(MonsterServices::Instance().CreatMonster(order, true));
    if (!rider) return nullptr;
    rider->InitBoss72(boss);
    rider->State = BattleState::Skill;
    return rider;
}

void Monster174::OnBronEnd() {
    Monster::OnBronEnd();
    CanAtk = CanMove = false;
    // boss is set by InitBoss72, after CreatMonster has returned; a birth that ends earlier sends
    // no event.
    if (boss && HadBirthClip()) EventServices::Broadcast(CustomEventType::ChangeFeebleSign, boss->SignNum);
}

// Between two falls he waits in the pool: parked among the living, he would draw the hero's spells.
void Monster174::GoUp() {
    // Stops a second call, and tells Recycle that he has climbed.
    if (std::exchange(_isLeaving, true)) return;
    MyBuffState().ClearBuff();
    ActionHandler->ClearSkilBuffs();
    SkeletonHandler->Resume();
    SetEnable(false);
    SetMapInfo(false);
    PlayThen(this, "skill", [this] { ForceRecycle(); });
}

void Monster174::Recycle() {
    // Both fields are reset before he is recycled, so the next fall starts without them. Only a
    // rider who climbed raises the bear here; one removed otherwise leaves that to CallRiderBack
    // when the buff ends.
    const Ref<Boss172> bear = std::exchange(boss, nullptr);
    const bool hasClimbed = std::exchange(_isLeaving, false);
    Monster::Recycle();
    if (bear && hasClimbed) bear->GoUp();
}

void Monster174::OnHurt(RoleBase* attacker, double damage, ElementType type, HitDir hitDir) {
    // He takes ten times the damage: a hit of 50 counts as 500.
    constexpr double unguarded = 10;
    Monster::OnHurt(attacker, damage * unguarded, type, hitDir);
}

void Monster174::Repel() { HpSlider->ShowText(DamageState::免控); }

std::optional<SaveMonsterInfo> Monster174::GetCellInfo() { return std::nullopt; }

// --- the signs ---

void Monster173::OnDead() {
    Monster::OnDead();
    CheckAddSignToBoss();
}

void Monster173::CheckAddSignToBoss() const {
    // Pos must still be the cell where it died, as only a bear within radius 1 of it gets the
    // sign.
    for (Monster* neighbour : MonsterServices::Instance().GetRadiusMonster<Monster>(Pos, 1))
        if (auto* bear = dynamic_cast<Boss172*>(neighbour)) bear->AddSign();
}

} // namespace Morvell
