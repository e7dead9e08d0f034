#pragma once
// Lines that the windows about merging equipment and pets share; laid out in assets/ui/Public/AdvanceLines.xml.

#include "game/ui/cells/Btn_AdvEquip.h"

#include <array>

namespace Morvell {

/// "Attack  20 > 30": "ui://Public/Com_AttrChange".
class UIAttrChange {
public:
    explicit UIAttrChange(const Ref<UiComponent>& com);
    void SetData(const std::string& name, int from, int to);

private:
    Ref<UiText> Txt_AttrName, Txt_AttrFrom, Txt_AttrTo;
};

/// A thing and the one or two that it needs to advance: "ui://Public/Com_AdvRuleItem".
class UIAdvRuleItem : public RefTarget {
public:
    explicit UIAdvRuleItem(const Ref<UiComponent>& com);
    void ConsumeMatCount(int count);

    Ref<UiComponent> Com;
    Ref<UiController> ConsumeNum;
    Btn_AdvEquip Equip_Target;
    std::array<Btn_AdvEquip, 2> Equip_Src;
    Btn_AdvEquip Equip_Result; ///< what it becomes
};

} // namespace Morvell
