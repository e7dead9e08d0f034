#include "game/battle/flow/SkillChoices.h"

#include "game/battle/flow/FlowServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/ui/UIServices.h"

namespace Morvell::Flow {

void ChioseSkill::OnUpdate(BattleFsm& fsm, float, float) {
    if (!_canShowSkill) {
        _canShowSkill = BattleSkillServices::Instance().CanShowSkill(&MyHero());
        if (_canShowSkill) UIServices::Instance().OpenSelectSkill(SelectSkillType::Skill_3);
    } else if (Manager().CheckSkillClose()) {
        GoOn(fsm);
    }
}

void EquipChioseSkill::OnEnter(BattleFsm&) { UIServices::Instance().OpenSelectSkill(SelectSkillType::Skill_3); }

void EquipChioseSkill::OnUpdate(BattleFsm& fsm, float, float) {
    if (Manager().CheckSkillClose()) GoOn(fsm);
}

} // namespace Morvell::Flow
