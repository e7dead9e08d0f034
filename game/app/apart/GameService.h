#pragma once
// A registry for framework services that find each other by their interfaces. It is driven as a whole and only when a
// program calls it; the game's own services are plain Singletons.

#include "game/app/framework/Singleton.h"

#include <vector>

namespace Morvell {

class IService {
public:
    virtual ~IService() = default;
    virtual void Init() {}
    virtual void Update(float /*elapseSeconds*/, float /*realElapseSeconds*/) {}
    virtual void ShutDown() {}
};

/// A service that also draws something of its own.
class IOnGUIService {
public:
    virtual ~IOnGUIService() = default;
    virtual void OnGUI() = 0;
};

class GameService {
public:
    /// A service that comes after Init is initialised at once.
    static void RegisterService(IService& service);
    /// The first registered service that implements the interface, or none.
    template <class Interface> static Interface* GetService() {
        static_assert(std::is_abstract_v<Interface>, "services are found by their interfaces");
        for (IService* service : Registry::Instance().Services)
            if (auto* found = dynamic_cast<Interface*>(service)) return found;
        return nullptr;
    }

    // Each reaches all services in the order in which they were registered.
    static void Init();
    static void Update(float elapseSeconds, float realElapseSeconds);
    static void OnGUI();
    static void ShutDown();

private:
    struct Registry : Singleton<Registry> {
        std::vector<IService*> Services;
        bool IsInit = false;
    };
    template <class Call> static void ForEach(Call call);
};

/// A service of the registry: derive from this and from its own interface, which extends IService.
template <class T> class ServiceSingleton : public Singleton<T> {
public:
    static T& Register() {
        GameService::RegisterService(Singleton<T>::Instance());
        return Singleton<T>::Instance();
    }
};

} // namespace Morvell
