#pragma once
// How the game server names things and amounts. These records are shared by many requests.

#include <cstdint>

namespace Morvell::ServerHelper {

/// A thing and its count. In "changeResources" and "changeItems" the count is the player's new total, elsewhere an
/// amount.
struct Item2 {
    int configId = 0;
    int count = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("count", count); }
};

/// An amount with a quality.
struct Item3 {
    int configId = 0;
    int count = 0;
    int qualityId = 0;
    template <class F> void Fields(F&& f) { f("configId", configId), f("count", count), f("qualityId", qualityId); }
};

/// An owned piece of equipment, or an owned pet.
struct Equip4 {
    int qualityId = 0;
    int configId = 0;
    std::int64_t id = 0; ///< the piece's own id
    int level = 0;
    template <class F> void Fields(F&& f) {
        f("qualityId", qualityId), f("configId", configId), f("id", id), f("level", level);
    }
};

} // namespace Morvell::ServerHelper
