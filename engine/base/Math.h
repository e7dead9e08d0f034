#pragma once
// Points, colours and boxes.

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <optional>
#include <string_view>

namespace Engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using IVec2 = glm::ivec2;

/// The unit vector along `vector`; zero for one that is too short to have a direction.
Vec2 Normalized(Vec2 vector);

struct Color {
    float R = 1, G = 1, B = 1, A = 1;

    bool operator==(const Color&) const = default;
    Color Faded(float alpha) const { return {R, G, B, A * alpha}; }
    /// `share` 0 gives `from`, 1 gives `to`.
    static Color Mix(const Color& from, const Color& to, float share) {
        return {from.R + (to.R - from.R) * share, from.G + (to.G - from.G) * share, from.B + (to.B - from.B) * share,
                from.A + (to.A - from.A) * share};
    }
    /// "#RGB", "#RRGGBB" or "#RRGGBBAA"; none when unreadable.
    static std::optional<Color> FromText(std::string_view text);
};

/// Something at each side of a box: a border, an edge that fades.
struct Sides {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;

    bool operator==(const Sides&) const = default;
    /// What they take of the box's size.
    Vec2 Size() const { return {Left + Right, Top + Bottom}; }
};

struct Rect {
    float X = 0, Y = 0, Width = 0, Height = 0;

    bool operator==(const Rect&) const = default;
    float Right() const { return X + Width; }
    float Bottom() const { return Y + Height; }
    Vec2 Centre() const { return {X + Width / 2, Y + Height / 2}; }
    bool Contains(Vec2 point) const {
        return point.x >= X && point.y >= Y && point.x < Right() && point.y < Bottom();
    }
    bool Overlaps(const Rect& other) const {
        return X < other.Right() && other.X < Right() && Y < other.Bottom() && other.Y < Bottom();
    }
};

/// How a value runs from 0 to 1: shared by tweens, transitions and clips.
enum class Ease {
    Linear, QuadIn, QuadOut, QuadInOut, SineIn, SineOut, SineInOut, CubicOut, ExpoIn, ExpoOut, BackOut, BackIn,
    BounceOut, ElasticOut
};
float ApplyEase(Ease ease, float fraction);
/// "linear", "quad-out", "back-out" and so on; none when unknown.
std::optional<Ease> EaseFromText(std::string_view name);

} // namespace Engine
