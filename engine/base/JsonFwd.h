#pragma once
#include <nlohmann/json_fwd.hpp>

namespace Engine {
/// A document whose objects keep the order of their members.
using Json = nlohmann::ordered_json;
} // namespace Engine
