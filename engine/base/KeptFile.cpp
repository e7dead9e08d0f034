/*
 * Keeps a text in two files and repairs the first from the second. Reading tries the file, then
 * its ".good" copy; a copy that passes isSound is written back. Damaged files are set aside before
 * that, since the write would replace them.
 */
#include "engine/base/KeptFile.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/SetAside.h"

namespace Engine {

namespace {
Path CopyOf(const Path& file) { return file.string() + ".good"; }

/// None when there is no such file, nothing in it, or nothing that can be read.
std::optional<std::string> ReadSound(const Path& file, const std::function<bool(const std::string&)>& isSound) {
    std::optional<std::string> text = ReadFile(file);
    return text && !text->empty() && isSound(*text) ? std::move(text) : std::nullopt;
}

/// An empty file has nothing to keep. What is no file at all must make room for one.
bool HasContent(const Path& file) {
    std::error_code error;
    const bool isFile = std::filesystem::is_regular_file(file, error);
    return isFile ? std::filesystem::file_size(file, error) > 0 : std::filesystem::exists(file, error);
}
} // namespace

KeptText ReadKeptFile(const Path& file, const std::function<bool(const std::string&)>& isSound) {
    if (auto text = ReadSound(file, isSound)) return {std::move(*text), FileFate::Sound};
    const Path copy = CopyOf(file);
    const bool hasFile = HasContent(file), hasCopy = std::filesystem::exists(copy);
    // An empty file without a copy counts as new, not as lost.
    if (!hasFile && !hasCopy) return {};
    auto text = ReadSound(copy, isSound);
    LogError("{} is {}; {}", file.string(), hasFile ? "damaged" : "empty or gone",
             text ? "its copy stands in" : "no copy can be read");
    const auto setAside = [](const Path& damaged) {
        // Guarded, so that a failure to set a file aside does not keep the text of the copy from
        // the caller.
        Guarded([&] { LogWarning("it was set aside as {}", SetAside(damaged).string()); });
    };
    if (hasFile) setAside(file);
    if (!text && hasCopy) setAside(copy);
    if (!text) return {"", FileFate::Lost};
    WriteFileWhole(file, *text);
    return {std::move(*text), FileFate::Restored};
}

bool WriteKeptFile(const Path& file, std::string_view text) {
    // The copy is touched only after the file was written whole, so a failure or a kill at any
    // point leaves at least one complete text.
    return WriteFileWhole(file, text) && WriteFileWhole(CopyOf(file), text);
}

void RemoveKeptFile(const Path& file) {
    std::error_code error;
    for (const Path& one : {file, CopyOf(file)}) std::filesystem::remove(one, error);
}

} // namespace Engine
