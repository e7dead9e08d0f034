#pragma once
// The arena's shop: a page for each element, whose goods cost that element's crests.

#include "game/modes/arena/ElementArenaServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIElementArenaShopController : public BaseUi, public ICloseOther, public INewDayUpdateUI {
public:
    std::vector<int> ShowTopRes() const override { return ElementArenaServices::Currencies(); }
    void UpdatePanel(bool /*isOpen*/) override { OnRefreshElementShop(); }

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void UpdateContextList();
    void OnRefreshElementShop();
    void OnClickBtn_ListContentItem(UiTouch& touch);

    Ref<UiList> List_Page, List_Content;
    std::vector<int> m_ContentDatas; ///< the goods of the page
};

} // namespace Morvell
