// The effects that monsters and their skills show.
#include "game/app/Define.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsters/UnitLists.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ParticleService.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

// Shows named effects in two ways. Particle effects come from ParticleService; the caller's onEnd
// runs when such an effect completes, or at once when none could be shown, so that whatever waits
// for it still goes on. Plain scene objects are pooled by name instead: GetEffectObj takes one out
// or loads one, and RecycleEffectObj switches it off and puts it back. Both calls must therefore
// use the same name, or the object ends up among those of another effect.
Ref<CustomEffect> MonsterServices::PlayEffect(const std::string& name, Vec3 pos, const char* assetsBundles, Vec3 scale,
                                              int sortingLayer, Action onEnd) {
    constexpr int behindBodies = -1;
    const Ref<CustomEffect> effect = ParticleService::Instance().ShowParticle(name, assetsBundles, pos);
    if (!effect) {
        if (onEnd) onEnd();
        return nullptr;
    }
    effect->SetScale(scale);
    effect->SetComplete(std::move(onEnd));
    // A sortingLayer of -1 leaves the layer as it is; any other value also puts the effect at
    // order -1 within that layer.
    if (sortingLayer != -1) effect->SetLayerOrder(sortingLayer, behindBodies);
    return effect;
}

Ref<CustomEffect> MonsterServices::PlayEffect(const std::string& name, Vec3 pos, Vec3 scale, int sortingLayer,
                                              Action onEnd) {
    return PlayEffect(name, pos, AssetsBundles::MonsterEffects, scale, sortingLayer, std::move(onEnd));
}

Ref<CustomEffect> MonsterServices::PlayEffectLoop(const std::string& name, Vec3 pos) {
    return ParticleService::Instance().ShowParticle(name, AssetsBundles::MonsterEffects, pos, Vec3(0), nullptr, true);
}

void MonsterServices::RecycleLoopEffect(const Ref<CustomEffect>& effect) {
    ParticleService::Instance().DelayRecycleEffect(effect, 0);
}

Ref<SceneObject> MonsterServices::GetEffectObj(const std::string& name, Vec3 pos, Ref<SceneObject> parent) {
    std::vector<Ref<SceneObject>>& pool = _monsterEffectPool[name];
    // References that have become null go first, so that back() on a pool that is not empty yields
    // an object that can be used.
    std::erase(pool, nullptr);
    Ref<SceneObject> object;
    if (pool.empty()) {
        object = ResourcesService::Instance().GetSceneObject(AssetsBundles::MonsterEffects, name);
        if (!object) return nullptr;
    } else {
        object = pool.back();
        pool.pop_back();
    }
    object->SetParent(parent ? parent : Define::Effect());
    object->SetPosition(pos);
    object->SetActive(true);
    return object;
}

void MonsterServices::RecycleEffectObj(const std::string& name, const Ref<SceneObject>& object) {
    if (!object) return;
    object->SetActive(false);
    AddOnce(_monsterEffectPool[name], object.Get());
}

} // namespace Morvell
