/*
 * Runs a purchase as a chain of answers: Pay gets an order code for the product from the server,
 * SDKPay hands it to the publisher, and StartPayQuest then asks the server about the payment. Once
 * a purchase has been let in, every ending goes through Complete, which tells the buyer, closes
 * the mask and raises _number. Each step remembers the _number it began with and drops its answer
 * when that has changed. The SDKHelper functions below pass payments on to this single purchase
 * and look up products and prices.
 */
#include "game/net/publisher/Purchase.h"

#include "engine/base/Log.h"
#include "game/app/framework/TimerService.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/PubSDK.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/PayRequests.h"
#include "game/shop/slotmachine/SlotMachineServices.h"
#include "game/ui/UIServices.h"

#include <charconv>

namespace Morvell {

void Purchase::Pay(int shopId, OnResult endAct, std::string payId) {
    // A second purchase is turned down at once, without touching the mask or the running one. This
    // also holds while the request for the last goods is under way.
    if (_isInPurchasing || !NetworkServices::Instance().HasEnded(_goodsRequest)) {
        if (endAct) endAct(false);
        return;
    }
    UIServices::Instance().OpenLoadMask();
    _endAct = std::move(endAct);
    // A blank payId means that the product is chosen by shopId, whose CNID then becomes the payId.
    if (payId.find_first_not_of(" \t\r\n") == std::string::npos) {
        const ShopId* product = ConfigService::TryGet<ShopId>(shopId);
        if (!product) {
            Complete(false);
            return LogError("ShopId is null : {}", shopId);
        }
        payId = std::to_string(product->CNID);
    }
    int number = 0;
    // The whole text must be a number that fits an int: "12a" stops at the a and is refused. The
    // number itself is not used; the text goes on.
    const auto [end, fault] = std::from_chars(payId.data(), payId.data() + payId.size(), number);
    if (fault != std::errc() || end != payId.data() + payId.size()) {
        Complete(false);
        return LogError("payId 无法转换:{}", payId);
    }
    _isInPurchasing = true;
    ServerHelper::readyToPay(
        payId,
        [this, payId, mine = _number](const std::string& code) {
            // If the purchase began with _number 3 and was abandoned, _number is now 4 and this
            // late code is ignored.
            if (mine == _number) SDKPay(payId, code);
        },
        [this, mine = _number](std::int64_t, const std::string&) {
            if (mine == _number) Complete(false);
        });
}

void Purchase::SDKPay(const std::string& payId, const std::string& code) {
    UIServices::Instance().OpenLoadMask();
    const int shopId = SDKHelper::GetExcelIdByShopId(payId);
    if (shopId == -1) return Complete(false);
    PubSDK::Instance().Pay(shopId, code, [this, payId, code, mine = _number](bool success, const std::string&) {
        if (mine != _number) return;
        LogInfo("购买{}{}", payId, success ? "成功" : "失败");
        if (!success) return Complete(false);
        // Set only after the publisher reports success, because StartPayQuest reads the order from
        // here.
        PayOrderId = code;
        StartPayQuest([this](bool isPaid) { Complete(isPaid); });
    });
}

void Purchase::StartPayQuest(OnResult complete) {
    // bind_front copies PayOrderId, so a later change of it does not alter the question being
    // repeated.
    _payReQuest.StartQuest(std::bind_front(ServerHelper::queryToken, PayOrderId), std::move(complete));
}

void Purchase::Complete(bool isPaid) {
    // _endAct is emptied before the call, so the buyer hears only once.
    if (const OnResult endAct = std::exchange(_endAct, nullptr)) Guarded([&] { endAct(isPaid); });
    // Read after endAct has run, so that a request for the goods sent in there is the one Pay
    // waits for.
    if (isPaid) _goodsRequest = NetworkServices::Instance().LastNetId();
    UIServices::Instance().CloseLoadMask();
    _isInPurchasing = false;
    ++_number;
}

void Purchase::Abandon() {
    if (!_isInPurchasing) return;
    // With the questions stopped and _endAct emptied, Complete(false) reaches no buyer. It still
    // closes the mask and raises _number, which shuts out late answers.
    _payReQuest.Stop();
    _endAct = nullptr;
    Complete(false);
}

void SDKHelper::Pay(int shopId, OnResult endAct, std::string payId) {
    Purchase::Instance().Pay(shopId, std::move(endAct), std::move(payId));
}

const std::string& SDKHelper::PayOrderId() { return Purchase::Instance().PayOrderId; }
bool SDKHelper::IsInPur() { return Purchase::Instance().IsInPurchasing(); }
void SDKHelper::StartPayQuest(OnResult complete) { Purchase::Instance().StartPayQuest(std::move(complete)); }

void SDKHelper::EndPay() {
    SlotMachineServices::Instance().SetSlotInfoChanged();
    LogInfo("消耗订单{}", PayOrderId());
}

void SDKHelper::CheckInPurchasing() {
    // Abandon returns at once if the purchase has ended before the timer does.
    TimerService::Instance().Decrease(&Purchase::Instance(), 0.1f, [] { Purchase::Instance().Abandon(); });
}

int SDKHelper::GetPlatform() {
    const SDKPlatform platform = SDKConfig::Instance().SdkConfigData.SdkPlatform;
    // WebGL shares 0 with iOS; Android stays 1 and PC 2.
    return platform == SDKPlatform::WebGL ? 0 : static_cast<int>(platform);
}

int SDKHelper::GetExcelIdByShopId(const std::string& nowShopId) {
    // Numbers are compared as text, so "007" does not find CNID 7. Of several rows with the same
    // CNID the first is taken.
    for (const ShopId* row : ConfigService::GetAll<ShopId>())
        if (std::to_string(row->CNID) == nowShopId) return row->Id;
    return -1;
}

std::string SDKHelper::GetPriceText(float price) {
    constexpr int inCurrency = 110113;
    return LanguageHelper::GetLanguageFormat(inCurrency, {price});
}

std::string SDKHelper::GetPriceText(float us, float cn) { return GetPriceText(LanguageHelper::IsCN() ? cn : us); }

std::string SDKHelper::GetProductPriceText(int shopId) {
    const ShopId* product = ConfigService::Get<ShopId>(shopId);
    return product ? GetPriceText(product->GPPrice, static_cast<float>(product->CNPrice)) : "";
}

} // namespace Morvell
