/*
 * Draws one good of the shop and turns clicks on it into a call of onClickMy. SetData runs a fixed
 * chain of virtual steps that derived rows replace one by one; later steps read what earlier ones
 * left in ItemConfig and CanUseAD. The same two fields decide how a click buys, so a row needs
 * SetData before it is asked for BuyShopType.
 */
#include "game/shop/store/ShopModelShowItemBase.h"

#include "game/app/account/TimeHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ShopRows.h"
#include "game/shop/ShopServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

ShopModelShowItemBase::ShopModelShowItemBase(const Ref<UiComponent>& com)
    : Com(com), TextDescribe(com->GetText("TextDescribe", true)), BG(com->GetLoader("BG", true)),
      Icon(com->GetLoader("Icon", true)), Com_Discount(com->GetCom("Com_Discount", true)),
      Com_ExpendItem(com->GetCom("Com_ExpendItem", true)), Com_ExpendPrice(com->GetCom("Com_ExpendPrice", true)) {
    Com->OnClick.Add<&ShopModelShowItemBase::OnClickCom>(this);
    if (const Ref<UiComponent> button = com->GetCom("Btn_AD", true)) {
        Btn_AD = std::make_unique<Morvell::Btn_AD>(button);
        button->OnClick.Add<&ShopModelShowItemBase::OnClickBtn_AD>(this);
    }
}

void ShopModelShowItemBase::SetData(const ShopItemConfig& good) {
    Com->SetName(std::to_string(good.Id));
    // Set before the steps, since IsDiscount and NeedUseAD read it. Only the address is kept, so
    // the config row must outlive this object's use of it.
    ItemConfig = &good;
    SetBG(good);
    SetData_Derive(good);
    SetPart(Icon, StoreUrl(good.Icon));
    // Has to precede SetPriceData, whose overrides skip the price when CanUseAD is set.
    SetADData();
    SetPriceData(good);
    if (IsDiscount()) Com_Discount.SetData(good.DiscountShow, DiscountType);
    Com->SetPage("PriceState", IsDiscount());
    Com->SetPage("BuyCount", 0);
    SetBuyCount();
    Com->SetPage("Quality", static_cast<int>(good.Quality));
    SetTextDescribe();
    UpdateTime();
}

// A second entry in Price is the price after the discount.
bool ShopModelShowItemBase::IsDiscount() const { return ItemConfig->Price.size() > 1; }
bool ShopModelShowItemBase::NeedUseAD() const { return !ItemConfig->ADName.empty(); }

// An advert wins over a price, and a good without any price costs a resource.
BuyShopType ShopModelShowItemBase::BuyShopType() const {
    if (CanUseAD) return Morvell::BuyShopType::IsAD;
    return ItemConfig->Price.empty() ? Morvell::BuyShopType::UseResource : Morvell::BuyShopType::IsPay;
}

void ShopModelShowItemBase::SetBG(const ShopItemConfig& good) {
    if (!good.ItemBG.empty()) SetPart(BG, StoreUrl(good.ItemBG));
}

void ShopModelShowItemBase::SetADData() {
    CanUseAD = NeedUseAD();
    SetIsAD(CanUseAD);
}

void ShopModelShowItemBase::SetIsAD(bool isAd) {
    // Without the button the IsAD page is left alone too.
    if (!Btn_AD) return;
    const auto [have, most] = ShopServices::Instance().GetAdCount(ItemConfig->Id);
    Btn_AD->SetData(ItemConfig->ADName, have, most, 0);
    RefreshTime();
    Btn_AD->Btn->SetEnabled(isAd);
    Com->SetPage("IsAD", isAd);
}

void ShopModelShowItemBase::RefreshTime() {
    if (Btn_AD) Btn_AD->RefreshTime(TimeHelper::GetFutureTimeText(TimeHelper::TomorrowTime(), UITextTimeType::T4));
}

void ShopModelShowItemBase::SetPriceData(const ShopItemConfig& good) {
    Com->SetPage("ExpendType", good.Price.empty());
    if (good.Price.empty()) return Com_ExpendItem.SetCost(good.ExpendID, good.ExpendNumber);
    const std::vector<float>& prices = LanguageHelper::IsCN() ? good.Price_CN : good.Price;
    // Prices {5, 3} show 5 as the old price and 3 as the current one; {5} shows 5 for both.
    // IsDiscount counts Price alone, so Price_CN needs at least as many entries.
    Com_ExpendPrice.SetPrice(prices.at(0), prices.at(IsDiscount() ? 1 : 0));
}

void ShopModelShowItemBase::SetTextDescribe() {
    SetPart(TextDescribe, ItemConfig->Describe == 0 ? "" : LanguageHelper::GetLanguage(ItemConfig->Describe));
}

void ShopModelShowItemBase::OnClickCom() {
    const Ref<UiController> canBuy = Com->GetController("CanBuy");
    // A layout without the CanBuy controller is always clickable; with it, page 0 blocks the
    // click.
    if (onClickMy && !(canBuy && canBuy->SelectedIndex() == 0)) onClickMy(*this);
}

} // namespace Morvell
