#pragma once
// The shop of the recycling window.

#include "game/net/records/ItemRecords.h"

#include <vector>

namespace Morvell {

/// `count`: how often it can still be bought; `limitedType` 3: without limit.
struct RecycleShopInfo {
    int configId = 0;
    int sort = 0;
    int count = 0;
    int awardId = 0;
    int name = 0;
    int limitedType = 0;
    ItemData_Web price;
    template <class F> void Fields(F&& f) {
        f("configId", configId), f("sort", sort), f("count", count), f("awardId", awardId), f("name", name),
            f("limitedType", limitedType), f("price", price);
    }
};

} // namespace Morvell

namespace Morvell::ServerHelper {

struct RecycleShop_Recv {
    std::vector<RecycleShopInfo> shops;
    template <class F> void Fields(F&& f) { f("shops", shops); }
};

struct RecycleExchange_Send : Account_SendData {
    int configId = 0;
    int count = 0;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("configId", configId), f("count", count); }
};

struct RecycleExchange_Recv : OnlyAward_RecvData {
    int count = 0;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("count", count); }
};

} // namespace Morvell::ServerHelper
