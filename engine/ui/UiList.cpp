/*
 * Fills a component with items made from templates and stands them in columns, rows, flows or
 * pages. Items that go are kept in a pool by template url and used again before new ones are
 * created. New gaps, sizes or counts end in PlaceChildren for a plain list or in ShowVirtual for a
 * virtual one, and both get their places from Arrange. Both return at once while Busy is above 0,
 * so code that changes several items holds a Busy and lays out after letting it go. The selection
 * is a set of item indices, apart from the items themselves.
 */
#include "engine/ui/UiListItems.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiPlacement.h"
#include "engine/ui/UiScroll.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

namespace Engine {

UiList::UiList() : _items(std::make_unique<Items>()) { SetLayout(Layout::Column); }
// Defined here because Items is incomplete in UiList.h, and the unique_ptr needs the whole type to
// delete it.
UiList::~UiList() = default;

// Settings.

void UiList::SetLayout(Layout layout) {
    _layout = layout;
    UiScroll& scroll = MakeScrolling(IsSideways(), !IsSideways());
    scroll.SnapsToPages = layout == Layout::Page;
    EnsureLayout();
}

void UiList::SetScrolling(bool isScrolling) { Scroll()->TouchEffect = isScrolling; }
void UiList::SetItemUrl(std::string url) { _itemUrl = std::move(url); }

void UiList::SetGaps(float columnGap, float lineGap) {
    _gap = {columnGap, lineGap};
    EnsureLayout();
}

void UiList::SetColumns(int count) {
    _columns = count;
    EnsureLayout();
}

void UiList::SetAlignment(Alignment horizontal, Alignment vertical) {
    _horizontal = horizontal;
    _vertical = vertical;
    EnsureLayout();
}

void UiList::SetPadding(Sides padding) {
    _padding = padding;
    EnsureLayout();
}

// Moves nothing by itself: NaturalSize reads the value when the list is next asked how high it
// wants to be.
void UiList::SetRows(int rows) { _rows = rows; }

void UiList::SetApexIndex(int index) {
    // With five children and index 2 the orders are -2, -1, 0, -1, -2.
    for (int i = 0; i < NumChildren(); ++i) GetChildAt(i)->SetSortingOrder(-std::abs(i - index));
}

// Items and the pool.

std::string UiList::UrlOf(int index) const { return _provider ? _provider(index) : _itemUrl; }

UiObject* UiList::TakeItem(const std::string& url, int childIndex) {
    Ref<UiObject> item;
    std::vector<Ref<UiObject>>& pool = _items->Pool[url];
    // A pooled reference may have gone empty since, so such ones are thrown away until a live one
    // turns up. Only when none is left is a new item created.
    while (!pool.empty() && !item) {
        item = pool.back();
        pool.pop_back();
    }
    if (!item) item = UiPackages::Create(url);
    if (!item) return nullptr;
    AddChildAt(item, childIndex);
    item->SetSize(FittedSize(*item, Width()));
    return item.Get();
}

Ref<UiObject> UiList::AddItemFromPool() {
    UiObject* item = nullptr;
    {
        // Lives in its own block: were it still there below, EnsureLayout would return without
        // placing the new item.
        const Busy busy(*this);
        item = TakeItem(_itemUrl, NumChildren());
    }
    EnsureLayout();
    return item;
}

void UiList::RemoveItemToPool(Ref<UiObject> item) {
    if (!item) return;
    _items->Pool[item->ResourceUrl()].push_back(item);
    item->RemoveFromParent();
}

// The selected state is set before the renderer runs, since a re-used button may still carry that
// of its former item; the renderer has the last word.
void UiList::Render(int index, UiObject& item) {
    if (auto* button = dynamic_cast<UiButton*>(&item); button && button->Kind != UiButton::Mode::Common)
        button->SetSelected(IsSelected(index));
    if (_renderer) Guarded([&] { _renderer(index, &item); });
}

int UiList::NumItems() const { return _isVirtual ? _items->Count : NumChildren(); }

void UiList::SetNumItems(int count) {
    count = std::max(count, 0);
    const int change = ++_items->Change;
    // With 3 items left, a selection of {1, 4} becomes {1}.
    std::erase_if(_items->Selected, [&](int index) { return index >= count; });
    const Ref<UiList> alive = this;
    if (_isVirtual) {
        _items->Count = count;
        _items->DrawAllAgain();
        {
            const Busy busy(*this); // a window that grows with the list must not draw it first
            MeasureVirtual();
        }
        // Called from a renderer, this returns at once, because the outer ShowVirtual still holds
        // a Busy. ShowItems there notices the raised Change and ends its round early, and the next
        // round takes the new count.
        return ShowVirtual();
    }
    {
        const Busy busy(*this);
        while (NumChildren() > count) RemoveItemToPool(GetChildAt(NumChildren() - 1));
        for (int i = 0; i < count; ++i) {
            UiObject* old = i < NumChildren() ? GetChildAt(i).Get() : nullptr;
            if (old && !_provider) continue;
            std::string url;
            if (!Guarded([&] { url = UrlOf(i); })) url = _itemUrl;
            if (old && old->ResourceUrl() == url) continue;
            // The new item goes in at i and pushes the old one to i + 1, from where it goes to the
            // pool; so child i is item i again after each step.
            if (!TakeItem(url, i)) {
                LogError("list {} has no template for its item {}: \"{}\"", Name(), i, url);
                return;
            }
            if (old) RemoveItemToPool(old);
        }
        // All items exist before the first is drawn.
        for (int i = 0; i < count && i < NumChildren(); ++i) {
            Render(i, *GetChildAt(i));
            // When a renderer has set the count again, that inner call has gone through the items
            // itself, and going on here would only draw them a second time.
            if (!alive || _items->Change != change) break;
        }
    }
    PlaceChildren();
}

void UiList::RefreshVirtualList() {
    if (_isVirtual) {
        if (_items->Busy == 0) _items->DrawAllAgain(); // a renderer that asks for it would never come to an end
        return ShowVirtual();
    }
    const int change = _items->Change;
    {
        const Busy busy(*this);
        for (int i = 0; i < NumChildren() && _items->Change == change; ++i) Render(i, *GetChildAt(i));
    }
    PlaceChildren();
}

// Places.

/// The item's size in a list of this width: items whose layout leaves the width open take that of their column.
Vec2 UiList::FittedSize(const UiObject& item, float listWidth) const {
    const auto* component = dynamic_cast<const UiComponent*>(&item);
    const float width = CellWidth(listWidth);
    // A cell width of 0 means that the layout leaves the width to the items.
    if (width <= 0 || !component || !component->_placement || !component->_placement->FillsWidth()) return item.Size();
    const bool isFitted = width == item.Width(); // code may have given it a height since
    // A Column list 300 wide with 10 of padding on both sides gives 280. An item that is 200 wide
    // now gets 280 and, if it has its own height, the one it needs at that width; an item already
    // 280 wide keeps its height.
    return {width, !isFitted && component->_placement->HasOwnHeight() ? item.NaturalSize(width).y : item.Height()};
}

void UiList::PlaceChildren() {
    if (_isVirtual || _items->Busy > 0) return;
    std::vector<Vec2> sizes;
    std::vector<UiObject*> children;
    for (UiObject* child : _children) {
        children.push_back(child);
        // A negative size tells Arrange to leave the child out, so it takes neither room nor a
        // gap.
        sizes.push_back(FoldsHidden && !child->IsVisible() ? Vec2(-1) : child->Size());
    }
    std::vector<Rect> places;
    const Vec2 length = Arrange(sizes, Size(), places);
    for (std::size_t i = 0; i < children.size(); ++i)
        if (sizes[i].x >= 0) children[i]->SetTopLeft({places[i].X, places[i].Y});
    Scroll()->SetContentSize(length);
    NoteLength(length);
}

/// A window that is as high as its content grows with its list.
void UiList::NoteLength(Vec2 length) {
    // The new length is stored before the parent hears of it, so a further layout that ends with
    // the same length stays silent.
    if (std::exchange(_items->Length, length) != length) NotifyParent();
}

void UiList::EnsureLayout() {
    if (_items->Busy > 0) return;
    if (!_isVirtual) return PlaceChildren();
    ShowVirtual();
}

void UiList::OnSizeChanged() {
    if (_placement) _placement->LeaveToOwner();
    {
        // OnChildChanged does nothing while this lives, so the children are laid out once below
        // and not after each new size.
        const Busy busy(*this);
        for (UiObject* child : _children) child->SetSize(FittedSize(*child, Width()));
    }
    // Comes after the children have their new sizes, because MeasureVirtual takes existing
    // children as they are and the other items from their templates.
    if (_isVirtual) MeasureVirtual();
    EnsureLayout();
}

void UiList::OnChildChanged(UiObject& child) {
    // Sizes that change meanwhile are picked up later: ShowItems compares them after drawing, and
    // PlaceChildren reads them afresh.
    if (_items->Busy > 0) return;
    if (_isVirtual) {
        const int index = ChildIndexToItemIndex(GetChildIndex(&child));
        if (index >= 0 && index < static_cast<int>(_items->Sizes.size())) _items->Sizes[index] = child.Size();
    }
    EnsureLayout();
}

void UiList::OnChildrenChanged() {
    if (!_isVirtual) PlaceChildren();
}

void UiList::OnScrolled() {
    if (_isVirtual) ShowVirtual();
}

Vec2 UiList::TemplateSize(const std::string& url, float listWidth) const {
    auto& pool = _items->Pool[url];
    std::erase_if(pool, [](const Ref<UiObject>& item) { return !item; });
    if (pool.empty()) {
        const Ref<UiObject> item = UiPackages::HasLayout(url) ? UiPackages::Create(url) : nullptr;
        if (!item) return Vec2(100);
        // Stays in the pool, so the item made for measuring is not wasted: TakeItem can hand it
        // out.
        pool.push_back(item);
    }
    return FittedSize(*pool.back(), listWidth);
}

/// As high as its items, or as the number of rows that the layout names; empty, it leaves room for a few.
Vec2 UiList::NaturalSize(float width) const {
    const Vec2 border = _padding.Size();
    if (_rows == 0 && _isVirtual && _items->Count > 0) return glm::max(_items->Length, Vec2(width, 0));
    if (_rows == 0 && NumChildren() > 0) {
        std::vector<Vec2> sizes;
        for (const UiObject* child : _children)
            sizes.push_back(FoldsHidden && !child->IsVisible() ? Vec2(-1) : FittedSize(*child, width));
        std::vector<Rect> places;
        return glm::max(Arrange(sizes, {width, Height()}, places), Vec2(width, 0));
    }
    const Vec2 item = _itemUrl.empty() ? Vec2(100) : TemplateSize(_itemUrl, width);
    // Items 40 high with a gap of 5 and 10 of padding in all make a Column without set rows 40 * 3
    // + 5 * 2 + 10 = 140 high. A Row counts as one, whatever SetRows says.
    const float rows = static_cast<float>(_layout == Layout::Row      ? 1
                                          : _rows > 0                 ? _rows
                                          : _layout == Layout::Column ? 3
                                                                      : 2);
    return {width > 0 ? width : item.x + border.x, item.y * rows + _gap.y * (rows - 1) + border.y};
}

// Items by their index.

int UiList::ChildIndexToItemIndex(int childIndex) const {
    if (childIndex < 0 || childIndex >= NumChildren()) return -1;
    if (!_isVirtual) return childIndex;
    // A child that TakeItem has just added has no record until TakeVirtual inserts it, so there
    // may be fewer records than children. With a Count of 0, IndexOf would divide by zero.
    if (childIndex >= std::ssize(_items->Children) || _items->Count == 0) return -1;
    // In a looping list of 5 items the number 7 is item 2, and -1 is item 4.
    return _items->IndexOf(_items->Children[childIndex].Number);
}

int UiList::ItemIndexToChildIndex(int itemIndex) const {
    for (int i = 0; i < NumChildren(); ++i)
        if (ChildIndexToItemIndex(i) == itemIndex) return i;
    return -1;
}

Ref<UiObject> UiList::ItemAt(int itemIndex) const { return GetChildAt(ItemIndexToChildIndex(itemIndex)); }

bool UiList::IsChildInView(Ref<UiObject> item) const {
    if (!item || item->_parent != this) return false;
    const Vec2 place = item->TopLeft() - Scroll()->Position();
    return Rect{place.x, place.y, item->Width(), item->Height()}.Overlaps({0, 0, Width(), Height()});
}

int UiList::FirstIndexInView() const {
    for (int i = 0; i < NumChildren(); ++i)
        if (IsChildInView(GetChildAt(i))) return ChildIndexToItemIndex(i);
    return -1;
}

// Selection.

int UiList::SelectedIndex() const { return _items->Selected.empty() ? -1 : *_items->Selected.begin(); }
bool UiList::IsSelected(int index) const { return _items->Selected.contains(index); }

void UiList::SetSelectedIndex(int index) {
    if (index < 0 && _items->Selected.empty()) return;
    // Only a lone selection of this index counts as no change: from {1, 3}, asking for 1 goes on
    // and leaves {1}.
    if (index >= 0 && _items->Selected.size() == 1 && SelectedIndex() == index) return;
    _items->Selected.clear();
    if (index >= 0) _items->Selected.insert(index);
    ShowSelection();
}

void UiList::ShowSelection() {
    for (int i = 0; i < NumChildren(); ++i) {
        const Ref<UiButton> button = GetChildAt(i).As<UiButton>();
        if (button && button->Kind != UiButton::Mode::Common) button->SetSelected(IsSelected(ChildIndexToItemIndex(i)));
    }
    // The controller follows the lowest selected index and is not told when the selection becomes
    // empty.
    if (_tabController && SelectedIndex() >= 0) _tabController->SetSelectedIndex(SelectedIndex());
}

void UiList::ClickItem(UiObject& item, UiTouch& touch) {
    const int index = ChildIndexToItemIndex(GetChildIndex(&item));
    if (index < 0) return;
    if (SelectionMode == Selection::Single) {
        SetSelectedIndex(index);
    } else if (SelectionMode == Selection::Multiple) {
        // erase answers 0 when the index was not selected, and only then is it added, so each
        // click turns the item over.
        if (!_items->Selected.erase(index)) _items->Selected.insert(index);
        ShowSelection();
    }
    touch.Sender = this;
    touch.Item = &item;
    OnClickItem.Emit(touch);
}

UiObject* UiList::HitTest(Vec2 point) {
    UiObject* hit = UiComponent::HitTest(point);
    if (hit && hit != this) return hit;
    if (!Rect{0, 0, Width(), Height()}.Contains(point)) return hit;
    // A touch between the parts of an item belongs to the item when somebody waits for it.
    if (!hit && OnClickItem.IsEmpty() && !_tabController) return nullptr;
    // Children stand in content coordinates: scrolled down by 200, a touch at y 30 is looked for
    // at 230.
    const Vec2 place = point + Scroll()->Position();
    for (UiObject* child : _children)
        if (child->IsShown() && child->IsTouchable() &&
            Rect{child->TopLeft().x, child->TopLeft().y, child->Width(), child->Height()}.Contains(place))
            return child;
    return hit;
}

// Scrolling.

/// In a virtual list an item knows its size only once it is drawn, so each try comes nearer.
constexpr int ScrollTries = 4;

Rect UiList::PlaceOf(int index) const {
    if (_isVirtual) return index >= 0 && index < _items->Count ? _items->Places[index] : Rect{};
    const Ref<UiObject> child = GetChildAt(index);
    return child ? Rect{child->TopLeft().x, child->TopLeft().y, child->Width(), child->Height()} : Rect{};
}

void UiList::ScrollToView(int index, bool isAnimated) {
    if (index < 0 || index >= NumItems()) return;
    EnsureLayout();
    for (int i = 0; i < ScrollTries; ++i) Scroll()->ScrollToView(PlaceOf(index), isAnimated);
}

void UiList::ScrollToMiddle(int index, bool isAnimated, Vec2 offset) {
    if (index < 0 || index >= NumItems()) return;
    EnsureLayout();
    // An item at y 500 that is 40 high has its centre at 520; in a list 300 high the scroll
    // position becomes 520 - 150 = 370.
    for (int i = 0; i < ScrollTries; ++i)
        Scroll()->SetPosition(PlaceOf(index).Centre() - Size() * 0.5f + offset, isAnimated);
}

void UiList::ScrollTop() { Scroll()->SetPosition({0, 0}); }

void UiList::ResizeToFit(int count) {
    EnsureLayout();
    Vec2 end(0);
    const int all = NumItems(), shown = count < 0 ? all : std::min(count, all);
    for (int i = 0; i < shown; ++i) {
        // PlaceChildren leaves a folded child where it was, so its old place must not count.
        if (!_isVirtual && FoldsHidden && !GetChildAt(i)->IsVisible()) continue;
        const Rect place = PlaceOf(i);
        // The furthest end counts, not that of the last item, since in a flow an earlier one may
        // reach further. Places already hold the left and top padding, so only right and bottom
        // are added.
        end = glm::max(end, Vec2(place.Right() + _padding.Right, place.Bottom() + _padding.Bottom));
    }
    if (IsSideways())
        SetWidth(end.x);
    else
        SetHeight(end.y);
}

void UiList::OnDispose() {
    // Pooled items are no longer children of the list, so they are disposed of here by hand.
    for (auto& [url, pool] : _items->Pool)
        for (const Ref<UiObject>& item : pool)
            if (item) item->Dispose();
    ++_items->Busy; // nothing is placed any more
    UiComponent::OnDispose();
}

} // namespace Engine
