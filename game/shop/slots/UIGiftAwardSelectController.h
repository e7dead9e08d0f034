#pragma once
// The player chooses one of the things of a slot. Opened with the slot's cell, a Ref<Com_SelectAwardSlot>.

#include "game/app/items/ItemData.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class Com_SelectAwardSlot;

class UIGiftAwardSelectController : public BaseUi, public IAutoClose {
public:
    void SetValues(const Values& values) override;
    /// With the window below, whose offer may have ended.
    bool AutoCloseState() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    class Com_SelectAwardItem;
    void OnClickItem(Com_SelectAwardItem& item);
    void OnClickBtn_Common();
    void ShowChoice();

    Ref<UiList> ListContent;
    Ref<UiButton> Btn_Common;
    Ref<Com_SelectAwardSlot> openSlot;
    std::vector<ItemData> awardItemMeg;
    int _marked = 0; ///< from 1; 0: none
};

} // namespace Morvell
