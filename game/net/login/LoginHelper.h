#pragma once
// The first step of a login: who is the player? Two ways are there: the device itself (guest), and the publisher, whose
// token the login server checks. All others fail.

#include "game/app/framework/Singleton.h"

#include <functional>
#include <string>

namespace Morvell::Login {

enum class LoginType {
    Null = -1,
    GoogleLogin = 2,
    GuestLogin = 3,
    WXWebLogin = 5,
    FaceBookLogin = 6,
    ByteDanceWebLogin = 7,
    PubLogin = 8
};
enum class LoginPlatform {
    His,
    GUEST,
    FACEBOOK,
    GOOGLE,
    GOOGLE_GAMES,
    WXWebLogin = 6,
    ByteDanceWeb = 7,
    PubAndroid = 8
};

using LoginCallBack = std::function<void(bool isSuccess, const std::string& account, const std::string& data)>;

class LoginHelper : public Singleton<LoginHelper> {
public:
    /// How the player has logged in; Null after a failure.
    LoginType NowLoginType = LoginType::Null;
    LoginPlatform NowLoginPlatform = LoginPlatform::His;

    /// Runs the callback exactly once.
    void StartLogin(LoginType type, LoginPlatform platform, LoginCallBack callback);
    void AutoLogin(LoginType type, LoginPlatform platform, LoginCallBack callback) {
        StartLogin(type, platform, std::move(callback));
    }

    /// No second account can be linked to a login, and none is remembered: these say so. The login stays as it is.
    static bool IsCanLinkThirdAccount(LoginType, LoginPlatform) { return false; }
    static void LinkThirdAccount(LoginType, LoginPlatform, const LoginCallBack& callback) { CheckLogin(callback); }
    static bool IsHaveLoginHis() { return false; }
    static void CheckLogin(const LoginCallBack& callback) {
        if (callback) callback(false, "", "");
    }
};

} // namespace Morvell::Login
