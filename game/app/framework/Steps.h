#pragma once
// Lists of calls whose order is a contract: what happens at start, each frame, at a login and on the way back. Each list
// stands whole in one place. A step that fails is logged and costs only itself.

#include "engine/base/Error.h"
#include "engine/base/Log.h"

#include <span>

namespace Morvell {

struct Step {
    const char* Name;
    void (*Run)();
};

inline void RunSteps(std::span<const Step> steps) {
    for (const Step& step : steps)
        if (!Engine::Guarded(step.Run)) Engine::LogError("the step {} has failed", step.Name);
}

} // namespace Morvell
