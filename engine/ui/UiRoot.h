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

    /// Sees every touch first, also those that a child stops.
    Signal<UiTouch&> OnTouchFirst;
    /// Touches that no UI object took: the scene may have them.
    Signal<UiTouch&> OnTouchThrough;
    /// The object under a point of the screen; none: nothing takes touches there.
    Ref<UiObject> ObjectAt(Vec2 screenPoint);

    /// Called by the runtime.
    static void Start();
    static void Stop();
    void RunFrame(float delta);
    void DrawAll(Canvas& canvas);
    /// Frees what was disposed during the frame.
    void EndFrame();

private:
    friend class UiObject;
    UiRoot();
    struct Touching;
    std::unique_ptr<Touching> _touching;
    float _screenScale = 1;
};

} // namespace Engine
