/*
 * Works out one attribute from its base, additions and multiplier, and carries the current value
 * along. The changing methods alter one part and then recompute, either shifting the current value
 * by the growth or filling it up. Code that writes the public fields directly has to recompute by
 * itself.
 */
#include "game/battle/attributes/Propertity.h"

#include <algorithm>

namespace Morvell {

Propertity::Propertity(double baseVal, double addVal, double addProVal)
    : BaseVal(baseVal), AddVal(addVal), AddProVal(addProVal) {
    ResetValue();
}

void Propertity::ResetValue() {
    MaxVal = Formula();
    SetCurrentVal(MaxVal);
}

void Propertity::ReCalValue(bool applyToCur) {
    const double old = MaxVal;
    MaxVal = Formula();
    // With 40 of 100 left, 20 more in AddVal gives 60 of 120. A shrinking maximum can push the
    // current value below 0.
    if (applyToCur) SetCurrentVal(CurrentVal() + (MaxVal - old));
}

void Propertity::AddPro(double value, bool isChangeCur) {
    AddProVal += value;
    ReCalValue(isChangeCur);
}

void Propertity::AddValue(double value, bool isChangeCur) {
    AddVal += value;
    ReCalValue(isChangeCur);
}

void Propertity::AddMul(float mul, bool apply) {
    // Factors pile up: 1.5 and then 2 make 3.
    Mul *= mul;
    ReCalValue(apply);
}

void Propertity::SetNewValue(double baseValue, bool resetAddValue) {
    if (resetAddValue) Normalized();
    BaseVal = baseValue;
    ResetValue();
}

void Propertity::Normalized() {
    BaseVal = AddVal = AddProVal = MaxVal = 0;
    Mul = 1;
    SetCurrentVal(0);
}

void Propertity::AddCurInMax(double value) { SetCurrentVal(std::min(CurrentVal() + value, MaxVal)); }

void Propertity::ResetValueToBase() {
    // The maximum must be worked out while the additions still count: a base of 100 with 0.25
    // becomes 125.
    ResetValue();
    ClearAddition();
    BaseVal = CurrentVal();
}

Propertity Propertity::Clone() const {
    Propertity clone = *this;
    clone.Mul = 1;
    // Otherwise changes to the copy would be reported to the original's observer.
    clone.RecordMaxValue = nullptr;
    return clone;
}

Propertity Propertity::operator+(const Propertity& other) const {
    Propertity sum(BaseVal + other.BaseVal);
    sum.AddVal = AddVal + other.AddVal;
    sum.AddProVal = AddProVal + other.AddProVal;
    return sum;
}

} // namespace Morvell
