#pragma once
// Small texts that belong to the device and not to an account. They lie in one JSON file in the program's settings
// folder, written whole on each change.

#include "engine/base/Files.h"

#include <string>

namespace Engine {

class DeviceSettings {
public:
    static void Open(const Path& file);
    static std::string GetText(const std::string& key); ///< empty when it was never set
    static void Set(const std::string& key, const std::string& text);
};

} // namespace Engine
