// The order of a round, how battles end, and what they leave behind.

#include "engine/base/Random.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffBase.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleFsmState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/creation/levels/CreationServer.h"
#include "tests/battle/BattleFixture.h"
#include "tests/player/Shortcuts.h"

namespace Morvell {

// Most of these tests set up a board, shoot, and compare the states that StatesUntil gathers frame
// by frame with the expected order. What the services and the player's account hold afterwards is
// checked on top of that.
class RoundsTest : public BattleTest {
protected:
    using enum FlowType;
    using States = std::vector<FlowType>;
    static constexpr int Slime = 100;

    // The cast is unchecked, so this may only be asked while a battle with a running state machine
    // exists.
    static FlowType State() { return static_cast<BattleFsmState*>(Battle().Fsm->CurrentState())->FlowType; }
    /// The states in which frames begin from now on, up to `last`. One that is left while it is entered is not seen.
    States StatesUntil(FlowType last) {
        // The state at the time of the call is only there to compare the next one with. It is cut
        // off again in the return statement.
        States states{State()};
        Player->Until("a state of the round", [&] {
            if (State() != states.back()) states.push_back(State());
            // The size check lets a caller wait for the state it is already in. Called in `last`,
            // this runs on until that state is left and comes back.
            return states.size() > 1 && states.back() == last;
        }, 60);
        // Without the first entry, the list holds only states entered after the call.
        return {states.begin() + 1, states.end()};
    }
    /// The next round brings the boss.
    void SkipToBossLevel() {
        // The loop ends one level short of the last, and the level-up of the next round does the
        // rest. With an end ID of 20 it goes on while CurLevelID is 18 or less and stops at 19.
        ClearBoard();
        LevelService& levels = LevelService::Instance();
        while (levels.CurLevelID + 1 < levels.EndLevelID()) levels.OnLevelUp(true);
    }
    // Inside the fixture, `Player` is the member that drives the game. The namespace is spelled
    // out to reach the function that gives the account.
    static int Gold() { return Morvell::Player().GetItemNum(GoodsId::Gold); }
};

TEST_F(RoundsTest, APlainRoundAndASkippedShot) {
    StartBattle();
    ClearBoard();
    // With a life of 1e6 the slime outlasts the volley, so the round goes through the monsters'
    // states instead of ending the battle.
    Place(Slime, {1, 9}, 1e6);
    Shoot(30);
    EXPECT_EQ(StatesUntil(PlayerReadyAttack), States({PlayerShot, WaitBall, MoveBall, RecycleBall, WaitMonsterDie, PickUp,
                                                      MonsterAttack, MonsterPreMove, MonsterMove, LevelUp, BornMonster,
                                                      PlayerReadyAttack}));
    // A battle begins in round 1, so one full round makes it 2. The battle and the service each
    // report the count and must agree.
    EXPECT_EQ(Battle().RollCount, 2);
    EXPECT_EQ(BattleServices::Instance().RollCount(), 2);
    EXPECT_EQ(LevelService::Instance().Level, 2);

    UntilAim();
    ClearBoard();
    Shoot(30);
    // The buff is added in the last state before the hero's turn, so the PlayerReadyAttack that
    // follows already finds it.
    UntilFlow(BornMonster);
    constexpr int skipShot = 91011;
    MyHero().MyBuffState().AddBuff(skipShot, &MyHero());
    // No shot and no ball state may come between the two: the turn passes straight to the
    // monsters.
    EXPECT_EQ(StatesUntil(MonsterAttack), States({PlayerReadyAttack, MonsterAttack}));
    // The buff is used up by the turn it took, so it costs one shot and not every later one.
    EXPECT_FALSE(MyHero().MyBuffState().HaveBuff(skipShot));
}

TEST_F(RoundsTest, TheBossComesBehindItsBannerAndItsDeathInFlightWins) {
    StartBattle();
    // Noted before anything is earned, so that the sum at the end can be compared with it.
    const int gold = Gold();
    SkipToBossLevel();
    constexpr int skillAtBoss = 70101;
    MyHero().MyBuffState().AddBuff(skillAtBoss, &MyHero());
    Shoot(0);
    Player->UntilShown("Panel_BossComeStage", 30);
    // The round stands still in BornMonster while the banner is up. The card choice may only
    // follow after it.
    EXPECT_EQ(State(), BornMonster);
    EXPECT_EQ(StatesUntil(EquipChioseSkill), States({EquipChioseSkill}));
    RestartAndResume();
    EXPECT_EQ(BattleSkillServices::Instance().SelectedSkill.size(), 1u) << "the boss's card outlasts a restart";

    Monster* boss = MonsterServices::Instance().GetCurBattleBoss();
    ASSERT_TRUE(boss);
    // The extra balls make the volley long enough for the boss to be struck by hand one second
    // later, while balls are still flying.
    BallServices::AddBall(&MyHero(), BallServices::NormalBallId, 40);
    Shoot(70);
    Player->Advance(1);
    boss->Hurt(&MyHero(), ElementType::Normal, 1e6f, HitDir::Front);
    const States states = StatesUntil(GameOver);
    // The win has to be noticed before the monsters get their turn.
    EXPECT_EQ(std::ranges::count(states, MonsterAttack), 0);
    Server.Disturb({.What = Server::Fault::Drop, .Request = "endFight", .Times = 2}); // paid, but the answer is lost
    EXPECT_FALSE(UntilAim());
    EXPECT_EQ(Battle().GameStatus, GameStatus::Success);
    EXPECT_TRUE(LevelService::IsChapterUnlocked(2));
    // Without this, the next check would also hold for a battle that dropped no gold at all.
    EXPECT_GT(DropService::Instance().GetDropNum(GoodsId::Gold), 0);
    // The request for the reward went out repeatedly because its answers were lost. An exact sum
    // shows that it was paid once.
    EXPECT_EQ(Gold(), gold + DropService::Instance().GetDropNum(GoodsId::Gold));
    Bot().LeaveResult();
}

TEST_F(RoundsTest, ASmallBossComesInMidChapterAndTheLastOneWaitsForItsFall) {
    // Both are asked anew at each use, because the restart and the boss's fall change what there
    // is to find. Only plain values are kept across them.
    const auto levels = []() -> LevelService& { return LevelService::Instance(); };
    const auto boss = [] { return MonsterServices::Instance().GetCurBattleBoss(); };
    StartBattle(3);
    MakeHeroFitForChapter();
    ClearBoard();
    while (levels().LevelCfgLst.at(levels().Level)->SpLevel != 1) levels().OnLevelUp(true);
    // The loop stops in the round before the boss level, and that round already has to announce
    // it.
    EXPECT_TRUE(Player->Find("Panel_BossComeFuture"));
    Shoot(80);
    Player->UntilShown("Panel_BossComeStage", 30);
    ASSERT_TRUE(UntilAim());
    ASSERT_TRUE(boss());
    const int small = boss()->Config->Id, last = levels().ChapterConfig->Boss.front();
    const double life = boss()->MaxHP();
    // If the two were the same, the later checks of the ID could not tell which boss stands on the
    // board.
    EXPECT_NE(small, last);

    boss()->OnMoveSetMapInfo({6, 6}); // out of the top row
    while (levels().Level + 1 < levels().ChapterConfig->LevelNum) levels().OnLevelUp(true);
    Shoot(80);
    ASSERT_TRUE(UntilAim());
    // The shot would have led to the last level, but the level stands still as long as the small
    // boss lives.
    EXPECT_EQ(levels().Level + 1, levels().ChapterConfig->LevelNum);
    RestartAndResume();
    ASSERT_TRUE(boss());
    EXPECT_EQ(boss()->Config->Id, small);
    EXPECT_EQ(boss()->MaxHP(), life) << "it keeps the life of the level that has brought it";

    boss()->Hurt(&MyHero(), ElementType::Normal, 1e6f, HitDir::Front);
    Player->Until("its fall", [&] { return !boss(); });
    Player->Advance(2);
    ClearBoard();
    Shoot(80);
    ASSERT_TRUE(UntilAim());
    // With the small boss gone, the same kind of shot now does reach the last level.
    EXPECT_TRUE(levels().IsEndLevel());
    ASSERT_TRUE(boss());
    EXPECT_EQ(boss()->Config->Id, last);
    EXPECT_GT(boss()->MaxHP(), 2 * life);
}

TEST_F(RoundsTest, ABossThatMayComeAnywhereMakesRoomOnACrowdedBoard) {
    StartBattle();
    SkipToBossLevel();
    // Columns 3, 7 and 11 are filled in rows 3 to 13, which makes 3 * 6 = 18 slimes. In these rows
    // no two free columns lie side by side.
    for (int x = 3; x <= 11; x += 4)
        for (int y = 3; y <= 13; y += 2) Place(100, {x, y});
    LevelService& levels = LevelService::Instance();
    levels.OnLevelUp(true);
    // Set after the level-up and before the monsters of the level are asked for, so that the
    // request below sees it.
    levels.MonsterBuffData.IsAnyPos = true;
    EXPECT_FALSE(levels.GetLevelMonsterData().empty());
    EXPECT_FALSE(MonsterServices::Instance().CheckGameVictory());
}

TEST_F(RoundsTest, TalentsOpenTheBattleWithTheTurntableAndOneSkill) {
    LogInAdvanced(*Player);
    Player->Tap("Panel_Home/Hint_Talents/Loader_Bubble");
    // The list counts from 0, so talent 1001 is entry 0 and 1002 is entry 1. The second is tapped
    // only after the account shows the first.
    for (const int talent : {1001, 1002}) {
        Player->Tap("Panel_Talent/List_Talents/" + std::to_string(talent - 1001) + "/Btn_OK");
        Player->Until("the talent", [&] { return Morvell::Player().HighTalentIndex == talent; });
    }
    for (const char* button :
         {"Panel_Talent/Btn_Close", "Panel_Main/List_Bottom/3", "Panel_Map/Btn_0", "Panel_Chapter/ListBtn/1"}) {
        Player->Advance(1);
        Player->Tap(button);
    }
    Player->UntilShown("Panel_TurnplateAward");
    Strip("talents-wheel", 2, 1.2f);
    EXPECT_EQ(StatesUntil(StartSelectSkill), States({StartSelectSkill}));
    Player->UntilShown("Panel_SelectSkill");
    Player->Advance(1.5f);
    Picture("talents-card");
    // The card is chosen before the first monsters are born.
    EXPECT_TRUE(MonsterServices::Instance().CurMonsters.empty());
    UntilAim();
    EXPECT_EQ(BattleSkillServices::Instance().SelectedSkill.size(), 1u);
    EXPECT_NE(Morvell::Player().TurnplateAwardID, 0);

    LeaveBattle();
    // Takes the second talent back. The skill choice must still open the battle, but without the
    // turntable, so no prize may be on record.
    Morvell::Player().HighTalentIndex = 1001;
    StartChapter(*Player, 1);
    EXPECT_EQ(StatesUntil(StartSelectSkill), States({StartSelectSkill}));
    UntilAim();
    EXPECT_EQ(Morvell::Player().TurnplateAwardID, 0) << "the prize would be claimed again";

    LeaveBattle();
    // The next account logs in within the same process, so anything the services keep from the
    // first would show up in its battle.
    GameController::BackToLogin();
    LogIn("second");
    StartBattle();
    EXPECT_TRUE(BattleSkillServices::Instance().SelectedSkill.empty()) << "the talents were the other's";
}

TEST_F(RoundsTest, GearAndCardsThatWaitForARoundActInEveryMode) {
    constexpr int staffs[] = {71012, 71032, 71042, 71052, 71064, 71092, 71102}, starGazer = 73002, deepPockets = 201704,
                  doubleVolley = 201708, ogre = 201;
    using enum ActivityType;
    LogInAdvanced(*Player);
    // The empty optional stands for a plain chapter, the others for the activity modes.
    for (const auto mode : {std::optional<ActivityType>(), {Reel}, {Cavern}, {Challenge}, {Pagoda}, {ElementArena}, {Rank}}) {
        SCOPED_TRACE(mode ? static_cast<int>(*mode) : 0);
        mode ? StartMode(*mode) : StartChapter(*Player, 1);
        ASSERT_TRUE(UntilAim());
        MultiplyHero(1e-9, 1e9); // nobody falls
        ClearBoard();
        Place(ogre, {6, 10}, 1e6);
        BuffState& buffs = MyHero().MyBuffState();
        for (const int id : staffs) buffs.AddBuff(id, &MyHero());
        for (const int id : {starGazer, deepPockets, doubleVolley}) buffs.AddBuff(id, &MyHero());
        const int round = Battle().RollCount;
        const float gearChance = DropService::Instance().EquipChance();
        // Three shots, but the second belongs to the same round as the first. Starting from round
        // 1, the count reads 2, 2 and 3.
        for (const int next : {round + 1, round + 1, round + 2}) {
            Shoot(0);
            ASSERT_TRUE(UntilAim());
            EXPECT_EQ(Battle().RollCount, next) << "every fourth round has two shots";
            // Each staff acts once: its count is 1 after the first shot and is still 1 after the
            // third.
            for (const int id : staffs) EXPECT_EQ(buffs.GetBuff(id)->CurCount, 1) << id;
            EXPECT_EQ(buffs.GetBuff(starGazer)->CurCount, 1) << "only the first boss heals";
            // The chance grows by a fifth for each round and not for each shot: 1.2, again 1.2,
            // then 1.44 times the first value.
            EXPECT_NEAR(DropService::Instance().EquipChance() / gearChance, std::pow(1.2, next - round), 1e-3);
        }
        for (const int ball : {1001, 1002, 1003, 1014})
            EXPECT_GT(std::ranges::count(MyHero().ShotBallAttack->CurHaveBall, ball), 0) << ball;
        Battle().EndWith(GameStatus::Failure);
        Bot().LeaveResult();
    }
}

TEST_F(RoundsTest, LeavingInMidFlightLeavesNothingBehind) {
    StartBattle();
    const double health = MyHero().CurHP(), attack = MyHero().CurATK();
    // The battle is left at four different moments, from shortly after the shot to five seconds
    // later, so that it breaks off in different phases.
    for (const float seconds : {0.4f, 1.5f, 3.f, 5.f}) {
        BallServices::AddBall(&MyHero(), BallServices::NormalBallId, 20);
        BattleServices::Instance().AddBattleBall(2);
        Shoot(-40);
        Player->Advance(seconds);
        LeaveBattle();
        EXPECT_TRUE(BallServices::Instance().CurBattleBall.empty());
        EXPECT_TRUE(MonsterServices::Instance().CurCellObjects.empty());
        EXPECT_TRUE(std::ranges::none_of(MapServices::Instance().MapInfos, &Cell::Occupy));
        // Anything that the battle left running gets three seconds to act before the next one is
        // looked at.
        Player->Advance(3);

        StartBattle();
        EXPECT_EQ(Battle().RollCount, 1);
        // A monster of the abandoned battle that is still listed would make the two counts differ.
        EXPECT_EQ(Battle().AllMonsters.size(), MonsterServices::Instance().CurMonsters.size());
        EXPECT_EQ(std::ssize(MyHero().ShotBallAttack->CurHaveBall), Battle().ChapterConfig->BeginBall);
        EXPECT_EQ(BattleServices::Instance().AddBallCount, 0);
        EXPECT_TRUE(DropService::Instance().GetRewardLst().empty());
        EXPECT_EQ(MyHero().CurHP(), health);
        EXPECT_EQ(MyHero().CurATK(), attack);
    }
}

TEST_F(RoundsTest, APlayerMadeLevelIsItsCellsAlone) {
    LogIn();
    // Each part between the bars is one monster, so two of them are expected.
    CreationServer::Instance().CurEditorInfo.ParseData("0-5,9-100-1|0-7,5-100-1");
    BattleRoads::BeginActivity(1, BattleType::Creation, 1, 10001, 1, 1);
    UntilAim();
    // Goes on to the next round without a shot. After it there must still be two monsters, so
    // nothing is born besides those of the level.
    Battle().ForceChangeToMove();
    UntilFlow(BornMonster);
    UntilAim();
    ASSERT_EQ(MonsterServices::Instance().CurMonsters.size(), 2u);
    // Walks over a copy, because a monster that dies may be taken out of CurMonsters during the
    // loop.
    for (Monster* monster : std::vector(MonsterServices::Instance().CurMonsters))
        monster->Hurt(&MyHero(), ElementType::Normal, 1e6f, HitDir::Front);
    UntilFlow(GameOver);
    EXPECT_EQ(Battle().GameStatus, GameStatus::Success);
    LeaveBattle();
}

} // namespace Morvell
