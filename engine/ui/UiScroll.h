#pragma once
// The scrolling of a component's content: dragging with a soft edge, throwing, and moving by code.

#include "engine/base/Math.h"
#include "engine/base/Signal.h"

namespace Engine {

class UiComponent;

class UiScroll {
public:
    UiScroll(UiComponent& owner, bool horizontal, bool vertical);

    Vec2 ViewSize() const;
    void SetContentSize(Vec2 size);
    /// How far the content has moved; always within range when set.
    Vec2 Position() const { return _position; }
    float PosX() const { return _position.x; }
    float PosY() const { return _position.y; }
    void SetPosition(Vec2 position, bool isAnimated = false);
    /// In fractions of the range.
    Vec2 Percent() const;
    void SetPercent(Vec2 percent);
    void ScrollBy(Vec2 distance, bool isAnimated = true);
    void ScrollToView(Rect area, bool isAnimated = false);
    bool IsAtEnd() const;
    /// The content is larger than the view.
    bool CanScroll() const { return IsLooping || Range() != Vec2(0); }

    bool TouchEffect = true; ///< the player can drag it
    bool SnapsToPages = false;
    Vec2 PageStep{0};       ///< the distance of two pages; 0: the view's size
    bool IsLooping = false; ///< the content has no end: the position starts again after its length
    float AnimationSeconds = 0.3f;
    float SettleSeconds = 0.3f; ///< at least, when the player has let go
    bool IsHorizontal, IsVertical;
    /// How far the player can pull it past its edge, in fractions of the view.
    Vec2 PullLimit{0.5f};
    /// How wide the content fades out at each edge: where there is more to see.
    Sides SoftEdges() const;

    Signal<> OnScroll;
    Signal<> OnScrollEnd;

private:
    friend class UiRoot;
    friend class UiComponent;
    void BeginDrag(Vec2 point);
    void Drag(Vec2 point);
    void EndDrag();
    void Wheel(float steps); ///< a page at a time when it snaps to pages
    void Frame(float delta);
    static void RunAll(float delta);
    Vec2 Range() const;
    Vec2 PageLength() const;
    Vec2 Within(Vec2 position) const;
    void MoveTo(Vec2 position);
    void Glide(Vec2 to, float seconds);
    void Wake();

    UiComponent& _owner;
    Vec2 _position{0}, _contentSize{0};
    Vec2 _dragStart{0}, _positionAtStart{0}, _lastFrame{0}, _velocity{0};
    Vec2 _from{0}, _to{0};
    float _time = 0, _seconds = 0;
    bool _isDragging = false, _isGliding = false, _isListed = false;
};

} // namespace Engine
