// What may cut into a battle at any moment: an expired login, the hero's end, a server that is away, midnight.

#include "game/app/account/TimeHelper.h"
#include "game/app/root/BattleRoads.h"
#include "game/app/root/SceneServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/ChapterRows.h"
#include "game/net/records/SaveCodes.h"
#include "game/net/requests/PlayerRequests.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

// Breaks into a running battle at a chosen moment and checks that the player can still go on from
// there. Most tests start a battle, bring it to a wanted flow state or window, cause the
// interruption and then look at the game status, the open windows, the goods or the round count.
// The battle lives in singletons that outlast a loop pass, so a loop that starts new battles first
// leaves the old one, its result, or the login. Helpers that end in the middle of a round must be
// followed by a wait before the next shot.
class InterruptionsTest : public BattleTest {
protected:
    using enum FlowType;
    // Reach waits until the current flow equals one of these, so an entry must be a state that the
    // battle really enters after a shot; any other would run into the time limit. A test plays a
    // new battle for each entry.
    static constexpr FlowType AfterTheShot[] = {PlayerShot,    WaitBall,    RecycleBall, WaitMonsterDie, PickUp,
                                                MonsterAttack, MonsterMove, LevelUp,     BornMonster};

    // The return inside the loop stops after the first monster, so one monster is struck and the
    // list is not walked further once Hurt may have changed it. On an empty board this is just a
    // shot.
    void ShootWithAKill() {
        Shoot(35);
        for (Monster* monster : MonsterServices::Instance().CurMonsters)
            return void(monster->Hurt(&MyHero(), ElementType::Normal, 1e6f, HitDir::Front));
    }
    /// Without the skills that the volley may have won.
    void Reach(FlowType flow) {
        // The pick count is zeroed inside the condition, so at each check and not once beforehand,
        // because the volley can go on adding to it while the wait runs.
        Player->Until("a state of the round", [&] {
            BattleServices::Instance().SkillPickCount = 0;
            return Battle().CurrentFlow == flow;
        }, 120);
    }
    // The shot comes first, so the hero is struck down with a round under way and not while the
    // player aims.
    void Fall() {
        Shoot(0);
        MyHero().Hurt(1e9, ElementType::None, nullptr);
    }
    void SkipToLevel(int level) {
        // Level is one less than the level asked for: for level 7 the loop raises it until it is
        // 6. A level that is already reached or passed is left as it is.
        ClearBoard();
        while (LevelService::Instance().Level + 1 < level) LevelService::Instance().OnLevelUp(true);
        // Returns at BornMonster, before the player can aim, so a caller that wants to shoot next
        // has to wait with UntilAim.
        Battle().ForceChangeToMove();
        UntilFlow(BornMonster);
    }
    /// Back to the login and in again; the battle is taken up and a round of it is played.
    void ComeBack() {
        GameController::BackToLogin();
        Player->UntilShown("Panel_Login");
        // Gives a window or a battle that is still on its way time to turn up late; after that,
        // none of those listed below may exist.
        Player->Advance(4);
        // A fatal assertion leaves just this helper and not the test, which is why callers wrap
        // ComeBack in ASSERT_NO_FATAL_FAILURE.
        ASSERT_FALSE(BattleServices::Instance().InBattle());
        for (const char* window : {"Panel_Main", "Panel_Battle", "Panel_Settle", "Panel_Revive", "Panel_Loading"})
            EXPECT_FALSE(Player->Find(window)) << window;
        LogIn();
        PressOk();
        ASSERT_TRUE(UntilAim());
        ShootWithAKill();
        UntilAim();
    }
    // The name must be qualified, since inside the fixture Player is the member that hides the
    // function.
    static int Owned(GoodsId id) { return Morvell::Player().GetItemNum(id); }
};

TEST_F(InterruptionsTest, TheLoginEndsInEachStateOfARound) {
    for (const FlowType flow : AfterTheShot) {
        SCOPED_TRACE(int(flow));
        StartBattle();
        ShootWithAKill();
        Reach(flow);
        ASSERT_NO_FATAL_FAILURE(ComeBack());
        LeaveBattle();
    }
}

TEST_F(InterruptionsTest, TheLoginEndsUnderEachWindow) {
    // Pairs a window with the action that makes it come up. Some appear only as the round goes on,
    // hence the longer wait for them below.
    const std::pair<const char*, std::function<void()>> windows[] = {
        {"Panel_Pause", [] { BattleRoads::GamePause(); }},
        {"Panel_SelectSkill", [&] { BattleServices::Instance().AddBattleSkill(0), Shoot(0); }},
        {"Panel_Revive", [&] { Fall(); }},
        {"Panel_BossComeStage", [&] { SkipToLevel(Battle().ChapterConfig->LevelNum); }}};
    for (const auto& [window, open] : windows) {
        SCOPED_TRACE(window);
        StartBattle();
        ClearBoard();
        open();
        Player->UntilShown(window, 30);
        ASSERT_NO_FATAL_FAILURE(ComeBack());
        LeaveBattle();
    }
}

TEST_F(InterruptionsTest, TheLoginEndsOnTheWayIntoOrOutOfABattle) {
    // Passes 0 to 4 break off the way out, that many sixtieths of a second after BackMain; passes
    // 5 to 7 break off the way in, after 0, 2.5 and 5 seconds. Pass 3 thus waits 0.05 and pass 6
    // waits 2.5.
    for (int frames = 0; frames < 8; ++frames) {
        SCOPED_TRACE(frames);
        LogIn();
        Morvell::Player().HighTalentIndex = 1002;
        StartChapter(*Player, 1);
        if (frames < 5) SceneFlow::BackMain(MainMenuType::MainBattle), Player->Advance(frames / 60.f);
        else Player->Advance((frames - 5) * 2.5f);
        GameController::BackToLogin();
        // A scene change that had begun may still finish in this time, and must not bring up the
        // battle or the main window over the login.
        Player->Advance(5);
        EXPECT_FALSE(BattleServices::Instance().InBattle());
        EXPECT_FALSE(Player->Find("Panel_Main"));
    }
    // After eight broken-off changes an ordinary battle must still start.
    StartBattle();
}

TEST_F(InterruptionsTest, TheHeroFallsInEachStateOfARound) {
    for (const FlowType flow : AfterTheShot) {
        SCOPED_TRACE(int(flow));
        StartBattle();
        ShootWithAKill();
        Reach(flow);
        MyHero().Hurt(1e9, ElementType::None, nullptr);
        // Either no further aim is reached, or the one round played from it returns false. The
        // short circuit keeps PlayRound from running when there is no aim.
        EXPECT_FALSE(UntilAim() && Bot().PlayRound());
        EXPECT_EQ(Battle().GameStatus, GameStatus::Failure);
        Bot().LeaveResult();
    }
}

TEST_F(InterruptionsTest, TheBossFallsInEachStateOfARound) {
    // Looks the boss up when it is called, so the one on the board at that moment is struck.
    const auto killBoss = [&] {
        MonsterServices::Instance().GetCurBattleBoss()->Hurt(&MyHero(), ElementType::Normal, 1e6f, HitDir::Front);
    };
    for (const FlowType flow : AfterTheShot) {
        SCOPED_TRACE(int(flow));
        StartBattle();
        SkipToLevel(Battle().ChapterConfig->LevelNum);
        UntilAim();
        Shoot(35);
        Reach(flow);
        killBoss();
        Player->UntilShown("Panel_Settle");
        EXPECT_EQ(Battle().GameStatus, GameStatus::Success);
        UIServices::Instance().ClearWaitUI();
        Bot().LeaveResult();
    }
}

TEST_F(InterruptionsTest, ASmallBossThatStillFallsLeavesTheLastLevelToItsOwnBoss) {
    constexpr int smallBossLevel = 7;
    const LevelService& levels = LevelService::Instance();
    MonsterServices& monsters = MonsterServices::Instance();
    for (const FlowType flow : AfterTheShot) {
        SCOPED_TRACE(int(flow));
        StartBattle(3);
        MakeHeroFitForChapter();
        SkipToLevel(smallBossLevel);
        ASSERT_TRUE(UntilAim());
        // Held in a Ref because the monster is needed again after a volley and several flow
        // states.
        const Ref<Monster> small = monsters.GetCurBattleBoss();
        ASSERT_TRUE(small);
        small->OnMoveSetMapInfo({6, 6}); // out of the top row
        while (levels.Level + 1 < levels.ChapterConfig->LevelNum) LevelService::Instance().OnLevelUp(true);
        // The levels have been raised with the small boss still alive, so its death falls in a
        // round close to the last level.
        Shoot(80);
        Reach(flow);
        // Rounds are then played until the last level is reached. The loop also stops when no aim
        // comes, which the assertion after it reports.
        small->Hurt(&MyHero(), ElementType::Normal, 1e6f, HitDir::Front);
        while (!levels.IsEndLevel() && UntilAim()) Shoot(80);
        ASSERT_TRUE(UntilAim());
        // The small boss's death must not be taken for that of the last boss: the level still has
        // a boss and monsters may still be created.
        EXPECT_TRUE(levels.existBoss());
        EXPECT_TRUE(monsters.CanCreateMonster) << "nobody would join the last boss";
        LeaveBattle();
    }
}

TEST_F(InterruptionsTest, NoRevivalIsSoldWhenTheLastBossFallsWithTheHero) {
    StartBattle();
    SkipToLevel(Battle().ChapterConfig->LevelNum);
    UntilAim();
    Shoot(35);
    Reach(MonsterAttack);
    MyHero().Hurt(1e9, ElementType::None, nullptr);
    // The hero is already struck when the boss dies at the check of his status, so both fall in
    // the same round, the hero first.
    UntilFlow(CheckPlayerStatus);
    MonsterServices::Instance().GetCurBattleBoss()->Hurt(&MyHero(), ElementType::Normal, 1e6f, HitDir::Front);
    // Steps of 0.1 catch a revival window that shows up only briefly. The window alone is allowed;
    // together with a victory it is not.
    while (!Player->Find("Panel_Settle")) {
        Player->Advance(0.1f);
        EXPECT_FALSE(Player->Find("Panel_Revive") && Battle().GameStatus == GameStatus::Success);
    }
    EXPECT_EQ(Battle().GameStatus, GameStatus::Success);
}

TEST_F(InterruptionsTest, AVictoryUnderThePauseWindowIsNotGivenUp) {
    StartBattle();
    SkipToLevel(Battle().ChapterConfig->LevelNum);
    UntilAim();
    Player->Tap("Panel_Battle/Btn_Pause");
    Player->Tap("Panel_Pause/Btn_Home");
    // The question whether to leave is now open and unanswered. The victory has to remove it along
    // with the pause window, or an OK there could still give up a won battle.
    Player->UntilShown("Panel_PopWindow/Btn_OK");
    Battle().EndWith(GameStatus::Success); // the last boss was falling as the player paused
    Player->UntilShown("Panel_Settle");
    for (const char* window : {"Panel_Pause", "Panel_PopWindow"}) EXPECT_FALSE(Player->Find(window)) << window;
}

TEST_F(InterruptionsTest, AnExtraShotComesBeforeTheMonstersTurn) {
    constexpr int doubleVolley = 201708;
    StartBattle();
    ClearBoard();
    MyHero().MyBuffState().AddBuff(doubleVolley, &MyHero());
    // Round counts expected after three shots: the first leads to round 2, the second leaves it at
    // 2 because another shot is due before the monsters, the third leads to round 3.
    for (const int round : {2, 2, 3}) {
        ClearBoard();
        Shoot(20);
        UntilAim();
        EXPECT_EQ(Battle().RollCount, round);
    }
}

TEST_F(InterruptionsTest, AServerThatIsAwayAtTheEndPaysWhenItIsBack) {
    StartBattle();
    const int gold = Owned(GoodsId::Gold);
    ShootWithAKill();
    UntilAim();
    Shoot(0);
    MyHero().HurtToDie(1e9, ElementType::None);
    UntilFlow(GameOver);
    // Stopped only once the flow is at GameOver, so it is the report of the ended battle that
    // finds no server.
    Server.Stop();
    Player->Advance(8);
    StartServer();
    Player->UntilShown("Panel_Settle");
    // Checked besides the exact sum, which would also hold if nothing had dropped and nothing been
    // paid.
    EXPECT_GT(Owned(GoodsId::Gold), gold);
    EXPECT_EQ(Owned(GoodsId::Gold), gold + DropService::Instance().GetDropNum(GoodsId::Gold));
}

TEST_F(InterruptionsTest, AReportThatMeetsAnExpiredLoginCostsOnlyTheLastRound) {
    // Made up of the request and the code given to Disturb below; the two must be changed
    // together.
    ExpectError("endFight: 108");
    StartBattle();
    Bot().PlayRound();
    Server.Disturb({.What = Server::Fault::Refuse, .Request = "endFight", .Code = 108});
    Shoot(0);
    MyHero().HurtToDie(1e9, ElementType::None);
    Player->UntilShown("Panel_PopWindow", 30);
    Player->Advance(0.5f);
    Player->TapAt({20, 200});
    Player->PressBack();
    // The tap beside the window and the back key may or may not have closed it. The login must be
    // reached either way, so OK is pressed only if the window is still there.
    if (Player->Find("Panel_PopWindow")) PressOk();
    LogIn();
    PressOk();
    UntilAim();
    // One full round was played, which leads to round 2. The round in which the hero died is not
    // kept, so the battle resumes at its start.
    EXPECT_EQ(Battle().RollCount, 2);
}

/// The battle waits until there is room again.
TEST_F(InterruptionsTest, AReportThatCannotBeStoredCostsOnlyTheLastRound) {
    StartBattle();
    Bot().PlayRound();
    // Both codes meet the same battle: the second pass relies on the first having resumed it at
    // round 2.
    for (const int code : {SaveCode::NoRoom, SaveCode::Damaged}) {
        ExpectError("endFight: " + std::to_string(code));
        Server.Disturb({.What = Server::Fault::Refuse, .Request = "endFight", .Code = code});
        Shoot(0);
        MyHero().HurtToDie(1e9, ElementType::None);
        Player->UntilShown("Panel_Login", 30);
        PressOk();
        LogIn();
        PressOk();
        UntilAim();
        EXPECT_EQ(Battle().RollCount, 2);
    }
}

TEST_F(InterruptionsTest, AChapterOutlivesMidnight) {
    StartBattle();
    // One second ahead, so that the day changes while the two rounds are played.
    const std::int64_t midnight = TimeHelper::ClientNowSeconds() + 1;
    TimeHelper::SetNextRefreshTime(midnight);
    Bot().PlayRound();
    Bot().PlayRound();
    // Proves that the change of day was really handled before the restart; without it the rest
    // would show nothing about midnight.
    ASSERT_GT(TimeHelper::NextRefreshTime(), midnight);
    RestartAndResume();
    EXPECT_EQ(Battle().RollCount, 3);
}

TEST_F(InterruptionsTest, APaidRevivalComesWhateverIsTappedMeanwhile) {
    StartBattle();
    ServerHelper::TestAddItem({{GoodsId::Gem, 100}});
    ClearBoard();
    Fall();
    Player->UntilShown("Panel_Revive", 30);
    // With the request dropped the revival is not settled at once, so the tap on close falls
    // between the purchase and its effect.
    Server.Disturb({.What = Server::Fault::Drop, .Request = "resurgence"});
    Player->Tap("Panel_Revive/Btn_Revive");
    Player->Tap("Panel_Revive/Btn_Close");
    Player->UntilGone("Panel_Revive");
    EXPECT_TRUE(UntilAim());
}

TEST_F(InterruptionsTest, ARoundThatIsPlayedAgainHasItsFreeRevivalAgain) {
    StartBattle();
    // The resume takes the battle back to the round's start. If the used revival were remembered
    // across it, the second pass would find no button to tap.
    for (int time = 0; time < 2; ++time) {
        ClearBoard();
        Fall();
        Player->Tap("Panel_Revive/Btn_AdRevive", 30);
        Player->UntilGone("Panel_Revive");
        RestartAndResume();
    }
}

} // namespace Morvell
