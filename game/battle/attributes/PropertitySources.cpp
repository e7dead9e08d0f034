/*
 * Turns the player's saved state into additions and passive buffs, one source for each origin.
 * CalculData is the gate: it calls a source's GetData only after a mark, and GetData gathers the
 * inputs, lets HeroRules work out the numbers and replaces the old result as a whole. The suit is
 * the exception and lists its buffs itself. IsCalculated links the sources to the merged set:
 * reading clears it, and PropertityServices sets it after merging.
 */
#include "game/battle/attributes/PropertitySources.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/souls/WarSoulServices.h"

#include <algorithm>

namespace Morvell {

bool BasePropertity::CalculData() {
    if (!IsChanged) return false;
    // Both flags fall before the reading, so a mark set while GetData runs is kept for the next
    // call.
    IsChanged = IsCalculated = false;
    GetData();
    return true;
}

int BasePropertity::TryGetAddition(int type) const {
    const auto found = Addition.find(type);
    return found == Addition.end() ? 0 : found->second;
}

void BaseHeroPropertityData::GetData() { Take(HeroRules::OfHero(Player().CurUseHeroId)); }

void TalentPropertityData::GetData() {
    // The highest level seen by this object wins, so a lower saved index changes nothing. A new
    // login makes a new source and starts again from the defaults.
    _curNormalLevel = std::max<int>(_curNormalLevel, Player().NormalTalentIndex);
    _curHighLevel = std::max<int>(_curHighLevel, Player().HighTalentIndex);
    Take(HeroRules::OfTalents(_curNormalLevel, _curHighLevel));
}

void ShrinePropertityData::GetData() {
    const auto& info = WarSoulServices::Instance().WarSoulInfo;
    _curLevel = std::max<int>(_curLevel, info.shrineLevel);
    _curGrade = std::max<int>(_curGrade, info.shrineGrade);
    Take(HeroRules::OfShrine(_curLevel, _curGrade));
}

void EquipPropertityData::GetData() {
    std::vector<HeroRules::Piece> worn;
    for (const auto& equip : EquipServices::Instance().GetMyEquipeds())
        worn.push_back({equip->Config->Id, equip->QualityIndex(), equip->Level(), equip->CurAdditionCount});
    Take(HeroRules::OfEquipment(worn));
}

void EquipSuitPropertityData::GetData() {
    constexpr int attackBuff = 100001, critBuff = 100002, completeBuff = 100000;
    constexpr int firstGreatSuit = 6;
    // Cleared before the early returns, so that a suit taken off leaves no buffs behind.
    ClearData();
    const EquipSuitInfo& suit = EquipServices::Instance().EquipSuitInfo;
    if (!suit.EquipSuitConfig) return;
    PassiveSkill.push_back(attackBuff);
    // The suit with id 5 gives 100001 alone; id 6 gives 100002 as well, and 100000 too once
    // `accomplish` reaches 1.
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
    std::vector<HeroRules::Piece> lineUp;
    // Empty slots come as null and are skipped.
    for (const auto& pet : petDatas)
        if (pet) lineUp.push_back({pet->SaveData.EquipId.Value(), pet->Quality(), pet->Level()});
    Take(HeroRules::OfPets(lineUp));
    // CurAttrs is the same result keyed by attribute. It is rebuilt from Addition each time, so
    // nothing stays from pets that have left.
    CurAttrs.clear();
    for (const auto& [id, value] : Addition) PropertityServices::ParseProperty(CurAttrs, id, value);
}

} // namespace Morvell
