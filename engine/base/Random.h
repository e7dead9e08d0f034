#pragma once
// Random numbers that can be seeded: with the same seed and the same clock the game runs the same. The rules draw from
// Random, all else from LooksRandom, so that one seed plays one battle whatever is shown beside it.
// Each thread has generators of its own, so the local server does not disturb a seeded game.

#include <cstdint>
#include <string>

namespace Engine {

class Random {
public:
    /// Seeds LooksRandom, too.
    static void Seed(std::uint64_t seed);
    /// From `lower` up to but not including `upper`; `lower` when there is nothing between them.
    static int Range(int lower, int upper);
    /// From `lower` to `upper`.
    static float Range(float lower, float upper);
    /// From 0 up to but not including 1.
    static double Fraction();
    static std::uint64_t Bits();
    /// A random identifier, "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx"; never the same, whatever the seed.
    static std::string Guid();
};

/// The same for what decides nothing: where a spark flies, how long a coin waits, the key that hides a value.
class LooksRandom {
public:
    static int Range(int lower, int upper);
    static float Range(float lower, float upper);
    static double Fraction();
    static std::uint64_t Bits();
};

} // namespace Engine
