/*
 * Puts a window on the root and takes it off again, with hooks for set-up and animation. Hide
 * reaches HideImmediately through DoHideAnimation, so an override that animates has to call it
 * itself when done.
 */
#include "engine/ui/UiWindow.h"

#include "engine/ui/UiRoot.h"

namespace Engine {

void UiWindow::SetContentPane(Ref<UiComponent> content) {
    if (_contentPane == content) return;
    if (_contentPane) _contentPane->RemoveFromParent();
    _contentPane = content;
    if (!content) return;
    AddChild(content);
    // A window without a size takes that of its content; otherwise the content is fitted to the
    // window.
    if (Size() == Vec2(0))
        SetSize(content->Size());
    else
        content->SetSize(Size());
}

void UiWindow::OnSizeChanged() {
    UiComponent::OnSizeChanged();
    if (_contentPane) _contentPane->SetSize(Size());
}

UiObject* UiWindow::HitTest(Vec2 point) {
    UiObject* hit = UiComponent::HitTest(point);
    return hit && !_isListening ? this : hit;
}

bool UiWindow::IsShowing() const { return Parent() == &UiRoot::Instance(); }

void UiWindow::Show() {
    UiRoot& root = UiRoot::Instance();
    const bool wasShowing = IsShowing();
    root.AddChild(this);
    if (wasShowing) return;
    SetPosition({0, 0});
    // Comes before OnInit, which can then lay out by the root's size.
    SetSize(root.Size());
    if (!std::exchange(_isInitialised, true)) OnInit();
    DoShowAnimation();
}

void UiWindow::Hide() {
    if (IsShowing()) DoHideAnimation();
}

void UiWindow::HideImmediately() {
    if (!IsShowing()) return;
    RemoveFromParent();
    OnHide();
}

} // namespace Engine
