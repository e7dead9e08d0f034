#pragma once
// One attribute of a role. Its maximum is (AddVal + BaseVal x (1 + AddProVal)) x Mul; the current value moves with the
// maximum and is clamped only by AddCurInMax.

namespace Morvell {

class Propertity {
public:
    /// Hears the current value whenever it is read or written.
    void (*RecordMaxValue)(double value) = nullptr;
    double BaseVal = 0;
    double AddVal = 0;
    double AddProVal = 0; ///< a fraction: 0.25 is +25 %
    double MaxVal = 0;
    float Mul = 1;

    /// The maximum and the current value stay 0 until the first recomputation.
    explicit Propertity(double baseValue = 0) : BaseVal(baseValue) {}
    Propertity(double baseVal, double addVal, double addProVal);

    double CurrentVal() const {
        if (RecordMaxValue) RecordMaxValue(_currentVal);
        return _currentVal;
    }
    void SetCurrentVal(double value) {
        if (RecordMaxValue) RecordMaxValue(value);
        _currentVal = value;
    }

    /// Works out the maximum and fills the current value.
    void ResetValue();
    /// Works out the maximum; with `applyToCur` the current value keeps its distance from it.
    void ReCalValue(bool applyToCur);
    void AddPro(double value, bool isChangeCur);
    void AddValue(double value, bool isChangeCur);
    void AddMul(float mul, bool apply);
    /// A new base, full; `resetAddValue` first drops the additions and the multiplier.
    void SetNewValue(double baseValue, bool resetAddValue);
    void Normalized(); ///< all 0, multiplier 1
    void AddCurInMax(double value);
    /// Makes the maximum the base and drops the additions. The multiplier stays.
    void ResetValueToBase();
    void ClearAddition() { AddVal = AddProVal = 0; }
    /// The same values without multiplier and observer.
    Propertity Clone() const;
    /// The sums of bases and additions, not yet worked out.
    Propertity operator+(const Propertity& other) const;

private:
    double Formula() const { return (AddVal + BaseVal * (1 + AddProVal)) * Mul; }
    double _currentVal = 0;
};

} // namespace Morvell
