/*
 * Turns moments of the game into reports: four go to the publisher as role events through
 * PubSDK::UpRole, the guide's steps and the game time only to the log. The rest works out figures
 * from the battle, the level and the player's data and changes nothing.
 */
#include "game/net/publisher/TrackCustom.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/Equip.h"
#include "game/net/publisher/PubSDK.h"

namespace Morvell {

void TrackCustom::NewPlayerTrack() { PubSDK::Instance().UpRole(PubEventType::create); }
void TrackCustom::app_game_loading() { PubSDK::Instance().UpRole(PubEventType::online); }
void TrackCustom::LevelUp() { PubSDK::Instance().UpRole(PubEventType::levelUp); }
void TrackCustom::Logout() { PubSDK::Instance().UpRole(PubEventType::offline); }

void TrackCustom::StartGuide(int id) { LogInfo("the guide's step {} begins", id); }
void TrackCustom::EndGuide(int id) { LogInfo("the guide's step {} ends", id); }
void TrackCustom::GameTiming() { LogInfo("上报游戏时长"); }

int TrackCustom::NowChapterIndex() {
    if (!BattleServices::Instance().InBattle()) return 0;
    // A battle can run without a chapter's row; the highest unlocked chapter is then given
    // instead.
    const ChapterConfig* chapter = LevelService::Instance().ChapterConfig;
    return chapter ? chapter->Index : MaxChapterIndex();
}

int TrackCustom::NowLevelIndex() {
    return BattleServices::Instance().InBattle() ? LevelService::Instance().Level : 0;
}

int TrackCustom::MaxChapterIndex() { return PlayerDataServices::Instance().UnlockMaxChapterIndex; }
bool TrackCustom::IsFirstDay() { return TimeHelper::ClintNow() == PlayerDataServices::Instance().FirstLoginDay; }

int TrackCustom::GetEquipTrackQuality(const Equip& equip) {
    // Quality fills the tens and grade the ones: grade 3 with ShowQuality 2 gives 3 + 20 + 10 =
    // 33. The two stay distinct only while the grade is below 10.
    return static_cast<int>(equip.Config->Grade) + 10 * equip.QualityLevelConfig->ShowQuality + 10;
}

} // namespace Morvell
