/*
 * Runs a battle whose monsters all come in its first round, from a formation chosen by the
 * difficulty. The state CavenBornMonster decides whether a round brings monsters, and
 * CreateMonster then turns the formation's texts into orders. Victory needs the board to be
 * cleared, and the result goes out through SendReport.
 */
#include "game/battle/modes/CavernBattle.h"

#include "engine/base/Log.h"
#include "game/battle/flow/RoundEdges.h"
#include "game/battle/flow/StandardStates.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/ArenaRows.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
/// Only a new battle's first round brings monsters.
class CavenBornMonster : public Flow::BornMonster {
    bool IsCreateMonster(BattleFsm& fsm) override {
        // The flag is spent even when the battle is restored, so the later rounds of a restored
        // battle bring nothing either.
        return std::exchange(_firstBornMonster, false) && !fsm.Owner().isRestore;
    }
    bool _firstBornMonster = true;
};

/// The formations take turns with the difficulty.
std::vector<MonsterData> GetMonsterSpawnData(int difficultyId, int roll) {
    const int count = static_cast<int>(ConfigService::GetAll<FormationConfig>().size());
    // With 4 formations, difficulty 4 takes row 4 and difficulty 5 row 1 again. The ids must
    // therefore run from 1 without gaps; a missing row gives no monsters.
    const FormationConfig* row = count ? ConfigService::Get<FormationConfig>((difficultyId - 1) % count + 1) : nullptr;
    if (!row) return {};
    std::vector<MonsterData> orders;
    for (const std::string& text : row->Formation) {
        if (text.empty()) continue;
        const auto [monster, point] = ReadPlacement(text);
        // An entry that cannot be read is logged and left out; the others still come.
        if (monster && point)
            orders.emplace_back(*monster, GridPoint(point->first, point->second), LevelService::Instance().Level, roll);
        else
            LogError("formation {} has the unreadable entry \"{}\"", row->Id, text);
    }
    return orders;
}
} // namespace

BattleStates CavernBattle::GetAllStatus() { return Flow::StandardStatesWith<CavenBornMonster>(); }

void CavernBattle::OnPreStartBattle() {
    BattleBase::OnPreStartBattle();
    InitActivityDrops(DropSrcType::Cavern);
    InitMonsterCfgByChapter(DifficultyID);
    UIServices::Instance().OpenBattle(0, BattleTipDataType::Roll, true);
}

void CavernBattle::CreateMonster(bool) {
    MonsterServices::Instance().CreateMonsters(GetMonsterSpawnData(DifficultyID, RollCount), HPScale, AtkScale,
                                               GetCreateMonsterAgent());
}

bool CavernBattle::CheckChapterVictory() {
    return BattleBase::CheckChapterVictory() && MonsterServices::Instance().CheckMonsterNotInBattle();
}

void CavernBattle::OnBattleOver_Derive(Morvell::GameStatus gameResult, const std::vector<ItemData>& dropItems) {
    SendReport(ActivityType::Cavern, EndActivity_Common(), gameResult, dropItems);
}

} // namespace Morvell
