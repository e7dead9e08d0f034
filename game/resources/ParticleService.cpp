/*
 * Effects live here from ShowParticle until they end or are taken back. ShowParticle gets a pooled
 * object from ResourcesService, wraps it in a CustomEffect and puts that in _customEffects, the
 * list that owns it. Update takes out those that have ended, while RecycleLoop and RecycleAll take
 * them out early. The pause flag outlasts single effects, so that new ones follow it too.
 */
#include "game/resources/ParticleService.h"

#include "engine/draw/Puppet.h"
#include "game/app/Define.h"
#include "game/app/helpers/LogHelper.h"
#include "game/resources/ResourcesService.h"

#include <algorithm>

namespace Morvell {

Ref<CustomEffect> ParticleService::ShowParticle(const std::string& name, const std::string& assetsBundles, Vec3 pos,
                                                Vec3 eulerRotation, Ref<SceneObject> parent, bool isLoop,
                                                bool isFollowGamePause) {
    if (!parent) parent = Define::Effect();
    const Ref<SceneObject> object =
        ResourcesService::Instance().GetObjFromBundlePool(name, assetsBundles, pos, eulerRotation, std::move(parent));
    // Null means that the bundle has no such template. When the pool is not made yet and the
    // bundle itself cannot be found, GetAsset throws on the way here instead.
    if (!object) {
        LogHelper::LogError("ShowParticle 未找到特效 " + name + " " + assetsBundles);
        return nullptr;
    }
    CustomEffect* effect =
        _customEffects.emplace_back(std::make_unique<CustomEffect>(object, isLoop, isFollowGamePause)).get();
    // The object may come from a pool, so its speed is set on every show and not only when it is
    // made.
    ChangeSpeed(object, Define::GameScacle);
    // Pause reaches only the effects that are in the list at that moment; one shown during a pause
    // has to be stopped here.
    if (_isPause) effect->Pause();
    return effect;
}

void ParticleService::Update() {
    // By index: what ends may lead to new effects.
    for (std::size_t i = 0; i < _customEffects.size();) {
        if (!_customEffects[i]->Update()) {
            ++i;
            continue;
        }
        // Moving the effect into a local keeps it alive for the two calls below, after its place
        // in the list is gone. The index stays: with effects A, B, C and B ended at 1, C moves to
        // 1 and is next.
        const std::unique_ptr<CustomEffect> ended = std::move(_customEffects[i]);
        _customEffects.erase(_customEffects.begin() + static_cast<std::ptrdiff_t>(i));
        ended->Recycle();
        // The event comes last, when the list is whole again and the object is recycled, so a
        // handler may call ShowParticle.
        Guarded([&] { ended->TriggerEvent(); });
    }
}

// Ends an effect without TriggerEvent. One that has already left the list is not found, and
// nothing happens.
void ParticleService::RecycleLoop(const Ref<CustomEffect>& customEffect) {
    if (!customEffect) return;
    const auto found = std::ranges::find(_customEffects, customEffect.Get(), &std::unique_ptr<CustomEffect>::get);
    if (found == _customEffects.end()) return;
    const std::unique_ptr<CustomEffect> ended = std::move(*found);
    _customEffects.erase(found);
    ended->Recycle();
}

void ParticleService::DelayRecycleEffect(const Ref<CustomEffect>& customEffect, float time) {
    if (customEffect) customEffect->StartDelayRecycle(time);
}

void ParticleService::RecycleAll() {
    // The list is emptied before the first Recycle, and no events are triggered.
    for (const auto& effect : std::exchange(_customEffects, {})) effect->Recycle();
}

void ParticleService::ChangeSpeed(const Ref<SceneObject>& object, float speed) {
    if (!object) return;
    std::vector<Ref<ParticleSystem>> systems;
    object->CollectInChildren(systems);
    for (const Ref<ParticleSystem>& system : systems) system->Speed = speed;
    std::vector<Ref<Puppet>> puppets;
    object->CollectInChildren(puppets);
    for (const Ref<Puppet>& puppet : puppets) puppet->Speed = speed;
}

// The speed is not remembered here: effects shown later take Define::GameScacle.
void ParticleService::ChangeAllSpeed(float speed) {
    for (const auto& effect : _customEffects) ChangeSpeed(effect->GObj(), speed);
}

void ParticleService::Pause() {
    if (std::exchange(_isPause, true)) return;
    for (const auto& effect : _customEffects) effect->Pause();
}

void ParticleService::Resume() {
    if (!std::exchange(_isPause, false)) return;
    for (const auto& effect : _customEffects) effect->Resume();
}

void ParticleService::SetLoop(const Ref<SceneObject>& object, bool bol) {
    if (!object) return;
    std::vector<Ref<ParticleSystem>> systems;
    object->CollectInChildren(systems);
    for (const Ref<ParticleSystem>& system : systems) system->IsLooping = bol;
}

} // namespace Morvell
