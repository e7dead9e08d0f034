// The carnival's shop and gifts. Currency that is left over keeps until its carnival comes again.

#include "server/requests/Carnival.h"

#include "game/config/rows/OfferRows.h"
#include "game/net/records/LoginRecords.h"
#include "game/net/records/TaskRecords.h"
#include "server/requests/AllRequests.h"
#include "server/requests/Features.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
// What the player did in one carnival; the maps go from a good's or gift's id to the number
// bought.
struct CarnivalVisits {
    static constexpr Kept As{"carnival"};
    int Period = 0;
    int Days = 0;
    std::map<int, int> Goods, Gifts; ///< how many were bought
    template <class F> void Fields(F&& f) {
        f("period", Period), f("days", Days), f("goods", Goods), f("gifts", Gifts);
    }
};

// Kept for the day, apart from the carnival's record, so that a day is counted once however often
// the carnival is shown.
struct CarnivalToday {
    static constexpr Kept As{"carnival", Kept::Today};
    bool IsCounted = false; ///< among the days
    template <class F> void Fields(F&& f) { f("isCounted", IsCounted); }
};

// Purchases and days are reached through this, so they belong to the period of the carnival at
// hand.
CarnivalVisits& VisitsOf(Visit& visit, const Carnival& carnival) {
    return MineIn<CarnivalVisits>(visit, carnival.Time);
}

int CarnivalGoodsLeft(Visit& visit, const Carnival& carnival, int id) {
    // An id not bought yet gets a zero entry from the map. A limit of 5 with 3 bought leaves 2,
    // and a limit below what was bought leaves 0 instead of a negative number.
    return std::max(0, RowOf<CarnivalShopConfig>(id).limitedNum - VisitsOf(visit, carnival).Goods[id]);
}

int CarnivalGiftsLeft(Visit& visit, const Carnival& carnival, int id) {
    return std::max(0, RowOf<PopGiftConfig>(id).PayTime - VisitsOf(visit, carnival).Gifts[id]);
}

std::vector<CarnivalShopData> CarnivalStock(Visit& visit, const Carnival& carnival) {
    std::vector<CarnivalShopData> stock;
    for (const int id : carnival.Row.CarnivalShopId) stock.push_back({id, CarnivalGoodsLeft(visit, carnival, id)});
    return stock;
}

// Not a mere look: while the tasks run, the first call on a day adds that day. A closed carnival
// gives an empty answer.
CarnivalLoginData ShowCarnival(Visit& visit) {
    const Carnival carnival(visit);
    if (!carnival.Time.IsOpen) return {};
    CarnivalVisits& visits = VisitsOf(visit, carnival);
    // The exchange returns the old flag and sets it in one step, so a second snapshot on the same
    // day adds nothing. Once the tasks have ended it is not reached.
    if (carnival.CountsTasks && !std::exchange(visit.Mine<CarnivalToday>().IsCounted, true)) ++visits.Days;
    CarnivalLoginData data{.carnivalId = carnival.Row.Id,
                           .carnivalStartTime = carnival.Time.Begin,
                           .carnivalTaskEndTime = carnival.TaskEnd,
                           .carnivalGiftEndTime = carnival.Time.End,
                           .carnivalShopEndTime = carnival.Time.End,
                           .carnivalShopItems = CarnivalStock(visit, carnival),
                           .carnivalLogDay = visits.Days};
    for (const int id : carnival.Row.PopGiftId)
        data.carnivalGiftItems.push_back({id, CarnivalGiftsLeft(visit, carnival, id)});
    return data;
}

RechargeItem_RecvData ExchangeCarnivalGood(Visit& visit, const RechargeItem_SendData& send) {
    const Carnival carnival(visit);
    Require(carnival.Time.IsOpen && carnival.Row.Id == send.carnivalId, "this carnival is not on");
    Require(Has(carnival.Row.CarnivalShopId, send.configId), "the carnival has no such good");
    // A count of 0 or less has to be refused here, because the price and the award are multiplied
    // by it.
    Require(send.count > 0 && send.count <= CarnivalGoodsLeft(visit, carnival, send.configId), "not so many are left");
    const CarnivalShopConfig& good = RowOf<CarnivalShopConfig>(send.configId);
    Amount price = Price(good.Price);
    // A good for 30 taken three times costs 90, and Pay refuses the whole exchange when that is
    // too much.
    price.Count *= send.count;
    visit.Pay(price);
    visit.GiveAward(good.AwardId, send.count);
    // Counted before the answer is put together, so the stock in it is what remains after this
    // exchange.
    VisitsOf(visit, carnival).Goods[good.Id] += send.count;
    return {visit.Totals(), CarnivalStock(visit, carnival)};
}

/// What was paid for is delivered, also when the carnival has ended meanwhile.
GiftItem_RecvData BuyCarnivalGift(Visit& visit, const GiftItem_SendData& send) {
    const Carnival carnival(visit);
    // Searches all carnivals, not only the one in turn, so that a gift paid for shortly before the
    // end is still found.
    const auto sellsIt = [&](const CarnivalConfig* row) { return Has(row->PopGiftId, send.popGiftId); };
    Require(std::ranges::any_of(ConfigService::GetAll<CarnivalConfig>(), sellsIt), "no carnival has such a gift");
    // The limit is counted in the period at hand, and it is tested before the payment is used.
    Require(CarnivalGiftsLeft(visit, carnival, send.popGiftId) > 0, "the gift is sold out");
    const PopGiftConfig& gift = RowOf<PopGiftConfig>(send.popGiftId);
    Deliver(visit, send.buyToken, gift.PayID);
    visit.GiveAward(gift.AwardId);
    ++VisitsOf(visit, carnival).Gifts[gift.Id];
    return {visit.Totals(), gift.Id, CarnivalGiftsLeft(visit, carnival, gift.Id)};
}
} // namespace

// Members are initialised in the order of their declaration, and the others read Time, so it has
// to be declared before them. When the next carnival follows at once, the tasks run to the end;
// otherwise the last ExchangeTime days are left for the shop. If 14 days have 3 for exchange, the
// tasks end after day 11.
Carnival::Carnival(Visit& visit)
    : Time(PeriodOf(visit, CalendarEvent::Carnival)), Row(RowInTurn<CarnivalConfig>(Time)),
      TaskEnd(Time.End == Time.NextBegin ? Time.End : Time.End - Row.ExchangeTime * Clock::Day),
      CountsTasks(Time.IsOpen && visit.Today() < TaskEnd) {}

// Only reads the days that ShowCarnival has counted; it adds none and does not ask whether the
// carnival is open.
int CarnivalDays(Visit& visit) { return VisitsOf(visit, Carnival(visit)).Days; }

void AddCarnivalRequests(Requests& requests) {
    requests.Add("exchangeCarnivalShop", ExchangeCarnivalGood);
    requests.Add("buyCarnivalGift", BuyCarnivalGift);
    // The reply is a template parameter, so one hook serves each kind of reply that has a
    // carnivalInfo.
    requests.On.Snapshot([](Visit& visit, auto& reply) { reply.carnivalInfo = ShowCarnival(visit); });
}

} // namespace Morvell::Server
