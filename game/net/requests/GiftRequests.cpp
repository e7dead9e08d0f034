/*
 * Buys and claims offers, and brings the service behind each of them up to date. A reply's goods
 * go through ChangeProps, while its counts, lists or remaining numbers go to the service that owns
 * the offer. What was paid with money is closed only after the goods are booked: buyGift calls
 * EndPay at its very end, and getFlashSaleAward calls EndPurchase when it was given a token. The
 * caller's callback finds the services already changed.
 */
#include "game/net/requests/GiftRequests.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/net/Request.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/offers/GiftServices.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/offers/RechargeLoginService.h"
#include "game/shop/offers/TimeOperateGiftServices.h"
#include "game/ui/UIServices.h"

namespace Morvell::ServerHelper {

namespace {
/// The award window opens at once, over the offer.
constexpr PropChange PetOfferGoods{0, {Reason::BuyProp, ChangeScene::MainMenu}, RefreshUIEffectType::JiangLi_Fei, true};
} // namespace

void buyGift(BuyShopType buyType, int giftId, Action onComplete) {
    const bool isPaid = buyType == BuyShopType::IsPay;
    // The order id is read now, as the request is built, and is sent along for every buyType. The
    // 1 is the same for each purchase.
    const BuyGift_SendData send{{}, static_cast<int>(buyType), giftId, 1, SDKHelper::PayOrderId(),
                                PlayerDataServices::IsUseGuangGaoJuan()};
    Request<BuyGift_RecvData>("buyGift", send, [=](const BuyGift_RecvData& reply) {
        GiftServices::Instance().SetCounts(giftId, reply.buyCount, reply.adCount);
        // The award window opens at once only for a gift that was paid with money.
        ChangeProps(reply, {.UseRefreshEffect = RefreshUIEffectType::JiangLi_Fei, .IsOpenReceiveNow = isPaid});
        getPayInfo();
        Run(onComplete);
        // This comes last, so the payment ends only when the goods are booked and the caller has
        // been told. Without a successful reply it isn't reached.
        if (isPaid) SDKHelper::EndPay();
    });
}

void triggerTimeGift(PopGiftType popGiftType, Action onBack, OnError onError) {
    // The server counts these kinds from one lower: a PopGiftType with the value 3 is sent as 2.
    Request<AddPopGift_RecvData>("triggerTimeGift", AddPopGift_SendData{{}, static_cast<int>(popGiftType) - 1},
        [=](const AddPopGift_RecvData& reply) {
            TimeOperateGiftServices::Instance().SyncWeb_TimeOperate(reply.timeOperateGifts);
            Run(onBack);
        }, std::move(onError));
}

void buyOperateGift_Common(const TimeOperateGift& timeOperateGift, Action onComplete) {
    // Wraps the request for buyers who need no more than the usual: the offers are synced first,
    // so that the redrawn window shows them as they are now.
    buyOperateGift(timeOperateGift, [=](const BuyOperateGift_RecvData& reply) {
        TimeOperateGiftServices::Instance().SyncWeb_TimeOperate(reply.timeOperateGifts);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_PopGift);
        Run(onComplete);
    });
}

void getFlashSaleAward(int cfgId, const std::string& payToken, std::vector<SlotSelectMeg_Web> soltSelectLst,
                       std::function<void(int leftCount)> OnSuccess, OnError onError) {
    Request<LimitSale_RecvData>("getFlashSaleAward", LimitSale_SendData{{}, cfgId, payToken, std::move(soltSelectLst)},
        [=](const LimitSale_RecvData& reply) {
            ChangeProps(reply, PetOfferGoods);
            // The reply names the sale it belongs to, and that id is used instead of cfgId.
            LimitSaleService::Instance().UpdateData(reply.configId, reply.leftCount);
            // A sale that costs things has no token, and so there is no purchase to end.
            if (!payToken.empty()) EndPurchase();
            Run(OnSuccess, reply.leftCount);
        }, std::move(onError));
}

void exchangeTimeGift(int cfgId, std::vector<std::int64_t> petIds, std::vector<SlotSelectMeg_Web> soltSelectLst,
                      Action OnSuccess, OnError onError) {
    const LimitExchange_SendData send{{}, cfgId, std::move(petIds), std::move(soltSelectLst)};
    Request<LimitExchange_RecvData>("exchangeTimeGift", send, [=](const LimitExchange_RecvData& reply) {
        ChangeProps(reply, PetOfferGoods);
        // petIds was moved into the request and is no longer at hand; the reply says which ones
        // are gone.
        LimitExchangeService::Instance().UpdateData(cfgId, reply.delIds);
        Run(OnSuccess);
    }, std::move(onError));
}

void receiveRechargeLogin(int id, int dayIndex, Action onComplete) {
    Request<receiveRechargeLogin_RecvData>("receiveRechargeLogin", receiveRechargeLogin_SendData{{}, id, dayIndex},
        [=](const receiveRechargeLogin_RecvData& reply) {
            // The gains are kept aside until the infos are refreshed, and are shown in the award
            // window after that.
            std::vector<ItemData> gained = ChangeProps(reply);
            RechargeLoginService::Instance().RefreshInfos(reply.rechargeInfos);
            UIServices::Instance().OpenGetAward(std::move(gained), false);
            Run(onComplete);
            // Sent last, so listeners find the refreshed infos and whatever onComplete has
            // changed.
            EventServices::Broadcast(CustomEventType::UpdateHomeBtnStatus);
        });
}

} // namespace Morvell::ServerHelper
