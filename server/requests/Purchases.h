#pragma once
// A purchase that is counted against a limit: for a price in things, for an advert, or for money.
//
//     Purchase(visit, send.buyType, {.Price = Price(row.Cost), .ShopId = row.PayID, .Most = row.BuyCount},
//              visit.Mine<BoughtToday>().Counts[row.Id], send.buyToken); // a std::map<int, int>
//     visit.GiveAward(row.AwardId);

#include "game/net/records/PayRecords.h"
#include "server/core/Visit.h"

#include <optional>

namespace Morvell::Server {

/// How an offer may be paid for, and how often.
struct Terms {
    static constexpr int Unlimited = -1;
    std::optional<Amount> Price; ///< of one; a count of 0 is free
    int ShopId = 0;              ///< its product
    bool IsForAdvert = false;
    int Most = Unlimited;
};

/// Takes the payment for `count` and adds them to `bought`. Refuses a way to pay (a BuyShopType) that the terms lack,
/// more than the limit, and more than one for an advert or an order.
void Purchase(Visit& visit, int buyType, const Terms& terms, int& bought, const std::string& order = "", int count = 1);
inline void Purchase(Visit& visit, BuyShopType how, const Terms& terms, int& bought, const std::string& order = "",
                     int count = 1) {
    Purchase(visit, static_cast<int>(how), terms, bought, order, count);
}

} // namespace Morvell::Server
