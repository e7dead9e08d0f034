#pragma once
// Shows particle effects: hits, heals, elements. Effects come from pools, run at the speed of the battle and go back
// when they have ended.
//
//     ParticleService::Instance().ShowParticle("Hit", AssetsBundles::ElementVFX, position);
//     Ref<CustomEffect> wind = ...ShowParticle("Wind", bundle, position, Vec3(0), nullptr, true, true);
//     ParticleService::Instance().RecycleLoop(wind); // a looping effect stays until it is taken back

#include "game/app/framework/Singleton.h"
#include "game/resources/CustomEffect.h"

#include <memory>
#include <string>
#include <vector>

namespace Morvell {

class ParticleService : public Singleton<ParticleService> {
public:
    /// None, when there is no such effect. Without a parent it stands in the scene's own place for effects.
    Ref<CustomEffect> ShowParticle(const std::string& name, const std::string& assetsBundles, Vec3 pos = Vec3(0),
                                   Vec3 eulerRotation = Vec3(0), Ref<SceneObject> parent = nullptr, bool isLoop = false,
                                   bool isFollowGamePause = true);
    /// An effect of the UI's own, for as long as it lasts.
    Ref<CustomEffect> ShowUIParticle(const std::string& name, const std::string& assetsBundles) {
        return ShowParticle(name, assetsBundles);
    }

    void RecycleLoop(const Ref<CustomEffect>& customEffect);
    void DelayRecycleEffect(const Ref<CustomEffect>& customEffect, float time);
    void RecycleAll();

    /// The speed of everything that moves in an object, and in all effects.
    static void ChangeSpeed(const Ref<SceneObject>& object, float speed);
    void ChangeAllSpeed(float speed);
    void Pause();
    void Resume();
    static void SetLoop(const Ref<SceneObject>& object, bool bol);

    /// Each frame: takes back what has ended.
    void Update();

private:
    std::vector<std::unique_ptr<CustomEffect>> _customEffects; ///< in the order in which they were shown
    bool _isPause = false;
};

} // namespace Morvell
