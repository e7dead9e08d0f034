#pragma once
// What all rows of the design tables share. A row is a plain struct with its columns as public fields, in the order of
// the table's cells, and one list of them:
//
//     struct MapConfig : IConfig {
//         std::string ABName;
//         std::string PrefabName;
//         ROW_COLUMNS(ABName, PrefabName)
//     };
//
// Everything else (reading, writing, checking, the index) works on that list: see RowText.h and ConfigService.h.

#include <cstdint>
#include <string>
#include <vector>

namespace Morvell {

struct IConfig {
    std::string ConfigName; ///< the first cell as text
    int Id = 0;             ///< the first cell: the row's key within its table
    bool IsEmpty = true;    ///< until a line has been read into the row
    int Line = 0;           ///< where it stands in its table's file, for messages
};

/// A cell that the table has and the row does not keep.
struct UnreadCell {};

/// Names the columns after Id. `Columns(visit)` calls `visit` once with all of them.
#define ROW_COLUMNS(...)                                                                                               \
    static constexpr const char* ColumnNames = #__VA_ARGS__;                                                           \
    template <class Visit> auto Columns(Visit&& visit) { return visit(__VA_ARGS__); }                                  \
    template <class Visit> auto Columns(Visit&& visit) const { return visit(__VA_ARGS__); }

} // namespace Morvell
