#pragma once
// Items and equipment as buttons that a package makes itself: UiPackages::SetClass binds them to a layout.

#include "engine/ui/UiButton.h"
#include "game/app/items/ItemData.h"
#include "game/ui/cells/Com_GameItemBase.h"

#include <memory>
#include <optional>
#include <string>

namespace Morvell {

class Equip;

class UIItem : public UiButton {
public:
    std::optional<Morvell::ItemData> ItemData; ///< none: its row is shown without a count
    const Morvell::ItemConfig* ItemConfig = nullptr;
    std::string NumPrefix; ///< before the count: the title's Data in the layout
    int Number() const { return ItemData ? ItemData->Num : 0; }

    void OnConstructed() override { GetChildCom(); }
    virtual void SetItemData(const Morvell::ItemData& data);
    void SetItemData(int itemConfigId);
    virtual void RefreshItem();
    virtual void ClearData() { ItemData.reset(); }

protected:
    virtual void GetChildCom();
    Ref<UiLoader> LoaderBG;
    Ref<UiController> HaveNum;
};

class UIEquip : public UIItem {
public:
    std::shared_ptr<Morvell::Equip> Equip;
    const Morvell::EquipConfig* EquipConfig = nullptr;
    Ref<UiController> IsHint;   ///< the red dot; the owner's
    Ref<UiTransition> FilterIn; ///< lights it up

    using UIItem::SetItemData;
    void SetItemData(const Morvell::ItemData& data) override;
    virtual void SetEquipData(const std::shared_ptr<Morvell::Equip>& equip);
    virtual void SetEquipData(const Morvell::EquipConfig& row);
    void RefreshItem() override;
    void ClearData() override;
    void SetLevelData();

protected:
    void GetChildCom() override;

private:
    std::optional<Morvell::Com_EquipType> _equipType;
    std::optional<Morvell::Com_QualityAdd> _qualityAdd;
    Ref<UiController> HaveQA, IsDeity;
    Ref<UiText> Text_Level;
};

} // namespace Morvell
