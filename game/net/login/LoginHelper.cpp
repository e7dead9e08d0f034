/*
 * Turns a login type into an account and hands it to the caller's callback. The guest's account is
 * ready at once, while the publisher's takes two answers, first its token and then the login
 * server's check of it. Both ways, and the types that fail, end in the same closure, which records
 * the outcome.
 */
#include "game/net/login/LoginHelper.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/GameController.h"
#include "game/net/login/LoginServerServices.h"
#include "game/net/publisher/PubSDK.h"
#include "game/net/publisher/SdkTool.h"

namespace Morvell::Login {

namespace {

using OnAccount = std::function<void(bool isSuccess, const std::string& account)>;

void PublisherLogin(const OnAccount& onAccount) {
    // GetServerInfo reads this flag later and then asks the login server for the game server
    // instead of taking the default one.
    GameController::Instance().IsUseLoginServer = true;
    PubSDK::Instance().Login([=](bool result, const std::string&, const std::string& token) {
        if (result)
            LoginServerServices::Instance().VerifyToken(token, onAccount);
        else
            onAccount(false, "");
    });
}

} // namespace

void LoginHelper::StartLogin(LoginType type, LoginPlatform platform, LoginCallBack callback) {
    // The state is set before the callback runs, so the callback can already read it. A failure
    // saves Null (-1) as the last type but keeps the previous platform.
    const OnAccount loginBack = [=, this](bool isSuccess, const std::string& account) {
        NowLoginType = isSuccess ? type : LoginType::Null;
        if (isSuccess) NowLoginPlatform = platform;
        PlayerDataServices::Instance().LastLoginType.SetValue(static_cast<int>(NowLoginType));
        if (callback) callback(isSuccess, account, "");
    };
    switch (type) {
    case LoginType::GuestLogin:
        return loginBack(true, SdkTool::GetCusDeviceId());
    case LoginType::PubLogin:
        return PublisherLogin(loginBack);
    default:
        return loginBack(false, "");
    }
}

} // namespace Morvell::Login
