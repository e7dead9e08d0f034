#pragma once
// The small windows about tower skills.

#include "game/modes/tower/SkillCards.h"
#include "game/ui/BaseUi.h"

namespace Morvell {

/// The skills that the player holds.
class UIPagodaSkillGroupController : public BaseUi {
    void GetAllComponent() override;
    void OpenPanel_Derive() override;
    void ShowSelection();

    SkillSlots SkillSolts;
};

/// One skill. Values: its row, and whether it is unlocked.
class UIPagodaSkillTipsController : public BaseUi {
    void SetValues(const Values& values) override;
    void AddEvent() override;
};

/// Asks before a skill is given up for another. Values: the old row, the new row, the actions for yes and for no.
class UIDialogSkillReplaceController : public BaseUi {
    using Action = std::function<void()>;
    void SetValues(const Values& values) override;
    void AddEvent() override;
    void OnOk() { CloseWith(m_OnOK); }
    void OnCancel() { CloseWith(m_OnCancel); }
    void CloseWith(Action action);

    Action m_OnOK, m_OnCancel;
};

} // namespace Morvell
