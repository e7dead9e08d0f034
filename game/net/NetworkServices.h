#pragma once
// The road of every request to the game server: it is signed, waits for its turn, is sent again when the connection was
// lost, and its reply is handled after those of all older requests. Features send through the functions of
// ServerHelper.
//
// The body is `sign=<MD5>&data=<JSON>&id=<number>&time=<seconds>`. A new attempt sends the same bytes, so the server
// knows a request that it has done already by its number. The reply is `{code, message, data}`; code 0 is success.

#include "engine/base/Http.h"
#include "engine/base/JsonFwd.h"
#include "engine/base/Signal.h"
#include "game/app/framework/Singleton.h"
#include "game/net/RemoteMethod.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace Morvell {

class NetworkServices : public Singleton<NetworkServices> {
public:
    NetworkServices();
    ~NetworkServices() override;

    static constexpr std::size_t AgentCount = 5; ///< requests on their way at once
    static constexpr float ShowMaskTime = 1;     ///< seconds that the player waits before he sees a mask
    static constexpr float RetryPause = 0.5f;    ///< seconds between a lost connection and the next attempt
    static constexpr int LoginExpired = 108, PlayerBanned = 132; ///< codes that end the login

    /// A server's code and message, or the HTTP status (0: no connection) and what went wrong.
    using OnError = std::function<void(std::int64_t code, const std::string& message)>;

    struct RequestData {
        std::string Method;
        std::string Data; ///< the record as JSON
        /// Takes the reply's data; false when it is not of the kind that was expected.
        std::function<bool(const Json& data)> Result;
        Morvell::NetworkServices::OnError OnError;
    };

    /// A connection was lost for good; and a reply was handled, by the request's name.
    Signal<std::int64_t, const std::string&> onNetworkError;
    Signal<const std::string&> onRemoteCallback;
    Signal<const std::string&> onRemoteFailed; ///< a request has failed, whatever the reason, by its name

    /// Starts afresh with this server: requests that wait are dropped, and so are the handlers of the signals.
    void Init(std::string server);
    /// Drops all requests, on the way back to the login. Their callbacks never run.
    void Reset();
    void AddRequestDataToQueue(RequestData request);
    /// The number of the latest request, and whether it and all before it have ended.
    std::uint64_t LastNetId() const { return _lastNetId; }
    bool HasEnded(std::uint64_t netId) const;
    /// Whether a request of this name, of which there may be only one, is on its way.
    bool ContainsSigle(const std::string& remoteMethodName) const { return _singles.contains(remoteMethodName); }
    /// Whether nothing that happens now can be stored, because the disk is full or the accounts are damaged.
    static bool CannotStore(std::int64_t code);
    static void TellWhyNotStored(std::int64_t code);
    /// Handles what has arrived and sends what waits. Called once a frame.
    void Update();

    /// How requests travel; tests answer them by hand.
    using Transport = std::function<HttpHandle(Engine::HttpRequest, Ref<RefTarget> owner,
                                               std::function<void(Engine::HttpResponse&)>)>;
    void SetTransport(Transport transport) { _transport = std::move(transport); }

private:
    struct WebRequestAgent;
    using Agent = std::unique_ptr<WebRequestAgent>;

    void ShowMask(bool isShown);
    void CheckWorkingRequest();
    void CheckWaitRequest();
    void Send(WebRequestAgent& agent);
    void InterSend(WebRequestAgent& agent);
    void OnNetworkError(const WebRequestAgent& agent);
    void Complete(const WebRequestAgent& agent);
    void OnServerError(const std::string& method, std::int64_t code, const std::string& message);

    std::string _server;
    std::string _salt;
    Transport _transport;
    std::deque<Agent> _waiting, _working; ///< in the order in which they were asked for
    std::set<std::string> _singles;
    std::uint64_t _lastNetId = 0; ///< never starts again, so that no two requests have the same number
    bool _isMaskShown = false;
    bool _hasToldWhyNotStored = false; ///< since the last login
    int _generation = 0;          ///< raised when the requests are dropped
};

} // namespace Morvell
