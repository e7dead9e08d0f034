/*
 * Turns a few control points into many points along a curve. BezierWalk measures its curve once,
 * in the constructor, into a table of running lengths; PointAt then searches that table to turn an
 * even share of the length into a curve value, and GetPoint and GetNextPoint read through it.
 * PointController computes its samples up front and keeps only them.
 */
#include "game/app/apart/BezierHelper.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace Morvell {

// Each entry comes from the one before, and the division leaves no remainder: length 5 gives 1,
// 1*4/1 = 4, 4*3/2 = 6, 6*2/3 = 4, and the last 1 stays.
std::vector<int> BezierHelper::GetYangHui(int length) {
    std::vector<int> row(static_cast<std::size_t>(length), 1);
    for (std::size_t i = 1; i + 1 < row.size(); ++i)
        row[i] = static_cast<int>(static_cast<std::int64_t>(row[i - 1]) * static_cast<std::int64_t>(row.size() - i) /
                                  static_cast<std::int64_t>(i));
    return row;
}

Vec3 BezierHelper::GetBezierCurAngle(Vec3 curPos, Vec3 nextPos) {
    const float distance = glm::distance(curPos, nextPos);
    return distance > 1e-5f ? curPos + (nextPos - curPos) / distance : curPos;
}

float BezierHelper::GetDis(const std::vector<Vec3>& points) {
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);
    return length;
}

BezierWalk::BezierWalk(Vec3 p0, Vec3 p1, Vec3 p2, int steps, float alwaysSpeed) : _p0(p0), _p1(p1), _p2(p2) {
    constexpr int parts = 256; // their straight lengths are as good as the curve's
    _lengths.push_back(0);
    Vec3 last = p0;
    for (int i = 1; i <= parts; ++i) {
        const Vec3 point = BezierHelper::GetBezier2Value(p0, p1, p2, static_cast<float>(i) / parts);
        _lengths.push_back(_lengths.back() + glm::distance(last, point));
        last = point;
    }
    // Comes after the loop because Length() reads the table's last entry. PointAt divides by the
    // count, hence at least 1.
    _steps = std::max(alwaysSpeed == -1 ? steps : static_cast<int>(Length() * alwaysSpeed), 1);
}

Vec3 BezierWalk::PointAt(int index) const {
    const float goal = Length() * static_cast<float>(index) / static_cast<float>(_steps);
    const auto after = std::ranges::lower_bound(_lengths, goal);
    if (after == _lengths.begin()) return _p0;
    if (after == _lengths.end()) return _p2;
    // The entry before is strictly below goal, so the divisor is never 0.
    const float part = (goal - *(after - 1)) / (*after - *(after - 1));
    const float value =
        (static_cast<float>(after - _lengths.begin()) - 1 + part) / static_cast<float>(_lengths.size() - 1);
    return BezierHelper::GetBezier2Value(_p0, _p1, _p2, value);
}

// With 4 steps the fourth call returns index 3 and IsEnd() turns true; the end point itself comes
// with the fifth call.
Vec3 BezierWalk::GetPoint() {
    const Vec3 point = PointAt(_index);
    if (!IsEnd()) ++_index;
    return point;
}

Vec3 BezierWalk::GetNextPoint() const { return PointAt(std::min(_index + 1, _steps)); }

PointController::PointController(const std::vector<Vec3>& path, int pointSize) {
    // A point before the first and one behind the last give the curve its direction there.
    const std::size_t count = path.size();
    std::vector<Vec3> points{2.0f * path[0] - path[1]};
    points.insert(points.end(), path.begin(), path.end());
    points.push_back(2.0f * path[count - 1] - path[count - 2]);
    const Vec3 gap = path.front() - path.back();
    // On a closed path the neighbours come from the other end, so the curve passes the joint
    // without a kink.
    if (glm::dot(gap, gap) < 1e-10f) {
        points.front() = path[count - 2];
        points.back() = path[1];
    }
    const int total = pointSize * static_cast<int>(count), sections = static_cast<int>(count) - 1;
    for (int i = 1; i <= total; ++i) {
        float u = static_cast<float>(i) / static_cast<float>(total) * static_cast<float>(sections);
        // The last sample has u equal to sections; the cap keeps it in the last section with u =
        // 1, which gives the last point.
        const int section = std::min(static_cast<int>(u), sections - 1);
        u -= static_cast<float>(section);
        const Vec3* p = &points[static_cast<std::size_t>(section)];
        _points.push_back(0.5f * ((-p[0] + 3.0f * p[1] - 3.0f * p[2] + p[3]) * (u * u * u) +
                                  (2.0f * p[0] - 5.0f * p[1] + 4.0f * p[2] - p[3]) * (u * u) + (p[2] - p[0]) * u +
                                  2.0f * p[1]));
    }
}

} // namespace Morvell
