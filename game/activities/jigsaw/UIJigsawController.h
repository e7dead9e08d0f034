#pragma once
// The jigsaw's picture, the track of its rewards, and the way to the costume that a whole picture earns.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIJigsawController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

    void RefreshList();
    void LightJigsaw();
    void OnLit();
    void ClickHint();
    void ShowSkinPanel();

    Ref<UiList> List_Fragments, List_Rate;
    Ref<UiButton> Btn_Light;
};

} // namespace Morvell
