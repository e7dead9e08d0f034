#pragma once

#include <cstdint>
#include <string>

namespace AssetTool {

/// A number as the heads of entries have it: four bytes, little-endian.
inline std::string NumberBytes(std::uint32_t number) {
    std::string bytes;
    for (int shift = 0; shift < 32; shift += 8) bytes += static_cast<char>(number >> shift);
    return bytes;
}

} // namespace AssetTool
