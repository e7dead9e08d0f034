#include "game/resources/framework/SceneObjectPoolServices.h"

#include "engine/draw/SceneTemplate.h"
#include "game/app/helpers/LogHelper.h"
#include "game/resources/framework/ResourceService.h"
#include "game/resources/framework/pools/ObjectPoolService.h"

namespace Morvell {

namespace {
/// An object's target is a reference to it, which it carries itself: its own address may be another's once it is gone.
struct PoolTarget : SceneComponent {
    Framework::AnyObject Target;
};

Framework::IObjectPool<SceneObjectEntry> MakeScenePool(const char* name, int capacity, float expireTime) {
    constexpr int priority = 10;
    return Framework::ObjectPoolService::Instance().CreateSingleSpawnObjectPool<SceneObjectEntry>(
        {name, capacity, expireTime, priority});
}
} // namespace

std::unique_ptr<SceneObjectEntry> SceneObjectEntry::Create(std::string name, std::shared_ptr<SceneTemplate> baseGame,
                                                           bool isLoaded) {
    auto entry = ReferencePool::Acquire<SceneObjectEntry>();
    const Ref<Engine::SceneObject> object = baseGame->Instantiate();
    entry->Initialize(std::move(name), std::make_shared<Ref<Engine::SceneObject>>(object));
    object->Add<PoolTarget>()->Target = entry->Target();
    entry->BaseGame = std::move(baseGame);
    entry->_isLoaded = isLoaded;
    return entry;
}

void SceneObjectEntry::Clear() {
    ObjectBase::Clear();
    BaseGame.reset();
}

void SceneObjectEntry::OnUnspawn() {
    SceneObject()->SetActive(false);
    SceneObject()->SetParent(SceneObjectPoolServices::Instance().GetPoolTrans(Name()));
}

void SceneObjectEntry::Release(bool isShutdown) {
    if (const auto object = SceneObject()) object->Destroy();
    if (_isLoaded && !isShutdown)
        Framework::ResourceService::Instance().UnloadAsset(BaseGame); // else its pool may be gone
}

SceneObjectPoolServices::SceneObjectPoolServices()
    : _objectPool1(MakeScenePool("GOObject1", 1000, 10)), _objectPool10(MakeScenePool("GOObject10", 1000, 60)),
      _objectPool1000(MakeScenePool("GOObject1000", 10000, 60)) {}

const Framework::IObjectPool<SceneObjectEntry>& SceneObjectPoolServices::GetPool(SceneObjectPoolType type) const {
    return type == Less ? _objectPool1 : type == Huge ? _objectPool1000 : _objectPool10;
}

Ref<SceneObject> SceneObjectPoolServices::GetPoolTrans(const std::string& name) {
    if (!_pool) {
        _pool = SceneObject::Create("[GOObjectPoolServices]");
        _pool->KeepAcrossScenes();
    }
    Object& holder = _poolTrans[name];
    if (!holder) holder = SceneObject::Create("[" + name + "]", _pool);
    return holder;
}

SceneObjectEntry* SceneObjectPoolServices::GetEntry(const std::string& name, SceneObjectPoolType type,
                                                    std::shared_ptr<SceneTemplate> given) {
    SceneObjectEntry* entry = GetPool(type).Spawn(name);
    if (!entry) {
        Framework::ResourceService& resources = Framework::ResourceService::Instance();
        const bool isLoaded = !given;
        if (isLoaded && resources.HasAsset(name)) given = resources.LoadAssetSync<SceneTemplate>(name);
        if (!given) {
            LogHelper::LogError("未找到资源 " + name);
            return nullptr;
        }
        entry = GetPool(type).Register(SceneObjectEntry::Create(name, std::move(given), isLoaded), true).Get();
    }
    entry->SceneObject()->SetActive(true);
    return entry;
}

SceneObjectEntry* SceneObjectPoolServices::GetEntry(const std::string& name, SceneObjectPoolType type, Vec3 pos,
                                                    Vec3 angle, Object parent) {
    SceneObjectEntry* entry = GetEntry(name, type);
    if (const Object object = ObjectOf(entry)) {
        object->SetParent(std::move(parent));
        object->SetPosition(pos);
        object->SetLocalRotation(angle);
    }
    return entry;
}

SceneObjectEntry* SceneObjectPoolServices::GetMapItemEntry(const std::string& name, SceneObjectPoolType type, Vec3 pos,
                                                           Vec3 angle, Vec3 scale, Object parent,
                                                           std::shared_ptr<SceneTemplate> given) {
    SceneObjectEntry* entry = GetEntry(name, type, std::move(given));
    if (const Object object = ObjectOf(entry)) {
        object->SetParent(std::move(parent));
        object->SetLocalRotation(angle);
        object->SetLocalPosition(pos);
        object->SetLocalScale(scale);
    }
    return entry;
}

void SceneObjectPoolServices::UnSpawn(const Object& obj, SceneObjectPoolType type) {
    const Ref<PoolTarget> own = obj->Get<PoolTarget>();
    GetPool(type)->Unspawn(own ? own->Target : std::make_shared<Object>(obj));
}

} // namespace Morvell
