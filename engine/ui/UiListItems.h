#pragma once
// What a list keeps about its items, for its own source files.

#include "engine/ui/UiList.h"

#include <set>
#include <string>
#include <unordered_map>
#include <vector>

namespace Engine {

struct UiList::Items {
    std::unordered_map<std::string, std::vector<Ref<UiObject>>> Pool;
    std::set<int> Selected;
    int Change = 0; ///< grows with each SetNumItems: a renderer that calls it ends the outer round
    int Busy = 0;   ///< items come, go or are drawn: they are placed afterwards
    Vec2 Length{0}; ///< of the whole content

    // Virtual lists. All items have a size and a place, but only those in view exist: the children. These have running
    // numbers; in a looping list they go on beyond the count, and below 0.
    struct Child {
        int Number = 0;
        bool IsDrawn = false;
    };
    int Count = 0;
    std::vector<Vec2> Sizes;
    std::vector<Rect> Places;
    std::vector<Child> Children;

    int IndexOf(int number) const { return (number % Count + Count) % Count; }
    void DrawAllAgain() {
        for (Child& child : Children) child.IsDrawn = false;
    }
};

/// While it lives, changes of the items do not place them.
class UiList::Busy {
public:
    explicit Busy(UiList& list) : _items(*list._items) { ++_items.Busy; }
    ~Busy() { --_items.Busy; }

private:
    Items& _items;
};

} // namespace Engine
