#pragma once
// The base of all windows: it fixes the order in which a window is set up, opened, shown, refreshed and closed. A
// window overrides the steps that it needs.
//
//     once:         GetAllComponent
//     each opening: SetValues, SetText, OpenPanel_Derive, UpdatePanel(true), OpenPanel_Complete
//     AddEvent:     when the opening animation has ended; without one, before SetText
//     refresh:      UpdatePanel(false)
//     closing:      DelEvent, DoClosePanel_Derive
//
// While it comes and goes it takes no touches, and nothing below it does: whoever taps twice does not press a button
// that was not there the first time. A window that comes uncalled has an opening that is long enough for that.
//
// A window lives as long as the program and keeps its fields: what must start afresh is reset in OpenPanel_Derive. A
// step that fails is logged, and the others run.
//
// "Btn_Close" and "Com_BlackBG" close the window, "AdaptivePanel" keeps clear of the camera on tall screens, and the
// transition "OpenEffect" replaces the opening animation: a layout has them or not.

#include "engine/base/Routine.h"
#include "engine/ui/UiParts.h"
#include "engine/ui/UiWindow.h"
#include "game/Engine.h"
#include "game/ui/WindowInfo.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Morvell {

class HintController;

/// A window that closes by itself: asked at opening and once a second.
class IAutoClose {
public:
    virtual ~IAutoClose() = default;
    virtual bool AutoCloseState() = 0;
};

/// A window that closes all others when it opens, and opens them again when it closes.
class ICloseOther {
public:
    virtual ~ICloseOther() = default;
};

/// A window that is drawn again when a new day begins.
class INewDayUpdateUI {
public:
    virtual ~INewDayUpdateUI() = default;
};

// IUpdate (each fixed step) and IUpdateTime (each second) from game/app/framework/GameModule.h work while it is open.

class BaseUi : public UiWindow {
public:
    BaseUi();
    ~BaseUi() override;

    Morvell::UiEnum UiEnum = Morvell::UiEnum::Count;
    Morvell::WindowInfo WindowInfo; ///< how it was opened last
    WindowAnimationType AnimationType = WindowAnimationType::None;
    bool IsMustSelfClose = false; ///< closing all windows leaves it open
    bool IsPopupWindow = false;   ///< one of the stacked ones
    bool IsClose = false;         ///< closing or closed
    Ref<BaseUi> parent, children; ///< set by TurnToOpenPanel

    // --- what other code asks of a window ---

    virtual Morvell::WinType WinType() const { return Morvell::WinType::Window; }
    /// The items that the resource bar shows over this window; none: no bar.
    virtual std::vector<int> ShowTopRes() const { return {}; }
    /// What it was opened with.
    virtual void SetValues(const Values& /*values*/) {}
    /// Draws it: `isOpen` while it opens, otherwise because something has changed.
    virtual void UpdatePanel(bool /*isOpen*/) {}
    /// Writes the texts that the code chooses; also after a change of the language.
    virtual void SetText() {}
    /// Scrolls a tutorial's target into view.
    virtual Routine GuideScroll(int scrollTargets);
    /// The part that a step of a tutorial points at.
    virtual Ref<UiObject> GetGuideTarget(const std::vector<int>& /*targetArgs*/) { return nullptr; }

    // --- opening and closing ---

    /// The steps of an opening. Windows are opened with UIServices::OpenWindow.
    void OpenPanel();
    /// Closes it without bringing back the windows that it closed.
    void DoClosePanel();
    /// Closes it as the player does.
    void ClosePanel();
    /// Opens another window from this one.
    virtual Ref<BaseUi> TurnToOpenPanel(Morvell::UiEnum className, UiLayer layer, UiPackageEnum packageName,
                                        bool isModal = false,
                                        WindowAnimationType windowAnimationType = WindowAnimationType::None,
                                        Values values = {});

    // --- what belongs to one opening ---

    /// Wraps what runs later (a reply, a finished load): it does nothing once this opening has ended.
    ///     ServerHelper::BuyItem(id, Guard([this](bool isBought) { ShowBought(isBought); }));
    template <class Action> auto Guard(Action action) const {
        return [opening = Ref<RefTarget>(_opening.get()), action = std::move(action)](auto&&... args) mutable {
            if (opening) action(std::forward<decltype(args)>(args)...);
        };
    }
    /// While it opens: an ICloseOther had closed it and now brings it back. It shows what it showed then.
    bool IsRestored() const { return _isRestored; }
    /// The host for routines, timers and tweens that end with this opening.
    Ref<RefTarget> Opening() const { return _opening.get(); }

    /// A red dot that is kept up to date while the window is open.
    void AddHint(std::shared_ptr<HintController> controller);

    /// Operations that are called by their names; empty unless a window fills it.
    std::map<std::string, std::function<void()>, std::less<>> Actions;
    void CallAction(std::string_view funcName);

protected:
    // --- what a window overrides ---

    virtual void GetAllComponent() {}  ///< finds its parts
    virtual void AddEvent() {}         ///< attaches its handlers
    virtual void DelEvent() {}         ///< takes them off
    virtual void OpenPanel_Derive() {} ///< prepares an opening
    virtual void OpenPanel_Complete() {}
    virtual void DoClosePanel_Derive() {} ///< lets go of what it holds
    virtual void OnClickBtn_Close() { ClosePanel(); }
    virtual void OnClickCom_BlackBG() { OnClickBtn_Close(); }
    virtual void AutoClose();

    /// For AddEvent: calls a method of this window when the object is clicked, until the window closes. An object that
    /// the layout lacks is left out.
    ///     ListenClick<&UIShopController::OnBuy>(Btn_Buy);
    template <auto Method> void ListenClick(const Ref<UiObject>& object) {
        if (!object) return;
        auto* window = static_cast<decltype(ClassOf(Method))>(this);
        object->OnClick.Add<Method>(window);
        RememberClickable(object, window);
    }

    Ref<UiButton> Btn_Close;
    Ref<UiObject> Com_BlackBG;
    Ref<UiGraph> AdaptivePanel;
    Ref<UiTransition> OpenEffect;

    void OnInit() override;
    void OnShown() override;
    void OnHide() override;
    void DoShowAnimation() override;
    void DoHideAnimation() override;

private:
    template <class Window, class... Args> static Window* ClassOf(void (Window::*)(Args...));
    void Step(const char* name, const std::function<void()>& step);
    void RememberClickable(const Ref<UiObject>& object, const void* owner);
    void ListenToTime(bool isOpen);
    void TryAutoClose();
    void CloseOthers();
    void StopAnimation();

    std::unique_ptr<RefTarget> _opening;                           ///< replaced when it closes
    std::vector<std::pair<Ref<UiObject>, const void*>> _clickable; ///< with the owners of the handlers
    std::vector<Ref<BaseUi>> _closedOtherWindows;
    bool _isRestored = false;
    std::vector<std::shared_ptr<HintController>> _hintControllers;
};

} // namespace Morvell
