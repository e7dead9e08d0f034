#pragma once
// Orders of what costs real money. The code of an order is its token: it is sent with the request that delivers the
// goods.

#include "game/net/records/ItemRecords.h"
#include "game/net/records/OfferRecords.h"
#include "game/net/records/ShopRecords.h"

#include <string>
#include <vector>

namespace Morvell::ServerHelper {

/// Asks for goods that were paid for with the order `payToaken`.
struct OnlyRolePay_SendData : Account_SendData {
    std::string payToaken;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("payToaken", payToaken); }
};

/// `payId` is the product, ShopId.CNID as text.
struct readyToPay_SendData : RoleFirst_SendData {
    std::string payId;
    int platform = 0;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("payId", payId), f("platform", platform); }
};

struct readyToPay_RecvData {
    std::string code;
    template <class F> void Fields(F&& f) { f("code", code); }
};

struct queryToken_SendData : RoleFirst_SendData {
    std::string buyToken;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("buyToken", buyToken); }
};

/// `flag`: the order is paid.
struct queryToken_RecvData {
    bool flag = false;
    bool error = false;
    template <class F> void Fields(F&& f) { f("flag", flag), f("error", error); }
};

/// An order that was paid and not delivered.
struct lostOrder {
    std::string token;
    std::string payId;
    template <class F> void Fields(F&& f) { f("token", token), f("payId", payId); }
};

struct lostOrderQuery_RecvData {
    std::vector<lostOrder> lostOrders;
    template <class F> void Fields(F&& f) { f("lostOrders", lostOrders); }
};

struct verify_SendData : RoleFirst_SendData {
    std::string vid;
    template <class F> void Fields(F&& f) { RoleFirst_SendData::Fields(f), f("vid", vid); }
};

struct verify_RecvData {
    bool isValid = false;
    template <class F> void Fields(F&& f) { f("isValid", isValid); }
};

/// Here `payId` is a row of ShopId.
struct GetSupplementGift_SendData : Account_SendData {
    std::string buyToken;
    std::string payId;
    template <class F> void Fields(F&& f) { Account_SendData::Fields(f), f("buyToken", buyToken), f("payId", payId); }
};

struct GetSupplementGift_RecvData : OnlyAward_RecvData {
    bool isSuccess = false;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("isSuccess", isSuccess); }
};

struct getVerifyAward_SendData : RoleFirst_SendData {
    std::string buyToken;
    int configId = 0;
    template <class F> void Fields(F&& f) {
        RoleFirst_SendData::Fields(f), f("buyToken", buyToken), f("configId", configId);
    }
};

using getVerifyAward_RecvData = OnlyAward_RecvData;

struct BuyOperateGift_SendData : Account_SendData {
    int configId = 0;
    std::string buyToken;
    std::vector<SlotSelectMeg_Web> selects;
    template <class F> void Fields(F&& f) {
        Account_SendData::Fields(f), f("configId", configId), f("buyToken", buyToken), f("selects", selects);
    }
};

struct BuyOperateGift_RecvData : OnlyAward_RecvData {
    std::vector<TimeOperateGift> timeOperateGifts;
    template <class F> void Fields(F&& f) { OnlyAward_RecvData::Fields(f), f("timeOperateGifts", timeOperateGifts); }
};

/// What the player has paid in all, in dollars and in yuan, counted for different offers.
struct GetPayInfo__RecvData {
    float totalPayUs = 0;
    float totalPayCn = 0;
    float reTotalPayUs = 0;
    float reTotalPayCn = 0;
    float totalRechargePayCn = 0;
    float totalRechargePayUs = 0;
    std::vector<RechargeInfo> rechargeInfo;
    template <class F> void Fields(F&& f) {
        f("totalPayUs", totalPayUs), f("totalPayCn", totalPayCn), f("reTotalPayUs", reTotalPayUs),
            f("reTotalPayCn", reTotalPayCn), f("totalRechargePayCn", totalRechargePayCn),
            f("totalRechargePayUs", totalRechargePayUs), f("rechargeInfo", rechargeInfo);
    }
};

} // namespace Morvell::ServerHelper
