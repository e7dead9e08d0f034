/*
 * Keeps values in a growing vector and gives out ids for them, with a queue of the free places.
 * The low 15 bits of an id are the place and the 17 above them its round; Remove raises the round,
 * so Find turns old ids away. A pointer from Find is good until the next Add, which may move all
 * items.
 */
#pragma once
// Re-used places with ids that never come back: an id holds the place and how often it was given away.

#include "engine/base/Error.h"

#include <cstdint>
#include <deque>
#include <vector>

namespace Engine::Physics {

template <class T, class Id>
class Slots {
public:
    Id Add(T value) {
        // While fewer than 8 places wait, a new one joins them, so removing and adding by turns
        // soon goes round several places. With 32768 places and fewer than 8 waiting it throws.
        if (_free.size() < SpareCount) {
            if (_items.size() > MaxIndex) throw Error("there are too many colliders or bodies");
            _free.push_back(static_cast<std::uint32_t>(_items.size()));
            _items.emplace_back();
        }
        const std::uint32_t index = _free.front(); // the longest unused place: ids then take long to repeat
        _free.pop_front();
        Item& item = _items[index];
        item.Value = std::move(value);
        item.IsUsed = true;
        return {item.Round << IndexBits | index};
    }

    void Remove(Id id) {
        if (!Find(id)) return;
        Item& item = _items[id.Value & MaxIndex];
        // The value itself stays in its place until Add overwrites it.
        item.IsUsed = false;
        // Place 5 in round 2 has the id 2 * 32768 + 5 = 65541. After round 131071 comes 1.
        item.Round = item.Round == MaxRound ? 1 : item.Round + 1;
        _free.push_back(id.Value & MaxIndex);
    }

    T* Find(Id id) {
        const std::uint32_t index = id.Value & MaxIndex;
        if (index >= _items.size() || !_items[index].IsUsed || _items[index].Round != id.Value >> IndexBits) return nullptr;
        return &_items[index].Value;
    }
    const T* Find(Id id) const { return const_cast<Slots*>(this)->Find(id); }

    template <class Visit>
    void ForEach(Visit visit) {
        for (std::uint32_t index = 0; index < _items.size(); ++index)
            if (_items[index].IsUsed) visit(Id{_items[index].Round << IndexBits | index}, _items[index].Value);
    }

private:
    static constexpr int IndexBits = 15;
    static constexpr std::uint32_t MaxIndex = (1u << IndexBits) - 1, MaxRound = (1u << (32 - IndexBits)) - 1;
    static constexpr std::size_t SpareCount = 8;
    struct Item {
        T Value{};
        std::uint32_t Round = 1; ///< never 0, so no id is 0
        bool IsUsed = false;
    };
    std::vector<Item> _items;
    std::deque<std::uint32_t> _free;
};

} // namespace Engine::Physics
