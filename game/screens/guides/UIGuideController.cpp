/*
 * Keeps a hole in the dark mask and a hand on the target, both placed by SyncTargetPos from the
 * current _scale. SetValues has to supply the target and the step before the window opens; the
 * opening tween then changes _scale, and DoUpdate places everything again each frame. A tap on the
 * hand clicks the target, completes the step and closes the window, while a pointing step without
 * a target skips the tutorial.
 */
#include "game/screens/guides/UIGuideController.h"

#include "engine/base/Log.h"
#include "engine/ui/UiTween.h"
#include "game/config/rows/FunctionRows.h"
#include "game/resources/ResourcesService.h"
#include "game/screens/guides/GuideServices.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
constexpr int ClickStep = 2; ///< GuideStepConfig.StepType: points at something
constexpr float OpenHole = 30, ShrinkSeconds = 0.5f, Darkness = 0.66f;
constexpr float HandReach = 112; ///< how far the hand stands out below the hole
} // namespace

UIGuideController::~UIGuideController() {
    if (_ring) _ring->Destroy();
}

void UIGuideController::SetValues(const Values& values) {
    Target = Arg<Ref<UiObject>>(values, 0);
    GuideStep = Arg<Ref<Morvell::GuideStep>>(values, 1);
}

void UIGuideController::GetAllComponent() {
    Arrow = ContentPane()->GetCom("Arrow");
    Mask = ContentPane()->GetCom("Mask");
    maskArea = Mask->GetChild("maskArea");
    _ring = ResourcesService::Instance().GetSceneObject("Guide", "LightRing");
    Arrow->GetGraph("Graph_Ring")->SetSceneObject(_ring);
}

void UIGuideController::OpenPanel_Derive() {
    const GuideStepConfig& row = *GuideStep->GuideStepConfig;
    // Other step types drop the target they were given, so that SyncTargetPos draws no hole for
    // them.
    if (row.StepType != ClickStep) Target = nullptr;
    Mask->SetVisible(Target || row.StepType != ClickStep);
    Arrow->SetVisible(false);
    // The hole starts at 30 times its size and closes to MaskScale in half a second; the hand
    // stays hidden until then.
    _scale = Vec2(OpenHole);
    UiTween::To(Opening(), _scale, row.MaskScale, ShrinkSeconds)
        .OnUpdate2([this](Vec2 scale, float) {
            _scale = scale;
            SyncTargetPos();
        })
        .OnComplete([this] { Arrow->SetVisible(true); });
    SyncTargetPos();
    UIServices::Instance().TouchOn(); // the tutorial has locked it
}

// Takes back the TouchOn of OpenPanel_Derive, so touches are locked again between two steps.
void UIGuideController::DoClosePanel_Derive() { UIServices::Instance().TouchOff(); }

void UIGuideController::AddEvent() { ListenClick<&UIGuideController::OnClickBtn_Arrow>(Arrow); }

void UIGuideController::DoUpdate() {
    // With nothing to point at (an empty bag), the tutorial has shown all there is.
    if (!Target && GuideStep->GuideStepConfig->StepType == ClickStep) return OnSkipClick();
    SyncTargetPos();
}

void UIGuideController::SyncTargetPos() {
    // In a step that points at nothing the hand waits in the middle of a dark screen.
    const Vec2 middle = Target ? Target->TransformPoint(Target->Size() * 0.5f, ContentPane()) : Size() * 0.5f;
    // A maskArea of 100 by 100 at scale 1.5 gives a size of 150 by 150; around a middle of (300,
    // 400) the corner is (225, 325).
    const Vec2 size = maskArea->Size() * _scale, hole = Target ? size : Vec2(0), corner = middle - hole * 0.5f;
    Mask->DimWithHoles({{corner.x, corner.y, hole.x, hole.y}}, Darkness, hole.y);
    Arrow->SetSize(size);
    Arrow->SetPosition(middle);
    // The hand turns to page 1 when it would leave the screen at the bottom: 325 + 150 + 112 = 587
    // is too much for a height of 580, but not for 1000.
    Arrow->SetPage("Hand", corner.y + hole.y + HandReach > Size().y ? 1 : 0);
}

void UIGuideController::OnClickBtn_Arrow(UiTouch& touch) {
    touch.StopPropagation();
    // A click that fails is only logged; the step completes all the same, so the tutorial isn't
    // stuck on it.
    if (Target && !Guarded([this] { Target->Click(); })) LogError("指引模拟目标点击异常：{}", Target->Name());
    // This must come before the window closes, since PlayStep takes a closed window without a
    // completed step for a failure.
    GuideStep->Complete();
    ClosePanel();
}

void UIGuideController::OnSkipClick() {
    ClosePanel();
    GuideServices::Instance().InteruputGuide();
}

} // namespace Morvell
