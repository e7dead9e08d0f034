#pragma once
// The poster that announces the carnival after a login.

#include "game/activities/carnival/CarnivalWindow.h"

namespace Morvell {

class UICarnivalPopController : public CarnivalWindow {
public:
    Morvell::WinType WinType() const override { return Morvell::WinType::Screen; }
    void SetText() override;

private:
    void AddEvent() override;
    void SetTextColor();
    void OnClickBtn_Go();
};

} // namespace Morvell
