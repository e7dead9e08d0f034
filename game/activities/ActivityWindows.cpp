/*
 * Ties window ids of the activities to the controller classes that run them. Code that opens a
 * window names only the id, as the carnival's shop row does with Panel_CarnivalRechargePop, so the
 * pairing made here decides which class answers. The controller headers are included because
 * SetClass takes the class itself as its template argument.
 */
#include "game/activities/carnival/UICarnivalController.h"
#include "game/activities/carnival/UICarnivalPopController.h"
#include "game/activities/carnival/UICarnivalRechargePopController.h"
#include "game/activities/carnival/UISeasonGiftController.h"
#include "game/activities/chart/UIMonsterChartController.h"
#include "game/activities/chart/UIMonsterPreviewController.h"
#include "game/activities/hall/UIActivityController.h"
#include "game/activities/jigsaw/UIJigsawController.h"
#include "game/activities/mail/UIMailController.h"
#include "game/activities/mail/UIMailInfoController.h"
#include "game/activities/offline/CollectWindows.h"
#include "game/activities/offline/UIOffLineController.h"
#include "game/activities/offline/UIOffLineFastGetController.h"
#include "game/activities/signin/UISignInController.h"
#include "game/activities/signin/UISpringSignInController.h"
#include "game/activities/tasks/UIAwardSevenDayController.h"
#include "game/activities/tasks/UIDailyTaskController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// Each line pairs a different id with a different class, so none overrides another and their order
// does not matter. A further window of the activities takes its header and one more line.
void RegisterActivityWindows() {
    UIServices::SetClass<UIActivityController>(UiEnum::Panel_Activity);
    UIServices::SetClass<UISignInController>(UiEnum::Panel_SignIn);
    UIServices::SetClass<UISpringSignInController>(UiEnum::Panel_SpringSignIn);
    UIServices::SetClass<UIMailController>(UiEnum::Panel_Mail);
    UIServices::SetClass<UIMailInfoController>(UiEnum::Panel_MailInfo);
    UIServices::SetClass<UIOffLineController>(UiEnum::Panel_OffLine);
    UIServices::SetClass<UIOffLineFastGetController>(UiEnum::Panel_OffLineFastGet);
    UIServices::SetClass<UICollectGameController>(UiEnum::Panel_CollectGame);
    UIServices::SetClass<UICollectGameAwardController>(UiEnum::Panel_CollectGameAward);
    UIServices::SetClass<UIDailyTaskController>(UiEnum::Panel_DailyTask);
    UIServices::SetClass<UIAwardSevenDayController>(UiEnum::Panel_AwardSevenDay);
    // The carnival's windows lead to one another by id: the button of Panel_CarnivalPop opens
    // Panel_Carnival, whose shop rows open Panel_CarnivalRechargePop with a shop id and a
    // callback.
    UIServices::SetClass<UICarnivalController>(UiEnum::Panel_Carnival);
    UIServices::SetClass<UICarnivalRechargePopController>(UiEnum::Panel_CarnivalRechargePop);
    UIServices::SetClass<UICarnivalPopController>(UiEnum::Panel_CarnivalPop);
    UIServices::SetClass<UISeasonGiftController>(UiEnum::Panel_SeasonGift);
    UIServices::SetClass<UIJigsawController>(UiEnum::Panel_Jigsaw);
    UIServices::SetClass<UIMonsterChartController>(UiEnum::Panel_MonsterChart);
    UIServices::SetClass<UIMonsterPreviewController>(UiEnum::Panel_MonsterPreview);
}

} // namespace Morvell
