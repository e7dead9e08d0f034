/*
 * Calls a list of services in the order of their registration, at shutdown too. It holds plain
 * pointers and owns none of them, so a service must outlive its use here.
 */
#include "game/app/framework/GameService.h"

namespace Morvell {

void GameService::RegisterService(IService& service) {
    _services.push_back(&service);
    if (_isInit) service.Init();
}

// Services may register others meanwhile.
void GameService::Init() {
    for (std::size_t i = 0; i < _services.size(); ++i) _services[i]->Init();
    // Set after the loop: a service registered meanwhile is appended and reached by the loop
    // itself, and would otherwise get Init twice.
    _isInit = true;
}

void GameService::Update(float elapseSeconds, float realElapseSeconds) {
    for (std::size_t i = 0; i < _services.size(); ++i) _services[i]->Update(elapseSeconds, realElapseSeconds);
}

void GameService::OnGUI() {
    for (std::size_t i = 0; i < _services.size(); ++i)
        if (auto* drawn = dynamic_cast<IOnGUIService*>(_services[i])) drawn->OnGUI();
}

void GameService::ShutDown() {
    for (std::size_t i = 0; i < _services.size(); ++i) _services[i]->ShutDown();
}

} // namespace Morvell
