#pragma once
// The shop of the recycling window: the cell of a good, and the window that asks how many.

#include "game/net/records/RecyclingRecords.h"
#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

class Com_RecycleShopItem : public RefTarget {
public:
    explicit Com_RecycleShopItem(const Ref<UiComponent>& com);
    void SetData(const RecycleShopInfo& shopInfo);

private:
    void OnClick();

    Ref<UiComponent> Com;
    List_Awards _awards;
    RecycleShopInfo ShopInfo;
};

/// It is opened with the good's RecycleShopInfo.
class UIRecycleShopPopWindowController : public BaseUi {
public:
    void SetValues(const Values& values) override { ShopInfo = Arg<RecycleShopInfo>(values, 0); }

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    void InitMaxBuyNum();
    /// Within what he can buy.
    void SetBuyCount(int count);
    int GetBuyCost() const { return buyCount * ShopInfo.cost(); }
    void OnMin() { SetBuyCount(1); }
    void OnMax() { SetBuyCount(buyMax); }
    void OnSub() { SetBuyCount(buyCount - 1); }
    void OnAdd() { SetBuyCount(buyCount + 1); }
    void BuyItem();

    RecycleShopInfo ShopInfo;
    int buyCount = 1, buyMax = 1;
    std::unique_ptr<Btn_ItemContainer> ItemContainer;
};

} // namespace Morvell
