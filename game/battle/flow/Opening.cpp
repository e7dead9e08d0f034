/*
 * Prepares the battle before the first round: the hero, his ball, pets and buffs are created, then
 * talents may insert the turntable and a skill choice before the first monsters. BornPlayer picks
 * the path, and TalentStep runs a talent's function by starting it, polling it and going on. A
 * restored battle skips the talent steps.
 */
#include "game/battle/flow/Opening.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/pets/PetServices.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/talents/TalentServices.h"

namespace Morvell::Flow {

void BornPlayer::OnEnter(BattleFsm& fsm) {
    BattleBase& battle = fsm.Owner();
    // The order matters: the pets need the hero, and the record is restored before AddBuff so that
    // buffs it brought back are found there and not added twice to the hero.
    Hero* hero = HeroServices::Instance().CreateMyHero();
    hero->SetHeroDefaultBall(battle.ChapterConfig->BeginBall);
    PetServices::Instance().CreatePetsToBattle(hero);
    if (battle.isRestore)
        RestoreGameService::Instance().RestoreData(battle.HPScale, battle.AtkScale, battle.GetCreateMonsterAgent());
    battle.OnHeroCreated();
    AddBuff();
}

void BornPlayer::AddBuff() {
    Hero& hero = MyHero();
    const bool isRestore = Manager().CurrentBattle->isRestore;
    for (const BuffShowUiConfig* row : ActivityServices::Instance().GetBuff_Challenge(true)) {
        BuffBase* buff = isRestore ? hero.MyBuffState().GetBuff(row->BuffId) : nullptr; // the record has given it back
        if (!buff) buff = hero.MyBuffState().AddBuff(row->BuffId, &hero);
        // A buff that triggers on shooting balls goes to each of the hero's pets too, with the pet
        // as its owner.
        if (!buff || buff->Config->SkillTriType != EffectTriType::ShotBall) continue;
        for (PetBase* pet : hero.OwnerPet) pet->MyBuffState().AddBuff(row->BuffId, pet);
    }
}

void BornPlayer::OnUpdate(BattleFsm& fsm, float, float) {
    const Hero* hero = HeroServices::Instance().MyHero();
    if (hero && hero->IsNotInBorn()) GoOn(fsm);
}

// With both talents held and the award due, the path is TurnplateAward, StartSelectSkill,
// BornMonster. The pick is counted on the way into StartSelectSkill, here or in TurnplateAward.
FlowType BornPlayer::GetNextFlowType(BattleFsm& fsm) {
    if (fsm.Owner().isRestore) return FlowType::BornMonster;
    const auto& held = TalentServices::Instance().TalentFuncs;
    if (fsm.Owner().ShowTurnplateAward() && held.contains(Turntable::TalentId)) return FlowType::TurnplateAward;
    if (!held.contains(SelectSkill::TalentId)) return FlowType::BornMonster;
    ++Manager().SkillPickCount;
    return FlowType::StartSelectSkill;
}

void TalentStep::OnEnter(BattleFsm&) {
    BattleFlowFunc* step = TalentServices::Instance().GetFlowFunc(_talentId);
    _isStarted = step && step->Func();
}

void TalentStep::OnUpdate(BattleFsm& fsm, float, float) {
    BattleFlowFunc* step = TalentServices::Instance().GetFlowFunc(_talentId);
    // Func may refuse at first, so it is retried each frame until it returns true; only from the
    // frame after that is CheckComplete asked.
    if (step && !_isStarted) _isStarted = step->Func();
    else if (!step || step->CheckComplete()) GoOn(fsm);
}

FlowType TurnplateAward::GetNextFlowType(BattleFsm&) {
    ++Manager().SkillPickCount;
    return FlowType::StartSelectSkill;
}

} // namespace Morvell::Flow
