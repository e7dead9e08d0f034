// Life cycles and conditions, on the objects of a real battle.

#include "engine/draw/SceneRenderer.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/buffs/LifeCycles.h"
#include "game/battle/conditions/TriConditions.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/resume/RestoreGameService.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {
namespace {

// Checks buffs and their trigger conditions on a real battle that starts anew for each test with
// an empty board. Tests put buffs on the hero, a monster or a square, step the rounds by hand and
// read the outcome back as attack, defence, hits taken or effects shown. The condition tests
// instead ask condition objects directly, against a prepared battle or along a script of steps.
// Since carriers and services are shared by everything within a test, the order of gifts and round
// checks is part of what is tested.
class BuffsTest : public BattleTest {
protected:
    enum : int { Slime = 100, Ogre = 201 };
    // Freezes and Frozen are two rows: the freeze test gives the first and grants extra rounds to
    // the second.
    enum : int { Frozen = 1101, Burning = 1103, Poisoned = 1106, Freezes = 1107, Cursed = 88888, FloorFire = 70143 };
    enum : int { OneMoreBall = 2000, Protected = 4001, AttackUp = 201003, Mark = 91030 };

    void SetUp() override {
        StartBattle();
        ClearBoard();
        // HitsTaken reads lost life as whole multiples of the attack, which a critical hit would
        // spoil.
        MyHero().Propertity().GetBaseData(PropertityType::Crit).BaseVal = 0;
    }
    // Goes over the buffs without playing a round, so a test counts rounds by its calls.
    static void RoundCheck() { BallBuffServices::Instance().CheckAllBuff(); }
    // The hero is the giver whoever carries the buff. For an id without a row the result is null.
    static BuffBase* Give(IBuffState& carrier, int id) { return carrier.MyBuffState().AddBuff(id, &MyHero()); }
    // All hits since full life, not only the latest: a loss of 2 attacks gives 2, and rounding
    // removes the floating-point dust. It holds only while the hero's attack stays what it was
    // when the hits fell.
    static int HitsTaken(Monster& monster) {
        return std::lround((monster.MaxHP() - monster.CurHP()) / MyHero().CurATK());
    }
};

TEST_F(BuffsTest, LiveAsLongAsTheirRowsSay) {
    Hero& hero = MyHero();
    BuffState& buffs = hero.MyBuffState();
    const std::size_t balls = hero.ShotBallAttack->CurHaveBall.size();
    Give(hero, OneMoreBall)->Trigger(); // it has acted and is gone
    EXPECT_FALSE(buffs.HaveBuff(OneMoreBall));
    EXPECT_EQ(hero.ShotBallAttack->CurHaveBall.size(), balls + 1);

    const double attack = hero.CurATK();
    Give(hero, AttackUp), Give(hero, Protected), Give(hero, AttackUp);
    // The two gifts add up: 0.12 + 0.12 makes 1.24, where multiplying would make 1.2544.
    EXPECT_NEAR(hero.CurATK(), attack * 1.24, 1e-3);
    // AttackUp came first, but its second gift puts it behind Protected.
    EXPECT_EQ(buffs.BuffSortList().back()->Config->Id, AttackUp);
    RoundCheck();
    Give(hero, Protected); // its two rounds begin again
    RoundCheck();
    // Without the second gift, Protected would have ended at this second check; renewed after the
    // first, it has one round left.
    EXPECT_TRUE(hero.Propertity().IsInvincible);
    RoundCheck();
    EXPECT_FALSE(hero.Propertity().IsInvincible || buffs.HaveBuff(Protected));
    EXPECT_TRUE(buffs.HaveBuff(AttackUp));

    ExpectError("没有找到当前的Buff7");
    // An unknown id is reported and answered with null; nothing is thrown.
    EXPECT_EQ(Give(hero, 7), nullptr);
}

TEST_F(BuffsTest, CountsDecideHowOftenTheEffectsAct) {
    // One row per rule of counting. HitsOfFirings lists the hits of each Trigger in turn, and
    // EndsAtCheck is what CheckBuff answers after the last of them.
    struct Case {
        LifeCycle Life;
        IncreaseType Increase;
        int TriCount, MaxCount, Applications;
        std::vector<int> HitsOfFirings;
        bool EndsAtCheck;
    };
    using enum LifeCycle;
    using enum IncreaseType;
    // Five applications with a MaxCount of 3 make three hits per firing when they overlay, but one
    // when they cover. The same Count buff hits 2, 1 and 0 times and then ends at the check, while
    // after its first firing it lives on. A CountMaxRemove buff that overlays grows with its
    // firings, 1 and then 2 hits, and is spent at the third.
    for (const Case& c : {Case{Round, Overlay, 1, 3, 5, {3, 3}, false}, Case{Round, Cover, 1, 3, 5, {1, 1}, false},
                          Case{Count, Cover, 2, 2, 1, {2, 1, 0}, true}, Case{Count, Cover, 2, 2, 1, {2}, false},
                          Case{CountMaxRemove, Cover, 1, 2, 3, {1, 1, 0}, false},
                          Case{CountMaxRemove, Overlay, 1, 2, 1, {1, 2, 0}, false}}) {
        Monster* monster = Place(Slime, {5, 7}, 1000);
        BuffConfig row;
        row.LifeCycle = c.Life, row.IncreaseType = c.Increase, row.TriCount = c.TriCount, row.MaxCount = c.MaxCount;
        // A Timer of -1 sets no limit in rounds, so only the counts can end the buff. The effect
        // takes one attack's worth of life each time it acts.
        row.Timer = -1, row.TriEffectId = {10032}, row.EffectType = {0}, row.EffectValue = {1};
        // Made by hand instead of through a BuffState, so the row can be invented here;
        // CountMaxRemove then needs its own class to be picked as well.
        const auto buff = c.Life == CountMaxRemove ? std::make_unique<MaxCountRemove>() : std::make_unique<BuffBase>();
        buff->Init(row);
        // Only the first application is marked as new; the others count as repeats, which Overlay
        // and Cover treat differently.
        for (int i = 0; i < c.Applications; ++i) buff->SetOwnerTarget(&MyHero(), monster, i == 0);
        std::vector<int> hits;
        while (hits.size() < c.HitsOfFirings.size()) {
            const int before = HitsTaken(*monster);
            buff->Trigger();
            // The difference gives the hits of this firing alone, as HitsTaken adds up all of
            // them.
            hits.push_back(HitsTaken(*monster) - before);
        }
        EXPECT_EQ(hits, c.HitsOfFirings);
        EXPECT_EQ(buff->CheckBuff(), c.EndsAtCheck);
        ClearBoard();
    }
}

TEST_F(BuffsTest, StacksRunOutOneByOne) {
    Monster* monster = Place(Slime, {5, 7}, 1000);
    // The curse lowers defence, so the sign is turned to make 30 mean 30 percent less.
    const auto weakness = [&] { return std::lround(-monster->Propertity().DEF().AddProVal * 100); };
    Give(*monster, Cursed), Give(*monster, Cursed);
    RoundCheck();
    const auto* curse = static_cast<RoundBuff*>(Give(*monster, Cursed));
    // Each pair holds rounds left and stacks: the first two curses have one round to go, the third
    // still has two. At 30 each, the three are worth 90.
    EXPECT_EQ(curse->SaveBuff(), (BuffSaveData{Cursed, 0, 0, {{1, 2}, {2, 1}}}));
    EXPECT_EQ(curse->GetBuffValue(), 90);
    EXPECT_EQ(weakness(), 90);
    RoundCheck();
    // The two older stacks went at this check, which leaves the 30 of the youngest.
    EXPECT_EQ(weakness(), 30);
    RoundCheck();
    EXPECT_EQ(weakness(), 0);
    EXPECT_FALSE(monster->MyBuffState().HaveBuff());
}

TEST_F(BuffsTest, PoisonOutlastsItsBallAndEndsWithItsVictim) {
    // With 2.5 attacks of life it survives the two hits of the first check with half an attack
    // left. The Ref is there because the monster is still asked about after its death.
    const Ref<Monster> monster = Place(Slime, {5, 7}, MyHero().CurATK() * 2.5);
    BallBase* ball = BallServices::Instance().ShotBall(&MyHero(), Vec3(0), BallServices::NormalBallId, {0, 1});
    // Not through Give, because here the ball and not the hero is the giver. The ball is recycled
    // before the poison first acts.
    monster->MyBuffState().AddBuff(Poisoned, ball);
    Give(*monster, Burning);
    ball->ForceRecycle();
    RoundCheck();
    EXPECT_EQ(HitsTaken(*monster), 2);
    RoundCheck(); // the first of the two kills it, in the middle of the check
    // The second effect finds its victim dead already and must not count another kill.
    EXPECT_EQ(MyHero().KillCount, 1);
    EXPECT_FALSE(monster->MyBuffState().HaveBuff() || monster->MyBuffState().HaveDebuff());
}

TEST_F(BuffsTest, GrantedRoundsLengthenAFreezeThatSparesTheImmune) {
    Monster* slime = Place(Slime, {1, 7}, 1000);
    Monster* ogre = Place(Ogre, {8, 10}, 1000);
    BallBuffServices::Instance().AddBuffEffectRound(Frozen, 1);
    // The two grants do not add up to six more rounds: the slime is still held after the first
    // check and free after the second.
    BallBuffServices::Instance().AddBuffEffectRound(Frozen, 5);
    Give(*slime, Freezes), Give(*ogre, Freezes);
    // Nothing may remain on the immune ogre, neither the buff that freezes nor the freeze itself.
    EXPECT_FALSE(ogre->MyBuffState().HaveBuff() || ogre->MyBuffState().HaveDebuff());
    RoundCheck();
    EXPECT_FALSE(slime->CanMove);
    RoundCheck();
    EXPECT_TRUE(slime->CanMove);
    EXPECT_FALSE(slime->MyBuffState().HaveBuff());
}

TEST_F(BuffsTest, LieOnTheBoardForTheirRounds) {
    BallBuffServices& service = BallBuffServices::Instance();
    service.AddSceneBuff({1, 1}, Burning, &MyHero()); // no buff of the board
    service.AddSceneBuff({3, 3}, FloorFire, &MyHero());
    service.AddSceneBuff({5, 5}, FloorFire, &MyHero());
    RoundCheck();
    // A fire lasts three checks. Renewed after the first, this one has seen two at the end, while
    // the one at {3, 3} has seen three and is gone.
    service.AddSceneBuff({5, 5}, FloorFire, &MyHero());
    RoundCheck(), RoundCheck();
    ASSERT_EQ(service.SceneBuffs().size(), 1u);
    EXPECT_EQ(service.SceneBuffs()[0]->ScenePos, (GridPoint{5, 5}));
    LeaveBattle();
    EXPECT_TRUE(service.SceneBuffs().empty());
}

TEST_F(BuffsTest, ShowWhileTheyHoldAndFillTheirGauge) {
    constexpr int gauge = 59;
    const auto shown = [] { return MyHero().VFXRoot->ChildCount(); };
    const int before = shown();
    BuffConfig row;
    // The condition counts to 4, so each Trigger fills a quarter of the gauge. The fourth leaves
    // it full and does not empty it.
    row.TriCondition = TriCondition::TriCountZero, row.ConditionValue = 4, row.Timer = -1, row.AddVFXId = gauge;
    BuffBase buff;
    buff.Init(row);
    buff.SetOwnerTarget(&MyHero(), &MyHero(), true);
    ASSERT_EQ(shown(), before + 1);
    for (const float share : {0.25f, 0.5f, 0.75f, 1.0f}) {
        buff.Trigger();
        // The new effect is the last child, so its index is the former count. Quarters are exact
        // in binary, which allows comparing for equality.
        EXPECT_EQ(MyHero().VFXRoot->Child(before)->GetInChildren<SceneRenderer>()->Paint.Tint.A, share);
    }
    buff.Recycle();
    // The effect leaves the hero only once time has moved on.
    Player->Advance(0.1f);
    EXPECT_EQ(shown(), before);
}

TEST_F(BuffsTest, OneGlowServesAllThatStrengthenHim) {
    constexpr int attackUp = 221708, furyUp = 90013; // both show the same
    const auto shown = [] { return MyHero().VFXRoot->ChildCount(); };
    const int before = shown();
    for (const int id : {attackUp, furyUp}) {
        Give(MyHero(), id);
        EXPECT_EQ(shown(), before + 1);
    }
    // The glow must outlive the first buff removed and go with the second.
    for (const auto& [id, left] : {std::pair(attackUp, 1), {furyUp, 0}}) {
        BuffState& buffs = MyHero().MyBuffState();
        buffs.RemoveBuff(buffs.GetBuff(id));
        Player->Advance(0.1f);
        EXPECT_EQ(shown(), before + left);
    }
    constexpr int drumbeat = 201016, blackHole = 212001;
    Give(MyHero(), drumbeat);
    Give(MyHero(), blackHole);
    EXPECT_EQ(shown(), before + 2) << "each gauge tells how far its own buff has counted";
}

TEST_F(BuffsTest, ConditionsLookAtTheBattle) {
    Hero& hero = MyHero();
    Monster* slime = Place(Slime, {3, 3}, 100);
    Monster* ogre = Place(Ogre, {10, 12}, 100);
    const double life = hero.Propertity().HP().MaxVal;
    hero.SetCurHP(life / 2);
    hero.SetTarget(slime);
    hero.LastRoundBeDamage = life / 4;
    // The damage of the round adds up over the attackers: 5 + 7 is the 12 that
    // LastRoundBeDamageInSheild passes, and 13 fails.
    hero.BeDamage = {{slime, 5}, {ogre, 7}};
    hero.ShotBallAttack->CurHaveBall = {1000, 1000, 1000, 1000};
    hero.ShotBallAttack->CurShotCount = 3;
    hero.SetOwnerBall(BallServices::Instance().ShotBall(&hero, Vec3(0), 1001, {0, 1}));
    hero.IsExcessiveTreatment = true;
    PropertityServices::AddSheild(hero, PropertityType::IceShield, 5);
    Give(hero, Mark), Give(*slime, Burning);
    slime->SetCurHP(30);
    BattleServices::Instance().ThunderAddition = 2;

    struct Case {
        TriCondition Kind;
        GobjBase* Target;
        std::vector<int> Passes, Fails;
    };
    using enum TriCondition;
    // The pairs of values mark the borders: at half life HpGreater still passes 50, but HPLess
    // does not. For LastRoundBeDamageGreater a negative value is a share of full life, so -25
    // passes at a quarter and -26 fails. A negative buff id asks that the buff be absent, yet
    // without a target even that fails. An ice shield does not count for HaveSheild. With
    // ThunderAddition at 2, a chance of 50 is already certain.
    const Case cases[] = {
        {Direct, nullptr, {0}, {}}, {BuffAddition, nullptr, {0}, {}}, {ThunderRandomBossSub, nullptr, {0}, {}},
        {HpGreater, &hero, {50}, {51}}, {HPLess, &hero, {51}, {50}},
        {HaveSheild, &hero, {}, {0}}, {HaveIceShield, &hero, {0}, {}},
        {ExcessiveTreatment, &hero, {0}, {}}, {ExcessiveTreatment, slime, {}, {0}},
        {HasFirstBall, &hero, {}, {0}}, {HasLastBall, &hero, {0}, {}}, {CheckBallId, &hero, {1001}, {1000}},
        {LastRoundBeDamageGreater, &hero, {int(life / 4), -25}, {int(life / 4) + 1, -26}},
        {LastRoundBeDamageInSheild, &hero, {12}, {13}},
        {HaveDeBuff, &hero, {1}, {2}}, {IsReady, &hero, {1}, {4}}, {MonsterHpLess, &hero, {30}, {29}},
        {HaveSomeBuff, slime, {Mark, -Burning}, {-Mark, Burning}},
        {OwnerHaveSomeBuff, slime, {Mark, -Burning}, {-Mark, Burning}},
        {TargetHaveSomeBuff, slime, {-Mark, Burning}, {Mark, -Burning}}, {TargetHaveSomeBuff, nullptr, {}, {-Mark}},
        {BuffIsMaxCount, &hero, {Mark}, {AttackUp}},
        {TriCondition::Random, nullptr, {100}, {1}}, {IceRandom, slime, {100}, {1}}, {IceRandom, ogre, {}, {100}},
        {IceRandom, &hero, {}, {100}}, {IceRandomTriBossSub, slime, {100}, {1}}, {IceRandomTriBossSub, ogre, {}, {200}},
        {ThunderRandom, slime, {50}, {0}}, {ThunderRandom, &hero, {50}, {0}},
        {IsMonsterUnassailable, slime, {0}, {}}, {IsMonsterUnassailable, &hero, {}, {0}},
        {MonsterCountGreater, nullptr, {2}, {3}}, {HaveMonster, nullptr, {1}, {2}},
        {HaveMonsterOutBoss, nullptr, {0}, {}}, {HaveBoss, nullptr, {0}, {}},
        {BottomMonsterActive, nullptr, {}, {0}}, {CheckRaw, nullptr, {2}, {1}},
        {LeftMoreMonster, nullptr, {}, {0}}, {IsBossLevel, nullptr, {}, {0}},
        {CheckCantFreeze, nullptr, {0}, {}}, {NotPet, nullptr, {50001}, {}}, {InFireCatSkill, nullptr, {}, {50001}}};
    for (const Case& c : cases) {
        SCOPED_TRACE(static_cast<int>(c.Kind));
        const auto condition = Conditions::GetCondition(c.Kind);
        for (const int value : c.Passes) EXPECT_TRUE(condition->TriCondition(&hero, c.Target, value)) << value;
        for (const int value : c.Fails) EXPECT_FALSE(condition->TriCondition(&hero, c.Target, value)) << value;
        // The answers to these two calls do not matter: a condition must only cope with having
        // nobody, or with a monster as owner.
        condition->TriCondition(nullptr, nullptr, 0);
        condition->TriCondition(slime, slime, 0);
    }
}

TEST_F(BuffsTest, ConditionsCount) {
    // A test is + when it passes and - when it fails; before each the combo grows by 2, and a monster is killed at k.
    // A | is a round check, an x the end of the buff.
    using enum TriCondition;
    // TriCount passes at once and then rests for three steps, a round check being one of them.
    // ComboCount 5 passes at 6 and 10, where the combo has crossed another multiple of 5.
    // SubComboCount 8 is halved by ComboCountMul and so passes at every 4. SkillMonsterCount
    // forgets its kills at each test, so 2 and 2 fail where 3 pass. For CheckDieEnergy one payment
    // of 5 covers two tests of a round: 12 last for two rounds.
    const std::tuple<TriCondition, int, std::string> cases[] = {
        {TriCount, 3, "+|--+---+x+"}, {TriCountZero, 3, "--+|--+x--+"}, {RoundTriCount, 2, "++--|++-"},
        {ComboCount, 5, "--+-+|--+"}, {ComboCount, 0, "---"},           {SubComboCount, 8, "-+-+"},
        {SkillMonsterCount, 3, "kk-kk-kkk+-"}, {CheckDieEnergy, 5, "++-x-|++-|-"}};
    Hero& hero = MyHero();
    hero.ComboCountMul = 0.5f;
    BattleServices& battle = BattleServices::Instance();
    RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.DieEnergy = 12;
    for (const auto& [kind, value, expected] : cases) {
        const auto condition = Conditions::GetCondition(kind);
        hero.ComboCount = 0;
        // Only the signs are overwritten, so a mismatch shows at which step the condition strayed.
        std::string seen = expected;
        for (char& step : seen) {
            // The roll count must move too, since CheckDieEnergy tells rounds apart by it.
            if (step == '|') condition->ResetCondition(), hero.ComboCount = 0, battle.SetRollCount(battle.RollCount() + 1);
            else if (step == 'x') condition->ClearConditionData();
            else if (step == 'k') hero.KillMonster();
            else hero.ComboCount += 2, step = condition->TriCondition(&hero, &hero, value) ? '+' : '-';
        }
        EXPECT_EQ(seen, expected) << static_cast<int>(kind);
    }
}

/// Buffs are pooled: the next battle gets the same condition.
TEST_F(BuffsTest, DeathEnergyIsSpentInTheSameRoundOfTheNextBattle) {
    constexpr int price = 5, round = 3;
    const auto condition = Conditions::GetCondition(TriCondition::CheckDieEnergy);
    const auto passes = [&] { return condition->TriCondition(nullptr, nullptr, price); };
    for (const int tests : {2, 1, 2}) { // also when the pet did not fire any more
        int& energy = RestoreGameService::Instance().HeroSaveData.Value().BuffOtherData.DieEnergy;
        // Enough for one payment only: a second test can pass only if the first has paid for it.
        energy = price;
        // The same round number in each battle: a condition that still remembered it as paid would
        // pass without spending, and the energy would not reach 0.
        BattleServices::Instance().SetRollCount(round);
        for (int test = 0; test < tests; ++test) EXPECT_TRUE(passes());
        EXPECT_EQ(energy, 0);
        LeaveBattle();
        StartBattle();
    }
}

} // namespace
} // namespace Morvell
