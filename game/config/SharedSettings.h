#pragma once
// Single settings (rows of Dictconfig). Those which the game shows and the server goes by have their names here.

#include <string>

namespace Morvell {

/// Empty when there is no such row.
std::string SettingText(int row);
/// `usual` when the row is missing, 0 or no number.
int SettingNumber(int row, int usual = 0);

struct SharedSetting {
    int Row, Usual = 0;
    int Number() const { return SettingNumber(Row, Usual); }
};

namespace SharedSettings {
inline constexpr SharedSetting MostEnergy{1, 30};
inline constexpr SharedSetting EnergyInterval{3, 480};     ///< seconds until the next point
inline constexpr SharedSetting MostHoursOfEarnings{5, 12}; ///< while the player is away
inline constexpr SharedSetting MinutesOfQuickEarnings{11, 120};
inline constexpr SharedSetting NewTowerGoodsPrice{24};     ///< gems

inline constexpr int QuickEarningPrices = 10; ///< gems for the day's first, second, ... one: "0,30,60"
} // namespace SharedSettings

} // namespace Morvell
