#pragma once
// A soft line through points: how a window grows or a wheel slows down, drawn by designers.

#include <vector>

namespace Morvell {

struct Curve {
    std::vector<std::vector<float>> Keys; ///< [time, value], in the order of time
    template <class F> void Fields(F&& f) { f("Keys", Keys); }

    /// Before the first point its value, behind the last point its value.
    float Evaluate(float time) const;
};

} // namespace Morvell
