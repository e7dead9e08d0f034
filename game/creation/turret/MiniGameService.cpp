/*
 * Joins the table's rows for small games with the tries that the server reports. The constructor
 * makes a record for each row whose type is known here, SyncWebData fills in the counts, and the
 * queries read both to decide what is shown.
 */
#include "game/creation/turret/MiniGameService.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TypeNamePair.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FarmRows.h"

#include <algorithm>
#include <utility>

namespace Morvell {

// With 5 tries granted and 2 left, 3 are used.
int MiniGameDataBase::JoinCount() const { return Config.JoinCount - HaveJoinCount; }

void MiniGameDataBase::LeaveTry() {
    // The flag is cleared by the test, so leaving twice takes one try, and the count does not drop
    // below zero.
    if (std::exchange(CountsRunningTry, false) && HaveJoinCount > 0) --HaveJoinCount;
}

bool ShootBallData::IsLock() const { return Player().UnlockMaxChapterIndex < Config.OpenChapter; }

MiniGameService::MiniGameService() {
    for (const MiniGameConfig* row : ConfigService::GetAll<MiniGameConfig>())
        if (row->Id == static_cast<int>(MiniGameType::ShootBall))
            miniGames.push_back(std::make_unique<ShootBallData>(*row, MiniGameType::ShootBall));
}

bool MiniGameService::HaveModel() const { return Player().MiniGameSiwtch && !GetUIShow().empty(); }

bool MiniGameService::HaveHint() const {
    return HaveModel() && std::ranges::any_of(miniGames, [](const auto& game) { return game->HaveJoinCount > 0; });
}

std::vector<MiniGameType> MiniGameService::GetUIShow() const {
    std::vector<MiniGameType> open;
    for (const auto& game : miniGames)
        if (!game->IsLock()) open.push_back(game->GameType);
    return open;
}

// The server's count replaces the local one and clears the flag; otherwise LeaveTry would take a
// try off the fresh number. An unknown id is ignored.
void MiniGameService::SyncWebData(int configID, int haveJoinCout) {
    const auto found = std::ranges::find(miniGames, configID, [](const auto& game) { return game->Config.Id; });
    if (found == miniGames.end()) return;
    (*found)->HaveJoinCount = haveJoinCout;
    (*found)->CountsRunningTry = false;
}

void MiniGameService::LogMissing(const std::type_info& type) {
    LogError("获取数据错误\n{}", TypeText(type));
}

} // namespace Morvell
