/*
 * Shows the flash sales, a page each, and sells the awards for an item or for money. Opening
 * copies the list of shared sales, and the page number indexes that copy in the panel, the
 * renderer and the purchase. A purchase with items goes straight to the server, while one for
 * money pays first and then sends the order id along. The two ways share one request, which has to
 * be ended on every path.
 */
#include "game/shop/offers/UILimitSaleController.h"

#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/GiftRequests.h"
#include "game/shop/offers/LimitedOffers.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

namespace Morvell {

namespace {
bool HasPriceOf(const LimitSaleInfo& sale) {
    // A price of zero or less is met without looking at what the player owns.
    return sale.priceItem.count <= 0 || Player().GetItemNum(sale.priceItem.configId) >= sale.priceItem.count;
}
} // namespace

void UILimitSaleController::GetAllComponent() {
    UIPetOfferBase::GetAllComponent();
    Btn_Buy = ContentPane()->GetButton("Btn_Buy");
    List_Item = ContentPane()->GetList("List_Item");
    List_Item->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        constexpr Vec2 slotSize(120);
        item->SetSize(slotSize);
        const std::shared_ptr<LimitSaleInfo>& sale = _sales.at(Page());
        UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item).SetData(
            index, sale->flashSaleId, ShareSlot(sale, sale->awardInfo.at(index)), SaveGiftSelectType::LimitSaleGift,
            sale->leftCount <= 0);
    });
}

void UILimitSaleController::AddEvent() {
    UIPetOfferBase::AddEvent();
    ListenClick<&UILimitSaleController::OnClickBtn_Buy>(Btn_Buy);
}

void UILimitSaleController::OpenPanel_Derive() {
    // The pointers are copied, not the sales, so a count changed by UpdateData is seen here. A
    // later sync doesn't change which sales the pages stand for.
    _sales = LimitSaleService::Instance().SaleInfos;
    for (const auto& sale : _sales) AddPage(sale->awardInfo, sale->endTime);
    ShowFirstPage();
}

void UILimitSaleController::UpdatePanel(bool) {
    // Without pages the lookup below would throw.
    if (!HasPages()) return;
    const LimitSaleInfo& sale = *_sales.at(Page());
    // This one choice decides both the text and the icon of the button; a price in money has no
    // icon.
    const bool isForItem = sale.useType == ServerHelper::SaleForItem;
    SetSoldOut(Btn_Buy, sale.leftCount <= 0 || sale.awardInfo.empty());
    Btn_Buy->SetTitle(isForItem ? std::to_string(sale.priceItem.count) : SDKHelper::GetPriceText(sale.us, sale.cn));
    Btn_Buy->SetIcon(isForItem ? UiKitHelper::GetItemIcon(sale.priceItem.configId) : "");
    SetPlatePriceColor(Btn_Buy->GetText("title"), HasPriceOf(sale));
    List_Item->SetNumItems(static_cast<int>(sale.awardInfo.size()));
}

void UILimitSaleController::OnClickBtn_Buy() {
    constexpr int notEnough = 302103;
    if (IsRequesting) return;
    // An own pointer keeps the sale alive until the payment is over, even if the lists are
    // replaced meanwhile.
    const std::shared_ptr<LimitSaleInfo> sale = _sales.at(Page());
    if (!HasPriceOf(*sale)) return UIServices::Instance().ShowToast(LanguageHelper::GetLanguage(notEnough));
    // Begun before the payment and not after it, so that the request also covers the time in which
    // the player pays.
    auto ended = BeginRequest();
    const auto buy = [sale, ended](const std::string& order) {
        // The selected awards are read when this runs, which for money is after the payment.
        ServerHelper::getFlashSaleAward(sale->flashSaleId, order, GetSlotSelectMeg(sale->awardInfo, true), ended,
                                        ended);
    };
    if (sale->useType == ServerHelper::SaleForItem) return buy("");
    // If nothing was paid, no server call follows that could end the request, so it is ended here.
    SDKHelper::Pay(sale->payId, [buy, ended](bool isPaid) mutable { isPaid ? buy(SDKHelper::PayOrderId()) : ended(); });
}

} // namespace Morvell
