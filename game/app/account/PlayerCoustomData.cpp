/*
 * Turns the player's own record into the server's text and back.
 */
#include "game/app/account/PlayerCoustomData.h"

#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "game/net/requests/PlayerRequests.h"

namespace Morvell {

PlayerCoustomData PlayerCoustomData::FromServer(const std::string& data) {
    PlayerCoustomData record;
    if (!data.empty() && !Engine::ReadRecord(data, record)) Engine::LogError("the player's own record is unreadable");
    // Until the first fight's guide is done, battles started do not count: a stored 3 is read back
    // as 0.
    if (!record.FightGuide) record.FightTime = 0;
    return record;
}

void PlayerCoustomData::SaveToServer() const { ServerHelper::saveData(Engine::WriteRecord(*this)); }

} // namespace Morvell
