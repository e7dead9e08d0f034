#pragma once
// JSON documents. Include this in source files; headers that only name a document include JsonFwd.h.

#include "engine/base/JsonFwd.h"

#include <nlohmann/json.hpp>

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// Reads a text; none when it is no JSON (nothing is thrown). Depth and size are limited.
std::optional<Json> ParseJson(std::string_view text);
/// One line, members in order, invalid UTF-8 replaced.
std::string CompactJson(const Json& json);

} // namespace Engine
