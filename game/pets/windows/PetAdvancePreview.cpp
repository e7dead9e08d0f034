// The upper half of the window that merges pets: the slots of the pick, and what the merge will give.

#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/ItemRows.h"
#include "game/config/rows/PetRows.h"
#include "game/pets/PetData.h"
#include "game/pets/windows/PetWindowParts.h"
#include "game/pets/windows/UIPetAdvanceController.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/cells/Btn_AdvEquip.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
Btn_AdvEquip& CellOfPetSlot(const Ref<UiComponent>& slot) {
    return UiKitHelper::GetUiListChild<Btn_AdvEquip>(slot->GetChild("Btn_Equip"));
}
} // namespace

// Redraws the whole upper half from _choice, so it can run after each change of the pick without
// knowing what changed. Without a target it stops after the slots and clears the model.
void UIPetAdvanceController::RefreshAdvancePreviewView() {
    constexpr int merge = 302223, mergeAll = 302224;
    const PetPtr main = _choice.Target();
    ContentPane()->SetPage("HasPick", main != nullptr);
    ContentPane()->SetPage("AdvanceType", IsQuick());
    SetPart(Btn_QuickAdvance, LanguageHelper::GetLanguage(IsQuick() ? mergeAll : merge));
    // Merging all needs no pick, so the button is enabled at once in that mode. The hint also asks
    // PetServices whether a merge is possible.
    const bool isReady = IsQuick() || _choice.IsComplete();
    Btn_QuickAdvance->SetPage("HaveHint", isReady && PetServices::Instance().CheckPetCanAdvance());
    Btn_QuickAdvance->SetGrayed(!isReady);
    ShowSlots();
    if (!main) return ResutModel->SetPet(nullptr);

    // The quality is raised on a copy, so the player's own pet stays as it is until the merge is
    // really done.
    const PetPtr next = main->Copy(false);
    next->UpdateQuality(main->QualityConfig->PetComposeQuality);
    ShowGains(*main, *next);
    if (ResutModel->PetData) return; // of this pick: another one begins with none
    DownLoadEntity::Create({main->Config->Id})
        .AddComplete(Guard([this, main, next] {
            // The player may pick another pet while the download runs. A late answer for the
            // earlier pick is then dropped instead of covering the new one.
            if (_choice.Target() == main) ResutModel->SetPet(next);
        }))
        .Send();
}

void UIPetAdvanceController::ShowSlots() {
    const PetPtr main = _choice.Target();
    Btn_Result->SetPage("HaveEquip", main != nullptr);
    if (main) CellOfPetSlot(Btn_Result).SetNextQualityEquip(main);
    for (std::size_t index = 0; index < SlotCount; ++index) {
        const Ref<UiComponent>& slot = consumeSelectedPets[index];
        slot->SetPage("HaveEquip", main != nullptr);
        // Slot 0 comes on top of the materials, hence the <=. With ComposePetNum 1, slots 0 and 1
        // are shown and slot 2 is hidden; without a target, all of them are shown but empty.
        slot->SetVisible(!main || static_cast<int>(index) <= main->QualityConfig->ComposePetNum);
        if (!main) continue;
        Btn_AdvEquip& cell = CellOfPetSlot(slot);
        // Chosen is filled from the front, so slots past its end still lack something. They show a
        // masked example of what is needed: the target's own kind for SamePet, otherwise the pet
        // or item in ShowPet.
        if (index >= _choice.Chosen.size()) {
            const PetQualityConfig& rule = *main->QualityConfig;
            const bool isOwnKind = rule.ComposePetType == static_cast<int>(PetRules::Kinship::SamePet);
            ShowPetMaterial(cell, rule.ComposePetType, isOwnKind ? main->Config->Id : rule.ShowPet,
                            rule.ComposePetQuality, true);
            continue;
        }
        // An entry is either a pet or a stone, and a null Piece means the stone. The count is
        // passed as 0 here, while the list below passes the number of stones.
        if (const Choice::Entry& entry = *_choice.Chosen[index]; entry.Piece)
            cell.SetData(entry.Piece);
        else
            cell.SetData(entry.Stone.Id, entry.Stone.Quality, 0, false);
        // The same cell may have been masked as an example before the pick, so the mask has to be
        // taken off.
        cell.ShowMask(false);
    }
}

void UIPetAdvanceController::ShowGains(const PetData& main, const PetData& next) {
    constexpr int highestLevel = 110064, attack = 110065, life = 110066;
    // Each row is the text number of its name, the value before and the value after. The rows
    // appear in this order, and another gain needs just one more line.
    const std::array<int, 3> gains[] = {
        {highestLevel, PetServices::GetPetMaxLevel(main), PetServices::GetPetMaxLevel(next)},
        {life, main.Attr(PropertityType::Hp), next.Attr(PropertityType::Hp)},
        {attack, main.Attr(PropertityType::ATK), next.Attr(PropertityType::ATK)}};
    const Ref<UiList> rows = LevelUpData->GetList("List");
    rows->SetNumItems(static_cast<int>(std::size(gains)));
    for (int index = 0; const auto& [name, from, to] : gains) {
        const Ref<UiComponent> row = rows->ItemAt(index++).As<UiComponent>();
        SetPart(row->GetText("Text_Title"), LanguageHelper::GetLanguage(name));
        SetPart(row->GetText("Text_Cur"), MathHelper::ToKMB(from));
        SetPart(row->GetText("Text_Next"), MathHelper::ToKMB(to));
    }

    const int unlocked = next.UnlockedSkillCount();
    // The count is one more than the index of the newest skill: going from 2 to 3 names
    // PetSkills[2]. If several open at once, only the last is named. An equal count leaves the
    // pointer null, which turns "SkillState" to page 0.
    const PetSkillConfig* skill = unlocked > main.UnlockedSkillCount()
                                      ? ConfigService::Get<PetSkillConfig>(next.Config->PetSkills[unlocked - 1])
                                      : nullptr;
    LevelUpData->SetPage("SkillState", skill != nullptr);
    if (skill)
        SetPart(LevelUpData->GetCom("Com_SkillUnLock")->GetText("Text_SkillName"),
                LanguageHelper::GetLanguage(skill->PetSkillName));
}

} // namespace Morvell
