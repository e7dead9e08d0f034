#include "game/app/account/TimeHelper.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/FunctionRows.h"
#include "game/net/requests/HallRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/modes/SideBattleFixture.h"

#include <set>

namespace Morvell {

using HallTest = SideBattleTest;

TEST_F(HallTest, TellsWhatIsLockedAndWhenAClosedActivityOpens) {
    LogIn();
    OpenChapter(*Player, 7);
    const ActivityDataBase& cavern = Activity(ActivityType::Cavern); // not on Fridays
    EXPECT_TRUE(Activity(ActivityType::Reel).IsInActivityTime());
    EXPECT_FALSE(cavern.IsInActivityTime());
    EXPECT_EQ(cavern.OpneNeedTime(), cavern.StartTime - TimeHelper::ClientNowSeconds());
    EXPECT_TRUE(ActivityServices::Instance().GetAllActivitys().front()->IsLock());

    const std::pair<std::vector<int>, int> daysUntil[] = {{{1, 3}, 3}, {{4}, 6}, {{2, 7}, 2}, {{6}, 1}};
    for (const auto& [days, until] : daysUntil) {
        ActivityConfig row = *cavern.Config;
        row.ActivityDays = days;
        EXPECT_EQ(ActivityDataBase(row).OpneNeedTime(), cavern.OpneNeedTime() + (until - 1) * TimeHelper::OneDayMax);
    }
}

TEST_F(HallTest, ShowsItsLocksAndSellsATryOfTheChallenge) {
    LogIn();
    for (const FunctionConfig* row : ConfigService::GetAll<FunctionConfig>()) // without their opening shows
        if (row->Id != Activity(ActivityType::Pagoda).Config->FunctionId)
            PlayerDataServices::Instance().CoustomData.OpenFuns.push_back(row->Id);
    PlayerDataServices::Instance().CoustomData.SaveToServer();
    OpenChapter(*Player, 7);
    EndGame();
    StartGame();
    LogIn();
    UIServices::Instance().ClearWaitUI();
    UIServices::Instance().CloseAllWindow();
    UIMainController::ShowMainPanel(true, MainMenuType::Acticity);
    Player->UntilShown("Panel_Activity");
    Picture("hall-locked");
    EXPECT_NE(Player->Text(Entry(ActivityType::Pagoda) + "/Text_LockTitle").find('7'), std::string::npos);

    ServerHelper::changeDifficult(*PlayerDataServices::Instance().CanSelectChallengeMeg.at(0).Challenge);
    Player->Until("the choice", [] { return !PlayerDataServices::Instance().NeedSelect_Challenge(); });
    const ActivityDataBase& challenge = Activity(ActivityType::Challenge);
    for (const int used : {1, 2}) {
        ServerHelper::startChallengeDay(*challenge.Config, "", false, {});
        Player->Until("the try", [&] { return challenge.JoinCount == used; });
    }
    UIServices::Instance().UpdateWindow(UiEnum::Panel_Activity);
    const int gems = Owned(GoodsId::Gem);
    Player->Tap(Entry(ActivityType::Challenge) + "/Btn_Start");
    Picture("hall-buy");
    Player->Tap("Panel_CommonBuy/Btn_BuyExpend_0");
    Player->Until("the bought try", [&] { return challenge.HaveJoinCount() == 1; });
    EXPECT_EQ(Owned(GoodsId::Gem), gems - 50);
    Player->Drag({375, 1300}, {375, 200});
    Picture("hall-closed");
}

TEST_F(HallTest, TheCavernIsClearedAcrossARestart) {
    EnterHall();
    Picture("hall");
    const int energy = Owned(GoodsId::Energy), gold = Owned(GoodsId::Gold);
    Player->Tap(Entry(ActivityType::Cavern) + "/Btn_Start");
    UntilFirstAim();
    Picture("cavern");
    const std::size_t formation = MonsterServices::Instance().CurMonsters.size();
    EXPECT_GE(formation, 6u);
    EXPECT_EQ(Owned(GoodsId::Energy), energy - 5);

    AutoPlayer player = Resume();
    EXPECT_EQ(Battle().BattleType, BattleType::Activity_Cavern);
    EXPECT_EQ(MonsterServices::Instance().CurMonsters.size(), formation);
    MakeHeroFitForChapter();
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    Player->Advance(3);
    Picture("cavern-result");
    player.LeaveResult();
    Player->UntilShown("Panel_Activity");
    EXPECT_GT(Owned(GoodsId::Gold), gold + 1000);
    EXPECT_EQ(Activity(ActivityType::Cavern).HaveJoinCount(), 1);

    CloseRewards();
    Player->Tap("Panel_Main/Btn_Battle");
    Player->UntilShown("Panel_Map");
    Player->Advance(1);
}

TEST_F(HallTest, TheReelOffersNineSkillsAtEachBossAndWaitsForHisFall) {
    EnterHall();
    Player->Tap(Entry(ActivityType::Reel) + "/Btn_Start");
    AutoPlayer player = UntilFirstAim();
    MakeHeroFitForChapter();
    std::set<int> levelsOfChoices;
    RefTarget watcher;
    Engine->OnFrame.Add(&watcher, "choices", [&](float) {
        const BattleBase* battle = BattleServices::Instance().CurrentBattle;
        if (battle && battle->CurrentFlow == FlowType::ReelChioseSkill)
            levelsOfChoices.insert(LevelService::Instance().Level);
    });
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    EXPECT_EQ(levelsOfChoices, (std::set{4, 8, 12}));
    player.LeaveResult();
    Player->UntilShown("Panel_Activity");
}

TEST_F(HallTest, TheDailyChallengeIsChosenPlayedAndPaid) {
    EnterHall();
    const auto entry = [] { return Entry(ActivityType::Challenge); };
    Player->Tap(entry() + "/Com_Card0");
    Picture("challenge-choice");
    Player->Tap(entry() + "/Btn_Start");
    PressOk();
    AutoPlayer player = UntilFirstAim();
    EXPECT_EQ(BattleServices::Instance().SelectChallengeDayConfig->Difficulty, DifficultyType::T0);
    EXPECT_EQ(ActivityServices::Instance().GetBuff_Challenge(true).size(), 2u);
    MakeHeroFitForChapter();
    EXPECT_EQ(player.PlayToTheEnd(), GameStatus::Success);
    player.LeaveResult();
    CloseRewards();

    EXPECT_EQ(Player->Text(entry() + "/Text_LevelNumber"), "18/18");
    const int gems = Owned(GoodsId::Gem);
    Player->Tap(entry() + "/ListAward/2/Btn_AwardBox");
    Player->Until("the box's gems", [&] { return Owned(GoodsId::Gem) > gems; });
    CloseRewards();
    Picture("challenge-done");

    // Yesterday's battle can still be reported.
    Player->Tap(entry() + "/Btn_Start");
    UntilFirstAim();
    const std::int64_t midnight = TimeHelper::NextRefreshTime();
    Time::PassPaused(TimeHelper::OneDayMax);
    Player->Until("the new day", [&] { return TimeHelper::NextRefreshTime() != midnight; });
    Battle().EndWith(GameStatus::Failure);
    player.LeaveResult();
    Player->UntilShown("Panel_Activity");
    EXPECT_TRUE(PlayerDataServices::Instance().NeedSelect_Challenge());
    EXPECT_EQ(Activity(ActivityType::Challenge).HaveJoinCount(), 2);
}

} // namespace Morvell
