#pragma once
// Chapters and their levels: which are open.

#include "game/app/framework/Singleton.h"

namespace Morvell {

struct ChapterConfig;

class LevelService : public Singleton<LevelService> {
public:
    const Morvell::ChapterConfig* ChapterConfig = nullptr; ///< the chapter that the player has chosen
    /// Makes the chapter of this index the chosen one. Throws when there is none.
    void InitChapterData(int index, bool isNew);

    int UnlockChapter = 0; ///< id of the highest open chapter

    /// What the server said about the highest open chapter. True when it is a new one for this device.
    bool UpdateUnlockChapterData(int chapterID);
    static bool IsChapterUnlocked(int chapterIndex);
};

} // namespace Morvell
