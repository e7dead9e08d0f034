/*
 * Keeps the settings in one map in memory, filled from the file by Open and written back whole by
 * each Set that changes something. Open has to come first: until then the path is empty and
 * changes stay in memory.
 */
#include "engine/base/Settings.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/SetAside.h"

namespace Engine {

namespace {
Path File;
std::map<std::string, std::string> Values;

void Save() {
    if (!File.empty()) WriteFileWhole(File, WriteRecord(Values));
}
} // namespace

void DeviceSettings::Open(const Path& file) {
    File = file;
    Values.clear();
    const std::optional<std::string> content = ReadFile(file);
    if (!content || ReadRecord(*content, Values)) return;
    Guarded([&] { LogWarning("the settings are unreadable; they were set aside as {}", SetAside(file).string()); });
}

std::string DeviceSettings::GetText(const std::string& key) {
    const auto found = Values.find(key);
    return found == Values.end() ? "" : found->second;
}

void DeviceSettings::Set(const std::string& key, const std::string& text) {
    const auto [entry, isNew] = Values.try_emplace(key, text);
    // try_emplace leaves an existing value alone, so an equal text costs no write, while a new key
    // is saved even with an empty text.
    if (!isNew && entry->second == text) return;
    entry->second = text;
    Save();
}

} // namespace Engine
