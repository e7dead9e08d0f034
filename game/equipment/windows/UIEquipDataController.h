#pragma once
// One piece: its level, attribute and powers. An owned one (value: the piece) is worn, upgraded and taken apart from
// here; any other (values: its row and a quality) is only shown.
//
// Tutorials point at {1}: take apart; {2}: wear or take off; {3}: level up.

#include "game/equipment/Equip.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/Btn_Equip.h"

#include <optional>

namespace Morvell {

class UIEquipDataController : public BaseUi {
public:
    Morvell::WinType WinType() const override { return WinType::Dialog; }
    void SetValues(const Values& values) override;
    void SetText() override;
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void RefreshEquip();
    void RefreshSkills();
    void RefreshUpGradeData();
    void SetLevel();
    void SetPropertity();

    void UnloadAction();
    void Upgrade() { RequestUpgrade(false); }
    void FastUpgrade() { RequestUpgrade(true); }
    void RequestUpgrade(bool isFast);
    static void ShowChangePropertyToast(const Equip& changeEquip, int oldLevel, int oldProperty);
    void Retrogress();

    Ref<UiController> Com_Type, BtnStatus;
    Ref<UiText> Text_Title, Text_Title_EquipData, Text_Title_Affix, Text_EquipLevel, Text_PropertityValue,
        Ttext_SkillsTitle, Text_LevelUpTitle;
    Ref<UiLoader> Loader_Propertity;
    Ref<UiButton> Btn_Resolve_EquipData, Btn_Unload, Btn_UpLevel, Btn_FastUpLevel;
    Ref<UiList> List_Skills, List_Mats;
    Ref<UiTransition> UpEffect;
    std::optional<Btn_Equip> _cell;
    EquipPtr _equip;
    bool _isPreview = false;
    bool _isEquipped = false;           ///< when the window opened
    std::vector<ItemData> ConsumeItems; ///< for the next level
};

} // namespace Morvell
