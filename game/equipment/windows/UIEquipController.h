#pragma once
// The gear tab: the hero between his six slots, and below him the bag with the unworn pieces and the materials.
//
// Tutorials point at {1, n}: the bag's n-th cell; {2}: the first slot that holds a piece; {3, part}: a piece in the bag for
// this part, or any; {4}: one whose slot is empty.

#include "game/app/items/ItemData.h"
#include "game/equipment/Equip.h"
#include "game/equipment/UIhero.h"
#include "game/ui/BaseUi.h"

#include <functional>
#include <optional>

namespace Morvell {

class UIEquipController : public BaseUi {
public:
    void SetText() override;
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;
    /// The player wears another skin now.
    void ChangeSkin();

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    class UIEquipped;

    void RefreshEquipped(EquipPart part, bool isRefreshPro);
    void RefreshPro();
    void SetHeroModel(const HeroEquipData& model);
    void ChangeEquip(EquipPart part, int id);

    Ref<UiObject> ShowPiece(const std::function<bool(const Equip&)>& fits) const;
    void RefreshEquip();
    void FirstSetEquipList();
    bool IsMaterialsEntry(int index) const;
    void EquipRenderer(int index, const Ref<UiObject>& item);
    void ClickEquipList(UiTouch& touch);
    void ChangeSort();

    void EquipAdvance();
    void OpenRecycle();
    void OpenSkinPanel();
    void OpenEquipSuitPanel();

    Ref<UiList> List_Equipment;
    Ref<UiButton> Btn_ATK, Btn_HP, Btn_Sort, Btn_Advance, Btn_OpenRecycle, Btn_Skin, Btn_EquipAdv;
    Ref<UiText> Text_Title;
    Ref<UiGraph> Graph_Hero;
    Ref<UiController> IsEmpty;
    std::vector<std::shared_ptr<UIEquipped>> _uiEquippeds; ///< by part
    /// With materials, empty entries fill the last row, and one more stands for their panel.
    std::vector<EquipPtr> _equips;
    std::vector<ItemData> _itemDatas;
    float _lastSelectIndex = 0; ///< how far the bag was scrolled when a piece was chosen or the window closed
    std::optional<UIhero> _uIhero;
};

} // namespace Morvell
