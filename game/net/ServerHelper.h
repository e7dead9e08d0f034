#pragma once
// What all requests to the game server have in common. The requests themselves are functions of this namespace, in a
// header for each feature (game/net/requests/): a function fills the request's record, sends it and applies the reply
// to the services; the caller's callback runs last. Callbacks may be left out.
//
//     ServerHelper::chapterAward(box, Guard([this] { ShowBoxes(); }));

#include "game/app/framework/PlainValues.h"
#include "game/app/items/ItemServices.h"
#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace Morvell::ServerHelper {

using Action = std::function<void()>;
using OnItems = std::function<void(const std::vector<ItemData>&)>;
/// A server's code and message, or the HTTP status (0: no connection) and what went wrong.
using OnError = std::function<void(std::int64_t code, const std::string& message)>;

/// The ids that every request begins with; from the login reply.
inline std::int64_t& cacheToken = PlainValues::New<std::int64_t>(0);
inline std::int64_t& cacheRoleId = PlainValues::New<std::int64_t>(0);

/// How a reply's gains are explained and shown.
struct PropChange {
    int ChangeLevel = 0; ///< by how many levels the same reply has raised the player
    PropChangeReason Reason;
    RefreshUIEffectType UseRefreshEffect = RefreshUIEffectType::N;
    bool IsOpenReceiveNow = false; ///< the award window does not wait for its turn
};

/// Takes over the new totals and the gained pieces of a reply. Returns what the player has gained.
std::vector<ItemData> ChangeProps(const OnlyAward_RecvData& change, const PropChange& how = {});
inline std::vector<ItemData> ChangeProps(std::vector<Item2> changeResources, const PropChange& how = {}) {
    return ChangeProps(OnlyAward_RecvData{std::move(changeResources), {}, {}}, how);
}

/// Pairs of id and count as records.
std::vector<Item2> ToItems(const std::vector<std::pair<int, int>>& needitems);

} // namespace Morvell::ServerHelper
