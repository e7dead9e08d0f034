#pragma once
// Digests, ciphers and packed texts, over OpenSSL and zlib. Nothing here throws: unreadable input gives none.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// 32 lower-case hex digits.
std::string Md5Hex(std::string_view bytes);
/// `before`: the sum of what came before these bytes.
std::uint32_t Crc32(std::string_view bytes, std::uint32_t before = 0);

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
/// Alphabet 0-9, A-Z, a-z; the bytes are one big number, leading zero bytes are kept as leading "0".
std::string ToBase62(std::string_view bytes);
std::optional<std::string> FromBase62(std::string_view text);

enum class CipherPadding { Pkcs7, Iso10126 };
/// AES in ECB mode; the key's length (16 or 32 bytes) chooses the strength.
std::optional<std::string> AesEncrypt(std::string_view bytes, std::string_view key);
std::optional<std::string> AesDecrypt(std::string_view bytes, std::string_view key,
                                      CipherPadding padding = CipherPadding::Pkcs7);

/// Gzip with a fixed header time, so the same bytes always pack the same.
std::string GzipPack(std::string_view bytes);
std::optional<std::string> GzipUnpack(std::string_view bytes, std::size_t limit = 64u << 20);
/// `read` gives an empty piece at the end; `write` answers false to give up.
bool GzipUnpackInPieces(const std::function<std::string_view()>& read,
                        const std::function<bool(std::string_view)>& write);

} // namespace Engine
