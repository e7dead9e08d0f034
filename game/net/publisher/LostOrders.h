#pragma once
// Orders that were paid and never delivered. They are delivered one at a time, each by the request of the offer that
// its product belongs to (LostOrderRoutes.cpp). When that offer is over or sold out, the server gives their worth.

#include "engine/base/Routine.h"
#include "game/app/framework/Singleton.h"
#include "game/net/ServerHelper.h"
#include "game/net/records/PayRecords.h"

#include <deque>
#include <string>
#include <vector>

namespace Morvell {

class LostOrders : public Singleton<LostOrders> {
public:
    /// What the server has listed; not heard while an earlier list is delivered.
    void PayByDropOrder(const std::vector<ServerHelper::lostOrder>& lostOrders);
    bool IsDelivering() const { return !_lostOrders.empty(); }
    /// The rest waits until the server is asked again.
    void Stop();

private:
    enum class Outcome { Open, Answered, Refused, NoConnection };

    /// Sends the request for the goods of a row of ShopId and answers its name; none when no offer has the product.
    static std::string Route(int shopId);
    Routine CallRebuyLostOrders();
    Routine Hear(std::string request);

    std::deque<ServerHelper::lostOrder> _lostOrders; ///< the first is being delivered
    RoutineHandle _rebuyRoutine;
    Outcome _outcome = Outcome::Open;
};

} // namespace Morvell
