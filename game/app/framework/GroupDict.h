#pragma once
// Things in groups: a list for each key, in the order in which the things were added. A group stays when its last thing
// has left.

#include <algorithm>
#include <unordered_map>
#include <vector>

namespace Morvell {

template <class K, class V> class GroupDict : public std::unordered_map<K, std::vector<V>> {
public:
    void AddItem(const K& k, V v) { (*this)[k].push_back(std::move(v)); }

    /// Removes the first one that equals `v`.
    void RemoveItem(const K& k, const V& v) {
        auto* group = TryGetGroup(k);
        if (!group) return;
        if (const auto found = std::ranges::find(*group, v); found != group->end()) group->erase(found);
    }

    /// None when the key is unknown.
    std::vector<V>* TryGetGroup(const K& k) {
        const auto found = this->find(k);
        return found == this->end() ? nullptr : &found->second;
    }
};

} // namespace Morvell
