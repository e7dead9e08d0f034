/*
 * Looks up the named parts of the shared merge lines once, at construction, and afterwards only
 * writes names, values and a material count into them.
 */
#include "game/equipment/windows/AdvanceWidgets.h"

#include "game/ui/cells/Parts.h"

namespace Morvell {

UIAttrChange::UIAttrChange(const Ref<UiComponent>& com)
    : Txt_AttrName(com->GetText("Txt_AttrName")), Txt_AttrFrom(com->GetText("Txt_AttrFrom")),
      Txt_AttrTo(com->GetText("Txt_AttrTo")) {}

void UIAttrChange::SetData(const std::string& name, int from, int to) {
    SetPart(Txt_AttrName, name);
    SetPart(Txt_AttrFrom, std::to_string(from));
    SetPart(Txt_AttrTo, std::to_string(to));
}

// Both Equip_Src cells are built whatever the rule needs; ConsumeMatCount later passes one number
// to the ConsumeNum controller instead of adding or removing cells.
UIAdvRuleItem::UIAdvRuleItem(const Ref<UiComponent>& com)
    : Com(com), ConsumeNum(com->GetController("ConsumeNum")), Equip_Target(com->GetCom("Equip_Target")),
      Equip_Src{Btn_AdvEquip(com->GetCom("Equip_Src1")), Btn_AdvEquip(com->GetCom("Equip_Src2"))},
      Equip_Result(com->GetCom("Equip_Result")) {}

void UIAdvRuleItem::ConsumeMatCount(int count) { SetPart(ConsumeNum, count); }

} // namespace Morvell
