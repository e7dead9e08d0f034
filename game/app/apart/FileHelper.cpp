/*
 * Checks, lists, empties and copies folders through std::filesystem. CheckPath guards the listing,
 * where a missing folder throws, and the emptying, where it is created.
 */
#include "game/app/apart/FileHelper.h"

#include "engine/base/Error.h"

#include <algorithm>

namespace fs = std::filesystem;

namespace Morvell {

void FileHelper::CheckPath(const Path& path, bool isCreat) {
    if (fs::is_directory(path)) return;
    if (!isCreat) throw Error("没有此路径:" + path.string());
    fs::create_directories(path);
}

bool FileHelper::CheckFile(const Path& path) { return fs::is_regular_file(path); }

void FileHelper::GetAllFiles(std::vector<Path>& files, const Path& dir) {
    CheckPath(dir, false);
    std::vector<Path> folders;
    // Subfolders wait until the loop is done, so a folder's own files come before any deeper ones.
    for (const fs::directory_entry& entry : fs::directory_iterator(dir))
        (entry.is_directory() ? folders : files).push_back(fs::absolute(entry.path()));
    for (const Path& folder : folders) GetAllFiles(files, folder);
}

void FileHelper::CleanDirectory(const Path& dir) {
    CheckPath(dir, true);
    for (const fs::directory_entry& entry : fs::directory_iterator(dir)) fs::remove_all(entry.path());
}

void FileHelper::CopyDirectory(const Path& srcDir, const Path& tgtDir) {
    if (!fs::exists(srcDir)) return;
    // Both paths are resolved first, so that ".." or a link cannot hide that one holds the other;
    // the target need not exist yet. A target equal to the source is refused too.
    const Path source = fs::weakly_canonical(srcDir), target = fs::weakly_canonical(tgtDir);
    // By whole steps of the path, so that "data/ab" does not count as inside "data/a".
    if (std::mismatch(source.begin(), source.end(), target.begin(), target.end()).first == source.end())
        throw Error("父目录不能拷贝到子目录！");
    fs::create_directories(target);
    fs::copy(source, target, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
}

} // namespace Morvell
