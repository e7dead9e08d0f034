#pragma once
// How the cells of the drop tables are read: by the battle that drops, and by the server that believes it or not.

#include <optional>
#include <string_view>

namespace Morvell {

/// What a drop list gives when its draw falls on no entry.
constexpr int UsualDropItem = 2000, UsualDropQuality = 0;

/// An entry of a drop list, "value:ratio".
struct DropEntry {
    int Value = 0;  ///< an item, or a quality
    int Weight = 0; ///< the ratio in ten-thousandths; -1 when it can't be read
};
DropEntry ReadDropEntry(std::string_view text);

/// How many a boss drops, "least_most".
struct DropRange {
    int Least = 0, Most = 0;
};
std::optional<DropRange> ReadDropRange(std::string_view text);

/// What a piece of equipment or a pet of this quality takes of a battle's Weight.
int DropWeightOf(int quality);

/// Pet food is counted and reported apart from other items.
bool IsPetDropItem(int itemId);

} // namespace Morvell
