#pragma once
// Curves through control points, and a quadratic one that is walked at an even speed.

#include "engine/base/Math.h"
#include "game/Engine.h"

#include <vector>

namespace Morvell {

/// `bezierValue` runs from 0 at the first point to 1 at the last.
class BezierHelper {
public:
    template <class T> static T GetBezier2Value(T start, T middle, T end, float bezierValue) {
        const float rest = 1 - bezierValue;
        return start * (rest * rest) + middle * (2 * bezierValue * rest) + end * (bezierValue * bezierValue);
    }
    /// Of two points or more.
    template <class T> static T GetBezierValue(std::vector<T> points, float bezierValue) {
        for (std::size_t count = points.size() - 1; count > 0; --count)
            for (std::size_t i = 0; i < count; ++i) points[i] = points[i] * (1 - bezierValue) + points[i + 1] * bezierValue;
        return points[0];
    }
    /// A row of Pascal's triangle.
    static std::vector<int> GetYangHui(int length);
    /// The point one unit from `curPos` towards `nextPos`: where to look.
    static Vec3 GetBezierCurAngle(Vec3 curPos, Vec3 nextPos);
    /// The length of the way straight through the points.
    static float GetDis(const std::vector<Vec3>& points);
};

/// Walks a quadratic curve in steps of the same length.
class BezierWalk {
public:
    /// In `steps` steps; with `alwaysSpeed` in so many for each unit of the curve's length instead.
    BezierWalk(Vec3 p0, Vec3 p1, Vec3 p2, int steps, float alwaysSpeed = -1);

    float Length() const { return _lengths.back(); }
    /// The current point; then moves on, unless it is the last.
    Vec3 GetPoint();
    Vec3 GetNextPoint() const;
    bool IsEnd() const { return _index == _steps; }

private:
    Vec3 PointAt(int index) const;

    Vec3 _p0, _p1, _p2;
    int _steps = 1;
    int _index = 0;
    std::vector<float> _lengths; ///< of the way up to each of many even parts of the curve
};

/// A soft path through given points, closed when it ends where it began.
class PointController {
public:
    /// `pointSize` samples for each given point (two or more). The start itself is no sample.
    PointController(const std::vector<Vec3>& path, int pointSize);
    const std::vector<Vec3>& Points() const { return _points; }

private:
    std::vector<Vec3> _points;
};

} // namespace Morvell
