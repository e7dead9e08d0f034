/*
 * Parses JSON without throwing and writes it on one line, turning away texts that are too long or
 * too deep before the parser sees them.
 */
#include "engine/base/Json.h"

namespace Engine {

namespace {
constexpr std::size_t SizeLimit = 64u << 20;
constexpr int DepthLimit = 100; // writing and reading records go down the tree by recursion

// Brackets inside strings do not count, and a backslash skips the next character, so \" does not
// end a string. Whether brackets match is left to the parser.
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
} // namespace

std::optional<Json> ParseJson(std::string_view text) {
    if (text.size() > SizeLimit || IsTooDeep(text)) return {};
    Json json = Json::parse(text, nullptr, false);
    if (json.is_discarded()) return {};
    return json;
}

std::string CompactJson(const Json& json) { return json.dump(-1, ' ', false, Json::error_handler_t::replace); }

} // namespace Engine
