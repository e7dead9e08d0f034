#pragma once
// Stored values: a service's settings, counters and progress, each bound to a key of a data set.
//
//     LocalDataInt Sound{"23", LocalDataType::Player, 100};
//     LocalDataDic<int, int> Stars;
//
//     Sound.SetValue(50);                       // in memory at once, in the file at the next save point
//     Stars.Value()[3] = 2, Stars.Save();       // records, lists and dictionaries change in place
//
// The first read loads the entry and keeps it; when the data set is loaded again (another account logs in) the value
// reads again, so never keep the reference that Value() gives. Records, lists and dictionaries are stored as one text.
// These get their keys in a constructor in the source file, or everyone who includes the header compiles how they are
// read and written.

#include "engine/base/Record.h"
#include "game/app/save/DataSaveHelper.h"

#include <map>
#include <string>
#include <utility>
#include <vector>

namespace Morvell {

template <class T> class LocalData {
public:
    LocalData(std::string key, LocalDataType localDataType, T defaultValue)
        : Type(localDataType), Key(std::move(key)), DefaultValue(std::move(defaultValue)) {}
    virtual ~LocalData() = default;
    LocalData(const LocalData&) = delete;
    LocalData& operator=(const LocalData&) = delete;

    const LocalDataType Type;
    const std::string Key;
    const T DefaultValue;

    const T& Value() const { return Current(); }
    void SetValue(T value) {
        _value = std::move(value);
        SaveValue(_value);
    }
    operator const T&() const { return Value(); }

protected:
    virtual T LoadValue() const = 0;
    virtual void SaveValue(const T& value) = 0;

    T& Current() const {
        const int version = DataSaveHelper::LoadVersion(Type);
        if (_loadVersion != version) {
            _value = LoadValue();
            _loadVersion = version;
        }
        return _value;
    }

private:
    mutable T _value{};
    mutable int _loadVersion = -1;
};

/// A stored value of a plain kind; `Get` and `Set` are the store's accessors for it.
template <class T, auto Get, auto Set> class LocalDataPlain : public LocalData<T> {
public:
    explicit LocalDataPlain(std::string key, LocalDataType localDataType = LocalDataType::Player, T defaultValue = {})
        : LocalData<T>(std::move(key), localDataType, std::move(defaultValue)) {}

protected:
    T LoadValue() const override { return Get(this->Key, this->Type, this->DefaultValue); }
    void SaveValue(const T& value) override { Set(this->Key, value, this->Type); }
};

using LocalDataInt = LocalDataPlain<int, &DataSaveHelper::GetInt, &DataSaveHelper::SetInt>;
using LocalDataLong = LocalDataPlain<std::int64_t, &DataSaveHelper::GetLong, &DataSaveHelper::SetLong>;
using LocalDataBool = LocalDataPlain<bool, &DataSaveHelper::GetBool, &DataSaveHelper::SetBool>;
using LocalDataDouble = LocalDataPlain<double, &DataSaveHelper::GetDouble, &DataSaveHelper::SetDouble>;
using LocalDataString = LocalDataPlain<std::string, &DataSaveHelper::GetString, &DataSaveHelper::SetString>;
using LocalDataDateTime =
    LocalDataPlain<DataSaveHelper::DateTime, &DataSaveHelper::GetDateTime, &DataSaveHelper::SetDateTime>;

/// A stored value that is changed in place and written back with Save.
template <class T> class LocalDataGroup : public LocalData<T> {
public:
    using LocalData<T>::LocalData;
    using LocalData<T>::Value;
    T& Value() { return this->Current(); }
    void Save() { this->SaveValue(this->Current()); }
};

/// A record (engine/base/Record.h), a list or a dictionary.
template <class T> class LocalDataCus : public LocalDataGroup<T> {
public:
    explicit LocalDataCus(std::string key, T defaultValue = {}, LocalDataType localDataType = LocalDataType::Player)
        : LocalDataGroup<T>(std::move(key), localDataType, std::move(defaultValue)) {}

protected:
    T LoadValue() const override {
        const std::string text = DataSaveHelper::GetString(this->Key, this->Type);
        if (text.empty()) return this->DefaultValue;
        T value{};
        if (ReadRecord(text, value)) return value;
        DataSaveHelper::ReportUnreadable(this->Key);
        return this->DefaultValue;
    }
    void SaveValue(const T& value) override { DataSaveHelper::SetString(this->Key, WriteRecord(value), this->Type); }
};

template <class T> using LocalDataList = LocalDataCus<std::vector<T>>;
template <class TKey, class T> using LocalDataDic = LocalDataCus<std::map<TKey, T>>;

} // namespace Morvell
