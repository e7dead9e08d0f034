#pragma once
// The server's steps of a purchase, and what the requests for paid goods share.

#include "game/net/ServerHelper.h"
#include "game/net/records/PayRecords.h"

namespace Morvell::ServerHelper {

/// `complete` gets the code of a new order.
void readyToPay(const std::string& payID, std::function<void(const std::string&)> complete, OnError failedAction = {});
/// Whether the order is paid.
void queryToken(const std::string& orderToken, std::function<void(bool)> onComplete, OnError failedAction);
/// Whether the advert was watched.
void verify(const std::string& tradeId, std::function<void(bool)> onComplete, OnError failedAction);
/// What was paid and not delivered is delivered.
void lostOrderQuery(Action onComplete = {}, OnError failedAction = {});
/// For the paid order that no offer takes; `payId` is its row of ShopId.
void getSupplementGift(const std::string& payId, Action onBack = {});
/// What a row of ShopId itself holds, for the paid order.
void getVerifyAward(int configId, Action onComplete = {}, OnError failedAction = {});
/// The paid totals, for all that count them.
void getPayInfo(Action onBack = {});

/// How the reply with paid goods ends: the totals are asked for and the order is done with.
void EndPurchase();

/// For the paid order: a pop-up offer, or a gift of the well or the arena. `onComplete` gets the gifts as they are now.
void buyOperateGift(const TimeOperateGift& timeOperateGift,
                    std::function<void(const BuyOperateGift_RecvData&)> onComplete = {});

} // namespace Morvell::ServerHelper
