/*
 * Shows the running gifts as a list that scrolls sideways, one page for each, and sells the one in
 * view. UpdatePanel fetches the rows and sizes the lists, then OnMoveEnd turns the scroll position
 * into dataIndex. The price, the arrows, the dot and the countdown all follow from that index. A
 * purchase goes from the payment to the server request and from there back to UpdatePanel.
 */
#include "game/shop/tracks/UIOperationGiftController.h"

#include "engine/ui/UiScroll.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/TrackRequests.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/ui/cells/Parts.h"

#include <cmath>

namespace Morvell {

namespace {
class Com_OperationGiftItem : public RefTarget {
public:
    explicit Com_OperationGiftItem(const Ref<UiComponent>& com)
        : Com(com), ListContent(com->GetList("ListContent")), Com_Discount(com->GetCom("Com_Discount")) {
        // Reads _gift, so it may run only after SetData has stored one. The last argument turns
        // true once nothing is left to buy.
        ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            constexpr float size = 116;
            item->SetSize(Vec2(size));
            const GiftSlotPtr slot = ShareSlot(_gift, _gift->giftInfo.at(static_cast<std::size_t>(index)));
            UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item).SetData(
                index, _gift->giftId, slot, SaveGiftSelectType::OperationGift, _gift->buyCount < 1);
        });
    }

    void SetData(std::shared_ptr<OperationGiftMeg> gift, int page) {
        constexpr int textSoldOut = 302013, textLeft = 302053;
        // Stored first, because SetNumItems below makes the renderer read it.
        _gift = std::move(gift);
        const int left = _gift->buyCount;
        Com_Discount.SetData(_gift->discount, Com_DiscountBase::WithWord);
        Com->SetPage("CanBuy", left >= 1);
        ListContent->SetNumItems(static_cast<int>(_gift->giftInfo.size()));
        // The pictures repeat when there are more gifts than pictures: with 3 of them, page 4
        // shows picture 1. The controller needs at least one page, or the remainder has no value.
        Com->SetPage("Picture", page % Com->GetController("Picture")->PageCount());
        SetPart(Com->GetText("TextCount"),
                LanguageHelper::GetLanguageFormat(left < 1 ? textSoldOut : textLeft, {left}));
    }

private:
    Ref<UiComponent> Com;
    Ref<UiList> ListContent;
    Com_DiscountBase Com_Discount;
    std::shared_ptr<OperationGiftMeg> _gift;
};
} // namespace

void UIOperationGiftController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    TextTimeValue = content->GetText("TextTimeValue");
    Btn_DirL = content->GetButton("Btn_DirL");
    Btn_DirR = content->GetButton("Btn_DirR");
    _price = std::make_unique<Btn_Expend>(content->GetCom("Btn_Expend"));
    ListDot = content->GetList("ListDot");
    ListContent = content->GetList("ListContent");
    // The index stays in range because UpdatePanel sizes the list from the same rows.
    ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_OperationGiftItem>(item).SetData(
            operationGiftMegs.at(static_cast<std::size_t>(index)), index);
    });
    ListContent->Scroll()->OnScrollEnd.Add<&UIOperationGiftController::OnMoveEnd>(this);
}

// Needs _price and the arrows, so GetAllComponent has to run before it.
void UIOperationGiftController::AddEvent() {
    ListenClick<&UIOperationGiftController::OnClickBtn_Expend>(_price->Btn);
    ListenClick<&UIOperationGiftController::OnClickBtn_DirL>(Btn_DirL);
    ListenClick<&UIOperationGiftController::OnClickBtn_DirR>(Btn_DirR);
}

void UIOperationGiftController::UpdatePanel(bool isOpen) {
    operationGiftMegs = RightActivity::Instance().GetOperationGiftMeg();
    ListDot->SetNumItems(static_cast<int>(operationGiftMegs.size()));
    ListContent->SetNumItems(static_cast<int>(operationGiftMegs.size()));
    // Only an opening goes back to the first page; a redraw after a purchase leaves the player
    // where he is.
    if (isOpen) ListContent->Scroll()->SetPosition(Vec2(0));
    // Called by hand, so that the price and the arrows fit the new rows even if nobody scrolls.
    OnMoveEnd();
}

// Null when the index lies past the end, as with no rows at all or after the last gift has dropped
// out. OnMoveEnd keeps the index from going below 0.
std::shared_ptr<OperationGiftMeg> UIOperationGiftController::SelectGif() const {
    return dataIndex < std::ssize(operationGiftMegs) ? operationGiftMegs[static_cast<std::size_t>(dataIndex)] : nullptr;
}

void UIOperationGiftController::OnMoveEnd() {
    // Rounds to the nearest page: at a width of 600, position 1190 gives 1.98 and so page 2. A
    // pull beyond the left edge gives a negative number, which becomes 0. The list must have a
    // width by now.
    dataIndex = std::max(static_cast<int>(std::lround(ListContent->Scroll()->PosX() / ListContent->Width())), 0);
    Btn_DirL->SetVisible(dataIndex > 0);
    // With 3 gifts, index 2 is the last: 3 < 3 fails and the right arrow goes.
    Btn_DirR->SetVisible(dataIndex + 1 < std::ssize(operationGiftMegs));
    const std::shared_ptr<OperationGiftMeg> gift = SelectGif();
    ContentPane()->SetPage("CanBuy", gift && gift->buyCount >= 1);
    if (!gift) return;
    // This figure stays only when the pay id leads to no product.
    _price->SetData(gift->price / 100);
    // The server names dollars; the pay box asks in the currency of the player's language.
    if (const int product = SDKHelper::GetExcelIdByShopId(gift->payId); product > 0)
        SetPart(_price->Com_Expend.TextNumber, SDKHelper::GetProductPriceText(product));
    ListDot->SetSelectedIndex(dataIndex);
    UpdateTime();
}

// Moves the list alone; dataIndex follows when OnMoveEnd runs. The arrows are hidden at the ends,
// which keeps the page within the list.
void UIOperationGiftController::TurnTo(int page) {
    ListContent->Scroll()->SetPosition(Vec2(static_cast<float>(page) * ListContent->Width(), 0), true);
}

void UIOperationGiftController::UpdateTime() {
    if (const auto gift = SelectGif())
        SetPart(TextTimeValue, TimeHelper::GetFutureTimeText(gift->endTime, UITextTimeType::T0));
}

void UIOperationGiftController::OnClickBtn_Expend() {
    const std::shared_ptr<OperationGiftMeg> gift = SelectGif();
    // A gift that ran out since the last redraw is not paid for; the window loads the rows anew
    // instead.
    if (!gift || !TimeHelper::FutureTimeInterval(gift->endTime)) return UpdatePanel(false);
    if (!CheckSelectOver(gift->giftInfo)) return;
    // The gift is captured itself and not looked up later, so the payment is booked on the gift
    // that was paid for even if the player has turned the page. Only the redraw touches the
    // window, and it goes through Guard.
    const auto payEnd = [gift, redraw = ServerHelper::Action(Guard([this] { UpdatePanel(false); }))](bool isPaid) {
        if (isPaid) ServerHelper::buyTimeLimitGift(gift, redraw);
    };
    SDKHelper::Pay(0, payEnd, gift->payId);
}

void UIOperationGiftController::DoClosePanel_Derive() { ListContent->SetNumItems(0); }

} // namespace Morvell
