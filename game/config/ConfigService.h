#pragma once
// The registry of all design tables. Tables load once at start-up, from the bundle "Config"; from then on everybody
// reads rows where they lie:
//
//     const MapConfig* map = ConfigService::Get<MapConfig>(1000); // none when there is no such row
//     for (const TaskConfig* task : ConfigService::GetAll<TaskConfig>()) ...
//
// Look-ups by id cost one index access. Rows and lists stay where they are until PreLoad. Once IsInit says true, any
// thread may read: the local server has threads of its own.

#include "game/config/Row.h"

#include "engine/base/Error.h"

#include <atomic>
#include <functional>
#include <map>
#include <string_view>
#include <unordered_map>

namespace Engine {
class Bundle;
}

namespace Morvell {

struct TableFault;
using TableReport = std::function<void(const TableFault&)>;
/// The texts of tables by their names.
using TableTexts = std::map<std::string, std::string, std::less<>>;

/// The name of a row type, which is also its table's: "MapConfig".
template <class Row> consteval std::string_view RowName() {
    std::string_view name = __PRETTY_FUNCTION__; // "... [with Row = Morvell::MapConfig; ...]"
    name.remove_prefix(name.find("Row = ") + 6);
    name = name.substr(0, name.find_first_of(";]"));
    return name.substr(name.rfind(':') + 1); // the compiler may leave the namespace out
}

/// What all tables share: an index from ids to rows.
class RowIndex {
public:
    RowIndex() = default;
    RowIndex(const RowIndex&) = delete;

protected:
    /// False for an empty row and for one whose id is there already, which is reported.
    bool Add(const IConfig& row, std::string_view table, const TableReport& report);
    const IConfig* Find(int id) const {
        const auto found = _dict.find(id);
        return found == _dict.end() ? nullptr : found->second;
    }

private:
    std::unordered_map<int, const IConfig*> _dict;
};

/// One table: its rows in the order of its file, and the index.
template <class Row> class ACategory : RowIndex {
public:
    std::vector<Row> Data;

    /// Builds the index. Of rows with the same id the first one counts.
    void BeginInit(const TableReport& report);

    const Row* TryGet(int id) const { return static_cast<const Row*>(Find(id)); }
    const std::vector<const Row*>& GetAll() const { return _all; }

private:
    std::vector<const Row*> _all;
};

class ConfigService {
public:
    /// True once the tables are registered.
    static bool IsInit() { return _isInit; }
    /// Forgets all tables, and with them every row that was handed out.
    static void PreLoad();
    /// Registers every table of the bundle "Config"; does nothing when that is done. What is wrong in a table is logged
    /// and costs only its row.
    static void InitConfig(const Engine::Bundle& bundle);
    /// The same for tables from elsewhere.
    static void InitConfig(const TableTexts& tables, const TableReport& report);

    /// The row of this id, or none.
    template <class Row> static const Row* Get(int id) { return Table<Row>().TryGet(id); }
    /// The rows that pass a test, in table order.
    template <class Row, class Test>
        requires std::is_invocable_v<Test, const Row&>
    static std::vector<const Row*> Get(Test test) {
        std::vector<const Row*> rows;
        for (const Row* row : GetAll<Row>())
            if (test(*row)) rows.push_back(row);
        return rows;
    }
    /// All rows in table order.
    template <class Row> static const std::vector<const Row*>& GetAll() { return Table<Row>().GetAll(); }
    /// The last row in table order.
    template <class Row> static const Row* GetLast() {
        const auto& rows = GetAll<Row>();
        if (rows.empty()) throw Engine::Error("no last row: Morvell." + std::string(RowName<Row>()));
        return rows.back();
    }
    /// Like Get, but a table that is not registered gives none, too.
    template <class Row> static const Row* TryGet(int id) { return _table<Row> ? _table<Row>->TryGet(id) : nullptr; }
    /// The whole table, or none when it is not registered.
    template <class Row> static const ACategory<Row>* GetCategory() { return _table<Row>; }

private:
    /// The code of all tables is much for one compiler; shares/ has it in four files.
    template <int Share> static void InitShare(const TableTexts& tables, const TableReport& report);
    template <int Share> static void ForgetShare();

    template <class Row> static const ACategory<Row>& Table() {
        if (!_table<Row>)
            throw Engine::Error("ConfigComponent not found key: Morvell." + std::string(RowName<Row>()));
        return *_table<Row>;
    }
    template <class Row> static inline ACategory<Row>* _table = nullptr;
    static inline std::atomic<bool> _isInit = false;
};

/// Reads the tables of a folder, "MapConfig.tsv" and so on: for tools and tests.
TableTexts ReadTableFolder(const std::string& folder);

} // namespace Morvell
