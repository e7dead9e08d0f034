#pragma once
// Files and folders. Reading and writing never throw: they answer and log. All texts are UTF-8 without a mark.

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

using Path = std::filesystem::path;

std::optional<std::string> ReadFile(const Path& file);
/// Replaces the file whole or not at all: a kill or a full disk in the middle leaves the old content.
bool WriteFileWhole(const Path& file, std::string_view content);
bool AppendToFile(const Path& file, std::string_view content);
bool MakeFolder(const Path& folder);

/// `folder` / `name` for a name that came from outside; none when it is absolute or leaves the folder.
std::optional<Path> JoinInside(const Path& folder, std::string_view name);

/// Where this desktop keeps a program's data, and its settings.
Path UserDataFolder(std::string_view programName);
Path UserSettingsFolder(std::string_view programName);

} // namespace Engine
