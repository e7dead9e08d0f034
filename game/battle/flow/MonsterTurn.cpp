/*
 * Drives the monsters' part of a round: attack, check of the outcome, effects before the move,
 * then the move, after which LevelUp follows. Each state starts its work in OnEnter and polls the
 * services in OnUpdate, starting the next piece only when the previous one is complete.
 * CheckPlayerStatus is the gate between the halves, where the round can stop for a victory or a
 * dead hero.
 */
#include "game/battle/flow/MonsterTurn.h"

#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/flow/FlowServices.h"
#include "game/pets/PetServices.h"

namespace Morvell::Flow {

namespace {
constexpr float TimeToBegin = 0.2f; ///< seconds before the monsters are asked whether they are done
} // namespace

void MonsterAttack::OnEnter(BattleFsm&) {
    _wait = Wait::Attacks;
    MyHero().TriHeroOwnedBuff(EffectTriType::MonsterAttackBefore);
    Monsters().Attack();
}

void MonsterAttack::OnUpdate(BattleFsm& fsm, float, float) {
    if (fsm.CurrentStateTime() < TimeToBegin) return;
    // Takes at most one step per frame. Attack skills start only when every attack is complete,
    // and monsters born from splits are waited for last, so the hero's status is checked on a
    // settled board.
    switch (_wait) {
    case Wait::Attacks:
        if (!Monsters().IsAllAttackComplete()) return;
        _wait = Wait::Skills;
        return Monsters().AtkSkill();
    case Wait::Skills:
        if (Monsters().IsAllSkillsComplete()) _wait = Wait::Splits;
        return;
    case Wait::Splits:
        if (Monsters().IsAllSplitMonsterBronEnd()) _wait = Wait::Nothing;
        return;
    case Wait::Nothing: return GoOn(fsm);
    }
}

void CheckPlayerStatus::OnEnter(BattleFsm& fsm) {
    // Victory is tested before death, so a chapter that is won while the hero falls counts as a
    // success.
    if (fsm.Owner().CheckChapterVictory()) fsm.Owner().EndWith(GameStatus::Success);
    else if (!MyHero().IsActive) MyHero().ChangeState(BattleState::Dead);
    else GoOn(fsm);
}

void CheckPlayerStatus::OnUpdate(BattleFsm& fsm, float, float) {
    // Reached when OnEnter didn't go on: a dead hero keeps the battle here until he is active
    // again.
    if (MyHero().IsActive && BallBuffServices::Instance().CheckMoveBeforeBuffCom()) GoOn(fsm);
}

void MonsterPreMove::OnEnter(BattleFsm&) {
    _petSkillTri = HeroServices::Instance().CheckHeroPetsEffect(EffectTriType::MoveBefore);
    if (!_petSkillTri) BallBuffServices::Instance().TriMoveBeforeBuff();
}

void MonsterPreMove::OnUpdate(BattleFsm& fsm, float, float) {
    BallBuffServices& buffs = BallBuffServices::Instance();
    // If pets cast, the buffs are held back until the pets are done; otherwise OnEnter has already
    // fired them and their own end is awaited.
    if (!(_petSkillTri ? PetServices::Instance().CheckAllPetSkillComplet() : buffs.CheckMoveBeforeBuffCom())) return;
    if (_petSkillTri) buffs.TriMoveBeforeBuff();
    GoOn(fsm);
}

void MonsterMove::OnEnter(BattleFsm&) {
    _isAllCellMoveComplete = false;
    Monsters().AllCellMove();
}

void MonsterMove::OnUpdate(BattleFsm& fsm, float, float) {
    if (fsm.CurrentStateTime() < TimeToBegin) return;
    if (!_isAllCellMoveComplete) {
        _isAllCellMoveComplete = Monsters().IsAllCellMoveComplete();
        // Move skills start once, in the frame in which the cells come to rest, and their end is
        // first asked in the next frame.
        if (_isAllCellMoveComplete) Monsters().MoveSkill();
    } else if (Monsters().IsAllSkillsComplete()) {
        FireBuffs(EffectTriType::MonsterMoveAfter);
        GoOn(fsm);
    }
}

} // namespace Morvell::Flow
