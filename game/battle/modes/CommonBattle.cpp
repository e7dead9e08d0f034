/*
 * Runs a chapter with unscaled drops and, once the server has answered, may offer the gift panel.
 * OnBattleOver_Derive notes the highest open chapter and EndFight_WebBack compares against it, so
 * the panel is considered only when the chapter after it is now open.
 */
#include "game/battle/modes/CommonBattle.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/ui/UIServices.h"

namespace Morvell {

BattleStates CommonBattle::GetAllStatus() { return Flow::StandardStates(); }

void CommonBattle::OnPreStartBattle() {
    BattleBase::OnPreStartBattle();
    DropService::Instance().InitByChpaterIndex(DropSrcType::Common, ChapterConfig->Index);
    DropService::Instance().InitDropScale(1, 1, 1, 1, 1);
    UIServices::Instance().OpenBattle(0, BattleTipDataType::Level, true);
}

void CommonBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    // Must be read before the base handles the end, or the comparison would lose the earlier
    // state.
    _highestChapter = Player().UnlockMaxChapterIndex;
    BattleBase::OnBattleOver_Derive(gameResult, dropItems);
}

void CommonBattle::EndFight_WebBack(const std::vector<ItemData>& award) {
    BattleBase::EndFight_WebBack(award);
    if (LevelService::IsChapterUnlocked(_highestChapter + 1)) NewPlayerGiftCheck();
}

void CommonBattle::NewPlayerGiftCheck() {
    LocalDataLong& last = Player().NewPlayerPopTime;
    // Only a time stamp within today counts as shown; one from tomorrow or later does not block
    // the panel.
    const bool isDone = last >= TimeHelper::TodayTime() && last < TimeHelper::TomorrowTime();
    if (isDone || !RechargeLoginService::Instance().HasAnythingToday()) return;
    last.SetValue(TimeHelper::ClientNowSeconds());
    UIServices::Instance().SetCheckPanel(false, WaitOpenUIType::NewPlayerGift);
}

} // namespace Morvell
