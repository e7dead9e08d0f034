/*
 * Drives two windows that preview a piece brought back to level 1 together with the items it
 * returns, and then send the request. The reduction window redraws everything in UpdatePage
 * whenever its page controller changes, and leaves the page's price in ConsumeItems for the button
 * to check. The break-down window has one fixed preview and goes through EquipServices. Both need
 * SetValues to have supplied a piece before they open, and both close from the callback of their
 * request.
 */
#include "game/equipment/windows/Reductions.h"

#include "game/app/items/ItemServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/equipment/windows/Costs.h"
#include "game/net/requests/EquipRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"

namespace Morvell {

namespace {
// Language ids of one page, filled by position: in LevelPageTexts 130190 is the button and 130192
// the reason shown as WhyNot.
struct ReductionTexts {
    int Title, Button, Prompt, WhyNot;
};
constexpr ReductionTexts LevelPageTexts{130188, 130190, 130195, 130192},
    QualityPageTexts{130189, 130191, 130194, 130193};

/// The piece as it will be, then what comes back.
void ShowReturns(const Ref<UiList>& list, const EquipPtr& piece, const std::vector<ItemData>& items, float size) {
    constexpr int countFont = 20;
    // One cell more than there are items: with 3 items there are 4 cells, cell 0 holds the piece
    // and cell 2 holds items[1].
    list->SetNumItems(1 + static_cast<int>(items.size()));
    for (int index = 0; index < list->NumChildren(); ++index) {
        auto& cell = UiKitHelper::GetUiListChild<Btn_ItemContainer>(list->GetChildAt(index));
        if (index == 0) cell.SetData(piece);
        else cell.SetData(items[static_cast<std::size_t>(index - 1)]);
        cell.NoClick = cell.EquipConfig != nullptr; // the window that tells about pieces is open below
        cell.SetSize(size);
        cell.SetFontSize(countFont);
    }
}
} // namespace

void UIEquipReductionController::GetAllComponent() {
    WinPageType = ContentPane()->GetController("WinPageType");
    WinPageType->OnChanged.Add<&UIEquipReductionController::UpdatePage>(this);
    List_PageTitle = ContentPane()->GetList("List_PageTitle");
    Reduction.emplace(ContentPane()->GetCom("Com_Context"));
}

void UIEquipReductionController::SetText() {
    SetPart(List_PageTitle->GetChildAt(0).As<UiButton>(), LanguageHelper::GetLanguage(LevelPageTexts.Title));
    SetPart(List_PageTitle->GetChildAt(1).As<UiButton>(), LanguageHelper::GetLanguage(QualityPageTexts.Title));
}

void UIEquipReductionController::AddEvent() {
    ListenClick<&UIEquipReductionController::OnClickBtn_Reduction>(Reduction->Btn_OK);
}

void UIEquipReductionController::OpenPanel_Derive() {
    // UpdatePage and the click handler dereference the piece without a check, so a missing one has
    // to stop here.
    if (!_equip) throw Error("no piece to show");
    Reduction->SetData(_equip);
    // Opens on the level page. Changing the index runs UpdatePage through OnChanged; when the page
    // is already right nothing would change, so it is called directly.
    if (IsQualityPage()) WinPageType->SetSelectedIndex(0);
    else UpdatePage();
}

void UIEquipReductionController::UpdatePage() {
    constexpr float cellSize = 120;
    const EquipQualityConfig& rule = *_equip->QualityConfig;
    const ReductionTexts& texts = IsQualityPage() ? QualityPageTexts : LevelPageTexts;
    // The quality page asks the quality rule; the level page needs a level above 1, since a piece
    // at level 1 has nothing to undo.
    const bool isPossible =
        IsQualityPage() ? EquipRules::CanDecompose(rule, _equip->QualityIndex()) : _equip->Level() > 1;
    Reduction->SetTitle(LanguageHelper::GetLanguage(texts.Title));
    Reduction->SetPrompt(LanguageHelper::GetLanguage(texts.Prompt));
    Reduction->SetDesc(LanguageHelper::GetLanguage(texts.WhyNot));
    Reduction->SetCanReduction(isPossible);
    SetPart(Reduction->Btn_OK, LanguageHelper::GetLanguage(texts.Button));

    // Emptied on every redraw so that the price of the other page can't linger. It is filled again
    // only on the quality page, so the level page costs nothing.
    ConsumeItems.clear();
    if (isPossible) {
        // Both pages return what levelling took; the quality page appends the decompose award to
        // the same list.
        std::vector<ItemData> returns = EquipServices::GetRetrogressData(*_equip);
        if (IsQualityPage()) {
            AwardServices::Instance().ParseAward(returns, rule.EquipDecomposeItem, '_');
            for (const std::string& cost : rule.EquipDecomposeCost)
                ConsumeItems.push_back(ItemServices::Instance().ParseConsume(cost, ':'));
        }
        // A level 20 piece previews at level 1 on both pages: with its own quality on the first,
        // with LowSelfQuality on the second.
        const int quality = IsQualityPage() ? rule.LowSelfQuality : _equip->QualityIndex();
        ShowReturns(Reduction->Rewards, _equip->CopyAt(quality, 1), returns, cellSize);
    }
    Costs::Show(Reduction->Consumes, ConsumeItems);
}

// The page open at the moment of the click picks the request, and ConsumeItems belongs to that
// same page because each page change rebuilds it.
void UIEquipReductionController::OnClickBtn_Reduction() {
    if (!Costs::Check(ConsumeItems)) return;
    const auto send = IsQualityPage() ? ServerHelper::decomposeEquip : ServerHelper::resetEquip;
    send(_equip->Identify(), Guard([this] { ClosePanel(); }));
}

void UIEquipBreakDownController::GetAllComponent() {
    List_Reward = ContentPane()->GetList("List_Reward");
    Btn_BreakDown = ContentPane()->GetButton("Btn_BreakDown");
    Text_Title = ContentPane()->GetText("Text_Title");
    _cell.emplace(ContentPane()->GetCom("Btn_Equip")).NoClick = true;
}

void UIEquipBreakDownController::SetText() {
    SetPart(Text_Title, LanguageHelper::GetLanguage(130156));
    SetPart(Btn_BreakDown, LanguageHelper::GetLanguage(110045));
}

void UIEquipBreakDownController::AddEvent() {
    ListenClick<&UIEquipBreakDownController::OnClickBtn_BreakDown>(Btn_BreakDown);
}

// Previews the piece at its present quality and level 1, followed by the returned items.
void UIEquipBreakDownController::OpenPanel_Derive() {
    constexpr float cellSize = 140;
    if (!_equip) throw Error("no piece to show");
    _cell->SetData(_equip);
    ShowReturns(List_Reward, _equip->CopyAt(_equip->QualityIndex(), 1), EquipServices::GetRetrogressData(*_equip),
                cellSize);
}

void UIEquipBreakDownController::OnClickBtn_BreakDown() {
    // The window that shows the piece's data is closed too, after this one.
    const auto closeBoth = [this] {
        ClosePanel();
        UIServices::Instance().CloseWindow(UiEnum::Panel_EquipData);
    };
    EquipServices::Instance().Retrogress(_equip, Guard(closeBoth));
}

} // namespace Morvell
