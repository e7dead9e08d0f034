#include "game/modes/friends/UIFriendsController.h"
#include "game/modes/ranking/UIPlayerInfoController.h"
#include "game/modes/ranking/UIRankingController.h"
#include "game/modes/tower/TowerWindows.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

void RegisterModeWindows() {
    RegisterTowerWindows();
    UIServices::SetClass<UIRankingController>(UiEnum::Panel_Ranking);
    UIServices::SetClass<UIPlayerInfoController>(UiEnum::Panel_PlayerInfo);
    UIServices::SetClass<UIFriendsController>(UiEnum::Panel_Friends);
}

} // namespace Morvell
