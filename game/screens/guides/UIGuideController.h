#pragma once
// What the player sees of a tutorial's step: the screen is dimmed but for a hole over the target, with a ring of light
// and a hand. A tap there taps the target. Nothing else can be touched.
//
// It is opened with the target (a UiObject, or none) and the GuideStep.

#include "game/app/framework/GameModule.h"
#include "game/screens/guides/GuideStep.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIGuideController : public BaseUi, public IUpdate {
public:
    ~UIGuideController() override;
    void SetValues(const Values& values) override;
    /// Follows a target that moves.
    void DoUpdate() override;
    /// Skips the whole tutorial.
    void OnSkipClick();

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void SyncTargetPos();
    void OnClickBtn_Arrow(UiTouch& touch);

    Ref<UiComponent> Arrow, Mask;
    Ref<UiObject> maskArea; ///< the size of the hole at scale 1
    Vec2 _scale{1};         ///< of both, while the hole closes in on the target
    Ref<SceneObject> _ring;
    Ref<UiObject> Target;
    Ref<Morvell::GuideStep> GuideStep;
};

} // namespace Morvell
