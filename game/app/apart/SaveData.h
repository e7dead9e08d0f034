#pragma once
// A store of protected texts that keeps nothing, and its cipher. The key is the setting "SecretStringKey".

#include <optional>
#include <string>

namespace Morvell::SaveData {

inline std::string GetSecretString(const std::string& /*key*/, std::string defaultData) { return defaultData; }
inline void SetSecretString(const std::string& /*key*/, const std::string& /*data*/) {}

/// AES, as Base64.
std::string ConductEncryption(std::string_view input);
/// None when the text is damaged.
std::optional<std::string> ConductDecrypt(std::string_view valueDense);

} // namespace Morvell::SaveData
