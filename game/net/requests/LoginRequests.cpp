/*
 * Logs the player in, either at a server or with a made-up snapshot for trying windows. Both ways
 * end in ApplyLoginData, which gets the login data and onLogged. With a server, the token, role id
 * and a fresh PlayerDataServices must be in place before that; in a test it is the transport that
 * must be replaced first. The remaining functions are single requests for a running session.
 */
#include "game/net/requests/LoginRequests.h"

#include "engine/base/Codec.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/root/GameController.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/Request.h"
#include "game/net/records/LoginRecords.h"

#include <fmt/format.h>

namespace Morvell::ServerHelper {

namespace {

// Used for the snapshot's resource 1002 and again in the prepared reply, so that later replies
// agree with the energy shown at the start.
constexpr int TestEnergy = 20;

/// What a server would say to a new player; for trying windows without one.
Login_RecvData TestSnapshot() {
    Login_RecvData data;
    data.heroId = 1000;
    data.level = 1;
    data.resources = {{1001, 998}, {1000, 9999}, {1006, 0}, {1002, TestEnergy}};
    data.items = {{1004, 14}, {1003, 19}};
    data.equips = {{.qualityId = 1, .configId = 5001, .id = 3, .level = 1}};
    // Makes six entries with default values, so code that looks up a slot by its index finds one.
    data.wearEquips.resize(6);
    data.chapterId = 10001;
    data.chapterAwards = {{.awardId = 10001, .state = true}};
    data.bigTalentLevelId = 1000;
    return data;
}

/// Windows can be tried, but nothing that they ask for happens: no request leaves the game, and each succeeds with
/// an empty reply. It says yes where the game asks whether a fight is believed, and the player stays where he is.
void InitFromTest(const Action& onLogged) {
    constexpr int nobodysAccount = -1; // of no server
    const Login_RecvData snapshot = TestSnapshot();
    // Doubled braces are fmt's way to write single ones. With this snapshot the text is
    // {"data":{"flag":1,"chapterId":10001,"level":1,"energy":20}}.
    const std::string reply = fmt::format("{{\"data\":{{\"flag\":1,\"chapterId\":{},\"level\":{},\"energy\":{}}}}}",
                                          snapshot.chapterId, snapshot.level, TestEnergy);
    // Set before ApplyLoginData, so that requests made from there or from onLogged already get the
    // prepared reply. The text is captured by copy, since the transport outlives this function.
    // onDone runs before the handle is returned, so an answer arrives while the request is still
    // being sent.
    NetworkServices::Instance().SetTransport([reply](auto&&, auto&&, const auto& onDone) {
        Engine::HttpResponse success{.Status = 200, .Body = reply};
        onDone(success);
        return HttpHandle();
    });
    PlayerDataServices::Instance().SetAccountId(nobodysAccount);
    ApplyLoginData(snapshot, onLogged);
}

void InitFromServer(const std::string& account, Action onLogged, OnError onFailed) {
    PlayerDataServices& player = PlayerDataServices::Instance();
    player.UserHead = ToBase62(player.TempUserImageUrl);
    const Login_SendData data{.accountId = account,
                              .nick = player.UserName,
                              .head = player.UserHead,
                              .language = static_cast<int>(LanguageHelper::SystemLanguage())};
    // onFailed is copied here because it is needed twice: by this callback, and by the request
    // below, which gets the original moved into it.
    const auto take = [onLogged = std::move(onLogged), onFailed](const Login_RecvData& reply) {
        // A reply can arrive in good order and still hold no role. It counts as a failure, and
        // nothing of it is taken over.
        if (reply.roleId == 0) return Run(onFailed, 0, "a login without a role");
        const bool isTaken = Guarded([&] {
            cacheToken = reply.tokenId;
            cacheRoleId = reply.roleId;
            // From here on the player's data is a new object, so it is fetched through Instance()
            // again and not through `player` from above.
            PlayerDataServices::ReCreateInstance();
            PlayerDataServices::Instance().SetAccountId(reply.roleId);
            ApplyLoginData(reply, onLogged);
        });
        // Besides a failed request, a reply that can't be applied also ends in onFailed, so the
        // caller isn't left waiting.
        if (!isTaken) Run(onFailed, 0, "the login could not be taken over");
    };
    Request<Login_RecvData>("login", data, take, std::move(onFailed));
}

} // namespace

void login(const std::string& account, Action onLogged, OnError failed) {
    // The test way uses neither the account nor `failed`.
    if (GameController::Instance().ConnectType == ConnectType::Test)
        InitFromTest(onLogged);
    else
        InitFromServer(account, std::move(onLogged), std::move(failed));
}

void clearState(Action onComplete, OnError failedAction) {
    Request<clearState_RecvData>(
        "clearState", clearState_SendData(), [=](const clearState_RecvData&) { Run(onComplete); },
        std::move(failedAction));
}

void LinkThridAccount(const std::string& newAccountId, std::function<void(bool isLinked)> backAct) {
    const PlayerDataServices& player = PlayerDataServices::Instance();
    const ThridAccountSendData data{
        .newAccount = newAccountId, .nick = ToBase62(player.TempUserName), .head = ToBase62(player.TempUserImageUrl)};
    // A result of 0 means that the account is linked; any other value reaches backAct as false.
    Request<ThridAccountRecvData>("relevanceAccount", data,
                                  [=](const ThridAccountRecvData& reply) { Run(backAct, reply.result == 0); });
}

// The reply goes straight to ApplyDayChange. No caller is told when the new day has been taken
// over.
void acrossDay() { Request<AcrossDay__RecvData>("acrossDay", OnlyRole_SendData(), ApplyDayChange); }

} // namespace Morvell::ServerHelper
