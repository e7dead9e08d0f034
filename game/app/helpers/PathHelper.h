#pragma once
// The folders that the game reads from and writes to. The program names them at start.

#include "engine/base/Files.h"
#include "game/Engine.h"

namespace Morvell {

class PathHelper {
public:
    /// `assets`: the bundles that came with the game; `data`: what the game keeps on this device.
    static void SetFolders(Path assets, Path data);
    static const Path& AtreamingAssetsPath();
    static const Path& PersistentDataPath();
    /// Downloaded files that can be fetched again.
    static Path cachePath() { return PersistentDataPath() / "Cache"; }
};

} // namespace Morvell
