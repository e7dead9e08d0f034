/*
 * Decides whether a saved battle can be resumed, by comparing the record and the player's data
 * with the config tables and the map. IsKnownBattle has to be true before IsSoundRound is asked,
 * because the latter dereferences the chapter's row without a check. A round passes only if its
 * level, balls, skills and board all do.
 */
#include "game/battle/resume/RecordCheck.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/SkillRows.h"

#include <algorithm>
#include <set>

namespace Morvell {

namespace {
template <class Row> bool HasRow(int id) { return ConfigService::TryGet<Row>(id) != nullptr; }

bool IsSoundBoard(const std::vector<SaveMonsterInfo>& units, const ChapterConfig& chapter) {
    // Holds the cells of the units checked so far; a cell that is already in it means an overlap,
    // and the board fails.
    std::set<GridPoint> taken;
    for (const SaveMonsterInfo& unit : units) {
        BaseCellType footprint = BaseCellType::Base;
        if (unit.Type == CellType::Monster) {
            const auto* monster = unit.RestoreData ? ConfigService::TryGet<MonsterConfig>(unit.RestoreData->ID) : nullptr;
            if (!monster) return false;
            // BirthLevel may be 0 and may equal LevelNum.
            if (unit.RestoreData->BirthLevel < 0 || unit.RestoreData->BirthLevel > chapter.LevelNum) return false;
            footprint = monster->BaseType;
        } else if (unit.Type != CellType::CellObj || unit.ObjType < CellObjType::BallAddOne ||
                   unit.ObjType > CellObjType::IcePiton) {
            return false;
        }
        if (unit.Pos.x < MapServices::LeftCol || unit.Pos.x > MapServices::RightCol) return false;
        // A monster of two rows appears half above the board, on a point that it adds itself.
        const bool mayStandOut = footprint == BaseCellType::SuperMonster;
        // mayStandOut counts as 1: a SuperMonster may stand at BornRow + 1, others at BornRow at
        // most.
        if (unit.Pos.y < MapServices::AtkRow || unit.Pos.y > MapServices::BornRow + mayStandOut) return false;
        for (const GridPoint cell : MapServices::GetChildsPos(footprint, unit.Pos)) {
            // Cells above BornRow needn't be on the map for such a monster; its other cells must
            // be.
            const bool hasPlace = MapServices::Instance().IsPosInMap(cell) || (mayStandOut && cell.y > MapServices::BornRow);
            if (!hasPlace || !taken.insert(cell).second) return false;
        }
    }
    return true;
}
} // namespace

bool IsKnownBattle(const RestoreGameService& record) {
    const BattleServices& battles = BattleServices::Instance();
    return battles.HasBattleType(record.SavedType()) && battles.GetChapterConfig(Player().ChapterIndex);
}

bool IsSoundRound(const RestoreGameService& record) {
    const ChapterConfig& chapter = *BattleServices::Instance().GetChapterConfig(Player().ChapterIndex);
    const LevelConfig* level = ConfigService::TryGet<LevelConfig>(Player().CurLevelID);
    // The level has to belong to the player's chapter and carry his level number, so that the
    // saved indexes agree.
    if (!level || level->ChapterIndex != chapter.Index || level->Level != Player().LevelIndex) return false;
    const HeroSaveData& hero = record.HeroSaveData.Value();
    const std::vector<SaveMonsterInfo>& board = record.SaveBattleCellInfo.Value();
    // An empty list passes all_of and an empty board passes IsSoundBoard, so balls and units are
    // asked for separately; a hero without skills is accepted.
    return hero.HasData() && std::ranges::all_of(hero.BallData, HasRow<BallConfig>) &&
           std::ranges::all_of(hero.SkillData, HasRow<SkillConfig>) && !board.empty() && IsSoundBoard(board, chapter);
}

} // namespace Morvell
