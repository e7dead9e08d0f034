/*
 * Fills a shop page with the goods of one type. OnConstructed finds the list and sets its
 * renderer, so it must run before SetModelData, which fetches the goods and sets the list's
 * length. Each row is then drawn through RowOf, which the derived page supplies, and later ticks
 * reach the rows by the same way.
 */
#include "game/shop/store/ShopModelBase.h"

#include "game/shop/ShopServices.h"
#include "game/ui/cells/Parts.h"

namespace Morvell {

void ShopModelBase::OnConstructed() {
    GListContent = GetList("GListContent");
    GListContent->SetItemRenderer(
        [this](int index, const Ref<UiObject>& row) { RowOf(index, row).SetData(*sellItems.at(index)); });
    InitDerive();
}

void ShopModelBase::SetModelData(ShopModelType type) {
    ModelType = type;
    if (const Ref<UiComponent> title = UiComponent::GetCom("ModelTitle", true))
        SetPart(title->GetText("TextName"), ShopServices::GetShopModelName(type));
    // Must come before SetNumItems, as the renderer reads sellItems by index.
    sellItems = ShopServices::Instance().GetSellItems(type);
    GListContent->SetNumItems(static_cast<int>(sellItems.size()));
    SetModelData_Derive();
    Update();
    UpdateTime();
}

void ShopModelBase::UpdateTime() {
    for (ShopModelShowItemBase* row : Rows()) row->UpdateTime();
}

std::vector<ShopModelShowItemBase*> ShopModelBase::Rows() {
    std::vector<ShopModelShowItemBase*> rows;
    // A child's position may differ from its item index, so it is converted before RowOf gets it.
    for (int i = 0; i < GListContent->NumChildren(); ++i)
        rows.push_back(&RowOf(GListContent->ChildIndexToItemIndex(i), GListContent->GetChildAt(i)));
    return rows;
}

void ShopModelBase::SetListHeight(float height) {
    // Measured before the list changes: a page of 500 with a list of 300 leaves 200 around it, so
    // a new height of 350 gives a page of 550.
    const float around = Height() - GListContent->Height();
    GListContent->SetHeight(height);
    SetHeight(around + height);
}

} // namespace Morvell
