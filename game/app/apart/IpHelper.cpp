/*
 * Walks the system's list of interface addresses and returns the last one of the wanted family as
 * numeric text.
 */
#include "game/app/apart/IpHelper.h"

#include <ifaddrs.h>
#include <netdb.h>
#include <unistd.h>

namespace Morvell {

std::optional<std::string> IpHelper::GetIP(ADDRESSFAM Addfam) {
    const int family = Addfam == ADDRESSFAM::IPv4 ? AF_INET : AF_INET6;
    // A failed IPv6 socket gives no value at all, unlike the empty text for a list that fails or
    // holds no match.
    if (family == AF_INET6) {
        const int probe = socket(family, SOCK_DGRAM | SOCK_CLOEXEC, 0);
        if (probe < 0) return {};
        close(probe);
    }
    std::string address;
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0) return address;
    const socklen_t size = family == AF_INET ? sizeof(sockaddr_in) : sizeof(sockaddr_in6);
    for (const ifaddrs* entry = first; entry; entry = entry->ifa_next) {
        // An interface may come without an address, so the pointer is tested before the family is
        // read.
        if (!entry->ifa_addr || entry->ifa_addr->sa_family != family) continue;
        char text[NI_MAXHOST];
        if (getnameinfo(entry->ifa_addr, size, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0) address = text;
    }
    freeifaddrs(first);
    return address;
}

} // namespace Morvell
