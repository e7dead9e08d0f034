#pragma once
// "You receive": shows rewards. A tap closes it when all of them are there. UIServices::OpenGetAward opens it.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/Titles.h"
#include "game/ui/dialogs/RewardReveal.h"

#include <optional>

namespace Morvell {

class UIReceiveController : public BaseUi {
public:
    void SetValues(const Values& values) override;
    void SetText() override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void ShowAwards();
    void OnClickBG();

    static constexpr float MinHeight = 200, MaxHeight = 1000; ///< of the list; more rewards scroll
    Ref<UiObject> BG;
    Ref<UiText> Txt_ClosePrompt;
    Ref<UiList> List_Award;
    Ref<UiController> CanClose;
    std::optional<Morvell::Com_Title> Com_Title;
    std::vector<ItemData> _awards;
    std::optional<RewardReveal> _reveal;
};

} // namespace Morvell
