#pragma once
// The windows that undo what was put into a piece, and show what comes back. Value: the piece.

#include "game/equipment/Equip.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/PanelParts.h"

#include <optional>

namespace Morvell {

/// Two pages: back to level 1, and also down in quality.
class UIEquipReductionController : public BaseUi {
public:
    void SetValues(const Values& values) override { _equip = Arg<EquipPtr>(values, 0); }
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    struct EquipReduction : ReductionBase<EquipPtr> {
        using ReductionBase::ReductionBase;
        void SetData(EquipPtr equip) override { _cell.SetData(std::move(equip)).NoClick = true; }
    };

    bool IsQualityPage() const { return WinPageType->SelectedIndex() == 1; }
    void UpdatePage();
    void OnClickBtn_Reduction();

    Ref<UiController> WinPageType;
    Ref<UiList> List_PageTitle;
    std::optional<EquipReduction> Reduction;
    std::vector<ItemData> ConsumeItems; ///< the page's price
    EquipPtr _equip;
};

/// Only back to level 1; the piece's own window closes with it.
class UIEquipBreakDownController : public BaseUi {
public:
    void SetValues(const Values& values) override { _equip = Arg<EquipPtr>(values, 0); }
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    void OnClickBtn_BreakDown();

    Ref<UiList> List_Reward;
    Ref<UiButton> Btn_BreakDown;
    Ref<UiText> Text_Title;
    std::optional<Btn_Equip> _cell;
    EquipPtr _equip;
};

} // namespace Morvell
