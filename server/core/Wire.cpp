/*
 * Takes a signed request body apart, checks its signature and the size of a parsed record, and
 * writes bodies and answers. ReadBody looks only at the form; whether the signature fits is
 * answered separately by IsSigned. The views that ReadBody returns point into the caller's body,
 * which has to outlive them.
 */
#include "server/core/Wire.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "game/net/records/MD5Utility.h"

#include <algorithm>
#include <fmt/format.h>

namespace Morvell::Server {

namespace {
constexpr std::string_view SignKey = "sign=", DataKey = "data=", IdKey = "&id=", TimeKey = "&time=";
// The signed text begins at 5 + 32 + 1 = 38, behind the '&' that follows the signature.
constexpr std::size_t SignLength = 32, TextBegin = SignKey.size() + SignLength + 1;
} // namespace

std::optional<SignedRequest> ReadBody(std::string_view body) {
    if (!body.starts_with(SignKey) || body.size() < TextBegin || body[TextBegin - 1] != '&') return {};
    const std::string_view text = body.substr(TextBegin);
    const std::size_t time = text.rfind(TimeKey);
    // The last "&id=" before the last "&time=" counts: data={"a":"&id=1"}&id=7&time=9 gives 7.
    const std::size_t id = time == text.npos ? text.npos : text.substr(0, time).rfind(IdKey);
    if (!text.starts_with(DataKey) || id == text.npos || id < DataKey.size()) return {};
    const auto number = Engine::ToInteger(text.substr(id + IdKey.size(), time - id - IdKey.size()));
    if (!number || *number < 0) return {};
    return SignedRequest{body.substr(SignKey.size(), SignLength), text.substr(DataKey.size(), id - DataKey.size()),
                         *number};
}

bool IsSigned(std::string_view body, std::string_view salt) {
    // The size is tested first because substr throws when it starts past the end.
    return body.size() > TextBegin &&
           body.substr(SignKey.size(), SignLength) == MD5Utility::GetMD5Encrypt(body.substr(TextBegin), salt);
}

bool IsBounded(const Engine::Json& record) {
    if (record.is_string()) return record.get_ref<const std::string&>().size() <= LongestText;
    // The bounds hold for each list and text by itself, not for their sum. Numbers, booleans and
    // null pass.
    return !record.is_structured() || (record.size() <= LongestList && std::ranges::all_of(record, IsBounded));
}

std::string WriteBody(std::string_view data, std::int64_t id, std::int64_t time, std::string_view salt) {
    const std::string text = fmt::format("{}{}{}{}{}{}", DataKey, data, IdKey, id, TimeKey, time);
    return fmt::format("{}{}&{}", SignKey, MD5Utility::GetMD5Encrypt(text, salt), text);
}

std::string WriteAnswer(int code, const std::string& message, const Engine::Json& data) {
    return Engine::CompactJson({{"code", code}, {"message", message}, {"data", data}});
}

} // namespace Morvell::Server
