#pragma once
// A particle effect in a window, in the place of a graph.

#include "engine/draw/Particles.h"
#include "engine/ui/UiParts.h"
#include "game/Engine.h"

namespace Morvell {

class UIEffect : public RefTarget {
public:
    explicit UIEffect(const Ref<UiGraph>& graph) : Graph(graph) {}
    ~UIEffect() override;
    Ref<UiGraph> Graph;
    Ref<Engine::ParticleSystem> ParticleSystem;

    /// Of an EffectVFXConfig row; without `isPlay` it waits for Replay.
    void SetVFXTarget(int configId, bool isPlay = false);
    void SetVFXTarget(const Ref<SceneObject>& object);
    void Stop();
    void Replay();
    void SetSize(Vec3 scale, Vec3 position);
    static bool HaveData() { return false; }

private:
    Ref<SceneObject> _made; ///< made here, and destroyed with it
};

} // namespace Morvell
