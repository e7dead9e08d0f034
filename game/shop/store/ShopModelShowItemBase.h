#pragma once
// The code behind one good on a page of the shop. Its layout has of these parts what it needs.

#include "game/config/ShopRules.h"
#include "game/net/records/ShopRecords.h"
#include "game/shop/Com_DiscountBase.h"
#include "game/ui/cells/Btn_AD.h"
#include "game/ui/cells/Com_Expend.h"

#include <functional>
#include <memory>

namespace Morvell {

class ShopModelShowItemBase : public RefTarget {
public:
    explicit ShopModelShowItemBase(const Ref<UiComponent>& com);

    Ref<UiComponent> Com; ///< named by the id of its good
    const ShopItemConfig* ItemConfig = nullptr;
    std::unique_ptr<Morvell::Btn_AD> Btn_AD;
    bool CanUseAD = false; ///< it is had for an advert now
    std::function<void(ShopModelShowItemBase&)> onClickMy;

    void SetData(const ShopItemConfig& good);
    /// How a click on it buys.
    Morvell::BuyShopType BuyShopType() const;
    virtual void UpdateTime() {}

protected:
    // The steps of SetData, in their order.
    virtual void SetBG(const ShopItemConfig& good);
    virtual void SetData_Derive(const ShopItemConfig& /*good*/) {}
    virtual void SetADData();
    virtual void SetPriceData(const ShopItemConfig& good);
    virtual void SetBuyCount() {}
    virtual void SetTextDescribe();

    virtual void OnClickBtn_AD() {}
    void SetIsAD(bool isAd);
    void SetCanBuy(bool canBuy) { Com->SetPage("CanBuy", canBuy); }
    /// Below the advert's button: the time until tomorrow.
    void RefreshTime();
    bool NeedUseAD() const;

    Ref<UiText> TextDescribe;
    int DiscountType = Com_DiscountBase::NumberOnly;

private:
    void OnClickCom();
    bool IsDiscount() const;

    Ref<UiLoader> BG, Icon;
    Com_DiscountBase Com_Discount;
    Com_Expend Com_ExpendItem, Com_ExpendPrice;
};

/// A picture of the shop's package.
inline std::string StoreUrl(const std::string& name) { return "ui://Store/" + name; }

} // namespace Morvell
