/*
 * Keeps two data sets, one of the device and one of the logged-in player, as JSON objects in
 * memory and moves them to and from files. LoadData fills a set, the typed getters and setters
 * reach it through GetData, and SaveData or SavePoints::SaveWhilePlaying turns the whole object
 * into text and writes it. All of them share the one `store`, which has no lock, so the calls
 * belong on one thread; only finished texts go to the background. SetFolder comes first, then
 * LoadData for a set, before its values are read or changed.
 */
#include "game/app/save/DataSaveHelper.h"

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"
#include "game/app/helpers/StringHelper.h"
#include "game/app/save/SavePoints.h"

#include <algorithm>
#include <array>
#include <future>
#include <optional>
#include <vector>

namespace Morvell {

namespace {
constexpr LocalDataType AllTypes[] = {LocalDataType::System, LocalDataType::Player};
constexpr const char* FileName = "GameDataSave.save";

struct DataSet {
    std::optional<Json> Values; ///< none before the first load
    Path File;                  ///< where it was loaded from: another account's login must not redirect it
    int LoadVersion = 0;
};

struct Store {
    Path Folder;
    std::int64_t AccountId = 0;
    std::array<DataSet, 2> Sets;
    FileFate WorstFate = FileFate::Sound; ///< of the files read, until somebody asks
    std::future<void> Writing;            ///< what SaveWhilePlaying has begun
};
Store store;

DataSet& SetOf(LocalDataType type) { return store.Sets[static_cast<std::size_t>(type)]; }
const char* NameOf(LocalDataType type) { return type == LocalDataType::System ? "System" : "Player"; }

Path FileOf(LocalDataType type) {
    const std::string folder = type == LocalDataType::System ? "System" : std::to_string(store.AccountId);
    return store.Folder / "MorvellDataSave" / folder / FileName;
}

/// None when it is no JSON object of this game.
std::optional<Json> ReadValues(const std::string& content) {
    const std::optional<std::string> text = StringHelper::Uncode(content);
    std::optional<Json> values = text ? ParseJson(*text) : std::nullopt;
    return values && values->is_object() ? std::move(values) : std::nullopt;
}

std::optional<std::string> ContentOf(const Json& values) {
    // Bytes that are no valid UTF-8 are replaced in the text; with the default handler dump would
    // throw and the whole set would stay unsaved.
    return StringHelper::Encode(values.dump(2, ' ', false, Json::error_handler_t::replace));
}

/// Without an account there is no player whose values could be kept.
bool IsKept(LocalDataType type) {
    return SetOf(type).Values && (type != LocalDataType::Player || store.AccountId != 0);
}

/// Whoever touches the files waits for what is still being written.
void FinishWriting() {
    // get also leaves the future invalid, so a second call returns at once, and it rethrows here
    // whatever the writing threw.
    if (store.Writing.valid()) store.Writing.get();
}

const Json* Find(const Json& values, const std::string& key) {
    const auto found = values.find(key);
    return found == values.end() ? nullptr : &*found;
}

template <class T> T Read(const Json& values, const std::string& key, T defaultValue) {
    if (const Json* entry = Find(values, key)) FromJson(*entry, defaultValue);
    return defaultValue;
}

std::string DateText(DataSaveHelper::DateTime date) {
    // floor, not a cast towards zero, keeps the fraction from going negative before 1970: -0.25 s
    // becomes second -1 and 0.75, written "1969-12-31T23:59:59.75Z".
    const auto seconds = std::chrono::floor<std::chrono::seconds>(date);
    const std::time_t utc = std::chrono::system_clock::to_time_t(seconds);
    std::tm parts{};
    gmtime_r(&utc, &parts);
    std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", parts.tm_year + 1900, parts.tm_mon + 1,
                                   parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec);
    using Tick = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;
    // Counts steps of 100 ns, hence seven digits: 0.25 s is 2500000 ticks, ".2500000", cut to
    // ".25". Zero ticks leave the fraction out, so the trimming stops at a digit and never at the
    // point.
    if (const std::int64_t ticks = std::chrono::duration_cast<Tick>(date - seconds).count()) {
        text += fmt::format(".{:07}", ticks);
        text.resize(text.find_last_not_of('0') + 1);
    }
    return text + "Z";
}

/// "2024-03-05T08:09:10.25Z", also with an offset such as "+08:00" in place of the Z.
std::optional<DataSaveHelper::DateTime> DateFromText(const std::string& text) {
    std::tm parts{};
    const char* rest = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &parts);
    if (!rest) return {};
    DataSaveHelper::DateTime date = std::chrono::system_clock::from_time_t(timegm(&parts));
    if (*rest == '.') {
        char* end = nullptr;
        // strtod takes ".25" with its leading point and leaves `end` at the Z or the offset.
        // Rounding keeps a fraction that a double holds slightly too small from losing its last
        // clock step.
        const std::chrono::duration<double> fraction(std::strtod(rest, &end));
        date += std::chrono::round<DataSaveHelper::DateTime::duration>(fraction);
        rest = end;
    }
    // An offset says how far local time is ahead of UTC, so it is taken off: 08:09:10+08:00
    // becomes 00:09:10 UTC. A Z leaves the time as it is.
    int hours = 0, minutes = 0;
    if ((*rest == '+' || *rest == '-') && std::sscanf(rest + 1, "%2d:%2d", &hours, &minutes) == 2)
        date -= (*rest == '-' ? -1 : 1) * (std::chrono::hours(hours) + std::chrono::minutes(minutes));
    return date;
}
} // namespace

void DataSaveHelper::SetFolder(const std::string& folder) {
    FinishWriting();
    store.Folder = folder;
    store.AccountId = 0;
    store.WorstFate = FileFate::Sound;
    // The version goes on counting instead of starting at 0 again, or a stored value that had seen
    // the same number would keep what it read from the old folder.
    for (DataSet& set : store.Sets) set = {{}, {}, set.LoadVersion + 1};
}
// Values and file of the loaded player stay as they are until LoadData. With 0, though,
// SaveAllData and SaveWhilePlaying pass over the player's set, so it has to be saved before.
void DataSaveHelper::SetAccountId(std::int64_t accountId) { store.AccountId = accountId; }

void DataSaveHelper::LoadData(LocalDataType localDataType) {
    FinishWriting();
    DataSet& set = SetOf(localDataType);
    set.File = FileOf(localDataType);
    // Stays this way when there is no usable content, so the getters give defaults and the setters
    // have an object to fill.
    set.Values = Json::object();
    const FileFate fate = ReadKeptFile(set.File, [&](const std::string& content) {
        std::optional<Json> values = ReadValues(content);
        if (values) set.Values = std::move(values);
        return values.has_value();
    }).Fate;
    if (fate == FileFate::New) WriteFileWhole(set.File, "");
    // Relies on FileFate running from good to bad; the worst of several loads stays until
    // TakeFate.
    store.WorstFate = std::max(store.WorstFate, fate);
    // Without this step LocalData and HideLocalData would go on giving the former account's
    // values.
    ++set.LoadVersion;
}

bool DataSaveHelper::IsLoaded(LocalDataType localDataType) { return SetOf(localDataType).Values.has_value(); }
int DataSaveHelper::LoadVersion(LocalDataType localDataType) { return SetOf(localDataType).LoadVersion; }

bool DataSaveHelper::SaveData(LocalDataType localDataType) {
    FinishWriting();
    const DataSet& set = SetOf(localDataType);
    if (!set.Values) return true;
    const std::optional<std::string> content = ContentOf(*set.Values);
    return content && WriteKeptFile(set.File, *content);
}

bool DataSaveHelper::SaveAllData() {
    bool isSaved = true;
    for (const LocalDataType type : AllTypes) {
        if (!IsKept(type) || SaveData(type)) continue;
        LogError("the data set {} could not be saved", NameOf(type));
        isSaved = false;
    }
    return isSaved;
}

void DataSaveHelper::ClearData(LocalDataType localDataType) {
    // Otherwise a write still running could put the file back after it is removed.
    FinishWriting();
    RemoveKeptFile(FileOf(localDataType));
    DataSet& set = SetOf(localDataType);
    if (set.Values) set.Values = Json::object();
    ++set.LoadVersion;
}

void DataSaveHelper::ClearData() {
    for (const LocalDataType type : AllTypes) ClearData(type);
    LogInfo("清理本地数据完成");
}

Json& DataSaveHelper::GetData(LocalDataType localDataType) {
    if (std::optional<Json>& values = SetOf(localDataType).Values) return *values;
    LogError("数据类型未加载 {}", NameOf(localDataType));
    // Static, because a reference to it leaves the function, and emptied on each such call: what a
    // setter puts in before LoadData is gone at the next access and never reaches a file.
    static Json nothing;
    return nothing = Json::object();
}

bool DataSaveHelper::HaveLocalData(const std::string& key, LocalDataType localDataType) {
    return GetData(localDataType).contains(key);
}

int DataSaveHelper::GetInt(const std::string& key, LocalDataType localDataType, int defaultValue) {
    return Read(GetData(localDataType), key, defaultValue);
}
std::int64_t DataSaveHelper::GetLong(const std::string& key, LocalDataType localDataType, std::int64_t defaultValue) {
    return Read(GetData(localDataType), key, defaultValue);
}
bool DataSaveHelper::GetBool(const std::string& key, LocalDataType localDataType, bool defaultValue) {
    return Read(GetData(localDataType), key, defaultValue);
}
double DataSaveHelper::GetDouble(const std::string& key, LocalDataType localDataType, double defaultValue) {
    return Read(GetData(localDataType), key, defaultValue);
}
std::string DataSaveHelper::GetString(const std::string& key, LocalDataType localDataType, std::string defaultValue) {
    const Json* entry = Find(GetData(localDataType), key);
    if (!entry) return defaultValue;
    if (entry->is_null()) return "";
    return entry->is_string() ? entry->get<std::string>() : CompactJson(*entry); // other kinds stand there as they are
}
DataSaveHelper::DateTime DataSaveHelper::GetDateTime(const std::string& key, LocalDataType localDataType,
                                                     DateTime defaultValue) {
    return DateFromText(GetString(key, localDataType)).value_or(defaultValue);
}

// The setters leave the version alone: a second stored value that has already read the same key
// goes on giving its old number until the version changes.
void DataSaveHelper::SetInt(const std::string& key, int value, LocalDataType localDataType) {
    GetData(localDataType)[key] = value;
}
void DataSaveHelper::SetLong(const std::string& key, std::int64_t value, LocalDataType localDataType) {
    GetData(localDataType)[key] = value;
}
void DataSaveHelper::SetBool(const std::string& key, bool value, LocalDataType localDataType) {
    GetData(localDataType)[key] = value;
}
void DataSaveHelper::SetDouble(const std::string& key, double value, LocalDataType localDataType) {
    GetData(localDataType)[key] = value;
}
void DataSaveHelper::SetString(const std::string& key, const std::string& value, LocalDataType localDataType) {
    GetData(localDataType)[key] = value;
}
void DataSaveHelper::SetDateTime(const std::string& key, DateTime value, LocalDataType localDataType) {
    SetString(key, DateText(value), localDataType);
}

void DataSaveHelper::ReportUnreadable(const std::string& key) { LogError("本地数据解析错误\n键:{}", key); }

// --- while the game runs ---

void SavePoints::SaveWhilePlaying() {
    // The texts are made here, on the calling thread, so that the worker never sees Values while
    // the game changes them.
    std::vector<std::pair<Path, std::string>> files;
    for (const LocalDataType type : {LocalDataType::Player, LocalDataType::System}) { // what matters comes first
        if (!IsKept(type)) continue;
        if (auto content = ContentOf(*SetOf(type).Values)) files.emplace_back(SetOf(type).File, std::move(*content));
    }
    // The earlier write moves into the new task. Left in store.Writing, it would make this
    // assignment wait, since the last future of a std::async task blocks until the task ends.
    store.Writing = std::async(std::launch::async, [files = std::move(files), earlier = std::move(store.Writing)]() mutable {
        // Keeps the writes in order, so an older text cannot land on a newer one; wait, unlike
        // get, does not pass on an exception of the earlier task.
        if (earlier.valid()) std::exchange(earlier, {}).wait();
        for (const auto& [file, content] : files) WriteKeptFile(file, content);
    });
}

FileFate SavePoints::TakeFate() { return std::exchange(store.WorstFate, FileFate::Sound); }

} // namespace Morvell
