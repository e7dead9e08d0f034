/*
 * Ties the panels of pets and talents to the controller classes that serve them.
 * RegisterPetWindows makes one SetClass call for each panel and then hands over to
 * RegisterWarSoulWindows, so a single call covers the war souls as well.
 */
#include "game/pets/souls/WarSoulWindows.h"
#include "game/pets/talents/UITalentController.h"
#include "game/pets/talents/UITalentSummaryController.h"
#include "game/pets/windows/PetAdvResults.h"
#include "game/pets/windows/PetDialogs.h"
#include "game/pets/windows/UIPetAdvanceController.h"
#include "game/pets/windows/UIPetController.h"
#include "game/pets/windows/UIPetDataController.h"
#include "game/pets/windows/UIPetReductionController.h"
#include "game/pets/windows/UISelectBattlePetController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterPetWindows() {
    UIServices::SetClass<UIPetController>(UiEnum::Panel_Pet);
    UIServices::SetClass<UIPetDataController>(UiEnum::Panel_PetData);
    UIServices::SetClass<UIPetAdvanceController>(UiEnum::Panel_PetAdvance);
    // This pair and the next differ by one letter: UIPetAdvResultController belongs to
    // Panel_PetAdvResult, UIPetsAdvResultController to Panel_PetsAdvResult. Both names are valid
    // in either call, so the compiler would not notice a swap.
    UIServices::SetClass<UIPetAdvResultController>(UiEnum::Panel_PetAdvResult);
    UIServices::SetClass<UIPetsAdvResultController>(UiEnum::Panel_PetsAdvResult);
    UIServices::SetClass<UIPetReductionController>(UiEnum::Panel_PetReduction);
    UIServices::SetClass<UIPetAdvRuleController>(UiEnum::Panel_PetAdvRule);
    UIServices::SetClass<UIPetConfigureController>(UiEnum::Panel_PetConfigure);
    UIServices::SetClass<UIPetSkillTipsController>(UiEnum::Panel_PetSkillTips);
    UIServices::SetClass<UIPetTipsController>(UiEnum::Panel_PetTips);
    UIServices::SetClass<UISelectBattlePetController>(UiEnum::Panel_SelectBattlePet);
    UIServices::SetClass<UITalentController>(UiEnum::Panel_Talent);
    UIServices::SetClass<UITalentSummaryController>(UiEnum::Panel_TalentSummary);
    RegisterWarSoulWindows();
}

} // namespace Morvell
