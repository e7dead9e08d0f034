#pragma once
// Deletes the account: the player confirms, has ten seconds to think better of it, and the game ends.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIClearDataController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    enum class State { Asking, CountingDown };
    void SetState(State state);
    void OnClickBtn_OK();
    void ShowCount();

    Ref<UiButton> Btn_NO, Btn_OK;
    State _state = State::Asking;
    int _count = 0; ///< seconds left
};

} // namespace Morvell
