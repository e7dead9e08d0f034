/*
 * Keeps the state that shown objects have in common, turns it into transforms and paints, and
 * takes objects out of the tree when they end. Setters of size and visibility return early when
 * nothing changes and otherwise tell the parent through OnChildChanged. LocalPlace is the base of
 * drawing and of the point conversions, so both agree on shift, scroll, scale and rotation.
 * Clicks, drags and the final release are handed to UiRoot. Every object also stands in one linked
 * list, which ForAll walks.
 */
#include "engine/ui/UiObject.h"

#include "engine/ui/UiParts.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiTween.h"

#include <algorithm>
#include <glm/common.hpp>

namespace Engine {

namespace {
UiObject* firstObject = nullptr;

// A turned rectangle needs all four corners: 100 by 50 turned by 90 degrees gives bounds 50 wide
// and 100 high.
Rect BoundsOf(const Transform2& place, const Rect& area) {
    const Vec2 corners[] = {place.Apply({area.X, area.Y}), place.Apply({area.Right(), area.Y}),
                            place.Apply({area.Right(), area.Bottom()}), place.Apply({area.X, area.Bottom()})};
    Vec2 least = corners[0], most = corners[0];
    for (const Vec2 corner : corners) least = glm::min(least, corner), most = glm::max(most, corner);
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}

/// From the object's own space to that of its uppermost parent, which is pixels on the root.
Transform2 PlaceOnScreen(const UiObject& object) {
    Transform2 place = object.LocalPlace();
    for (UiObject* parent = object.Parent().Get(); parent; parent = parent->Parent().Get())
        place = parent->LocalPlace() * place;
    return place;
}
} // namespace

UiObject::UiObject() : _next(firstObject) {
    if (_next) _next->_previous = this;
    firstObject = this;
}

UiObject::~UiObject() {
    (_previous ? _previous->_next : firstObject) = _next;
    if (_next) _next->_previous = _previous;
}

void UiObject::ForAll(const std::function<void(UiObject&)>& action) {
    // The next object is read first, so the action may destroy the one it gets, but not the
    // following one. Objects made meanwhile enter at the front and are not visited.
    for (UiObject* object = firstObject; object;) {
        UiObject* next = object->_next;
        action(*object);
        object = next;
    }
}

// Place and look.

void UiObject::SetSize(Vec2 size) {
    if (size == _size) return;
    _size = size;
    // The object adapts itself first, so that the parent finds it finished when it reacts.
    OnSizeChanged();
    NotifyParent();
}

void UiObject::SetScale(Vec2 scale) { _scale = scale; }
void UiObject::SetRotation(float degrees) { _rotation = degrees; }

void UiObject::SetPivot(Vec2 pivot, bool isAnchor) {
    _pivot = pivot;
    _isPivotAnchor = isAnchor;
}

void UiObject::Centre() {
    if (_parent) SetTopLeft((_parent->Size() - _size) * 0.5f);
}

void UiObject::SetVisible(bool isVisible) {
    if (_isVisible == isVisible) return;
    _isVisible = isVisible;
    NotifyParent();
}

void UiObject::SetColorFilter(float brightness, float contrast, float saturation) {
    _brightness = brightness;
    _contrast = std::clamp(contrast, -1.f, 0.f);
    _saturation = std::clamp(saturation, -1.f, 0.f);
}

void UiObject::SetEnabled(bool isEnabled) {
    SetGrayed(!isEnabled);
    SetTouchable(isEnabled);
}

void UiObject::SetSortingOrder(int order) {
    if (_sortingOrder == order) return;
    _sortingOrder = order;
    if (_parent) _parent->_isDrawOrderKnown = false;
}

bool UiObject::IsShown() const { return _isVisible && (!_group || _group->IsShown()); }

bool UiObject::IsOnScreen() const {
    const UiObject* object = this;
    for (; object->_parent; object = object->_parent)
        if (!object->IsShown()) return false;
    return object->IsShown() && dynamic_cast<const UiRoot*>(object) != nullptr;
}

void UiObject::NotifyParent() {
    if (_parent) _parent->OnChildChanged(*this);
}

// Tree and life.

Ref<UiComponent> UiObject::Parent() const { return _parent; }
Ref<UiGroup> UiObject::Group() const { return _group; }

void UiObject::RemoveFromParent() {
    if (!_parent) return;
    // The link is cut before the parent hears of it, so OnChildrenChanged no longer finds this
    // object among the children. A parent that is already disposed is not told.
    UiComponent* parent = std::exchange(_parent, nullptr);
    std::erase(parent->_children, this);
    if (_isDecoration) --parent->_decorationCount;
    parent->_isDrawOrderKnown = false;
    if (!parent->_isDisposed) parent->OnChildrenChanged();
}

void UiObject::Dispose() {
    if (_isDisposed) return;
    // Set first, so that a Dispose called again from the steps below returns at once. The object
    // has left its parent by the time OnDispose runs, and Bury comes last because the steps before
    // it still use the object.
    _isDisposed = true;
    UiRoot::Forget(*this);
    RemoveFromParent();
    OnDispose();
    UiTween::KillAll(this);
    for (Signal<UiTouch&>* signal : {&OnClick, &OnTouchBegin, &OnTouchMove, &OnTouchEnd, &OnRollOver, &OnRollOut,
                                     &OnLongPress, &OnDragStart, &OnDragMove, &OnDragEnd})
        signal->Clear();
    EndRefs();
    UiRoot::Bury(this);
}

// Touches.

bool UiObject::HasTouchListener() const {
    return IsDraggable || !OnClick.IsEmpty() || !OnTouchBegin.IsEmpty() || !OnTouchMove.IsEmpty() ||
           !OnTouchEnd.IsEmpty() || !OnLongPress.IsEmpty() || !OnRollOver.IsEmpty() || !OnRollOut.IsEmpty();
}

UiObject* UiObject::HitTest(Vec2 point) {
    return HasTouchListener() && Rect{0, 0, _size.x, _size.y}.Contains(point) ? this : nullptr;
}

void UiObject::Click() { UiRoot::ClickFrom(*this, LocalToGlobal(_size * 0.5f)); }
void UiObject::StartDrag() { UiRoot::BeginDrag(*this); }
void UiObject::StopDrag() { UiRoot::CancelDrag(*this); }

// Spaces.

Transform2 UiObject::LocalPlace() const {
    const Vec2 pivot = _pivot * _size;
    Vec2 topLeft = TopLeft() + _shift;
    // Groups are not parents in the tree, so their shifts are added here, from the inner group to
    // the outer one.
    for (const UiGroup* group = _group.Get(); group; group = group->_group.Get()) topLeft += group->_shift;
    if (_parent && _parent->_scroll) topLeft -= _parent->_scroll->Position();
    if (_rotation == 0 && _scale == Vec2(1)) return Transform2::At(topLeft);
    Transform2 place = _rotation == 0 ? Transform2{} : Transform2::Turned(_rotation);
    place.X *= _scale.x;
    place.Y *= _scale.y;
    // Chosen so that the pivot lands on topLeft + pivot whatever the turn and scale. With size 100
    // x 40, a middle pivot, top left (10, 10) and scale 2, Move is (-40, -10) and the middle stays
    // at (60, 30).
    place.Move = topLeft + pivot - (place.X * pivot.x + place.Y * pivot.y);
    return place;
}

Vec2 UiObject::LocalToGlobal(Vec2 point) const { return PlaceOnScreen(*this).Apply(point); }
Vec2 UiObject::GlobalToLocal(Vec2 point) const { return PlaceOnScreen(*this).Inverse().Apply(point); }
Vec2 UiObject::LocalToRoot(Vec2 point) const { return LocalToGlobal(point) / UiRoot::CurrentScale(); }
Vec2 UiObject::RootToLocal(Vec2 point) const { return GlobalToLocal(point * UiRoot::CurrentScale()); }
Vec2 UiObject::TransformPoint(Vec2 point, Ref<UiObject> to) const { return to->GlobalToLocal(LocalToGlobal(point)); }

Rect UiObject::TransformRect(Rect area, Ref<UiObject> to) const {
    // Both transforms are joined before the bounds are taken; going by way of a screen rectangle
    // would widen the area of turned objects. `to` must hold an object.
    return BoundsOf(PlaceOnScreen(*to).Inverse() * PlaceOnScreen(*this), area);
}

void UiObject::DrawWithPlace(Canvas& canvas, const Transform2& parentPlace, const Paint& parentPaint) {
    if (_alpha <= 0 || !IsShown()) return;
    Transform2 place = parentPlace * LocalPlace();
    if (_pressScale != 1) {
        const Vec2 middle = _size * 0.5f;
        // Shrinks around the middle whatever the pivot is: at 0.9 a width of 100 is drawn from 5
        // to 95.
        place = place * Transform2{{_pressScale, 0}, {0, _pressScale}, middle * (1 - _pressScale)};
    }
    Paint paint = parentPaint;
    paint.Tint.A *= _alpha;
    for (const UiGroup* group = _group.Get(); group; group = group->_group.Get()) paint.Tint.A *= group->_alpha;
    paint.Grey = _isGrayed ? 1 : std::max(paint.Grey, -_saturation);
    // White or black is laid over the colours, and an even grey over both.
    const float shade = std::min(std::abs(_brightness), 1.f), kept = 1 + _contrast;
    // Both layers are folded into one flash colour. Brightness 0.5 with contrast -0.5 gives
    // covered 0.75 and tone 0.5 / 0.75, about 0.67, so black ends at 0.5, just as it would in two
    // steps. With nothing covered the division is skipped.
    const float covered = 1 - (1 - shade) * kept;
    if (covered > 0) {
        const float tone = ((_brightness > 0 ? shade * kept : 0) - 0.5f * _contrast) / covered;
        paint.Flash = {tone, tone, tone, covered};
    }
    Draw(canvas, place, paint);
}

} // namespace Engine
