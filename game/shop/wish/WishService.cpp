/*
 * Holds the state of the wishing well as the server gave it and carries it forward between syncs.
 * SyncData replaces all of it; after a wish, CheckWishInfo notes the win and tells whether the
 * level has changed, and WishInfoLevelUp then starts the new level with no wins and no choice.
 * CurWishConfig and the options to choose from are derived from that state by
 * RefreshWishCacheData, and are empty while the well is closed.
 */
#include "game/shop/wish/WishService.h"

#include "game/app/account/TimeHelper.h"
#include "game/app/framework/EventServices.h"
#include "game/config/ConfigService.h"
#include "game/config/Lotteries.h"
#include "game/config/rows/LotteryRows.h"
#include "game/net/records/SlotRecords.h"
#include "game/net/requests/PayRequests.h"

#include <algorithm>

namespace Morvell {

WishService::WishService() = default;

void WishService::SyncData(const WishInfo& wishInfo) {
    _info = wishInfo;
    WishGifts.clear();
    // Each sync makes new objects. Whoever still holds an older pack keeps it alive, but it is no
    // longer the one on offer.
    for (const WishGift& gift : wishInfo.wishGifts) WishGifts.push_back(std::make_shared<WishGift>(gift));
    CheckTask();
    RefreshWishCacheData();
}

void WishService::RefreshWishCacheData() {
    _customSelectItem.clear();
    CurWishConfig = CheckWishOpen() ? ConfigService::Get<WishConfig>(_info.wishLevel) : nullptr;
    if (!CurWishConfig) return;
    for (const std::string& option : WishRules::Options(CurWishConfig->WishPoolOpId))
        _customSelectItem.push_back(ResolveAward(option).ToItemData());
}

// An id that has already been won changes nothing, not even the level. Otherwise the new level is
// stored and compared with the old one: 2 to 3 gives true, 3 to 3 false. The old wins stay until
// WishInfoLevelUp.
bool WishService::CheckWishInfo(int wishId, const ItemData_Web& awardItem, int wishLevel) {
    if (IsItemTake(wishId)) return false;
    _info.wishIds.push_back({wishId, awardItem});
    return std::exchange(_info.wishLevel, wishLevel) != wishLevel;
}

// Replaces the chosen option in the cached list; HaveSelectedCustomWish has checked that the index
// lies within it.
void WishService::RefreshSelectedWishData(const ItemData_Web& awardItem) {
    if (HaveSelectedCustomWish()) _customSelectItem[_info.select] = awardItem.ToItemData();
}

void WishService::WishInfoLevelUp() {
    _info.wishIds.clear();
    _info.select = -1;
    // Loads the level that CheckWishInfo has stored, so it must run after that.
    RefreshWishCacheData();
}

std::int64_t WishService::GetWishCloseTime() const { return _info.wishEndTime - TimeHelper::ClientNowSeconds(); }
std::string WishService::OpenNeedTimeText() const {
    return TimeHelper::GetFutureTimeText(_info.wishNextTime, UITextTimeType::T0);
}
bool WishService::IsMaxWishLevel() const { return _info.wishLevel == WishRules::MaxLevel(); }

// The pointer leads into the list of wins and holds only until that list next changes.
const WishItemData* WishService::IsItemTake(int id) const {
    const auto won = std::ranges::find(_info.wishIds, id, &WishItemData::id);
    return won == _info.wishIds.end() ? nullptr : &*won;
}

// The player's choice counts on top of the pools: with nine pools, nine wins are not enough and
// the tenth empties the level.
bool WishService::IsEmptied() const { return CurWishConfig && _info.wishIds.size() > CurWishConfig->WishPoolId.size(); }

std::optional<ItemData> WishService::GetSelectedWishItem() const {
    if (_info.select < 0 || _info.select >= std::ssize(_customSelectItem)) return {};
    return _customSelectItem[_info.select];
}

// Index 1 is stored as 0, and index 0 as -1, which takes the choice back. An index beyond the
// options is ignored.
void WishService::SetSelectWish(int index) {
    if (_info.wishIds.empty() && index <= std::ssize(_customSelectItem)) _info.select = index - 1;
}

// --- tasks ---

void WishService::AddWishCount() {
    ++_info.totalCount;
    CheckTask();
}

// Only a counting task can become completed, so a claimed one is not offered again. A task with
// count 10 is completed when the total reaches 10.
void WishService::CheckTask() {
    for (WishTask& task : _info.wishTasks)
        if (task.state == WishTask::Counting && task.count <= _info.totalCount) task.state = WishTask::Completed;
}

void WishService::UpdateTaskData(int cfgId) {
    for (WishTask& task : _info.wishTasks)
        if (task.configId == cfgId) task.state = WishTask::Claimed;
}

const WishTask* WishService::GetFirstCompletedTaskBox() const {
    const std::vector<WishTask>& tasks = _info.wishTasks;
    // Two passes over the list, so that a completed task near the end comes before a counting one
    // at the front.
    for (const int state : {WishTask::Completed, WishTask::Counting})
        if (const auto task = std::ranges::find(tasks, state, &WishTask::state); task != tasks.end()) return &*task;
    return tasks.empty() ? nullptr : &tasks.back();
}

// --- gifts and the preview ---

std::shared_ptr<WishGift> WishService::GetGift(int index) const {
    return index >= 0 && index < std::ssize(WishGifts) ? WishGifts[index] : nullptr;
}

void WishService::DeliverGift(const std::shared_ptr<WishGift>& gift, std::function<void()> onDelivered) {
    ServerHelper::buyOperateGift(*gift, [id = gift->giftId, onDelivered](const auto&) {
        for (const auto& offered : Instance().WishGifts) // a new day may have replaced them meanwhile
            if (offered->giftId == id) offered->buyCount = std::max(0, offered->buyCount - 1);
        EventServices::Broadcast(CustomEventType::RefreshWishCoin);
        if (onDelivered) onDelivered();
    });
}

std::vector<std::vector<GiftSelectSlotMeg>> WishService::GetAwardPools() {
    std::vector<std::vector<GiftSelectSlotMeg>> levels;
    for (const WishConfig* level : ConfigService::GetAll<WishConfig>()) {
        std::vector<GiftSelectSlotMeg>& slots = levels.emplace_back();
        const auto add = [&](int pool) {
            // The size is read before the slot is added, so the choice gets number 0 and the pools
            // follow from 1 in the order of WishPoolId.
            slots.push_back({static_cast<int>(slots.size()), ResolveAwardLst(WishRules::Options(pool))});
        };
        add(level->WishPoolOpId);
        std::ranges::for_each(level->WishPoolId, add);
    }
    return levels;
}

} // namespace Morvell
