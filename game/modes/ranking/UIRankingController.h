#pragma once
// The leaderboards, one at a time: three on the podium, the rest in a list, and the player's own row when it lacks him.

#include "game/ui/BaseUi.h"

namespace Morvell {

class UIRankingController : public BaseUi, public ICloseOther, public INewDayUpdateUI {
public:
    void SetText() override;
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;

private:
    void OnRankChanged();
    void OnHelp();

    Ref<UiController> rank; ///< the RankingKind that is shown
    Ref<UiList> List_Page;
    std::vector<Ref<UiList>> _lists; ///< by RankingKind
};

} // namespace Morvell
