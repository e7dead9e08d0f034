#pragma once
// The one line in which a player-made level travels: "0-3,7-101-5|2-5,9-0-0" is monster 101 of level 5 at (3, 7) and an
// obstacle at (5, 9). It comes from strangers, so game and server read it by the same rules.

#include <string>
#include <string_view>
#include <vector>

namespace Morvell::LevelText {

inline constexpr int LowestLevel = 1, HighestLevel = 100; ///< of a monster
inline constexpr int PublishGems = 100;

/// A unit on the board's grid of half cells: on an odd point, or a boss on the even one between its four cells.
struct Unit {
    bool IsObstacle = false;
    int X = 0, Y = 0;
    int Id = 0, Level = 0; ///< of a monster
    bool operator==(const Unit&) const = default;
};

struct Reading {
    std::vector<Unit> Units; ///< those that are known, fit the board and stand on free cells
    bool IsWhole = true;     ///< nothing had to be left out
};

Reading Read(std::string_view text);
std::string Write(const std::vector<Unit>& units);

/// So many plays of published levels are rewarded each day.
int RewardedPlaysADay();
/// The award for a level of another mage while `playsLeft` of the day's rewarded plays are left; 0 when there is none.
int AwardOfPlay(int playsLeft);

} // namespace Morvell::LevelText
