/*
 * Queues tutorials and plays them one at a time, started from Update when the screen is ready.
 * Play locks touches and runs the steps, Complete announces the end and unlocks, and Finish takes
 * the tutorial out of the queue and puts its successor in front. _isLocked remembers that an
 * unlock is still owed, so the different ways out do not release touches twice.
 */
#include "game/screens/guides/GuideServices.h"

#include "engine/base/Log.h"
#include "game/app/account/PlayerDataServices.h"
#include "game/app/framework/TimerService.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FunctionRows.h"
#include "game/screens/functions/FunctionServices.h"
#include "game/screens/functions/UIFunctionOpenController.h"
#include "game/screens/guides/UIGuideController.h"
#include "game/screens/hub/UIMainController.h"
#include "game/ui/AllWindows.h"
#include "game/ui/UIServices.h"

#include <algorithm>

namespace Morvell {

namespace {
constexpr float Pause = 0.1f; ///< before a tutorial, and between its end and the next touch
} // namespace

void RegisterGuideWindows() {
    UIServices::SetClass<UIGuideController>(UiEnum::Panel_Guide);
    UIServices::SetClass<UIFunctionOpenController>(UiEnum::Panel_FunctionOpen);
}

GuideServices::GuideServices() = default;

bool GuideServices::IsGuideComplete(int guideId) {
    return std::ranges::count(PlayerDataServices::Instance().CoustomData.CompleteGuide, guideId) > 0;
}

void GuideServices::AddToPlayGuide(int guideId) {
    if (std::ranges::count(waitPlayGuide, guideId) == 0 && !IsGuideComplete(guideId)) waitPlayGuide.push_back(guideId);
}

void GuideServices::InitData() {
    Guides.clear();
    for (const GuideConfig* row : ConfigService::GetAll<GuideConfig>()) Guides[row->Id] = std::make_unique<Guide>(*row);
    // The service listens to its own signal: this handler is what writes a completed tutorial into
    // the player's record.
    onComplete.Add<&GuideServices::OnComplete>(this);
}

void GuideServices::RefreshData() { m_CurrentGuide = nullptr; }

void GuideServices::Stop() {
    // Comes before the clearing, because Finish inside it may put a successor into the queue.
    GiveUp();
    waitPlayGuide.clear();
}

/// On the tabs where pop-ups open they go first; those that wait elsewhere come after the tutorial.
bool GuideServices::IsScreenReady() {
    const UIServices& windows = UIServices::Instance();
    if (windows.HaveWaitUI() && windows.InMainUI({MainMenuType::Home, MainMenuType::MainBattle})) return false;
    return !FunctionServices::Instance().IsFunctionOpening() && FunctionServices::IsMainScreenIdle() &&
           !UIMainController::IsTabCovered();
}

void GuideServices::Update() {
    if (m_CurrentGuide) {
        // Play clears m_CurrentGuide on its regular ways out, so a guide that is still set without
        // a running routine has broken off.
        if (_playing.IsRunning()) return;
        GiveUp(); // a step has failed, which is logged
        UIServices::Instance().UpdatePopupPanel();
    } else if (ArePlayed && !waitPlayGuide.empty() && IsScreenReady()) {
        StartNext();
    }
}

void GuideServices::StartNext() {
    const int id = waitPlayGuide.front();
    const auto found = Guides.find(id);
    if (found == Guides.end()) {
        LogWarning("the game has no tutorial {}", id);
        // Left in front, an unknown id would hold up all those behind it.
        return waitPlayGuide.pop_front();
    }
    Guide& guide = *found->second;
    // The tutorial keeps its place in front, and those behind it wait too, until its predecessor
    // is complete and the blocking windows are closed.
    if ((guide.Config.PreGuide > 0 && !IsGuideComplete(guide.Config.PreGuide)) || guide.CheckBlock()) return;
    m_CurrentGuide = &guide;
    _playing = StartRoutine(&routineHelper, Play(&guide));
}

Routine GuideServices::Play(Ref<Guide> guide) {
    const int id = guide->Config.Id;
    onStart(id);
    UIServices::Instance().TouchOff();
    _isLocked = true;
    co_await Seconds(Pause);
    if (!IsScreenReady() || guide->CheckBlock()) { // what he had tapped just before has opened: it waits its turn again
        // The id is still in the queue, since StartNext only reads it, so clearing the current
        // guide is enough for another try.
        m_CurrentGuide = nullptr;
        _isLocked = false;
        UIServices::Instance().TouchOn();
        UIServices::Instance().UpdatePopupPanel();
        co_return;
    }
    // Complete is called from within, after the last tap; the routine may go on waiting for that
    // step before Finish runs.
    co_await guide->PlayGuide([this, id] { Complete(id); });
    Finish();
    UIServices::Instance().UpdatePopupPanel(); // they have waited for it
}

void GuideServices::Complete(int guideId) {
    onComplete(guideId);
    // The flag falls at once although the unlock comes 0.1 seconds later, so a GiveUp in between
    // does not unlock a second time.
    if (std::exchange(_isLocked, false))
        TimerService::Instance().Decrease(this, Pause, [] { UIServices::Instance().TouchOn(); });
}

void GuideServices::OnComplete(int guideId) {
    if (IsGuideComplete(guideId)) return;
    PlayerCoustomData& record = PlayerDataServices::Instance().CoustomData;
    record.CompleteGuide.push_back(guideId);
    record.SaveToServer();
}

/// The tutorial that runs leaves; when it is complete the one after it comes first.
void GuideServices::Finish() {
    const GuideConfig& config = std::exchange(m_CurrentGuide, nullptr)->Config;
    std::erase(waitPlayGuide, config.Id);
    if (config.AfterGuide <= 0 || !IsGuideComplete(config.Id) || IsGuideComplete(config.AfterGuide)) return;
    // The successor may be waiting further back, so it is removed before it goes in front: with 6
    // after 5, a queue of 8, 6 becomes 6, 8.
    std::erase(waitPlayGuide, config.AfterGuide);
    waitPlayGuide.push_front(config.AfterGuide);
}

void GuideServices::GiveUp() {
    if (!m_CurrentGuide) return;
    StopRoutines(&routineHelper);
    UIServices::Instance().CloseWindow(UiEnum::Panel_Guide); // it locks touches again
    if (std::exchange(_isLocked, false)) UIServices::Instance().TouchOn();
    // Nothing is recorded here, so a tutorial broken off before its completion leaves the queue
    // but can be queued again later.
    Finish();
}

void GuideServices::InteruputGuide() {
    if (!m_CurrentGuide) return;
    StopRoutines(&routineHelper);
    // Unlike GiveUp this counts the tutorial as complete. It must come before Finish, which brings
    // the successor forward only if the record holds this id.
    Complete(m_CurrentGuide->Config.Id);
    Finish();
    UIServices::Instance().UpdatePopupPanel();
}

} // namespace Morvell
