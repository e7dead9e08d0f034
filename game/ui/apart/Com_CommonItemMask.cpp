/*
 * Looks up its parts once, from a component that must not be null; SetData then fills IsEquip and
 * BG and leaves Loader_QualityBg alone.
 */
#include "game/ui/apart/Com_CommonItemMask.h"

#include "game/ui/cells/Parts.h"

namespace Morvell {

Com_CommonItemMask::Com_CommonItemMask(const Ref<UiComponent>& component)
    : IsEquip(component->GetController("IsEquip")), Loader_QualityBg(component->GetLoader("Loader_QualityBg")),
      BG(component->GetLoader("BG")) {}

void Com_CommonItemMask::SetData(int equip, const std::string& bgUrl) {
    SetPart(IsEquip, equip);
    SetPart(BG, bgUrl);
}

} // namespace Morvell
