// What a request costs the main thread from the call to the caller's callback; the network itself is left out.

#include "game/app/ApplicationSettings.h"
#include "game/net/Request.h"
#include "game/net/records/FightRecords.h"

#include <benchmark/benchmark.h>

using namespace Morvell;

// The fake transport sends nothing and only keeps the callback it is given. Each round then plays
// the network's part itself by handing that callback a ready reply. The request has to reach the
// transport before onDone is called, or onDone would be empty or left from the round before.
static void RequestsRoad(benchmark::State& state) {
    ApplicationSettings::Set("RequestSalt", "123456");
    NetworkServices& network = NetworkServices::Instance();
    std::function<void(Engine::HttpResponse&)> onDone;
    network.SetTransport([&](const Engine::HttpRequest&, const Ref<RefTarget>&, const auto& done) {
        onDone = done;
        return HttpHandle();
    });
    network.Init("http://server");
    ServerHelper::EndFight_RecvData gains;
    for (int id = 1000; id < 1030; ++id) gains.changeItems.push_back({id, id});
    // Written once, ahead of the loop, so that building the reply is not timed.
    const std::string reply = R"({"code":0,"message":"","data":)" + WriteRecord(gains) + "}";
    for (auto _ : state) {
        ServerHelper::Request<ServerHelper::EndFight_RecvData>("endFight", ServerHelper::EndFight_Common(),
                                                               [](auto& data) { benchmark::DoNotOptimize(data); });
        network.Update();
        // Built anew in each round, because the callback takes it by mutable reference.
        Engine::HttpResponse response{.Status = 200, .Body = reply};
        onDone(response);
        network.Update();
    }
}
BENCHMARK(RequestsRoad);
