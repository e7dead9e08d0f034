#pragma once
// Requests on their way in. One thread waits for all of them, and only a whole one gets a worker: so nobody keeps the
// server from answering others by speaking slowly, or by leaving off in the middle.

#include "server/core/Connection.h"

#include <condition_variable>
#include <functional>
#include <list>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>

namespace Morvell::Server {

/// For the HTTP library it is the queue of what it has accepted.
class Arrivals : public httplib::TaskQueue {
public:
    Arrivals(std::size_t workers, std::function<void(Connection&)> answer);

    void Add(socket_t socket);

    /// Newer versions of the library want a yes.
    using IsTaken = decltype(std::declval<httplib::TaskQueue&>().enqueue({}));
    IsTaken enqueue(std::function<void()> take) override { return take(), IsTaken(true); } ///< which adds the connection
    /// Hangs up on those who are not done, and waits for the answers to the others.
    void shutdown() override;

private:
    using Coming = std::list<std::shared_ptr<Connection>>;

    /// False when it is not under way any more.
    bool IsComing(const std::shared_ptr<Connection>& connection);
    void WaitForAll(const std::stop_token& end);

    const std::function<void(Connection&)> _answer;
    httplib::ThreadPool _workers;
    std::mutex _lock;
    std::condition_variable_any _added;
    Coming _coming; ///< the oldest first
    std::jthread _waiter;
};

} // namespace Morvell::Server
