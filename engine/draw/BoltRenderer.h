#pragma once
// A line that flickers as lightning does: between its points it zigzags, anew twenty times a second. Bolts through the
// same points take the same way, so that a bright core can lie in a wide glow.

#include "engine/draw/SceneRenderer.h"

namespace Engine {

class BoltRenderer : public LineRenderer {
public:
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    std::vector<Vec3> _zigzag;
};

} // namespace Engine
