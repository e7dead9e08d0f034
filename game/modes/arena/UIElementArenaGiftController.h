#pragma once
// The arena's gift packs, which cost money. One that is bought makes room for the next.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIElementArenaGiftController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;

private:
    void OnElementGiftChange() { UpdatePanel(false); }
    void OnClickBtn_GiftListItem(UiTouch& touch);

    Ref<UiList> List_Gift;
};

} // namespace Morvell
