/*
 * Runs the recycling window: two lists between which items move, the red gems they would yield,
 * and the shop page. The data stands in RecycleServer; clicks change it there, and its events
 * bring the lists up to date. Putting an item in takes two steps, PutIn and Land, with a flight
 * between them during which the item stands in both lists and is hidden in both. Taking out
 * happens at once. Recycling sends the ids, lets RecycleServer apply the answer and then draws
 * what is left.
 */
#include "game/equipment/recycling/UIRecycleController.h"

#include "engine/ui/UiList.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/EventServices.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/root/LoadIds.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/equipment/recycling/RecycleShop.h"
#include "game/net/requests/RecyclingRequests.h"
#include "game/resources/DownLoadEntity.h"
#include "game/ui/UIServices.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
RecycleServer& Recycler() { return RecycleServer::Instance(); }
} // namespace

// One cell class serves both lists and the flying button. The flag given to SetItemData decides
// whether a click puts the item in or takes it out.
class UIRecycleController::Btn_RecycleItem : public Btn_ItemContainer {
public:
    using Btn_ItemContainer::Btn_ItemContainer;

    /// `canRecycle`: it is not in the recycler yet.
    void SetItemData(bool canRecycle, const Item& item, UIRecycleController& window) {
        _canRecycle = canRecycle;
        _data = item;
        uiRoot = &window;
        // The variant is opened so that SetData gets the pointer of the actual kind, piece or pet.
        std::visit([this](const auto& thing) { SetData(thing); }, item);
    }

    void OnClickMy(UiTouch&) override {
        const Item item = _data; // the cell shows another one meanwhile
        if (_canRecycle) uiRoot->PutIn(item, Btn);
        else uiRoot->TakeOut(item);
    }

private:
    bool _canRecycle = true;
    Item _data;
    Ref<UIRecycleController> uiRoot;
};

void UIRecycleController::GetAllComponent() {
    const Ref<UiComponent> content = ContentPane();
    page = content->GetController("page");
    List_RecycleItem = content->GetList("List_RecycleItem");
    List_MyItem = content->GetList("List_MyItem");
    List_Shop = content->GetList("List_Shop");
    ComboBox_MyItem = content->GetComboBox("ComboBox_MyItem");
    ComboBox_MyItem->SetSelectedIndex(0);
    Btn_Flying = content->GetButton("Btn_Flying");

    // Makes a renderer for either list. The inner function captures the flag by value, as it
    // outlives this call, and looks the vector up at each drawing, so it follows later changes.
    const auto renderer = [this](bool canRecycle) {
        return [this, canRecycle](int index, const Ref<UiObject>& cell) {
            const auto& items = canRecycle ? Recycler().MyItemData : Recycler().RecycleItemData;
            const Item& item = items.at(static_cast<std::size_t>(index));
            auto& shown = UiKitHelper::GetUiListChild<Btn_RecycleItem>(cell);
            shown.SetItemData(canRecycle, item, *this);
            // With nothing in flight _flying is empty and differs from every item, so all cells
            // show. During a flight the item's own cell stays hidden, or it would be seen twice.
            shown.Show(item != _flying);
        };
    };
    List_MyItem->SetItemRenderer(renderer(true));
    List_RecycleItem->SetItemRenderer(renderer(false));
    List_Shop->SetItemRenderer([](int index, const Ref<UiObject>& cell) {
        const RecycleShopInfo& good = Recycler().ShopInfos.at(static_cast<std::size_t>(index));
        UiKitHelper::GetUiListChild<Com_RecycleShopItem>(cell).SetData(good);
    });
}

void UIRecycleController::AddEvent() {
    EventServices::AddListener<&UIRecycleController::UpdateMyItemSort>(CustomEventType::UpdateMyItemSort, this);
    EventServices::AddListener<&UIRecycleController::UpdateRecycleItemLst>(CustomEventType::UpdateRecycleItem, this);
    ComboBox_MyItem->OnChanged.Add<&UIRecycleController::OnChangeFilter>(this);
    page->OnChanged.Add<&UIRecycleController::SetTitle>(this);
    ListenClick<&UIRecycleController::OpenRules>(ContentPane()->GetChild("Btn_Help"));
    ListenClick<&UIRecycleController::OnClickRecycle>(ContentPane()->GetChild("Btn_Recycle"));
}

// Takes back the four listeners that AddEvent adds directly. The first two sit in EventServices,
// outside this window, and would go on calling it after it has closed.
void UIRecycleController::DelEvent() {
    EventServices::RemoveListener<&UIRecycleController::UpdateMyItemSort>(CustomEventType::UpdateMyItemSort, this);
    EventServices::RemoveListener<&UIRecycleController::UpdateRecycleItemLst>(CustomEventType::UpdateRecycleItem, this);
    ComboBox_MyItem->OnChanged.Remove<&UIRecycleController::OnChangeFilter>(this);
    page->OnChanged.Remove<&UIRecycleController::SetTitle>(this);
}

void UIRecycleController::SetText() {
    SetTitle();
    UpdatePanel(false);
}

void UIRecycleController::SetTitle() {
    constexpr int textRecycling = 302478, textShop = 110059;
    SetPart(ContentPane()->GetText("Text_Title"),
            LanguageHelper::GetLanguage(page->SelectedIndex() == 0 ? textRecycling : textShop));
}

// The order matters: GetNewData must fill the private lists before OnChangeFilter copies them into
// MyItemData, and the recycler must be empty before its list and its sum are drawn.
void UIRecycleController::OpenPanel_Derive() {
    page->SetSelectedIndex(0);
    SetTitle();
    Recycler().GetNewData();
    Recycler().RecycleItemData.clear();
    UpdateRecycleItemLst();
    UpdateRedGemNum();
    OnChangeFilter();
    DownLoadEntity::Create(LoadIds::GetPetLoadAndOther_RecycleShop({LoadAssetTypes::PetUiAsset})).Send();
}

void UIRecycleController::UpdatePanel(bool) {
    SetPart(ContentPane()->GetText("Text_MyRedGem"), MathHelper::ToKMB(Player().GetItemNum(GoodsId::RedGem)));
    List_Shop->SetNumItems(static_cast<int>(Recycler().ShopInfos.size()));
}

void UIRecycleController::OnChangeFilter() {
    // The index is cast straight to the enum, so the box must list its entries as All, Equip, Pet.
    UpdateMyItemSort(static_cast<RecycleSortType>(ComboBox_MyItem->SelectedIndex()));
    List_MyItem->ScrollTop();
}

// Runs for a new filter and also as the listener of UpdateMyItemSort. MyItemData has to be rebuilt
// before the list is sized, since the renderer reads it by index.
void UIRecycleController::UpdateMyItemSort(RecycleSortType sortType) {
    Recycler().UpdateSortDataLst(sortType);
    List_MyItem->SetNumItems(static_cast<int>(Recycler().MyItemData.size()));
    ContentPane()->SetPage("HaveItems", !Recycler().MyItemData.empty());
}

void UIRecycleController::UpdateRecycleItemLst() {
    List_RecycleItem->SetNumItems(static_cast<int>(Recycler().RecycleItemData.size()));
    ContentPane()->SetPage("IsFilled", !Recycler().RecycleItemData.empty());
}

void UIRecycleController::UpdateRedGemNum() {
    SetPart(ContentPane()->GetText("Text_RedGem"), std::to_string(Recycler().UpdateRecycleCanGetRedGemNum()));
}

// Starts the flight. The item joins the recycler at once, so there is a cell to aim at, but leaves
// the player's list only in Land. A second call during a flight does nothing.
void UIRecycleController::PutIn(const Item& item, const Ref<UiObject>& cell) {
    constexpr float flight = 0.5f;
    if (_flying) return;
    // Set before AddRecycleItem, whose event draws the recycler's list: the new cell must already
    // find its item in flight to stay hidden.
    _flying = item;
    UIServices::Instance().TouchOff();
    UiTween::Delay(Opening(), flight, [this] { Land(); });
    // AddRecycleItem draws only the recycler's list again, so the cell that was clicked has to be
    // hidden by hand.
    cell->SetAlpha(0);
    Recycler().AddRecycleItem(item);

    // The new item was added at the end, so its cell is the last. The list scrolls before that
    // cell's position is read as the target of the flight.
    const int last = List_RecycleItem->NumItems() - 1;
    List_RecycleItem->ScrollToView(last);
    UiKitHelper::GetUiListChild<Btn_RecycleItem>(Btn_Flying).SetItemData(true, item, *this);
    Btn_Flying->SetVisible(true);
    Btn_Flying->SetPosition(cell->TransformPoint({0, 0}, ContentPane()));
    UiTween::Move(Btn_Flying, List_RecycleItem->ItemAt(last)->TransformPoint({0, 0}, ContentPane()), flight);
}

// Ends the flight, either after its half second or early when the window closes. Whichever comes
// second finds _flying empty and returns, so touch is turned on and the item removed just once.
void UIRecycleController::Land() {
    if (!_flying) return;
    // Cleared before the lists are drawn, otherwise the landed item would still be hidden in the
    // recycler.
    const Item item = *std::exchange(_flying, std::nullopt);
    UIServices::Instance().TouchOn();
    UiTween::KillAll(&*Btn_Flying);
    Btn_Flying->SetVisible(false);
    UpdateRecycleItemLst();
    Recycler().RemoveMyItem(item);
    UpdateRedGemNum();
}

void UIRecycleController::TakeOut(const Item& item) {
    Recycler().AddMyItem(item);
    Recycler().RemoveRecycleItem(item);
    UpdateRedGemNum();
}

void UIRecycleController::OnClickRecycle() {
    constexpr int textEmpty = 302490, textNotice = 110007, textRare = 302489;
    UIServices& windows = UIServices::Instance();
    if (Recycler().RecycleItemData.empty()) return windows.ShowToast(textEmpty);
    // Items whose grade is 0 go without a question; a single one above that brings up the dialog
    // first.
    if (!Recycler().RecycleLstHaveGradeGreaterThanS()) return Recycle();
    windows.ShowDialogTips(LanguageHelper::GetLanguage(textNotice), LanguageHelper::GetLanguage(textRare),
                           Guard([this] { Recycle(); }), [] {});
}

void UIRecycleController::Recycle() {
    // The answer may come after the window has closed. RecycleServer is brought up to date in
    // either case, and only the drawing is left out.
    const auto showRest = [window = Ref<UIRecycleController>(this)] {
        if (!window || window->IsClose) return;
        window->UpdateRecycleItemLst();
        window->OnChangeFilter();
        window->UpdateRedGemNum();
        window->UpdatePanel(false);
    };
    ServerHelper::recycling(Recycler().GetRecycleItemsIdLst(), [showRest](const std::vector<std::int64_t>& ids) {
        // The ids in the answer decide what is removed, not those that were sent. This comes
        // before showRest, which draws from the lists it rebuilds.
        Recycler().RecycleItemsByIds(ids);
        showRest();
    });
}

void UIRecycleController::OpenRules() {
    UIServices::Instance().OpenWindow(UiEnum::Panel_RecycleRule, UiLayer::MiddleHigh, UiPackageEnum::Main);
}

} // namespace Morvell
