#pragma once
// How cells say what a day or a month gives: for the game that shows it and the server that gives it. None of what
// can't be read.

#include <optional>
#include <string_view>

namespace Morvell {

/// "39600_50400_15": energy that can be fetched between two seconds of each day.
struct EnergyGift {
    int Begin = 0, End = 0, Energy = 0;
};
std::optional<EnergyGift> ReadEnergyGift(std::string_view cell);

/// "0:3040:60": an award that may end a month of the sign-in, and its weight among the others.
struct MonthsEndAward {
    int AwardId = 0, Weight = 0;
};
std::optional<MonthsEndAward> ReadMonthsEndAward(std::string_view cell);

/// "3_4101": a box of the daily challenge, the level that opens it and what is in it.
struct ChallengeBox {
    int Level = 0, AwardId = 0;
};
std::optional<ChallengeBox> ReadChallengeBox(std::string_view cell);

} // namespace Morvell
