#pragma once
// The element arena's main window: who has done most damage, and the ways to the battle, the shop and the gifts.

#include "game/config/RowRef.h"
#include "game/modes/arena/ElementArenaServices.h"
#include "game/modes/arena/ElementRankItems.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

class Clock;

class UIElementArenaController : public BaseUi, public INewDayUpdateUI {
public:
    std::vector<int> ShowTopRes() const override { return ElementArenaServices::Currencies(); }
    void UpdatePanel(bool isOpen) override;

protected:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    void OnClickBtn_Close() override;

private:
    void UpdateInfo();
    void OnClickTab();
    void UpdateRankList();
    void OnRequestData();
    void OnRankItemRender(int index, const Ref<UiObject>& item) const;
    ElementRankType CurRankType() const;
    const std::vector<RankData>& CurRankData() const;
    const RankData& CurRoleInfo() const;

    static bool IsShowElementArenaRuleTips();
    void ShowPlayDesc(bool status);
    void OnClickBtn_Help() { ShowPlayDesc(!IsShowElementArenaRuleTips()); }
    void OnClickBtn_Buy();
    void OnClickBtn_Start();
    void OnClickBtn_Sweap();
    void OnClickBtn_Shop();
    void OnClickBtn_Gift();

    RowRef<ElementSeasonConfig> SeasonConfig;
    std::optional<Morvell::RankInfo> RankInfo; ///< none until the server has answered
    std::optional<UIElementRankItem> RoleRankItem;
    Ref<UiList> List_Title, List_Rank;
    std::shared_ptr<Clock> _updateClock;
    Ref<RefTarget> _rules; ///< the box with them, while it is open
};

} // namespace Morvell
