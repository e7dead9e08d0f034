#pragma once
// Lists of calls whose order is a contract: what happens at start, each frame, at a login and on the way back. Each list
// stands whole in one place, also with the steps whose service is still to be built, so that a new service only has to
// fill in its line. A step that fails is logged and costs only itself.

#include "engine/base/Error.h"
#include "engine/base/Log.h"

#include <cstddef>
#include <span>

namespace Morvell {

/// Stands in a list in place of the function of a service that is still to be built.
inline constexpr std::nullptr_t NotBuilt = nullptr;

struct Step {
    constexpr Step(const char* name, void (*run)()) : Name(name), Run(run) {}
    const char* Name;
    void (*Run)();
};

inline void RunSteps(std::span<const Step> steps) {
    for (const Step& step : steps)
        if (step.Run && !Engine::Guarded(step.Run)) Engine::LogError("the step {} has failed", step.Name);
}

} // namespace Morvell
