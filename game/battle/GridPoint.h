#pragma once
// A point of the board in half cells. Cells lie on odd points: x from 1 to 11, y from 1 (the attack row) to 13.

#include <compare>

namespace Morvell {

struct GridPoint {
    int x = 0, y = 0;

    auto operator<=>(const GridPoint&) const = default;
    GridPoint operator+(GridPoint other) const { return {x + other.x, y + other.y}; }
    GridPoint operator-(GridPoint other) const { return {x - other.x, y - other.y}; }
    template <class F> void Fields(F&& f) { f("x", x), f("y", y); }
};

} // namespace Morvell
