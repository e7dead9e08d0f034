#pragma once
// Particle effects. An effect is described in assets/effects as a few emitters; the file's form stands in
// docs/ARCHITECTURE.md.

#include "engine/base/Random.h"
#include "engine/draw/SceneRenderer.h"

namespace Engine {

class Bundle;
struct BundleEntry;
struct ParticleEmitter;

struct ParticleEffect {
    std::string Name;
    std::vector<std::shared_ptr<const ParticleEmitter>> Emitters;
    float Length() const; ///< seconds until the last particle is gone; endless effects: one round
};
std::shared_ptr<ParticleEffect> ReadBundleEntry(const Bundle& bundle, const BundleEntry& entry, ParticleEffect*);

class ParticleSystem : public SceneRenderer {
public:
    explicit ParticleSystem(std::shared_ptr<const ParticleEffect> effect = nullptr);
    ~ParticleSystem() override;

    void SetEffect(std::shared_ptr<const ParticleEffect> effect);
    void Play();
    void Pause();
    /// No new particles; those that live go on unless `clear`.
    void Stop(bool clear = false);
    void Clear();
    bool IsPlaying() const;
    bool IsPaused() const;
    /// Nothing is emitted and no particle lives.
    bool IsStopped() const;
    bool IsLooping = false;
    float Speed = 1;

    void OnCreate() override;
    void OnFrame(float delta) override;
    void Draw(Canvas& canvas, const SceneView& view) override;

private:
    struct Particle;
    struct Source;
    std::shared_ptr<const ParticleEffect> _effect;
    std::vector<Source> _sources;
    bool _isPlaying = false, _isPaused = false;
};

} // namespace Engine
