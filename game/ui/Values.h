#pragma once
// What is handed to a window when it opens: values of any types, which the window must know exactly. Write std::string
// for texts and the table's own `const Row*` for rows.
//
//     void UIGradeUpController::SetValues(const Values& values) { _awards = Arg<std::vector<ItemData>>(values, 0); }

#include <any>
#include <cstddef>
#include <typeinfo>
#include <vector>

namespace Morvell {

using Values = std::vector<std::any>;

/// Logs a value that is of another type than its reader wants.
void ReportWrongValue(std::size_t index, const std::type_info& present, const std::type_info& wanted);

/// The value at `index`; none when it is missing, empty or of another type.
template <class T> const T* FindArg(const Values& values, std::size_t index) {
    if (index >= values.size() || !values[index].has_value()) return nullptr;
    const T* value = std::any_cast<T>(&values[index]);
    if (!value) ReportWrongValue(index, values[index].type(), typeid(T));
    return value;
}

/// The value at `index`, or `fallback`.
template <class T> T Arg(const Values& values, std::size_t index, T fallback = {}) {
    const T* value = FindArg<T>(values, index);
    return value ? *value : fallback;
}

} // namespace Morvell
