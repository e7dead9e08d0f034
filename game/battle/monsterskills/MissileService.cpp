/*
 * Flies missiles from monsters to their target and reuses the objects. Fire takes one from the
 * pool of its name, or creates it, and lists it in curMissile; a tween carries it, and on arrival
 * it goes back to its pool before the caller's callback runs. An object is thus either listed as
 * flying or idle in a pool. RecycleAllMissile ends the flights, while RecycleWhenEndGame destroys
 * what lies in the pools.
 */
#include "game/battle/monsterskills/MissileService.h"

#include "engine/base/Log.h"
#include "engine/draw/Particles.h"
#include "game/app/Define.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/MonsterRows.h"
#include "game/resources/ParticleService.h"
#include "game/resources/ResourcesService.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace Morvell {

namespace {

/// Without one of its name an empty object flies, and hits all the same.
Ref<SceneObject> CreateMissile(const MonsterConfig& config) {
    Ref<SceneObject> missile = ResourcesService::Instance().GetSceneObject(config.Package, config.Missile);
    if (!missile) {
        LogError("创建发射物出错：{}", config.Missile);
        missile = SceneObject::Create(config.Missile);
    }
    missile->SetParent(Define::Missile());
    return missile;
}

/// Nothing of its last flight is left.
void ClearEffects(const SceneObject& missile) {
    std::vector<Ref<SceneRenderer>> renderers;
    missile.CollectInChildren(renderers);
    for (const Ref<SceneRenderer>& renderer : renderers) {
        if (const auto trail = renderer.As<TrailRenderer>()) trail->Clear();
        // Stop(true) also removes the particles of the children; Play then starts afresh.
        if (const auto particles = renderer.As<ParticleSystem>()) particles->Stop(true), particles->Play();
    }
}

} // namespace

void MissileService::Fire(const MonsterConfig& config, Vec3 from, Vec3 to, std::function<void()> onArrive) {
    const Ref<SceneObject> missile = GetMissile(config);
    missile->SetPosition(from);
    // Up points away from the target: from (0, 5) to (0, 1) it is (0, 4), so the underside leads.
    // Equal points would give a zero vector, which has no direction.
    if (Vec2(from) != Vec2(to)) missile->SetUp(Vec2(from - to));
    missile->SetActive(true);
    // Comes after the object has been placed, or a trail could draw its jump from the last target
    // to the new start.
    ClearEffects(*missile);
    ParticleService::ChangeSpeed(missile, Define::GameScacle);
    TweenMove::DoMove(missile, to, MonsterServices::GetBulletFlyTime(glm::distance(from, to)),
                      [missile, onArrive = std::move(onArrive)] {
                          // Recycled first, so that HasMissile no longer counts this one when
                          // onArrive runs.
                          Instance().RecycleMissile(missile);
                          if (onArrive) onArrive();
                      });
}

Ref<SceneObject> MissileService::GetMissile(const MonsterConfig& config) {
    std::vector<Ref<SceneObject>>& pool = _missilePools[config.Missile];
    Ref<SceneObject> missile;
    // Takes from the back and drops dead references on the way. With A and then a dead one in the
    // pool, the first pass removes the dead one, the second takes A, and the pool is empty.
    for (; !missile && !pool.empty(); pool.pop_back()) missile = pool.back();
    if (!missile) missile = CreateMissile(config);
    curMissile.push_back({config.Missile, missile});
    return missile;
}

void MissileService::RecycleMissile(const Ref<SceneObject>& missile) {
    const auto flying = std::ranges::find(curMissile, missile, &MissileData::Missile);
    // One that isn't listed has been recycled already; going on would put it into its pool twice.
    if (flying == curMissile.end()) return;
    // An object that died in flight leaves the list but doesn't enter a pool.
    if (missile) {
        missile->SetActive(false);
        _missilePools[flying->Name].push_back(missile);
    }
    curMissile.erase(flying);
}

// Each pass hands over a copy of the reference, since RecycleMissile erases the very element that
// it came from.
void MissileService::RecycleAllMissile() {
    while (!curMissile.empty()) RecycleMissile(Ref(curMissile.front().Missile));
    // Without this the moves would go on with objects that are already back in their pools.
    TweenMove::ClearMoveLst();
}

void MissileService::RecycleWhenEndGame() {
    // The map is emptied before the first object is destroyed, so no pool offers one of them
    // again.
    for (const auto& [name, pool] : std::exchange(_missilePools, {}))
        for (const Ref<SceneObject>& missile : pool)
            if (missile) missile->Destroy();
}

} // namespace Morvell
