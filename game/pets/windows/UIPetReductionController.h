#pragma once
// Undoes a pet's growth: one page takes it back to level 1, the other also one step of quality down.

#include "game/pets/PetServices.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/PanelParts.h"

#include <optional>

namespace Morvell {

class UIPetReductionController : public BaseUi {
public:
    /// The pet (PetPtr).
    void SetValues(const Values& values) override { _pet = Arg<PetPtr>(values, 0); }

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    struct PetReduction : ReductionBase<PetPtr> {
        using ReductionBase::ReductionBase;
        void SetData(PetPtr pet) override;
    };
    enum Page { LevelPage, GradePage };

    bool IsGradePage() const { return WinPageType->SelectedIndex() == GradePage; }
    bool CanReduce() const;
    void ShowPage();
    void ShowRewards();
    void OnOk();
    void OnBackground() { ClosePanel(); }

    PetPtr _pet;
    std::vector<ItemData> ConsumeItems; ///< what the page costs
    std::optional<PetReduction> Reduction;
    Ref<UiController> WinPageType;
};

} // namespace Morvell
