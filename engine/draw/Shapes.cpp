/*
 * Computes soft-edged shapes pixel by pixel into one RGBA sheet and cuts it into named pictures.
 * Each entry of the table pairs a rectangle of the sheet with a function that gives the alpha at a
 * place, and may name a second one for the grey. MakeShapes fills the whole sheet first, then
 * moves it into a texture, and last makes the pictures that point into it.
 */
#include "engine/draw/Shapes.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr int SheetWidth = 512, SheetHeight = 256;

/// Alpha at a place of the shape: both from -1 to 1, y down.
using AlphaAt = float (*)(float x, float y);

// A smooth step from 0 at `from` to 1 at `to`. `from` may be the larger: Soft(0.98, 0.93, r) is 1
// within radius 0.93, 0.5 at 0.955 and 0 beyond 0.98. The two must differ, since their difference
// is the divisor.
float Soft(float from, float to, float value) {
    const float fraction = std::clamp((value - from) / (to - from), 0.f, 1.f);
    return fraction * fraction * (3 - 2 * fraction);
}

float Radius(float x, float y) { return std::sqrt(x * x + y * y); }

float White(float, float) { return 1; }
float Dot(float x, float y) { return Soft(0.98f, 0.93f, Radius(x, y)); }
/// Bright in the middle, gone before the edge.
float Glow(float x, float y) {
    // Without the clamp the corners would shine: at (1, 1) the difference is -1, and its square is
    // 1.
    const float inside = std::max(0.f, 1 - x * x - y * y);
    return inside * inside * (0.35f + 0.65f * inside * inside);
}
float Ring(float x, float y) {
    const float radius = Radius(x, y);
    // A faint fill that grows from radius 0.3, a strong band from 0.74, and a fade that ends both
    // at 0.98.
    return (0.25f * Soft(0.3f, 0.8f, radius) + 0.75f * Soft(0.74f, 0.86f, radius)) * Soft(0.98f, 0.91f, radius);
}
/// A star of four long rays.
float Spark(float x, float y) {
    // The sum reaches 1 at distance 1 on an axis, but already at (0.25, 0.25) on the diagonal:
    // hence the thin rays.
    const float astroid = std::sqrt(std::abs(x)) + std::sqrt(std::abs(y));
    return Soft(1, 0.72f, astroid);
}
/// A flying streak: the head on the right.
float Streak(float x, float y) {
    // `along` runs from 0 at the tail to 1 at the head, where the root rounds the outline off. The
    // least width of 0.02 keeps the division below from meeting zero at both ends.
    const float along = (x + 1) / 2,
                width = std::max(0.02f, along * std::sqrt(std::max(0.f, 1 - std::pow(along, 8.f))));
    return Soft(1, 0.55f, std::abs(y) / width) * std::min(1.f, along * 1.6f);
}
/// A puff of smoke: a few discs.
float Puff(float x, float y) {
    constexpr float discs[][3] = {{0, 0.1f, 0.62f},        {-0.5f, 0.2f, 0.42f}, {0.48f, 0.16f, 0.46f},
                                  {-0.12f, -0.42f, 0.46f}, {0.34f, -0.3f, 0.4f}, {0.05f, 0.5f, 0.42f}};
    // The largest alpha counts, so the soft rim of one disc does not show inside another.
    float alpha = 0;
    for (const auto& disc : discs)
        alpha = std::max(alpha, Soft(disc[2], disc[2] - 0.09f, Radius(x - disc[0], y - disc[1])));
    return alpha;
}
/// A splinter of stone or ice.
float Shard(float x, float y) {
    return Soft(
        1, 0.88f,
        std::max(std::abs(x) * 1.9f + std::abs(y + 0.15f) * 0.82f, std::abs(x - 0.1f) * 1.5f + std::abs(y) * 0.9f));
}
float Star(float x, float y) {
    constexpr float fifth = 1.2566371f;
    // Angles are measured from the upward tip and folded to 0..36 degrees, so that one half of a
    // tip stands for all ten.
    const float angle = std::atan2(x, -y), folded = std::abs(std::remainder(angle, fifth));
    // The edge runs from a tip (radius 1) to the notch between two tips (radius 0.5).
    const float tipX = 0, tipY = 0.97f, notchX = 0.5f * std::sin(fifth / 2), notchY = 0.5f * std::cos(fifth / 2);
    const float px = Radius(x, y) * std::sin(folded), py = Radius(x, y) * std::cos(folded);
    // Negative on the centre's side of the edge: the centre itself gives about -0.29, hence full
    // alpha.
    const float outside = (px - tipX) * (tipY - notchY) + (py - tipY) * (notchX - tipX);
    return Soft(0.02f, -0.03f, outside);
}
/// A healing cross with round arms.
float Plus(float x, float y) {
    const float across = std::min(std::abs(x), std::abs(y)), along = std::max(std::abs(x), std::abs(y));
    // Up to 0.6 along an arm only the distance across counts; beyond it the distance to the arm's
    // end point does, which rounds the end at about 0.93.
    const float end = std::max(0.f, along - 0.6f);
    return Soft(0.33f, 0.26f, Radius(across, end));
}
/// A snowflake: six arms with twigs.
float Flake(float x, float y) {
    constexpr float sixth = 1.0471976f;
    const float folded = std::remainder(std::atan2(y, x), sixth), radius = Radius(x, y);
    const float along = radius * std::cos(folded), across = std::abs(radius * std::sin(folded));
    // A twig leaves the arm at 0.5 and rises by 0.9 for each step along; 1.35 is about the root of
    // 1 + 0.9 * 0.9 and makes this a true distance. The added 1 rules twigs out beyond 0.5..0.8.
    const float twig = std::abs(across - (along - 0.5f) * 0.9f) / 1.35f + (along < 0.5f || along > 0.8f ? 1.f : 0.f);
    return Soft(0.13f, 0.06f, std::min(across, twig)) * Soft(0.96f, 0.9f, along);
}
/// A zigzag from top to bottom.
float Bolt(float x, float y) {
    // A triangle wave from -1 to 1: the middle of the bolt stands at x = -0.5 for y = -1/6 and at
    // x = 0.5 for y = 0.5.
    const float wave = std::abs(std::remainder(y * 1.5f + 0.25f, 2.f)) * 2 - 1;
    const float width = 0.24f * (1 - std::abs(y) * 0.75f);
    return Soft(width, width * 0.6f, std::abs(x - wave * 0.5f)) * Soft(1, 0.94f, std::abs(y));
}
/// The coin's colours: an edge, a rim, a diamond.
float CoinLight(float x, float y) {
    const float radius = Radius(x, y);
    if (radius > 0.8f) return 0.16f;
    if (std::abs(x) * 1.5f + std::abs(y) < 0.48f) return 0.74f;
    return x + y < -0.5f && radius > 0.58f ? 1 : 0.93f;
}
/// Full but for its first row: what makes the edges of lines smooth.
float Edge(float, float y) { return y < -0.97f ? 0 : 1; }

struct Shape {
    const char* Name;
    int X, Y, Width, Height;
    AlphaAt Alpha;
    AlphaAt Light = White;
};
// Rectangles must stay inside the sheet and apart from each other, for nothing checks them and a
// later shape overwrites an earlier one. The height of "edge" matters too: with 64 rows only the
// first, at y = -0.984, lies above the limit in Edge.
constexpr Shape AllShapes[] = {
    {"white", 2, 2, 12, 12, White},      {"edge", 18, 2, 12, 64, Edge},
    {"dot", 34, 2, 64, 64, Dot},         {"ring", 102, 2, 124, 124, Ring},
    {"glow", 230, 2, 124, 124, Glow},    {"spark", 358, 2, 124, 124, Spark},
    {"streak", 2, 130, 124, 40, Streak}, {"puff", 130, 130, 92, 92, Puff},
    {"shard", 226, 130, 60, 60, Shard},  {"star", 290, 130, 92, 92, Star},
    {"plus", 386, 130, 60, 60, Plus},    {"bolt", 450, 130, 40, 120, Bolt},
    {"flake", 2, 174, 76, 76, Flake},    {"coin", 386, 194, 60, 60, Dot, CoinLight},
};

} // namespace

std::vector<std::shared_ptr<const Picture>> MakeShapes() {
    std::string pixels(std::size_t(SheetWidth) * SheetHeight * 4, '\0');
    for (const Shape& shape : AllShapes) {
        for (int y = 0; y < shape.Height; ++y) {
            for (int x = 0; x < shape.Width; ++x) {
                // Taken at the pixel's centre: the first of 12 columns is at -0.958, the last at
                // 0.958.
                const float fromX = (x + 0.5f) / shape.Width * 2 - 1, fromY = (y + 0.5f) / shape.Height * 2 - 1;
                const float alpha = shape.Alpha(fromX, fromY);
                const std::size_t at = (std::size_t(shape.Y + y) * SheetWidth + shape.X + x) * 4;
                // The colour is not multiplied by alpha and is written even where alpha is 0, so
                // soft edges do not blend towards the black of the empty sheet. Light is not
                // clamped and has to stay within 0..1.
                pixels[at] = pixels[at + 1] = pixels[at + 2] =
                    static_cast<char>(std::lround(shape.Light(fromX, fromY) * 255));
                pixels[at + 3] = static_cast<char>(std::lround(std::clamp(alpha, 0.f, 1.f) * 255));
            }
        }
    }
    const auto surface = std::make_shared<Texture>(SheetWidth, SheetHeight, std::move(pixels));
    std::vector<std::shared_ptr<const Picture>> pictures;
    const auto add = [&](const char* name, const Shape& shape, float inset) {
        auto picture = std::make_shared<Picture>();
        picture->Name = name;
        picture->Surface = surface;
        picture->Source = {shape.X + inset, shape.Y + inset, shape.Width - 2 * inset, shape.Height - 2 * inset};
        picture->Size = {picture->Source.Width, picture->Source.Height};
        pictures.push_back(std::move(picture));
    };
    for (const Shape& shape : AllShapes) {
        // Only "white" is inset: its 12 pixels shrink to the inner 4, well away from the
        // transparent surroundings. "edge" must keep its empty first row.
        const bool isFull = shape.Alpha == White || shape.Alpha == Edge;
        add(shape.Name, shape, isFull ? 4.f * (shape.Alpha == White) : 0.f);
    }
    // The index means "dot", so it depends on the order of the table.
    add("missing", AllShapes[2], 0); // what stands in for pictures that do not exist
    return pictures;
}

} // namespace Engine
