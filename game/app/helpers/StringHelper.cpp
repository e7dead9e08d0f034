/*
 * Splits delimited texts into typed lists, shortens long decimal texts, subtracts whole numbers of
 * any length and enciphers texts. The lists of numbers and truth values share ReadParts, which
 * takes a reader for the element type. The label makers ask GetNumUnit how many digits to cut, and
 * it takes the unit from NumberUnit. Encode and Uncode run the same two steps in opposite order
 * with the key from SaveKey.
 */
#include "game/app/helpers/StringHelper.h"

#include "engine/base/Codec.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/app/ApplicationSettings.h"

#include <openssl/bn.h>

#include <algorithm>
#include <memory>
#pragma GCC diagnostic push
#ifndef __clang__
#pragma GCC diagnostic ignored "-Wmaybe-uninitialized" // GCC 12 is wrong about its own header
#endif
#include <regex>
#pragma GCC diagnostic pop

namespace Morvell {

namespace {
template <class T, class Read> std::vector<T> ReadParts(std::string_view text, char separator, Read read) {
    std::vector<T> parts;
    if (text.empty()) return parts;
    // Empty parts never reach `read`, which would throw on them. A part of blanks is not empty and
    // is still read.
    for (const std::string& part : SplitText(text, separator)) parts.push_back(part.empty() ? T() : read(part));
    return parts;
}

float ToFloat(const std::string& text) {
    const std::optional<double> number = ToNumber(TrimText(text));
    if (!number) throw Error("\"" + text + "\" is no number");
    return static_cast<float>(*number);
}

bool ToBool(const std::string& text) {
    const std::string word = ToLower(TrimText(text));
    if (word != "true" && word != "false") throw Error("\"" + text + "\" is neither true nor false");
    return word == "true";
}

/// The numbers of "1.5,2" or "1.5|2"; none when there are fewer than `count`.
std::optional<std::vector<float>> ReadPoint(std::string_view text, std::size_t count) {
    std::vector<float> numbers;
    // With "|" turned into commas first, even a mixed "1|2,3" is read. One bad part spoils the
    // whole point, while numbers beyond `count` are simply not used by the callers.
    for (const std::string& part : SplitText(ReplaceText(std::string(text), "|", ","), ',')) {
        const std::optional<double> number = ToNumber(TrimText(part));
        if (!number) return {};
        numbers.push_back(static_cast<float>(*number));
    }
    if (numbers.size() < count) return {};
    return numbers;
}

/// Shortens to `digits` digits with `decimals` after the point, which are left out when they are zeros.
std::string Shorten(std::string_view text, int digits, std::size_t decimals) {
    std::string unit;
    // "12345" with 4 digits and 1 decimal: the cut is 3 and the unit K, so "12" stays, ".3" comes
    // from the cut digits, and the result is "12.3K".
    const auto cut = static_cast<std::size_t>(StringHelper::GetNumUnit(text, digits, unit));
    std::string result(text.substr(0, text.size() - cut));
    if (cut > 0) result += "." + std::string(text.substr(text.size() - cut, decimals));
    // Only a full run of zeros goes: "1000" with two decimals turns from "1.00K" into "1K", but
    // "1.50K" stays as it is.
    return ReplaceText(result + unit, "." + std::string(decimals, '0'), "");
}

std::string SaveKey() {
    // Decoded on first use and then kept, so a later change of the setting has no effect. A
    // setting that is not pairs of hexadecimal digits throws out of Encode and Uncode instead of
    // giving none.
    static const std::string key = StringHelper::HexToBytes(ApplicationSettings::Text("SaveKey"));
    return key;
}
} // namespace

std::vector<std::string> StringHelper::ToStrList(std::string_view str, char single) {
    return str.empty() ? std::vector<std::string>() : SplitText(str, single);
}

std::vector<std::string> StringHelper::ToStrList(const std::string& str, const std::string& single) {
    if (str.empty()) return {};
    const std::regex separator(single);
    std::vector<std::string> parts;
    // `rest` marks where the text after the last match begins. Splitting "a1b2" at "[0-9]" gives
    // "a", "b" and, from the tail added after the loop, an empty part.
    auto rest = str.begin();
    for (std::sregex_iterator match(str.begin(), str.end(), separator), none; match != none; ++match) {
        parts.emplace_back(rest, (*match)[0].first);
        rest = (*match)[0].second;
    }
    parts.emplace_back(rest, str.end());
    return parts;
}

std::vector<int> StringHelper::ToIntList(std::string_view str, char single) {
    return ReadParts<int>(str, single, ToInt);
}
std::vector<float> StringHelper::ToFloatList(std::string_view str, char single) {
    return ReadParts<float>(str, single, ToFloat);
}
std::vector<bool> StringHelper::ToBoolList(std::string_view str, char single) {
    return ReadParts<bool>(str, single, ToBool);
}

std::vector<int> StringHelper::ToIntArr(std::string_view str, char single) {
    // The single 0 lets callers such as RandomHelper read the first element of an empty text.
    return str.empty() ? std::vector<int>{0} : ToIntList(str, single);
}

std::vector<int> StringHelper::ToIntArray(std::string_view checkData, char split) {
    std::vector<int> numbers;
    for (const std::string& part : SplitText(checkData, split))
        if (numbers.size() < 10) numbers.push_back(ToInt(part));
    return numbers;
}

// A single number is enough: "3" gives 3 and 0.
std::pair<int, int> StringHelper::ToIntTuple(std::string_view checkData, char split) {
    const std::vector<int> numbers = ToIntArray(checkData, split);
    return {numbers[0], numbers.size() > 1 ? numbers[1] : 0};
}

int StringHelper::ToInt(std::string_view checkData) {
    const std::optional<long long> number = ToInteger(TrimText(checkData));
    // The number is read with 64 bits, so 3000000000 must be refused here or the cast would
    // silently change it.
    if (!number || !std::in_range<int>(*number)) throw Error("\"" + std::string(checkData) + "\" is no whole number");
    return static_cast<int>(*number);
}

Vec2 StringHelper::strToVector2(std::string_view str) {
    const auto numbers = ReadPoint(str, 2);
    if (!numbers) LogError("{}", str);
    return numbers ? Vec2((*numbers)[0], (*numbers)[1]) : Vec2(0);
}

Vec3 StringHelper::strToVector3(std::string_view str) {
    const auto numbers = ReadPoint(str, 3);
    return numbers ? Vec3((*numbers)[0], (*numbers)[1], (*numbers)[2]) : Vec3(0);
}

IVec2 StringHelper::StrToVector2(std::string_view str, char split) {
    const std::vector<std::string> parts = SplitText(str, split);
    if (parts.size() < 2) return IVec2(0);
    // ToInt would throw on a bad part; here such a text has to give the origin.
    const auto x = ToInteger(TrimText(parts[0])), y = ToInteger(TrimText(parts[1]));
    if (!x || !y || !std::in_range<int>(*x) || !std::in_range<int>(*y)) return IVec2(0);
    return IVec2(static_cast<int>(*x), static_cast<int>(*y));
}

std::string StringHelper::CColor(std::string_view source, std::string_view color) {
    return fmt::format("[color={}]{}[/color]", color, source);
}

std::string StringHelper::ToCode(std::int64_t id) {
    constexpr std::string_view digits = "0123456789ABCDEFGHJKMNPQRSTVWXYZ"; // no letters that look like digits
    std::string code;
    // The lowest digit comes first, hence the reversal below: 100 leaves 4, then 3, and becomes
    // "34".
    for (; id >= 32; id /= 32) code += digits[static_cast<std::size_t>(id % 32)];
    // A negative id skips the loop and would index outside the digits; it is written as "0".
    code += digits[static_cast<std::size_t>(std::max<std::int64_t>(id, 0))];
    std::ranges::reverse(code);
    return code;
}

std::string StringHelper::HexToBytes(std::string_view hexString) {
    if (hexString.size() % 2 != 0)
        throw Error(fmt::format("The binary key cannot have an odd number of digits: {}", hexString));
    std::string bytes;
    for (std::size_t i = 0; i < hexString.size(); i += 2) {
        const std::string pair(hexString.substr(i, 2));
        // std::stoi alone would accept a sign or a blank and stop quietly at a wrong second
        // character, so both are checked beforehand.
        if (!std::isxdigit(static_cast<unsigned char>(pair[0])) || !std::isxdigit(static_cast<unsigned char>(pair[1])))
            throw Error("a text of hexadecimal digits holds something else");
        bytes += static_cast<char>(std::stoi(pair, nullptr, 16));
    }
    return bytes;
}

// Subtracting 0 brings a text into its plain form: " 007" becomes "7" and "7x" becomes "0".
std::string StringHelper::ToBigInteger(const std::string& str) { return subtraction(str, "0"); }

std::string StringHelper::subtraction(const std::string& str, const std::string& factor) {
    const auto read = [](const std::string& text) {
        BIGNUM* number = nullptr;
        const std::string digits = TrimText(text);
        // BN_dec2bn returns how many characters it used, the minus included. For "12a" that is 2
        // of 3, so the partial number is dropped for a fresh 0; an empty text leaves no number at
        // all and ends there too.
        if (BN_dec2bn(&number, digits.c_str()) != static_cast<int>(digits.size()) || !number) {
            BN_free(number);
            number = BN_new();
        }
        return std::unique_ptr<BIGNUM, decltype(&BN_free)>(number, BN_free);
    };
    const auto left = read(str), right = read(factor);
    BN_sub(left.get(), left.get(), right.get());
    // The text belongs to OpenSSL's allocator and must go back through OPENSSL_free, a macro,
    // hence the lambda around it.
    const std::unique_ptr<char, void (*)(char*)> digits(BN_bn2dec(left.get()), [](char* text) { OPENSSL_free(text); });
    return digits.get();
}

std::string StringHelper::NumberUnit(int index) {
    constexpr std::string_view letters = "KMBT";
    if (index < 4) return std::string(1, letters[static_cast<std::size_t>(index)]);
    return {'a', static_cast<char>('a' + std::min(index - 4, 25))};
}

int StringHelper::GetNumUnit(std::string_view str, int len, std::string& unit) {
    unit.clear();
    const int length = static_cast<int>(str.size());
    if (len >= length) return 0;
    // Picks the smallest unit that leaves at most `len` characters: ten with `len` 6 give index 1,
    // so M, and a cut of 6. Index 29 is the last unit, so at most 90 are cut and longer numbers
    // keep more in front. A `len` of 3 or more leaves at least one character; signs count as well.
    const int index = std::min((length - len - 1) / 3, 29);
    unit = NumberUnit(index);
    return 3 * (index + 1);
}

std::string StringHelper::SetNumToKMB(std::string_view numStr) { return Shorten(numStr, 4, 1); }
std::string StringHelper::SetNumToKM(std::string_view numStr) { return Shorten(numStr, 3, 2); }

std::string StringHelper::SetNum(std::string_view numStr) {
    std::string unit;
    const auto cut = static_cast<std::size_t>(GetNumUnit(numStr, 6, unit));
    std::string result(numStr.substr(0, numStr.size() - cut));
    // Works from the right, so earlier positions stay valid, and stops at 3 to avoid a leading
    // comma: "9876" gets one at 1.
    for (std::size_t at = result.size(); at > 3;) result.insert(at -= 3, ",");
    return result + unit;
}

std::optional<std::string> StringHelper::Encode(std::string_view input) {
    const std::optional<std::string> bytes = AesEncrypt(input, SaveKey());
    if (!bytes) return {};
    return ToBase64(*bytes);
}

std::optional<std::string> StringHelper::Uncode(std::string_view valueDense) {
    const std::optional<std::string> bytes = FromBase64(valueDense);
    if (!bytes) return {};
    // In this padding only the last byte has a meaning, its length; the bytes before it may hold
    // anything.
    return AesDecrypt(*bytes, SaveKey(), CipherPadding::Iso10126);
}

} // namespace Morvell
