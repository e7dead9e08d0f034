#pragma once
// What the game and the login server say to each other. Requests are web forms whose last field, `sign`, is the MD5 of
// the other values in their order and the secret that both know ("LoginSecret" in the settings):
//
//     login        accountId, var (the game's version)   which game server the account plays on
//     tokenVerify  token                                 whose login of the publisher this is
//     wxAccount    code                                  whose chat account this is

#include "engine/base/Codec.h"

#include <optional>
#include <string>
#include <string_view>

namespace Morvell::LoginServer {

inline std::string Sign(std::string_view values, std::string_view secret) {
    return Engine::Md5Hex(std::string(values).append(secret));
}

/// A reply; `code` 0 is success.
template <class Data>
struct Reply {
    int code = -1;
    Data data;
    template <class F> void Fields(F&& f) { f("code", code), f("data", data); }
};

/// `state` false: the game server is being maintained. `ver`: the oldest version of the game that may play.
struct ServerInfo {
    bool state = false;
    std::string ip;
    std::string ver;
    template <class F> void Fields(F&& f) { f("state", state), f("ip", ip), f("ver", ver); }
};

/// `flag` 1: the token is good.
struct TokenInfo {
    int flag = 0;
    std::string userId;
    template <class F> void Fields(F&& f) { f("flag", flag), f("userId", userId); }
};

struct OpenId {
    std::string openId;
    template <class F> void Fields(F&& f) { f("openId", openId); }
};

/// On the desktop the publisher's login is the device itself: its token names the user and proves with the secret that
/// the game has made it.
inline std::string MakeDeviceToken(const std::string& userId, std::string_view secret) {
    return userId + "." + Sign(userId, secret);
}
/// The user of a token; none when it was not made with this secret.
inline std::optional<std::string> ReadDeviceToken(const std::string& token, std::string_view secret) {
    const std::string userId = token.substr(0, token.rfind('.'));
    return token == MakeDeviceToken(userId, secret) ? std::optional(userId) : std::nullopt;
}

} // namespace Morvell::LoginServer
