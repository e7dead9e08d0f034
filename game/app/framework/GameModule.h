#pragma once
// Calls objects that are no scene components on every fixed step (IUpdate) or once per second of fixed-step time
// (IUpdateTime): windows while they are shown, bullets of the turret game while they fly.
//
// What is added inside a callback takes part in the same step; what is removed still gets this step's call and leaves
// at the start of the next. An object that is destroyed leaves at once.

#include "engine/scene/SceneObject.h"
#include "game/Engine.h"

#include <vector>

namespace Morvell {

class IUpdate {
public:
    virtual ~IUpdate();
    virtual void DoUpdate() = 0;
};

class IUpdateTime {
public:
    virtual ~IUpdateTime();
    virtual void UpdateTime() = 0;
};

class GameModule : public SceneComponent {
public:
    /// The module of the start scene. Throws before there is one.
    static GameModule& Instance();

    void AddIUpdate(IUpdate* update);
    void RemoveIUpdate(IUpdate* update);
    void AddIUpdate(IUpdateTime* updateTime);
    void RemoveIUpdate(IUpdateTime* updateTime);
    /// Registered, or waiting for its removal: a pooled object may not be used again yet.
    bool OnUse(const IUpdate* update) const;
    bool OnUse(const IUpdateTime* updateTime) const;

    /// Whole seconds of fixed-step time since the last clear.
    std::int64_t GameTime() const { return _gameTime; }
    void ClearGameTime() { _gameTime = 0; }

    void OnCreate() override;
    void OnFixedStep() override;
    /// One step of this length; OnFixedStep passes the engine's.
    void Step(float seconds);

private:
    template <class T> struct Members {
        std::vector<T*> Registered; ///< holes are left by destroyed objects until the next step
        std::vector<T*> Leaving;
        void Add(T* member);
        void Remove(T* member);
        void Forget(const T* member);
        bool Has(const T* member) const;
        void DropLeaving();
    };
    friend class IUpdate;
    friend class IUpdateTime;

    static inline Ref<GameModule> _instance;
    float _seconds = 0; ///< towards the next whole second
    std::int64_t _gameTime = 0;
    Members<IUpdate> _updates;
    Members<IUpdateTime> _updateTimes;
};

} // namespace Morvell
