#include "game/resources/CustomEffect.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/scene/Layers.h"
#include "game/app/scene/SceneObjectPoolHelper.h"

#include <algorithm>

namespace Morvell {

CustomEffect::CustomEffect(Ref<SceneObject> gobj, bool isLoop, bool isFollowGamePause)
    : _gobj(std::move(gobj)), _isLoop(isLoop), _isFollowGamePause(isFollowGamePause) {
    _gobj->CollectInChildren(_systems);
    std::vector<Ref<SceneRenderer>> renderers;
    _gobj->CollectInChildren(renderers);
    for (const Ref<SceneRenderer>& renderer : renderers) renderer->SortingLayer = Constant::SortLayer::VFX;
    // A weak device leaves out the details.
    int level = 0;
    for (const char* detail : {"Low", "Middle", "High"})
        if (++level; const Ref<SceneObject> child = _gobj->FindChild(detail))
            child->SetActive(level <= Define::performance());
    // It comes from a pool and plays from the start.
    for (const Ref<ParticleSystem>& system : _systems) {
        system->Clear();
        system->Play();
    }
}

void CustomEffect::Pause() {
    if (!_isFollowGamePause) return;
    for (const Ref<ParticleSystem>& system : _systems)
        if (system) system->Pause();
}

void CustomEffect::Resume() {
    if (!_isFollowGamePause) return;
    for (const Ref<ParticleSystem>& system : _systems)
        if (system && system->IsPaused()) system->Play();
}

void CustomEffect::Recycle() {
    for (const Ref<ParticleSystem>& system : _systems)
        if (system) system->Stop(true);
    _systems.clear();
    if (_gobj) SceneObjectPoolHelper::Instance().Push(_gobj);
    _gobj = nullptr;
}

void CustomEffect::StartDelayRecycle(float time) { _timeLeft = std::max(time, 0.0f); }

bool CustomEffect::Update() {
    if (!_gobj) return true;
    if (_timeLeft >= 0) {
        _timeLeft -= Time::Delta();
        if (_timeLeft <= 0) return true;
    }
    return !_isLoop && _gobj->IsActive() && std::ranges::all_of(_systems, [](const Ref<ParticleSystem>& system) {
        return !system || !system->Object().IsActiveInScene() || system->IsStopped();
    });
}

} // namespace Morvell
