#pragma once
// The developers' layout editor; `./play open Panel_LevelEditor` opens it. A long press takes a monster from the list,
// a tap lifts one from the board, and the two tools below it put it down or delete it.

#include "game/creation/layouteditor/Map.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UILevelEditorController : public BaseUi {
public:
    /// Loads the monsters of the player's encyclopedia first.
    static void Open();

private:
    using DragMarker = LayoutEditor::DragMarker;

    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

    DragMarker& CreateMarker(const LayoutEditor::ChartData& chartData);
    bool HasEnergyFor(const LayoutEditor::ChartData& chartData) const;
    void UpdateChartEnergy();
    void SetChanged(bool isChanged) { ContentPane()->SetPage("saveMode", isChanged); }

    // One edit
    void OnLongPress(UiTouch& touch);
    void OnClickMarker(UiTouch& touch);
    void BeginEdit(DragMarker& marker, Vec2 screenPoint);
    void OnDragStart(UiTouch& touch);
    void OnDragMove(UiTouch& touch);
    void OnDragEnd(UiTouch& touch);
    void ShowTools(LayoutEditor::Cell* cell, bool canConfirm);
    void OnClickOK();
    void OnClickDel();
    void EndEdit();

    // The buttons
    void OnClickRecyle();
    void OnClickAutoLayout();
    void OnClickSave();
    void OnClickHome();

    Ref<UiList> m_Monsters;
    Ref<UiComponent> m_Tools;
    std::vector<LayoutEditor::ChartData> m_MonsterDatas; ///< the board and the markers point into it
    std::unique_ptr<LayoutEditor::Map> m_Map;
    Ref<DragMarker> Target;                  ///< that is being edited
    LayoutEditor::Cell* TouchCell = nullptr; ///< where it would be put down; none: nowhere
};

} // namespace Morvell
