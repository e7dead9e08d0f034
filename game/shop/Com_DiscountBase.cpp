/*
 * Fills the two texts of a discount badge, either with ready strings or with texts looked up by
 * id.
 */
#include "game/shop/Com_DiscountBase.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Com_DiscountBase::Com_DiscountBase(const Ref<UiComponent>& com) {
    if (!com) return;
    TextNumber = com->GetText("TextNumber");
    TextMeg = com->GetText("TextMeg", true);
}

void Com_DiscountBase::SetData(const std::string& meg, const std::string& value) {
    SetPart(TextMeg, meg);
    SetPart(TextNumber, value);
}

void Com_DiscountBase::SetData(int discountShow, int type) {
    constexpr int valueText = 110120;
    // An unknown style leaves the badge untouched, and NumberOnly keeps whatever TextMeg showed
    // before.
    if (type != WithWord && type != NumberOnly) return;
    SetPart(TextNumber, LanguageHelper::GetLanguage(discountShow));
    if (type == WithWord) SetPart(TextMeg, LanguageHelper::GetLanguage(valueText));
}

} // namespace Morvell
