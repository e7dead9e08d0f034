// What each mode is worth to a player who has really lived that long. On the morning after an evening that bench_Days has
// kept he plays one battle of a mode, first some with care, then as many without; a table says how they went.
//
//     KEEP=folder       the evenings of a careful player: DAYS=50 KEEP=folder bench_Days --gtest_filter='*Careful'
//     EVENINGS=3,15     which of them (3,7,15,30,50)        MODES=cavern,tower   which modes (all)
//     SEEDS=12          battles of each kind (6)
//
// minutes   of a battle, with the time that a person thinks about each shot
// won       in per cent. The seasons know no victory: there it is the expected place of the best battle among 50, in the
//           arena as if its season had begun that morning: a real one began days ago, with weaker rivals
// gold      that a careful battle pays, beside a sweep of the last chapter that he has won, which costs 5 energy: 2 is
//           twice as much. The gift of the wheel, which every battle begins with, is left out
// things    plans, food and gear, in the same way
// brings    what else a careful battle gives, on average over all evenings

#include "engine/base/Time.h"
#include "game/activities/hall/ActivityServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/battle/core/BattleServices.h"
#include "game/config/DropTexts.h"
#include "game/config/rows/ArenaPrizeRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/DropRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/RankRows.h"
#include "game/equipment/EquipServices.h"
#include "tests/player/Errands.h"
#include "tests/player/EveningFixture.h"

#include <cmath>

namespace Morvell {

namespace {
const ChapterConfig& Newest() { return *BattleServices::Instance().GetChapterConfig(Player().UnlockMaxChapterIndex); }

/// A place among the computer-run mages of a group, the ratios of whose scores lie evenly between the two.
double PlaceOf(double damage, std::int64_t least, std::int64_t most, int size) {
    const auto best = static_cast<double>(most);
    return 1 + (size - 1) * std::clamp(std::log(best / std::max(damage, 1.0)) / std::log(best / least), 0.0, 1.0);
}
double PlaceInRanked(double damage) {
    const auto& grade = *ConfigService::Get<QualifyingConfig>(static_cast<int>(Player().NowRankGrade));
    return PlaceOf(damage, grade.RobotHurtMin, grade.RobotHurtMax, grade.TotalNumber);
}
double PlaceInArena(double damage) {
    const ElementGradeConfig* grade = nullptr;
    for (const ElementGradeConfig* row : ConfigService::GetAll<ElementGradeConfig>())
        if (Newest().Id >= row->Chapter) grade = row;
    return PlaceOf(damage, grade->RobotHurtMin, grade->RobotHurtMax, grade->LastPlaces.back());
}

struct Mode {
    std::string Name, Price;
    std::function<void(Walker&)> Play;
    double (*Place)(double damage) = nullptr; ///< of a season
};
using enum ActivityType;
const Mode Modes[] = {
    {"newest", "5 energy", [](Walker& me) { Errands::PlayChapter(me, Newest().Index); }},
    {"last", "5 energy", [](Walker& me) { Errands::PlayChapter(me, Newest().Index - 1); }},
    {"challenge", "free", [](Walker& me) { Errands::PlayHallBattle(me, Challenge, "challenge"); }},
    {"reel", "5 energy", [](Walker& me) { Errands::PlayHallBattle(me, Reel, "reel"); }},
    {"cavern", "5 energy", [](Walker& me) { Errands::PlayHallBattle(me, Cavern, "cavern"); }},
    {"tower", "torch", Errands::ClimbTower},
    {"arena", "5 energy", Errands::PlayArena, PlaceInArena},
    {"ranked", "5 energy", Errands::PlayRanked, PlaceInRanked},
    {"workshop", "free", Errands::VisitWorkshop},
    {"turret", "free", Errands::PlayTurret},
};

struct Pay {
    double Gold = 0, Things = 0;
};

/// On average.
Pay PayOfSweep() {
    const DropConfig& drops = *ConfigService::Get<DropConfig>(Newest().Id - 1);
    const DropRange gear = ReadDropRange(drops.BossDropRange).value_or(DropRange{});
    return {double(drops.CoinMax), drops.ItemMax + drops.PetItemMax + (gear.Least + gear.Most) / 2.0};
}

bool IsPlanOrFood(int item) { return (item >= 2000 && item <= 2005) || (item >= 2020 && item <= 2023); }
bool IsExperience(int item) {
    return item == static_cast<int>(GoodsId::EXP) || item == static_cast<int>(GoodsId::WarMakesExp);
}

/// All battles of a mode on one morning by players of one temper.
struct Outcome {
    int Battles = 0, Victories = 0;
    double Seconds = 0, Rounds = 0, BestDamage = 0, Place = 0;
    Pay Paid, Sweep;
    std::map<int, double> Items;

    void Add(const Diary& diary, double gear) {
        for (const Diary::Battle& battle : diary.Battles) {
            constexpr double thinking = 2;
            ++Battles;
            Victories += battle.IsWon;
            Rounds += battle.Rounds;
            Seconds += battle.Seconds + battle.Rounds * thinking;
            BestDamage = std::max(BestDamage, battle.Damage);
            Paid.Gold -= battle.WheelGold;
        }
        for (const auto& [id, item] : diary.Items.Accounts) {
            if (id == static_cast<int>(GoodsId::Gold)) Paid.Gold += item.Earned;
            else if (IsPlanOrFood(id)) Paid.Things += item.Earned;
            else if (!IsExperience(id)) Items[id] += item.Earned;
        }
        Paid.Things += gear;
    }
};
} // namespace

class SideModes : public EveningTest {
protected:
    Outcome Play(const Mode& mode, int evening, Temper temper) {
        constexpr int sunday = 3; // the first day is a Friday; on Sundays the hall is open as a whole
        Outcome outcome;
        for (int seed = 1; seed <= (std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : 6); ++seed) {
            int morning = evening + 1;
            if (mode.Name == "reel" || mode.Name == "cavern") morning += (7 + sunday - morning % 7) % 7;
            Wake(std::getenv("KEEP"), evening, morning, seed);
            Diary diary;
            Walker me(*Player, temper, seed, diary);
            me.BackToMain();
            diary = {};
            diary.CountBelongings();
            const auto gear = EquipServices::Instance().AllEquips.size();
            try {
                mode.Play(me);
                me.BackToMain();
            } catch (const Error& error) {
                ADD_FAILURE() << mode.Name << " after evening " << evening << ": " << error.what();
            }
            outcome.Add(diary, double(EquipServices::Instance().AllEquips.size() - gear));
            outcome.Sweep = PayOfSweep();
        }
        if (mode.Place) outcome.Place = mode.Place(outcome.BestDamage);
        return outcome;
    }
};

TEST_F(SideModes, AreWorthTheirPrice) {
    ASSERT_TRUE(std::getenv("KEEP")) << "it needs the evenings of bench_Days";
    const std::vector<std::string> evenings = Words("EVENINGS", "3,7,15,30,50"), chosen = Words("MODES", "");
    std::string table = fmt::format("{:20}", "evening");
    const int width = 5 * static_cast<int>(evenings.size());
    for (const char* title : {"minutes", "rounds", "won with care", "won without", "gold in sweeps", "things in sweeps"})
        table += fmt::format(" |{:>{}}", title, width);
    table += fmt::format(" | brings\n{:20}", "");
    for (int group = 0; group < 6; ++group) {
        table += " |";
        for (const std::string& evening : evenings) table += fmt::format("{:>5}", evening);
    }
    for (const Mode& mode : Modes) {
        if (!chosen.empty() && !std::ranges::count(chosen, mode.Name)) continue;
        std::array<std::string, 6> groups;
        std::map<int, double> items;
        int battles = 0;
        for (const std::string& evening : evenings) {
            const Outcome careful = Play(mode, std::stoi(evening), Temper::Careful),
                          careless = Play(mode, std::stoi(evening), Temper::Careless);
            if (careful.Battles == 0 || careless.Battles == 0) {
                for (std::string& group : groups) group += "    -";
                continue;
            }
            const auto success = [&](const Outcome& outcome) {
                return mode.Place ? fmt::format("{:>5}", fmt::format("#{:.0f}", outcome.Place))
                                  : fmt::format("{:5}", 100 * outcome.Victories / outcome.Battles);
            };
            groups[0] += fmt::format("{:5.1f}", careful.Seconds / careful.Battles / 60);
            groups[1] += fmt::format("{:5.0f}", careful.Rounds / careful.Battles);
            groups[2] += success(careful);
            groups[3] += success(careless);
            groups[4] += fmt::format("{:5.1f}", careful.Paid.Gold / careful.Battles / careful.Sweep.Gold);
            groups[5] += fmt::format("{:5.1f}", careful.Paid.Things / careful.Battles / careful.Sweep.Things);
            for (const auto& [id, count] : careful.Items) items[id] += count;
            battles += careful.Battles;
        }
        table += fmt::format("\n{:10}{:>10}", mode.Name, mode.Price);
        for (const std::string& group : groups) table += " |" + group;
        table += " |";
        for (const auto& [id, count] : items)
            if (const double each = count / battles; each >= 0.1)
                table += fmt::format(" {:.1f} {}", each,
                                     LanguageHelper::GetLanguage(ConfigService::Get<ItemConfig>(id)->Name));
    }
    fmt::print("{}\n", table);
}

} // namespace Morvell
