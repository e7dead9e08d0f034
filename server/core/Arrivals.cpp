/*
 * Takes accepted sockets and gives a worker each connection whose request is whole. Add tries to
 * receive at once, so a request that has fully arrived skips `_coming`; the rest wait there, where
 * one thread polls them and tries each again. `_lock` guards that list, and a connection stays
 * open until its last shared pointer goes.
 */
#include "server/core/Arrivals.h"

#include <poll.h>

#include <vector>

namespace Morvell::Server {

namespace {
/// Far more than anybody needs. They are open files, of which the game has to have some, too.
constexpr std::size_t MostComing = 200;
constexpr int UntilNewOnes = 10; // milliseconds
} // namespace

Arrivals::Arrivals(std::size_t workers, std::function<void(Connection&)> answer)
    : _answer(std::move(answer)), _workers(workers), _waiter([this](const std::stop_token& end) { WaitForAll(end); }) {}

void Arrivals::Add(socket_t socket) {
    auto connection = std::make_shared<Connection>(socket);
    if (!IsComing(connection)) return;
    const std::lock_guard guard(_lock);
    _coming.push_back(std::move(connection));
    if (_coming.size() > MostComing) _coming.pop_front();
    _added.notify_one();
}

bool Arrivals::IsComing(const std::shared_ptr<Connection>& connection) {
    const Connection::State state = connection->Receive();
    if (state == Connection::State::Whole) _workers.enqueue([this, connection] { _answer(*connection); });
    return state == Connection::State::Coming;
}

void Arrivals::WaitForAll(const std::stop_token& end) {
    std::unique_lock guard(_lock);
    // On a stop the wait still returns true while the list has entries, hence the second test.
    while (_added.wait(guard, end, [this] { return !_coming.empty(); }) && !end.stop_requested()) {
        std::vector<pollfd> sockets;
        for (const auto& connection : _coming) sockets.push_back({connection->socket(), POLLIN, 0});
        const Coming held = _coming; // their sockets stay theirs meanwhile
        guard.unlock();
        // The result is not needed: each connection is tried anyway, which also finds those whose
        // time is up.
        poll(sockets.data(), sockets.size(), UntilNewOnes);
        guard.lock();
        _coming.remove_if([this](const auto& connection) { return !IsComing(connection); });
    }
}

void Arrivals::shutdown() {
    // The waiter has to end before the list is cleared without the lock.
    _waiter.request_stop();
    _waiter.join();
    _coming.clear();
    _workers.shutdown();
}

} // namespace Morvell::Server
