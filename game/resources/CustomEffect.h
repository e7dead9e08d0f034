#pragma once
// One particle effect that is shown: whoever started it can move it and end it. ParticleService shows effects and takes
// them back. Once its object is gone, nothing that is asked of it has an effect.

#include "engine/draw/Particles.h"
#include "game/Engine.h"

#include <functional>
#include <optional>

namespace Morvell {

class CustomEffect : public RefTarget {
public:
    CustomEffect(Ref<SceneObject> gobj, bool isLoop, bool isFollowGamePause);

    const Ref<SceneObject>& GObj() const { return _gobj; }
    void SetPostion(Vec3 position);
    void SetParent(const Ref<SceneObject>& parent, Vec3 localPos = Vec3(0));
    /// Until it is recycled.
    void SetScale(Vec3 scale);
    void SetScale(float scale) { SetScale(Vec3(scale)); }
    void SetLayerOrder(int layerId, int order);
    void SetActive(bool isActive);
    /// Lays every line in it through these world points.
    void SetLine(const std::vector<Vec3>& points);
    /// Plays from the start, without the particles and trails that it has left so far.
    void Restart();
    void Pause();
    void Resume();

    /// Runs once when it has ended by itself or after StartDelayRecycle.
    void SetComplete(std::function<void()> onComplete) { _onComplete = std::move(onComplete); }
    void TriggerEvent();
    /// A loop never ends by itself, nor does what is hidden.
    bool IsEnd() const;
    /// Gives its object back to the pool.
    void Recycle();
    /// Ends it after a time, also when it loops. The game's speed has no say in it.
    void StartDelayRecycle(float time);
    /// One frame; true when it has ended.
    bool Update();

private:
    struct Drawn {
        Ref<SceneRenderer> Renderer;
        int Layer, Order; ///< as it was made
    };

    Ref<SceneObject> _gobj;
    std::vector<Ref<ParticleSystem>> _systems;
    std::vector<Drawn> _drawn;
    Vec3 _scale; ///< as it was made
    bool _isLoop = false;
    bool _isFollowGamePause = false;
    std::optional<float> _delayTime; ///< until it ends, once it was asked to
    std::function<void()> _onComplete;
};

} // namespace Morvell
