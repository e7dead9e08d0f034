// What monsters do with their skills, each cast in a real battle while the player aims.

#include "game/app/scene/SkeletonHandler.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/Collider2D.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/ActionHandler.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/monsterskills/MissileService.h"
#include "game/battle/monsterskills/PassiveSkill.h"
#include "game/battle/monsterskills/Skill.h"
#include "game/config/rows/MonsterRows.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {

// Puts monsters on a cleared board, makes them cast chosen skills and checks health, shields,
// cells and states afterwards. SetUp leaves a running battle with a hero of 10000 health, and
// Reset restores that between independent cases, since the services are singletons and would carry
// leftovers over. Release starts a cast without waiting, Settle runs the game until the skills are
// over, and Cast does both; a test uses Release alone when it looks at or disturbs the middle of a
// cast. Calling RoundUpdate directly steps effects that last for rounds without a shot being
// played.
class MonsterSkillTest : public BattleTest {
protected:
    using Kind = MonsterSkill::SkillType;
    // Ids handed to Place. The tests lean on traits of these monsters, such as the Twin that
    // splits, the Cactus that blocks from below and the Boulder that is unassailable by nature, so
    // an id can't be swapped freely.
    static constexpr int Slime = 100, Ghost = 104, Cactus = 106, Snail = 108, Goblin = 111, Skeleton = 112, Jelly = 113,
                         Twin = 115, Gazer = 122, Turtle = 130, TwoFace = 137, Gorgon = 138, Boulder = 170,
                         Ogre = 201;
    static constexpr double HeroHp = 10000;

    void SetUp() override {
        BattleTest::SetUp();
        StartBattle();
        Reset();
    }
    // The hero's new health value is set before InitHp, so that he starts from it; HeroLoss
    // subtracts from HeroHp and would otherwise be off from the start.
    void Reset() {
        ClearBoard();
        MyHero().Propertity().HP().SetNewValue(HeroHp, true);
        MyHero().InitHp();
    }
    static MonsterServices& Monsters() { return MonsterServices::Instance(); }
    static double HeroLoss() { return HeroHp - MyHero().CurHP(); }

    // Init runs at each call, also for a skill that was fetched before. Settings such as a damage
    // type must therefore be made after this call, on the reference it returns.
    static MonsterSkill::Skill& SkillOf(Monster* monster, Kind kind) {
        MonsterSkill::Skill* skill = monster->ActionHandler->GetActiveSkill(kind);
        skill->Init(monster);
        return *skill;
    }
    /// As a round casts it.
    static void Release(Monster* caster, Kind kind) {
        // Set before the release, because Settle takes an Idle caster for one that has finished.
        // The callback sets Idle again, at once if the skill finds nothing to do.
        caster->State = BattleState::Skill;
        SkillOf(caster, kind).ReleaseSkill([caster] { caster->Idle(); });
    }
    /// Until nothing is left that a round would wait for.
    void Settle() {
        // Confine counts as settled, since a unit turned to stone stays so until the round's
        // update. A skill that never calls back keeps its caster out of both states and fails here
        // at the limit of 5.
        Player->Until("the end of all skills", [] {
            return !MissileService::Instance().HasMissile() &&
                   std::ranges::all_of(Monsters().CurCellObjects, [](const CellBase* unit) {
                       return unit->State == BattleState::Idle || unit->State == BattleState::Confine;
                   });
        }, 5);
    }
    void Cast(Monster* caster, Kind kind) {
        Release(caster, kind);
        Settle();
    }
    // Deals deadly damage and does not remove the monster, so what follows a death still happens:
    // a Twin splits and a Skeleton survives its first one.
    static void Kill(Monster* monster) { monster->OnRealHurt(1e9, ElementType::None); }
    // Takes a plain function pointer, so the lambdas passed in can't capture anything.
    static int Count(bool (*test)(Monster*)) { return int(std::ranges::count_if(Monsters().CurMonsters, test)); }
    static int Shielded() { return Count([](Monster* monster) { return monster->Unassailable(); }); }
    /// Each unit stands on its own cells, there where it is drawn, and no other cell is taken.
    static void ExpectSoundBoard() {
        // Checks both directions: the cells under a unit must name that unit, and the number of
        // occupied cells must equal the number covered. The second part finds cells that stay
        // taken after their unit has gone.
        std::ptrdiff_t covered = 0;
        for (CellBase* unit : Monsters().CurCellObjects) {
            EXPECT_NEAR(unit->Position().x, unit->GetPosition().x, 0.01);
            EXPECT_NEAR(unit->Position().y, unit->GetPosition().y, 0.01);
            for (const GridPoint cell : unit->GetChildsPos(unit->Pos)) {
                EXPECT_EQ(MapServices::Instance().TryGetCellObj<CellBase>(cell), unit);
                ++covered;
            }
        }
        // Cells are counted where both coordinates are odd. A boss is placed on even ones and
        // covers odd cells around it: an Ogre at {6, 12} holds {5, 11}, for example.
        EXPECT_EQ(
            std::ranges::count_if(MapServices::Instance().MapInfos,
                                  [](const Cell& cell) { return cell.Occupy && cell.Pos.x % 2 && cell.Pos.y % 2; }),
            covered);
    }
};

// Also on a monster that lacks the kind's clips and launch points, and whatever happens to the caster meanwhile.
TEST_F(MonsterSkillTest, NoKindHoldsUpARound) {
    // The first entry does nothing and shows the undisturbed cast; the others kill, recycle,
    // reanimate or freeze the caster in the middle of it.
    const std::function<void(Monster*)> mishaps[] = {
        [](Monster*) {},
        [](Monster* caster) { Kill(caster); },
        [](Monster* caster) { caster->ForceRecycle(); },
        [](Monster* caster) { caster->SkeletonHandler->PlayAnimation("idle", true); },
        [](Monster* caster) { caster->AddDeBuff(DeBuffType::Frozen); },
    };
    // The bound is exclusive: IceAbsorb itself is not cast.
    for (int number = 0; number < int(Kind::IceAbsorb); ++number) {
        const auto kind = static_cast<Kind>(number);
        for (const auto& mishap : mishaps) {
            SCOPED_TRACE(fmt::format("skill {}, mishap {}", number, &mishap - mishaps));
            Reset();
            // Wounded, at 900 of 1000, so that healing kinds have someone to heal.
            Place(Slime, {5, 7}, 1000)->SetCurHP(900);
            // ChangeFace gets a TwoFace, the monster with faces to turn; the other kinds run on a
            // Twin, which also splits when the mishap kills it.
            Monster* caster = Place(kind == Kind::ChangeFace ? TwoFace : Twin, {7, 7}, 100);
            Release(caster, kind);
            // Long enough for the cast to have begun, short enough for the mishap to fall into it.
            Player->Advance(0.05f);
            mishap(caster);
            Settle();
            Monsters().RoundUpdate();
            Settle();
            // The round's update ends the shields, so whoever is still unassailable must be hidden
            // by its own doing.
            EXPECT_EQ(Count([](Monster* one) { return one->Unassailable() && !one->HideState; }), 0);
            ExpectSoundBoard();
        }
    }
}

TEST_F(MonsterSkillTest, CastersThatCastOnEachOtherPlayTheirRounds) {
    constexpr int Bell = 136, Imp = 132, Colossus = 202, Witch = 205, Kraken = 206;
    for (const int boss : {Colossus, Witch, Kraken}) {
        SCOPED_TRACE(boss);
        Reset();
        Place(boss, {6, 12}, 1e6);
        int cell = 0;
        // Fills two rows of six from the left: index 0 goes to {1, 9}, 5 to {11, 9}, 6 to {1, 7}
        // and 11 to {11, 7}.
        for (const int id : {Gorgon, Gorgon, Bell, Snail, Ghost, Turtle, Skeleton, Skeleton, Twin, TwoFace, Imp, Jelly})
            Place(id, {cell % 6 * 2 + 1, 9 - cell / 6 * 2}, 30), ++cell;
        for (int round = 0; round < 5; ++round) {
            // Aims at -55, -30, -5, 20 and 45 in turn, so the volleys sweep over the board.
            Shoot(static_cast<float>(round * 25 - 55));
            UntilFlow(FlowType::PickUp);
            ASSERT_TRUE(UntilAim());
            ExpectSoundBoard();
        }
        // Real rounds have moved this battle on, so the next boss gets a new one; Reset alone
        // would clear just the board and the hero's health.
        LeaveBattle();
        StartBattle();
    }
}

TEST_F(MonsterSkillTest, EachStrikeHurtsOnceAndLeavesNoLine) {
    for (const Kind kind : {Kind::Attack, Kind::Missile, Kind::LineAtk, Kind::SoulAtk, Kind::Lightning}) {
        SCOPED_TRACE(int(kind));
        Reset();
        Monster* caster = Place(Gazer, {3, 9});
        caster->ResetAtk(30);
        Release(caster, kind);
        // Nothing may be lost at the release itself; the damage comes later in the cast.
        EXPECT_EQ(HeroLoss(), 0);
        Settle();
        // Extra time after the skill is over, in which a second hit would show up as a loss of 60.
        Player->Advance(1);
        EXPECT_EQ(HeroLoss(), 30);
        EXPECT_FALSE(SceneObject::FindInScene("Line"));
    }
}

TEST_F(MonsterSkillTest, DamageTypesAndLifeSteal) {
    struct Case {
        DamageType Type;
        // With the numbers above, Max takes 0.1 * 10000 + 50 = 1050 and Cur 0.1 * 4000 + 50 = 450.
        // AtkMax and AtkCur add the attack of 30 to these, giving 1080 and 480. Normal takes the
        // attack alone, without ratio or extra. What is stolen equals the loss, except for Max,
        // which gives nothing.
        double Loss, Stolen;
    };
    // The hero has 4000 of 10000; the ratio is 0.1, the extra damage 50, the attack 30.
    for (const Case& one : {Case{DamageType::Normal, 30, 30}, {DamageType::Max, 1050, 0}, {DamageType::Cur, 450, 450},
                            {DamageType::AtkMax, 1080, 1080}, {DamageType::AtkCur, 480, 480}}) {
        SCOPED_TRACE(int(one.Type));
        Reset();
        MyHero().Propertity().HP().SetCurrentVal(4000);
        Monster* caster = Place(Slime, {3, 9}, 5000);
        caster->ResetAtk(30);
        caster->SetCurHP(1000);
        // Set up ahead of the strike, so that it is there when the damage is dealt.
        SkillOf(caster, Kind::SuckBlood);
        MonsterSkill::Skill& strike = SkillOf(caster, Kind::Attack);
        strike.SetDamageType(one.Type);
        strike.SetDamageRatio(0.1f);
        // Set a second time to show that the ratio is replaced and not added up; with 0.2 Max
        // would take 2050.
        strike.SetDamageRatio(0.1f);
        strike.SetExtraDamage(50);
        EXPECT_TRUE(strike.CalculateDamage(&MyHero()));
        EXPECT_NEAR(4000 - MyHero().CurHP(), one.Loss, 1);
        Cast(caster, Kind::SuckBlood);
        // The first cast hands over what was stolen; the second must add nothing, and the check
        // below would show it if it did.
        Cast(caster, Kind::SuckBlood);
        EXPECT_NEAR(caster->CurHP(), 1000 + one.Stolen, 1);
    }
}

TEST_F(MonsterSkillTest, HealingGoesByTheCaster) {
    Monster *healer = Place(Slime, {1, 13}, 2000), *weakest = Place(Slime, {5, 7}, 5000),
            *beside = Place(Slime, {7, 9}, 9000), *far = Place(Slime, {11, 3}, 9000),
            *boss = Place(Ogre, {8, 12}, 2000);
    // No Settle is needed: without a wounded monster the skill calls back during the release.
    Release(healer, Kind::RecoverSingle);
    EXPECT_EQ(healer->State, BattleState::Idle) << "nobody is wounded";
    weakest->SetCurHP(100), beside->SetCurHP(4000), far->SetCurHP(4000);
    Cast(healer, Kind::RecoverSingle);
    // The gain of 1000 is half of the healer's 2000, not of the target's 5000. The target is the
    // one with the least health left, at 100 against 4000.
    EXPECT_EQ(weakest->CurHP(), 1100);
    Cast(boss, Kind::RecoverTeam);
    // A gain of 200 is a tenth of the boss's 2000. It reaches the two nearer monsters, while the
    // one at {11, 3} gets nothing.
    EXPECT_NEAR(weakest->CurHP(), 1300, 0.01);
    EXPECT_NEAR(beside->CurHP(), 4200, 0.01);
    EXPECT_EQ(far->CurHP(), 4000);
}

TEST_F(MonsterSkillTest, GhostsHideAndTurtlesTurnToStone) {
    Monster *ghost = Place(Ghost, {3, 7}), *turtle = Place(Turtle, {7, 7});
    Release(ghost, Kind::Hide), Release(turtle, Kind::Petrify);
    EXPECT_TRUE(ghost->Unassailable());
    EXPECT_FALSE(turtle->Unassailable()) << "not before the clip's moment";
    Settle();
    // Hiding and stone differ here: the ghost loses its collider and may still move, while the
    // turtle keeps its collider and stands still.
    EXPECT_TRUE(ghost->HideState && ghost->CanMove && !ghost->Collider->IsEnabled());
    EXPECT_TRUE(turtle->Unassailable() && !turtle->CanMove && turtle->Collider->IsEnabled());
    // The same skills cast again undo themselves, and all four properties must be back.
    Cast(ghost, Kind::Hide), Cast(turtle, Kind::Petrify);
    for (Monster* shown : {ghost, turtle})
        EXPECT_TRUE(!shown->HideState && !shown->Unassailable() && shown->CanMove && shown->Collider->IsEnabled());
}

TEST_F(MonsterSkillTest, SummonsAndChildrenTakeFreeCellsOnly) {
    Kill(Place(Twin, {5, 7}));
    // Asked before Settle, while the children are still on their way: the dead Twin must not make
    // the board count as empty.
    EXPECT_FALSE(Monsters().CheckMonsterNotInBattle());
    Settle();
    EXPECT_EQ(Count([](Monster* child) { return child->IsSplit && child->Config->Id == 116; }), 2);
    ExpectSoundBoard();

    Reset();
    Monster* boss = Place(Ogre, {6, 12});
    int free = 0;
    // Walks a copy, since Place changes the map during the loop. The first three free cells found
    // are skipped and the rest filled, so three stay open.
    for (const Cell& cell : std::vector(MapServices::Instance().MapInfos))
        if (!cell.Occupy && cell.Pos.x % 2 && cell.Pos.y > 1 && cell.Pos.y < 13 && ++free > 3) Place(Slime, cell.Pos);
    // A cast brings up to two monsters and three cells are open: two after the first cast, one
    // more after the second, none after the third.
    for (const int summoned : {2, 3, 3}) {
        Cast(boss, Kind::Summon);
        EXPECT_EQ(Count([](Monster* one) { return one->IsSplit; }), summoned);
    }
    ExpectSoundBoard();
}

TEST_F(MonsterSkillTest, ShieldsEndWithTheRoundOrTheirCaster) {
    Monster *caster = Place(Snail, {1, 11}), *never = Place(Gazer, {11, 11});
    for (const int x : {3, 5, 7, 9}) Place(Slime, {x, 7});
    Cast(caster, Kind::Defend), Cast(caster, Kind::Defend);
    EXPECT_EQ(Shielded(), 2);
    Cast(caster, Kind::DefendTeam), Cast(caster, Kind::DefendTeam);
    // Six monsters stand here and the Gazer at {11, 11} is left out, which makes five: the four
    // Slimes and the caster itself.
    EXPECT_EQ(Shielded(), 5);
    EXPECT_FALSE(never->Unassailable());
    Monsters().RoundUpdate();
    EXPECT_EQ(Shielded(), 0);

    // The death of an earlier caster leaves a later one's shields alone.
    Monster* later = Place(Gazer, {11, 5});
    // Casts while the first caster is still on the board, so that its death can be told apart from
    // that of the one whose shields are up.
    Cast(later, Kind::DefendTeam), Cast(later, Kind::DefendTeam);
    caster->Die();
    EXPECT_EQ(Shielded(), 4);
    // The shields go with the monster that cast them, without waiting for the round's update.
    Kill(later);
    EXPECT_EQ(Shielded(), 0);
    Player->Advance(0.1f);
    EXPECT_FALSE(SceneObject::FindInScene("Line"));
}

TEST_F(MonsterSkillTest, CheeringLastsTwoRoundsAndDoesNotAddUp) {
    Monster *caster = Place(Slime, {1, 11}), *other = Place(Slime, {5, 7});
    other->ResetAtk(100);
    // Two casts must give 150, not 200. The raised attack holds in the round of the cast and after
    // one update, and is back at 100 after the second.
    Cast(caster, Kind::Increase), Cast(caster, Kind::Increase);
    for (const double attack : {150, 150, 100}) {
        EXPECT_EQ(other->CurATK(), attack);
        Monsters().RoundUpdate();
    }
}

TEST_F(MonsterSkillTest, AGazeTurnsAColumnToStoneForARound) {
    Monster *gorgon = Place(Gorgon, {5, 11}), *slime = Place(Slime, {5, 3}), *turtle = Place(Turtle, {5, 7});
    // Turned to stone by its own skill before the gaze, so the end of the gaze must leave it as it
    // is.
    Cast(turtle, Kind::Petrify);
    // The second gaze hits units that are already stone. It must not prolong their state, nor
    // store the stone as what they return to.
    Cast(gorgon, Kind::Gaze), Cast(gorgon, Kind::Gaze);
    EXPECT_TRUE(slime->State == BattleState::Confine && slime->Unassailable() && !slime->CanMove && !slime->CanAtk);
    EXPECT_FALSE(gorgon->Unassailable());
    Monsters().RoundUpdate();
    EXPECT_TRUE(slime->State == BattleState::Idle && !slime->Unassailable() && slime->CanMove && slime->CanAtk);
    EXPECT_TRUE(turtle->HideState && turtle->Unassailable() && !turtle->CanMove) << "its own stone goes on";
}

TEST_F(MonsterSkillTest, LastActsReachTheNeighboursOnly) {
    struct Case {
        Kind Skill;
        // The 500 is half of the caster's 1000 health, so the loss goes by the caster and not by
        // the neighbour's 9000.
        double Loss;
        int Buff;
    };
    for (const Case& one : {Case{Kind::Explode, 500, 0}, {Kind::Curse, 500, 88888}, {Kind::Poison, 0, 1106}}) {
        SCOPED_TRACE(int(one.Skill));
        Reset();
        // The neighbour stands one cell away on the diagonal, the far one two cells away in the
        // same row and out of reach.
        Monster *caster = Place(Slime, {1, 7}, 1000), *beside = Place(Slime, {3, 9}, 9000),
                *far = Place(Slime, {5, 7}, 9000);
        Cast(caster, one.Skill);
        EXPECT_EQ(beside->CurHP(), 9000 - one.Loss);
        // A Buff of 0 stands for none, and HaveBuff must then be false.
        EXPECT_EQ(beside->MyBuffState().HaveBuff(one.Buff), one.Buff != 0);
        EXPECT_TRUE(far->CurHP() == 9000 && !far->MyBuffState().HaveBuff() && caster->CurHP() == 1000);
    }
    Monster* boss = Place(Ogre, {8, 12});
    // Uses the monsters left from the last pass. The boss is no neighbour of the caster, yet gets
    // the same buff that Curse gives.
    Cast(Monsters().CurMonsters.front(), Kind::RemoteCurse);
    EXPECT_TRUE(boss->MyBuffState().HaveBuff(88888));
}

TEST_F(MonsterSkillTest, BossesRearrangeTheBoard) {
    Monster *boss = Place(Ogre, {10, 12}), *other = Place(Ogre, {6, 10});
    Monster *lowest = Place(Slime, {1, 1}), *lower = Place(Slime, {1, 9}), *upper = Place(Slime, {1, 11});
    // Reads the rows anew at each call, in the order lowest, lower, upper, other, boss.
    const auto rows = [&] { return std::array{lowest->Pos.y, lower->Pos.y, upper->Pos.y, other->Pos.y, boss->Pos.y}; };
    Release(boss, Kind::Push);
    Player->Advance(0.1f);
    Release(upper, Kind::Increase); // its cast ends while it slides
    Settle();
    // Push moves a unit one cell, which is two in coordinates: 9 to 7, 11 to 9 and the other boss
    // from 10 to 8. The one in row 1 has no room and the caster stays.
    EXPECT_EQ(rows(), (std::array{1, 7, 9, 8, 12}));
    ExpectSoundBoard();
    Cast(boss, Kind::Propel);
    // Propel takes the two Slimes down by four, 7 to 3 and 9 to 5, so that they close up above the
    // one in row 1. The other boss keeps its place.
    EXPECT_EQ(rows(), (std::array{1, 3, 5, 8, 12}));
    ExpectSoundBoard();
    lowest->OnPreAttack();
    Release(boss, Kind::Swap);
    // Time is advanced here instead of calling Settle, because a unit in PreAttack is neither Idle
    // nor Confine and Settle would wait for it in vain.
    Player->Advance(2);
    EXPECT_NE(lowest->Pos, (GridPoint{1, 1}));
    // The readiness to attack belongs to the row: a monster swapped out of it must lose the state,
    // and one that is in it must have it.
    EXPECT_EQ(lowest->State == BattleState::PreAttack, lowest->InAtkRow());
    ExpectSoundBoard();
}

TEST_F(MonsterSkillTest, RageGrowsWithWoundsAndImmunityIsByTheRow) {
    Monster* goblin = Place(Goblin, {5, 7}, 1000);
    goblin->ResetAtk(50);
    // Doubles the attack of 50, so the table starts from 100.
    goblin->SetPropertyScale(1, 2);
    // Out of 1000 health, 700 adds nothing, 580 adds 15, 500 adds 30 and 400 adds 60. The last
    // entry cures it to 900 and expects the rage to be gone again.
    for (const auto& [hp, attack] : {std::pair{700, 100}, {580, 115}, {500, 130}, {400, 160}, {900, 100}}) {
        goblin->SetCurHP(hp);
        EXPECT_NEAR(goblin->CurATK(), attack, 0.01) << hp;
    }
    Monster* jelly = Place(Jelly, {7, 7});
    EXPECT_TRUE(jelly->ActionHandler->CheckBuffImmune(DeBuffType::Numbness));
    EXPECT_FALSE(jelly->ActionHandler->CheckBuffImmune(DeBuffType::Frozen));
}

TEST_F(MonsterSkillTest, ASkeletonRisesOnce) {
    // These Refs turn empty once their monster is recycled, which is how the test tells a final
    // death from a first one.
    const Ref<Monster> rises = Place(Skeleton, {3, 7}, 100), finished = Place(Skeleton, {7, 7}, 100);
    Kill(&*rises), Kill(&*finished);
    rises->SetCurHP(rises->CurHP() + 10); // a neighbour's cure does not finish it off
    Player->Advance(3);
    // It lies there with full health and can be hit, but neither moves nor attacks until it has
    // risen.
    EXPECT_TRUE(rises->CurHP() == 100 && !rises->Unassailable() && !rises->CanMove && !rises->CanAtk);
    // A second deadly hit while it is down ends it, as the empty Ref shows further on.
    Kill(&*finished);
    // Before each of the three updates it must still be down; after the third it stands.
    for (int round = 0; round < 3; ++round) {
        EXPECT_FALSE(rises->CanMove);
        Monsters().RoundUpdate();
        Player->Advance(3);
    }
    EXPECT_FALSE(finished);
    EXPECT_TRUE(rises->State == BattleState::Idle && !rises->Unassailable() && rises->CanMove && rises->CanAtk);
    Kill(&*rises);
    Player->Until("its end", [&] { return !rises; });
    // A monster taken from the pool may be one that has used up its lives, so the count has to
    // start afresh.
    Monster* next = Place(Skeleton, {3, 7}, 100);
    Kill(next);
    EXPECT_NE(next->State, BattleState::Dead) << "from the pool it has both lives again";
}

TEST_F(MonsterSkillTest, SidesThatBlockAndSidesThatHurt) {
    const Ref<Monster> left = Place(Cactus, {5, 3}, 1000), right = Place(Cactus, {7, 3}, 1000);
    Shoot(1);
    UntilFlow(FlowType::PickUp);
    EXPECT_EQ(left->CurHP() + right->CurHP(), 2000) << "nothing gets through from below";
    UntilAim();

    Reset();
    Monster* mask = Place(TwoFace, {5, 7}, 1000);
    auto* faces = mask->ActionHandler->TryGetPassiveSkill<PassiveSkill::TurnFace>();
    // The weak side starts on the left, and ChangeFace at the end of a pass swaps the two, hence
    // left, right, left.
    for (const auto& [weak, guarded] : {std::pair{HitDir::Left, HitDir::Right}, {HitDir::Right, HitDir::Left},
                                        {HitDir::Left, HitDir::Right}}) {
        const double before = mask->CurHP();
        mask->OnHurt(&MyHero(), 10, ElementType::Normal, weak);
        // A hit of 10 on the weak side costs 20.
        EXPECT_EQ(before - mask->CurHP(), 20);
        EXPECT_TRUE(faces->CheckDefDir(guarded, nullptr));
        EXPECT_FALSE(faces->CheckDefDir(weak, nullptr));
        Cast(mask, Kind::ChangeFace);
    }
}

TEST_F(MonsterSkillTest, BallsHurtABlockerMoreFromTheSideAndMostFromBehind) {
    Monster* cactus = Place(Cactus, {5, 7}, 1e6);
    // Returns the damage as a multiple of the hero's attack. The ball starts at the given offset
    // from the cactus and flies back along it: {-1, 0.1} starts on the left and flies to the
    // right.
    const auto damageFrom = [&](Vec2 side, int id = BallServices::NormalBallId) {
        const double before = cactus->CurHP();
        MyHero().Propertity().ResetLimit(); // no crit
        const Ref<BallBase> ball =
            BallServices::Instance().ShotBall(&MyHero(), cactus->Position() + Vec3(side, 0), id, -side);
        Player->Advance(0.15f);
        // The Ref is empty if the ball has gone by itself. One that is left must be removed, or it
        // could hit again during the next measurement.
        if (ball) ball->ForceRecycle();
        return (before - cactus->CurHP()) / MyHero().Propertity().ATK().CurrentVal();
    };
    EXPECT_EQ(damageFrom({0.1f, -1}), 0);
    EXPECT_NEAR(damageFrom({-1, 0.1f}), 2, 0.1);
    EXPECT_NEAR(damageFrom({1, 0.1f}), 2, 0.1);
    EXPECT_NEAR(damageFrom({0.1f, 1}), 3, 0.1);
    EXPECT_GT(damageFrom({0.1f, -1}, BallServices::MissileBallId), 0) << "it must not hover there";
}

TEST_F(MonsterSkillTest, AfterAGazeEachIsWhatItWasWithoutItsBuffs) {
    constexpr int freezes = 1107;
    Monster *frozen = Place(Slime, {5, 5}), *turtle = Place(Turtle, {5, 7}), *boulder = Place(Boulder, {5, 9});
    Monster* caster = Place(Ogre, {10, 12});
    Monster* frozenAsStone = Place(Slime, {5, 11});
    // Frozen before the gaze, by a buff that runs out while it is stone. Afterwards it must be
    // free and not fall back to the frozen state it had when the gaze came.
    frozen->MyBuffState().AddBuff(freezes, &MyHero());
    ASSERT_FALSE(frozen->CanMove);
    Cast(turtle, Kind::Petrify);
    Cast(caster, Kind::Gaze);
    ASSERT_TRUE(frozen->HideState);
    // The opposite case: frozen for two rounds while already stone, so the end of the stone must
    // leave it confined.
    frozenAsStone->MyBuffState().DeBuffState.AddDebuff(DeBuffType::Frozen, 2);
    Monsters().RoundUpdate();
    Player->Advance(1);
    EXPECT_TRUE(frozen->CanMove && frozen->CanAtk && frozen->State == BattleState::Idle);
    EXPECT_TRUE(!frozenAsStone->CanMove && !frozenAsStone->CanAtk && frozenAsStone->IsConfined());
    // Still under its own stone: it can't move but may attack, and it stays grey.
    EXPECT_TRUE(turtle->Unassailable() && !turtle->CanMove && turtle->CanAtk);
    EXPECT_EQ(turtle->SkeletonHandler->GetDesaturate(), 1);
    EXPECT_TRUE(boulder->Unassailable() && !boulder->CanMove && !boulder->CanAtk);
}

TEST_F(MonsterSkillTest, ABoulderNeedsNoShield) {
    Monster* boulder = Place(Boulder, {5, 9});
    Cast(Place(Slime, {1, 9}), Kind::DefendTeam);
    // The end of the team's shields must not take away the protection that the Boulder has by
    // itself.
    Monsters().RoundUpdate();
    EXPECT_TRUE(boulder->Unassailable());
}

TEST_F(MonsterSkillTest, AChildThatLandsUnderABossDies) {
    // Leaves {5, 11} as the one open cell in rows 3 to 11: Slimes take the rest of row 11, and the
    // rows below are marked as occupied without a unit.
    for (const GridPoint cell : MapServices::Instance().BasePosLst)
        if (cell.y == 11 && cell.x != 5) Place(Slime, cell);
        else if (cell.y > 1 && cell.y < 11) MapServices::Instance().SetMapInfo({cell, true});
    Kill(Place(Twin, {1, 13}));
    const Ref<Monster> child = Monsters().CurMonsters.back();
    ASSERT_EQ(child->Pos, (GridPoint{5, 11}));
    // A place for a boss must still be found although the child is heading for a cell within it.
    ASSERT_TRUE(MapServices::Instance().TryGetUsablePos(BaseCellType::Boss, false));
    Monster* boss = Place(Ogre, {6, 12});
    Player->Until("the child's end", [&] { return !child; }, 5);
    // The dying child must not release a cell that by now belongs to the boss.
    EXPECT_EQ(MapServices::Instance().TryGetCellObj<Monster>({5, 11}), boss);
    // The lost child must also be struck off the births still awaited.
    EXPECT_TRUE(Monsters().IsAllSplitMonsterBronEnd());
}

TEST_F(MonsterSkillTest, ADeadlyStrikeGoesThroughInvincibility) {
    MyHero().Propertity().IsInvincible = true;
    MonsterSkill::Skill& strike = SkillOf(Place(Slime, {3, 9}), Kind::Attack);
    strike.SetDamageType(DamageType::Dead);
    // Calls the damage directly, without a cast, so no clip or missile has to be waited for.
    strike.CalculateDamage(&MyHero());
    EXPECT_EQ(MyHero().CurHP(), 0);
}

} // namespace Morvell
