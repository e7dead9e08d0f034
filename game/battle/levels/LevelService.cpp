#include "game/battle/levels/LevelService.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"

namespace Morvell {

void LevelService::InitChapterData(int index, bool /*isNew*/) {
    ChapterConfig = &PlayerDataServices::Instance().SetLocalChapter_Index(index);
}

bool LevelService::UpdateUnlockChapterData(int chapterID) {
    if (chapterID != UnlockChapter) {
        UnlockChapter = chapterID;
        EventServices::Broadcast(CustomEventType::UpdateFunctionStatus, ConditionType::Chpater);
    }
    const Morvell::ChapterConfig* chapter = ConfigService::Get<Morvell::ChapterConfig>(chapterID);
    if (!chapter) LogError("there is no chapter {}", chapterID);
    LocalDataInt& highest = PlayerDataServices::Instance().UnlockMaxChapterIndex;
    if (!chapter || chapter->Index <= highest) return false;
    highest.SetValue(chapter->Index);
    return true;
}

bool LevelService::IsChapterUnlocked(int chapterIndex) {
    return PlayerDataServices::Instance().UnlockMaxChapterIndex >= chapterIndex;
}

} // namespace Morvell
