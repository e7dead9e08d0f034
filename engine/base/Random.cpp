/*
 * Draws numbers from two seedable generators per thread, one for the rules and one for looks,
 * through the same conversions from 64 raw bits. Seeding touches the calling thread's pair only.
 * Identifiers come from OpenSSL instead, so making one does not move a seeded sequence on.
 */
#include "engine/base/Random.h"

#include <openssl/rand.h>

#include <fmt/format.h>

#include <array>
#include <random>

namespace Engine {

namespace {
struct Generator {
    std::mt19937_64 Bits{std::random_device{}()};

    double Fraction() { return static_cast<double>(Bits() >> 11) * 0x1p-53; }
    int Range(int lower, int upper) {
        // An empty range draws nothing, so it does not move the sequence on.
        if (upper <= lower) return lower;
        // Widened first, as upper - lower can overflow an int.
        const auto span = static_cast<std::uint64_t>(static_cast<std::int64_t>(upper) - lower);
        // The upper 32 bits are scaled by the span: 0x80000000 with a span of 6 gives 3. The
        // product fits in 64 bits, and the result stays below the span.
        return static_cast<int>(lower + static_cast<std::int64_t>((Bits() >> 32) * span >> 32));
    }
    float Range(float lower, float upper) {
        return static_cast<float>(lower + (static_cast<double>(upper) - lower) * Fraction());
    }
};

thread_local Generator ForRules, ForLooks;
} // namespace

void Random::Seed(std::uint64_t seed) {
    ForRules.Bits.seed(seed);
    ForLooks.Bits.seed(~seed);
}

int Random::Range(int lower, int upper) { return ForRules.Range(lower, upper); }
float Random::Range(float lower, float upper) { return ForRules.Range(lower, upper); }
double Random::Fraction() { return ForRules.Fraction(); }
std::uint64_t Random::Bits() { return ForRules.Bits(); }

int LooksRandom::Range(int lower, int upper) { return ForLooks.Range(lower, upper); }
float LooksRandom::Range(float lower, float upper) { return ForLooks.Range(lower, upper); }
double LooksRandom::Fraction() { return ForLooks.Fraction(); }
std::uint64_t LooksRandom::Bits() { return ForLooks.Bits(); }

std::string Random::Guid() {
    std::array<unsigned char, 16> bytes{};
    if (RAND_bytes(bytes.data(), static_cast<int>(bytes.size())) != 1)
        for (auto& byte : bytes) byte = static_cast<unsigned char>(std::random_device{}());
    // These two bytes carry the version 4 and variant marks of a random UUID.
    bytes[6] = static_cast<unsigned char>((bytes[6] & 0x0f) | 0x40);
    bytes[8] = static_cast<unsigned char>((bytes[8] & 0x3f) | 0x80);
    std::string text;
    for (std::size_t i = 0; i < bytes.size(); ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        fmt::format_to(std::back_inserter(text), "{:02x}", bytes[i]);
    }
    return text;
}

} // namespace Engine
