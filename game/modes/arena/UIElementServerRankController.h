#pragma once
// The arena's list of everybody, in a window of its own.

#include "game/modes/arena/ElementRankItems.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

class UIElementServerRankController : public BaseUi {
public:
    std::vector<int> ShowTopRes() const override;
    /// The reply of "queryGlobalElement" (RankInfo).
    void SetValues(const Values& values) override;

protected:
    void GetAllComponent() override;
    void OpenPanel_Derive() override;

private:
    void ShowRow(UIElementRankItem& row, const RankData& player) const;

    Morvell::RankInfo RankInfo;
    std::optional<UIElementRankItem> RoleRankItem;
    Ref<UiList> List_RankTop, List_Rank;
};

} // namespace Morvell
