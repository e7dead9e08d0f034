#include "engine/ui/UiPackages.h"
#include "game/creation/farm/FarmDialogs.h"
#include "game/creation/farm/UIFarmItem.h"
#include "game/creation/farm/UIFarmlandController.h"
#include "game/creation/layouteditor/UILevelEditorController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterCreationWindows() {
    UiPackages::SetClass<UIFarmItem>(UIFarmItem::URL);
    UIServices::SetClass<UIFarmlandController>(UiEnum::Panel_Farmland);
    UIServices::SetClass<UISelectCropController>(UiEnum::Panel_SelectCrop);
    UIServices::SetClass<UIStopPlantController>(UiEnum::Panel_StopPlant);
    UIServices::SetClass<UIUnlockFarmController>(UiEnum::Panel_UnlockFarm);
    UIServices::SetClass<UIWaterController>(UiEnum::Panel_Water);
    UIServices::SetClass<UILevelEditorController>(UiEnum::Panel_LevelEditor);
}

} // namespace Morvell
