#include "game/resources/framework/updates/DownloadCheck.h"

#include "game/resources/framework/utility/Utility.h"

#include <filesystem>
#include <fstream>
#include <utility>

namespace Morvell::Framework {

void DownloadCheck::RequireZipLength(int zipLength) const {
    if (const std::uintmax_t length = std::filesystem::file_size(Path); std::cmp_not_equal(length, zipLength))
        throw FrameworkError("{} zip length error, need '{}', downloaded '{}'.", What, zipLength, length);
}

void DownloadCheck::RequireZipHashCode(int zipHashCode) const {
    std::ifstream file(Path, std::ios::binary);
    if (const int hashCode = Utility::Verifier::GetCrc32(file); hashCode != zipHashCode)
        throw FrameworkError("{} zip hash code error, need '{}', downloaded '{}'.", What, zipHashCode, hashCode);
}

void DownloadCheck::Unpack(int length) const {
    const std::string unpacked = Path + ".unpacked", what = Engine::ToLower(What);
    bool isGzip = false;
    std::int64_t unpackedLength = 0;
    try {
        std::ifstream from(Path, std::ios::binary);
        std::ofstream to;
        to.exceptions(std::ios::failbit | std::ios::badbit);
        to.open(unpacked, std::ios::binary);
        isGzip = Utility::Zip::Decompress(from, to, length + std::int64_t{1}); // no bomb fills the disk
        unpackedLength = to.tellp();
        to.close();
        if (isGzip && unpackedLength == length) return std::filesystem::rename(unpacked, Path);
    } catch (const std::exception& error) {
        std::remove(unpacked.c_str());
        throw FrameworkError("Unable to decompress {} '{}' with error message '{}'.", what, Path, error.what());
    }
    std::remove(unpacked.c_str());
    if (!isGzip && unpackedLength <= length) throw FrameworkError("Unable to decompress {} '{}'.", what, Path);
    throw FrameworkError("{} length error, need '{}', downloaded '{}'.", What, length, unpackedLength);
}

} // namespace Morvell::Framework
