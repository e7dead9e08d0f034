/*
 * Keeps a separate attribute for each key, either an element or a kind of monster, and changes
 * them one by one or together. Adding creates a missing entry, while the recomputations reach just
 * the entries that exist, so the two concrete sets create theirs on construction. ElementValues
 * widens the key Other to a group of elements before handing over to the shared methods. Nothing
 * here is virtual: methods of the same name hide the shared ones, so the static type decides which
 * runs.
 */
#include "game/battle/attributes/MultipleValues.h"

#include <algorithm>
#include <array>

namespace Morvell {

template <>
std::span<const RoleType> MultipleValues<RoleType>::Enums() {
    using enum RoleType;
    // Boss is missing on purpose: PropertityServices::AddData replaces it by the two boss kinds.
    static constexpr std::array keys = {NearBoss, RemoteBoss, Near, Remote};
    return keys;
}

template <>
std::span<const ElementType> MultipleValues<ElementType>::Enums() {
    using enum ElementType;
    // Normal must stay first and Other last, because OtherEnums cuts off both ends. A new element
    // goes in between.
    static constexpr std::array keys = {Normal,  Fire,  Ice,    Thunder, Dark,  Laser,    Bomb,   Missile,
                                        Closest, Spilt, Sniper, SecKill, Drill, Assassin, Poison, Other};
    return keys;
}

template <class T>
Propertity* MultipleValues<T>::HaveMulData(T t) {
    // A key outside the list gives null even if an entry was stored under it.
    return std::ranges::count(Enums(), t) ? TryGetPropertity(t) : nullptr;
}

template <class T>
void MultipleValues<T>::AddNew(T t, double baseValue) {
    MulPropertitys[t].BaseVal += baseValue;
}

template <class T>
void MultipleValues<T>::AddNew(T t, const Propertity& propertity) {
    // The sum starts with multiplier 1 and a current value of 0, so an existing entry must be
    // worked out again before it is read. A new entry is a clone and keeps its values.
    if (Propertity* entry = TryGetPropertity(t)) *entry = *entry + propertity;
    else MulPropertitys.emplace(t, propertity.Clone());
}

template <class T>
void MultipleValues<T>::AddMul(T t, float mul) {
    MulPropertitys[t].AddMul(mul, true);
}

template <class T>
void MultipleValues<T>::AddNewToAddition(T t, float addValue) {
    MulPropertitys[t].AddValue(addValue, true);
}

template <class T>
void MultipleValues<T>::AddNewProToAddition(T t, float addPro, bool isRefre) {
    MulPropertitys[t].AddPro(addPro, isRefre);
}

template <class T>
void MultipleValues<T>::AllValueToBaseReCal(double value) {
    for (auto& [key, entry] : MulPropertitys) {
        entry.BaseVal = value;
        entry.ReCalValue(true);
    }
}

template <class T>
void MultipleValues<T>::AllValueToAddValueReCal(double value) {
    for (auto& [key, entry] : MulPropertitys) {
        entry.AddVal = value;
        entry.ReCalValue(true);
    }
}

template <class T>
void MultipleValues<T>::ReCalAllValueToCurrent(float value) {
    AllValueToBaseReCal(value);
    // The additions are still in place: with a value of 100 and an addition of 0.25 the base
    // becomes 125, and a further recomputation would add the quarter once more.
    for (auto& [key, entry] : MulPropertitys) entry.BaseVal = entry.CurrentVal();
}

template <class T>
void MultipleValues<T>::NormalizedAllData() {
    for (auto& [key, entry] : MulPropertitys) entry.Normalized();
}

// The bodies above are visible in this file alone, so each key type has to be instantiated here. A
// new one also needs its own Enums.
template class MultipleValues<RoleType>;
template class MultipleValues<ElementType>;

// By kind of monster.

AssignValues::AssignValues() {
    for (RoleType role : Enums()) AddNew(role, 0);
}

// Adds where the shared method sets: a base of 10 given 5 becomes 15, and 20 when called again.
// ResetAllValueToBaseReCal reaches the setting one.
void AssignValues::AllValueToBaseReCal(double value) {
    for (auto& [role, entry] : MulPropertitys) {
        entry.BaseVal += value;
        entry.ReCalValue(true);
    }
}

AssignValues AssignValues::Copy() const {
    AssignValues copy;
    // The constructor has already made these entries with 0, so each is summed, which drops
    // multipliers and current values until the copy is worked out.
    for (const auto& [role, entry] : MulPropertitys) copy.AddNew(role, entry);
    return copy;
}

// By element.

namespace {

/// The elements that a key stands for.
std::span<const ElementType> ElementsOf(const ElementType& key) {
    // The span of one points at the caller's own variable, hence the reference parameter; it must
    // not outlive that variable.
    return key == ElementType::Other ? ElementValues::OtherEnums() : std::span(&key, 1);
}

} // namespace

ElementValues::ElementValues() {
    AddNew(ElementType::Normal, 0);
    // Creates entries for Fire to Poison, but none under Other itself.
    AddNew(ElementType::Other, 0);
}

std::span<const ElementType> ElementValues::OtherEnums() { return Enums().subspan(1, Enums().size() - 2); }

void ElementValues::AddNew(ElementType t, double baseValue) {
    for (ElementType element : ElementsOf(t)) MultipleValues::AddNew(element, baseValue);
}

void ElementValues::AddNew(ElementType t, const Propertity& propertity) {
    for (ElementType element : ElementsOf(t)) MultipleValues::AddNew(element, propertity);
}

void ElementValues::AddMul(ElementType t, float mul) {
    // Other also keeps the factor in an entry of its own, beside the elements it stands for.
    if (t == ElementType::Other) MultipleValues::AddMul(t, mul);
    for (ElementType element : ElementsOf(t)) MultipleValues::AddMul(element, mul);
}

void ElementValues::AddNewToAddition(ElementType t, float addValue) {
    for (ElementType element : ElementsOf(t)) MultipleValues::AddNewToAddition(element, addValue);
}

void ElementValues::AddNewProToAddition(ElementType t, float addPro, bool isRefre) {
    // The group's own entry takes the percentage without moving its current value.
    if (t == ElementType::Other) MultipleValues::AddNewProToAddition(t, addPro, false);
    for (ElementType element : ElementsOf(t)) MultipleValues::AddNewProToAddition(element, addPro, isRefre);
}

ElementValues ElementValues::Copy() const {
    ElementValues copy;
    for (const auto& [element, entry] : MulPropertitys) copy.AddNew(element, entry);
    return copy;
}

} // namespace Morvell
