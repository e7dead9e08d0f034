// Which offer a product belongs to, and the request that delivers it.

#include "engine/base/Log.h"
#include "game/activities/carnival/CarnivalService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FundRows.h"
#include "game/config/rows/GiftRows.h"
#include "game/config/rows/OfferRows.h"
#include "game/config/rows/ShopRows.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/net/publisher/LostOrders.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/DailyRequests.h"
#include "game/net/requests/GiftRequests.h"
#include "game/net/requests/PassRequests.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/net/requests/ShopRequests.h"
#include "game/net/requests/TaskRequests.h"
#include "game/net/requests/TrackRequests.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/shop/slots/GiftSlots.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/shop/wish/WishService.h"

#include <algorithm>

namespace Morvell {

namespace {
using namespace ServerHelper;

/// Sends for the first row of a table that has the product.
template <class Row, class Send> bool ByRow(int shopId, Send send) {
    // The table holds pointers: the iterator gives a pointer to the row, hence the two stars
    // below. True means only that a request was sent; LostOrders::Hear finds out how it ended.
    const auto& rows = ConfigService::GetAll<Row>();
    const auto row = std::ranges::find(rows, shopId, &Row::PayID);
    if (row != rows.end()) send(**row);
    return row != rows.end();
}

/// The same for the offers that the server has listed.
template <class Offers, class Send> bool ByOffer(const Offers& offers, int shopId, Send send) {
    const auto offer = std::ranges::find_if(offers, [&](const auto& one) { return one->payId == shopId; });
    if (offer != offers.end()) send(*offer);
    return offer != offers.end();
}

// A matching row without gift data is logged and passed over, because a later row may have the
// same product. When none can be sent, false lets Route try the offers after this one.
bool ByOptionalGift(int shopId) {
    for (const OptionalGiftConfig* row : ConfigService::GetAll<OptionalGiftConfig>()) {
        if (row->PayID != shopId) continue;
        if (const auto gift = RightActivity::Instance().GetOptionalGiftMeg(row->Id)) {
            buyOptionalShopItem(*gift, BuyShopType::IsPay);
            return true;
        }
        LogError("自选礼包礼包数据为空");
    }
    return false;
}

bool ByOperationGift(int shopId) {
    for (const auto& gift : RightActivity::Instance().GetOperationGiftMeg()) {
        // The payId of these gifts is turned into the id of a ShopId row before the comparison,
        // just as CallRebuyLostOrders does with an order's payId. ByOffer compares payId as it is.
        if (SDKHelper::GetExcelIdByShopId(gift->payId) != shopId) continue;
        buyTimeLimitGift(gift);
        return true;
    }
    return false;
}

/// Tried in this order.
constexpr struct {
    // Must be exactly the name under which NetworkServices reports the request. Hear waits for
    // this name, so with another one the answer would go unnoticed and the delivery would stand
    // still.
    const char* Request;
    // Answers whether it found the product and sent the request; false must mean that nothing was
    // sent, or Route would send a second one.
    bool (*Send)(int shopId);
} Routes[] = {
    {"buyShop",
     [](int id) { return ByRow<ShopItemConfig>(id, [](const auto& row) { buyShop(row, BuyShopType::IsPay, 1); }); }},
    {"buyGradeChapter",
     [](int id) { return ByRow<GradeChapterAwardConfig>(id, [](const auto&) { buyGradeChapter(); }); }},
    {"getSavingPot", [](int id) { return ByRow<SavingPotConfig>(id, [](const auto&) { getSavingPot(); }); }},
    {"openSeniorWar", [](int id) { return ByRow<WarBaseConfig>(id, [](const auto&) { openSeniorWar(); }); }},
    {"buyGift",
     [](int id) { return ByRow<GiftConfig>(id, [](const auto& row) { buyGift(BuyShopType::IsPay, row.Id); }); }},
    {"buyOperateGift",
     [](int id) {
         // Three routes share the name buyOperateGift but search different lists, so they stay
         // separate entries.
         return ByOffer(TimeOperateGiftServices::Instance().TimeOperateGifts, id,
                        [](const auto& gift) { buyOperateGift_Common(*gift); });
     }},
    {"buyCarnivalGift",
     [](int id) {
         return ByRow<PopGiftConfig>(id, [](const auto& row) {
             // The shop's carnival data are asked for again only in the callback of the request,
             // not right after sending.
             CarnivalGiftItem(row.Id, [] { CarnivalService::Instance().UpdateShopInfo(); });
         });
     }},
    {"buyOptionalShopItem", ByOptionalGift},
    {"openMonthCard", [](int id) { return ByRow<MonthCardConfig>(id, [](const auto& row) { openMonthCard(row); }); }},
    {"getFundAward",
     [](int id) {
         return ByRow<GradeLevelAwardConfig>(
             id, [](const auto& row) { getFundAward(row.Id, 0, GetFundAward_SendData::Purchase); });
     }},
    {"buyOperateGift",
     [](int id) {
         return ByOffer(ElementArenaServices::Instance().ElementGifts, id,
                        [](const auto& gift) { buyOperateGift_Element(gift); });
     }},
    {"buyOperateGift",
     [](int id) {
         return ByOffer(WishService::Instance().GetWishGifts(), id,
                        [](const auto& gift) { WishService::DeliverGift(gift); });
     }},
    {"buyTimeLimitGift", ByOperationGift},
    {"getFlashSaleAward",
     [](int id) {
         return ByOffer(LimitSaleService::Instance().SaleInfos, id, [](const auto& sale) {
             // This request carries the order's id, which is why CallRebuyLostOrders stores the
             // token in Purchase before it calls Route.
             getFlashSaleAward(sale->flashSaleId, SDKHelper::PayOrderId(), GetSlotSelectMeg(sale->awardInfo, true));
         });
     }},
};
} // namespace

// The first route that sends ends the search, so an order causes one request at most. A product
// that is in both ShopItemConfig and GiftConfig goes out as buyShop. The empty name tells the
// caller to ask for the substitute gift.
std::string LostOrders::Route(int shopId) {
    for (const auto& route : Routes)
        if (route.Send(shopId)) return route.Request;
    return "";
}

} // namespace Morvell
