#pragma once
// How a line of a table becomes a row and a row becomes a line. Cells are texts:
//
//     int, enum, long, float   a decimal number; empty: 0
//     bool                     false only for "false"; empty: true
//     string                   \n stands for a line break
//     list                     pieces separated by "|"; empty: no pieces. Texts stay as they are, flags are True or False
//     2D and 3D vector         "x,y" and "x,y,z"; unreadable ones are zero
//
// A table is a tab-separated file. Its first line names the columns, Id first; columns that it leaves out are empty in
// every row, and so are cells missing at the end of a line. Lines that begin with "#" are comments.

#include "game/config/Row.h"

#include "engine/base/Math.h"

#include <array>
#include <functional>
#include <optional>
#include <span>
#include <string_view>

namespace Morvell {

/// Something wrong in a table: "MapConfig:12: ABName: ..."; line 0 is the whole table.
struct TableFault {
    std::string Table;
    int Line = 0;
    std::string Column;
    std::string Reason;

    std::string Text() const;
};
using TableReport = std::function<void(const TableFault&)>;

/// False when the text is no value of this kind.
bool ReadCell(std::string_view text, int& value);
bool ReadCell(std::string_view text, std::int64_t& value);
bool ReadCell(std::string_view text, float& value);
bool ReadCell(std::string_view text, bool& value);
bool ReadCell(std::string_view text, std::string& value);
bool ReadCell(std::string_view text, std::vector<int>& value);
bool ReadCell(std::string_view text, std::vector<float>& value);
bool ReadCell(std::string_view text, std::vector<std::string>& value);
bool ReadCell(std::string_view text, std::vector<bool>& value);
bool ReadCell(std::string_view text, Engine::Vec2& value);
bool ReadCell(std::string_view text, Engine::Vec3& value);
inline bool ReadCell(std::string_view, UnreadCell&) { return true; }
template <class Enum>
    requires std::is_enum_v<Enum>
bool ReadCell(std::string_view text, Enum& value) {
    int number = 0;
    if (!ReadCell(text, number)) return false;
    value = static_cast<Enum>(number);
    return true;
}

void WriteCell(std::string& line, std::int64_t value);
void WriteCell(std::string& line, double value);
void WriteCell(std::string& line, bool value);
void WriteCell(std::string& line, const std::string& value);
void WriteCell(std::string& line, const Engine::Vec2& value);
void WriteCell(std::string& line, const Engine::Vec3& value);
template <class Value> void WriteCell(std::string& line, const Value& value) {
    if constexpr (std::is_floating_point_v<Value>) {
        WriteCell(line, static_cast<double>(value));
    } else if constexpr (std::is_arithmetic_v<Value> || std::is_enum_v<Value>) {
        WriteCell(line, static_cast<std::int64_t>(value));
    } else {
        const char* separator = "";
        for (const auto& piece : value) {
            line += separator;
            WriteCell(line, static_cast<typename Value::value_type>(piece));
            separator = "|";
        }
    }
}

/// A value that a cell goes into. Reading through these keeps the code that each row type costs small.
struct CellTarget {
    template <class Value>
    explicit CellTarget(Value& value)
        : Target(&value), Read([](std::string_view text, void* target) {
              return ReadCell(text, *static_cast<Value*>(target));
          }) {}

    void* Target;
    bool (*Read)(std::string_view text, void* target);
};
/// Reads cell by cell; returns the place of the first that is missing or no value of its kind.
std::optional<std::size_t> ReadCells(std::span<const std::string_view> content, std::span<const CellTarget> targets);

/// Fills a row from the cells of one line. Stops at the first cell that is missing or no value of its column's kind and
/// returns its place; none when the whole row was read.
template <class Row> std::optional<std::size_t> DeSerialize(Row& row, std::span<const std::string_view> content) {
    const auto unreadable = row.Columns([&](auto&... columns) -> std::optional<std::size_t> {
        if constexpr (sizeof...(columns) == 0) return {}; // a table without columns has no ids either
        else return ReadCells(content, std::array{CellTarget(row.Id), CellTarget(columns)...});
    });
    if (unreadable || content.empty()) return unreadable.value_or(0);
    ReadCell(content[0], row.ConfigName);
    row.IsEmpty = false;
    return {};
}

/// The row as one line: id, columns and the name, separated by tabs.
template <class Row> std::string CopyValueToExcel(const Row& row) {
    std::string line;
    row.Columns([&](const auto&... columns) {
        const auto write = [&]<class Value>(const Value& value) {
            if constexpr (std::is_same_v<Value, UnreadCell>) return;
            else WriteCell(line, value), line += '\t';
        };
        if constexpr (sizeof...(columns) > 0) write(row.Id);
        (write(columns), ...);
    });
    return line + row.ConfigName;
}

/// Goes through the lines of a table's file and puts their cells into the order of the columns.
class TableLines {
public:
    /// `columnNames` as in Row::ColumnNames. Unknown names in the first line are reported.
    TableLines(std::string_view table, std::string_view text, std::string_view columnNames, const TableReport& report);

    /// How many lines are still to come.
    std::size_t Count() const;
    /// The cells of the next line.
    std::span<const std::string_view> Next();
    /// Marks a row that was read from this line, and reports its unreadable cell, if any.
    void Close(IConfig& row, std::optional<std::size_t> unreadable) const;

private:
    bool ReadLine(std::string_view& line);

    std::string_view _table;
    std::string_view _rest;
    const TableReport& _report;
    std::vector<std::string_view> _names;
    std::vector<std::size_t> _places; ///< where each cell of the file goes
    std::vector<std::string_view> _cells;
    int _line = 0;
};

/// Reads a whole table. An unreadable line is reported, and its row stays empty.
template <class Row>
std::vector<Row> ReadTable(std::string_view table, std::string_view text, const TableReport& report) {
    TableLines lines(table, text, Row::ColumnNames, report);
    std::vector<Row> rows(lines.Count());
    for (Row& row : rows) lines.Close(row, DeSerialize<Row>(row, lines.Next()));
    return rows;
}

} // namespace Morvell
