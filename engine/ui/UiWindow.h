#pragma once
// A window of the toolkit: shown on the root and taken off again, built once and kept.

#include "engine/ui/UiComponent.h"

namespace Engine {

class UiWindow : public UiComponent {
public:
    /// The component that the window shows, as large as the root.
    void SetContentPane(Ref<UiComponent> content);
    Ref<UiComponent> ContentPane() const { return _contentPane; }

    /// Adds it to the root, calls OnInit the first time, then DoShowAnimation: all before Show returns. A window that
    /// is shown already only comes to the top.
    void Show();
    /// When showing: DoHideAnimation.
    void Hide();
    /// Takes it off the root, then OnHide.
    void HideImmediately();
    bool IsShowing() const; ///< on the root
    /// A modal window keeps touches from everything behind it. It draws no dark layer.
    void SetModal(bool isModal) { IsOpaque = isModal; }
    /// While it does not listen, a touch reaches neither its parts nor what they cover.
    void SetListening(bool isListening) { _isListening = isListening; }
    bool IsListening() const { return _isListening; }

    UiObject* HitTest(Vec2 point) override;

protected:
    void OnSizeChanged() override;
    virtual void OnInit() {}
    virtual void DoShowAnimation() { OnShown(); }
    virtual void DoHideAnimation() { HideImmediately(); }
    virtual void OnShown() {}
    virtual void OnHide() {}

private:
    Ref<UiComponent> _contentPane;
    bool _isInitialised = false, _isListening = true;
};

} // namespace Engine
