// The hero's set, merged from its sources.

#include "game/battle/attributes/PropertityServices.h"

#include "game/battle/attributes/PropertitySources.h"

#include <algorithm>

namespace Morvell {
namespace {

/// The sources that are merged first, in their order. The pets come on top: no per cent of these raises what they give.
constexpr AddProType MainSources[] = {AddProType::Talent, AddProType::Hero, AddProType::Equip, AddProType::Shrine,
                                      AddProType::EquipSuit};
/// Per cent by which the flat values of equipment grow.
constexpr int EquipBonusId = -11000;

} // namespace

PropertityServices::PropertityServices() = default;
PropertityServices::~PropertityServices() = default;

void PropertityServices::RefreshData() {
    _myHeroBaseData.reset();
    RegisterHeroData();
}

void PropertityServices::RegisterHeroData() {
    _myHeroBasePropertitys[AddProType::Talent] = std::make_unique<TalentPropertityData>();
    _myHeroBasePropertitys[AddProType::Hero] = std::make_unique<BaseHeroPropertityData>();
    _myHeroBasePropertitys[AddProType::Equip] = std::make_unique<EquipPropertityData>();
    _myHeroBasePropertitys[AddProType::Pet] = std::make_unique<PetPropertityData>();
    _myHeroBasePropertitys[AddProType::Shrine] = std::make_unique<ShrinePropertityData>();
    _myHeroBasePropertitys[AddProType::EquipSuit] = std::make_unique<EquipSuitPropertityData>();
    for (const auto& [type, source] : _myHeroBasePropertitys) Guarded([&] { source->CalculData(); });
}

BasePropertity* PropertityServices::GetBasePropertity(AddProType type, bool isRecal) {
    const auto found = _myHeroBasePropertitys.find(type);
    if (found == _myHeroBasePropertitys.end()) return nullptr;
    if (isRecal) found->second->CalculData();
    return found->second.get();
}

void PropertityServices::SetChangeLabel(AddProType type) {
    if (BasePropertity* source = GetBasePropertity(type, false)) source->ChangeLabel();
}

std::shared_ptr<HeroProData> PropertityServices::ShareHeroBaseData() {
    if (_myHeroBasePropertitys.empty()) RegisterHeroData();
    for (AddProType type : MainSources) GetBasePropertity(type, true);
    if (!CheckBaseProIsCalculated()) {
        _myHeroBaseData = std::make_shared<HeroProData>();
        ReCalculateMyHeroData();
        AddHeroOtherBaseData();
    }
    return _myHeroBaseData;
}

bool PropertityServices::CheckBaseProIsCalculated() const {
    return std::ranges::all_of(_myHeroBasePropertitys, [](const auto& one) { return one.second->IsCalculated; });
}

void PropertityServices::ReCalculateMyHeroData() {
    std::map<int, std::int64_t> sums;
    for (AddProType type : MainSources) {
        BasePropertity& source = *GetBasePropertity(type, false);
        const auto bonus = type == AddProType::Equip ? sums.find(EquipBonusId) : sums.end();
        const float factor = bonus == sums.end() ? 1 : std::max(1 + static_cast<float>(bonus->second) / 100, 1.f);
        for (const auto& [id, value] : source.Addition)
            sums[id] += static_cast<std::int64_t>((id > 0 ? factor : 1) * static_cast<float>(value));
        for (int id : source.PassiveSkill) ++_myHeroBaseData->Passives[id];
        source.IsCalculated = true;
    }
    for (const auto& [id, sum] : sums) AddData(*_myHeroBaseData, id, sum, false);
    _myHeroBaseData->ReCalAllData();
}

void PropertityServices::AddHeroOtherBaseData() {
    BasePropertity& pets = *GetBasePropertity(AddProType::Pet, true);
    for (const auto& [id, value] : pets.Addition) AddData(*_myHeroBaseData, id, value, false);
    for (int id : pets.PassiveSkill) ++_myHeroBaseData->Passives[id];
    pets.IsCalculated = true;
}

} // namespace Morvell
