#pragma once
// The one purchase that is under way: an order from the server, the publisher's pay box, then questions to the server
// until it has heard of the payment. Features begin it with SDKHelper::Pay.

#include "game/app/framework/Singleton.h"
#include "game/net/publisher/ServerReQuest.h"

#include <cstdint>
#include <string>

namespace Morvell {

class Purchase : public Singleton<Purchase> {
public:
    using OnResult = ServerReQuest::OnResult;

    std::string PayOrderId; ///< also of a lost order while it is delivered

    void Pay(int shopId, OnResult endAct, std::string payId);
    bool IsInPurchasing() const { return _isInPurchasing; }
    void StartPayQuest(OnResult complete);
    /// Ends it without a word to the buyer.
    void Abandon();

private:
    void SDKPay(const std::string& payId, const std::string& code);
    void Complete(bool isPaid);

    bool _isInPurchasing = false;
    OnResult _endAct;
    ServerReQuest _payReQuest;
    std::uint64_t _goodsRequest = 0; ///< until it has ended, what was bought last still looks as if it were for sale
    int _number = 0; ///< answers for an earlier purchase are not heard
};

} // namespace Morvell
