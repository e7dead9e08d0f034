// What the tables and the list of windows name exists in the code.

#include "game/config/rows/FunctionRows.h"
#include "game/screens/hints/HintConditions.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

using NothingMissingTest = GameTest;

// Goes through the values of UiEnum and the condition ids in the HintConfig rows, and checks that
// the code has a counterpart for each.
TEST_F(NothingMissingTest, EachWindowHasItsClass) {
    for (int i = 0; i < static_cast<int>(UiEnum::Count); ++i) {
        const auto window = static_cast<UiEnum>(i);
        // These two must have no class: the comparison below also fails if one of them gets one.
        const bool isOnlyAnId = window == UiEnum::Panel_EditTool || window == UiEnum::Panel_SelectedSkill;
        EXPECT_EQ(UIServices::HasClass(window), !isOnlyAnId) << NameOf(window);
    }
}

TEST_F(NothingMissingTest, EachRedDotHasItsConditions) {
    for (const HintConfig* hint : ConfigService::GetAll<HintConfig>())
        for (const int condition : hint->HintConditions)
            EXPECT_TRUE(HintConditions::Exists(condition)) << "hint " << hint->Id << ", condition " << condition;
}

} // namespace Morvell
