#pragma once
// Up to three pets for a player-made level, apart from the usual line-up.

#include "game/pets/PetServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

/// The window that opens the choice.
class IStartsEditorLevel {
public:
    virtual ~IStartsEditorLevel() = default;
    virtual void StartChallengeCurEditorLevel() = 0;
};

class UISelectBattlePetController : public BaseUi {
public:
    /// The window that starts the level (Ref<BaseUi>, an IStartsEditorLevel).
    void SetValues(const Values& values) override { uiRoot = Arg<Ref<BaseUi>>(values, 0); }

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    enum State { Free, Chosen, Blocked };
    void ShowCosts(const std::vector<ItemData>& costs);
    State StateOf(const PetPtr& pet) const;
    void OnRenderPetSolt(int index, const Ref<UiComponent>& item) const;
    void OnRenderPet(int index, const Ref<UiObject>& item) const;
    void OnClickSolt(UiTouch& touch);
    void OnClickPet(UiTouch& touch);
    void OnClickBtn_Start();
    void OnBackground() { ClosePanel(); }

    Ref<BaseUi> uiRoot;
    Ref<UiList> List_PetSolt, List_Pet;
    PetList _PetList;
    PetList _EquipedPets; ///< without gaps
};

} // namespace Morvell
