// What the conditions of chapters and of the daily challenge do to a battle: each as its text says.

#include "game/battle/attributes/PropertityData.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/rows/BuffRows.h"
#include "tests/battle/BattleFixture.h"

namespace Morvell {
namespace {

// Puts the conditions of chapters and challenges on a running battle and measures what changes.
// Each is given to the hero as the buff its row names; then single hits on a fresh slime, deaths,
// rounds or shots are compared with their expected outcome. Conditions that act through the shared
// monster buffs replace each other, so a test can go through several in one battle, while one the
// hero carries himself stays to its end.
class ConditionsTest : public BattleTest {
protected:
    enum Condition : int {
        // The values are row ids that run on from 12, so IronBacks is 13 and Braced 20. Changing
        // the order would pick other rows.
        OpenDoors = 12, IronBacks, LastWish, ClearAir, Fireworks, GreyDay, SecondBreakfast, LookingGlass, Braced
    };
    enum : int { Slime = 100, Ogre = 201, GuardedFlanks = 70104 };
    // So much life that a measured hit does not kill and its whole loss can be read.
    static constexpr double Tough = 1e6;

    /// In place of the one before, but for what the hero keeps.
    void Set(Condition condition) {
        LevelService::Instance().MonsterBuffData.Reset();
        MyHero().MyBuffState().AddBuff(ConfigService::Get<BuffShowUiConfig>(condition)->BuffId, &MyHero());
    }
    // The life that one hit takes from an unhurt slime. It is placed anew on each call, so it
    // stands under whatever condition was set last.
    double LossBy(ElementType element, HitDir side) {
        ClearBoard();
        Monster* slime = Place(Slime, {5, 9}, Tough);
        slime->Hurt(&MyHero(), element, 1, side);
        return Tough - slime->CurHP();
    }
    /// Never, or with the next hit that may be critical.
    static void SetCrit(bool isCertain) {
        PropertityData& hero = MyHero().Propertity();
        hero.GetBaseData(PropertityType::Crit).BaseVal = isCertain ? 2000 : 0;
        constexpr int longWithout = 200;
        // The chance alone does not force a critical hit; the limit must also have gathered power,
        // as after a long run without one.
        for (int hit = 0; hit < longWithout; ++hit) hero.TryGetLimit()->AddPower(PropertityType::Crit);
    }
};

TEST_F(ConditionsTest, ChangeHits) {
    StartBattle();
    SetCrit(false);
    const struct {
        Condition Id;
        ElementType Element;
        HitDir Side;
        double Factor;
    } cases[] = {{ClearAir, ElementType::Laser, HitDir::Front, 1.5},
                 {Fireworks, ElementType::Missile, HitDir::Front, 1.5},
                 {Braced, ElementType::Normal, HitDir::Left, 0.5}};
    for (const auto& [id, element, side, factor] : cases) {
        // The hit to compare with must be free of the condition of the case before.
        LevelService::Instance().MonsterBuffData.Reset();
        const double before = LossBy(element, side);
        Set(id);
        // A ratio, so the test does not depend on the hero's attack: a loss of 100 must become 150
        // at a factor of 1.5.
        EXPECT_NEAR(LossBy(element, side) / before, factor, 0.05) << id;
        EXPECT_GT(LossBy(ElementType::Fire, HitDir::Front), 1) << id;
    }
    Set(IronBacks);
    // A hit in the back still costs exactly 1, not 0.
    EXPECT_EQ(LossBy(ElementType::Normal, HitDir::Back), 1);

    Set(GreyDay);
    const double plain = LossBy(ElementType::Normal, HitDir::Front);
    SetCrit(true);
    EXPECT_EQ(LossBy(ElementType::Normal, HitDir::Front), plain);
    LevelService::Instance().MonsterBuffData.Reset();
    // Proves that a critical hit was really due, and that GreyDay was what held it back above.
    EXPECT_GT(LossBy(ElementType::Normal, HitDir::Front), plain);
}

TEST_F(ConditionsTest, ChangeHowMonstersComeStandAndHeal) {
    StartBattle();
    ClearBoard();
    Set(LastWish);
    Monster *fallen = Place(Slime, {5, 9}, 1), *beside = Place(Slime, {7, 9}, 100);
    beside->SetCurHP(50);
    fallen->Hurt(&MyHero(), ElementType::Normal, 1, HitDir::None);
    // The death heals its neighbour by a tenth of its 100 life, from 50 to 60; the round under the
    // next condition adds 15.
    EXPECT_EQ(beside->CurHP(), 60);
    Set(SecondBreakfast);
    beside->RoundUpdate();
    EXPECT_EQ(beside->CurHP(), 75);

    ClearBoard();
    Set(Braced);
    const Ref<Monster> boss = Place(Ogre, {6, 10}, Tough);
    // Triggered by hand for the boss placed here; the guard arrives some frames later, hence the
    // wait.
    MyHero().MyBuffState().TriBuffEffect(EffectTriType::OnBossCreateComplete);
    Player->Until("its guard", [&] { return boss->MyBuffState().HaveBuff(GuardedFlanks); });

    ClearBoard();
    Set(LookingGlass);
    // Replaces only what LookingGlass left with the monsters. The hero keeps his part, so both
    // conditions are tested by one shot.
    Set(OpenDoors);
    Shoot(20);
    Player->Until("a ball", [] { return !BallServices::Instance().CurBattleBall.empty(); });
    // The shot is aimed to the right and has to leave to the left.
    EXPECT_LT(BallServices::Instance().CurBattleBall.front()->CurDir.x, 0);
    ASSERT_TRUE(UntilAim());
    constexpr int secondRow = 13; // where the top row has moved when he aims
    EXPECT_TRUE(std::ranges::any_of(MonsterServices::Instance().CurMonsters,
                                    [](const auto& monster) { return monster->Pos.y < secondRow; }));
}

} // namespace
} // namespace Morvell
