#pragma once
// Merging pets: the player picks one, then its materials, sees what it gains and confirms. While nothing is picked the
// button merges all that is simple.

#include "game/pets/PetServices.h"
#include "game/pets/windows/UIPetSolt.h"
#include "game/ui/BaseUi.h"

#include <optional>
#include <variant>

namespace Morvell {

/// What a merge uses: a pet, or one unit of an item.
using PetMergeThing = std::variant<PetPtr, ItemData>;

class UIPetAdvanceController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override { InitContext(); }
    void DoClosePanel_Derive() override;

private:
    /// A cell of the list.
    struct RenderObj {
        PetPtr Pet; ///< none: an item
        ItemData Item;
        bool IsSelect = false, IsHint = false, IsLock = false;
    };
    using Entry = std::shared_ptr<RenderObj>;
    static constexpr std::size_t SlotCount = 3;

    // The list.
    void InitContext();
    void RefreshRenderObjStatus();
    void Reorder();
    void ShowCell(int index, const Ref<UiObject>& item) const;

    // The pick.
    void Toggle(Entry entry);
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

    PetPtr MainPet() const { return consumeList.empty() ? nullptr : consumeList[0]->Pet; }
    bool IsQuick() const { return consumeList.empty() && PetServices::Instance().CheckPetCanQueckAdvance(); }
    bool IsPickComplete() const;

    std::vector<Entry> rendererList;
    std::vector<Entry> consumeList; ///< the main pet, then its materials as they were picked
    std::array<Ref<UiComponent>, SlotCount> consumeSelectedPets;
    Ref<UiComponent> Btn_Result, LevelUpData;
    Ref<UiButton> Btn_QuickAdvance;
    Ref<UiComboBox> Btn_Sort;
    Ref<UiList> List_Equipment;
    std::optional<UIPetSolt> ResutModel;
};

} // namespace Morvell
