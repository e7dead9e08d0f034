#include "game/battle/modes/CommonBattle.h"

#include "game/battle/drops/DropService.h"
#include "game/battle/flow/StandardStates.h"
#include "game/config/rows/ChapterRows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

BattleStates CommonBattle::GetAllStatus() { return Flow::StandardStates(); }

void CommonBattle::OnPreStartBattle() {
    BattleBase::OnPreStartBattle();
    DropService::Instance().InitByChpaterIndex(DropSrcType::Common, ChapterConfig->Index);
    DropService::Instance().InitDropScale(1, 1, 1, 1, 1);
    UIServices::Instance().OpenBattle(0, BattleTipDataType::Level, true);
}

} // namespace Morvell
