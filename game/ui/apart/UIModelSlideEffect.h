#pragma once
// Turns a model that a window shows while the player drags over a UI object; let go, it turns back.

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiObject.h"
#include "game/Engine.h"

namespace Morvell {

class UIModelSlideEffect : public RefTarget {
public:
    void InitData(const Ref<UiObject>& view);
    void SetModel(const Ref<SceneObject>& model);

private:
    void TouchBegin(UiTouch& touch);
    void TouchMove(UiTouch& touch);
    void TouchEnd();

    Ref<UiObject> touchView;
    Ref<SceneObject> Model;
    float startX = 0, lastX = 0;
    float InitAngle = 0;
};

} // namespace Morvell
