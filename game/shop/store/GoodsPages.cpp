// The shop's pages of plain goods: keys, gems, gold and the daily shop.

#include "engine/ui/UiPackages.h"
#include "game/app/account/TimeHelper.h"
#include "game/app/helpers/MathHelper.h"
#include "game/app/texts/LanguageHelper.h"
#include "game/config/rows/ShopRows.h"
#include "game/net/publisher/TrackCustom.h"
#include "game/shop/ShopServices.h"
#include "game/shop/store/ShopModelBase.h"
#include "game/ui/cells/Btn_ItemContainer.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

namespace {
// Only the first award counts for display. The list must yield at least one, because at(0) throws
// on an empty one.
ItemData FirstThingOf(const std::vector<int>& awards) { return AwardServices::Instance().GetAwardMeg(awards).at(0); }

/// A good that is one thing in a cell.
class Com_ShopKeyItem : public ShopModelShowItemBase {
public:
    explicit Com_ShopKeyItem(const Ref<UiComponent>& com)
        : ShopModelShowItemBase(com), _cell(com->GetCom("Btn_ItemContainer")) {}

protected:
    // CanBuy is set outright because OnClickCom drops clicks while that controller stands on page
    // 0, and a redrawn row may still carry its old page.
    void SetData_Derive(const ShopItemConfig& good) override {
        _cell.SetData(FirstThingOf(good.AwardID));
        SetCanBuy(true);
    }

private:
    Btn_ItemContainer _cell;
};

// Keys are bought with UseResource whatever the row's own BuyShopType() would answer.
class Com_ShopKeys : public ShopModelBase {
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override { return GetCom<Com_ShopKeyItem>(row); }
    void OnClickShowItem(ShopModelShowItemBase& row) override {
        ShopServices::TryBuy(row, BuyShopType::UseResource, 1);
    }
};

class Com_ShopDailyShopItem : public Com_ShopKeyItem {
public:
    using Com_ShopKeyItem::Com_ShopKeyItem;

private:
    // The parent's step marks the row as buyable, so the real answer for this good has to be
    // written after it; the other way round every row would accept clicks.
    void SetData_Derive(const ShopItemConfig& good) override {
        Com_ShopKeyItem::SetData_Derive(good);
        SetCanBuy(ShopServices::Instance().CanBuyDailyShopItem(good.Id));
    }
    // Relies on SetData calling SetADData before this step, so CanUseAD already belongs to the
    // good being drawn.
    void SetPriceData(const ShopItemConfig& good) override {
        if (!CanUseAD) Com_ShopKeyItem::SetPriceData(good);
    }
};

class Com_ShopDailyShop : public ShopModelBase {
    void SetModelData_Derive() override { SetPage("WaitWeb", !ShopServices::Instance().HaveDailyShop()); }
    // Replaces the base version, so the rows get no tick here; the page shows one countdown for
    // all of them.
    void UpdateTime() override {
        SetPart(GetText("TextTimeValue"),
                TimeHelper::SencondToUI(TimeHelper::ToTomorrowNeedSecond(0), UITextTimeType::T4));
    }
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override { return GetCom<Com_ShopDailyShopItem>(row); }
    // The row decides how it is bought: advert first, then money if it has a price, otherwise a
    // resource.
    void OnClickShowItem(ShopModelShowItemBase& row) override { ShopServices::TryBuy(row, row.BuyShopType(), 1); }
};

class Com_ShopResourceItem : public ShopModelShowItemBase {
public:
    using ShopModelShowItemBase::ShopModelShowItemBase;

private:
    // The values serve as page numbers of the ComType controller, so their order must match the
    // layout: Gems 0, Gold 1, Advert 2.
    enum Look { Gems, Gold, Advert };

    // Everything that is not gold gets the gem look. The base version is not called, so ItemBG has
    // no effect on these rows.
    void SetBG(const ShopItemConfig& good) override {
        Com->SetPage("ComType", good.ShopModelType == ShopModelType::Resource_Gold ? Gold : Gems);
    }
    void SetData_Derive(const ShopItemConfig& good) override {
        constexpr int plusText = 110103;
        SetPart(Com->GetText("TextNumber"), MathHelper::ToKMB(FirstThingOf(good.AwardID).Num));
        // The bonus needs both a configured award and no earlier purchase of this good. With
        // FirstBuyAwardID 0 the buy record is not even asked for.
        const bool hasBonus = good.FirstBuyAwardID != 0 && !ShopServices::Instance().HaveBuyRecord(good.Id);
        Com->SetPage("ShowFirstBuy", hasBonus);
        if (!hasBonus) return;
        // The braces make a list of one award id, not a list of that length.
        const ItemData bonus = FirstThingOf({good.FirstBuyAwardID});
        const Ref<UiComponent> shown = Com->GetCom("Com_FirstBuy");
        SetPart(shown->GetLoader("Icon"), UiKitHelper::GetItemIcon(bonus.Id));
        SetPart(shown->GetText("TextNumber"), LanguageHelper::GetLanguageFormat(plusText, {bonus.Num}));
    }
    // Stricter than the base: an advert must also be on hand now. The Advert page overwrites the
    // one chosen in SetBG; without an advert that look stays and SetPriceData draws the price.
    void SetADData() override {
        CanUseAD = NeedUseAD() && ShopServices::Instance().HaveAd(ItemConfig->Id);
        SetIsAD(CanUseAD);
        if (CanUseAD) Com->SetPage("ComType", Advert);
    }
    void SetPriceData(const ShopItemConfig& good) override {
        if (!CanUseAD) ShopModelShowItemBase::SetPriceData(good);
    }
};

class Com_ShopResource : public ShopModelBase {
    // The gold page gets a list 350 high, any other type 705, and the page itself is resized by
    // the same step.
    void SetModelData_Derive() override { SetListHeight(ModelType == ShopModelType::Resource_Gold ? 350 : 705); }
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override { return GetCom<Com_ShopResourceItem>(row); }
    void OnClickShowItem(ShopModelShowItemBase& row) override {
        // Read once, so that the purchase and the tracking test below work with the same answer.
        // Only purchases with a resource are tracked, together with whether TryBuy succeeded.
        const BuyShopType how = row.BuyShopType();
        const bool isSent = ShopServices::TryBuy(row, how, 1);
        if (how == BuyShopType::UseResource)
            TrackCustom::TrackUIElementUse(UiEnum::Panel_Shop, row.ItemConfig->Icon, isSent);
    }
};
} // namespace

void RegisterGoodsPages() {
    UiPackages::SetClass<Com_ShopKeys>(StoreUrl("Com_ShopKeys"));
    UiPackages::SetClass<Com_ShopDailyShop>(StoreUrl("Com_ShopDailyShop"));
    UiPackages::SetClass<Com_ShopResource>(StoreUrl("Com_ShopResource"));
}

} // namespace Morvell
