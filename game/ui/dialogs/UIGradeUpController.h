#pragma once
// A new level of the player and its rewards. It comes by itself when the player is back on the main screen.

#include "game/ui/BaseUi.h"
#include "game/ui/dialogs/RewardReveal.h"

#include <optional>

namespace Morvell {

class UIGradeUpController : public BaseUi {
public:
    Morvell::WinType WinType() const override { return WinType::Screen; }
    void SetValues(const Values& values) override;
    void SetText() override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    Ref<UiText> Text_Title, TextAwardTitle, Text_Grade, TextTitle;
    std::vector<ItemData> _awards;
    std::optional<RewardReveal> _reveal;
};

} // namespace Morvell
