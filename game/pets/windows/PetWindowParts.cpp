/*
 * Turns pet data and config rows into the texts, icons and cells that several pet windows draw
 * alike. The functions keep no state of their own: the caller hands in the widgets or the data,
 * and the rest is looked up in the services and tables. Identifiers that come from config decide
 * which form is shown, such as a pet or an item for a material.
 */
#include "game/pets/windows/PetWindowParts.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/PetData.h"
#include "game/pets/PetServices.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "game/ui/cells/LevelTag.h"
#include "game/ui/cells/Parts.h"

#include <fmt/format.h>

#include <algorithm>

namespace Morvell {

void OpenPetWindow(UiEnum window, Values values) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Pet, false, WindowAnimationType::None,
                                      std::move(values));
}

std::string PetLevelText(const PetData& pet) {
    return LevelTagInCapitals(fmt::format("{}/{}", pet.Level(), PetServices::GetPetMaxLevel(pet)));
}

void FillPetSortBox(const Ref<UiComboBox>& box) {
    constexpr int byQuality = 302222, byLevel = 302118;
    // The position of an entry is its PetSortType, and the window casts the selected index back to
    // that type. Two entries have text and no icon, the next four an icon and no text; index 2,
    // for example, is Fire. Both lists must keep six entries in this order.
    box->Items = {LanguageHelper::GetLanguage(byQuality), LanguageHelper::GetLanguage(byLevel), "", "", "", ""};
    box->Icons = {"", ""};
    for (const PetElement element : {PetElement::Fire, PetElement::Ice, PetElement::Thunder, PetElement::Hikari})
        box->Icons.push_back(PetServices::GetElementIcon(element));
    box->SetSelectedIndex(static_cast<int>(PetServices::GetCurPetSortType()));
}

const ItemData* FirstMissingCost(const std::vector<ItemData>& costs) {
    const auto found =
        std::ranges::find_if(costs, [](const ItemData& cost) { return !Player().HaveItemNum(cost.Id, cost.Num); });
    // The pointer leads into the caller's vector and is valid only as long as that is neither
    // changed nor destroyed.
    return found == costs.end() ? nullptr : &*found;
}

void PetSkillTexts::Show(const PetSkillInfo& info) const {
    constexpr int everyRounds = 302211, opensAt = 302212;
    const auto* skill = ConfigService::Get<PetSkillConfig>(info.SkillId);
    const auto* quality = ConfigService::Get<PetQualityLevelConfig>(info.UnLockQuality);
    // Thrown before the first text is set, so a gap in the tables never leaves a half-filled tip.
    if (!skill || !quality) throw Error("the tables lack the pet skill " + std::to_string(info.SkillId));
    Name->SetText(LanguageHelper::GetLanguage(skill->PetSkillName));
    Description->SetText(LanguageHelper::GetLanguage(skill->PetSkillDesc));
    CoolDown->SetText(LanguageHelper::GetLanguageFormat(everyRounds, {skill->CoolingTime}));
    // A skill without a cool-down has 0 here, and the text just set would make no sense.
    CoolDown->SetVisible(skill->CoolingTime > 0);
    Lock->SetText(
        LanguageHelper::GetLanguageFormat(opensAt, {PetServices::GetPetQualityLanguage(info.UnLockQuality, true)}));
    // The colour goes by the ShowQuality of the row, not by the unlocking quality itself.
    Lock->SetColor(PetServices::GetColorByQuality(quality->ShowQuality));
    // A true LockStatus means that the skill is already open, so the condition is hidden then.
    Lock->SetVisible(!info.LockStatus);
}

void ShowPetMaterial(Btn_AdvEquip& cell, int kinship, int shown, int quality, bool isMasked) {
    // The identifier alone tells an item from a pet. For an item, quality and kinship are not
    // used, and -1 is passed as its quality.
    if (ItemServices::GetGameItemType(shown) != ItemType::Pet) {
        cell.SetData(shown, -1, 0, false);
        return cell.ShowMask(isMasked);
    }
    // Built just to be drawn; it is not one of the player's pets.
    const auto pet = std::make_shared<PetData>(PetSaveData(shown, quality));
    if (kinship == static_cast<int>(PetRules::Kinship::SamePet))
        cell.SetOrginCopyEquip(pet, isMasked);
    else
        cell.SetDefaultIcon(pet, isMasked);
}

} // namespace Morvell
