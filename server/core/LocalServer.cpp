#include "server/core/LocalServer.h"

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/bundles/Bundle.h"
#include "server/core/AccountForms.h"
#include "server/core/Arrivals.h"
#include "server/core/Wire.h"

#include <httplib.h>
#include <netinet/tcp.h>
#include <sys/socket.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <condition_variable>
#include <cstring>
#include <shared_mutex>
#include <thread>

namespace Morvell::Server {

namespace {
constexpr const char* OnlyThisMachine = "127.0.0.1";
constexpr std::size_t Workers = 16;
constexpr std::size_t PackFrom = 1000; // bytes; shorter answers would not gain from it

/// The tables from the bundle "Config", whose file's name ends with a hash.
void LoadTables(const Engine::Path& assets) {
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(assets, error)) {
        if (!file.path().filename().string().starts_with("Config_")) continue;
        if (const auto bundle = Engine::Bundle::Open(file.path())) return ConfigService::InitConfig(*bundle);
    }
    throw Engine::Error("no tables in " + assets.string());
}

/// The faults that are asked for.
class Faults {
public:
    void Add(Fault fault) {
        const std::lock_guard guard(_lock);
        _faults.push_back(std::move(fault));
    }

    /// The next one for this request, which it uses up.
    std::optional<Fault> Take(const std::string& request) {
        const std::lock_guard guard(_lock);
        const auto fault = std::ranges::find_if(_faults, [&](const Fault& one) {
            return one.Times != 0 && (one.Request.empty() || one.Request == request);
        });
        if (fault == _faults.end()) return {};
        if (fault->Times > 0) --fault->Times;
        return *fault;
    }

    void Wait(double seconds) {
        std::unique_lock guard(_lock);
        _ended.wait_for(guard, std::chrono::duration<double>(seconds),
                        [this, before = _ends] { return _isStopping || _ends != before; });
    }
    void EndWaiting(bool isStopping) {
        const std::lock_guard guard(_lock);
        ++_ends;
        _isStopping = isStopping;
        _ended.notify_all();
    }

private:
    std::mutex _lock;
    std::condition_variable _ended;
    std::vector<Fault> _faults;
    int _ends = 0;
    bool _isStopping = false;
};

void Send(httplib::Response& response, const std::string& text) {
    if (text.size() < PackFrom) return response.set_content(text, "application/json");
    response.set_header("zip", "true");
    response.set_content(Engine::GzipPack(text), "application/octet-stream");
}

/// Before a byte of it is read: a body must say how long it is, and comes as it is. The library would read one in
/// chunks, a packed one and one without a length to any size.
httplib::Server::HandlerResponse RefuseUnboundedBody(const httplib::Request& request, httplib::Response& response) {
    const auto length = Engine::ToInteger(request.get_header_value("Content-Length"));
    const bool isBounded = length && *length >= 0 && std::cmp_less_equal(*length, LongestBody) &&
                           !request.has_header("Transfer-Encoding") && !request.has_header("Content-Encoding") &&
                           !request.is_multipart_form_data();
    if (isBounded || request.method == "GET") return httplib::Server::HandlerResponse::Unhandled;
    response.status = 413;
    return httplib::Server::HandlerResponse::Handled;
}

class HttpServer : public httplib::Server {
public:
    HttpServer() {
        new_task_queue = [this] {
            return _arrivals = new Arrivals(Workers, [this](Connection& connection) { Answer(*this, connection); });
        };
        // The library would let a second server share the port, and requests would go to either. This only keeps the
        // last connections of a server that has ended from holding it.
        set_socket_options([](socket_t socket) {
            const int yes = 1;
            ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        });
    }

    /// The library lets only five new connections wait; one more would come a second later. Those that say nothing
    /// wait apart.
    void LetMoreWait() const {
        constexpr int seconds = 10;
        ::setsockopt(svr_sock_, IPPROTO_TCP, TCP_DEFER_ACCEPT, &seconds, sizeof seconds);
        ::listen(svr_sock_, 128);
    }

private:
    /// Newer versions of the library want the addresses of both ends, too, which nobody asks for here.
    template <class Library> static void Answer(Library& library, Connection& connection) {
        bool isClosed = false;
        if constexpr (requires { library.process_request(connection, true, isClosed, nullptr); })
            library.process_request(connection, true, isClosed, nullptr);
        else
            library.process_request(connection, "", 0, "", 0, true, isClosed, nullptr);
    }

    bool process_and_close_socket(socket_t socket) override {
        _arrivals->Add(socket);
        return true;
    }

    Arrivals* _arrivals = nullptr; ///< the library's, while it listens
};

/// The port that it got.
int Bind(HttpServer& http, std::int64_t wanted) {
    constexpr int highest = 65535;
    if (wanted < 0 || wanted > highest) throw Engine::Error(fmt::format("there is no port {}", wanted));
    int port = static_cast<int>(wanted);
    if (port == 0)
        port = http.bind_to_any_port(OnlyThisMachine);
    else if (!http.bind_to_port(OnlyThisMachine, port))
        port = -1;
    if (port <= 0) throw Engine::Error(fmt::format("cannot listen to port {}: {}", wanted, std::strerror(errno)));
    return port;
}

/// Announces an answer and cuts the connection.
void Drop(httplib::Response& response) {
    response.set_content_provider(1, "application/json",
                                  [](std::size_t, std::size_t, httplib::DataSink&) { return false; });
}
} // namespace

struct LocalServer::Running {
    explicit Running(const Settings& settings) : Options(settings), Game(settings) {}

    void AnswerRequest(const std::string& name, const std::string& body, httplib::Response& response) {
        const std::optional<Fault> fault = Asked.Take(name);
        if (fault && fault->What == Fault::Fail) {
            response.status = 500;
            return;
        }
        if (fault && fault->What == Fault::Refuse)
            return Send(response, WriteAnswer(fault->Code, "as it was asked for", nullptr));
        std::shared_lock work(Working);
        if (IsDropped) return Drop(response);
        const std::string answer = Game.Answer(name, body);
        work.unlock();
        if (fault && fault->What == Fault::Drop) return Drop(response);
        if (fault) Asked.Wait(fault->Seconds);
        Send(response, answer);
    }

    const Settings Options;
    GameServer Game;
    Faults Asked;
    HttpServer Http;
    std::string Address;
    std::thread Listener;
    std::shared_mutex Working;                 ///< requests share it,
    std::unique_lock<std::shared_mutex> Pause; ///< and a pause has it for itself
    bool IsDropped = false;                    ///< what has waited for the end of a pause
};

LocalServer::LocalServer() = default;
LocalServer::~LocalServer() { Stop(); }

void LocalServer::Start(Settings settings) {
    if (_running) throw Engine::Error("the local server runs already");
    if (!settings.AssetFolder.empty() && !ConfigService::IsInit()) LoadTables(settings.AssetFolder);
    auto running = std::make_unique<Running>(settings);
    HttpServer& http = running->Http;
    http.set_tcp_nodelay(true);
    http.set_pre_routing_handler(RefuseUnboundedBody);
    http.Get("/gettime", [game = &running->Game](const httplib::Request&, httplib::Response& response) {
        response.set_content(game->Time(), "application/json");
    });
    http.Post("/accounts/(\\w+)",
              [running = running.get()](const httplib::Request& request, httplib::Response& response) {
                  response.set_content(
                      AnswerForm(request.matches[1], request.params, running->Options, running->Address, running->Game),
                      "application/json");
              });
    // The body is taken as it comes: the game sends no form, whatever content type stands in the head.
    http.Post("/((?:test/)?\\w+)",
              [running = running.get()](const httplib::Request& request, httplib::Response& response,
                                        const httplib::ContentReader& read) {
                  std::string body;
                  read([&](const char* data, std::size_t length) {
                      body.append(data, length);
                      return true;
                  });
                  running->AnswerRequest(request.matches[1], body, response);
              });
    const int port = Bind(http, settings.Port);
    http.LetMoreWait();
    running->Address = fmt::format("http://{}:{}", OnlyThisMachine, port);
    running->Listener = std::thread([&http] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield(); // else a stop right now would be missed
    _running = std::move(running);
    Engine::LogInfo("local server at {}", _running->Address);
}

void LocalServer::Pause() {
    if (_running && !_running->Pause) _running->Pause = std::unique_lock(_running->Working);
}

void LocalServer::GoOn() {
    if (!_running) return;
    _running->Pause = {};
    _running->Asked.EndWaiting(false);
}

void LocalServer::Stop() {
    if (!_running) return;
    if (_running->Pause) _running->IsDropped = true;
    GoOn();
    _running->Asked.EndWaiting(true);
    _running->Http.stop();
    _running->Listener.join();
    _running.reset();
}

std::string LocalServer::Address() const { return _running ? _running->Address : std::string(); }

void LocalServer::Disturb(Fault fault) {
    if (_running) _running->Asked.Add(std::move(fault));
}

void LocalServer::SendMail(const Mail& mail) {
    if (_running) _running->Game.SendMail(mail);
}

} // namespace Morvell::Server
