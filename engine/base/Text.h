#pragma once
// Small text tools that the standard library lacks.

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Engine {

/// One value for a placeholder.
class FormatArg {
public:
    FormatArg(std::string text) : _value(std::move(text)) {}
    FormatArg(std::string_view text) : _value(std::string(text)) {}
    FormatArg(const char* text) : _value(std::string(text)) {}
    template <class T>
        requires std::is_integral_v<T>
    FormatArg(T number) : _value(static_cast<long long>(number)) {}
    template <class T>
        requires std::is_floating_point_v<T>
    FormatArg(T number) : _value(static_cast<double>(number)) {}

    /// The value in a style such as "F0", "F2", "D2", "00" or "P"; none when the style is unknown.
    std::optional<std::string> Text(std::string_view style) const;

private:
    std::variant<std::string, long long, double> _value;
};

/// Fills "{0}", "{1:F0}"; "{{" is a brace. A broken placeholder of a translated text must not cost a window: the text
/// comes back unfilled and the fault is logged.
std::string FormatText(std::string_view text, const std::vector<FormatArg>& args);
std::string FormatText(std::string_view text, std::initializer_list<FormatArg> args);

std::vector<std::string> SplitText(std::string_view text, char separator);
std::string JoinText(const std::vector<std::string>& parts, std::string_view separator);
std::string ReplaceText(std::string text, std::string_view from, std::string_view to);
std::string TrimText(std::string_view text);
std::string ToLower(std::string text);

/// The whole text as a number; none when anything else stands in it.
std::optional<long long> ToInteger(std::string_view text);
std::optional<double> ToNumber(std::string_view text);

/// UTF-8 to code points and back; invalid bytes become the replacement mark.
std::u32string ToCodePoints(std::string_view text);
std::string FromCodePoints(std::u32string_view text);
bool IsValidUtf8(std::string_view text);

} // namespace Engine
