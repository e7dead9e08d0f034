/*
 * Keeps the day on show, its task ids and the pending glory between the panel's callbacks.
 * GetAllComponent has to run first, since the other methods work on the track and the lists that
 * it fetches.
 */
#pragma once
// The first seven days: each day opens tasks, whose glory fills a track of rewards.

#include "game/activities/tasks/Com_AwardPlan.h"
#include "game/app/framework/GameModule.h"
#include "game/screens/hub/FlyTargets.h"
#include "game/ui/BaseUi.h"

#include <optional>

namespace Morvell {

class UIAwardSevenDayController : public BaseUi,
                                  public IUpdateTime,
                                  public IAutoClose,
                                  public INewDayUpdateUI,
                                  public IFlyTarget {
public:
    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override { com_AwardPlan->UpdateTime(); }
    bool AutoCloseState() override;
    Vec2 GetGlobalPos(FlyItemMoveTargetType target) const override;

private:
    void GetAllComponent() override;
    void AddEvent() override;
    void DelEvent() override;
    // Each opening starts on the first day's tab, whichever was on show before.
    void OpenPanel_Derive() override { nowDay = 0; }
    // Glory still in flight at closing is forgotten, so the next opening does not pass it to the
    // track.
    void DoClosePanel_Derive() override { isAni = false; }

    void RenderListDay(int dayIndex, const Ref<UiComponent>& tab);
    void OnClickDay(int dayIndex);
    void SetShowDay(int dayIndex);
    void GetAwardEnd();
    void AddResourceEffect(FlyItemMoveTargetType target, int number);
    void FlyOnResourceEffect(FlyItemMoveTargetType target);

    // Empty until GetAllComponent, because it is built from the window's content.
    std::optional<Com_AwardPlan> com_AwardPlan;
    Ref<UiList> ListWeek, ListDay;
    std::vector<int> showTaskData; ///< ids
    int nowDay = 0;                ///< from 0
    bool isAni = false;            ///< glory is on its way to the track
};

} // namespace Morvell
