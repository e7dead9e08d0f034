#pragma once
// The one purchase that is under way: an order from the server, the publisher's pay box, then questions to the server
// until it has heard of the payment. Features begin it with SDKHelper::Pay.

#include "game/app/framework/Singleton.h"
#include "game/net/publisher/ServerReQuest.h"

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
    int _number = 0; ///< answers for an earlier purchase are not heard
};

} // namespace Morvell
