// Every skill is taken in the same staged battle. It must change what happens there, and a battle that is resumed after
// the first round must go on exactly as the one that was played through.

#include "engine/base/Random.h"
#include "game/app/RoutineHelper.h"
#include "game/battle/attributes/PropertityData.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/balls/BallServices.h"
#include "game/battle/board/MapServices.h"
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
#include "game/battle/resume/RestoreGameService.h"
#include "game/config/rows/SkillRows.h"
#include "tests/battle/BattleFixture.h"

#include <fmt/ranges.h>

#include <set>

namespace Morvell {
namespace {

/// What a skill needs to show: skills taken before and after it, and the hero's share of life.
struct CardSetting {
    std::vector<int> Before, After;
    double Life = 0.45;
    auto operator<=>(const CardSetting&) const = default;
};

const std::map<int, CardSetting> CardSettings = {
    {1104, {{1101}}}, {1108, {{1101}}}, {1204, {{1206}}}, {1304, {{1301}}}, {1405, {{1402}}},
    {1510, {{1501}}}, {1511, {{1503}}}, {1612, {{1605}}}, {1614, {{1613}}}, {1706, {{1006}}},
    {1707, {{1013}}}, {1711, {{}, {1101}}}, {1609, {.Life = 1}}, {1611, {{1709}, {}, 1}}};

/// The record keeps neither the count of balls fired, nor fire on the floor, nor the chances of drops: after a resume
/// these skills act, but not at the very same points.
const std::set<int> CardsThatStartAnew = {1016, 1107, 1704};

class SkillCardsTest : public BattleTest, public testing::WithParamInterface<int> {
protected:
    static constexpr int ChapterWithAllSkills = 6, Rounds = 3;

    struct Record {
        std::vector<SaveMonsterInfo> Board;
        HeroSaveData Hero;
        OnBattleData Figures;
    };
    /// A line for each time that the player may aim, and one for what rounds don't show.
    using Story = std::vector<std::string>;
    struct Stories {
        Story Straight, Resumed;
    };

    void Stage() {
        StartBattle(ChapterWithAllSkills);
        ClearBoard();
        constexpr int slime = 100, shooter = 107, weak = 1, strong = 15;
        for (const auto& [pos, level] : std::initializer_list<std::pair<GridPoint, int>>{
                 {{1, 1}, weak},    {{3, 1}, strong},  {{1, 3}, weak},    {{5, 3}, strong},   {{7, 3}, weak},
                 {{3, 5}, strong},  {{7, 5}, strong},  {{9, 7}, weak},    {{11, 9}, strong},  {{5, 7}, weak},
                 {{7, 11}, strong}, {{3, 11}, strong}, {{9, 11}, strong}, {{11, 13}, strong}, {{1, 9}, strong}}) {
            Monster* monster = MonsterServices::Instance().CreatMonster({pos.y == 9 ? shooter : slime, pos, level, 1}, false);
            monster->Birth(false);
            if (level == weak) monster->SetCurHP(MyHero().CurATK() * (pos.y == 1 ? 0.5 : 2.5));
        }
        BallServices::AddBall(&MyHero(), BallServices::NormalBallId, 5);
        RestoreGameService::Instance().SaveData();
        _start = LastRecord();
    }

    Stories Play(const CardSetting& setting, int skill) {
        Resume(_start, 1);
        MyHero().SetCurHP(MyHero().Propertity().HP().MaxVal * setting.Life);
        for (const int id : setting.Before) Take(id);
        if (skill != 0) Take(skill);
        for (const int id : setting.After) Take(id);
        PlayRound(1);
        const Record record = LastRecord();
        Stories stories;
        stories.Straight = PlayOn();
        Resume(record, 2);
        stories.Resumed = PlayOn();
        return stories;
    }

private:
    static Record LastRecord() {
        const RestoreGameService& saved = RestoreGameService::Instance();
        return {saved.SaveBattleCellInfo, saved.HeroSaveData, saved.OnBattleData};
    }

    void Resume(const Record& record, int round) {
        StartRoutine(RoutineRunner::Instance(), BattleServices::Instance().StopBattle(false, {}, {}));
        Player->Until("the end of the battle", [] { return !BattleServices::Instance().InBattle(); });
        RestoreGameService& saved = RestoreGameService::Instance();
        saved.SaveBattleCellInfo.SetValue(record.Board);
        saved.HeroSaveData.SetValue(record.Hero);
        saved.OnBattleData.SetValue(record.Figures);
        Morvell::Player().LevelIndex.SetValue(1);
        Morvell::Player().CurLevelID.SetValue(LevelService::Instance().StartLevelID());
        BattleServices::Instance().RestoreBattle();
        MonsterServices::Instance().CanCreateMonster = false;
        RunToAim(round);
    }

    static void Take(int id) {
        BattleSkillData card(ConfigService::Get<SkillConfig>(id));
        BattleSkillServices::Instance().SelectSkill(&card, &MyHero(), true, true, true);
    }

    /// A frame is a step, and each state has dice of its own: two battles differ only where their rules do.
    void RunToAim(int round) {
        FlowType flow = FlowType::None;
        for (int frames = 0; !AutoPlayer::CanAim() || !VFXServices::Instance().CheckVfxComplet(); ++frames) {
            if (frames > 10000) throw Error("the battle waits in " + NameOfBattleState());
            if (std::exchange(flow, Battle().CurrentFlow) != flow) Random::Seed(round * 100 + static_cast<int>(flow));
            Engine->Frame(0.02f);
        }
    }

    void PlayRound(int round) {
        for (Monster* monster : MonsterServices::Instance().CurMonsters) monster->HpDropNum = 0;
        BattleServices::Instance().AddBattleBall(1);
        MyHero().SetPos(MapServices::Instance().RoleDefaultCenter);
        MyHero().TryShoot(glm::normalize(Vec2(round == 2 ? 0.42f : 0.7f, 1)));
        RunToAim(round + 1);
    }

    Story PlayOn() {
        Story story{Look()};
        for (int round = 2; round <= Rounds; ++round) PlayRound(round), story.push_back(Look());
        story.push_back(TryRareMoments());
        return story;
    }

    static std::string Look() {
        const BattleServices& battle = BattleServices::Instance();
        PropertityData& hero = MyHero().Propertity();
        std::string line = fmt::format("balls {}, life {:.1f}, chances {} {} {}, waits {}, defence {}, bosses {:.2f},",
                                       MyHero().ShotBallAttack->CurHaveBall, MyHero().CurHP(), battle.IceAddition,
                                       battle.ThunderAddition, battle.CurHpDropRatioAddition,
                                       battle.CurRemoteReadyRound, hero.DEF().AddProVal,
                                       PropertityServices::CalculateTargetATKAddition(hero, RoleType::NearBoss, 1));
        using enum PropertityType;
        for (const auto type : {Hp, Crit, Dodge}) line += fmt::format(" {:.1f}", hero.GetBaseData(type).MaxVal);
        for (const auto element : {ElementType::Normal, ElementType::Fire, ElementType::Ice, ElementType::Thunder,
                                   ElementType::Dark})
            line += fmt::format(" {:.1f}", PropertityServices::CalculateDamage(hero, element, 1));
        line += fmt::format(", combo {}", BallServices::Instance().GetBallHitCount(ElementType::Fire));
        std::map<GridPoint, std::string> board;
        for (Monster* monster : MonsterServices::Instance().CurMonsters) {
            board[monster->Pos] = fmt::format("{:.1f}", monster->CurHP());
            for (const auto& [debuff, rounds] : monster->MyBuffState().DeBuffState.DeBuffs)
                board[monster->Pos] += fmt::format("/{}x{}", static_cast<int>(debuff), rounds);
        }
        for (const auto& [pos, text] : board) line += fmt::format(" ({} {}) {}", pos.x, pos.y, text);
        return line;
    }

    /// The last wave, a healed monster, a boss, a choice, a death.
    std::string TryRareMoments() {
        constexpr int choiceAtBossBuff = 70101;
        Hero& hero = MyHero();
        BuffState& buffs = hero.MyBuffState();
        LevelService& levels = LevelService::Instance();
        MonsterServices::Instance().CreatMonster({100, {3, 13}, 15, 1}, false)->Birth(false);
        const int level = std::exchange(levels.CurLevelID, levels.EndLevelID());
        Random::Seed(1);
        buffs.TriBuffEffect(EffectTriType::MonsterCreateComplte);
        levels.CurLevelID = level;
        RunToAim(0);
        std::string line = Look();
        const float dropChance = DropService::Instance().EquipChance();
        buffs.TriBuffEffect(EffectTriType::OnMonsterCreateComplete);
        buffs.TriBuffEffect(EffectTriType::SelectSkill);
        hero.Hurt(hero.CurHP(), ElementType::None, nullptr);
        if (!hero.IsActive) buffs.TriBuffEffect(EffectTriType::SelfDie);
        return line + fmt::format(", drops {}, healing {}, boss {}, all {}, alive {}",
                                  DropService::Instance().EquipChance() > dropChance,
                                  HeroServices::Instance().HaveHeroTriSkill(nullptr, 10), buffs.HaveBuff(choiceAtBossBuff),
                                  BattleSkillServices::Instance().CanChooseTotalSkill(), hero.IsActive);
    }

    Record _start;
};

TEST_P(SkillCardsTest, EachChangesTheBattleAndOutlastsAResume) {
    Stage();
    std::map<CardSetting, Stories> without{{{}, Play({}, 0)}};
    ASSERT_EQ(Play({}, 0).Straight, without[{}].Straight) << "the same battle twice";
    ASSERT_EQ(without[{}].Resumed, without[{}].Straight);
    if (std::getenv("STORY")) std::cout << fmt::format("{}\n", fmt::join(without[{}].Straight, "\n"));
    for (const SkillConfig* skill : ConfigService::GetAll<SkillConfig>()) {
        if (skill->Group != GetParam()) continue;
        SCOPED_TRACE(fmt::format("skill {}", skill->Id));
        const CardSetting setting = CardSettings.contains(skill->Id) ? CardSettings.at(skill->Id) : CardSetting{};
        if (!without.contains(setting)) without[setting] = Play(setting, 0);
        const Stories with = Play(setting, skill->Id);
        EXPECT_TRUE(with.Straight != without[setting].Straight) << "changes nothing";
        if (CardsThatStartAnew.contains(skill->Id)) EXPECT_NE(with.Resumed, without[setting].Resumed);
        else EXPECT_EQ(fmt::to_string(fmt::join(with.Resumed, "\n")), fmt::to_string(fmt::join(with.Straight, "\n")));
    }
}

INSTANTIATE_TEST_SUITE_P(Groups, SkillCardsTest, testing::Range(1, 9));

} // namespace
} // namespace Morvell
