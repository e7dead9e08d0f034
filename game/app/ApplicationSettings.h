#pragma once
// What is fixed for a build and not for a player: addresses, keys, the channel's switches. They stand in
// assets/application.json, which the build puts beside the bundles, and are read once at start.
//
//     const std::string key = ApplicationSettings::Text("SaveKey");

#include "game/Engine.h"

#include <string>

namespace Morvell {

inline constexpr const char* ApplicationVersion = "1.0.0";

class ApplicationSettings {
public:
    /// Throws when the file is missing or unreadable: without its keys the game would damage what players have saved.
    static void Read(const std::string& file);
    /// A missing setting throws.
    static std::string Text(const std::string& name);
    static int Number(const std::string& name);
    static bool Flag(const std::string& name) { return Number(name) != 0; }
    /// Changes a setting for this run: the command line and tests.
    static void Set(const std::string& name, std::string value);
};

} // namespace Morvell
