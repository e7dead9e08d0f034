/*
 * Declares a window whose soul list is drawn from _uiWarSouls, a vector rebuilt on each full
 * refresh and on each change of sorting.
 */
#pragma once
// The line-ups, and below them all war souls of which the player has anything.

#include "game/ui/BaseUi.h"

namespace Morvell {

struct WarSpiritConfig;

class UIWarSoulGroupController : public BaseUi, public INewDayUpdateUI {
    // The order is that of the tabs in List_Type, whose index is cast to this type.
    enum class WarSoulSortType { Level, Quality };
    struct UIWarSoul {
        const WarSpiritConfig* Config = nullptr;
        int Level = 0; ///< 0: not awake
    };

    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void UpdatePanel(bool) override { Refresh(); }

    void Refresh();
    void RefreshGroup();
    void RefreshMyList();
    void ShowSoul(int index, const Ref<UiObject>& item) const;
    void OnClickGroup(UiTouch& touch);
    void OnClickSort(UiTouch&) { RefreshMyList(); }
    void OnClickPlace(UiTouch& touch);
    void OnClickSoul(UiTouch& touch);

    Ref<UiList> List_Group, List_GroupData, List_Type, List_MyList;
    // In the order shown; the renderer and the taps both index into it.
    std::vector<UIWarSoul> _uiWarSouls;
};

} // namespace Morvell
