#pragma once
// Works on whole folders. What cannot be done throws.

#include "engine/base/Files.h"
#include "game/Engine.h"

#include <vector>

namespace Morvell {

class FileHelper {
public:
    /// Makes a missing folder with its parents, or throws when it may not.
    static void CheckPath(const Path& path, bool isCreat);
    static bool CheckFile(const Path& path);
    /// Appends the files of a folder, then those of its subfolders.
    static void GetAllFiles(std::vector<Path>& files, const Path& dir);
    /// Deletes all that the folder holds; makes a missing one.
    static void CleanDirectory(const Path& dir);
    /// Copies all that a folder holds, over files of the same names. Throws when the target lies inside the source.
    static void CopyDirectory(const Path& srcDir, const Path& tgtDir);
};

} // namespace Morvell
