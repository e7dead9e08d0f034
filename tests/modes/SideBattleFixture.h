#pragma once
// The advanced player in the activity hall.

#include "engine/ui/UiList.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/FunctionRows.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/net/GameFixture.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

class SideBattleTest : public GameTest {
protected:
    void EnterHall() {
        LogInAdvanced(*Player);
        Player->Tap("Panel_Main/Btn_Events");
        Player->UntilShown("Panel_Activity");
    }
    /// A player who has nothing but the chapters before this one, and is spared the functions' opening shows.
    void EnterHallAt(int chapterIndex) {
        LogIn();
        PlayerCoustomData& own = PlayerDataServices::Instance().CoustomData;
        const int chapterId = BattleServices::Instance().GetChapterConfig(chapterIndex)->Id;
        for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>())
            if (row->ConditionArgs.empty() || row->ConditionArgs.front() < chapterId) own.OpenFuns.push_back(row->Id);
        own.SaveToServer();
        OpenChapter(*Player, chapterIndex);
        EnterHallAgain(0);
    }
    /// He leaves the game for so many seconds.
    void EnterHallAgain(std::int64_t pause) {
        EndGame();
        StartTime += pause;
        StartGame();
        LogIn();
        UIServices::Instance().ClearWaitUI();
        UIServices::Instance().CloseAllWindow();
        UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
        Player->UntilShown("Panel_Activity");
    }
    /// The path of an activity's entry.
    static std::string Entry(ActivityType type) {
        const auto listed = ActivityServices::Instance().GetAllActivitys();
        const auto found = std::ranges::find(listed, &Activity(type));
        return "Panel_Activity/List_Activity/" + std::to_string(found - listed.begin());
    }
    static ActivityDataBase& Activity(ActivityType type) { return ActivityServices::Instance().GetActivity(type); }
    static BattleBase& Battle() { return *BattleServices::Instance().CurrentBattle; }
    static int Owned(GoodsId goods) { return PlayerDataServices::Instance().GetItemNum(goods); }

    AutoPlayer UntilFirstAim() {
        Player->Until("the battle", [] { return BattleServices::Instance().InBattle(); });
        AutoPlayer player(*Player, Temper::Careful, 3);
        player.UntilAim();
        return player;
    }
    /// The program ends in the middle of a battle, and the player goes on with it.
    AutoPlayer Resume() {
        EndGame();
        StartGame();
        LogIn();
        PressOk();
        return UntilFirstAim();
    }
    /// Closes the windows of what he has won.
    void CloseRewards() {
        for (Player->Advance(1); Player->Find("Panel_Receive") || Player->Find("Panel_GradeUp"); Player->Advance(1))
            Player->TapAt({375, 1500});
    }
};

} // namespace Morvell
