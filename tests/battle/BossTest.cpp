// The bosses that have rules of their own, and those who come with them, on the board of a chapter's battle.
#include "game/app/account/PlayerDataServices.h"
#include "game/app/scene/SkeletonHandler.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/bars/DamageUI.h"
#include "game/battle/bars/DgeUiService.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/board/ObstacleService.h"
#include "game/battle/bosses/BearBoss.h"
#include "game/battle/bosses/ChapterBosses.h"
#include "game/battle/bosses/IcePiton.h"
#include "game/battle/bosses/IceServer.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/MissileService.h"
#include "game/config/rows/MonsterRows.h"
#include "tests/battle/BattleFixture.h"

#include <set>

namespace Morvell {
namespace {

// Sets up a board that holds just what a test puts there and runs parts of a round by hand.
// MovePhase and AttackPhase call the monsters' phases directly, without a shot, so a test can look
// at the board between them. PlayRound goes through a whole round of the game instead.
// ExpectEachOnItsCells is the check shared by most of it: units and occupied cells must agree.
class BossTest : public BattleTest {
protected:
    // Unscoped on purpose: the values are MonsterConfig ids and pass as int to Place, PlaceBoss
    // and All.
    enum Kind {
        Slime = 100, Bat = 102, Spider = 114, DoubleSlime = 115, SlimeKing = 117, Shade = 155, Wolf = 156, Hydra = 164,
        Priest = 165, Hatchling = 166, Dragon = 167, Colossus = 168, Treant = 169, Witch = 171, Bear = 172,
        Stinger = 173, Rider = 174, IceLord = 175, Icicle = 176
    };
    // Health of a million, for the hero and for bosses that should outlast a test. Hit's default
    // damage of 1e9 is far above it, so one blow kills whatever can be killed by damage.
    static constexpr double Lasting = 1e6;

    static MonsterServices& Monsters() { return MonsterServices::Instance(); }
    static MapServices& Map() { return MapServices::Instance(); }

    void StartOnEmptyBoard() {
        StartBattle();
        ClearBoard();
        MakeHeroLast();
    }
    // Stops new monsters from coming and gives the hero his large health. Neither is relied on to
    // survive a restart, so tests that go on playing after RestartAndResume call it again.
    static void MakeHeroLast() {
        Monsters().CanCreateMonster = false;
        MyHero().Propertity().HP().SetNewValue(Lasting, true);
    }
    /// After its banner.
    template <class T = Monster> T* PlaceBoss(int id, GridPoint pos, double hp = Lasting) {
        Monster* boss = Place(id, pos, hp);
        Player->UntilGone("Panel_BossComeStage");
        // Gives null when the monster is not a T, so the type asked for has to match the id.
        return dynamic_cast<T*>(boss);
    }
    static std::vector<Monster*> All(int id) {
        std::vector<Monster*> found = Monsters().CurMonsters;
        std::erase_if(found, [id](const Monster* monster) { return monster->Config->Id != id; });
        return found;
    }
    static std::vector<IcePiton*> Pitons() {
        std::vector<IcePiton*> found;
        // Pitons are units of the board but are not counted as monsters, so they are picked out of
        // CurCellObjects by type, in that list's order.
        for (CellBase* unit : Monsters().CurCellObjects)
            if (auto* piton = dynamic_cast<IcePiton*>(unit)) found.push_back(piton);
        return found;
    }
    static void Hit(Monster* monster, double damage = 1e9) {
        monster->OnHurt(&MyHero(), damage, ElementType::Normal, HitDir::None);
    }
    void MovePhase() {
        // AllCellMove just starts the moves; frames have to pass before they are complete.
        Monsters().AllCellMove();
        Player->Until("the moves", [] { return Monsters().IsAllCellMoveComplete(); });
        Player->Advance(0.4f);
    }
    void AttackPhase() {
        // The order is that of a round: Ready, then the attacks, and the skills after the last
        // attack has ended. Each step only starts something, so it is waited for before the next
        // begins.
        Monsters().Ready();
        Monsters().Attack();
        Player->Until("the attacks", [] { return Monsters().IsAllAttackComplete(); });
        Monsters().AtkSkill();
        Player->Until("the skills", [] { return Monsters().IsAllSkillsComplete(); });
    }
    /// The effects that loop on it.
    static int EffectsOn(const Monster& boss) {
        int count = 0;
        for (int i = 0; i < boss.VFXRoot->ChildCount(); ++i) {
            const Ref<SceneObject> child = boss.VFXRoot->Child(i);
            for (const char* keep : {"_Standby@", "fx_167_2@", "fx_168_2@", "fx_169_2@", "fx_171_2@"})
                count += child->IsActive() && child->Name().find(keep) != std::string::npos;
        }
        return count;
    }
    /// Each unit stands in the middle of its footprint and owns it, and no other cell is taken.
    static void ExpectEachOnItsCells() {
        // Counts the cells that ought to be taken: one for each obstacle, plus every cell of each
        // unit's footprint. A boss of two by two, a slime and an obstacle make 4 + 1 + 1 = 6.
        std::ptrdiff_t owned = std::ssize(ObstacleService::Instance().CurObstacleLst);
        for (CellBase* unit : Monsters().CurCellObjects) {
            EXPECT_LT(glm::distance(unit->Position(), unit->GetPosition()), 0.001f);
            EXPECT_FALSE(unit->SkipMove);
            for (const GridPoint point : unit->GetChildsPos(unit->Pos)) {
                EXPECT_EQ(Map().FindCell(point)->CellObj.Get(), unit);
                ++owned;
            }
        }
        // The total finds cells that a unit left behind without freeing them, which the loop over
        // the units cannot notice.
        EXPECT_EQ(std::ranges::count(Map().MapInfos, true, &Cell::Occupy), owned);
    }
    /// Plays a round; with PICTURES, also takes the monsters' half of it.
    void PlayRound(const std::string& name, float degrees) {
        Shoot(degrees);
        // The flow is waited for just when pictures are wanted; otherwise UntilAim alone plays the
        // round to its end. 18 pictures, 0.25 s apart, cover 4.5 s.
        if (std::getenv("PICTURES")) {
            UntilFlow(FlowType::PickUp);
            Strip(name, 18, 0.25f);
        }
        ASSERT_TRUE(UntilAim());
    }
    Boss172* UnseatRider() {
        auto* bear = dynamic_cast<Boss172*>(All(Bear).at(0));
        // Signs are added directly, without stingers. The bear reaches Idle when its fall is over.
        // It must be on the board, or at(0) throws.
        for (int i = 0; i < Boss172::MaxSign; ++i) bear->AddSign();
        Player->Until("the fall", [&] { return bear->State == BattleState::Idle; });
        Player->Advance(0.7f);
        return bear;
    }
};

// Cells is the length of one side, so 3 means nine cells. Escort is the id of the monsters put
// beside the boss. An undying boss shows no health and is back at full health after a deadly blow.
// Moves tells whether it leaves its first place within four rounds.
struct BossCase {
    const char* Name;
    int Id, Escort, Cells;
    bool IsUndying, HasKeepEffect, Moves;
};

class EachBossTest : public BossTest, public testing::WithParamInterface<BossCase> {
protected:
    // What must hold for a boss in each of its three lives: freshly placed, resumed after a
    // restart, and taken from the pool again.
    void ExpectWhole(Monster& boss) {
        EXPECT_EQ(std::ssize(boss.GetChildsPos(boss.Pos)), GetParam().Cells * GetParam().Cells);
        EXPECT_NEAR(boss.HalfSize * 2, Map().CellSize * GetParam().Cells, 0.001);
        EXPECT_EQ(boss.DisPlayHp, !GetParam().IsUndying);
        EXPECT_EQ(EffectsOn(boss), GetParam().HasKeepEffect ? 1 : 0);
        EXPECT_TRUE(boss.CanAtk && boss.CanMove);
        ExpectEachOnItsCells();
    }
};

TEST_P(EachBossTest, FightsIsResumedAndIsReused) {
    const BossCase& kind = GetParam();
    // Three cells have a cell in their middle, hence odd coordinates; two cells meet at an even
    // point. Both squares touch the top row, y 13.
    const GridPoint top = kind.Cells == 3 ? GridPoint{5, 11} : GridPoint{6, 12};
    StartOnEmptyBoard();
    Monster* boss = PlaceBoss(kind.Id, top);
    // A priest is two cells tall, so it stands on an even y: 12 covers 11 and 13. Its partner on
    // the other side is a hatchling; other bosses get the same escort twice.
    Place(kind.Escort, kind.Escort == Priest ? GridPoint{11, 12} : GridPoint{11, 13}, 50);
    Place(kind.Escort == Priest ? Hatchling : kind.Escort, {1, 13}, 50);
    Player->Advance(3);
    Picture(kind.Name);
    ExpectWhole(*boss);

    bool hasMoved = false;
    for (int round = 0; round < 4; ++round) {
        PlayRound(fmt::format("{}-{}", kind.Name, round), round % 2 ? 12 : -12);
        // Collected after each round, because a boss may wander and be back at its first place by
        // the end.
        hasMoved |= boss->Pos != top;
        ExpectEachOnItsCells();
    }
    EXPECT_EQ(hasMoved, kind.Moves);
    EXPECT_EQ(MyHero().CurHP() < Lasting, kind.Id != SlimeKing) << "the king is still on his way down";

    // Noted before the restart, which ends the program and with it the old boss pointer. The boss
    // is then looked up again by its id.
    const GridPoint stood = boss->Pos;
    const std::size_t units = Monsters().CurCellObjects.size();
    RestartAndResume();
    MakeHeroLast();
    boss = All(kind.Id).at(0);
    EXPECT_EQ(boss->Pos, stood);
    EXPECT_EQ(Monsters().CurCellObjects.size(), units);
    ExpectWhole(*boss);
    boss->ResetHp(Lasting);
    Shoot(0);
    ASSERT_TRUE(UntilAim());

    if (kind.IsUndying) {
        Hit(boss);
        EXPECT_NE(boss->State, BattleState::Dead);
        EXPECT_EQ(boss->CurHP(), boss->MaxHP());
    }
    ClearBoard();
    EXPECT_EQ(EffectsOn(*boss), 0);
    // The pool must hand out the very same object, so that ExpectWhole really tests whether the
    // last life left traces on it.
    EXPECT_EQ(PlaceBoss(kind.Id, top), boss);
    ExpectWhole(*boss);
}

// The last argument names each run after the case. GoogleTest wants these names unique and made of
// letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(Bosses, EachBossTest,
                         testing::Values(BossCase{"Spider", 114, 100, 2, false, false, true},
                                         BossCase{"VenomousSpider", 261, 100, 2, false, false, true},
                                         BossCase{"SlimeKing", 117, 100, 2, false, false, true},
                                         BossCase{"Dragon", 167, 100, 2, true, true, true},
                                         BossCase{"Colossus", 168, 100, 2, true, true, true},
                                         BossCase{"Treant", 169, 100, 2, true, true, false},
                                         BossCase{"Witch", 171, 100, 2, true, true, true},
                                         BossCase{"Wolf", 156, 155, 3, true, false, true},
                                         BossCase{"Hydra", 164, 165, 3, true, true, true},
                                         BossCase{"Bear", 172, 173, 3, true, true, true},
                                         BossCase{"IceLord", 175, 176, 3, true, false, true}),
                         [](const auto& info) { return info.param.Name; });

TEST_F(BossTest, EachSeasonBringsItsBossAndItsOwnMonsters) {
    const std::pair<int, std::set<int>> seasons[] = {{20011, {Wolf, Shade, Slime}},
                                                     {20012, {Hydra, Priest, Hatchling}},
                                                     {20013, {Bear, Stinger}},
                                                     {20014, {IceLord, Icicle}}};
    StartOnEmptyBoard();
    // StartOnEmptyBoard has switched the level's own monsters off, and here they are what is
    // tested.
    Monsters().CanCreateMonster = true;
    for (const auto& [chapter, kinds] : seasons) {
        SCOPED_TRACE(chapter);
        Shoot(0);
        // The chapter is exchanged in the middle of a round, with the old monsters cleared away,
        // so that those who come before the next aim belong to the new one.
        UntilFlow(FlowType::LevelUp);
        ClearBoard();
        LevelService::Instance().InitChapterData(chapter, true);
        LevelService::Instance().MonsterBuffData.IsAnyPos = false;
        ASSERT_TRUE(UntilAim());
        std::set<int> seen;
        for (int round = 0; round < 4; ++round) {
            ASSERT_TRUE(Bot().PlayRound());
            ExpectEachOnItsCells();
            // Gathered after every round, since a kind may be killed before the last. Other kinds
            // may be seen too; the expected ones just have to be among them.
            for (const Monster* monster : Monsters().CurMonsters) seen.insert(monster->Config->Id);
        }
        EXPECT_TRUE(std::ranges::includes(seen, kinds));
        Picture(fmt::format("season-{}", chapter));
    }
}

TEST_F(BossTest, TheSpiderThrowsWhatSheLandsOnIntoTheAttackRow) {
    StartOnEmptyBoard();
    auto* spider = PlaceBoss<SpiderBoss>(Spider, {10, 12});
    Place(Treant, {2, 12});
    ObstacleService::Instance().LoadObstacle(MapServices::DefaultMapId, {5, 5}, "obstacle");
    // The treant was put down with Place, which does not wait for a boss's banner.
    Player->UntilGone("Panel_BossComeStage");
    // A spider is two cells wide and can cover the obstacle's cell {5, 5} from four places: {4,
    // 4}, {4, 6}, {6, 4} and {6, 6}. In all 30 - 11 = 19 places remain.
    EXPECT_EQ(spider->GetAllUsablePos().size(), 30u - 4 - 4 - 3) << "barred: by the obstacle, the treant, herself";

    ClearBoard();
    // Fills five of the six cells of the attack row and leaves {11, 1}. The spider lands on {2,
    // 12}, which covers both {1, 11} and {3, 13}: the first slime gets the free cell, and for the
    // second there is none, so it is gone.
    for (const int x : {1, 3, 5, 7, 9}) Place(Slime, {x, 1});
    const Ref<Monster> first = Place(Slime, {1, 11}), second = Place(Slime, {3, 13});
    spider = PlaceBoss<SpiderBoss>(Spider, {2, 12});
    EXPECT_EQ(first->Pos, GridPoint(11, 1));
    EXPECT_FALSE(second) << "the row was full";
    ExpectEachOnItsCells();

    for (int round = 0; round < 8; ++round) {
        // Slimes go before a round and bats after it, so each round begins with the spider and
        // eight fresh units on random free cells.
        for (Monster* slime : All(Slime)) slime->ForceRecycle();
        for (int i = 0; i < 8; ++i) Place(i % 2 ? Slime : Bat, *Map().TryGetNullPos());
        MovePhase();
        Player->Advance(0.5f);
        ExpectEachOnItsCells();
        for (Monster* bat : All(Bat)) bat->ForceRecycle();
    }
}

TEST_F(BossTest, WhatIsHitAroundItLeavesItsFaceFree) {
    StartOnEmptyBoard();
    Monster* king = PlaceBoss(SlimeKing, {6, 8});
    Monster* slime = Place(Slime, {1, 9}, Lasting);
    const Vec2 face = king->Collider->Centre();
    for (int hit = 0; hit < 60; ++hit) {
        Monster* struck = hit % 3 ? king : slime;
        // Aims all numbers at the king's face, even those of the slime. The points lie 0.3 to
        // either side and 0 to 0.95 above the centre: hit 7 is at +0.3 and 0.35.
        struck->HpSlider->StruckAt = Vec3(face + Vec2(hit % 2 ? 0.3f : -0.3f, 0.05f * static_cast<float>(hit % 20)), 0);
        struck->ShowDamage(1107300 + hit, {}, ElementType::Normal);
        struck->HpSlider->ShowText(DamageState::暴击);
    }
    Picture("boss-texts");
    for (const auto& one : DgeUiService::Instance().Showing()) {
        const Vec2 way = glm::abs(Vec2(one.Text->UIRoot->LocalPosition()) - face);
        // A text keeps off the face if its middle is at least half its own width or half its own
        // height away; one axis is enough.
        EXPECT_TRUE(way.x >= one.Text->HalfSize.x || way.y >= one.Text->HalfSize.y) << one.Text->Text();
    }
}

TEST_F(BossTest, TheKingOfSlimesLivesOnInFourParts) {
    StartOnEmptyBoard();
    Hit(PlaceBoss(SlimeKing, {6, 8}));
    // Needed without pictures as well: its 1.6 seconds are the time in which the king dies and the
    // parts appear.
    Strip("split", 8, 0.2f);
    EXPECT_EQ(All(DoubleSlime).size(), 4u);
    // The parts take the king's place in the list of bosses, so the battle still has bosses after
    // his death.
    EXPECT_EQ(Monsters().CurBossLst, All(DoubleSlime));
    ExpectEachOnItsCells();
}

TEST_F(BossTest, TheWolfLeavesOnlyWhenTheHeroStandsUnderIt) {
    StartOnEmptyBoard();
    Monster* wolf = PlaceBoss(Wolf, {9, 11});
    wolf->Repel();
    // The wolf covers the columns 7 to 11. The hero is first put just left of its edge, where it
    // stays although Move returns true, and then just inside, where it must leave.
    MyHero().SetPos({-0.1f, MyHero().Position().y, 0});
    EXPECT_TRUE(wolf->Move());
    EXPECT_EQ(wolf->Pos, GridPoint(9, 11));
    ExpectEachOnItsCells();
    MyHero().SetPos({0.1f, MyHero().Position().y, 0});
    MovePhase();
    EXPECT_NE(wolf->Pos, GridPoint(9, 11));
    ExpectEachOnItsCells();
}

TEST_F(BossTest, TheHydraNeedsAPlaceOffItsCellsAndItsEscortsCountHits) {
    StartOnEmptyBoard();
    Monster* hydra = PlaceBoss(Hydra, {5, 11});
    const Ref<Monster> priest = Place(Priest, {5, 4}, 3), hatchling = Place(Hatchling, {1, 1}, 2);
    // The hydra needs three by three cells below its own. Around x 3, 5 or 7 the priest on {5, 4}
    // is in the way, and around x 9 this stinger on {9, 5} is, so it has to stay.
    Monster* blocker = Place(Stinger, {9, 5});
    MovePhase();
    EXPECT_EQ(hydra->Pos, GridPoint(5, 11));
    hatchling->Repel();
    AttackPhase();
    Player->Advance(1);
    ASSERT_TRUE(hatchling) << "it stays after its bite";
    EXPECT_EQ(hatchling->Pos, GridPoint(1, 1));
    EXPECT_LT(MyHero().CurHP(), Lasting);

    // A hit takes one point whatever its damage: two blows of 1e9 bring the priest from 3 to 1,
    // and then 0.1 is enough to kill it.
    Hit(priest.Get()), Hit(priest.Get());
    EXPECT_EQ(priest->CurHP(), 1);
    Hit(priest.Get(), 0.1);
    EXPECT_EQ(priest->State, BattleState::Dead);
    EXPECT_TRUE(hydra->MyBuffState().HaveBuff(88888));
    blocker->ForceRecycle();
    MovePhase();
    // With the priest dead and the stinger gone the lower places are free. Just the row is
    // checked, as the column is left open.
    EXPECT_EQ(hydra->Pos.y, 5);
    ExpectEachOnItsCells();
}

TEST_F(BossTest, TheBearSlidesFromSideToSide) {
    StartOnEmptyBoard();
    Monster* bear = PlaceBoss(Bear, {5, 11});
    Monster* blocker = Place(Stinger, {9, 9});
    // The stinger on {9, 9} lies in the square that the bear would cover at x 9, so the first move
    // leaves it on 5. After that it goes between 9 and 3, the outermost places for a width of
    // three.
    for (const int x : {5, 9, 3, 9}) {
        MovePhase();
        EXPECT_EQ(bear->Pos, GridPoint(x, 11));
        ExpectEachOnItsCells();
        // The exchange empties the pointer, so the stinger is recycled after the first move and
        // not again.
        if (blocker) std::exchange(blocker, nullptr)->ForceRecycle();
    }
}

TEST_F(BossTest, ThreeStingsUnseatTheRiderForTwoRounds) {
    StartOnEmptyBoard();
    auto* bear = PlaceBoss<Boss172>(Bear, {5, 11});
    // The bear covers x 3 to 7 and y 9 to 13. A column lies free between it and x 11, so this
    // death leaves no sign. The three below touch its square, {9, 7} by a corner.
    Hit(Place(Stinger, {11, 9}, 1));
    EXPECT_EQ(bear->SignNum, 0);
    for (const GridPoint beside : {GridPoint{9, 7}, GridPoint{1, 13}, GridPoint{5, 7}}) Hit(Place(Stinger, beside, 1));
    Strip("fall", 12, 0.12f);
    EXPECT_TRUE(bear->Feeble);
    // This one is beside the bear too, but during the fall no further signs are counted.
    Hit(Place(Stinger, {1, 11}, 1));
    EXPECT_EQ(bear->SignNum, 3);

    Monster* rider = All(Rider).at(0);
    const double harm = BattleServices::Instance().OnBattleData.HarmValue_ToBoss;
    Hit(rider, 1000);
    // A blow on the rider counts ten times as harm to the boss, 1000 as 10000, while the rider's
    // own health stays full.
    EXPECT_EQ(BattleServices::Instance().OnBattleData.HarmValue_ToBoss, harm + 10000);
    EXPECT_EQ(rider->CurHP(), rider->MaxHP());

    const GridPoint stands = rider->Pos;
    // The fall lasts two rounds. After the first, bear and rider are still where they were; after
    // the second, the signs are back to 0 and the rider is gone.
    PlayRound("feeble", 40);
    EXPECT_TRUE(bear->Feeble);
    EXPECT_EQ(bear->Pos, GridPoint(5, 11));
    EXPECT_EQ(rider->Pos, stands);
    PlayRound("climb", 40);
    EXPECT_FALSE(bear->Feeble);
    EXPECT_EQ(bear->SignNum, 0);
    EXPECT_TRUE(All(Rider).empty());
    ExpectEachOnItsCells();

    UnseatRider();
    EXPECT_EQ(All(Rider), std::vector{rider});
    PlayRound("again", 40);
    // The program ends one round into a new fall. The resumed bear must be up and able to act,
    // with no rider left on the board.
    RestartAndResume();
    bear = dynamic_cast<Boss172*>(All(Bear).at(0));
    EXPECT_TRUE(All(Rider).empty());
    EXPECT_TRUE(bear->CanAtk && bear->CanMove && !bear->Feeble);
}

// Goes through the other ways out of the fall: the rider is killed, finds no cell to land on, the
// bear is recycled, or it is raged. Each has to end in the same upright state, which expectUp
// checks.
TEST_F(BossTest, TheBearGetsUpWithoutItsRiderAndInRage) {
    StartOnEmptyBoard();
    PlaceBoss(Bear, {5, 11});
    Boss172* bear = UnseatRider();
    const auto expectUp = [&] {
        Player->Advance(1.5f);
        EXPECT_TRUE(bear->CanAtk && bear->CanMove && !bear->Feeble);
        EXPECT_EQ(bear->SignNum, 0);
        EXPECT_EQ(bear->SkeletonHandler->Idle, "idle");
        EXPECT_TRUE(All(Rider).empty());
    };
    Monsters().KillRoundMonsters();
    // Two updates stand for the two rounds of the fall, without playing them.
    Monsters().RoundUpdate(), Monsters().RoundUpdate();
    expectUp();

    const MapServices::Points free = Map().GetCurUsablePosLst(BaseCellType::Base);
    // Marks all free cells as taken by nobody, so the rider has nowhere to land and does not
    // appear. The list is kept because the same cells have to be freed again afterwards.
    for (const GridPoint cell : free) Map().SetMapInfo({cell, true, nullptr});
    UnseatRider();
    EXPECT_TRUE(bear->Feeble && All(Rider).empty());
    Monsters().RoundUpdate(), Monsters().RoundUpdate();
    expectUp();
    for (const GridPoint cell : free) Map().SetMapInfo({cell, false, nullptr});

    UnseatRider();
    ClearBoard();
    // The bear is recycled while it lies there. The next one is the same pooled object and must
    // not begin its life fallen.
    ASSERT_EQ(PlaceBoss(Bear, {5, 11}), bear);
    expectUp();

    UnseatRider();
    bear->ActionHandler->SetRageState([&] { bear->OnMonsterRaged(); });
    expectUp();
    // Once the bear is in rage, signs no longer count.
    bear->AddSign();
    EXPECT_EQ(bear->SignNum, 0);
}

TEST_F(BossTest, TheLordOfIciclesThrowsThePitonsThatAreLeftLying) {
    StartOnEmptyBoard();
    Monster* lord = PlaceBoss(IceLord, {5, 11});
    const int wind = Morvell::Player().WindDirectionIndex.Value();
    Monsters().RoundUpdate();
    EXPECT_EQ(Morvell::Player().WindDirectionIndex.Value(), wind + 1);

    for (const int x : {1, 11}) Place(Icicle, {x, 5}, 5);
    const double before = MyHero().CurHP();
    // Attack and move turn both icicles into pitons on the cells where they stood, without harm to
    // the hero. That harm comes with the skill below, so his health is noted before.
    AttackPhase();
    MovePhase();
    EXPECT_TRUE(All(Icicle).empty());
    ASSERT_EQ(Pitons().size(), 2u);
    EXPECT_EQ(Pitons()[0]->Pos, GridPoint(1, 5));
    EXPECT_EQ(MyHero().CurHP(), before);

    Monsters().AtkSkill();
    if (std::getenv("PICTURES")) Strip("absorb", 18, 0.1f);
    Player->Until("the absorption", [] { return Monsters().IsAllSkillsComplete(); });
    EXPECT_FALSE(MissileService::Instance().HasMissile());
    // Three times 2% of a million is 60000, with 5000 allowed either way.
    EXPECT_NEAR(before - MyHero().CurHP(), 3 * 0.02 * Lasting, 0.005 * Lasting);
    EXPECT_TRUE(Pitons().empty());
    EXPECT_EQ(lord->ActionHandler->IceNum, 1);
    ExpectEachOnItsCells();
}

TEST_F(BossTest, PickedUpPitonsStrikeTheLordOfIcicles) {
    StartOnEmptyBoard();
    IceServer& ice = IceServer::Instance();
    Monster* lord = PlaceBoss(IceLord, {3, 11});
    // One blow turns each icicle into a piton, which gives four. Three are thrown together, and
    // the fourth is kept for the case without a boss.
    for (const GridPoint cell : {GridPoint{11, 5}, GridPoint{7, 3}, GridPoint{3, 3}, GridPoint{1, 1}})
        Hit(Place(Icicle, cell, 1));
    // Nothing has been picked up yet, so the attack must be complete at once; a wait for it would
    // otherwise never end.
    ice.IcesAttackBoss();
    EXPECT_TRUE(ice.IsIcesAttackCompleted());

    // A piton that is picked up leaves the board's units, so front() is another one each time.
    for (int i = 0; i < 3; ++i) Pitons().front()->PickUp(&MyHero());
    Strip("pick", 6, 0.15f);
    ice.IcesAttackBoss();
    EXPECT_FALSE(ice.IsIcesAttackCompleted());
    if (std::getenv("PICTURES")) Strip("throw", 12, 0.1f);
    Player->Until("the pitons", [&] { return ice.IsIcesAttackCompleted(); });
    // The factors grow by 0.3 from one piton to the next. Together they are 4.8, so the lord loses
    // 96 times the hero's attack.
    EXPECT_NEAR(Lasting - lord->CurHP(), MyHero().CurATK() * 20 * (1.3 + 1.6 + 1.9), 0.01) << "each adds to the curse";

    lord->ForceRecycle();
    const Ref<IcePiton> last = Pitons().at(0);
    last->PickUp(&MyHero());
    ice.IcesAttackBoss();
    // The attack has to complete even with no boss to strike, and the piton is recycled all the
    // same, which empties the Ref.
    Player->Until("the piton without a boss", [&] { return ice.IsIcesAttackCompleted(); });
    EXPECT_FALSE(last);

    Hit(Place(Icicle, {1, 5}, 1));
    Pitons().at(0)->PickUp(&MyHero());
    // Leaves with a piton in hand. The server is a singleton that outlives the battle, so nothing
    // may stay pending for the next one.
    LeaveBattle();
    EXPECT_TRUE(ice.IsIcesAttackCompleted());
}

TEST_F(BossTest, AResumedPitonIsAbsorbed) {
    StartOnEmptyBoard();
    PlaceBoss(IceLord, {5, 11});
    // Stands in the attack row, where the balls do not pick up the piton it becomes. So it is
    // still there to be saved when the program ends.
    Place(Icicle, {11, 1}, 50);
    Monsters().Ready();
    Shoot(0);
    ASSERT_TRUE(UntilAim());
    ASSERT_EQ(Pitons().size(), 1u) << "the hero does not take it from the attack row";
    RestartAndResume();
    ASSERT_EQ(Pitons().size(), 1u);
    // Called directly, without a round, to show that the resumed piton is known to the server and
    // not merely drawn on the board.
    IceServer::Instance().BossObsorbSceneIces();
    EXPECT_EQ(All(IceLord).at(0)->ActionHandler->IceNum, 2);
}

} // namespace
} // namespace Morvell
