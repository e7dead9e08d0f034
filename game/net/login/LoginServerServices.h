#pragma once
// The login server says on which game server an account plays, whether this version of the game is recent enough, and
// whose a publisher's token is. Where the settings name no servers, the local one that runs inside the game is both.

#include "game/app/framework/Singleton.h"
#include "game/net/HttpSender.h"

#include <functional>
#include <memory>
#include <string>

namespace Morvell {

namespace Server {
class LocalServer;
}

class LoginServerServices : public Singleton<LoginServerServices> {
public:
    LoginServerServices();
    ~LoginServerServices() override;

    /// What a look-up ends with.
    enum State { Failed = -1, Ready = 0, MustUpdate = 1 };
    using OnServer = std::function<void(int state, const std::string& gameUrl)>;
    using OnUser = std::function<void(bool isValid, const std::string& userId)>;

    std::string GameUrl;    ///< the game server of the last look-up
    std::string MinVersion; ///< the oldest version of the game that may play
    std::string AccountId;  ///< the account that was looked up last

    /// Looks an account's game server up. A later look-up takes the place of one that still runs.
    void GetServerInfo(const std::string& accountId, OnServer onComplete);
    /// Whose login of the publisher a token proves.
    void VerifyToken(const std::string& token, const OnUser& callback);
    /// Trades the code of a chat account for its id.
    void GetWXUserInfo(const std::string& code, const OnUser& getUserInfoAct);

    /// On the desktop the game is its own publisher: it tells the server that an order was paid.
    void ReportPayment(const std::string& order, const std::function<void(bool isTaken)>& onDone);

    std::string GetLoginServer();
    std::string GetDefaultGameServer();
    /// The one inside the game; it starts when it is first needed.
    Server::LocalServer& LocalServer();
    /// That one was needed and could not start.
    bool CannotStore() const;

private:
    void Retry();
    void GetServerInfoComplete(const HttpResponse& response);
    void CallResult(State state) const;
    /// Posts a form and signs its values.
    void Post(const std::string& name, HttpForm form, HttpSender::OnCompleted onCompleted);

    OnServer _onComplete;
    int _lookUp = 0;     ///< number of the latest one
    int _retryCount = 0; ///< of all look-ups of this run
    std::unique_ptr<Server::LocalServer> _localServer;
};

} // namespace Morvell
