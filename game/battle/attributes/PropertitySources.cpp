#include "game/battle/attributes/PropertitySources.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/StringHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/BuffRows.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/WarSoulServices.h"

#include <ranges>

namespace Morvell {
namespace {

template <class Row>
const Row& NeedRow(int id) {
    const Row* row = ConfigService::Get<Row>(id);
    if (!row) throw Error(std::string(RowName<Row>()) + " has no row " + std::to_string(id));
    return *row;
}

/// Per cent by which the awake skills of a pet raise the attributes of the whole line-up.
int LineUpBonus(const PetData& pet) {
    constexpr int bonusEffect = 51000;
    int bonus = 0;
    for (int skillId : pet.Config->PetSkills | std::views::take(pet.UnlockedSkillCount())) {
        const PetSkillConfig* skill = ConfigService::Get<PetSkillConfig>(skillId);
        const BuffConfig* buff = skill ? ConfigService::Get<BuffConfig>(skill->PetSkillBuffId) : nullptr;
        if (!buff || buff->SkillTriType != EffectTriType::None) continue;
        for (std::size_t i = 0; i < buff->TriEffectId.size(); ++i)
            if (buff->TriEffectId[i] == bonusEffect) bonus += std::abs(buff->EffectValue.at(i));
    }
    return bonus;
}

} // namespace

bool BasePropertity::CalculData() {
    if (!IsChanged) return false;
    IsChanged = IsCalculated = false;
    GetData();
    return true;
}

int BasePropertity::TryGetAddition(int type) const {
    const auto found = Addition.find(type);
    return found == Addition.end() ? 0 : found->second;
}

void BasePropertity::ClearData() {
    Addition.clear();
    PassiveSkill.clear();
}

void BaseHeroPropertityData::GetData() {
    ClearData();
    const HeroConfig& hero = NeedRow<HeroConfig>(Player().CurUseHeroId);
    PassiveSkill = hero.Passive;
    for (const std::string& text : hero.BasePropertity) {
        const auto [id, value] = StringHelper::ToIntTuple(text, ':');
        Addition[id] += value;
    }
    if (const SkinConfig* skin = ConfigService::Get<SkinConfig>(hero.SkinId))
        for (std::size_t i = 0; i < skin->AdditionType.size(); ++i)
            Addition[skin->AdditionType[i]] += skin->AdditionValue.at(i);
}

template <class Row>
void TalentPropertityData::Climb(int& current, int next, bool (*isPassive)(const Row&)) {
    while (current < next) {
        const Row& row = NeedRow<Row>(++current);
        if (row.AdditionValue == 0) continue;
        if (row.AdditionType != 0) Addition[row.AdditionType] += row.AdditionValue;
        else if (isPassive(row)) PassiveSkill.push_back(row.AdditionValue);
    }
}

void TalentPropertityData::GetData() {
    Climb<TalentConfig>(_curNormalLevel, Player().NormalTalentIndex, [](const auto&) { return false; });
    Climb<TalentConfig>(_curHighLevel, Player().HighTalentIndex, [](const auto&) { return true; });
}

void ShrinePropertityData::GetData() {
    const auto& info = WarSoulServices::Instance().WarSoulInfo;
    Climb<ShrineConfig>(_curLevel, info.shrineLevel, [](const auto&) { return false; });
    Climb<ShrineConfig>(_curGrade, info.shrineGrade, [](const auto& row) { return row.IsBuff == 1; });
}

void EquipPropertityData::GetData() {
    ClearData();
    for (const auto& equip : EquipServices::Instance().GetMyEquipeds()) {
        Addition[AttrId::Flat(equip->PropertityValue.Type)] += equip->PropertityValue.Value;
        CalculateAddition(*equip);
    }
}

void EquipPropertityData::CalculateAddition(const Equip& equip) {
    const EquipAdditionData powers = EquipServices::GetEquipAdditionData(equip.Config->Id);
    for (const BuffConfig* power : powers.Additions | std::views::take(equip.CurAdditionCount)) {
        if (!power) continue;
        const BuffConfig& buff = *power;
        for (std::size_t i = 0; i < buff.TriEffectId.size(); ++i) {
            const bool isDirect = PropertityServices::IsPropertityAddition(buff.TriEffectId[i]) &&
                                  buff.SkillTriType == EffectTriType::Promptly;
            if (isDirect) Addition[buff.EffectType.at(i)] += buff.EffectValue.at(i);
            else PassiveSkill.push_back(buff.Id);
        }
    }
}

void EquipSuitPropertityData::GetData() {
    constexpr int attackBuff = 100001, critBuff = 100002, completeBuff = 100000;
    constexpr int firstGreatSuit = 6;
    ClearData();
    const EquipSuitInfo& suit = EquipServices::Instance().EquipSuitInfo;
    if (!suit.EquipSuitConfig) return;
    PassiveSkill.push_back(attackBuff);
    if (suit.EquipSuitConfig->Id < firstGreatSuit) return;
    PassiveSkill.push_back(critBuff);
    if (suit.accomplish >= 1) PassiveSkill.push_back(completeBuff);
}

int PetPropertityData::TryGetCurAttrValue(PropertityType type) const {
    const auto found = CurAttrs.find(type);
    return found == CurAttrs.end() ? 0 : found->second.second;
}

void PetPropertityData::GetData() { ChangePetsData(PetServices::Instance().GetCurPets()); }

void PetPropertityData::ChangePetsData(const std::vector<std::shared_ptr<PetData>>& petDatas) {
    ClearData();
    CurAttrs.clear();
    int additionRatio = 0;
    for (const auto& pet : petDatas) {
        if (!pet) continue;
        for (const auto& [type, attribute] : pet->CurrentAttrs) Addition[attribute.first] += attribute.second;
        additionRatio += LineUpBonus(*pet);
    }
    const float factor = static_cast<float>(additionRatio) / 100 + 1;
    for (auto& [id, value] : Addition) {
        if (additionRatio > 0) value = static_cast<int>(factor * static_cast<float>(value));
        PropertityServices::ParseProperty(CurAttrs, id, value);
    }
}

} // namespace Morvell
