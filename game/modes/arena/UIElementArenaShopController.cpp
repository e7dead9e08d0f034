/*
 * Shows the goods of one element at a time and sends a purchase to the server. Choosing a page
 * stores the ids of its goods in m_ContentDatas, and the renderer looks up the data of an id
 * whenever a row is drawn. The row keeps that data and the parsed price, which the click handler
 * then reads. RefreshElementShop redraws the rows and leaves the ids as they are.
 */
#include "game/modes/arena/UIElementArenaShopController.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/items/AwardServices.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ArenaRows.h"
#include "game/net/requests/SeasonRequests.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"
#include "game/ui/cells/PriceColor.h"

namespace Morvell {

namespace {
// One row of goods. ShopData is null until SetShopData has run, and the click handler reads it
// without a test, so a row must be drawn before it can be clicked.
class UIElementShopItem : public RefTarget {
public:
    explicit UIElementShopItem(const Ref<UiComponent>& com) : Com(com), Btn_Good(com->GetCom("Btn_Good")) {}
    const ElementShopData* ShopData = nullptr;
    ItemData Consume;

    // Keeps the address of data, not a copy, so the record must live on while the row shows it.
    void SetShopData(const ElementShopData& data) {
        constexpr int left = 302053;
        const ElementShopConfig& good = *data.Config;
        ShopData = &data;
        Consume = ItemServices::Instance().ParseConsume(good.Price, '_');
        if (good.limitedType == 1) LogError("未实现ShopData.Config.limitedType");
        Com->SetPage("elementType", static_cast<int>(good.Element));
        Com->SetPage("buyType", good.limitedType == ElementShopConfig::EachSeason);
        // A limitedNum below 1 means goods without a limit: both labels are hidden and Txt_Limit
        // is emptied, which also clears what a reused row showed before.
        for (const char* name : {"Txt_BuyType", "Txt_Period"}) Com->GetText(name)->SetVisible(good.limitedNum >= 1);
        Com->SetPage("sellOutStatus", data.IsSoldOut());
        Com->GetText("Txt_Limit")
            ->SetText(good.limitedNum >= 1 ? LanguageHelper::GetLanguageFormat(left, {data.BuyCount}) : "");
        // Shows the first item of the award alone. If the award is unknown or empty, the button is
        // left as it is.
        if (const auto* award = AwardServices::Instance().GetAwardMeg(good.AwardId); award && !award->empty())
            Btn_Good.SetData(award->front());
        Com->GetLoader("Icon_Consume")->SetUrl(UiKitHelper::GetItemIcon(Consume.Id));
        Com->GetText("Txt_Consume")->SetText(MathHelper::ToKMB(Consume.Num));
        // The colour is settled when the row is drawn, so a change in what the player owns shows
        // at the next redraw.
        SetPlatePriceColor(Com->GetText("Txt_Consume"), Player().HaveItemNum(Consume.Id, Consume.Num));
    }

private:
    Ref<UiComponent> Com;
    Btn_ItemContainer Btn_Good;
};
} // namespace

void UIElementArenaShopController::GetAllComponent() {
    List_Page = ContentPane()->GetList("List_Page");
    List_Page->OnClickItem.Add<&UIElementArenaShopController::UpdateContextList>(this);
    List_Content = ContentPane()->GetList("List_Content");
    List_Content->SetItemRenderer([this](int index, const Ref<UiObject>& item) {
        UiKitHelper::GetUiListChild<UIElementShopItem>(item).SetShopData(
            ElementArenaServices::Instance().GetElementShopData(m_ContentDatas.at(index)));
    });
    List_Content->SetVirtual();
    List_Content->OnClickItem.Add<&UIElementArenaShopController::OnClickBtn_ListContentItem>(this);
}

void UIElementArenaShopController::OpenPanel_Derive() {
    EventServices::AddListener<&UIElementArenaShopController::OnRefreshElementShop>(CustomEventType::RefreshElementShop,
                                                                                    this);
    // The first page is filled by hand, since UpdateContextList is bound to clicks and nobody has
    // clicked yet.
    List_Page->SetSelectedIndex(0);
    UpdateContextList();
}

void UIElementArenaShopController::DoClosePanel_Derive() {
    EventServices::RemoveListener<&UIElementArenaShopController::OnRefreshElementShop>(
        CustomEventType::RefreshElementShop, this);
}

void UIElementArenaShopController::UpdateContextList() {
    // The index is taken as a PetElement, so the pages must stand in the order of that enum's
    // values.
    const auto page = static_cast<PetElement>(List_Page->SelectedIndex());
    m_ContentDatas = ElementArenaServices::Instance().GetElementShopTypeData(page);
    OnRefreshElementShop();
    List_Content->ScrollTop();
}

// Setting the count again redraws the rows, with sold-out marks and price colours renewed. The ids
// are not fetched again, so the goods and their order stay until a page is chosen.
void UIElementArenaShopController::OnRefreshElementShop() {
    List_Content->SetNumItems(static_cast<int>(m_ContentDatas.size()));
}

void UIElementArenaShopController::OnClickBtn_ListContentItem(UiTouch& touch) {
    const UIElementShopItem& good = UiKitHelper::GetUiListChild<UIElementShopItem>(touch.Item);
    // Sold-out goods ignore the click without a message; too little currency names the item that
    // is lacking. Neither case sends a request.
    if (good.ShopData->IsSoldOut()) return;
    if (!Player().HaveItemNum(good.Consume.Id, good.Consume.Num))
        return UIServices::Instance().ShowNoItem(good.Consume.Id);
    ServerHelper::ElementArena::buyElementShop(good.ShopData->Config->Id);
}

} // namespace Morvell
