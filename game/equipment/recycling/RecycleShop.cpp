/*
 * Shows the goods of the recycling shop and buys them. A click on a cell checks that the good can
 * be bought and that the player can pay for one, then opens the pop-up with a copy of the
 * RecycleShopInfo. The pop-up works out the largest amount, keeps the chosen count within it and
 * sends the purchase. The server's answer goes into RecycleServer, from which the recycling window
 * is drawn again.
 */
#include "game/equipment/recycling/RecycleShop.h"

#include "engine/ui/UiButton.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/equipment/recycling/RecycleServer.h"
#include "game/net/requests/RecyclingRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/UiKitHelper.h"
#include "game/ui/cells/Com_Expend.h"
#include "game/ui/cells/Parts.h"

#include <algorithm>

namespace Morvell {

Com_RecycleShopItem::Com_RecycleShopItem(const Ref<UiComponent>& com) : Com(com), _awards(com) {
    _awards.NoClick = true;
    Com->OnClick.Add<&Com_RecycleShopItem::OnClick>(this);
}

void Com_RecycleShopItem::SetData(const RecycleShopInfo& shopInfo) {
    constexpr int textLeft = 302053;
    // Kept as a copy, since OnClick needs the good long after the caller's reference may have
    // gone.
    ShopInfo = shopInfo;
    Com->SetPage("IsBuyOne", shopInfo.limitedType != RecycleShopInfo::WithoutLimit);
    Com->SetPage("CanBuy", shopInfo.CanBuy());
    SetPart(Com->GetText("TextName"), LanguageHelper::GetLanguage(shopInfo.name));
    _awards.SetData(AwardServices::Instance().GetShownAward(shopInfo.awardId));
    Com_Expend(Com->GetCom("Com_Expend")).SetCost(shopInfo.price.configId, shopInfo.cost());
    // The number left is told only for counted goods that still have some; otherwise the text is
    // emptied, as the cell may have shown another good before.
    const bool tellsCount = shopInfo.limitedType == RecycleShopInfo::Counted && shopInfo.count > 0;
    SetPart(Com->GetText("TexBuyCount"),
            tellsCount ? LanguageHelper::GetLanguageFormat(textLeft, {shopInfo.count}) : "");
}

void Com_RecycleShopItem::OnClick() {
    if (!ShopInfo.CanBuy()) return;
    UIServices& windows = UIServices::Instance();
    // Enough for one is all that is asked here; the pop-up limits larger amounts.
    if (Player().GetItemNum(ShopInfo.price.configId) < ShopInfo.cost())
        return windows.ShowNoItem(ShopInfo.price.configId);
    windows.OpenWindow(UiEnum::Panel_RecycleShopPopWindow, UiLayer::MiddleHigh, UiPackageEnum::Main, false,
                       WindowAnimationType::None, {ShopInfo});
}

// --- how many ---

void UIRecycleShopPopWindowController::GetAllComponent() {
    ItemContainer = std::make_unique<Btn_ItemContainer>(ContentPane()->GetCom("Btn_Item"));
    ItemContainer->NoClick = true;
}

void UIRecycleShopPopWindowController::AddEvent() {
    using Self = UIRecycleShopPopWindowController;
    const Ref<UiComponent> content = ContentPane();
    ListenClick<&Self::OnMin>(content->GetButton("Btn_Min"));
    ListenClick<&Self::OnMax>(content->GetButton("Btn_Max"));
    ListenClick<&Self::OnSub>(content->GetButton("Btn_Sub"));
    ListenClick<&Self::OnAdd>(content->GetButton("Btn_Add"));
    ListenClick<&Self::BuyItem>(content->GetButton("Btn_Buy"));
}

// ShopInfo and ItemContainer must be set by now. The maximum comes before the count, because
// SetBuyCount limits by buyMax.
void UIRecycleShopPopWindowController::OpenPanel_Derive() {
    ItemContainer->SetData(AwardServices::Instance().GetShownAward(ShopInfo.awardId).at(0));
    ContentPane()->GetButton("Btn_Buy")->SetIcon(UiKitHelper::GetItemIcon(ShopInfo.price.configId));
    InitMaxBuyNum();
    SetBuyCount(1);
}

void UIRecycleShopPopWindowController::InitMaxBuyNum() {
    buyMax = ShopInfo.limitedType == RecycleShopInfo::WithoutLimit ? RecycleShopInfo::MostAtOnce : ShopInfo.count;
    // A free good skips this step, which would divide by zero. With 5 left, a price of 30 and 100
    // held, 100 / 30 gives 3, so buyMax is 3.
    if (ShopInfo.cost() > 0)
        buyMax = std::min<int>(buyMax, Player().GetItemNum(ShopInfo.price.configId) / ShopInfo.cost());
}

void UIRecycleShopPopWindowController::SetBuyCount(int count) {
    // The lower bound is applied last, so the count is at least 1 even if buyMax is 0. With buyMax
    // 3, a count of 4 becomes 3 and 0 becomes 1.
    buyCount = std::max(1, std::min(count, buyMax));
    SetPart(ContentPane()->GetText("Text_BuyNum"), std::to_string(buyCount));
    SetPart(ContentPane()->GetCom("Btn_Buy")->GetText("Text_Num"), std::to_string(GetBuyCost()));
}

void UIRecycleShopPopWindowController::BuyItem() {
    auto close = Guard([this] { ClosePanel(); });
    // The id is captured by value, so the answer does not read it from the window. The count that
    // is left must be stored before the update, which draws from ShopInfos.
    ServerHelper::exchangeRecyclingShop(ShopInfo.configId, buyCount, [id = ShopInfo.configId, close](int left) mutable {
        RecycleServer::Instance().SetShopCount(id, left);
        UIServices::Instance().UpdateWindow(UiEnum::Panel_Recycle);
        close();
    });
}

} // namespace Morvell
