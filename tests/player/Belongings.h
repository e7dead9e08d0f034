#pragma once
// What the player has and has reached, as the running game believes. It learns all of it from the server, so a new login
// changes nothing, whatever he has done before.

#include <map>
#include <string>

namespace Morvell {

/// By name, as texts to compare. Energy is left out: it comes with time.
std::map<std::string, std::string> Belongings();

} // namespace Morvell
