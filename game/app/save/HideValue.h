#pragma once
// Numbers that are not to be found by searching the program's memory: levels, counts, ids and money totals. The plain
// value exists only while it is read or written; the hidden form is never stored or sent.
//
//     HideInt Level = 1;
//     Level = Level + 1;

#include "game/Engine.h"

#include <array>
#include <cstdint>
#include <string>

namespace Morvell {

/// The key that hides whole numbers: drawn once per installation, kept in the device's data set.
class IntHideKey {
public:
    static int Value() { return _key > 0 ? _key : Read(); }

private:
    static int Read();
    static inline int _key = -1;
};

/// `Code` turns a plain value into its hidden form (EnCode) and back (UnCode).
template <class T, class Code, class Hidden = T> class HideValue {
public:
    HideValue(T value = T()) : _value(Code::EnCode(value)) {}

    T Value() const { return Code::UnCode(_value); }
    operator T() const { return Value(); }
    /// The hidden form.
    const Hidden& SaveValue() const { return _value; }

private:
    Hidden _value;
};

struct HideIntCode {
    static std::int32_t EnCode(std::int32_t value) { return value ^ ~IntHideKey::Value(); }
    static std::int32_t UnCode(std::int32_t value) { return EnCode(value); }
};
struct HideLongCode {
    static std::int64_t EnCode(std::int64_t value) { return value ^ ~std::int64_t(IntHideKey::Value()); }
    static std::int64_t UnCode(std::int64_t value) { return EnCode(value); }
};
struct HideBoolCode {
    static bool EnCode(bool value) { return !value; }
    static bool UnCode(bool value) { return !value; }
};
/// Offset and factor are powers of two, so that they cost no more digits than the addition does.
template <class T> struct HideNumberCode {
    static constexpr T Offset = 64;
    static constexpr T Factor = 8;
    static T EnCode(T value) { return (value + Offset) * Factor; }
    static T UnCode(T value) { return value / Factor - Offset; }
};
/// The first 220 bytes of the UTF-16 text are mixed with four bytes that are drawn in each run.
struct HideStringCode {
    static std::u16string EnCode(const std::string& value);
    static std::string UnCode(std::u16string value);
};

using HideInt = HideValue<std::int32_t, HideIntCode>;
using HideLong = HideValue<std::int64_t, HideLongCode>;
using HideFloat = HideValue<float, HideNumberCode<float>>;
using HideDouble = HideValue<double, HideNumberCode<double>>;
using HideBool = HideValue<bool, HideBoolCode>;
using HideString = HideValue<std::string, HideStringCode, std::u16string>;

} // namespace Morvell
