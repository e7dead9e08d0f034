/*
 * Shows the packs of one period and sells them for an advert or for money. The selected tab gives
 * the period, which picks both the gifts and the row of GiftTabs with title, style and countdown.
 * UpdatePanel fetches the gifts and sets the number of cells, whose renderer fills them from
 * _gifts. A click on a cell plays the advert or starts the payment, and only its success sends the
 * request to the server, after which the panel is drawn again.
 */
#include "game/shop/offers/UIGiftController.h"

#include "engine/ui/UiList.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/GiftRows.h"
#include "game/net/requests/GiftRequests.h"
#include "game/screens/hints/HintController.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_AD.h"
#include "game/ui/cells/List_Awards.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
constexpr int AdvertStyle = 0;

/// By GiftPeriod.
constexpr struct {
    // The rows must stand in the order of GiftPeriod and of the tabs in List_Title, because the
    // selected index is cast to the period and then used as the index here.
    int Title, Style, Hint;
    std::int64_t (*SecondsLeft)();
} GiftTabs[] = {
    {302049, 3, 1041, [] { return TimeHelper::ToTomorrowNeedSecond(0); }},
    {302050, 1, 1042, [] { return TimeHelper::GetNextWeekNeedSecond(1, 0); }},
    {302051, 2, 1043, TimeHelper::GetNextMonthNeedSecond},
};

class GoodSolt : public RefTarget {
public:
    explicit GoodSolt(const Ref<UiComponent>& com)
        : Btn_AD(com->GetCom("Btn_AD")), Com(com), Com_Discount(com->GetCom("Com_Discount")),
          Items(com->GetCom("Items")) {}

    // The cell keeps what it was last filled with, so that a click can be traced back to its gift.
    GameGift Gift;
    // The type is qualified because the member of the same name hides it within the class.
    Morvell::Btn_AD Btn_AD;

    void SetData(const GameGift& gift, int style) {
        constexpr int worth = 110120, timesWorth = 302039, left = 302053;
        Gift = gift;
        const GiftConfig& row = *gift.Config;
        const bool canBuy = gift.AdsLeft() > 0 || gift.BuysLeft() > 0;
        // While something is left, the look follows what the next click does: with adverts used up
        // but one purchase left, the tab's own style is shown. When nothing is left, a gift that
        // had adverts goes back to the advert look.
        const bool isForAdvert = canBuy ? gift.AdsLeft() > 0 : gift.maxAdCount > 0;
        Com->SetTouchable(canBuy);
        SetPart(Com->GetController("canBuy"), canBuy);
        SetPart(Com->GetController("bgType"), isForAdvert ? AdvertStyle : style);
        // A factor of 1 or less is no discount.
        SetPart(Com->GetController("isDiscount"), row.Discount > 1);
        Com_Discount.SetData(LanguageHelper::GetLanguage(worth),
                             LanguageHelper::GetLanguageFormat(timesWorth, {row.Discount}));
        const Ref<UiText> limit = Com->GetText("Txt_BuyLimit");
        limit->SetVisible(gift.BuysLeft() > 0);
        limit->SetText(LanguageHelper::GetLanguageFormat(left, {gift.BuysLeft()}));
        SetPart(Com->GetText("Txt_Price"), SDKHelper::GetPriceText(row.Price, row.Price_CN));
        Btn_AD.SetData(row.ADName, gift.AdsLeft(), gift.maxAdCount, 0);
        Items.SetData(AwardServices::Instance().GetAwardMeg(std::vector{row.AwardID}));
    }

private:
    Ref<UiComponent> Com;
    Com_DiscountBase Com_Discount;
    Com_ItemGroup Items;
};
} // namespace

void UIGiftController::GetAllComponent() {
    Txt_Title = ContentPane()->GetText("Txt_Title");
    Txt_FlushTime = ContentPane()->GetText("Txt_FlushTime");
    List_Title = ContentPane()->GetList("List_Title");
    List_Title->OnClickItem.Add<&UIGiftController::OnClickTab>(this);
    // List_Title needs a child for each row of GiftTabs, since each hint is hung on the tab at the
    // same index.
    for (int tab = 0; tab < std::ssize(GiftTabs); ++tab)
        AddHint(std::make_shared<HintController>(
            GiftTabs[tab].Hint, List_Title->GetChildAt(tab).As<UiComponent>()->GetController("IsHint")));
    List_Goods = ContentPane()->GetList("List_Goods");
    List_Goods->OnClickItem.Add<&UIGiftController::OnClickGood>(this);
    List_Goods->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<GoodSolt>(item).SetData(_gifts.at(index), GiftTabs[int(Period())].Style);
    });
}

void UIGiftController::OpenPanel_Derive() { List_Title->SetSelectedIndex(0); }

// Without a selection the index is negative; it is raised to 0 so that it can index GiftTabs.
GiftPeriod UIGiftController::Period() const { return static_cast<GiftPeriod>(std::max(0, List_Title->SelectedIndex())); }

void UIGiftController::UpdatePanel(bool) {
    // Must be set before SetNumItems below, as the renderer reads from _gifts.
    _gifts = GiftServices::Instance().GiftsOf(Period());
    Txt_Title->SetText(LanguageHelper::GetLanguage(GiftTabs[int(Period())].Title));
    UpdateTime();
    List_Goods->SetNumItems(static_cast<int>(_gifts.size()));
    UIServices::HideTip();
}

void UIGiftController::UpdateTime() {
    constexpr int newIn = 110089;
    const std::int64_t seconds = GiftTabs[int(Period())].SecondsLeft();
    // Exactly OneDayMax seconds still takes the shorter style T4; one second more takes T9.
    const UITextTimeType style = seconds > TimeHelper::OneDayMax ? UITextTimeType::T9 : UITextTimeType::T4;
    Txt_FlushTime->SetText(LanguageHelper::GetLanguage(newIn) + TimeHelper::SencondToUI(seconds, style));
}

void UIGiftController::OnClickGood(UiTouch& touch) {
    GoodSolt& good = UiKitHelper::GetUiListChild<GoodSolt>(touch.Item);
    // The id is copied now, because the cell may show another gift by the time the advert or the
    // payment is over.
    const auto buy = [id = good.Gift.configId, redraw = Guard([this] { UpdatePanel(false); })](BuyShopType how) {
        ServerHelper::buyGift(how, id, redraw);
    };
    // Adverts go before money as long as any are left, which matches the look chosen in SetData.
    if (good.Gift.AdsLeft() > 0)
        good.Btn_AD.ClickPlayAD([buy](ADBackType result) {
            // With any other result no request is sent and the panel stays as it is.
            if (result == ADBackType::Succeed) buy(BuyShopType::IsAD);
        });
    else
        SDKHelper::Pay(good.Gift.Config->PayID, [buy](bool isPaid) {
            if (isPaid) buy(BuyShopType::IsPay);
        });
}

} // namespace Morvell
