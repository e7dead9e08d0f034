#pragma once
// The device's own address, as its network interfaces have it; nothing is sent.

#include <optional>
#include <string>

namespace Morvell {

enum class ADDRESSFAM { IPv4, IPv6 };

namespace IpHelper {
/// The last one that the system lists, or an empty text; none when the system does not know the family.
std::optional<std::string> GetIP(ADDRESSFAM Addfam);
} // namespace IpHelper

} // namespace Morvell
