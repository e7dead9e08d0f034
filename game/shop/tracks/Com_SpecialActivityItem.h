#pragma once
// A row of a paid track: a title, its rewards, and a button that follows its state.

#include "game/net/records/TaskState.h"
#include "game/ui/cells/List_Awards.h"

namespace Morvell {

class Com_SpecialActivityItem : public RefTarget {
public:
    explicit Com_SpecialActivityItem(const Ref<UiComponent>& com);

protected:
    virtual TaskState State() const = 0;
    virtual void OnClickPayPlanState() = 0;
    /// The track must be bought first.
    virtual bool IsLocked() const { return false; }
    virtual bool HaveHint() const { return State() == TaskState::Completed; }
    virtual int GetButtonTitle() const;
    virtual void UpdateState();
    /// For a reply: draws the state again, if the row is still there.
    std::function<void()> Redraw();

    static constexpr int TextClaim = 110091;
    Ref<UiText> TextTitle;
    Ref<UiButton> Btn_PayPlanState;
    List_Awards Awards;

private:
    void OnClick();
    Ref<UiController> ComState;
};

} // namespace Morvell
