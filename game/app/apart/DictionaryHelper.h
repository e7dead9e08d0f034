#pragma once
// Sums up in dictionaries and turns them into lists.

#include "game/app/helpers/ListHelper.h"

#include <map>

namespace Morvell {

class DictionaryHelper {
public:
    template <class Map> static void AddValue(Map& dic, typename Map::key_type key, typename Map::mapped_type value) {
        dic[key] += value;
    }
    template <class Map> static void AddCounter(Map& dic, typename Map::key_type key) {
        dic[key] += 1;
    }
    template <class Map> static void AddCounter(Map& dic, const Map& target) {
        for (const auto& [key, value] : target) dic[key] += value;
    }

    /// The values of `count` different keys; of all of them when there are fewer.
    template <class Map> static std::vector<typename Map::mapped_type> GetRandomItems(const Map& dic, int count) {
        return ListHelper::ListRandom(ToList(dic, [](const auto&, const auto& value) { return value; }), std::max(count, 0));
    }

    template <class Map, class Convert> static auto ToList(const Map& dic, Convert convert) {
        std::vector<decltype(convert(dic.begin()->first, dic.begin()->second))> list;
        list.reserve(dic.size());
        for (const auto& [key, value] : dic) list.push_back(convert(key, value));
        return list;
    }
};

} // namespace Morvell
