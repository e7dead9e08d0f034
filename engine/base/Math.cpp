/*
 * Turns text into colours and eases, bends a fraction from 0 to 1 into a curve, and builds unit
 * vectors and rotations. Nothing here keeps state. Unreadable text gives an empty optional, so the
 * caller chooses the default.
 */
#include "engine/base/Math.h"

#include "engine/base/Transform2.h"

#include <glm/geometric.hpp>

#include <array>
#include <cmath>
#include <numbers>
#include <utility>

namespace Engine {

namespace {
constexpr float Pi = std::numbers::pi_v<float>;

int HexDigit(char c) {
    if (c >= '0' && c <= '9') return c - '0';
    if (c >= 'a' && c <= 'f') return c - 'a' + 10;
    if (c >= 'A' && c <= 'F') return c - 'A' + 10;
    return -1;
}

// Four parabolas of the same steepness, each shifted to its own centre; they meet at 1, where the
// bounce touches. At t = 1.5 / 2.75 the second one is at its lowest, 0.75.
float BounceOut(float t) {
    constexpr float strength = 7.5625f, length = 2.75f;
    if (t < 1 / length) return strength * t * t;
    if (t < 2 / length) return t -= 1.5f / length, strength * t * t + 0.75f;
    if (t < 2.5f / length) return t -= 2.25f / length, strength * t * t + 0.9375f;
    return t -= 2.625f / length, strength * t * t + 0.984375f;
}

// A new ease needs an entry here, a larger count and a case in ApplyEase, which otherwise hands t
// back unchanged.
constexpr std::array<std::pair<std::string_view, Ease>, 14> EaseNames{{
    {"linear", Ease::Linear},
    {"quad-in", Ease::QuadIn},
    {"quad-out", Ease::QuadOut},
    {"quad-in-out", Ease::QuadInOut},
    {"sine-in", Ease::SineIn},
    {"sine-out", Ease::SineOut},
    {"sine-in-out", Ease::SineInOut},
    {"cubic-out", Ease::CubicOut},
    {"expo-in", Ease::ExpoIn},
    {"expo-out", Ease::ExpoOut},
    {"back-out", Ease::BackOut},
    {"back-in", Ease::BackIn},
    {"bounce-out", Ease::BounceOut},
    {"elastic-out", Ease::ElasticOut},
}};
} // namespace

Vec2 Normalized(Vec2 vector) {
    constexpr float shortest = 0.00001f;
    const float length = glm::length(vector);
    return length > shortest ? vector / length : Vec2(0);
}

std::optional<Color> Color::FromText(std::string_view text) {
    if (text.empty() || text[0] != '#') return {};
    text.remove_prefix(1);
    const bool isShort = text.size() == 3;
    if (!isShort && text.size() != 6 && text.size() != 8) return {};
    std::array<float, 4> parts{1, 1, 1, 1};
    const std::size_t width = isShort ? 1 : 2;
    for (std::size_t i = 0; i * width < text.size(); ++i) {
        // In the short form both indices name the same digit, so it counts twice: "#f80" reads f,
        // 8 and 0 as 255, 136 and 0 before the division.
        const int high = HexDigit(text[i * width]), low = HexDigit(text[i * width + width - 1]);
        if (high < 0 || low < 0) return {};
        parts[i] = static_cast<float>(high * 16 + low) / 255;
    }
    return Color{parts[0], parts[1], parts[2], parts[3]};
}

float ApplyEase(Ease ease, float t) {
    // The ends are exact for each curve: ExpoIn by itself would start at 2^-10 and not at 0.
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    const float left = 1 - t;
    constexpr float overshoot = 1.70158f;
    switch (ease) {
    case Ease::Linear: return t;
    case Ease::QuadIn: return t * t;
    case Ease::QuadOut: return 1 - left * left;
    case Ease::QuadInOut: return t < 0.5f ? 2 * t * t : 1 - 2 * left * left;
    case Ease::SineIn: return 1 - std::cos(t * Pi / 2);
    case Ease::SineOut: return std::sin(t * Pi / 2);
    case Ease::SineInOut: return (1 - std::cos(t * Pi)) / 2;
    case Ease::CubicOut: return 1 - left * left * left;
    case Ease::ExpoIn: return std::exp2(-10 * left);
    case Ease::ExpoOut: return 1 - std::exp2(-10 * t);
    // Goes past 1 before it settles: at t = 0.5 it gives about 1.088. BackIn mirrors this and dips
    // to about -0.088 there.
    case Ease::BackOut: return 1 - left * left * ((overshoot + 1) * left - overshoot);
    case Ease::BackIn: return t * t * ((overshoot + 1) * t - overshoot);
    case Ease::BounceOut: return BounceOut(t);
    case Ease::ElasticOut: return 1 + std::exp2(-10 * t) * std::sin((t - 0.075f) * 2 * Pi / 0.3f);
    }
    return t;
}

std::optional<Ease> EaseFromText(std::string_view name) {
    for (const auto& [text, ease] : EaseNames)
        if (text == name) return ease;
    return {};
}

Transform2 Transform2::Turned(float degrees) {
    const float angle = degrees * Pi / 180, sine = std::sin(angle), cosine = std::cos(angle);
    // At 90 degrees the pairs are about (0, 1), (-1, 0) and (0, 0).
    return {{cosine, sine}, {-sine, cosine}, {0, 0}};
}

} // namespace Engine
