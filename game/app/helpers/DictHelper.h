#pragma once
// Single settings of the design tables (Dictconfig rows). Each reader knows its row and the form of its text.

#include <string>

namespace Morvell {

struct DictHelper {
    /// Empty when there is no such row.
    static std::string Text(int id);
    /// The row's whole number; `fallback` when it is 0 or no number.
    static int Number(int id, int fallback = 0);
};

} // namespace Morvell
