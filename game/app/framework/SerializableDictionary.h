#pragma once
// A dictionary in a settings file: it lies there as two lists, "_keys" and "_values". Of lists with different lengths
// the surplus is ignored.

#include <algorithm>
#include <map>
#include <vector>

namespace Morvell {

template <class TKey, class TValue> class SerializableDictionary : public std::map<TKey, TValue> {
public:
    /// Serves for writing and for reading (engine/base/Record.h).
    template <class F> void Fields(F&& f) {
        std::vector<TKey> keys;
        std::vector<TValue> values;
        for (const auto& [key, value] : *this) keys.push_back(key), values.push_back(value);
        f("_keys", keys), f("_values", values);
        this->clear();
        for (std::size_t i = 0; i < std::min(keys.size(), values.size()); ++i) this->emplace(keys[i], values[i]);
    }
};

} // namespace Morvell
