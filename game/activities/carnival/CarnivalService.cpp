/*
 * Holds the running carnival's data and keeps its shop goods and gift counts in step with the
 * server. SyncData rebuilds everything, while the UpdateShopInfo overloads refresh goods through
 * CarnivalItemInfo::SyncData, which reads price and limit from the config and derives the State.
 * That State is a snapshot: after the player's currency changes, UpdateShopInfo without arguments
 * must run before the recharge hint and the shop rows are right.
 */
#include "game/activities/carnival/CarnivalService.h"

#include "engine/base/Log.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/OfferRows.h"

#include <algorithm>

namespace Morvell {

void CarnivalItemInfo::SyncData(int leftNum) {
    LeftCount = leftNum;
    if (const CarnivalShopConfig* row = ConfigService::Get<CarnivalShopConfig>(shopId)) {
        LimitedCount = row->limitedNum;
        AwardID = row->AwardId;
        FunId = row->FunctionId;
        const ThingText price = ReadPrice(row->Price);
        ItemID = price.Id, NeedNum = price.Count;
    }
    // Stock is tested before the price, so a good that has run out is SoldOut even when it is also
    // too dear.
    State = LeftCount < 1 ? Stock::SoldOut : Player().GetItemNum(ItemID) < NeedNum ? Stock::TooDear : Stock::CanBuy;
}

int CarnivalItemInfo::GetMaxRechargeNum() const {
    // With 5 left, 70 of the currency and a price of 20 this is 3. A price of 0 or less gives 0
    // and avoids the division.
    return NeedNum <= 0 ? 0 : std::min(LeftCount, Player().GetItemNum(ItemID) / NeedNum);
}

CarnivalService::CarnivalService() = default;

void CarnivalService::SyncData(const CarnivalLoginData& data) {
    CarnConfig = data.carnivalId == 0 ? nullptr : ConfigService::Get<CarnivalConfig>(data.carnivalId);
    CarnivalInfo = CarnConfig ? data : CarnivalLoginData(); // one that this version does not know cannot be shown
    ItemInfoLst.clear();
    giftItemsDic.clear();
    // Passes a copy, because UpdateShopInfo assigns its argument to the very field this list comes
    // from.
    UpdateShopInfo(std::vector(CarnivalInfo.carnivalShopItems));
    for (const CarnivalShopData& gift : CarnivalInfo.carnivalGiftItems) UpdateGiftInfo(gift.configId, gift.leftCount);
}

bool CarnivalService::IsTaskEnd() const {
    return !IsOpen() || CarnivalInfo.carnivalTaskEndTime < TimeHelper::ClientNowSeconds();
}

Task_WebInfo CarnivalService::DailyLoginInfo() const {
    return {static_cast<int>(TaskType::DailyLogin), 0, CarnivalInfo.carnivalLogDay};
}

const CarnivalItemInfo* CarnivalService::GetShopItemInfo(int shopId) const {
    const auto found = std::ranges::find(ItemInfoLst, shopId, &CarnivalItemInfo::shopId);
    if (found != ItemInfoLst.end()) return &*found;
    LogError("兑换商店不存在ID：{}", shopId);
    return nullptr;
}

void CarnivalService::UpdateShopInfo(const std::vector<CarnivalShopData>& shopItems) {
    CarnivalInfo.carnivalShopItems = shopItems;
    for (const CarnivalShopData& stock : shopItems) {
        auto good = std::ranges::find(ItemInfoLst, stock.configId, &CarnivalItemInfo::shopId);
        // The iterator is taken from insert, since the vector may move its goods when it grows.
        if (good == ItemInfoLst.end()) good = ItemInfoLst.insert(good, {.shopId = stock.configId});
        good->SyncData(stock.leftCount);
    }
}

void CarnivalService::UpdateShopInfo() {
    for (CarnivalItemInfo& good : ItemInfoLst) good.SyncData(good.LeftCount);
}

int CarnivalService::GetGiftLeftCount(int giftId) const {
    // A count from the server wins, even 0; without one the gift still has all the purchases of
    // its row.
    if (const auto known = giftItemsDic.find(giftId); known != giftItemsDic.end()) return known->second;
    const PopGiftConfig* row = ConfigService::Get<PopGiftConfig>(giftId);
    return row ? row->PayTime : 0;
}

bool CarnivalService::CheckCarnivalTaskTip() const { return TaskService::Instance().CheckRedTip(TaskGroup::Carnival); }

bool CarnivalService::CheckCarnivalRechargeTip() const {
    return std::ranges::count(ItemInfoLst, CarnivalItemInfo::Stock::CanBuy, &CarnivalItemInfo::State) > 0;
}

} // namespace Morvell
