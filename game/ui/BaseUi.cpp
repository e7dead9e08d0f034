/*
 * Gives game windows a common life on top of UiWindow: OnInit finds the parts, OpenPanel shows and
 * fills the window, OnShown turns on its clicks after the opening animation, and closing undoes
 * this in turn. Derived windows hook in through virtual steps and through interfaces that are
 * found by dynamic_cast, which decide whether a window is ticked, closes by itself or closes
 * others. IsClose ties it together, since a step, a timer or an animation may find the window
 * closed in the meantime. A window that closed others remembers them and brings them back when it
 * is closed through ClosePanel.
 */
#include "game/ui/BaseUi.h"

#include "engine/base/Log.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiRoot.h"
#include "engine/ui/UiTransition.h"
#include "engine/ui/UiTween.h"
#include "game/app/RoutineHelper.h"
#include "game/app/framework/GameModule.h"
#include "game/app/framework/TimerService.h"
#include "game/screens/hints/HintServices.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

BaseUi::BaseUi() : _opening(std::make_unique<RefTarget>()) {}
BaseUi::~BaseUi() = default;

// A failure is logged and goes no further, so the caller carries on: after a failed DelEvent the
// window still stops its timers and hides.
void BaseUi::Step(const char* name, const std::function<void()>& step) {
    if (!Guarded(step)) LogError("the step {} of {} has failed", name, NameOf(UiEnum));
}

void BaseUi::OnInit() {
    UiWindow::OnInit();
    const Ref<UiComponent> content = ContentPane();
    AdaptivePanel = content->GetGraph("AdaptivePanel", true);
    OpenEffect = content->GetTransition("OpenEffect");
    UIServices& windows = UIServices::Instance();
    if (AdaptivePanel && windows.IsFullScreen) {
        // With UiMoveDis 80 and HalfUiMoveDis 40, a panel of height 1000 at 0 becomes 920 high at
        // 40, which leaves 40 free above and below.
        AdaptivePanel->SetHeight(AdaptivePanel->Height() - static_cast<float>(windows.UiMoveDis));
        AdaptivePanel->SetY(AdaptivePanel->Y() + static_cast<float>(windows.HalfUiMoveDis));
    }
    if (dynamic_cast<INewDayUpdateUI*>(this)) windows.NewDayUpdateUI.emplace_back(this);
    Btn_Close = content->GetButton("Btn_Close", true);
    Com_BlackBG = content->GetChild("Com_BlackBG");
    // Comes last, so that the derived window can already use the parts found above.
    Step("GetAllComponent", [this] { GetAllComponent(); });
}

void BaseUi::OpenPanel() {
    IsClose = false;
    Show();
    Step("SetText", [this] { SetText(); });
    Step("OpenPanel_Derive", [this] { OpenPanel_Derive(); });
    for (const auto& hint : _hintControllers) HintServices::Instance().RegisterController(hint);
    Step("UpdatePanel", [this] { UpdatePanel(true); });
    Step("OpenPanel_Complete", [this] { OpenPanel_Complete(); });
    if (!IsClose) ListenToTime(true); // a step may have closed it
    // Checked at once, so that a window whose time is over does not stay open until the next tick
    // of the timer.
    TryAutoClose();
    CloseOthers();
}

void BaseUi::AddHint(std::shared_ptr<HintController> controller) { _hintControllers.push_back(std::move(controller)); }

void BaseUi::RememberClickable(const Ref<UiObject>& object, const void* owner) {
    _clickable.emplace_back(object, owner);
}

// Adds or removes the same set of listeners, depending on the interfaces of the window. Both
// directions must stay in step, or a closed window would go on being called.
void BaseUi::ListenToTime(bool isOpen) {
    auto* update = dynamic_cast<IUpdate*>(this);
    auto* updateTime = dynamic_cast<IUpdateTime*>(this);
    if (update) isOpen ? GameModule::Instance().AddIUpdate(update) : GameModule::Instance().RemoveIUpdate(update);
    if (updateTime)
        isOpen ? GameModule::Instance().AddIUpdate(updateTime) : GameModule::Instance().RemoveIUpdate(updateTime);
    if (!dynamic_cast<IAutoClose*>(this)) return;
    Signal<>& seconds = TimerService::Instance().OneSecondIncrease;
    isOpen ? seconds.Add<&BaseUi::TryAutoClose>(this) : seconds.Remove<&BaseUi::TryAutoClose>(this);
}

void BaseUi::TryAutoClose() {
    auto* autoClose = dynamic_cast<IAutoClose*>(this);
    if (autoClose && !IsClose && autoClose->AutoCloseState()) AutoClose();
}

void BaseUi::AutoClose() {
    ClosePanel();
    UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
}

void BaseUi::CloseOthers() {
    // One that was closed by another of its kind and comes back still knows what it had closed itself.
    if (!std::exchange(_isRestored, false)) _closedOtherWindows.clear();
    // A window whose time is over has closed by now: then the others stay.
    if (IsClose || !dynamic_cast<ICloseOther*>(this)) return;
    // A restored window still has its earlier list, so newly closed windows are added to it only
    // if they are not there yet.
    for (const Ref<BaseUi>& closed : UIServices::Instance().CloseAllWindowExceptSelf(UiEnum))
        if (std::ranges::find(_closedOtherWindows, closed) == _closedOtherWindows.end())
            _closedOtherWindows.push_back(closed);
}

void BaseUi::DoClosePanel() {
    if (IsClose) return;
    // Set before the steps below, so that a step which closes the window again returns at once.
    IsClose = true;
    // Destroys the target of this opening, so that what is still bound to it cannot reach a later
    // one. The check of IsClose in OnShown would not hold it back once the window is open again.
    _opening = std::make_unique<RefTarget>();
    // The list is emptied as it is taken, so the next opening starts with none. An object may be
    // gone by now, hence the check.
    for (const auto& [object, owner] : std::exchange(_clickable, {}))
        if (object) object->OnClick.RemoveAll(owner);
    Step("DelEvent", [this] { DelEvent(); });
    ListenToTime(false);
    Step("DoClosePanel_Derive", [this] { DoClosePanel_Derive(); });
    for (const auto& hint : _hintControllers) HintServices::Instance().UnRegisterController(hint);
    Hide();
}

// Closes the window and brings back those it had closed: if A closed B and C, closing A restores
// both. The list is taken out before CloseWindow, and windows that are gone or are Panel_Tips are
// dropped from it.
void BaseUi::ClosePanel() {
    if (IsPopupWindow) return DoClosePanel(); // the window manager does not count it as open
    std::vector<Ref<BaseUi>> closedOthers = std::exchange(_closedOtherWindows, {});
    std::erase_if(closedOthers, [](const auto& window) { return !window || window->UiEnum == UiEnum::Panel_Tips; });
    UIServices& windows = UIServices::Instance();
    windows.CloseWindow(UiEnum);
    for (const Ref<BaseUi>& window : closedOthers) { // all of them first: the main window opens its tab itself
        if (window->IsClose) window->HideImmediately(); // it may still be on its way out
        // The next CloseOthers of that window uses up this flag and keeps its list, so a chain of
        // windows can be unwound one by one.
        window->_isRestored = !window->IsShowing();
    }
    for (const Ref<BaseUi>& window : closedOthers) windows.RestoreWindow(Morvell::WindowInfo(window->WindowInfo));
}

// Links the two windows both ways. Only the latest one opened is kept in children, and it is null
// if nothing was opened.
Ref<BaseUi> BaseUi::TurnToOpenPanel(Morvell::UiEnum className, UiLayer layer, UiPackageEnum packageName, bool isModal,
                                    WindowAnimationType windowAnimationType, Values values) {
    children = UIServices::Instance().OpenWindow(className, layer, packageName, isModal, windowAnimationType,
                                                 std::move(values));
    if (children) children->parent = this;
    return children;
}

Routine BaseUi::GuideScroll(int /*scrollTargets*/) { co_return; }

// A name that is not in Actions is silently ignored.
void BaseUi::CallAction(std::string_view funcName) {
    if (const auto found = Actions.find(funcName); found != Actions.end()) found->second();
}

// Comes and goes.

void BaseUi::OnShown() {
    if (IsClose) return; // closed during its opening animation
    UiWindow::OnShown();
    // Input has been off since DoShowAnimation, so taps during the opening do nothing.
    SetListening(true);
    ListenClick<&BaseUi::OnClickBtn_Close>(Btn_Close);
    ListenClick<&BaseUi::OnClickCom_BlackBG>(Com_BlackBG);
    Step("AddEvent", [this] { AddEvent(); });
}

void BaseUi::OnHide() {
    UiWindow::OnHide();
    StopAnimation();
    SetModal(false);
    if (IsPopupWindow)
        UIServices::Instance().OnClosePopupWindow();
    else
        UIServices::Instance().OnWindowClose(UiEnum);
}

// Ends any animation midway and puts scale and alpha back to 1; otherwise a window hidden at scale
// 0.8 and half faded would come back that way.
void BaseUi::StopAnimation() {
    UiTween::KillAll(this);
    UiTween::KillAll(ContentPane().Get());
    if (OpenEffect) OpenEffect->Stop();
    SetScale(Vec2(1));
    ContentPane()->SetAlpha(1);
}

// Every way through ends in OnShown, at once or later; without it the window would stay deaf to
// input. An OpenEffect takes precedence over AnimationType.
void BaseUi::DoShowAnimation() {
    SetListening(false);
    if (OpenEffect) return OpenEffect->Play([this] { OnShown(); });
    switch (AnimationType) {
    case WindowAnimationType::None:
        return OnShown();
    case WindowAnimationType::Dealy:
        RoutineHelper::DelayToDo(Opening(), 0.1f, [this] { OnShown(); });
        return;
    case WindowAnimationType::Scale:
        SetPivot(Vec2(0.5f));
        SetScale(Vec2(0.8f));
        ContentPane()->SetAlpha(0.2f);
        UiTween::Fade(ContentPane(), 1, 0.1f);
        // OnShown hangs on the scaling, which at 0.2 seconds outlasts the fade of 0.1.
        UiTween::Scale(this, Vec2(1), 0.2f).OnComplete([this] { OnShown(); });
    }
}

void BaseUi::DoHideAnimation() {
    SetModal(true);
    SetListening(false);
    if (OpenEffect || AnimationType != WindowAnimationType::Scale) return HideImmediately();
    // This also drops the pending OnShown of an opening by scale.
    UiTween::KillAll(this); // it may still be opening
    UiTween::Fade(ContentPane(), 0, 0.3f);
    // Grows to 1.1, then shrinks to 0.8, and hides after 0.1 + 0.1 = 0.2 seconds, without waiting
    // for the fade of 0.3.
    UiTween::Scale(this, Vec2(1.1f), 0.1f).OnComplete([this] {
        UiTween::Scale(this, Vec2(0.8f), 0.1f).OnComplete([this] { HideImmediately(); });
    });
}

} // namespace Morvell
