#pragma once
// A connection of one request. Whoever sends his request slowly or without end is hung up on, so that nobody can keep the
// server from answering others.

#include <httplib.h>

#include <array>
#include <cstddef>
#include <string_view>

namespace Morvell::Server {

class Connection : public httplib::Stream {
public:
    explicit Connection(socket_t socket);
    Connection(const Connection&) = delete;
    ~Connection() override; ///< hangs up

    bool is_readable() const override;
    bool is_writable() const override;
    ssize_t read(char* to, std::size_t size) override;
    ssize_t write(const char* from, std::size_t size) override;
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return _socket; }

private:
    bool Await(short event) const;

    const socket_t _socket;
    mutable int _patience; ///< milliseconds that the other may still keep it waiting
    std::size_t _sizeLeft; ///< bytes that he may still send
    std::array<char, 4096> _buffer;
    std::string_view _arrived; ///< in the buffer, and not read yet
};

} // namespace Morvell::Server
