/*
 * Sorts things into kinds, bag tabs and list order, reads them from table texts, and passes gains
 * and payments on. The tabs are lists of ids that InitData fills from the item table; until it has
 * run, bag queries find nothing. Counts are not kept here: they are read from and added to
 * PlayerDataServices, while payments go to the server. Table texts pass through a reader for their
 * format and then NeedWhole, which throws on an incomplete one.
 */
#include "game/app/items/ItemServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/config/ConfigService.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/ItemRows.h"
#include "game/net/requests/PlayerRequests.h"

#include <algorithm>

namespace Morvell {

ItemServices::ItemServices() = default;

const std::map<Quality, ItemBG>& ItemServices::BGUrl() {
    // Built on the first call and shared from then on, so references into it stay valid.
    static const std::map<Quality, ItemBG> frames = {
        {Quality::Brown, {ItemBg, "", ""}},
        {Quality::Gray, {"ui://Public/hui", "", "ui://Public/huiquan"}},
        {Quality::Green, {"ui://Public/lv", "", "ui://Public/lvquan"}},
        {Quality::Blue, {"ui://Public/lan", "", "ui://Public/lanquan"}},
        {Quality::Purple, {"ui://Public/zi", "ui://Public/zixq", "ui://Public/ziquan"}},
        {Quality::Orange, {"ui://Public/jin", "ui://Public/jinxq", "ui://Public/jinquan"}},
        {Quality::Red, {"ui://Public/hong", "ui://Public/hongxq", "ui://Public/hongquan"}},
    };
    return frames;
}

ItemType ItemServices::GetGameItemType(int itemID) { return TypeOfThing(itemID); }

bool ItemServices::IsCarnivalItem(int itemID) {
    constexpr int first = 1010, last = 1021;
    return itemID >= first && itemID <= last;
}

int ItemServices::SortItem(const ItemData& x, const ItemData& y) {
    const bool isPlainX = x.Quality == -1, isPlainY = y.Quality == -1;
    if (isPlainX != isPlainY) return isPlainX ? -1 : 1;
    // For ids 5 and 9 this gives 1 - 0 = 1, so 9 comes first. Comparing instead of subtracting
    // cannot overflow. Equal ids give 0 even when their qualities differ.
    return (y.Id > x.Id) - (y.Id < x.Id);
}

// --- the bag ---

void ItemServices::InitData() {
    // Without this a second call would list each id twice in its tab.
    _gameItemTypes.clear();
    for (const ItemConfig* row : ConfigService::GetAll<ItemConfig>())
        _gameItemTypes[static_cast<ShowBagType>(row->ShowBagType)].push_back(row->Id);
}

const std::vector<int>* ItemServices::GetItemIdsByTypes(ShowBagType type) const {
    const auto found = _gameItemTypes.find(type);
    // Points into the map, so the next InitData makes it invalid.
    return found == _gameItemTypes.end() ? nullptr : &found->second;
}

void ItemServices::GetPlayerItem(std::vector<ItemData>& resultList,
                                 std::initializer_list<ShowBagType> gameItemTypes) const {
    for (ShowBagType type : gameItemTypes) {
        const std::vector<int>* ids = GetItemIdsByTypes(type);
        if (!ids) continue;
        // Bag items are plain ones, hence the quality -1; those with a count of zero are left out.
        for (int id : *ids)
            if (const int count = PlayerDataServices::Instance().GetItemNum(id); count >= 1)
                resultList.emplace_back(id, count, -1);
    }
}

// --- things written in tables ---

namespace {

ItemData NeedWhole(const ThingText& thing, const std::string& text) {
    if (!thing.IsWhole()) throw Error("\"" + text + "\" lacks a number of a thing");
    return {thing.Id, thing.Count, thing.Quality};
}

} // namespace

std::optional<ItemData> ItemServices::Resolve(const std::string& award) const {
    // The parts are counted first because ParseItem throws on a text that is not whole. A text
    // with enough parts can still throw here instead of giving none.
    if (ReadThing(award).Parts >= 3) return ParseItem(award, ':');
    LogError("物品字符串<{}>解析失败!请检查格式！", award);
    return std::nullopt;
}

std::vector<ItemData> ItemServices::ResolveAwards(const std::vector<std::string>& rewards) const {
    std::vector<ItemData> items;
    for (const std::string& reward : rewards)
        if (const auto item = Resolve(reward)) items.push_back(*item);
    return items;
}

void ItemServices::ParseReward(const std::vector<std::string>& itemList, std::vector<ItemData>& decomposeItem) const {
    // Stops at the first text that is not whole; the things before it have been appended by then.
    for (const std::string& text : itemList) decomposeItem.push_back(NeedWhole(ReadReward(text, '_'), text));
}

ItemData ItemServices::ParseItem(const std::string& itemStr, char split) const {
    return NeedWhole(ReadThing(itemStr, split), itemStr);
}

ItemData ItemServices::ParseConsume(const std::string& itemStr, char split) const {
    return NeedWhole(ReadPrice(itemStr, split), itemStr);
}

void ItemServices::ParseCost(const std::vector<std::string>& itemList, std::map<int, int>& decomposeCost) const {
    for (const std::string& text : itemList) {
        const ItemData cost = ParseConsume(text, ':');
        // emplace keeps the old entry and reports failure, so "7:10" and "7:5" throw instead of
        // adding up to 15. Ids that the map held before the call count as well.
        if (!decomposeCost.emplace(cost.Id, cost.Num).second) throw Error("a cost names an item twice: " + text);
    }
}

// --- receiving and paying ---

bool ItemServices::ReceiveReward(const ItemData& data) {
    if (data.Quality >= 0) return true;
    PlayerDataServices::Instance().AddItem(data.Id, data.Num);
    return false;
}

void ItemServices::GetRewards(const std::vector<std::string>& rewards) { GetRewards(ResolveAwards(rewards)); }

void ItemServices::GetRewards(const std::vector<ItemData>& rewards) {
    // The results are dropped: graded things in the list change nothing here.
    for (const ItemData& reward : rewards) ReceiveReward(reward);
}

void ItemServices::ConsumeResources(GoodsId id, int num, std::function<void()> complete) {
    ConsumeResources(static_cast<int>(id), num, std::move(complete));
}

void ItemServices::ConsumeResources(int configId, int num, std::function<void()> complete) {
    ServerHelper::consumeResources(configId, num, std::move(complete));
}

// --- gains that fly to the top bar ---

bool ItemServices::CanFlyItem(int itemID, int qu) const {
    // Even gold would stay put with a quality of 0; only -1 marks a plain item.
    if (qu != -1) return false;
    if (IsCarnivalItem(itemID)) return true;
    switch (static_cast<GoodsId>(itemID)) {
    case GoodsId::WarMakesExp:
    case GoodsId::Gold:
    case GoodsId::Gem:
    case GoodsId::Energy:
    case GoodsId::Glory:
    case GoodsId::TalentMat:
        return true;
    default:
        return false;
    }
}

bool ItemServices::CanUseRefreshEffect(GoodsId goodsId) const {
    return std::ranges::count(UseRefreshEffect, static_cast<int>(goodsId)) > 0;
}

} // namespace Morvell
