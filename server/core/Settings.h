#pragma once
// How the local server runs, and the faults that it can be asked for.

#include "engine/base/Files.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace Morvell::Server {

struct Settings {
    Engine::Path DataFolder; ///< where the accounts lie; made when it is missing
    /// Where the asset bundles lie. Left empty, the server uses the tables that the game registers in this process.
    Engine::Path AssetFolder;
    std::string RequestSalt; ///< signs requests; the game has the same in its settings
    std::string LoginSecret; ///< signs what goes to the login server
    std::int64_t Port = 0;   ///< 0: any free one
    std::uint64_t Seed = 0;  ///< with one, the same requests draw the same prizes; logins and ids never follow it

    /// The server's clock against the device's, in seconds, and its zone against UTC in hours; left out, the device's.
    std::int64_t ClockOffset = 0;
    std::optional<int> ZoneHours;

    std::string OldestVersion = "1.0.0";  ///< of the game, that may log in
    bool HasTestRequests = false;         ///< answers "test/addItem" and "test/delItem"
    bool ActivityEnable = false;          ///< the game opens every function that is not barred
    std::map<std::string, int> GiftCodes; ///< what players can type in, and the AwardConfig row that they get
};

/// A network or server that misbehaves, for tests and for trying the game out.
struct Fault {
    enum Kind {
        Slow,   ///< answers after `Seconds`, or when it is told to go on
        Fail,   ///< does nothing and answers with HTTP status 500
        Refuse, ///< does nothing and answers with `Code`
        Drop    ///< does what was asked and cuts the connection instead of answering
    };
    Kind What = Slow;
    std::string Request; ///< its name; empty: any
    int Times = 1;       ///< below 0: from now on
    double Seconds = 0;
    int Code = 0;
};

} // namespace Morvell::Server
