#pragma once
// What several of the pets' windows show in the same way.

#include "engine/ui/UiComponent.h"
#include "game/app/items/ItemData.h"
#include "game/ui/UiEnum.h"
#include "game/ui/Values.h"

#include <string>
#include <vector>

namespace Morvell {

class Btn_AdvEquip;
class PetData;
struct PetSkillInfo;

/// Opens a window of the package Pet over the bag.
void OpenPetWindow(UiEnum window, Values values = {});

/// "LV.3/10"
std::string PetLevelText(const PetData& pet);
/// Gives the box an entry for each PetSortType, and chooses the stored one.
void FillPetSortBox(const Ref<UiComboBox>& box);

/// None when the player can pay all.
const ItemData* FirstMissingCost(const std::vector<ItemData>& costs);

/// The texts about a skill. The cool-down and the quality that unlocks it are hidden when there is none to tell.
struct PetSkillTexts {
    Ref<UiText> Name, Description, CoolDown, Lock;
    void Show(const PetSkillInfo& info) const;
};

/// What a merge of this PetRules::Kinship takes: `shown` is the pet or the item that stands for it.
void ShowPetMaterial(Btn_AdvEquip& cell, int kinship, int shown, int quality, bool isMasked);

} // namespace Morvell
