// Each effect by itself, with the numbers that it makes of a row's. What cards are made of is also played in
// SkillCardsTest.cpp.

#include "game/app/account/PlayerDataServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/effects/BuffEffect.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/equipment/EquipServices.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {
namespace {

// Fires single effects in a running battle and compares what they do to the hero, monsters, balls
// and level with exact numbers. SetUp starts the battle, empties the board and removes the chance
// of a critical hit, so damage comes out as a plain multiple of the hero's attack. Aimed builds an
// effect from its kind and gives it a source and a target, by default the hero for both, so the
// battle must be running first. Fire does this for one shot and drops the effect at once. Tests of
// what an effect gives back keep the object instead and call its failure or reset method on it.
class EffectsTest : public BattleTest {
protected:
    using Kind = EffectFuncType;
    using Effect = std::unique_ptr<Effects::BuffEffect>;
    enum : int { Slime = 100, Ogre = 201 };

    void SetUp() override {
        StartBattle();
        ClearBoard();
        // A chance critical hit would change the multiples that the tests expect.
        MyHero().Propertity().GetBaseData(PropertityType::Crit).BaseVal = 0;
    }
    /// The rows of EffectConfig from 10000 on are the kinds.
    static Effect Aimed(Kind kind, GobjBase* target = &MyHero(), IEffectOwner* source = &MyHero()) {
        // An id without an effect gives an empty pointer, which is passed on. Only
        // DoNoHarmWithoutSourceAndTarget checks for it; Fire and the other tests dereference the
        // result straight away.
        Effect effect = Effects::GetBuffEffect(10000 + static_cast<int>(kind));
        if (effect) effect->SetTarget(source, target);
        return effect;
    }
    // The effect is a temporary that dies at the end of this statement, and its count is fixed at
    // 1. A test that needs another count, a failure or a reset must hold on to the result of
    // Aimed.
    static void Fire(Kind kind, int type, int value) { Aimed(kind)->TriggerEffects(1, type, value); }
    static BallBase* Launch(int id = BallServices::NormalBallId) {
        // The ball starts at the origin and flies straight up, so its x direction is 0. MakeBalls
        // relies on this when it counts the copies that lean to the left.
        return BallServices::Instance().ShotBall(&MyHero(), Vec3(0), id, {0, 1});
    }
    // Damage in attacks of the hero: a monster that is short of three times his attack gives 3.
    static double Lost(Monster* monster) { return (monster->MaxHP() - monster->CurHP()) / MyHero().CurATK(); }
    static double Attribute(PropertityType type) { return MyHero().Propertity().GetBaseData(type).CurrentVal(); }
};

// There are no expectations on values here. The test passes if firing, failing and resetting with
// null pointers neither crashes nor logs an error other than the expected one.
TEST_F(EffectsTest, DoNoHarmWithoutSourceAndTarget) {
    ExpectError("当前不能进行回收球操作"); // no balls were lent that could be taken back
    for (const EffectConfig* row : ConfigService::GetAll<EffectConfig>()) {
        // OpenPanel is left to ChangeTheBattle, which waits for its window. Rows whose kind yields
        // no effect are skipped below.
        const Effect effect = row->FuncType == Kind::OpenPanel ? nullptr : Aimed(row->FuncType, nullptr, nullptr);
        if (!effect) continue;
        effect->SetContextData(1, 1);
        effect->TriggerEffects(1, 1, 1);
        effect->TriggerFailureActon(1, 1, 1);
        effect->ResetData();
    }
}

TEST_F(EffectsTest, HurtByTheirMultiples) {
    struct Case {
        Kind Effect;
        int Row, Count, Type, Value;
        double Passed, Failed; ///< in attacks of the hero; 1000: it falls
        // Where the ball is said to have struck. Only the second Backstab case raises it, to 9,
        // and that turns 1 attack into the 5 given as its value.
        float HitHeight = -9;
        // Copied into the ball's AtkMul. The last Closest case sets it to 4 and still expects 8,
        // the same as with 1, so this effect must not multiply by it.
        float BallMul = 1;
    };
    // Damage with count 3 and value 2 makes 6 attacks, and with count 0 none. Closest makes 8
    // attacks on row 1 but 2 on row 13. Farthest is the reverse: 2 on row 1, and on row 13 with
    // count 2 it makes 2 * 8 = 16. HurtMonster turns -20 into 0.2 attacks, and its count of 4 does
    // not multiply that.
    for (const Case& c : {Case{Kind::Damage, 1, 3, 0, 2, 6, 0}, Case{Kind::Damage, 1, 0, 0, 2, 0, 0},
                          Case{Kind::Burn, 1, 1, 1, 2, 2, 0}, Case{Kind::Closest, 1, 1, 8, 0, 8, 0},
                          Case{Kind::Closest, 13, 1, 8, 0, 2, 0}, Case{Kind::Farthest, 1, 1, 10, 0, 2, 0},
                          Case{Kind::Farthest, 13, 2, 10, 0, 16, 0}, Case{Kind::Backstab, 1, 1, 13, 5, 1, 0},
                          Case{Kind::Backstab, 1, 1, 13, 5, 5, 0, 9}, Case{Kind::Closest, 1, 1, 8, 0, 8, 0, -9, 4},
                          Case{Kind::FireDamage, 1, 1, 6, 2, 6, 2},
                          Case{Kind::SecKill, 1, 1, 11, 3, 1000, 3}, Case{Kind::MonsterDie, 1, 1, 0, 0, 1000, 0},
                          Case{Kind::HurtMonster, 5, 4, 0, -20, 0.2, 0}}) {
        SCOPED_TRACE(static_cast<int>(c.Effect));
        // A life of 1000 attacks leaves room for the ordinary hits and makes a loss of 1000 mean
        // that the monster has fallen.
        Monster* monster = Place(Slime, {5, c.Row}, MyHero().CurATK() * 1000);
        BallBase* ball = Launch();
        ball->HitPoint.y = c.HitHeight;
        ball->AtkMul = c.BallMul;
        const Effect effect = Aimed(c.Effect, monster, ball);
        // Failure comes first because SecKill and MonsterDie leave nothing to measure afterwards.
        // Both parts hit the same monster, so the second check expects their sum: FireDamage loses
        // 2, then 2 + 6 = 8. For SecKill 3 + 1000 is capped at the whole life of 1000.
        effect->TriggerFailureActon(c.Count, c.Type, c.Value);
        EXPECT_NEAR(Lost(monster), c.Failed, 1e-3);
        effect->TriggerEffects(c.Count, c.Type, c.Value);
        EXPECT_NEAR(Lost(monster), std::min(1000.0, c.Failed + c.Passed), 1e-3);
        // Ball and monster are removed so that the next case finds only its own.
        ball->ForceRecycle();
        ClearBoard();
    }
    EXPECT_EQ(MyHero().KillCount, 1); // the finished one, not the banished one
}

TEST_F(EffectsTest, KillNeitherBossesNorTheShielded) {
    Monster* ogre = Place(Ogre, {8, 10}, 1000);
    Monster* shielded = Place(Slime, {1, 3}, 1000);
    Monster* weak = Place(Slime, {3, 3}, 1000);
    // All three are weakened to a tenth of their life, so being spared cannot be put down to good
    // health.
    for (Monster* monster : {ogre, shielded, weak}) monster->SetCurHP(100);
    shielded->SetUnassailable(true);
    Aimed(Kind::SecKill, ogre)->TriggerEffects(1, 11, 0);
    Aimed(Kind::MonsterDie, ogre)->TriggerEffects(1, 0, 0);
    Aimed(Kind::SecKill, shielded)->TriggerEffects(1, 11, 0);
    // The count is set by hand, since nothing has been killed in this battle yet when HurtMonster
    // is fired.
    MyHero().CurLevelKillCount = 5;
    Fire(Kind::HurtMonster, 0, -50);
    // After SecKill, MonsterDie and HurtMonster together the boss has lost exactly one attack,
    // while the unassailable slime has lost nothing. No effect was aimed at the weak slime, yet it
    // is dead at the end.
    EXPECT_NEAR(ogre->CurHP(), 100 - MyHero().CurATK(), 1e-3);
    EXPECT_EQ(shielded->CurHP(), 100);
    EXPECT_TRUE(weak->IsKilled);
    EXPECT_TRUE(Morvell::Player().HaveMonsterChart(weak->Config->MonsterChartID)) << "it has left a fragment";
    EXPECT_FALSE(Morvell::Player().HaveMonsterChart(ogre->Config->MonsterChartID));
}

TEST_F(EffectsTest, PayBackWhatTheHeroTook) {
    Monster* nearest = Place(Slime, {5, 1}, 30);
    Monster* beside = Place(Slime, {5, 3}, 100);
    Monster* far = Place(Slime, {11, 9}, 100);
    Hero& hero = MyHero();
    // The hero is brought down to 10 so that the healing below has room and is not cut off at his
    // maximum.
    hero.SetCurHP(10);
    hero.LastRoundBeDamage = 20;
    Fire(Kind::BackHeroBeDamage, 0, 1);
    // Value 1 pays the 20 back once: the nearest falls from 30 to 10 and its neighbour keeps 100.
    EXPECT_EQ((std::array{nearest->CurHP(), beside->CurHP()}), (std::array{10.0, 100.0}));
    Fire(Kind::BackHeroBeDamageRecover, 0, 4);
    // The second effect finishes the nearest, takes 5 from the neighbour and does not reach the
    // far one. With value 4 it also heals a quarter of the hero's maximum.
    EXPECT_EQ((std::array{nearest->CurHP(), beside->CurHP(), far->CurHP()}), (std::array{0.0, 95.0, 100.0}));
    EXPECT_EQ(hero.CurHP(), 10 + hero.Propertity().HP().MaxVal / 4);
}

TEST_F(EffectsTest, ChangeAttributesAndGiveThemBack) {
    // A step fires with a count, or fails with one when it is negative; then the attack must be that much higher.
    struct Case {
        Kind Effect;
        int Type, Value;
        std::vector<std::pair<int, double>> Steps;
    };
    EquipSuitConfig suit;
    suit.AdditionATKValue = 70;
    // The service now points at a local variable, so the pointer must be cleared before this test
    // returns.
    EquipServices::Instance().EquipSuitInfo.EquipSuitConfig = &suit;
    // AddPropertity replaces its earlier gain instead of adding to it: counts 1, 1 and 3 give 5, 5
    // and 15, and a failure takes nothing back. AddPropertityRefund gives 5 whatever the count and
    // returns it once, so a second failure changes nothing. SubPropertityRefund goes by the count:
    // 2 costs 10, and a failure with 1 gives 5 of it back. AddPropertityWithServer takes its 70
    // from the suit.
    for (const Case& c : {Case{Kind::AddPropertity, AttrId::Atk, 5, {{1, 5}, {1, 5}, {3, 15}, {-3, 15}}},
                          Case{Kind::AddBattlePropertity, AttrId::Atk, 5, {{2, 10}}},
                          Case{Kind::AddPropertityWithServer, AttrId::Atk, 1, {{1, 70}}},
                          Case{Kind::AddPropertityRefund, AttrId::Atk, 5, {{1, 5}, {2, 5}, {-2, 0}, {-1, 0}, {1, 5}}},
                          Case{Kind::SubPropertityRefund, AttrId::Atk, 5, {{2, -10}, {-1, -5}, {2, -10}, {-2, 0}}},
                          Case{Kind::AddAddValuePropertity, AttrId::Atk, 5, {{2, 10}, {-2, 0}}}}) {
        // Measured anew for each case, because kinds such as AddPropertity leave their gain
        // behind.
        const double before = MyHero().CurATK();
        // One object lives through all steps of a case; a refund has to know what the same effect
        // gave before.
        const Effect effect = Aimed(c.Effect);
        for (const auto& [count, gain] : c.Steps) {
            if (count > 0) effect->TriggerEffects(count, c.Type, c.Value);
            else effect->TriggerFailureActon(-count, c.Type, c.Value);
            EXPECT_NEAR(MyHero().CurATK() - before, gain, 1e-6) << static_cast<int>(c.Effect) << " at " << count;
        }
    }
    // Drops the pointer to the local suit, which would dangle in the service for later tests.
    EquipServices::Instance().EquipSuitInfo = {};
}

TEST_F(EffectsTest, ProtectTheHero) {
    Hero& hero = MyHero();
    const double life = hero.Propertity().HP().MaxVal;
    // The value is a percentage of the maximum life and the count of 3 does not multiply it: 10
    // gives a tenth. A failure leaves the ordinary shield standing but removes that of the pet.
    for (const auto& [shield, left] : {std::pair(PropertityType::Shield, life / 10), {PropertityType::PetShield, 0}}) {
        const Effect effect = Aimed(Kind::AddShield);
        effect->TriggerEffects(3, static_cast<int>(shield), 10);
        EXPECT_EQ(Attribute(shield), life / 10);
        effect->TriggerFailureActon(1, static_cast<int>(shield), 10);
        EXPECT_EQ(Attribute(shield), left);
    }
    Fire(Kind::ForceHurt, 0, 25);
    EXPECT_EQ(hero.CurHP(), life * 0.75);

    const Effect lock = Aimed(Kind::LockHp);
    // The lock is triggered again after a healing with 9, and the health must then be exactly 10.
    // Invincibility lasts until ResetData on this same object, which is why it is not fired
    // through Fire.
    lock->TriggerEffects(1, 0, 0);
    Fire(Kind::Recover, 0, 9);
    lock->TriggerEffects(1, 0, 0);
    EXPECT_EQ(hero.CurHP(), 10);
    EXPECT_TRUE(hero.Propertity().IsInvincible);
    lock->ResetData();
    EXPECT_FALSE(hero.Propertity().IsInvincible);

    // After a death by HurtToDie neither a new lock nor a revival with 100 may bring health back.
    hero.HurtToDie(life, ElementType::None);
    lock->TriggerEffects(1, 0, 0);
    Fire(Kind::ResurgenceHero, 0, 100);
    EXPECT_EQ(hero.CurHP(), 0);
}

TEST_F(EffectsTest, MakeBalls) {
    BallServices& balls = BallServices::Instance();
    for (const auto& [count, onOneSide] : {std::pair(1, 0), {3, 1}, {4, 2}}) {
        Aimed(Kind::CopyBall, Launch(1001))->TriggerEffects(count, 0, 0);
        ASSERT_EQ(std::ssize(balls.CurBattleBall), count + 1);
        // The original flies with x = 0 and so is never counted as left. Of 3 copies one side gets
        // 1 and the other 2; of 4 copies each side gets 2.
        const int left = std::ranges::count_if(balls.CurBattleBall, [](BallBase* ball) { return ball->CurDir.x < 0; });
        EXPECT_EQ(std::min(left, count - left), onOneSide);
        EXPECT_EQ(balls.CurBattleBall.back()->Config->Id, 1001);
        // Copying a copy adds nothing, so the number of balls cannot grow without end.
        Aimed(Kind::CopyBall, balls.CurBattleBall.back())->TriggerEffects(1, 0, 0);
        EXPECT_EQ(std::ssize(balls.CurBattleBall), count + 1);
        // The loop runs over a copy of the list because recycling takes the balls out of the
        // original.
        for (BallBase* ball : std::vector(balls.CurBattleBall))
            Aimed(Kind::ForceRecycle, ball)->TriggerEffects(1, 0, 0);
    }
    // The pointer is kept although the ball is back in the pool; splitting it must have no result.
    BallBase* pooled = Launch();
    pooled->ForceRecycle();
    Aimed(Kind::CopyBall, pooled)->TriggerEffects(2, 0, 0);
    EXPECT_TRUE(balls.CurBattleBall.empty()) << "it would split beyond the board";

    Place(Slime, {5, 7});
    Fire(Kind::ElementMaste, static_cast<int>(ElementType::Missile), 2);
    Fire(Kind::CreateBall, BallServices::MissileBallId, 1);
    Fire(Kind::ShootObj, BallServices::MissileBallId, 1);
    EXPECT_TRUE(balls.CurBattleBall.empty()); // no volley, and no ball to start from
    // Aimed while the hero has no ball yet and triggered once he has one, so the effect has to
    // look for the ball when it fires.
    const Effect ofTheHero = Aimed(Kind::ShootObj);
    MyHero().IsInAttacking = true;
    MyHero().SetOwnerBall(Launch());
    Fire(Kind::CreateBall, BallServices::MissileBallId, 1);
    ofTheHero->TriggerEffects(0, BallServices::MissileBallId, 1);
    // The launched ball plus five new ones from the two effects, although each was given the value
    // 1; ElementMaste had been fired for missiles before.
    EXPECT_EQ(balls.CurBattleBall.size(), 1u + 3 + 2);

    Fire(Kind::ChangeBallShotAngle, 0, 90);
    // 90 degrees turn the direction from (0, 1) to (-1, 0), so positive angles go
    // counter-clockwise.
    EXPECT_NEAR(MyHero().OwnerBall()->CurDir.x, -1, 1e-3);
    Fire(Kind::AddForceTriEffectElementType, static_cast<int>(ElementType::Ice), 0);
    EXPECT_TRUE(balls.CheckFrceTriEffect(ElementType::Ice));
}

TEST_F(EffectsTest, ListTheSkillsOfTheBallsThatTheyGive) {
    const auto counts = [] {
        return std::array{MyHero().ShotBallAttack->CurHaveBall.size(),
                          BattleSkillServices::Instance().SelectedSkill.size()};
    };
    const std::size_t balls = counts()[0]; // of which this chapter offers few
    Fire(Kind::AddBallToSelectSkill, 1001, 2);
    Fire(Kind::AddBall, -1, 1);
    Fire(Kind::AddElementBallSkill, -1, 0);
    // The first effect is repeated in a battle marked as restored and still in BornPlayer. If it
    // gave its two balls again, the list would grow past balls + 3.
    Battle().isRestore = true;
    Battle().CurrentFlow = FlowType::BornPlayer;
    Fire(Kind::AddBallToSelectSkill, 1001, 2);
    EXPECT_EQ(counts(), (std::array<std::size_t, 2>{balls + 3, 4}));
}

TEST_F(EffectsTest, ChangeTheBattle) {
    constexpr int guardedFlanks = 70104, shieldEachRound = 201605;
    const MonsterBuffData& level = LevelService::Instance().MonsterBuffData;
    // The value is 25 times the type, so a mix-up of types would show. Ratios are read as per
    // cents: type 2 gives 50 and so .5, type 3 gives .75 and type 5 gives 1.25. Types 7 to 11 keep
    // their values unchanged, from 175 to 275.
    for (int type = 0; type <= 15; ++type) Fire(Kind::ChallengeMonsterEffect, type, type * 25);
    EXPECT_TRUE(level.DoubleMonster && level.IsAnyPos && level.BackHurtReduce && level.DeadCure && level.ImmuneCtrl &&
                level.ImmuneCrit && level.RoundCure);
    EXPECT_EQ((std::array{level.HpAddRatio, level.SideHurtAddRatio, level.AtkAddRatio}),
              (std::array{.5f, .75f, 1.25f}));
    EXPECT_EQ((std::array{level.ThunderHurtAddValue, level.FireHurtAddValue, level.IceHurtAddValue,
                          level.LaserHurtAddValue, level.MissileHurtAddValue}),
              (std::array{175, 200, 225, 250, 275}));

    Monster* ogre = Place(Ogre, {8, 10});
    Fire(Kind::ChangeMonsterState, 0, 200);
    ogre->MyBuffState().AddBuff(guardedFlanks, &MyHero());
    Fire(Kind::ChangeMonsterState, 0, 300);
    EXPECT_EQ(ogre->BuffData->SideHurtAddRatio, 2);

    Fire(Kind::AddDieEnergy, 7, 0), Fire(Kind::AddDieEnergy, 7, 101);
    EXPECT_EQ(RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.DieEnergy, 9);

    Fire(Kind::AddOtherDrop, 1, 0), Fire(Kind::AddOtherDrop, 1, 0), Fire(Kind::AddOtherDrop, 3, 0);
    // Three drops were registered, but a single death leaves only one thing on the list.
    DropService::Instance().TargetDieDropSomething(Vec3(0));
    EXPECT_EQ(DropService::Instance().DropsLst.size(), 1u);

    // The buff must be there before its trigger type is fired, as the shield comes from the
    // triggered buff.
    Fire(Kind::AddBuff, 0, shieldEachRound);
    Fire(Kind::TriSomeTypeBuff, 0, static_cast<int>(EffectTriType::MonsterCreateComplte));
    EXPECT_GT(Attribute(PropertityType::Shield), 0);

    Fire(Kind::OpenPanel, 0, 0);
    Player->UntilShown("Panel_SelectSkill");
    UntilAim();
    EXPECT_EQ(BattleSkillServices::Instance().SelectedSkill.size(), 1u);
}

} // namespace
} // namespace Morvell
