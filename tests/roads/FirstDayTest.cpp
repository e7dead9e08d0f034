// The first day of a careful player who pays nothing, with all tutorials and by touch alone.

#include "game/equipment/EquipServices.h"
#include "tests/player/DaysFixture.h"

namespace Morvell {

TEST_F(DaysTest, TheFirstDayLeadsToTheFourthChapter) {
    const Diary diary = LiveDay(1, Temper::Careful, 1);
    EXPECT_GE(static_cast<int>(Morvell::Player().UnlockMaxChapterIndex), 4) << diary.Line(1);
    EXPECT_GT(EquipServices::Instance().GetDressedEquipLevelNum(2), 0);
}

} // namespace Morvell
