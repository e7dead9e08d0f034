// The mage in a real battle: what he brings into it, his volley, what hurts him, and the texts over everybody.

#include "tests/battle/BattleFixture.h"

#include "engine/draw/Puppet.h"
#include "game/app/settings/GameSettings.h"
#include "game/battle/attributes/PropertitySources.h"
#include "game/battle/balls/BallBase.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/bars/DamageUI.h"
#include "game/battle/bars/DgeUiService.h"
#include "game/battle/bars/HpSlider.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroEquipServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetData.h"

namespace Morvell {
namespace {

// Plays the hero through real battles and checks his attributes, his volley, the blows that he
// takes, his revivals and the texts floating over the fighters. What the player owns is changed
// outside a battle or marked through SetChangeLabel, and is then compared with sums worked out by
// hand. Helpers put on equipment, take away the floating texts and let the hero fall during the
// monsters' attack. Tests with exact numbers first clear the board, so that other monsters do not
// interfere.
class HeroTest : public BattleTest {
protected:
    static constexpr int Slime = 100, SpiderQueen = 114;

    static void Wear(int equipId, int level, int quality) {
        // The same number serves as both leading ids of the piece, so one call is enough to add it
        // and to put it on by that id.
        const Equip piece(std::make_shared<EquipSaveData>(equipId, equipId, level, quality));
        Morvell::Player().AddEquip(piece.SaveData);
        Morvell::Player().Equipment(piece.Config->Part, equipId);
        // The equipment has to be refreshed before the label is set, as the label makes the
        // attributes take in what the service then holds.
        EquipServices::Instance().RefreshEquipData();
        PropertityServices::Instance().SetChangeLabel(AddProType::Equip);
    }

    /// What floats now, the oldest first; it is taken away.
    static std::string TakeTexts() {
        std::string texts;
        for (const auto& one : DgeUiService::Instance().Showing())
            texts += (texts.empty() ? "" : " ") + one.Text->Text();
        DgeUiService::Instance().Clear();
        return texts;
    }

    static const std::string& Clip() { return MyHero().GObj->GetInChildren<Puppet>()->CurrentClip(); }

    /// Takes his last health while the monsters attack, and waits until he has fallen.
    void Fall() {
        Shoot(80);
        UntilFlow(FlowType::MonsterAttack);
        // The blow equals his present health and has no attacker. It is dealt during the monsters'
        // turn, since that is when the flow looks at his death.
        MyHero().Hurt(MyHero().CurHP(), ElementType::None, nullptr);
        Player->Until("his fall", [] { return MyHero().CurState == BattleState::Dead; });
    }
};

TEST_F(HeroTest, BringsAllThatThePlayerOwnsIntoTheBattle) {
    LogIn();
    PropertityServices& attributes = PropertityServices::Instance();
    // Taken before talents and gear are added, as the start of the sum worked out below.
    const double bare = attributes.MyHeroBaseData().ATK().CurrentVal();

    // Talents up to one that makes gear better; a staff of ember whose first power is 2 % attack.
    Morvell::Player().NormalTalentIndex = 2;
    Morvell::Player().HighTalentIndex = 1006;
    attributes.SetChangeLabel(AddProType::Talent);
    Wear(5013, 30, 1);
    Wear(5022, 1, 0);
    Wear(5029, 1, 0);
    const BasePropertity& talents = *attributes.GetBasePropertity(AddProType::Talent, true);
    const BasePropertity& gear = *attributes.GetBasePropertity(AddProType::Equip, true);
    EXPECT_EQ(talents.TryGetAddition(AttrId::Atk), ConfigService::Get<TalentConfig>(2)->AdditionValue);
    const int staff = EquipServices::Instance().GetMyEquipeds().at(0)->PropertityValue.Value;
    // The per cents for better gear are cut to whole numbers, and on a small value they could
    // vanish in the rounding.
    ASSERT_GT(staff, 50);
    const float better = 1 + static_cast<float>(talents.TryGetAddition(-11000)) / 100;
    // Cut off and not rounded, in float: a bonus of 5 per cent on 101 would give 106.05 and count
    // as 106.
    const int betterStaff = static_cast<int>(better * static_cast<float>(staff));
    const double flat = bare + talents.TryGetAddition(AttrId::Atk) + betterStaff;
    // The per cents of talents and gear are added before they multiply: 5 and 2 would make 107 per
    // cent, not 1.05 * 1.02.
    const double attack = flat * (100 + talents.TryGetAddition(-10200) + gear.TryGetAddition(-10200)) / 100;
    EXPECT_NEAR(attributes.MyHeroBaseData().ATK().CurrentVal(), attack, 1e-4);

    // What was counted is not counted again.
    for (int learned : {1, 2}) {
        // Index 1 lies below what was already counted and index 2 returns to it; neither may
        // change the attack.
        Morvell::Player().NormalTalentIndex = learned;
        attributes.SetChangeLabel(AddProType::Talent);
        EXPECT_NEAR(attributes.MyHeroBaseData().ATK().CurrentVal(), attack, 1e-4);
    }

    Morvell::Player().HighTalentIndex = 1000; // no turntable before the battle
    StartBattle();
    Picture("hero-dressed");
    EXPECT_NEAR(MyHero().CurATK(), attack, 1e-4);
    EXPECT_EQ(MyHero().HeroEquipData->HeroEquipDatas.at(EquipPart::Cap), 5022);
    EXPECT_TRUE(MyHero().GObj->FindDeep("ember")) << "the glow of his staff";

    // A change during the battle leaves alone what the battle has done to him; the next battle has none of that.
    MyHero().SetCurHP(7);
    PropertityServices::AddData(MyHero().Propertity(), AttrId::Atk, 1000, true);
    attributes.SetChangeLabel(AddProType::EquipSuit);
    EXPECT_NEAR(attributes.MyHeroBaseData().ATK().CurrentVal(), attack, 1e-4);
    EXPECT_EQ(MyHero().CurHP(), 7);
    // The battle's record includes the 1000 gained in it, while the base attack checked above does
    // not.
    EXPECT_NEAR(BattleServices::Instance().OnBattleData.MaxRoleATK, attack + 1000, 1e-4);
    // A reference, not a plain pointer: it shows that the next battle uses the same model again,
    // and later turns empty when the skin replaces it.
    const Ref<SceneObject> model = MyHero().GObj;
    LeaveBattle();
    StartBattle();
    EXPECT_EQ(MyHero().GObj, model);
    EXPECT_NEAR(MyHero().CurATK(), attack, 1e-4);
    EXPECT_EQ(MyHero().CurHP(), MyHero().Propertity().HP().MaxVal);

    // A skin is another model, which shows no gear and adds its own per cents.
    LeaveBattle();
    // Set between two battles, because the model is chosen when a battle starts.
    Morvell::Player().CurUseHeroId = 1001;
    StartBattle();
    Picture("hero-skin");
    EXPECT_FALSE(model);
    const int ofSkin = ConfigService::Get<SkinConfig>(74001)->AdditionValue.at(0);
    // The skin's per cents apply to the flat sum and join the others, so they do not multiply the
    // finished attack.
    EXPECT_NEAR(MyHero().CurATK(), attack + flat * ofSkin / 100, 1e-4);

    PetPropertityData pets;
    const auto pet = std::make_shared<PetData>(PetSaveData(1, 50001, 10, 0));
    // An empty place must be skipped, and the same pet in two places counts twice.
    pets.ChangePetsData({pet, nullptr, pet});
    EXPECT_GT(pet->CurrentAttrs.at(PropertityType::ATK).second, 9);
    EXPECT_EQ(pets.TryGetCurAttrValue(PropertityType::ATK), 2 * pet->CurrentAttrs.at(PropertityType::ATK).second);
}

TEST_F(HeroTest, TalentsThatBetterHisGearLeaveItsChanceToDodge) {
    LogIn();
    constexpr int talentThatBettersGear = 121, moonRobe = 5041, bestQuality = 9, perMille = 50;
    // The talent is active before both measurements, so the difference between them is due to the
    // robe alone.
    Morvell::Player().NormalTalentIndex = talentThatBettersGear;
    PropertityServices::Instance().SetChangeLabel(AddProType::Talent);
    // Reads the value from a whole battle of its own, since what is worn goes into the hero's
    // attributes when a battle starts.
    const auto dodge = [this] {
        StartBattle();
        const double chance = MyHero().Propertity().GetBaseData(PropertityType::Dodge).BaseVal;
        LeaveBattle();
        return chance;
    };
    const double bare = dodge();
    Wear(moonRobe, 1, bestQuality);
    // The robe adds exactly its 50; if the talent also raised this share, the difference would be
    // larger.
    EXPECT_EQ(dodge(), bare + perMille);
}

// Per cents are folded into the bases when a battle begins: those of an attribute without a base would be lost.
TEST_F(HeroTest, TalentsOfHealingHeal) {
    LogIn();
    const TalentConfig* healing = nullptr;
    // Takes the first talent that adds to healing, so the test does not depend on a fixed id.
    for (const TalentConfig* row : ConfigService::GetAll<TalentConfig>())
        if (!healing && PropertityServices::GetAdditionType(row->AdditionType).Type == PropertityType::CureAdd)
            healing = row;
    ASSERT_TRUE(healing);
    StartBattle();
    Morvell::Player().NormalTalentIndex = healing->Id;
    PropertityServices::Instance().SetChangeLabel(AddProType::Talent);
    // Repeats the preparation that normally runs when a battle begins, now with the talent in
    // place.
    MyHero().ResetData();
    // The bonus is added to the 10 as a plain amount, and the result is what Recover returns.
    EXPECT_EQ(MyHero().Recover(10), 10 + healing->AdditionValue);
}

TEST_F(HeroTest, FiresHisVolleyAndWalksToTheFirstBall) {
    StartBattle();
    ClearBoard();
    constexpr int normal = BallServices::NormalBallId, fire = 1001, shadow = 2000;
    ShotBall& volley = *MyHero().ShotBallAttack;
    volley.CurHaveBall = {fire, normal, normal};
    volley.IsShowShot = true;
    volley.ShadowBallId = shadow;
    Shoot(-20);
    Player->Until("the first ball", [&] { return volley.CurShotCount > 0; });
    const BallServices& balls = BallServices::Instance();
    // One shot already puts three balls in the air: itself and a shadow for each of the two normal
    // balls.
    EXPECT_EQ(balls.CurBattleBall.size(), 3u);
    Player->Advance(0.15f);
    Picture("hero-shoots-left");
    UntilFlow(FlowType::WaitBall);
    // The first two shots make 3 balls each and the third only 1, so 3 + 3 + 1 = 7.
    EXPECT_EQ(balls.CurBattleBall.size(), 7u) << "two normal balls give shadows to the first two shots";
    // The shadows are used up with this volley and have to be granted again for the next.
    EXPECT_FALSE(volley.IsShowShot);
    EXPECT_FALSE(MyHero().CanAttack());

    UntilFlow(FlowType::MoveBall);
    const float landed = balls.FirstRecycleBall->Position().x;
    // A landing near x = 0 would say little about whether he walked at all.
    ASSERT_GT(std::abs(landed), 1);
    Strip("hero-walks", 3, 0.05f);
    Player->Until("his arrival", [] { return MyHero().CheckMove(); });
    EXPECT_NEAR(MyHero().Position().x, landed, 0.4);
    ASSERT_TRUE(UntilAim());
    EXPECT_EQ(Clip(), "Hero_Idle");

    // With the buff by which the ball comes to him he stays where he is.
    const Vec3 place = MyHero().Position();
    // The second volley goes to the other side, so staying in place cannot be mistaken for a short
    // walk.
    MyHero().MyBuffState().AddBuff(92888, &MyHero());
    Shoot(40);
    ASSERT_TRUE(UntilAim());
    EXPECT_EQ(MyHero().Position(), place);
}

TEST_F(HeroTest, EveryBlowRunsTheWholeChain) {
    StartBattle();
    ClearBoard();
    Monster* slime = Place(Slime, {5, 7});
    // With an attack of 40 a plain strike has a known size.
    slime->ResetAtk(40);
    Hero& hero = MyHero();
    PropertityData& data = hero.Propertity();
    const auto set = [&](PropertityType type, double value) { data.GetBaseData(type).SetNewValue(value, true); };
    const auto shield = [&](double value) { PropertityServices::AddSheild(hero, PropertityType::Shield, value); };
    using enum PropertityType;
    // The type of the number picks the overload: 1.f is a multiple of the slime's attack and makes
    // 40, while the double 60. in the next two is the damage itself.
    const auto strike = [&] { return hero.Hurt(slime, ElementType::None, 1.f); };
    const auto skill = [&] { return hero.Hurt(slime, ElementType::None, 60., 1); };
    const auto share = [&] { return hero.Hurts(slime, ElementType::None, 60., 1); };
    // Halves skills and shares from 60 to 30 but not strikes. The loop never takes this buff off
    // the slime again, so the cases that use it have to stay last; putting it on once more does
    // not halve twice.
    const auto weaken = [&] { slime->MyBuffState().AddBuff(500817, &hero); };
    const struct {
        const char* What;
        std::function<void()> Prepare;
        std::function<bool()> Blow;
        // What the call returns. A blow that is blocked by defence still counts, while a dodged
        // one does not; a shield that absorbs everything makes a share not count, but a skill
        // does.
        bool Counts;
        // Lost is what leaves the health and Noted what is remembered about the attacker. Defence
        // 15 turns 40 into 25 lost, yet 40 is noted. A weakened skill is noted as 30, a weakened
        // share as 60.
        double Lost, Noted;
        const char* Texts;
    } cases[] = {
        {"plain", [] {}, strike, true, 40, 40, "-40"},
        {"defence", [&] { set(DEF, 15); }, strike, true, 25, 40, "-25"},
        {"blocked", [&] { set(DEF, 50); }, strike, true, 0, 40, "Block"},
        {"invincible", [&] { data.IsInvincible = true; }, strike, false, 0, 40, "Immune"},
        {"dodged", [&] { set(Dodge, 1000); }, strike, false, 0, 40, "Dodge"},
        {"made to dodge", [&] { data.ForceIsInvincible = true; }, skill, false, 0, 60, "Dodge"},
        {"a skill can be dodged at once", [&] { set(Dodge, 999); }, skill, false, 0, 60, "Dodge"},
        {"a first blow can't", [&] { set(Dodge, 999); }, strike, true, 40, 40, "-40"},
        {"defence, then shield", [&] { set(DEF, 10), shield(12); }, strike, true, 18, 40, "-18"},
        {"absorbed", [&] { shield(100); }, skill, true, 0, 60, "Absorbed"},
        {"an absorbed share does not count", [&] { shield(100); }, share, false, 0, 60, "Absorbed"},
        {"a weakened skill", weaken, skill, true, 30, 30, "-30"},
        {"a weakened share", weaken, share, true, 30, 60, "-30"},
        {"a strike is not weakened", weaken, strike, true, 40, 40, "-40"},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.What);
        set(Hp, 300), set(DEF, 0), set(Dodge, 0), shield(0);
        data.IsInvincible = data.ForceIsInvincible = false;
        // Whether a chance of 999 dodges depends on earlier blows, so the memory of them is wiped
        // before each case.
        data.ResetLimit();
        // Cleared so that it can be compared with the loss from a single blow.
        hero.LastRoundBeDamage = 0;
        one.Prepare();
        EXPECT_EQ(one.Blow(), one.Counts);
        EXPECT_EQ(300 - hero.CurHP(), one.Lost);
        EXPECT_EQ(hero.LastRoundBeDamage, one.Lost);
        // The list keeps one entry for the slime although it strikes in every case, and the entry
        // holds the latest blow, not a sum.
        ASSERT_EQ(hero.BeDamage.size(), 1u);
        EXPECT_EQ(hero.BeDamage[0].Damage, one.Noted);
        EXPECT_EQ(TakeTexts(), one.Texts);
    }
    EXPECT_EQ(Clip(), "Hero_Hit");
    Player->Advance(1);
    EXPECT_EQ(Clip(), "Hero_Idle");

    PropertityServices::AddData(data, -10500, 50, true);
    // The last case left him at 260. The bonus of 50 per cent makes 150 of 100; the health stops
    // at 300, but the returned amount and the text still show the full 150, and the surplus is
    // flagged.
    EXPECT_EQ(hero.Recover(100), 150);
    EXPECT_EQ(hero.CurHP(), 300);
    EXPECT_TRUE(hero.IsExcessiveTreatment);
    EXPECT_EQ(TakeTexts(), "150");

    // A blow while he winds up must not cost the volley.
    hero.TryShoot({0, 1});
    strike();
    UntilFlow(FlowType::WaitBall);
}

TEST_F(HeroTest, IsRevivedByABuffThenByThePlayerThenNoMore) {
    StartBattle();
    ClearBoard();
    Hero& hero = MyHero();
    const double full = hero.CurHP();
    constexpr int risesOnce = 100000;
    // The first fall is undone by this buff alone, which is why ReviveCount is still 0 afterwards.
    hero.MyBuffState().AddBuff(risesOnce, &hero);
    Fall();
    Strip("hero-falls", 12, 0.2f);
    ASSERT_TRUE(UntilAim());
    EXPECT_GT(hero.CurHP(), 0);
    EXPECT_EQ(BattleServices::Instance().OnBattleData.ReviveCount, 0);

    // The board is cleared before each fall, so that the blow from Fall decides his health and not
    // one from a monster.
    ClearBoard();
    Fall();
    Player->UntilShown("Panel_Revive");
    // The window is closed by hand and the revival called directly, in place of pressing its
    // button. 50 is a percentage, so he returns with half of his full health.
    UIServices::Instance().CloseWindow(UiEnum::Panel_Revive);
    hero.Resurgence(50, true);
    ASSERT_TRUE(UntilAim());
    EXPECT_EQ(hero.CurHP(), full / 2);

    ClearBoard();
    Fall();
    // Both ways back are spent, so the battle ends without offering the window again.
    UntilFlow(FlowType::GameOver, 3);
    EXPECT_FALSE(UIServices::Instance().IsWindowOpen(UiEnum::Panel_Revive));
}

TEST_F(HeroTest, NothingUndoesAForcedDeath) {
    StartBattle();
    ClearBoard();
    // Both protections are in place, the buff that lets him rise and invincibility, and HurtToDie
    // has to get past them.
    MyHero().MyBuffState().AddBuff(100000, &MyHero());
    MyHero().Propertity().IsInvincible = true;
    Shoot(0);
    UntilFlow(FlowType::MonsterAttack);
    MyHero().HurtToDie(1, ElementType::None);
    UntilFlow(FlowType::GameOver, 4);
    EXPECT_EQ(Battle().GameStatus, GameStatus::Failure);
}

TEST_F(HeroTest, MonstersAreAsStrongAsTheirLevelSays) {
    StartBattle();
    ClearBoard();
    LevelService& levels = LevelService::Instance();
    // Chapter, level and monster row are copied so that the numbers can be chosen freely without
    // touching the shared tables.
    ChapterConfig chapter = *levels.ChapterConfig;
    LevelConfig level = *levels.LvConfig;
    Monster& slime = *Place(Slime, {5, 7});
    MonsterConfig row = *slime.Config;
    chapter.BaseHp = 100, chapter.BaseATK = 7, level.MonsterHpRatio = 3;
    row.HpRatio = 1.5f, row.SplitHpRatio = 0.5f, row.ATKRatio = 1.5f, row.BasePropertity = {};
    // The live objects now point at local copies. The real rows are kept here and must be put back
    // at the end of the test.
    const auto realRow = std::exchange(slime.Config, &row);
    const auto realChapter = std::exchange(levels.ChapterConfig, &chapter);
    const auto realLevels = std::exchange(levels.LevelCfgLst, {&level});
    const auto expect = [](const std::unique_ptr<PropertityData>& data, double hp, double attack) {
        EXPECT_FLOAT_EQ(static_cast<float>(data->HP().CurrentVal()), static_cast<float>(hp));
        EXPECT_FLOAT_EQ(static_cast<float>(data->ATK().CurrentVal()), static_cast<float>(attack));
    };

    // Health is 100 * 3 * 1.5 = 450. Attack is 7 * 1.5 = 10.5, cut to 10.
    expect(PropertityServices::GetMonsterPropertity(slime), 450, 10);
    expect(PropertityServices::GetBossPropertity(slime), 100 * 100, 10);
    slime.IsSplit = true;
    // For a split monster the ratio 0.5 takes the place of 1.5, so 100 * 3 * 0.5 = 150; its attack
    // falls to 6.
    expect(PropertityServices::GetMonsterPropertity(slime), 150, 6);
    slime.IsSplit = false;
    levels.MonsterBuffData = {.HpAddRatio = 0.2f, .AtkAddRatio = 1, .FireHurtAddValue = 50};
    // The level's bonus comes on top: 450 * 1.2 = 540. The attack doubles from the already cut 10
    // to 20; doubling 10.5 would have given 21.
    expect(PropertityServices::GetMonsterPropertity(slime), 540, 20);
    const auto boss = PropertityServices::GetBossPropertity(slime);
    // The 50 for fire acts as a percentage and raises 10 to 15.
    EXPECT_EQ(PropertityServices::CalculateElementDef(10, *boss, ElementType::Fire), 15);
    levels.MonsterBuffData = {};
    // The base still fits a 32-bit integer, but 2e9 * 3 * 1.5 = 9e9 does not, so the product must
    // be worked out in a wider type.
    chapter.BaseHp = 2'000'000'000;
    expect(PropertityServices::GetMonsterPropertity(slime), 9e9, 10);

    // The player's own copy; without an entry, that of the level.
    slime.BronData.AttrType = AttrType::Chart;
    ExpectError("获取属性错误");
    expect(PropertityServices::GetMonsterPropertity(slime), 9e9, 10);
    Morvell::Player().AddMonsterChartNumber(row.MonsterChartID, 1);
    // At level 2 the entry gives its starting values plus twice the step. The monster's ratio of
    // 1.5 applies to the health only; the attack is taken as it is.
    Morvell::Player().AddMonsterChartLevel(row.MonsterChartID, 2);
    const MonsterChartConfig& entry = *ConfigService::Get<MonsterChartConfig>(row.MonsterChartID);
    expect(PropertityServices::GetMonsterPropertity(slime),
           1.5 * (entry.PropertyBeginValue[0] + 2 * entry.PropertyAddValue[0]),
           entry.PropertyBeginValue[1] + 2 * entry.PropertyAddValue[1]);
    // Without this the services and the slime would keep pointers to variables that end with the
    // test.
    slime.Config = realRow, levels.ChapterConfig = realChapter, levels.LevelCfgLst = realLevels;
}

TEST_F(HeroTest, AStormOfHitsKeepsFewTexts) {
    StartBattle();
    ClearBoard();
    std::vector<Monster*> monsters{Place(SpiderQueen, {6, 12}, 23456789)};
    // Six columns in three rows make 18 slimes; x / 2 runs from 0 to 5 and picks six neighbouring
    // ids.
    for (int y : {3, 5, 7})
        for (int x = 1; x <= 11; x += 2) monsters.push_back(Place(Slime + x / 2, {x, y}, 98765));
    HpSlider& bar = *monsters[1]->HpSlider;
    // Large numbers are shortened, so 12345.8 reads -12.3K. Negative damage is healing and gets a
    // plus, as does zero.
    for (double damage : {12345.8, -250., 0.}) bar.ShowDamage(damage, {}, ElementType::Normal, 1);
    bar.ShowText(DamageState::暴击);
    EXPECT_EQ(TakeTexts(), "-12.3K +250 +0 Critical!");
    // One bar keeps only its last three numbers, so the first three hits are gone.
    for (int hit = 1; hit <= 6; ++hit) bar.ShowDamage(hit, {}, ElementType::Fire, 1);
    EXPECT_EQ(TakeTexts(), "-4 -5 -6");
    for (const DamageState word : {DamageState::格挡, DamageState::暴击, DamageState::格挡}) bar.ShowText(word);
    EXPECT_EQ(TakeTexts(), "Block") << "a word is left alone until it has been read";

    // The losses run from 1/19 to 18/19 of the maximum, so the bars stand at different lengths and
    // nobody falls. Half of the slimes get a smaller life first.
    for (std::size_t i = 1; i < monsters.size(); ++i) {
        if (i % 2) monsters[i]->ResetHp(900);
        monsters[i]->OnRealHurt(monsters[i]->MaxHP() * static_cast<double>(i) / 19, ElementType::Normal);
    }
    monsters[0]->OnRealHurt(9e6, ElementType::Fire);
    monsters[0]->HpSlider->ShowText(DamageState::暴击);
    MyHero().Hurt(120, ElementType::None, nullptr);
    MyHero().ShowState(DamageState::新技能);
    Player->Advance(0.2f);
    Picture("hero-texts");

    MyHero().ShotBallAttack->CurHaveBall.assign(40, BallServices::NormalBallId);
    // Every third ball is an elemental one, with its id taken from the five that start at 1001.
    for (std::size_t i = 0; i < 40; i += 3) MyHero().ShotBallAttack->CurHaveBall[i] = 1001 + static_cast<int>(i % 5);
    PropertityServices::AddData(MyHero().Propertity(), AttrId::Atk, 116, true);
    Shoot(62);
    Player->Advance(2.5f);
    Strip("hero-storm", 4, 0.1f);
    // A thousand numbers in a single moment, dealt out in turn over all monsters, to push the
    // texts to their limit.
    for (int hit = 0; hit < 1000; ++hit)
        monsters[static_cast<std::size_t>(hit) % monsters.size()]->ShowDamage(hit, {}, ElementType::Normal);
    const std::vector<DgeUiService::Floating>& texts = DgeUiService::Instance().Showing();
    // Enough texts must be left for the test of overlaps to mean something, but no more than the
    // service allows.
    EXPECT_GT(std::ssize(texts), 20);
    EXPECT_LE(std::ssize(texts), DgeUiService::MostOfAll);
    for (const auto& one : texts) {
        const Vec3 place = one.Text->UIRoot->LocalPosition();
        // The whole width counts, not just the centre: distance from the middle plus half the text
        // has to stay inside the edge.
        EXPECT_LE(std::abs(place.x) + one.Text->HalfSize.x, 3.61f) << one.Text->Text();
        for (const auto& other : texts) {
            const Vec3 way = other.Text->UIRoot->LocalPosition() - place;
            const Vec2 together = one.Text->HalfSize + other.Text->HalfSize;
            // Two texts are clear of each other if they are far enough apart in one direction.
            // Half widths of 0.5 and 0.4 need a distance of 0.9, less 0.01 for rounding.
            EXPECT_TRUE(&one == &other || std::abs(way.x) >= together.x - 0.01f || std::abs(way.y) >= together.y - 0.01f)
                << one.Text->Text() << " covers " << other.Text->Text();
        }
    }
    UntilFlow(FlowType::PickUp);
    // The texts have to run out by themselves; nothing clears them here.
    Player->Until("the last text", [] { return DgeUiService::Instance().Showing().empty(); });
}

} // namespace
} // namespace Morvell
