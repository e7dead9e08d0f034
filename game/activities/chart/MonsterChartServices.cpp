#include "game/activities/chart/MonsterChartServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/battle/attributes/PropertityServices.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/MonsterRows.h"

#include <algorithm>

namespace Morvell {

namespace {
const LocalMonsterChartData* RecordOfMonster(int monsterID) {
    const MonsterConfig* monster = ConfigService::Get<MonsterConfig>(monsterID);
    return monster ? Player().GetMonsterChartData(monster->MonsterChartID) : nullptr;
}
} // namespace

MonsterChartMeg::MonsterChartMeg(const MonsterChartConfig& row) : Config(&row) {
    for (std::size_t i = 0; i < row.PropertyType.size(); ++i) {
        const auto type = static_cast<PropertityType>(row.PropertyType[i]);
        AllPropertity[type] = {type, row.PropertyBeginValue.at(i), row.PropertyAddValue.at(i)};
    }
    for (std::size_t i = 0; i < row.StarExpend.size(); ++i)
        AllStar.push_back({row.StarExpend[i], ConfigService::Get<MonsterChartStarConfig>(row.StarID.at(i))});
}

int MonsterChartMeg::ID() const { return Config->Id; }
bool MonsterChartMeg::IsMaxLevel(int level) const { return level >= Config->MaxLevel; }

int MonsterChartMeg::GetUpGradeExpend(int level) const {
    return Config->LevelBeginExpend + Config->LevelAddExpend * level - 1;
}

std::vector<Skill_MonsterChartMeg> MonsterChartMeg::GetAllSkill(int star) const {
    std::vector<Skill_MonsterChartMeg> skills;
    for (int step = 0; step < std::ssize(AllStar); ++step)
        if (const int id = AllStar[step].StarConfig->SkillID; id != 0)
            skills.push_back({!HasStep(star, step), ConfigService::Get<MonsterChartSkillConfig>(id)});
    return skills;
}

MonsterChartServices::MonsterChartServices() {
    for (const MonsterChartConfig* row : ConfigService::GetAll<MonsterChartConfig>()) {
        monsterChartID[row->MonsterCharType].push_back(row);
        allMonsterChartMeg.emplace(row->Id, *row);
    }
}

std::unique_ptr<PropertityData> MonsterChartServices::GetPropertity(int monsterID) {
    if (const LocalMonsterChartData* record = RecordOfMonster(monsterID)) return GetPropertity(*record);
    LogError("获取属性错误");
    return nullptr;
}

std::unique_ptr<PropertityData> MonsterChartServices::GetPropertity(const LocalMonsterChartData& record) {
    if (!Instance().allMonsterChartMeg.contains(record.MonsterChartID)) return nullptr;
    const MonsterChartMeg& entry = Instance().GetMonsterChartMeg(record.MonsterChartID);
    auto data = std::make_unique<PropertityData>();
    for (const auto& [type, attribute] : entry.AllPropertity)
        data->GetBaseData(type).BaseVal = attribute.GetPropertity(record.Level);
    for (int step = 0; step < std::ssize(entry.AllStar) && entry.HasStep(record.Star, step); ++step) {
        const MonsterChartStarConfig& star = *entry.AllStar[step].StarConfig;
        for (std::size_t i = 0; i < star.PropertyType.size(); ++i)
            PropertityServices::AddData(*data, star.PropertyType[i], star.PropertyRate.at(i), false);
    }
    data->ReCalAllData();
    return data;
}

MonsterChartServices::Skills MonsterChartServices::GetMonsterChartSkill(int monsterID) const {
    const LocalMonsterChartData* record = RecordOfMonster(monsterID);
    return record ? GetMonsterChartSkill(record->MonsterChartID, record->Star) : Skills();
}

MonsterChartServices::Skills MonsterChartServices::GetMonsterChartSkill(int chartID, int star) const {
    Skills unlocked;
    for (const Skill_MonsterChartMeg& skill : GetMonsterChartMeg(chartID).GetAllSkill(star))
        if (!skill.IsLock) unlocked.push_back(skill.SkillConfig);
    return unlocked;
}

bool MonsterChartServices::MeetMonster(const MonsterConfig& monster) {
    PlayerDataServices& player = Player();
    std::vector<int>& met = player.MetMonsters.Value();
    if (met.empty() && player.UnlockMaxChapterIndex > 1) // he has played since before they were noted
        for (const MonsterConfig* row : ConfigService::GetAll<MonsterConfig>())
            if (player.HaveMonsterChart(row->MonsterChartID)) met.push_back(row->Id);
    if (std::ranges::count(met, monster.Id) > 0) return false;
    met.push_back(monster.Id);
    player.MetMonsters.Save();
    return true;
}

void MonsterChartServices::OnMonsterBeaten(const MonsterConfig& monster) {
    constexpr int ofMonster = 1, ofBoss = 10;
    if (monster.MonsterChartID == 0) return;
    const bool isBoss =
        Instance().GetMonsterChartMeg(monster.MonsterChartID).Config->MonsterCharType == MonsterCharType::Boss;
    Player().AddMonsterChartNumber(monster.MonsterChartID, isBoss ? ofBoss : ofMonster);
}

bool MonsterChartServices::RaiseLevel(int chartID) const {
    const LocalMonsterChartData* record = Player().GetMonsterChartData(chartID);
    const MonsterChartMeg& entry = GetMonsterChartMeg(chartID);
    if (!record || entry.IsMaxLevel(record->Level)) return false;
    const int price = entry.GetUpGradeExpend(record->Level);
    if (record->DebrisNumber < price) return false;
    Player().AddMonsterChartNumber(chartID, -price);
    Player().AddMonsterChartLevel(chartID, 1);
    return true;
}

bool MonsterChartServices::RaiseStar(int chartID) const {
    const LocalMonsterChartData* record = Player().GetMonsterChartData(chartID);
    const MonsterChartMeg& entry = GetMonsterChartMeg(chartID);
    return record && !entry.IsMaxStar(record->Star) &&
           Player().UseMonsterChartNumber(chartID, entry.GetStar(record->Star).BreakExpend);
}

} // namespace Morvell
