#pragma once
// Keeps a ball's scene object where its body is to be seen in this frame, between two steps.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

namespace Engine {
class ParticleSystem;
class TrailRenderer;
} // namespace Engine

namespace Morvell {

class BallBody;

class BallLook : public SceneComponent {
public:
    explicit BallLook(const BallBody& body) : _body(body) {}

    /// The object's up axis points along it.
    void Face(Vec2 dir) { _dir = dir; }
    /// Wipes trails and particles, so that nothing streaks from its old place.
    void ClearEffects();

    void OnCreate() override;
    void OnFrame(float delta) override;

private:
    const BallBody& _body;
    Vec2 _dir{0, 1}, _shownDir{0, 1};
    std::vector<Ref<TrailRenderer>> _trails;
    std::vector<Ref<ParticleSystem>> _particles;
};

} // namespace Morvell
