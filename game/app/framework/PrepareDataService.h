#pragma once
// Services whose data are derived from the design tables. They are prepared once, right after the tables are loaded, and
// reset before each login's data are applied. Add yours to the list in root/PreparedServices.cpp.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class IPrepareDataServiceInterface {
public:
    virtual ~IPrepareDataServiceInterface() = default;
    virtual void Init() = 0;
    virtual void Reset() = 0;
};

template <class T> class PrepareDataService : public Singleton<T>, public IPrepareDataServiceInterface {
public:
    void Init() override { OnInit(); }
    void Reset() override { OnReset(); }

protected:
    virtual void OnInit() {}
    virtual void OnReset() {}
};

class PrepareDataServiceManager {
public:
    static void Init();
    static void Reset();
};

} // namespace Morvell
