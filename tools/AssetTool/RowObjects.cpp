/*
 * Makes object templates out of table rows by filling a pattern with their cells. For each rule
 * AddRowObjects finds the table and the pattern among the assets, ReadRows splits the table, and
 * Fill is used twice per row, for the asset's name and then for its text. Results go into the same
 * `assets`, so what is already there, by hand or from an earlier row or rule, wins.
 */
#include "tools/AssetTool/RowObjects.h"

#include "tools/AssetTool/Faults.h"

#include "engine/base/Codec.h"
#include "engine/base/Text.h"

#include <algorithm>

namespace AssetTool {

/// The cells of one row by their columns' names.
struct Cells : std::map<std::string, std::string> {
    int Line = 0;
};

// The first line that is neither empty nor a comment names the columns. Short rows are filled up
// with empty cells and surplus cells are dropped.
static std::vector<Cells> ReadRows(const std::string& text) {
    std::vector<Cells> rows;
    std::vector<std::string> columns;
    int number = 0;
    for (const std::string& line : Engine::SplitText(text, '\n')) {
        // Skipped lines are counted too, so that `Line` matches the file.
        ++number;
        if (line.empty() || line[0] == '#') continue;
        const std::vector<std::string> cells = Engine::SplitText(line, '\t');
        if (columns.empty()) {
            columns = cells;
            continue;
        }
        Cells& row = rows.emplace_back();
        row.Line = number;
        for (std::size_t i = 0; i < columns.size(); ++i) row[columns[i]] = i < cells.size() ? cells[i] : "";
    }
    return rows;
}

/// Puts cells in the place of their names in braces. `isWhole` becomes false when one of them is empty.
static std::string Fill(const std::string& pattern, const Cells& row, bool& isWhole) {
    std::string text;
    std::size_t at = 0;
    for (std::size_t open; (open = pattern.find('{', at)) != std::string::npos;) {
        // A brace that is never closed takes the rest of the pattern as its name, and the loop
        // ends there.
        const std::size_t close = std::min(pattern.find('}', open), pattern.size());
        const std::vector<std::string> name = Engine::SplitText(pattern.substr(open + 1, close - open - 1), '.');
        const auto cell = row.find(name[0]);
        std::string value = cell == row.end() ? "" : cell->second;
        if (name.size() > 1) {
            const std::vector<std::string> parts = Engine::SplitText(value, ':');
            // With the cell "slime:ice", {Model.0} gives "slime", {Model.1} "ice" and {Model.2}
            // nothing. A part that is no number counts as 0.
            const std::size_t part = Engine::ToInteger(name[1]).value_or(0);
            value = part < parts.size() ? parts[part] : "";
        }
        // Only ever cleared here, so the caller must start with true.
        isWhole = isWhole && !value.empty();
        text += pattern.substr(at, open - at) + value;
        at = std::min(close + 1, pattern.size());
    }
    return text + pattern.substr(at);
}

void AddRowObjects(Assets& assets, const Engine::Json& rules, const Engine::Path& planFile) {
    for (const Engine::Json& rule : rules) {
        const auto table = assets.find("tables/" + rule.value("table", "") + ".tsv");
        const auto pattern = assets.find(rule.value("like", ""));
        if (pattern == assets.end()) ReportFault(planFile, 0, "there is no pattern " + rule.value("like", ""));
        // A missing table is passed over silently. Both iterators are used across the inserts
        // below, so Assets needs a container whose iterators survive them, as those of std::map
        // do.
        if (table == assets.end() || pattern == assets.end()) continue;
        const std::string names = rule.value("makes", "");
        for (const Cells& row : ReadRows(table->second.Bytes)) {
            bool isNamed = true, isFilled = true;
            const std::string name = Fill(names, row, isNamed);
            if (!isNamed || assets.contains(name)) continue;
            // `isFilled` is not looked at: an empty cell in the text still makes a template, while
            // one in the name does not.
            std::string text = Fill(pattern->second.Bytes, row, isFilled);
            std::string digest = Engine::Md5Hex(text);
            // The asset carries the table's file and the row's line, so it can be traced back to
            // its row. The digest is taken before the text is moved away.
            assets.emplace(name, Asset{name, table->second.File, std::move(text), std::move(digest), row.Line});
        }
    }
}

} // namespace AssetTool
