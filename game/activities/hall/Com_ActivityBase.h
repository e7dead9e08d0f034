#pragma once
// An entry of the hall: the activity's name, rewards, time and tries, and the button that leads into it.

#include "game/config/Enums.h"
#include "game/ui/cells/Btn_Start.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

class ActivityDataBase;

class Com_ActivityBase : public RefTarget {
public:
    static constexpr const char* URL = "ui://Activity/Com_CommonActivity";
    explicit Com_ActivityBase(const Ref<UiComponent>& component);

    virtual void SetData(const ActivityDataBase& activity);
    /// The time and the lock: once a second.
    void Refresh();
    virtual void OnClickBtn_Start();

protected:
    /// Tells the player what he lacks.
    bool CanJoinBattle() const;
    bool HasEnergy() const;
    /// For the modes that have no window of their own.
    void StartBattle() const;

    Ref<UiComponent> Com;
    const ActivityDataBase* Activity = nullptr;
    Btn_Start btn_Start;

private:
    ActivityType Type() const;
    void ShowArenaSeason();
    void ShowDoubleTime();
    void OnClickBtn_Help();

    List_Awards list_Awards;
};

} // namespace Morvell
