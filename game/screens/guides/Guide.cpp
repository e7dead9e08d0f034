/*
 * Plays the steps of a tutorial in order: each is prepared, shown and then waited for. The
 * callback runs once the last step has been played but before its wait, so completion does not
 * depend on that wait ending.
 */
#include "game/screens/guides/Guide.h"

#include "game/config/rows/FunctionRows.h"
#include "game/net/NetworkServices.h"
#include "game/net/publisher/TrackCustom.h"

#include <utility>

namespace Morvell {

namespace {
/// The step's tap has sent its request, or it needs none.
bool HasAsked(const GuideStep& step) {
    return step.RemoteMethodStauts || NetworkServices::Instance().ContainsSigle(step.GuideStepConfig->RemoteMethod);
}
} // namespace

Guide::Guide(const GuideConfig& config) : Config(config), BlockPanels(ReadPanels(config.BlockPanels)) {
    for (const int id : config.GuideSteps) GuideSteps.push_back(std::make_unique<GuideStep>(id));
}

Routine Guide::PlayGuide(std::function<void()> onComplete) {
    for (const auto& step : GuideSteps) {
        if (step->CheckCompleteWhenPanel()) continue;
        co_await step->PreStep();
        if (!step->IsPreStepSuccess) {
            // The substitute steps run to their end first, then the step is prepared a second
            // time.
            co_await PlayFailSteps(step->GuideStepConfig->TargetFailStep);
            co_await step->PreStep();
        }
        TrackCustom::StartGuide(step->Id);
        co_await step->PlayStep();
        const bool isLast = step == GuideSteps.back();
        // The exchange empties the callback, so the call after the loop runs it only if the last
        // step was skipped.
        if (isLast) std::exchange(onComplete, nullptr)();
        TrackCustom::EndGuide(step->Id);
        if (isLast && !HasAsked(*step)) co_return; // the player could not pay, and is told so
        co_await step->WaitFinish();
        co_await Seconds(0.05f);
    }
    if (onComplete) onComplete(); // the last step had nothing to show
}

Routine Guide::PlayFailSteps(std::vector<int> ids) {
    for (const int id : ids) {
        // Made anew for each run, so it carries no state over from an earlier failure.
        GuideStep step(id);
        co_await step.PreStep();
        co_await step.PlayStep();
        co_await step.WaitFinish();
    }
}

} // namespace Morvell
