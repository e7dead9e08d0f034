#include "server/core/Connection.h"

#include "server/core/Wire.h"

#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstring>

namespace Morvell::Server {

namespace {
constexpr int ForFirstByte = 500, ForRequest = 2000; // milliseconds
constexpr std::size_t LongestHead = 16u << 10;
} // namespace

Connection::Connection(socket_t socket) : _socket(socket), _patience(ForFirstByte), _sizeLeft(LongestHead + LongestBody) {}

Connection::~Connection() {
    shutdown(_socket, SHUT_RDWR);
    close(_socket);
}

bool Connection::Await(short event) const {
    using namespace std::chrono;
    const auto start = steady_clock::now();
    pollfd socket{_socket, event, 0};
    int ready = 0;
    do ready = poll(&socket, 1, std::max(0, _patience));
    while (ready < 0 && errno == EINTR);
    _patience -= static_cast<int>(duration_cast<milliseconds>(steady_clock::now() - start).count());
    return ready > 0;
}

bool Connection::is_readable() const { return !_arrived.empty() || Await(POLLIN); }
bool Connection::is_writable() const { return Await(POLLOUT); }

ssize_t Connection::read(char* to, std::size_t size) {
    if (_arrived.empty()) {
        if (_sizeLeft == 0 || !Await(POLLIN)) return -1;
        const ssize_t count = recv(_socket, _buffer.data(), std::min(_buffer.size(), _sizeLeft), 0);
        if (count <= 0) return count;
        if (_sizeLeft == LongestHead + LongestBody) _patience = ForRequest;
        _sizeLeft -= static_cast<std::size_t>(count);
        _arrived = {_buffer.data(), static_cast<std::size_t>(count)};
    }
    const std::size_t count = std::min(size, _arrived.size());
    std::memcpy(to, _arrived.data(), count);
    _arrived.remove_prefix(count);
    return static_cast<ssize_t>(count);
}

ssize_t Connection::write(const char* from, std::size_t size) {
    return Await(POLLOUT) ? send(_socket, from, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
}

} // namespace Morvell::Server
