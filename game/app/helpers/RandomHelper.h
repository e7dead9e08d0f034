#pragma once
// Dice of the game's rules.

#include "game/Engine.h"

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace Morvell {

class RandomHelper {
public:
    /// From `lower` up to but not including `upper`; `lower` when both are the same. Throws when `upper` is below.
    static int RandomNumber(int lower, int upper);

    // The chance of an entry is its weight; without any weight the first entry comes.
    /// An id of a list of ids with their weights.
    static int RandomByWeight(const std::vector<std::pair<int, int>>& ids);
    /// The index of a weight.
    static int RandomByWeight(const std::vector<int>& weights);
    /// An id of texts such as "11:3" (id and weight).
    static int RandomByWeight(const std::vector<std::string>& strs);

    static float GetRandomNumberSign(int lower, int upper);
    /// Three capital letters from A to Y.
    static std::string RandomLetter();
    static std::uint64_t RandUInt64();
    static std::int64_t RandInt64() { return static_cast<std::int64_t>(RandUInt64()); }
};

} // namespace Morvell
