/*
 * Reduces owned things and config rows to an id, a quality and a count, and hands these to the
 * SetData of the base cell. ClearData comes first on each path, so a reused cell does not keep the
 * owned thing it showed before. For equipment and pets the pointer is stored before the base is
 * filled, so that SetText already finds it.
 */
#include "game/ui/cells/Com_ItemBase.h"

#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/config/rows/TalentRows.h"
#include "game/config/rows/WarSoulRows.h"
#include "game/equipment/Equip.h"
#include "game/pets/PetData.h"
#include "game/pets/souls/WarSoul.h"

namespace Morvell {

Com_ItemBase::Com_ItemBase(const Ref<UiComponent>& item)
    : Com_GameItemBase(item->GetCom("Com_GameItemBase")), Com_Item(item) {
    // Touches pass the inner cell by and reach the item component around it, whose own showMask is
    // used as well.
    Com_Base->SetTouchable(false);
    showMask = item->GetController("showMask");
}

void Com_ItemBase::ClearData() {
    Equip = nullptr;
    PetData = nullptr;
    WarSoul = nullptr;
    EquipConfig = nullptr;
    PetConfig = nullptr;
    WarSpiritConfig = nullptr;
}

void Com_ItemBase::SetData(const ItemData& item) {
    ClearData();
    Com_GameItemBase::SetData(item);
}

Com_ItemBase& Com_ItemBase::SetData(std::shared_ptr<Morvell::Equip> equip) {
    ClearData();
    Equip = equip;
    // The quality is that of the owned piece, not of its row; the count 0 keeps the number hidden.
    SetData(equip->Config->Id, equip->SaveData->EquipQuality, 0);
    return *this;
}

Com_ItemBase& Com_ItemBase::SetData(std::shared_ptr<Morvell::PetData> pet) {
    ClearData();
    PetData = pet;
    SetData(pet->Config->Id, pet->SaveData.EquipQuality, 0);
    return *this;
}

Com_ItemBase& Com_ItemBase::SetData(std::shared_ptr<Morvell::WarSoul> warSoul) {
    // Here the pointer is stored last, because the overload for the row calls ClearData and would
    // wipe it.
    SetData(*warSoul->Config);
    WarSoul = warSoul;
    return *this;
}

void Com_ItemBase::SetData(const Morvell::ItemConfig& row) {
    ClearData();
    SetData(row.Id, static_cast<int>(row.Quality), 0);
}

void Com_ItemBase::SetData(const PetConfigMeg& pet) {
    ClearData();
    SetData(pet.Config->Id, pet.PetQuality, 0);
}

void Com_ItemBase::SetData(const Morvell::WarSpiritConfig& row) {
    ClearData();
    SetData(row.Id, static_cast<int>(row.Quality), 0);
}

void Com_ItemBase::SetData(const Morvell::SkinConfig& row) {
    ClearData();
    SetData(row.Id, static_cast<int>(row.Quality), 0);
}

} // namespace Morvell
