#pragma once
// Sounds that come again and again: a great volley hits a hundred times a second. Twins that begin together are no
// richer, only louder; and the same tone each time is a machine.

#include "engine/sound/Sound.h"
#include "game/app/framework/Singleton.h"

#include <array>
#include <unordered_map>

namespace Morvell {

class Repeats : public Singleton<Repeats> {
public:
    /// False when the last one has only just begun: it speaks for this one, too.
    bool MayBegin(int id) const;

    struct Take {
        std::shared_ptr<AudioClip> Clip;
        float Volume = 1;
        float Delay = 0; ///< seconds
    };
    /// Notes that the sound begins. Balls and walls go through a few pitches, never the same twice; like a drummer's
    /// strokes they come a little late and are not equally loud; and the more of them are heard, the softer is each.
    Take Begin(int id, std::shared_ptr<AudioClip> clip);

private:
    static constexpr int Steps = 4; ///< of the balls' scale

    std::unordered_map<int, double> _nextStarts; ///< when each may begin again
    std::unordered_map<int, std::array<std::shared_ptr<AudioClip>, Steps>> _tuned;
    int _step = 0;
    double _crowd = 0, _crowdTime = 0; ///< how many balls and walls were heard of late, and when it was counted
};

} // namespace Morvell
