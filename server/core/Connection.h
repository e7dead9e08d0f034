#pragma once
// A connection of one request. First it is received, piece by piece and without waiting; once it is whole the HTTP
// library reads it from here.

#include <httplib.h>

#include <chrono>
#include <cstddef>
#include <string>
#include <string_view>

namespace Morvell::Server {

class Connection : public httplib::Stream {
public:
    explicit Connection(socket_t socket) : _socket(socket) {}
    Connection(const Connection&) = delete;
    ~Connection() override; ///< hangs up

    enum class State { Coming, Whole, Lost };
    /// Takes what has arrived. A request that takes too long, and a head without end, are lost.
    State Receive();

    bool is_readable() const override { return _read < _request.size(); }
    bool is_writable() const override;
    ssize_t read(char* to, std::size_t size) override;
    ssize_t write(const char* from, std::size_t size) override;
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return _socket; }

private:
    void FindEnd(std::size_t fresh);

    const socket_t _socket;
    const std::chrono::steady_clock::time_point _begin = std::chrono::steady_clock::now();
    std::string _request;
    std::size_t _size = 0; ///< of the whole request; 0 until its head is there
    std::size_t _read = 0;
    mutable int _patience = 2000; ///< milliseconds that the other may still keep the answer waiting
};

} // namespace Morvell::Server
