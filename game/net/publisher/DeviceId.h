#pragma once
// On the desktop the device's id is the name of the player's account: without it no road leads to his game. So it lies
// in the data folder, where the accounts do, and goes wherever that folder goes; the settings have a second copy.

#include <string>

namespace Morvell::DeviceId {

/// Made when there is none anywhere.
std::string Find();
void Keep(const std::string& id);

} // namespace Morvell::DeviceId
