// The texts that the game keeps here: one of its own, and a map of values.

#include "game/net/records/LoginRecords.h"
#include "game/net/records/PlayerRecords.h"
#include "server/requests/AllRequests.h"

namespace Morvell::Server {

using namespace ServerHelper;

namespace {
/// For each account: they all come back with the login's reply.
constexpr std::int64_t MostTextBytes = 256 << 10;
constexpr std::size_t MostTexts = 500, LongestKey = 100;

struct TextWriters {
    static constexpr Kept As{"texts"};
    std::map<std::string, std::int64_t> Last; ///< by key: which request since the login has written it
    template <class F> void Fields(F&& f) { f("writers", Last); }
};

/// Requests overtake each other on their way: an older text must not replace a newer one.
template <class Write> void KeepText(Visit& visit, const std::string& key, Write write) {
    std::int64_t& last = visit.Mine<TextWriters>().Last[key];
    if (visit.RequestId <= last) return;
    last = visit.RequestId;
    const std::int64_t before = visit.Store.SizeOfTexts(visit.RoleId);
    write();
    Require(visit.Store.SizeOfTexts(visit.RoleId) <= std::max(MostTextBytes, before), "the texts are too long");
}

Empty_RecvData SaveData(Visit& visit, const CoustomData& send) {
    KeepText(visit, "", [&] { visit.Store.WriteData(visit.RoleId, send.data); });
    return {};
}

Empty_RecvData SaveMapData(Visit& visit, const SaveMapData_Send& send) {
    Require(!send.key.empty() && send.key.size() <= LongestKey, "there is no such key");
    const auto map = visit.Store.ReadMap(visit.RoleId);
    Require(map.size() < MostTexts || map.contains(send.key), "there are too many texts");
    KeepText(visit, send.key, [&] { visit.Store.WriteMap(visit.RoleId, send.key, send.value); });
    return {};
}

void ShowTexts(Visit& visit, Login_RecvData& reply) {
    visit.Mine<TextWriters>().Last.clear();
    reply.data = visit.Store.ReadData(visit.RoleId);
    reply.mapData = Engine::WriteRecord(visit.Store.ReadMap(visit.RoleId));
}
} // namespace

void AddTextRequests(Requests& requests) {
    requests.Add("saveData", SaveData);
    requests.Add("saveMapData", SaveMapData);
    requests.On.Login.Add(ShowTexts);
    requests.On.Deleted.Add([](Visit& visit) { visit.Store.DeleteTexts(visit.RoleId); });
}

} // namespace Morvell::Server
