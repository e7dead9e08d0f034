/*
 * Fills a monster's save record with the saved form of its buffs that count in rounds, replacing
 * any earlier list; other buffs are left out.
 */
#include "game/battle/board/SaveCellInfo.h"

#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/BuffRows.h"

namespace Morvell {

void SaveMonsterInfo::SaveMonsterBuffData(Monster* monster) {
    BuffSaveDatas.clear();
    for (const BuffBase* buff : monster->MyBuffState().BuffSortList())
        if (buff->Config->LifeCycle == LifeCycle::Rounds) BuffSaveDatas.push_back(buff->SaveBuff());
}

} // namespace Morvell
