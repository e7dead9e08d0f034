/*
 * Fills placeholders, writes and reads numbers, cuts and joins strings, and converts between UTF-8
 * and code points. FormatText walks the text once and hands the style of each placeholder to
 * FormatArg::Text, which tries the letter styles first and falls back to ByPattern. An unknown
 * style travels back as an empty optional, and FormatText turns it into a log line and the
 * unfilled text. ToCodePoints and IsValidUtf8 share one decoder, ReadCodePoint. Nothing is kept
 * between calls.
 */
#include "engine/base/Text.h"

#include "engine/base/Log.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Engine {

namespace {
constexpr char32_t ReplacementMark = 0xFFFD;

std::string ShortestNumber(double number) {
    std::string text = fmt::format("{}", number);
    if (text.ends_with(".0")) text.resize(text.size() - 2);
    return text;
}

/// "1234567.5" as "1,234,567.5".
std::string WithThousands(std::string digits) {
    const std::size_t start = digits.starts_with('-') ? 1 : 0;
    const std::size_t point = std::min(digits.find('.'), digits.size());
    // Works from the right so that the places still to come do not shift: with the point at 7,
    // commas go in at 4 and then at 1. `start` keeps a comma from following the minus sign, so
    // "-123" stays as it is.
    for (std::size_t at = point; at > start + 3;) digits.insert(at -= 3, 1, ',');
    return digits;
}

/// "0", "00", "0.0#": as many digits as there are signs; '#' leaves out zeros at the end.
std::optional<std::string> ByPattern(double number, std::string_view pattern) {
    const bool isPercent = pattern.ends_with('%');
    if (isPercent) pattern.remove_suffix(1), number *= 100;
    const std::size_t point = std::min(pattern.find('.'), pattern.size());
    const std::string_view whole = pattern.substr(0, point), parts = pattern.substr(std::min(point + 1, pattern.size()));
    // Only '#' and '0' may stand around the point; this is also where unknown letter styles end up
    // and are refused.
    if (pattern.empty() || whole.find_first_not_of("#0") != whole.npos || parts.find_first_not_of("#0") != parts.npos)
        return {};
    const auto zeros = static_cast<std::size_t>(std::ranges::count(whole, '0'));
    // Formatted without its sign, so that zeros can be put in front; the minus follows at the end.
    std::string text = fmt::format("{:.{}f}", std::abs(number), parts.size());
    const auto needed = static_cast<std::size_t>(std::ranges::count(parts, '0'));
    if (!parts.empty()) {
        // Only the places marked '#' may go: with "0.0#", 2 is first "2.00" and ends as "2.0".
        // With "0.##" both zeros go, and then the bare point.
        std::size_t optional = parts.size() - needed;
        while (optional-- > 0 && text.back() == '0') text.pop_back();
        if (text.back() == '.') text.pop_back();
    }
    const std::size_t digits = std::min(text.find('.'), text.size());
    if (digits < zeros) text.insert(0, zeros - digits, '0');
    // Without a '0' before the point the leading zero is dropped: 0.5 in "#.0" gives ".5".
    if (zeros == 0 && text.starts_with("0.")) text.erase(0, 1);
    // A number that was rounded to nothing gets no minus: -0.2 in "0" is "0", not "-0".
    if (number < 0 && text.find_first_not_of("0.") != text.npos) text.insert(0, 1, '-');
    if (isPercent) text += '%';
    return text;
}

/// A float becomes longer as a double: 4.99 turns into 4.98999977. This gives 4.99 back.
double AsWritten(double number) {
    // The size is asked first, because a double beyond the range of float must not be converted. A
    // number that is not exactly a float was not widened from one and stays as it is.
    if (std::abs(number) > 1e30 || static_cast<float>(number) != number) return number;
    return std::strtod(fmt::format("{}", static_cast<float>(number)).c_str(), nullptr);
}

/// Reads one code point and moves `at` behind it.
char32_t ReadCodePoint(std::string_view text, std::size_t& at, bool& isValid) {
    const auto byte = [&](std::size_t i) { return static_cast<unsigned char>(text[i]); };
    const unsigned char first = byte(at++);
    if (first < 0x80) return first;
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    static constexpr char32_t Smallest[] = {0, 0x80, 0x800, 0x10000};
    // The mask keeps the payload of the first byte: five bits for one following byte, four for
    // two, three for three. The bytes E2 82 AC give 2, then 0x82, then 0x20AC.
    char32_t point = first & (0x3F >> more);
    std::size_t next = at;
    bool isGood = first >= 0xC2 && first <= 0xF4;
    for (int i = 0; isGood && i < more; ++i) {
        isGood = next < text.size() && (byte(next) & 0xC0) == 0x80;
        if (isGood) point = (point << 6) | (byte(next++) & 0x3F);
    }
    // Refuses broken sequences, forms longer than needed, surrogates and points beyond Unicode.
    // `at` then stands just behind the first byte, so a good character that follows is not
    // swallowed.
    if (!isGood || point < Smallest[more] || point > 0x10FFFF || (point >= 0xD800 && point < 0xE000)) {
        // Only ever set to false, so one flag can serve a whole text.
        isValid = false;
        return ReplacementMark;
    }
    at = next;
    return point;
}
} // namespace

std::optional<std::string> FormatArg::Text(std::string_view style) const {
    if (const auto* text = std::get_if<std::string>(&_value)) return *text;
    const long long* integer = std::get_if<long long>(&_value);
    const double number = integer ? static_cast<double>(*integer) : std::get<double>(_value);
    // Integers are written from the long long itself, since a double is exact only up to 2^53.
    if (style.empty()) return integer ? std::to_string(*integer) : ShortestNumber(AsWritten(number));

    const char kind = style[0];
    const std::string_view count = style.substr(1);
    // A letter style is one sign and at most two digits, so "0.00" is a pattern. "00" passes here
    // too, matches no letter below and reaches ByPattern at the end.
    if (count.size() > 2 || count.find_first_not_of("0123456789") != count.npos) return ByPattern(number, style);
    const auto digits = [count](int usual) { return static_cast<int>(ToInteger(count).value_or(usual)); };
    if (kind == 'F' || kind == 'f') return fmt::format("{:.{}f}", number, digits(2));
    if (kind == 'N' || kind == 'n') return WithThousands(fmt::format("{:.{}f}", number, digits(2)));
    if (kind == 'P' || kind == 'p') return fmt::format("{:.{}f}%", number * 100, digits(0));
    if (integer && (kind == 'D' || kind == 'd'))
        return fmt::format("{:0{}}", *integer, digits(1) + (*integer < 0));
    if (integer && kind == 'x') return fmt::format("{:0{}x}", *integer, digits(1));
    return ByPattern(number, style);
}

std::string FormatText(std::string_view text, const std::vector<FormatArg>& args) {
    const auto fail = [&](std::string_view why) {
        LogWarning("text \"{}\" could not be filled: {}", text, why);
        return std::string(text);
    };
    std::string result;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        if (c != '{' && c != '}') {
            result += c;
        } else if (at + 1 < text.size() && text[at + 1] == c) {
            result += text[++at];
        } else if (c == '}') {
            return fail("a brace is closed that was not opened");
        } else {
            const std::size_t end = text.find('}', at);
            if (end == text.npos) return fail("a brace is not closed");
            // For "{1:F0}" this is "1:F0": index 1, style "F0". Without a colon the style is
            // empty.
            const std::string_view inside = text.substr(at + 1, end - at - 1);
            const std::size_t colon = std::min(inside.find(':'), inside.size());
            const std::optional<long long> index = ToInteger(inside.substr(0, colon));
            if (!index || *index < 0) return fail("a placeholder has no number");
            if (*index >= static_cast<long long>(args.size())) return fail("there are fewer values than placeholders");
            const std::string_view style = inside.substr(std::min(colon + 1, inside.size()));
            const std::optional<std::string> value = args[static_cast<std::size_t>(*index)].Text(style);
            if (!value) return fail("unknown number style");
            result += *value;
            // Stands on the closing brace; the loop steps over it.
            at = end;
        }
    }
    return result;
}

std::string FormatText(std::string_view text, std::initializer_list<FormatArg> args) {
    return FormatText(text, std::vector<FormatArg>(args));
}

std::vector<std::string> SplitText(std::string_view text, char separator) {
    std::vector<std::string> parts;
    while (true) {
        const std::size_t end = text.find(separator);
        // At the last part `end` is npos and substr takes the rest. There is always at least one
        // part: "a," gives "a" and "", an empty text gives "".
        parts.emplace_back(text.substr(0, end));
        if (end == text.npos) return parts;
        text.remove_prefix(end + 1);
    }
}

std::string JoinText(const std::vector<std::string>& parts, std::string_view separator) {
    return fmt::format("{}", fmt::join(parts, separator));
}

std::string ReplaceText(std::string text, std::string_view from, std::string_view to) {
    // An empty text is found everywhere, and the loop would not end.
    if (from.empty()) return text;
    // Goes on behind what was put in, so a `to` that contains `from` is not replaced again.
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size()) text.replace(at, from.size(), to);
    return text;
}

std::string TrimText(std::string_view text) {
    constexpr std::string_view spaces = " \t\r\n";
    const std::size_t start = std::min(text.find_first_not_of(spaces), text.size());
    text.remove_prefix(start);
    // For nothing but spaces the text is empty by now, and npos + 1 wraps to 0.
    return std::string(text.substr(0, text.find_last_not_of(spaces) + 1));
}

std::string ToLower(std::string text) {
    // Only ASCII letters change; the bytes of longer UTF-8 characters are all above that range.
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 32);
    return text;
}

std::optional<long long> ToInteger(std::string_view text) {
    // from_chars does not take a leading plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    long long number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Fails on empty text, on overflow and on anything left behind the number.
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    return number;
}

std::optional<double> ToNumber(std::string_view text) {
    if (text.starts_with('+')) text.remove_prefix(1);
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars also reads "inf" and "nan", which are not wanted as numbers.
    if (error != std::errc{} || end != text.data() + text.size() || !std::isfinite(number)) return {};
    return number;
}

std::u32string ToCodePoints(std::string_view text) {
    std::u32string points;
    points.reserve(text.size());
    bool isValid = true;
    for (std::size_t at = 0; at < text.size();) points += ReadCodePoint(text, at, isValid);
    return points;
}

std::string FromCodePoints(std::u32string_view points) {
    std::string text;
    for (char32_t point : points) {
        if (point > 0x10FFFF || (point >= 0xD800 && point < 0xE000)) point = ReplacementMark;
        // Counts the bytes that follow the first. 0x20AC needs two: 0xE0 | 2 comes first, then
        // 0x82 and 0xAC, each with six bits.
        const int more = point < 0x80 ? 0 : point < 0x800 ? 1 : point < 0x10000 ? 2 : 3;
        static constexpr unsigned Marks[] = {0, 0xC0, 0xE0, 0xF0};
        text += static_cast<char>(Marks[more] | (point >> (6 * more)));
        for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | ((point >> (6 * i)) & 0x3F));
    }
    return text;
}

bool IsValidUtf8(std::string_view text) {
    bool isValid = true;
    // Asks the flag and not the result, so a replacement mark that really stands in the text is
    // valid.
    for (std::size_t at = 0; at < text.size() && isValid;) ReadCodePoint(text, at, isValid);
    return isValid;
}

} // namespace Engine
