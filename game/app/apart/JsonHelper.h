#pragma once

#include "engine/base/Json.h"
#include "game/app/helpers/LogHelper.h"

namespace Morvell::JsonHelper {

/// None, logged, when the text is no JSON object.
inline std::optional<Engine::Json> TryPrase(std::string_view jsonStr) {
    std::optional<Engine::Json> json = Engine::ParseJson(jsonStr);
    if (json && json->is_object()) return json;
    LogHelper::LogError("a text is no JSON object");
    return {};
}

} // namespace Morvell::JsonHelper
