#pragma once
// The top of all windows: the design space, the touch road and the frame of the toolkit.
//
// Design size 750 x 1624. On screens higher than 1.4 times their width the scale is width / 750, else height / 1624;
// the root's size is the screen's size divided by it.

#include "engine/ui/UiComponent.h"

namespace Engine {

class UiRoot : public UiComponent {
public:
    static constexpr Vec2 DesignSize{750, 1624};

    static UiRoot& Instance();
    float ScreenScale() const { return _screenScale; }
    Vec2 TouchPosition() const; ///< root units

    /// Sees every touch begin first, also those that a child stops. `Target` is none where nothing takes touches.
    Signal<UiTouch&> OnTouchFirst;
    /// Touches that no UI object took when they began: the scene may have them.
    Signal<UiTouch&> OnTouchThrough;
    /// The object under a point of the screen; none: nothing takes touches there.
    Ref<UiObject> ObjectAt(Vec2 screenPoint);
    /// Two quick clicks on one place mean one thing: a window that the first has opened or laid bare there does not hear
    /// the second.
    bool BelongsToLastClick(Vec2 screenPoint);
    /// The root's child that holds the object.
    Ref<UiObject> WindowOf(UiObject& object) const;

    /// The input field that typed text goes to.
    static Ref<UiInput> Focused();
    static void SetFocus(Ref<UiInput> input);

    /// Called by the runtime.
    static void Start();
    static void Stop();
    void RunFrame(float delta);
    void DrawAll(Canvas& canvas);
    /// Frees what was disposed during the frame.
    void EndFrame();

private:
    friend class UiObject;
    friend class UiBuilder;
    friend struct UiTouch;
    using Chain = std::vector<Ref<UiObject>>;
    struct Touching;
    struct Clicked;
    UiRoot();
    ~UiRoot() override;
    void FitScreen();

    void TakeTouch(TouchPhase phase, Vec2 point);
    void TurnWheel(float steps, Vec2 point);
    void ShowTextField();
    bool IsFieldCovered();
    void BeginTouch(Vec2 point);
    void MoveTouch(Vec2 point);
    void EndTouch(Vec2 point);
    static void SendToAll(Chain captured, Signal<UiTouch&> UiObject::*signal, TouchPhase phase, UiTouch& touch);
    void FindMotion(Vec2 point);
    void MoveDragged(Vec2 point);
    void RollTo(const Ref<UiObject>& target, Vec2 point);
    void HoldTouch(float delta);
    void LetGo();
    static Chain ChainOf(UiObject* object);
    static std::vector<Ref<UiComponent>> ScrollsOf(const Chain& chain);
    static void Send(UiObject& object, Signal<UiTouch&> UiObject::*signal, TouchPhase phase, UiTouch& touch);

    // What objects ask for; all work before the root has started and after it has stopped.
    static float CurrentScale();
    static Vec2 CurrentSize();
    static void ClickFrom(UiObject& object, Vec2 point);
    static void BeginDrag(UiObject& object);
    static void CancelDrag(UiObject& object);
    static void Capture(const Ref<UiObject>& object);
    static void Forget(UiObject& object);
    static void Bury(UiObject* object);
    static void FreeBuried();

    std::unique_ptr<Touching> _touching;
    std::unique_ptr<Clicked> _clicked;
    Ref<UiInput> _focused;
    bool _hasTakenAlong = false; ///< a field was left with letters that the input method still holds
    float _screenScale = 1;
};

} // namespace Engine
