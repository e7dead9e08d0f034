/*
 * Shows the running pop-up gifts as cells side by side and starts the payment for the one that is
 * tapped. UpdatePanel takes the list from TimeOperateGiftServices and has the cells drawn from
 * showModel; each cell then draws its gift's slots in the same way. UpdateTime compares that list
 * with a new one, so a gift that comes or goes causes a full redraw, while an ordinary tick
 * changes just the countdowns.
 */
#include "game/shop/offers/UIPopGiftController.h"

#include "engine/ui/UiList.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/requests/GiftRequests.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
/// Two stand in a line; of three the first has a line to itself.
bool FillsItsLine(int index, std::size_t count) { return index == 0 && count == 3; }

// One gift of the window, with its price, discount, countdown and slots. The cell is reused for
// other gifts, so SetData has to set whatever depends on the gift or on the width.
class Com_TimeOperateGiftItem : public RefTarget {
public:
    explicit Com_TimeOperateGiftItem(const Ref<UiComponent>& com)
        : Com(com), Com_Discount(com->GetCom("Com_Discount")), ListContent(com->GetList("ListContent")) {
        Com->OnClick.Add<&Com_TimeOperateGiftItem::OnClickMy>(this);
        ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) { ShowSlot(index, item); });
    }

    void SetData(TimeOperateGiftServices::Gift gift, bool isWide) {
        constexpr float wide = 505, narrow = 230;
        // Three slots are 180, 88 and 88 wide. A wide cell holds all of them in one line, 356 of
        // 364; a narrow one has 181, enough for the first alone or for the other two with 176. The
        // larger scale makes 364 about 466, still within the 505 of the cell.
        constexpr float allInALine = 364, twoInALine = 181, larger = 1.28f;
        constexpr int worth = 114060;
        // Stored before the rest, since the slot renderer, started by SetNumItems, and UpdateTime
        // both read _gift.
        _gift = std::move(gift);
        Com->SetWidth(isWide ? wide : narrow);
        ListContent->SetWidth(isWide ? allInALine : twoInALine);
        ListContent->SetScale(Vec2(isWide ? larger : 1));
        Com_Discount.SetData(LanguageHelper::GetLanguage(worth), LanguageHelper::GetLanguage(_gift->discount));
        SetPart(Com->GetText("TextPrice"), SDKHelper::GetProductPriceText(_gift->payId));
        ListContent->SetNumItems(static_cast<int>(_gift->giftInfo.size()));
        UpdateTime();
    }

    void UpdateTime() {
        constexpr int timeLeft = 130170;
        SetPart(Com->GetText("TextTime"), LanguageHelper::GetLanguage(timeLeft) +
                                              TimeHelper::GetFutureTimeText(_gift->endTime, UITextTimeType::T4));
    }

private:
    void ShowSlot(int index, const Ref<UiObject>& item) {
        constexpr float wide = 180, narrow = 88;
        item->SetWidth(FillsItsLine(index, _gift->giftInfo.size()) ? wide : narrow);
        UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item).SetData(
            index, _gift->giftId, ShareSlot(_gift, _gift->giftInfo.at(index)), SaveGiftSelectType::TimeOperateGift);
    }

    void OnClickMy() {
        if (!CheckSelectOver(_gift->giftInfo)) return;
        // The callback holds its own copy of _gift, because the cell may show another gift by the
        // time the payment ends. The server is asked for the goods of the gift that was paid, and
        // for nothing if isPaid is false.
        SDKHelper::Pay(_gift->payId, [gift = _gift](bool isPaid) {
            if (isPaid) ServerHelper::buyOperateGift_Common(*gift);
        });
    }

    Ref<UiComponent> Com;
    Com_DiscountBase Com_Discount;
    Ref<UiList> ListContent;
    TimeOperateGiftServices::Gift _gift;
};
} // namespace

void UIPopGiftController::GetAllComponent() {
    ListContent = ContentPane()->GetList("ListContent");
    ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        // Of three gifts the first is 505 wide and the others 230 each; one, two or four gifts are
        // all narrow.
        UiKitHelper::GetUiListChild<Com_TimeOperateGiftItem>(item).SetData(showModel.at(index),
                                                                           FillsItsLine(index, showModel.size()));
    });
}

void UIPopGiftController::UpdatePanel(bool) {
    showModel = TimeOperateGiftServices::Instance().GetPopGiftModelData();
    ListContent->SetNumItems(static_cast<int>(showModel.size()));
    // With no gift left, the home window is refreshed and this one closes. UpdateTime gets here as
    // well, so the window goes away when the last gift does.
    if (!showModel.empty()) return;
    UIServices::Instance().UpdateWindow(UiEnum::Panel_Home);
    ClosePanel();
}

void UIPopGiftController::UpdateTime() {
    // The vectors are compared element by element. The return matters: after a change the cells
    // are redrawn by UpdatePanel, or the panel has closed, and the loop below isn't needed.
    if (showModel != TimeOperateGiftServices::Instance().GetPopGiftModelData()) return UpdatePanel(false);
    for (int i = 0; i < ListContent->NumItems(); ++i)
        UiKitHelper::GetUiListChild<Com_TimeOperateGiftItem>(ListContent->ItemAt(i)).UpdateTime();
}

} // namespace Morvell
