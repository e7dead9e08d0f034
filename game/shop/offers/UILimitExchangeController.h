#pragma once
// Panel_LimitExchange: spare pets and a fee are traded for another pet. They are marked in Panel_SelectPet.

#include "game/shop/offers/UIPetOfferBase.h"

namespace Morvell {

class UILimitExchangeController : public UIPetOfferBase {
public:
    void UpdatePanel(bool isOpen) override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void OnPageChanged() override;

    /// None when the day's change has taken it.
    const LimitExchangeInfo* CurInfo() const;
    void ShowItem(int index, const Ref<UiObject>& item);
    void OnPetsChanged();
    void OnClickItem();
    void OnClickBtn_Help();
    void OnClickBtn_Exchange();
    void Exchange();

    Ref<UiList> List_Item;
    Ref<UiText> Text_Sorce;
    Ref<UiButton> Btn_Exchange;
    std::vector<int> _giftIds; ///< of the pages
};

} // namespace Morvell
