/*
 * Fills a slot with a piece of equipment, a pet or a bare id and lays level, in-use mark and state
 * over the base cell. The overloads that take a thing keep its pointer, clear the other one and
 * pass id and quality to the base SetData, which picks icon and frame. The displays as material,
 * as an empty slot and after the next advance are built on that: they call SetData first and then
 * overwrite parts of what it drew, so the order matters.
 */
#include "game/ui/cells/Btn_AdvEquip.h"

#include "engine/base/Log.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/EquipRows.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/EquipServices.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/LevelTag.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Btn_AdvEquip::Btn_AdvEquip(const Ref<UiComponent>& component)
    : Com_GameItemBase(Btn_ItemContainer::GetContainer(component)), Com(component) {
    IsEquipped = Com->GetController("IsEquipped");
    Com_State = Com->GetController("Com_State");
    HaveHint = Com->GetController("HaveHint");
    Text_Level = Com->GetText("Text_Level");
    Btn_Equipped = Com->GetButton("Btn_Equipped");
}

void Btn_AdvEquip::ClearData() {
    Equip = nullptr;
    PetData = nullptr;
}

void Btn_AdvEquip::ShowInUse(bool isInUse, int textId) {
    SetPart(IsEquipped, isInUse);
    // While the thing is not in use, the button keeps its earlier text and the page of IsEquipped
    // alone changes.
    if (isInUse) SetPart(Btn_Equipped, LanguageHelper::GetLanguage(textId));
}

void Btn_AdvEquip::ShowLevel(int level, bool isShown) {
    SetPart(Text_Level, isShown ? LevelTagInCapitals(level) : "");
}

void Btn_AdvEquip::SetData(const std::shared_ptr<Morvell::Equip>& equip, bool showLevel) {
    PetData = nullptr;
    Equip = equip;
    // A count of 0 makes the base cell hide its number, which it shows from 1 upwards.
    SetData(equip->Config->Id, equip->SaveData->EquipQuality, 0);
    ShowInUse(EquipServices::Instance().IsEquipped(*equip), 110139);
    ShowLevel(equip->SaveData->Level, showLevel);
}

void Btn_AdvEquip::SetData(const std::shared_ptr<Morvell::PetData>& pet, bool showLevel) {
    Equip = nullptr;
    PetData = pet;
    SetData(pet->Config->Id, pet->SaveData.EquipQuality, 0);
    ShowInUse(PetServices::Instance().IsEquipedPet(pet->SaveData.Identify), 302219);
    ShowLevel(pet->SaveData.Level, showLevel);
}

// The last parameter is ignored and serves to pick this overload, which also clears the mark and
// the level. The call with three arguments goes to the base and leaves both as they were.
void Btn_AdvEquip::SetData(int id, int quality, int num, bool /*isRandom*/) {
    SetData(id, quality, num);
    SetPart(IsEquipped, 0);
    SetPart(Text_Level, "");
}

void Btn_AdvEquip::ShowAsMaterial(bool showMask) {
    SetPart(IsEquipped, 0);
    SetPart(Text_Level, "");
    // Cleared before ShowMask, which asks the sign whether it has a picture and would otherwise
    // darken it too.
    Com_QualityAdd.SetData();
    ShowMask(showMask);
}

void Btn_AdvEquip::ShowAsEmpty(bool showMask) {
    // Takes the picture that SetData has just put into the corner sign, so SetData must run first.
    // A frame without a PartBG leaves that sign empty, and the icon becomes empty with it.
    if (Com_Grade.Loader_Part) SetPart(Icon, Com_Grade.Loader_Part->Url());
    ShowAsMaterial(showMask);
}

void Btn_AdvEquip::SetDefaultIcon(const std::shared_ptr<Morvell::Equip>& equip, bool showMask) {
    SetData(equip);
    ShowAsEmpty(showMask);
}
void Btn_AdvEquip::SetDefaultIcon(const std::shared_ptr<Morvell::PetData>& pet, bool showMask) {
    SetData(pet);
    ShowAsEmpty(showMask);
}

void Btn_AdvEquip::SetOrginCopyEquip(const std::shared_ptr<Morvell::Equip>& equip, bool showMask) {
    // Equip then points to the copy. The overload for pets shows the pet it was given.
    SetData(equip->Copy(false));
    ShowAsMaterial(showMask);
}
void Btn_AdvEquip::SetOrginCopyEquip(const std::shared_ptr<Morvell::PetData>& pet, bool showMask) {
    SetData(pet);
    ShowAsMaterial(showMask);
}

void Btn_AdvEquip::SetNextQualityEquip(const std::shared_ptr<Morvell::Equip>& equip) {
    const std::shared_ptr<Morvell::Equip> copy = equip->Copy(false);
    if (!copy->QualityConfig || copy->QualityConfig->IsCompose == 0) {
        LogError("复制了一个错误的装备 装备等级已经达到上限 Identify:{}", equip->SaveData->Identify.Value());
        // Leaves before SetData, so the slot goes on showing what it had.
        return;
    }
    // SetData reads the quality from SaveData, so the new one has to be in the copy before it is
    // shown.
    copy->SaveData->EquipQuality = copy->QualityConfig->EquipComposeQuality;
    copy->Refresh();
    SetData(copy);
}
void Btn_AdvEquip::SetNextQualityEquip(const std::shared_ptr<Morvell::PetData>& pet) {
    const std::shared_ptr<Morvell::PetData> copy = pet->Copy(false);
    // A pet without a next step is still shown, at the quality it has now.
    if (copy->QualityConfig && copy->QualityConfig->IsPetCompose == 1) {
        copy->SaveData.EquipQuality = copy->QualityConfig->PetComposeQuality;
        copy->Refresh();
    }
    SetData(copy);
}

void Btn_AdvEquip::SetCom_State(int state) {
    SetPart(Com_State, state);
    ShowMask(state > 0);
    Com->SetTouchable(state < 2);
}
// Without the controller the slot counts as open.
int Btn_AdvEquip::GetCom_State() const { return Com_State ? Com_State->SelectedIndex() : 0; }
void Btn_AdvEquip::SetHint(bool isShown) { SetPart(HaveHint, isShown); }

} // namespace Morvell
