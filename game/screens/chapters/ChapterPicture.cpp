/*
 * Builds the picture addresses for the place of a chapter. The three functions differ only in the
 * kind they pass to PictureOf, which takes the rest of the name from the prefab of the chapter's
 * map.
 */
#include "game/screens/chapters/ChapterPicture.h"

#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/ui/UiKitHelper.h"

namespace Morvell {

namespace {
/// "map-meadow" is the battle ground, "isle-meadow" its place on the map.
std::string PictureOf(const ChapterConfig& chapter, const std::string& kind) {
    const MapConfig* map = ConfigService::Get<MapConfig>(chapter.MapId);
    // The dash stays with the tail: "map-meadow" leaves "-meadow", so "left" gives "left-meadow".
    // A prefab name must hold a dash, as substr throws without one.
    return map ? UiKitHelper::Main + kind + map->PrefabName.substr(map->PrefabName.find('-')) : "";
}
} // namespace

std::string ChapterPicture::Isle(const ChapterConfig& chapter) { return PictureOf(chapter, "isle"); }
std::string ChapterPicture::LeftLandmark(const ChapterConfig& chapter) { return PictureOf(chapter, "left"); }
std::string ChapterPicture::RightLandmark(const ChapterConfig& chapter) { return PictureOf(chapter, "right"); }

} // namespace Morvell
