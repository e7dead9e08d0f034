/*
 * Shows queued windows one at a time. SetCheckPanel files an entry under its kind in _waiting, and
 * UpdatePopupPanel moves the first one that can open to _now. It stays there until
 * OnCloseUI_UpdatePopup sees its window close or Fail gives it up, and both then try the next.
 * While _now is set nothing else opens, so each way out has to clear it.
 */
#include "game/ui/PopupQueue.h"

#include "game/battle/core/BattleServices.h"
#include "game/net/publisher/SDKHelper.h"
#include "game/screens/guides/GuideServices.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/UIServices.h"
#include "game/ui/WaitUI.h"

#include <algorithm>

namespace Morvell {

// While its window shows something else, what it has to show would never be seen.
bool WaitOpenUIBase::CanOpen() { return !UIServices::Instance().IsWindowOpen(MyUi()) && CheckOpen(); }

void WaitOpenUIBase::Open() {
    // Set before DoOpen, which may call Fail at once; set afterwards, the flags would mark a
    // failed entry as running.
    IsOpen = true;
    IsEnd = false;
    if (!Guarded([this] { DoOpen(); })) Fail();
}

bool WaitOpenUIBase::TryEnd(UiEnum uiEnum) {
    if (!CheckEnd(uiEnum)) return false;
    IsOpen = false;
    IsEnd = true;
    return true;
}

void WaitOpenUIBase::Fail() {
    IsOpen = false;
    IsEnd = true;
    // May release the last reference to this entry, so nothing may touch it after this call.
    UIServices::Instance().Drop(*this);
}

void PopupQueue::SetCheckPanel(bool update, WaitOpenUIType waitOpenUI, const Values& data) {
    if (_now && _now->MyType == waitOpenUI) {
        // A kind that is showing is left alone: the data of this call is not kept.
        if (_now->IsRun()) return;
        _now->SetData(data);
    } else {
        Entry& entry = _waiting[static_cast<int>(waitOpenUI)];
        if (!entry) entry = MakeWaitUI(waitOpenUI);
        if (!entry) return;
        entry->SetData(data);
    }
    if (update) UpdatePopupPanel();
}

bool PopupQueue::UpdatePopupPanel() {
    if (_now) return false;                                     // its window has to close first
    if (GuideServices::Instance().CurrentGuide()) return false; // it would cover what the tutorial points at
    // The index is the kind, so with GradeUp and SignIn waiting GradeUp goes first; if it cannot
    // open yet, SignIn gets its chance.
    for (Entry& waiting : _waiting) {
        if (!waiting || !waiting->CanOpen()) continue;
        // It has to be in _now before Open, or Drop would not recognise it when it fails. The
        // local reference keeps it alive while that happens.
        const Entry opening = _now = std::exchange(waiting, nullptr);
        opening->Open();
        // A failure inside Open has already tried the remaining kinds through Drop, so _now may
        // hold a different entry here, or none.
        return bool(_now);
    }
    return false;
}

void PopupQueue::Drop(const WaitOpenUIBase& entry) {
    if (_now.get() != &entry) return;
    _now = nullptr;
    UpdatePopupPanel();
}

void PopupQueue::OnCloseUI_UpdatePopup(UiEnum ui) {
    const Entry closed = _now;
    if (!closed) {
        // A window that did not come from here may have kept some waiting all the same; rewards also keep a new level.
        const auto needsIt = [ui](const Entry& entry) { return entry && entry->MyUi() == ui; };
        if (ui == UiEnum::Panel_Receive || std::ranges::any_of(_waiting, needsIt)) UpdatePopupPanel();
        return;
    }
    if (!closed->TryEnd(ui)) return;
    // _now is still set here, so what OnEnd queues cannot open until the lines below have cleared
    // it.
    Guarded([&] { closed->OnEnd(); });
    _now = nullptr;
    UpdatePopupPanel();
}

void PopupQueue::OutCheckPanel(WaitOpenUIType waitOpenUI, bool update, bool must) {
    // Without `must`, an entry whose window was asked to open keeps its place; only the waiting
    // one of that kind goes.
    if (_now && _now->MyType == waitOpenUI && (must || !_now->IsOpen)) _now = nullptr;
    _waiting[static_cast<int>(waitOpenUI)] = nullptr;
    if (update) UpdatePopupPanel();
}

bool PopupQueue::HaveTargetWaitUI(WaitOpenUIType waitOpenUI) const {
    return _waiting[static_cast<int>(waitOpenUI)] || (_now && _now->MyType == waitOpenUI && !_now->IsEnd);
}

bool PopupQueue::HaveWaitUI() const {
    return (_now && _now->IsRun()) || std::ranges::any_of(_waiting, [](const Entry& entry) { return bool(entry); });
}

void PopupQueue::ClearWaitUI() {
    _now = nullptr;
    _waiting.fill(nullptr);
    // Destroying the old host ends its routines; the new one serves those that start later.
    _waitingHost = std::make_unique<RefTarget>();
}

bool PopupQueue::InMainUI(const std::vector<MainMenuType>& mainMenuTypes) const {
    if (!UIServices::Instance().IsWindowOpen(UiEnum::Panel_Main) || BattleServices::Instance().InBattle())
        return false;
    const MainMenuType tab = UIMainController::MainTab();
    return mainMenuTypes.empty() ? tab == MainMenuType::Home : std::ranges::count(mainMenuTypes, tab) > 0;
}

void PopupQueue::ResetCollectUI() {
    if (HaveTargetWaitUI(WaitOpenUIType::Collect)) {
        UIServices::Instance().CloseWindow(UiEnum::Panel_CollectGame);
        // No update here: the Collect entry is queued afresh below, and that call makes the
        // attempt.
        OutCheckPanel(WaitOpenUIType::Collect, false, true);
    }
    if (SDKHelper::HaveCollectUI(1)) SetCheckPanel(true, WaitOpenUIType::Collect, {1});
}

} // namespace Morvell
