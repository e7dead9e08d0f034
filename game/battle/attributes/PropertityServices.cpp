// The hero's set, merged from its sources.

#include "game/battle/attributes/PropertityServices.h"

#include "game/battle/attributes/PropertitySources.h"

#include <algorithm>

namespace Morvell {
namespace {

/// The sources that are merged first, in their order. The pets come on top: no per cent of these raises what they give.
constexpr AddProType MainSources[] = {AddProType::Talent, AddProType::Hero, AddProType::Equip, AddProType::Shrine,
                                      AddProType::EquipSuit};
} // namespace

PropertityServices::PropertityServices() = default;
PropertityServices::~PropertityServices() = default;

// Whoever still shares the old set keeps it alive. The new sources start as not calculated, so the
// next request builds a new set.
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

// With `isRecal` only the source is brought up to date. The merged set follows at the next
// ShareHeroBaseData, because reading a source clears its IsCalculated.
BasePropertity* PropertityServices::GetBasePropertity(AddProType type, bool isRecal) {
    const auto found = _myHeroBasePropertitys.find(type);
    if (found == _myHeroBasePropertitys.end()) return nullptr;
    if (isRecal) found->second->CalculData();
    return found->second.get();
}

void PropertityServices::SetChangeLabel(AddProType type) {
    if (BasePropertity* source = GetBasePropertity(type, false)) source->ChangeLabel();
}

// The sources must be read before the check, since a source that was marked loses IsCalculated
// only in CalculData. One changed source is enough to merge all six again, and into a new object,
// so sets handed out earlier stay as they were.
std::shared_ptr<HeroProData> PropertityServices::ShareHeroBaseData() {
    if (_myHeroBasePropertitys.empty()) RegisterHeroData();
    for (const auto& [type, source] : _myHeroBasePropertitys) source->CalculData();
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
    using enum AddProType;
    const auto of = [this](AddProType type) -> BasePropertity& { return *GetBasePropertity(type, false); };
    // The suit is not summed, as it brings only passive buffs; the loop below still visits it for
    // these and to mark it as merged.
    const auto sums = HeroRules::Sum({of(Talent), of(Hero), of(Equip), of(Shrine)});
    for (AddProType type : MainSources) {
        BasePropertity& source = of(type);
        // Counts sources rather than setting a flag: an id that two of them give ends at 2.
        for (int id : source.PassiveSkill) ++_myHeroBaseData->Passives[id];
        source.IsCalculated = true;
    }
    // Nothing is spread here, because ReCalAllData does that once for the whole set.
    for (const auto& [id, sum] : sums) AddData(*_myHeroBaseData, id, sum, false);
    _myHeroBaseData->ReCalAllData();
}

// Must run after ReCalAllData has folded the per cents in. With a base of 100, 20 per cent from
// equipment and 50 from a pet, the result is 120 + 50 = 170, not 180.
void PropertityServices::AddHeroOtherBaseData() {
    BasePropertity& pets = *GetBasePropertity(AddProType::Pet, false);
    for (const auto& [id, value] : pets.Addition) AddData(*_myHeroBaseData, id, value, false);
    for (int id : pets.PassiveSkill) ++_myHeroBaseData->Passives[id];
    pets.IsCalculated = true;
}

} // namespace Morvell
