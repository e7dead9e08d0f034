/*
 * Fills the shop's list with the page types that have an offer now, and scrolls to them for jumps
 * and for the guide. UpdatePanel rebuilds needShowShopModel and sets the list's item count from
 * it; the provider and the renderer then find their page by index in that same vector, so the two
 * must change together. DoUpdate and UpdateTime reach only the pages the list holds as children at
 * that moment, and UpdateTime rebuilds the list when the set of offers has changed.
 */
#include "game/shop/store/UIShopController.h"

#include "engine/base/Log.h"
#include "engine/draw/Picture.h"
#include "game/resources/AssetsBundles.h"
#include "game/resources/ResourcesService.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/ShopModelBase.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
struct ShopPage {
    const char *Name, *Layout;
};

// The enum's number is the index into the table, so the rows must stand in the order of
// ShopModelType. A value past the last row (10) makes at() throw.
const ShopPage& ShopPageOf(ShopModelType type) {
    static constexpr std::array<ShopPage, 11> pages{{
        {"GiftTyro", "Com_ShopGiftTyro"},
        {"GiftChapter", "Com_ShopGiftChapter"},
        {"GiftDaily", "Com_ShopGiftDaily"},
        {"BoxTime", "Com_ShopBoxTime"},
        {"BoxGeneral", "Com_ShopBoxGeneral"},
        {"Resource_Diamond", "Com_ShopResource"},
        {"Resource_Gold", "Com_ShopResource"},
        {"DailyShop", "Com_ShopDailyShop"},
        {"Pet_Egg", "Com_ShopPetEgg"},
        {"Pet_Restrict", "Com_ShopPetRestrict"},
        {"Keys", "Com_ShopKeys"},
    }};
    return pages.at(static_cast<std::size_t>(type));
}

std::vector<ShopModelType> PagesWithOffers() {
    std::vector<ShopModelType> pages;
    std::ranges::copy_if(ShopServices::ShopModelTypes, std::back_inserter(pages),
                         [](ShopModelType type) { return ShopServices::Instance().HaveShopModel(type); });
    return pages;
}
} // namespace

void UIShopController::OpenOverShop(Morvell::UiEnum window, Values values) {
    UIServices::Instance().OpenWindow(window, UiLayer::Middle, UiPackageEnum::Store, false, WindowAnimationType::Scale,
                                      std::move(values));
}

// Hands over the address of the good, not a copy, so the config row must outlive the window's use
// of it.
void UIShopController::OpenBoxDetail(const ShopItemConfig& good) { OpenOverShop(UiEnum::Panel_BoxDetail, {&good}); }

void UIShopController::GetAllComponent() {
    ListShop = ContentPane()->GetList("ListShop");
    ListShop->SetItemProvider([this](int index) { return StoreUrl(ShopPageOf(needShowShopModel.at(index)).Layout); });
    ListShop->SetItemRenderer([this](int index, const Ref<UiObject>& page) {
        // Name and data are set at each render, since a virtual list reuses its items for other
        // pages.
        page->SetName(ShopPageOf(needShowShopModel.at(index)).Name);
        page.As<ShopModelBase>()->SetModelData(needShowShopModel[index]);
    });
    ListShop->SetVirtual();
}

void UIShopController::UpdatePanel(bool isOpen) {
    needShowShopModel = PagesWithOffers();
    ListShop->SetNumItems(static_cast<int>(needShowShopModel.size()));
    if (!isOpen) return;
    ListShop->ScrollTop();
    // The stage on which chests open is there before anybody buys one.
    const auto pictures = ResourcesService::Instance().FindBundle(AssetsBundles::StoreUiAsset);
    if (pictures) Pictures::UploadSoon(*pictures);
}

std::vector<Ref<ShopModelBase>> UIShopController::PagesInView() const {
    std::vector<Ref<ShopModelBase>> pages;
    for (int i = 0; i < ListShop->NumChildren(); ++i) pages.push_back(ListShop->GetChildAt(i).As<ShopModelBase>());
    return pages;
}

void UIShopController::DoUpdate() {
    for (const Ref<ShopModelBase>& page : PagesInView()) page->Update();
}

void UIShopController::UpdateTime() {
    // Comparing whole lists also catches an offer that has appeared. Passing false keeps the
    // scroll position, which only an opening resets.
    if (PagesWithOffers() != needShowShopModel) return UpdatePanel(false); // an offer has run out
    for (const Ref<ShopModelBase>& page : PagesInView()) page->UpdateTime();
}

int UIShopController::PositionOf(ShopModelType type) const {
    const auto found = std::ranges::find(needShowShopModel, type);
    return found == needShowShopModel.end() ? -1 : static_cast<int>(found - needShowShopModel.begin());
}

void UIShopController::JumpShopModel(ShopModelType type) {
    ListShop->ScrollToView(PositionOf(type));
}

Routine UIShopController::GuideScroll(int scrollTargets) {
    const auto type = static_cast<ShopModelType>(scrollTargets);
    if (PositionOf(type) < 0) {
        LogWarning("商店未找到模块[{}]", ShopPageOf(type).Name);
        co_return;
    }
    co_await Seconds(0.05f);
    // Looked up again after the pause, as UpdateTime may have rebuilt the list meanwhile and moved
    // the page.
    const int position = PositionOf(type);
    ListShop->ScrollToMiddle(position);
    // The jump comes first because a virtual list has items only around its view; after it the
    // page exists and its height can be read. A page 400 high is placed with an offset of -200 and
    // then glides to the middle.
    if (const Ref<UiObject> page = ListShop->ItemAt(position)) { // it glides the last half of its height
        ListShop->ScrollToMiddle(position, false, {0, -page->Height() / 2});
        ListShop->ScrollToMiddle(position, true);
    } else {
        LogWarning("ListShop GuideScroll Error");
    }
    co_await Seconds(0.5f);
}

// Takes a page type and a row index: {Pet_Egg, 2} gives the Btn_Buy of the row with index 2. It
// returns null for fewer than two arguments, another page type, an unlisted page, or a page or row
// the list has not created yet.
Ref<UiObject> UIShopController::GetGuideTarget(const std::vector<int>& targetArgs) {
    if (targetArgs.size() < 2) return nullptr;
    const auto type = static_cast<ShopModelType>(targetArgs[0]);
    if ((type != ShopModelType::Pet_Egg && type != ShopModelType::BoxGeneral) || PositionOf(type) < 0) return nullptr;
    const Ref<ShopModelBase> page = ListShop->ItemAt(PositionOf(type)).As<ShopModelBase>();
    const Ref<UiComponent> row = page ? page->GListContent->ItemAt(targetArgs[1]).As<UiComponent>() : nullptr;
    return row ? row->GetChild("Btn_Buy") : nullptr;
}

} // namespace Morvell
