#pragma once
// The registry of all design tables. Tables load once at start-up, from the bundle "Config"; from then on everybody
// reads rows where they lie:
//
//     const MapConfig* map = ConfigService::Get<MapConfig>(1000); // none when there is no such row
//     for (const TaskConfig* task : ConfigService::GetAll<TaskConfig>()) ...
//
// Look-ups by id cost one index access. Rows and lists stay where they are until PreLoad.

#include "game/config/Row.h"

#include "engine/base/Error.h"

#include <string_view>
#include <unordered_map>

namespace Engine {
class Bundle;
}

namespace Morvell {

/// The name of a row type, which is also its table's: "MapConfig".
template <class Row> constexpr std::string_view RowName() {
    std::string_view name = __PRETTY_FUNCTION__; // "... [with Row = Morvell::MapConfig; ...]"
    name.remove_prefix(name.find("Row = ") + 6);
    name = name.substr(0, name.find_first_of(";]"));
    return name.substr(name.rfind(':') + 1); // the compiler may leave the namespace out
}

/// One table: its rows in the order of its file, and an index by id.
template <class Row> class ACategory {
public:
    std::vector<Row> Data;

    /// Builds the index. Of rows with the same id the first one counts; the others are logged and left out.
    void BeginInit();

    const Row* TryGet(int id) const {
        const auto found = _dict.find(id);
        return found == _dict.end() ? nullptr : found->second;
    }
    const std::vector<const Row*>& GetAll() const { return _all; }

private:
    std::unordered_map<int, const Row*> _dict;
    std::vector<const Row*> _all;
};

class ConfigService {
public:
    /// True once the tables are registered.
    static bool IsInit() { return _isInit; }
    /// Forgets all tables, and with them every row that was handed out.
    static void PreLoad();
    /// Registers every table of the bundle; does nothing when that is done. An unreadable row or a missing table is
    /// logged and costs only itself.
    static void InitConfig(const Engine::Bundle& bundle);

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
    template <class Row> static const ACategory<Row>& Table() {
        if (!_table<Row>)
            throw Engine::Error("ConfigComponent not found key: Morvell." + std::string(RowName<Row>()));
        return *_table<Row>;
    }
    template <class Row> static inline ACategory<Row>* _table = nullptr;
    static inline bool _isInit = false;
};

} // namespace Morvell
