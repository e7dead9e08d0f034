// The shop's pages of chests and eggs.

#include "engine/ui/UiPackages.h"
#include "game/config/rows/ShopRows.h"
#include "game/shop/store/BoxRows.h"
#include "game/shop/store/ShopModelBase.h"
#include "game/shop/store/UIShopController.h"

namespace Morvell {

namespace {
/// A page whose rows stand below each other.
class StackedBoxPage : public ShopModelBase {
    void SetModelData_Derive() override {
        constexpr float rowHeight = 425;
        // The list is made as high as all its rows together: three goods give 3 * 425 = 1275.
        SetListHeight(rowHeight * static_cast<float>(sellItems.size()));
    }
};

class Com_ShopBoxGeneral : public ShopModelBase {
    using Row = Com_ShopBoxGeneralItem;
    void InitDerive() override {
        // The place in the list decides the layout: the second row gets URL_2, the third URL_1,
        // the others URL_0. Since the row buys ten when its layout is URL_1, the good for ten
        // draws has to stand third.
        GListContent->SetItemProvider(
            [](int index) { return index == 1 ? Row::URL_2 : index == 2 ? Row::URL_1 : Row::URL_0; });
        GetButton("Btn_OpenWish")->OnClick.Add<&Com_ShopBoxGeneral::OpenWish>(this);
    }
    void OpenWish() { UIShopController::OpenOverShop(UiEnum::Panel_EquipWishPool); }
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override { return GetCom<Row>(row); }
    void Update() override {
        // RowOf makes no other kind of row on this page, which is what makes the cast valid.
        for (ShopModelShowItemBase* row : Rows()) static_cast<Row*>(row)->UpdateHint();
    }
};

class Com_ShopBoxTime : public StackedBoxPage {
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override { return GetCom<Com_ShopBoxTimeItem>(row); }
    // A tap on the row itself opens the details; buying is left to the row's buttons, which stop
    // their taps from going further.
    void OnClickShowItem(ShopModelShowItemBase& row) override { UIShopController::OpenBoxDetail(*row.ItemConfig); }
};

class Com_ShopPetEgg : public StackedBoxPage {
    // Both the layout and the row's class follow from this answer. They have to agree, or a row
    // would look for parts that its layout lacks.
    bool IsGeneral(int index) const { return sellItems.at(index)->Quality == Quality::Blue; }
    void InitDerive() override {
        GListContent->SetItemProvider([this](int index) {
            return StoreUrl(IsGeneral(index) ? "Com_ShopPetGeneralItem" : "Com_ShopPetElementItem");
        });
        GetButton("Btn_OpenWish")->OnClick.Add<&Com_ShopPetEgg::OpenWish>(this);
    }
    void OpenWish() { UIShopController::OpenOverShop(UiEnum::Panel_PetWishPool); }
    ShopModelShowItemBase& RowOf(int index, const Ref<UiObject>& row) override {
        if (IsGeneral(index)) return GetCom<Com_ShopPetGeneralItem>(row);
        return GetCom<Com_ShopPetElementItem>(row);
    }
};

class Com_ShopPetRestrict : public StackedBoxPage {
    ShopModelShowItemBase& RowOf(int, const Ref<UiObject>& row) override {
        return GetCom<Com_ShopPetRestrictItem>(row);
    }
};
} // namespace

// Ties each page's class to its address in the store package. The classes live in the unnamed
// namespace, so other files can reach them only through this registration.
void RegisterBoxPages() {
    UiPackages::SetClass<Com_ShopBoxGeneral>(StoreUrl("Com_ShopBoxGeneral"));
    UiPackages::SetClass<Com_ShopBoxTime>(StoreUrl("Com_ShopBoxTime"));
    UiPackages::SetClass<Com_ShopPetEgg>(StoreUrl("Com_ShopPetEgg"));
    UiPackages::SetClass<Com_ShopPetRestrict>(StoreUrl("Com_ShopPetRestrict"));
}

} // namespace Morvell
