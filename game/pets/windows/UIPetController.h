#pragma once
// The pet bag: the three battle slots, what they give the hero, and a grid of the other pets and of their materials.

#include "game/pets/PetServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIPetController : public BaseUi {
public:
    /// Loads what it shows, and opens it.
    static void Open();

    /// 1: the first pet of the grid, which is sorted by quality for it.
    Ref<UiObject> GetGuideTarget(const std::vector<int>& targetArgs) override;
    void ChangePetSort(PetSortType sortType);
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void PrepareGuide();
    void RefreshAll();
    void RefreshAttrs();
    void RefreshCurrentPets();
    void RefreshPetList();
    void PetModelRenderer(int index, const Ref<UiObject>& item);
    void PetItemRenderer(int index, const Ref<UiObject>& item);

    void OnClickSolt(UiTouch& touch);
    void OnClickCell(UiTouch& touch);
    void OnHelp();
    void OnAdvance();
    void OnSortChanged();
    void OnGradePet(std::int64_t identify);
    void OnMainMenuStateChange(MainMenuType) { ClosePanel(); }

    Ref<UiButton> Btn_ATK, Btn_HP, Btn_Advance, Btn_Help;
    Ref<UiComboBox> Btn_Sort;
    Ref<UiList> List_MyEquipments, List_PetModel;
    Ref<UiText> Text_Title;
    Ref<UiObject> Text_Empty;
    PetList allPets;
    std::vector<ItemData> allItems;
    int _titleIndex = 0, _petMatStartIndex = 0; ///< places in the grid
};

} // namespace Morvell
