#pragma once
// The geometry of the balls' physics: a moving point against a box or a circle that has grown by the ball's radius.

#include <glm/vec2.hpp>

#include <optional>

namespace Engine::Physics {

using Point = glm::dvec2;

struct Shape {
    Point Centre{0};
    Point Half{0}; ///< half the size of a box; a circle has its radius in x and y
    bool IsCircle = false;

    /// The nearest point of the shape; `point` itself when it lies inside.
    Point ClosestTo(Point point) const;
    /// Whether a circle touches it; `slack` makes up for rounding.
    bool IsTouchedBy(Point centre, double radius, double slack = 0) const;
};

struct Impact {
    double Time = 0; ///< from 0 to 1 along the way
    Point Normal{0}; ///< out of the shape; exactly along an axis for the side of a box
};

/// Where a circle that moves by `way` first touches the shape while moving into it. A circle that overlaps its edge
/// touches at once; one whose centre is inside the shape already has no impact: it is let out.
std::optional<Impact> FindImpact(const Shape& shape, Point from, Point way, double radius);

} // namespace Engine::Physics
