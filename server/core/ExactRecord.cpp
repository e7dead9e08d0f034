/*
 * Proves that a reading lost nothing: the value is written out again, and all of the original must
 * be found in that.
 */
#include "server/core/ExactRecord.h"

#include "engine/base/Json.h"

#include <algorithm>

namespace Morvell::Server {

namespace {
bool IsPartOf(const Engine::Json& part, const Engine::Json& whole) {
    // Objects may gain members, but a list must match in length and order: [1] is no part of [1,
    // 2].
    if (part.is_array()) return whole.is_array() && std::ranges::equal(part, whole, IsPartOf);
    if (!part.is_object() || !whole.is_object()) return part == whole;
    for (const auto& [name, member] : part.items())
        if (const auto same = whole.find(name); same == whole.end() || !IsPartOf(member, *same)) return false;
    return true;
}
} // namespace

bool HasAllOf(const Engine::Json& json, void (*write)(const void*, Engine::Json&), const void* value) {
    Engine::Json written;
    write(value, written);
    return IsPartOf(json, written);
}

} // namespace Morvell::Server
