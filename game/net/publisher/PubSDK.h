#pragma once
// The gateway to the publisher: it logs the player in, takes payments, plays ads and hears what happens to the role.
// The publisher's own library is called by names of operations with JSON texts and answers through SDKCallback; on the
// desktop a small one of our own stands in its place (PublisherLibrary.cpp).

#include "game/app/framework/Singleton.h"

#include <deque>
#include <functional>
#include <string>

namespace Morvell {

enum class PubEventType { unknown = 1, online, create, levelUp, offline, other };

/// The role, as every message to the publisher begins.
struct SDKRoleBaseData {
    std::string RoleId, RoleName, RoleLevel, ServerId = "1", ServerName = "1";
    SDKRoleBaseData(); ///< of the player who is logged in
    template <class F> void Fields(F&& f) {
        f("RoleId", RoleId), f("RoleName", RoleName), f("RoleLevel", RoleLevel), f("ServerId", ServerId),
            f("ServerName", ServerName);
    }
};

struct UpSDKRoleData : SDKRoleBaseData {
    std::string CreateTime;
    PubEventType EventType = PubEventType::unknown;
    template <class F> void Fields(F&& f) {
        SDKRoleBaseData::Fields(f), f("CreateTime", CreateTime), f("EventType", EventType);
    }
};

struct PayData : SDKRoleBaseData {
    std::string ExtInfo; ///< the game server's order
    std::string ProductId, ProductName, ProductDesc, ProductPrice, CurrencyName;
    template <class F> void Fields(F&& f) {
        SDKRoleBaseData::Fields(f), f("ExtInfo", ExtInfo), f("ProductId", ProductId), f("ProductName", ProductName),
            f("ProductDesc", ProductDesc), f("ProductPrice", ProductPrice), f("CurrencyName", CurrencyName);
    }
};

/// What the publisher's library reports. Of each kind the latest request hears, and only once.
class SDKCallback {
public:
    std::function<void(bool result, const std::string& uid, const std::string& token)> OnLoginEvent;
    std::function<void(bool success, const std::string& productId)> OnPayEvent;
    std::function<void(bool result)> OnAdInitEvent, OnAdPlayEvent;

    void OnSDKInited(bool result) const;
    void ShowProtocol(bool result) const;
    void OnLogined(bool result, const std::string& uid, const std::string& token);
    void OnLogout(bool result);
    void OnPay(int result, const std::string& productId);
    void OnAdInitComplete(bool result);
    void OnAdPlayComplete(bool result);
};

class PubSDK : public Singleton<PubSDK> {
public:
    /// The publisher's library reports here from now on. Called once, when the game starts.
    void SetEventListener();
    void Login(decltype(SDKCallback::OnLoginEvent) callback);
    /// Pays for a product (ShopId row) of the order `serverProductId`.
    void Pay(int shopId, const std::string& serverProductId, decltype(SDKCallback::OnPayEvent) callback);
    void InitAd(std::function<void(bool)> callback);
    void PlayAd(std::function<void(bool)> callback);
    /// Reports what has happened to the role.
    void UpRole(PubEventType type);
    void ShowProtocol();
    /// Logs out and goes back to the login window.
    void Logout();
    /// Ends the game, as the publisher wants it.
    void Exit();

    /// Results wait here for the frame loop, which takes one a frame.
    std::deque<std::function<void()>> CallbackQueue;
    void CheckCallback();

private:
    void CallAndroidSDK(const std::string& methodName, const std::string& data = "");
    SDKCallback _sdkCallback;
};

} // namespace Morvell
