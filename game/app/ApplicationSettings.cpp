/*
 * Holds the settings as texts in one map that Read fills and Set changes; Number converts at each
 * call, so it sees a value set a moment before.
 */
#include "game/app/ApplicationSettings.h"

#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"

#include <map>

namespace Morvell {

namespace {
std::map<std::string, std::string> values;
}

void ApplicationSettings::Read(const std::string& file) {
    const std::optional<std::string> content = ReadFile(file);
    if (!content || !ReadRecord(*content, values)) throw Error("the settings in " + file + " are unreadable");
}

std::string ApplicationSettings::Text(const std::string& name) {
    const auto found = values.find(name);
    if (found == values.end()) throw Error("there is no application setting named " + name);
    return found->second;
}

int ApplicationSettings::Number(const std::string& name) {
    const std::string text = Text(name);
    const std::optional<long long> number = ToInteger(text);
    // A whole number can still be too large: 3000000000 fits long long but not int, and throws
    // like a text that is no number.
    if (!number || !std::in_range<int>(*number))
        throw Error("the application setting " + name + " is no number: " + text);
    return static_cast<int>(*number);
}

// An unknown name is added.
void ApplicationSettings::Set(const std::string& name, std::string value) { values[name] = std::move(value); }

} // namespace Morvell
