/*
 * Lists the pets that can go into a trade-in and lets the player mark them. The selection itself
 * lives in LimitExchangeService: a tap toggles it there, then this window and Panel_LimitExchange
 * are refreshed. Nothing is kept here, so the renderer asks the service for each pet's mark and
 * points.
 */
#include "game/shop/offers/UISelectPetController.h"

#include "engine/ui/UiList.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_Equip.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void UISelectPetController::GetAllComponent() {
    List_Content = ContentPane()->GetList("List_Content");
    List_Content->OnClickItem.Add<&UISelectPetController::OnClickPet>(this);
    List_Content->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        const LimitExchangeService& tradeIn = LimitExchangeService::Instance();
        const PetPointInfo& pet = tradeIn.PetDatas.at(index);
        const Ref<UiComponent> com = item.As<UiComponent>();
        Btn_Equip& cell = UiKitHelper::GetUiListChild<Btn_Equip>(com->GetChild("Btn_Equip"));
        cell.SetData(pet.Pet);
        cell.ShowMask(tradeIn.IsSelected(pet));
        com->SetPage("IsChosen", tradeIn.IsSelected(pet));
        SetPart(com->GetText("Text_Points"), "+" + std::to_string(pet.Score));
    });
}

void UISelectPetController::AddEvent() {
    // OK has nothing to store, since each tap has already changed the selection; closing the
    // window doesn't undo it.
    ListenClick<&UISelectPetController::ClosePanel>(ContentPane()->GetButton("Btn_OK"));
}

void UISelectPetController::UpdatePanel(bool) {
    constexpr int points = 156003;
    const LimitExchangeService& tradeIn = LimitExchangeService::Instance();
    List_Content->SetNumItems(static_cast<int>(tradeIn.PetDatas.size()));
    ContentPane()->GetText("Text_Empty")->SetVisible(tradeIn.PetDatas.empty());
    SetPart(ContentPane()->GetText("Text_Sorce"), LanguageHelper::GetLanguageFormat(points, {tradeIn.GetPetPoints()}));
}

void UISelectPetController::OnClickPet(UiTouch& touch) {
    LimitExchangeService& tradeIn = LimitExchangeService::Instance();
    // PetDatas is ordered by item, so the tapped child's place among the children is first turned
    // into an item index.
    const int index = List_Content->ChildIndexToItemIndex(List_Content->GetChildIndex(touch.Item));
    tradeIn.ToggleSelect(tradeIn.PetDatas.at(index));
    // One toggle changes the total as well as the tapped cell, so the whole window is redrawn.
    UpdatePanel(false);
    UIServices::Instance().UpdateWindow(UiEnum::Panel_LimitExchange);
}

} // namespace Morvell
