// How many requests a second the local server answers, with its data on disk: over the network, and the work alone.

#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Record.h"
#include "game/net/records/LoginRecords.h"
#include "server/core/GameServer.h"
#include "server/core/LocalServer.h"
#include "server/core/Wire.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <httplib.h>

#include <atomic>
#include <filesystem>

namespace Morvell::Server {

namespace {
constexpr const char* Salt = "123456";

Settings MakeSettings() {
    Settings settings;
    // One fixed folder, emptied below on each call, so no server may still be using it when
    // settings are made.
    settings.DataFolder = std::filesystem::temp_directory_path() / "bounce-mage-bench";
    settings.AssetFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "assets";
    settings.RequestSalt = Salt;
    std::filesystem::remove_all(settings.DataFolder);
    return settings;
}

/// A player who has played for a while: equipment, tasks, boxes.
template <class Post> std::string Login(Post post) {
    // Atomic because the threads of the network benchmark log in at the same time. Each type of
    // Post has its own counter, so both benchmarks begin with player1.
    static std::atomic<int> players{0};
    const std::string account = "player" + std::to_string(++players);
    const std::string answer = post("login", WriteBody(R"({"accountId":")" + account + R"("})", 1, players, Salt));
    ServerHelper::Login_RecvData me;
    Engine::FromJson(Engine::ParseJson(answer)->at("data"), me);
    // A fragment without braces, which this function and Spend splice into the bodies of later
    // requests.
    const std::string ids = fmt::format(R"("tokenId":{},"roleId":{})", me.tokenId, me.roleId);
    std::string tasks;
    // Doubled braces come out as single ones. Each of the 40 entries ends in a comma, and pop_back
    // takes off the last, which JSON forbids.
    for (int id = 301001; id < 301041; ++id) tasks += fmt::format(R"({{"configId":{},"state":0,"progress":1}},)", id);
    tasks.pop_back();
    post("updateTask", WriteBody("{" + ids + R"(,"tasks":[)" + tasks + "]}", 2, 1, Salt));
    // Spend takes one of these per request, so a billion outlasts the run.
    std::string gear = R"({"configId":1000,"count":1000000000,"qualityId":-1},)";
    // The 60 pieces share 40 ids, 5001 to 5040, so the first 20 ids come twice.
    for (int i = 0; i < 60; ++i) gear += fmt::format(R"({{"configId":{},"count":1,"qualityId":1}},)", 5001 + i % 40);
    gear.pop_back();
    post("test/addItem", WriteBody("{" + ids + R"(,"items":[)" + gear + "]}", 3, 1, Salt));
    return ids;
}

// The first call passes 11, as request starts at 1. That lies above the 1 to 3 used by Login, and
// no number repeats for a player.
std::string Spend(const std::string& ids, int request) {
    return WriteBody("{" + ids + R"(,"configId":1000,"consumeCount":1})", 10 + request, 1, Salt);
}

// A failed connection, a status other than 200 and a body that does not unpack all give an empty
// text.
std::string TextOf(const httplib::Result& result) {
    if (!result || result->status != 200) return "";
    return result->get_header_value("zip") == "true" ? Engine::GzipUnpack(result->body).value_or("") : result->body;
}

/// A refusal is quick, and must not count as served.
bool IsServed(const std::string& answer) {
    // An answer without a code reads as -1 and counts as refused.
    const auto json = Engine::ParseJson(answer);
    return json && json->is_object() && json->value("code", -1) == 0;
}

// Each thread has its own client and player, but all share the one server. Thread 0 starts it
// before its loop, and the library lets no thread into the loop until all have arrived.
void AnswerOverTheNetwork(benchmark::State& state) {
    static LocalServer server;
    if (state.thread_index() == 0) {
        Settings settings = MakeSettings();
        settings.HasTestRequests = true;
        server.Start(settings);
    }
    int request = 0;
    std::string ids;
    std::unique_ptr<httplib::Client> http;
    for (auto _ : state) {
        if (!http) { // the server runs from the first round on
            http = std::make_unique<httplib::Client>(server.Address());
            ids = Login([&](const std::string& name, const std::string& body) {
                return TextOf(http->Post("/" + name, body, ""));
            });
        }
        const auto result = http->Post("/consumeResources", Spend(ids, ++request), "");
        if (!IsServed(TextOf(result))) state.SkipWithError("not served");
    }
    // The threads also wait for each other at the end of the loop, so no request is under way
    // here.
    if (state.thread_index() == 0) server.Stop(); // the next run empties its folder
    state.SetItemsProcessed(state.iterations());
}
// The threads spend much of their time waiting for answers, so the rate has to come from the wall
// clock, not from processor time.
BENCHMARK(AnswerOverTheNetwork)->Threads(16)->UseRealTime();

void AnswerAlone(benchmark::State& state) {
    Settings settings = MakeSettings();
    settings.HasTestRequests = true;
    // The temporary is gone at the end of this statement, before the GameServer below opens the
    // same folder.
    LocalServer().Start(settings); // registers the tables
    GameServer game(settings);
    const std::string ids =
        Login([&](const std::string& name, const std::string& body) { return game.Answer(name, body); });
    int request = 0;
    for (auto _ : state)
        if (!IsServed(game.Answer("consumeResources", Spend(ids, ++request)))) state.SkipWithError("not served");
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(AnswerAlone)->UseRealTime();
} // namespace

} // namespace Morvell::Server
