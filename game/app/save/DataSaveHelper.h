#pragma once
// The local store: one JSON object a data set in memory, written whole into an enciphered file at the save points
// (pause, quit, back to login, every fifth save of a battle). Values change in memory only. Services do not use it
// directly but hold stored values (LocalData.h).

#include "engine/base/JsonFwd.h"
#include "game/Engine.h"

#include <chrono>
#include <cstdint>
#include <string>

namespace Morvell {

enum class LocalDataType {
    System, ///< shared by everyone who plays on this device
    Player  ///< of the account that is logged in
};

class DataSaveHelper {
public:
    using DateTime = std::chrono::system_clock::time_point;

    /// Where the save files lie: "<folder>/MorvellDataSave/System" and ".../<account id>". Set once at start.
    static void SetFolder(const std::string& folder);
    /// Names the account whose file LoadData(Player) reads next; 0 while nobody is logged in.
    static void SetAccountId(std::int64_t accountId);

    /// Reads a data set from its file. All its stored values read again from now on. A damaged file is set aside as
    /// "<file>.bad" and the set starts empty.
    static void LoadData(LocalDataType localDataType);
    static bool IsLoaded(LocalDataType localDataType);
    /// False when the file could not be written (logged); the old file is then untouched.
    static bool SaveData(LocalDataType localDataType);
    /// Writes every loaded data set, but no player's without an account. A set that fails does not keep the others.
    static bool SaveAllData();
    /// Deletes the files and empties what is loaded.
    static void ClearData(LocalDataType localDataType);
    static void ClearData();

    static bool HaveLocalData(const std::string& key, LocalDataType localDataType);

    static int GetInt(const std::string& key, LocalDataType localDataType, int defaultValue = 0);
    static std::int64_t GetLong(const std::string& key, LocalDataType localDataType, std::int64_t defaultValue = 0);
    static bool GetBool(const std::string& key, LocalDataType localDataType, bool defaultValue = false);
    static double GetDouble(const std::string& key, LocalDataType localDataType, double defaultValue = 0);
    static std::string GetString(const std::string& key, LocalDataType localDataType, std::string defaultValue = "");
    static DateTime GetDateTime(const std::string& key, LocalDataType localDataType, DateTime defaultValue = {});

    static void SetInt(const std::string& key, int value, LocalDataType localDataType);
    static void SetLong(const std::string& key, std::int64_t value, LocalDataType localDataType);
    static void SetBool(const std::string& key, bool value, LocalDataType localDataType);
    static void SetDouble(const std::string& key, double value, LocalDataType localDataType);
    static void SetString(const std::string& key, const std::string& value, LocalDataType localDataType);
    static void SetDateTime(const std::string& key, DateTime value, LocalDataType localDataType);

    /// How often the set was loaded: a stored value that has seen an older number reads again.
    static int LoadVersion(LocalDataType localDataType);
    /// Logs that the text under `key` could not be read as what it should be.
    static void ReportUnreadable(const std::string& key);

private:
    static Json& GetData(LocalDataType localDataType);
};

} // namespace Morvell
