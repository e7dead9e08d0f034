#pragma once
// Everything that a window shows. Places are in design units (the root is 750 wide), origin top left, y down.
//
// An object lives until Dispose; a component disposes its children with it. RemoveFromParent only takes it out: whoever
// does that adds it again somewhere or disposes it. Hold objects as Ref<...>. Disposing is safe at any moment, also
// from the object's own handlers: memory is freed at the end of the frame.

#include "engine/base/Signal.h"
#include "engine/base/Transform2.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Input.h"

#include <any>
#include <functional>
#include <optional>
#include <string>

namespace Engine {

class UiComponent;
class UiGroup;
class UiObject;
class UiRoot;

/// A touch or click on its way from the touched object up through its parents.
struct UiTouch {
    Vec2 Position{0};     ///< screen pixels
    Ref<UiObject> Sender; ///< the object whose handler runs
    Ref<UiObject> Target; ///< the deepest object under the finger
    Ref<UiObject> Item;   ///< for a list's click: the clicked item
    bool IsStopped = false;

    /// Ends the climb: parents hear nothing. A drag still scrolls them.
    void StopPropagation() { IsStopped = true; }
    /// The sender keeps getting the moves and the end of this touch, also outside its area. Stopped as well, the touch
    /// scrolls nothing.
    void Capture();
};

class UiObject : public RefTarget {
public:
    UiObject();
    ~UiObject() override;
    UiObject(const UiObject&) = delete;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    /// "ui://Package/Name" of what it was built from; empty when built by code.
    const std::string& ResourceUrl() const { return _resourceUrl; }

    float X() const { return _position.x; }
    float Y() const { return _position.y; }
    Vec2 Position() const { return _position; }
    virtual void SetPosition(Vec2 position) { _position = position; }
    void SetX(float x) { SetPosition({x, _position.y}); }
    void SetY(float y) { SetPosition({_position.x, y}); }
    float Width() const { return _size.x; }
    float Height() const { return _size.y; }
    Vec2 Size() const { return _size; }
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, _size.y}); }
    void SetHeight(float height) { SetSize({_size.x, height}); }
    Vec2 Scale() const { return _scale; }
    void SetScale(Vec2 scale); ///< negative mirrors
    float Rotation() const { return _rotation; }
    void SetRotation(float degrees);
    /// In fractions of the size; the middle unless set. Scale and rotation turn around it. As an anchor, the position
    /// means this point; otherwise changing the pivot does not move the object.
    void SetPivot(Vec2 pivot, bool isAnchor = false);
    Vec2 Pivot() const { return _pivot; }
    bool IsPivotAnchor() const { return _isPivotAnchor; }
    void Centre(); ///< into the middle of its parent
    /// A distance on top of its position that touches and drawing follow: transitions move with it, so that an object
    /// is back at its place when it is 0.
    Vec2 Shift() const { return _shift; }
    void SetShift(Vec2 shift) { _shift = shift; }

    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }
    bool IsVisible() const { return _isVisible; }
    void SetVisible(bool isVisible);
    /// False also hides its children from touches.
    bool IsTouchable() const { return _isTouchable; }
    void SetTouchable(bool isTouchable) { _isTouchable = isTouchable; }
    /// Only a look: a greyed button still gets clicks.
    bool IsGrayed() const { return _isGrayed; }
    virtual void SetGrayed(bool isGrayed) { _isGrayed = isGrayed; }
    /// Greyed and untouchable together.
    void SetEnabled(bool isEnabled);
    bool IsEnabled() const { return !_isGrayed && _isTouchable; }
    /// Colour filter: 0 leaves the picture as it is, 1 is white, -1 is black.
    void SetBrightness(float brightness) { _brightness = brightness; }
    /// The whole filter. Contrast and saturation can only be taken away: -1 is an even grey, and without colour.
    void SetColorFilter(float brightness, float contrast, float saturation);
    /// Among children of one parent: higher is drawn later; equal orders keep the child order.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order);

    Ref<UiComponent> Parent() const;
    Ref<UiGroup> Group() const;
    void RemoveFromParent();
    void Dispose();
    /// On the root, visible with all its parents.
    bool IsOnScreen() const;

    /// Any value of the owner's; survives pooling. Layouts can preset it with a text.
    std::any Data;

    Signal<UiTouch&> OnClick;
    Signal<UiTouch&> OnTouchBegin, OnTouchMove, OnTouchEnd;
    /// While a finger is down: when it comes over the object or leaves it, also while it drags another one.
    Signal<UiTouch&> OnRollOver, OnRollOut;
    /// Once, when the finger has rested on it for half a second. The click then does not come.
    Signal<UiTouch&> OnLongPress;
    /// Runs the normal click path once, as if touched.
    void Click();

    /// What a bubble belongs to: a drag on the bubble scrolls what lies around that.
    Ref<UiObject> FloatsOver;

    bool IsDraggable = false;
    std::optional<Rect> DragBounds; ///< in root units
    Signal<UiTouch&> OnDragStart, OnDragMove, OnDragEnd;
    /// Goes on dragging this object with the touch that is down now.
    void StartDrag();
    void StopDrag();

    // Points of this object to other spaces and back. Global points are screen pixels.
    Vec2 LocalToGlobal(Vec2 point) const;
    Vec2 GlobalToLocal(Vec2 point) const;
    Vec2 LocalToRoot(Vec2 point) const;
    Vec2 RootToLocal(Vec2 point) const;
    Vec2 TransformPoint(Vec2 point, Ref<UiObject> to) const;
    Rect TransformRect(Rect area, Ref<UiObject> to) const;

    /// Its place within its parent.
    Transform2 LocalPlace() const;
    /// The object at `point` (own units) that takes a touch there; none when it lets touches through.
    virtual UiObject* HitTest(Vec2 point);
    /// `place` leads from own units to pixels; alpha and filter of the parents are already in `paint`.
    virtual void Draw(Canvas& /*canvas*/, const Transform2& /*place*/, const Paint& /*paint*/) {}
    /// With its own place, alpha and filter applied.
    void DrawWithPlace(Canvas& canvas, const Transform2& parentPlace, const Paint& parentPaint);

protected:
    friend class UiComponent;
    friend class UiGroup;
    friend class UiList;
    friend class UiLoader;
    friend class UiProgressBar;
    friend class UiRoot;
    friend class UiPackages;
    friend class UiBuilder;
    friend struct UiPlacement;
    virtual void OnSizeChanged() {}
    virtual void OnDispose() {}
    /// What a touch does to the object itself, before its handlers run.
    virtual void OnTouched(TouchPhase /*phase*/, UiTouch& /*touch*/) {}
    /// What a click does to the object itself, before its handlers run.
    virtual void OnClicked(UiTouch& /*touch*/) {}
    /// Its pictures may have been loaded or unloaded.
    virtual void OnPicturesChanged() {}
    /// The size that it needs when it may be `width` wide (0: any).
    virtual Vec2 NaturalSize(float /*width*/) const { return _natural; }
    /// Its size follows from what it shows.
    virtual bool SizesItself() const { return false; }
    /// Shows nothing: rows may leave out its place.
    virtual bool IsEmpty() const { return false; }
    /// Somebody listens for touches on it.
    bool HasTouchListener() const;
    /// Visible, and so is its group.
    bool IsShown() const;
    /// Tells the parent that its size, visibility or emptiness has changed.
    void NotifyParent();
    Vec2 TopLeft() const { return _isPivotAnchor ? _position - _pivot * _size : _position; }
    void SetTopLeft(Vec2 point) { _position = _isPivotAnchor ? point + _pivot * _size : point; }
    static void ForAll(const std::function<void(UiObject&)>& action);

    std::string _name, _resourceUrl;
    Vec2 _position{0}, _shift{0}, _size{0}, _natural{0}, _scale{1}, _pivot{0.5f};
    float _rotation = 0, _alpha = 1, _brightness = 0, _contrast = 0, _saturation = 0;
    int _sortingOrder = 0;
    bool _isPivotAnchor = false, _isVisible = true, _isTouchable = true, _isGrayed = false, _isDisposed = false;
    bool _isDecoration = false; ///< placed by a layout without a name: not counted among its parent's children
    float _pressScale = 1;      ///< of the drawing only, so that the touched area stays
    UiComponent* _parent = nullptr;
    Ref<UiGroup> _group;

private:
    UiObject *_previous = nullptr, *_next = nullptr; ///< all objects that exist
};

} // namespace Engine
