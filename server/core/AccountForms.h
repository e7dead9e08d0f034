#pragma once
// The login server's part: it answers the forms of LoginServerRecords.h, and "orderPaid" with the fields `order` and
// `sign`, the publisher's notice.

#include "server/core/GameServer.h"

#include <map>

namespace Morvell::Server {

using Form = std::multimap<std::string, std::string>;

/// `gameServer` is the address that players are sent to.
std::string AnswerForm(const std::string& name, const Form& form, const Settings& settings,
                       const std::string& gameServer, GameServer& game);

} // namespace Morvell::Server
