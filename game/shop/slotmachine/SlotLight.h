#pragma once
// The light that runs round the slot machine's ring: it speeds up, rests on each prize, a lap after the one before,
// and slows down before the last.

#include <deque>
#include <optional>
#include <vector>

namespace Morvell {

class SlotLight {
public:
    /// `prizes` are places on the ring, at least one.
    SlotLight(int ringSize, const std::vector<int>& prizes);

    struct Move {
        int Place = 0;
        bool IsPrize = false;
    };
    /// Where the light has moved in this time, if it has.
    std::optional<Move> Advance(float seconds);
    bool IsOver() const { return _stops.empty(); }

private:
    float Pace() const;

    int _ringSize;
    float _speed;           ///< seconds a step, at full pace
    std::deque<int> _stops; ///< the steps that are still to rest on a prize
    int _step = 1;          ///< the next one; it lights the place before its number
    float _gathered = 0, _rest = 0;
};

} // namespace Morvell
