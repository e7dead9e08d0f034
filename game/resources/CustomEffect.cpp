/*
 * Wraps a pooled scene object for as long as it is shown as an effect. The constructor collects
 * its particle systems and renderers and notes their original layer, order and scale; the other
 * methods work on those lists, and Recycle puts the noted values back before the object returns to
 * the pool. Update only reports the end: running TriggerEvent and Recycle is left to the caller.
 */
#include "game/resources/CustomEffect.h"

#include "engine/base/Time.h"
#include "game/app/Define.h"
#include "game/app/scene/Layers.h"
#include "game/app/scene/SceneObjectPoolHelper.h"

#include <algorithm>

namespace Morvell {

// _gobj is declared before _scale and so is already filled when the scale is read; the parameter
// has been moved from by then.
CustomEffect::CustomEffect(Ref<SceneObject> gobj, bool isLoop, bool isFollowGamePause)
    : _gobj(std::move(gobj)), _scale(_gobj->LocalScale()), _isLoop(isLoop), _isFollowGamePause(isFollowGamePause) {
    _gobj->CollectInChildren(_systems);
    std::vector<Ref<SceneRenderer>> renderers;
    _gobj->CollectInChildren(renderers);
    _drawn.reserve(renderers.size());
    for (const Ref<SceneRenderer>& renderer : renderers) {
        // The layer is replaced before it is noted, so Recycle restores VFX and not 0.
        if (renderer->SortingLayer == 0) renderer->SortingLayer = Constant::SortLayer::VFX; // its template names none
        _drawn.push_back({renderer, renderer->SortingLayer, renderer->Order});
    }
    // A weak device leaves out the details.
    int level = 0;
    // The level rises even when a child is missing. With performance() at 2, Low (1) and Middle
    // (2) stay on and High (3) goes off.
    for (const char* detail : {"Low", "Middle", "High"})
        if (++level; const Ref<SceneObject> child = _gobj->FindChild(detail))
            child->SetActive(level <= Define::performance());
    Restart(); // it comes from a pool
}

void CustomEffect::SetPostion(Vec3 position) {
    if (_gobj) _gobj->SetPosition(position);
}

void CustomEffect::SetParent(const Ref<SceneObject>& parent, Vec3 localPos) {
    if (!_gobj) return;
    _gobj->SetParent(parent);
    _gobj->SetLocalPosition(localPos);
}

void CustomEffect::SetScale(Vec3 scale) {
    if (_gobj) _gobj->SetLocalScale(scale);
}

void CustomEffect::SetLayerOrder(int layerId, int order) {
    for (const Drawn& drawn : _drawn) {
        if (!drawn.Renderer) continue;
        drawn.Renderer->SortingLayer = layerId;
        drawn.Renderer->Order = order;
    }
}

void CustomEffect::SetActive(bool isActive) {
    if (_gobj) _gobj->SetActive(isActive);
}

void CustomEffect::SetLine(const std::vector<Vec3>& points) {
    for (const Drawn& drawn : _drawn)
        if (auto* line = dynamic_cast<LineRenderer*>(drawn.Renderer.Get())) line->Points = points;
}

void CustomEffect::Restart() {
    for (const Ref<ParticleSystem>& system : _systems) {
        if (!system) continue;
        // A restart during a pause goes back to the beginning but stays paused there.
        const bool wasPaused = system->IsPaused();
        system->Stop(true);
        system->Play();
        if (wasPaused) system->Pause();
    }
    for (const Drawn& drawn : _drawn)
        if (auto* trail = dynamic_cast<TrailRenderer*>(drawn.Renderer.Get())) trail->Clear();
}

void CustomEffect::Pause() {
    if (!_isFollowGamePause) return;
    for (const Ref<ParticleSystem>& system : _systems)
        if (system) system->Pause();
}

void CustomEffect::Resume() {
    if (!_isFollowGamePause) return;
    // Only paused systems are played, since Play would set one that has already finished going
    // again.
    for (const Ref<ParticleSystem>& system : _systems)
        if (system && system->IsPaused()) system->Play();
}

void CustomEffect::TriggerEvent() {
    // The callback is taken out before it runs, so it cannot run twice, and it may itself set a
    // new one.
    if (const auto onComplete = std::exchange(_onComplete, {})) onComplete();
}

bool CustomEffect::IsEnd() const {
    if (!_gobj) return true;
    // Systems switched off in the scene, such as left-out details, do not hold up the end. An
    // active effect without any system that is no loop counts as ended at once.
    return !_isLoop && _gobj->IsActive() && std::ranges::all_of(_systems, [](const Ref<ParticleSystem>& system) {
        return !system || !system->Object().IsActiveInScene() || system->IsStopped();
    });
}

void CustomEffect::Recycle() {
    for (const Ref<ParticleSystem>& system : _systems)
        if (system) system->Stop(true);
    // This and SetLine walk _drawn, so both must come before it is cleared. A second Recycle finds
    // empty lists and no object, and does nothing.
    for (const Drawn& drawn : _drawn)
        if (drawn.Renderer) drawn.Renderer->SortingLayer = drawn.Layer, drawn.Renderer->Order = drawn.Order;
    SetLine({});
    _systems.clear();
    _drawn.clear();
    if (const Ref<SceneObject> object = std::exchange(_gobj, nullptr)) {
        object->SetParent(Define::Effect(), false); // out of whatever it hung on, before it gets its own size back
        object->SetLocalScale(_scale);
        SceneObjectPoolHelper::Instance().Push(object);
    }
}

void CustomEffect::StartDelayRecycle(float time) { _delayTime = time; }

bool CustomEffect::Update() {
    // Once a delay is set it alone decides: particles that finish earlier do not end the effect. A
    // delay of 0.5 with frames of 0.2 leaves 0.3, 0.1 and then -0.1, so the third frame returns
    // true.
    if (!_gobj || !_delayTime) return IsEnd();
    *_delayTime -= Time::Delta();
    return *_delayTime <= 0;
}

} // namespace Morvell
