#pragma once
// A cell inside an item component ("Com_Item" or one like it). Besides things by their ids it shows owned equipment,
// pets and war souls.

#include "game/app/items/AwardServices.h"
#include "game/ui/cells/Com_GameItemBase.h"

#include <memory>

namespace Morvell {

class Equip;
class PetData;
struct WarSoul;

class Com_ItemBase : public Com_GameItemBase {
public:
    explicit Com_ItemBase(const Ref<UiComponent>& item);
    Ref<UiComponent> Com_Item;

    /// What it shows, when it is an owned thing: one of them.
    std::shared_ptr<Morvell::Equip> Equip;
    std::shared_ptr<Morvell::PetData> PetData;
    std::shared_ptr<Morvell::WarSoul> WarSoul;
    void ClearData();

    using Com_GameItemBase::SetData;
    void SetData(const ItemData& item) override;
    // By value: a cell may be given what it shows already.
    virtual Com_ItemBase& SetData(std::shared_ptr<Morvell::Equip> equip);
    virtual Com_ItemBase& SetData(std::shared_ptr<Morvell::PetData> pet);
    virtual Com_ItemBase& SetData(std::shared_ptr<Morvell::WarSoul> warSoul);
    void SetData(const Morvell::ItemConfig& row);
    void SetData(const PetConfigMeg& pet);
    virtual void SetData(const Morvell::WarSpiritConfig& row);
    virtual void SetData(const Morvell::SkinConfig& row);

    virtual void Show(bool /*isShown*/) {}
    void ShowTip() override { ShowTips(Com_Item); }
};

} // namespace Morvell
