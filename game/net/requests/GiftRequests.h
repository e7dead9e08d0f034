#pragma once
// Gift packs, pop-up offers, the flash sale, the trade-in and the rewards for paying. What costs money is asked for
// with the order that was paid last.

#include "game/config/Enums.h"
#include "game/net/ServerHelper.h"
#include "game/net/records/GiftRecords.h"
#include "game/net/records/ShopRecords.h"

namespace Morvell::ServerHelper {

void buyGift(BuyShopType buyType, int giftId, Action onComplete = {});

/// Asks for an offer of this kind.
void triggerTimeGift(PopGiftType popGiftType, Action onBack = {}, OnError onError = {});
void buyOperateGift_Common(const TimeOperateGift& timeOperateGift, Action onComplete = {});

/// `payToken` is empty for a sale that costs things. `OnSuccess` hears how many are left.
void getFlashSaleAward(int cfgId, const std::string& payToken, std::vector<SlotSelectMeg_Web> soltSelectLst,
                       std::function<void(int leftCount)> OnSuccess = {}, OnError onError = {});
void exchangeTimeGift(int cfgId, std::vector<std::int64_t> petIds, std::vector<SlotSelectMeg_Web> soltSelectLst,
                      Action OnSuccess = {}, OnError onError = {});

void receiveRechargeLogin(int id, int dayIndex, Action onComplete = {});

} // namespace Morvell::ServerHelper
