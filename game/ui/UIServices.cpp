/*
 * Keeps windows in two tables indexed by UiEnum: _created holds the objects made so far, _opened
 * those that are open. OpenWindow gets the object through GetBaseUi, fills in its settings and
 * opens it; CloseWindow starts the closing, and OnWindowClose clears the entry, lets the popup
 * queue go on and gives up the package. Stacked windows take another path: PopupWindow puts them
 * on _waitOpenUiStack, and ShowPopupWindow opens them one at a time.
 */
#include "game/ui/UIServices.h"

#include "engine/base/Log.h"
#include "engine/scene/Device.h"
#include "engine/ui/UiButton.h"
#include "engine/ui/UiPackages.h"
#include "engine/ui/UiRoot.h"
#include "game/app/RoutineHelper.h"
#include "game/app/sound/AudioServices.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/ui/AllWindows.h"
#include "game/ui/BaseUi.h"
#include "game/ui/ResBarService.h"
#include "game/ui/UIPackageServices.h"
#include "game/ui/UiCodeHelper.h"

#include <algorithm>

namespace Morvell {

namespace {
/// One frame later, also when the button's window has closed by then.
void PlayClickSound(UiButton& button) {
    // Sound and helper are copied into the closure, so nothing of the button is touched a frame
    // later. A helper decides alone, and its 0 means silence; without one, the button's own sound
    // counts, and 0 there falls back to 11000.
    RoutineHelper::DelayToDo(RoutineRunner::Instance(), DELAY::WaitForNextFrame,
                             [own = button.Sound, helper = button.SoundHelper] {
                                 constexpr int usual = 11000;
                                 const int sound = helper ? helper() : own ? own : usual;
                                 if (sound) AudioServices::Instance().Play2DSound(sound);
                             });
}
} // namespace

UIServices::UIServices() {
    RegisterAllWindows();
    UiButton::OnAnyClick.Add(this, "sound", PlayClickSound);
    const Vec2 screen = Device::ScreenSize();
    // 1080 x 1920 gives 1.777 and stays below the limit; 1080 x 2340 gives 2.17, so the distances
    // become 44 and 22.
    IsFullScreen = screen.y / screen.x > 1.78f;
    if (!IsFullScreen) return;
    UiMoveDis = FullScreenMove;
    HalfUiMoveDis = FullScreenMove / 2;
}

UIServices::~UIServices() {
    // The table is static and would outlive this object, so it is emptied by hand.
    _makers = {};
    for (const Ref<BaseUi>& window : _created)
        if (window) window->Dispose();
}

Ref<BaseUi> UIServices::GetBaseUi(UiEnum className, UiPackageEnum packageName) {
    AddPackage(packageName);
    // A reference into the table, so the assignment below stores the new window. After a failure
    // the entry stays empty and the next call tries again.
    Ref<BaseUi>& window = _created[static_cast<int>(className)];
    if (!window) window = CreateWindow(className, packageName);
    return window;
}

Ref<BaseUi> UIServices::CreateWindow(UiEnum className, UiPackageEnum packageName) {
    const std::string layout(NameOf(className)), package(NameOf(packageName));
    const std::string windowClass = UiCodeHelper::GetClassName(layout);
    const char* error = "the package has no such layout";
    // The text about the layout stands unless there is no maker, so the log below names the step
    // that failed.
    if (const auto make = _makers[static_cast<int>(className)]; !make)
        error = "there is no such class";
    else if (const Ref<UiComponent> content = UiPackages::Create(package, layout).As<UiComponent>()) {
        const Ref<BaseUi> window = make();
        window->SetName(windowClass);
        window->UiEnum = className;
        window->SetContentPane(content);
        return window;
    }
    LogError("打开界面错误\n{}\n{}\n{}\n{}", package, layout, windowClass, error);
    return nullptr;
}

Ref<BaseUi> UIServices::OpenWindow(UiEnum className, UiLayer layer, UiPackageEnum packageName, bool isModal,
                                   WindowAnimationType windowAnimationType, Values values) {
    const Ref<BaseUi> window = GetBaseUi(className, packageName);
    if (!window) return nullptr;
    // RestoreWindow can open the window again from this record, and OnWindowClose and IsCovered
    // read it. The values have been moved into it, so SetValues below must take them from there.
    window->WindowInfo = {className, layer, packageName, isModal, windowAnimationType, std::move(values)};
    if (!window->IsShowing()) {
        // Entered before SetValues and OpenPanel, so code that runs during the opening already
        // finds the window as open.
        if (!IsWindowOpen(className)) _opened[static_cast<int>(className)] = window;
        window->IsPopupWindow = false;
        if (isModal) LogWarning("{} is modal: it may leave touches locked", NameOf(className));
        window->SetModal(isModal);
        window->SetSortingOrder(static_cast<int>(layer));
        Guarded([&] { window->SetValues(window->WindowInfo.Values); });
        window->AnimationType = windowAnimationType;
        window->OpenPanel();
        TrackCustom::StartPage(className);
    }
    ResBarService::Instance().CheckResBar(className);
    return window;
}

Ref<BaseUi> UIServices::RestoreWindow(const WindowInfo& info) {
    // OpenWindow takes its arguments by value, so info may be the window's own WindowInfo, which
    // is overwritten there.
    return OpenWindow(info.ClassName, info.Layer, info.PackageName, info.IsModal, info.AnimationType, info.Values);
}

bool UIServices::CloseWindow(UiEnum className) {
    const Ref<BaseUi> window = _opened[static_cast<int>(className)];
    // A window already marked IsClose is refused, so a second call does not close it twice.
    if (!window || !window->IsShowing() || window->IsClose) return false;
    window->DoClosePanel();
    TrackCustom::EndPage(className);
    ResBarService::Instance().CheckResBar(className);
    return true;
}

void UIServices::OnWindowClose(UiEnum className) {
    Ref<BaseUi>& entry = _opened[static_cast<int>(className)];
    // The entry is emptied first, while the local Ref keeps the window for the steps below. If the
    // popup queue opens the same id again, its new entry is left alone.
    const Ref<BaseUi> window = std::exchange(entry, nullptr);
    if (!window) return LogWarning("CloseWindow window {} not in showing", NameOf(className));
    const std::string package(NameOf(window->WindowInfo.PackageName)); // the queue may open it again from another
    OnCloseUI_UpdatePopup(className);
    RemovePackage(package);
    ResBarService::Instance().CheckResBar(className); // it may have kept the bar until now
}

// Stacked windows.

Ref<BaseUi> UIServices::PopupWindow(UiEnum className, UiLayer layer, UiPackageEnum packageName, bool /*isModal*/,
                                    WindowAnimationType windowAnimationType, Values values) {
    const Ref<BaseUi> window = GetBaseUi(className, packageName);
    if (!window) return nullptr;
    if (!window->IsShowing()) {
        window->IsPopupWindow = true;
        window->SetModal(false);
        window->SetSortingOrder(static_cast<int>(layer));
        Guarded([&] { window->SetValues(values); });
        window->AnimationType = windowAnimationType;
        // Stacked windows get no entry in _opened here, so IsWindowOpen does not report them on
        // account of this call.
        _waitOpenUiStack.push_back(window);
    }
    ShowPopupWindow();
    return window;
}

void UIServices::ShowPopupWindow() {
    if (_openedPopupUi || _waitOpenUiStack.empty()) return;
    // The latest comes first: while A shows and B, then C are waiting, closing A opens C, and B
    // follows after C.
    _openedPopupUi = _waitOpenUiStack.back();
    _waitOpenUiStack.pop_back();
    _openedPopupUi->OpenPanel();
}

void UIServices::OnClosePopupWindow() {
    // Has to be cleared first, because ShowPopupWindow does nothing while a stacked window is set.
    _openedPopupUi = nullptr;
    ShowPopupWindow();
}

// Many at once. Closing changes the list of open windows: they are collected first.

std::vector<Ref<BaseUi>> UIServices::CloseAllWindowExceptSelf(UiEnum self) {
    std::vector<Ref<BaseUi>> closed;
    for (const Ref<BaseUi>& window : _opened)
        if (window && !window->IsMustSelfClose && !window->IsClose && window->UiEnum != self) closed.push_back(window);
    // The lowest first: opened again in this order, they lie as before.
    std::ranges::stable_sort(closed, {}, [](const auto& window) { return UiRoot::Instance().GetChildIndex(window); });
    for (const Ref<BaseUi>& window : closed) CloseWindow(window->UiEnum);
    return closed;
}

// Count is the size of the tables and no window's id, so no window is spared as self.
void UIServices::CloseAllWindow() { CloseAllWindowExceptSelf(UiEnum::Count); }

// Unlike CloseAllWindow, this also closes windows with IsMustSelfClose; only the main panel is
// left out.
void UIServices::BackToMainMenu() {
    std::vector<Ref<BaseUi>> opened;
    GetAllOpenedWindow(opened);
    for (const Ref<BaseUi>& window : opened)
        if (window->UiEnum != UiEnum::Panel_Main) CloseWindow(window->UiEnum);
}

// Open windows.

void UIServices::UpdateWindow(UiEnum className) {
    const Ref<BaseUi> window = _opened[static_cast<int>(className)];
    if (window && window->IsShowing()) Guarded([&] { window->UpdatePanel(false); });
}

void UIServices::UpdateWindow_NewDay() {
    // Loops over a copy, so a window may change NewDayUpdateUI during its UpdatePanel without
    // breaking the loop.
    for (const Ref<BaseUi>& window : std::vector(NewDayUpdateUI))
        if (window && window->IsShowing()) Guarded([&] { window->UpdatePanel(false); });
}

void UIServices::SetAllText() {
    UiPackages::RefreshTexts();
    std::vector<Ref<BaseUi>> opened;
    GetAllOpenedWindow(opened);
    for (const Ref<BaseUi>& window : opened) Guarded([&] { window->SetText(); });
}

void UIServices::CallAction(const std::string& actName) {
    std::vector<Ref<BaseUi>> opened;
    GetAllOpenedWindow(opened);
    for (const Ref<BaseUi>& window : opened) Guarded([&] { window->CallAction(actName); });
}

bool UIServices::ExistsWindow(const std::function<bool(BaseUi&)>& predicate) const {
    return std::ranges::any_of(_opened, [&](const Ref<BaseUi>& window) { return window && predicate(*window); });
}

bool UIServices::IsCovered(UiEnum className) const {
    const Ref<BaseUi>& lower = _opened[static_cast<int>(className)];
    const auto depth = [](const Ref<BaseUi>& window) { // by its own layer the resource bar is the lowest
        // Pairs compare the layer first; the child index decides only between windows of the same
        // layer.
        return std::pair(window->WindowInfo.Layer, UiRoot::Instance().GetChildIndex(window));
    };
    // False when the window is not open. The window never covers itself, as its depth is not
    // greater than its own.
    return lower && ExistsWindow([&](BaseUi& window) {
               return !window.IsClose && window.UiEnum != UiEnum::Panel_Main && window.WinType() != WinType::Tips &&
                      window.WindowInfo.Layer != UiLayer::High && depth(&window) > depth(lower);
           });
}

void UIServices::GetAllOpenedWindow(std::vector<Ref<BaseUi>>& list) const {
    for (const Ref<BaseUi>& window : _opened)
        if (window) list.push_back(window);
}

int UIServices::CheckOpenPanelCount() const {
    return static_cast<int>(std::ranges::count_if(_opened, [](const Ref<BaseUi>& window) { return bool(window); }));
}

Ref<BaseUi> UIServices::FindCreated(UiEnum className, bool isError) const {
    const Ref<BaseUi>& window = _created[static_cast<int>(className)];
    if (window) return window;
    // The flag changes only how the miss is logged, as an error or a warning; the answer is none
    // either way.
    if (isError)
        ReportNotOpened(className);
    else
        LogWarning("GetWindow window {} not created", NameOf(className));
    return nullptr;
}

void UIServices::ReportNotOpened(UiEnum className) {
    LogError("GetOpenedWindow window {} not opened", NameOf(className));
}

// Packages and repeated components.

void UIServices::AddPackage(UiPackageEnum packageName) {
    UIPackageServices::Instance().AddPackage(std::string(NameOf(packageName)));
}

void UIServices::RemovePackage(const std::string& packageName) {
    UIPackageServices::Instance().RemovePackage(packageName);
}

Ref<UiComponent> UIServices::CreateRepeatGCom(UiPackageEnum packageName, const std::string& comName) {
    // Package and component name form the key of the pool. This call itself adds no hold on the
    // package.
    return UiPackages::TakeFromPool("ui://" + std::string(NameOf(packageName)) + "/" + comName).As<UiComponent>();
}

void UIServices::RecycleRepeatGCom(Ref<UiComponent> component) { UiPackages::PutIntoPool(std::move(component)); }

} // namespace Morvell
