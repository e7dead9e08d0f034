/*
 * Shortens numbers to labels and works out directions, distances and sides of vectors. ToKMB
 * writes small values whole and hands the others to C_ToKMB, which gets its unit from
 * StringHelper. ToDis is the root of sqrToDis, so both treat `clearY` alike.
 */
#include "game/app/helpers/MathHelper.h"

#include "game/app/helpers/StringHelper.h"

#include <fmt/format.h>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

namespace Morvell {

std::string MathHelper::ToKMB(std::int64_t value, bool isShort) {
    return isShort ? std::to_string(value) : C_ToKMB(value);
}

std::string MathHelper::ToKMB(double value, bool isShort) {
    if (isShort) return fmt::format("{:.0f}", value);
    // Far beyond 64 bits the text would be meaningless; show the largest number instead.
    constexpr double largest = 9.2e18;
    return C_ToKMB(static_cast<std::int64_t>(std::min(value, largest)));
}

std::string MathHelper::C_ToKMB(std::int64_t value) {
    int unit = -1;
    std::int64_t rest = 0;
    // Only the last remainder gives the decimals: 1234567 becomes 1234 rest 567, then 1 rest 234,
    // hence "1.23M". Negative values never enter the loop and are written whole.
    for (; value >= 1000; value /= 1000, ++unit) rest = value % 1000;
    if (unit < 0) return std::to_string(value);
    const std::int64_t decimals = rest / 10;
    std::string text = std::to_string(value);
    // The two digits keep a leading zero: a rest of 50 gives ".05", while 200 gives ".2".
    if (decimals % 10 != 0) text += fmt::format(".{:02}", decimals);
    else if (decimals != 0) text += fmt::format(".{}", decimals / 10);
    return text + StringHelper::NumberUnit(unit);
}

std::int64_t MathHelper::CeilToLong(double value) { return static_cast<std::int64_t>(std::ceil(value)); }

bool MathHelper::Approximately(double left, double right) {
    return std::abs(left - right) < static_cast<double>(1e-6f);
}

bool MathHelper::Regex_Astrict_0(std::string_view target) {
    return target.size() >= 3 && target.size() <= 10 &&
           target.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789_") == target.npos;
}

Vec3 MathHelper::ToDir(Vec3 from, Vec3 to, bool clearY) {
    Vec3 way = to - from;
    if (clearY) way.y = 0;
    const float length = glm::length(way);
    // Points that nearly coincide have no direction; dividing by their distance could give NaN.
    return length > 1e-5f ? way / length : Vec3(0);
}

float MathHelper::ToDis(Vec3 from, Vec3 to, bool clearY) { return std::sqrt(sqrToDis(from, to, clearY)); }

float MathHelper::sqrToDis(Vec3 from, Vec3 to, bool clearY) {
    Vec3 way = to - from;
    if (clearY) way.y = 0;
    return glm::dot(way, way);
}

Vec3 MathHelper::GetVecBySingle(float angle) {
    const float radians = glm::radians(angle);
    return {std::sin(radians), 0, std::cos(radians)};
}

int MathHelper::GetDirAround(Vec3 a, Vec3 b) {
    const Vec3 cross = glm::cross(a, b);
    // This also catches opposite directions and zero vectors. Otherwise the height of the cross
    // product decides: from +z to +x it is 1, so the result is -1.
    if (glm::dot(cross, cross) < 9.9999994e-11f) return 0;
    return cross.y > 0 ? -1 : 1;
}

} // namespace Morvell
