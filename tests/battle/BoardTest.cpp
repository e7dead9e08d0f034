// The board's cells and places, what stands on it besides monsters, and the moves of its objects.

#include "game/app/Define.h"
#include "game/battle/board/BattlePhysics.h"
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/board/PoisonJar.h"
#include "game/battle/board/SaveCellInfo.h"
#include "game/battle/board/TweenMove.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/LevelRows.h"
#include "tests/battle/BattleFixture.h"

#include "engine/scene/Camera.h"

#include <set>

namespace Morvell {

namespace {
using GridPoints = MapServices::Points;
constexpr int BoardSlime = 100;

Obstacle* PutObstacle(GridPoint pos) {
    return ObstacleService::Instance().LoadObstacle(MapServices::DefaultMapId, pos, "obstacle");
}
// The 7 is the value that turns up in SkillPickLevel when a skill box is collected. The objects
// are pooled, so a box put down later can be the same one as before.
CellObject* PutPickUp(CellObjType type, GridPoint pos) {
    CellObject* pickUp = CellObjService::Instance().GetCellObject(type, pos, false, 7);
    pickUp->Birth(false);
    return pickUp;
}
} // namespace

// Cell centres have odd coordinates and a cell is two points wide. A unit two cells wide therefore
// stands on an even point, the corner between its cells: {6, 12} gives x 5 and 7, y 11 and 13. A
// boss asked about an odd point such as {5, 7} gets that single cell. SuperMonster is one cell
// wide and two tall, SuperBoss three by three.
TEST(BoardFootprints, CoverTheirCells) {
    EXPECT_EQ(MapServices::GetChildsPos(BaseCellType::Boss, {6, 12}), (GridPoints{{5, 11}, {5, 13}, {7, 11}, {7, 13}}));
    EXPECT_EQ(MapServices::GetChildsPos(BaseCellType::Boss, {5, 7}), (GridPoints{{5, 7}}));
    EXPECT_EQ(MapServices::GetChildsPos(BaseCellType::SuperMonster, {3, 14}), (GridPoints{{3, 13}, {3, 15}}));
    EXPECT_EQ(MapServices::GetChildsPos(BaseCellType::SuperBoss, {5, 11}).size(), 9u);
    EXPECT_EQ(MapServices::GetRandomCountMapData(4), (GridPoints{{5, 1}, {7, 1}, {9, 1}, {11, 1}}));
}

TEST_F(BattleTest, TheBoardIsWholeOnAShortScreen) {
    constexpr int height = 1334;
    EndGame();
    StartGame(750, height);
    StartBattle();
    const MapServices& map = MapServices::Instance();
    EXPECT_NEAR(map.CellSize, 1.1f, 1e-5f);
    // {0, 16} is the board's upper left corner, not a cell. Screen y grows downwards, so the board
    // must begin below 150 and the hero must stand above 1334 - 150 = 1184.
    const Vec2 topLeft = Camera::Main()->WorldToScreen(map.GetPos({0, 16}));
    EXPECT_GT(topLeft.x, 20);
    EXPECT_GT(topLeft.y, 150) << "under the screen's head";
    EXPECT_LT(Camera::Main()->WorldToScreen(MyHero().Position()).y, height - 150);
    Picture("board-short");
}

TEST_F(BattleTest, EveryMapHasItsWallsAndItsObstacle) {
    StartBattle();
    MapServices& map = MapServices::Instance();
    for (const MapConfig* row : ConfigService::GetAll<MapConfig>()) {
        map.SetCurUseMapToBattle(row->Id);
        ObstacleService::Instance().LoadObstacle(row->Id, {7, 5}, "obstacle");
        const auto distance = [&](Vec2 dir) {
            return BattlePhysics::Instance().RayCast(map.GetPos({7, 1}), dir, 20, MapServices::WallCastLayer)->Distance;
        };
        // One grid point is HalfSize long. The obstacle at {7, 5} has its lower edge at y 4, three
        // points above the ray's start at y 1. The right wall is at x 12, five points from x 7.
        EXPECT_NEAR(distance({0, 1}), 3 * map.HalfSize, 1e-4f);
        EXPECT_NEAR(distance({1, 0}), 5 * map.HalfSize, 1e-4f);
        Picture(row->PrefabName);
        ObstacleService::Instance().ClearObstacles();
    }
}

TEST_F(BattleTest, SpawnPlacesAreNeverGivenTwice) {
    StartBattle();
    ClearBoard();
    MapServices& map = MapServices::Instance();
    PutObstacle({5, 13});
    // The spawn list is built after the obstacle is put down, so that it takes account of it: {5,
    // 11} stands in for the blocked {5, 13}. The loop below runs until no place is left, and a
    // place given twice would fail the insert.
    map.InitBronPosLst();
    std::set<GridPoint> spawns;
    while (const auto point = map.TryGetUsablePos(BaseCellType::Base, false)) EXPECT_TRUE(spawns.insert(*point).second);
    EXPECT_EQ(spawns, (std::set<GridPoint>{{1, 13}, {3, 13}, {5, 11}, {7, 13}, {9, 13}, {11, 13}}));

    map.ClearMapInfos();
    EXPECT_TRUE(ObstacleService::Instance().CurObstacleLst.empty());
    // Adds a cell above the board proper. It must not raise the count of inner cells, and
    // ClearMapInfos has to take it off the map again.
    map.SetMapInfo({{3, 15}}); // left behind by a tall monster
    int inner = 0;
    while (map.TryGetNullPos()) ++inner;
    EXPECT_EQ(inner, 30);

    map.ClearMapInfos();
    EXPECT_FALSE(map.IsPosInMap({3, 15}));
    Place(BoardSlime, {1, 1});
    const Monster* inTheWay = Place(BoardSlime, {7, 11});
    // A boss at {6, 12} needs x 5 and 7, y 11 and 13, so the slime on {7, 11} has to die for it.
    // Two seconds later its death is over, and the cell must still be taken, now for the boss.
    EXPECT_EQ(map.TryGetUsablePos(BaseCellType::Boss, false), (GridPoint{6, 12}));
    EXPECT_EQ(inTheWay->State, BattleState::Dead);
    Player->Advance(2);
    EXPECT_TRUE(map.IsPosHasBeenOccupy({7, 11}));
}

TEST_F(BattleTest, UnitsArePushedAndSteppedAsFarAsThereIsRoom) {
    StartBattle();
    ClearBoard();
    // Up is where a push away from the hero ends and Down where a fall towards him ends; both are
    // empty if the very next cell is taken or off the board. Side is the cell after HorMove, which
    // tries left first and stays put if neither side will do.
    struct Case {
        GridPoint From;
        GridPoints Obstacles;
        std::optional<GridPoint> Up, Down;
        GridPoint Side;
    };
    // In the second case {3, 7} is free, yet the unit goes right: the obstacle on {3, 5}, below
    // that cell, rules the left side out. Upwards it stops at 11, short of the obstacle at 13, and
    // downwards at 5, short of the one at 3.
    const Case cases[] = {
        {{5, 7}, {}, GridPoint{5, 13}, GridPoint{5, 1}, {3, 7}},
        {{5, 7}, {{5, 13}, {5, 3}, {3, 5}}, GridPoint{5, 11}, GridPoint{5, 5}, {7, 7}},
        {{5, 7}, {{5, 9}, {5, 5}, {3, 5}, {7, 7}}, {}, {}, {5, 7}},
        {{7, 1}, {{9, 1}}, GridPoint{7, 13}, {}, {5, 1}},
        {{1, 13}, {{3, 13}}, {}, GridPoint{1, 1}, {1, 13}},
    };
    for (const Case& test : cases) {
        for (const GridPoint pos : test.Obstacles) PutObstacle(pos);
        CellObject* unit = PutPickUp(CellObjType::BallAddOne, test.From);
        EXPECT_EQ(unit->TryGetRepelPos(), test.Up);
        EXPECT_EQ(unit->TryGetImpactPos(), test.Down);
        // Comes last, since it really moves the unit, while the two questions before it merely
        // compute a cell from where it stands.
        unit->HorMove();
        EXPECT_EQ(unit->Pos, test.Side);
        MapServices::Instance().ClearMapInfos();
    }
}

TEST_F(BattleTest, PickUpsWalkDownWaitAndAreCollectedOnce) {
    StartBattle();
    ClearBoard();
    Place(BoardSlime, {11, 13}, 1000);
    BattleServices& battle = BattleServices::Instance();
    CellObject* box = PutPickUp(CellObjType::SkillBox, {1, 3});
    Obstacle* below = PutObstacle({1, 1});
    EXPECT_FALSE(box->Move());
    below->Recycle();
    EXPECT_TRUE(box->Move());
    Player->Advance(0.5f);
    EXPECT_EQ(box->Position(), MapServices::Instance().GetPosition({1, 1}));
    EXPECT_EQ(box->GetCellInfo()->State, BattleState::Idle);
    // A box that leaves at the bottom is not collected by a ball: SkillPickLevel stays empty, but
    // one drop is recorded.
    box->Move(); // off the board
    EXPECT_TRUE(battle.SkillPickLevel.empty());
    EXPECT_EQ(DropService::Instance().DropsLst.size(), 1u);

    // Its next life is left alone by the move of the last.
    ASSERT_EQ(PutPickUp(CellObjType::SkillBox, {3, 9}), box);
    // The move is cut off by the recycling. The same object is then put on {7, 5}, and half a
    // second later it must still be there, not dragged along by the old tween.
    box->Move();
    box->ForceRecycle();
    PutPickUp(CellObjType::SkillBox, {7, 5});
    PutPickUp(CellObjType::BallAddOne, {7, 3});
    PutObstacle({7, 7});
    Player->Advance(0.5f);
    EXPECT_EQ(box->Position(), MapServices::Instance().GetPosition({7, 5}));
    Picture("board-pick-ups");

    Shoot(7);
    UntilFlow(FlowType::MoveBall);
    EXPECT_EQ(battle.AddBallCount, 1);
    EXPECT_EQ(battle.SkillPickLevel, std::vector{7});
    // The box has been collected already, so a late hit on it must not add its level again.
    box->Hurt(&MyHero(), ElementType::Normal, 1, HitDir::None);
    EXPECT_EQ(battle.SkillPickLevel.size(), 1u);
}

TEST_F(BattleTest, ThePoisonJarPoisonsThreeCellsFar) {
    ExpectError("没有找到战魂Config"); // the first blow takes its strength from a war soul, and none has come along
    StartBattle();
    ClearBoard();
    // The jar stands on x 1. The slime on x 7 is six points, or three cells, away; the one on x 9
    // is four cells away and must stay unharmed.
    Monster *near = Place(BoardSlime, {7, 9}, 1000), *far = Place(BoardSlime, {9, 9}, 1000);
    const Ref<PoisonJar> jar = PoisonJar::Create({1, 5});
    jar->SetOwner(&MyHero());
    // The link to the owner is made by hand in both directions, because Die is expected to take
    // the jar out of this list again.
    MyHero().OwnerMonster.push_back(jar.Get());
    jar->Skill();
    EXPECT_EQ(jar->Status(), BattleState::Skill);
    Strip("board-jar", 4, 0.2f);
    Player->Until("the jar's end", [&] { return jar->Status() == BattleState::Idle; });
    EXPECT_TRUE(near->MyBuffState().HaveBuff() || near->CurHP() < 1000);
    EXPECT_FALSE(far->MyBuffState().HaveBuff() || far->CurHP() < 1000);
    jar->Die();
    EXPECT_FALSE(jar);
    EXPECT_TRUE(MyHero().OwnerMonster.empty());
    EXPECT_FALSE(MapServices::Instance().IsPosHasBeenOccupy({1, 5}));
}

TEST_F(BattleTest, TweensFollowTheGamesSpeedAndEndOnce) {
    StartBattle();
    const Ref<SceneObject> object = SceneObject::Create("moved");
    int ends = 0;
    TweenMove::DoJump(object, {2, 0, 0}, 1, [&] { ++ends; });
    // With the game's speed at zero a whole second passes without any movement, so the jump still
    // has its full length ahead of it.
    Define::GameScacle = 0;
    Player->Advance(1);
    EXPECT_EQ(object->Position(), Vec3(0));
    Define::GameScacle = 1;
    Player->Advance(0.1f);
    for (int frame = 0; frame < 12; ++frame) { // the same way in each frame, with or without a step in it
        const float before = object->Position().x;
        Player->Advance(1 / 60.f);
        EXPECT_NEAR(object->Position().x - before, 2 / 60.f, 1e-3f);
    }
    Player->Advance(0.2f);
    // 0.1 s, twelve frames (0.2 s) and 0.2 s make 0.5 s, the middle of the jump and its highest
    // point: 3 * 1.1 = 3.3.
    EXPECT_NEAR(object->Position().y, 3 * 1.1f, 0.15f);
    Player->Advance(0.6f);
    EXPECT_EQ(object->Position(), Vec3(2, 0, 0));
    EXPECT_EQ(ends, 1);

    // The first end callback empties the list of moves while that list is being worked through.
    // The second move would end at the same time, but it has been cleared and its callback must
    // not run.
    TweenMove::DoMove(object, Vec3(0), 0.1f, [] { TweenMove::ClearMoveLst(); });
    TweenMove::DoMove(object, Vec3(0), 0.1f, [&] { ++ends; });
    Player->Advance(0.3f);
    EXPECT_EQ(ends, 1);
    TweenMove::DoMove(object, Vec3(1), 0.1f, [&] { ++ends; });
    object->Destroy();
    Player->Advance(0.3f);
    EXPECT_EQ(ends, 2) << "a round may wait for it";
}

} // namespace Morvell
