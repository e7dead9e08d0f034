/*
 * Lays out the parts of a component by a plan, a tree of nodes whose root is Nodes[0]. Arrange
 * starts a pass: Measure and MeasureContent call each other to find sizes from the content
 * upwards, then Place hands rectangles down the tree and Put writes them to the objects. A size of
 * 0 passed down means that this side is still open. Sizes set from outside are kept in _given,
 * through FixSize or NoteChange, and go before the plan's. While a pass runs, _isArranging keeps
 * the changes it makes itself from being taken for such wishes.
 */
#include "engine/ui/UiPlacement.h"

#include "engine/ui/UiComponent.h"
#include "engine/ui/UiScroll.h"

#include <algorithm>

namespace Engine {

namespace {
using Flow = UiPlaceNode::Flow;
using How = UiLength::Kind;

// Where things cannot be spread, Spread acts as the middle.
float AlignOf(float align) { return align == UiPlaceNode::Spread ? 0.5f : align; }

/// Where a line of things begins, and what is added between them to spread them out.
struct LineStart {
    float Start, Extra;
    // With a room of 60, three spread things start at 0 and get 30 more between them; centred,
    // they start at 30. A single thing, or a line without room to spare, is not spread. A negative
    // room with centring starts before the area, so that both ends stick out equally.
    LineStart(float align, float room, std::size_t count) {
        const bool spreads = align == UiPlaceNode::Spread && count > 1 && room > 0;
        Start = spreads ? 0 : room * AlignOf(align);
        Extra = spreads ? room / static_cast<float>(count - 1) : 0;
    }
};
} // namespace

// A root that says nothing about its width counts as filling. WidthOf asks this of a nested
// component, too.
bool UiPlacement::FillsWidth() const {
    const How width = Plan->Nodes[0].Width.How;
    return width == How::Fill || width == How::Unsaid;
}

bool UiPlacement::HasOwnWidth() const { return Plan->Nodes[0].Width.How == How::Content; }
bool UiPlacement::HasOwnHeight() const { return Plan->Nodes[0].Height.IsOpen(); }

bool UiPlacement::Holds(const UiObject& child) const {
    return std::any_of(Parts.begin(), Parts.end(), [&](const Ref<UiObject>& part) { return part == &child; });
}

// A part that is gone or has moved to another parent takes no place, nor does a hidden one unless
// keepsHidden is set. A container takes place as soon as one child does, or when it has no
// children; its own KeepsHidden is passed on to them.
bool UiPlacement::TakesPlace(const UiPlaceNode& node, bool keepsHidden) const {
    if (node.Part >= 0) {
        const UiObject* part = Parts[node.Part].Get();
        if (!part || part->_parent != &_owner) return false;
        if (!part->_isVisible && !keepsHidden) return false;
        if (node.How == Flow::Leaf) return !node.FoldsEmpty || !part->IsEmpty();
    }
    if (node.How == Flow::Leaf || node.Children.empty()) return true;
    return std::any_of(node.Children.begin(), node.Children.end(),
                       [&](int child) { return TakesPlace(Plan->Nodes[child], keepsHidden || node.KeepsHidden); });
}

// The order decides: a width fixed from outside, then the plan's, then a default. Containers fill
// by default, and so does a part whose own layout fills; other leaves stay Unsaid and are
// measured. A fixed width of 0 counts, as -1 stands for none.
UiLength UiPlacement::WidthOf(const UiPlaceNode& node) const {
    if (node.Part >= 0 && _given[node.Part].FixedWidth >= 0) return {How::Units, _given[node.Part].FixedWidth};
    if (node.Width.How != How::Unsaid || node.IsPinned) return node.Width;
    if (node.How != Flow::Leaf) return {How::Fill, 0};
    const auto* component = node.Part >= 0 ? dynamic_cast<const UiComponent*>(Parts[node.Part].Get()) : nullptr;
    return component && component->_placement && component->_placement->FillsWidth() ? UiLength{How::Fill, 0}
                                                                                     : node.Width;
}

UiLength UiPlacement::HeightOf(const UiPlaceNode& node) const {
    if (node.Part >= 0 && _given[node.Part].FixedHeight >= 0) return {How::Units, _given[node.Part].FixedHeight};
    return node.Height;
}

/// The size of a node within `space`; a side of 0 there is still open. What fills counts with what it needs at least.
Vec2 UiPlacement::Measure(const UiPlaceNode& node, Vec2 space) const {
    const UiLength width = WidthOf(node), height = HeightOf(node);
    Vec2 size(0);
    if (width.How == How::Units)
        size.x = width.Value;
    else if (width.How == How::Percent)
        size.x = space.x * width.Value / 100;
    else if (width.How == How::Fill)
        size.x = space.x;
    // Fill or Percent of an open space gives 0 as well, so the content decides then. A width of 0
    // given in units is meant as it is.
    const bool isWidthOpen = size.x <= 0 && width.How != How::Units;
    // Measuring the content can be skipped when the width is known and the height is in units, or
    // in percent of a known space.
    if (isWidthOpen || (height.How != How::Units && !(height.How == How::Percent && space.y > 0))) {
        Vec2 natural(0);
        if (node.How != Flow::Leaf) {
            const Vec2 border = node.Pad.Size();
            natural = MeasureContent(node, {isWidthOpen ? 0 : std::max(size.x - border.x, 0.f), 0}) + border;
        } else if (const UiObject* part = node.Part >= 0 ? Parts[node.Part].Get() : nullptr) {
            natural = part->NaturalSize(size.x);
        }
        // The content's width is cut to the space: 300 in a space of 200 gives 200.
        if (isWidthOpen) size.x = space.x > 0 ? std::min(natural.x, space.x) : natural.x;
        // A height that fills gets its content's height here; PlaceAt, PlaceRow and PlaceColumn
        // replace it with the room there is.
        size.y = natural.y;
    }
    if (height.How == How::Units)
        size.y = height.Value;
    else if (height.How == How::Percent && space.y > 0)
        size.y = space.y * height.Value / 100;
    if (node.MaxHeight > 0) size.y = std::min(size.y, node.MaxHeight);
    return size;
}

// Gives indices into Plan->Nodes in the plan's order. Pinned children are left out because they
// lie over the flow and take no room in it.
std::vector<int> UiPlacement::Flowing(const UiPlaceNode& node) const {
    std::vector<int> children;
    for (const int child : node.Children)
        if (!Plan->Nodes[child].IsPinned && TakesPlace(Plan->Nodes[child], node.KeepsHidden)) children.push_back(child);
    return children;
}

/// Widths of the children of a row; a width of 0 asks for what they need.
std::vector<float> UiPlacement::RowWidths(const UiPlaceNode& node, const std::vector<int>& children,
                                          float width) const {
    std::vector<float> widths;
    // The maximum keeps the unsigned subtraction from wrapping around when there are no children.
    const float gaps = node.Gap.x * static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1);
    float taken = gaps;
    int filling = 0;
    for (const int child : children) {
        const bool fills = width > 0 && WidthOf(Plan->Nodes[child]).How == How::Fill;
        filling += fills;
        // -1 marks a child that fills; its share is known after the others have been added up.
        widths.push_back(fills ? -1 : Measure(Plan->Nodes[child], {width, 0}).x);
        if (!fills) taken += widths.back();
    }
    if (width <= 0) return widths;
    // In a width of 300 with gaps of 10, a child of 50 and two that fill, 70 is taken and each
    // filling one gets 115. If children need too much, they shrink in proportion and the gaps
    // stay: 60 and 90 with a gap of 10 in 100 are multiplied by 90 / 150 and become 36 and 54.
    for (float& one : widths) {
        if (one < 0)
            one = std::max(width - taken, 0.f) / static_cast<float>(filling);
        else if (taken > width && taken > gaps)
            one *= std::max(width - gaps, 0.f) / (taken - gaps);
    }
    return widths;
}

Vec2 UiPlacement::MeasureContent(const UiPlaceNode& node, Vec2 inner) const {
    const std::vector<int> children = Flowing(node);
    Vec2 size(0);
    if (node.How == Flow::Row) {
        // Widths come first, because the height of a child, such as text that breaks, can depend
        // on its width.
        const std::vector<float> widths = RowWidths(node, children, inner.x);
        for (std::size_t i = 0; i < children.size(); ++i) {
            size.x += widths[i] + (i ? node.Gap.x : 0);
            size.y = std::max(size.y, Measure(Plan->Nodes[children[i]], {widths[i], 0}).y);
        }
    } else if (node.How == Flow::Grid) {
        const int columns = std::max(node.Columns, 1);
        const float cell =
            inner.x > 0 ? (inner.x - node.Gap.x * static_cast<float>(columns - 1)) / static_cast<float>(columns) : 0;
        float line = 0, widest = 0;
        for (std::size_t i = 0; i < children.size(); ++i) {
            // A new row adds the height of the finished one; the last is added after the loop.
            // With two columns, a gap of 4 and heights of 10, 20 and 5, the sum is 20 + 4 + 5 =
            // 29.
            if (i % columns == 0) size.y += line + (i ? node.Gap.y : 0), line = 0;
            const Vec2 child = Measure(Plan->Nodes[children[i]], {cell, 0});
            line = std::max(line, child.y);
            widest = std::max(widest, child.x);
        }
        size.y += line;
        // Counts the full number of columns, also when there are fewer children.
        size.x = widest * static_cast<float>(columns) + node.Gap.x * static_cast<float>(columns - 1);
    } else {
        for (std::size_t i = 0; i < children.size(); ++i) {
            const Vec2 child = Measure(Plan->Nodes[children[i]], {inner.x, 0});
            size.x = std::max(size.x, child.x);
            // In a box the children lie over each other, so the tallest counts; in a column they
            // add up.
            size.y = node.How == Flow::Box ? std::max(size.y, child.y) : size.y + child.y + (i ? node.Gap.y : 0);
        }
    }
    return size;
}

Vec2 UiPlacement::Natural(float width) const {
    const UiPlaceNode& root = Plan->Nodes[0];
    // A root sized by its content is measured with an open width, so the caller's width has no
    // effect on it.
    const float own = root.Width.How == How::Units ? root.Width.Value : HasOwnWidth() ? 0 : width;
    Vec2 size = Measure(root, {own, 0});
    if (size.x <= 0) size.x = own;
    return size;
}

// Measures without limits, so a part that fills counts with its content. A part that no node
// places gives 0.
Vec2 UiPlacement::NaturalOfPart(int part) const {
    for (const UiPlaceNode& node : Plan->Nodes)
        if (node.Part == part) return Measure(node, {0, 0});
    return Vec2(0);
}

void UiPlacement::Arrange() {
    // Setting sizes below can lead back here, and a pass must not start inside another.
    if (_isArranging) return;
    _isArranging = true;
    Vec2 size = _owner.Size();
    if (UiScroll* scroll = _owner.Scroll()) {
        const UiPlaceNode& root = Plan->Nodes[0];
        const Vec2 border = root.Pad.Size();
        // The direction that scrolls sideways is measured open, so that content may be wider than
        // the view. The content becomes no smaller than the view: 300 x 400 that scrolls down and
        // needs 900 is placed in 300 x 900.
        const Vec2 need = MeasureContent(root, {scroll->IsHorizontal ? 0 : size.x - border.x, 0}) + border;
        if (scroll->IsHorizontal) size.x = std::max(size.x, need.x);
        if (scroll->IsVertical) size.y = std::max(size.y, need.y);
        scroll->SetContentSize(size);
    }
    Place(Plan->Nodes[0], {0, 0, size.x, size.y});
    // Still inside the pass, with the parts already placed.
    if (HasOwnWidth() || HasOwnHeight()) _need = Natural(_owner.Width());
    _isArranging = false;
    _isArranged = true;
}

void UiPlacement::Place(const UiPlaceNode& node, const Rect& area) {
    // Surface and part get the whole area; the padding applies to the children.
    if (node.Surface >= 0) Put(node.Surface, area);
    if (node.Part >= 0) Put(node.Part, area);
    if (node.How == Flow::Leaf) return;
    const Rect inner{area.X + node.Pad.Left, area.Y + node.Pad.Top, std::max(area.Width - node.Pad.Size().x, 0.f),
                     std::max(area.Height - node.Pad.Size().y, 0.f)};
    Rect room = inner;
    if (node.How == Flow::Row)
        PlaceRow(node, inner);
    else if (node.How == Flow::Column)
        room = PlaceColumn(node, inner);
    else if (node.How == Flow::Grid)
        PlaceGrid(node, inner);
    // The flows above have placed the children that take place. Left are pinned ones, those of a
    // box, and those that take no place.
    for (const int index : node.Children) {
        const UiPlaceNode& child = Plan->Nodes[index];
        const bool takesPlace = TakesPlace(child, node.KeepsHidden);
        ShowSurfaces(child, takesPlace);
        // Pinned children refer to the area with its padding, the others to the room inside it.
        if (child.IsPinned) PlaceAt(child, area, child.Anchor, child.At);
        // What is hidden has the place that it would have too: pages behind tabs are filled before they are shown.
        else if (node.How == Flow::Box || !takesPlace)
            PlaceAt(child, room, {AlignOf(node.Align.x), AlignOf(node.Align.y)}, {0, 0});
    }
}

void UiPlacement::PlaceAt(const UiPlaceNode& child, const Rect& area, Vec2 anchor, Vec2 offset) {
    Vec2 size = Measure(child, {area.Width, area.Height});
    // What fills gets the full height. Other unpinned children are cut to the area but keep up to
    // 1 in an area without height; pinned ones may stick out.
    if (HeightOf(child).How == How::Fill)
        size.y = area.Height;
    else if (!child.IsPinned)
        size.y = std::min(size.y, std::max(area.Height, 1.f));
    // The anchor shares out the free space: a width of 50 in 200 starts at 0, 75 or 150 for 0, 0.5
    // or 1, and the offset is added to that.
    Place(child, {area.X + (area.Width - size.x) * anchor.x + offset.x,
                  area.Y + (area.Height - size.y) * anchor.y + offset.y, size.x, size.y});
}

void UiPlacement::PlaceRow(const UiPlaceNode& node, const Rect& inner) {
    const std::vector<int> children = Flowing(node);
    const std::vector<float> widths = RowWidths(node, children, inner.Width);
    float total = node.Gap.x * static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1);
    for (const float width : widths) total += width;
    // If a child fills, RowWidths has already used up the room, and the alignment has nothing left
    // to share out.
    const LineStart line(node.Align.x, inner.Width - total, children.size());
    float x = inner.X + line.Start;
    for (std::size_t i = 0; i < children.size(); ++i) {
        const UiPlaceNode& child = Plan->Nodes[children[i]];
        // Measured with its final width in the row, which may have been shrunk.
        const float height =
            HeightOf(child).How == How::Fill ? inner.Height : Measure(child, {widths[i], inner.Height}).y;
        Place(child, {x, inner.Y + (inner.Height - height) * AlignOf(node.Align.y), widths[i], height});
        x += widths[i] + node.Gap.x + line.Extra;
    }
}

Rect UiPlacement::PlaceColumn(const UiPlaceNode& node, const Rect& inner) {
    const std::vector<int> children = Flowing(node);
    std::vector<Vec2> sizes;
    float total = node.Gap.y * static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1);
    int filling = 0;
    for (const int child : children) {
        sizes.push_back(Measure(Plan->Nodes[child], {inner.Width, inner.Height}));
        if (HeightOf(Plan->Nodes[child]).How == How::Fill)
            ++filling, sizes.back().y = -1;
        else
            total += sizes.back().y;
    }
    const float room = inner.Height - total;
    // Children that fill take the whole room, so none is left for the alignment.
    const LineStart line(node.Align.y, filling ? 0 : room, children.size());
    float y = inner.Y + line.Start;
    // Where hidden children go: below the content, or into the place of the last child that fills.
    // With a height of 300, gaps of 10 and children of 50, fill and 40, the filling one gets 190
    // from y = 60, and a hidden page gets the same.
    Rect left{inner.X, inner.Y + total, inner.Width, std::max(room, 0.f)};
    for (std::size_t i = 0; i < children.size(); ++i) {
        if (sizes[i].y < 0) {
            sizes[i].y = std::max(room, 0.f) / static_cast<float>(filling);
            left = {inner.X, y, inner.Width, sizes[i].y};
        }
        Place(Plan->Nodes[children[i]],
              {inner.X + (inner.Width - sizes[i].x) * AlignOf(node.Align.x), y, sizes[i].x, sizes[i].y});
        y += sizes[i].y + node.Gap.y + line.Extra;
    }
    return left;
}

void UiPlacement::PlaceGrid(const UiPlaceNode& node, const Rect& inner) {
    const std::vector<int> children = Flowing(node);
    const std::size_t columns = static_cast<std::size_t>(std::max(node.Columns, 1));
    // In 320 with three columns and gaps of 10, a cell is 100 wide and the columns start at 0, 110
    // and 220.
    const float cell = (inner.Width - node.Gap.x * static_cast<float>(columns - 1)) / static_cast<float>(columns);
    float y = inner.Y;
    for (std::size_t start = 0; start < children.size(); start += columns) {
        const std::size_t end = std::min(start + columns, children.size());
        float line = 0;
        // The row's height has to be known before its first child is placed, as smaller ones are
        // centred in it.
        for (std::size_t i = start; i < end; ++i) line = std::max(line, Measure(Plan->Nodes[children[i]], {cell, 0}).y);
        for (std::size_t i = start; i < end; ++i) {
            const float x = inner.X + static_cast<float>(i - start) * (cell + node.Gap.x);
            PlaceAt(Plan->Nodes[children[i]], {x, y, cell, line}, {AlignOf(node.Align.x), 0.5f}, {0, 0});
        }
        y += line + node.Gap.y;
    }
}

// Hiding goes down the tree. Showing stops at this node, because the surfaces below depend on
// whether their own nodes take place, which Place asks when it gets there.
void UiPlacement::ShowSurfaces(const UiPlaceNode& node, bool isShown) {
    if (node.Surface >= 0 && Parts[node.Surface]) Parts[node.Surface]->_isVisible = isShown;
    if (!isShown)
        for (const int child : node.Children) ShowSurfaces(Plan->Nodes[child], false);
}

void UiPlacement::Put(int index, const Rect& area) {
    UiObject* part = Parts[index].Get();
    if (!part || part->_parent != &_owner) return;
    Given& given = _given[index];
    const Vec2 place{area.X, area.Y}, size{area.Width, area.Height};
    // How far the part has been moved since it was last placed; this survives. Placed at 10 and
    // slid to 15, it goes to 45 when its new place is 40. It has to be read before given.Place is
    // overwritten.
    const Vec2 moved = part->TopLeft() - given.Place;
    part->SetSize(size);
    part->SetTopLeft(place + moved);
    given.Place = place;
    given.Size = size;
    // From now on NoteChange can compare the part with what it was given.
    given.HasPlace = true;
    // A nested layout that has not run yet is started here, even if the size set above is the one
    // it had.
    if (auto* component = dynamic_cast<UiComponent*>(part);
        component && component->_placement && !component->_placement->IsArranged())
        component->OnSizeChanged();
}

// No size returns the part to the plan. Before the first pass the size is just stored, and that
// pass uses it.
void UiPlacement::FixSize(int part, std::optional<Vec2> size) {
    _given[part].FixedWidth = size ? size->x : -1;
    _given[part].FixedHeight = size ? size->y : -1;
    if (_isArranged) Arrange();
}

bool UiPlacement::NoteChange(UiObject& child) {
    // The sizes that Put sets would otherwise be recorded as fixed and override the plan from then
    // on.
    if (_isArranging) return false;
    const auto found =
        std::find_if(Parts.begin(), Parts.end(), [&](const Ref<UiObject>& part) { return part == &child; });
    if (found == Parts.end()) return false;
    Given& given = _given[found - Parts.begin()];
    if (!given.HasPlace) return false;
    // Its size follows from its content and is measured again, so it must not be fixed.
    if (child.SizesItself()) return true;
    // Sides are fixed separately: a part placed at 100 x 40 and set to 140 x 40 keeps 140 as its
    // width, while its height still follows the plan.
    if (child.Width() != given.Size.x) given.FixedWidth = child.Width();
    if (child.Height() != given.Size.y) given.FixedHeight = child.Height();
    return true;
}

} // namespace Engine
