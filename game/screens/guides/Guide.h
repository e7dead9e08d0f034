#pragma once
// A tutorial: a row of GuideConfig with its steps.

#include "game/screens/functions/Function.h"
#include "game/screens/guides/GuideStep.h"

#include <functional>
#include <memory>
#include <vector>

namespace Morvell {

struct GuideConfig;

class Guide : public RefTarget {
public:
    explicit Guide(const GuideConfig& config);

    const GuideConfig& Config;
    std::vector<std::unique_ptr<GuideStep>> GuideSteps;
    std::vector<UiEnum> BlockPanels;

    /// Whether a window is open that it does not start under.
    bool CheckBlock() const { return IsAnyOpen(BlockPanels); }
    /// Plays the steps. `onComplete` runs once, after the last tap.
    Routine PlayGuide(std::function<void()> onComplete);

private:
    static Routine PlayFailSteps(std::vector<int> ids);
};

} // namespace Morvell
