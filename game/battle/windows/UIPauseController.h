#pragma once
// The pause: the skills taken so far and the battle's conditions; go on, give up, or switch the music.
// Opened by BoardControl::GamePause.

#include "game/ui/BaseUi.h"
#include "game/ui/PopWindowTask.h"

namespace Morvell {

class UIPauseController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void OnClickBtn_Continue();
    void OnClickBtn_Home();
    void OnClickBtn_Sound();
    PopWindowTask Question();
    void GiveUp();

    Ref<UiButton> Btn_Continue, Btn_Home, Btn_Sound;
    Ref<UiLoader> Loader_Content;
};

} // namespace Morvell
