/*
 * Turns a signed body into an answer's text, with one lock and one transaction around the work on
 * the accounts. Act checks the body before it takes the lock, looks for a kept answer, and else
 * runs the handler and stores player and answer together; Answer turns exceptions into refusals. A
 * thread settles the store under the same lock. The player written last stays in memory beside his
 * text, which spares the next request the reading when the stored text is still the same.
 */
#include "server/core/GameServer.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/Wire.h"
#include "server/requests/AllRequests.h"

#include <chrono>
#include <condition_variable>
#include <thread>

namespace Morvell::Server {

namespace {
using ServerHelper::Account_SendData;

/// Some 25,000 pieces. The login's reply must stay below what the game reads.
constexpr std::size_t LargestPlayer = 1500u << 10;

/// In the game's process the game registers the tables, perhaps a moment after the first request.
void WaitForTables() {
    using namespace std::chrono_literals;
    // At most 300 naps of 10 ms, about three seconds. Act calls this before it takes the lock, so
    // others are not held up meanwhile.
    for (int i = 0; i < 300 && !ConfigService::IsInit(); ++i) std::this_thread::sleep_for(10ms);
    if (!ConfigService::IsInit()) throw Refusal(Code::Failed, "there are no tables");
}

std::string Refuse(const std::string& name, Code code, const char* reason) {
    Engine::WriteLog(code == Code::Damaged ? Engine::LogLevel::Error : Engine::LogLevel::Warning,
                     fmt::format("server: {} refused, {}: {}", name, static_cast<int>(code), reason));
    return WriteAnswer(static_cast<int>(code), reason, nullptr);
}
} // namespace

GameServer::GameServer(Settings settings)
    : _settings(std::move(settings)), _clock(_settings.ClockOffset, _settings.ZoneHours), _store(_settings.DataFolder) {
    AddAllRequests(_requests);
    // Comes last because the thread uses the lock and the store from its start.
    _settler = std::jthread([this](std::stop_token end) { SettleOnAndOn(std::move(end)); });
}

void GameServer::SettleOnAndOn(std::stop_token end) {
    std::condition_variable_any wait;
    std::unique_lock guard(_lock);
    // The wait lets go of the lock, so requests get in between, and has it again when it returns.
    // A stop wakes it at once and ends the loop; a second without one leads to Settle.
    while (!wait.wait_for(guard, end, std::chrono::seconds(1), [&] { return end.stop_requested(); }))
        Engine::Guarded([this] { _store.Settle(); });
}

std::string GameServer::Answer(const std::string& name, std::string_view body) {
    try {
        return Act(name, body);
    } catch (const Refusal& refusal) {
        return Refuse(name, refusal.Why, refusal.what());
    } catch (const DamagedFile& damage) { // the next start repairs it
        return Refuse(name, Code::Damaged, damage.what());
    } catch (const NoRoom& reason) {
        return Refuse(name, Code::NoRoom, reason.what());
    } catch (const std::exception& error) {
        // The real text goes to the log only, the game gets a general one. Refuse then adds a
        // warning of its own.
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
    if (!IsBounded(*record)) throw Refusal(Code::Unreadable, "a list or a text is too long");
    const Requests::Handler* handler = _requests.Find(name);
    if (!handler) throw Refusal(Code::UnknownRequest, "no such request");
    WaitForTables();

    // Declared before the transaction and so destroyed after it: the transaction also ends under
    // the lock.
    const std::lock_guard guard(_lock);
    Transaction change = _store.Begin();
    const bool isLogin = name == "login";
    // The one refusal that commits first, so that what TakeNotice did is kept though the login
    // fails.
    if (const std::optional<Code> notice = isLogin ? _store.TakeNotice() : std::nullopt) {
        change.Commit();
        throw Refusal(*notice, "the accounts' file was damaged");
    }
    const Account_SendData ids = isLogin ? LogIn(*record, request->Sign) : ReadRequest<Account_SendData>(*record);
    // Stands before the checks of token and number, so a repeat gets its kept answer and is not
    // refused as too old.
    if (std::optional<Store::Answer> known = _store.FindAnswer(ids.tokenId, request->Id)) {
        Require(known->Request == name, "another request had this number");
        return std::move(known->Text);
    }

    const std::optional<Store::Role> role = _store.ReadRole(ids.roleId);
    // Token 0 means no login, even when the request sends 0 as well.
    if (!role || role->Token == 0 || role->Token != ids.tokenId)
        throw Refusal(Code::LoginExpired, "the login is no longer valid");
    // With Forgotten at 40, number 40 is refused and 41 goes on.
    Require(request->Id > role->Forgotten, "the request is too old: it may have been done");
    // Another request with the valid token shows that the login's answer arrived, so its sign is
    // no longer needed to recognise a repeat.
    if (!isLogin && !role->LoginSign.empty()) _store.ForgetLoginSign(ids.roleId);

    SeedChance(name);
    std::unique_ptr<StoredPlayer> player = TakePlayer(role->Player);
    Visit visit(*player, ids.roleId, ids.tokenId, request->Id, {_store, _clock, _settings, _requests.On},
                isLogin || name == "acrossDay");
    Engine::Json data;
    (*handler)(visit, *record, data);
    // A deleted player is neither written nor remembered; TakePlayer has already emptied
    // _lastPlayer.
    if (!visit.IsDeleted) {
        visit.On.AfterVisit(visit);
        std::string text = player->Text();
        // Who is already above the limit may stay as large but not grow: stored with 1,600,000
        // bytes, he is refused at 1,600,001.
        Require(isLogin || text.size() <= std::max(LargestPlayer, role->Player.size()), "the player has too much");
        if (text != role->Player) _store.WritePlayer(ids.roleId, text);
        _lastPlayer = std::move(player);
        _lastPlayerText = std::move(text);
    }
    Store::Answer answer{name, WriteAnswer(0, "", data)};
    // In the same transaction as the player: were they apart, a kill in between could let a repeat
    // act twice.
    _store.KeepAnswer(ids.roleId, ids.tokenId, request->Id, answer);
    change.Commit();
    return std::move(answer.Text);
}

/// Reading a large bag costs more than all else in a request, and most requests come from who sent the last one.
/// A request that fails does not hand the player back, so nothing of what it has changed is kept.
std::unique_ptr<StoredPlayer> GameServer::TakePlayer(const std::string& text) {
    std::unique_ptr<StoredPlayer> last = std::move(_lastPlayer);
    // Comparing the whole text rules out another player as well as a change made since then.
    if (!last || text != _lastPlayerText) return std::make_unique<StoredPlayer>(text);
    last->CloseRecordsBut(Player::As);
    return last;
}

/// Any thread may answer, and other requests come in between when they like: so each has a seed of its own.
void GameServer::SeedChance(const std::string& request) {
    if (_settings.Seed == 0) return;
    constexpr std::uint64_t prime = 1'000'003;
    std::uint64_t seed = _settings.Seed;
    // For seed 1 and a request "a" this gives 1 * 1000003 + 97 = 1000100; the last step makes
    // 1000103000300 of it the first time and 1000103000301 the second. Overflow wraps, as the
    // numbers are unsigned.
    for (const unsigned char letter : request) seed = seed * prime + letter;
    // The count lives in memory only and stays raised when the request fails.
    Engine::Random::Seed(seed * prime + _timesAsked[request]++);
}

Account_SendData GameServer::LogIn(const Engine::Json& record, std::string_view sign) {
    const auto login = ReadRequest<ServerHelper::Login_SendData>(record);
    Require(IsAccountName(login.accountId), "no account has such a name");
    const std::optional<std::int64_t> known = _store.FindRole(login.accountId);
    const std::int64_t roleId = known ? *known : _store.AddRole(login.accountId);
    const std::optional<Store::Role> role = _store.ReadRole(roleId);
    if (role && role->LoginSign == sign) return {role->Token, roleId}; // the same request once more
    const std::int64_t token = SecretNumber();
    // Replaces the role's token, so new requests with the earlier one end in LoginExpired.
    _store.WriteLogin(roleId, token, std::string(sign));
    return {token, roleId};
}

std::string GameServer::Time() const {
    return Engine::CompactJson({{"currentSeconds", _clock.Now()}, {"timeZone", _clock.ZoneHours()}});
}

bool GameServer::PayOrder(const std::string& code) {
    // Act holds this lock while handlers and hooks run, so none of them may call this or SendMail:
    // the mutex cannot be taken twice by one thread.
    const std::lock_guard guard(_lock);
    Transaction change = _store.Begin();
    const bool isPaid = _store.PayOrder(code);
    change.Commit();
    return isPaid;
}

void GameServer::SendMail(const Mail& mail) {
    const std::lock_guard guard(_lock);
    Transaction change = _store.Begin();
    _store.AddMail(Engine::WriteRecord(mail));
    change.Commit();
}

} // namespace Morvell::Server
