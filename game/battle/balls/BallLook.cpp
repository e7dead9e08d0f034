/*
 * Draws the ball: in each frame it moves the object to where the body is to be seen, and turns it
 * only when Face has set a new direction.
 */
#include "game/battle/balls/BallLook.h"

#include "engine/draw/Particles.h"
#include "game/battle/balls/BallBody.h"

namespace Morvell {

void BallLook::OnCreate() {
    Object().CollectInChildren(_trails);
    Object().CollectInChildren(_particles);
    ListenToFrames();
}

void BallLook::OnFrame(float) {
    Object().SetLocalPosition(Vec3(_body.ShownPosition(), 0));
    if (_dir != _shownDir) Object().SetUp(_shownDir = _dir);
}

void BallLook::ClearEffects() {
    for (const Ref<TrailRenderer>& trail : _trails) trail->Clear();
    for (const Ref<ParticleSystem>& particles : _particles) particles->Clear();
}

} // namespace Morvell
