#pragma once
// A web server on this machine, for tests of what the game asks the web for. Declare it behind what its routes use.
//
//     LoopbackServer server;
//     server.Get("/hello", [](const auto&, auto& response) { response.set_content("hello", "text/plain"); });
//     const std::string address = server.Start(); // "http://127.0.0.1:<port>"

#include <httplib.h>
#include <sys/socket.h>

#include <string>
#include <thread>

class LoopbackServer : public httplib::Server {
public:
    ~LoopbackServer() override {
        if (!_thread.joinable()) return;
        stop();
        _thread.join();
    }

    std::string Start() {
        set_tcp_nodelay(true);
        set_keep_alive_max_count(1); // a connection that waits for more holds one of its few workers for seconds
        const int port = bind_to_any_port("127.0.0.1");
        ::listen(svr_sock_, 128); // the library lets only five wait; one more would come a second later
        _thread = std::thread([this] { listen_after_bind(); });
        while (!is_running()) std::this_thread::yield(); // else a stop right now would be missed
        return "http://127.0.0.1:" + std::to_string(port);
    }

private:
    std::thread _thread;
};
