/*
 * Holds the scroll position of one component and moves it by finger, wheel or animation. Changes
 * of position go through MoveTo, which tells the owner and then OnScroll. While a finger drags,
 * Frame measures the speed, from which EndDrag works out a glide. Wake enters the component in a
 * shared list; RunAll runs the frames of those in it and drops the ones that have come to rest.
 */
#include "engine/ui/UiScroll.h"

#include "engine/ui/UiComponent.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <vector>

namespace Engine {

namespace {
/// Components whose content moves by itself or under the finger.
std::vector<Ref<UiComponent>>& Moving() {
    static std::vector<Ref<UiComponent>> moving;
    return moving;
}
} // namespace

UiScroll::UiScroll(UiComponent& owner, bool horizontal, bool vertical)
    : IsHorizontal(horizontal), IsVertical(vertical), _owner(owner) {}

Vec2 UiScroll::ViewSize() const { return _owner.Size(); }
Vec2 UiScroll::Range() const { return glm::max(_contentSize - ViewSize(), Vec2(0)); }

Vec2 UiScroll::PageLength() const {
    // At least 1 each way, because EndDrag and Wheel divide by it. A step of (300, 0) gives (300,
    // 1).
    return glm::max(PageStep.x > 0 || PageStep.y > 0 ? PageStep : ViewSize(), Vec2(1));
}

Vec2 UiScroll::Within(Vec2 position) const { return IsLooping ? position : glm::clamp(position, Vec2(0), Range()); }

void UiScroll::SetContentSize(Vec2 size) {
    _contentSize = size;
    // A drag keeps its position when the content changes, a glide only has its goal corrected, and
    // a resting one moves back into range at once.
    if (!_isDragging && !_isGliding)
        MoveTo(Within(_position));
    else if (_isGliding)
        _to = Within(_to);
}

void UiScroll::MoveTo(Vec2 position) {
    if (!IsHorizontal) position.x = 0;
    if (!IsVertical) position.y = 0;
    if (IsLooping) {
        // One round further is the same place: everything that is under way moves along.
        Vec2 round(0);
        if (IsHorizontal && _contentSize.x > 0) round.x = std::floor(position.x / _contentSize.x) * _contentSize.x;
        if (IsVertical && _contentSize.y > 0) round.y = std::floor(position.y / _contentSize.y) * _contentSize.y;
        // With content 1000 wide, 1050 becomes 50 and -20 becomes 980. Without the same shift for
        // the others, a drag or glide would jump and the measured speed would leap by a whole
        // round.
        for (Vec2* value : {&position, &_positionAtStart, &_lastFrame, &_from, &_to}) *value -= round;
    }
    if (position == _position) return;
    _position = position;
    _owner.OnScrolled();
    OnScroll.Emit();
}

void UiScroll::Glide(Vec2 to, float seconds) {
    _from = _position;
    _to = to;
    _time = 0;
    _seconds = seconds;
    _isGliding = true;
    Wake();
}

void UiScroll::Wake() {
    if (!std::exchange(_isListed, true)) Moving().emplace_back(&_owner);
}

void UiScroll::SetPosition(Vec2 position, bool isAnimated) {
    position = Within(position);
    if (isAnimated && AnimationSeconds > 0) return Glide(position, AnimationSeconds);
    // Setting the position at once ends a running glide without OnScrollEnd.
    _isGliding = false;
    MoveTo(position);
}

Vec2 UiScroll::Percent() const {
    const Vec2 range = Range();
    return {range.x > 0 ? _position.x / range.x : 0, range.y > 0 ? _position.y / range.y : 0};
}

void UiScroll::SetPercent(Vec2 percent) { SetPosition(percent * Range()); }
void UiScroll::ScrollBy(Vec2 distance, bool isAnimated) {
    // Counts on from the goal of a running glide, so quick steps add up: a second 160 on the way
    // to 160 leads to 320.
    SetPosition((_isGliding ? _to : _position) + distance, isAnimated);
}

void UiScroll::ScrollToView(Rect area, bool isAnimated) {
    const Vec2 view = ViewSize();
    // Moves no further than needed. With position 100 and room 200, an area from 350 to 400 gives
    // 200; one longer than the room shows its start.
    const auto along = [](float position, float start, float length, float room) {
        if (start < position || length > room) return start;
        return start + length > position + room ? start + length - room : position;
    };
    SetPosition({along(_position.x, area.X, area.Width, view.x), along(_position.y, area.Y, area.Height, view.y)},
                isAnimated);
}

bool UiScroll::IsAtEnd() const {
    const Vec2 range = Range();
    return (!IsHorizontal || _position.x >= range.x - 1) && (!IsVertical || _position.y >= range.y - 1);
}

Sides UiScroll::SoftEdges() const {
    if (SnapsToPages) return {}; // its pages end at the edges
    constexpr Vec2 widest{24};
    // The edge grows with what is hidden behind it: 10 units scrolled give 10, and from 24 on it
    // stays at 24.
    const Vec2 before = IsLooping ? widest : glm::clamp(_position, Vec2(0), widest);
    const Vec2 after = IsLooping ? widest : glm::clamp(Range() - _position, Vec2(0), widest);
    const Vec2 ways{IsHorizontal ? 1 : 0, IsVertical ? 1 : 0};
    return {before.x * ways.x, before.y * ways.y, after.x * ways.x, after.y * ways.y};
}

// Under the finger. Points are in the component's own units.

void UiScroll::BeginDrag(Vec2 point) {
    _dragStart = point;
    _positionAtStart = _lastFrame = _position;
    _velocity = Vec2(0);
    _isDragging = true;
    _isGliding = false;
    Wake();
}

void UiScroll::Drag(Vec2 point) {
    if (!_isDragging) return;
    Vec2 position = _positionAtStart + _dragStart - point;
    if (!IsLooping) {
        // Past the edge it gives way less and less.
        const Vec2 range = Range(), limit = glm::max(PullLimit * ViewSize(), Vec2(0.001f));
        const Vec2 within = glm::clamp(position, Vec2(0), range), past = position - within;
        // With a limit of 100, a pull of 100 shows as 50, and no pull reaches 100. The smallest
        // limit above keeps this from dividing by zero.
        position = within + past / (Vec2(1) + glm::abs(past) / limit);
    }
    MoveTo(position);
}

void UiScroll::EndDrag() {
    if (!std::exchange(_isDragging, false)) return;
    const Vec2 within = Within(_position);
    if (SnapsToPages) {
        const Vec2 step = PageLength();
        // Looks a quarter second ahead but goes one page at most. With pages of 750, from page 1,
        // position 900 and speed 1200 give 1200 / 750 = 1.6, so page 2.
        const Vec2 start = glm::round(_positionAtStart / step);
        const Vec2 page =
            glm::clamp(glm::round((_position + _velocity * 0.25f) / step), start - Vec2(1), start + Vec2(1));
        return Glide(Within(page * step), SettleSeconds);
    }
    if (within != _position) return Glide(within, SettleSeconds);
    const float speed = glm::length(_velocity);
    if (speed < 60) return OnScrollEnd.Emit();
    // A thrown list slows down evenly and stops at its edge at the latest.
    constexpr float full = 0.9f;
    // CubicOut starts at three times its average speed, so a third of the way keeps the finger's
    // speed: 1000 a second glides 300 in 0.9 seconds. An edge that shortens the way shortens the
    // time too.
    const Vec2 to = Within(_position + _velocity * (full / 3));
    const float distance = glm::length(to - _position);
    if (distance < 1) return OnScrollEnd.Emit();
    Glide(to, std::clamp(3 * distance / speed, std::min(SettleSeconds, full), full));
}

void UiScroll::Wheel(float steps) {
    constexpr float step = 160;
    const Vec2 way = IsVertical ? Vec2(0, -1) : Vec2(-1, 0);
    if (!SnapsToPages) return ScrollBy(way * steps * step);
    // Steps during a glide are dropped, so one turn of the wheel does not rush through several
    // pages.
    if (_isGliding) return;
    const Vec2 page = glm::round(_position / PageLength()) + way * glm::sign(steps);
    SetPosition(page * PageLength(), true);
}

void UiScroll::Frame(float delta) {
    if (_isDragging) {
        // Smoothed over frames, so that one uneven frame does not decide the throw: from rest, 10
        // units in 0.02 seconds count as 200, not 500.
        if (delta > 0) _velocity = _velocity * 0.6f + (_position - _lastFrame) / delta * 0.4f;
        _lastFrame = _position;
        return;
    }
    if (!_isGliding) return;
    _time += delta;
    if (_time < _seconds) return MoveTo(_from + (_to - _from) * ApplyEase(Ease::CubicOut, _time / _seconds));
    // Cleared before the last calls, so that a listener of OnScrollEnd can start a new glide.
    _isGliding = false;
    MoveTo(_to);
    OnScrollEnd.Emit();
}

void UiScroll::RunAll(float delta) {
    std::vector<Ref<UiComponent>>& moving = Moving();
    // The count is fixed beforehand, so components that wake during the run wait for the next
    // frame.
    for (std::size_t i = 0, count = moving.size(); i < count && i < moving.size(); ++i) {
        const Ref<UiComponent> component = moving[i]; // the list may grow
        if (component) component->Scroll()->Frame(delta);
    }
    std::erase_if(moving, [](const Ref<UiComponent>& component) {
        if (!component) return true;
        UiScroll& scroll = *component->Scroll();
        if (scroll._isDragging || scroll._isGliding) return false;
        // Lets the next Wake enter it again.
        scroll._isListed = false;
        return true;
    });
}

} // namespace Engine
