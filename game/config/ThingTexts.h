#pragma once
// How the cells of all tables name things, prices, monsters and attributes: for the game that shows them and the server
// that gives them. A number that is missing or can't be read is 0; what else that costs is up to whoever asks:
//
//     const ThingText price = ReadPrice(row.Price);
//     if (!price.IsWhole()) throw ...

#include <optional>
#include <string_view>
#include <utility>

namespace Morvell {

/// What is wrong with a cell, the worst last: too few parts, an empty one, one that is no whole number.
enum class CellFlaw { None, Missing, Empty, NoNumber };

struct ThingText {
    int Id = 0, Count = 0;
    int Quality = -1; ///< -1: without quality, as every price
    int Weight = 0;   ///< its chance among the other things of a chest
    int Parts = 0;    ///< how many the cell has; more than it needs are not read
    CellFlaw Flaw = CellFlaw::None;

    bool IsWhole() const { return Flaw == CellFlaw::None; }
};

/// "1001:-1:50": thing, quality, count. So most cells name what they give.
ThingText ReadThing(std::string_view cell, char separator = ':');
/// "1001:50:-1": thing, count, quality
ThingText ReadReward(std::string_view cell, char separator = ':');
/// "1000:300": thing, count
ThingText ReadPrice(std::string_view cell, char separator = ':');
/// "5003_2": thing, quality. The shop's boxes hold these.
ThingText ReadBoxThing(std::string_view cell);
/// "5003:2:50:1": thing, quality, weight, count. Chests and eggs hold these.
ThingText ReadChestThing(std::string_view cell);

/// "101:3,5": a monster and where it stands, or the least and the most that come.
struct PlacementText {
    std::optional<int> Monster; ///< none, too, when nothing follows it
    std::optional<std::pair<int, int>> Numbers;
};
PlacementText ReadPlacement(std::string_view cell);

/// "10100:500": an attribute and by how much it changes. Throws where a cell says anything else.
struct AttributeText {
    int Id = 0, Value = 0;
};
AttributeText ReadAttribute(std::string_view cell);

} // namespace Morvell
