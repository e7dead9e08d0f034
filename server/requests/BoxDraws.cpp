/*
 * Draws one thing from a shop box in two steps: first a group by the box's odds, then a member of
 * that group. Pets and equipment have their own tables but share both steps. The caller's BoxLuck
 * is changed by the draw and has to be kept until the next one, or the guarantees never come due.
 */
#include "server/requests/BoxDraws.h"

#include "game/config/ShopRules.h"
#include "game/config/ThingTexts.h"
#include "game/config/WarSoulRules.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/ShopRows.h"

#include <algorithm>

namespace Morvell::Server {

namespace {
int DrawBoxGroup(const BoxRow& box, int smallGroup, int bigGroup, BoxLuck& luck) {
    std::vector<WarSoulRules::Odds> lines;
    for (const std::string& entry : box.QualityShowValue) lines.push_back(WarSoulRules::ReadOdds(entry));
    // Draw returns a reference into lines, so the difference of pointers is the line's index.
    auto drawn = &Draw(lines, [](const auto& line) { return line.PerCent; }) - lines.data();
    const auto rankOf = [&](int group) {
        return std::ranges::find(lines, group, &WarSoulRules::Odds::Group) - lines.begin();
    };
    // A group that is not in the list gets the index behind the last line, which no draw reaches,
    // so its counter stays as it is.
    const auto small = rankOf(smallGroup), big = rankOf(bigGroup), none = std::ssize(lines);
    // The counter grows before the test: with a guarantee of 10, nine misses make the tenth draw
    // certain. The maximum keeps a better draw.
    if (small != none && ++luck.SinceSmall >= box.Guarantees) drawn = std::max(drawn, small);
    if (big != none && ++luck.SinceBig >= box.BigGuarantees) drawn = std::max(drawn, big);
    if (drawn >= small) luck.SinceSmall = 0;
    if (drawn >= big) luck.SinceBig = 0;
    return lines[drawn].Group;
}

Amount DrawBoxMember(const std::vector<std::string>& members, const std::vector<int>& wishes) {
    constexpr int wishedWeight = 3;
    const auto weight = [&](const std::string& member) {
        // One wished member among four has 3 of 6 parts, so half the chance.
        return std::ranges::count(wishes, ReadBoxThing(member).Id) ? wishedWeight : 1;
    };
    const ThingText drawn = ReadBoxThing(Draw(members, weight));
    if (drawn.Parts < 2) throw Refusal(Code::Failed, "a box holds a thing without quality");
    return {drawn.Id, 1, drawn.Quality};
}
} // namespace

Amount DrawFromBox(const ShopItemConfig& good, BoxLuck& luck, const std::vector<int>& wishes) {
    if (ShopRules::BoxTypeOf(good.ShopModelType) == ShopBoxType::PetBox) {
        const auto& egg = RowOf<ShopPetBoxConfig>(good.ShopBoxID);
        const int group = DrawBoxGroup(egg, egg.GuaranteesPetGroup, egg.BigGuaranteesPetGroup, luck);
        return DrawBoxMember(RowOf<ShopPetGroupConfig>(group).PetGroup, wishes);
    }
    const auto& chest = RowOf<ShopBoxConfig>(good.ShopBoxID);
    const int group = DrawBoxGroup(chest, chest.GuaranteesEquipGroup, chest.BigGuaranteesEquipGroup, luck);
    return DrawBoxMember(RowOf<ShopEquipGroupConfig>(group).EquiptGroup, wishes);
}

} // namespace Morvell::Server
