#pragma once
// An attribute with a value for each element, or for each kind of monster.

#include "game/battle/BattleTypes.h"
#include "game/battle/attributes/Propertity.h"

#include <map>
#include <span>

namespace Morvell {

template <class T>
class MultipleValues {
public:
    std::map<T, Propertity> MulPropertitys;

    /// None when it has no such entry.
    Propertity* TryGetPropertity(T t) {
        const auto found = MulPropertitys.find(t);
        return found == MulPropertitys.end() ? nullptr : &found->second;
    }
    /// The same, but only for the keys that all sets of its kind know.
    Propertity* HaveMulData(T t);

    /// Adds to the base, without working the entry out.
    void AddNew(T t, double baseValue);
    void AddNew(T t, const Propertity& propertity);
    void AddMul(T t, float mul);
    void AddNewToAddition(T t, float addValue);
    void AddNewProToAddition(T t, float addPro, bool isRefre);

    // These set a part of every entry and work it out again.
    void AllValueToBaseReCal(double value);
    void AllValueToAddValueReCal(double value);
    /// Afterwards each base is what its entry came to.
    void ReCalAllValueToCurrent(float value);
    void NormalizedAllData();

protected:
    MultipleValues() = default;
    static std::span<const T> Enums();
};

/// Starts with an entry for each of the four kinds of monsters.
class AssignValues : public MultipleValues<RoleType> {
public:
    AssignValues();
    /// Adds to every base.
    void AllValueToBaseReCal(double value);
    void ResetAllValueToBaseReCal(double value) { MultipleValues::AllValueToBaseReCal(value); }
    AssignValues Copy() const;
};

/// Starts with an entry for each element. What is given to `Other` goes to all of them but `Normal`.
class ElementValues : public MultipleValues<ElementType> {
public:
    ElementValues();
    static std::span<const ElementType> OtherEnums(); ///< Fire to Poison

    void AddNew(ElementType t, double baseValue);
    void AddNew(ElementType t, const Propertity& propertity);
    void AddMul(ElementType t, float mul);
    void AddNewToAddition(ElementType t, float addValue);
    void AddNewProToAddition(ElementType t, float addPro, bool isRefre);
    void AddElementData(ElementType type, int value) { AddNewToAddition(type, static_cast<float>(value)); }
    ElementValues Copy() const;
};

} // namespace Morvell
