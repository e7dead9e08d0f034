/*
 * Puts a scene object with particles into a graph, either built from a configuration row or handed
 * in by the caller. Both ways end in the overload that takes an object; Stop, Replay and SetSize
 * then work from the particle system found there. Only an object built here is kept in _made and
 * destroyed.
 */
#include "game/ui/cells/UIEffect.h"

#include "game/app/helpers/LogHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/resources/ResourcesService.h"

namespace Morvell {

namespace {
/// With those below it.
std::vector<Ref<ParticleSystem>> ParticlesFrom(const Ref<ParticleSystem>& first) {
    std::vector<Ref<ParticleSystem>> all;
    if (first) first->Object().CollectInChildren(all);
    return all;
}
} // namespace

UIEffect::~UIEffect() {
    if (_made) _made->Destroy();
}

void UIEffect::SetVFXTarget(int configId, bool isPlay) {
    const auto* row = ConfigService::Get<EffectVFXConfig>(configId);
    if (!row) return LogHelper::LogError("EffectVFXConfig has no row " + std::to_string(configId));
    const Ref<SceneObject> made = ResourcesService::Instance().GetSceneObject(row->ABName, row->PrefabName);
    if (!made) return;
    SetVFXTarget(made);
    // The graph already holds the new object when the old one goes. A missing row or object has
    // returned earlier and left the old effect in place.
    if (_made) _made->Destroy();
    _made = made;
    if (!isPlay) Stop();
}

void UIEffect::SetVFXTarget(const Ref<SceneObject>& object) {
    ParticleSystem = object->GetInChildren<Engine::ParticleSystem>();
    Graph->SetSceneObject(object);
}

void UIEffect::Stop() {
    for (const auto& particles : ParticlesFrom(ParticleSystem)) particles->Stop(true);
}

void UIEffect::Replay() {
    Stop();
    for (const auto& particles : ParticlesFrom(ParticleSystem)) particles->Play();
}

void UIEffect::SetSize(Vec3 scale, Vec3 position) {
    // Without particles there is nothing to size.
    if (!ParticleSystem) return;
    ParticleSystem->Object().SetLocalScale(scale);
    ParticleSystem->Object().SetLocalPosition(position);
}

} // namespace Morvell
