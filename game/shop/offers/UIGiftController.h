#pragma once
// Panel_Gift: the packs of the day, the week and the month, a tab each.

#include "game/app/framework/GameModule.h"
#include "game/shop/offers/GiftServices.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIGiftController : public BaseUi, public ICloseOther, public INewDayUpdateUI, public IUpdateTime {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

private:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    GiftPeriod Period() const;
    void OnClickTab() { UpdatePanel(false); }
    void OnClickGood(UiTouch& touch);

    Ref<UiText> Txt_Title, Txt_FlushTime;
    Ref<UiList> List_Title, List_Goods;
    std::vector<GameGift> _gifts;
};

} // namespace Morvell
