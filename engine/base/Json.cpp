#include "engine/base/Json.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"

#include <cmath>

namespace Engine {

namespace {
constexpr std::size_t SizeLimit = 64u << 20;
constexpr int DepthLimit = 100; // writing and reading records go down the tree by recursion

bool IsTooDeep(std::string_view text) {
    int depth = 0;
    bool isInText = false;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char c = text[at];
        if (isInText) {
            if (c == '\\') ++at;
            else if (c == '"') isInText = false;
        } else if (c == '"') {
            isInText = true;
        } else if (c == '[' || c == '{') {
            if (++depth > DepthLimit) return true;
        } else if (c == ']' || c == '}') {
            --depth;
        }
    }
    return false;
}

constexpr double Whole64 = 9223372036854775808.0; // 2^63
} // namespace

std::optional<Json> ParseJson(std::string_view text) {
    if (text.size() > SizeLimit || IsTooDeep(text)) return {};
    Json json = Json::parse(text, nullptr, false);
    if (json.is_discarded()) return {};
    return json;
}

std::string CompactJson(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

void ReportUnreadable(const char* member, const Json& json) {
    LogWarning("a {} could not be read as the member \"{}\"", json.type_name(), member);
}

Json TextToJson(const std::string& text) { return Json(text); }

Json FloatToJson(float number) {
    // The shortest text that reads back as this float: 0.1 and not 0.10000000149011612.
    return std::isfinite(number) ? Json(ToNumber(fmt::format("{}", number)).value_or(number)) : Json(0.0);
}

bool TextFromJson(const Json& json, std::string& text) {
    if (json.is_string()) text = json.get<std::string>();
    else if (json.is_number()) text = json.dump();
    else return false;
    return true;
}

bool NumberFromJson(const Json& json, std::int64_t& number) {
    if (json.is_number_unsigned()) {
        const auto value = json.get<std::uint64_t>();
        if (!std::in_range<std::int64_t>(value)) return false;
        number = static_cast<std::int64_t>(value);
        return true;
    }
    if (json.is_number_integer()) {
        number = json.get<std::int64_t>();
        return true;
    }
    if (json.is_string()) {
        const std::string text = TrimText(json.get_ref<const std::string&>());
        if (const auto whole = ToInteger(text)) {
            number = *whole;
            return true;
        }
    }
    double value = 0;
    if (!NumberFromJson(json, value) || value != std::trunc(value) || value < -Whole64 || value >= Whole64) return false;
    number = static_cast<std::int64_t>(value);
    return true;
}

bool NumberFromJson(const Json& json, double& number) {
    if (json.is_number()) {
        number = json.get<double>();
        return true;
    }
    if (!json.is_string()) return false;
    const auto value = ToNumber(TrimText(json.get_ref<const std::string&>()));
    if (value) number = *value;
    return value.has_value();
}

} // namespace Engine
