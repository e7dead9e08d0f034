#pragma once
// One particle effect that is shown: whoever started it can end it. ParticleService shows effects and takes them back.

#include "engine/draw/Particles.h"
#include "game/Engine.h"

namespace Morvell {

class CustomEffect : public RefTarget {
public:
    CustomEffect(Ref<SceneObject> gobj, bool isLoop, bool isFollowGamePause);

    const Ref<SceneObject>& GObj() const { return _gobj; }
    void SetPostion(Vec3 position) { _gobj->SetPosition(position); }
    void Pause();
    void Resume();
    /// Gives its object back to the pool.
    void Recycle();
    /// Ends it after a time, also when it loops.
    void StartDelayRecycle(float time);
    /// One frame; true when it has ended.
    bool Update();

private:
    Ref<SceneObject> _gobj;
    std::vector<Ref<ParticleSystem>> _systems;
    bool _isLoop = false; ///< never ends by itself
    bool _isFollowGamePause = false;
    float _timeLeft = -1; ///< until it ends; negative: it was not asked to
};

} // namespace Morvell
