/*
 * Keeps a copy of the account's map in memory: a login replaces it whole, a write goes to the
 * server and into the copy, and reads look at the copy alone.
 */
#include "game/app/save/SaveMapDataService.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/net/requests/PlayerRequests.h"

namespace Morvell {

SaveMapDataService::SaveMapDataService() = default;

void SaveMapDataService::SyncWeb_Data(const std::string& data) {
    // Cleared first, so that no value of an earlier login outlives an empty reply.
    _webData.clear();
    if (!data.empty() && !ReadRecord(data, _webData)) LogError("the account's map of values is unreadable");
}

void SaveMapDataService::SaveData(const std::string& key, const std::string& value) {
    ServerHelper::saveMapData(key, value);
    _webData[key] = value;
}

std::optional<std::string> SaveMapDataService::TryGetData(const std::string& key) const {
    const auto found = _webData.find(key);
    if (found == _webData.end()) return std::nullopt;
    return found->second;
}

} // namespace Morvell
