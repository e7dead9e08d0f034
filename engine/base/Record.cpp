/*
 * Does the part of record conversion that needs the full Json type; the header's templates walk a
 * record's members and call in here for the single values. Writing fills an empty document and
 * then prints it; reading parses the text first and calls the record's reader only when that
 * worked.
 */
#include "engine/base/Record.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {
constexpr double Whole64 = 9223372036854775808.0; // 2^63
} // namespace

void ReportUnreadable(const char* member, const Json& json) {
    LogWarning("a {} could not be read as the member \"{}\"", json.type_name(), member);
}

bool IsNull(const Json& json) { return json.is_null(); }

bool TextFromJson(const Json& json, std::string& text) {
    if (json.is_string()) text = json.get<std::string>();
    else if (json.is_number()) text = json.dump();
    else return false;
    return true;
}

bool NumberFromJson(const Json& json, std::int64_t& number) {
    // Must come before the next test, which unsigned numbers pass, too: 2^63 would otherwise turn
    // negative.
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
        // Tried as a whole number first, since a double would round 9007199254740993 to
        // 9007199254740992.
        if (const auto whole = ToInteger(text)) {
            number = *whole;
            return true;
        }
    }
    // The type of this variable picks the double overload. It lets a value like 3.0 through as 3,
    // while 2.5, NaN and infinity are refused. 2^63 itself is out of range, -2^63 is not.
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

namespace Detail {

void SetJson(Json& json, bool value) { json = value; }
void SetJson(Json& json, std::int64_t value) { json = value; }
void SetJson(Json& json, std::uint64_t value) { json = value; }
void SetJson(Json& json, double value) { json = value; }
void SetJson(Json& json, float value) {
    // The shortest text that reads back as this float: 0.1 and not 0.10000000149011612.
    json = std::isfinite(value) ? ToNumber(fmt::format("{}", value)).value_or(value) : 0.0;
}
void SetJson(Json& json, const std::string& value) { json = value; }
void SetJson(Json& json, const Json& value) { json = value; }

void StartArray(Json& json, std::size_t size) {
    json = Json::array();
    json.get_ref<Json::array_t&>().reserve(size);
}

Json& AddElement(Json& array) { return array.get_ref<Json::array_t&>().emplace_back(); }

// A record passes no count and gets room for four members; a map passes its own.
void StartObject(Json& json, std::size_t size) {
    json = Json::object();
    constexpr std::size_t smallRecord = 4; // an object that grows copies its members, with all that is in them
    json.get_ref<Json::object_t&>().reserve(std::max(size, smallRecord));
}

// Appends to the underlying vector and so skips the search for an equal name that the object's own
// insertion makes. The name must therefore be new, as the keys of a map are.
Json& AddMember(Json& object, std::string name) {
    auto& members = static_cast<Json::object_t::Container&>(object.get_ref<Json::object_t&>());
    return members.emplace_back(std::move(name), nullptr).second;
}

Json& MemberOf(Json& object, const char* name) { return object[name]; }

// Text other than "true" and "false" falls through to the number rules: "0" is false, "2" is true,
// "yes" is unreadable.
bool FlagFromJson(const Json& json, bool& flag) {
    std::int64_t number = 0;
    if (json.is_boolean()) flag = json.get<bool>();
    else if (json.is_string() && (json == "true" || json == "false")) flag = json == "true";
    else if (NumberFromJson(json, number)) flag = number != 0;
    else return false;
    return true;
}

bool IsArray(const Json& json) { return json.is_array(); }
bool IsObject(const Json& json) { return json.is_object(); }
std::size_t CountOf(const Json& json) { return json.size(); }
const Json& ElementAt(const Json& array, std::size_t index) { return array[index]; }

// Relies on the object keeping its members in a row, so that an index is found at once; it must be
// below CountOf.
static const Json::object_t::value_type& PairAt(const Json& object, std::size_t index) {
    return object.get_ref<const Json::object_t&>().begin()[static_cast<std::ptrdiff_t>(index)];
}
const std::string& NameAt(const Json& object, std::size_t index) { return PairAt(object, index).first; }
const Json& MemberAt(const Json& object, std::size_t index) { return PairAt(object, index).second; }

const Json* FindMember(const Json& object, const char* name) {
    const auto found = object.find(name);
    return found == object.end() || found->is_null() ? nullptr : &*found;
}

// Wrapped as a JSON text so that map keys follow the same rules as number members.
bool KeyFromText(const std::string& text, std::int64_t& key) { return NumberFromJson(Json(text), key); }

std::string WriteDocument(void (*write)(const void* record, Json& json), const void* record) {
    Json json;
    write(record, json);
    return CompactJson(json);
}

bool ReadDocument(std::string_view text, bool (*read)(const Json& json, void* record), void* record) {
    const std::optional<Json> json = ParseJson(text);
    return json && read(*json, record);
}

} // namespace Detail

} // namespace Engine
