/*
 * Keeps plain pointers to the registered services and passes each call on to them in turn, so a
 * service must outlive its use here.
 */
#include "game/app/apart/GameService.h"

namespace Morvell {

void GameService::RegisterService(IService& service) {
    Registry::Instance().Services.push_back(&service);
    if (Registry::Instance().IsInit) service.Init();
}

// Services may register others meanwhile.
template <class Call> void GameService::ForEach(Call call) {
    // By index with the size read anew: a registration inside a call may move the vector's
    // storage, and the newcomer is still reached in the same round.
    const std::vector<IService*>& services = Registry::Instance().Services;
    for (std::size_t i = 0; i < services.size(); ++i) call(*services[i]);
}

void GameService::Init() {
    ForEach([](IService& service) { service.Init(); });
    // Set only after the round, or a service registered during it would be initialised twice.
    Registry::Instance().IsInit = true;
}

void GameService::Update(float elapseSeconds, float realElapseSeconds) {
    ForEach([&](IService& service) { service.Update(elapseSeconds, realElapseSeconds); });
}

void GameService::OnGUI() {
    ForEach([](IService& service) {
        if (auto* drawn = dynamic_cast<IOnGUIService*>(&service)) drawn->OnGUI();
    });
}

void GameService::ShutDown() {
    ForEach([](IService& service) { service.ShutDown(); });
}

} // namespace Morvell
