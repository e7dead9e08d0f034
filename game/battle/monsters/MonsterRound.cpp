// What one monster does in a round: it moves, counts down and attacks, unless a debuff holds it back.
#include "engine/base/Log.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/app/sound/AudioServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterBuffData.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/Hide.h"
#include "game/battle/monsterskills/PassiveSkill.h"
#include "game/config/rows/MonsterRows.h"

namespace Morvell {

// --- moving ---

void Monster::ChooseMoveClip() {
    // Carries one monster through its round. Ready counts down or takes up the attack stance,
    // Attack and the skill methods hand over to ActionHandler, and Move claims a cell and animates
    // the way there. Idle is where actions come to rest: it also puts a monster that left its cell
    // back in place. The debuffs that hold a monster are bits in _holds; ApplyDeBuff and
    // RemoveDeBuff turn them into CanAtk and CanMove, which the round's methods ask before they
    // act.
    const char* clip = MoveType == Morvell::MoveType::Jupm       ? "jump"
                       : MoveType == Morvell::MoveType::Transfer ? "blink"
                       : MoveType == Morvell::MoveType::Impact   ? "charge"
                                                                 : "move";
    // A skeleton that lacks the clip keeps the Move name it already has.
    if (SkeletonHandler->ExistAnimation(clip)) SkeletonHandler->Move = clip;
}

// The answer is false only for a monster that may move but finds no cell. One that is held or
// skips its move counts as moved, so MoveAll does not list it as blocked and nobody makes it try
// again.
bool Monster::Move() {
    if (SkipMove) return true;
    const std::optional<GridPoint> next = CanMove ? TryGetNextPos() : std::nullopt;
    if (next) DoMove(*next);
    else RefreshRoundSign();
    return next || !CanMove;
}

std::optional<GridPoint> Monster::TryGetNextPos() {
    MapServices& map = MapServices::Instance();
    std::optional<GridPoint> next;
    switch (MoveType) {
    case Morvell::MoveType::Jupm:
    case Morvell::MoveType::Transfer: next = map.TryGetNullPos(); break;
    case Morvell::MoveType::Impact: next = TryGetImpactPos(); break;
    case Morvell::MoveType::Move: {
        const GridPoint below{Pos.x, Pos.y - MapServices::CellStep};
        if (map.IsPosInMap(below) && !map.IsPosHasBeenOccupy(below)) next = below;
        break;
    }
    case Morvell::MoveType::None: break;
    }
    // The cell is claimed before the animation starts, so that units whose turn comes later in the
    // same pass already find it taken.
    if (next) map.SetMapInfo({*next, true, this});
    return next;
}

void Monster::HorMove() {
    if (CanMove) CellBase::HorMove();
    else RefreshRoundSign();
}

void Monster::DoMove(GridPoint newPos) {
    CellBase::DoMove(newPos);
    if (MoveType == Morvell::MoveType::Jupm || MoveType == Morvell::MoveType::Transfer) {
        PlayJumpAnimation();
    } else {
        SkeletonHandler->PlayAnimation(SkeletonHandler->Move, false);
        // The tween lasts exactly as long as the clip, so both stop together. The callback holds a
        // Ref and tests it, as the monster may be gone by then.
        TweenMove::DoMove(GObj, GetPosition(), SkeletonHandler->GetAnimationDuration(SkeletonHandler->Move),
                          [self = Ref(this)] {
                              if (self) self->OnMoveComplete();
                          });
    }
    PlayMoveSound();
}

// A jump and a teleport are both timed by the moments of their clip.
void Monster::PlayJumpAnimation() {
    const auto onMoment = [this](const std::string& moment) {
        if (MoveType == Morvell::MoveType::Transfer) {
            if (moment == "OnTransferStart") OnTransferStart();
            if (moment == "OnTransferEnd") OnTransferEnd();
        } else {
            if (moment == "OnJumpStart") OnJumpStart();
            if (moment == "OnJumpEnd") OnJumpEnd();
        }
    };
    DisplaySomethingOnMove(false);
    // This must be set before the clip is started: if the clip cannot play, OnMoveComplete runs
    // right below, and Idle uses the flag to put the monster on its cell.
    _isAwayFromCell = true;
    if (SkeletonHandler->PlayAnimation(SkeletonHandler->Move, onMoment, [this] { OnMoveComplete(); })) return;
    // When no clip plays, neither its moments nor its end would arrive, and the monster would stay
    // in its move. The landing and the completion are therefore called here.
    OnJumpEnd();
    OnMoveComplete();
}

void Monster::OnJumpStart() {
    constexpr float jumpSeconds = 0.5f;
    TweenMove::DoMove(GObj, GetPosition(), jumpSeconds);
}

void Monster::OnTransferEnd() { SetPosition(); }

void Monster::OnMoveComplete() {
    // A clip or tween may end after the monster has died; its state must then stay Dead.
    if (State == BattleState::Dead) return;
    RefreshRoundSign();
    Idle();
}

void Monster::PlayMoveSound() {
    constexpr int stepSound = 13018;
    AudioServices::Instance().Play2DSound(stepSound);
}

// A push can carry a monster out of range when it is already set to attack. It gives the attack
// up, and an interval that Ready had put to 0 starts afresh, so it has to count down again.
void Monster::OnRepelEnd() {
    if (State == BattleState::PreAttack) {
        if (AtkInterval == 0) SetAtkInterval(false);
        if (!IsInAtkRange()) Idle();
    }
    if (!IsInAtkRange()) RefreshRoundSign();
}

void Monster::Idle() {
    // The exchange clears the flag even for a dead monster, so the return to the cell happens at
    // most once for each departure.
    if (std::exchange(_isAwayFromCell, false) && State != BattleState::Dead) {
        TweenMove::Release(GObj);
        SetPosition();
        SkeletonHandler->SetSortLayer(Constant::SortLayer::Monster);
        DisplaySomethingOnMove(true);
    }
    // A frozen monster never becomes idle here; it goes to Confine and stays there until
    // RemoveDeBuff has cleared the Frozen bit and calls Idle again.
    if (IsHeldBy(DeBuffType::Frozen) && State != BattleState::Dead) State = BattleState::Confine;
    else CellBase::Idle();
}

// --- attacking ---

void Monster::SetAtkInterval(bool display) {
    AtkInterval = Config->AtkInterval;
    // A configured interval of 3 with a CurRemoteReadyRound of 1 makes 4 for a Remote role; other
    // roles keep the 3.
    if (RoleType == Morvell::RoleType::Remote) AtkInterval += BattleServices::Instance().CurRemoteReadyRound;
    if (display) RefreshRoundSign();
}

void Monster::Ready() {
    if (AttackType == Morvell::AttackType::None) return;
    if (!CanAtk) {
        // A monster that cannot attack still counts down, but stops at 0 and casts nothing.
        if (AtkInterval > 0) --AtkInterval;
    } else if (InAtkRow()) {
        // A hidden monster has to show itself first, and its attack stance follows from the
        // callback.
        if (!HideState) OnPreAttack();
        else if (ActionHandler->SoleHide) ActionHandler->SoleHide->ForceShowSelf([this] { OnPreAttack(); });
        // OnPreAttack loads the full interval through SetAtkInterval, so the 0 that is shown in
        // the attack row has to be written after it.
        AtkInterval = 0;
        RefreshRoundSign();
    } else if (AttackType == Morvell::AttackType::Remote) {
        // With an interval of 2, the first two calls count down to 1 and 0 and cast attack skills,
        // and the third takes up the attack stance. A hidden monster waits at 0 until it is
        // visible.
        if (AtkInterval > 0) {
            --AtkInterval;
            AtkSkill();
        } else if (!HideState) {
            OnPreAttack();
        }
    }
}

void Monster::OnPreAttack() {
    // The callback from ForceShowSelf may come when CanAtk has already been lost, so the condition
    // is tested here again.
    if (AttackType == Morvell::AttackType::None || !CanAtk) return Idle();
    State = BattleState::PreAttack;
    SetAtkInterval(false);
    SkeletonHandler->PlayAnimation(SkeletonHandler->PreAttack, true);
}

void Monster::Attack() {
    if (CanAtk) ActionHandler->Attack();
}

void Monster::MoveToHero(std::function<void()> moveEnd) {
    // The larger the monster, the higher it stops above the hero. With a HalfSize of 1 against 0.5
    // for a cell, the excess is 0.5 and the distance 1 + 2 * 0.5 = 2; a monster of one cell stops
    // at 1.
    const float beyondOneCell = HalfSize - MapServices::Instance().HalfSize;
    const Vec3 beforeHero = HeroServices::Instance().GetMyHero()->Position() + Vec3(0, 1 + 2 * beyondOneCell, 0);
    DisplaySomethingOnMove(false);
    SkeletonHandler->SetSortLayer(Constant::SortLayer::Ball); // the hero would hide it
    TweenMove::DoMove(GObj, beforeHero, MonsterServices::AttackMoveTime / 2,
                      [self = Ref(this), moveEnd = std::move(moveEnd)] {
                          // If Idle has run in the meantime, it has cleared _isAwayFromCell and
                          // sent the monster back, so the blow that moveEnd stands for is dropped.
                          if (self && self->_isAwayFromCell && self->State != BattleState::Dead) moveEnd();
                      });
    _isAwayFromCell = true;
}

void Monster::OnAttackEnd() {
    if (InAtkRow()) Die();
    else Idle();
}

void Monster::AtkSkill() {
    if (CanAtk) ActionHandler->AtkSkill();
}
void Monster::MoveSkill() {
    if (CanAtk) ActionHandler->MoveSkill();
}
void Monster::BornSkill() {
    if (CanAtk) ActionHandler->BornSkill();
}

void Monster::RoundUpdate() {
    constexpr double cureShare = 0.15;
    ActionHandler->CheckBuff();
    // The cure comes after CheckBuff, so it goes by the RoundCure that holds once the buffs are
    // checked. With 50 of 200 points left it adds 200 * 0.15 = 30, which makes 80.
    if (BuffData->RoundCure) SetCurHP(CurHP() + MaxHP() * cureShare);
}

// --- debuffs ---

namespace {
// Only these take away CanAtk; ApplyDeBuff ignores the others. Frozen alone also takes away
// CanMove and stops the clip.
constexpr DeBuffType HoldingDeBuffs[] = {DeBuffType::Frozen, DeBuffType::Numbness, DeBuffType::UnAtk};

// The enum value is the bit's place, so a type with value 3 gets 8. Values must stay below the
// number of bits in an unsigned.
unsigned BitOf(DeBuffType type) { return 1u << static_cast<unsigned>(type); }

bool IsKnown(DeBuffType type) {
    // This relies on None being the first and Curse the last value; a type added after Curse would
    // be logged and refused.
    if (type >= DeBuffType::None && type <= DeBuffType::Curse) return true;
    LogError("未知类型DeBuff：{}", static_cast<int>(type));
    return false;
}
} // namespace

bool Monster::IsHeldBy(DeBuffType type) const { return (_holds & BitOf(type)) != 0; }

void Monster::SetHeldBy(DeBuffType type, bool isHeld) {
    constexpr Color ice{0.7f, 0.9f, 1, 1};
    constexpr float paleness = 0.8f;
    _holds = isHeld ? _holds | BitOf(type) : _holds & ~BitOf(type);
    if (type != DeBuffType::Frozen) return;
    Color tint = isHeld ? ice : Color{1, 1, 1, 1};
    // The tint replaces the whole colour, so the present alpha is carried over and a half faded
    // skeleton stays half faded.
    tint.A = SkeletonHandler->GetSkeletonColor().A;
    SkeletonHandler->SetColor(tint);
    // A hidden monster keeps the desaturation it has, whether it is being frozen or thawed.
    if (!HideState) SkeletonHandler->SetDesaturate(isHeld ? paleness : 0);
}

// Whoever clears all its buffs says nothing of it, and sees to its state himself.
void Monster::ForgetClearedDeBuffs() {
    for (const DeBuffType type : HoldingDeBuffs)
        if (IsHeldBy(type) && !_buffState->DeBuffState.CheckSomeDeBuff(type)) SetHeldBy(type, false);
}

void Monster::AddDeBuff(DeBuffType type) {
    if (!ActionHandler->CheckBuffImmune(type)) return ApplyDeBuff(type);
    // What does not hold it is forgotten: it would keep a later one off, and hold it in a resumed battle.
    if (std::ranges::count(HoldingDeBuffs, type) > 0) _buffState->DeBuffState.RemoveDebuff(type);
}

void Monster::ApplyDeBuff(DeBuffType type) {
    if (!IsKnown(type) || State == BattleState::Dead || std::ranges::count(HoldingDeBuffs, type) == 0) return;
    SetHeldBy(type, true);
    CanAtk = false;
    if (type == DeBuffType::Frozen) {
        CanMove = false;
        SkeletonHandler->Pause();
    }
    // Idle makes the change of state: Confine for a frozen monster, the plain idle for the others,
    // which also calls off an attack that was about to come.
    if (!IsConfined()) Idle();
}

void Monster::ReapplyDeBuffs() {
    // Bits whose debuff has gone are dropped first, or the loop would take CanAtk away again for a
    // debuff that no longer exists.
    ForgetClearedDeBuffs();
    for (const DeBuffType type : HoldingDeBuffs)
        if (IsHeldBy(type)) ApplyDeBuff(type);
}

void Monster::RemoveDeBuff(DeBuffType type) {
    if (!IsKnown(type) || !IsHeldBy(type)) return;
    SetHeldBy(type, false);
    // While Frozen remains, the end of another debuff clears only its own bit; the rest is worked
    // out when the ice goes.
    if (State == BattleState::Dead || IsHeldBy(DeBuffType::Frozen)) return;
    if (ActionHandler->skillBuffs.Has(SkillBuffId::Gaze)) return;
    const auto* rebirth = ActionHandler->TryGetPassiveSkill<PassiveSkill::Rebirth>();
    const bool liesWaiting = rebirth && rebirth->AgonalState;
    const bool isStone = HideState && dynamic_cast<MonsterSkill::Petrify*>(ActionHandler->SoleHide);
    // Attacking needs every hold gone, moving does not. If Frozen ends while Numbness lasts, the
    // monster can move again, unless it lies waiting or is stone, but still cannot attack.
    CanAtk = !liesWaiting && !_holds;
    CanMove = !liesWaiting && !isStone;
    SkeletonHandler->Resume();
    Idle();
}

} // namespace Morvell
