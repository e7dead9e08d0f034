#pragma once
// Joins, moves and picks elements of lists.

#include "engine/base/Random.h"
#include "game/app/helpers/RandomHelper.h"

#include <fmt/format.h>

#include <algorithm>
#include <numeric>
#include <string>
#include <string_view>
#include <vector>

namespace Morvell {

class ListHelper {
public:
    /// One element; a default value of an empty list.
    template <class T> static T ListRandom(const std::vector<T>& list) {
        return list.empty() ? T() : list[RandomIndex(list)];
    }

    /// The place of one; -1 of an empty list.
    template <class T> static int ListRandomIndex(const std::vector<T>& list) {
        return list.empty() ? -1 : static_cast<int>(RandomIndex(list));
    }

    /// `count` different elements in the order in which they were drawn; the whole list when it holds fewer.
    template <class T> static std::vector<T> ListRandom(std::vector<T> list, int count) {
        if (static_cast<int>(list.size()) < count) return list;
        std::vector<T> drawn;
        for (int i = 0; i < count; ++i) drawn.push_back(Take(list, RandomIndex(list)));
        return drawn;
    }

    /// All elements in random order; the given list is empty afterwards.
    template <class T> static std::vector<T> RandomSortList(std::vector<T>& list) {
        std::vector<T> mixed;
        mixed.reserve(list.size());
        while (!list.empty()) mixed.push_back(Take(list, RandomIndex(list)));
        return mixed;
    }

    /// An index by weight; the last one when no weight is above 0. These leave the dice of the rules alone.
    static int RandomListInt(const std::vector<int>& list) {
        return IndexByWeight(list, LooksRandom::Range(0, std::accumulate(list.begin(), list.end(), 0)));
    }
    static int RandomListfloat(const std::vector<float>& list) {
        return IndexByWeight(list, LooksRandom::Range(0.0f, std::accumulate(list.begin(), list.end(), 0.0f)));
    }

    /// Moves an element so that it stands before the one that was at `insertIndex`.
    template <class T> static void InsertList(std::vector<T>& list, int itemIndex, int insertIndex) {
        const auto item = list.begin() + itemIndex, place = list.begin() + insertIndex;
        if (itemIndex < insertIndex) std::rotate(item, item + 1, place);
        else std::rotate(place, item, item + 1);
    }

    /// Keeps the first `count` elements.
    template <class T> static std::vector<T>& RetainList(std::vector<T>& list, int count) {
        if (static_cast<int>(list.size()) > count) list.resize(static_cast<std::size_t>(std::max(count, 0)));
        return list;
    }

    template <class T> static std::string ListToString(const std::vector<T>& list, std::string_view single) {
        return fmt::format("{}", fmt::join(list, single));
    }

private:
    template <class T> static std::size_t RandomIndex(const std::vector<T>& list) {
        return static_cast<std::size_t>(RandomHelper::RandomNumber(0, static_cast<int>(list.size())));
    }
    template <class T> static T Take(std::vector<T>& list, std::size_t index) {
        T element = std::move(list[index]);
        list.erase(list.begin() + static_cast<std::ptrdiff_t>(index));
        return element;
    }
    template <class T> static int IndexByWeight(const std::vector<T>& list, T drawn) {
        int result = 0;
        T sum = 0;
        for (std::size_t i = 0; i < list.size() && drawn >= sum; ++i) {
            result = static_cast<int>(i);
            sum += list[i];
        }
        return result;
    }
};

} // namespace Morvell
