/*
 * Lends out scene objects and takes them back, so that a new one is made only when no idle one is
 * left. Idle objects lie inactive below the pool's holder, and this parent also tells a pool that
 * it already has an object. The helper finds shared pools by name; since a pool writes its name on
 * what it hands out, the helper's Push needs nothing but the object.
 */
#include "game/app/scene/SceneObjectPoolHelper.h"

#include "game/app/Define.h"
#include "game/app/RoutineHelper.h"
#include "game/app/helpers/LogHelper.h"

namespace Morvell {

namespace {
// Takes the list and the holder by value: the pool may be gone long before the last object is
// destroyed.
Routine DestroyOneByOne(std::vector<Ref<SceneObject>> idle, Ref<SceneObject> holder) {
    for (; !idle.empty(); idle.pop_back()) {
        if (idle.back()) idle.back()->Destroy();
        co_await NextFrame();
    }
    if (holder) holder->Destroy();
}
} // namespace

SceneObjectPool::SceneObjectPool(std::string poolName, Maker make)
    : _poolName(std::move(poolName)), _make(std::move(make)), _holder(SceneObject::Create(_poolName, Define::DefinePool())) {}

Ref<SceneObject> SceneObjectPool::Pop() {
    Ref<SceneObject> object;
    while (!object && !_idle.empty()) { // some may have been destroyed by others
        object = std::move(_idle.back());
        _idle.pop_back();
    }
    if (!object) object = _make();
    if (!object) return nullptr;
    // The helper's Push looks the pool up by this name, so an object must keep it while it is in
    // use.
    object->SetName(_poolName);
    // Only the holder is left behind. A parent that the maker gave to a new object stays.
    if (object->Parent() == _holder) object->SetParent(nullptr);
    object->SetActive(true);
    return object;
}

Ref<SceneObject> SceneObjectPool::Pop(Vec3 position, Vec3 eulerAngles, Ref<SceneObject> parent) {
    Ref<SceneObject> object = Pop();
    if (!object) return nullptr;
    if (parent) object->SetParent(std::move(parent));
    object->SetPosition(position);
    object->SetLocalRotation(eulerAngles);
    return object;
}

void SceneObjectPool::Push(const Ref<SceneObject>& object) {
    if (!object || object->Parent() == _holder) return; // given back twice
    object->SetParent(_holder);
    object->SetActive(false);
    _idle.push_back(object);
}

void SceneObjectPool::StartClearPool() {
    // The exchange empties the pool's own list at once, so nothing can be popped that the routine
    // is about to destroy.
    StartRoutine(RoutineRunner::Instance(), DestroyOneByOne(std::exchange(_idle, {}), _holder));
}

std::unique_ptr<SceneObjectPool> SceneObjectPoolHelper::AddPool(const std::string& poolName,
                                                                SceneObjectPool::Maker make, bool isOwn) {
    if (isOwn) return std::make_unique<SceneObjectPool>(poolName, std::move(make));
    // Asked first because building a pool also creates its holder, which a name already taken
    // would not need.
    if (!HasPool(poolName)) _pools.emplace(poolName, SceneObjectPool(poolName, std::move(make)));
    return nullptr;
}

Ref<SceneObject> SceneObjectPoolHelper::Pop(const std::string& poolName) {
    const auto pool = _pools.find(poolName);
    return pool == _pools.end() ? nullptr : pool->second.Pop();
}

Ref<SceneObject> SceneObjectPoolHelper::Pop(const std::string& poolName, Vec3 position, Vec3 eulerAngles,
                                            Ref<SceneObject> parent) {
    const auto pool = _pools.find(poolName);
    return pool == _pools.end() ? nullptr : pool->second.Pop(position, eulerAngles, std::move(parent));
}

void SceneObjectPoolHelper::Push(const Ref<SceneObject>& object) {
    if (!object) return;
    const auto pool = _pools.find(object->Name());
    if (pool != _pools.end()) return pool->second.Push(object);
    LogHelper::LogError("no such pool " + object->Name());
    object->Destroy();
}

int SceneObjectPoolHelper::GetPoolChildCount(const std::string& poolName) const {
    const auto pool = _pools.find(poolName);
    return pool == _pools.end() ? 0 : pool->second.GetChildCount();
}

void SceneObjectPoolHelper::ClearPool(const std::string& poolName) {
    // The pool leaves the map before its clearing starts, so the name is free at once. An object
    // still in use that is pushed later is destroyed, or joins a new pool of the same name.
    if (const auto pool = _pools.extract(poolName)) pool.mapped().StartClearPool();
}

// Passes a copy of the name, since the original is the key of the very entry that ClearPool takes
// out.
void SceneObjectPoolHelper::ClearAll() {
    while (!_pools.empty()) ClearPool(std::string(_pools.begin()->first));
}

} // namespace Morvell
