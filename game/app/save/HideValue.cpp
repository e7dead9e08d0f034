/*
 * Supplies the key that hides whole numbers and the two-way mixing of texts: a text becomes UTF-16
 * units, the leading ones are XORed, and the same XOR and the reverse conversion bring it back.
 */
#include "game/app/save/HideValue.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/app/save/DataSaveHelper.h"
#include "game/app/save/PlayerDataKey.h"

#include <algorithm>

namespace Morvell {

int IntHideKey::Read() {
    _key = DataSaveHelper::GetInt(PlayerDataKey::IntHideKey, LocalDataType::System);
    // Once _key is above 0, Value() stops calling this, and the key must not change any more:
    // numbers hidden with the old one would come out wrong.
    if (_key <= 0) {
        _key = LooksRandom::Range(1, 1 << 20);
        DataSaveHelper::SetInt(PlayerDataKey::IntHideKey, _key, LocalDataType::System);
    }
    return _key;
}

namespace {

constexpr std::size_t HiddenUnits = 110;

void MixText(std::u16string& text) {
    // Fixed for the whole run, or a second pass would not undo the first.
    static const std::uint64_t code = LooksRandom::Bits();
    for (std::size_t i = 0; i < std::min(text.size(), HiddenUnits); ++i)
        text[i] ^= static_cast<char16_t>(code >> (i % 2 * 16));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (char32_t point : ToCodePoints(text)) {
        if (point < 0x10000) {
            units += static_cast<char16_t>(point);
        } else {
            // U+1F600 becomes D83D DE00: 0xD7C0 is 0xD800 less the 0x40 that 0x10000 >> 10 adds.
            units += static_cast<char16_t>(0xD7C0 + (point >> 10));
            units += static_cast<char16_t>(0xDC00 + (point & 0x3FF));
        }
    }
    return units;
}

std::string FromUtf16(const std::u16string& units) {
    std::u32string points;
    for (std::size_t i = 0; i < units.size(); ++i) {
        const char32_t unit = units[i];
        const bool isPair = unit >= 0xD800 && unit < 0xDC00 && i + 1 < units.size();
        points += isPair ? ((unit - 0xD7C0) << 10) + (units[++i] - 0xDC00u) : unit;
    }
    return FromCodePoints(points);
}

} // namespace

std::u16string HideStringCode::EnCode(const std::string& value) {
    std::u16string hidden = ToUtf16(value);
    MixText(hidden);
    return hidden;
}

std::string HideStringCode::UnCode(std::u16string value) {
    MixText(value);
    return FromUtf16(value);
}

} // namespace Morvell
