/*
 * Finds when a moving circle first meets a box or another circle. FindImpact shrinks the mover to
 * a point and grows the shape by its radius, so that a point on a straight way is left; round
 * shapes and the corners of boxes go through HitCircle. Times are shares of `way`, 0 at its start
 * and 1 at its end. An empty result means a miss, a way that does not lead inward, or a centre
 * that is inside already.
 */
#include "engine/physics/Shapes.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>
#include <cmath>

namespace Engine::Physics {

namespace {
/// A point against a circle; `core` is the part whose inside has no impact.
std::optional<Impact> HitCircle(Point centre, double radius, double core, Point from, Point way) {
    const Point start = from - centre;
    const double approach = glm::dot(start, way);
    if (approach >= 0) return {}; // moves away
    const double distance = glm::dot(start, start);
    if (distance < core * core) return {};
    const double outside = distance - radius * radius;
    double time = 0;
    if (outside > 0) {
        const double length = glm::dot(way, way);
        // With start (-3, 0), way (4, 0) and radius 1, approach is -12, outside 8, length 16 and
        // root 144 - 128 = 16, so time is 8 / (4 + 12) = 0.5. A root of 0 only grazes and counts
        // as a miss.
        const double root = approach * approach - length * outside;
        if (root <= 0) return {};
        time = outside / (std::sqrt(root) - approach); // the smaller solution, in the form that loses no digits
        if (time > 1) return {};
    }
    const Point normal = start + way * time;
    return Impact{time, normal / std::max(glm::length(normal), 1e-300)};
}
} // namespace

Point Shape::ClosestTo(Point point) const {
    const Point away = point - Centre;
    if (!IsCircle) return Centre + glm::clamp(away, -Half, Half);
    const double distance = glm::length(away);
    // The comparison also keeps a point in the very centre from a division by zero.
    return distance <= Half.x ? point : Centre + away * (Half.x / distance);
}

bool Shape::IsTouchedBy(Point centre, double radius, double slack) const {
    const Point gap = centre - ClosestTo(centre);
    return glm::dot(gap, gap) <= (radius + slack) * (radius + slack);
}

std::optional<Impact> FindImpact(const Shape& shape, Point from, Point way, double radius) {
    if (shape.IsCircle) return HitCircle(shape.Centre, shape.Half.x + radius, shape.Half.x, from, way);

    // Enter the box that has grown by the radius on all sides.
    const Point start = from - shape.Centre;
    const Point grown = shape.Half + radius;
    double enter = 0, leave = 1;
    int side = -1;
    for (int axis = 0; axis < 2; ++axis) {
        if (way[axis] == 0) {
            if (std::abs(start[axis]) >= grown[axis]) return {};
            continue;
        }
        // With half 1, radius 0.5, start -3 and way 3 the point enters at (-1.5 + 3) / 3 = 0.5 and
        // would leave at 1.5.
        const double near = (std::copysign(grown[axis], -way[axis]) - start[axis]) / way[axis];
        const double far = (std::copysign(grown[axis], way[axis]) - start[axis]) / way[axis];
        if (near > enter) enter = near, side = axis;
        leave = std::min(leave, far);
    }
    if (enter >= leave) return {};

    // Beside a corner the corner's circle decides; what misses it misses the box.
    const Point at = start + way * enter;
    const Point beyond = glm::abs(at) - shape.Half;
    if (beyond.x > 0 && beyond.y > 0) {
        const Point corner{std::copysign(shape.Half.x, at.x), std::copysign(shape.Half.y, at.y)};
        return HitCircle(corner, radius, 0, start, way);
    }
    if (side < 0) { // overlaps already
        if (beyond.x < 0 && beyond.y < 0) return {};
        // The axis on which the centre lies further out gives the side: at (1.2, 0.3) beside a box
        // of half 1, beyond is (0.2, -0.7), so it is x.
        side = beyond.x > beyond.y ? 0 : 1;
        if (at[side] * way[side] >= 0) return {};
    }
    Impact impact{enter, Point(0)};
    impact.Normal[side] = way[side] > 0 ? -1 : 1;
    return impact;
}

} // namespace Engine::Physics
