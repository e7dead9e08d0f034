#include "game/battle/core/BattleServices.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"

#include <algorithm>

namespace Morvell {

const ChapterConfig* BattleServices::GetChapterConfig(int index) const {
    const auto& chapters = ConfigService::GetAll<ChapterConfig>();
    const auto found = std::ranges::find(chapters, index, &ChapterConfig::Index);
    return found == chapters.end() ? nullptr : *found;
}

std::vector<int> BattleServices::GetChapterIndexs(int type) const {
    std::vector<int> indexes;
    for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>())
        if (chapter->Type == type) indexes.push_back(chapter->Index);
    return indexes;
}

} // namespace Morvell
