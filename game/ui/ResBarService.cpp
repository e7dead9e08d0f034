#include "game/ui/ResBarService.h"

#include "engine/ui/UiRoot.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIResBarController.h"
#include "game/ui/UIServices.h"

#include <algorithm>
#include <utility>

namespace Morvell {

void ResBarService::CheckResBar(UiEnum uiEnum) {
    if (uiEnum != UiEnum::Panel_ResBar) _needCheckRes = true;
}

void ResBarService::Update() {
    if (std::exchange(_needCheckRes, false)) InterCheckRes();
}

void ResBarService::InterCheckRes() {
    UIServices& windows = UIServices::Instance();
    UiRoot& root = UiRoot::Instance();
    _openedList.clear();
    windows.GetAllOpenedWindow(_openedList);
    std::erase_if(_openedList, [](const Ref<BaseUi>& window) {
        return !window->IsShowing() || window->UiEnum == UiEnum::Panel_ResBar || window->ShowTopRes().empty();
    });
    if (_openedList.empty()) {
        windows.CloseWindow(UiEnum::Panel_ResBar);
        return;
    }
    const auto bar =
        windows.OpenWindow(UiEnum::Panel_ResBar, UiLayer::Lowest, UiPackageEnum::Public).As<UIResBarController>();
    // One that is on its way out still keeps the bar, but nothing new is shown for it.
    std::erase_if(_openedList, [](const Ref<BaseUi>& window) { return window->IsClose; });
    if (!bar || _openedList.empty()) return;
    const auto depth = [&](const Ref<BaseUi>& window) {
        return std::pair(window->SortingOrder(), root.GetChildIndex(window));
    };
    const Ref<BaseUi> top = *std::ranges::max_element(_openedList, {}, depth);
    bar->SetSortingOrder(top->SortingOrder());
    // Behind the window in the order of drawing; taking the bar out first may move the window one place down.
    const int place = root.GetChildIndex(top), barPlace = root.GetChildIndex(bar);
    root.SetChildIndex(bar, barPlace < place ? place : place + 1);
    bar->SetShowRes(top->ShowTopRes());
}

} // namespace Morvell
