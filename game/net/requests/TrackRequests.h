#pragma once
// The paid offers at the right of the town. What buys for money goes out with the order that was just paid.

#include "game/net/ServerHelper.h"
#include "game/net/records/TrackRecords.h"

#include <memory>

namespace Morvell {
enum class BuyShopType;
struct PayPlanItemMeg;
} // namespace Morvell

namespace Morvell::ServerHelper {

void buyGradeChapter(Action onComplete = {});
void receiveGradeChapterAward(Action onBack, std::vector<int> overID);
/// `buyType`: GetFundAward_SendData's Claim, or its Purchase, which needs no level.
void getFundAward(int configId, int targetLevel, int buyType, Action onComplete = {});

void receivePayAward(PayAwardType payAwardType, Action onBack, const PayPlanItemMeg& payPlan);
void receivePayAdAward(PayAwardType payAwardType, Action onBack, const PayPlanItemMeg& payPlan);

void buyTimeLimitGift(std::shared_ptr<OperationGiftMeg> operationGiftMeg, Action onBack = {});
/// With the choices that are kept on this device.
void buyOptionalShopItem(const OptionalGiftMeg& optionalGiftMeg, BuyShopType buyShopType, Action onBack = {});

void getSavingPot(Action onComplete = {});

} // namespace Morvell::ServerHelper
