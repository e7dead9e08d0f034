/*
 * Declares the window that lists the carnival's tasks and goods, redraws its countdowns through
 * UpdateTime and gives flying items a place to land.
 */
#pragma once
// The carnival's tasks and its shop, on a tab each.

#include "game/activities/carnival/CarnivalWindow.h"
#include "game/app/framework/GameModule.h"
#include "game/screens/hub/FlyTargets.h"

namespace Morvell {

class UICarnivalController : public CarnivalWindow, public IUpdateTime, public IFlyTarget {
public:
    Morvell::WinType WinType() const override { return Morvell::WinType::PopWin; }
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;
    Vec2 GetGlobalPos(FlyItemMoveTargetType target) const override;

private:
    // The values serve as list positions and page numbers, so their order must match the layout.
    enum Tab { Tasks, Exchange };
    void GetAllComponent() override;
    void AddEvent() override;

    void InitTaskLst();
    void InitRechargeLst();
    void ShowTab(Tab tab);

    Ref<UiComponent> Com_BG;
    Ref<UiList> List_Task, List_Exchange, List_Label;
    // Filled before the lists are sized, since rows take their id from here by index.
    std::vector<int> _tasks, _goods; ///< ids
};

} // namespace Morvell
