/*
 * Ties nine war soul window identifiers to the controller classes that run them. The one function
 * holds nothing but registrations, so it has to run before one of these windows is looked up by
 * its UiEnum value.
 */
#include "game/pets/souls/WarSoulWindows.h"

#include "game/pets/souls/UIAstrologyController.h"
#include "game/pets/souls/UIGetAwardController.h"
#include "game/pets/souls/UIShrineController.h"
#include "game/pets/souls/UIWarSoulBoxDetailController.h"
#include "game/pets/souls/UIWarSoulConfigureController.h"
#include "game/pets/souls/UIWarSoulController.h"
#include "game/pets/souls/UIWarSoulDataController.h"
#include "game/pets/souls/UIWarSoulGroupController.h"
#include "game/pets/souls/UIWarSoulSkillController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// Each call pairs a controller class, given as the template argument, with one UiEnum value. A
// further war soul window needs a line here and its include above.
void RegisterWarSoulWindows() {
    UIServices::SetClass<UIAstrologyController>(UiEnum::Panel_Astrology);
    UIServices::SetClass<UIGetAwardController>(UiEnum::Panel_GetAward);
    UIServices::SetClass<UIShrineController>(UiEnum::Panel_Shrine);
    UIServices::SetClass<UIWarSoulBoxDetailController>(UiEnum::Panel_WarSoulBoxDetail);
    UIServices::SetClass<UIWarSoulConfigureController>(UiEnum::Panel_WarSoulConfigure);
    UIServices::SetClass<UIWarSoulController>(UiEnum::Panel_WarSoul);
    UIServices::SetClass<UIWarSoulDataController>(UiEnum::Panel_WarSoulData);
    UIServices::SetClass<UIWarSoulGroupController>(UiEnum::Panel_WarSoulGroup);
    UIServices::SetClass<UIWarSoulSkillController>(UiEnum::Panel_WarSoulSkill);
}

} // namespace Morvell
