#pragma once
// In a browser: how to keep the game at hand, and the reward for it.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

#include <optional>

namespace Morvell {

class UICollectGameController : public BaseUi {
protected:
    void OpenPanel_Derive() override;
};

/// Closing it claims the reward.
class UICollectGameAwardController : public BaseUi {
protected:
    void GetAllComponent() override { list_Awards.emplace(ContentPane()); }
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void OnClickBtn_Close() override;

private:
    std::optional<List_Awards> list_Awards;
};

} // namespace Morvell
