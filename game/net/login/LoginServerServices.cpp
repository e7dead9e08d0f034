/*
 * Finds the game server for an account, and has the login server check tokens, exchange codes and
 * take payment reports. Each request goes through Post, which signs it, and each reply through
 * ReadReply, which reduces every kind of failure to an empty value. A look-up keeps its account
 * and callback in members that its retries share, so a newer one replaces it. Where no address is
 * set, the local server is started on demand and used instead.
 */
#include "game/net/login/LoginServerServices.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/run/Runtime.h"
#include "game/app/ApplicationSettings.h"
#include "game/app/RoutineHelper.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/PathHelper.h"
#include "game/app/root/GameController.h"
#include "game/net/publisher/SDKConfig.h"
#include "game/net/records/LoginServerRecords.h"
#include "server/core/LocalServer.h"

namespace Morvell {

namespace {

/// The reply's data; none when the request failed, the reply is unreadable or has a code other than 0.
template <class Data> std::optional<Data> ReadReply(const HttpResponse& response) {
    LoginServer::Reply<Data> reply;
    // The error is tested first, so that the text is only dereferenced for a response without one.
    if (response.IsAnyError())
        LogError("the login server: {}", response.ErrorMessage());
    else if (!ReadRecord(*response.Text(), reply))
        LogError("the login server's reply is unreadable");
    else if (reply.code != 0)
        LogError("the login server answers with the code {}", reply.code);
    else
        return std::move(reply.data);
    return std::nullopt;
}

} // namespace

// Both are defined here because destroying a unique_ptr needs the complete type of
// Server::LocalServer.
LoginServerServices::LoginServerServices() = default;
LoginServerServices::~LoginServerServices() = default;

void LoginServerServices::GetServerInfo(const std::string& accountId, OnServer onComplete) {
    AccountId = accountId;
    _onComplete = std::move(onComplete);
    // Answers and delayed retries carry the number of their look-up and are dropped once it is out
    // of date, so the callback of a replaced look-up is not run.
    ++_lookUp;
    if (GameController::Instance().IsUseLoginServer) return Retry();
    GameUrl = GetDefaultGameServer();
    // Without the login server the callback runs before GetServerInfo returns, and no version is
    // checked.
    CallResult(Ready);
}

void LoginServerServices::Retry() {
    Post("login", {{"accountId", AccountId}, {"var", ApplicationVersion}},
         [this, lookUp = _lookUp](const HttpResponse& response) {
             if (lookUp == _lookUp) GetServerInfoComplete(response);
         });
}

void LoginServerServices::GetServerInfoComplete(const HttpResponse& response) {
    constexpr int maxRetries = 6;
    // Only a response with an error is tried again. Counting from 0, six retries follow the first
    // request, and the seventh error gives Failed. A readable reply that refuses, with its code or
    // its state, ends the look-up at once.
    if (response.IsAnyError() && _retryCount < maxRetries) {
        LogInfo("GetServerInfoComplete 尝试再次链接服务器 {}", ++_retryCount);
        RoutineHelper::DelayToDo(this, DELAY::WaitForNextFrame, [this, lookUp = _lookUp] {
            // Tested once more, since another look-up may have begun while this one waited for the
            // next frame.
            if (lookUp == _lookUp) Retry();
        });
        return;
    }
    const auto info = ReadReply<LoginServer::ServerInfo>(response);
    if (info && !info->state) LogInfo("GetServerInfoComplete 服务维护中");
    if (!info || !info->state) return CallResult(Failed);
    GameUrl = info->ip;
    MinVersion = info->ver;
    LogInfo("GetServerInfoComplete {} {}", GameUrl, MinVersion);
    State state = Failed; // for a version that is not all numbers
    // The state starts as Failed and changes only if the comparison gets through; the callback
    // receives the address even with MustUpdate.
    Guarded([&] { state = PlayerDataServices::CheckVersion(ApplicationVersion, MinVersion) ? MustUpdate : Ready; });
    CallResult(state);
}

void LoginServerServices::CallResult(State state) const {
    // A copy is called, because the callback may start a new look-up, which would replace
    // _onComplete while it is still running.
    if (const OnServer onComplete = _onComplete) onComplete(state, GameUrl);
}

void LoginServerServices::VerifyToken(const std::string& token, const OnUser& callback) {
    Post("tokenVerify", {{"token", token}}, [callback](const HttpResponse& response) {
        const auto info = ReadReply<LoginServer::TokenInfo>(response);
        // A readable reply is not enough: the flag must be 1. With another flag the user id is
        // still passed on, beside false.
        callback(info && info->flag == 1, info ? info->userId : "");
    });
}

void LoginServerServices::GetWXUserInfo(const std::string& code, const OnUser& getUserInfoAct) {
    Post("wxAccount", {{"code", code}}, [getUserInfoAct](const HttpResponse& response) {
        const auto info = ReadReply<LoginServer::OpenId>(response);
        getUserInfoAct(info.has_value(), info ? info->openId : "");
    });
}

void LoginServerServices::ReportPayment(const std::string& order, const std::function<void(bool isTaken)>& onDone) {
    // The data is read as plain Json because only the success of the reply counts here.
    Post("orderPaid", {{"order", order}},
         [onDone](const HttpResponse& response) { onDone(ReadReply<Json>(response).has_value()); });
}

void LoginServerServices::Post(const std::string& name, HttpForm form, HttpSender::OnCompleted onCompleted) {
    constexpr int timeout = 10;
    std::string values;
    // The values are joined without names or separators in the order of the form, before "sign" is
    // added: the account "u1" with the version "1.2" gives "u11.2". Reordering a caller's fields
    // therefore changes the signature. The local server is started with the same LoginSecret.
    for (const auto& field : form) values += field.second;
    form.emplace_back("sign", LoginServer::Sign(values, ApplicationSettings::Text("LoginSecret")));
    HttpSender(GetLoginServer() + "/").HttpPost(this, name, form, std::move(onCompleted), timeout);
}

std::string LoginServerServices::GetLoginServer() {
    const std::string address = ApplicationSettings::Text("LoginServer");
    // Asked anew for each request, so a local server that has stopped is started again by the next
    // one.
    return address.empty() ? LocalServer().LoginAddress() : address;
}

std::string LoginServerServices::GetDefaultGameServer() {
    const bool isReal = SDKConfig::Instance().SdkConfigData.IsUseRealPath;
    const std::string address = ApplicationSettings::Text(isReal ? "GameServer" : "DevelopersGameServer");
    return address.empty() ? LocalServer().Address() : address;
}

// Looks at the pointer itself, since LocalServer() would start the server. It is false as long as
// no local server has been needed.
bool LoginServerServices::CannotStore() const { return _localServer && !_localServer->IsRunning(); }

Server::LocalServer& LoginServerServices::LocalServer() {
    // The object is made once and kept, even when its start fails, so the returned reference stays
    // valid and a later call tries again.
    if (!_localServer) _localServer = std::make_unique<Server::LocalServer>();
    if (!_localServer->IsRunning()) {
        Guarded([this] { // when it cannot start, requests to it fail, and the login window says so
            _localServer->Start({.DataFolder = PathHelper::PersistentDataPath() / "Server",
                                 .RequestSalt = ApplicationSettings::Text("RequestSalt"),
                                 .LoginSecret = ApplicationSettings::Text("LoginSecret"),
                                 .Seed = Runtime::Current() ? Runtime::Current()->Settings().Seed : 0,
                                 .HasTestRequests = ApplicationSettings::Flag("HasTestRequests"),
                                 .ActivityEnable = ApplicationSettings::Flag("ActivityEnable"),
                                 .GiftCodes = {{ApplicationSettings::Text("GiftCode"),
                                                ApplicationSettings::Number("GiftCodeAward")}}});
        });
    }
    return *_localServer;
}

} // namespace Morvell
