/*
 * Declares the flash sale window, which gets its pages and countdown from UIPetOfferBase; a page
 * change there comes back through OnPageChanged and redraws this window by UpdatePanel(false).
 */
#pragma once
// Panel_LimitSale: the flash sale.

#include "game/shop/offers/UIPetOfferBase.h"

namespace Morvell {

class UILimitSaleController : public UIPetOfferBase {
public:
    void UpdatePanel(bool isOpen) override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void OnPageChanged() override { UpdatePanel(false); }
    void OnClickBtn_Buy();

    Ref<UiList> List_Item;
    Ref<UiButton> Btn_Buy;
    std::vector<std::shared_ptr<LimitSaleInfo>> _sales;
};

} // namespace Morvell
