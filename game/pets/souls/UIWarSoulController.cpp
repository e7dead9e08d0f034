/*
 * Keeps at most one child window open behind the tabs. Opening starts with the first tab, a tap
 * swaps the child through ShowChild, and closing goes the same way with None. Opening and closing
 * also switch the main panel's top bar, if that panel is open.
 */
#include "game/pets/souls/UIWarSoulController.h"

#include "engine/ui/UiList.h"
#include "game/app/framework/EventServices.h"
#include "game/screens/hub/TopBar.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
void FrameSoulScreen(bool isOpen) {
    UIServices& windows = UIServices::Instance();
    const auto main = windows.TryGetOpeningWindow<UIMainController>(UiEnum::Panel_Main);
    if (!main) return;
    main->TopBar->SetStatus(isOpen ? TopBarStatus::Status3 : TopBarStatus::Status1);
    if (!isOpen) windows.ShowContent_Main(true); // the house has hidden it
}
} // namespace

void UIWarSoulController::GetAllComponent() {
    List_Type = ContentPane()->GetList("List_Type");
    List_Type->OnClickItem.Add<&UIWarSoulController::OnClickTab>(this);
}

void UIWarSoulController::AddEvent() {
    EventServices::AddListener<&UIWarSoulController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
}

void UIWarSoulController::DelEvent() {
    EventServices::RemoveListener<&UIWarSoulController::OnMainMenuChange>(CustomEventType::MainMenuStateChange, this);
}

void UIWarSoulController::OpenPanel_Derive() {
    List_Type->SetSelectedIndex(0);
    ShowChild(WarSoulType::Astrology);
    FrameSoulScreen(true);
}

void UIWarSoulController::DoClosePanel_Derive() {
    ShowChild(WarSoulType::None);
    FrameSoulScreen(false);
}

void UIWarSoulController::OnClickTab(UiTouch& touch) {
    // The tab's position is the enum value, so the order of the tabs has to follow WarSoulType:
    // index 2 is Shrine.
    ShowChild(static_cast<WarSoulType>(List_Type->GetChildIndex(touch.Item)));
}

void UIWarSoulController::ShowChild(WarSoulType type) {
    constexpr std::array windows{UiEnum::Panel_Astrology, UiEnum::Panel_WarSoulGroup, UiEnum::Panel_Shrine};
    // A second tap on the current tab ends here and leaves its window as it is.
    if (std::exchange(_curSoulType, type) == type) return;
    // The child may have closed by itself, hence the look at IsClose.
    if (const Ref<BaseUi> open = std::exchange(_childUI, nullptr); open && !open->IsClose) open->ClosePanel();
    // None is -1 and would be far out of range as an index.
    if (type != WarSoulType::None)
        _childUI = UIServices::Instance().OpenWindow(windows.at(static_cast<std::size_t>(type)), UiLayer::Low,
                                                     UiPackageEnum::WarSoul);
}

} // namespace Morvell
