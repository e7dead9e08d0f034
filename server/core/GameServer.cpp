#include "server/core/GameServer.h"

#include "engine/base/Log.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/Wire.h"
#include "server/requests/AllRequests.h"

#include <openssl/rand.h>

#include <chrono>
#include <thread>

namespace Morvell::Server {

namespace {
using ServerHelper::Account_SendData;

constexpr std::size_t MostReadPlayers = 100;

/// In the game's process the game registers the tables, perhaps a moment after the first request.
void WaitForTables() {
    using namespace std::chrono_literals;
    for (int i = 0; i < 300 && !ConfigService::IsInit(); ++i) std::this_thread::sleep_for(10ms);
    if (!ConfigService::IsInit()) throw Refusal(Code::Failed, "there are no tables");
}

/// Nobody can guess it; it fits a signed 64-bit number and is not 0.
std::int64_t NewToken() {
    std::uint64_t bits = 0;
    if (RAND_bytes(reinterpret_cast<unsigned char*>(&bits), sizeof bits) != 1) throw Engine::Error("no random bytes");
    return static_cast<std::int64_t>(bits >> 1 | 1);
}

std::string Refuse(const std::string& name, Code code, const char* reason) {
    Engine::LogWarning("server: {} refused, {}: {}", name, static_cast<int>(code), reason);
    return WriteAnswer(static_cast<int>(code), reason, nullptr);
}
} // namespace

GameServer::GameServer(Settings settings)
    : _settings(std::move(settings)), _clock(_settings.ClockOffset, _settings.ZoneHours), _store(_settings.DataFolder) {
    AddAllRequests(_requests);
}

std::string GameServer::Answer(const std::string& name, std::string_view body) {
    try {
        return Act(name, body);
    } catch (const Refusal& refusal) {
        return Refuse(name, refusal.Why, refusal.what());
    } catch (const std::exception& error) {
        Engine::LogError("server: {}: {}", name, error.what());
        return Refuse(name, Code::Failed, "the server has a fault");
    }
}

std::string GameServer::Act(const std::string& name, std::string_view body) {
    const std::optional<SignedRequest> request = ReadBody(body);
    if (!request) throw Refusal(Code::Unreadable, "no signed record");
    if (!IsSigned(body, _settings.RequestSalt)) throw Refusal(Code::BadSignature, "the signature is wrong");
    const std::optional<Engine::Json> record = Engine::ParseJson(request->Data);
    if (!record || !record->is_object()) throw Refusal(Code::Unreadable, "the record is no JSON");
    const Requests::Handler* handler = _requests.Find(name);
    if (!handler) throw Refusal(Code::UnknownRequest, "no such request");
    WaitForTables();

    const std::lock_guard guard(_lock);
    Transaction change = _store.Begin();
    const bool isLogin = name == "login";
    Account_SendData ids;
    if (isLogin)
        ids = LogIn(*record, request->Sign);
    else
        Engine::FromJson(*record, ids);
    if (std::optional<std::string> answer = _store.FindAnswer(ids.tokenId, request->Id)) return *std::move(answer);

    const std::optional<Store::Role> role = _store.ReadRole(ids.roleId);
    if (!role || role->Token == 0 || role->Token != ids.tokenId)
        throw Refusal(Code::LoginExpired, "the login is no longer valid");
    if (!isLogin && !role->LoginSign.empty()) _store.ForgetLoginSign(ids.roleId);
    Player player = ReadPlayer(ids.roleId, role->Player);
    Visit visit(player, ids.roleId, ids.tokenId, request->Id, _store, _clock, _settings);
    std::string answer = WriteAnswer(0, "", (*handler)(visit, *record));
    if (!visit.IsDeleted) WritePlayer(ids.roleId, std::move(player));
    _store.KeepAnswer(ids.tokenId, request->Id, answer);
    change.Commit();
    return answer;
}

Player GameServer::ReadPlayer(std::int64_t roleId, const std::string& text) const {
    if (const auto last = _lastPlayers.find(roleId); last != _lastPlayers.end() && last->second.Text == text)
        return last->second.Player;
    Player player;
    Engine::ReadRecord(text, player);
    return player;
}

void GameServer::WritePlayer(std::int64_t roleId, Player player) {
    std::string text = Engine::WriteRecord(player);
    _store.WritePlayer(roleId, text);
    if (_lastPlayers.size() >= MostReadPlayers) _lastPlayers.clear();
    _lastPlayers.insert_or_assign(roleId, ReadRecord{std::move(text), std::move(player)});
}

Account_SendData GameServer::LogIn(const Engine::Json& record, std::string_view sign) {
    ServerHelper::Login_SendData login;
    Engine::FromJson(record, login);
    Require(IsAccountName(login.accountId), "no account has such a name");
    const std::optional<std::int64_t> known = _store.FindRole(login.accountId);
    const std::int64_t roleId = known ? *known : _store.AddRole(login.accountId);
    const std::optional<Store::Role> role = _store.ReadRole(roleId);
    if (role && role->LoginSign == sign) return {role->Token, roleId}; // the same request once more
    const std::int64_t token = NewToken();
    _store.WriteLogin(roleId, token, std::string(sign));
    return {token, roleId};
}

std::string GameServer::Time() const {
    return Engine::CompactJson({{"currentSeconds", _clock.Now()}, {"timeZone", _clock.ZoneHours()}});
}

bool GameServer::PayOrder(const std::string& code) {
    const std::lock_guard guard(_lock);
    return _store.PayOrder(code);
}

void GameServer::SendMail(const Mail& mail) {
    const std::lock_guard guard(_lock);
    _store.AddMail(Engine::WriteRecord(mail));
}

} // namespace Morvell::Server
