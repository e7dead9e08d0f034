/*
 * Reads the cells that describe drops, and answers questions about an item's weight by quality and
 * its kind.
 */
#include "game/config/DropTexts.h"

#include "engine/base/Text.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"

namespace Morvell {

DropEntry ReadDropEntry(std::string_view text) {
    const std::vector<std::string> parts = Engine::SplitText(text, ':');
    const auto value = parts.empty() ? std::nullopt : Engine::ToInteger(parts[0]);
    const auto ratio = parts.size() == 2 ? Engine::ToNumber(parts[1]) : std::nullopt;
    // The ratio is kept in ten-thousandths, cut toward zero: "5:0.25" gives 5 and 2500. A missing
    // or unreadable ratio gives -1, which keeps it apart from a real 0.
    return {static_cast<int>(value.value_or(0)), ratio ? static_cast<int>(static_cast<float>(*ratio) * 10000) : -1};
}

std::optional<DropRange> ReadDropRange(std::string_view text) {
    const std::vector<std::string> parts = Engine::SplitText(text, '_');
    if (parts.size() != 2) return std::nullopt;
    const auto least = Engine::ToInteger(parts[0]), most = Engine::ToInteger(parts[1]);
    if (!least || !most || *most < *least) return std::nullopt;
    return DropRange{static_cast<int>(*least), static_cast<int>(*most)};
}

int DropWeightOf(int quality) {
    constexpr int grayToPurple[] = {1, 3, 9, 27};
    // Quality 2 weighs 9; 4 or a negative one lies outside the array and weighs 0.
    return quality >= 0 && quality < std::ssize(grayToPurple) ? grayToPurple[quality] : 0;
}

bool IsPetDropItem(int itemId) {
    // TryGet, because Get throws when the table isn't registered; here that means false.
    const ItemConfig* item = ConfigService::TryGet<ItemConfig>(itemId);
    return item && item->GameItemType == ItemKind::PetFood;
}

} // namespace Morvell
