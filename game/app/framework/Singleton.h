#pragma once
// Services: one object a class, made when it is first asked for.
//
//     class TalentServices : public Singleton<TalentServices> { ... };
//     TalentServices::Instance().LearnNext();
//
// One that many call has its constructor in its source file, be it `= default`: otherwise each of them compiles it, and
// all that the service holds.
//
// Headers hold declarations only and Instance() is called in source files, so that services may use each other in both
// directions. Never keep a reference to a service across frames: ReCreateInstance replaces the object (the player's
// data are made anew at each login).

#include "engine/base/Ref.h"
#include "game/Engine.h"

#include <memory>

namespace Morvell {

/// Owns the services of all classes.
class SingletonOwner {
public:
    /// Frees the objects that were replaced. Called at the end of each frame, when none of their callers still runs.
    static void FreeReplaced();
    /// Ends all services, the youngest first: the end of the program, and a fresh start for tests.
    static void ResetAll();

private:
    template <class T> friend class Singleton;
    static void Keep(RefTarget* service, void (*forget)());
    static void Replace(RefTarget* old, RefTarget* service);
};

template <class T> class Singleton : public RefTarget {
public:
    static T& Instance() {
        if (!_sharedInstance) Store(new T());
        return *_sharedInstance;
    }

    /// From now on a newly made object is the one. The old one gets no call; its handlers end with it after this frame.
    static void ReCreateInstance() { Store(new T()); }

    static bool HasInstance() { return _sharedInstance != nullptr; }

protected:
    Singleton() = default;

private:
    static void Store(T* service) {
        if (_sharedInstance) SingletonOwner::Replace(_sharedInstance, service);
        else SingletonOwner::Keep(service, [] { _sharedInstance = nullptr; });
        _sharedInstance = service;
    }

    static inline T* _sharedInstance = nullptr;
};

} // namespace Morvell
