#pragma once
// The part of a window in which the player picks up to three pets of different kinds for one mode: the slots
// ("List_PetSolt"), the pets to pick from ("List_Pet"), and what the start costs ("Btn_Start").

#include "engine/ui/UiList.h"
#include "game/pets/PetServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class PetLineUpChoice : public RefTarget {
public:
    explicit PetLineUpChoice(BaseUi& window);

    /// `offered` is shown in the player's order of pets.
    void Show(PetList chosen, PetList offered);
    void ShowCosts(const std::vector<ItemData>& costs) const;
    /// Without gaps.
    const PetList& Chosen() const { return _EquipedPets; }
    std::vector<std::int64_t> ChosenIdentities() const;

private:
    enum State { Free, Taken, Blocked };
    State StateOf(const PetPtr& pet) const;
    void OnRenderPetSolt(int index, const Ref<UiComponent>& item) const;
    void OnRenderPet(int index, const Ref<UiObject>& item) const;
    void OnClickSolt(UiTouch& touch);
    void OnClickPet(UiTouch& touch);

    BaseUi& _window;
    Ref<UiList> List_PetSolt, List_Pet;
    PetList _PetList, _EquipedPets;
};

} // namespace Morvell
