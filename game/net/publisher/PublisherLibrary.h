#pragma once
// The publisher's library on a desktop: the device is the account, ads are over at once, and a payment is a question to
// the player. It is called by name with a JSON text, as the phone's own.

#include <string>

namespace Morvell {

class SDKCallback;

namespace PublisherLibrary {

void Call(const std::string& methodName, const std::string& data, SDKCallback& callback);

} // namespace PublisherLibrary
} // namespace Morvell
