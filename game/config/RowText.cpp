/*
 * Turns table text into typed cells and back. TableLines matches the header with the row's columns
 * once, in its constructor; Next then lays out one line in column order, ReadCells passes the
 * cells to the ReadCell overloads, and Close marks the row and reports the cell that failed. Names
 * and cells are views into the caller's texts, which must outlive the object, as must the report
 * function. Next reuses one buffer, so its span must be read, and Close called, before the
 * following Next.
 */
#include "game/config/RowText.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"

#include <algorithm>
#include <charconv>

namespace Morvell {
namespace {

// The whole text must be used up, so "12a" fails, though value is 12 by then. from_chars also
// refuses a leading space or plus sign.
template <class Number> bool ReadNumber(std::string_view text, Number& value) {
    value = 0;
    if (text.empty()) return true;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

/// Hands each piece to `read` until one fails; an empty text has no pieces.
template <class Read> bool ReadPieces(std::string_view text, std::string_view separators, Read&& read) {
    while (!text.empty()) {
        const std::size_t end = text.find_first_of(separators);
        if (!read(text.substr(0, end))) return false;
        if (end == std::string_view::npos) break;
        text.remove_prefix(end + 1);
        if (text.empty()) return read(text); // a separator at the end: one more piece, an empty one
    }
    return true;
}

// An empty piece counts as 0, so "1||3" gives 1, 0, 3. After a failure the list keeps the pieces
// read before it.
template <class Piece> bool ReadList(std::string_view text, std::vector<Piece>& list) {
    list.clear();
    return ReadPieces(text, "|", [&](std::string_view piece) {
        Piece value{};
        if (!ReadNumber(piece, value)) return false;
        list.push_back(value);
        return true;
    });
}

template <class Vector> bool ReadVector(std::string_view text, Vector& vector) {
    int count = 0;
    vector = Vector(0);
    const bool isReadable = ReadPieces(text, ",|", [&](std::string_view piece) {
        // Surplus pieces are accepted unread, so "1,2,3" gives a 2D vector 1, 2. Unlike in a list,
        // an empty piece fails.
        return count >= Vector::length() || (!piece.empty() && ReadNumber(piece, vector[count++]));
    });
    // Too few pieces fail as well: "1,2" leaves a 3D vector at zero, not half filled.
    if (isReadable && (text.empty() || count == Vector::length())) return true;
    vector = Vector(0);
    return false;
}

bool IsSameWord(std::string_view text, std::string_view word) {
    // Setting the bit 0x20 turns ASCII capitals into small letters, so `word` must be given in
    // small letters.
    return std::ranges::equal(text, word, [](char a, char b) { return (a | 0x20) == b; });
}

} // namespace

std::string TableFault::Text() const {
    std::string text = Line > 0 ? fmt::format("{}:{}: ", Table, Line) : Table + ": ";
    return Column.empty() ? text + Reason : text + Column + ": " + Reason;
}

bool ReadCell(std::string_view text, int& value) { return ReadNumber(text, value); }
bool ReadCell(std::string_view text, std::int64_t& value) { return ReadNumber(text, value); }
bool ReadCell(std::string_view text, float& value) { return ReadNumber(text, value); }

bool ReadCell(std::string_view text, bool& value) {
    value = text != "false";
    return true;
}

bool ReadCell(std::string_view text, std::string& value) {
    value = text;
    if (text.find("\\n") != std::string_view::npos) value = Engine::ReplaceText(std::move(value), "\\n", "\n");
    return true;
}

bool ReadCell(std::string_view text, std::vector<int>& value) { return ReadList(text, value); }
bool ReadCell(std::string_view text, std::vector<float>& value) { return ReadList(text, value); }

bool ReadCell(std::string_view text, std::vector<std::string>& value) {
    value.clear();
    return ReadPieces(text, "|", [&](std::string_view piece) {
        value.emplace_back(piece);
        return true;
    });
}

bool ReadCell(std::string_view text, std::vector<bool>& value) {
    value.clear();
    return ReadPieces(text, "|", [&](std::string_view piece) {
        value.push_back(IsSameWord(piece, "true"));
        // An empty piece is a valid false; a word other than true or false fails, whatever the
        // case of its letters.
        return value.back() || piece.empty() || IsSameWord(piece, "false");
    });
}

bool ReadCell(std::string_view text, Engine::Vec2& value) {
    // A bad vector is logged but still counts as read, because a failure here would leave the
    // whole row marked empty. The 3D overload does the same without logging.
    if (!ReadVector(text, value)) Engine::LogError("no 2D vector: {}", text);
    return true;
}

bool ReadCell(std::string_view text, Engine::Vec3& value) {
    ReadVector(text, value);
    return true;
}

void WriteCell(std::string& line, std::int64_t value) { line += std::to_string(value); }
// Back in float, fmt prints the shortest text that reads back the same: 0.1f becomes "0.1" and not
// the longer digits of its double.
void WriteCell(std::string& line, double value) { line += fmt::format("{}", static_cast<float>(value)); }
void WriteCell(std::string& line, bool value) { line += value ? "True" : "False"; }
void WriteCell(std::string& line, const std::string& value) { line += value; }
void WriteCell(std::string& line, const Engine::Vec2& value) { line += fmt::format("{},{}", value.x, value.y); }
void WriteCell(std::string& line, const Engine::Vec3& value) {
    line += fmt::format("{},{},{}", value.x, value.y, value.z);
}

std::optional<std::size_t> ReadCells(std::span<const std::string_view> content, std::span<const CellTarget> targets) {
    for (std::size_t i = 0; i < targets.size(); ++i)
        if (i >= content.size() || !targets[i].Read(content[i], targets[i].Target)) return i;
    return {};
}

TableLines::TableLines(std::string_view table, std::string_view text, std::string_view columnNames,
                       const TableReport& report)
    : _table(table), _rest(text), _report(report), _names{"Id"} {
    ReadPieces(columnNames, ",", [&](std::string_view name) {
        // The names come from a stringized macro list, which has a space after each comma.
        _names.push_back(name.substr(name.find_first_not_of(' ')));
        return true;
    });
    std::string_view header;
    if (!ReadLine(header)) return;
    ReadPieces(header, "\t", [&](std::string_view name) {
        const std::size_t place = std::ranges::find(_names, name) - _names.begin();
        if (place == _names.size()) _report({std::string(_table), _line, std::string(name), "no such column"});
        // An unknown name is stored too, as the place just past the last column. That keeps later
        // cells aligned with their names, and Next drops the cells of that column.
        _places.push_back(place);
        return true;
    });
}

// Skipped lines are counted too, so _line matches the file. The '\r' goes before the test for
// emptiness, so that a blank line ending in "\r\n" is skipped as well.
bool TableLines::ReadLine(std::string_view& line) {
    while (!_rest.empty()) {
        const std::size_t end = _rest.find('\n');
        line = _rest.substr(0, end);
        _rest.remove_prefix(end == std::string_view::npos ? _rest.size() : end + 1);
        ++_line;
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (!line.empty() && line[0] != '#') return true;
    }
    return false;
}

std::size_t TableLines::Count() const {
    // Reads ahead on a copy, so this object's position and line number don't move.
    TableLines rest = *this;
    std::size_t count = 0;
    for (std::string_view line; rest.ReadLine(line);) ++count;
    return count;
}

std::span<const std::string_view> TableLines::Next() {
    std::string_view line;
    // Clears the previous line's cells, which would otherwise show through where this line is
    // shorter.
    _cells.assign(_names.size(), {});
    ReadLine(line);
    std::size_t cell = 0;
    ReadPieces(line, "\t", [&](std::string_view text) {
        if (cell >= _places.size()) {
            // The first surplus cell ends the line and is reported only if it holds text, so a
            // trailing tab passes.
            if (!text.empty()) _report({std::string(_table), _line, "", "more cells than columns"});
            return false;
        }
        if (_places[cell] < _cells.size()) _cells[_places[cell]] = text;
        ++cell;
        return true;
    });
    return _cells;
}

// The place counts Id as 0, the same order that _names and _cells have. Must run after
// DeSerialize, whose IsEmpty it overwrites.
void TableLines::Close(IConfig& row, std::optional<std::size_t> unreadable) const {
    row.Line = _line;
    row.IsEmpty = unreadable.has_value();
    if (unreadable)
        _report({std::string(_table), _line, std::string(_names[*unreadable]),
                 "unreadable: " + std::string(_cells[*unreadable])});
}

} // namespace Morvell
