/*
 * Fills the start buttons: the base writes name, number and icon, and the variants add one part
 * each before they hand the rest to it with energy as the item. Numbers arrive as finished text,
 * so nothing here checks whether the player can pay.
 */
#include "game/ui/cells/Btn_Start.h"

#include "game/app/texts/LanguageHelper.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Btn_Start::Btn_Start(const Ref<UiComponent>& button)
    : Text_Name(button->GetText("Text_Name")), Text_Num(button->GetText("Text_Num")), Icon(button->GetLoader("Icon")),
      Btn_Type(button->GetController("Btn_Type")), Button(button.As<UiButton>()) {}

void Btn_Start::SetData(const std::string& name) {
    // Icon and number are emptied because the same button may have shown a price before.
    SetPart(Icon, "");
    SetPart(Text_Num, "");
    SetPart(Text_Name, name);
}
void Btn_Start::SetData(const std::string& name, const std::string& number, int itemId) {
    SetPart(Icon, UiKitHelper::GetItemIcon(itemId));
    SetPart(Text_Name, name);
    SetPart(Text_Num, number);
}
void Btn_Start::SetData(const std::string& name, const std::string& number, GoodsId goods) {
    // The values of GoodsId serve as item ids, which is how the icon is found.
    SetData(name, number, static_cast<int>(goods));
}
void Btn_Start::SetNumColor(Color color) {
    if (Text_Num) Text_Num->SetColor(color);
}
void Btn_Start::SetBtnType(int type) { SetPart(Btn_Type, type); }

Btn_Start_1::Btn_Start_1(const Ref<UiComponent>& button)
    : Btn_Start(button), Text_Num_1(button->GetText("Text_Num_1")) {}

void Btn_Start_1::SetData(int state, const std::string& name, const std::string& number) {
    SetBtnType(state);
    // This text has a fixed 1 in it, while `number` goes to Text_Num.
    SetPart(Text_Num_1, LanguageHelper::GetLanguageFormat(110114, {1}));
    // Named with its class, because the SetData declared in this one hides those of the base.
    Btn_Start::SetData(name, number, GoodsId::Energy);
}

Btn_Start_2::Btn_Start_2(const Ref<UiComponent>& button) : Btn_Start(button), BGType(button->GetController("BGType")) {}

void Btn_Start_2::SetData(int state, const std::string& name, const std::string& number) {
    SetPart(BGType, state);
    Btn_Start::SetData(name, number, GoodsId::Energy);
}

Btn_Start_3::Btn_Start_3(const Ref<UiComponent>& button) : Btn_Start(button), Btn_AD(button->GetCom("Btn_AD")) {}

void Btn_Start_3::SetData(const std::string& adName, const std::string& name, const std::string& number) {
    // Both counts are 0 here, and the last 0 leaves the title of the advert button as it was.
    Btn_AD.SetData(adName, 0, 0, 0);
    Btn_Start::SetData(name, number, GoodsId::Energy);
}

} // namespace Morvell
