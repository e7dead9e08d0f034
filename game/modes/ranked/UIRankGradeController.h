#pragma once
// The grades of the ranked seasons, each with the reward for reaching it.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIRankGradeController : public BaseUi {
protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    Ref<UiList> ListContent;
};

} // namespace Morvell
