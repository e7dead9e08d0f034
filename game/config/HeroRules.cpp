/*
 * Turns what a player owns into attribute sums and passive buffs, and those into attack, health
 * and one number for power. Each source is first gathered into its own Additions; Sum then merges
 * the four of the hero, and StrengthOf lays the pets on top. Throughout, a positive id holds a
 * flat amount and the same id negated holds per cent. Rows fetched through NeedRow must exist,
 * while missing skins, pet skills and buffs are passed over.
 */
#include "game/config/HeroRules.h"

#include "engine/base/Error.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/PetRules.h"
#include "game/config/ThingTexts.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/config/rows/WarSoulRows.h"

#include <algorithm>
#include <limits>
#include <ranges>

namespace Morvell::HeroRules {
namespace {

// The per cent partner of this attribute is the same number negated, which StrengthOf relies on.
constexpr int FlatId(PropertityType type) { return 10000 + static_cast<int>(type); }

template <class Row> const Row& NeedRow(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    if (!row) throw Engine::Error(std::string(RowName<Row>()) + " has no row " + std::to_string(id));
    return *row;
}

/// Adds texts such as "10100:500".
void AddTexts(Additions& sum, const std::vector<std::string>& texts, int times = 1) {
    for (const std::string_view text : texts) {
        if (text.empty()) continue;
        const auto [id, value] = ReadAttribute(text);
        sum.Addition[id] += value * times;
    }
}

/// Adds the rows after `before` up to `last`.
template <class Row> void Climb(Additions& sum, int before, int last, bool (*isPassive)(const Row&)) {
    // Ids must run without gaps, as a missing row throws. With `before` at 1000 and `last` at 1003
    // the rows 1001 to 1003 count; a `last` not above `before` adds nothing.
    for (int id = before + 1; id <= last; ++id) {
        const Row& row = NeedRow<Row>(id);
        if (row.AdditionValue == 0) continue;
        // With type 0 the value is no amount but the id of a buff, and isPassive decides whether
        // this track hands it on.
        if (row.AdditionType != 0) sum.Addition[row.AdditionType] += row.AdditionValue;
        else if (isPassive(row)) sum.PassiveSkill.push_back(row.AdditionValue);
    }
}

void AddPower(Additions& sum, const BuffConfig& power) {
    for (std::size_t i = 0; i < power.TriEffectId.size(); ++i) {
        // The three lists of a power run in parallel, and at() throws if a value is lacking. An
        // effect that doesn't add at once leaves the whole buff to be handled as a passive skill.
        const bool isDirect = power.TriEffectId[i] == DirectAddition && power.SkillTriType == EffectTriType::Promptly;
        if (isDirect) sum.Addition[power.EffectType.at(i)] += power.EffectValue.at(i);
        else sum.PassiveSkill.push_back(power.Id);
    }
}

/// Per cent by which the awake skills of a pet raise the attributes of the whole line-up.
int LineUpBonus(const PetConfig& pet, int quality) {
    constexpr int bonusEffect = 51000;
    // The count of thresholds reached is also the number of leading skills that are awake: with
    // thresholds 2, 4 and 6, quality 5 wakes the first two. This needs thresholds in ascending
    // order, matching the skills.
    const auto awake = std::ranges::count_if(pet.UnlockSkillQuality, [&](int needed) { return quality >= needed; });
    int bonus = 0;
    for (const int skillId : pet.PetSkills | std::views::take(awake)) {
        const PetSkillConfig* skill = ConfigService::Get<PetSkillConfig>(skillId);
        const BuffConfig* buff = skill ? ConfigService::Get<BuffConfig>(skill->PetSkillBuffId) : nullptr;
        if (!buff || buff->SkillTriType != EffectTriType::None) continue;
        for (std::size_t i = 0; i < buff->TriEffectId.size(); ++i)
            if (buff->TriEffectId[i] == bonusEffect) bonus += std::abs(buff->EffectValue.at(i));
    }
    return bonus;
}

} // namespace

Additions OfHero(int heroId) {
    const HeroConfig& hero = NeedRow<HeroConfig>(heroId);
    Additions sum{{}, hero.Passive};
    AddTexts(sum, hero.BasePropertity);
    if (const SkinConfig* skin = ConfigService::Get<SkinConfig>(hero.SkinId))
        for (std::size_t i = 0; i < skin->AdditionType.size(); ++i)
            sum.Addition[skin->AdditionType[i]] += skin->AdditionValue.at(i);
    return sum;
}

Additions OfTalents(int lastNormal, int lastHigh) {
    Additions sum;
    // Normal talents yield attributes only; a row of type 0 in this track is dropped.
    Climb<TalentConfig>(sum, 0, lastNormal, [](const auto&) { return false; });
    Climb<TalentConfig>(sum, NoHighTalent, lastHigh, [](const auto&) { return true; });
    return sum;
}

Additions OfShrine(int level, int grade) {
    Additions sum;
    Climb<ShrineConfig>(sum, 0, level, [](const auto&) { return false; });
    Climb<ShrineConfig>(sum, NoShrineGrade, grade, [](const auto& row) { return row.IsBuff == 1; });
    return sum;
}

Additions OfEquipment(std::span<const Piece> worn) {
    Additions sum;
    for (const Piece& piece : worn) {
        const EquipConfig& kind = NeedRow<EquipConfig>(piece.ConfigId);
        const auto& row = NeedRow<EquipQualityConfig>(EquipRules::QualityRowId(kind.Grade, kind.Part, piece.Quality));
        sum.Addition[FlatId(row.ProperType)] += EquipRules::MainValue(row, piece.Level);
        // The argument of value_or is evaluated in any case, so the quality needs its row even
        // when AwakePowers is given.
        const int awake = piece.AwakePowers.value_or(NeedRow<EquipQualityLevelConfig>(piece.Quality).SkillNum);
        for (const int buffId : kind.Additions | std::views::take(awake))
            if (const BuffConfig* power = ConfigService::Get<BuffConfig>(buffId)) AddPower(sum, *power);
    }
    return sum;
}

Additions OfPets(std::span<const Piece> lineUp) {
    Additions sum;
    int bonus = 0;
    for (const Piece& pet : lineUp) {
        const PetConfig& kind = NeedRow<PetConfig>(pet.ConfigId);
        const auto& row = NeedRow<PetQualityConfig>(PetRules::QualityRowId(kind, pet.Quality));
        AddTexts(sum, row.BaseProper);
        // Level 1 has the base alone; at level 5 a growth of "10100:20" adds 4 * 20 = 80.
        AddTexts(sum, row.GrowProper, pet.Level - 1);
        bonus += LineUpBonus(kind, pet.Quality);
    }
    // Applied after the loop, because the bonus of one pet raises what all of them give. Bonuses
    // of 10 and 15 make a factor of 1.25, so 200 becomes 250; fractions are cut off. Entries in
    // per cent are raised too.
    const float factor = static_cast<float>(bonus) / 100 + 1;
    if (bonus > 0)
        for (auto& [id, value] : sum.Addition) value = static_cast<int>(factor * static_cast<float>(value));
    return sum;
}

std::map<int, std::int64_t> Sum(const Sources& sources) {
    constexpr int equipBonusId = -11000; // per cent by which talents and the hero raise the flat values of equipment
    std::map<int, std::int64_t> sums;
    const auto add = [&](const Additions& source, float flatFactor = 1) {
        for (const auto& [id, value] : source.Addition)
            sums[id] += static_cast<std::int64_t>((id > 0 ? flatFactor : 1) * static_cast<float>(value));
    };
    // Talents and hero go in first, since the equipment bonus is read from their sum; the shrine
    // comes too late to affect it. A bonus of 20 multiplies flat equipment values by 1.2, and a
    // negative one is held at 1.
    add(sources.Talents);
    add(sources.Hero);
    const auto bonus = sums.find(equipBonusId);
    add(sources.Equipment, bonus == sums.end() ? 1 : std::max(1 + static_cast<float>(bonus->second) / 100, 1.f));
    add(sources.Shrine);
    return sums;
}

Strength StrengthOf(const Sources& sources, const Additions& pets) {
    std::map<int, std::int64_t> own = Sum(sources), ofPets(pets.Addition.begin(), pets.Addition.end());
    // Own attack of 1000 with 20 per cent makes 1200. Pets giving 300 and 10 per cent then make
    // (1200 + 300) * 1.1 = 1650: their per cent raises the hero's share too, but his never raises
    // theirs. Looking up an absent id inserts 0, hence the maps are copies that may change.
    const auto raised = [](double base, std::map<int, std::int64_t>& sums, int id) {
        return (base + static_cast<double>(sums[id])) * (1.0 + static_cast<float>(sums[-id]) / 100);
    };
    const auto total = [&](PropertityType type) { return raised(raised(0, own, FlatId(type)), ofPets, FlatId(type)); };
    return {total(PropertityType::ATK), total(PropertityType::Hp)};
}

int Strength::Power() const {
    constexpr double hpOfOneAttack = 5;
    // Attack 200 and health 1500 give 2500. The clamp precedes the cast because converting a
    // double beyond the range of int is undefined.
    return static_cast<int>(std::clamp<double>(Attack * hpOfOneAttack + Hp, 0, std::numeric_limits<int>::max()));
}

} // namespace Morvell::HeroRules
