#pragma once
// The finger on the battle screen: touching above the hero aims, letting go fires, dragging below him cancels.

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "game/Engine.h"

namespace Engine {
class UiComponent;
class UiObject;
struct UiTouch;
} // namespace Engine

namespace Morvell {

class BattleTouch_Main : public RefTarget {
public:
    /// `view` has the touch area as its child "Graph_Touch".
    explicit BattleTouch_Main(const Ref<UiComponent>& view);

    Ref<UiObject> Graph_Touch;

    /// While the battle screen is open.
    void AddEvent();
    void RemoveEvent();
    /// Each frame, from IndicatorServices.
    void Update();
    void HideIndicator();

private:
    void TouchBegin(UiTouch& touch);
    void TouchMove(UiTouch& touch);
    void TouchEnd(UiTouch& touch);
    /// Begins to aim when a finger is down.
    void SetTouchState();
    void Cancel();
    void LiftFinger();

    Vec2 _curPos{0}; ///< screen pixels
    bool _isTouchBegin = false; ///< is aiming
    bool _forceCancel = false;
};

} // namespace Morvell
