#pragma once
// Plain records to JSON and back. A record names its members once, in the order in which they are written:
//
//     struct StartFight_SendData {
//         std::string tokenId;
//         std::int64_t roleId = 0;
//         int chapterId = 0;
//         template <class F> void Fields(F&& f) {
//             f("tokenId", tokenId), f("roleId", roleId), f("chapterId", chapterId);
//         }
//     };
//     std::string text = WriteRecord(data);
//     bool readable = ReadRecord(text, data);
//
// Writing keeps the declared order; enums are numbers; map keys are texts; an absent std::optional is left out. A
// record that extends another calls the base's Fields first. Reading goes by name: missing members keep their value,
// unknown ones are ignored, a member of another kind keeps its value and is logged; numbers given as texts and the
// other way round are accepted. A missing array leaves a std::optional<std::vector> absent.

#include "engine/base/Json.h"

#include <map>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

template <class T>
concept IsRecord = requires(T& record) { record.Fields([](const char*, auto&) {}); };

/// Logs a member that could not be read.
void ReportUnreadable(const char* member, const Json& json);

Json TextToJson(const std::string& text);
Json FloatToJson(float number);
bool TextFromJson(const Json& json, std::string& text);
bool NumberFromJson(const Json& json, std::int64_t& number);
bool NumberFromJson(const Json& json, double& number);

template <class T>
Json ToJson(const T& value);
template <class T>
bool FromJson(const Json& json, T& value);

namespace Detail {
template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {};
template <class T>
struct IsMap : std::false_type {};
template <class K, class V>
struct IsMap<std::map<K, V>> : std::true_type {};
template <class K, class V>
struct IsMap<std::unordered_map<K, V>> : std::true_type {};
template <class T>
struct IsOptional : std::false_type {};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type {};

template <class K>
std::string KeyText(const K& key) {
    if constexpr (std::is_enum_v<K>) return std::to_string(static_cast<long long>(key));
    else if constexpr (std::is_arithmetic_v<K>) return std::to_string(key);
    else return key;
}
} // namespace Detail

template <class T>
Json ToJson(const T& value) {
    if constexpr (std::is_same_v<T, float>) {
        return FloatToJson(value);
    } else if constexpr (std::is_same_v<T, Json> || std::is_same_v<T, bool> || std::is_floating_point_v<T>) {
        return Json(value);
    } else if constexpr (std::is_enum_v<T>) {
        return Json(static_cast<std::int64_t>(value));
    } else if constexpr (std::is_integral_v<T>) {
        return Json(value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        return TextToJson(value);
    } else if constexpr (Detail::IsOptional<T>::value) {
        return value ? ToJson(*value) : Json(nullptr);
    } else if constexpr (Detail::IsVector<T>::value) {
        Json array = Json::array();
        for (const auto& item : value) array.push_back(ToJson<typename T::value_type>(item));
        return array;
    } else if constexpr (Detail::IsMap<T>::value) {
        Json object = Json::object();
        auto& members = object.template get_ref<Json::object_t&>();
        members.reserve(value.size());
        for (const auto& [key, item] : value) members.emplace_back(Detail::KeyText(key), ToJson(item));
        return object;
    } else {
        static_assert(IsRecord<T>, "a record needs a Fields member");
        Json object = Json::object();
        const_cast<T&>(value).Fields([&](const char* name, auto& member) {
            using Member = std::remove_cvref_t<decltype(member)>;
            if constexpr (Detail::IsOptional<Member>::value) {
                if (!member) return;
            }
            object[name] = ToJson<Member>(member);
        });
        return object;
    }
}

template <class T>
bool FromJson(const Json& json, T& value) {
    if constexpr (std::is_same_v<T, Json>) {
        value = json;
        return true;
    } else if constexpr (std::is_same_v<T, bool>) {
        std::int64_t number = 0;
        if (json.is_boolean()) value = json.template get<bool>();
        else if (json.is_string() && (json == "true" || json == "false")) value = json == "true";
        else if (NumberFromJson(json, number)) value = number != 0;
        else return false;
        return true;
    } else if constexpr (std::is_floating_point_v<T>) {
        double number = 0;
        if (!NumberFromJson(json, number)) return false;
        value = static_cast<T>(number);
        return true;
    } else if constexpr (std::is_enum_v<T> || std::is_integral_v<T>) {
        std::int64_t number = 0;
        if (!NumberFromJson(json, number)) return false;
        if constexpr (std::is_integral_v<T>) {
            if (!std::in_range<T>(number)) return false;
        }
        value = static_cast<T>(number);
        return true;
    } else if constexpr (std::is_same_v<T, std::string>) {
        return TextFromJson(json, value);
    } else if constexpr (Detail::IsOptional<T>::value) {
        if (json.is_null()) return true;
        typename T::value_type inner{};
        if (!FromJson(json, inner)) return false;
        value = std::move(inner);
        return true;
    } else if constexpr (Detail::IsVector<T>::value) {
        if (!json.is_array()) return false;
        T items;
        items.reserve(json.size());
        for (const Json& element : json) {
            typename T::value_type item{};
            if (FromJson(element, item)) items.push_back(std::move(item));
            else ReportUnreadable("array element", element);
        }
        value = std::move(items);
        return true;
    } else if constexpr (Detail::IsMap<T>::value) {
        if (!json.is_object()) return false;
        T items;
        for (const auto& [name, element] : json.items()) {
            typename T::key_type key{};
            typename T::mapped_type item{};
            if (FromJson(Json(name), key) && FromJson(element, item)) items.emplace(std::move(key), std::move(item));
            else ReportUnreadable(name.c_str(), element);
        }
        value = std::move(items);
        return true;
    } else {
        static_assert(IsRecord<T>, "a record needs a Fields member");
        if (!json.is_object()) return false;
        value.Fields([&](const char* name, auto& member) {
            const auto found = json.find(name);
            if (found == json.end() || found->is_null()) return;
            if (!FromJson(*found, member)) ReportUnreadable(name, *found);
        });
        return true;
    }
}

/// One line of JSON.
template <class T>
std::string WriteRecord(const T& record) {
    return CompactJson(ToJson(record));
}

/// False when the text is no JSON or not of the record's kind; the record then keeps its values.
template <class T>
bool ReadRecord(std::string_view text, T& record) {
    const std::optional<Json> json = ParseJson(text);
    return json && FromJson(*json, record);
}

} // namespace Engine
