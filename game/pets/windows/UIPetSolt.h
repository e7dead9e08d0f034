#pragma once
// A living pet inside a window, and the slot that shows it with its name, level and quality.

#include "engine/ui/UiComponent.h"
#include "game/ui/cells/Com_GameItemBase.h"

#include <memory>

namespace Engine {
class SceneObject;
}

namespace Morvell {

class PetData;

/// "ui://Pet/Com_PetModel". The pet's bundle group must be loaded.
class UIPetModel {
public:
    explicit UIPetModel(const Ref<UiComponent>& com);
    UIPetModel(const UIPetModel&) = delete;
    ~UIPetModel() { SetPet(nullptr); }

    /// None: nobody. The pet that it shows already goes on as it is.
    void SetPet(const std::shared_ptr<PetData>& pet);
    void SetScale(float pixelsPerUnit);

private:
    Ref<UiGraph> Root_Pet;
    Ref<UiController> GradeType;
    std::shared_ptr<PetData> _pet;
    Ref<SceneObject> _model;
};

/// "ui://Pet/Btn_PetSolt"
class UIPetSolt : public RefTarget {
public:
    explicit UIPetSolt(const Ref<UiComponent>& button);

    Ref<UiComponent> Btn;
    Ref<UiController> ShowShadow, ShowArrow;
    int Index = 0;
    std::shared_ptr<Morvell::PetData> PetData;

    /// None: the empty slot.
    void SetPet(std::shared_ptr<Morvell::PetData> pet);
    void SetLevelInfoDisplay(bool isVisible);
    void SetScale(float pixelsPerUnit) { PetModel.SetScale(pixelsPerUnit); }

private:
    void UpdateContext();

    Ref<UiText> Text_Name, Text_Pro;
    Com_EquipType Com_Type;
    Ref<UiController> QualityBtnType, HasPet;
    Ref<UiButton> Btn_Quality;
    UIPetModel PetModel;
    Ref<UiObject> levelInfo;
};

} // namespace Morvell
