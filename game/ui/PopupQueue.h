#pragma once
// Windows that come one at a time when the player is on the main screen: rewards, a new level, the daily sign-in. Part
// of UIServices.
//
//     UIServices::Instance().SetCheckPanel(true, WaitOpenUIType::Receive, {awards});
//
// Of each kind at most one waits; queueing it again replaces its data. They open in the order of their kinds, each when
// its own condition holds and the one before has closed.

#include "engine/base/Ref.h"
#include "game/Engine.h"
#include "game/config/Enums.h"
#include "game/ui/UiEnum.h"
#include "game/ui/Values.h"

#include <array>
#include <memory>
#include <vector>

namespace Morvell {

enum class WaitOpenUIType {
    Receive,
    GradeUp,
    Collect,
    RestoreGame,
    PopGift,
    CarnivalGift,
    PagodaSkillSelect,
    NewPlayerGift,
    Recharge,
    SignIn,
    Count
};

/// One that waits or shows. A kind is a class of its own, in WaitUI.cpp.
class WaitOpenUIBase : public RefTarget {
public:
    explicit WaitOpenUIBase(WaitOpenUIType type) : MyType(type) {}
    const WaitOpenUIType MyType;
    bool IsOpen = false; ///< its window was asked to open
    bool IsEnd = true;
    bool IsRun() const { return IsOpen && !IsEnd; }

    virtual UiEnum MyUi() const = 0;
    virtual void SetData(const Values& /*data*/) {}
    virtual bool CheckOpen() { return true; }
    /// Asks its window to open. When that fails, now or later, it calls Fail.
    virtual void DoOpen() = 0;
    virtual bool CheckEnd(UiEnum uiEnum) { return uiEnum == MyUi(); }
    virtual void OnEnd() {}

    bool CanOpen();
    void Open();
    bool TryEnd(UiEnum uiEnum);

protected:
    /// Its window will not come: the next one may.
    void Fail();
};

class PopupQueue {
public:
    /// Queues a kind or gives it new data; `update` tries to open one now.
    void SetCheckPanel(bool update, WaitOpenUIType waitOpenUI, const Values& data = {});
    /// True when one was opened now.
    bool UpdatePopupPanel();
    /// Takes a kind out; `must` also when its window is open.
    void OutCheckPanel(WaitOpenUIType waitOpenUI, bool update, bool must);
    bool HaveTargetWaitUI(WaitOpenUIType waitOpenUI) const;
    bool HaveWaitUI() const;
    /// Nothing that waits comes any more.
    void ClearWaitUI();
    /// Hosts the routines that wait to show something; ClearWaitUI ends them.
    RefTarget* WaitingHost() const { return _waitingHost.get(); }
    /// Called whenever a window has closed.
    void OnCloseUI_UpdatePopup(UiEnum ui);

    /// Whether the player sees the main window on one of these tabs (none: the home tab) and no battle runs.
    bool InMainUI(const std::vector<MainMenuType>& mainMenuTypes = {}) const;
    void ResetCollectUI();

private:
    friend class WaitOpenUIBase;
    void Drop(const WaitOpenUIBase& entry);
    using Entry = std::shared_ptr<WaitOpenUIBase>;
    Entry _now; ///< its window is open or opening
    std::array<Entry, static_cast<int>(WaitOpenUIType::Count)> _waiting;
    std::unique_ptr<RefTarget> _waitingHost = std::make_unique<RefTarget>();
};

} // namespace Morvell
