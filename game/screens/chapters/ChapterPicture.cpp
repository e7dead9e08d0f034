#include "game/screens/chapters/ChapterPicture.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

namespace {
/// "map-meadow" is the battle ground, "vista-meadow" its view.
std::string PictureOf(const ChapterConfig& chapter, const std::string& kind) {
    const MapConfig* map = ConfigService::Get<MapConfig>(chapter.MapId);
    return map ? UiKitHelper::Main + kind + map->PrefabName.substr(map->PrefabName.find('-')) : "";
}
} // namespace

std::string ChapterPicture::Isle(const ChapterConfig& chapter) { return PictureOf(chapter, "isle"); }
std::string ChapterPicture::Vista(const ChapterConfig& chapter) { return PictureOf(chapter, "vista"); }

} // namespace Morvell
