// Lists and searches on a server with 100,000 accounts. Each is to take less than 10 ms, and the first request after a
// season's end less than 100 ms.

#include "engine/base/Json.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/Calendar.h"
#include "server/core/GameServer.h"
#include "server/core/LocalServer.h"
#include "server/core/Wire.h"
#include "server/social/Boards.h"
#include "server/social/Profiles.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace Morvell::Server {
namespace {

// Times single requests to a server whose store holds 100,000 accounts. The one Crowd writes them
// straight into the store, starts the server on the same folder, and logs in as the first account,
// in whose name every later request is sent. Server and directly opened store take turns with the
// folder: one is closed before the other opens it. The benchmarks share this state, and the one
// that moves the clock on by a week is registered last, so that the others still meet the season
// that was filled.
constexpr int Accounts = 100'000;
// Goes into the server's settings and into every request's body, and has to be the same in both.
constexpr const char* CrowdSalt = "123456";

class Crowd {
public:
    /// One for all benchmarks.
    static Crowd& Get() {
        // Filled at the first call. The benchmarks make it before their timed loops, so the
        // filling is not measured.
        static Crowd crowd;
        return crowd;
    }

    /// As the weakest of them, whose place takes longest to count. False when it is refused.
    bool Ask(const std::string& name, const std::string& members = "") {
        // `members` stands before the other members and so must end with a comma, as in
        // "friendId":5, while an empty text adds nothing. Doubled braces print as single ones.
        const std::string record = fmt::format(R"({{{}"tokenId":{},"roleId":{}}})", members, _me.tokenId, _me.roleId);
        // An answer without a code counts as refused, too.
        return Answer(name, record).value("code", -1) == 0;
    }
    /// The server starts again, later.
    void PassWeek() {
        // The offset adds up over calls, and it takes effect because the server is built anew from
        // the settings.
        _settings.ClockOffset += 7 * Clock::Day;
        Start();
    }

    // In the order of the names: Ids[0] belongs to player0.
    std::vector<std::int64_t> Ids;

private:
    Crowd() {
        _settings.DataFolder = std::filesystem::temp_directory_path() / "bounce-mage-bench-crowd";
        _settings.AssetFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
        _settings.RequestSalt = CrowdSalt;
        // Accounts of an earlier run would otherwise still be there when Fill adds its own.
        std::filesystem::remove_all(_settings.DataFolder);
        LocalServer().Start(_settings); // registers the tables
        Fill();
        Start();
        // Fills in the token and role id that Ask and OpenModes need, so nothing may call them
        // earlier.
        Engine::FromJson(Answer("login", R"({"accountId":"player0"})").at("data"), _me);
        OpenModes();
    }

    void Start() {
        _server.reset();
        _server.emplace(_settings);
    }

    Engine::Json Answer(const std::string& name, const std::string& record) {
        // The number rises with every request, also after a restart, so no two bodies carry the
        // same one. An answer that cannot be parsed throws here.
        return Engine::ParseJson(_server->Answer(name, WriteBody(record, ++_request, 1, CrowdSalt))).value();
    }

    /// Everybody has a score on each board; the first has all the friends that he can have.
    void Fill() {
        Store store(_settings.DataFolder);
        const Clock clock(0, _settings.ZoneHours);
        const Hooks hooks;
        // The periods that run now, so that the scores count in the current seasons. After
        // PassWeek they lie a week back.
        const ScoreList lists[] = {{Board::Rank, PeriodAt(clock, clock.Now(), CalendarEvent::RankedSeason).Number},
                                   {Board::Element, PeriodAt(clock, clock.Now(), CalendarEvent::ArenaSeason).Number}};
        // One transaction around all accounts, instead of a commit for each of their many writes.
        Transaction change = store.Begin();
        for (int i = 0; i < Accounts; ++i) {
            Ids.push_back(store.AddRole("player" + std::to_string(i)));
            StoredPlayer player("{}");
            Visit visit(player, Ids.back(), 0, 0, {store, clock, _settings, hooks});
            visit.Me.Nick = "Mage " + std::to_string(i);
            PublishProfile(visit);
            // Scores rise with the number: player0 has 1, the lowest, and the last account
            // 100,000.
            PutScore(visit, {Board::Power}, i + 1);
            for (const ScoreList list : lists) {
                JoinGroup(visit, list, {.Grade = list.Board == Board::Rank ? 101 : 1, .Size = 50});
                PutScore(visit, list, i + 1);
            }
        }
        // From 1, so that he is not his own friend. The rows lead from him to the next fifty
        // accounts, and none is added the other way.
        for (int i = 1; i <= 50; ++i) store.Shared().Run("INSERT INTO friends VALUES (?, ?)", Ids[0], Ids[i]);
        change.Commit();
    }

    void OpenModes() {
        // The server is down while the role is changed behind its back, and the inner block closes
        // the store before the server starts again.
        _server.reset();
        {
            Store store(_settings.DataFolder);
            StoredPlayer player(store.ReadRole(_me.roleId).value().Player);
            player.Get<Player>().Chapter = 10012;
            player.Get<Player>().Level = 30;
            store.WritePlayer(_me.roleId, player.Text());
        }
        Start();
    }

    Settings _settings;
    std::optional<GameServer> _server;
    ServerHelper::Login_RecvData _me;
    int _request = 0;
};

void AskInACrowd(benchmark::State& state, const char* request) {
    Crowd& crowd = Crowd::Get();
    // Starts with Ids[1] and names another account each time; only after 99,999 requests does it
    // come to the asking player himself.
    std::size_t asked = 0;
    for (auto _ : state)
        if (!crowd.Ask(request, fmt::format(R"("friendId":{},)", crowd.Ids[++asked % Accounts])))
            state.SkipWithError("not served");
}
BENCHMARK_CAPTURE(AskInACrowd, leaderboards, "queryGlobalRank")->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AskInACrowd, arenaWithOwnPlace, "attendElement")->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AskInACrowd, rankedRoom, "getRankScene")->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AskInACrowd, search, "queryFriend")->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AskInACrowd, suggestions, "innerRecommend")->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AskInACrowd, friends, "openFriends")->UseRealTime()->Unit(benchmark::kMillisecond);

void FirstRequestAfterASeason(benchmark::State& state) {
    Crowd& crowd = Crowd::Get();
    // Asks once in the old season, so that the timed request meets a player who already took part
    // in it.
    crowd.Ask("getRankScene");
    crowd.PassWeek();
    for (auto _ : state)
        if (!crowd.Ask("getRankScene")) state.SkipWithError("not served");
}
// Once only: a second request would find the new season already begun.
BENCHMARK(FirstRequestAfterASeason)->Iterations(1)->UseRealTime()->Unit(benchmark::kMillisecond);

} // namespace
} // namespace Morvell::Server
