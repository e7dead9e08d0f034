// What the tables and the list of windows name exists in the code.

#include "game/app/root/AdvancedAccount.h"
#include "game/config/rows/FunctionRows.h"
#include "game/modes/tower/PagodaServices.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/hints/HintConditions.h"
#include "game/ui/UIServices.h"
#include "tests/net/GameFixture.h"

namespace Morvell {

using NothingMissingTest = GameTest;

TEST_F(NothingMissingTest, EachWindowHasItsClass) {
    for (int i = 0; i < static_cast<int>(UiEnum::Count); ++i) {
        const auto window = static_cast<UiEnum>(i);
        const bool isOnlyAnId = window == UiEnum::Panel_EditTool || window == UiEnum::Panel_SelectedSkill;
        EXPECT_EQ(UIServices::HasClass(window), !isOnlyAnId) << NameOf(window);
    }
}

TEST_F(NothingMissingTest, EachRedDotHasItsConditions) {
    for (const HintConfig* hint : ConfigService::GetAll<HintConfig>())
        for (const int condition : hint->HintConditions)
            EXPECT_TRUE(HintConditions::Exists(condition)) << "hint " << hint->Id << ", condition " << condition;
}

TEST_F(NothingMissingTest, EachFunctionCanOpen) {
    constexpr int towerFloor = 5;
    LogInAdvanced(*Player);
    PagodaServices::Instance().PassPagodaIndex_Max = towerFloor;
    for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>())
        EXPECT_TRUE(FunctionServices::Instance().GetFunction(row->Id)->ChackOpen()) << "function " << row->Id;
}

} // namespace Morvell
