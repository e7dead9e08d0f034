#pragma once
// One step of a tutorial: it waits for a window, points at something in it, and ends when the player has tapped that
// and what the tap leads to has come.

#include "engine/base/Routine.h"
#include "game/Engine.h"

#include <functional>
#include <string>

namespace Engine {
class UiObject;
}

namespace Morvell {

class BaseUi;
struct GuideStepConfig;

class GuideStep : public RefTarget {
public:
    explicit GuideStep(int id);

    /// The action (see BaseUi::Actions) that a window is asked for before it is looked through: to sort its list.
    static constexpr const char* PrepareGuide = "PrepareGuide";

    const int Id;
    const Morvell::GuideStepConfig* GuideStepConfig; ///< none when the id has no row
    bool IsComplete = false;                         ///< the player has tapped, or the step was left out
    Ref<BaseUi> targetPanel;
    Ref<UiObject> targetObject;
    bool IsPreStepSuccess = false; ///< there is something to point at
    bool RemoteMethodStauts = false;

    /// Finds the window and the target.
    Routine PreStep();
    /// Shows the target to the player until he taps it.
    Routine PlayStep();
    /// Waits for the window and the reply that belong to the tap.
    Routine WaitFinish();

    /// The window that ends the step is open; then there is nothing to show.
    bool CheckCompleteWhenPanel();
    bool CheckPanel() const;
    void Complete() { IsComplete = true; }

private:
    Routine WaitFor(std::function<bool()> condition, std::string what);
    [[noreturn]] void Fail(const std::string& why) const;
    void OnRemoteCallback(const std::string& method);
    void OnRemoteFailed(const std::string& method);
    bool _hasFailed = false;
};

} // namespace Morvell
