/*
 * Takes a pet's growth back, with the selected page deciding the texts, the cost, the rewards and
 * the request that is sent. ShowPage runs on opening and at each change of page; it fills
 * ConsumeItems, which OnOk tests before sending. The pet has to be set before the opening, which
 * otherwise closes the window.
 */
#include "game/pets/windows/UIPetReductionController.h"

#include "game/app/items/AwardServices.h"
#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/PetRows.h"
#include "game/equipment/windows/Costs.h"
#include "game/net/requests/PetRequests.h"
#include "game/pets/PetData.h"
#include "game/pets/windows/PetWindowParts.h"
#include "game/ui/cells/Btn_ItemContainer.h"

namespace Morvell {

void UIPetReductionController::PetReduction::SetData(PetPtr pet) {
    _cell.NoClick = true; // it would open the window below for a pet that is nobody's
    _cell.SetData(std::move(pet));
}

void UIPetReductionController::GetAllComponent() {
    Reduction.emplace(ContentPane()->GetCom("Com_Context"));
    WinPageType = ContentPane()->GetController("WinPageType");
    WinPageType->OnChanged.Add<&UIPetReductionController::ShowPage>(this);
}

void UIPetReductionController::AddEvent() {
    ListenClick<&UIPetReductionController::OnBackground>(ContentPane()->GetCom("BG"));
    ListenClick<&UIPetReductionController::OnOk>(Reduction->Btn_OK);
}

void UIPetReductionController::OpenPanel_Derive() {
    if (!_pet) return ClosePanel();
    Reduction->SetData(_pet);
    // Silently, so that ShowPage does not run twice; it is called by hand because the controller
    // may already be on this page and report no change.
    WinPageType->SetIndexSilently(LevelPage);
    ShowPage();
}

bool UIPetReductionController::CanReduce() const {
    // A pet of level 1 can still go down in quality, so the grade page does not ask for its level.
    return IsGradePage() ? PetRules::CanLower(*_pet->QualityConfig) : _pet->Level() > 1;
}

void UIPetReductionController::ShowPage() {
    struct Texts {
        int Title, Button, Prompt, Impossible;
    };
    const Texts texts = IsGradePage() ? Texts{130189, 130191, 530011, 530012} : Texts{130188, 130190, 530010, 530013};
    Reduction->SetTitle(LanguageHelper::GetLanguage(texts.Title));
    SetPart(Reduction->Btn_OK, LanguageHelper::GetLanguage(texts.Button));
    Reduction->SetPrompt(LanguageHelper::GetLanguage(texts.Prompt));
    Reduction->SetDesc(LanguageHelper::GetLanguage(texts.Impossible));
    Reduction->SetCanReduction(CanReduce());

    ConsumeItems.clear();
    // Only the grade page costs something; on the other the list stays empty and OnOk finds
    // nothing missing.
    if (CanReduce() && IsGradePage())
        for (const std::string& cost : _pet->QualityConfig->PetDecomposeCost)
            ConsumeItems.push_back(ItemServices::Instance().ParseConsume(cost, ':'));
    Costs::Show(Reduction->Consumes, ConsumeItems);
    if (CanReduce()) ShowRewards();
}

/// The pet as it will be, then what comes back.
void UIPetReductionController::ShowRewards() {
    // The preview is made on a copy, so the player's pet keeps its level and quality, and
    // GetRetrogressData below still reads the grown one.
    const PetPtr reduced = _pet->Copy(false);
    reduced->UpdateLevel(1);
    std::vector<ItemData> items = PetServices::GetRetrogressData(*_pet);
    if (IsGradePage()) {
        reduced->UpdateQuality(_pet->QualityConfig->LowSelfQuality);
        AwardServices::Instance().ParseAward(items, _pet->QualityConfig->PetDecomposeItem, '_');
    }
    // Captured by value, as the list keeps the renderer after this method has returned.
    Reduction->Rewards->SetItemRenderer([reduced, items](int index, const Ref<UiObject>& item) {
        constexpr int size = 120, fontSize = 24; // it shrinks with the cell, to 20
        Btn_ItemContainer& cell = UiKitHelper::GetUiListChild<Btn_ItemContainer>(item);
        cell.NoClick = index == 0;
        if (index == 0)
            cell.SetData(reduced);
        else
            cell.SetData(items.at(index - 1));
        cell.SetSize(size);
        cell.SetFontSize(fontSize);
    });
    // One more for the pet in cell 0: 3 items make 4 cells, and cell 3 shows items[2].
    Reduction->Rewards->SetNumItems(static_cast<int>(items.size()) + 1);
}

void UIPetReductionController::OnOk() {
    if (!CanReduce() || FirstMissingCost(ConsumeItems)) return;
    const auto request = IsGradePage() ? ServerHelper::Pet::decomposePet : ServerHelper::Pet::resetPet;
    request(_pet->Identify(), Guard([this] { ClosePanel(); }));
}

} // namespace Morvell
