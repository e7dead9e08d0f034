/*
 * Holds the attributes of a role in three maps: general, by element and by kind of monster. The
 * accessors that return references create missing entries, while GetPropertity returns null for
 * them. After a general value changes, ReCalMulValues passes it on to the finer entries. Shield
 * effects run alongside: AddChangeAction attaches one, ChangePropertityEffect sets the value and
 * switches it, and ClearChangeAction gives it back.
 */
#include "game/battle/attributes/PropertityData.h"

#include "game/battle/attributes/PropertityServices.h"
#include "game/battle/buffs/BuffState.h"
#include "game/battle/elements/VFXServices.h"

#include <utility>

namespace Morvell {
namespace {

// Looks up without the empty entry that operator[] would leave behind.
template <class Value>
Value* Find(std::map<PropertityType, Value>& map, PropertityType type) {
    const auto found = map.find(type);
    return found == map.end() ? nullptr : &found->second;
}

} // namespace

PropertityData::PropertityData() = default;
PropertityData::PropertityData(PropertityData&&) = default;
PropertityData& PropertityData::operator=(PropertityData&&) = default;
PropertityData::~PropertityData() = default;

// The reference stays valid while other attributes are added, as a std::map does not move its
// entries.
Propertity& PropertityData::GetBaseData(PropertityType type) { return PropertityValue[type]; }
ElementValues& PropertityData::GetElementValue(PropertityType type) { return ElementPropertities[type]; }
AssignValues& PropertityData::GetAssignValue(PropertityType type) { return TagetPropertity[type]; }

Propertity* PropertityData::GetPropertity(PropertityType type) { return Find(PropertityValue, type); }

Propertity* PropertityData::GetPropertity(PropertityType type, ElementType element) {
    ElementValues* elements = Find(ElementPropertities, type);
    return elements ? elements->TryGetPropertity(element) : nullptr;
}

Propertity* PropertityData::GetPropertity(PropertityType type, RoleType role) {
    AssignValues* roles = Find(TagetPropertity, type);
    return roles ? roles->TryGetPropertity(role) : nullptr;
}

void PropertityData::SetScale(PropertityType type, float ratio) {
    // The ratio is multiplied onto the present one, not put in its place, and a missing attribute
    // is not created.
    if (Propertity* attribute = GetPropertity(type)) attribute->AddMul(ratio, true);
}

float PropertityData::GetScale(PropertityType type) {
    const Propertity* attribute = GetPropertity(type);
    return attribute ? attribute->Mul : 1;
}

void PropertityData::ReCalAllData() {
    // The general attributes go first, since the elements take their new bases from the results.
    for (auto& [type, attribute] : PropertityValue) attribute.ResetValueToBase();
    for (auto& [type, elements] : ElementPropertities) elements.AllValueToBaseReCal(GetBaseData(type).CurrentVal());
}

void PropertityData::NorAllData() {
    for (auto& [type, attribute] : PropertityValue) attribute.Normalized();
    for (auto& [type, elements] : ElementPropertities) elements.NormalizedAllData();
    for (auto& [type, roles] : TagetPropertity) roles.NormalizedAllData();
    // The entries by kind are empty again, so the next spreading has to hand over the whole dodge.
    _spreadDodge = 0;
}

void PropertityData::ReCalMulValues(PropertityType type) {
    const Propertity& attribute = GetBaseData(type);
    // Only attack reaches the elements here, and it replaces their bases, so repeating the call
    // does no harm to them.
    if (ElementValues* elements = Find(ElementPropertities, type); elements && type == PropertityType::ATK)
        elements->AllValueToBaseReCal(attribute.CurrentVal());
    AssignValues* roles = Find(TagetPropertity, type);
    if (!roles) return;
    // What is spread adds up there, and a dodge by kind counts in place of the general one: it gets only the growth.
    const bool isDodge = type == PropertityType::Dodge;
    // If 50 was spread and the base is now 80, the exchange remembers 80 and yields 30, so the
    // entries by kind rise from 50 to 80 and not to 130.
    roles->AllValueToBaseReCal(isDodge ? attribute.BaseVal - std::exchange(_spreadDodge, attribute.BaseVal)
                                       : attribute.CurrentVal());
}

void PropertityData::CalculateData(PropertityType type) { GetBaseData(type).ReCalValue(true); }

void PropertityData::CalculateAllData() {
    // CalculateData may use operator[] on the map being walked, but the type is already in it, so
    // nothing is inserted.
    for (const auto& [type, attribute] : PropertityValue) CalculateData(type);
}

void PropertityData::AddPassives(IBuffState& owner, IEffectOwner* effectOwner) const {
    for (const auto& [id, count] : Passives) owner.MyBuffState().AddBuff(id, effectOwner);
}

void PropertityData::AddChangeAction(PropertityType type, const Ref<SceneObject>& parent) {
    // One effect per type: a standing one is kept. The lookup may leave an empty slot behind,
    // which is why the other methods test for null.
    if (!ShowsShields() || _changeAction[type]) return;
    const Ref<CustomEffect> effect =
        VFXServices::Instance().PlayVFX(PropertityServices::GetShieldEffectId(type), parent->Position(), true);
    // Attached so that the effect follows the role after starting at its position.
    if (effect) effect->SetParent(parent);
    _changeAction[type] = effect;
}

void PropertityData::ChangePropertityEffect(PropertityType type, double value) {
    GetBaseData(type).SetCurrentVal(value);
    ChangeShield(type, value);
}

void PropertityData::ChangeShield(PropertityType type, double value) {
    // The effect is visible just while something of the shield is left. Types without an effect
    // are passed over.
    if (const Ref<CustomEffect>* effect = Find(_changeAction, type); effect && *effect) (*effect)->SetActive(value > 0);
}

void PropertityData::ClearChangeAction() {
    for (const auto& [type, effect] : _changeAction)
        if (effect) effect->StartDelayRecycle(0);
    // A recycled effect left in the map would pass for a standing one, and AddChangeAction would
    // not play a new one.
    _changeAction.clear();
}

PropertityData PropertityData::Copy() const {
    PropertityData copy;
    copy.PropertityValue = PropertityValue;
    for (const auto& [type, elements] : ElementPropertities) copy.ElementPropertities.emplace(type, elements.Copy());
    for (const auto& [type, roles] : TagetPropertity) copy.TagetPropertity.emplace(type, roles.Copy());
    // Has to travel with the entries by kind, which already contain this dodge; otherwise the copy
    // would spread it again. The shield effects stay with the original.
    copy._spreadDodge = _spreadDodge;
    return copy;
}

HeroProData::HeroProData() {
    // The call is made for the entry it creates: spreading looks entries up without creating them
    // and would skip attack, defence and dodge if they were missing.
    GetElementValue(PropertityType::ATK);
    for (PropertityType type : {PropertityType::ATK, PropertityType::DEF, PropertityType::Dodge}) GetAssignValue(type);
    PropertityLimit.emplace();
}

// Passes the current value on as it is, without recomputing the general attribute. The elements
// take it as their base, while the entries by kind add it to theirs.
void HeroProData::CalculateData(PropertityType type) {
    const double value = GetBaseData(type).CurrentVal();
    if (ElementValues* elements = Find(ElementPropertities, type)) elements->AllValueToBaseReCal(value);
    if (AssignValues* roles = Find(TagetPropertity, type)) roles->AllValueToBaseReCal(value);
}

} // namespace Morvell
