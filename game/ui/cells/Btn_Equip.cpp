/*
 * Puts a level on the item cell and sends the touches of the outer component to the handlers of
 * the base class. Each SetData lets the base take the thing in, then calls SetLevel, which reads
 * it back from the base's pointers.
 */
#include "game/ui/cells/Btn_Equip.h"

#include "game/equipment/Equip.h"
#include "game/pets/PetData.h"
#include "game/pets/souls/WarSoul.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/LevelTag.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

Btn_Equip::Btn_Equip(const Ref<UiComponent>& component)
    : Com_ItemBase(Btn_ItemContainer::GetContainer(component)), Com(component) {
    Text_Level = Com->GetText("Text_Level");
    IsHint = Com->GetController("IsHint");
    // The handlers sit on the outer component because GetContainer makes the inner one
    // untouchable.
    Com->OnTouchBegin.Add<&Com_GameItemBase::TouchBegin>(this);
    Com->OnClick.Add<&Com_GameItemBase::OnClickMy>(this);
}

void Btn_Equip::SetData(const ItemData& item) {
    Com_ItemBase::SetData(item);
    // Has to follow the base call, since SetLevel looks at what the cell holds now.
    SetLevel();
}

Com_ItemBase& Btn_Equip::SetData(std::shared_ptr<Morvell::Equip> equip) {
    Com_ItemBase::SetData(equip);
    SetLevel();
    return *this;
}

Com_ItemBase& Btn_Equip::SetData(std::shared_ptr<Morvell::PetData> pet) {
    Com_ItemBase::SetData(pet);
    SetLevel();
    return *this;
}

Com_ItemBase& Btn_Equip::SetData(std::shared_ptr<Morvell::WarSoul> warSoul) {
    Com_ItemBase::SetData(warSoul);
    SetLevel();
    return *this;
}

void Btn_Equip::SetLevel() {
    int level = 0;
    if (Equip)
        level = Equip->SaveData->Level;
    else if (PetData)
        level = PetData->SaveData.Level;
    else if (WarSoul)
        level = WarSoul->WarSoulWebData.level;
    // A thing without a level leaves 0 here, which blanks the text a reused cell may still carry.
    SetPart(Text_Level, level > 0 ? LevelTag(level) : "");
}

void Btn_Equip::SetSize(float size) { Com->SetSize(Vec2(size)); }
void Btn_Equip::Show(bool isShown) { Com->SetVisible(isShown); }
bool Btn_Equip::CanTouchBegin() const { return !IsInPressedList(Com); }

} // namespace Morvell
