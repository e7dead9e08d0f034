#pragma once
// Lists: a component whose children are items made from one or several templates.
//
// SetNumItems always draws every visible item again, at once and in order, also when the count is the same. Items come
// from the list's own pool and keep their Data, so a typed wrapper in it is made once and re-used.

#include "engine/ui/UiComponent.h"

#include <functional>

namespace Engine {

class UiList : public UiComponent {
public:
    enum class Layout {
        Column,         ///< one item a line, scrolls up and down
        Row,            ///< one line, scrolls sideways
        FlowHorizontal, ///< fills lines from the left, scrolls up and down
        FlowVertical,   ///< fills columns from the top, scrolls sideways
        Page            ///< whole pages of lines and columns, scrolls sideways page by page
    };
    using Renderer = std::function<void(int index, Ref<UiObject> item)>;
    using Provider = std::function<std::string(int index)>;

    UiList();
    ~UiList() override;

    void SetLayout(Layout layout);
    void SetItemUrl(std::string url); ///< the template of items without a provider
    void SetGaps(float columnGap, float lineGap);
    float LineGap() const { return _gap.y; }
    float ColumnGap() const { return _gap.x; }
    void SetColumns(int count); ///< 0: as many as fit
    enum class Alignment { Start, Centre, End };
    void SetAlignment(Alignment horizontal,
                      Alignment vertical = Alignment::Start); ///< of the items when they leave room
    Alignment HorizontalAlignment() const { return _horizontal; }
    Alignment VerticalAlignment() const { return _vertical; }
    void SetPadding(Sides padding);
    void SetRows(int rows); ///< how many items high a layout makes it; 0: three, or as many as it holds from the start
    void SetScrolling(bool isScrolling);
    /// Hidden items leave no gap.
    bool FoldsHidden = true;

    void SetItemRenderer(Renderer renderer) { _renderer = std::move(renderer); }
    /// Asked before the renderer: rows of different kinds.
    void SetItemProvider(Provider provider) { _provider = std::move(provider); }
    int NumItems() const;
    void SetNumItems(int count);
    /// Draws the visible items again in place; count and scroll stay.
    void RefreshVirtualList();
    /// Only items in view exist; the renderer runs as they come into view. `isLooping`: the list has no end.
    void SetVirtual(bool isLooping = false);
    bool IsVirtual() const { return _isVirtual; }
    int ChildIndexToItemIndex(int childIndex) const;
    int ItemIndexToChildIndex(int itemIndex) const; ///< -1 when the item does not exist now
    Ref<UiObject> ItemAt(int itemIndex) const;      ///< none when it does not exist now
    int FirstIndexInView() const;
    bool IsChildInView(Ref<UiObject> item) const;

    /// Items without an index, for lists that are filled by hand.
    Ref<UiObject> AddItemFromPool();
    void RemoveItemToPool(Ref<UiObject> item);

    /// Overlapping items are drawn like an arch: this one on top, the others below it to both sides.
    void SetApexIndex(int index);

    enum class Selection { None, Single, Multiple };
    Selection SelectionMode = Selection::Single;
    int SelectedIndex() const;        ///< -1: none
    void SetSelectedIndex(int index); ///< raises no click
    bool IsSelected(int index) const;
    void ClearSelection() { SetSelectedIndex(-1); }
    /// After the selection has changed; `touch.Item` is the clicked item.
    Signal<UiTouch&> OnClickItem;

    void ScrollToView(int index, bool isAnimated = false);
    /// The item in the middle of the view, moved by `offset`.
    void ScrollToMiddle(int index, bool isAnimated = false, Vec2 offset = Vec2(0));
    void ScrollTop();
    /// The list takes the size of its first `count` items (all: -1), and stops scrolling there.
    void ResizeToFit(int count = -1);
    /// Places the items now. It is done after every change anyway, but not while a renderer runs.
    void EnsureLayout();
    UiObject* HitTest(Vec2 point) override;

protected:
    friend class UiBuilder;
    friend class UiRoot;
    void OnSizeChanged() override;
    void OnDispose() override;
    void OnScrolled() override;
    void OnChildChanged(UiObject& child) override;
    void OnChildrenChanged() override;
    Vec2 NaturalSize(float width) const override;

private:
    struct Items;
    class Busy;
    void ClickItem(UiObject& item, UiTouch& touch);
    void ShowSelection();
    std::string UrlOf(int index) const;
    UiObject* TakeItem(const std::string& url, int childIndex);
    void Render(int index, UiObject& item);
    Vec2 FittedSize(const UiObject& item, float listWidth) const;
    Vec2 TemplateSize(const std::string& url, float listWidth) const;
    void NoteLength(Vec2 length);
    void PlaceChildren();
    Rect PlaceOf(int index) const;

    // Places (UiListPlaces.cpp).
    struct Line;
    bool IsSideways() const {
        return _layout == Layout::Row || _layout == Layout::FlowVertical || _layout == Layout::Page;
    }
    bool HasOneLine() const { return _layout == Layout::Column || _layout == Layout::Row; }
    Vec2 Turned(Vec2 value) const;
    float CellWidth(float listWidth) const;
    std::vector<Line> FillLines(const std::vector<Vec2>& sizes, float room) const;
    /// Places for items of these sizes (negative: left out); answers the whole content's size.
    Vec2 Arrange(const std::vector<Vec2>& sizes, Vec2 listSize, std::vector<Rect>& places) const;

    // Virtual lists (UiListVirtual.cpp). An item's number is its index; in a looping list it may be rounds further.
    void MeasureVirtual();
    void ShowVirtual();
    Vec2 Period() const;
    Rect View() const;
    Rect PlaceOfNumber(int number) const;
    std::vector<int> NumbersIn(const Rect& view) const;
    void FollowRounds(const std::vector<int>& wanted);
    void DropAllBut(const std::vector<int>& wanted);
    void DropVirtual(int childIndex);
    bool ShowItems(const std::vector<int>& wanted);
    UiObject* TakeVirtual(int childIndex, int number);

    std::unique_ptr<Items> _items;
    Renderer _renderer;
    Provider _provider;
    Layout _layout = Layout::Column;
    std::string _itemUrl;
    Vec2 _gap{0}; ///< between columns and between lines
    Sides _padding;
    int _columns = 0, _rows = 0;
    Alignment _horizontal = Alignment::Start, _vertical = Alignment::Start;
    Ref<UiController> _tabController; ///< its page goes with the selection
    bool _isVirtual = false, _isLooping = false;
};

} // namespace Engine
