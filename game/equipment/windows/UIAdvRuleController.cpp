/*
 * Lists the merge rules of one tab as rows of pictures. UpdateView gathers the tab's config rows
 * into RuleConfigs, and the virtual list then asks OnAdvRuleRender to draw each row by its index
 * there. The pieces in the pictures are built from config for display and belong to no player.
 */
#include "game/equipment/windows/UIAdvRuleController.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/EquipRules.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/Equip.h"
#include "game/equipment/windows/AdvanceWidgets.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UIAdvRuleController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Text_Title = content->GetText("Text_Title");
    List_PageTitle = content->GetList("List_PageTitle");
    List_AdvRule = content->GetList("List_AdvRule");
    List_AdvRule->SetVirtual();
    List_AdvRule->SetItemRenderer([this](int index, const Ref<UiObject>& item) { OnAdvRuleRender(index, item); });
    WinPageType = content->GetController("WinPageType");
    WinPageType->OnChanged.Add<&UIAdvRuleController::UpdateView>(this);
}

void UIAdvRuleController::SetText() {
    SetPart(Text_Title, LanguageHelper::GetLanguage(110068));
    SetPart(List_PageTitle->GetChildAt(0).As<UiButton>(), LanguageHelper::GetLanguage(110217));
    SetPart(List_PageTitle->GetChildAt(1).As<UiButton>(), LanguageHelper::GetLanguage(110218));
}

void UIAdvRuleController::OpenPanel_Derive() {
    // Setting a new index reaches UpdateView through OnChanged; with tab 0 already open there is
    // no change to react to, hence the direct call.
    if (WinPageType->SelectedIndex() != 0) WinPageType->SetSelectedIndex(0);
    else UpdateView();
}

void UIAdvRuleController::UpdateView() {
    // The list is emptied before RuleConfigs, because rows are rendered by index into it.
    List_AdvRule->SetNumItems(0);
    RuleConfigs.clear();
    for (const auto* rule : ConfigService::GetAll<EquipComposeRuleConfig>())
        if ((rule->Grade != 0) == (WinPageType->SelectedIndex() == 1)) RuleConfigs.push_back(rule);
    List_AdvRule->SetNumItems(static_cast<int>(RuleConfigs.size()));
}

void UIAdvRuleController::OnAdvRuleRender(int index, const Ref<UiObject>& item) {
    const EquipComposeRuleConfig& rule = *RuleConfigs.at(static_cast<std::size_t>(index));
    auto& line = UiKitHelper::GetUiListChild<UIAdvRuleItem>(item);
    const auto target = std::make_shared<Equip>(rule.BaseEquip, rule.Quality);
    const auto material = std::make_shared<Equip>(rule.ShowEquip, rule.ComposeEquipQuality);
    line.ConsumeMatCount(rule.ComposeEquipNum);
    line.Equip_Target.SetData(target, false);
    // The result is the target copied at the quality it merges into, at level 1.
    line.Equip_Result.SetData(target->CopyAt(target->QualityConfig->EquipComposeQuality, 1), false);
    // The rule type decides how a material looks: SamePart shows a default icon, SamePiece shows
    // the copy of a particular piece.
    for (Btn_AdvEquip& cell : line.Equip_Src) {
        if (rule.ComposeEquipType == EquipRules::SamePart) cell.SetDefaultIcon(material, false);
        else if (rule.ComposeEquipType == EquipRules::SamePiece) cell.SetOrginCopyEquip(material, false);
    }
}

} // namespace Morvell
