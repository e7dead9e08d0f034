#pragma once
// Pools of plain objects of one class, handed out and given back. An object may keep something in the scene, which is
// put far away while it rests.
//
//     Pool<Spark>& sparks = ObjectPoolHelper::Instance().GetObjectsPool<Spark>();
//     Spark* spark = sparks.GetObjectFromPool();
//     sparks.Return2Pool(spark);

#include "engine/scene/SceneObject.h"
#include "game/app/framework/Singleton.h"

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <typeindex>
#include <vector>

namespace Morvell {

class PoolObject {
public:
    virtual ~PoolObject() = default;
    Ref<SceneObject> GObj;
    virtual void InitData() {}       ///< once, when it is made
    virtual void ResetData() = 0;    ///< each time it is handed out
    virtual void Update() {}
    int Identify = 0; ///< objects of the same number replace each other
};

/// The pool owns its objects, also those in use.
template <class T> class Pool {
public:
    static constexpr Vec3 DefaultPos{-2000, 0, 0};

    /// Runs on every newly made object.
    void AddDelegate(std::function<void(T&)> onCreate) { _onCreate = std::move(onCreate); }

    /// An idle object of this number, or a new one.
    T* GetObjectFromPool(int identify = 0) {
        const auto idle = std::ranges::find(_idle, identify, [](const T* object) { return object->Identify; });
        T* object = idle != _idle.end() ? *idle : CreateObject(identify);
        if (idle != _idle.end()) _idle.erase(idle);
        CurUseList.push_back(object);
        object->ResetData();
        return object;
    }

    void Return2Pool(T* object) {
        if (std::erase(CurUseList, object) == 0) return; // given back already
        _idle.push_back(object);
        if (object->GObj) object->GObj->SetPosition(DefaultPos);
    }

    void Update() {
        for (std::size_t i = 0; i < CurUseList.size(); ++i) CurUseList[i]->Update();
    }

    std::vector<T*> CurUseList; ///< in the order in which they were handed out

private:
    T* CreateObject(int identify) {
        T* object = _objects.emplace_back(std::make_unique<T>()).get();
        object->Identify = identify;
        if (_onCreate) _onCreate(*object);
        object->InitData();
        return object;
    }

    std::vector<std::unique_ptr<T>> _objects;
    std::vector<T*> _idle;
    std::function<void(T&)> _onCreate;
};

class ObjectPoolHelper : public Singleton<ObjectPoolHelper> {
public:
    template <class T> Pool<T>& GetObjectsPool() {
        std::shared_ptr<void>& pool = _objectPool[typeid(T)];
        if (!pool) pool = std::make_shared<Pool<T>>();
        return *static_cast<Pool<T>*>(pool.get());
    }

private:
    std::map<std::type_index, std::shared_ptr<void>> _objectPool;
};

} // namespace Morvell
