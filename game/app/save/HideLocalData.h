/*
 * Keeps one stored number hidden in memory and passes each change on to its data set, reading the
 * entry again when that set has been loaded, cleared or moved since.
 */
#pragma once
// Stored values that are hidden in memory (HideValue.h). The save file holds the plain value.

#include "game/app/save/HideValue.h"
#include "game/app/save/LocalData.h"

namespace Morvell {

template <class Hidden, class T, auto Get, auto Set> class HideLocalData {
public:
    explicit HideLocalData(std::string key, LocalDataType localDataType = LocalDataType::Player, T defaultValue = {})
        : Type(localDataType), Key(std::move(key)), DefaultValue(defaultValue) {}
    HideLocalData(const HideLocalData&) = delete;
    HideLocalData& operator=(const HideLocalData&) = delete;

    const LocalDataType Type;
    const std::string Key;
    const T DefaultValue;

    T Value() const {
        if (!IsCurrent()) _value = Get(Key, Type, DefaultValue);
        return _value;
    }
    void SetValue(T value) {
        // Called only to note the version, so that the next Value() keeps _value instead of
        // reading the entry again.
        IsCurrent();
        _value = value;
        Set(Key, value, Type);
    }
    operator T() const { return Value(); }

private:
    /// False once after the data set was loaded anew.
    bool IsCurrent() const {
        const int version = DataSaveHelper::LoadVersion(Type);
        // With version 2 the first call swaps -1 for 2 and gives false; the next swaps 2 for 2 and
        // gives true.
        return std::exchange(_loadVersion, version) == version;
    }

    mutable Hidden _value;
    mutable int _loadVersion = -1;
};

using HideLocalDataInt = HideLocalData<HideInt, int, &DataSaveHelper::GetInt, &DataSaveHelper::SetInt>;
using HideLocalDataDouble = HideLocalData<HideDouble, double, &DataSaveHelper::GetDouble, &DataSaveHelper::SetDouble>;

} // namespace Morvell
