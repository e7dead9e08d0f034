/*
 * Ties panel ids to the controller classes that run them, so that code which knows only a UiEnum
 * value can open the window by it. The arena does so when it opens its shop, gift and line-up
 * windows. The ids below belong to the ranking, friends, arena and ranked windows; those of the
 * tower are left to a function of its own.
 */
#include "game/modes/arena/UIElementArenaController.h"
#include "game/modes/arena/UIElementArenaGiftController.h"
#include "game/modes/arena/UIElementArenaPetConfigController.h"
#include "game/modes/arena/UIElementArenaShopController.h"
#include "game/modes/arena/UIElementServerRankController.h"
#include "game/modes/friends/UIFriendsController.h"
#include "game/modes/ranked/UIRankGradeAwardController.h"
#include "game/modes/ranked/UIRankGradeController.h"
#include "game/modes/ranked/UIRankRoomController.h"
#include "game/modes/ranked/UISettleRankController.h"
#include "game/modes/ranking/UIPlayerInfoController.h"
#include "game/modes/ranking/UIRankingController.h"
#include "game/modes/tower/TowerWindows.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

// A new window of these modes takes two edits here: the include of its controller, which SetClass
// takes as a template argument, and the line that pairs it with its id.
void RegisterModeWindows() {
    RegisterTowerWindows();
    UIServices::SetClass<UIRankingController>(UiEnum::Panel_Ranking);
    UIServices::SetClass<UIPlayerInfoController>(UiEnum::Panel_PlayerInfo);
    UIServices::SetClass<UIFriendsController>(UiEnum::Panel_Friends);
    UIServices::SetClass<UIElementArenaController>(UiEnum::Panel_ElementArena);
    UIServices::SetClass<UIElementArenaGiftController>(UiEnum::Panel_ElementArenaGift);
    UIServices::SetClass<UIElementArenaPetConfigController>(UiEnum::Panel_ElementArenaPetConfig);
    UIServices::SetClass<UIElementArenaShopController>(UiEnum::Panel_ElementArenaShop);
    UIServices::SetClass<UIElementServerRankController>(UiEnum::Panel_ElementServerRank);
    UIServices::SetClass<UIRankGradeController>(UiEnum::Panel_RankGrade);
    UIServices::SetClass<UIRankGradeAwardController>(UiEnum::Panel_RankGradeAward);
    UIServices::SetClass<UIRankRoomController>(UiEnum::Panel_RankRoom);
    UIServices::SetClass<UISettleRankController>(UiEnum::Panel_SettleRank);
}

} // namespace Morvell
