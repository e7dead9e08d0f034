// Every skill is taken in the same staged battle. It must change what happens there, and a battle that is resumed after
// the first round must go on exactly as the one that was played through.

#include "engine/base/Random.h"
#include "game/app/RoutineHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
#include "game/battle/buffs/BallBuffServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/core/BattleBase.h"
#include "game/battle/core/BattleServices.h"
#include "game/battle/drops/DropService.h"
#include "game/battle/elements/VFXServices.h"
#include "game/battle/hero/Hero.h"
#include "game/battle/hero/HeroServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/battle/monsters/MonsterServices.h"
#include "game/battle/offers/BattleSkillServices.h"
#include "game/battle/offers/SkillElements.h"
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/SkillRows.h"
#include "tests/battle/BattleFixture.h"

#include <fmt/ranges.h>

#include <algorithm>

namespace Morvell {
namespace {

/// What a skill needs to show: skills taken before and after it, and the hero's share of life.
struct CardSetting {
    // Cards are taken in the order Before, the skill itself, After. A skill that acts on cards
    // chosen later needs the second list.
    std::vector<int> Before, After;
    double Life = 0.45;
    int Ball = 0; ///< the skill turns a ball into this kind, and must do more than that
    // The ordering makes a setting usable as a map key, so that skills with equal settings share
    // one battle for comparison.
    auto operator<=>(const CardSetting&) const = default;
};

// Skills that are not listed use the default setting. The braces without names fill Before, After
// and Life in this order: 1711 has 1101 taken after it, and 1611 has 1602 taken after it at full
// life.
const std::map<int, CardSetting> CardSettings = {
    {1103, {.Ball = 1001}}, {1104, {.Ball = 1001}}, {1108, {.Ball = 1001}}, {1203, {.Ball = 1002}},
    {1205, {.Ball = 1002}}, {1303, {.Ball = 1003}}, {1304, {.Ball = 1003}}, {1305, {.Ball = 1003}},
    {1403, {.Ball = 1004}}, {1405, {.Ball = 1014}}, {1510, {.Ball = 1005}}, {1511, {.Ball = 1007}},
    {1204, {.Before = {1206}, .Ball = 1002}}, {1614, {{1613}}}, {1711, {{}, {1101}}}, {1609, {.Life = 1}},
    {1611, {{}, {1602}, 1}}, {2002, {.Ball = 1003}}, {1903, {.Life = 1}}};

/// The record does not keep how far a condition has counted: after a resume this skill acts, but in other rounds.
constexpr int CardThatCountsAnew = 2001;

// Gives the hero a card directly, without the choice panel, so that a test can take several of
// them at any moment.
void TakeCard(int id) {
    BattleSkillData card(ConfigService::Get<SkillConfig>(id));
    BattleSkillServices::Instance().SelectSkill(&card, HeroServices::Instance().MyHero(), true, true, true);
}

// Stage builds one board and records it. Play returns to that record, takes the cards, plays a
// round and then tells the rest of the battle twice, once played through and once resumed. The
// parameter is the group of skills to try.
class SkillCardsTest : public BattleTest, public testing::WithParamInterface<int> {
protected:
    static constexpr int ChapterWithAllSkills = 6, Rounds = 3, Slime = 100, Spider = 105;

    // Holds by value what the restore service had saved, so that a battle can be taken up from the
    // same point any number of times, even after later rounds have saved over it.
    struct Record {
        std::vector<SaveMonsterInfo> Board;
        HeroSaveData Hero;
        OnBattleData Figures;
    };
    /// A line for each time that the player may aim, and one for what rounds don't show.
    using Story = std::vector<std::string>;
    // Both begin after the first round and cover the same rounds, so they can be compared line by
    // line.
    struct Stories {
        Story Straight, Resumed;
    };

    void Stage() {
        StartBattle(ChapterWithAllSkills);
        ClearBoard();
        // The top row first: S is a strong slime, w one that is nearly dead, R a ranged monster.
        const std::string_view board[] = {"..S...", ".SSSSS", "...S..", "RS.S.S", ".SwS..", "w.Sw.w", ".S..w."};
        for (int row = 0; row < 7; ++row)
            for (int column = 0; column < 6; ++column) {
                const char kind = board[row][column];
                if (kind == '.') continue;
                // Columns and rows lie two units apart, with the first row at the top. The S in
                // row 0, column 2 stands at {5, 13}, and the R in row 3, column 0 at {1, 7}.
                Monster* monster = Stand(kind == 'R' ? Spider : Slime, {column * 2 + 1, 13 - row * 2});
                if (kind == 'R') monster->AtkInterval = 1;
                // Two blows as strong as the hero's attack leave it with half a blow's worth of
                // life, and a third fells it. That gives skills that act on a death something to
                // show early.
                if (kind == 'w') monster->SetCurHP(MyHero().CurATK() * 2.5);
            }
        BallServices::AddBall(&MyHero(), BallServices::NormalBallId, 5);
        // The record is read from the service right after this, so saving has to come once the
        // board and the balls are complete.
        RestoreGameService::Instance().SaveData();
        _start = LastRecord();
    }

    Stories Play(const CardSetting& setting, int skill) {
        // Each play starts from the staged record and not from the battle before it, so the order
        // in which skills are tried should not matter.
        Resume(_start, 1);
        // Life is set before the cards are taken. At 45 percent there is room for healing, and
        // skills that ask for little life can act.
        MyHero().SetCurHP(MyHero().Propertity().HP().MaxVal * setting.Life);
        for (const int id : setting.Before) TakeCard(id);
        // The battle for comparison has no skill but still gets the ball. For 1103 it also plays
        // with a ball of kind 1001, so the skill must do something beyond turning the ball.
        if (skill != 0) TakeCard(skill);
        else if (setting.Ball != 0) BallServices::ChangeBall(&MyHero(), setting.Ball, 1);
        for (const int id : setting.After) TakeCard(id);
        PlayRound(1);
        // Copied before playing on, because the following rounds save again. Nothing is saved by
        // hand here: the battle itself has done it by the time the player may aim.
        const Record record = LastRecord();
        Stories stories;
        stories.Straight = PlayOn();
        Resume(record, 2);
        stories.Resumed = PlayOn();
        return stories;
    }

private:
    /// As strong as in the chapter's last level.
    static Monster* Stand(int id, GridPoint pos) {
        // The order names the chapter's last level, although the battle is in its first.
        const MonsterData order(id, pos, Battle().ChapterConfig->LevelNum, 1);
        Monster* monster = MonsterServices::Instance().CreatMonster(order, false);
        monster->Birth(false);
        return monster;
    }

    static Record LastRecord() {
        const RestoreGameService& saved = RestoreGameService::Instance();
        return {saved.SaveBattleCellInfo, saved.HeroSaveData, saved.OnBattleData};
    }

    // Ends the battle under way and takes up the recorded one. `round` is the round in which the
    // player aims next: 1 for the staged board, 2 after one round. It also feeds the seeds, so it
    // must match the round that the battle played through has reached.
    void Resume(const Record& record, int round) {
        StartRoutine(RoutineRunner::Instance(), BattleServices::Instance().StopBattle(false, {}, {}));
        // Stopping is a routine that takes some frames. The record may only be written once it is
        // over, or the ending battle could still touch the same data.
        Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
        RestoreGameService& saved = RestoreGameService::Instance();
        saved.SaveBattleCellInfo.SetValue(record.Board);
        saved.HeroSaveData.SetValue(record.Hero);
        saved.OnBattleData.SetValue(record.Figures);
        // The level is kept with the account and not in the record, so it has to be put back
        // separately.
        Morvell::Player().LevelIndex.SetValue(1);
        Morvell::Player().CurLevelID.SetValue(LevelService::Instance().StartLevelID());
        BattleServices::Instance().RestoreBattle();
        // No monsters arrive from here on, so that every battle is told of the staged monsters
        // alone.
        MonsterServices::Instance().CanCreateMonster = false;
        constexpr double bearableAttack = 17; // for a new hero, whatever the chapter says
        for (Monster* monster : MonsterServices::Instance().CurMonsters) monster->ResetAtk(bearableAttack);
        RunToAim(round);
    }

    /// A frame is a step, so that the balls of two battles fly alike.
    void RunToAim(int round) {
        FlowType flow = FlowType::None;
        // The player may aim before the last visual has ended. Waiting for both lets effects that
        // are still running finish before anything is compared.
        for (int frames = 0; !MyHero().CanAttack() || !VFXServices::Instance().CheckVfxComplet(); ++frames) {
            // This is 200 seconds of battle at 0.02 seconds a frame. The error names the state in
            // which the battle hangs.
            if (frames > 10000) throw Error("the battle waits in " + NameOfBattleState());
            if (std::exchange(flow, Battle().CurrentFlow) != flow) LevelChances(round * 100 + static_cast<int>(flow));
            Engine->Frame(0.02f);
        }
    }

    /// What no record keeps is the same at each change of state: the dice, the order of lists, the hero's place.
    static void LevelChances(int seed) {
        // The seed is built from round and state, for example 207 for state number 7 in round 2. A
        // resumed battle therefore throws the same dice there as the one that was played through.
        Random::Seed(seed);
        MonsterServices& monsters = MonsterServices::Instance();
        // The lists are put in order by position, because effects that walk through them would
        // otherwise reach the monsters of a resumed battle in a different order.
        std::ranges::sort(monsters.CurMonsters, {}, &Monster::Pos);
        std::ranges::sort(monsters.CurCellObjects, {}, &CellBase::Pos);
        for (Monster* monster : monsters.CurMonsters) monster->HpDropNum = 0;
        // LevelUp comes after the volley and before the next aim, so the hero is not moved while
        // balls are flying.
        if (Battle().CurrentFlow == FlowType::LevelUp) MyHero().SetPos(MapServices::Instance().RoleDefaultCenter);
    }

    void PlayRound(int round) {
        BattleServices::Instance().AddBattleBall(1);
        // The second round is shot more steeply than the others, so the balls take another way
        // through the board. The vector is normalized: (0.7071, 1) becomes about (0.577, 0.816).
        MyHero().TryShoot(glm::normalize(Vec2(round == 2 ? 0.4237f : 0.7071f, 1)));
        RunToAim(round + 1);
    }

    // Gives four lines: the state before round 2, one after each of rounds 2 and 3, and the rare
    // moments.
    Story PlayOn() {
        Story story{Look()};
        // The comma makes sure that the round is over before it is looked at.
        for (int round = 2; round <= Rounds; ++round) PlayRound(round), story.push_back(Look());
        story.push_back(TryRareMoments());
        return story;
    }

    // Puts everything a skill may change into one line of text, so that a difference can be read
    // in the failure message. Most numbers are rounded to one decimal, which hides tiny
    // differences in floating point arithmetic.
    static std::string Look() {
        const BattleServices& battle = BattleServices::Instance();
        PropertityData& hero = MyHero().Propertity();
        std::string line = fmt::format("balls {}, life {:.1f}, chances {} {} {}, waits {}, defence {}, bosses {:.2f},",
                                       MyHero().ShotBallAttack->CurHaveBall, MyHero().CurHP(), battle.IceAddition,
                                       battle.ThunderAddition, battle.CurHpDropRatioAddition,
                                       battle.CurRemoteReadyRound,
                                       PropertityServices::CalculDEF(hero, 100, RoleType::Near),
                                       PropertityServices::CalculateTargetATKAddition(hero, RoleType::NearBoss, 1));
        using enum PropertityType;
        for (const auto type : {Hp, Crit, Dodge}) line += fmt::format(" {:.1f}", hero.GetBaseData(type).MaxVal);
        for (const auto element : {ElementType::Normal, ElementType::Fire, ElementType::Ice, ElementType::Thunder,
                                   ElementType::Dark})
            line += fmt::format(" {:.1f}", PropertityServices::CalculateDamage(hero, element, 1));
        line += fmt::format(", combo {}", battle.OnBattleData.MaxComboCount);
        // Sorted by cell, so the order of the monster list does not show in the text.
        std::map<GridPoint, std::string> board;
        for (Monster* monster : MonsterServices::Instance().CurMonsters) {
            // A monster at {5, 13} with 12.5 life and debuff 3 for 2 rounds reads "(5 13)
            // 12.5/3x2".
            board[monster->Pos] = fmt::format("{:.1f}", monster->CurHP());
            for (const auto& [debuff, rounds] : monster->MyBuffState().DeBuffState.DeBuffs)
                board[monster->Pos] += fmt::format("/{}x{}", static_cast<int>(debuff), rounds);
        }
        for (const auto& [pos, text] : board) line += fmt::format(" ({} {}) {}", pos.x, pos.y, text);
        return line;
    }

    /// The last level, a healed monster, a boss, a choice, a death.
    std::string TryRareMoments() {
        constexpr int choiceAtBossBuff = 70101;
        Hero& hero = MyHero();
        BuffState& buffs = hero.MyBuffState();
        LevelService& levels = LevelService::Instance();
        // Makes sure that at least this cell holds a monster, so that the effects triggered below
        // have a target even if the board has been cleared.
        if (!MapServices::Instance().IsPosHasBeenOccupy({3, 13})) Stand(Slime, {3, 13});
        // The battle only pretends to be in its last level while the effect is triggered. The real
        // level is put back before any frame runs.
        const int level = std::exchange(levels.CurLevelID, levels.EndLevelID());
        Random::Seed(1);
        buffs.TriBuffEffect(EffectTriType::MonsterCreateComplte);
        levels.CurLevelID = level;
        // Round 0 is never played, so its seeds stay apart from those of the real rounds.
        RunToAim(0);
        // Taken before the triggers below, since they and the deadly blow would change the
        // picture.
        std::string line = Look();
        const float dropChance = DropService::Instance().EquipChance();
        buffs.TriBuffEffect(EffectTriType::OnMonsterCreate);
        buffs.TriBuffEffect(EffectTriType::SelectSkill);
        // The blow takes exactly the life that is left. It comes last because the hero may not
        // survive it, and the next play resumes from a record anyway.
        hero.Hurt(hero.CurHP(), ElementType::None, nullptr);
        // A hero who was rescued from the blow has not died, so revival is only tried when he is
        // down.
        if (!hero.IsActive) buffs.TriBuffEffect(EffectTriType::SelfDie);
        return line + fmt::format(", drops {}, healing {}, boss {}, all {}, alive {}",
                                  DropService::Instance().EquipChance() > dropChance,
                                  HeroServices::Instance().HaveHeroTriSkill(nullptr, 10),
                                  buffs.HaveBuff(choiceAtBossBuff),
                                  BattleSkillServices::Instance().CanChooseTotalSkill(), hero.IsActive);
    }

    // Written once by Stage. Play only reads it.
    Record _start;
};

TEST_P(SkillCardsTest, EachChangesTheBattleAndOutlastsAResume) {
    Stage();
    std::map<CardSetting, Stories> without{{{}, Play({}, 0)}};
    // If the battle without any skill did not survive a resume, none of the comparisons below
    // would say anything about a skill.
    ASSERT_EQ(without[{}].Resumed, without[{}].Straight);
    for (const SkillConfig* skill : ConfigService::GetAll<SkillConfig>()) {
        if (skill->Group != GetParam()) continue;
        SCOPED_TRACE(fmt::format("skill {}", skill->Id));
        const CardSetting setting = CardSettings.contains(skill->Id) ? CardSettings.at(skill->Id) : CardSetting{};
        // Settings are shared by many skills, so the battle without the skill is played only when
        // its setting first turns up.
        if (!without.contains(setting)) without[setting] = Play(setting, 0);
        const Stories with = Play(setting, skill->Id);
        EXPECT_TRUE(with.Straight != without[setting].Straight) << "changes nothing";
        // Finds the first line that differs. Both stories have the same number of lines, so if one
        // iterator is not at its end, the other can be read as well.
        const auto [straight, resumed] = std::ranges::mismatch(with.Straight, with.Resumed);
        // This skill is only asked to still change something after the resume, not to do so in the
        // same rounds.
        if (skill->Id == CardThatCountsAnew) EXPECT_NE(with.Resumed, without[setting].Resumed);
        else if (straight != with.Straight.end()) ADD_FAILURE() << *straight << "\nbut resumed\n" << *resumed;
    }
    // Plays the plain battle again after all the skills of the group and expects the same story as
    // at the beginning.
    EXPECT_EQ(Play({}, 0).Straight, without[{}].Straight) << "the skills have left something for the next battle";
}

// The upper bound is excluded: these are the groups 1 to 11.
INSTANTIATE_TEST_SUITE_P(Groups, SkillCardsTest, testing::Range(1, 12));

/// Cards come after the volley, and before it as the battle begins and at a boss.
TEST_F(BattleTest, GhostWalkDodgesThreeAttacksWheneverItIsChosen) {
    constexpr int ghostWalk = 1613, slime = 100;
    StartBattle();
    MonsterServices::Instance().CanCreateMonster = false; // their fall would bring cards
    // Writes one letter for each monster attack, x if the hero cannot be hit and - if he can. It
    // shoots between attacks but not after the last, so it returns in the middle of a round.
    const auto dodges = [&](int attacks) {
        std::string each;
        while (attacks-- > 0) {
            UntilFlow(FlowType::MonsterAttack);
            each += MyHero().Propertity().ForceIsInvincible ? "x" : "-";
            if (attacks > 0 && UntilAim()) Shoot(80);
        }
        return each;
    };
    // A card taken at PickUp already covers the attack of the same round. One taken at BornMonster
    // comes after it, so a new shot has to lead to the first attack that counts.
    for (const FlowType moment : {FlowType::PickUp, FlowType::BornMonster}) {
        ClearBoard();
        Place(slime, {5, 13}, 1e9);
        Shoot(80);
        UntilFlow(moment);
        TakeCard(ghostWalk);
        if (moment == FlowType::BornMonster && UntilAim()) Shoot(80);
        EXPECT_EQ(dodges(4), "xxx-") << static_cast<int>(moment);
        UntilAim();
    }
}

TEST_F(BattleTest, FromTheThirdOnSkillsOfAnElementStrengthenEachOther) {
    constexpr int fireBall = 1101, fireRain = 1106, fireGift = 1114, flashover = 1904, iceBall = 1201, icicle = 1207,
                  twoForOne = 1711;
    StartBattle();
    const auto strength = [] { return std::pair(MyHero().CurATK(), MyHero().Propertity().HP().MaxVal); };
    const auto [attack, life] = strength();
    // Two fire and two ice skills, taken in turn.
    for (const int id : {fireBall, iceBall, fireRain, icicle}) TakeCard(id);
    EXPECT_EQ(strength(), std::pair(attack, life)) << "two of each are not enough";
    TakeCard(fireGift), TakeCard(flashover);
    // Each skill of an element beyond the second adds 0.4. Four of fire give 1 + 2 * 0.4 = 1.8,
    // and the two of ice still give nothing.
    EXPECT_NEAR(strength().first, attack * 1.8, 1e-3);
    EXPECT_NEAR(strength().second, life * 1.8, 1e-3);
    Bot().PlayRound();
    RestartAndResume();
    EXPECT_NEAR(strength().first, attack * 1.8, 1e-3);
    TakeCard(iceBall);
    // The third ice skill adds one more step of 0.4 to the 1.8.
    EXPECT_NEAR(strength().first, attack * 2.2, 1e-3);
    TakeCard(twoForOne), TakeCard(iceBall);
    // Ice now counts five, three beyond the second, and fire still has its two: 1 + 5 * 0.4 = 3.
    EXPECT_NEAR(strength().first, attack * 3, 1e-3) << "it counts as two";
    MyHero().SetCurHP(1);
    // Standing up again must neither lose the strength nor add it a second time.
    MyHero().Resurgence(100, true);
    EXPECT_NEAR(strength().first, attack * 3, 1e-3);
    EXPECT_NEAR(MyHero().CurHP(), life * 3, 1e-3);
}

TEST_F(BattleTest, BallsByChanceAreListedAndCountForTheirElement) {
    constexpr int luckyDip = 1512;
    StartBattle(6);
    const double attack = MyHero().CurATK();
    for (int i = 0; i < 8; ++i) TakeCard(luckyDip);
    std::map<int, int> listed;
    for (const SkillConfig* skill : BattleSkillServices::Instance().SelectedSkill) ++listed[ElementBuffOf(*skill)];
    // Key 0 gathers the skills that belong to no element, and they strengthen nothing.
    listed.erase(0);
    int gains = 0;
    // Counts of 3, 3 and 2 give 1 + 1 + 0 = 2 gains and so an attack of 1.8 times the first.
    for (const auto& [element, count] : listed) gains += std::max(0, count - 2);
    EXPECT_GT(gains, 0);
    EXPECT_NEAR(MyHero().CurATK(), attack * (1 + .4 * gains), 1e-3);
}

TEST_F(BattleTest, EachRescueTakesADeadlyBlowOfItsOwn) {
    constexpr int closeCall = 1610, nineLives = 1902;
    StartBattle();
    Hero& hero = MyHero();
    TakeCard(closeCall), TakeCard(nineLives);
    // Hurts the hero by just as much as leaves the given life, so 0 is a deadly blow.
    const auto leaveLife = [&](double life) { hero.Hurt(hero.CurHP() - life, ElementType::None, nullptr); };
    leaveLife(0);
    EXPECT_EQ(hero.CurHP(), 1);
    // Lets the buffs pass a round, so that the second deadly blow does not fall in the round of
    // the first rescue.
    BallBuffServices::Instance().CheckAllBuff();
    leaveLife(0);
    EXPECT_NEAR(hero.CurHP(), hero.Propertity().HP().MaxVal / 5, 1);
    leaveLife(0.5);
    EXPECT_EQ(hero.CurHP(), 0.5) << "nine lives are one rescue, also in the round that they saved";
    // Both rescues are spent, so this blow is final.
    leaveLife(0);
    EXPECT_FALSE(hero.IsActive);
}

TEST_F(BattleTest, SkillsKeepTheirWordBesideGearAndTalents) {
    constexpr int thickRobe = 1616, soapBubble = 1605, phoenix = 1608, lightFeet = 1604;
    constexpr int gearShield = 71072, suitRevival = 100000, petsDodge = 500830;
    StartBattle();
    Hero& hero = MyHero();
    BuffState& buffs = hero.MyBuffState();
    PropertityData& attributes = hero.Propertity();

    PropertityServices::AddData(attributes, AttrId::Flat(PropertityType::DEF), 10, false);
    TakeCard(thickRobe), TakeCard(thickRobe);
    // Each robe takes off 12 and the flat defence 10, so 100 becomes 66, whichever kind of monster
    // attacks.
    for (const RoleType attacker : {RoleType::Near, RoleType::Remote, RoleType::NearBoss, RoleType::RemoteBoss})
        EXPECT_NEAR(PropertityServices::CalculDEF(attributes, 100, attacker), 100 - 2 * 12 - 10, 1e-3);

    const double ownDodge = attributes.GetBaseData(PropertityType::Dodge).BaseVal;
    buffs.AddBuff(petsDodge, &hero);
    TakeCard(lightFeet);
    // What the pet gives and what the card gives must add up, and neither may replace the other.
    EXPECT_EQ(attributes.GetPropertity(PropertityType::Dodge, RoleType::Near)->CurrentVal(), ownDodge + 40 + 120);

    buffs.AddBuff(gearShield, &hero);
    TakeCard(soapBubble);
    buffs.TriBuffEffect(EffectTriType::MonsterCreateComplte);
    EXPECT_EQ(attributes.GetBaseData(PropertityType::Shield).CurrentVal(), attributes.HP().MaxVal / 10);

    buffs.AddBuff(suitRevival, &hero);
    TakeCard(phoenix);
    // The gear and the card each raise him once, so the third death is the last.
    for (const bool standsUp : {true, true, false}) {
        hero.Hurt(hero.CurHP(), ElementType::None, nullptr);
        buffs.TriBuffEffect(EffectTriType::SelfDie);
        EXPECT_EQ(hero.IsActive, standsUp);
    }
}

TEST_F(BattleTest, FireStaysOnTheCellOfABossThatWasHit) {
    constexpr int scorchedEarth = 1107, fireBall = 1001, ogre = 201;
    StartBattle();
    ClearBoard();
    MonsterServices::Instance().CanCreateMonster = false;
    TakeCard(scorchedEarth);
    MyHero().ShotBallAttack->CurHaveBall = {fireBall};
    Monster* boss = Place(ogre, {4, 8}, 1e6);
    // The round should not begin while the boss's banner is still up.
    Player->UntilGone("Panel_BossComeStage");
    Shoot(0);
    UntilFlow(FlowType::PickUp);
    // Taken after the volley, so the difference at LevelUp holds only what the boss loses between
    // the two states, not the hit of the ball.
    const double life = boss->CurHP();
    UntilFlow(FlowType::LevelUp);
    EXPECT_EQ(life - boss->CurHP(), 2 * MyHero().CurATK());
}

TEST_F(BattleTest, AllSkillsTogetherPlayAChapterToItsEnd) {
    StartBattle(8);
    for (const SkillConfig* skill : ConfigService::GetAll<SkillConfig>()) TakeCard(skill->Id);
    Bot().PlayRound(), Bot().PlayRound();
    // Noted after two rounds, so that the restart has to bring back what the skills have gathered
    // by then.
    const std::vector<int> balls = MyHero().ShotBallAttack->CurHaveBall;
    const double life = MyHero().Propertity().HP().MaxVal;
    RestartAndResume();
    EXPECT_EQ(MyHero().ShotBallAttack->CurHaveBall, balls);
    EXPECT_NEAR(MyHero().Propertity().HP().MaxVal, life, 1e-3);
    Bot().PlayToTheEnd();
}

} // namespace
} // namespace Morvell
