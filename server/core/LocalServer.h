#pragma once
// The game server and the login server in one, for a single machine: it keeps accounts in a file and answers the game's
// requests as a server of the real game would. The game starts it in its own process, `bounce-mage-server` runs it
// alone.
//
//     Server::LocalServer server;
//     server.Start({.DataFolder = folder, .RequestSalt = salt, .LoginSecret = secret});
//     NetworkServices::Instance().Init(server.Address());
//
// It listens to this machine only. A request that was answered is stored: neither a kill nor a power cut loses it, and
// when it comes again it gets the same answer without acting twice.

#include "server/core/Settings.h"

#include <memory>
#include <string>

namespace Morvell {
struct Mail;
}

namespace Morvell::Server {

class LocalServer {
public:
    LocalServer();
    ~LocalServer(); ///< stops it
    LocalServer(const LocalServer&) = delete;

    /// Answers from now on; throws when it cannot store or listen.
    void Start(Settings settings);
    /// Finishes the requests that are on their way. Does nothing when it is not running.
    void Stop();
    bool IsRunning() const { return _running != nullptr; }

    /// It has the clock and the tables of the game in its process. Where it outlives that game it pauses meanwhile: this
    /// waits for the requests that it works on, and later ones wait for GoOn; Stop drops them.
    void Pause();
    void GoOn();

    /// The game server, "http://127.0.0.1:<port>".
    std::string Address() const;
    /// The login server: it answers the forms of LoginServerRecords.h, and "orderPaid" (`order`, `sign`), with which
    /// the publisher says that an order was paid.
    std::string LoginAddress() const { return Address() + "/accounts"; }

    void Disturb(Fault fault);
    /// A mail to all players; its id is given here.
    void SendMail(const Mail& mail);

private:
    struct Running;
    std::unique_ptr<Running> _running;
};

} // namespace Morvell::Server
