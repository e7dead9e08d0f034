#pragma once
// The signature of a request to the game server. Game and server share the salt ("RequestSalt" in the settings).

#include "engine/base/Codec.h"

#include <string>
#include <string_view>

namespace Morvell::MD5Utility {

inline std::string GetMD5Encrypt(std::string_view str, std::string_view salt) {
    return Engine::Md5Hex(std::string(salt).append(str).append(salt));
}

} // namespace Morvell::MD5Utility
