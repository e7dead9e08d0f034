#pragma once
// A line that stays stretched between two moving things, with an effect at each end: beams, bolts, the bond of a
// shield. It goes by itself when its line or one of the two is gone.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

#include <optional>
#include <vector>

namespace Morvell {

class CustomEffect;

class LineRender : public SceneComponent {
public:
    struct End {
        Ref<SceneObject> Object;
        Vec3 Offset{0};
        Ref<CustomEffect> Effect = {}; ///< a loop; may be none
    };

    /// `line` is a loop with lines in it. From now on the three effects are this one's.
    static Ref<LineRender> Show(Ref<CustomEffect> line, End start, End end);
    LineRender(Ref<CustomEffect> line, End start, End end);

    /// Ends it and its effects.
    void Recycle();
    void RecycleAfter(float seconds) { _secondsLeft = seconds; }

    void OnCreate() override;
    void OnFrame(float delta) override;

private:
    Ref<CustomEffect> _line;
    End _ends[2];
    std::vector<Vec3> _points{Vec3(0), Vec3(0)};
    std::optional<float> _secondsLeft;
};

} // namespace Morvell
