/*
 * Shows a pet in a slot: UIPetModel hosts its model in a graph, and UIPetSolt adds the name,
 * level, type and quality around it. SetPet is the way in for both, and null empties them. A
 * repeated call with the same pet rewrites the texts but keeps the model.
 */
#include "game/pets/windows/UIPetSolt.h"

#include "engine/draw/Puppet.h"
#include "engine/scene/SceneObject.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/pets/windows/PetWindowParts.h"
#include "game/resources/ResourcesService.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

UIPetModel::UIPetModel(const Ref<UiComponent>& com)
    : Root_Pet(com->GetGraph("Root_Pet")), GradeType(com->GetController("GradeType")) {}

void UIPetModel::SetPet(const std::shared_ptr<PetData>& pet) {
    constexpr float pixelsPerUnit = 180;
    if (pet == _pet) return;
    _pet = pet;
    // The graph lets go of the model before it is destroyed, and _model is cleared so that a later
    // call cannot destroy it twice.
    if (Root_Pet) Root_Pet->ClearSceneObject();
    if (_model) _model->Destroy();
    _model = nullptr;
    if (!pet) return;

    const PetConfig& row = *pet->Config;
    SetPart(GradeType, static_cast<int>(row.Grade));
    _model = ResourcesService::Instance().GetSceneObject(row.ModelAB, row.ModelName);
    if (!_model) return;
    _model->SetLocalRotation(row.PetOrientation);
    if (const Ref<Puppet> puppet = _model->GetInChildren<Puppet>()) puppet->Play("Idle", true);
    Root_Pet->SetSceneObject(_model, pixelsPerUnit);
    // The y axis is turned round for the UI: a translation of (10, 20) becomes an offset of (10,
    // -20).
    Root_Pet->SetHostedOffset({row.PetTranslation.x, -row.PetTranslation.y});
}

void UIPetModel::SetScale(float pixelsPerUnit) { Root_Pet->SetHostedScale(pixelsPerUnit); }

UIPetSolt::UIPetSolt(const Ref<UiComponent>& button)
    : Btn(button), ShowShadow(button->GetController("ShowShadow")), ShowArrow(button->GetController("ShowArrow")),
      Text_Name(button->GetText("Text_Name")), Text_Pro(button->GetText("Text_Pro")),
      Com_Type(button->GetCom("Com_Type")), QualityBtnType(button->GetController("QualityBtnType")),
      HasPet(button->GetController("HasPet")), Btn_Quality(button->GetButton("Btn_Quality")),
      PetModel(button->GetCom("PetModel")), levelInfo(button->GetChild("n20")) {}

void UIPetSolt::SetPet(std::shared_ptr<Morvell::PetData> pet) {
    PetData = std::move(pet);
    SetPart(HasPet, PetData != nullptr);
    // UpdateContext reads the pet, so it is left out for an empty slot, whose texts keep their old
    // values behind HasPet.
    if (PetData) UpdateContext();
    // Takes the member, as the parameter has been moved from.
    PetModel.SetPet(PetData);
}

void UIPetSolt::UpdateContext() {
    SetPart(Text_Name, LanguageHelper::GetLanguage(PetData->Config->Name));
    SetPart(Text_Pro, PetLevelText(*PetData));
    Com_Type.SetData(PetData->QualityConfig->IconBGID, PetData->Config->Element);
    SetPart(QualityBtnType, PetData->QualityLevelConfig->ShowQuality);
    SetPart(Btn_Quality, PetServices::GetPetQualityLanguage(PetData->Quality(), true));
}

void UIPetSolt::SetLevelInfoDisplay(bool isVisible) {
    if (levelInfo) levelInfo->SetVisible(isVisible);
}

} // namespace Morvell
