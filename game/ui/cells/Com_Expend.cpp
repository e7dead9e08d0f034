/*
 * Writes a price in money or an amount of an item into one small component. Money goes through
 * SetPrice and items through SetData, which SetCost extends with a colour that tells whether the
 * player has enough.
 */
#include "game/ui/cells/Com_Expend.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

namespace Morvell {

Com_Expend::Com_Expend(const Ref<UiComponent>& com) : Com(com) {
    // An owner may lack this component; the parts then stay null.
    if (!Com) return;
    Icon = Com->GetLoader("Icon", true);
    TextNumber = Com->GetText("TextNumber");
    TextNumberOld = Com->GetText("TextNumberOld", true);
}

void Com_Expend::SetData(float number) { SetPrice(number, number); }

void Com_Expend::SetPrice(float number, float old) {
    constexpr int priceText = 110119;
    // Money has no item icon, so one left from an earlier item is removed.
    SetPart(Icon, "");
    SetPart(TextNumber, LanguageHelper::GetLanguageFormat(priceText, {number}));
    // The old price appears when it differs: 6 and 12 show both, 6 and 6 leave it blank.
    SetPart(TextNumberOld, old == number ? "" : LanguageHelper::GetLanguageFormat(priceText, {old}));
}

void Com_Expend::SetData(int itemId, float number, int languageState) {
    // An item without an icon leaves the present one in place.
    if (const std::string icon = UiKitHelper::GetItemIcon(itemId); !icon.empty()) SetPart(Icon, icon);
    // The fraction is cut off for the short form; the two other forms use `number` as it came.
    const int count = static_cast<int>(number);
    std::string text;
    if (languageState == 1)
        text = LanguageHelper::GetLanguageFormat(110114, {number});
    else if (languageState == 2)
        text = LanguageHelper::GetLanguageFormat(110205, {PlayerDataServices::Instance().GetItemNum(itemId), number});
    else
        text = MathHelper::ToKMB(count);
    SetPart(TextNumber, text);
}

void Com_Expend::SetCost(int itemId, int number, int languageState) {
    SetData(itemId, static_cast<float>(number), languageState);
    // The colour compares the full amount with what the player has, whatever form the text took.
    if (TextNumber) SetPlatePriceColor(TextNumber, PlayerDataServices::Instance().HaveItemNum(itemId, number));
}

Btn_Expend::Btn_Expend(const Ref<UiComponent>& button)
    : Btn(button.As<UiButton>()), BGType(button->GetController("BGType")), BG(button->GetLoader("BG", true)),
      Com_Expend(button->GetCom("Com_Expend")) {}

} // namespace Morvell
