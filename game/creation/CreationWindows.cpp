/*
 * Ties the windows of the farm, the level editor, the level drafts and results, and the ball game
 * to the C++ classes that run them. One function makes two kinds of entries: components inside a
 * UI package are keyed by their URL, and whole windows are keyed by a UiEnum value. It creates no
 * window itself, so it has to run before the first of these is opened.
 */
#include "engine/ui/UiPackages.h"
#include "game/creation/farm/FarmDialogs.h"
#include "game/creation/farm/UIFarmItem.h"
#include "game/creation/farm/UIFarmlandController.h"
#include "game/creation/layouteditor/UILevelEditorController.h"
#include "game/creation/layouteditor/UI_Com_MapCell2x2.h"
#include "game/creation/levels/DraftWindows.h"
#include "game/creation/levels/ResultWindows.h"
#include "game/creation/levels/UICreate_ChallengeController.h"
#include "game/creation/turret/UIMiniGameController.h"
#include "game/creation/turret/UISettleShootBallController.h"
#include "game/creation/turret/UIShootBallController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterCreationWindows() {
    // UIFarmItem is keyed by URL because it is a component of a package, with no UiEnum value of
    // its own here. UI_Com_MapCell2x2 below follows the same rule.
    UiPackages::SetClass<UIFarmItem>(UIFarmItem::URL);
    UIServices::SetClass<UIFarmlandController>(UiEnum::Panel_Farmland);
    UIServices::SetClass<UISelectCropController>(UiEnum::Panel_SelectCrop);
    UIServices::SetClass<UIStopPlantController>(UiEnum::Panel_StopPlant);
    UIServices::SetClass<UIUnlockFarmController>(UiEnum::Panel_UnlockFarm);
    UIServices::SetClass<UIWaterController>(UiEnum::Panel_Water);
    UiPackages::SetClass<LayoutEditor::UI_Com_MapCell2x2>(LayoutEditor::UI_Com_MapCell2x2::URL);
    UIServices::SetClass<UILevelEditorController>(UiEnum::Panel_LevelEditor);
    UIServices::SetClass<UICreate_ChallengeController>(UiEnum::Panel_Create_Challenge);
    UIServices::SetClass<UICreateLevelController>(UiEnum::Panel_CreateLevel);
    UIServices::SetClass<UIReadLevelController>(UiEnum::Panel_ReadLevel);
    UIServices::SetClass<UIEditorSelfWinController>(UiEnum::Panel_EditorSelfWin);
    UIServices::SetClass<UIEditorSettleController>(UiEnum::Panel_EditorSettle);
    UIServices::SetClass<UIExitCreationBattleController>(UiEnum::Panel_ExitCreationBattle);
    UIServices::SetClass<UIMiniGameController>(UiEnum::Panel_MiniGame);
    UIServices::SetClass<UIShootBallController>(UiEnum::Panel_ShootBall);
    UIServices::SetClass<UISettleShootBallController>(UiEnum::Panel_SettleShootBall);
}

} // namespace Morvell
