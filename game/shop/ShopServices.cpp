/*
 * Keeps the server's account of the shop and works out from it what a page sells, what can still
 * be bought and what it costs. The queries join server records with config rows by id, so a page's
 * goods are pointers to config rows. Buying here only sends a request or starts a payment or an
 * advert; purchase and draw records change through BuyBack, SetBoxMeg and the Sync methods. Wishes
 * differ: they are stored first and then sent.
 */
#include "game/shop/ShopServices.h"

#include "engine/base/Log.h"
#include "game/activities/tasks/TaskService.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BoxRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/ShopRequests.h"
#include "game/shop/store/ShopModelShowItemBase.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
// Gives null when no record has the id. The pointer leads into the container, so don't keep it
// past a change to that container.
template <class Records> auto* ShopRecordOf(Records& records, int configId) {
    const auto found = std::ranges::find_if(records, [&](const auto& record) { return record.configId == configId; });
    return found == records.end() ? nullptr : &*found;
}

// For rows the shop cannot do without: a missing one throws, whereas a null from
// ConfigService::Get is handled by its caller.
template <class Row> const Row& NeedShopRow(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    if (!row) throw Error(fmt::format("{} has no row {}", RowName<Row>(), id));
    return *row;
}
} // namespace

ShopServices::ShopServices() = default;

// --- what the server says ---

void ShopServices::ClearData() {
    // The login's sync adds to buyShopItems instead of replacing it, so purchases from an earlier
    // login would survive without this.
    buyShopItems.clear();
    buyGiftDaily.clear();
}

void ShopServices::SyncWeb_ShopData(const ShopWebData& data, bool login) {
    // Lasting purchases are read only at login; between logins they enter the set through BuyBack.
    if (login)
        for (const auto* bought : {&data.buyChapterShopItems, &data.buyNewbieShopItems, &data.buyDiamondShopItems})
            buyShopItems.insert(bought->begin(), bought->end());
    // A new day may bring the next chest, and new draws of those that are limited.
    if (login || !data.activityShopGift.empty()) _timedBoxes[ShopModelType::BoxTime] = data.activityShopGift;
    if (login || !data.boxInfoS.empty()) boxGeneralMeg = data.boxInfoS;
    // Unlike the two lists above, both pet lists are replaced on every sync, so an empty one takes
    // its boxes away.
    _timedBoxes[ShopModelType::Pet_Egg] = data.activityShopPetLoopBox;
    _timedBoxes[ShopModelType::Pet_Restrict] = data.activityShopPetBox;
    shopAdDatas = data.shopAdInfos;
    // The old daily ids leave the set before the new ones enter. With 5 and 6 held and only 6
    // sent, HaveBuyRecord turns false for 5 and stays true for 6.
    for (const int id : std::exchange(buyGiftDaily, data.buyDayShopItems)) buyShopItems.erase(id);
    buyShopItems.insert(buyGiftDaily.begin(), buyGiftDaily.end());
    dailyshopMeg_Webs = data.dailyshop;
}

void ShopServices::SyncWeb_AdData(const ShopAdData& record) {
    std::erase_if(shopAdDatas, [&](const ShopAdData& old) { return old.configId == record.configId; });
    shopAdDatas.push_back(record);
}

void ShopServices::BuyBack(int shopItemID) {
    const auto* good = ConfigService::Get<ShopItemConfig>(shopItemID);
    // An id without a config row is dropped before the task counts it.
    if (!good) return;
    TaskService::Instance().AddTaskValue(TaskType::BuyGoods, 0, 1);
    buyShopItems.insert(shopItemID);
    // Noted here too, so that the next sync takes it out of buyShopItems unless the server lists
    // it again.
    if (good->ShopModelType == ShopModelType::GiftDaily) buyGiftDaily.push_back(shopItemID);
    if (auto* daily = ShopRecordOf(dailyshopMeg_Webs, shopItemID)) daily->state = true;
}

void ShopServices::SetBoxMeg(const ShopItemConfig& good, int boxBdCount, int minBdCount, int useCount) {
    // The key is ShopBoxID, not the good's own id, so goods with the same box share one record.
    // The two guarantee counts are overwritten, but the draws add up: 3 used and 10 more make 13.
    BoxMeg_Web* box = ShopRecordOf(boxGeneralMeg, good.ShopBoxID);
    if (!box) box = &boxGeneralMeg.emplace_back();
    *box = {good.ShopBoxID, boxBdCount, minBdCount, box->useCount + useCount};
}

// --- pages and goods ---

const ShopModelConfig& ShopServices::GetShopModelConfig(ShopModelType type) {
    return NeedShopRow<ShopModelConfig>(ShopRules::PageRow(type));
}

const std::string& ShopServices::GetShopModelName(ShopModelType type) {
    return LanguageHelper::GetLanguage(GetShopModelConfig(type).Name);
}

ShopServices::Goods ShopServices::IdleGiftChapter() const {
    Goods gifts = ConfigService::Get<ShopItemConfig>([&](const ShopItemConfig& good) {
        return good.ShopModelType == ShopModelType::GiftChapter && !HaveBuyRecord(good.Id);
    });
    // Lowest chapter first. GetSellItems depends on this order when it shows a single gift.
    std::ranges::stable_sort(gifts, {}, &ShopItemConfig::LockChapterID);
    return gifts;
}

ShopServices::Goods ShopServices::GetSellItems(ShopModelType type) const {
    using enum ShopModelType;
    Goods goods;
    const auto add = [&](int id) {
        if (const auto* good = ConfigService::Get<ShopItemConfig>(id)) goods.push_back(good);
    };
    if (type == GiftChapter) {
        // Before any chapter is unlocked, only the first gift passes, as a preview. Later, each
        // gift whose chapter is reached passes: with locks 1, 2 and 3 and UnlockChapter 2, the
        // first two.
        for (const ShopItemConfig* gift : IdleGiftChapter())
            if (LevelService::Instance().UnlockChapter == 0 ? goods.empty() : ChapterID_CanUse(*gift))
                goods.push_back(gift);
    } else if (type == DailyShop) {
        for (const DailyshopMeg_Web& daily : dailyshopMeg_Webs) add(daily.configId);
    } else if (type != GiftDaily && type != BoxTime && type != Pet_Restrict) {
        // The types excluded above take nothing from config: GiftDaily stays empty, and the other
        // two are filled from _timedBoxes below. Pet_Egg gets its config goods first and then its
        // timed ones.
        for (const int id : GetShopModelConfig(type).ShowItems) add(id);
    }
    if (_timedBoxes.contains(type))
        for (const ShopModelItem_Web& box : _timedBoxes.at(type)) add(box.itemId);
    if (type == Pet_Restrict) {
        // Locked and used-up boxes go first, then the highest Quality moves to the top.
        std::erase_if(goods, [&](const auto* good) { return !ChapterID_CanUse(*good) || !HasDrawsLeft(*good); });
        std::ranges::stable_sort(goods, std::greater(), &ShopItemConfig::Quality);
    }
    return goods;
}

bool ShopServices::HaveShopModel(ShopModelType type) const {
    using enum ShopModelType;
    const Goods goods = GetSellItems(type);
    switch (type) {
    case GiftDaily:
        return false;
    case GiftTyro:
        // Only the first good counts: once it is bought, the page disappears.
        return !goods.empty() && !HaveBuyRecord(goods.front()->Id);
    case GiftChapter:
        return !goods.empty();
    case Pet_Egg:
        return !goods.empty() && ChapterID_CanUse(*goods.front());
    case BoxTime:
    case Pet_Restrict:
        return std::ranges::any_of(
            goods, [&](const auto* good) { return ChapterID_CanUse(*good) && HaveTime(*good) && HasDrawsLeft(*good); });
    default:
        // The remaining pages are listed even when they have no goods.
        return true;
    }
}

bool ShopServices::ChapterID_CanUse(const ShopItemConfig& good) {
    return LevelService::Instance().UnlockChapter >= good.LockChapterID;
}

bool ShopServices::CanBuyGiftChapter(const ShopItemConfig& good) {
    // Stricter than ChapterID_CanUse: a gift with lock 3 is shown from UnlockChapter 3 but can be
    // bought only from 4.
    return LevelService::Instance().UnlockChapter > good.LockChapterID;
}

bool ShopServices::CanBuyDailyShopItem(int id) const {
    const DailyshopMeg_Web* daily = ShopRecordOf(dailyshopMeg_Webs, id);
    if (!daily) return false;
    const AdCount ads = GetAdCount(id);
    // More than one advert keeps the item available after its purchase. With state set, Max 3 and
    // Have 1 give true, while Max 1 and Have 1 give false.
    return (ads.Max > 1 && ads.Have > 0) || !daily->state;
}

// --- adverts ---

ShopServices::AdCount ShopServices::GetAdCount(int shopId) const {
    const auto* good = ConfigService::Get<ShopItemConfig>(shopId);
    if (!good) {
        LogError("商店广告异常:{}", shopId);
        return {};
    }
    const auto [type, most] = ShopRules::AdAllowance(*good);
    const ShopAdData* record = ShopRecordOf(shopAdDatas, shopId);
    // No record means that no advert has been counted yet, so the full allowance is left.
    if (!record) return {most, most};
    const int counted = std::max(0, std::min(record->count, most));
    // The server's count has two meanings: for TimeMaxCount it is what is left, otherwise what was
    // used. With most 5 and count 2, that gives 2 or 3. The clamp keeps the result between 0 and
    // most.
    return {type == ShopItemMeg::Span::TimeMaxCount ? counted : most - counted, most};
}

std::int64_t ShopServices::GetAdEndTime(int shopId) const {
    if (const ShopAdData* record = ShopRecordOf(shopAdDatas, shopId)) return record->endTime;
    LogError("商店广告时间异常:{}", shopId);
    return 0;
}

// --- chests and eggs ---

ShopModelItem_Web ShopServices::GetShopModelItem(const ShopItemConfig& good) const {
    // Only types that a sync has stored have an entry. Without a match the caller gets an empty
    // record, not an error.
    if (!_timedBoxes.contains(good.ShopModelType)) {
        LogWarning("没有匹配的时间\n{}", static_cast<int>(good.ShopModelType));
        return {};
    }
    for (const ShopModelItem_Web& box : _timedBoxes.at(good.ShopModelType))
        if (box.itemId == good.Id) return box;
    LogError("未知ShopModelItem:{}", good.Id);
    return {};
}

bool ShopServices::HaveTime(const ShopItemConfig& good) const {
    return TimeHelper::FutureTimeInterval(GetShopModelItem(good).endTime);
}

std::string ShopServices::GetEndTimeText(const ShopItemConfig& good, UITextTimeType style) const {
    return TimeHelper::GetFutureTimeText(GetShopModelItem(good).endTime, style);
}

int ShopServices::GetBoxMaxCount(const ShopItemConfig& good) const {
    // Only these two types carry a limit; for others the answer is 0, which HasDrawsLeft takes as
    // used up. The limit itself may be Unlimited.
    if (good.ShopModelType == ShopModelType::BoxTime || good.ShopModelType == ShopModelType::Pet_Restrict)
        return GetShopModelItem(good).limitCount;
    LogWarning("没有匹配BoxMaxCount\n{}", static_cast<int>(good.ShopModelType));
    return 0;
}

int ShopServices::GetBoxMeg_UseCount(const ShopItemConfig& good) const {
    const int most = GetBoxMaxCount(good);
    const BoxMeg_Web* box = ShopRecordOf(boxGeneralMeg, good.ShopBoxID);
    // Returns the draws left, not those used: limit 10 with 3 used gives 7. For Unlimited the
    // result means nothing, as -1 less any use is cut to 0.
    return box ? std::max(0, most - std::max(0, box->useCount)) : most;
}

bool ShopServices::HasDrawsLeft(const ShopItemConfig& good) const {
    // Unlimited has to be tested first for that reason.
    return GetBoxMaxCount(good) == Unlimited || GetBoxMeg_UseCount(good) > 0;
}

int ShopServices::GetBoxMeg_Bd(const ShopItemConfig& good, bool big) const {
    // Pet boxes have their own table; the cast lets both kinds be read as a BoxRow.
    const BoxRow& row = GetBoxType(good.ShopModelType) == ShopBoxType::PetBox
                            ? static_cast<const BoxRow&>(NeedShopRow<ShopPetBoxConfig>(good.ShopBoxID))
                            : NeedShopRow<ShopBoxConfig>(good.ShopBoxID);
    const BoxMeg_Web* box = ShopRecordOf(boxGeneralMeg, good.ShopBoxID);
    // Each guarantee has its own counter. With Guarantees 10 and minBdCount 4, 6 draws remain;
    // without a record, the full number.
    if (big) return row.BigGuarantees - (box ? box->bdUseCount : 0);
    return row.Guarantees - (box ? box->minBdCount : 0);
}

// --- wishes ---

bool ShopServices::VerifyEquipWishID() const { return std::ssize(equipWishIDs) > static_cast<int>(EquipPart::Shoe); }

void ShopServices::SaveEquipWishID(const std::vector<const EquipConfig*>& wishes) {
    equipWishIDs.clear();
    // Empty parts are skipped, so the list gets shorter, and VerifyEquipWishID can tell from its
    // length alone whether a part lacks a wish.
    for (const EquipConfig* wish : wishes)
        if (wish) equipWishIDs.push_back(wish->Id);
    ServerHelper::saveWishEquip(equipWishIDs);
}

void ShopServices::SavePetWishID(int id) {
    // Choosing the same pet again sends nothing.
    if (std::exchange(petWishIDs, id) != id) ServerHelper::wishPet(id);
}

// --- buying ---

ShopRules::Cost ShopServices::GetCost(const ShopItemConfig& good, int shopCount) {
    // The cost depends on what the player holds, so ask again after the inventory changes.
    return ShopRules::CostOf(good, shopCount, [](int id) { return Player().GetItemNum(id); });
}

bool ShopServices::TryBuy(const ShopModelShowItemBase& shopModel, BuyShopType buyShopType, int shopCount) {
    const ShopItemConfig* good = shopModel.ItemConfig;
    if (buyShopType == BuyShopType::IsPay) PayFor(*good);
    // The result arrives later, so the callback captures the config row and not shopModel, whose
    // window may be closed by then.
    if (buyShopType == BuyShopType::IsAD && shopModel.Btn_AD)
        shopModel.Btn_AD->ClickPlayAD([good](ADBackType result) {
            if (result == ADBackType::Succeed) ServerHelper::buyShop(*good, BuyShopType::IsAD, 1);
        });
    if (buyShopType != BuyShopType::UseResource) return false;

    const ShopRules::Cost cost = GetCost(*good, shopCount);
    // Checked here so that a purchase the player can't afford is never sent.
    if (!Player().HaveItemNum(cost.Id, cost.Count)) {
        UIServices::Instance().ShowNoItem(good->ExpendID);
        return false;
    }
    ServerHelper::buyShop(*good, buyShopType, shopCount);
    return true;
}

void ShopServices::PayFor(const ShopItemConfig& good, std::function<void()> onPaid) {
    constexpr int notPaidText = 110117;
    // onPaid is moved into the callback and runs only after a successful payment; it may be empty.
    SDKHelper::Pay(good.PayID, [good = &good, onPaid = std::move(onPaid)](bool isPaid) {
        if (!isPaid) return UIServices::Instance().ShowToast(notPaidText);
        if (onPaid) onPaid();
        ServerHelper::buyShop(*good, BuyShopType::IsPay, 1);
    });
    TrackCustom::pay_purchase(std::to_string(good.PayID), static_cast<int>(good.ShopModelType),
                              good.ShopModelType == ShopModelType::Resource_Diamond ? "gem" : "");
}

} // namespace Morvell
