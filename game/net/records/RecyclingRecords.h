/*
 * Pieces and pets are handed in by id for an award, and the shop's rows are fetched and then
 * bought from by `configId`. RecycleShopInfo decides for itself whether its row is still open; the
 * other records only carry data.
 */
#pragma once
// Recycling and its shop.

#include "game/net/records/ItemRecords.h"

#include <vector>

namespace Morvell {

/// `count`: how often it can still be bought.
struct RecycleShopInfo {
    static constexpr int Counted = 2, WithoutLimit = 3; ///< kinds of limits; of the first the window tells what is left
    // CanBuy does not look at this cap; it answers only whether at least one can be bought.
    static constexpr int MostAtOnce = 999;

    int configId = 0;
    int sort = 0;
    int count = 0;
    int awardId = 0;
    int name = 0;
    int limitedType = 0;
    ItemData_Web price;

    int cost() const { return price.count; }
    // The limit's kind comes first because `count` has no say without a limit: kind 3 with count 0
    // gives true, kind 2 with count 0 gives false. Any other kind is treated as counted. Whether
    // the player can pay is not asked.
    bool CanBuy() const { return limitedType == WithoutLimit || count > 0; }
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("sort", sort), f("count", count), f("awardId", awardId), f("name", name),
            f("limitedType", limitedType), f("price", price);
    }
};

} // namespace Morvell

namespace Morvell::ServerHelper {

struct Recycle_Send : Account_SendData {
    std::vector<std::int64_t> entityIds; ///< of pieces and pets
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("entityIds", entityIds); }
};

struct Recycle_Recv : OnlyAward_RecvData {
    std::vector<std::int64_t> ids;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("ids", ids); }
};

using RecycleShop_Send = Account_SendData;

struct RecycleShop_Recv {
    std::vector<RecycleShopInfo> shops;
    template <class F> void Fields(F&& f) { f("shops", shops); }
};

struct RecycleExchange_Send : Account_SendData {
    int configId = 0;
    int count = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId), f("count", count); }
};

// Does not repeat `configId`, so the caller must remember which row it asked for.
struct RecycleExchange_Recv : OnlyAward_RecvData {
    int count = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("count", count); }
};

} // namespace Morvell::ServerHelper
