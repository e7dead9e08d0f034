/*
 * Turns a text into AES ciphertext written as Base64 and back, undoing the two steps in reverse
 * order, with both directions reading the same setting as key.
 */
#include "game/app/apart/SaveData.h"

#include "engine/base/Codec.h"
#include "engine/base/Error.h"
#include "game/app/ApplicationSettings.h"

namespace Morvell::SaveData {

std::string ConductEncryption(std::string_view input) {
    const std::optional<std::string> bytes = AesEncrypt(input, ApplicationSettings::Text("SecretStringKey"));
    if (!bytes) throw Error("the setting SecretStringKey is no key");
    return ToBase64(*bytes);
}

// Bad Base64 and a failed decryption both end as an empty optional; nothing is thrown here for
// them.
std::optional<std::string> ConductDecrypt(std::string_view valueDense) {
    const std::optional<std::string> bytes = FromBase64(valueDense);
    return bytes ? AesDecrypt(*bytes, ApplicationSettings::Text("SecretStringKey")) : std::nullopt;
}

} // namespace Morvell::SaveData
