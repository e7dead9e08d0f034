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
//
// What works on documents is compiled once, in Record.cpp: records are many, and each source file with them has only to
// name their members. Whoever handles a Json himself includes Json.h as well.

#include "engine/base/JsonFwd.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

template <class T>
concept IsRecord = requires(T& record) { record.Fields([](const char*, auto&) {}); };

/// Logs a member that could not be read.
void ReportUnreadable(const char* member, const Json& json);

bool IsNull(const Json& json);
bool TextFromJson(const Json& json, std::string& text);
bool NumberFromJson(const Json& json, std::int64_t& number);
bool NumberFromJson(const Json& json, double& number);

template <class T>
void WriteJson(const T& value, Json& json);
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

void SetJson(Json& json, bool value);
void SetJson(Json& json, std::int64_t value);
void SetJson(Json& json, std::uint64_t value);
void SetJson(Json& json, double value);
void SetJson(Json& json, float value);
void SetJson(Json& json, const std::string& value);
void SetJson(Json& json, const Json& value);
void StartArray(Json& json, std::size_t size);
Json& AddElement(Json& array);
void StartObject(Json& json, std::size_t size = 0);
Json& AddMember(Json& object, std::string name);
/// The same for a name that may be there already.
Json& MemberOf(Json& object, const char* name);

bool FlagFromJson(const Json& json, bool& flag);
bool IsArray(const Json& json);
bool IsObject(const Json& json);
std::size_t CountOf(const Json& json);
const Json& ElementAt(const Json& array, std::size_t index);
const std::string& NameAt(const Json& object, std::size_t index);
const Json& MemberAt(const Json& object, std::size_t index);
/// None when it is missing or null.
const Json* FindMember(const Json& object, const char* name);
bool KeyFromText(const std::string& text, std::int64_t& key);

std::string WriteDocument(void (*write)(const void* record, Json& json), const void* record);
bool ReadDocument(std::string_view text, bool (*read)(const Json& json, void* record), void* record);
} // namespace Detail

template <class T>
void WriteJson(const T& value, Json& json) {
    if constexpr (std::is_same_v<T, Json> || std::is_same_v<T, bool> || std::is_same_v<T, std::string> ||
                  std::is_floating_point_v<T>) {
        Detail::SetJson(json, value);
    } else if constexpr (std::is_enum_v<T>) {
        Detail::SetJson(json, static_cast<std::int64_t>(value));
    } else if constexpr (std::is_integral_v<T>) {
        Detail::SetJson(json, static_cast<std::conditional_t<std::is_signed_v<T>, std::int64_t, std::uint64_t>>(value));
    } else if constexpr (Detail::IsOptional<T>::value) {
        if (value) WriteJson(*value, json);
    } else if constexpr (Detail::IsVector<T>::value) {
        Detail::StartArray(json, value.size());
        for (const typename T::value_type& item : value) WriteJson(item, Detail::AddElement(json));
    } else if constexpr (Detail::IsMap<T>::value) {
        Detail::StartObject(json, value.size());
        for (const auto& [key, item] : value) WriteJson(item, Detail::AddMember(json, Detail::KeyText(key)));
    } else {
        static_assert(IsRecord<T>, "a record needs a Fields member");
        Detail::StartObject(json);
        const_cast<T&>(value).Fields([&](const char* name, auto& member) {
            if constexpr (Detail::IsOptional<std::remove_cvref_t<decltype(member)>>::value) {
                if (!member) return;
            }
            WriteJson(member, Detail::MemberOf(json, name));
        });
    }
}

/// The same as a value of its own. For source files that include Json.h.
template <class T, class Document = Json>
Document ToJson(const T& value) {
    Document json;
    WriteJson(value, json);
    return json;
}

template <class T>
bool FromJson(const Json& json, T& value) {
    if constexpr (std::is_same_v<T, Json>) {
        Detail::SetJson(value, json);
        return true;
    } else if constexpr (std::is_same_v<T, bool>) {
        return Detail::FlagFromJson(json, value);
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
        if (IsNull(json)) return true;
        typename T::value_type inner{};
        if (!FromJson(json, inner)) return false;
        value = std::move(inner);
        return true;
    } else if constexpr (Detail::IsVector<T>::value) {
        if (!Detail::IsArray(json)) return false;
        const std::size_t count = Detail::CountOf(json);
        T items;
        items.reserve(count);
        for (std::size_t i = 0; i < count; ++i) {
            const Json& element = Detail::ElementAt(json, i);
            typename T::value_type item{};
            if (FromJson(element, item)) items.push_back(std::move(item));
            else ReportUnreadable("array element", element);
        }
        value = std::move(items);
        return true;
    } else if constexpr (Detail::IsMap<T>::value) {
        if (!Detail::IsObject(json)) return false;
        using Key = typename T::key_type;
        T items;
        for (std::size_t i = 0, count = Detail::CountOf(json); i < count; ++i) {
            const std::string& name = Detail::NameAt(json, i);
            const Json& element = Detail::MemberAt(json, i);
            Key key{};
            bool isReadable = true;
            if constexpr (std::is_same_v<Key, std::string>) {
                key = name;
            } else {
                std::int64_t number = 0;
                isReadable = Detail::KeyFromText(name, number);
                if constexpr (std::is_integral_v<Key>) isReadable = isReadable && std::in_range<Key>(number);
                key = static_cast<Key>(number);
            }
            typename T::mapped_type item{};
            if (isReadable && FromJson(element, item)) items.emplace(std::move(key), std::move(item));
            else ReportUnreadable(name.c_str(), element);
        }
        value = std::move(items);
        return true;
    } else {
        static_assert(IsRecord<T>, "a record needs a Fields member");
        if (!Detail::IsObject(json)) return false;
        value.Fields([&](const char* name, auto& member) {
            const Json* found = Detail::FindMember(json, name);
            if (found && !FromJson(*found, member)) ReportUnreadable(name, *found);
        });
        return true;
    }
}

/// One line of JSON.
template <class T>
std::string WriteRecord(const T& record) {
    return Detail::WriteDocument([](const void* from, Json& json) { WriteJson(*static_cast<const T*>(from), json); },
                                 &record);
}

/// False when the text is no JSON or not of the record's kind; the record then keeps its values.
template <class T>
bool ReadRecord(std::string_view text, T& record) {
    return Detail::ReadDocument(
        text, [](const Json& json, void* to) { return FromJson(json, *static_cast<T*>(to)); }, &record);
}

} // namespace Engine
