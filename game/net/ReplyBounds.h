#pragma once
// No number of a server is believed unchecked. Each one in a reply is bounded here, once, by its type and its name, so
// that whoever takes it may add two of them, or subtract them, without a thought:
//
//     what the player has, and "...Count"   0 and more
//     "...Time", "...Seconds", "now"        up to LatestTime
//     "...Level", "...Grade"                up to 10,000, so that they may also be factors
//     ids of 64 bits                        as they are: nobody reckons with them
//     all others                            -1, which says "none" or "no limit", and more

#include "engine/base/Record.h"
#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <string_view>

namespace Morvell::ServerHelper {

/// The year 2200; later no clock of the game could count.
inline constexpr std::int64_t LatestTime = 7'258'118'400;

struct ConsumeResources_RecvData;

void BoundNumber(std::string_view name, int& number);
void BoundNumber(std::string_view name, std::int64_t& number);
void BoundNumber(std::string_view name, float& number);
void BoundNumber(std::string_view name, double& number);

template <class T> void BoundNumbers(T& value, std::string_view name = "") {
    if constexpr (requires { BoundNumber(name, value); }) {
        BoundNumber(name, value);
    } else if constexpr (Engine::Detail::IsOptional<T>::value) {
        if (value) BoundNumbers(*value, name);
    } else if constexpr (Engine::Detail::IsVector<T>::value) {
        for (auto&& element : value) BoundNumbers(element, name);
    } else if constexpr (Engine::Detail::IsMap<T>::value) {
        for (auto& entry : value) BoundNumbers(entry.second, name);
    } else if constexpr (Engine::IsRecord<T>) {
        constexpr bool isTotal = std::is_same_v<T, Item2> || std::is_same_v<T, ConsumeResources_RecvData>;
        value.Fields([](std::string_view member, auto& inner) {
            BoundNumbers(inner, isTotal && member == "count" ? "total" : member);
        });
    }
}

} // namespace Morvell::ServerHelper
