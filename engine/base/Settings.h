#pragma once
// Small values that belong to the device and not to an account: window place, consent, last login. They lie in one
// JSON file in the program's settings folder, written whole on each change.

#include "engine/base/Files.h"

#include <string>

namespace Engine {

class DeviceSettings {
public:
    static void Open(const Path& file);
    static bool Has(const std::string& key);
    static std::string GetText(const std::string& key, const std::string& fallback = "");
    static int GetNumber(const std::string& key, int fallback = 0);
    static void Set(const std::string& key, const std::string& text);
    static void Set(const std::string& key, int number);
    static void Remove(const std::string& key);
};

} // namespace Engine
