#pragma once
// The grades of the ranked seasons: their rewards, and where the last season has left the player.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

#include <optional>

namespace Morvell {

class UIRankGradeController : public BaseUi {
protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    Ref<UiList> ListContent;
};

class UIRankGradeAwardController : public BaseUi {
public:
    void SetText() override;

protected:
    void GetAllComponent() override { _awards.emplace(ContentPane()); }
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void DoClosePanel_Derive() override;

private:
    void OnOk() { ClosePanel(); }
    std::optional<List_Awards> _awards;
};

} // namespace Morvell
