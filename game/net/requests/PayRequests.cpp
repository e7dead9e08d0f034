/*
 * Takes a purchase through its steps on the server and books what was paid for. readyToPay yields
 * the order's code, queryToken tells whether it is paid, and then one of the delivering requests
 * sends SDKHelper::PayOrderId() and applies the goods from its reply. Deliveries must therefore be
 * asked for while the order is open, and their replies end it only after the goods are booked.
 * getPayInfo then spreads the paid totals over the services that count them.
 */
#include "game/net/requests/PayRequests.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/net/Request.h"
#include "game/net/publisher/LostOrders.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/shop/slots/GiftSlots.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

void readyToPay(const std::string& payID, std::function<void(const std::string&)> complete, OnError failedAction) {
    // The leading `{}` leaves the first part of the record at its defaults. The other values
    // follow by position, so their order must match the record's.
    Request<readyToPay_RecvData>("readyToPay", readyToPay_SendData{{}, payID, SDKHelper::GetPlatform()},
        [=](const readyToPay_RecvData& reply) { Run(complete, reply.code); }, std::move(failedAction));
}

void queryToken(const std::string& orderToken, std::function<void(bool)> onComplete, OnError failedAction) {
    Request<queryToken_RecvData>("queryToken", queryToken_SendData{{}, orderToken},
        [=](const queryToken_RecvData& reply) {
            // The caller hears `flag` alone; `error` only chooses the line that is logged.
            if (!reply.flag)
                LogInfo("没有查询到订单信息，尝试再次查询");
            else if (reply.error)
                LogInfo("查询到异常订单，订单ID：{}", orderToken);
            else
                LogInfo("查询到订单信息，获取奖励");
            Run(onComplete, reply.flag);
        }, std::move(failedAction));
}

void verify(const std::string& tradeId, std::function<void(bool)> onComplete, OnError failedAction) {
    Request<verify_RecvData>("verify", verify_SendData{{}, tradeId},
        [=](const verify_RecvData& reply) {
            LogInfo("{}", reply.isValid ? "验证成功" : "验证失败");
            Run(onComplete, reply.isValid);
        }, std::move(failedAction));
}

void lostOrderQuery(Action onComplete, OnError failedAction) {
    Request<lostOrderQuery_RecvData>("lostOrderQuery", RoleFirst_SendData{},
        [=](const lostOrderQuery_RecvData& reply) {
            LostOrders::Instance().PayByDropOrder(reply.lostOrders);
            Run(onComplete);
        }, std::move(failedAction));
}

void getSupplementGift(const std::string& payId, Action onBack) {
    // Read once, before sending, so the log in the reply names the same order as the request even
    // if the current order has changed by then.
    const std::string order = SDKHelper::PayOrderId();
    Request<GetSupplementGift_RecvData>("getSupplementGift", GetSupplementGift_SendData{{}, order, payId},
        [=](const GetSupplementGift_RecvData& reply) {
            // Both outcomes go on to EndPurchase and `onBack`, so `onBack` does not mean that
            // goods have arrived; a failure shows only in the log.
            if (reply.isSuccess)
                ChangeProps(reply, {0, {Reason::Purchasing, ChangeScene::MainMenu}, RefreshUIEffectType::JiangLi_Fei,
                                    true});
            else
                LogError("服务器补单失败  支付id:{} 订单号:{}", payId, order);
            EndPurchase();
            Run(onBack);
        });
}

void getVerifyAward(int configId, Action onComplete, OnError failedAction) {
    Request<getVerifyAward_RecvData>("getVerifyAward", getVerifyAward_SendData{{}, SDKHelper::PayOrderId(), configId},
        [=](const getVerifyAward_RecvData& reply) {
            ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei});
            // The two steps of EndPurchase are written out here because `onComplete` runs between
            // them, while the order is still open.
            getPayInfo();
            Run(onComplete);
            SDKHelper::EndPay();
        }, std::move(failedAction));
}

void getPayInfo(Action onBack) {
    Request<GetPayInfo__RecvData>("getPayInfo", OnlyRole_SendData{}, [=](const GetPayInfo__RecvData& reply) {
        // Mind the order of the arguments: RightActivity and RechargeLoginService take the Cn
        // total first, the player's data takes the Us total first.
        RightActivity::Instance().Sync_PayPlan(reply.reTotalPayCn, reply.reTotalPayUs);
        Player().SyncWeb_PayInfo(reply.totalPayUs, reply.totalPayCn);
        RechargeLoginService::Instance().RefreshData(reply.totalRechargePayCn, reply.totalRechargePayUs,
                                                     reply.rechargeInfo);
        Run(onBack);
    });
}

void EndPurchase() {
    // Does not wait for the totals; the order is ended as soon as the request has been handed
    // over.
    getPayInfo();
    SDKHelper::EndPay();
}

void buyOperateGift(const TimeOperateGift& timeOperateGift,
                    std::function<void(const BuyOperateGift_RecvData&)> onComplete) {
    // Filled before sending, so it holds the order that is open at the time of the call.
    const BuyOperateGift_SendData send{{}, timeOperateGift.giftId, SDKHelper::PayOrderId(),
                                       GetSlotSelectMeg(timeOperateGift.giftInfo, false)};
    Request<BuyOperateGift_RecvData>("buyOperateGift", send, [=](const BuyOperateGift_RecvData& reply) {
        ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei, .IsOpenReceiveNow = true});
        UIServices::Instance().UpdateWindow(UiEnum::Panel_PopGift);
        // Unlike in getVerifyAward, the order is already ended when `onComplete` runs. The
        // callback gets the reply by reference and must copy what it wants to keep.
        EndPurchase();
        Run(onComplete, reply);
    });
}

} // namespace Morvell::ServerHelper
