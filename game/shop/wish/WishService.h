#pragma once
// The wishing well. Each level hides nine rewards and one that the player has chosen; winning that one leads to the
// next level.

#include "game/app/framework/Singleton.h"
#include "game/app/items/ItemData.h"
#include "game/config/RowRef.h"
#include "game/net/records/EventRecords.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Morvell {

struct WishConfig;

class WishService : public Singleton<WishService> {
public:
    WishService();

    RowRef<WishConfig> CurWishConfig; ///< of the level that is shown; none while the well is closed

    // --- what the server says ---

    void SyncData(const WishInfo& wishInfo);
    void UpdateTaskData(int cfgId);
    /// Notes what a wish has won; true when it leads to another level.
    bool CheckWishInfo(int wishId, const ItemData_Web& awardItem, int wishLevel);
    void RefreshSelectedWishData(const ItemData_Web& awardItem);
    void WishInfoLevelUp();
    void AddWishCount();

    // --- the level ---

    bool CheckWishOpen() const { return GetWishCloseTime() > 0; }
    bool HaveHint() const { return CheckWishOpen(); }
    std::int64_t GetWishCloseTime() const; ///< seconds from now; below 0 when it has closed
    std::string OpenNeedTimeText() const; ///< until it opens again
    int GetCurLevel() const { return _info.wishLevel; }
    bool IsMaxWishLevel() const;
    int GetWishTotalCount() const { return _info.totalCount; }
    int GotWishItemCount() const { return static_cast<int>(_info.wishIds.size()); }
    /// What this pool gave at this level; none while it is hidden.
    const WishItemData* IsItemTake(int id) const;
    /// Every reward of the last level is won.
    bool IsEmptied() const;

    // --- the player's own choice ---

    const std::vector<ItemData>& GetCustomSelectItems() const { return _customSelectItem; }
    bool HaveSelectedCustomWish() const { return GetSelectedWishItem().has_value(); }
    int GetSelectWish() const { return _info.select; } ///< from 0; -1: none
    std::optional<ItemData> GetSelectedWishItem() const;
    /// From 1. After the level's first wish it changes nothing.
    void SetSelectWish(int index);

    // --- tasks, gifts, the preview ---

    /// The first that can be claimed, else the first that counts, else the last.
    const WishTask* GetFirstCompletedTaskBox() const;
    const std::vector<std::shared_ptr<WishGift>>& GetWishGifts() const { return WishGifts; }
    std::shared_ptr<WishGift> GetGift(int index) const;
    /// Has the order that was just paid delivered as this gift.
    static void DeliverGift(const std::shared_ptr<WishGift>& gift, std::function<void()> onDelivered = {});
    /// For each level its slots, that of the choice first.
    static std::vector<std::vector<GiftSelectSlotMeg>> GetAwardPools();

private:
    void CheckTask();
    void RefreshWishCacheData();

    WishInfo _info{.select = -1};
    std::vector<std::shared_ptr<WishGift>> WishGifts;
    std::vector<ItemData> _customSelectItem;
};

} // namespace Morvell
