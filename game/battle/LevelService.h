#pragma once
// Chapters and their levels: which are open.

#include "game/app/framework/Singleton.h"

namespace Morvell {

class LevelService : public Singleton<LevelService> {
public:
    int UnlockChapter = 0; ///< id of the highest open chapter

    /// What the server said about the highest open chapter. True when it is a new one for this device.
    bool UpdateUnlockChapterData(int chapterID);
    static bool IsChapterUnlocked(int chapterIndex);
};

} // namespace Morvell
