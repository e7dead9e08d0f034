#include "engine/ui/UiList.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiPlacement.h"
#include "engine/ui/UiScroll.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <set>
#include <unordered_map>

namespace Engine {

struct UiList::Items {
    std::unordered_map<std::string, std::vector<Ref<UiObject>>> Pool;
    std::set<int> Selected;
    int Change = 0; ///< grows with each SetNumItems: a renderer that calls it ends the outer round
    int Busy = 0;   ///< items come, go or are drawn: they are placed afterwards

    // Virtual lists. Items have running numbers; in a looping list they go on beyond the count, and below 0.
    int Count = 0;
    std::vector<Vec2> Sizes;
    std::vector<Rect> Places;
    Vec2 Length{0};
    std::vector<int> Numbers; ///< of the children
};

/// While it lives, changes of the items do not place them.
class UiList::Busy {
public:
    explicit Busy(UiList& list) : _items(*list._items) { ++_items.Busy; }
    ~Busy() { --_items.Busy; }

private:
    Items& _items;
};

UiList::UiList() : _items(std::make_unique<Items>()) { SetLayout(Layout::Column); }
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
    _columnGap = columnGap;
    _lineGap = lineGap;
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

void UiList::SetRows(int rows) { _rows = rows; }

void UiList::SetApexIndex(int index) {
    for (int i = 0; i < NumChildren(); ++i) GetChildAt(i)->SetSortingOrder(-std::abs(i - index));
}

// Items and the pool.

std::string UiList::UrlOf(int index) const { return _provider ? _provider(index) : _itemUrl; }

UiObject* UiList::TakeItem(const std::string& url, int childIndex) {
    Ref<UiObject> item;
    std::vector<Ref<UiObject>>& pool = _items->Pool[url];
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

Ref<UiObject> UiList::AddItemFromPool(const std::string& url) {
    UiObject* item = nullptr;
    {
        const Busy busy(*this);
        item = TakeItem(url.empty() ? _itemUrl : url, NumChildren());
    }
    EnsureLayout();
    return item;
}

void UiList::RemoveItemToPool(Ref<UiObject> item) {
    if (!item) return;
    _items->Pool[item->ResourceUrl()].push_back(item);
    item->RemoveFromParent();
}

void UiList::Render(int index, UiObject& item) {
    if (auto* button = dynamic_cast<UiButton*>(&item); button && button->Kind != UiButton::Mode::Common)
        button->SetSelected(IsSelected(index));
    if (_renderer) Guarded([&] { _renderer(index, &item); });
}

int UiList::NumItems() const { return _isVirtual ? _items->Count : NumChildren(); }

void UiList::SetNumItems(int count) {
    count = std::max(count, 0);
    const int change = ++_items->Change;
    std::erase_if(_items->Selected, [&](int index) { return index >= count; });
    const Ref<UiList> alive = this;
    if (_isVirtual) {
        _items->Count = count;
        {
            const Busy busy(*this); // a window that grows with the list must not draw it first
            MeasureVirtual();
        }
        ShowVirtual(true);
        return;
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
            if (!TakeItem(url, i)) {
                LogError("list {} has no template for its item {}: \"{}\"", Name(), i, url);
                return;
            }
            if (old) RemoveItemToPool(old);
        }
        // All items exist before the first is drawn.
        for (int i = 0; i < count && i < NumChildren(); ++i) {
            Render(i, *GetChildAt(i));
            if (!alive || _items->Change != change) break;
        }
    }
    PlaceChildren();
}

void UiList::RefreshVirtualList() {
    if (_isVirtual) return ShowVirtual(true);
    const int change = _items->Change;
    {
        const Busy busy(*this);
        for (int i = 0; i < NumChildren() && _items->Change == change; ++i) Render(i, *GetChildAt(i));
    }
    PlaceChildren();
}

// Places.

float UiList::CellWidth(float listWidth) const {
    const float inner = std::max(listWidth - _padding.Size().x, 0.f);
    if (_layout == Layout::Column) return inner;
    if ((_layout == Layout::FlowHorizontal || _layout == Layout::Page) && _columns > 0)
        return (inner - _columnGap * static_cast<float>(_columns - 1)) / static_cast<float>(_columns);
    return 0;
}

/// The item's size in a list of this width: items whose layout leaves the width open take that of their column.
Vec2 UiList::FittedSize(const UiObject& item, float listWidth) const {
    const auto* component = dynamic_cast<const UiComponent*>(&item);
    const float width = CellWidth(listWidth);
    if (width <= 0 || !component || !component->_placement || !component->_placement->FillsWidth()) return item.Size();
    const bool isFitted = width == item.Width(); // code may have given it a height since
    return {width, !isFitted && component->_placement->HasOwnHeight() ? item.NaturalSize(width).y : item.Height()};
}

Vec2 UiList::Arrange(const std::vector<Vec2>& sizes, Vec2 listSize, std::vector<Rect>& places) const {
    const auto part = [](Alignment align) {
        return align == Alignment::Start ? 0.f : align == Alignment::Centre ? 0.5f : 1.f;
    };
    // Lines run along x in most layouts; the one that fills columns first is the same with x and y changed over.
    const bool isTurned = _layout == Layout::FlowVertical || _layout == Layout::Column;
    const auto turn = [&](Vec2 value) { return isTurned ? Vec2(value.y, value.x) : value; };
    const Vec2 border = _padding.Size();
    const Vec2 view = turn(glm::max(listSize - border, Vec2(0))), gap = turn({_columnGap, _lineGap});
    const Vec2 align = turn({part(_horizontal), part(_vertical)});
    const bool isSingle = _layout == Layout::Column || _layout == Layout::Row;
    const bool isPaged = _layout == Layout::Page;
    places.assign(sizes.size(), Rect{});

    // Lines of items: where each begins and how large it is.
    struct Line {
        std::size_t Start, End;
        Vec2 Size;
    };
    std::vector<Line> lines;
    int inLine = 0;
    for (std::size_t i = 0; i < sizes.size(); ++i) {
        if (sizes[i].x < 0) continue;
        const Vec2 size = turn(sizes[i]);
        const bool isFull =
            lines.empty() ||
            (!isSingle && (_columns > 0 ? inLine == _columns : lines.back().Size.x + gap.x + size.x > view.x + 0.5f));
        if (isFull) lines.push_back({i, i, Vec2(0)}), inLine = 0;
        Line& line = lines.back();
        line.Size = {line.Size.x + size.x + (inLine++ ? gap.x : 0), std::max(line.Size.y, size.y)};
        line.End = i + 1;
    }
    Vec2 block(0);
    for (const Line& line : lines)
        block = {std::max(block.x, line.Size.x), block.y + line.Size.y + (block.y > 0 ? gap.y : 0)};

    // Lines stand below each other, in pages side by side.
    const Vec2 start = glm::max((view - block) * align, Vec2(0));
    float y = isPaged ? 0 : start.y;
    int page = 0;
    for (const Line& line : lines) {
        if (isPaged && y > 0 && y + line.Size.y > view.y + 0.5f) y = 0, ++page;
        float x = isSingle ? start.x : std::max((view.x - block.x) * align.x, 0.f);
        x += static_cast<float>(page) * turn(listSize).x;
        for (std::size_t i = line.Start; i < line.End; ++i) {
            if (sizes[i].x < 0) continue;
            const Vec2 size = turn(sizes[i]);
            const float across = isSingle ? std::max(view.y - size.y, 0.f) * align.y : (line.Size.y - size.y) / 2;
            const Vec2 place = turn({x, (isSingle ? 0 : y) + across});
            places[i] = {place.x + _padding.Left, place.y + _padding.Top, sizes[i].x, sizes[i].y};
            x += size.x + gap.x;
        }
        y += line.Size.y + gap.y;
    }
    if (isPaged) return {static_cast<float>(page + 1) * listSize.x, listSize.y};
    return turn(block) + border;
}

void UiList::PlaceChildren() {
    if (_isVirtual || _items->Busy > 0) return;
    std::vector<Vec2> sizes;
    std::vector<UiObject*> children;
    for (UiObject* child : _children) {
        children.push_back(child);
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
    if (std::exchange(_items->Length, length) != length) NotifyParent();
}

void UiList::EnsureLayout() {
    if (_items->Busy > 0) return;
    if (!_isVirtual) return PlaceChildren();
    ShowVirtual(false);
}

void UiList::OnSizeChanged() {
    if (_placement) _placement->LeaveToOwner();
    {
        const Busy busy(*this);
        for (UiObject* child : _children) child->SetSize(FittedSize(*child, Width()));
    }
    if (_isVirtual) MeasureVirtual();
    EnsureLayout();
}

void UiList::OnChildChanged(UiObject& child) {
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

Vec2 UiList::TemplateSize(const std::string& url, float listWidth) const {
    auto& pool = _items->Pool[url];
    std::erase_if(pool, [](const Ref<UiObject>& item) { return !item; });
    if (pool.empty()) {
        const Ref<UiObject> item = UiPackages::HasLayout(url) ? UiPackages::Create(url) : nullptr;
        if (!item) return Vec2(100);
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
    const float rows = static_cast<float>(_layout == Layout::Row      ? 1
                                          : _rows > 0                 ? _rows
                                          : _layout == Layout::Column ? 3
                                                                      : 2);
    return {width > 0 ? width : item.x + border.x, item.y * rows + _lineGap * (rows - 1) + border.y};
}

// Virtual lists.

void UiList::SetVirtual(bool isLooping) {
    const Busy busy(*this);
    while (NumChildren() > 0) RemoveItemToPool(GetChildAt(NumChildren() - 1));
    _items->Numbers.clear();
    _isVirtual = true;
    _isLooping = isLooping;
    Scroll()->IsLooping = isLooping;
}

/// Sizes of items that do not exist follow from their templates.
void UiList::MeasureVirtual() {
    _items->Sizes.assign(static_cast<std::size_t>(_items->Count), Vec2(0));
    if (_items->Count == 0) return;
    const Vec2 size = _provider ? Vec2(0) : TemplateSize(_itemUrl, Width());
    std::unordered_map<std::string, Vec2> known;
    for (int i = 0; i < _items->Count; ++i) {
        if (!_provider) {
            _items->Sizes[i] = size;
            continue;
        }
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

void UiList::ShowVirtual(bool rendersAll) {
    if (_items->Busy > 0) return;
    const Ref<UiList> alive = this;
    int change = _items->Change;
    UiScroll& scroll = *Scroll();
    std::vector<int> wanted;
    std::set<int> drawn;
    // A drawn item may turn out larger or smaller than thought, and its renderer may scroll or resize the list or set
    // its count: all of this brings others into view.
    for (int round = 0; round < 8; ++round) {
        const Busy busy(*this);
        _items->Length = Arrange(_items->Sizes, Size(), _items->Places);
        const Vec2 period = _items->Length + (_isLooping ? Vec2(_columnGap, _lineGap) : Vec2(0));
        scroll.SetContentSize(_isLooping ? period : _items->Length);

        const Vec2 position = scroll.Position(), view = Size();
        wanted.clear();
        const int first = _isLooping ? -1 : 0,
                  last = _isLooping && _items->Count > 0
                             ? 1 + static_cast<int>(std::ceil(view.x / std::max(period.x, 1.f)) +
                                                    std::ceil(view.y / std::max(period.y, 1.f)))
                             : 0;
        const auto placeOf = [&](int number) {
            const int turn =
                _items->Count > 0
                    ? static_cast<int>(std::floor(static_cast<float>(number) / static_cast<float>(_items->Count)))
                    : 0;
            Rect place = _items->Places[number - turn * _items->Count];
            (IsSideways() ? place.X : place.Y) += static_cast<float>(turn) * (IsSideways() ? period.x : period.y);
            return place;
        };
        for (int number = first * _items->Count; number < (last + 1) * _items->Count; ++number)
            if (placeOf(number).Overlaps({position.x, position.y, view.x, view.y})) wanted.push_back(number);

        if (_isLooping && !_items->Numbers.empty()) {
            // After a whole round the same items have other numbers.
            const auto shared = [&](int shift) {
                return std::count_if(_items->Numbers.begin(), _items->Numbers.end(), [&](int number) {
                    return std::binary_search(wanted.begin(), wanted.end(), number + shift);
                });
            };
            int best = 0;
            for (const int shift : {_items->Count, -_items->Count})
                if (shared(shift) > shared(best)) best = shift;
            for (int& number : _items->Numbers) number += best;
        }
        // What has left the view goes first, so that what comes in can use it.
        for (int i = NumChildren() - 1; i >= 0; --i) {
            if (i < static_cast<int>(_items->Numbers.size()) &&
                std::binary_search(wanted.begin(), wanted.end(), _items->Numbers[i]))
                continue;
            RemoveItemToPool(GetChildAt(i));
            if (i < static_cast<int>(_items->Numbers.size())) _items->Numbers.erase(_items->Numbers.begin() + i);
        }
        bool isSettled = true;
        for (std::size_t i = 0; i < wanted.size(); ++i) {
            const int number = wanted[i], index = ((number % _items->Count) + _items->Count) % _items->Count;
            std::vector<int>& numbers = _items->Numbers;
            const bool isThere = i < numbers.size() && numbers[i] == number;
            std::string url = _itemUrl;
            if (_provider && (!isThere || rendersAll)) Guarded([&] { url = UrlOf(index); });
            UiObject* item = isThere ? GetChildAt(static_cast<int>(i)).Get() : nullptr;
            if (item && rendersAll && !drawn.contains(number) && item->ResourceUrl() != url) {
                RemoveItemToPool(item);
                numbers.erase(numbers.begin() + static_cast<std::ptrdiff_t>(i));
                item = nullptr;
            }
            const bool isNew = !item;
            if (isNew) {
                item = TakeItem(url, static_cast<int>(i));
                if (!item) {
                    LogError("list {} has no template for its item {}: \"{}\"", Name(), index, url);
                    return;
                }
                numbers.insert(numbers.begin() + static_cast<std::ptrdiff_t>(i), number);
            }
            if (isNew || (rendersAll && !drawn.contains(number))) {
                drawn.insert(number);
                Render(index, *item);
                if (!alive) return;
                if (_items->Change != change) {
                    change = _items->Change;
                    drawn.clear();
                    rendersAll = true;
                    isSettled = false;
                    break;
                }
            }
            if (item->Size() != _items->Sizes[index]) _items->Sizes[index] = item->Size(), isSettled = false;
            const Rect place = placeOf(number);
            item->SetTopLeft({place.X, place.Y});
        }
        if (isSettled && scroll.Position() == position && Size() == view) return;
    }
}

void UiList::OnScrolled() {
    if (_isVirtual) ShowVirtual(false);
}

int UiList::ChildIndexToItemIndex(int childIndex) const {
    if (childIndex < 0 || childIndex >= NumChildren()) return -1;
    if (!_isVirtual) return childIndex;
    if (childIndex >= static_cast<int>(_items->Numbers.size()) || _items->Count == 0) return -1;
    return ((_items->Numbers[childIndex] % _items->Count) + _items->Count) % _items->Count;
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
    if (_tabController && SelectedIndex() >= 0) _tabController->SetSelectedIndex(SelectedIndex());
}

void UiList::ClickItem(UiObject& item, UiTouch& touch) {
    const int index = ChildIndexToItemIndex(GetChildIndex(&item));
    if (index < 0) return;
    if (SelectionMode == Selection::Single) {
        SetSelectedIndex(index);
    } else if (SelectionMode == Selection::Multiple) {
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
    const Vec2 place = point + Scroll()->Position();
    for (UiObject* child : _children)
        if (child->IsShown() && child->IsTouchable() &&
            Rect{child->TopLeft().x, child->TopLeft().y, child->Width(), child->Height()}.Contains(place))
            return child;
    return hit;
}

// Scrolling.

Rect UiList::PlaceOf(int index) const {
    if (_isVirtual) return index >= 0 && index < _items->Count ? _items->Places[index] : Rect{};
    const Ref<UiObject> child = GetChildAt(index);
    return child ? Rect{child->TopLeft().x, child->TopLeft().y, child->Width(), child->Height()} : Rect{};
}

void UiList::ScrollToView(int index, bool isAnimated) {
    if (index < 0 || index >= NumItems()) return;
    EnsureLayout();
    Scroll()->ScrollToView(PlaceOf(index), isAnimated);
}

void UiList::ScrollToMiddle(int index, bool isAnimated, Vec2 offset) {
    if (index < 0 || index >= NumItems()) return;
    EnsureLayout();
    Scroll()->SetPosition(PlaceOf(index).Centre() - Size() * 0.5f + offset, isAnimated);
}

void UiList::ScrollTop() { Scroll()->SetPosition({0, 0}); }

void UiList::ResizeToFit(int count, float minSize) {
    EnsureLayout();
    Vec2 end(0);
    const int all = NumItems(), shown = count < 0 ? all : std::min(count, all);
    for (int i = 0; i < shown; ++i) {
        if (!_isVirtual && FoldsHidden && !GetChildAt(i)->IsVisible()) continue;
        const Rect place = PlaceOf(i);
        end = glm::max(end, Vec2(place.Right() + _padding.Right, place.Bottom() + _padding.Bottom));
    }
    if (IsSideways())
        SetWidth(std::max(end.x, minSize));
    else
        SetHeight(std::max(end.y, minSize));
}

void UiList::OnDispose() {
    for (auto& [url, pool] : _items->Pool)
        for (const Ref<UiObject>& item : pool)
            if (item) item->Dispose();
    ++_items->Busy; // nothing is placed any more
    UiComponent::OnDispose();
}

} // namespace Engine
