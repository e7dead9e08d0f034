#pragma once
// The window manager: opens, closes, refreshes and finds all windows by their ids.
//
//     UIServices::Instance().OpenWindow(UiEnum::Panel_Setting, UiLayer::Middle, UiPackageEnum::Setting);
//     UIServices::Instance().CloseWindow(UiEnum::Panel_Setting);
//
// A window object is made when its window opens for the first time and kept. How a new window is added stands in
// docs/ADDING.md.

#include "engine/ui/UiComponent.h"
#include "game/app/framework/Singleton.h"
#include "game/ui/FlyingRewards.h"
#include "game/ui/Masks.h"
#include "game/ui/PopupQueue.h"
#include "game/ui/Toasts.h"
#include "game/ui/WindowInfo.h"
#include "game/ui/WindowShortcuts.h"
#include "game/ui/cells/AdvertButtons.h"

#include <array>
#include <functional>
#include <string>
#include <vector>

namespace Morvell {

class BaseUi;

class UIServices : public Singleton<UIServices>,
                   public PopupQueue,
                   public Toasts,
                   public Masks,
                   public WindowShortcuts,
                   public FlyingRewards,
                   public AdvertButtons {
public:
    UIServices();
    ~UIServices() override;

    /// Binds the class of a window to its id.
    template <class T> static void SetClass(UiEnum className) {
        _makers[static_cast<int>(className)] = []() -> BaseUi* { return new T; };
    }
    /// False for the few ids that no window has.
    static bool HasClass(UiEnum className) { return _makers[static_cast<int>(className)] != nullptr; }

    // --- opening and closing ---

    /// None, logged, when it has no class or layout. A window that shows already stays as it is.
    Ref<BaseUi> OpenWindow(UiEnum className, UiLayer layer, UiPackageEnum packageName, bool isModal = false,
                           WindowAnimationType windowAnimationType = WindowAnimationType::None, Values values = {});
    Ref<BaseUi> RestoreWindow(const WindowInfo& info);
    /// False when it is not open.
    bool CloseWindow(UiEnum className);
    /// Opens it when no other stacked window shows; of those that wait the latest comes next.
    Ref<BaseUi> PopupWindow(UiEnum className, UiLayer layer, UiPackageEnum packageName, bool isModal = false,
                            WindowAnimationType windowAnimationType = WindowAnimationType::None, Values values = {});
    /// All but those that close themselves, such as the loading window.
    void CloseAllWindow();
    /// The same but for one; answers what it has closed.
    std::vector<Ref<BaseUi>> CloseAllWindowExceptSelf(UiEnum self);
    void BackToMainMenu();

    // --- open windows ---

    void UpdateWindow(UiEnum className);
    void UpdateWindow_NewDay();
    /// Writes all texts again: the language has changed.
    void SetAllText();
    void CallAction(const std::string& actName);
    bool IsWindowOpen(UiEnum className) const { return bool(_opened[static_cast<int>(className)]); }
    /// Whether another window lies over an open one. Bars, bubbles, and what only passes by do not count.
    bool IsCovered(UiEnum className) const;
    bool ExistsWindow(const std::function<bool(BaseUi&)>& predicate) const;
    void GetAllOpenedWindow(std::vector<Ref<BaseUi>>& list) const;
    int CheckOpenPanelCount() const;

    /// A window that was opened at least once, also when it is closed now; none, logged, when it was not.
    template <class T> Ref<T> GetWindow(UiEnum className) const {
        return FindCreated(className, false).template As<T>();
    }
    template <class T> Ref<T> GetOpenedWindow(UiEnum className) const {
        return FindCreated(className, true).template As<T>();
    }
    /// A window that is open, logged when it is not; TryGet logs nothing.
    template <class T> Ref<T> GetOpeningWindow(UiEnum className) const {
        if (!IsWindowOpen(className)) ReportNotOpened(className);
        return TryGetOpeningWindow<T>(className);
    }
    template <class T> Ref<T> TryGetOpeningWindow(UiEnum className) const {
        return _opened[static_cast<int>(className)].template As<T>();
    }

    // --- packages and repeated components ---

    /// Holds a package, which is loaded when needed.
    void AddPackage(UiPackageEnum packageName);
    void RemovePackage(const std::string& packageName);
    /// A component that comes and goes often: taken from a pool and given back to it.
    Ref<UiComponent> CreateRepeatGCom(UiPackageEnum packageName, const std::string& comName);
    void RecycleRepeatGCom(Ref<UiComponent> component);

    // --- tall screens ---

    static constexpr int FullScreenMove = 44;
    bool IsFullScreen = false; ///< taller than 16:9: the top is kept clear of the camera
    int UiMoveDis = 0, HalfUiMoveDis = 0;

    // --- called by windows ---

    std::vector<Ref<BaseUi>> NewDayUpdateUI;
    void OnWindowClose(UiEnum className);
    void OnClosePopupWindow();

private:
    static constexpr int Count = static_cast<int>(UiEnum::Count);
    Ref<BaseUi> GetBaseUi(UiEnum className, UiPackageEnum packageName);
    Ref<BaseUi> CreateWindow(UiEnum className, UiPackageEnum packageName);
    void ShowPopupWindow();
    Ref<BaseUi> FindCreated(UiEnum className, bool isError) const;
    static void ReportNotOpened(UiEnum className);

    static inline std::array<BaseUi* (*)(), Count> _makers{};
    std::array<Ref<BaseUi>, Count> _created, _opened; ///< by id; the created ones are owned
    std::vector<Ref<BaseUi>> _waitOpenUiStack;
    Ref<BaseUi> _openedPopupUi;
};

} // namespace Morvell
