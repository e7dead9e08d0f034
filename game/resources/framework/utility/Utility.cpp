/*
 * Carries out the conversions, XOR coding, path naming, random numbers, checksums and packing
 * behind the framework's helper names. The random functions share one generator and the Zip
 * functions one replaceable helper, both created on first use. Checksums of streams and unpacking
 * go through ReadBlock piece by piece, while packing reads the whole stream at once. The Zip
 * functions for strings wrap their bytes in streams and use the stream versions.
 */
#include "game/resources/framework/utility/Utility.h"

#include "engine/base/Codec.h"

#include <algorithm>
#include <filesystem>
#include <random>
#include <sstream>

namespace Morvell::Framework::Utility {

namespace {
constexpr std::string_view BundleSuffix = "bundle";
constexpr std::size_t BlockLength = 64u << 10;

float CheckedDpi() {
    if (Converter::ScreenDpi <= 0) throw FrameworkError("You must set screen DPI first.");
    return Converter::ScreenDpi;
}

// An empty code has to be refused because the XOR loop takes the index modulo its length.
void CheckCode(std::string_view code) {
    CheckValid(code.data() != nullptr, "Code");
    CheckValid(!code.empty(), "Code length");
}

std::mt19937& Generator() {
    // Seeded from the system's random device on first use; SetSeed reseeds this same generator,
    // after which its sequence can be repeated.
    static std::mt19937 generator(static_cast<std::uint32_t>(std::random_device{}()));
    return generator;
}

/// The next bytes of a stream, in `block`; empty at its end.
std::span<char> ReadBlock(std::istream& stream, std::string& block) {
    // A short read sets the stream's fail state, so the count decides. With 65536-byte blocks, a
    // stream of 100000 bytes gives 65536, then 34464, then an empty span.
    stream.read(block.data(), std::ssize(block));
    return {block.data(), static_cast<std::size_t>(stream.gcount())};
}

// Returned by reference so that SetZipHelper can replace it. It may be set to null, and
// Zip::Compress and Zip::Decompress then throw.
std::shared_ptr<Zip::IZipHelper>& ZipHelper() {
    static std::shared_ptr<Zip::IZipHelper> helper = std::make_shared<Zip::DefaultZipHelper>();
    return helper;
}

// Gives nothing when `work` reports failure, even if part of the output had been written.
template <class Work> std::optional<std::string> ThroughStreams(std::string_view bytes, Work work) {
    std::istringstream from{std::string(bytes)};
    std::ostringstream to;
    if (!work(from, to)) return {};
    return std::move(to).str();
}
} // namespace

std::string Converter::GetString(std::string_view bytes, std::size_t startIndex, std::size_t length) {
    CheckValid(startIndex <= bytes.size(), "Start index");
    // Start and length count bytes, and a length past the end is cut. The way through code points
    // and back is what replaces malformed UTF-8.
    return Engine::FromCodePoints(Engine::ToCodePoints(bytes.substr(startIndex, length)));
}

float Converter::GetInchesFromPixels(float pixels) { return pixels / CheckedDpi(); }
float Converter::GetPixelsFromInches(float inches) { return inches * CheckedDpi(); }

void Encryption::GetSelfXorBytes(std::span<char> bytes, std::string_view code, int length) {
    // Empty input returns before the code is checked, so it needs no valid code.
    if (bytes.empty()) return;
    CheckCode(code);
    const std::size_t count = length < 0 ? bytes.size() : std::min<std::size_t>(length, bytes.size());
    // The code starts anew with each call. Five bytes with length 3 and code "ab" are XOR-ed with
    // a, b, a, and the last two stay as they are.
    for (std::size_t i = 0; i < count; ++i) bytes[i] ^= code[i % code.size()];
}

std::string Encryption::GetXorBytes(std::string bytes, std::string_view code, int length) {
    GetSelfXorBytes(bytes, code, length);
    return bytes;
}

std::string Path::GetRegularPath(std::string path) {
    std::ranges::replace(path, '\\', '/');
    return path;
}

std::string Path::GetRemotePath(std::string path) {
    path = GetRegularPath(std::move(path));
    if (path.find("://") != std::string::npos) return path;
    return (path.starts_with('/') ? "file://" : "file:///") + path;
}

std::string Path::GetResourceNameWithSuffix(std::string_view resourceName) {
    CheckValid(!resourceName.empty(), "Resource name");
    return fmt::format("{}.{}", resourceName, BundleSuffix);
}

std::string Path::GetResourceNameWithCrc32AndSuffix(std::string_view resourceName, int hashCode) {
    CheckValid(!resourceName.empty(), "Resource name");
    // The cast keeps a negative hash code from being printed with a minus sign: -1 gives
    // "ffffffff".
    return fmt::format("{}.{:08x}.{}", resourceName, static_cast<std::uint32_t>(hashCode), BundleSuffix);
}

bool Path::RemoveEmptyDirectory(const std::string& directoryName) {
    namespace fs = std::filesystem;
    CheckValid(!directoryName.empty(), "Directory name");
    std::error_code error;
    // symlink_status does not follow links, so a link to a folder counts as no folder and is left
    // alone, as is what it points to.
    if (!fs::is_directory(fs::symlink_status(directoryName, error))) return false;
    // Subfolders go first, so a folder that held nothing but empty folders is itself empty by the
    // time it is removed.
    for (fs::directory_iterator entry(directoryName, error), end; !error && entry != end; entry.increment(error))
        RemoveEmptyDirectory(entry->path().string());
    return fs::remove(directoryName, error); // refuses a folder that holds anything
}

void Random::SetSeed(int seed) { Generator().seed(static_cast<std::uint32_t>(seed)); }

int Random::GetRandom(int minValue, int maxValue) {
    // The distribution includes its upper bound, hence the minus one: 3 and 5 give 3 or 4. An
    // empty or reversed range gives minValue.
    return maxValue <= minValue ? minValue : std::uniform_int_distribution(minValue, maxValue - 1)(Generator());
}

double Random::GetRandomDouble() { return std::uniform_real_distribution<double>()(Generator()); }

void Random::GetRandomBytes(std::span<char> buffer) {
    // Takes one 32-bit draw for each byte and keeps its lowest eight bits.
    for (char& byte : buffer) byte = static_cast<char>(Generator()());
}

int Verifier::GetCrc32(std::string_view bytes) { return static_cast<int>(Engine::Crc32(bytes)); }

int Verifier::GetCrc32(std::string_view bytes, int offset, int length) {
    // The sum is formed in 64 bits, as two large ints could overflow and slip past the check.
    CheckValid(offset >= 0 && length >= 0 && std::int64_t{offset} + length <= std::ssize(bytes), "Offset or length");
    return GetCrc32(bytes.substr(offset, length));
}

// With length 0 nothing is XOR-ed; the code is there because CheckCode refuses an empty one.
int Verifier::GetCrc32(std::istream& stream) { return GetCrc32(stream, "-", 0); }

int Verifier::GetCrc32(std::istream& stream, std::string_view code, int length) {
    CheckValid(!stream.fail(), "Stream");
    CheckCode(code);
    // A code of 3 bytes gives 21846 repetitions, a block of 65538 bytes. A code longer than
    // BlockLength gives a block of just its own length.
    std::string block((BlockLength / code.size() + 1) * code.size(), '\0'); // each block begins where the code does
    std::uint32_t crc = 0;
    for (std::span<char> bytes; !(bytes = ReadBlock(stream, block)).empty();) {
        Encryption::GetSelfXorBytes(bytes, code, length);
        // Counts down what is still to be XOR-ed. It must stop at 0, since a negative length means
        // all; one that was negative from the start stays so for all blocks.
        if (length > 0) length = std::max(0, length - static_cast<int>(bytes.size()));
        // The checksum so far is passed back in, so the blocks together give the value of the
        // whole stream.
        crc = Engine::Crc32({bytes.data(), bytes.size()}, crc);
    }
    return static_cast<int>(crc);
}

std::string Verifier::GetCrc32Bytes(int crc32) {
    std::string bytes(sizeof crc32, '\0');
    GetCrc32Bytes(crc32, bytes);
    return bytes;
}

void Verifier::GetCrc32Bytes(int crc32, std::span<char> bytes, int offset) {
    Converter::GetBytes(crc32, bytes, offset);
    // GetBytes has checked the range and written in the machine's order. Turned round, 0x0badf00d
    // is stored as 0b, ad, f0, 0d.
    if (Converter::IsLittleEndian) std::ranges::reverse(bytes.subspan(offset, sizeof crc32));
}

bool Zip::DefaultZipHelper::Compress(std::istream& stream, std::ostream& compressedStream) {
    const std::string packed = Engine::GzipPack(std::string(std::istreambuf_iterator<char>(stream), {}));
    return !packed.empty() && compressedStream.write(packed.data(), std::ssize(packed));
}

bool Zip::DefaultZipHelper::Decompress(std::istream& stream, std::ostream& decompressedStream, std::int64_t limit) {
    std::string block(BlockLength, '\0');
    // The view points into `block` and holds until the next read overwrites it.
    const auto read = [&] { return std::string_view(block.data(), ReadBlock(stream, block).size()); };
    return Engine::GzipUnpackInPieces(read, [&](std::string_view piece) {
        // With limit 10 and two pieces of 6 bytes, the first leaves 4; the second writes those 4
        // and takes the limit to -2, which makes the result false. Output of exactly the limit
        // passes.
        decompressedStream.write(piece.data(), std::min(std::ssize(piece), limit));
        return (limit -= std::ssize(piece)) >= 0 && decompressedStream;
    });
}

void Zip::SetZipHelper(std::shared_ptr<IZipHelper> zipHelper) { ZipHelper() = std::move(zipHelper); }

bool Zip::Compress(std::istream& stream, std::ostream& compressedStream) {
    CheckValid(ZipHelper() != nullptr, "Zip helper");
    CheckValid(!stream.fail(), "Stream");
    CheckValid(!compressedStream.fail(), "Compressed stream");
    return ZipHelper()->Compress(stream, compressedStream);
}

bool Zip::Decompress(std::istream& stream, std::ostream& decompressedStream, std::int64_t limit) {
    CheckValid(ZipHelper() != nullptr, "Zip helper");
    CheckValid(!stream.fail(), "Stream");
    CheckValid(!decompressedStream.fail(), "Decompressed stream");
    return ZipHelper()->Decompress(stream, decompressedStream, limit);
}

std::optional<std::string> Zip::Compress(std::string_view bytes) {
    return ThroughStreams(bytes, [](auto& from, auto& to) { return Compress(from, to); });
}

std::optional<std::string> Zip::Decompress(std::string_view bytes) {
    // Uses the default limit of INT32_MAX, so bytes that unpack to more than that give nothing.
    return ThroughStreams(bytes, [](auto& from, auto& to) { return Decompress(from, to); });
}

} // namespace Morvell::Framework::Utility
