/*
 * Lists the gifts whose slots the player fills, and sells them for a payment or an advert. Each
 * cell builds its slots from the config, puts the saved choices into them and saves a new choice
 * as soon as it is made. A click on a cell checks the slots, runs the payment or the advert, then
 * sends the purchase and redraws that cell alone. The window around them sizes the list and keeps
 * the countdown.
 */
#include "game/shop/tracks/UIOptionalGiftController.h"

#include "game/app/account/PlayerDataServices.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/OptionalGiftRules.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/net/records/PayRecords.h"
#include "game/net/requests/TrackRequests.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/shop/slots/Com_SelectAwardSlot.h"
#include "game/shop/tracks/RightActivity.h"
#include "game/ui/cells/Btn_AD.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
class Com_OptionalGiftItemSlot : public Com_GiftItemSlot {
public:
    using Com_GiftItemSlot::Com_GiftItemSlot;

    // The choice goes into the player's store, from which SetData reads it back, and into the slot
    // at hand before Update runs. Without the first it would be lost when the slots are built
    // again.
    void SetSelect(int, int value) override {
        Player().SetOptionalGiftItem(GiftId, giftSelectSlotMeg->index, value);
        giftSelectSlotMeg->select = value;
        Update();
    }
};

// The whole cell is the buy button: a click on its root starts the purchase.
class Com_OptionalGiftItem : public RefTarget {
public:
    explicit Com_OptionalGiftItem(const Ref<UiComponent>& com)
        : Com(com), ListContent(com->GetList("ListContent")), Com_Discount(com->GetCom("Com_Discount")),
          _advert(com->GetCom("Btn_AD")) {
        Com->OnClick.Add<&Com_OptionalGiftItem::OnClickMy>(this);
        ListContent->SetItemRenderer([this](int index, const Ref<UiObject>& item) { RenderSlot(index, item); });
    }

    void SetData(std::shared_ptr<OptionalGiftMeg> gift) {
        optionalGiftMeg = std::move(gift);
        Config = ConfigService::Get<OptionalGiftConfig>(optionalGiftMeg->configId);
        Com->SetPage("IsDiscount", Config->Discount >= 1);
        if (Config->Discount >= 1) Com_Discount.SetData(Config->Discount, Com_DiscountBase::WithWord);
        SetPart(Com->GetText("TextPrice"), SDKHelper::GetPriceText(Config->Price, Config->Price_CN));
        // A new set of slots for every gift, so choices shown for the gift that was in this cell
        // before do not carry over.
        _slots = std::make_shared<std::vector<GiftSelectSlotMeg>>(SlotsOfOptionalGift(*Config));
        // Only slots numbered from 1 take a saved choice; the others keep what the config gave
        // them.
        for (GiftSelectSlotMeg& slot : *_slots)
            if (slot.index > 0) slot.select = Player().GetOptionalGiftItem(Config->Id, slot.index);
        // Comes last, since it draws from the slots and the config set above.
        UpdateState();
    }

private:
    void RenderSlot(int index, const Ref<UiObject>& item) {
        constexpr float wide = 200, narrow = 100;
        auto& cell = UiKitHelper::GetUiListChild<Com_OptionalGiftItemSlot>(item);
        // Three slots take 200 + 100 + 100, the same width as four narrow ones. With any other
        // count all are narrow.
        cell.Com->SetSize(Vec2(index == 0 && _slots->size() == 3 ? wide : narrow, narrow));
        cell.SetData(index, Config->Id, ShareSlot(_slots, _slots->at(static_cast<std::size_t>(index))),
                     SaveGiftSelectType::OptionalGift, optionalGiftMeg->buyCount < 1);
    }

    void UpdateState() {
        constexpr int textLeft = 302053;
        const int left = optionalGiftMeg->buyCount;
        // An empty ADName marks a gift for money; OnClickMy decides by the same test.
        Com->SetPage("IsAD", !Config->ADName.empty());
        if (!Config->ADName.empty()) _advert.SetData(Config->ADName, left, Config->MaxBuyCount, 0);
        SetPart(Com->GetText("TextBuyCount"), LanguageHelper::GetLanguageFormat(textLeft, {left}));
        Com->SetPage("CanBuy", left >= 1);
        // Done after a purchase too, so that the slots learn whether anything is left to buy.
        ListContent->SetNumItems(static_cast<int>(_slots->size()));
    }

    void OnClickMy() {
        // Both checks stand before the payment and the advert, so neither starts for a gift that
        // is used up or has an open choice.
        if (optionalGiftMeg->buyCount < 1 || !CheckSelectOver(*_slots)) return;
        // The gift is captured on its own because the cell may show another one by the time the
        // answer comes. The answer redraws only if the cell and its component are still there, and
        // then draws whatever gift the cell holds.
        const auto buy = [gift = optionalGiftMeg, row = Ref<Com_OptionalGiftItem>(this)](BuyShopType type) {
            ServerHelper::buyOptionalShopItem(*gift, type, [row] {
                if (row && row->Com) row->UpdateState();
            });
        };
        if (Config->ADName.empty())
            SDKHelper::Pay(Config->PayID, [buy](bool isPaid) {
                if (isPaid) buy(BuyShopType::IsPay);
            });
        else
            _advert.ClickPlayAD([buy](ADBackType state) {
                if (state == ADBackType::Succeed) buy(BuyShopType::IsAD);
            });
    }

    Ref<UiComponent> Com;
    Ref<UiList> ListContent;
    Com_DiscountBase Com_Discount;
    Btn_AD _advert;
    std::shared_ptr<OptionalGiftMeg> optionalGiftMeg;
    const OptionalGiftConfig* Config = nullptr;
    std::shared_ptr<std::vector<GiftSelectSlotMeg>> _slots;
};
} // namespace

void UIOptionalGiftController::GetAllComponent() {
    TextTimeValue = ContentPane()->GetText("TextTimeValue");
    ListContent = ContentPane()->GetList("ListContent");
    // Reads the shared list directly and keeps no copy, so the item count has to be set again
    // whenever that list changes.
    ListContent->SetItemRenderer([](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<Com_OptionalGiftItem>(item).SetData(
            RightActivity::Instance().OptionalGiftMegs.at(static_cast<std::size_t>(index)));
    });
}

void UIOptionalGiftController::UpdatePanel(bool) {
    ListContent->SetNumItems(static_cast<int>(RightActivity::Instance().OptionalGiftMegs.size()));
    UpdateTime();
}

void UIOptionalGiftController::UpdateTime() {
    SetPart(TextTimeValue,
            TimeHelper::GetFutureTimeText(RightActivity::Instance().OptionalGiftEndTime, UITextTimeType::T8));
}

// Goes by the same end time that the countdown shows.
bool UIOptionalGiftController::AutoCloseState() {
    return !TimeHelper::FutureTimeInterval(RightActivity::Instance().OptionalGiftEndTime);
}

void UIOptionalGiftController::DoClosePanel_Derive() { ListContent->SetNumItems(0); }

} // namespace Morvell
