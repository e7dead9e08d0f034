/*
 * Three touch handlers share the start and last x of a drag: a move sets the model's turn about y,
 * and the end brings it back to the angle that SetModel noted. InitData must come before any
 * touch.
 */
#include "game/ui/apart/UIModelSlideEffect.h"

#include "engine/base/Time.h"
#include "engine/ui/UiTween.h"

#include <cmath>
#include <numbers>

namespace Morvell {

void UIModelSlideEffect::InitData(const Ref<UiObject>& view) {
    touchView = view;
    view->OnTouchBegin.Set(this, [this](UiTouch& touch) { TouchBegin(touch); });
    view->OnTouchMove.Set(this, [this](UiTouch& touch) { TouchMove(touch); });
    view->OnTouchEnd.Set(this, [this](UiTouch&) { TouchEnd(); });
}

void UIModelSlideEffect::SetModel(const Ref<SceneObject>& model) {
    Model = model;
    InitAngle = model->LocalRotation().y;
}

void UIModelSlideEffect::TouchBegin(UiTouch& touch) {
    touch.Capture();
    startX = lastX = touch.Position.x;
}

void UIModelSlideEffect::TouchMove(UiTouch& touch) {
    constexpr float LeastMove = 0.1f;
    // lastX stays put on small moves, so a slow drag adds up until it passes 0.1.
    if (std::abs(touch.Position.x - lastX) <= LeastMove) return;
    lastX = touch.Position.x;
    const float angle = Time::Delta() * (std::abs(lastX) - std::abs(startX)) * 0.5f / std::numbers::pi_v<float> * 180;
    if (Model) Model->SetLocalRotation({0, -180 - angle, 0});
}

void UIModelSlideEffect::TouchEnd() {
    if (!touchView->IsTouchable() || !Model) return;
    // Touches stay off until the turn back is complete, so that a new drag cannot pull against the
    // tween.
    touchView->SetTouchable(false);
    UiTween::To(this, Model->LocalRotation().y, InitAngle, 0.3f)
        .OnUpdate([this](float angle) {
            if (Model) Model->SetLocalRotation({0, angle, 0});
        })
        .OnComplete([this] {
            if (touchView) touchView->SetTouchable(true);
        });
    startX = 0;
}

} // namespace Morvell
