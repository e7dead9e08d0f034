#include "game/battle/flow/Opening.h"

#include "game/activities/ActivityServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/flow/FlowServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/pets/battle/PetBase.h"
#include "game/pets/PetServices.h"
#include "game/pets/TalentServices.h"
#include "game/ui/UIServices.h"

namespace Morvell::Flow {

void BornPlayer::OnEnter(BattleFsm& fsm) {
    BattleBase& battle = fsm.Owner();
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
        if (!buff || buff->Config->SkillTriType != EffectTriType::ShotBall) continue;
        for (PetBase* pet : hero.OwnerPet) pet->MyBuffState().AddBuff(row->BuffId, pet);
    }
}

void BornPlayer::OnUpdate(BattleFsm& fsm, float, float) {
    const Hero* hero = HeroServices::Instance().MyHero();
    if (hero && hero->IsNotInBorn()) GoOn(fsm);
}

FlowType BornPlayer::GetNextFlowType(BattleFsm& fsm) {
    if (fsm.Owner().isRestore) return FlowType::BornMonster;
    const TalentServices& talents = TalentServices::Instance();
    if (fsm.Owner().ShowTurnplateAward() && talents.HasTalentFunc(TalentFunc::Turntable)) return FlowType::TurnplateAward;
    if (!talents.HasTalentFunc(TalentFunc::SelectSkill)) return FlowType::BornMonster;
    ++Manager().SkillPickCount;
    return FlowType::StartSelectSkill;
}

void TurnplateAward::OnEnter(BattleFsm&) {
    UIServices::Instance().OpenWindow(UiEnum::Panel_TurnplateAward, UiLayer::Low, UiPackageEnum::Battle, false,
                                      WindowAnimationType::None);
}

void TurnplateAward::OnUpdate(BattleFsm& fsm, float, float) {
    if (!UIServices::Instance().IsWindowOpen(UiEnum::Panel_TurnplateAward)) GoOn(fsm);
}

FlowType TurnplateAward::GetNextFlowType(BattleFsm&) {
    ++Manager().SkillPickCount;
    return FlowType::StartSelectSkill;
}

} // namespace Morvell::Flow
