#pragma once
// Merging: the player chooses a piece and its materials and sees what it will become, or has all low pieces merged.

#include "game/equipment/Equip.h"
#include "game/equipment/windows/AdvanceChoice.h"
#include "game/ui/BaseUi.h"

#include <array>
#include <functional>

namespace Morvell {

/// For AdvanceChoice.
struct EquipMerging {
    using Thing = Equip;
    static bool CanAdvance(const Equip& equip);
    static bool HasMaterials(const Equip& equip);
    static bool IsMaterial(const Equip& target, const Equip& other);
    static const std::vector<int>& Stones(const Equip& target);
    static int MaterialCount(const Equip& target);
    static std::function<bool(const EquipPtr&, const EquipPtr&)> Order();
};

class UIEquipAdvanceController : public BaseUi, public ICloseOther {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override { InitEquipData(); }
    void DoClosePanel_Derive() override;

private:
    using Choice = AdvanceChoice<EquipMerging>;
    class SelectEquip;
    /// A value as it is and as it will be.
    struct UIUpGradeDes {
        Ref<UiText> Title, Cur, Next;
        void Find(const Ref<UiComponent>& com);
        void SetData(int cur, int next) const;
    };

    void InitEquipData();
    void EquipRenderer(int index, const Ref<UiObject>& item);
    void OnClickList_EquipmentItem(UiTouch& touch);
    void Toggle(Choice::Entry& entry);
    void ShowChoice(bool isListNew);
    void RefreshAdvancePreviewView();
    void ShowChanges(const Equip& target, const Equip& next);
    void ShowMaterials(const Equip& target);
    void RefreshAdvanceBtnStatus();

    void Advance();
    void SigleAdvance();
    void SendAdvance();
    void QuickAdvance();
    void ChangeSort();
    void ShowHelpPanel();

    Ref<UiComponent> Com_Help, Com_LevelUpData;
    Ref<UiButton> Btn_Sort, Btn_QuickAdvance;
    Ref<UiList> List_Equipment;
    Ref<UiText> Text_Title, Text_Tip, Text_SkillTitle, Text_SkillName;
    Ref<UiController> HaveHint, AdvanceType, SkillState, HaveTarget;
    std::array<std::shared_ptr<SelectEquip>, 3> _slots; ///< of the choice: the target and two materials
    std::shared_ptr<SelectEquip> Btn_Result;
    UIUpGradeDes _levelUpGradeDes, _proUpGradeDes;
    Choice _choice;
};

} // namespace Morvell
