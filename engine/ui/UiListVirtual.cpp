// Virtual lists: only the items in view exist.

#include "engine/ui/UiListItems.h"

#include "engine/base/Log.h"
#include "engine/ui/UiScroll.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Engine {

void UiList::SetVirtual(bool isLooping) {
    const Busy busy(*this);
    while (NumChildren() > 0) RemoveItemToPool(GetChildAt(NumChildren() - 1));
    _items->Children.clear();
    _isVirtual = true;
    _isLooping = isLooping;
    Scroll()->IsLooping = isLooping;
}

/// Sizes of items that do not exist follow from their templates.
void UiList::MeasureVirtual() {
    _items->Sizes.clear();
    if (_items->Count == 0) return;
    _items->Sizes.assign(_items->Count, _provider ? Vec2(0) : TemplateSize(_itemUrl, Width()));
    std::unordered_map<std::string, Vec2> known;
    for (int i = 0; _provider && i < _items->Count; ++i) {
        std::string url;
        Guarded([&] { url = UrlOf(i); });
        const auto [found, isNew] = known.try_emplace(url);
        if (isNew) found->second = TemplateSize(url, Width());
        _items->Sizes[i] = found->second;
    }
    for (int i = 0; i < NumChildren(); ++i)
        if (const int index = ChildIndexToItemIndex(i); index >= 0 && index < _items->Count)
            _items->Sizes[index] = GetChildAt(i)->Size();
    NoteLength(Arrange(_items->Sizes, Size(), _items->Places));
}

void UiList::ShowVirtual() {
    if (_items->Busy > 0) return;
    // A drawn item may turn out larger or smaller than thought, and its renderer may scroll or resize the list or set
    // its count: all of this brings others into view.
    constexpr int mostRounds = 8;
    for (int round = 0; round < mostRounds; ++round) {
        const Busy busy(*this);
        _items->Length = Arrange(_items->Sizes, Size(), _items->Places);
        Scroll()->SetContentSize(Period());
        const Rect view = View();
        const std::vector<int> wanted = NumbersIn(view);
        if (_isLooping) FollowRounds(wanted);
        DropAllBut(wanted);
        const bool isSettled = ShowItems(wanted);
        if (_isDisposed || (isSettled && View() == view)) return;
    }
}

/// After this way a looping list shows the same again.
Vec2 UiList::Period() const { return _items->Length + (_isLooping ? _gap : Vec2(0)); }

Rect UiList::View() const {
    const Vec2 position = Scroll()->Position();
    return {position.x, position.y, Width(), Height()};
}

Rect UiList::PlaceOfNumber(int number) const {
    const int index = _items->IndexOf(number), rounds = (number - index) / _items->Count;
    Rect place = _items->Places[index];
    (IsSideways() ? place.X : place.Y) += static_cast<float>(rounds) * (IsSideways() ? Period().x : Period().y);
    return place;
}

std::vector<int> UiList::NumbersIn(const Rect& view) const {
    int firstRound = 0, endRound = 1;
    if (_isLooping) { // enough to fill the view, from the end of the round before
        firstRound = -1;
        endRound = 2 + static_cast<int>(std::ceil(view.Width / std::max(Period().x, 1.f)) +
                                        std::ceil(view.Height / std::max(Period().y, 1.f)));
    }
    std::vector<int> numbers;
    for (int number = firstRound * _items->Count; number < endRound * _items->Count; ++number)
        if (PlaceOfNumber(number).Overlaps(view)) numbers.push_back(number);
    return numbers;
}

/// After a whole round the same items have other numbers.
void UiList::FollowRounds(const std::vector<int>& wanted) {
    const auto shared = [&](int shift) {
        return std::ranges::count_if(_items->Children, [&](const Items::Child& child) {
            return std::ranges::binary_search(wanted, child.Number + shift);
        });
    };
    const int shift = std::ranges::max({0, _items->Count, -_items->Count}, {}, shared);
    for (Items::Child& child : _items->Children) child.Number += shift;
}

/// What has left the view goes first, so that what comes in can use it.
void UiList::DropAllBut(const std::vector<int>& wanted) {
    const std::vector<Items::Child>& children = _items->Children;
    for (int i = NumChildren() - 1; i >= 0; --i)
        if (i >= std::ssize(children) || !std::ranges::binary_search(wanted, children[i].Number)) DropVirtual(i);
}

void UiList::DropVirtual(int childIndex) {
    RemoveItemToPool(GetChildAt(childIndex));
    if (childIndex < std::ssize(_items->Children)) _items->Children.erase(_items->Children.begin() + childIndex);
}

/// Makes, draws and places these items; false when others may have come into view by it.
bool UiList::ShowItems(const std::vector<int>& wanted) {
    const int change = _items->Change;
    bool isSettled = true;
    for (int i = 0; i < std::ssize(wanted); ++i) {
        const int index = _items->IndexOf(wanted[i]);
        UiObject* item = TakeVirtual(i, wanted[i]);
        if (!item) return true;
        if (!std::exchange(_items->Children[i].IsDrawn, true)) Render(index, *item);
        if (_isDisposed || _items->Change != change) return false;
        if (item->Size() != _items->Sizes[index]) _items->Sizes[index] = item->Size(), isSettled = false;
        const Rect place = PlaceOfNumber(wanted[i]);
        item->SetTopLeft({place.X, place.Y});
    }
    return isSettled;
}

/// The child for this item: the one that is there, unless it is drawn again and has to be of another kind now.
UiObject* UiList::TakeVirtual(int childIndex, int number) {
    std::vector<Items::Child>& children = _items->Children;
    const bool isThere = childIndex < std::ssize(children) && children[childIndex].Number == number;
    UiObject* item = isThere ? GetChildAt(childIndex).Get() : nullptr;
    if (item && children[childIndex].IsDrawn) return item;
    const int index = _items->IndexOf(number);
    std::string url = _itemUrl;
    if (_provider) Guarded([&] { url = UrlOf(index); });
    if (item && item->ResourceUrl() == url) return item;
    if (item) DropVirtual(childIndex);
    item = TakeItem(url, childIndex);
    if (item)
        children.insert(children.begin() + childIndex, {number, false});
    else
        LogError("list {} has no template for its item {}: \"{}\"", Name(), index, url);
    return item;
}

} // namespace Engine
