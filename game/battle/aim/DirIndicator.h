#pragma once
// An aim line: an arrow at the shooter, dots along the first ball's way, and a marker where it will strike.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Engine {
class SpriteRenderer;
}

namespace Morvell {

class DottedLine;

class DirIndicator : public RefTarget {
public:
    /// Hidden at first. Its scene object goes with it.
    DirIndicator();
    ~DirIndicator() override;
    DirIndicator(const DirIndicator&) = delete;

    Ref<SceneObject> GObj;
    bool IsShow = false;
    Vec2 CurDir{0}; ///< what it shows, after the correction

    void Show(Vec3 pos);
    void Hide();
    void SetPos(Vec3 pos);
    /// Aims along `toTarget` and answers the direction to shoot: an aim that is too flat is lifted.
    Vec2 SetData(Vec2 toTarget);
    void SetColor(Color color);
    /// Each frame: the marker spins, the dots run.
    void Update();
    Vec2 MarkerPosition() const;

private:
    Ref<SceneObject> _arrowRoot;
    Ref<SpriteRenderer> _arrow, _marker;
    Ref<DottedLine> _line;
};

} // namespace Morvell
