#pragma once
// The requests to the game server, one function each. A function fills the request's record, sends it and applies the
// reply to the services; the caller's callback runs last. Both callbacks may be left out.

#include "engine/base/JsonFwd.h"
#include "game/Engine.h"
#include "game/net/records/ItemRecords.h"

#include <cstdint>
#include <functional>
#include <string>

namespace Morvell::ServerHelper {

using Action = std::function<void()>;
using OnError = std::function<void(std::int64_t code, const std::string& message)>;

/// The road that all requests take: name, record, what to do with the reply's data and with a failure. Until somebody
/// sets it, requests are dropped.
using RequestRoad =
    std::function<void(const std::string& name, const Json& record, std::function<void(const Json&)> onReply, OnError)>;
void SetRequestRoad(RequestRoad road);
/// True while a request of this name waits for its reply.
bool ContainsSigle(const std::string& name);

/// The ids that every record begins with; from the login reply.
void SetIds(std::int64_t tokenId, std::int64_t roleId);

/// Energy and the time of its next point, as the server counts them.
void updateEnergy(Action onComplete = {}, OnError onError = {});
/// Asks the server to take `count` of an item.
void consumeResources(int configId, int count, Action onComplete = {}, OnError onError = {});
/// Learns a talent; its cost comes back as new totals.
void talentLevelUp(int talentLevelId, Action onComplete = {}, OnError onError = {});
/// Tells the server that a new day has begun; the reply refreshes the daily state of the services.
void acrossDay();
/// Keeps a text for the next login: one entry of the synced map, and the player's own record.
void saveMapData(const std::string& key, const std::string& value);
void saveData(const std::string& data);

} // namespace Morvell::ServerHelper
