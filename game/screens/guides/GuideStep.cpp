/*
 * Carries one tutorial step through three coroutines that build on each other: PreStep fills
 * targetPanel and targetObject, PlayStep shows them in the guide window, and WaitFinish holds on
 * until the tap has had its effect. PlayStep also resets and starts the tracking of the server's
 * reply, so WaitFinish relies on PlayStep having run first. Trouble leaves each of them as an
 * Error thrown by Fail, not as a return value.
 */
#include "game/screens/guides/GuideStep.h"

#include "engine/base/Time.h"
#include "game/config/ConfigService.h"
#include "game/config/rows/FunctionRows.h"
#include "game/net/NetworkServices.h"
#include "game/ui/BaseUi.h"
#include "game/ui/UIServices.h"

namespace Morvell {

namespace {
constexpr float LayOutTime = 0.15f;  ///< a window needs a moment to lay itself out
constexpr double Patience = 10; ///< seconds that the player may stand before locked touches

Ref<BaseUi> FindOpen(const std::string& panel) {
    const std::optional<UiEnum> id = ToUiEnum(panel);
    return id ? UIServices::Instance().TryGetOpeningWindow<BaseUi>(*id) : nullptr;
}
} // namespace

GuideStep::GuideStep(int id) : Id(id), GuideStepConfig(ConfigService::Get<Morvell::GuideStepConfig>(id)) {}

/// Ends the tutorial when it does not come true in time.
Routine GuideStep::WaitFor(std::function<bool()> condition, std::string what) {
    // With Patience at 10, a wait that starts at second 100 gives up after second 110. The text is
    // taken by value because the coroutine outlives the call that made it.
    const double end = Time::Now() + Patience;
    bool isTrue = false;
    // The condition is asked before the clock, so one that comes true in the very last frame still
    // counts.
    co_await Until([&] { return (isTrue = condition()) || Time::Now() > end; });
    if (!isTrue) Fail(what);
}

void GuideStep::Fail(const std::string& why) const {
    throw Error("step " + std::to_string(Id) + " of a tutorial has failed: " + why);
}

Routine GuideStep::PreStep() {
    IsPreStepSuccess = false;
    // The later code reads the row without a test, so a missing one has to end the step here.
    if (!GuideStepConfig) Fail("it has no row");
    co_await Seconds(LayOutTime);
    const std::string& panel = GuideStepConfig->Panel;
    // The condition also stores what it finds, so targetPanel is set once the wait succeeds. A
    // name that ToUiEnum doesn't know finds nothing and fails after the full wait.
    co_await WaitFor([&] { return bool(targetPanel = FindOpen(panel)); }, panel + " has not opened");
    targetPanel->CallAction(PrepareGuide);
    if (GuideStepConfig->ScollTarget > 0) {
        co_await Seconds(LayOutTime);
        co_await targetPanel->GuideScroll(GuideStepConfig->ScollTarget);
    }
    co_await Seconds(LayOutTime);
    // A row without a Target is no error: nothing is looked up, and IsPreStepSuccess tells the
    // caller whether there is an object.
    if (!GuideStepConfig->Target.empty()) targetObject = targetPanel->GetGuideTarget(GuideStepConfig->Target);
    IsPreStepSuccess = bool(targetObject);
}

Routine GuideStep::PlayStep() {
    _hasFailed = IsComplete = false;
    // A row that names no request counts as answered from the start.
    RemoteMethodStauts = GuideStepConfig->RemoteMethod.empty();
    if (!RemoteMethodStauts) {
        // Listening begins before the window opens, because the reply to a tap may arrive before
        // WaitFinish runs.
        NetworkServices::Instance().onRemoteCallback.Add<&GuideStep::OnRemoteCallback>(this);
        NetworkServices::Instance().onRemoteFailed.Add<&GuideStep::OnRemoteFailed>(this);
    }
    UIServices& windows = UIServices::Instance();
    windows.OpenWindow(UiEnum::Panel_Guide, UiLayer::High, UiPackageEnum::Public, false, WindowAnimationType::None,
                       {targetObject, Ref<GuideStep>(this)});
    co_await Until([&] { return IsComplete || !windows.IsWindowOpen(UiEnum::Panel_Guide); });
    if (!IsComplete) Fail("its window is closed");
}

Routine GuideStep::WaitFinish() {
    bool isPanelThere = false; // it may close again before the reply comes
    co_await WaitFor(
        [&] {
            isPanelThere = isPanelThere || CheckPanel();
            // A failed request ends the wait at once instead of using up the patience.
            return _hasFailed || (isPanelThere && RemoteMethodStauts);
        },
        "what its tap leads to has not come");
    if (_hasFailed) Fail("the request " + GuideStepConfig->RemoteMethod + " has failed");
}

void GuideStep::OnRemoteCallback(const std::string& method) {
    if (method != GuideStepConfig->RemoteMethod) return;
    RemoteMethodStauts = true;
    NetworkServices::Instance().onRemoteCallback.Remove<&GuideStep::OnRemoteCallback>(this);
}

void GuideStep::OnRemoteFailed(const std::string& method) {
    if (method == GuideStepConfig->RemoteMethod) _hasFailed = true;
}

bool GuideStep::CheckPanel() const {
    return GuideStepConfig->CompleteWhenPanel.empty() || FindOpen(GuideStepConfig->CompleteWhenPanel);
}

bool GuideStep::CheckCompleteWhenPanel() {
    // CheckPanel is true for an empty name, which is right for WaitFinish but would complete such
    // a step here before it is shown; hence the separate test.
    IsComplete = GuideStepConfig && !GuideStepConfig->CompleteWhenPanel.empty() && CheckPanel();
    return IsComplete;
}

} // namespace Morvell
