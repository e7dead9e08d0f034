// The game really reports what its tasks ask for. Chests, eggs and purchases are in the shop's tests.

#include "game/activities/hall/ActivityServices.h"
#include "game/battle/core/BattleServices.h"
#include "game/net/requests/FightRequests.h"
#include "game/screens/hub/UIMainController.h"
#include "tests/activities/TaskFixture.h"
#include "tests/player/AutoPlayer.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

// Checks that play itself moves the tasks: what an advanced account has already grown, a level won
// by a quick fight, and battles fought through the windows. No progress is reported by hand here,
// so a value that moves shows that the game made the report. The fixed values of the first test
// belong to the account that LogInAdvanced sets up.
TEST_F(TaskTest, WhatAPlayerHasGrownHasCounted) {
    LogInAdvanced(*Player);
    const std::pair<int, int> progress[] = {
        {301039, 13}, // chapters
        {301015, 8},  // talents
        {301003, 3},  // his level
        {312043, 15}, // levels of gear, and the highest
        {301017, 5},
        {301019, 6}, // worn pieces by level and by quality
        {301034, 6},
        {301042, 1}, // a fine piece, a rare pet, a pet's level
        {301029, 1},
        {301018, 2},
        {311005, 20}, // energy
    };
    for (const auto& [id, value] : progress) EXPECT_EQ(Task(id).Value, value) << id;
}

TEST_F(TaskTest, ANewLevelCountsWithoutALogin) {
    constexpr int levelThirty = 301040;
    LogIn();
    OpenChapter(*Player, 7);
    // Energy comes before the first reading, so that only the fight lies between the two values.
    Await([](auto done) { ServerHelper::TestAddItem({{GoodsId::Energy, 5}}, done); });
    const int before = Task(levelThirty).Value;
    Await([](auto done) { ServerHelper::quickFight(*BattleServices::Instance().GetChapterConfig(6), 1, done); });
    EXPECT_GT(Task(levelThirty).Value, before);
}

TEST_F(TaskTest, ABattleCountsItsStartAndEveryKillUpToTheLast) {
    constexpr int chapterBattles = 311002, events = 311007, kills = 301037;
    LogInAdvanced(*Player);
    Player->Tap("Panel_Main/Btn_Events");
    const auto listed = ActivityServices::Instance().GetAllActivitys();
    // Found by its address, so the test need not know its place among the events; the window's
    // list must have the same order.
    const auto cavern = std::ranges::find(listed, &ActivityServices::Instance().GetActivity(ActivityType::Cavern));
    Player->Tap(fmt::format("Panel_Activity/List_Activity/{}/Btn_Start", cavern - listed.begin()));
    BattleServices& battles = BattleServices::Instance();
    AutoPlayer player(*Player, Temper::Careful, 3);
    Player->Until("the battle", [&] { return battles.InBattle(); });
    player.UntilAim();
    EXPECT_EQ(Task(events).Value, 1);

    MakeHeroFitForChapter();
    int beforeLastRound = 0;
    // Read before each round, so after the loop it holds the kills from before the last round. A
    // larger task value then proves that the last round was reported, before the result is even
    // left.
    do beforeLastRound = battles.OnBattleData.KilledNum;
    while (player.PlayRound());
    const int counted = Task(kills).Value;
    EXPECT_GT(counted, beforeLastRound);
    player.LeaveResult();
    EXPECT_EQ(Task(kills).Value, counted) << "once";

    UIServices::Instance().ClearWaitUI();
    UIServices::Instance().CloseAllWindow();
    UIMainController::ShowMainPanel(true, MainMenuType::MainBattle);
    Player->UntilShown("Panel_Map/Btn_13");
    Player->Find("Panel_Map/Btn_13")->Click();
    Player->Advance(1);
    Player->Tap("Panel_Chapter/ListBtn/0");
    // Exactly 1: the chapter's battle counts as it starts, and the event fought before it did not.
    Player->Until("the chapter's battle", [&] { return Task(chapterBattles).Value == 1; });
}

} // namespace Morvell
