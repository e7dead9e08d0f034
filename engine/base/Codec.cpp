/*
 * Turns bytes into digests, encoded texts, ciphertext and gzip data, and back. The two Base62
 * functions share ChangeBase, the AES pair shares RunAes, and GzipUnpack is a bounded wrapper
 * round GzipUnpackInPieces. The decoders check the shape of their input before the work and answer
 * an empty optional or false on failure. No state is kept between calls.
 */
#include "engine/base/Codec.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <algorithm>
#include <array>
#include <memory>
#include <utility>
#include <vector>

namespace Engine {

namespace {
constexpr std::string_view Base62Digits = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
constexpr std::size_t Base62Limit = 64u << 10; // the conversion takes quadratic time
constexpr std::size_t AesBlock = 16;

const unsigned char* Raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
unsigned char* Raw(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

/// The number of `digits` (most significant first) from one base to another.
std::vector<unsigned char> ChangeBase(const std::vector<unsigned char>& digits, unsigned from, unsigned to) {
    // For each digit, multiplies the number so far by `from` and adds the digit. 1, 44 from base
    // 256 to 62: first {1}, then 44 + 1 * 256 = 300 leaves 52 and carries 4, so {52, 4}, reversed
    // to 4, 52. Leading zeros add nothing to the number, so callers must restore them.
    std::vector<unsigned char> number; // least significant first
    for (unsigned carry : digits) {
        for (unsigned char& digit : number) {
            carry += digit * from;
            digit = static_cast<unsigned char>(carry % to);
            carry /= to;
        }
        for (; carry > 0; carry /= to) number.push_back(static_cast<unsigned char>(carry % to));
    }
    std::ranges::reverse(number);
    return number;
}

std::optional<std::string> RunAes(std::string_view bytes, std::string_view key, bool isEncrypting, bool hasPadding) {
    const EVP_CIPHER* cipher = key.size() == 16 ? EVP_aes_128_ecb() : key.size() == 32 ? EVP_aes_256_ecb() : nullptr;
    // The size is capped because EVP takes it as an int.
    if (!cipher || bytes.size() > (1u << 30)) return {};
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // One block more than the input, since padding a full last block adds a whole one: 16 bytes
    // encrypt to 32.
    std::string result(bytes.size() + AesBlock, '\0');
    int length = 0, rest = 0;
    if (!context || !EVP_CipherInit_ex(context.get(), cipher, nullptr, Raw(key), nullptr, isEncrypting)) return {};
    EVP_CIPHER_CTX_set_padding(context.get(), hasPadding);
    if (!EVP_CipherUpdate(context.get(), Raw(result), &length, Raw(bytes), static_cast<int>(bytes.size()))) return {};
    // Writes what is left after the update. When decrypting with padding it also checks the
    // padding, and so often fails on a wrong key.
    if (!EVP_CipherFinal_ex(context.get(), Raw(result) + length, &rest)) return {};
    result.resize(static_cast<std::size_t>(length + rest));
    return result;
}
} // namespace

std::string Md5Hex(std::string_view bytes) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    unsigned length = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest.data(), &length, EVP_md5(), nullptr);
    std::string text;
    for (unsigned i = 0; i < length; ++i) {
        // High half first: the byte 0xA7 becomes "a7".
        text += "0123456789abcdef"[digest[i] >> 4];
        text += "0123456789abcdef"[digest[i] & 15];
    }
    return text;
}

std::uint32_t Crc32(std::string_view bytes, std::uint32_t before) {
    // zlib answers a null pointer with its starting value, so an empty view could lose `before`.
    // Sums chain: Crc32(b, Crc32(a)) is the sum of a followed by b.
    return bytes.empty() ? before : static_cast<std::uint32_t>(crc32_z(before, Raw(bytes), bytes.size()));
}

std::string ToBase64(std::string_view bytes) {
    // Four characters for each three bytes begun, plus the zero that EVP_EncodeBlock writes at the
    // end: 4 bytes need 9, and the resize then cuts to 8.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(static_cast<std::size_t>(EVP_EncodeBlock(Raw(text), Raw(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string packed(text);
    std::erase_if(packed, [](char c) { return c == '\n' || c == '\r' || c == ' '; });
    if (packed.size() % 4 != 0) return {};
    std::size_t padding = 0;
    while (padding < 2 && padding < packed.size() && packed[packed.size() - 1 - padding] == '=') ++padding;
    // Any "=" before the final padding is refused. With none at all, find gives npos, which is
    // never smaller.
    if (packed.find('=') < packed.size() - padding) return {};
    std::string bytes(packed.size() / 4 * 3, '\0');
    // It stops without an error at some characters.
    const int length = EVP_DecodeBlock(Raw(bytes), Raw(packed), static_cast<int>(packed.size()));
    // cmp_equal keeps the error value -1 from turning into a huge unsigned number.
    if (!std::cmp_equal(length, bytes.size())) return {};
    // The decoder counts padding as zero bytes: "TQ==" gives 3 bytes, of which 2 are dropped here.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string ToBase62(std::string_view bytes) {
    // One "0" for each leading zero byte; if all are zero, the size limits the count. Bytes 0, 1,
    // 44 become "04q".
    std::string text(std::min(bytes.find_first_not_of('\0'), bytes.size()), '0');
    for (const unsigned char digit : ChangeBase({bytes.begin(), bytes.end()}, 256, 62)) text += Base62Digits[digit];
    return text;
}

std::optional<std::string> FromBase62(std::string_view text) {
    if (text.size() > Base62Limit) return {};
    std::vector<unsigned char> digits;
    for (const char c : text) {
        const std::size_t digit = Base62Digits.find(c);
        if (digit == std::string_view::npos) return {};
        digits.push_back(static_cast<unsigned char>(digit));
    }
    std::string bytes(std::min(text.find_first_not_of('0'), text.size()), '\0');
    for (const unsigned char byte : ChangeBase(digits, 62, 256)) bytes += static_cast<char>(byte);
    return bytes;
}

std::optional<std::string> AesEncrypt(std::string_view bytes, std::string_view key) {
    return RunAes(bytes, key, true, true);
}

std::optional<std::string> AesDecrypt(std::string_view bytes, std::string_view key, CipherPadding padding) {
    // Also ensures that there is a last byte to read below.
    if (bytes.empty() || bytes.size() % AesBlock != 0) return {};
    if (padding == CipherPadding::Pkcs7) return RunAes(bytes, key, false, true);
    // ISO 10126: random filling, only the last byte tells its length.
    std::optional<std::string> result = RunAes(bytes, key, false, false);
    if (!result) return {};
    const auto filling = static_cast<unsigned char>(result->back());
    // The filling is 1 to 16 bytes, itself included: of 32 bytes ending in 5, 27 remain.
    if (filling == 0 || filling > AesBlock) return {};
    result->resize(result->size() - filling);
    return result;
}

std::string GzipPack(std::string_view bytes) {
    z_stream stream{};
    // 15 is the largest window; adding 16 asks zlib for a gzip wrapper.
    constexpr int gzipWindow = 15 + 16;
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK) return {};
    gz_header header{}; // time 0
    // 255 stands for an unknown system, so the header does not depend on the platform.
    header.os = 255;
    deflateSetHeader(&stream, &header);
    // Asked after the header is set, and large enough for a single deflate call to finish.
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = const_cast<Bytef*>(Raw(bytes));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = Raw(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    const int result = deflate(&stream, Z_FINISH);
    packed.resize(result == Z_STREAM_END ? stream.total_out : 0);
    deflateEnd(&stream);
    return packed;
}

bool GzipUnpackInPieces(const std::function<std::string_view()>& read,
                        const std::function<bool(std::string_view)>& write) {
    z_stream stream{};
    if (inflateInit2(&stream, 15 + 16) != Z_OK) return false;
    // Releases zlib's state on every return below.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> ended(&stream, inflateEnd);
    std::array<char, 32768> block;
    for (int state = Z_OK; state != Z_STREAM_END;) {
        // zlib keeps a pointer into the piece, so it must stay valid until the next read. After
        // the end, read may be asked again while output is still pending.
        if (stream.avail_in == 0) {
            const std::string_view piece = read();
            stream.next_in = const_cast<Bytef*>(Raw(piece));
            stream.avail_in = static_cast<uInt>(piece.size());
        }
        stream.next_out = reinterpret_cast<Bytef*>(block.data());
        stream.avail_out = block.size();
        state = inflate(&stream, Z_NO_FLUSH);
        if (state != Z_OK && state != Z_STREAM_END) return false; // broken, or cut off: Z_BUF_ERROR
        if (!write({block.data(), block.size() - stream.avail_out})) return false;
    }
    return true;
}

std::optional<std::string> GzipUnpack(std::string_view bytes, std::size_t limit) {
    std::string result;
    // Checks after appending, so the result may pass the limit by up to one block before unpacking
    // gives up.
    const auto keep = [&](std::string_view piece) { return result.append(piece).size() <= limit; };
    // Hands over the whole input once, then empty pieces.
    if (!GzipUnpackInPieces([&] { return std::exchange(bytes, {}); }, keep)) return {};
    return result;
}

} // namespace Engine
