/*
 * Turns ElementGifts into list items, keeps their time texts up to date and takes a click through
 * payment to the server. UpdatePanel sets the item count, and the renderer then hands each gift to
 * its Com_ArenaGiftItem; the time texts are written apart from that, by UpdateTime. An
 * ElementGiftChange event leads back to UpdatePanel, so the window keeps no list of gifts of its
 * own.
 */
#include "game/modes/arena/UIElementArenaGiftController.h"

#include "game/activities/hall/ActivityServices.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/ui/cells/PanelParts.h"

namespace Morvell {

namespace {
// Wraps one list item and holds its gift for the timer and the click handler. The slot renderer
// captures this, so the object must stay where it is for as long as the list can call it.
class Com_ArenaGiftItem : public RefTarget {
public:
    explicit Com_ArenaGiftItem(const Ref<UiComponent>& gift) : com(gift), ListContent(gift->GetList("ListContent")) {
        ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
            constexpr std::size_t slotsWithWideFirst = 3;
            // The first slot is wide just when the pack has three: with 3 slots index 0 is wide
            // and 1 and 2 are not, with 2 or 4 slots none is.
            const bool isWide = index == 0 && Gift->giftInfo.size() == slotsWithWideFirst;
            UiKitHelper::GetUiListChild<Com_GiftItemSlot>(item).SetData(index, Gift->giftId,
                                                                        ShareSlot(Gift, Gift->giftInfo.at(index)),
                                                                        isWide, SaveGiftSelectType::TimeOperateGift);
        });
    }
    static Com_ArenaGiftItem& Of(const Ref<UiObject>& item) {
        return UIDecorator<Com_ArenaGiftItem, TimeOperateGift>(item, "Gift").Target();
    }

    ElementArenaServices::Gift Gift;

    void SetData(ElementArenaServices::Gift gift) {
        // Must come before SetNumItems below, because the slot renderer reads Gift.
        Gift = std::move(gift);
        Com_DiscountBase(com->GetCom("Com_Discount")).SetData(Gift->discount, Com_DiscountBase::WithWord);
        com->GetText("TextName")->SetText(LanguageHelper::GetLanguage(Gift->name));
        com->GetText("TextPrice")->SetText(SDKHelper::GetProductPriceText(Gift->payId));
        ListContent->SetNumItems(static_cast<int>(Gift->giftInfo.size()));
    }

    // An endTime below 1 stands for a gift without a countdown. The text is then emptied, not left
    // alone, since the item may have shown another gift's time.
    void UpdateTime() const {
        constexpr int timeLeft = 130170;
        com->GetText("TextTime")
            ->SetText(Gift->endTime < 1 ? ""
                                        : LanguageHelper::GetLanguage(timeLeft) +
                                              TimeHelper::GetFutureTimeText(Gift->endTime, UITextTimeType::T4));
    }

private:
    Ref<UiComponent> com;
    Ref<UiList> ListContent;
};
} // namespace

void UIElementArenaGiftController::GetAllComponent() {
    List_Gift = ContentPane()->GetList("List_Gift");
    List_Gift->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        Com_ArenaGiftItem::Of(item).SetData(ElementArenaServices::Instance().ElementGifts.at(index));
    });
    List_Gift->OnClickItem.Add<&UIElementArenaGiftController::OnClickBtn_GiftListItem>(this);
}

void UIElementArenaGiftController::AddEvent() {
    EventServices::AddListener<&UIElementArenaGiftController::OnElementGiftChange>(CustomEventType::ElementGiftChange,
                                                                                   this);
}

void UIElementArenaGiftController::DelEvent() {
    EventServices::RemoveListener<&UIElementArenaGiftController::OnElementGiftChange>(
        CustomEventType::ElementGiftChange, this);
}

void UIElementArenaGiftController::UpdatePanel(bool /*isOpen*/) {
    // The items must be there before UpdateTime walks them; SetData writes no time itself.
    List_Gift->SetNumItems(static_cast<int>(ElementArenaServices::Instance().ElementGifts.size()));
    UpdateTime();
}

void UIElementArenaGiftController::UpdateTime() {
    constexpr int timeLeft = 302087;
    const ActivityDataBase& activity = ActivityServices::Instance().GetActivity(ActivityType::ElementArena);
    ContentPane()->GetText("Txt_Time")->SetText(LanguageHelper::GetLanguage(timeLeft) + activity.RemainingTimeText());
    // Needs a child at each index below NumItems, so the list cannot be made virtual without
    // changing this loop.
    for (int i = 0; i < List_Gift->NumItems(); ++i) Com_ArenaGiftItem::Of(List_Gift->GetChildAt(i)).UpdateTime();
}

void UIElementArenaGiftController::OnClickBtn_GiftListItem(UiTouch& touch) {
    // Copied here and again into the callback: by the time the payment answers, the item may show
    // another gift.
    const ElementArenaServices::Gift gift = Com_ArenaGiftItem::Of(touch.Item).Gift;
    if (!CheckSelectOver(gift->giftInfo)) return;
    SDKHelper::Pay(gift->payId, [gift](bool isPaid) {
        // Without a payment neither the server nor the tracking hears of the click.
        if (!isPaid) return;
        ServerHelper::buyOperateGift_Element(gift);
        TrackCustom::pay_purchase(std::to_string(gift->payId), 1, "");
    });
}

} // namespace Morvell
