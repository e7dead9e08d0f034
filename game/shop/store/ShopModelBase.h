#pragma once
// A page of the shop: a title and a list of goods. The toolkit builds it as an item of the shop's list.

#include "game/shop/store/ShopModelShowItemBase.h"
#include "game/ui/UiKitHelper.h"

#include <vector>

namespace Morvell {

class ShopModelBase : public UiComponent {
public:
    void OnConstructed() override;
    /// Draws it as this page.
    void SetModelData(ShopModelType type);
    virtual void Update() {}   ///< each fixed step
    virtual void UpdateTime(); ///< each second; tells its rows

    Ref<UiList> GListContent;

protected:
    virtual void InitDerive() {}
    virtual void SetModelData_Derive() {}
    /// The code behind a row: `GetCom` of the page's class of rows.
    virtual ShopModelShowItemBase& RowOf(int index, const Ref<UiObject>& row) = 0;
    /// A click on a row that can be bought.
    virtual void OnClickShowItem(ShopModelShowItemBase& /*row*/) {}

    template <class T> T& GetCom(const Ref<UiObject>& row) {
        return UiKitHelper::GetUiListChild<T>(
            row, [this](T& made) { made.onClickMy = [this](auto& clicked) { OnClickShowItem(clicked); }; });
    }
    /// The rows that exist now.
    std::vector<ShopModelShowItemBase*> Rows();
    /// The page grows with it.
    void SetListHeight(float height);

    ShopModelType ModelType = ShopModelType::GiftTyro;
    std::vector<const ShopItemConfig*> sellItems;
};

/// Tell the toolkit the classes of their pages.
void RegisterGiftPages();
void RegisterGoodsPages();
void RegisterBoxPages();

} // namespace Morvell
