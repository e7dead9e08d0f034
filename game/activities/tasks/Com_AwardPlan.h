#pragma once
// The track of glory of the first seven days: a counter, a bar, and eight milestones above, below and at its end.

#include "engine/ui/UiParts.h"
#include "game/Engine.h"

#include <array>

namespace Morvell {

class Com_AwardPlan : public RefTarget {
public:
    explicit Com_AwardPlan(const Ref<UiComponent>& com);
    const Ref<UiComponent> Com_Glory;

    /// `isAni`: bar and counter run to their new values.
    void SetData(bool isAni);
    void UpdateTime();

private:
    const Ref<UiComponent> Com;
    const Ref<UiImage> Pro;
    std::array<float, 8> dotDis{}; ///< the bar's length up to each milestone from the one before
    int oldGlory = 0;
};

} // namespace Morvell
