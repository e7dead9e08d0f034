/*
 * Checks the count and the limit first, then settles the one way to pay that was asked for, and
 * raises the caller's counter last.
 */
#include "server/requests/Purchases.h"

#include "server/requests/Features.h"

namespace Morvell::Server {

void Purchase(Visit& visit, int buyType, const Terms& terms, int& bought, const std::string& order, int count) {
    constexpr int mostAtOnce = 9999;
    const auto how = static_cast<BuyShopType>(buyType);
    Require(count >= 1 && count <= (how == BuyShopType::UseResource ? mostAtOnce : 1), "not so many at once");
    // With a limit of 5 and 3 bought, 2 more pass and 3 are refused. A negative limit skips the
    // check.
    Require(terms.Most < 0 || count <= terms.Most - bought, "it is sold out");
    if (how == BuyShopType::UseResource && terms.Price) {
        if (terms.Price->Count != 0) visit.Pay({terms.Price->Id, terms.Price->Count * count});
    } else if (how == BuyShopType::IsPay && terms.ShopId != 0) {
        Deliver(visit, order, terms.ShopId);
    } else {
        Require(how == BuyShopType::IsAD && terms.IsForAdvert, "it is not paid for in this way");
    }
    bought += count;
}

} // namespace Morvell::Server
