/*
 * Converts a level between the cells that are edited and the text form that LevelText reads and
 * writes. ToEditorInfo starts from a published LevelInfo, takes its name through NameOf and fills
 * the cells through ParseData.
 */
#include "game/creation/levels/EditorInfo.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/LevelText.h"
#include "game/config/rows/ComputerMageRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/creation/levels/CreationServer.h"
#include "game/ui/UiKitHelper.h"

#include <algorithm>

namespace Morvell {

EditorType CellInfo::Kind() const {
    const bool isLarge = !IsObstacle() && ConfigService::Get<MonsterConfig>(id)->BaseType != BaseCellType::Base;
    return isLarge ? EditorType::Boss : EditorType::Monster;
}

std::string CellInfo::IconUrl() const {
    return IsObstacle() ? std::string(UiKitHelper::Activity) + CreationServer::ObsName
                        : UiKitHelper::GetMosnterIcon(ConfigService::Get<MonsterConfig>(id)->Icon);
}

// An empty level passes all_of, so it counts as having no monster.
bool EditorInfo::HasMonster() const { return !std::ranges::all_of(infos, &CellInfo::IsObstacle); }

std::string EditorInfo::ToData() const {
    std::vector<LevelText::Unit> units;
    for (const CellInfo& cell : infos)
        units.push_back({cell.IsObstacle(), cell.pos.x, cell.pos.y, cell.id, cell.level});
    return LevelText::Write(units);
}

// Replaces the cells and leaves levelId and name alone.
void EditorInfo::ParseData(std::string_view text) {
    const LevelText::Reading reading = LevelText::Read(text);
    infos.clear();
    for (const LevelText::Unit& unit : reading.Units)
        infos.push_back(
            {unit.IsObstacle ? CellType::Obstacle : CellType::Monster, {unit.X, unit.Y}, unit.Id, unit.Level});
}

// Without a row in the table, the result refers to the level's own missionName, so the level must
// outlive it.
const std::string& NameOf(const LevelInfo& level) {
    const auto* row = ConfigService::TryGet<ComputerLevelConfig>(static_cast<int>(level.id));
    return row ? LanguageHelper::GetLanguage(row->Name) : level.missionName;
}

EditorInfo ToEditorInfo(const LevelInfo& level) {
    EditorInfo info{level.id, NameOf(level), {}};
    info.ParseData(level.data);
    return info;
}

} // namespace Morvell
