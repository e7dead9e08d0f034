#include "game/config/CheckReach.h"

#include "engine/base/Text.h"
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
#include <cstdlib>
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
struct EffectThatGives {
    EffectFuncType Kind;
    std::vector<int> Buffs;
};
/// What effects give beside the numbers of their row.
const EffectThatGives GivenByEffects[] = {
    {EffectFuncType::RandomTide, {70034, 70035}},
    {EffectFuncType::WarSoulSecKillDamage, {941102}},
    {EffectFuncType::WarSoulSMaxDamage, {941301}},
    {EffectFuncType::CreateMonster, {943203, 943204}}, // the poison jar's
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
        FollowCards();
        FollowThings();
        FollowConditions();
        for (const int id : GivenByTheRules) ReachBuff(id);
        constexpr int plainBall = 1000;
        ReachBall(plainBall);
    }

    void Report() const {
        for (const BuffConfig* buff : ConfigService::GetAll<BuffConfig>())
            if (!_buffs.contains(buff->Id) && buff->Id != UnusedBuff)
                _report({"BuffConfig", buff->Line, "Id", fmt::format("nothing gives {}", buff->Id)});
        for (const ElementEffectConfig* effect : ConfigService::GetAll<ElementEffectConfig>())
            if (!_elementEffects.contains(effect->Id))
                _report({"ElementEffectConfig", effect->Line, "Id", fmt::format("nothing sets off {}", effect->Id)});
        ReportKinds("EffectConfig", "FuncType", UnusedEffects, _effects,
                    NamesOfValues<EffectFuncType, 0, 100, 200, 300, 400, 500, 600, 700, 800, 1000, 1100, 1200, 2000,
                                  3000>());
        ReportKinds("BuffConfig", "TriCondition", UnusedConditions, _conditions,
                    NamesOfValues<TriCondition, 0, 100, 1000>());
        ReportKinds("BuffConfig", "SkillTriType", UnusedMoments, _moments,
                    NamesOfValues<EffectTriType, 0, 100, 300, 1000, 5000, 5100, 6000>());
        ReportKinds("ElementEffectConfig", "FindType", UnusedShapes, _shapes, NamesOfValues<EffectFindType, 0>());
        ReportKinds("ElementEffectConfig", "ElementVFXType", std::span<const ElementVFXType>(), _visuals,
                    NamesOfValues<ElementVFXType, 0, 100, 200>());
        ReportTypes(EffectFuncType::AddShield, "shield", {700, 1200, 1300});
        ReportTypes(EffectFuncType::AddOtherDrop, "drop", {1, 2});
        ReportTypes(EffectFuncType::ChallengeMonsterEffect, "condition of the level",
                    {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14});
    }

private:
    // --- what players get ---

    void FollowCards() {
        std::set<int> groups;
        for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>())
            groups.insert(chapter->SkillGroupLimit.begin(), chapter->SkillGroupLimit.end());
        for (const SkillConfig* card : ConfigService::GetAll<SkillConfig>())
            if (groups.contains(card->Group)) ReachBuff(card->BuffId);
    }

    void FollowThings() {
        for (const EquipConfig* equip : ConfigService::GetAll<EquipConfig>()) ReachBuffs(equip->Additions);
        for (const PetConfig* pet : ConfigService::GetAll<PetConfig>())
            for (const int id : pet->PetSkills)
                if (const PetSkillConfig* skill = ConfigService::Get<PetSkillConfig>(id))
                    ReachBuff(skill->PetSkillBuffId), ReachBuffs(skill->DefaultBuffId);
        for (const auto* skill : ConfigService::GetAll<WarSpiritSkillConfig>()) ReachBuff(skill->BuffId);
        for (const HeroConfig* hero : ConfigService::GetAll<HeroConfig>()) ReachBuffs(hero->Passive);
        for (const ShrineConfig* step : ConfigService::GetAll<ShrineConfig>())
            if (step->IsBuff == 1 && step->AdditionType == 0) ReachBuff(step->AdditionValue);
    }

    void FollowConditions() {
        for (const TowerSkillConfig* skill : ConfigService::GetAll<TowerSkillConfig>()) ReachBuff(skill->BuffId);
        for (const SeasonConfig* season : ConfigService::GetAll<SeasonConfig>()) ReachBuff(season->BuffId);
        for (const ElementSeasonConfig* season : ConfigService::GetAll<ElementSeasonConfig>()) ReachShown(season->Buffs);
        for (const ChapterConfig* chapter : ConfigService::GetAll<ChapterConfig>()) ReachShown(chapter->ShowBuffId);
        for (const ChallengeDayConfig* day : ConfigService::GetAll<ChallengeDayConfig>())
            for (const std::string& choice : day->ShowBuffId)
                for (const std::string& id : Engine::SplitText(choice, ','))
                    ReachShown({static_cast<int>(Engine::ToInteger(id).value_or(0))});
    }

    void ReachShown(const std::vector<int>& ids) {
        for (const int id : ids)
            if (const auto* shown = ConfigService::Get<BuffShowUiConfig>(id)) ReachBuff(shown->BuffId);
    }

    // --- what these lead to ---

    void ReachBuffs(const std::vector<int>& ids) {
        for (const int id : ids) ReachBuff(id);
    }

    void ReachBuff(int id) {
        const BuffConfig* buff = ConfigService::Get<BuffConfig>(std::abs(id));
        if (!buff || !_buffs.insert(buff->Id).second) return;
        _conditions.insert(buff->TriCondition);
        _moments.insert(buff->SkillTriType);
        const std::size_t effects = std::min({buff->TriEffectId.size(), buff->EffectType.size(), buff->EffectValue.size()});
        for (std::size_t i = 0; i < effects; ++i)
            if (const auto* effect = ConfigService::Get<EffectConfig>(buff->TriEffectId[i]))
                ReachEffect(effect->FuncType, buff->EffectType[i], buff->EffectValue[i]);
    }

    void ReachEffect(EffectFuncType kind, int type, int value) {
        _effects.insert(kind);
        _types[kind].insert(type);
        for (const EffectThatGives& effect : GivenByEffects)
            if (effect.Kind == kind) ReachBuffs(effect.Buffs);
        using enum EffectFuncType;
        switch (kind) {
        case AddPetBuffRandom: case IceShield: ReachBuff(type); [[fallthrough]];
        case AddBuff: case AddPetBuff: case RepeatPetSKill: case AddSceneBuff: return ReachBuff(value);
        case ElementEffect: case SkillElementEffect: case PetTriElementEffect: return ReachElementEffect(value);
        case CopyBall: case ShootObj: case AddBall: case ChangeBall: case CreateBall: case AddBallToSelectSkill:
        case ShadowShot: return ReachBall(type);
        case BuffTransfer: case PetBuffTransfer:
            if (const auto* transfer = ConfigService::Get<BuffTransferConfig>(value)) ReachBuffs(transfer->Transfer);
            return;
        case AddSkill:
            if (const SkillConfig* card = ConfigService::Get<SkillConfig>(value)) ReachBuff(card->BuffId);
            return;
        default: return;
        }
    }

    void ReachElementEffect(int id) {
        const auto* effect = ConfigService::Get<ElementEffectConfig>(id);
        if (!effect || !_elementEffects.insert(id).second) return;
        _shapes.insert(effect->FindType);
        _visuals.insert(effect->ElementVFXType);
        ReachBuffs(effect->Infliction);
        ReachElementEffect(effect->EffectUp);
    }

    void ReachBall(int id) {
        constexpr int anyBall = -1;
        if (id == anyBall)
            for (const BallConfig* ball : ConfigService::GetAll<BallConfig>())
                if (ball->SkillId != 0) ReachBall(ball->Id);
        const BallConfig* ball = ConfigService::Get<BallConfig>(id);
        if (!ball || !_balls.insert(id).second) return;
        for (const int effect : ball->ElementEffect) ReachElementEffect(effect);
        ReachBall(ball->LevelUp);
    }

    // --- what nobody meets ---

    template <class Kind>
    void ReportKinds(const char* table, const char* column, std::span<const Kind> unused, const std::set<Kind>& reached,
                     const std::map<Kind, std::string_view>& names) const {
        for (const auto& [kind, name] : names)
            if (!reached.contains(kind) && std::ranges::count(unused, kind) == 0)
                _report({table, 0, column, fmt::format("no player meets {} ({})", static_cast<int>(kind), name)});
    }
    template <class Kind, std::size_t Count>
    void ReportKinds(const char* table, const char* column, const Kind (&unused)[Count], const std::set<Kind>& reached,
                     const std::map<Kind, std::string_view>& names) const {
        ReportKinds(table, column, std::span<const Kind>(unused), reached, names);
    }

    void ReportTypes(EffectFuncType kind, const char* what, std::initializer_list<int> types) const {
        const auto reached = _types.find(kind);
        for (const int type : types)
            if (reached == _types.end() || !reached->second.contains(type))
                _report({"BuffConfig", 0, "EffectType", fmt::format("no player meets the {} {}", what, type)});
    }

    const TableReport& _report;
    std::set<int> _buffs, _elementEffects, _balls;
    std::set<EffectFuncType> _effects;
    std::map<EffectFuncType, std::set<int>> _types; ///< the numbers that effects are given
    std::set<TriCondition> _conditions;
    std::set<EffectTriType> _moments;
    std::set<EffectFindType> _shapes;
    std::set<ElementVFXType> _visuals;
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
}

} // namespace Morvell
