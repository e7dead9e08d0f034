/*
 * Plugs pets into the AdvanceChoice template through a struct of static rules, and declares the
 * window that works with the resulting choice. Each opening runs InitContext by way of
 * OpenPanel_Derive. The picks live in one member, _choice, and whether it is empty takes part in
 * deciding between the quick merge and the merge of a picked pet.
 */
#pragma once
// Merging pets: the player picks one, then its materials, sees what it gains and confirms. While nothing is picked the
// button merges all that is simple.

#include "game/equipment/windows/AdvanceChoice.h"
#include "game/pets/PetServices.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/ui/BaseUi.h"

#include <functional>
#include <optional>

namespace Morvell {

using PetMergeThing = MergeThing<PetData>;

/// For AdvanceChoice.
struct PetMerging {
    using Thing = PetData;
    static bool CanAdvance(const PetData& pet);
    static bool HasMaterials(const PetData& pet);
    static bool IsMaterial(const PetData& target, const PetData& other);
    static const std::vector<int>& Stones(const PetData& target);
    static int MaterialCount(const PetData& target);
    static std::function<bool(const PetPtr&, const PetPtr&)> Order();
};

class UIPetAdvanceController : public BaseUi, public ICloseOther {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override { InitContext(); }
    void DoClosePanel_Derive() override;

private:
    using Choice = AdvanceChoice<PetMerging>;
    static constexpr std::size_t SlotCount = 3;

    void InitContext();
    void ShowCell(int index, const Ref<UiObject>& item) const;
    void Toggle(Choice::Entry& entry);
    void ShowChoice(bool isListNew);
    void OnClickCell(UiTouch& touch);
    void OnSortChanged();
    void OnHelp();
    void OnAdvance();
    void QuickAdvance();
    void Advance();

    // The preview (PetAdvancePreview.cpp).
    void RefreshAdvancePreviewView();
    void ShowSlots();
    void ShowGains(const PetData& main, const PetData& next);

    // Both must hold: nothing is picked, and the service finds something to merge quickly. The
    // picks are tested first, so with one picked the service is not asked.
    bool IsQuick() const { return _choice.Chosen.empty() && PetServices::Instance().CheckPetCanQueckAdvance(); }

    Choice _choice;
    std::array<Ref<UiComponent>, SlotCount> consumeSelectedPets;
    Ref<UiComponent> Btn_Result, LevelUpData;
    Ref<UiButton> Btn_QuickAdvance;
    Ref<UiComboBox> Btn_Sort;
    Ref<UiList> List_Equipment;
    // UIPetSolt takes its component in the constructor, so the optional lets the window exist
    // before its content does.
    std::optional<UIPetSolt> ResutModel;
};

} // namespace Morvell
