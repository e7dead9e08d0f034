#pragma once
// The carnival that runs: for a time its tasks pay a currency of its own, which its shop takes a little longer; beside
// them it sells gifts. The server sends its times and what is left to buy.

#include "game/app/framework/Singleton.h"
#include "game/config/RowRef.h"
#include "game/net/records/EventRecords.h"

#include <map>
#include <vector>

namespace Morvell {

struct CarnivalConfig;

/// A good of the shop.
struct CarnivalItemInfo {
    enum class Stock { CanBuy, TooDear, SoldOut };

    int shopId = 0;
    Stock State = Stock::SoldOut;
    int ItemID = 0, NeedNum = 0; ///< the price of one
    int LeftCount = 0, LimitedCount = 0;
    int AwardID = 0;
    int FunId = 0; ///< its place in the list

    void SyncData(int leftNum);
    /// How many are left and can be paid.
    int GetMaxRechargeNum() const;
};

class CarnivalService : public Singleton<CarnivalService> {
public:
    CarnivalService();

    CarnivalLoginData CarnivalInfo;
    RowRef<CarnivalConfig> CarnConfig; ///< none while no carnival runs
    std::vector<CarnivalItemInfo> ItemInfoLst;

    void SyncData(const CarnivalLoginData& data);
    int GetCarnivalID() const { return CarnivalInfo.carnivalId; }
    bool IsOpen() const { return GetCarnivalID() != 0; }
    bool IsCarnivalGiftOpen() const { return IsOpen(); }
    bool IsTaskEnd() const;
    /// On how many of its days the player has come.
    Task_WebInfo DailyLoginInfo() const;

    /// None, logged, when the shop has no such good.
    const CarnivalItemInfo* GetShopItemInfo(int shopId) const;
    void UpdateShopInfo(const std::vector<CarnivalShopData>& shopItems);
    /// The player's currency has changed.
    void UpdateShopInfo();
    int GetGiftLeftCount(int giftId) const;
    void UpdateGiftInfo(int giftId, int leftCount) { giftItemsDic[giftId] = leftCount; }

    bool CheckCarnivalRedTip() const { return CheckCarnivalTaskTip() || CheckCarnivalRechargeTip(); }
    bool CheckCarnivalTaskTip() const;
    bool CheckCarnivalRechargeTip() const;

private:
    std::map<int, int> giftItemsDic; ///< purchases left
};

} // namespace Morvell
