#pragma once
// Answers the game's requests one after another, each in one transaction.

#include "game/net/records/EventRecords.h"
#include "server/core/Requests.h"

#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>

namespace Morvell::Server {

class GameServer {
public:
    explicit GameServer(Settings settings);

    /// The answer to a signed request. A request that comes again gets the answer that it had. Never throws.
    std::string Answer(const std::string& name, std::string_view body);
    /// What "gettime" says: the server's clock and zone.
    std::string Time() const;
    /// The publisher says that an order was paid; false when no such order waits for it.
    bool PayOrder(const std::string& code);
    /// Goes to all players; its id is given here.
    void SendMail(const Mail& mail);

private:
    std::string Act(const std::string& name, std::string_view body);
    std::unique_ptr<StoredPlayer> TakePlayer(const std::string& text);
    void SeedChance(const std::string& request);
    /// Each second, so that a kill leaves next to nothing in the accounts' log.
    void SettleOnAndOn(std::stop_token end);
    /// The role of an account, made when there is none, with a new token.
    ServerHelper::Account_SendData LogIn(const Engine::Json& record, std::string_view sign);

    const Settings _settings;
    const Clock _clock;
    Requests _requests;
    std::mutex _lock; ///< guards what follows
    Store _store;
    std::unordered_map<std::string, std::uint64_t> _timesAsked; ///< by request, for its seed
    std::unique_ptr<StoredPlayer> _lastPlayer; ///< who was written last,
    std::string _lastPlayerText;               ///< and as what
    std::jthread _settler; ///< ends first
};

} // namespace Morvell::Server
