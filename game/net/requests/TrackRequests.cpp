/*
 * Buys and claims the paid offers: chapter tiers, level fund, pay plan, gifts and saving pot. A
 * request that buys carries the order id of the publisher's SDK, and its handler closes the order
 * once the goods are booked. A claim names the rows it wants, and the same rows are marked as
 * taken in RightActivity when the reply comes. Callers are told after that state has been brought
 * up to date.
 */
#include "game/net/requests/TrackRequests.h"

#include "engine/base/Text.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/net/Request.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/records/PayRecords.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/slots/GiftSlots.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

namespace {
constexpr PropChange FlyWithoutReason{.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei};

// Works for any record that has `awardConfigIds`. The handler keeps its own copy of the record, so
// the rows it marks as taken are the very ones that were sent.
template <class Record> void ClaimPlanRow(const char* name, Record data, PayAwardType track, Action onBack) {
    Request<OnlyAward_RecvData>(name, data, [=](const OnlyAward_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        RightActivity::Instance().SetOver_PayPlan(track, data.awardConfigIds);
        Run(onBack);
    });
}
} // namespace

// --- chapter tiers and level fund ---

void buyGradeChapter(Action onComplete) {
    const auto take = [=](const BuyGradeChapter_RecvData& reply) {
        ChangeProps(reply, FlyWithoutReason);
        // The bought level is stored before the window is updated, so the refresh already finds
        // it.
        RightActivity::Instance().SyncWeb_GradeChapterAwardLevel(reply.buyLevel);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_GradeChapterAward);
        SDKHelper::EndPay();
        // Asked only after the order has been closed, and before the caller goes on.
        getPayInfo();
        Run(onComplete);
    };
    Request<BuyGradeChapter_RecvData>("buyGradeChapter", OnlyRolePay_SendData{.payToaken = SDKHelper::PayOrderId()},
                                      take);
}

// `overID` holds the rows being claimed now. It is copied into the request and into the handler,
// since the handler marks the rows from it and not from the reply.
void receiveGradeChapterAward(Action onBack, std::vector<int> overID) {
    const auto take = [=](const OnlyAward_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        RightActivity::Instance().SetOver_GradeChapterAward(overID);
        Run(onBack);
    };
    Request<OnlyAward_RecvData>("receiveGradeChapterAward", ReceivePayAward__SendData{.awardConfigIds = overID}, take);
}

// One request serves two cases. A claim at level 30 sends the token "getFundAward:30" in place of
// an order id; a purchase sends the order that was paid.
void getFundAward(int configId, int targetLevel, int buyType, Action onComplete) {
    const bool isClaim = buyType == GetFundAward_SendData::Claim;
    const GetFundAward_SendData data{
        .configId = configId,
        .buyToken = isClaim ? FormatText("getFundAward:{0}", {targetLevel}) : SDKHelper::PayOrderId(),
        .targetLevel = targetLevel,
        .buyType = buyType};
    Request<GetFundAward_RecvData>("getFundAward", data, [=](const GetFundAward_RecvData& reply) {
        ChangeProps(reply, FlyWithoutReason);
        // A claim marks the level that was asked for, while a purchase stores the row that the
        // reply names.
        if (isClaim)
            RightActivity::Instance().SetGradeLevelAwardOver(targetLevel);
        else
            RightActivity::Instance().SyncWeb_GradeLevelAward(reply.configId);
        EndPurchase();
        Run(onComplete);
    });
}

// --- pay plan ---

void receivePayAward(PayAwardType payAwardType, Action onBack, const PayPlanItemMeg& payPlan) {
    // `payPlan` is read in full before the function returns, so it need not live until the reply.
    const ReceivePayAward__SendData data{.awardConfigIds = {payPlan.ID()},
                                         .selects = GetSlotSelectMeg(payPlan.giftInfo, false)};
    // Total has a method of its own; any other track goes to receivePayAward. The track is not
    // sent in the record, and serves afterwards to mark the row in the right plan.
    ClaimPlanRow(payAwardType == PayAwardType::Total ? "receiveTotalAward" : "receivePayAward", data, payAwardType,
                 std::move(onBack));
}

void receivePayAdAward(PayAwardType payAwardType, Action onBack, const PayPlanItemMeg& payPlan) {
    // Here the method is the same for any track, so `payAwardType` only decides where the row is
    // marked.
    ClaimPlanRow("receiveTotalAdAward", ReceivePayAdAward__SendData{.awardConfigIds = {payPlan.ID()}}, payAwardType,
                 std::move(onBack));
}

// --- gifts ---

void buyTimeLimitGift(std::shared_ptr<OperationGiftMeg> operationGiftMeg, Action onBack) {
    // The slots' choices are taken now; a choice changed while the request is on its way does not
    // alter the purchase.
    const GetTimeLimitGift_SendData data{.giftId = operationGiftMeg->giftId,
                                         .buyToken = SDKHelper::PayOrderId(),
                                         .gifts = GetSlotSelectMeg(operationGiftMeg->giftInfo, true)};
    Request<GetTimeLimitGift_RecvData>("buyTimeLimitGift", data, [=](const GetTimeLimitGift_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        // Writes into the gift that the caller shares, so other holders of the pointer see the new
        // count too. The handler's share keeps it alive until then.
        operationGiftMeg->buyCount = reply.buyCount;
        EndPurchase();
        Run(onBack);
    });
}

void buyOptionalShopItem(const OptionalGiftMeg& optionalGiftMeg, BuyShopType buyShopType, Action onBack) {
    // Slots count from 1 here, up to 3. The lambda refers to the parameter, which is fine because
    // it is used only before the function returns.
    const auto choice = [&](int slot) { return Player().GetOptionalGiftItem(optionalGiftMeg.configId, slot); };
    const BuyOptionalShopItem_SendData data{.configId = optionalGiftMeg.configId,
                                            .buyType = static_cast<int>(buyShopType),
                                            .useAdVolume = PlayerDataServices::IsUseGuangGaoJuan(),
                                            .buyToken = SDKHelper::PayOrderId(),
                                            .optionalShop1Number = choice(1),
                                            .optionalShop2Number = choice(2),
                                            .optionalShop3Number = choice(3)};
    Request<BuyOptionalShopItem_RecvData>("buyOptionalShopItem", data, [=](const BuyOptionalShopItem_RecvData& reply) {
        ChangeProps(reply, ShowReward);
        RightActivity::Instance().SyncWeb_OptionalGift(reply.configId, reply.buyCount);
        getPayInfo();
        Run(onBack);
        // Only a purchase for money has an order to close, and that happens after the callback.
        if (buyShopType == BuyShopType::IsPay) SDKHelper::EndPay();
    });
}

// --- saving pot ---

void getSavingPot(Action onComplete) {
    const auto take = [=](const GetSavingPot_RecvData& reply) {
        ChangeProps(reply, {.Reason = {Reason::Purchasing, ChangeScene::MainMenu},
                            .UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei,
                            .IsOpenReceiveNow = true});
        // The new state of the pot goes in before Panel_Home is updated and the pot's window
        // closes; otherwise the refresh would come too early.
        RightActivity::Instance().SyncWeb_SavingPot(reply.savingPotInfo);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
        UIServices::Instance().CloseWindow(UiEnum::Panel_SavingPot);
        EndPurchase();
        Run(onComplete);
    };
    Request<GetSavingPot_RecvData>("getSavingPot", OnlyRolePay_SendData{.payToaken = SDKHelper::PayOrderId()}, take);
}

} // namespace Morvell::ServerHelper
