// How strong monsters and bosses are: the chapter's base values, times what the level and their own row say.

#include "engine/base/Log.h"
#include "game/battle/attributes/PropertityServices.h"

#include "game/activities/chart/MonsterChartServices.h"
#include "game/battle/levels/LevelService.h"
#include "game/battle/monsters/Monster.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/LevelRows.h"
#include "game/config/rows/MonsterRows.h"

#include <algorithm>
#include <cmath>

namespace Morvell {
namespace {

constexpr float SplitAtkRatio = 0.6f;
// Used for a boss whose level gives no ratio of its own.
constexpr int DefaultBossHpRatio = 100;

std::unique_ptr<PropertityData> MakeSet(Monster& monster, int baseHp, int hpRatio, int baseAtk) {
    auto data = std::make_unique<PropertityData>();
    // Converting before the multiplication keeps large products from overflowing an int.
    data->HP().BaseVal = static_cast<double>(baseHp) * hpRatio;
    // Fractions are cut, not rounded: a ratio of 1.5 on 15 gives 22.
    data->ATK().BaseVal = std::trunc(monster.Config->ATKRatio * static_cast<float>(baseAtk));
    PropertityServices::AddMonsterProData(*data, monster);
    // Must follow the additions from the row, because it folds those of the general attributes
    // into their bases. The elements' percentages stay in AddProVal, as just their bases are set.
    data->ReCalAllData();
    return data;
}

// The ratios are growth, so 0.25 multiplies by 1.25, and 0 leaves the attribute alone. SetScale
// multiplies onto earlier factors, so the order among the scales does not matter.
void ScaleByLevel(PropertityData& data) {
    const MonsterBuffData& level = LevelService::Instance().MonsterBuffData;
    if (level.HpAddRatio != 0) data.SetScale(PropertityType::Hp, 1 + level.HpAddRatio);
    if (level.AtkAddRatio != 0) data.SetScale(PropertityType::ATK, 1 + level.AtkAddRatio);
}

} // namespace

std::unique_ptr<PropertityData> PropertityServices::GetMonsterPropertity(Monster& monster) {
    std::unique_ptr<PropertityData> data;
    // The chart comes first for monsters born with it; when it yields nothing, the level's values
    // step in.
    if (monster.BronData.AttrType == AttrType::Chart) data = MonsterChartServices::GetPropertity(monster.Config->Id);
    if (!data) data = GetMonsterBasePropertity(monster);
    // Scales belong after MakeSet: its ReCalAllData makes the maximum the base yet keeps the
    // multiplier, so a scale set earlier would count twice.
    data->SetScale(PropertityType::Hp, monster.IsSplit ? monster.Config->SplitHpRatio : monster.Config->HpRatio);
    if (monster.IsSplit) data->SetScale(PropertityType::ATK, SplitAtkRatio);
    ScaleByLevel(*data);
    return data;
}

// Needs both the chapter and a row for the level at which the monster was born. Without them it
// logs and returns an empty set rather than null, on which the later SetScale calls do nothing.
std::unique_ptr<PropertityData> PropertityServices::GetMonsterBasePropertity(Monster& monster) {
    const LevelService& levels = LevelService::Instance();
    const ChapterConfig* chapter = levels.ChapterConfig;
    const auto level = std::ranges::find(levels.LevelCfgLst, monster.BirthLevel, &LevelConfig::Level);
    if (chapter && level != levels.LevelCfgLst.end())
        return MakeSet(monster, chapter->BaseHp, (*level)->MonsterHpRatio, chapter->BaseATK);
    LogError("{}", chapter ? "关卡数据未找到！" : "章节数据还未初始化！");
    return std::make_unique<PropertityData>();
}

std::unique_ptr<PropertityData> PropertityServices::GetBossPropertity(Monster& monster) {
    const LevelService& levels = LevelService::Instance();
    const ChapterConfig* chapter = levels.ChapterConfig;
    // A boss does without a level row or a chapter: the ratio falls back to 100 and both base
    // values to 1, which makes 100 health before additions and scales. Nothing is logged in that
    // case.
    const int hpRatio = levels.TryGetBossHpRatio(monster.BirthLevel).value_or(DefaultBossHpRatio);
    auto data = MakeSet(monster, chapter ? chapter->BaseHp : 1, hpRatio, chapter ? chapter->BaseATK : 1);
    ScaleByLevel(*data);
    return data;
}

void PropertityServices::AddMonsterProData(PropertityData& monsterProData, Monster& monster) {
    for (const std::string& text : monster.Config->BasePropertity) {
        const auto [id, value] = ReadAttribute(text);
        // No spreading is needed at this point, as MakeSet works out the whole set afterwards.
        AddData(monsterProData, id, value, false);
    }
    constexpr int damageTakenFrom = 20300; // plus the element; negative, as it is per cent
    // Buff data of the monster's own takes the place of the level's as a whole; the two are not
    // mixed.
    const MonsterBuffData& level = monster.BuffData ? *monster.BuffData : LevelService::Instance().MonsterBuffData;
    // The negative id makes AddData treat the value as a percentage: 25 adds 0.25 to the AddProVal
    // of that element. The element's number fills the last two digits, so it has to stay below
    // 100.
    for (const auto& [element, perCent] : {std::pair{ElementType::Fire, level.FireHurtAddValue},
                                           {ElementType::Ice, level.IceHurtAddValue},
                                           {ElementType::Thunder, level.ThunderHurtAddValue},
                                           {ElementType::Laser, level.LaserHurtAddValue},
                                           {ElementType::Missile, level.MissileHurtAddValue}})
        AddData(monsterProData, -(damageTakenFrom + static_cast<int>(element)), perCent, false);
}

} // namespace Morvell
