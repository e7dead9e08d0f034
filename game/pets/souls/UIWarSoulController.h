#pragma once
// The war souls' screen: a row of tabs, and behind it the window of the chosen one.

#include "game/config/Enums.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

enum class MainMenuType;

class UIWarSoulController : public BaseUi {
    enum class WarSoulType { None = -1, Astrology, WarSoulGroup, Shrine };

    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

    void OnClickTab(UiTouch& touch);
    void OnMainMenuChange(MainMenuType) { ClosePanel(); }
    /// None closes the one that is open.
    void ShowChild(WarSoulType type);

    Ref<UiList> List_Type;
    Ref<BaseUi> _childUI;
    WarSoulType _curSoulType = WarSoulType::None;
};

} // namespace Morvell
