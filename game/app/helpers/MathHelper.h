#pragma once
// Shortens numbers for labels ("12.34K") and measures between points.

#include "engine/base/Math.h"
#include "game/Engine.h"

#include <cstdint>
#include <string>

namespace Morvell {

class MathHelper {
public:
    /// Below 10000 the number itself, else with at most two decimals, cut off, and a unit: 12345 -> "12.34K".
    template <class T> static std::string ToKMB(T value) {
        if constexpr (std::is_integral_v<T>) return ToKMB(static_cast<std::int64_t>(value), value < 10000);
        else return ToKMB(static_cast<double>(value), value < 10000);
    }
    static std::string C_ToKMB(std::int64_t value);

    static std::int64_t CeilToLong(double value);
    /// Closer than a millionth.
    static bool Approximately(double left, double right);
    /// 3 to 10 lower-case letters, digits or "_".
    static bool Regex_Astrict_0(std::string_view target);

    // Between two points; `clearY` leaves their heights out.
    static Vec3 ToDir(Vec3 from, Vec3 to, bool clearY = false);
    static float ToDis(Vec3 from, Vec3 to, bool clearY = false);
    static float sqrToDis(Vec3 from, Vec3 to, bool clearY = false);
    static bool DisIsMin(Vec3 from, Vec3 to, float minDis, bool clearY = false) { return ToDis(from, to, clearY) < minDis; }

    static Vec3 ToNoX(Vec3 point) { return {0, point.y, point.z}; }
    static Vec3 ToNoY(Vec3 point) { return {point.x, 0, point.z}; }
    static Vec3 ToNoZ(Vec3 point) { return {point.x, point.y, 0}; }
    static Vec2 ToVector2(Vec3 point) { return {point.x, point.y}; }
    static Vec3 ToVector3(Vec2 point) { return {point.x, point.y, 0}; }
    static IVec2 ToVec2Int(Vec2 point) { return {static_cast<int>(point.x), static_cast<int>(point.y)}; }
    /// Cut off after two decimals.
    static float Simple2(float value) { return static_cast<float>(static_cast<int>(value * 100)) * 0.01f; }
    static Vec3 Simple2(Vec3 point) { return {Simple2(point.x), Simple2(point.y), Simple2(point.z)}; }
    /// The direction of an angle in degrees, flat on the ground.
    static Vec3 GetVecBySingle(float angle);
    /// On which side of `a` the direction `b` lies: -1, 1, or 0 when they are in line.
    static int GetDirAround(Vec3 a, Vec3 b);

private:
    static std::string ToKMB(std::int64_t value, bool isShort);
    static std::string ToKMB(double value, bool isShort);
};

} // namespace Morvell
