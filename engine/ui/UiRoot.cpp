/*
 * Turns the device's touches, keys and wheel steps into events on the tree of UI objects, and runs
 * the toolkit's frame. A touch goes through BeginTouch, MoveTouch and EndTouch, which share one
 * Touching record; how far and how long the finger goes decides whether it becomes a click, a
 * scroll, a drag or a long press. Handlers may dispose objects at any moment, so chains hold Refs
 * that are tested again before use, and buried objects keep their memory until EndFrame or Stop.
 * The static functions reach the single root that Start creates and Stop deletes.
 */
#include "engine/ui/UiRoot.h"

#include "engine/base/Time.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiList.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiScroll.h"
#include "engine/ui/UiTransition.h"
#include "engine/ui/UiWindow.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace Engine {

namespace {
// BelongsToLastClick also takes it as the greatest distance between two clicks on one place.
constexpr float DragDistance = 14; ///< root units that a finger moves before it drags or scrolls
constexpr float LongPressSeconds = 0.5f;
constexpr double DoubleClickSeconds = 0.3;

UiRoot* theRoot = nullptr;
// Kept outside the root, so that Bury and FreeBuried work without one.
std::vector<UiObject*> buried;
} // namespace

/// The finger that is down, and what it has begun.
struct UiRoot::Touching {
    // HasMoved and IsHeld stay set until the next touch begins, so the motion is judged once and a
    // long press is told once.
    bool IsDown = false, CanClick = false, HasMoved = false, IsHeld = false;
    Vec2 Start{0}, Point{0};
    float Seconds = 0;
    // Chains run from the innermost object outwards. Begun is what lay under the finger at the
    // start, Over what was last told that the finger rolled over it.
    Chain Begun, Captured, Over;
    Ref<UiButton> Pressed;
    std::vector<Ref<UiComponent>> Scrolls;
    Ref<UiComponent> Scrolled;
    Ref<UiObject> Draggable, Dragged;
    // GrabPoint is in the units of the dragged object's parent, as is the position it is compared
    // with.
    Vec2 GrabPoint{0}, GrabPosition{0};
};

/// The last click.
struct UiRoot::Clicked {
    double Time;
    Vec2 Point;
    Ref<UiObject> Window; ///< none any more when it is gone
};

UiRoot::UiRoot() : _touching(std::make_unique<Touching>()) {
    _pivot = Vec2(0);
    SetName("Root");
}
UiRoot::~UiRoot() = default;

UiRoot& UiRoot::Instance() {
    if (!theRoot) throw Error("the UI has not been started");
    return *theRoot;
}

void UiRoot::Start() {
    if (theRoot) return;
    theRoot = new UiRoot;
    // The root has its scale and size before the first input can arrive.
    theRoot->FitScreen();
    Input::OnTouch.Add(theRoot, "ui", [](TouchPhase phase, Vec2 point) { theRoot->TakeTouch(phase, point); });
    Input::OnText.Add(theRoot, "ui", [](const std::string& text) {
        if (theRoot->_focused) theRoot->_focused->TypeText(text);
    });
    Input::OnKey.Add(theRoot, "ui", [](Input::EditKey key) {
        if (!theRoot->_focused || (key == Input::EditKey::Enter && theRoot->IsFieldCovered())) return;
        theRoot->_focused->PressKey(key);
    });
    Input::OnComposing.Add(theRoot, "ui", [](const std::string& letters) {
        if (theRoot->_focused) theRoot->_focused->Compose(letters);
    });
    Input::OnWheel.Add(theRoot, "ui", [](float steps, Vec2 point) { theRoot->TurnWheel(steps, point); });
}

void UiRoot::Stop() {
    if (!theRoot) return;
    theRoot->DisposeChildren();
    // Whatever was built and never disposed ends with the UI too.
    ForAll([](UiObject& object) {
        if (&object != theRoot) object.Dispose();
    });
    FreeBuried();
    // The pointer is already null while the destructor runs, so static functions that are called
    // from there find no root.
    delete std::exchange(theRoot, nullptr);
    UiButton::OnAnyClick.Clear();
}

void UiRoot::FitScreen() {
    const Vec2 screen = glm::max(Device::ScreenSize(), Vec2(1));
    // A screen of 1080 x 2400 has the ratio 2.22, so the scale is 1080 / 750 = 1.44 and the root
    // is 750 x 1667. One of 1920 x 1080 gets 1080 / 1624 = 0.665 and is 2887 x 1624.
    _screenScale = screen.y / screen.x > 1.4f ? screen.x / DesignSize.x : screen.y / DesignSize.y;
    SetScale(Vec2(_screenScale));
    const Vec2 size = screen / _screenScale;
    if (size == Size()) return;
    SetSize(size);
    // Works on a copy, since a window that is resized may change the list of children.
    for (UiObject* child : std::vector<UiObject*>(_children))
        if (auto* window = dynamic_cast<UiWindow*>(child)) window->SetSize(size);
}

void UiRoot::RunFrame(float delta) {
    // The size comes first, so that transitions and scrolls run with the new one; the text field
    // comes last, so that the device learns where they have put it.
    FitScreen();
    UiTransition::RunAll(delta);
    UiScroll::RunAll(delta);
    HoldTouch(delta);
    ShowTextField();
}

void UiRoot::DrawAll(Canvas& canvas) { DrawWithPlace(canvas, {}, {}); }
void UiRoot::EndFrame() { FreeBuried(); }

void UiRoot::Bury(UiObject* object) { buried.push_back(object); }

void UiRoot::FreeBuried() {
    // What goes may take others with it.
    while (!buried.empty()) {
        UiObject* object = buried.back();
        // Taken off the list before the delete, because a destructor may bury more and so change
        // the vector.
        buried.pop_back();
        delete object;
    }
}

float UiRoot::CurrentScale() { return theRoot ? theRoot->_screenScale : 1; }
Vec2 UiRoot::CurrentSize() { return theRoot ? theRoot->Size() : DesignSize; }
Vec2 UiRoot::TouchPosition() const { return Input::TouchPosition() / _screenScale; }

Ref<UiInput> UiRoot::Focused() { return theRoot ? theRoot->_focused : nullptr; }
void UiRoot::SetFocus(Ref<UiInput> input) {
    if (!theRoot || theRoot->_focused == input) return;
    // The new field is in place before the old one keeps its letters, so code that asks for the
    // focus meanwhile gets the new one.
    const Ref<UiInput> left = std::exchange(theRoot->_focused, std::move(input));
    if (left && left->KeepComposed()) theRoot->_hasTakenAlong = true;
}

/// Whether a touch would not reach the focused one: Enter must not confirm what is below a question, nor do it twice
/// while its window closes.
bool UiRoot::IsFieldCovered() {
    // Needs a focused field, which the caller has tested. Only the field's middle counts, and
    // where nothing is hit the field is not covered.
    const UiObject* seen = HitChildren(_focused->LocalToRoot(_focused->Size() / 2.f));
    return seen && seen != _focused.Get();
}

/// Tells the device where the cursor is. After letters were taken along there is no field for a frame, so that the input
/// method begins anew.
void UiRoot::ShowTextField() {
    if (_focused && !_focused->IsOnScreen()) SetFocus(nullptr);
    if (std::exchange(_hasTakenAlong, false) || !_focused) return Device::SetTextField(std::nullopt);
    const Vec2 from = _focused->LocalToGlobal(Vec2(0)), to = _focused->LocalToGlobal(_focused->Size());
    Device::SetTextField(Rect{from.x, from.y, to.x - from.x, to.y - from.y});
}

// Finding and telling.

Ref<UiObject> UiRoot::ObjectAt(Vec2 screenPoint) {
    return IsTouchable() && IsVisible() ? HitChildren(screenPoint / _screenScale) : nullptr;
}

UiRoot::Chain UiRoot::ChainOf(UiObject* object) {
    Chain chain;
    // The object itself comes first and its topmost ancestor last.
    for (; object; object = object->_parent) chain.emplace_back(object);
    return chain;
}

void UiRoot::Send(UiObject& object, Signal<UiTouch&> UiObject::*signal, TouchPhase phase, UiTouch& touch) {
    const Ref<UiObject> alive = &object;
    touch.Sender = alive;
    Guarded([&] { object.OnTouched(phase, touch); });
    // OnTouched may have disposed the object, and then its signal must not be touched.
    if (alive) (object.*signal).Emit(touch);
}

void UiTouch::Capture() { UiRoot::Capture(Sender); }

void UiRoot::Capture(const Ref<UiObject>& object) {
    if (!theRoot || !theRoot->_touching->IsDown) return;
    Chain& captured = theRoot->_touching->Captured;
    // An object that captures twice is listed once, or it would hear each move twice.
    if (std::find(captured.begin(), captured.end(), object) == captured.end()) captured.push_back(object);
}

void UiRoot::ClickFrom(UiObject& clicked, Vec2 point) {
    UiTouch touch;
    touch.Position = point;
    touch.Target = &clicked;
    // Climbs from the clicked object to the root. IsStopped is looked at only after an object has
    // had all its calls, so a stop spares the ancestors but not the rest of the same object's
    // listeners.
    for (const Ref<UiObject>& object : ChainOf(&clicked)) {
        if (!object) continue; // an earlier handler has disposed it
        UiObject& one = *object;
        touch.Sender = object;
        // Button and list are looked up before any handler runs, because afterwards the object may
        // be gone or have another parent.
        auto* button = dynamic_cast<UiButton*>(&one);
        const Ref<UiList> list = dynamic_cast<UiList*>(one._parent);
        Guarded([&] { one.OnClicked(touch); });
        if (list && object) list->ClickItem(one, touch);
        touch.Sender = object;
        if (object) one.OnClick.Emit(touch);
        if (button) UiButton::OnAnyClick.Emit(*button); // its memory lasts until the frame's end
        if (touch.IsStopped) return;
    }
}

/// What a drag or the wheel may scroll, from the inside out. Below a bubble lies what it belongs to.
std::vector<Ref<UiComponent>> UiRoot::ScrollsOf(const Chain& chain) {
    std::vector<Ref<UiComponent>> scrolls;
    const auto note = [&](const Ref<UiObject>& object) {
        const Ref<UiComponent> component = object.As<UiComponent>();
        if (component && component->_scroll && component->_scroll->TouchEffect) scrolls.push_back(component);
    };
    for (const Ref<UiObject>& object : chain) {
        if (!object) continue;
        note(object);
        for (const Ref<UiObject>& below : ChainOf(object->FloatsOver.Get())) note(below);
    }
    return scrolls;
}

/// Scrolls what lies under the pointer: the innermost that moves up and down as the wheel does, else one that moves
/// sideways.
void UiRoot::TurnWheel(float steps, Vec2 point) {
    UiScroll* sideways = nullptr;
    for (const Ref<UiComponent>& component : ScrollsOf(ChainOf(ObjectAt(point).Get()))) {
        UiScroll& scroll = *component->_scroll;
        // One that has nothing to scroll is passed over, so the wheel reaches the one around it.
        if (!scroll.CanScroll()) continue;
        if (scroll.IsVertical) return scroll.Wheel(steps);
        if (!sideways) sideways = &scroll;
    }
    if (sideways) sideways->Wheel(steps);
}

// The road of a touch.

void UiRoot::TakeTouch(TouchPhase phase, Vec2 point) {
    if (phase == TouchPhase::Begin) {
        // A second begin without an end closes the first touch at its last known point, so that
        // pressed buttons and drags do not stay behind.
        if (_touching->IsDown) EndTouch(_touching->Point);
        BeginTouch(point);
    } else if (_touching->IsDown) {
        if (phase == TouchPhase::Move)
            MoveTouch(point);
        else
            EndTouch(point);
    }
}

void UiRoot::BeginTouch(Vec2 point) {
    *_touching = {};
    // IsDown stays false here, which makes TakeTouch ignore the moves and the end of this touch as
    // well.
    if (!IsTouchable() || BelongsToLastClick(point)) return;
    _touching->IsDown = _touching->CanClick = true;
    _touching->Start = _touching->Point = point;
    UiTouch touch;
    touch.Position = point;
    const Ref<UiObject> target = ObjectAt(point);
    touch.Target = target;
    touch.Sender = this;
    OnTouchFirst.Emit(touch);
    // A listener of OnTouchFirst cannot stop the touch; it only sees it.
    touch.IsStopped = false;
    // The focus goes before the chain hears of the touch, so a handler further down can still set
    // it anew.
    if (_focused && !(target == _focused.Get())) SetFocus(nullptr);
    if (!target) {
        OnTouchThrough.Emit(touch);
        return;
    }
    const Chain chain = ChainOf(target.Get());
    _touching->Begun = chain;
    RollTo(target, point);
    // Only the innermost button is pressed and only the innermost draggable noted. A handler that
    // stops the touch also keeps buttons and draggables further out from being found.
    for (const Ref<UiObject>& one : chain) {
        if (!one) continue;
        UiObject& object = *one;
        if (auto* button = dynamic_cast<UiButton*>(&object); button && !_touching->Pressed) {
            _touching->Pressed = button;
            button->SetPressed(true);
        }
        if (object.IsDraggable && !_touching->Draggable) _touching->Draggable = &object;
        Send(object, &UiObject::OnTouchBegin, TouchPhase::Begin, touch);
        if (touch.IsStopped) break;
    }
    // It takes both a stop and a capture to keep the surrounding components from scrolling; either
    // alone does not.
    const bool isTaken = touch.IsStopped && !_touching->Captured.empty();
    if (!isTaken) _touching->Scrolls = ScrollsOf(chain);
}

/// The finger has moved far enough to mean more than a touch.
void UiRoot::FindMotion(Vec2 point) {
    const Vec2 moved = glm::abs(point - _touching->Start) / _screenScale;
    // The longer axis counts, not the length of the way: 10 units right and 10 down make 14.1 in
    // length but do not reach 14. At a scale of 1.44 the finger needs about 20 pixels.
    if (_touching->HasMoved || std::max(moved.x, moved.y) < DragDistance) return;
    _touching->HasMoved = true;
    if (_touching->Dragged) return;
    // Equal ways count as up and down.
    const bool isSideways = moved.x > moved.y;
    for (const Ref<UiComponent>& component : _touching->Scrolls) {
        if (!component || component->Contains(_touching->Draggable)) continue; // what lies in it is dragged instead
        UiScroll& scroll = *component->_scroll;
        if (!scroll.CanScroll() || !(isSideways ? scroll.IsHorizontal : scroll.IsVertical)) continue;
        LetGo();
        _touching->Scrolled = component;
        // Starts at the present point and not at the touch's start, so the content does not jump
        // by the distance already gone.
        scroll.BeginDrag(component->GlobalToLocal(point));
        return;
    }
    // CanClick is left alone here: a finger that strays with nothing to scroll or drag can still
    // click.
    if (!_touching->Draggable) return;
    UiObject& object = *_touching->Draggable;
    BeginDrag(object);
    UiTouch touch;
    touch.Position = point;
    touch.Target = touch.Sender = &object;
    object.OnDragStart.Emit(touch);
}

void UiRoot::MoveTouch(Vec2 point) {
    // Must come first, since BeginDrag takes its grab point from here.
    _touching->Point = point;
    FindMotion(point);
    if (_touching->Scrolled) _touching->Scrolled->_scroll->Drag(_touching->Scrolled->GlobalToLocal(point));
    if (_touching->Dragged) MoveDragged(point);
    // Looked up after scrolling and dragging, which may have brought something else under the
    // finger.
    const Ref<UiObject> target = ObjectAt(point);
    RollTo(target, point);
    UiTouch touch;
    touch.Position = point;
    touch.Target = target;
    SendToAll(_touching->Captured, &UiObject::OnTouchMove, TouchPhase::Move, touch);
}

/// To those that have captured the touch, then up from the object under the finger.
void UiRoot::SendToAll(const Chain captured, Signal<UiTouch&> UiObject::*signal, TouchPhase phase, UiTouch& touch) {
    for (const Ref<UiObject>& object : captured)
        if (object) Send(*object, signal, phase, touch);
    // Those that captured the touch cannot keep it from the objects under the finger.
    touch.IsStopped = false;
    for (const Ref<UiObject>& object : ChainOf(touch.Target.Get())) {
        if (!object || std::find(captured.begin(), captured.end(), object) != captured.end()) continue;
        Send(*object, signal, phase, touch);
        if (touch.IsStopped) break;
    }
}

void UiRoot::EndTouch(Vec2 point) {
    const Ref<UiObject> target = ObjectAt(point);
    // Read before LetGo clears it.
    const bool canClick = _touching->CanClick && IsTouchable();
    const Chain begun = _touching->Begun, captured = _touching->Captured;
    LetGo();
    // From here on handlers can neither capture the touch nor begin a drag with it.
    _touching->IsDown = false;
    if (const Ref<UiComponent> scrolled = std::exchange(_touching->Scrolled, nullptr)) scrolled->_scroll->EndDrag();
    UiTouch touch;
    touch.Position = point;
    touch.Target = target;
    if (const Ref<UiObject> dragged = std::exchange(_touching->Dragged, nullptr)) {
        touch.Sender = dragged;
        dragged->OnDragEnd.Emit(touch);
    }
    SendToAll(captured, &UiObject::OnTouchEnd, TouchPhase::End, touch);
    RollTo(nullptr, point);
    const auto* window = dynamic_cast<const UiWindow*>(target.Get());
    // Tested only now, as the handlers above may have disposed the target. A window that is hit
    // itself and does not listen gets no click.
    const bool isHeard = target && (!window || window->IsListening());
    if (!canClick || !isHeard) return;
    // The click belongs to the innermost object that holds both ends of the touch.
    for (const Ref<UiObject>& object : begun) {
        const auto* component = dynamic_cast<const UiComponent*>(object.Get());
        // Pressed on a button's label and released on its icon, the label is passed over and the
        // button, which contains both, is clicked. The root never is.
        if (!object || object == this || !(object == target || (component && component->Contains(target)))) continue;
        // Noted before the handlers run, so that it names the window that was clicked and not one
        // that they open.
        _clicked = std::make_unique<Clicked>(Time::Now(), point, WindowOf(*target));
        return ClickFrom(*object, point);
    }
}

Ref<UiObject> UiRoot::WindowOf(UiObject& object) const {
    // For an object outside the root's tree this ends at its topmost ancestor.
    UiObject* window = &object;
    while (window->_parent && window->_parent != this) window = window->_parent;
    return window;
}

bool UiRoot::BelongsToLastClick(Vec2 screenPoint) {
    if (!_clicked || Time::Now() - _clicked->Time > DoubleClickSeconds) return false;
    if (glm::distance(screenPoint, _clicked->Point) > DragDistance * _screenScale) return false;
    const Ref<UiObject> target = ObjectAt(screenPoint);
    // Quick clicks within one window both count. If the first click has closed its window, the
    // noted Ref is empty and differs from whatever lies there now.
    return target && WindowOf(*target) != _clicked->Window;
}

/// The touch is no click any more.
void UiRoot::LetGo() {
    _touching->CanClick = false;
    if (const Ref<UiButton> pressed = std::exchange(_touching->Pressed, nullptr)) pressed->SetPressed(false);
}

void UiRoot::RollTo(const Ref<UiObject>& target, Vec2 point) {
    // Over is replaced before anyone is told. Ancestors in both chains hear nothing: from one
    // button to its neighbour in the same window, the first rolls out, the second rolls over and
    // the window stays as it is.
    const Chain now = ChainOf(target.Get()), before = std::exchange(_touching->Over, now);
    const auto holds = [](const Chain& chain, const Ref<UiObject>& object) {
        return std::find(chain.begin(), chain.end(), object) != chain.end();
    };
    UiTouch touch;
    touch.Position = point;
    touch.Target = target;
    const auto tell = [&](const Chain& chain, const Chain& other, Signal<UiTouch&> UiObject::*signal) {
        for (const Ref<UiObject>& object : chain) {
            if (!object || holds(other, object)) continue;
            touch.Sender = object;
            ((*object).*signal).Emit(touch);
        }
    };
    tell(before, now, &UiObject::OnRollOut);
    tell(now, before, &UiObject::OnRollOver);
}

void UiRoot::HoldTouch(float delta) {
    if (!_touching->IsDown || _touching->HasMoved || _touching->IsHeld || _touching->Begun.empty()) return;
    _touching->Seconds += delta;
    if (_touching->Seconds < LongPressSeconds) return;
    _touching->IsHeld = true;
    UiTouch touch;
    touch.Position = _touching->Point;
    touch.Target = _touching->Begun.front();
    for (const Ref<UiObject>& object : Chain(_touching->Begun)) {
        // LetGo is called only when somebody listens for the long press; otherwise a long touch
        // still ends as a click.
        if (!object || object->OnLongPress.IsEmpty()) continue;
        LetGo();
        touch.Sender = object;
        object->OnLongPress.Emit(touch);
        if (touch.IsStopped) return;
    }
}

// Dragging.

void UiRoot::BeginDrag(UiObject& object) {
    if (!theRoot || !theRoot->_touching->IsDown) return;
    theRoot->LetGo();
    Touching& touching = *theRoot->_touching;
    touching.Dragged = &object;
    // Measured in the parent's units, so that a scaled or moved parent does not distort the way.
    touching.GrabPoint = object._parent ? object._parent->GlobalToLocal(touching.Point) : touching.Point;
    touching.GrabPosition = object.Position();
}

void UiRoot::CancelDrag(UiObject& object) {
    if (theRoot && theRoot->_touching->Dragged == &object) theRoot->_touching->Dragged = nullptr;
}

void UiRoot::MoveDragged(Vec2 point) {
    UiObject& object = *_touching->Dragged;
    if (!object._parent) return;
    // Grabbed at (120, 60) while standing at (100, 50), the object goes to (130, 50) when the
    // finger reaches (150, 60).
    object.SetPosition(_touching->GrabPosition + object._parent->GlobalToLocal(point) - _touching->GrabPoint);
    if (object.DragBounds) {
        const Rect area = object.TransformRect({0, 0, object.Width(), object.Height()}, this),
                   bounds = *object.DragBounds;
        const Vec2 least{bounds.X, bounds.Y}, most{bounds.Right() - area.Width, bounds.Bottom() - area.Height};
        // The maximum comes last, so an object larger than its bounds keeps to their left and top:
        // 300 wide in bounds from 0 to 200, most is -100, least is 0, and 0 wins.
        const Vec2 place{area.X, area.Y}, allowed = glm::max(glm::min(place, most), least);
        // The bounds are in root units but the position is in the parent's, so both places are
        // converted and only their difference is added.
        if (allowed != place)
            object.SetPosition(object.Position() + object._parent->RootToLocal(allowed) -
                               object._parent->RootToLocal(place));
    }
    UiTouch touch;
    touch.Position = point;
    touch.Sender = touch.Target = &object;
    object.OnDragMove.Emit(touch);
}

void UiRoot::Forget(UiObject& object) {
    CancelDrag(object);
    // Clears the focus directly, without asking the field to keep its composed letters as SetFocus
    // does.
    if (theRoot && theRoot->_focused.Get() == &object) theRoot->_focused = nullptr;
}

} // namespace Engine
