/*
 * Turns hexadecimal digits into an opaque colour; a text that does not parse to its very end gives
 * the default one.
 */
#include "game/app/helpers/ColorHelper.h"

#include "engine/base/Log.h"

#include <charconv>

namespace Morvell {

Color ColorHelper::GetHexRGBColor(const std::string& hexColorString) {
    std::uint32_t value = 0;
    const char* end = hexColorString.data() + hexColorString.size();
    const auto [read, error] = std::from_chars(hexColorString.data(), end, value, 16);
    if (error != std::errc{} || read != end) {
        LogError("\"{}\" is no colour", hexColorString);
        return {};
    }
    // "ff5e5e": 0xFF / 255 = 1 for red, 0x5E / 255 = 0.37 for green and blue.
    const auto part = [value](int bits) { return static_cast<float>((value >> bits) & 0xFF) / 255; };
    return {part(16), part(8), part(0), 1};
}

} // namespace Morvell
