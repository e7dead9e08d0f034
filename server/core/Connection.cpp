/*
 * Collects one request in memory without blocking, then serves it to the HTTP library through
 * `read`. Receive is called again until it says Whole or Lost; FindEnd sets `_size` as soon as the
 * head is complete, and from then on only the length decides. Answers go straight to the socket,
 * within a limited total of waiting.
 */
#include "server/core/Connection.h"

#include "engine/base/Text.h"
#include "server/core/Wire.h"

#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <utility>

namespace Morvell::Server {

using std::chrono::steady_clock;

namespace {
constexpr std::chrono::seconds LongestWay{5};
constexpr std::size_t LongestHead = 16u << 10;
constexpr std::string_view HeadEnd = "\r\n\r\n";

/// How much follows a head. One that says nothing of it, or too much, is refused before its body is read.
std::size_t BodySize(const std::string& head) {
    // The line break in front keeps a longer name that ends in the same words from matching.
    constexpr std::string_view name = "\r\ncontent-length:";
    const std::string text = Engine::ToLower(head);
    const std::size_t at = text.find(name);
    if (at == text.npos) return 0;
    const std::size_t value = at + name.size();
    const auto length = Engine::ToInteger(Engine::TrimText(text.substr(value, text.find('\r', value) - value)));
    return length && *length >= 0 && std::cmp_less_equal(*length, LongestBody) ? static_cast<std::size_t>(*length) : 0;
}
} // namespace

Connection::~Connection() {
    shutdown(_socket, SHUT_RDWR);
    close(_socket);
}

Connection::State Connection::Receive() {
    std::array<char, 16u << 10> buffer;
    while (true) {
        const ssize_t count = recv(_socket, buffer.data(), buffer.size(), MSG_DONTWAIT);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0 && errno == EAGAIN)
            return steady_clock::now() - _begin < LongestWay ? State::Coming : State::Lost;
        // Zero means that the other side has closed before the request was whole.
        if (count <= 0) return State::Lost;
        _request.append(buffer.data(), static_cast<std::size_t>(count));
        if (_size == 0) FindEnd(static_cast<std::size_t>(count));
        if (_size > 0 && _request.size() >= _size) return State::Whole;
        if (_size == 0 && _request.size() > LongestHead) return State::Lost;
    }
}

void Connection::FindEnd(std::size_t fresh) {
    const std::size_t known = _request.size() - fresh;
    // The search steps back four bytes, since the end of the head may be split between two pieces.
    // If it is found at 120 and 30 bytes of body follow, the whole is 120 + 4 + 30 = 154.
    const std::size_t end = _request.find(HeadEnd, known - std::min(known, HeadEnd.size()));
    if (end != _request.npos) _size = end + HeadEnd.size() + BodySize(_request.substr(0, end + 2));
}

ssize_t Connection::read(char* to, std::size_t size) {
    const std::size_t count = _request.copy(to, size, _read);
    _read += count;
    return static_cast<ssize_t>(count);
}

bool Connection::is_writable() const {
    const auto start = steady_clock::now();
    pollfd socket{_socket, POLLOUT, 0};
    int ready = 0;
    do ready = poll(&socket, 1, std::max(0, _patience));
    while (ready < 0 && errno == EINTR);
    using std::chrono::milliseconds;
    // The patience is shared by all writes of an answer: after waits of 700 and 800 ms, 500 are
    // left. Once it is used up, a socket still counts as writable if it is ready at once.
    _patience -= static_cast<int>(std::chrono::duration_cast<milliseconds>(steady_clock::now() - start).count());
    return ready > 0;
}

ssize_t Connection::write(const char* from, std::size_t size) {
    // May send less than `size`, so the caller has to go by the count. Without MSG_NOSIGNAL a
    // connection closed by the other side would raise a signal.
    return is_writable() ? send(_socket, from, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
}

} // namespace Morvell::Server
