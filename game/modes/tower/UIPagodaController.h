#pragma once
// The tower's window: its floors from the top down, and the way to the sweep, the reset, the skills and the shop.

#include "game/ui/BaseUi.h"

namespace Morvell {

struct Pagoda;
class UIPagoda;

class UIPagodaController : public BaseUi {
public:
    std::vector<int> ShowTopRes() const override;
    void UpdatePanel(bool isOpen) override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    void OpenPanel_Complete() override;
    void DoClosePanel_Derive() override;

    void OnTowerLevelChange();
    void OnClickShop();
    void OnClickReset();
    void OnClickSweep();
    void OnClickSkillGroup();

    Ref<UiList> List;
    std::vector<const Pagoda*> m_Pagodas; ///< the highest first
    std::vector<Ref<UIPagoda>> _entries;  ///< all that the list has made
};

} // namespace Morvell
