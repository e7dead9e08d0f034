/*
 * Lists the rows of EquipSuitConfig and scrolls to the one the player has reached.
 * OpenPanel_Derive sets the number of lines, and RenderList, registered before that in
 * GetAllComponent, fills each from the row with the same index. Both read the current suit from
 * EquipServices, and the window keeps no copy of it.
 */
#include "game/equipment/windows/UIEquipSuitController.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/EquipRows.h"
#include "game/equipment/EquipServices.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

void UIEquipSuitController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    Text_Title = content->GetText("Text_Title");
    Text_Skill = content->GetText("Text_Skill");
    Text_Skill2 = content->GetText("Text_Skill2");
    Text_Des = content->GetText("Text_Des");
    State = content->GetController("State");
    Btn_Table = content->GetButton("Btn_Table");
    List_Des = content->GetList("List_Des");
    List_Des->SetItemRenderer(RenderList);
}

void UIEquipSuitController::SetText() {
    SetPart(Text_Title, LanguageHelper::GetLanguage(302500));
    SetPart(Text_Skill, LanguageHelper::GetLanguage(551027));
    SetPart(Text_Skill2, LanguageHelper::GetLanguage(302501));
    SetPart(Text_Des, LanguageHelper::GetLanguage(302496));
}

void UIEquipSuitController::OpenPanel_Derive() {
    constexpr int textActive = 302257, textInactive = 302258;
    const EquipSuitInfo& suit = EquipServices::Instance().EquipSuitInfo;
    const auto& rows = ConfigService::GetAll<EquipSuitConfig>();
    List_Des->SetNumItems(static_cast<int>(rows.size()));
    // Searches by pointer, so it finds the row only if the suit refers to an entry of this same
    // table. Without a match the list starts at row 0. The lines must exist before the scrolling,
    // hence SetNumItems first.
    const auto earned = std::ranges::find(rows, suit.EquipSuitConfig);
    List_Des->ScrollToMiddle(earned == rows.end() ? 0 : static_cast<int>(earned - rows.begin()));
    SetPart(State, suit.accomplish != 0);
    SetPart(Btn_Table, LanguageHelper::GetLanguage(suit.accomplish != 0 ? textActive : textInactive));
}

void UIEquipSuitController::RenderList(int index, const Ref<UiObject>& item) {
    constexpr int textStep = 302497, textAttack = 551028, textAttackAndCrit = 551029, perMilleInPerCent = 10;
    const EquipSuitConfig& row = *ConfigService::GetAll<EquipSuitConfig>()[static_cast<std::size_t>(index)];
    // The crit value is stored per mille and shown in per cent: 50 becomes 5. Both texts receive
    // both numbers, and IsEquipQualityLevel only chooses the text.
    const std::string bonus =
        LanguageHelper::GetLanguageFormat(row.IsEquipQualityLevel == 1 ? textAttackAndCrit : textAttack,
                                          {row.AdditionATKValue, row.AdditionsCrit / perMilleInPerCent});
    const Ref<UiComponent> line = item.As<UiComponent>();
    SetPart(line->GetText("Text_Name"),
            LanguageHelper::Labelled(LanguageHelper::GetLanguageFormat(textStep, {row.Id}), bonus));
    SetPart(line->GetController("Select"), row.Id == EquipServices::Instance().EquipSuitInfo.configId);
}

} // namespace Morvell
