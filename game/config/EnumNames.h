#pragma once
// The names of an enum's values, for messages to people who fill in tables.

#include <map>
#include <string_view>
#include <utility>

namespace Morvell {

/// "RoundEnd"; empty for a number that has no name.
template <auto Value> consteval std::string_view NameOfValue() {
    std::string_view name = __PRETTY_FUNCTION__; // "... [with auto Value = Morvell::Moment::RoundEnd; ...]"
    name.remove_prefix(name.find("Value = ") + 8);
    name = name.substr(0, name.find_first_of(";]"));
    return name.starts_with('(') ? std::string_view() : name.substr(name.rfind(':') + 1);
}

/// All names of an enum that counts anew at each of these numbers, and no further than 59 from there.
template <class Enum, int... Starts> std::map<Enum, std::string_view> NamesOfValues() {
    std::map<Enum, std::string_view> names;
    const auto add = [&]<int Start, int... Steps>(std::integral_constant<int, Start>,
                                                  std::integer_sequence<int, Steps...>) {
        (names.emplace(static_cast<Enum>(Start + Steps), NameOfValue<static_cast<Enum>(Start + Steps)>()), ...);
    };
    (add(std::integral_constant<int, Starts>(), std::make_integer_sequence<int, 60>()), ...);
    std::erase_if(names, [](const auto& entry) { return entry.second.empty(); });
    return names;
}

} // namespace Morvell
