/*
 * Finds rows and kinds in the battle tables that no player can come across. ReachChecker works in
 * two steps: Follow starts from the cards of the chapters, the things, the conditions and a few
 * ids written in the code, and lets BuffReach gather what comes from them; Report then goes
 * through the tables and kinds and names what was not reached. Follow must come first, or
 * everything would look unreached. CheckModes runs last, behind the same test for missing tables.
 */
#include "game/config/CheckReach.h"

#include "engine/base/Text.h"
#include "game/config/BuffReach.h"
#include "game/config/CheckModes.h"
#include "game/config/CheckTables.h"
#include "game/config/EnumNames.h"
#include "game/config/rows/ActivityRows.h"
#include "game/config/rows/ArenaRows.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/ChapterRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/RankRows.h"
#include "game/config/rows/SkillRows.h"
#include "game/config/rows/TowerRows.h"
#include "game/config/rows/WarSoulRows.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace Morvell {
namespace {

/// Buffs that the rules themselves give: their ids stand in the code.
constexpr int GivenByTheRules[] = {
    100000, 100001, 100002, // a suit of great gear
    4001, // the protection after a revival for gems
    88888, 1106, // curse and poison, which monsters give each other
    89100, // the bear's pitons of ice freeze pets
    91091, 91092, // the workshop's winds
    70143, // fire that a pet leaves on the floor
};

// Kinds that no row asks for, and why.
constexpr EffectFuncType UnusedEffects[] = {
    EffectFuncType::ProficientElement, EffectFuncType::HaveDeBuff, EffectFuncType::SelectSkill, // name no effect
    EffectFuncType::AddElementBallSkill, // only ticks a card off the offer: AddBallToSelectSkill gives the ball, too
};
constexpr TriCondition UnusedConditions[] = {
    TriCondition::BuffAddition, TriCondition::ThunderRandomBossSub, // always pass, as Direct does
};
constexpr EffectTriType UnusedMoments[] = {
    // Nothing in a battle fires them; a buff can (TriSomeTypeBuff).
    EffectTriType::Collision, EffectTriType::BuffOver, EffectTriType::AddNormalBall, EffectTriType::TargetDieOutBoss,
    EffectTriType::OnMonsterBorn, EffectTriType::StartPetElementEffect,
};
constexpr EffectFindType UnusedShapes[] = {EffectFindType::ClostesNinePalace}; // finds nobody
constexpr int UnusedBuff = 2000; // stands in for a card without a buff, and every card has one

class ReachChecker {
public:
    explicit ReachChecker(const TableReport& report) : _report(report) {}

    void Follow() {
        // The cards of all chapters go into one set, whatever their type, because here it is
        // enough that a buff can be had somewhere. CheckModes asks for one mode at a time.
        std::set<int> cards;
        for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>())
            cards.insert(chapter->SkillGroupLimit.begin(), chapter->SkillGroupLimit.end());
        _reach.FollowCards(cards);
        _reach.FollowThings();
        FollowConditions();
        for (const int id : GivenByTheRules) _reach.ReachBuff(id);
        // This ball is put in by its id, like the buffs above, and not found through a card or a
        // thing.
        constexpr int plainBall = 1000;
        _reach.ReachBall(plainBall);
    }

    void Report() const {
        for (const BuffConfig* buff : ConfigService::GetAll<BuffConfig>())
            if (!_reach.Buffs.contains(buff->Id) && buff->Id != UnusedBuff)
                _report({"BuffConfig", buff->Line, "Id", fmt::format("nothing gives {}", buff->Id)});
        for (const ElementEffectConfig* effect : ConfigService::GetAll<ElementEffectConfig>())
            if (!_reach.ElementEffects.contains(effect->Id))
                _report({"ElementEffectConfig", effect->Line, "Id", fmt::format("nothing sets off {}", effect->Id)});
        ReportKinds("EffectConfig", "FuncType", UnusedEffects, _reach.Effects,
                    NamesOfValues<EffectFuncType, 0, 100, 200, 300, 400, 500, 600, 700, 800, 1000, 1100, 1200, 2000,
                                  3000>());
        ReportKinds("BuffConfig", "TriCondition", UnusedConditions, _reach.Conditions,
                    NamesOfValues<TriCondition, 0, 100, 1000>());
        ReportKinds("BuffConfig", "SkillTriType", UnusedMoments, _reach.Moments,
                    NamesOfValues<EffectTriType, 0, 100, 300, 1000, 5000, 5100, 6000>());
        ReportKinds("ElementEffectConfig", "FindType", UnusedShapes, _reach.Shapes, NamesOfValues<EffectFindType, 0>());
        // C++ has no arrays without elements, so the empty list of exceptions goes straight to the
        // overload that takes a span.
        ReportKinds("ElementEffectConfig", "ElementVFXType", std::span<const ElementVFXType>(), _reach.Visuals,
                    NamesOfValues<ElementVFXType, 0, 100, 200>());
        // The types of these three kinds are written out by hand. A type that is added to the
        // rules has to be added here, or nobody hears when no player can meet it.
        ReportTypes(EffectFuncType::AddShield, "shield", {700, 1200, 1300});
        ReportTypes(EffectFuncType::AddOtherDrop, "drop", {1, 2});
        ReportTypes(EffectFuncType::ChallengeMonsterEffect, "condition of the level",
                    {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14});
    }

private:
    // Tower skills and seasons name their buffs themselves. Element seasons, chapters and
    // challenge days name rows of BuffShowUiConfig, so ReachShown has to take one more step to
    // find the buff.
    void FollowConditions() {
        for (const TowerSkillConfig* skill : ConfigService::GetAll<TowerSkillConfig>()) _reach.ReachBuff(skill->BuffId);
        for (const SeasonConfig* season : ConfigService::GetAll<SeasonConfig>()) _reach.ReachBuff(season->BuffId);
        for (const ElementSeasonConfig* season : ConfigService::GetAll<ElementSeasonConfig>()) ReachShown(season->Buffs);
        for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>()) ReachShown(chapter->ShowBuffId);
        // Each choice is a text with ids between commas, so 101,102 reaches both. A part that is
        // no whole number becomes 0.
        for (const ChallengeDayConfig* day : ConfigService::GetAll<ChallengeDayConfig>())
            for (const std::string& choice : day->ShowBuffId)
                for (const std::string& id : Engine::SplitText(choice, ','))
                    ReachShown({static_cast<int>(Engine::ToInteger(id).value_or(0))});
    }

    void ReachShown(const std::vector<int>& ids) {
        // An id for which no row comes back is passed over without a report.
        for (const int id : ids)
            if (const auto* shown = ConfigService::Get<BuffShowUiConfig>(id)) _reach.ReachBuff(shown->BuffId);
    }

    template <class Kind>
    void ReportKinds(const char* table, const char* column, std::span<const Kind> unused, const std::set<Kind>& reached,
                     const std::map<Kind, std::string_view>& names) const {
        for (const auto& [kind, name] : names)
            if (!reached.contains(kind) && std::ranges::count(unused, kind) == 0)
                _report({table, 0, column, fmt::format("no player meets {} ({})", static_cast<int>(kind), name)});
    }
    // A template can't deduce Kind for a span from a plain array, so this overload takes the
    // arrays and hands them on.
    template <class Kind, std::size_t Count>
    void ReportKinds(const char* table, const char* column, const Kind (&unused)[Count], const std::set<Kind>& reached,
                     const std::map<Kind, std::string_view>& names) const {
        ReportKinds(table, column, std::span<const Kind>(unused), reached, names);
    }

    void ReportTypes(EffectFuncType kind, const char* what, std::initializer_list<int> types) const {
        // When no effect of this kind was reached there is no entry at all, and every type in the
        // list is reported.
        const auto reached = _reach.EffectTypes.find(kind);
        for (const int type : types)
            if (reached == _reach.EffectTypes.end() || !reached->second.contains(type))
                _report({"BuffConfig", 0, "EffectType", fmt::format("no player meets the {} {}", what, type)});
    }

    const TableReport& _report;
    BuffReach _reach;
};

} // namespace

void CheckReach(const TableReport& report) {
    if (!HasTables<BallConfig, BuffConfig, BuffShowUiConfig, BuffTransferConfig, ChallengeDayConfig, ChapterConfig,
                   EffectConfig, ElementEffectConfig, ElementSeasonConfig, EquipConfig, HeroConfig, PetConfig,
                   PetSkillConfig, SeasonConfig, ShrineConfig, SkillConfig, TowerSkillConfig, WarSpiritSkillConfig>())
        return;
    ReachChecker checker(report);
    checker.Follow();
    checker.Report();
    CheckModes(report);
}

} // namespace Morvell
