#pragma once
// What players see of each other. A player's profile is written anew with each of his requests; that of a computer-run
// mage follows from his row.

#include "game/net/records/FriendRecords.h"
#include "game/net/records/RankingRecords.h"
#include "server/core/Visit.h"

#include <optional>

namespace Morvell {
struct ComputerMageConfig;
}

namespace Morvell::Server {

/// His name as it travels: one of his own choice as a base-62 text.
std::string TravellingNick(const std::string& nick);

FriendData OwnProfile(Visit& visit);
/// Of a person or a computer-run mage; none when nobody has this id.
std::optional<FriendData> FindProfile(Visit& visit, std::int64_t roleId);
/// His hero, gear and pets.
std::optional<ServerHelper::Rank_RecvData_Show> FindLooks(Visit& visit, std::int64_t roleId);

/// None for the id of a person.
const ComputerMageConfig* FindComputerMage(std::int64_t roleId);
FriendData ProfileOf(const ComputerMageConfig& mage);

void PublishProfile(Visit& visit);
void DeleteProfile(Visit& visit);

} // namespace Morvell::Server
