/*
 * Holds two folders for the whole program. Both are empty paths until SetFolders has run.
 */
#include "game/app/helpers/PathHelper.h"

namespace Morvell {

namespace {
Path assetsFolder, dataFolder;
}

void PathHelper::SetFolders(Path assets, Path data) {
    assetsFolder = std::move(assets);
    dataFolder = std::move(data);
}

const Path& PathHelper::AtreamingAssetsPath() { return assetsFolder; }
const Path& PathHelper::PersistentDataPath() { return dataFolder; }

} // namespace Morvell
