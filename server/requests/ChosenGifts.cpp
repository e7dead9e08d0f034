// Gifts whose things the player chooses, each a few times in its period: the optional gifts, for money or an advert,
// and the operation gifts.

#include "game/config/OptionalGiftRules.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TrackRecords.h"
#include "server/core/Calendar.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Purchases.h"
#include "server/requests/Slots.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// The optional gifts and the operation gifts are two instantiations, each kept under its own name,
// so gifts of the two kinds with the same id never share a count. Period stands beside the counts
// because they hold for one run of the event.
template <CalendarEvent Event> struct ChosenGiftCounts {
    static constexpr Kept As{Event == CalendarEvent::OptionalGift ? "optionalGifts" : "operationGifts"};
    int Period = 0;
    std::map<int, int> Bought;
    template <class F> void Fields(F&& f) { f("period", Period), f("bought", Bought); }
};

/// Refuses outside the period.
template <CalendarEvent Event> int& TimesBought(Visit& visit, int gift) {
    const Period period = PeriodOf(visit, Event);
    Require(period.IsOpen, "these gifts are not on offer");
    // A gift not bought yet gets an entry of 0 here. The caller receives a reference into the kept
    // record, not a copy.
    return MineIn<ChosenGiftCounts<Event>>(visit, period).Bought[gift];
}

// --- optional gifts ---

std::vector<OptionalGiftMeg> ShownOptionalGifts(Visit& visit) {
    const Period period = PeriodOf(visit, CalendarEvent::OptionalGift);
    std::vector<OptionalGiftMeg> gifts;
    // This must come before TimesBought, which refuses outside the period; without it a closed
    // event would make the snapshot fail instead of sending an empty list.
    if (!period.IsOpen) return gifts;
    for (const OptionalGiftConfig* row : ConfigService::GetAll<OptionalGiftConfig>())
        gifts.push_back(
            {row->Id, row->MaxBuyCount - TimesBought<CalendarEvent::OptionalGift>(visit, row->Id), period.End});
    return gifts;
}

BuyOptionalShopItem_RecvData BuyOptionalGift(Visit& visit, const BuyOptionalShopItem_SendData& send) {
    const OptionalGiftConfig& row = RowOf<OptionalGiftConfig>(send.configId);
    int& bought = TimesBought<CalendarEvent::OptionalGift>(visit, row.Id);
    // The row decides whether an advert may pay: a gift with an empty ADName has none. The count
    // and its limit go to Purchase together, and the things are given after it, so a purchase that
    // it refuses gives nothing.
    Purchase(visit, send.buyType, {.ShopId = row.PayID, .IsForAdvert = !row.ADName.empty(), .Most = row.MaxBuyCount},
             bought, send.buyToken);
    // The request names its choices in three separate fields, which are paired here with the slot
    // numbers 1 to 3.
    GiveSlotsOrFirst(visit, SlotsOfOptionalGift(row),
                     {{1, send.optionalShop1Number}, {2, send.optionalShop2Number}, {3, send.optionalShop3Number}});
    return {visit.Totals(), row.Id, row.MaxBuyCount - bought};
}

// --- operation gifts ---

Slots SlotsOfOperationGift(Visit& visit, const OperateGiftConfig& row) {
    // Both the list and the purchase build their slots here, so the player is given from the same
    // slots that he was shown.
    return WithChoices(visit, SaveGiftSelectType::OperationGift, row.Id,
                       SlotsOf(row.Award, row.Award_Op, row.BGState));
}

std::vector<OperationGiftMeg> ShownOperationGifts(Visit& visit) {
    const Period period = PeriodOf(visit, CalendarEvent::OperationGift);
    std::vector<OperationGiftMeg> gifts;
    if (!period.IsOpen) return gifts;
    // The game is told the shop row's CNID as payId, while BuyOperationGift passes the row's PayID
    // to Purchase. With a MaxBuyCount of 3 and one bought, buyCount is 2 and maxCount stays 3.
    for (const OperateGiftConfig* row : ConfigService::GetAll<OperateGiftConfig>())
        gifts.push_back({.giftId = row->Id,
                         .endTime = period.End,
                         .discount = row->Discount,
                         .price = Hundredths(row->Price),
                         .buyCount = row->MaxBuyCount - TimesBought<CalendarEvent::OperationGift>(visit, row->Id),
                         .payId = std::to_string(RowOf<ShopId>(row->PayID).CNID),
                         .maxCount = row->MaxBuyCount,
                         .giftInfo = SlotsOfOperationGift(visit, *row)});
    return gifts;
}

GetTimeLimitGift_RecvData BuyOperationGift(Visit& visit, const GetTimeLimitGift_SendData& send) {
    const OperateGiftConfig& row = RowOf<OperateGiftConfig>(send.giftId);
    // Outside the period this refuses before Purchase is reached.
    int& bought = TimesBought<CalendarEvent::OperationGift>(visit, row.Id);
    // The request has no kind of payment to choose, so it is fixed to money here.
    Purchase(visit, BuyShopType::IsPay, {.ShopId = row.PayID, .Most = row.MaxBuyCount}, bought, send.buyToken);
    GiveSlotsOrFirst(visit, SlotsOfOperationGift(visit, row), send.gifts);
    return {visit.Totals(), row.Id, row.MaxBuyCount - bought};
}
} // namespace

void AddChosenGiftRequests(Requests& requests) {
    requests.Add("buyOptionalShopItem", BuyOptionalGift);
    requests.Add("buyTimeLimitGift", BuyOperationGift);
    requests.On.Snapshot([](Visit& visit, auto& reply) {
        reply.optionalShopItemList = ShownOptionalGifts(visit);
        reply.timeLimitGIft = ShownOperationGifts(visit);
    });
}

} // namespace Morvell::Server
