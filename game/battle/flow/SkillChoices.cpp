/*
 * Opens the skill window for the choices owed after a pick-up and for the one given at a boss's
 * arrival, and goes on when the manager says that the selection is closed.
 */
#include "game/battle/flow/SkillChoices.h"

#include "game/battle/flow/FlowServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/ui/UIServices.h"

namespace Morvell::Flow {

bool TryOpenSkillChoice() {
    if (!BattleSkillServices::Instance().CanShowSkill(&MyHero())) return false;
    UIServices::Instance().OpenSelectSkill(SelectSkillType::Skill_3);
    return true;
}

void ChioseSkill::OnUpdate(BattleFsm& fsm, float, float) {
    // CanShowSkill may refuse for some frames, so opening is retried; the close check is first
    // made one frame after the window opens.
    if (!_canShowSkill) _canShowSkill = TryOpenSkillChoice();
    else if (Manager().CheckSkillClose()) GoOn(fsm);
}

void EquipChioseSkill::OnEnter(BattleFsm&) { UIServices::Instance().OpenSelectSkill(SelectSkillType::Skill_3); }

void EquipChioseSkill::OnUpdate(BattleFsm& fsm, float, float) {
    if (Manager().CheckSkillClose()) GoOn(fsm);
}

} // namespace Morvell::Flow
