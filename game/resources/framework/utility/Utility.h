#pragma once
// The framework's small tools, mostly its own names for what engine/base does. Bytes are kept in strings.

#include "engine/base/Text.h"
#include "game/resources/framework/FrameworkError.h"

#include <bit>
#include <cstdint>
#include <cstring>
#include <iosfwd>
#include <memory>
#include <optional>
#include <span>

namespace Morvell::Framework::Utility {

namespace Text {
/// With placeholders such as "{0}" and "{1:F2}".
template <class... Args> std::string Format(std::string_view format, const Args&... args) {
    CheckValid(format.data() != nullptr, "Format");
    return Engine::FormatText(format, {Engine::FormatArg(args)...});
}
template <class... Args> std::string Combine(const Args&... args) {
    return (std::string() + ... + fmt::to_string(args));
}
} // namespace Text

/// Numbers as bytes, in the machine's order, and lengths on the screen.
namespace Converter {
inline constexpr bool IsLittleEndian = std::endian::native == std::endian::little;

template <class T>
requires std::is_arithmetic_v<T>
void GetBytes(T value, std::span<char> buffer, int startIndex = 0) {
    CheckValid(buffer.data() != nullptr, "Buffer");
    CheckValid(startIndex >= 0 && startIndex + sizeof value <= buffer.size(), "Start index");
    std::memcpy(buffer.data() + startIndex, &value, sizeof value);
}
template <class T>
requires std::is_arithmetic_v<T> std::string GetBytes(T value) {
    std::string bytes(sizeof value, '\0');
    GetBytes(value, bytes);
    return bytes;
}
inline std::string GetBytes(std::string_view text) { return std::string(text); }

template <class T> T GetValue(std::string_view bytes, int startIndex = 0) {
    T value;
    CheckValid(startIndex >= 0 && startIndex + sizeof value <= bytes.size(), "Start index");
    std::memcpy(&value, bytes.data() + startIndex, sizeof value);
    return value;
}
inline bool GetBoolean(std::string_view bytes, int at = 0) { return GetValue<char>(bytes, at) != 0; }
inline char16_t GetChar(std::string_view bytes, int at = 0) { return GetValue<char16_t>(bytes, at); }
inline std::int16_t GetInt16(std::string_view bytes, int at = 0) { return GetValue<std::int16_t>(bytes, at); }
inline std::uint16_t GetUInt16(std::string_view bytes, int at = 0) { return GetValue<std::uint16_t>(bytes, at); }
inline std::int32_t GetInt32(std::string_view bytes, int at = 0) { return GetValue<std::int32_t>(bytes, at); }
inline std::uint32_t GetUInt32(std::string_view bytes, int at = 0) { return GetValue<std::uint32_t>(bytes, at); }
inline std::int64_t GetInt64(std::string_view bytes, int at = 0) { return GetValue<std::int64_t>(bytes, at); }
inline std::uint64_t GetUInt64(std::string_view bytes, int at = 0) { return GetValue<std::uint64_t>(bytes, at); }
inline float GetSingle(std::string_view bytes, int at = 0) { return GetValue<float>(bytes, at); }
inline double GetDouble(std::string_view bytes, int at = 0) { return GetValue<double>(bytes, at); }
/// What is no UTF-8 becomes the replacement mark.
std::string GetString(std::string_view bytes, std::size_t startIndex = 0, std::size_t length = std::string::npos);

inline constexpr float InchesToCentimeters = 2.54f, CentimetersToInches = 1 / InchesToCentimeters;
inline float ScreenDpi = 0; ///< a setting of the device; the four below throw without it
float GetInchesFromPixels(float pixels);
float GetPixelsFromInches(float inches);
inline float GetCentimetersFromPixels(float pixels) { return GetInchesFromPixels(pixels) * InchesToCentimeters; }
inline float GetPixelsFromCentimeters(float length) { return GetPixelsFromInches(length * CentimetersToInches); }
} // namespace Converter

/// XOR with a repeating code: doing it twice gives the bytes back.
namespace Encryption {
inline constexpr int QuickEncryptLength = 220;

/// The first `length` bytes, in place; all of them when it is negative.
void GetSelfXorBytes(std::span<char> bytes, std::string_view code, int length = -1);
inline void GetQuickSelfXorBytes(std::span<char> bytes, std::string_view code) {
    GetSelfXorBytes(bytes, code, QuickEncryptLength);
}
std::string GetXorBytes(std::string bytes, std::string_view code, int length = -1);
inline std::string GetQuickXorBytes(std::string bytes, std::string_view code) {
    return GetXorBytes(std::move(bytes), code, QuickEncryptLength);
}
} // namespace Encryption

namespace Path {
std::string GetRegularPath(std::string path);
/// An address; "file:///..." for a path.
std::string GetRemotePath(std::string path);
/// "ui/main.bundle"
std::string GetResourceNameWithSuffix(std::string_view resourceName);
/// "ui/main.0badf00d.bundle": what a file is called on the content server.
std::string GetResourceNameWithCrc32AndSuffix(std::string_view resourceName, int hashCode);
/// Removes the empty folders in it, then itself when it is empty; true when it went.
bool RemoveEmptyDirectory(const std::string& directoryName);
} // namespace Path

/// A generator of its own, so that it does not disturb a seeded game. Upper bounds are not included.
namespace Random {
void SetSeed(int seed);
int GetRandom(int minValue, int maxValue);
inline int GetRandom(int maxValue = INT32_MAX) { return GetRandom(0, maxValue); }
double GetRandomDouble();
void GetRandomBytes(std::span<char> buffer);
} // namespace Random

/// The standard CRC-32, as a signed number of the same bits.
namespace Verifier {
int GetCrc32(std::string_view bytes);
int GetCrc32(std::string_view bytes, int offset, int length);
/// From where the stream stands to its end.
int GetCrc32(std::istream& stream);
/// As if its first `length` bytes (negative: all) had been XOR-ed with the code.
int GetCrc32(std::istream& stream, std::string_view code, int length);
/// The most significant byte first.
std::string GetCrc32Bytes(int crc32);
void GetCrc32Bytes(int crc32, std::span<char> bytes, int offset = 0);
} // namespace Verifier

namespace Zip {
class IZipHelper {
public:
    virtual ~IZipHelper() = default;
    virtual bool Compress(std::istream& stream, std::ostream& compressedStream) = 0;
    /// False also when more than `limit` bytes come out; those beyond are not written.
    virtual bool Decompress(std::istream& stream, std::ostream& decompressedStream, std::int64_t limit) = 0;
};

/// Gzip; the same bytes always pack the same.
class DefaultZipHelper : public IZipHelper {
public:
    bool Compress(std::istream& stream, std::ostream& compressedStream) override;
    bool Decompress(std::istream& stream, std::ostream& decompressedStream, std::int64_t limit) override;
};

void SetZipHelper(std::shared_ptr<IZipHelper> zipHelper);
bool Compress(std::istream& stream, std::ostream& compressedStream);
bool Decompress(std::istream& stream, std::ostream& decompressedStream, std::int64_t limit = INT32_MAX);
std::optional<std::string> Compress(std::string_view bytes);
std::optional<std::string> Decompress(std::string_view bytes);
} // namespace Zip

} // namespace Morvell::Framework::Utility
