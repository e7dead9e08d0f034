#pragma once
// The encyclopedia's list: bosses and other monsters, dark until the player has beaten one.

#include "game/ui/BaseUi.h"

namespace Morvell {

enum class MainMenuType;
struct MonsterChartConfig;

class UIMonsterChartController : public BaseUi {
    class Com_ChartItem;

    void GetAllComponent() override;
    void SetText() override;
    void OpenPanel_Derive() override;
    void UpdatePanel(bool) override { UpdateContent(); }
    void DoClosePanel_Derive() override;

    void OnMainMenuChange(MainMenuType) { ClosePanel(); }
    void OnClickMenu(UiTouch& touch);
    void ChangeMenu(int menu);
    void UpdateContent();

    Ref<UiList> ListMenus, ListContent;
    int nowMenu = 0; ///< a MonsterCharType
    std::vector<const MonsterChartConfig*> showMonsterChart;
};

} // namespace Morvell
