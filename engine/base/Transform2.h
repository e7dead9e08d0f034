#pragma once
// A flat placement: scale, turn, slant and move in one. What UI objects and pictures are drawn through.

#include "engine/base/Math.h"

namespace Engine {

struct Transform2 {
    Vec2 X{1, 0};  ///< where one unit to the right goes
    Vec2 Y{0, 1};  ///< where one unit down goes
    Vec2 Move{0};

    Vec2 Apply(Vec2 point) const { return X * point.x + Y * point.y + Move; }
    /// The placement that does `inner` first and then this one.
    Transform2 operator*(const Transform2& inner) const {
        return {X * inner.X.x + Y * inner.X.y, X * inner.Y.x + Y * inner.Y.y, Apply(inner.Move)};
    }
    /// A placement without size has no inverse and gives the unit placement.
    Transform2 Inverse() const {
        const float area = X.x * Y.y - X.y * Y.x;
        if (area == 0) return {};
        const Vec2 x{Y.y / area, -X.y / area}, y{-Y.x / area, X.x / area};
        return {x, y, -(x * Move.x + y * Move.y)};
    }
    static Transform2 At(Vec2 move) { return {{1, 0}, {0, 1}, move}; }
    static Transform2 Scaled(Vec2 scale) { return {{scale.x, 0}, {0, scale.y}, {0, 0}}; }
    static Transform2 Turned(float degrees);
};

} // namespace Engine
