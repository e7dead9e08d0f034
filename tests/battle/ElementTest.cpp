// Element effects in a real battle: whom their shapes find, when their visuals hit, and what is left of them.

#include "game/app/Define.h"
#include "game/app/root/BattleRoads.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/board/CellObjService.h"
#include "game/battle/board/CellObject.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/elements/ElementEffectServices.h"
#include "game/battle/elements/Finders.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ParticleService.h"
#include "tests/battle/BattleFixture.h"

#include <set>

namespace Morvell {

// Fires rows of element effects on a board with known units and checks whom they find, when the
// hits land and what stays on the scene. SetUp fixes the hero's attack at 100, so losses can be
// counted in whole hits. LayBoard places units named by letters; Unit and Names translate between
// the letters and the battle's objects. Most damage arrives while visuals are playing, so a test
// fires, lets time run with UntilOver and only then reads the final losses.
class ElementTest : public BattleTest {
protected:
    static constexpr int Slime = 100, Ogre = 201;
    // The health is ten thousand attacks, so ordinary hits kill nobody and the losses stay on the
    // board to be counted.
    static constexpr double Hp = 1e6, Attack = 100;
    static constexpr int Burn = 1103;

    void SetUp() override {
        BattleTest::SetUp();
        StartBattle();
        PropertityData& hero = MyHero().Propertity();
        hero.ATK().SetNewValue(Attack, true);
        // Must follow the new base value, so that the attack used in battle is computed from it
        // and one hit is worth 100.
        hero.ReCalMulValues(PropertityType::ATK);
        hero.GetBaseData(PropertityType::Crit).Normalized();
    }
    /// The boss B, the pick-up p, and slimes; `a` has the least health, and `h` is the hero's target.
    void LayBoard() {
        static constexpr const char* rows[] = {"a...BB", //
                                               ".b..BB", //
                                               "..c.d.", //
                                               ".ehf..", //
                                               ".pg...", //
                                               "i...j.", //
                                               "..k..l"};
        ClearBoard();
        // Letters are placed only if they are not yet known, so a second LayBoard in the same test
        // would place nothing without this.
        Units.clear();
        for (int row = 0; row < 7; ++row) {
            for (int column = 0; column < 6; ++column) {
                const char name = rows[row][column];
                // Cells lie two grid steps apart and the top text row is the highest: `a` gets {1,
                // 13} and `h`, in row 3 and column 2, gets {5, 7}.
                const GridPoint pos{column * 2 + 1, 13 - row * 2};
                if (name == '.' || Units.contains(name)) continue;
                // The boss covers four cells and is placed at their centre. Its first letter, at
                // {9, 13}, gives {10, 12}; the other three are skipped because B is then known.
                if (name == 'B') Units[name] = Place(Ogre, pos + GridPoint{1, -1}, Hp);
                else if (name != 'p') Units[name] = Place(Slime, pos, name == 'a' ? Hp / 2 : Hp);
                else Units[name] = CellObjService::Instance().GetCellObject(CellObjType::BallAddOne, pos, true, 1);
            }
        }
        MyHero().SetTarget(Unit('h'));
    }
    Monster* Unit(char name) { return Units.at(name).As<Monster>().Get(); }
    // Keeps the order of the finds and repeats a unit that was found twice. Units that are not in
    // the map, such as the hero, add no letter, which is why the shape Self yields an empty
    // string.
    std::string Names(const std::vector<CellBase*>& found) {
        std::string names;
        for (const CellBase* unit : found)
            for (const auto& [name, known] : Units)
                if (known == unit) names += name;
        return names;
    }
    /// How many of the hero's attacks all monsters have lost.
    static double Losses() {
        double sum = 0;
        for (Monster* monster : MonsterServices::Instance().CurMonsters) sum += monster->MaxHP() - monster->CurHP();
        return sum / Attack;
    }
    // Counts monsters that carry the buff, not how often it was put on them.
    static int Burning() {
        return int(std::ranges::count_if(MonsterServices::Instance().CurMonsters,
                                         [](Monster* monster) { return monster->MyBuffState().HaveBuff(Burn); }));
    }
    // The effect object is gone as soon as this returns, so hits that come later must not depend
    // on it.
    static void Fire(const ElementEffectConfig& row) { ElementEffectBase(row, &MyHero()).TriggerEffect(); }
    static ElementEffectConfig Row(EffectFindType shape, ElementVFXType visual = {}, int vfxId = 0) {
        ElementEffectConfig row;
        // 42 is more than the board can hold, so the limit on targets has no influence unless a
        // test lowers it.
        row.Id = 1, row.FindType = shape, row.Targets = 42, row.ATKMul = 1, row.ElementVFXType = visual,
        row.VFXId = vfxId;
        return row;
    }
    void UntilOver() {
        Player->Until("the end of the visuals", [] { return VFXServices::Instance().CheckVfxComplet(); }, 5);
    }
    static int ShownEffects() { return Define::Effect()->ChildCount(); }

    std::map<char, Ref<CellBase>> Units;
};

TEST_F(ElementTest, EachShapeFindsItsOwn) {
    using enum EffectFindType;
    LayBoard();
    // The hero is moved below `k`, which shares its column with `h`. Shapes that start from him or
    // from his target thus have a known answer: `kghc` is that column from the bottom up.
    MyHero().SetPos({Unit('k')->Position().x, MyHero().Position().y, 0});
    // Where chance has a say: all that it may find.
    const std::map<EffectFindType, std::set<std::string>> shapes{
        {Self, {""}},
        {Once, {"h"}},
        {NinePalace, {"cefgp"}},
        {Vertical, {"kghc"}},
        {Horzontal, {"ehf"}},
        {TriVerFourHor, {"iaebkghcfjdBl"}},
        {LastHpCurOut, {"a"}},
        {EffectFindType::Random, {"B", "a", "b", "c", "d", "e", "f", "g", "h", "i", "j", "k", "l"}},
        {Cross, {"kghcef"}},
        {ThickNinePalace, {"eghcf"}},
        {AllMonsters, {"Babcdefghijkl"}},
        {Clostes, {"k"}},
        {ClostesNinePalace, {""}},
        {GetFrozenRoundMonster, {"bcehfpgk"}},
        {TriplexRowMonsters, {"klijg"}},
        {ThickSixteenPalace, {"ebghcfdB"}},
        {AllCellObj, {"Babcdefghijklp"}},
        {RowMonsters, {"k", "l"}},
        {DoubleRowMonsters, {"i", "j", "k", "l"}},
        {FindHaveMonsterFrozen, {"ia", "eb", "kghc", "f", "jdB", "lB"}},
        {FindRandomHorzontal, {"aB", "bB", "cd", "ehf", "g", "ij", "kl"}},
        {Intersection, {"lijphB"}},
        {FindAllMonsterOutBoss, {"abcdefghijkl"}},
        {VerticalLastTaregt, {"i", "e", "k", "f", "j", "l"}},
        {Square, {"cfh"}},
        {VerticalSort, {"chgk"}},
        {RandomVertical, {"kl"}},
        {FindRichShapeMonster, {"klijpgehfcB"}},
        {FindThreeRowRandomMonsters, {"g", "i", "j", "k", "l"}},
        {FindTop3x3TotalMonters, {"abcdB"}},
        {FindTop3x3LeftMonters, {"abc"}},
        {FindTop3x3RightMonters, {"dB"}},
        {ThickNinePalaceFirstBoss, {"hcfdB"}},
    };
    // A map drops a repeated key without a word, so the count shows if a shape was entered twice.
    ASSERT_EQ(shapes.size(), 33u);
    for (const auto& [shape, expected] : shapes) {
        std::set<std::string> seen;
        // Random shapes need enough tries to show all their results. If 13 results are equally
        // likely, 200 tries miss one of them in fewer than two of a million runs.
        for (int i = 0; i < 200; ++i) {
            std::string names = Names(FindTargets(shape, Unit('h')).Targets);
            // Capitals sort before small letters, which is why the expected strings begin with B.
            // All other shapes are compared in the order in which they were found.
            if (shape == NinePalace || shape == AllMonsters || shape == AllCellObj || shape == FindAllMonsterOutBoss)
                std::ranges::sort(names); // their order is that of the battle's lists
            seen.insert(names);
        }
        // Comparing the sets works both ways: a result that never came up fails as well as one
        // that was not allowed.
        EXPECT_EQ(seen, expected) << "shape " << int(shape);
    }
    ClearBoard();
    // The target is null because `h` has left with the board.
    for (const auto& shape : shapes) EXPECT_TRUE(FindTargets(shape.first, nullptr).Targets.empty()) << int(shape.first);
}

TEST_F(ElementTest, ARowSaysHowManyAreHitAndHow) {
    LayBoard();
    ElementEffectConfig row = Row(EffectFindType::AllMonsters);
    // With one target and SetTarget at 1 the hit goes to the hero's own target instead of to the
    // first monster found.
    row.Targets = 1, row.SetTarget = 1;
    Fire(row);
    EXPECT_EQ(Unit('h')->CurHP(), Hp - Attack);
    // Only the first addition for a row counts: 1 + 2 = 3 targets are hit by the next shot. If the
    // 9 counted too, 12 of the 13 monsters would lose health.
    ElementEffectServices::Instance().AddTargetAddition(row.Id, 2);
    ElementEffectServices::Instance().AddTargetAddition(row.Id, 9);
    Fire(row);
    EXPECT_EQ(Losses(), 1 + 3);

    row = Row(EffectFindType::AllCellObj);
    // A multiplier of 0 still puts the buff on all 13 monsters but adds no loss.
    row.ATKMul = 0, row.Infliction = {Burn};
    Fire(row);
    EXPECT_EQ(Burning(), 13);
    EXPECT_EQ(Losses(), 4);
    // A negative multiplier also hurts, here by 2 attacks for each of the 13 monsters, but it
    // leaves the pick-up alone. Only the positive one further down collects it.
    row.ATKMul = -2, row.Infliction = {};
    Fire(row);
    EXPECT_EQ(Losses(), 4 + 26);
    EXPECT_EQ(BattleServices::Instance().AddBallCount, 0);
    row.ATKMul = 2;
    Fire(row);
    EXPECT_EQ(BattleServices::Instance().AddBallCount, 1);

    row.EffectUp = 5001;
    // The stronger row is chosen when the effect is built, so looking at Config is enough and
    // nothing needs to be fired. It applies only once the hero has mastered the row's element.
    EXPECT_EQ(ElementEffectBase(row, &MyHero()).Config->Id, row.Id);
    MyHero().ShotBallAttack->SetElementMaster(row.ElementType);
    EXPECT_EQ(ElementEffectBase(row, &MyHero()).Config->Id, 5001);
    EXPECT_FALSE(ElementEffectServices::Instance().GetElementEffects(-1, &MyHero()));
}

TEST_F(ElementTest, EachVisualHitsAtItsMoment) {
    using enum ElementVFXType;
    struct Case {
        ElementVFXType Visual;
        int VfxId;
        double AtOnce, InAll; ///< hits on the four of the column
        int Burning;
    };
    // The four targets are three slimes and the boss. The two Connect kinds hit all four at once
    // and again for both repeats: 4 + 2 * 4 = 12. The others total at most 4 in spite of the same
    // RepeatCount. The war soul kinds bring the buff without damage, and Down with visual 0 does
    // nothing at all.
    for (const Case& one : {Case{Normal, 40, 0, 4, 4}, {Connect, 60, 4, 12, 4}, {ConnectSelf, 60, 4, 12, 4},
                            {Down, 63, 0, 4, 4}, {SoulToSoar, 63, 0, 4, 4}, {PlayComplete, 72, 0, 4, 4},
                            {Up, 78, 4, 4, 4}, {PetMoveUp, 74, 4, 4, 4}, {MoveToTarget, 75, 0, 4, 4},
                            {MoveToTargetBottom, 75, 0, 4, 4}, {DogRoar, 80, 0, 4, 4}, {MonkeyFire, 73, 0, 4, 4},
                            {WarSoulSpear, 74, 0, 0, 4}, {WarSoulArrow, 79, 0, 0, 4}, {Down, 0, 0, 0, 0}}) {
        SCOPED_TRACE(int(one.Visual));
        ClearBoard();
        // The last slime placed, at y = 7, remains the hero's target.
        for (const int y : {1, 5, 7}) MyHero().SetTarget(Place(Slime, {5, y}, Hp));
        // Centred at x = 6, the boss reaches into the column at x = 5 and is found with the
        // slimes.
        Place(Ogre, {6, 12}, Hp);
        ElementEffectConfig row = Row(EffectFindType::Vertical, one.Visual, one.VfxId);
        row.Infliction = {Burn}, row.Delay = 0.3f, row.RepeatCount = 2;
        Fire(row);
        // Read before time has moved on, so this counts only what hits without waiting for a
        // visual.
        EXPECT_EQ(Losses(), one.AtOnce);
        UntilOver();
        EXPECT_EQ(Losses(), one.InAll);
        EXPECT_EQ(Burning(), one.Burning);
    }
}

TEST_F(ElementTest, IcePaysBackAndRaysSweep) {
    LayBoard();
    // Each attacker is listed with the damage that it did: 3, 5 and 7 attacks of the hero.
    MyHero().BeDamage = {{Unit('a'), 300}, {Unit('l'), 500}, {Unit('b'), 700}};
    Fire(*ConfigService::TryGet<ElementEffectConfig>(5135));
    Player->Advance(0.1f);
    // `b` disappears while its answer is still on the way, and another slime takes its cell.
    Unit('b')->ForceRecycle();
    Monster* successor = Place(Slime, {3, 11}, Hp);
    UntilOver();
    // Only the 3 of `a` and the 5 of `l` arrive. The 7 meant for `b` must not land on its
    // successor.
    EXPECT_EQ(Losses(), 8);
    EXPECT_EQ(successor->CurHP(), Hp);

    Fire(*ConfigService::TryGet<ElementEffectConfig>(5134));
    Player->Advance(1);
    // Of the five monsters that these three rows held, `k`, `i` and `g` are already gone while the
    // sweep goes on. At its end 8 of 13 are left.
    EXPECT_EQ(Names(FindTargets(EffectFindType::TriplexRowMonsters, nullptr).Targets), "lj");
    UntilOver();
    EXPECT_EQ(MonsterServices::Instance().CurMonsters.size(), 8u);
}

// On a full board, on an empty one, and when the battle is left under it.
TEST_F(ElementTest, EveryRowEndsAndLeavesNothing) {
    ExpectError("没有找到战魂Config"); // the rows of war souls are fired without one
    // All rows are fired with no time in between, so their visuals overlap.
    const auto fireAll = [] {
        for (const auto* row : ConfigService::GetAll<ElementEffectConfig>()) Fire(*row);
    };
    LayBoard();
    fireAll();
    UntilOver();
    EXPECT_GT(Losses(), 0);
    ClearBoard();
    fireAll();
    UntilOver();
    // Gives effects that the end of the visuals does not wait for time to leave the scene.
    Player->Advance(2);
    EXPECT_EQ(ShownEffects(), std::ssize(BallBuffServices::Instance().SceneBuffs())) << "only fires on the floor stay";

    UntilAim();
    LayBoard();
    fireAll();
    // The battle is left with everything still in flight; there is deliberately no UntilOver
    // before it.
    LeaveBattle();
    EXPECT_TRUE(VFXServices::Instance().CheckVfxComplet());
    EXPECT_EQ(ShownEffects(), 0);
}

TEST_F(ElementTest, HeldEffectsStayAndAllOthersEnd) {
    ClearBoard();
    // Two groups by lifetime: held ones stay until somebody takes them back, passing ones must end
    // by themselves. The tables add more ids to both below.
    std::set<int> held{7000, 500205, 80002}, passing{80006, 500133, 20000, 20001, 20002, 20003};
    for (const auto* buff : ConfigService::GetAll<BuffConfig>()) {
        held.insert(buff->AddVFXId);
        passing.insert(buff->CompleteVFXId);
        // The column may be negative, so its absolute value is looked up.
        const auto* shown = ConfigService::TryGet<EffectVFXConfig>(std::abs(buff->TriVFXId));
        if (shown && shown->PosType != PosType::SelfVfxPos) passing.insert(shown->Id);
    }
    for (const auto* ball : ConfigService::GetAll<BallConfig>()) passing.insert(ball->VFXID);
    for (const auto* row : ConfigService::GetAll<ElementEffectConfig>()) {
        passing.insert(row->CompleteVFXId);
        if (row->ElementVFXType == ElementVFXType::Normal) passing.insert(row->VFXId);
    }
    // A reference turns empty when its effect ends, which is what the last two loops test.
    std::map<int, Ref<CustomEffect>> shown;
    for (const auto* row : ConfigService::GetAll<EffectVFXConfig>())
        EXPECT_TRUE(shown[row->Id] = VFXServices::Instance().PlayVFX(*row)) << row->Id;
    Player->Advance(3);
    // 0 stands for no effect. Looking up an id that was never shown creates an empty entry, so a
    // held id without a row fails here, while a passing one goes unnoticed below.
    for (const int id : held) EXPECT_TRUE(id == 0 || shown[id]) << id << " is held, but ends";
    for (const int id : passing) EXPECT_FALSE(shown[id]) << id << " is never taken back, and loops";
}

TEST_F(ElementTest, APooledEffectComesBackAsItWasMade) {
    ParticleService& particles = ParticleService::Instance();
    Ref<CustomEffect> effect = particles.ShowParticle("SkillBox", AssetsBundles::MonsterEffects);
    // Kept to recognise the object when the pool hands it out again; the effect's own reference
    // turns empty at its end.
    const Ref<SceneObject> object = effect->GObj();
    int ends = 0;
    effect->SetParent(MyHero().GObj);
    effect->SetScale({2, 3, 0});
    effect->SetLayerOrder(1, 77);
    effect->SetComplete([&] { ++ends; });
    Player->Until("its end", [&] { return !effect; });
    EXPECT_EQ(ends, 1);

    effect = particles.ShowParticle("SkillBox", AssetsBundles::MonsterEffects);
    // The checks on scale and order mean something only if this is the very object that was
    // changed before.
    ASSERT_EQ(effect->GObj(), object);
    EXPECT_EQ(object->LocalScale(), Vec3(1));
    EXPECT_EQ(object->GetInChildren<ParticleSystem>()->Order, 0);
    // The remaining time is bracketed: still there after 1.9, gone after 2.1.
    effect->StartDelayRecycle(2);
    Player->Advance(1.9f);
    EXPECT_TRUE(effect);
    Player->Advance(0.2f);
    EXPECT_FALSE(effect);
}

TEST_F(ElementTest, EffectsWaitForTheEndOfThePause) {
    const auto show = [] { return MonsterServices::Instance().PlayEffect("SkillBox", Vec3(0)); };
    const Ref<CustomEffect> before = show();
    // The first effect is already running when the pause begins; the second is started during it.
    // Both have to outlast the pause and then end.
    Player->Advance(0.1f);
    BattleRoads::GamePause();
    const Ref<CustomEffect> meanwhile = show();
    Player->Advance(3);
    EXPECT_TRUE(before && meanwhile);
    BattleRoads::GameResume();
    Player->Advance(3);
    EXPECT_FALSE(before || meanwhile);
}

TEST_F(ElementTest, MarksOnTheHeroOrInTheRowStrengthenAnEffect) {
    constexpr int petChain = 3008, longerChain = 500613, iceRebound = 5135, volleyForEachIceBall = 5008321,
                  iceBall = 1002, climbingFire = 5106, leavesFire = 500433;
    LayBoard();
    const ElementEffectConfig& chain = *ConfigService::Get<ElementEffectConfig>(petChain);
    MyHero().MyBuffState().AddBuff(longerChain, &MyHero());
    Fire(chain);
    UntilOver();
    // The buff lengthens the chain by one target, so the loss is one hit more than the row alone
    // would make.
    EXPECT_EQ(Losses(), (chain.Targets + 1) * chain.ATKMul);

    // A fresh board brings the losses back to 0 before the next measurement.
    LayBoard();
    MyHero().MyBuffState().AddBuff(volleyForEachIceBall, &MyHero());
    MyHero().ShotBallAttack->CurHaveBall.push_back(iceBall);
    // `a` did damage worth one attack, which comes back as one hit. The buff adds another for the
    // single ice ball in the volley, so 2 are expected.
    MyHero().BeDamage = {{Unit('a'), Attack}};
    Fire(*ConfigService::Get<ElementEffectConfig>(iceRebound));
    UntilOver();
    EXPECT_EQ(Losses(), 2);

    // A copy, because the row from the tables is shared and must not be given another buff.
    ElementEffectConfig fire = *ConfigService::Get<ElementEffectConfig>(climbingFire);
    fire.Infliction = {leavesFire};
    Fire(fire);
    UntilOver();
    // The column of `h` has seven cells, of which `c`, `h`, `g` and `k` take four.
    EXPECT_EQ(BallBuffServices::Instance().SceneBuffs().size(), 3u) << "on the free cells of the column";
}

TEST_F(ElementTest, AnEffectThatIsMissingIsAnError) {
    ExpectError("NoSuchEffect");
    EXPECT_FALSE(MonsterServices::Instance().PlayEffect("NoSuchEffect", Vec3(0)));
    ExpectError("987654");
    EXPECT_FALSE(VFXServices::Instance().PlayVFX(987654, Vec3(0)));
    EXPECT_FALSE(VFXServices::Instance().PlayVFX(0, Vec3(0))) << "0 is no effect, and no error";
}

} // namespace Morvell
