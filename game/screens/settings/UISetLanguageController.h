#pragma once
// The languages that the game speaks. A tap changes every open window at once.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UISetLanguageController : public BaseUi {
protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Derive() override;

private:
    void OnClickListContent(UiTouch& touch);

    Ref<UiList> ListContent;
};

} // namespace Morvell
