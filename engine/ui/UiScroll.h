#pragma once
// The scrolling of a component's content: dragging with a soft edge, throwing, and moving by code.

#include "engine/base/Signal.h"
#include "engine/base/Math.h"

namespace Engine {

class UiComponent;

class UiScroll {
public:
    UiScroll(UiComponent& owner, bool horizontal, bool vertical);

    Vec2 ViewSize() const;
    Vec2 ContentSize() const { return _contentSize; }
    void SetContentSize(Vec2 size);
    /// How far the content has moved; always within range when set.
    Vec2 Position() const { return _position; }
    float PosX() const { return _position.x; }
    float PosY() const { return _position.y; }
    void SetPosition(Vec2 position, bool isAnimated = false);
    /// In fractions of the range.
    Vec2 Percent() const;
    void SetPercent(Vec2 percent, bool isAnimated = false);
    void ScrollBy(Vec2 distance, bool isAnimated = true);
    void ScrollToView(Rect area, bool isAnimated = false, bool setFirst = false);
    bool IsAtEnd() const;

    bool TouchEffect = true;  ///< the player can drag it
    bool SnapsToPages = false;
    float AnimationSeconds = 0.3f;
    bool IsHorizontal, IsVertical;
    /// How far it was pulled past its edge, in fractions of the view.
    Vec2 PullRatio() const;

    Signal<> OnScroll;
    Signal<> OnScrollEnd;

private:
    friend class UiRoot;
    friend class UiComponent;
    void BeginDrag(Vec2 point);
    void Drag(Vec2 point);
    void EndDrag();
    void Frame(float delta);
    Vec2 Range() const;
    UiComponent& _owner;
    Vec2 _position{0}, _contentSize{0}, _velocity{0}, _dragStart{0}, _positionAtStart{0};
    Vec2 _from{0}, _to{0};
    float _moved = 0;
    bool _isDragging = false, _isMoving = false;
};

} // namespace Engine
