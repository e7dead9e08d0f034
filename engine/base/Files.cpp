/*
 * Reads, replaces and appends to files, and works out the per-user folders of the desktop. Both
 * writers make the parent folder first and send their bytes through WriteAll; failures are logged
 * and come back as false or an empty optional. WriteFileWhole writes beside the target and then
 * renames, while AppendToFile writes in place, so a failed append can leave part of its content
 * behind.
 */
#include "engine/base/Files.h"

#include "engine/base/Log.h"

#include <fcntl.h>
#include <pwd.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <mutex>

namespace Engine {

namespace {
// One write may take only part of the content: of 30 bytes 10 may go out, and the loop goes on
// with the other 20. A signal that interrupts it only causes another try.
bool WriteAll(int file, std::string_view content) {
    while (!content.empty()) {
        const ssize_t written = write(file, content.data(), content.size());
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        content.remove_prefix(static_cast<std::size_t>(written));
    }
    return true;
}

/// Services and some starters leave HOME out.
Path Home() {
    const char* named = std::getenv("HOME");
    if (named && *named) return named;
    const passwd* user = getpwuid(getuid());
    return user && *user->pw_dir ? user->pw_dir : "/tmp";
}

// A relative path in the variable is ignored like a missing one, so the result does not depend on
// the folder the program was started in.
Path DesktopFolder(const char* variable, const char* fallback) {
    const char* named = std::getenv(variable);
    return named && *named == '/' ? Path(named) : Home() / fallback;
}
} // namespace

std::optional<std::string> ReadFile(const Path& file) {
    std::error_code error;
    if (!std::filesystem::is_regular_file(file, error)) return {};
    std::ifstream stream(file, std::ios::binary);
    std::string content(std::filesystem::file_size(file, error), '\0');
    // Cut to what was really read, in case the file shrank after its size was asked.
    if (!error && stream.is_open()) content.resize(stream.read(content.data(), content.size()).gcount());
    if (stream.bad() || !stream.is_open()) {
        LogError("could not read {}", file.string());
        return {};
    }
    return content;
}

bool WriteFileWhole(const Path& file, std::string_view content) {
    static std::mutex lock; // two writers of one file share the name of the new one
    const std::lock_guard guard(lock);
    if (file.has_parent_path() && !MakeFolder(file.parent_path())) return false;
    const std::string fresh = file.string() + ".new";
    const int handle = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    // The data must reach the disk before the rename, or a power cut could leave the name pointing
    // at an incomplete file.
    const bool isWritten = handle >= 0 && WriteAll(handle, content) && fdatasync(handle) == 0;
    // Kept now because close and unlink may overwrite errno.
    int reason = errno;
    const bool isClosed = handle >= 0 && close(handle) == 0;
    if (isWritten && isClosed && std::rename(fresh.c_str(), file.c_str()) == 0) return true;
    // The content was written, so it was close or rename that failed, and errno now tells why.
    if (isWritten) reason = errno;
    if (handle >= 0) unlink(fresh.c_str());
    LogError("could not write {}: {}", file.string(), std::strerror(reason));
    return false;
}

bool AppendToFile(const Path& file, std::string_view content) {
    if (file.has_parent_path() && !MakeFolder(file.parent_path())) return false;
    const int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0644);
    const bool isWritten = handle >= 0 && WriteAll(handle, content);
    if (!isWritten) LogError("could not write {}: {}", file.string(), std::strerror(errno));
    if (handle >= 0) close(handle);
    return isWritten;
}

bool MakeFolder(const Path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    // The folder itself decides, not the result of creating it, so one that already exists counts
    // as success.
    if (std::filesystem::is_directory(folder, error)) return true;
    LogError("could not make the folder {}", folder.string());
    return false;
}

// An absolute name would replace `folder` in the join. Steps are compared whole: "a/../b" is
// refused, "a..b" passes.
std::optional<Path> JoinInside(const Path& folder, std::string_view name) {
    const Path part(name);
    if (name.empty() || name.find('\0') != std::string_view::npos || part.is_absolute()) return {};
    for (const Path& step : part)
        if (step == "..") return {};
    return folder / part;
}

Path UserDataFolder(std::string_view programName) { return DesktopFolder("XDG_DATA_HOME", ".local/share") / programName; }

Path UserSettingsFolder(std::string_view programName) { return DesktopFolder("XDG_CONFIG_HOME", ".config") / programName; }

} // namespace Engine
