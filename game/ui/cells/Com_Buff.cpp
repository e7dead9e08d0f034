/*
 * Draws the icon of a buff and remembers its row for whoever shows a tip. The variants add a text
 * with the value, or a state.
 */
#include "game/ui/cells/Com_Buff.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/BuffRows.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Com_Buff::Com_Buff(const Ref<UiComponent>& component) : Com(component), Icon(component->GetLoader("Icon")) {}

void Com_Buff::SetData(const BuffShowUiConfig& row) {
    // The address is kept, not a copy, so the row has to outlive the icon.
    BuffShow = &row;
    SetPart(Icon, PublicUrl(row.Icon));
}

Com_Buff_1::Com_Buff_1(const Ref<UiComponent>& component)
    : Com_Buff(component), Text_Value(component->GetText("Text_Value")) {}

void Com_Buff_1::SetData(const BuffShowUIData& buff) {
    SetData(*buff.ShowUiConfig);
    // BuffValue fills the gap in the text that DescribeId names.
    SetText(LanguageHelper::GetLanguageFormat(buff.ShowUiConfig->DescribeId, {buff.BuffValue}));
}
void Com_Buff_1::SetText(const std::string& text) { SetPart(Text_Value, text); }

Com_Buff_S4::Com_Buff_S4(const Ref<UiComponent>& component)
    : Com_Buff(component), state(component->GetController("state")) {}

void Com_Buff_S4::SetState(int index) {
    // An index of 3 or more is ignored and the earlier page stays.
    if (index < 3) SetPart(state, index);
}

} // namespace Morvell
