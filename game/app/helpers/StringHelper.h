#pragma once
// Reads delimited texts, shortens long numbers for labels ("2345.6K") and enciphers the save files.
//
// Parts that are empty count: "1||3" are three numbers, the second 0. A part that is no number throws, except where a
// reader says otherwise.

#include "engine/base/Math.h"
#include "game/Engine.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Morvell {

class StringHelper {
public:
    // An empty text gives an empty list.
    static std::vector<std::string> ToStrList(std::string_view str, char single);
    /// Between the matches of a regular expression.
    static std::vector<std::string> ToStrList(const std::string& str, const std::string& single);
    static std::vector<int> ToIntList(std::string_view str, char single);
    static std::vector<float> ToFloatList(std::string_view str, char single);
    static std::vector<bool> ToBoolList(std::string_view str, char single);

    /// As ToIntList, but an empty text is one 0.
    static std::vector<int> ToIntArr(std::string_view str, char single);
    /// The first ten parts; an empty one throws.
    static std::vector<int> ToIntArray(std::string_view checkData, char split);
    /// The first two parts of "3_7".
    static std::pair<int, int> ToIntTuple(std::string_view checkData, char split);
    static int ToInt(std::string_view checkData);

    /// "1.5,2" or "1.5|2". Unreadable: the origin; the flat one logs the text.
    static Vec2 strToVector2(std::string_view str);
    static Vec3 strToVector3(std::string_view str);
    static IVec2 StrToVector2(std::string_view str, char split);

    /// The text in a colour of the UI toolkit's rich text.
    static std::string CColor(std::string_view source, std::string_view color);
    /// A short code of capital letters and digits for a number that is not negative.
    static std::string ToCode(std::int64_t id);
    static std::string HexToBytes(std::string_view hexString);
    static std::vector<std::uint8_t> ToUtf8(std::string_view str) { return {str.begin(), str.end()}; }
    /// In the platform's own encoding, which is UTF-8 as well.
    static std::vector<std::uint8_t> ToBytes(std::string_view str) { return ToUtf8(str); }

    // Whole decimal numbers of any length are texts; one that is no number counts as 0.
    static std::string ToBigInteger(const std::string& str);
    static std::string subtraction(const std::string& str, const std::string& factor);

    /// The unit that shortens a decimal text to about `len` digits, and how many digits at its end it stands for.
    static int GetNumUnit(std::string_view str, int len, std::string& unit);
    static std::string SetNumToKMB(std::string_view numStr); ///< "12345" -> "12.3K"
    static std::string SetNumToKM(std::string_view numStr);  ///< "1050" -> "1.05K"
    static std::string SetNum(std::string_view numStr);      ///< "9876543" -> "9,876K"
    /// K, M, B, T, aa, ab ... az: the n-th stands for 1000 to the power of n + 1, the last for all beyond.
    static std::string NumberUnit(int index);

    /// The text of a save file, and back. None when the text is damaged.
    static std::optional<std::string> Encode(std::string_view input);
    static std::optional<std::string> Uncode(std::string_view valueDense);
};

} // namespace Morvell
