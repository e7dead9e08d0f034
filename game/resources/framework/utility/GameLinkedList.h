/*
 * Moves nodes between two std::lists, one in use and one of spares, by splicing, which neither
 * allocates nor copies a value. GameMultiDictionary lays the values of its keys in one such list
 * and maps a key to the range of its nodes. Adding 1 to A, 2 to B and 3 to A gives the list 1, 3,
 * end of A, 2, end of B. The ranges hold plain iterators, so a node must be unlinked through the
 * dictionary, which keeps the map in step.
 */
#pragma once
// A linked list that keeps its spare nodes, so that steady work allocates nothing, and a dictionary of several values a
// key that stands on it.

#include "game/resources/framework/FrameworkError.h"

#include <algorithm>
#include <list>
#include <optional>
#include <unordered_map>
#include <utility>

namespace Morvell::Framework {

template <class T> class GameLinkedList {
public:
    /// Stays valid until it is removed; end() stands for none.
    using Node = typename std::list<T>::iterator;

    int Count() const { return static_cast<int>(_linkedList.size()); }
    int CachedNodeCount() const { return static_cast<int>(_cachedNodes.size()); }
    Node begin() { return _linkedList.begin(); }
    Node end() { return _linkedList.end(); }
    auto begin() const { return _linkedList.begin(); }
    auto end() const { return _linkedList.end(); }
    Node First() { return begin(); }
    Node Last() { return _linkedList.empty() ? end() : std::prev(end()); }

    // A spare node gets its value first and is then linked in before `node`, so std::prev(node) is
    // the new one. `node` may be end(), which appends.
    Node AddBefore(Node node, T value) {
        if (_cachedNodes.empty()) return _linkedList.insert(node, std::move(value));
        _cachedNodes.front() = std::move(value);
        _linkedList.splice(node, _cachedNodes, _cachedNodes.begin());
        return std::prev(node);
    }
    // `node` must be an element, not end(), because there is nothing after end() to step to.
    Node AddAfter(Node node, T value) { return AddBefore(std::next(node), std::move(value)); }
    Node AddFirst(T value) { return AddBefore(begin(), std::move(value)); }
    Node AddLast(T value) { return AddBefore(end(), std::move(value)); }

    Node Find(const T& value) { return std::ranges::find(_linkedList, value); }
    Node FindLast(const T& value) {
        const auto found = std::find(_linkedList.rbegin(), _linkedList.rend(), value);
        // base() of a reverse iterator points one past its element, hence the step back. In 5, 7,
        // 5 a search for 5 has end() as its base, and one step back is the last 5.
        return found == _linkedList.rend() ? end() : std::prev(found.base());
    }
    bool Contains(const T& value) const { return std::ranges::find(_linkedList, value) != end(); }
    template <class Output> void CopyTo(Output output) const { std::ranges::copy(_linkedList, output); }

    /// Gives the value that it held.
    T Remove(Node node) {
        // The node goes to the back of the spares so that back() is surely the one just removed.
        // Its value is swapped for an empty one, so a spare holds on to nothing that the value
        // owned.
        _cachedNodes.splice(_cachedNodes.end(), _linkedList, node);
        return std::exchange(_cachedNodes.back(), T{});
    }
    bool Remove(const T& value) {
        const Node node = Find(value);
        if (node == end()) return false;
        Remove(node);
        return true;
    }
    void RemoveFirst() {
        CheckValid(Count() > 0, "First");
        Remove(First());
    }
    void RemoveLast() {
        CheckValid(Count() > 0, "Last");
        Remove(Last());
    }
    // The nodes become spares; ClearCachedNodes is what gives their memory back.
    void Clear() {
        while (Count() > 0) RemoveFirst();
    }
    void ClearCachedNodes() { _cachedNodes.clear(); }

private:
    std::list<T> _linkedList, _cachedNodes;
};

/// The values from `First` up to, but without, `Terminal`. One that is made of nothing is invalid and empty.
template <class T> class GameLinkedListRange {
public:
    using Node = typename GameLinkedList<T>::Node;

    // Both iterators are value-initialized and so compare equal, which makes loops over such a
    // range end at once.
    GameLinkedListRange() = default;
    GameLinkedListRange(Node first, Node terminal) : _first(first), _terminal(terminal) {
        // A range built from nodes must hold at least one value, so the dictionary cannot store a
        // key without values.
        CheckValid(IsValid(), "Range");
    }

    bool IsValid() const { return _first != _terminal; }
    Node begin() const { return _first; }
    Node end() const { return _terminal; }
    int Count() const { return static_cast<int>(std::distance(_first, _terminal)); }
    bool Contains(const T& value) const { return std::find(_first, _terminal, value) != _terminal; }

private:
    Node _first{}, _terminal{};
};

/// The values of a key lie together in the order in which they came, and an empty one ends them.
template <class TKey, class TValue> class GameMultiDictionary {
public:
    using Range = GameLinkedListRange<TValue>;

    GameMultiDictionary() = default;
    // The ranges point into this object's own list; a copied map would still point into the old
    // one.
    GameMultiDictionary(const GameMultiDictionary&) = delete;

    /// Of keys.
    int Count() const { return static_cast<int>(_dictionary.size()); }
    auto begin() const { return _dictionary.begin(); }
    auto end() const { return _dictionary.end(); }
    std::optional<Range> TryGetValue(const TKey& key) const {
        const auto found = _dictionary.find(key);
        return found == _dictionary.end() ? std::nullopt : std::optional(found->second);
    }
    // Unlike the operator of a standard map this inserts nothing: an unknown key gives the
    // invalid, empty range.
    Range operator[](const TKey& key) const { return TryGetValue(key).value_or(Range()); }
    bool Contains(const TKey& key) const { return _dictionary.contains(key); }
    bool Contains(const TKey& key, const TValue& value) const { return (*this)[key].Contains(value); }

    void Add(const TKey& key, TValue value) {
        if (const Range range = (*this)[key]; range.IsValid()) {
            // The new value goes in before the terminal node, which stays where it is, so the
            // stored range covers it without a change.
            _linkedList.AddBefore(range.end(), std::move(value));
            return;
        }
        const auto first = _linkedList.AddLast(std::move(value));
        _dictionary.emplace(key, Range(first, _linkedList.AddLast(TValue{})));
    }
    bool Remove(const TKey& key, const TValue& value) {
        const Range range = (*this)[key];
        const auto node = std::find(range.begin(), range.end(), value);
        if (node == range.end()) return false;
        // The stored range begins at this node and must move on before the node goes. If it was
        // the key's last value, the key goes too, along with its terminal node.
        if (node == range.begin()) {
            if (std::next(node) == range.end()) return RemoveAll(key);
            _dictionary[key] = Range(std::next(node), range.end());
        }
        _linkedList.Remove(node);
        return true;
    }
    bool RemoveAll(const TKey& key) {
        const Range range = (*this)[key];
        if (!range.IsValid()) return false;
        _dictionary.erase(key);
        // The step has to come before the removal: a removed node is linked into the spares, and
        // its successor would be found there.
        for (auto node = range.begin(); node != range.end();) _linkedList.Remove(node++);
        _linkedList.Remove(range.end());
        return true;
    }
    void Clear() {
        _dictionary.clear();
        _linkedList.Clear();
    }

private:
    GameLinkedList<TValue> _linkedList;
    std::unordered_map<TKey, Range> _dictionary;
};

} // namespace Morvell::Framework
