#pragma once
// Where the last ranked season has left the player, and what it has paid him.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

#include <optional>

namespace Morvell {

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
