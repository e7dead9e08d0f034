// War souls in battle.

#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/effects/BuffEffect.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/ui/UiKitHelper.h"
#include "tests/battle/WarSoulFixture.h"

namespace Morvell {
namespace {

// Uses war souls both directly through their service, to compare numbers, and by touch, as a
// player would. The helpers read the hero, his balls and the saved record of used souls.
class WarSoulSkillsTest : public WarSoulTest {
protected:
    enum : int { Slime = 100, Mushroom = 101, FireBall = 1001, PetBoost = 942001, Cursed = 88888 };
    static constexpr double Tough = 1e6;

    static WarSoulSaveData& Used() { return RestoreGameService::Instance().WarSoulSaveData.Value(); }
    // Given by reference, so a test can also replace the balls.
    static std::vector<int>& Balls() { return MyHero().ShotBallAttack->CurHaveBall; }
    // Measures damage in units of the hero's attack, as the skill texts do. A monster that lost
    // 300 to a hero with an attack of 100 gives 3.
    static double Lost(Monster* monster) { return (monster->MaxHP() - monster->CurHP()) / MyHero().CurATK(); }
    static double HitOf(ElementType element) {
        return PropertityServices::CalculateDamage(MyHero().Propertity(), element, 100);
    }
    // Lets the buffs count down without a shot or a monster's turn. The soul in use is cleared
    // first, as it belongs to the round that ends.
    static void PassRounds(int rounds) {
        Souls().ClearCurUseWarSoulData();
        while (rounds-- > 0) BallBuffServices::Instance().CheckAllBuff();
    }

    void Choose() {
        Player->Tap("Panel_Battle/List_WarSoulSkills/0");
        Player->UntilShown("Panel_WarSoulSkill");
    }
    void TapCell(GridPoint cell) {
        // The cell is turned into a place on the board and then into a point on the screen, so the
        // tap goes through the real touch handling.
        Player->TapAt(UiKitHelper::ToScreenPos(MapServices::Instance().GetPosition(cell)));
    }
    void UseAt(GridPoint cell) {
        Choose();
        TapCell(cell);
        Player->UntilGone("Panel_WarSoulSkill");
    }
    void PlayRound() {
        Shoot(20);
        // Waiting for a state in the middle of the round makes sure that UntilAim does not find
        // the turn from which the shot was made.
        UntilFlow(FlowType::MonsterMove);
        ASSERT_TRUE(UntilAim());
    }
    void ExpectAsTold(int soul, const std::vector<int>& told);
};

/// `told` are the numbers in the skill's text.
void WarSoulSkillsTest::ExpectAsTold(int soul, const std::vector<int>& told) {
    ClearBoard();
    // The aimed monster may fall, so they are held as references that can be tested later.
    // `beside` stands diagonally next to it, `far` near the opposite corner.
    const Ref<Monster> aimed = Place(Slime, {3, 3}, Tough), beside = Place(Mushroom, {5, 5}, Tough),
                       far = Place(Slime, {11, 13}, Tough);
    Hero& hero = MyHero();
    // Noted before the skill is used. The checks at the end expect these very values again.
    const double life = hero.Propertity().HP().MaxVal, attack = hero.CurATK(), fire = HitOf(ElementType::Fire);
    const std::vector<int> balls = Balls() = {BallServices::NormalBallId, FireBall};
    // With a life of 1, whatever the skill heals can be read off directly.
    hero.SetCurHP(1);
    hero.SetTarget(aimed.Get());
    RestoreGameService::Instance().HeroSaveData.Value().SelectPos = {1, 3};
    // Forgets earlier uses, so that the same soul can act again within one battle.
    Used().ClearData();
    Await([](auto done) { Souls().UseWarSoulSkill(Souls().InBattleWarSoulData[0], [=](bool) { done(); }); });
    Player->Until("its visual", [] { return VFXServices::Instance().CheckVfxComplet(); });

    const double first = told.at(0);
    const auto shield = [&] { return hero.Propertity().GetBaseData(PropertityType::WarSoulShield).CurrentVal(); };
    switch (soul) {
    case Bramble:
        EXPECT_NEAR(Lost(aimed.Get()), first, 0.1);
        EXPECT_NEAR(Lost(beside.Get()), first, 0.1);
        EXPECT_EQ(Lost(far.Get()), 0);
        break;
    case Aurora:
        // The strength must outlast one change of round. Only the second one, after the switch,
        // ends it.
        PassRounds(1);
        for (const auto element : {ElementType::Fire, ElementType::Ice, ElementType::Thunder, ElementType::Laser})
            EXPECT_NEAR(HitOf(element) / fire, 1 + first / 100, 0.02);
        break;
    case Finn:
        // The arrow may finish its target. Then there is no loss to measure, and the hero has
        // gained a twentieth of his full life instead.
        if (aimed && aimed->IsActive) EXPECT_NEAR(Lost(aimed.Get()), first, 0.1);
        else EXPECT_NEAR(hero.CurHP(), 1 + life * 0.05, 1);
        EXPECT_EQ(Lost(beside.Get()), 0);
        break;
    case Mira:
        // The board was set up with one ball of each kind, so the told numbers come on top of 1.
        EXPECT_EQ(std::ranges::count(Balls(), BallServices::NormalBallId), 1 + first);
        EXPECT_EQ(std::ranges::count(Balls(), FireBall), 1 + told.at(1));
        break;
    case Twin:
        EXPECT_TRUE(hero.ShotBallAttack->IsShowShot);
        EXPECT_NEAR(hero.CurATK(), attack * (1 + first / 100), 1);
        hero.ShotBallAttack->ClearShoaDowShot();
        break;
    case Oro:
        // The jar acts after the monsters have moved, and no round is played here, so that moment
        // is triggered by hand.
        hero.MyBuffState().TriBuffEffect(EffectTriType::MonsterMoveAfter);
        Player->Until("the jar", [&] { return Lost(aimed.Get()) > 0; });
        EXPECT_NEAR(Lost(beside.Get()), first, 0.1);
        EXPECT_TRUE(beside->MyBuffState().DeBuffState.CheckSomeDeBuff(DeBuffType::Toxic));
        EXPECT_EQ(Lost(far.Get()), 0);
        break;
    case Dawn:
        // `far` loses only a share of its full life. `aimed` has the same life and loses the same
        // share, so the difference between the two is the direct hit. The mushroom is left alone,
        // unlike the two slimes.
        EXPECT_NEAR(far->CurHP(), Tough * (1 - told.at(1) / 100.0), 1);
        EXPECT_NEAR(Lost(aimed.Get()) - Lost(far.Get()), first, 0.1);
        EXPECT_EQ(Lost(beside.Get()), 0);
        break;
    case Tala: EXPECT_TRUE(hero.MyBuffState().HaveBuff(PetBoost)); break; // the next pet's attack takes it
    case Willow:
        EXPECT_NEAR(hero.CurHP(), 1 + life * first / 100, 1);
        EXPECT_NEAR(shield(), life * first / 100, 1);
        break;
    case Nyx:
        for (const Ref<Monster>& monster : {aimed, beside}) {
            EXPECT_NEAR(Lost(monster.Get()), first, 0.1);
            EXPECT_TRUE(monster->MyBuffState().HaveBuff(Cursed));
        }
        // Exactly one of the two is confined, whichever it is.
        EXPECT_NE(aimed->IsConfined(), beside->IsConfined());
        EXPECT_EQ(Lost(far.Get()), 0);
        break;
    default: ADD_FAILURE() << "a soul without a case";
    }

    // The jar stays for three rounds, the others end after one. Afterwards balls, attack, damage
    // and shield must be back where they were.
    PassRounds(soul == Oro ? 3 : 1);
    EXPECT_EQ(Balls(), balls);
    EXPECT_EQ(hero.CurATK(), attack);
    EXPECT_EQ(HitOf(ElementType::Fire), fire);
    EXPECT_EQ(shield(), 0);
    EXPECT_TRUE(hero.OwnerMonster.empty());
}

TEST_F(WarSoulSkillsTest, EveryRowDoesWhatItsTextSaysAndEnds) {
    for (const WarSpiritConfig* soul : ConfigService::GetAll<WarSpiritConfig>()) WakeAndPlace(soul->Id);
    StartBattle();
    std::size_t walked = 0;
    for (const WarSpiritConfig* soul : ConfigService::GetAll<WarSpiritConfig>()) {
        WakeAndPlace(soul->Id);
        // Stops at the first failure, since the next levels would likely repeat it.
        for (int level = 1; level <= std::ssize(soul->PetSkills) && !HasFailure(); ++level, ++walked) {
            SCOPED_TRACE(testing::Message() << soul->Id << " at level " << level);
            // The level is set in the battle's data directly, so the account need not raise the
            // soul for each step.
            Souls().InBattleWarSoulData = {{soul, {soul->Id, level}}};
            std::vector<int> told;
            for (const std::string& text : Souls().GetInBattleWarSoulSkillConfig(soul->Id)->DescValue)
                told.push_back(std::stoi(text));
            ExpectAsTold(soul->Id, told);
        }
    }
    // Shows that no row of the skill table was left out, for instance one that no soul refers to.
    EXPECT_EQ(walked, ConfigService::GetAll<WarSpiritSkillConfig>().size());
}

TEST_F(WarSoulSkillsTest, EachIsAimedByTouchAndTheRoundGoesOn) {
    // The souls are numbered without a gap, so counting from the first to the last reaches each of
    // them.
    for (int soul = Bramble; soul <= Nyx; ++soul) {
        SCOPED_TRACE(soul);
        WakeAndPlace(soul);
        StartBattle();
        ClearBoard();
        for (const GridPoint cell : {GridPoint{5, 9}, {7, 9}, {9, 13}}) Place(Slime, cell, 5000);
        Place(Mushroom, {3, 11}, 5000);
        const std::string name = "soul-" + std::to_string(soul);
        Choose();
        Player->Advance(0.1f);
        Picture(name + "-aim");
        // The jar needs an empty cell, while the others are aimed at the slime.
        TapCell(soul == Oro ? GridPoint{5, 3} : GridPoint{5, 9});
        Player->UntilGone("Panel_WarSoulSkill");
        Strip(name, 5, 0.13f);
        Player->Advance(1);
        Player->Tap("Panel_Battle/List_WarSoulSkills/0");
        EXPECT_FALSE(Player->Find("Panel_WarSoulSkill")) << "once a battle";
        Shoot(20);
        Player->Advance(0.5f);
        Picture(name + "-volley");
        if (soul == Twin) {
            // Each ball that was shot has two more beside it.
            EXPECT_EQ(BallServices::Instance().CurBattleBall.size(), 3u * MyHero().ShotBallAttack->CurShotCount);
        }
        UntilFlow(FlowType::MonsterMove);
        if (soul == Oro) Strip(name + "-jar", 8, 0.2f);
        ASSERT_TRUE(UntilAim());
        LeaveBattle();
        // The cell where the jar was put must be free again, also for the battles that follow.
        EXPECT_FALSE(MapServices::Instance().IsPosHasBeenOccupy({5, 3}));
    }
}

TEST_F(WarSoulSkillsTest, NothingIsUsedUpWithoutATargetOrAnAnswer) {
    for (const int soul : {Finn, Oro}) {
        WakeAndPlace(soul);
        StartBattle();
        ClearBoard();
        Place(Slime, {5, 9}, Tough);
        const GridPoint right = soul == Oro ? GridPoint{1, 3} : GridPoint{5, 9};
        Choose();
        // Each soul is first aimed at the kind of cell that suits the other one, then at a cell
        // above the top row.
        for (const GridPoint wrong : {soul == Oro ? GridPoint{5, 9} : GridPoint{1, 3}, {5, 15}}) TapCell(wrong);
        Player->TapAt({375, 1560});
        Player->Advance(1);
        EXPECT_TRUE(Used().UsedWarSoul.empty());

        const bool isFailure = soul == Oro; // otherwise a reply without the flag
        ExpectError(isFailure ? "useSpriteSKill" : "技能使用失败");
        // One soul meets a refusal with an error code, the other an answer with code 0 that still
        // does not grant the skill. Neither may count as a use.
        Server.Disturb({.What = Server::Fault::Refuse, .Request = "useSpriteSKill", .Code = isFailure ? 104 : 0});
        TapCell(right);
        Player->Advance(1);
        if (Player->Find("Panel_PopWindow")) PressOk();
        EXPECT_TRUE(Used().UsedWarSoul.empty());
        Player->Tap("Panel_WarSoulSkill/Btn_Close");

        Choose();
        // The second tap comes before the answer to the first and must not count as another use.
        TapCell(right), TapCell(right);
        Player->UntilGone("Panel_WarSoulSkill");
        EXPECT_EQ(Used().UsedWarSoulCount[soul], 1);
        // The effect that gives a used skill back is fetched by its number, 10000 plus its
        // function type, and triggered without a card.
        const auto giveBack = Effects::GetBuffEffect(10000 + static_cast<int>(EffectFuncType::RemoveUsedWarSoulSkill));
        giveBack->TriggerEffects(1, 0, 0);
        EXPECT_TRUE(Used().CanUse(soul));
        LeaveBattle();
    }
}

TEST_F(WarSoulSkillsTest, TheButtonLightsUpWhenTheVisualOfACardHasEnded) {
    constexpr int meteorEveryRound = 201306;
    WakeAndPlace(Finn);
    StartBattle();
    ClearBoard();
    Place(Slime, {5, 13}, Tough);
    MyHero().MyBuffState().AddBuff(meteorEveryRound, &MyHero());
    const auto isLit = [&] { return Player->Find("Panel_Battle/List_WarSoulSkills/0/Com_GameItemBase")->IsEnabled(); };
    Shoot(20);
    UntilFlow(FlowType::MonsterMove);
    UntilFlow(FlowType::PlayerReadyAttack);
    // This and the same check below make sure that the visual really outlasts the start of the
    // turn. Otherwise the test would pass without trying anything.
    ASSERT_FALSE(VFXServices::Instance().CheckVfxComplet());
    Player->Until("his turn", [] { return !MyHero().IsNotInIdle() && MyHero().IsReady; });
    Player->Advance(0.1f);
    ASSERT_FALSE(VFXServices::Instance().CheckVfxComplet());
    EXPECT_FALSE(isLit());
    Player->Until("the visual", [] { return VFXServices::Instance().CheckVfxComplet(); });
    Player->Advance(0.1f);
    EXPECT_TRUE(isLit());
}

TEST_F(WarSoulSkillsTest, TheArrowFinishesAsOftenAsItSays) {
    constexpr int arrows = 300, finishingHit = 941101;
    WakeAndPlace(Finn);
    StartBattle();
    Souls().CurUseSkillWarSoul = Souls().InBattleWarSoulData.at(0);
    const double chance = std::stoi(Souls().GetCurUseSkillWarSoulSkillConfig()->DescValue.at(1)) / 100.0;
    ClearBoard();
    Ref<Monster> aimed;
    int finished = 0;
    for (int i = 0; i < arrows; ++i) {
        if (!aimed || !aimed->IsActive) {
            ClearBoard();
            // With a life of 1e9, the ordinary damage of 300 arrows does not fell it, so a fall
            // means that the arrow finished it.
            aimed = Place(Slime, {5, 9}, 1000 * Tough);
        }
        aimed->MyBuffState().AddBuff(finishingHit, &MyHero());
        finished += !aimed || !aimed->IsActive;
    }
    // Allows four standard deviations of a binomial count. With a chance of 0.2 that would be 60
    // finished, give or take about 28.
    EXPECT_NEAR(finished, arrows * chance, 4 * std::sqrt(arrows * chance * (1 - chance)));
}

TEST_F(WarSoulSkillsTest, TheShieldStillStandsWhenTheMonstersAttack) {
    constexpr Vec2 prompt{375, 1548}; // "Tap to use it" can be tapped, too
    WakeAndPlace(Willow);
    StartBattle();
    Choose();
    Player->TapAt(prompt);
    Player->UntilGone("Panel_WarSoulSkill");
    Shoot(20);
    UntilFlow(FlowType::MonsterMove);
    EXPECT_GT(MyHero().Propertity().GetBaseData(PropertityType::WarSoulShield).CurrentVal(), 0);
}

TEST_F(WarSoulSkillsTest, ThornsSpreadFromAMonsterThatFalls) {
    WakeAndPlace(Bramble);
    StartBattle();
    ClearBoard();
    // One point of life, so the first hit fells it and the thorns have to go on from a dead
    // monster.
    Place(Slime, {5, 9}, 1);
    Monster* beside = Place(Slime, {7, 9}, Tough);
    UseAt({5, 9});
    EXPECT_GT(Lost(beside), 0);
}

TEST_F(WarSoulSkillsTest, EachKillOfTheSpearGivesOneBall) {
    WakeAndPlace(Dawn);
    StartBattle();
    ClearBoard();
    Place(Slime, {5, 9}, 10);
    // Two of the three slimes have 10 life left and fall. The third keeps its 1000 and stands, so
    // two balls are gained and not three.
    Place(Slime, {1, 9}, 1000)->SetCurHP(10);
    Place(Slime, {9, 9}, 1000);
    const std::size_t balls = Balls().size();
    UseAt({5, 9});
    Player->Advance(2);
    EXPECT_EQ(Balls().size(), balls + 2);
}

TEST_F(WarSoulSkillsTest, ARoundThatBeginsAnewGivesItsSkillBack) {
    WakeAndPlace(Willow);
    StartBattle();
    UseAt({1, 3});
    EXPECT_FALSE(Used().CanUse(Willow));
    // The round in which the soul was used had not ended, so the battle goes back to its
    // beginning, with the shield gone and the skill ready again.
    RestartAndResume();
    EXPECT_EQ(MyHero().Propertity().GetBaseData(PropertityType::WarSoulShield).CurrentVal(), 0);
    UseAt({1, 3});
    EXPECT_GT(MyHero().Propertity().GetBaseData(PropertityType::WarSoulShield).CurrentVal(), 0);
}

TEST_F(WarSoulSkillsTest, AResumedBattleKeepsWhatWasUsedAndWhatLasts) {
    for (const int soul : {Aurora, Mira, Twin, Oro, Tala, Willow}) {
        SCOPED_TRACE(soul);
        WakeAndPlace(soul);
        StartBattle();
        ClearBoard();
        Place(Slime, {5, 11}, Tough);
        UseAt({1, 3});
        // A whole round is played after the use, so the use now belongs to the saved battle and
        // must survive the restart.
        PlayRound();
        const auto state = [] {
            // The tuple copies the balls, so `before` does not change with the hero after the
            // restart.
            return std::tuple(Balls(), MyHero().CurATK(), HitOf(ElementType::Fire), MyHero().OwnerMonster.size());
        };
        const auto before = state();
        RestartAndResume();
        EXPECT_FALSE(Used().CanUse(soul));
        EXPECT_EQ(state(), before);
        EXPECT_EQ(MyHero().MyBuffState().HaveBuff(PetBoost), soul == Tala);
        // The jar has spent one of its three rounds. It still poisons in the second and is gone
        // after the third.
        if (soul == Oro) {
            ClearBoard();
            Monster* near = Place(Slime, {3, 7}, Tough);
            PlayRound();
            EXPECT_TRUE(near->MyBuffState().DeBuffState.CheckSomeDeBuff(DeBuffType::Toxic));
            PlayRound();
            EXPECT_TRUE(MyHero().OwnerMonster.empty());
        }
        LeaveBattle();
    }
}

} // namespace
} // namespace Morvell
