#pragma once
// Recycling, in two pages: the recycler above the things that may go into it, and the shop. What is chosen stands in
// RecycleServer.

#include "game/equipment/recycling/RecycleServer.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

class UIRecycleController : public BaseUi {
public:
    void SetText() override;
    /// Draws the shop and the player's red gems.
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override { Land(); }

private:
    class Btn_RecycleItem;
    using Item = RecycleServer::Item;

    void SetTitle();
    void OnChangeFilter();
    void UpdateMyItemSort(RecycleSortType sortType);
    void UpdateRecycleItemLst();
    void UpdateRedGemNum();
    /// It flies from its cell into the recycler; until it lands nothing can be touched.
    void PutIn(const Item& item, const Ref<UiObject>& cell);
    void Land();
    void TakeOut(const Item& item);
    void OnClickRecycle();
    void Recycle();
    void OpenRules();

    Ref<UiController> page;
    Ref<UiList> List_RecycleItem, List_MyItem, List_Shop;
    Ref<UiComboBox> ComboBox_MyItem;
    Ref<UiButton> Btn_Flying;
    std::optional<Item> _flying;
};

} // namespace Morvell
