/*
 * Declares the recharge window, which remembers what is shown as two indexes and looks the tier up
 * through Tier() when it needs it.
 */
#pragma once
// Panel_Recharge: the tiers of the thanks for paying, and their days.

#include "game/ui/BaseUi.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

struct RechargeData;

class UIRechargeController : public BaseUi, public INewDayUpdateUI {
public:
    Morvell::WinType WinType() const override { return Morvell::WinType::PopWin; }
    void UpdatePanel(bool isOpen) override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void OpenPanel_Derive() override;
    const RechargeData& Tier() const;
    void ChooseTier(int index);
    void OnClickTab();
    void OnClickDay();
    void OnClickBtn_Get();
    void OnClickBtn_GoRecharge();

    Ref<UiList> LIst_Title, List_Days;
    std::unique_ptr<List_Awards> _awards;
    // Both count from 0. dayIndex must lie within the days of the tier at titleIndex, so a change
    // of tier goes through ChooseTier.
    int titleIndex = 0, dayIndex = 0;
};

} // namespace Morvell
