#pragma once
// Particle effects. An effect is described in assets/effects as a few emitters; the file's form stands in
// docs/ASSETS.md.

#include "engine/draw/SceneRenderer.h"

namespace Engine {

class Bundle;
struct BundleEntry;
struct ParticleEmitter;

struct ParticleEffect {
    std::string Name;
    std::vector<std::shared_ptr<const ParticleEmitter>> Emitters;
    float RoundSeconds = 0; ///< for which it emits; a looping effect then starts again
    bool IsLooping = false;
    float Length() const; ///< seconds until the last particle is gone; endless effects: one round
};
std::shared_ptr<ParticleEffect> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, ParticleEffect*);

/// Plays an effect. It starts when it is created with one; particles live on without a display too.
class ParticleSystem : public SceneRenderer {
public:
    explicit ParticleSystem(std::shared_ptr<const ParticleEffect> effect = nullptr);
    ~ParticleSystem() override;

    void SetEffect(std::shared_ptr<const ParticleEffect> effect); ///< clears; Play starts it
    void Play();                                                  ///< from the start; a paused effect goes on
    void Pause();
    /// No new particles; those that live go on unless `clear`.
    void Stop(bool clear = false);
    void Clear();
    bool IsPlaying() const;
    bool IsPaused() const;
    /// Nothing is emitted and no particle lives.
    bool IsStopped() const;
    bool IsLooping = false; ///< as the effect says, unless changed
    float Speed = 1;

    void OnCreate() override;
    void OnFrame(float delta) override;
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    struct Particle;
    struct Source;
    void Emit(Source& source, float from, float to);
    void Move(Source& source, float seconds);
    std::shared_ptr<const ParticleEffect> _effect;
    std::vector<Source> _sources;
    float _time = 0; ///< of this round
    bool _isPlaying = false, _isPaused = false;
};

} // namespace Engine
