/*
 * Ties each window class of the battle to the panel value by which UIServices knows it.
 */
#include "game/battle/windows/Banners.h"
#include "game/battle/windows/UIBattleController.h"
#include "game/battle/windows/UIOperatController.h"
#include "game/battle/windows/UIPauseController.h"
#include "game/battle/windows/UIReviveController.h"
#include "game/battle/windows/UISelectSkillController.h"
#include "game/battle/windows/UISettleController.h"
#include "game/battle/windows/UITurnplateAwardController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// A new battle window needs a line here, with its class and its own panel. Deriving from a
// registered class is not enough: the boss's arrival window extends the monster's and still has
// its own entry, because the panel is the key.
void RegisterBattleWindows() {
    UIServices::SetClass<UIBattleController>(UiEnum::Panel_Battle);
    UIServices::SetClass<UIBossComeFutureController>(UiEnum::Panel_BossComeFuture);
    UIServices::SetClass<UIBossComeStageController>(UiEnum::Panel_BossComeStage);
    UIServices::SetClass<UIMonsterComeStageController>(UiEnum::Panel_MonsterComeStage);
    UIServices::SetClass<UIOperatController>(UiEnum::Panel_Operat);
    UIServices::SetClass<UIPauseController>(UiEnum::Panel_Pause);
    UIServices::SetClass<UIReviveController>(UiEnum::Panel_Revive);
    UIServices::SetClass<UISelectSkillController>(UiEnum::Panel_SelectSkill);
    UIServices::SetClass<UISettleController>(UiEnum::Panel_Settle);
    UIServices::SetClass<UITurnplateAwardController>(UiEnum::Panel_TurnplateAward);
}

} // namespace Morvell
