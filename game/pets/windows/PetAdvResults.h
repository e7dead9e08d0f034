#pragma once
// The two windows that celebrate a merge of pets.

#include "game/pets/windows/UIPetAdvanceController.h"

namespace Morvell {

/// After one merge: what was used flies into the pet.
class UIPetAdvResultController : public BaseUi {
public:
    /// The pet before and after (PetPtr), and what was used (std::vector<PetMergeThing>), itself first.
    void SetValues(const Values& values) override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void ShowChanges();
    void ShowConsumed();
    void Fly();

    PetPtr OldPet, NewPet;
    std::vector<PetMergeThing> ConsumeObjs;
    std::array<Ref<UiComponent>, 3> ConsumeList;
    std::optional<UIPetSolt> PetSolt;
};

/// After merging all: the new pets fly into a list, one after another.
class UIPetsAdvResultController : public BaseUi {
public:
    /// The pets that have advanced (PetList).
    void SetValues(const Values& values) override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    Routine FlyIn();
    void FlyToCell(const Ref<UiObject>& cell, const PetPtr& pet);

    PetList resultPets;
    Ref<UiComponent> List_Root;
    Ref<UiList> List_Equips;
    std::vector<Ref<UiObject>> _copies; ///< those that are hidden are free
};

} // namespace Morvell
