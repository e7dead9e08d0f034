#pragma once
// The activity hall, the main screen's last tab: an entry for each activity (Com_ActivityBase.h).

#include "game/app/framework/GameModule.h"
#include "game/config/Enums.h"
#include "game/ui/BaseUi.h"

#include <vector>

namespace Morvell {

class ActivityDataBase;

class UIActivityController : public BaseUi, public IUpdateTime, public INewDayUpdateUI {
public:
    /// After a battle: shows the hall and presses the activity's button, which opens its window again.
    static void ReturnTo(ActivityType type);
    /// Scrolls to the activity; `onStart` presses its button.
    void JumpActivity(ActivityType type, bool onStart);

    void UpdatePanel(bool isOpen) override;
    void UpdateTime() override;

private:
    void GetAllComponent() override;
    void OpenPanel_Complete() override;
    void DoClosePanel_Derive() override;

    Ref<UiList> List_Activity;
    std::vector<const ActivityDataBase*> Activities;
};

} // namespace Morvell
