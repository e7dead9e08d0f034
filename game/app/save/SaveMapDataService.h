#pragma once
// A few of the account's values live on the server, as a map of texts: the login reply brings it, every change is sent
// at once. Services do not use it directly but hold stored values of the kinds below:
//
//     LocalDataBool_Web ShowCollectIndex_0{PlayerDataKey::CollectIndex_0};
//
// A value that the server does not know yet and that lies in the account's save file moves to the server when it is
// first read.

#include "game/app/framework/Singleton.h"
#include "game/app/save/LocalData.h"

#include <optional>

namespace Morvell {

class SaveMapDataService : public Singleton<SaveMapDataService> {
public:
    SaveMapDataService();

    /// Takes the map of the account that logged in, a JSON object of texts. An unreadable one counts as empty.
    void SyncWeb_Data(const std::string& data);
    void SaveData(const std::string& key, const std::string& value);
    /// None when the map lacks the key.
    std::optional<std::string> TryGetData(const std::string& key) const;

private:
    std::map<std::string, std::string> _webData;
};

/// A stored value in the server's map: a record, a dictionary or a plain value.
template <class T> class LocalDataCus_Web : public LocalDataGroup<T> {
public:
    explicit LocalDataCus_Web(std::string key, T defaultValue = {})
        : LocalDataGroup<T>(std::move(key), LocalDataType::Player, std::move(defaultValue)) {}

protected:
    T LoadValue() const override {
        const auto known = SaveMapDataService::Instance().TryGetData(this->Key);
        const std::string text = known ? *known : DataSaveHelper::GetString(this->Key, this->Type);
        if (!known && text.empty()) return this->DefaultValue;
        T value{};
        if (!ReadRecord(text, value)) {
            DataSaveHelper::ReportUnreadable(this->Key);
            return this->DefaultValue;
        }
        if (!known) Send(value);
        return value;
    }
    void SaveValue(const T& value) override { Send(value); }

private:
    void Send(const T& value) const { SaveMapDataService::Instance().SaveData(this->Key, WriteRecord(value)); }
};

using LocalDataBool_Web = LocalDataCus_Web<bool>;
template <class TKey, class T> using LocalDataDic_Web = LocalDataCus_Web<std::map<TKey, T>>;

} // namespace Morvell
