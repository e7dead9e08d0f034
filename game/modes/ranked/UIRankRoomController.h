#pragma once
// The ranked season's room: its players in the zones of those who rise, stay and fall, and the start of a battle.

#include "game/app/framework/GameModule.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

class UIRankRoomController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    /// Fetches the room and opens it, under the last season's result when the player has not seen that.
    static void Open();
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void DoClosePanel_Derive() override;

private:
    void ShowZones();
    void OnClickBtn_Help();
    void OnClickBtn_RankGradAward();
    void OnClickBtn_RankNumber();
    void OnClickBtn_Start();

    Ref<UiList> ListContent;
    Ref<UiComponent> Btn_Start;
};

} // namespace Morvell
