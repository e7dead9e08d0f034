// Each chapter is a place of its own, and the bosses that count are met only once.

#include "engine/draw/Picture.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/screens/chapters/ChapterPicture.h"
#include "tests/net/GameFixture.h"

#include <set>

namespace Morvell {

using PlacesTest = GameTest;

// Follows the chain of chapters from the first to the one whose next id is 0. Sets remember the
// grounds and bosses met so far, so a failed insert means a repetition.
TEST_F(PlacesTest, EachChapterHasItsOwnGroundAndTheFirstTenAndTheLastTheirOwnBoss) {
    LogIn();
    std::set<int> grounds;
    std::set<std::string> bosses;
    constexpr int firstChapter = 10001;
    for (int id = firstChapter; id != 0;) {
        SCOPED_TRACE(id);
        const ChapterConfig& chapter = *ConfigService::Get<ChapterConfig>(id);
        // Moved on at once, so from here an id of 0 marks the last chapter.
        id = chapter.NextChapterID;
        EXPECT_TRUE(grounds.insert(chapter.MapId).second);
        for (const auto picture : {ChapterPicture::Isle, ChapterPicture::LeftLandmark, ChapterPicture::RightLandmark})
            EXPECT_TRUE(Pictures::Has(picture(chapter))) << picture(chapter);
        const std::string& model = ConfigService::Get<MonsterConfig>(chapter.Boss.front())->Model;
        // Only the part before a colon counts, so "a:1" and "a:2" are the same boss; without a
        // colon the whole name does.
        const bool isNew = bosses.insert(model.substr(0, model.find(':'))).second;
        EXPECT_TRUE(isNew || (chapter.Index > 10 && id != 0)) << model;
    }
}

} // namespace Morvell
