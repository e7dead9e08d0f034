/*
 * Draws one card for each pack that WishService holds and lets a tap on a card buy that pack. The
 * window only hands each card its pack; the card fills its own parts, starts the payment and keeps
 * the pack by shared pointer. Once a paid pack has been delivered, the window is asked to update,
 * which leads back through the list renderer to the cards. The countdown takes a shorter way, from
 * the window straight to the cards, without filling any list anew.
 */
#include "game/shop/wish/UIWishingGiftController.h"

#include "engine/ui/UiList.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/shop/wish/WishService.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
constexpr int WishGiftSoldOut = 302013;

/// The card of a pack; a tap buys it.
class Com_GiftItem : public RefTarget {
public:
    explicit Com_GiftItem(const Ref<UiComponent>& card) : com(card), ListContent(card->GetList("ListContent")) {
        // The renderer reads GiftInfo at the time it runs, so SetData has to store the pack before
        // it sets the number of items.
        ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            // With three rewards index 0 is wide and 1 and 2 are not; with two or four rewards no
            // slot is wide.
            const bool isWide = index == 0 && GiftInfo->giftInfo.size() == 3; // above the other two
            UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item).SetData(
                index, GiftInfo->giftId, ShareSlot(GiftInfo, GiftInfo->giftInfo.at(index)), isWide,
                SaveGiftSelectType::WishGift, GiftInfo->buyCount < 1);
        });
        com->OnClick.Add<&Com_GiftItem::Buy>(this);
    }

    void SetData(std::shared_ptr<WishGift> gift) {
        constexpr int worth = 114060;
        GiftInfo = std::move(gift);
        // buyCount is what can still be bought: at 1 the price is shown, at 0 the sold-out text
        // takes its place.
        const bool isSoldOut = GiftInfo->buyCount < 1;
        Com_DiscountBase(com->GetCom("Com_Discount"))
            .SetData(LanguageHelper::GetLanguage(worth), LanguageHelper::GetLanguage(GiftInfo->discount));
        SetPart(com->GetController("IsSoldOut"), isSoldOut);
        SetPart(com->GetText("TextPrice"), isSoldOut ? LanguageHelper::GetLanguage(WishGiftSoldOut)
                                                     : SDKHelper::GetProductPriceText(GiftInfo->payId));
        UpdateTime();
        ListContent->SetNumItems(static_cast<int>(GiftInfo->giftInfo.size()));
    }

    // Touches nothing but the time text, so it can run often. An endTime of 0 or below leaves the
    // text empty.
    void UpdateTime() {
        constexpr int timeLeft = 130170;
        SetPart(com->GetText("TextTime"),
                GiftInfo->endTime < 1 ? ""
                                      : LanguageHelper::GetLanguage(timeLeft) +
                                            TimeHelper::GetFutureTimeText(GiftInfo->endTime, UITextTimeType::T4));
    }

private:
    // A sold-out card still takes the tap but answers with a toast. Payment starts only after
    // CheckSelectOver has accepted the rewards of the pack.
    void Buy() {
        if (GiftInfo->buyCount < 1) return UIServices::Instance().ShowToast(WishGiftSoldOut);
        if (!CheckSelectOver(GiftInfo->giftInfo)) return;
        // The callback holds the pack itself, not the card: before the payment answers, the card
        // may have been given another pack, or SyncData may have replaced the list.
        SDKHelper::Pay(GiftInfo->payId, [gift = GiftInfo](bool isPaid) {
            if (!isPaid) return;
            WishService::DeliverGift(gift, [] { UIServices::Instance().UpdateWindow(UiEnum::Panel_WishingGift); });
            TrackCustom::pay_purchase(std::to_string(gift->payId), 1, "");
        });
    }

    Ref<UiComponent> com;
    Ref<UiList> ListContent;
    std::shared_ptr<WishGift> GiftInfo;
};
} // namespace

void UIWishingGiftController::GetAllComponent() {
    List_Gift = ContentPane()->GetList("List_Gift");
    List_Gift->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_GiftItem>(item).SetData(WishService::Instance().GetWishGifts().at(index));
    });
}

void UIWishingGiftController::UpdatePanel(bool) {
    List_Gift->SetNumItems(static_cast<int>(WishService::Instance().GetWishGifts().size()));
}

void UIWishingGiftController::UpdateTime() {
    // Goes by the cards in the list, not by the packs in the service, as the two can differ in
    // number between a SyncData and the next UpdatePanel.
    for (int i = 0; i < List_Gift->NumItems(); ++i)
        UiKitHelper::GetUiListChild<Com_GiftItem>(List_Gift->ItemAt(i)).UpdateTime();
}

bool UIWishingGiftController::AutoCloseState() { return !WishService::Instance().CheckWishOpen(); }

} // namespace Morvell
