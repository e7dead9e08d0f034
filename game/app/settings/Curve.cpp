/*
 * Finds the two points around a time and joins them by a cubic Hermite piece; outside the points
 * the end values hold.
 */
#include "game/app/settings/Curve.h"

namespace Morvell {

float Curve::Evaluate(float time) const {
    if (Keys.empty()) return 0;
    if (time <= Keys.front()[0]) return Keys.front()[1];
    std::size_t next = 0;
    while (next < Keys.size() && Keys[next][0] <= time) ++next;
    if (next == Keys.size()) return Keys.back()[1];

    // Each point is passed in the direction from its left to its right neighbour.
    const auto slope = [this](std::size_t i) {
        // At either end the point itself stands in for the missing neighbour.
        const auto& left = Keys[i == 0 ? 0 : i - 1];
        const auto& right = Keys[i + 1 < Keys.size() ? i + 1 : i];
        return right[0] > left[0] ? (right[1] - left[1]) / (right[0] - left[0]) : 0.0f;
    };
    // The search leaves from[0] <= time < to[0], so the length is above zero even when points
    // share a time.
    const auto& from = Keys[next - 1];
    const auto& to = Keys[next];
    const float length = to[0] - from[0], t = (time - from[0]) / length, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from[1] + (t3 - 2 * t2 + t) * length * slope(next - 1) + (3 * t2 - 2 * t3) * to[1] +
           (t3 - t2) * length * slope(next);
}

} // namespace Morvell
