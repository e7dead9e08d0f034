// Monsters on the board of a running battle: their rounds, hits and deaths, the queries for targets, saving and pools.
#include "engine/base/Text.h"
#include "game/app/Define.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/CreateMonsterAgent.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Boss.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/PassiveSkill.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/HomeRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "tests/battle/BattleFixture.h"

#include <fmt/format.h>

#include <set>

namespace Morvell {
namespace {

class MonstersTest : public BattleTest {
protected:
    enum Kind {
        Slime = 100, Ghost = 104, Wisp = 107, Snail = 108, Owl = 110, Skeleton = 112, DoubleSlime = 115, Frog = 120,
        Wolf = 128, Turtle = 130, Crystal = 133, Boar = 134, TwoFace = 137, Gorgon = 138, Pup = 139, Shade = 155,
        Boulder = 170, Ogre = 201
    };
    using Points = std::vector<GridPoint>;

    static MonsterServices& Monsters() { return MonsterServices::Instance(); }
    static MapServices& Map() { return MapServices::Instance(); }

    void StartOnEmptyBoard(int chapter = 1) {
        StartBattle(chapter);
        ClearBoard();
    }
    void MovePhase() {
        Monsters().AllCellMove();
        Player->Until("the moves", [] { return Monsters().IsAllCellMoveComplete(); });
        Monsters().MoveSkill();
        Player->Until("the skills", [] { return Monsters().IsAllSkillsComplete(); });
        Player->Advance(0.4f);
    }
    void AttackPhase() {
        Monsters().Attack();
        Player->Until("the attacks", [] { return Monsters().IsAllAttackComplete(); });
    }
    static void Kill(Monster* monster) { monster->OnHurt(&MyHero(), 1e9, ElementType::Normal, HitDir::None); }
    static void Hold(Monster* monster, DeBuffType type, int rounds) {
        monster->MyBuffState().DeBuffState.AddDebuff(type, rounds);
    }
    template <class T> static Points PointsOf(const std::vector<T*>& units) {
        Points points;
        for (const T* unit : units) points.push_back(unit->Pos);
        return points;
    }
    /// Each unit stands in the middle of its footprint and owns it, and no other cell is taken.
    static void ExpectTidyBoard() {
        std::size_t owned = ObstacleService::Instance().CurObstacleLst.size();
        for (CellBase* unit : Monsters().CurCellObjects) {
            EXPECT_LT(glm::distance(unit->Position(), unit->GetPosition()), 0.001f);
            for (const GridPoint point : unit->GetChildsPos(unit->Pos)) {
                EXPECT_EQ(Map().FindCell(point)->CellObj.Get(), unit);
                ++owned;
            }
        }
        EXPECT_EQ(std::ranges::count_if(Map().MapInfos, &Cell::Occupy), owned);
    }
};

TEST_F(MonstersTest, EachMovesInItsOwnWay) {
    StartOnEmptyBoard();
    Monster *upper = Place(Slime, {1, 13}), *lower = Place(Slime, {1, 11}), *boar = Place(Boar, {3, 13});
    Monster *boulder = Place(Boulder, {3, 3}), *ogre = Place(Ogre, {10, 12}), *frozen = Place(Slime, {5, 13});
    Monster *frog = Place(Frog, {7, 13}), *wisp = Place(Wisp, {11, 1});
    Hold(frozen, DeBuffType::Frozen, 1);
    Picture("monsters-before-move");
    const GridPoint frogWas = frog->Pos, wispWas = wisp->Pos;
    Monsters().AllCellMove();
    Strip("monsters-move", 8, 0.1f);
    Player->Until("the moves", [] { return Monsters().IsAllCellMoveComplete(); });

    EXPECT_NE(frog->Pos, frogWas);
    EXPECT_NE(wisp->Pos, wispWas);
    EXPECT_EQ(frozen->Pos, (GridPoint{5, 13}));
    EXPECT_EQ(boulder->Pos, (GridPoint{3, 3}));
    ExpectTidyBoard();

    frog->ForceRecycle(), wisp->ForceRecycle(); // they may have landed in anybody's way
    const int lowerWas = lower->Pos.y, upperWas = upper->Pos.y, ogreWas = ogre->Pos.y;
    MovePhase();
    EXPECT_EQ(lower->Pos.y, lowerWas - 2);
    EXPECT_EQ(upper->Pos.y, upperWas - 2);
    EXPECT_EQ(ogre->Pos.y, ogreWas - 2);
    EXPECT_EQ(boar->Pos, (GridPoint{3, 5}));
    ExpectTidyBoard();
}

TEST_F(MonstersTest, StepAsideOnObstacles) {
    StartOnEmptyBoard(5); // obstacles at 5,7 and 7,7
    Monster *left = Place(Slime, {5, 9}), *behind = Place(Slime, {5, 11}), *right = Place(Slime, {7, 9});
    MovePhase();
    EXPECT_EQ(PointsOf<Monster>({left, behind, right}), (Points{{3, 9}, {5, 9}, {9, 9}}));
    ClearBoard();

    Monster* ogre = Place(Ogre, {6, 10});
    Points way;
    for (int round = 0; round < 3; ++round) MovePhase(), way.push_back(ogre->Pos);
    EXPECT_EQ(way, (Points{{4, 10}, {2, 10}, {2, 8}}));
    ExpectTidyBoard();
}

TEST_F(MonstersTest, CountDownAndStrike) {
    StartOnEmptyBoard();
    const Ref<Monster> slime = Place(Slime, {1, 1}), far = Place(Slime, {3, 9}), owl = Place(Owl, {9, 9});
    const Ref<Monster> ogre = Place(Ogre, {8, 2});
    double health = MyHero().CurHP();
    Monsters().Ready();
    Picture("monsters-ready");
    EXPECT_EQ(far->State, BattleState::Idle);
    Monsters().Attack();
    Strip("monsters-strike", 10, 0.15f);
    Player->Until("the attacks", [] { return Monsters().IsAllAttackComplete(); });
    Player->Until("the deaths", [] { return Monsters().IsAllMonsterDieEnd(); });
    EXPECT_LT(MyHero().CurHP(), health);
    EXPECT_FALSE(slime) << "a monster of the attack row is spent by its attack";
    ExpectTidyBoard(); // the boss is back from its lunge
    ogre->ForceRecycle();

    for (int round = 1; round <= owl->Config->AtkInterval; ++round) {
        health = MyHero().CurHP();
        Monsters().Ready();
        AttackPhase();
        EXPECT_EQ(MyHero().CurHP() < health, round == owl->Config->AtkInterval) << round;
    }
    EXPECT_EQ(owl->AtkInterval, owl->Config->AtkInterval);

    Monster* pushed = Place(Slime, {1, 1});
    Monsters().Ready();
    pushed->Repel();
    Player->Advance(0.5f);
    EXPECT_EQ(pushed->State, BattleState::Idle);
    EXPECT_EQ(pushed->Pos, (GridPoint{1, 13}));
}

TEST_F(MonstersTest, AreHeldUntilTheLastDebuffEnds) {
    StartOnEmptyBoard();
    Monster *slime = Place(Slime, {5, 1}), *crystal = Place(Crystal, {7, 1});
    for (Monster* monster : {slime, crystal})
        Hold(monster, DeBuffType::Frozen, 2), Hold(monster, DeBuffType::Numbness, 1);
    EXPECT_TRUE(crystal->CanAtk && crystal->CanMove) << "it is immune";
    EXPECT_FALSE(crystal->MyBuffState().HaveDebuff());

    slime->MyBuffState().DeBuffState.CheckAll();
    Monsters().SetPauseAni(true), Monsters().SetPauseAni(false);
    EXPECT_FALSE(slime->CanAtk || slime->CanMove);
    EXPECT_TRUE(slime->SkeletonHandler->IsPaused());
    EXPECT_TRUE(slime->SkeletonHandler->Skeleton()->IsRunning()) << "it is still drawn";

    slime->MyBuffState().DeBuffState.CheckAll();
    EXPECT_TRUE(slime->CanAtk && slime->CanMove);
    EXPECT_EQ(slime->State, BattleState::Idle);

    // Frozen in the middle of its lunge, it neither holds up the round nor stays with the hero.
    crystal->ForceRecycle();
    Monsters().Ready();
    Monsters().Attack();
    Player->Until("the lunge", [&] { return slime->State == BattleState::Attack; });
    Player->Advance(0.06f);
    Hold(slime, DeBuffType::Frozen, 1);
    Player->Advance(1);
    EXPECT_TRUE(Monsters().IsAllAttackComplete());
    ExpectTidyBoard();
}

TEST_F(MonstersTest, TakeWhatTheSideAndTheLevelMakeOfAHit) {
    StartOnEmptyBoard();
    MonsterBuffData& level = LevelService::Instance().MonsterBuffData;
    level.SideHurtAddRatio = 0.5f, level.BackHurtReduce = true;
    const struct {
        int Id;
        HitDir Side;
        double Loss;
    } cases[] = {{Slime, HitDir::Front, 10}, {Slime, HitDir::Left, 15}, {Slime, HitDir::Back, 1},
                 {Shade, HitDir::Front, 1},  {Boulder, HitDir::Front, 0}};
    for (const auto& hit : cases) {
        Monster* monster = Place(hit.Id, {5, 7}, 100);
        monster->OnHurt(&MyHero(), 10, ElementType::Normal, hit.Side);
        EXPECT_EQ(100 - monster->CurHP(), hit.Loss) << hit.Id << " from side " << static_cast<int>(hit.Side);
        monster->ForceRecycle();
    }

    level.DeadCure = true;
    Monster *victim = Place(Slime, {5, 7}, 100), *near = Place(Slime, {7, 9}, 100), *far = Place(Slime, {9, 7}, 100);
    near->SetCurHP(50), far->SetCurHP(50);
    Strip("monsters-hit", 4, 0.06f);
    const int kills = MyHero().KillCount;
    Kill(victim);
    Strip("monsters-fall", 6, 0.1f);
    EXPECT_EQ(MyHero().KillCount, kills + 1);
    EXPECT_EQ(near->CurHP(), 60);
    EXPECT_EQ(far->CurHP(), 50);
    far->Die();
    EXPECT_EQ(MyHero().KillCount, kills + 1) << "it was not killed";
    EXPECT_FALSE(far->Hurt(&MyHero(), ElementType::Normal, 1, HitDir::None));
}

TEST_F(MonstersTest, KnowTheSideOnWhichABallStrikes) {
    constexpr int cactus = 106; // blocks what comes from the front
    StartOnEmptyBoard();
    const Ref<Monster> blocker = Place(cactus, {7, 5}, 1e6);
    MyHero().SetPos({blocker->Position().x, MyHero().Position().y, 0});
    Shoot(0);
    UntilFlow(FlowType::PickUp);
    EXPECT_EQ(blocker->CurHP(), 1e6);

    ASSERT_TRUE(UntilAim());
    ClearBoard();
    Monster* slime = Place(Slime, {7, 7}, 1e6);
    const Vec3 middle = slime->Position();
    const float reach = slime->HalfSize + BallServices::BallSize;
    const std::pair<Vec2, HitDir> cases[] = {{{0.3f, -reach}, HitDir::Front}, {{0.3f, reach}, HitDir::Back},
                                             {{-reach, 0.3f}, HitDir::Left},  {{reach, -0.3f}, HitDir::Right}};
    Shoot(-60);
    Player->Until("a ball", [] { return MyHero().OwnerBall() != nullptr; });
    for (const auto& [offset, side] : cases) {
        MyHero().OwnerBall()->SetPos(middle + Vec3(offset, 0));
        EXPECT_EQ(slime->GetHitDir(MyHero().OwnerBall()), side);
    }
}

TEST_F(MonstersTest, ABossCrushesWhatItIsBornUponAndSlidesAlongItsColumn) {
    StartOnEmptyBoard();
    const Ref<Monster> crushed = Place(Slime, {5, 11}), beside = Place(Slime, {3, 11}), below = Place(Slime, {7, 3});
    auto* ogre = static_cast<Boss*>(Place(Ogre, {6, 12}));
    Player->Until("the deaths", [] { return Monsters().IsAllMonsterDieEnd(); });
    EXPECT_FALSE(crushed);
    EXPECT_TRUE(beside);
    EXPECT_EQ(ogre->Collider->Size, Vec2(2 * Map().CellSize));
    ExpectTidyBoard();

    ogre->MoveType = MoveType::Impact;
    ASSERT_TRUE(ogre->Move());
    EXPECT_EQ(ogre->Pos, (GridPoint{6, 6}));
    Player->Advance(1);
    EXPECT_FALSE(ogre->Move());
    ogre->Repel();
    Player->Advance(1);
    EXPECT_EQ(ogre->Pos, (GridPoint{6, 12}));
    ExpectTidyBoard();
}

TEST_F(MonstersTest, AreFoundByShapeInOrder) {
    StartOnEmptyBoard();
    Monster *middle = Place(Slime, {5, 7}, 30), *corner = Place(Slime, {11, 13}, 20), *hidden = Place(Slime, {3, 7}, 5);
    for (const GridPoint point : Points{{7, 9}, {5, 9}, {1, 3}, {7, 3}, {9, 11}}) Place(Slime, point, 50);
    Place(Boulder, {7, 7});
    Place(Ogre, {2, 12});
    hidden->HideState = true;
    MonsterServices& find = Monsters();
    const std::pair<std::vector<Monster*>, Points> cases[] = {
        {find.GetRowMonster<Monster>({1, 7}), {{5, 7}, {7, 7}}},
        {find.GetColMonster<Monster>({3, 1}), {{3, 7}, {2, 12}}},
        {find.GetCrossMonster<Monster>({5, 7}), {{5, 7}, {5, 9}, {7, 7}}},
        {find.GetRadiusMonster<Monster>({5, 7}, 1), {{5, 7}, {5, 9}, {7, 9}}},
        {find.FindTop3x3Monters<Monster>(0), {{2, 12}, {5, 9}, {7, 9}, {9, 11}, {11, 13}}},
        {find.Find2x2ShapMonster<Monster>(middle).Units, {{5, 9}, {7, 9}, {7, 7}, {5, 7}}},
        {find.Find2x2ShapMonster<Monster>(corner).Units, {{9, 11}, {11, 13}}},
        {find.FindXShapeMonster<Monster>(middle), {{1, 3}, {5, 7}, {7, 9}, {2, 12}, {9, 11}, {11, 13}}},
        {find.GetRoundMaxMonster<Monster>(2).Units, {{5, 7}, {5, 9}, {7, 9}}},
        {find.GetRoundMaxMonster<Monster>(7).Units, {}},
        {find.GetRoundMaxMonsterContainBoss<Monster>(2).Units, {{2, 12}, {5, 9}}},
        {{find.GetClosestMonster()}, {{7, 3}}},
    };
    for (const auto& [found, expected] : cases) EXPECT_EQ(PointsOf(found), expected) << &found - &cases[0].first;
    EXPECT_EQ(PointsOf(find.FindRowMonsters(2)), (Points{{1, 3}, {7, 3}}));
    EXPECT_EQ(find.GetLowestHpMonster(), corner);
}

TEST_F(MonstersTest, ComeBackFromARecordAsTheyWereButForSkillBuffs) {
    StartOnEmptyBoard();
    Monster *owl = Place(Owl, {1, 9}), *frozen = Place(Slime, {3, 9});
    Place(Ghost, {5, 13}), Place(Turtle, {7, 13}), Place(Snail, {9, 13}), Place(Boulder, {11, 3}), Place(Ogre, {2, 4});
    Monsters().Ready();
    MovePhase(); // they hide, turn to stone and shield
    owl->SetUnassailable(false), owl->SetCurHP(3);
    Hold(frozen, DeBuffType::Frozen, 2);
    const auto describe = [] {
        std::vector<std::string> lines;
        for (Monster* unit : Monsters().CurMonsters)
            lines.push_back(fmt::format("{} at {},{} hp {}/{} wait {} hidden {} moves {} strikes {} solid {} skill {}",
                                        unit->Config->Id, unit->Pos.x, unit->Pos.y, unit->CurHP(), unit->MaxHP(),
                                        unit->AtkInterval, unit->HideState, unit->CanMove, unit->CanAtk,
                                        unit->Collider->IsEnabled(), unit->ActionHandler->MoveSkills.SkillIndex));
        return lines;
    };
    const std::vector<std::string> before = describe();
    Picture("monsters-saved");
    Monsters().SaveAllBattleCellObjInfo();
    ClearBoard();
    Monsters().RestoreSaveBattleCellObj(1, 1, CreateMonsterAgent::Default());
    Player->Advance(0.5f);
    Picture("monsters-restored");

    EXPECT_EQ(describe(), before);
    ExpectTidyBoard();
    EXPECT_EQ(Monsters().CurBossLst.size(), 1u);
    for (Monster* monster : Monsters().CurMonsters) {
        EXPECT_EQ(monster->Unassailable(), monster->HideState || monster->Config->Id == Boulder) << monster->Config->Id;
        for (int round = 0; round < 2; ++round) monster->MyBuffState().DeBuffState.CheckAll();
        EXPECT_EQ(monster->CanAtk, monster->Config->Id != Boulder);
    }
}

TEST_F(MonstersTest, AreResumedWithTheirRebirthTheirFaceAndTheBirthSkillThatIsDue) {
    StartOnEmptyBoard();
    Monster *risen = Place(Skeleton, {1, 9}), *heap = Place(Skeleton, {3, 9});
    const auto passRounds = [this](int rounds) {
        for (Player->Advance(3); rounds > 0; --rounds) Monsters().RoundUpdate();
        Player->Advance(3);
    };
    Place(TwoFace, {5, 13});
    MovePhase(); // it turns
    Kill(risen);
    passRounds(2);
    Kill(heap);
    passRounds(1);
    heap->SetCurHP(1);
    Monsters().CreatMonster(MonsterData(Wolf, {11, 13}, 1, 1), true);
    Picture("passives-saved");
    for (int resume = 0; resume < 2; ++resume) { // a resumed round is written again before its birth skills
        Monsters().SaveAllBattleCellObjInfo();
        ClearBoard();
        Monsters().RestoreSaveBattleCellObj(1, 1, CreateMonsterAgent::Default());
    }
    Monsters().BornSkill();
    Player->Until("the birth skills", [] { return Monsters().IsMonsterBronStepEnd(); });
    Picture("passives-restored");

    ASSERT_EQ(Monsters().CurMonsters.size(), 5u);
    EXPECT_EQ(Monsters().CurMonsters.back()->Config->Id, Pup);
    Monster* twoFace = Monsters().CurMonsters[2];
    EXPECT_TRUE(twoFace->ActionHandler->TryGetPassiveSkill<PassiveSkill::TurnFace>()->Changed);
    EXPECT_EQ(twoFace->SkeletonHandler->Idle, "idle_2");
    risen = Monsters().CurMonsters[0], heap = Monsters().CurMonsters[1];
    EXPECT_TRUE(risen->CanMove);
    Kill(risen);
    EXPECT_EQ(risen->State, BattleState::Dead);
    passRounds(1);
    EXPECT_FALSE(heap->CanMove || heap->CanAtk);
    EXPECT_EQ(heap->CurHP(), 1);
    passRounds(1);
    EXPECT_TRUE(heap->CanMove && heap->CanAtk);
    EXPECT_EQ(heap->CurHP(), heap->MaxHP());
}

TEST_F(MonstersTest, ABoulderCannotBeHurtAfterAShieldOrAGaze) {
    StartOnEmptyBoard();
    Monster* boulder = Place(Boulder, {5, 5});
    for (const int caster : {Snail, Gorgon}) {
        Monster* monster = Place(caster, {5, 13});
        monster->ActionHandler->HasDefend = true; // so that it chooses the boulder
        for (int turn = 0; turn < 2; ++turn) {
            monster->MoveSkill();
            Player->Advance(2);
            Monsters().RoundUpdate();
            EXPECT_TRUE(boulder->Unassailable()) << caster;
            EXPECT_FALSE(boulder->CanMove) << caster;
        }
        monster->ForceRecycle();
    }
}

TEST_F(MonstersTest, KeepNothingFromOneLifeToTheNext) {
    StartOnEmptyBoard();
    Place(Boulder, {11, 13}); // an empty board would end the round
    for (const int id : {Slime, Ghost, Turtle, Skeleton, DoubleSlime}) {
        SCOPED_TRACE(id);
        Monster* first = Place(id, {5, 11});
        const Ref<Monster> firstLife = first;
        const double health = first->CurHP();
        const Engine::Paint paint = first->SkeletonHandler->Skeleton()->Paint;
        MovePhase();
        if (id == Skeleton) Kill(first), Player->Advance(3);
        Hold(first, DeBuffType::Frozen, 3);
        first->Die();
        Player->Until("its end", [&] { return !firstLife; });

        Monster* second = Place(id, {7, 11});
        ASSERT_EQ(second, first);
        const Puppet& puppet = *second->SkeletonHandler->Skeleton();
        EXPECT_EQ(second->CurHP(), health);
        EXPECT_TRUE(second->CanAtk && second->CanMove && second->Collider->IsEnabled());
        EXPECT_FALSE(second->HideState || second->Unassailable());
        EXPECT_EQ(puppet.CurrentClip(), "idle");
        EXPECT_TRUE(puppet.Paint.Tint == paint.Tint && puppet.Paint.Grey == paint.Grey);
        second->ForceRecycle();
    }

    const Ref<Monster> left = Place(Slime, {5, 5});
    LeaveBattle();
    EXPECT_FALSE(left);
    EXPECT_TRUE(Monsters().CurCellObjects.empty());
    EXPECT_EQ(Define::Monster()->ChildCount(), 0);
}

TEST_F(MonstersTest, AnUnknownIdLeavesItsCellFree) {
    StartOnEmptyBoard();
    ExpectError("怪物ID:99");
    const GridPoint cell = *Map().TryGetUsablePos(BaseCellType::Base, false);
    Monsters().CreateMonsters({MonsterData(99, cell, 1, 1)}, 1, 1, CreateMonsterAgent::Default());
    EXPECT_TRUE(Monsters().IsCreateMonsterEnd());
    ExpectTidyBoard();
}

std::set<int> MonstersOfTheChapters() {
    std::set<int> ids;
    for (const LevelConfig* level : ConfigService::GetAll<LevelConfig>())
        for (const std::string& quota : level->MonsterLst)
            if (level->ChapterIndex <= 25) ids.insert(std::stoi(quota));
    for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>())
        if (chapter->Type == 0) ids.insert(chapter->Boss.begin(), chapter->Boss.end());
    return ids;
}

TEST_F(MonstersTest, EveryKindOfSkillAndMoveCanBeMetInTheChapters) {
    std::set<int> skills, passives, moves;
    for (const int id : MonstersOfTheChapters()) {
        const MonsterConfig& row = *ConfigService::Get<MonsterConfig>(id);
        for (const auto& group : {row.BronSkills, row.Attacks, row.AtkSkills, row.MoveSkills, row.DeadSkills})
            for (const std::string& word : SplitText(JoinText(group, "_"), '_'))
                if (!word.empty()) skills.insert(std::stoi(word));
        passives.insert(row.PassiveSkills.begin(), row.PassiveSkills.end());
        moves.insert(row.MoveType);
    }
    for (int skill = 1; skill <= 24; ++skill) EXPECT_TRUE(skills.contains(skill)) << skill; // 25 is a season boss's
    EXPECT_EQ(passives, (std::set{1, 3, 4, 5, 6}));
    EXPECT_EQ(moves, (std::set{1, 2, 3, 4}));
}

// Whoever counts hits has his health from the chapter's base all the same.
TEST_F(MonstersTest, AMoonShadeFallsAfterAFewHitsInEachLevel) {
    StartOnEmptyBoard(10);
    for (const LevelConfig* level : LevelService::Instance().LevelCfgLst) {
        LevelService::Instance().Level = level->Level;
        Monster* shade = Place(Shade, {5, 7});
        EXPECT_TRUE(shade->CurHP() > 2 && shade->CurHP() <= 20) << shade->CurHP() << " hits in level " << level->Level;
        shade->ForceRecycle();
    }
}

TEST_F(MonstersTest, ASlimeOfABossHandsThatOnWhenItsAttackSplitsIt) {
    StartOnEmptyBoard();
    Monster* part = Monsters().CreatMonster(MonsterData(DoubleSlime, {5, 1}, 1, 1, true), false);
    part->Birth(false);
    Monsters().AddBoosLst(part);
    Monsters().Ready();
    AttackPhase();
    Player->Until("the children", [] { return Monsters().IsAllSplitMonsterBronEnd(); });
    ASSERT_EQ(Monsters().CurMonsters.size(), 2u);
    EXPECT_EQ(Monsters().CurBossLst, Monsters().CurMonsters);
    ExpectTidyBoard();
    for (Monster* child : std::vector(Monsters().CurMonsters)) Kill(child);
    EXPECT_TRUE(Monsters().CurBossLst.empty());
}

TEST_F(MonstersTest, InTheEditorHaveTheStrengthOfTheirLevel) {
    StartOnEmptyBoard();
    Monster* ogre = Place(Ogre, {6, 8});
    Monsters().AddEditorMonster(Ogre, ogre);
    Monsters().ReadEditorMonstersLevels({{Ogre, 2}, {Ogre, 3}});
    ogre->SetEditorHp(Monsters().GetEditorMonsterLevel(Ogre));
    const MonsterEditorLevel& level = *ConfigService::Get<MonsterEditorLevel>(2);
    EXPECT_NEAR(ogre->CurHP(), ConfigService::Get<CreationMonsterConfig>(Ogre)->HpRatio * level.Hp * level.BossHp,
                0.01);
    Monsters().ClearEditorMonster();
    EXPECT_TRUE(Monsters().GetEditorMonsterIdLst().empty() && Monsters().CurMonsters.empty());
    EXPECT_EQ(Monsters().GetEditorMonsterLevel(Ogre), 1);
}

// Every row that the chapters can bring lives through rounds, attacks and dies without an error or a wait for ever.
TEST_F(MonstersTest, AllOfTheChaptersPlayTheirRounds) {
    StartOnEmptyBoard();
    std::set<std::string> ways;
    for (const int id : MonstersOfTheChapters()) {
        SCOPED_TRACE(id);
        const MonsterConfig& row = *ConfigService::Get<MonsterConfig>(id);
        std::string way = fmt::format("{} {} {} {}", row.Model.substr(0, row.Model.find(':')), row.MoveType,
                                      fmt::join(row.Attacks, "|"), fmt::join(row.BronSkills, "|"));
        if (!ways.insert(way).second) continue; // only another skin
        Place(Slime, {1, 13}, 1000)->SetCurHP(500);
        const Ref<Monster> monster = Place(id, row.BaseType == BaseCellType::Boss ? GridPoint{6, 8} : GridPoint{7, 7});
        Monsters().BornSkill();
        Player->Until("the birth skills", [] { return Monsters().IsMonsterBronStepEnd(); });
        bool hasAttacked = false;
        for (int round = 0; round < 9 && !hasAttacked && monster; ++round) {
            MyHero().Recover(1e6);
            Monsters().Ready();
            Player->Until("the change of form", [] { return Monsters().IsMonsterBronStepEnd(); });
            hasAttacked = monster->State == BattleState::PreAttack;
            Monsters().RoundUpdate();
            AttackPhase();
            Monsters().AtkSkill();
            Player->Until("the skills",
                          [] { return Monsters().IsAllSkillsComplete() && Monsters().IsAllSplitMonsterBronEnd(); });
            MovePhase();
        }
        EXPECT_TRUE(hasAttacked);
        if (monster) monster->SetUnassailable(false), Kill(monster.Get());
        Player->Advance(1.5f);
        ExpectTidyBoard();
        ClearBoard();
    }
}

TEST_F(MonstersTest, StandOnTheChapterScreenAndLeaveItToTheBattle) {
    LogIn();
    Player->Tap("Panel_Home/Btn_Chapter");
    Player->Tap("Panel_Map/Btn_0");
    Player->UntilShown("Panel_Chapter/ListBtn/0");
    Player->Advance(1);
    Picture("chapter-screen");
    EXPECT_EQ(Monsters().PreviewMsterLst.size(), 8u);
    ExpectTidyBoard();
    Player->Tap("Panel_Chapter/ListBtn/0");
    Player->UntilGone("Panel_Chapter");
    UntilAim();
    EXPECT_TRUE(Monsters().PreviewMsterLst.empty());
    for (const Monster* monster : Monsters().CurMonsters)
        EXPECT_TRUE(monster->Pos.y == MapServices::BornRow && monster->DisPlayHp);
    ExpectTidyBoard();
}

} // namespace
} // namespace Morvell
