// Which offer a product belongs to, and the request that delivers it.

#include "game/config/ConfigService.h"
#include "game/config/rows/GiftRows.h"
#include "game/net/publisher/LostOrders.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/GiftRequests.h"
#include "game/shop/WishService.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/shop/slots/GiftSlots.h"

#include <algorithm>

namespace Morvell {

namespace {
using namespace ServerHelper;

/// Sends for the first row of a table that has the product.
template <class Row, class Send> bool ByRow(int shopId, Send send) {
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

/// Tried in this order.
constexpr struct {
    const char* Request;
    bool (*Send)(int shopId);
} Routes[] = {
    {"buyGift",
     [](int id) { return ByRow<GiftConfig>(id, [](const auto& row) { buyGift(BuyShopType::IsPay, row.Id); }); }},
    {"buyOperateGift",
     [](int id) {
         return ByOffer(TimeOperateGiftServices::Instance().TimeOperateGifts, id,
                        [](const auto& gift) { buyOperateGift_Common(*gift); });
     }},
    {"buyOperateGift",
     [](int id) {
         return ByOffer(WishService::Instance().GetWishGifts(), id,
                        [](const auto& gift) { WishService::DeliverGift(gift); });
     }},
    {"getFlashSaleAward",
     [](int id) {
         return ByOffer(LimitSaleService::Instance().SaleInfos, id, [](const auto& sale) {
             getFlashSaleAward(sale->flashSaleId, SDKHelper::PayOrderId(), GetSlotSelectMeg(sale->awardInfo, true));
         });
     }},
};
} // namespace

std::string LostOrders::Route(int shopId) {
    for (const auto& route : Routes)
        if (route.Send(shopId)) return route.Request;
    return "";
}

} // namespace Morvell
