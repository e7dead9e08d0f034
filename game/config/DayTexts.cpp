/*
 * Turns cells of separated numbers into small structs; the readers share ReadNumbers, which gives
 * exactly the count asked for or nothing, so they can index its array unchecked.
 */
#include "game/config/DayTexts.h"

#include "engine/base/Text.h"

#include <array>
#include <utility>

namespace Morvell {

namespace {
template <std::size_t Count>
std::optional<std::array<int, Count>> ReadNumbers(std::string_view cell, char separator) {
    const std::vector<std::string> parts = Engine::SplitText(cell, separator);
    if (parts.size() != Count) return {};
    std::array<int, Count> numbers{};
    for (std::size_t i = 0; i < Count; ++i) {
        const std::optional<long long> number = Engine::ToInteger(parts[i]);
        // Checked before the cast: 3000000000 fits a long long but not a usual 32-bit int, so it
        // voids the whole cell.
        if (!number || !std::in_range<int>(*number)) return {};
        numbers[i] = static_cast<int>(*number);
    }
    return numbers;
}
} // namespace

std::optional<EnergyGift> ReadEnergyGift(std::string_view cell) {
    const auto numbers = ReadNumbers<3>(cell, '_');
    if (!numbers) return {};
    return EnergyGift{(*numbers)[0], (*numbers)[1], (*numbers)[2]};
}

std::optional<MonthsEndAward> ReadMonthsEndAward(std::string_view cell) {
    const auto numbers = ReadNumbers<3>(cell, ':');
    if (!numbers) return {};
    // The first number must be readable but is dropped: "0:3040:60" gives award 3040 with weight
    // 60.
    return MonthsEndAward{(*numbers)[1], (*numbers)[2]};
}

std::optional<ChallengeBox> ReadChallengeBox(std::string_view cell) {
    const auto numbers = ReadNumbers<2>(cell, '_');
    if (!numbers) return {};
    return ChallengeBox{(*numbers)[0], (*numbers)[1]};
}

} // namespace Morvell
