/*
 * Turns award, chapter and box rows of the design tables into lists of items and descriptions of
 * boxes. A lookup by a single row first asks its cache and otherwise builds the entry and stores
 * it, so later changes to a row do not show. Awards go through ParseAward, while both kinds of box
 * share LinesOf and differ in the callback that shows a group. Bad texts and missing required rows
 * throw before anything is stored; a missing award row is logged and gives null.
 */
#include "game/app/items/AwardServices.h"

#include "engine/base/Log.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/items/ItemServices.h"
#include "game/config/ConfigService.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/ItemRows.h"

#include <algorithm>

namespace Morvell {

namespace {

template <class Row> const Row& NeedRow(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    if (!row) throw Error(fmt::format("{} has no row {}", RowName<Row>(), id));
    return *row;
}

/// An empty number is 0 here; fewer than `count` numbers throw.
const ThingText& NeedParts(const ThingText& thing, int count, const std::string& text) {
    // The result is the very object passed in. A caller that passes a temporary must copy it or
    // finish with it in the same expression.
    if (thing.Parts < count || thing.Flaw == CellFlaw::NoNumber) throw Error("\"" + text + "\" names no thing");
    return thing;
}

template <class Row> BoxConfig TextsOf(const Row& row) {
    BoxConfig texts;
    texts.ManTitle = row.ManTitle, texts.Title = row.Title, texts.Name = row.Name;
    // Fewer than two values leave the defaults of BoxConfig in place; more than two are cut to the
    // first two.
    if (row.QualityUpValue.size() >= 2) std::copy_n(row.QualityUpValue.begin(), 2, texts.QualityUpValue.begin());
    return texts;
}

ItemData MemberOf(const std::string& text) {
    const ThingText member = ReadBoxThing(text);
    // This relies on the order of CellFlaw: Missing and whatever stands before it pass, later
    // flaws throw. The count of a member is set to 0.
    if (member.Flaw > CellFlaw::Missing) throw Error("\"" + text + "\" is no member of a group");
    return {member.Id, 0, member.Quality};
}

std::vector<ItemData> MembersOf(const std::vector<std::string>& group) {
    std::vector<ItemData> members;
    for (const std::string& text : group) members.push_back(MemberOf(text));
    return members;
}

std::vector<ItemData> SortedMembersOf(const std::vector<std::string>& group) {
    std::vector<ItemData> members = MembersOf(group);
    // SortItem compares in three ways, and below 0 means that `x` comes first. The stable sort
    // keeps members that tie in the order of the table.
    std::ranges::stable_sort(members, [](const auto& x, const auto& y) { return ItemServices::SortItem(x, y) < 0; });
    return members;
}

/// The lines of a box's chances. `show` fills in what stands for a group.
template <class GroupRow, class Box, class Show>
std::vector<ShopBoxQualityMeg> LinesOf(const Box& box, const std::vector<std::string> GroupRow::*members, Show show) {
    std::vector<ShopBoxQualityMeg> lines;
    for (std::size_t i = 0; i < box.QualityShowValue.size(); ++i) {
        // "12_3.5" means group 12 with the shown value 3.5. The id passes through a float too,
        // which holds whole numbers exactly only up to 16777216.
        const std::vector<float> values = StringHelper::ToFloatList(box.QualityShowValue[i], '_');
        if (values.size() < 2 || i >= box.QualityShowText.size())
            throw Error(fmt::format("chances of {} {}: line {} is incomplete", RowName<Box>(), box.Id, i));
        const auto& group = NeedRow<GroupRow>(static_cast<int>(values[0]));
        ShopBoxQualityMeg& line = lines.emplace_back();
        line.ShowValue = values[1];
        line.ContentText = box.QualityShowText[i];
        line.Awards = MembersOf(group.*members);
        line.BgIcon = group.KuangColour;
        // Called last, so the callback finds the common fields filled and may replace them. It
        // must not keep `line`, since the next emplace_back can move the elements.
        show(line, group, i);
    }
    return lines;
}

/// Shows a group of pets by its pet or item; the quality is that of the member at `position`.
void ShowPetGroup(ShopBoxQualityMeg& line, const ShopPetGroupConfig& group, std::size_t position) {
    // Exactly one of the two ways is taken: anything but a pet goes to ConfigItem, which may be
    // null, and Pet stays unset.
    if (ItemServices::GetGameItemType(group.ShowItem) != ItemType::Pet) {
        line.ConfigItem = ConfigService::Get<ItemConfig>(group.ShowItem);
        return;
    }
    if (group.PetGroup.empty()) throw Error(fmt::format("the pet group {} is empty", group.Id));
    // Lines beyond the last member use the last one: with three members, position 5 reads index 2.
    // The check for an empty group must come first, as size() - 1 would wrap around.
    const std::string& member = group.PetGroup[std::min(position, group.PetGroup.size() - 1)];
    line.Pet = {&NeedRow<PetConfig>(group.ShowItem), MemberOf(member).Quality};
}

} // namespace

BoxConfig::BoxConfig(const ShopBoxConfig& row) : BoxConfig(TextsOf(row)) {}
BoxConfig::BoxConfig(const ShopPetBoxConfig& row) : BoxConfig(TextsOf(row)) {}

AwardServices::AwardServices() = default;

// --- awards ---

const std::vector<ItemData>* AwardServices::GetAwardMeg(int AwardID) {
    // The pointer leads into the cache, which owns the list; callers must not delete it.
    if (const auto found = _allAwardMeg.find(AwardID); found != _allAwardMeg.end()) return &found->second;
    const auto* row = ConfigService::Get<AwardConfig>(AwardID);
    if (!row) {
        LogError("没有查询到奖励表:\nAwardID:{0}", AwardID);
        return nullptr;
    }
    std::vector<ItemData> items;
    ParseAward(items, row->GetItems, ':');
    return &_allAwardMeg.emplace(AwardID, std::move(items)).first->second;
}

std::vector<ItemData> AwardServices::GetAwardMeg(const std::vector<int>& AwardIDs) {
    std::vector<ItemData> all;
    // Unknown ids are skipped, and an id given twice adds its items twice.
    for (int id : AwardIDs)
        if (const std::vector<ItemData>* items = GetAwardMeg(id)) all.insert(all.end(), items->begin(), items->end());
    return all;
}

std::vector<ItemData> AwardServices::GetShownAward(int awardId) {
    std::vector<ItemData> things = GetAwardMeg(std::vector{awardId});
    // Only equal neighbours are merged: A, A, B, A becomes A, B, A. This works on a copy, so the
    // cached award keeps its repeats.
    const auto repeated = std::ranges::unique(things);
    things.erase(repeated.begin(), repeated.end());
    return things;
}

void AwardServices::ParseAward(std::vector<ItemData>& newData, const std::vector<std::string>& awards,
                               char single) const {
    for (const std::string& text : awards) {
        // One part is enough at first, because a chest or egg needs only its id; the full form is
        // asked for below.
        const ThingText thing = NeedParts(ReadThing(text, single), 1, text);
        const ItemType type = ItemServices::GetGameItemType(thing.Id);
        if (type == ItemType::WarSoul || type == ItemType::Skin) continue;
        // Only plain items must have an ItemConfig row; for other types the pointer stays null and
        // the text is taken as it stands.
        const ItemConfig* item = type == ItemType::Item ? &NeedRow<ItemConfig>(thing.Id) : nullptr;
        if (item && OpensWhenGiven(item->GameItemType)) {
            const auto& content = NeedRow<AwardConfig>(item->AwardId);
            const bool isChest = item->GameItemType == ItemKind::Chest;
            // Each piece of the content becomes an entry of its own, with the id of the container,
            // the count of the piece and quality -1. Two pieces give two entries; a count in the
            // award's own text is not used.
            for (const std::string& piece : isChest ? content.EquipRandom : content.PetRandom)
                newData.emplace_back(thing.Id, NeedParts(ReadChestThing(piece), 4, piece).Count, -1);
        } else {
            NeedParts(thing, 3, text);
            newData.emplace_back(thing.Id, thing.Count, thing.Quality);
        }
    }
}

const std::vector<ItemData>& AwardServices::GetAwardMeg_Chapter(const ChapterAwardsConfig& config) {
    if (const auto found = _allAwardMeg_Chapter.find(config.Id); found != _allAwardMeg_Chapter.end())
        return found->second;
    // Filled apart from the cache, so a text that throws leaves no half list behind. Unlike
    // ParseAward, this drops no types and opens no chests.
    std::vector<ItemData> items;
    for (const std::string& text : config.Rewards) {
        const ThingText reward = NeedParts(ReadReward(text), 3, text);
        items.emplace_back(reward.Id, reward.Count, reward.Quality);
    }
    return _allAwardMeg_Chapter.emplace(config.Id, std::move(items)).first->second;
}

// --- chests and eggs ---

const ShopBoxMeg& AwardServices::GetShopEquipBoxMeg(int shopBoxID) {
    if (const auto found = _allShopEquipBoxMeg.find(shopBoxID); found != _allShopEquipBoxMeg.end())
        return found->second;
    const auto& row = NeedRow<ShopBoxConfig>(shopBoxID);
    ShopBoxMeg box;
    box.ShopBoxConfig = BoxConfig(row);
    box.QualityMegs = LinesOf(row, &ShopEquipGroupConfig::EquiptGroup,
                              [](ShopBoxQualityMeg& line, const ShopEquipGroupConfig& group, std::size_t) {
                                  line.ConfigItem = ConfigService::Get<ItemConfig>(group.ShowItem);
                              });
    // 0 stands for no featured group; CanGetItem then stays empty.
    if (row.UpEquiptGroup != 0) {
        const auto& featured = NeedRow<ShopEquipGroupConfig>(row.UpEquiptGroup);
        box.CanGetItem = SortedMembersOf(featured.EquiptGroup);
        box.UpEquiptGroup = ConfigService::Get<ItemConfig>(featured.ShowItem);
    }
    return _allShopEquipBoxMeg.emplace(shopBoxID, std::move(box)).first->second;
}

const ShopBoxMeg& AwardServices::GetShopPetBoxMeg(int shopBoxID) {
    if (const auto found = _allShopPetBoxMeg.find(shopBoxID); found != _allShopPetBoxMeg.end()) return found->second;
    const auto& row = NeedRow<ShopPetBoxConfig>(shopBoxID);
    ShopBoxMeg box;
    box.ShopBoxConfig = BoxConfig(row);
    box.QualityMegs = LinesOf(row, &ShopPetGroupConfig::PetGroup, ShowPetGroup);
    if (row.UpPetGroup != 0) {
        const auto& featured = NeedRow<ShopPetGroupConfig>(row.UpPetGroup);
        box.CanGetItem = SortedMembersOf(featured.PetGroup);
        box.UpEquiptGroup = ConfigService::Get<ItemConfig>(featured.ShowItem);
        // The second of the two values belongs to the featured group.
        box.PetGroup.ShowValue = box.ShopBoxConfig.QualityUpValue[1];
        // Must run before the next line, which looks at Pet.Config to choose between the pet's
        // name and the row's text. Position 0 takes the quality of the first member.
        ShowPetGroup(box.PetGroup, featured, 0);
        box.PetGroup.ContentText = box.PetGroup.Pet.Config ? box.PetGroup.Pet.Config->Name : row.UpPetGroupText;
    }
    return _allShopPetBoxMeg.emplace(shopBoxID, std::move(box)).first->second;
}

} // namespace Morvell
