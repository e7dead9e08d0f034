#include "engine/base/Settings.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"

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

bool DeviceSettings::Has(const std::string& key) { return Values.contains(key); }

std::string DeviceSettings::GetText(const std::string& key, const std::string& fallback) {
    const auto found = Values.find(key);
    return found == Values.end() ? fallback : found->second;
}

int DeviceSettings::GetNumber(const std::string& key, int fallback) {
    const auto found = Values.find(key);
    int number = fallback;
    if (found != Values.end()) FromJson(Json(found->second), number);
    return number;
}

void DeviceSettings::Set(const std::string& key, const std::string& text) {
    const auto [entry, isNew] = Values.try_emplace(key, text);
    if (!isNew && entry->second == text) return;
    entry->second = text;
    Save();
}

void DeviceSettings::Set(const std::string& key, int number) { Set(key, std::to_string(number)); }

void DeviceSettings::Remove(const std::string& key) {
    if (Values.erase(key) > 0) Save();
}

} // namespace Engine
