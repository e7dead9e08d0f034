// No task asks for more than the other tables allow a player who pays nothing, in the time that he has for it.
// Whether he really gets there is shown by bench_Days with TASKS=1.

#include "game/config/AllRows.h"
#include "game/config/ConfigService.h"
#include "game/config/ShopRules.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Morvell {
namespace {

// MostProgress works out from the other tables how far a player can get with one task; the helpers
// above it count rows, days, draws and glory. The first test holds each task's Value against that
// bound.
class TaskTargets : public testing::Test {
protected:
    static constexpr int WornPieces = 6, DayTabs = 6;

    TaskTargets() {
        ConfigService::PreLoad();
        ConfigService::InitConfig(ReadTableFolder(ASSETS "/tables"), [](const TableFault&) {});
    }
    ~TaskTargets() override { ConfigService::PreLoad(); }

    // valueOf may also return a bool; true adds 1, so the same helper counts the rows that meet a
    // condition.
    template <class Row> static int Sum(auto valueOf) {
        int sum = 0;
        for (const Row* row : ConfigService::GetAll<Row>()) sum += valueOf(*row);
        return sum;
    }
    // Begins at 0, so an empty table, or one where no row fits, gives 0. The explicit int lets
    // valueOf return other number types.
    template <class Row> static int Highest(auto valueOf) {
        int highest = 0;
        for (const Row* row : ConfigService::GetAll<Row>()) highest = std::max<int>(highest, valueOf(*row));
        return highest;
    }
    static int DaysOf(CalendarEvent event) { return ConfigService::Get<CalendarConfig>(static_cast<int>(event))->Days; }
    // Takes the last row in the order of the table, so PlayerExpConfig must be sorted by level.
    static int TopLevel() { return ConfigService::GetLast<PlayerExpConfig>()->Id; }
    static int Chapters() {
        return Sum<ChapterConfig>([](auto& chapter) { return chapter.Type == 0; });
    }

    // The first three groups have fixed spans. For the rest the label leads to a row of
    // CarnivalConfig, and the days before its ExchangeTime are lost: with 7 days and an
    // ExchangeTime of 2, 5 remain. A label without such a row gives 0 days, and with it a bound of
    // 0 wherever days are multiplied.
    static int DaysFor(const TaskConfig& task) {
        if (task.Group == TaskGroup::Daily) return 1;
        if (task.Group == TaskGroup::Week) return 7;
        if (task.Group == TaskGroup::Mian) return 365;
        return Highest<CarnivalConfig>([&](auto& carnival) {
            return carnival.TaskLabel == task.Label ? DaysOf(CalendarEvent::Carnival) - carnival.ExchangeTime : 0;
        });
    }
    // Counts the draws that adverts pay for. Allowances that are not given anew each day add
    // nothing, as the result is multiplied by days.
    static int FreeDrawsADay(bool onlyEggs) {
        return Sum<ShopItemConfig>([&](auto& good) {
            const ShopBoxType box = ShopRules::BoxTypeOf(good.ShopModelType);
            const ShopItemMeg adverts = ShopRules::AdAllowance(good);
            const bool counts = onlyEggs ? box == ShopBoxType::PetBox : box != ShopBoxType::N;
            return counts && adverts.ShopADMaxType == ShopItemMeg::Span::OneDay ? adverts.ADMaxCount : 0;
        });
    }
    static int GloryOf(const TaskConfig& task) {
        // Tasks that ask for glory are left out, so that the bound for them does not rest on their
        // own rewards.
        if (task.Group != TaskGroup::Week || task.Type == TaskType::GetHonorValue) return 0;
        const std::string& first = ConfigService::Get<AwardConfig>(task.Rewards)->GetItems.at(0);
        // Only the first thing of the award is looked at. In a text such as 7:-1:20, stoi stops at
        // the first colon and gives 7, and the part after the last colon gives the amount, 20.
        return std::stoi(first) == static_cast<int>(GoodsId::Glory) ? std::stoi(first.substr(first.rfind(':') + 1)) : 0;
    }

    /// 0 for a kind that no row has had so far: whoever adds one says here what bounds it.
    static int MostProgress(const TaskConfig& task) {
        // The first two are row ids, in Dictconfig and ActivityConfig, which happen to be equal.
        // The third is the time in a day for which energy is counted, 43200 seconds.
        constexpr int energyIntervalSetting = 3, dailyChallenge = 3, wakingSeconds = 12 * 3600;
        const ChapterConfig& first = *ConfigService::GetAll<ChapterConfig>().front();
        const int days = DaysFor(task);
        // Counts only what comes back with time: if the setting were 600 seconds, a day would give
        // 43200 / 600 = 72.
        const int energy =
            days * wakingSeconds / std::stoi(ConfigService::Get<Dictconfig>(energyIntervalSetting)->value);
        const int gearLevel = Highest<EquipQualityLevelConfig>([](auto& quality) { return quality.MaxLevel; });
        // For the tasks about grades, Code must be the id of a quality; a Code without a row makes
        // their bound 0.
        const bool isQuality = ConfigService::Get<EquipQualityLevelConfig>(task.Code) != nullptr;
        const auto talents = [](TalentType chain) {
            // Talents that need a higher level than the table of levels reaches can never be had
            // and are not counted.
            return Sum<TalentConfig>([=](auto& one) { return one.TalentType == chain && one.NeedLv <= TopLevel(); });
        };
        switch (task.Type) {
            using enum TaskType;
        case LoginGame:
            return 1;
        case PassChapter:
            return Chapters();
        case PlayerLevel:
            return TopLevel();
        case ExpendEnergy:
            return energy;
        case ChallengeChapter:
            return energy / first.Use;
        case KillMonster:
            // The division comes first, so that only whole runs count: 72 energy at 5 a run is 14
            // runs, and with 10 levels that makes 140, not 144.
            return energy / first.Use * first.LevelNum;
        case DayChallenge:
            return days * ConfigService::Get<ActivityConfig>(dailyChallenge)->Times;
        case GetNormalTalent:
            return talents(TalentType::Normal);
        case GetHighTalent:
            return talents(TalentType::Advanced);
        case OpenBox:
        case BuyGoods:
            return days * FreeDrawsADay(false);
        case OpenPetBox:
            return days * FreeDrawsADay(true);
        case UpgradeEquip:
            // Reckons with the quality of id 0. The first level needs no upgrade, hence the 1
            // taken off: a MaxLevel of 20 gives 6 * 19 = 114.
            return WornPieces * (ConfigService::Get<EquipQualityLevelConfig>(0)->MaxLevel - 1);
        case EquipUpgrade:
            return gearLevel;
        case AllDressedEquipLevel:
            // Here Code is a level, not a quality. If no quality reaches it, not one piece can.
            return task.Code <= gearLevel ? WornPieces : 0;
        case DressGradeEquip:
        case GetGradeEquip:
            return isQuality ? WornPieces : 0;
        case GetGradePet:
            // Pets of a higher grade count too, one for each row of the table.
            return Sum<PetConfig>([&](auto& pet) { return static_cast<int>(pet.Grade) >= task.Code; });
        case PetLevel:
            return Highest<PetQualityLevelConfig>([](auto& quality) { return quality.MaxLevel; });
        case FinishDailyTask:
            return days * Sum<TaskConfig>([](auto& one) {
                       // The task that counts finished tasks does not count itself.
                       return one.Group == TaskGroup::Daily && one.Type != TaskType::FinishDailyTask;
                   });
        case GetHonorValue:
            // The glory of each weekly task is added once, without regard to days.
            return Sum<TaskConfig>(GloryOf);
        default:
            // EachTaskLiesWithinTheTables also wants a Value above 0, so a task of an unknown kind
            // fails there and is not passed over.
            return 0;
        }
    }
};

TEST_F(TaskTargets, EachTaskLiesWithinTheTables) {
    for (const TaskConfig* task : ConfigService::GetAll<TaskConfig>()) {
        SCOPED_TRACE(task->Id);
        EXPECT_GT(task->Value, 0);
        EXPECT_LE(task->Value, MostProgress(*task));
        // A follow-up task must have a higher id than the one it follows; 0 means that there is
        // none.
        EXPECT_TRUE(task->ChildID == 0 || task->ChildID > task->Id) << "or it is never listed";
        EXPECT_TRUE(task->Group != TaskGroup::Week || task->Label <= DayTabs);
    }
}

// Compares the conditions that open a function with the highest targets among the weekly tasks, so
// that a task does not ask for something still locked.
TEST_F(TaskTargets, WhatTheSevenDaysAskForOpensWithinTheChaptersThatTheyAskFor) {
    const auto highest = [](TaskType type) {
        return Highest<TaskConfig>(
            [=](auto& task) { return task.Group == TaskGroup::Week && task.Type == type ? task.Value : 0; });
    };
    // Row ids in FunctionConfig.
    constexpr int shop = 2, gearLevels = 4, hall = 11, challenge = 12, pets = 30, talents = 31;
    for (const int id : {shop, gearLevels, hall, challenge, pets, talents}) {
        const FunctionConfig& function = *ConfigService::Get<FunctionConfig>(id);
        for (std::size_t i = 0; i < function.ConditionTypes.size(); ++i) {
            // The two lists run side by side; at() throws if a condition has no argument.
            const int value = function.ConditionArgs.at(i);
            if (static_cast<ConditionType>(function.ConditionTypes[i]) == ConditionType::Chpater)
                EXPECT_LE(ConfigService::Get<ChapterConfig>(value)->Index, highest(TaskType::PassChapter)) << id;
            else
                EXPECT_LE(value, highest(TaskType::PlayerLevel)) << id;
        }
    }
}

TEST_F(TaskTargets, TheRewardsOfJigsawAndFundsCanBeReached) {
    for (const JigsawTaskConfig* task : ConfigService::GetAll<JigsawTaskConfig>()) {
        const JigsawConfig& jigsaw = *ConfigService::Get<JigsawConfig>(task->JigsawId);
        // Two limits apply, and the lower one holds: with a JigsawMax of 20, a DayMax of 3 and 7
        // days, 21 could drop but 20 do. MaxPosition then caps it again.
        const int drops = std::min(jigsaw.JigsawMax, jigsaw.DayMax * DaysOf(CalendarEvent::Jigsaw));
        EXPECT_LE(task->Num, std::min(jigsaw.MaxPosition, drops)) << task->Id;
    }
    for (const GradeChapterAwardConfig* row : ConfigService::GetAll<GradeChapterAwardConfig>())
        EXPECT_LT(ConfigService::Get<ChapterConfig>(row->UnLockChapterID)->Index, Chapters()) << row->Id;
    for (const GradeLevelAwardConfig* row : ConfigService::GetAll<GradeLevelAwardConfig>())
        EXPECT_LE(std::ranges::max(row->TargetLevel), TopLevel()) << row->Id;
}

} // namespace
} // namespace Morvell
