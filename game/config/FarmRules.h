#pragma once
// What the game and the server both know of the farm.

namespace Morvell::FarmRules {

// Rows of Dictconfig.
inline constexpr int WaterPrices = 45; ///< gems for the day's first, second, ... watering; the last one repeats
inline constexpr int WateringsADay = 53;
inline constexpr int WaterHours = 54; ///< that a watering saves

inline constexpr int SecondsOfHour = 3600;

} // namespace Morvell::FarmRules
