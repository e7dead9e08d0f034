/*
 * Keeps the children of a UI node and carries lookup, layout, touch and drawing through them.
 * Decorations stand in the same list as plain children, but access by name or index passes over
 * them, with Slot translating the positions. Drawing runs through a cached, sorted copy of the
 * list from back to front and hit testing runs through it from front to back, so a change to the
 * list must void that copy. A new size is passed down by arranging the placement, while a changed
 * child is passed up through OnChildChanged. Controllers and transitions are owned here and handed
 * out as borrowed references.
 */
#include "engine/ui/UiComponent.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiController.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiPlacement.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiTransition.h"

#include <algorithm>
#include <glm/common.hpp>
#include <numbers>

namespace Engine {

UiComponent::UiComponent() = default;
// Defined here because destroying the unique_ptr members needs the full types of UiScroll,
// UiController and UiTransition, which the includes above bring in.
UiComponent::~UiComponent() = default;

// Children.

std::size_t UiComponent::Slot(int index) const {
    if (_decorationCount == 0) return static_cast<std::size_t>(index);
    std::size_t slot = 0;
    // Counts down over plain children: with [decoration, a, b] and index 1, the decoration is
    // passed over, a lowers the index to 0, and b is found at slot 2. An index equal to the number
    // of plain children gives the end of the list, which is what inserting at the end needs.
    for (;; ++slot) {
        if (slot == _children.size()) return slot;
        if (!_children[slot]->_isDecoration && index-- == 0) return slot;
    }
}

Ref<UiObject> UiComponent::GetChild(std::string_view name) const {
    for (UiObject* child : _children)
        if (!child->_isDecoration && child->_name == name) return child;
    return nullptr;
}

Ref<UiObject> UiComponent::GetChildAt(int index) const {
    // The range check has to come first, since Slot answers with the end of the list for an index
    // just past the last child.
    return index >= 0 && index < NumChildren() ? _children[Slot(index)] : nullptr;
}

// Goes down one name per call: "a/b/c" looks up "a" and asks it for "b/c". A name that is not
// found, or a middle piece that is no component, gives null.
Ref<UiObject> UiComponent::GetChildByPath(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const Ref<UiObject> child = GetChild(path.substr(0, slash));
    if (slash == std::string_view::npos || !child) return child;
    const Ref<UiComponent> component = child.As<UiComponent>();
    return component ? component->GetChildByPath(path.substr(slash + 1)) : nullptr;
}

int UiComponent::GetChildIndex(Ref<UiObject> child) const {
    int index = 0;
    for (UiObject* one : _children) {
        // A decoration has no index, so it answers -1 just as a stranger does.
        if (child == one) return one->_isDecoration ? -1 : index;
        index += !one->_isDecoration;
    }
    return -1;
}

// Climbs from `other` to the root, so a component contains itself, and null is contained nowhere.
bool UiComponent::Contains(Ref<UiObject> other) const {
    for (const UiObject* object = other.Get(); object; object = object->_parent)
        if (object == this) return true;
    return false;
}

void UiComponent::AddChildAt(Ref<UiObject> child, int index) {
    if (_isDisposed) throw Error("a child was added to " + _name + ", which is disposed");
    const auto* component = dynamic_cast<const UiComponent*>(&*child);
    // Contains is true for the component itself as well, so this stops both adding it to itself
    // and adding one of its ancestors. Either would close the chain of parents into a ring, and
    // walks up the tree would not end. Both checks run before anything is changed.
    if (component && component->Contains(this)) throw Error(_name + " cannot be a child of itself");
    // Must precede the clamp and Slot below: a child that already stands here leaves first, and
    // `index` then counts among the others.
    child->RemoveFromParent();
    child->_parent = this;
    _children.insert(_children.begin() + static_cast<std::ptrdiff_t>(Slot(std::clamp(index, 0, NumChildren()))),
                     child.Get());
    _isDrawOrderKnown = false;
    OnChildrenChanged();
}

// The index is the place after the move: in [a, b, c], moving a to 2 gives [b, c, a]. An object
// that is not a child is ignored without a word.
void UiComponent::SetChildIndex(Ref<UiObject> child, int index) {
    const auto found = std::find(_children.begin(), _children.end(), child.Get());
    if (found == _children.end()) return;
    _children.erase(found);
    // Counted after the removal, so the largest index puts the child behind all the plain ones
    // that remain.
    const int last = static_cast<int>(
        std::count_if(_children.begin(), _children.end(), [](UiObject* one) { return !one->_isDecoration; }));
    _children.insert(_children.begin() + static_cast<std::ptrdiff_t>(Slot(std::clamp(index, 0, last))), child.Get());
    _isDrawOrderKnown = false;
    OnChildrenChanged();
}

// Relies on Dispose taking the child out of `_children`; otherwise the loop would not end. The
// size is asked anew each round, so it does not matter if a disposal removes further children.
void UiComponent::DisposeChildren() {
    while (!_children.empty()) _children.back()->Dispose();
}

void UiComponent::ReportMissingChild(std::string_view name) const { LogError("{}没有获取到\n{}", _name, name); }

Ref<UiComponent> UiComponent::GetCom(std::string_view name, bool isTry) const {
    const Ref<UiComponent> child = Get<UiComponent>(name, isTry);
    return child.As<UiLoader>() ? nullptr : child; // what a loader shows is asked from the loader
}
Ref<UiText> UiComponent::GetText(std::string_view name, bool isTry) const { return Get<UiText>(name, isTry); }
Ref<UiInput> UiComponent::GetInput(std::string_view name, bool isTry) const { return Get<UiInput>(name, isTry); }
Ref<UiButton> UiComponent::GetButton(std::string_view name, bool isTry) const { return Get<UiButton>(name, isTry); }
Ref<UiImage> UiComponent::GetImage(std::string_view name, bool isTry) const { return Get<UiImage>(name, isTry); }
Ref<UiGraph> UiComponent::GetGraph(std::string_view name, bool isTry) const { return Get<UiGraph>(name, isTry); }
Ref<UiLoader> UiComponent::GetLoader(std::string_view name, bool isTry) const { return Get<UiLoader>(name, isTry); }
Ref<UiList> UiComponent::GetList(std::string_view name, bool isTry) const { return Get<UiList>(name, isTry); }
Ref<UiProgressBar> UiComponent::GetProgress(std::string_view name, bool isTry) const {
    return Get<UiProgressBar>(name, isTry);
}
Ref<UiSlider> UiComponent::GetSlider(std::string_view name, bool isTry) const { return Get<UiSlider>(name, isTry); }
Ref<UiComboBox> UiComponent::GetComboBox(std::string_view name, bool isTry) const {
    return Get<UiComboBox>(name, isTry);
}
Ref<UiGroup> UiComponent::GetGroup(std::string_view name, bool isTry) const { return Get<UiGroup>(name, isTry); }

// Controllers and transitions.

Ref<UiController> UiComponent::GetController(std::string_view name) const {
    for (const auto& controller : _controllers)
        if (controller->Name() == name) return controller.get();
    return nullptr;
}

void UiComponent::SetPage(std::string_view controller, int page) {
    // An unknown controller name is passed over silently.
    if (const Ref<UiController> found = GetController(controller)) found->SetSelectedIndex(page);
}

Ref<UiTransition> UiComponent::GetTransition(std::string_view name) const {
    for (const auto& transition : _transitions)
        if (transition->Name() == name) return transition.get();
    return nullptr;
}

Ref<UiTransition> UiComponent::GetTransitionAt(int index) const {
    return index >= 0 && index < NumTransitions() ? _transitions[index].get() : nullptr;
}

int UiComponent::NumTransitions() const { return static_cast<int>(_transitions.size()); }

void UiComponent::AddController(std::unique_ptr<UiController> controller) {
    // The back reference is set before the controller is stored; this component owns the
    // controller from here on.
    controller->_owner = this;
    _controllers.push_back(std::move(controller));
}

void UiComponent::AddTransition(std::unique_ptr<UiTransition> transition) {
    transition->_owner = this;
    _transitions.push_back(std::move(transition));
}

// Places.

UiObject* UiComponent::LayoutPart(int index) const {
    // A negative index means the component itself, matching the part number -1 in blueprints.
    // Other indices are not checked against Parts, so they must come from the same blueprint as
    // the placement.
    if (index < 0) return const_cast<UiComponent*>(this);
    return _placement ? _placement->Parts[index].Get() : nullptr;
}

Vec2 UiComponent::NaturalSize(float width) const { return _placement ? _placement->Natural(width) : _natural; }

void UiComponent::OnSizeChanged() {
    if (_placement) _placement->Arrange();
}

void UiComponent::OnChildChanged(UiObject& child) {
    // Until the first arrangement there is nothing to correct, and NoteChange filters out changes
    // that do not concern the placement.
    if (!_placement || !_placement->IsArranged() || !_placement->NoteChange(child)) return;
    const Vec2 before = _placement->Need();
    _placement->Arrange();
    const Vec2 need = _placement->Need();
    if (need == before) return;
    // When the parent's placement holds this component, the parent decides its size. So the news
    // is passed up and the size is left alone here.
    if (_parent && _parent->_placement && _parent->_placement->Holds(*this)) return NotifyParent();
    // It grows with what is in it, unless code has given it another size.
    const bool followsWidth = _placement->HasOwnWidth() && Width() == before.x;
    const bool followsHeight = _placement->HasOwnHeight() && Height() == before.y;
    // Each side is judged by itself. If the need was 100 by 40 and code has set the height to 60,
    // a new need of 120 by 50 gives 120 by 60: the width still matched the old need and follows,
    // the height did not and stays.
    SetSize({followsWidth ? need.x : Width(), followsHeight ? need.y : Height()});
}

// A second call keeps the existing UiScroll and changes its directions, so references handed out
// earlier stay valid. Clipping is switched on as well.
UiScroll& UiComponent::MakeScrolling(bool horizontal, bool vertical) {
    if (!_scroll) _scroll = std::make_unique<UiScroll>(*this, horizontal, vertical);
    _scroll->IsHorizontal = horizontal;
    _scroll->IsVertical = vertical;
    IsClipping = true;
    return *_scroll;
}

void UiComponent::OnDispose() {
    // Comes before the children are disposed, so that no transition is left running on parts that
    // are gone.
    for (const auto& transition : _transitions) transition->Stop(false, false);
    DisposeChildren();
}

// Touching and drawing.

const std::vector<UiObject*>& UiComponent::DrawOrder() const {
    if (!_isDrawOrderKnown) {
        _drawOrder = _children;
        // Stable, so children with equal sorting order keep their order in the list. Code that
        // changes `_sortingOrder` must clear the flag too, or the old order stays in use.
        std::stable_sort(_drawOrder.begin(), _drawOrder.end(), [](const UiObject* left, const UiObject* right) {
            return left->_sortingOrder < right->_sortingOrder;
        });
        _isDrawOrderKnown = true;
    }
    return _drawOrder;
}

UiObject* UiComponent::HitChildren(Vec2 point) {
    const std::vector<UiObject*>& order = DrawOrder();
    // Backwards through the draw order, so what is drawn on top is hit first.
    for (auto child = order.rbegin(); child != order.rend(); ++child) {
        UiObject& one = **child;
        // A scale of 0 must be ruled out before the inverse below, which does not exist for it.
        if (!one._isTouchable || one._scale.x == 0 || one._scale.y == 0 || !one.IsShown()) continue;
        // The point is brought into the child's own coordinates. A hit on a decoration counts as a
        // hit on this component, so decorations never come out as targets.
        if (UiObject* hit = one.HitTest(one.LocalPlace().Inverse().Apply(point)))
            return hit->_isDecoration ? this : hit;
    }
    return nullptr;
}

// A component with a scroll clips just while it can scroll; one without follows IsClipping alone.
bool UiComponent::Clips() const { return IsClipping && (!_scroll || _scroll->CanScroll()); }

UiObject* UiComponent::HitTest(Vec2 point) {
    const bool isInside = Rect{0, 0, _size.x, _size.y}.Contains(point);
    // Children may stick out of the area and can still be hit there, unless the component clips.
    if (!isInside && Clips()) return nullptr;
    if (UiObject* hit = HitChildren(point)) return hit;
    // If no child is hit, the component answers for itself only when it is opaque, can scroll or
    // has a touch listener. Otherwise null lets the search go on to what lies behind.
    return isInside && (IsOpaque || (_scroll && _scroll->CanScroll()) || HasTouchListener()) ? this : nullptr;
}

void UiComponent::DrawChildren(Canvas& canvas, const Transform2& place, const Paint& paint) {
    for (UiObject* child : DrawOrder()) {
        if (_scroll) {
            // Things far outside the view need no drawing.
            const Vec2 at = child->TopLeft() - _scroll->Position();
            // The margin is the child's own size but at least 100. In a view 300 wide, a child 40
            // wide is skipped once its left edge is beyond 400 or its right edge is before -100.
            const Vec2 reach = glm::max(child->_size, Vec2(100));
            if (at.x > _size.x + reach.x || at.y > _size.y + reach.y || at.x + child->_size.x < -reach.x ||
                at.y + child->_size.y < -reach.y)
                continue;
        }
        child->DrawWithPlace(canvas, place, paint);
    }
}

/// What round corners leave of an area.
static void FillCorners(Canvas& canvas, const Transform2& place, const Rect& area, float corner, Color color) {
    // Limited to half the shorter side, so that neighbouring corners cannot overlap.
    const float radius = std::min(corner, std::min(area.Width, area.Height) / 2);
    if (radius <= 0) return;
    constexpr int Steps = 12;
    for (const Vec2 side : {Vec2(-1, -1), Vec2(1, -1), Vec2(1, 1), Vec2(-1, 1)}) {
        // `tip` is the sharp corner of the area that `side` points to: (-1, -1) is the top left
        // one.
        const Vec2 tip = area.Centre() + side * Vec2(area.Width, area.Height) * 0.5f;
        // Points on the quarter circle that cuts off the corner. For the top left with radius 10,
        // step 0 lies at (10, 0) from the tip and step 12 at (0, 10). The slivers between the tip
        // and this arc are what gets filled.
        const auto onArc = [&](int step) {
            const float angle = static_cast<float>(step) / Steps * std::numbers::pi_v<float> / 2;
            return place.Apply(tip - side * radius * (Vec2(1) - Vec2(std::sin(angle), std::cos(angle))));
        };
        // Quads, whose edges are sharp: they must fit to what lies around.
        for (int step = 0; step < Steps; ++step)
            canvas.Draw(*Pictures::White(), {place.Apply(tip), onArc(step), onArc(step + 1), onArc(step + 1)}, {.Tint = color});
    }
}

void UiComponent::Draw(Canvas& canvas, const Transform2& place, const Paint& paint) {
    const bool clips = Clips();
    if (clips) {
        const Vec2 from = place.Apply({0, 0}), to = place.Apply(_size);
        // A mirrored place swaps the two corners, so they are sorted before a width and height are
        // taken.
        const Vec2 least = glm::min(from, to), most = glm::max(from, to);
        const Sides soft = _scroll ? _scroll->SoftEdges() : Sides{};
        // Canvas units per local unit: a component 200 wide that is drawn 400 wide gives 2, so a
        // soft edge of 10 becomes 20. The lower limit of 1 avoids dividing by a size of 0.
        const Vec2 unit = (most - least) / glm::max(_size, Vec2(1));
        canvas.PushClip({least.x, least.y, most.x - least.x, most.y - least.y},
                        {soft.Left * unit.x, soft.Top * unit.y, soft.Right * unit.x, soft.Bottom * unit.y});
    }
    DrawChildren(canvas, place, paint);
    // The clip ends before the darkness is drawn, and before the early return, so that each push
    // has its pop.
    if (clips) canvas.PopClip();
    if (_holes.empty()) return;

    // The area without its holes, as bands of rectangles.
    const Color dark{0, 0, 0, _darkness * paint.Tint.A};
    // Static to reuse the memory from frame to frame. Nested components also draw through here,
    // but they have finished by now, as DrawChildren is over. Drawing on two threads at once would
    // break this.
    static std::vector<float> edges;
    // Top and bottom of every hole become borders between bands: with height 100 and a hole from
    // 20 to 50, the bands are 0 to 20, 20 to 50 and 50 to 100. Clamping keeps holes that stick out
    // from adding bands outside the area.
    edges.assign({0, _size.y});
    for (const Rect& hole : _holes)
        for (const float edge : {hole.Y, hole.Bottom()}) edges.push_back(std::clamp(edge, 0.f, _size.y));
    std::sort(edges.begin(), edges.end());
    static std::vector<const Rect*> row;
    for (std::size_t i = 1; i < edges.size(); ++i) {
        const float top = edges[i - 1], height = edges[i] - top;
        // Holes that share an edge, or touch the border, leave duplicate edges and thus empty
        // bands.
        if (height <= 0) continue;
        row.clear();
        // Since all hole edges are band borders, a hole that overlaps a band spans its full
        // height, and the band can be cut by x alone.
        for (const Rect& hole : _holes)
            if (hole.Y < edges[i] && hole.Bottom() > top) row.push_back(&hole);
        std::sort(row.begin(), row.end(), [](const Rect* left, const Rect* right) { return left->X < right->X; });
        // `x` is how far the band is dealt with. At width 100 with holes from 10 to 40 and 30 to
        // 60, 0 to 10 is filled, the overlap fills nothing, and 60 to 100 is filled at the end.
        // This needs the holes sorted from the left.
        float x = 0;
        const auto fill = [&](float until) {
            if (until > x) canvas.Fill(place * Transform2::At({x, top}), {until - x, height}, dark);
        };
        for (const Rect* hole : row) {
            fill(std::min(hole->X, _size.x));
            x = std::max(x, hole->Right());
        }
        fill(_size.x);
    }
    for (const Rect& hole : _holes) FillCorners(canvas, place, hole, _holeCorner, dark);
}

// The holes are in this component's own coordinates. An empty list ends the dimming altogether,
// because Draw then returns before it darkens anything.
void UiComponent::DimWithHoles(std::vector<Rect> holes, float darkness, float corner) {
    _holes = std::move(holes);
    _darkness = darkness;
    _holeCorner = corner;
}

} // namespace Engine
