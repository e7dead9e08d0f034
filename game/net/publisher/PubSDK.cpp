/*
 * Carries requests to the publisher's library and its results back to the game. A request with an
 * answer first stores its callback in _sdkCallback and then goes through CallAndroidSDK; the
 * library answers on that same object, which passes the result on through Deliver. Payments and
 * logouts do not act at once but wait in CallbackQueue until CheckCallback runs them. Each kind of
 * request has a single slot, so a new one replaces a callback that still waits.
 */
#include "game/net/publisher/PubSDK.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/GameController.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/login/LoginServerServices.h"
#include "game/net/publisher/PublisherLibrary.h"

namespace Morvell {

namespace {

/// Hands a result over to whoever waits for it; a second one finds nobody.
template <class Slot, class... Args> void Deliver(Slot& slot, const Args&... args) {
    // The slot is emptied before the call, so the callback may start the next request of its kind
    // without having its new entry wiped afterwards.
    if (const Slot waiting = std::exchange(slot, nullptr)) waiting(args...);
}

void RunLater(std::function<void()> action) { PubSDK::Instance().CallbackQueue.push_back(std::move(action)); }

} // namespace

SDKRoleBaseData::SDKRoleBaseData() {
    const PlayerDataServices& player = PlayerDataServices::Instance();
    // AccountId is that of the last look-up, so this record is right only after
    // LoginServerServices has been asked for the account.
    RoleId = LoginServerServices::Instance().AccountId;
    RoleName = player.UserName;
    RoleLevel = std::to_string(player.PlayerLevel);
}

// --- results ---

void SDKCallback::OnSDKInited(bool result) const { LogInfo("SDK初始化完成{}", result); }
void SDKCallback::ShowProtocol(bool result) const { LogInfo("是否同意了用户协议{}", result); }

void SDKCallback::OnLogined(bool result, const std::string& uid, const std::string& token) {
    LogInfo("the publisher has logged in: {}", result);
    Deliver(OnLoginEvent, result, uid, token);
}

void SDKCallback::OnLogout(bool result) {
    LogInfo("登出完成{}", result);
    if (result) RunLater([] { GameController::BackToLogin(); });
}

void SDKCallback::OnPay(int result, const std::string& productId) {
    LogInfo("支付结果{}  -------  productId{} ", result, productId);
    // Only 1 counts as paid. The product's id is copied, since the reference may not outlive this
    // call, and OnPayEvent is taken from its slot only when the queue gets here.
    RunLater([this, isPaid = result == 1, productId] { Deliver(OnPayEvent, isPaid, productId); });
}

void SDKCallback::OnAdInitComplete(bool result) {
    LogInfo("广告初始化完成{}", result);
    Deliver(OnAdInitEvent, result);
}

void SDKCallback::OnAdPlayComplete(bool result) {
    LogInfo("广告播放完成{}", result);
    Deliver(OnAdPlayEvent, result);
}

// --- requests ---

void PubSDK::SetEventListener() {
    // Drops every callback that still waits, so this belongs before the first request.
    _sdkCallback = {};
    CallAndroidSDK("SetEventListener");
}

void PubSDK::Login(decltype(SDKCallback::OnLoginEvent) callback) {
    // Stored before the call, because the library may answer while the call still runs.
    _sdkCallback.OnLoginEvent = std::move(callback);
    CallAndroidSDK("Login");
}

void PubSDK::Pay(int shopId, const std::string& serverProductId, decltype(SDKCallback::OnPayEvent) callback) {
    constexpr int lastGemPack = 10006;
    const ShopId* product = ConfigService::Get<ShopId>(shopId);
    // Thrown before the slot is touched, so a payment that still waits keeps its callback.
    if (!product) throw Error(fmt::format("there is no product {}", shopId));
    _sdkCallback.OnPayEvent = std::move(callback);
    PayData data;
    data.ExtInfo = serverProductId;
    data.ProductId = std::to_string(product->CNID);
    data.ProductName = data.ProductDesc = product->Des;
    data.ProductPrice = std::to_string(product->CNPrice);
    // Products up to and including 10006 name diamonds as their currency; 10007 and above keep the
    // record's default.
    if (shopId <= lastGemPack) data.CurrencyName = "钻石";
    CallAndroidSDK("Pay", WriteRecord(data));
}

void PubSDK::InitAd(std::function<void(bool)> callback) {
    _sdkCallback.OnAdInitEvent = std::move(callback);
    CallAndroidSDK("InitAd");
}

void PubSDK::PlayAd(std::function<void(bool)> callback) {
    _sdkCallback.OnAdPlayEvent = std::move(callback);
    CallAndroidSDK("PlayAd");
}

void PubSDK::UpRole(PubEventType type) {
    UpSDKRoleData data;
    data.CreateTime = PlayerDataServices::Instance().RoleCreateTime;
    data.EventType = type;
    CallAndroidSDK("UpRole", WriteRecord(data));
}

void PubSDK::ShowProtocol() { CallAndroidSDK("ShowProtocol"); }

void PubSDK::Logout() {
    CallAndroidSDK("Logout");
    GameController::BackToLogin();
}

void PubSDK::Exit() { CallAndroidSDK("Exit"); }

void PubSDK::CheckCallback() {
    if (CallbackQueue.empty()) return;
    // One action runs per call. It leaves the queue before it runs, so it may add others, and it
    // is not run again if it throws.
    const std::function<void()> action = std::move(CallbackQueue.front());
    CallbackQueue.pop_front();
    if (action) action();
}

void PubSDK::CallAndroidSDK(const std::string& methodName, const std::string& data) {
    PublisherLibrary::Call(methodName, data, _sdkCallback);
}

} // namespace Morvell
